#include "sample/walks/tutorial/following.h"

#include "battle/play/control/battle_state_ctr.h"
#include "battle/play/control/combat_manager.h"
#include "battle/play/screen/battle_window.h"
#include "engine/ui/touch.h"
#include "social/profile/names/name_windows.h"
#include "start/launch/animation_window.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/tutorial_window.h"

namespace sample {

namespace {

using game::TutorialWindow;

const engine::Vec2 nearTheEdge(40, 300);

TutorialWindow* overlay() {
    const game::UIManager& windows = *game::UIManager::Instance();
    return windows.IsOpen<TutorialWindow>() ? windows.FindWindow<TutorialWindow>() : nullptr;
}

engine::Vec2 pixelOf(engine::Vec3 place) { return engine::ui::worldToScreen(overlay()->object().toWorld(place)); }

void obeyOverlay(Play& play, std::string_view pictures) {
    const bool speaks = overlay()->leftNode->active() || overlay()->rightNode->active();
    if (speaks && !pictures.empty()) play.station(pictures);
    if (!overlay()) return;
    if (!arrowShows()) return overlay()->backgorundBtn->active() ? play.tap(nearTheEdge) : void();
    const game::TutorialArrow& arrow = *overlay()->mArrow;
    if (arrow.From() == arrow.To()) return play.tap(arrowTip());
    play.drag(pixelOf(arrow.From()), arrowTip());
}

void endOwnTurn(Play& play, game::BattleWindow& battle) {
    const game::CombatManager& combat = *game::CombatManager::Instance;
    if (!combat.StateCtr() || game::TutorialManager::IsUIAllowModel()) return;
    battle.SetTimeScale(int(game::BattleSpeed::Speed3));
    const bool ownTurn = combat.StateCtr()->CurrState() == game::BattleState::UseSkill && !combat.IsInBattlePerform();
    if (const auto button = Target(battle.roundBtn).pixel(); ownTurn && button) play.tap(*button);
}

void enterName(Play& play, std::string_view pictures) {
    if (play.window<game::PlayerNameWindow>().mInput->text().empty()) play.type("PlayerNameWindow/input", "Hazel");
    if (!pictures.empty()) play.station("name");
    play.tap("PlayerNameWindow/ok");
}

bool popUpIsSeen() {
    const engine::Object* node = engine::ui::nodeUnder(nearTheEdge);
    const auto* window = node ? node->getInParents<game::MyWindow>() : nullptr;
    return window && window->popShowDone;
}

// What a player would press next without being asked.
void pressAhead(Play& play) {
    if (game::TutorialManager::IsUIAllowModel()) return;
    for (const char* next : {"RoamMapEndWindow/close", "AdventureEndWindow/close", "NewRoamMapWindow/action",
                             "ArrayWindow/ok", "AdventurePageUI/fight"})
        if (play.canTap(next)) return play.tap(next);
}

}  // namespace

bool arrowShows() { return overlay() && overlay()->mArrow->working(); }
engine::Vec2 arrowTip() { return pixelOf(overlay()->mArrow->To()); }

void followTutorial(Play& play, const std::function<bool()>& until, std::string_view pictures, bool inAHurry) {
    constexpr int patience = 4000;
    for (int looks = 0; looks < patience; ++looks, play.seconds(0.2)) {
        if (until()) return;
        play.check();
        if (play.opened("LoadingWindow")) continue;
        if (inAHurry) pressAhead(play);
        if (overlay())
            obeyOverlay(play, pictures);
        else if (play.canTap("PlayerNameWindow/ok"))
            enterName(play, pictures);
        else if (play.opened<game::AnimationWindow>() || popUpIsSeen())
            play.tap(nearTheEdge);
        else if (auto* battle = play.opened<game::BattleWindow>())
            endOwnTurn(play, *battle);
    }
    play.fail("the tutorial leads nowhere");
}

}  // namespace sample
