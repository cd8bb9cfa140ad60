// Actions that wait for a formation, or keep its heroes where the lesson needs them.
#include "tutorial/actions/formation_actions.h"

#include "doors/mercenary.h"
#include "formation/window/array_window.h"
#include "model/hero/partner_info.h"
#include "player/team_manager.h"
#include "tutorial/actions/action_bases.h"
#include "tutorial/paths.h"

namespace game {

namespace {

// Looks heroes up in the player's own team and skips ids that it doesn't know. The result points
// into placed, so it must not outlive that container.
const NFMsg::MsgFormationPos* placeOfKind(const Positions& placed, int config) {
    const auto found = std::ranges::find_if(placed, [config](const NFMsg::MsgFormationPos& place) {
        const PartnerPtr hero = TeamManager::Instance->GetPartner(place.partnerid);
        return hero && hero->ConfigID() == config;
    });
    return found == placed.end() ? nullptr : &*found;
}

// "cell,config;cell,config" as ids of heroes by cell; 0 for one that the team lacks.
using Script = std::map<int, std::int64_t>;
// With "3,1001;5,1002" cell 3 gets the id of hero 1001 and cell 5 that of 1002. Entries that can't
// be read or have fewer than two numbers are skipped, a repeated cell keeps its last hero, and a
// null team gives an empty script.
Script readScript(const std::string& pairs, const TeamInfo* team) {
    Script script;
    for (const std::string& entry : SplitAt(pairs, ';')) {
        const auto pair = NumbersOf(entry);
        if (!team || !pair || pair->size() < 2) continue;
        const PartnerPtr hero = team->GetPartnerByConfigID((*pair)[1]);
        script[(*pair)[0]] = hero ? hero->id : 0;
    }
    return script;
}

struct TutorialCheckFormation : TutorialCheck {
    MACHINE_ACTION(TutorialCheckFormation)
    VALUE(int, Pos, 0)
    VALUE(int, PartnerId, 0)
    VALUE(bool, fallFinish, true)  // a full formation is always ready
    EVENT(Ready)
    EVENT(NoReady)

    void check() override {
        const TeamManager& team = *TeamManager::Instance;
        const auto saved = team.GetFormation(FormationType::adventure);
        if (fallFinish && saved && std::ssize(saved->mListPos) >= team.MaxFormationCount()) return send(Ready);
        const auto* window = OpenedWindow<ArrayWindow>();
        if (!window) return;
        Positions placed = window->GetPartnerInFormation();
        // With Pos set, only the hero on that cell is left to judge; with Pos 0 any placed hero
        // gives Ready, and PartnerId isn't looked at.
        if (Pos != 0) std::erase_if(placed, [this](const auto& place) { return place.pos != Pos; });
        sendEither(!placed.empty() && (Pos == 0 || PartnerId == 0 || HoldsHero(placed, PartnerId)), Ready, NoReady);
    }
};

struct TutorialAdvantureFormation : engine::MachineAction {
    MACHINE_ACTION(TutorialAdvantureFormation)
    VALUE(bool, ToFormation, false)
    VALUE(bool, Change, true)  // has no effect
    EVENT(Ready)

    void onEnter() override {
        const auto saved = TeamManager::Instance->GetFormation(FormationType::adventure);
        // Looks once, on entering, at the saved formation and not at an open window; if the hero
        // isn't there, no event follows.
        if (ToFormation && saved && HoldsHero(saved->mListPos, lessonHero)) send(Ready);
    }
};

struct TutorialFormationAllow : InstantAction {
    MACHINE_ACTION(TutorialFormationAllow)
    VALUE(bool, Allow, false)

    void act() override {
        // Has no effect while the window is closed, so it must be open when this state is entered.
        if (auto* window = OpenedWindow<ArrayWindow>()) window->mFormationUI->AllowFormationInGuide = Allow;
    }
};

// Puts an unseen widget, named after the hero, on its cell: the overlay can point at that.
struct CheckTutorialFormationPartnerPos : engine::MachineAction {
    MACHINE_ACTION(CheckTutorialFormationPartnerPos)
    VALUE(int, PartnerId, 0)
    VALUE(std::string, Target, "")      // the machine's variable that keeps it
    VALUE(std::string, JiantouPos, "")  // where it goes if the hero isn't placed
    EVENT(UnReady)
    EVENT(Ready)

    void onEnter() override {
        auto* window = OpenedWindow<ArrayWindow>();
        if (!window) return;
        // A reference into the machine's variable, so a marker made here is kept there and reused
        // when the action is entered again.
        Handle<engine::Object>& marker = machine().object(Target);
        if (!marker) marker = &engine::create("");
        marker->setName(std::to_string(PartnerId));
        marker->getOrAdd<ui::Sprite>().setColor({0, 0, 0, 0.01f});
        // Parented before it is placed, since the position set below is relative to the parent.
        ui::setParent(marker, &window->object());

        const Positions placed = window->GetPartnerInFormation();
        const NFMsg::MsgFormationPos* place = placeOfKind(placed, PartnerId);
        const engine::Object* other = FindByPath(JiantouPos());
        if (!place && !other) return send(UnReady);
        marker->setLocalPosition(place ? window->GetPartnerPos(place->pos)
                                       : BoundsIn(window->object(), *other).center());
        send(Ready);
    }
};

// One correction a check.
struct TutorialAllowFormationOnly : PollingCheck {
    MACHINE_ACTION(TutorialAllowFormationOnly)
    TutorialAllowFormationOnly() : PollingCheck(Wait::Repeats, 1) {}
    VALUE(bool, InMercenary, true)
    VALUE(std::string, PosPartnerPair, "")

