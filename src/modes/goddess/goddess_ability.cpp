/*
 * Explains an ability while its icon is held. A press opens the window and fills it, and the
 * release asks it to close. The window stays for at least a second, so that a short tap can still
 * be read.
 */
#include "modes/goddess/goddess_ability.h"

#include "engine/base/clock.h"
#include "kit/heroes/ability_rows.h"
#include "model/skill/ability_info.h"
#include "ui/motion/slide.h"
#include "ui/ui_manager.h"

namespace game {

DEFINE_VIEW(GoddessAbilityUI)
DEFINE_VIEW(GoddessAbilityWindow)

void GoddessAbilityUI::SetAbility(const AbilityPtr& ability) {
    aInfo = ability;
    object().setActive(bool(ability));
    if (ability) ShowAbilityIcon(*sprIcon, *ability);
}

void GoddessAbilityUI::OnPressItem(bool down) {
    UIManager& windows = *UIManager::Instance();
    if (down && aInfo) return windows.OpenWindow<GoddessAbilityWindow>()->ShowAbility(*aInfo);
    // The window may have gone before the release, so it is looked up only if it is open.
    if (windows.IsOpen<GoddessAbilityWindow>()) windows.FindWindow<GoddessAbilityWindow>()->HoldWindow();
}

void GoddessAbilityWindow::ShowAbility(const AbilityInfo& ability) {
    constexpr float besideTheMiddle = 340;
    constexpr int aroundTheText = 190;
    closeTime = 0;
    closeWindow = false;
    // A finger at x 50 moves the window to -340, one at -50 to 340. Without a touch it stays where
    // it was.
    if (const engine::ui::Touch* finger = engine::ui::currentTouch())
        PlaceX(trRoot,
               engine::ui::screenToLocal(finger->position, object()).x >= 0 ? -besideTheMiddle : besideTheMiddle);
    ShowAbilityIcon(*sprIcon, ability);
    labName->setText(ability.Name());
    labDes->setText("[e9e9e9]" + ability.Des() + "[-]");
    // Measured after the text is set: a printed height of 60 makes the background 250 high.
    sprBG->setSize(sprBG->width(), int(labDes->printedSize().y) + aroundTheText);
}

void GoddessAbilityWindow::HoldWindow() {
    closeWindow = true;
    // Released after 0.4 seconds, it stays open, and OnUpdate calls this again until closeTime
    // reaches 1.
    if (closeTime >= 1) Close();
}

void GoddessAbilityWindow::OnUpdate() {
    closeTime += engine::clock().deltaTime();
    if (closeWindow) HoldWindow();
}

}  // namespace game
