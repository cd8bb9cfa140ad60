#include "sample/walks/tutorial/following.h"

#include "battle/play/control/battle_state_ctr.h"
#include "battle/play/control/combat_manager.h"
#include "battle/play/screen/battle_window.h"
#include "engine/ui/screen.h"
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

bool obeyOverlay(Play& play, std::string_view pictures) {
    const bool speaks = overlay()->leftNode->active() || overlay()->rightNode->active();
    if (speaks && !pictures.empty()) play.station(pictures);
    if (!overlay() || (!arrowShows() && !overlay()->backgorundBtn->active())) return false;
    const game::TutorialArrow& arrow = *overlay()->mArrow;
    if (!arrowShows())
        play.tap(nearTheEdge);
    else if (arrow.From() == arrow.To())
        play.tap(arrowTip());
    else
        play.drag(pixelOf(arrow.From()), arrowTip());
    return true;
}

bool endOwnTurn(Play& play, game::BattleWindow& battle) {
    const game::CombatManager& combat = *game::CombatManager::Instance;
    if (!combat.StateCtr() || game::TutorialManager::IsUIAllowModel()) return false;
    battle.SetTimeScale(int(game::BattleSpeed::Speed3));
    const bool ownTurn = combat.StateCtr()->CurrState() == game::BattleState::UseSkill && !combat.IsInBattlePerform();
    const auto button = Target(battle.roundBtn).pixel();
    if (ownTurn && button) play.tap(*button);
    return ownTurn && button;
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

bool arrowShows() {
    if (!overlay() || overlay()->StandsAside() || !overlay()->mArrow->working()) return false;
    const engine::ui::Screen& screen = engine::ui::screen();
    return engine::Rect{0, 0, float(screen.width), float(screen.height)}.contains(arrowTip());
}
engine::Vec2 arrowTip() { return pixelOf(overlay()->mArrow->To()); }

bool followHint(Play& play, std::string_view pictures) {
    if (overlay() && !overlay()->StandsAside()) return obeyOverlay(play, pictures);
    if (play.canTap("PlayerNameWindow/ok"))
        enterName(play, pictures);
    else if (play.opened<game::AnimationWindow>() || popUpIsSeen())
        play.tap(nearTheEdge);
    else if (auto* battle = play.opened<game::BattleWindow>())
        return endOwnTurn(play, *battle);
    else
        return false;
    return true;
}

void followTutorial(Play& play, const std::function<bool()>& until, std::string_view pictures, bool inAHurry) {
    constexpr int patience = 4000;
    for (int looks = 0; looks < patience; ++looks, play.seconds(0.2)) {
        if (until()) return;
        play.check();
        if (play.opened("LoadingWindow")) continue;
        if (inAHurry) pressAhead(play);
        followHint(play, pictures);
    }
    play.fail("the tutorial leads nowhere");
}

}  // namespace sample