    void onEnter() override {
        // Read before the base's onEnter, which checks at once if FrameUpdate is off and needs the
        // script by then.
        dic = readScript(PosPartnerPair, InMercenary ? Door::MercenaryTeam() : TeamManager::Instance);
        PollingCheck::onEnter();
    }
    void check() override { InMercenary ? correctRun() : correctWindow(); }

    // Each call makes one change at most and returns, so the next check reads the formation again.
    // A hero whom the script doesn't name is left on his cell.
    void correctRun() const {
        const TeamInfo* run = Door::MercenaryTeam();
        if (!run) return;
        const std::map<int, PartnerPtr> placed = run->GeFormationTab();
        const auto isScripted = [this](std::int64_t id) {
            return std::ranges::any_of(dic, [id](const auto& pair) { return pair.second == id; });
        };
        for (const auto& [cell, hero] : dic) {
            const std::int64_t occupant = placed.contains(cell) ? placed.at(cell)->id : 0;
            if (hero == 0 || occupant == hero) continue;
            // With A meant for cell 1 and B for 2 but standing the other way round, A is sent to
            // cell 1, where B stands.
            if (occupant != 0 && isScripted(occupant)) return Door::MercenaryFormationChange(hero, cell);
            const auto isHero = [id = hero](const auto& other) { return other.second->id == id; };
            // A hero who stands elsewhere while his cell is empty is sent to -1 rather than to the
            // cell; one who isn't placed at all is left alone.
            if (occupant == 0 && std::ranges::any_of(placed, isHero)) return Door::MercenaryFormationChange(hero, -1);
        }
    }

    void correctWindow() const {
        auto* window = OpenedWindow<ArrayWindow>();
        if (!window) return;
        // For cell 3 and hero 7, the test catches 7 on cell 5 and 9 on cell 3, but lets 7 on 3 and
        // 9 on 5 be. A missing hero has id 0, so here anyone on his cell is sent to -1.
        for (const auto& [cell, hero] : dic)
            for (const NFMsg::MsgFormationPos& place : window->GetPartnerInFormation())
                if ((place.pos == cell) != (place.partnerid == hero))
                    return window->OnFormationFunc(place.partnerid, -1);
    }

    Script dic;
};

// Undoes a drag that takes a hero off its cell.
struct TutorialArrayWindow : engine::MachineAction {
    MACHINE_ACTION(TutorialArrayWindow)
    VALUE(std::string, PosPartnerPair, "")

    void onEnter() override {
        dic = readScript(PosPartnerPair, TeamManager::Instance);
        auto* window = OpenedWindow<ArrayWindow>();
        if (!window) return;
        lastMsg = window->GetPartnerInFormation();
        moves_ +=
            window->mFormationUI->actionBeginDrag.add([this, window] { lastMsg = window->GetPartnerInFormation(); });
        moves_ += window->actionChangeFormation.add([this](std::int64_t hero, int from, int to) {
            // Each change restarts the wait, but only the first real move is kept until onUpdate
            // has dealt with it.
            beginTime = engine::clock().time();
            if (!pending_ && from != to) pending_ = {to, hero};
        });
    }

    void onUpdate() override {
        constexpr float settled = 0.3f;
        if (!pending_ || engine::clock().time() - beginTime < settled) return;
        const std::pair<int, std::int64_t> moved = *std::exchange(pending_, std::nullopt);
        // If the script has hero 7 on cell 3, his move to 5 brings back the whole formation from
        // before the drag, and a move to 3 doesn't. Heroes outside the script may go anywhere.
        const auto strayed = [moved](const auto& pair) {
            return pair.second == moved.second && pair.first != moved.first;
        };
        auto* window = OpenedWindow<ArrayWindow>();
        if (window && std::ranges::any_of(dic, strayed)) window->SetPartnerInFormation(lastMsg);
    }

    // The callbacks hold bare pointers to this action and the window, so they must not stay
    // subscribed past the state.
    void onExit() override { moves_.clear(); }

    Script dic;
    Positions lastMsg;  // before the drag
    // The cell moved to and the hero's id; empty while no move waits for onUpdate.
    std::optional<std::pair<int, std::int64_t>> pending_;
    double beginTime = 0;
    engine::Subscriptions moves_;
};

}  // namespace

bool HoldsHero(const Positions& placed, int config) { return placeOfKind(placed, config) != nullptr; }

}  // namespace game
