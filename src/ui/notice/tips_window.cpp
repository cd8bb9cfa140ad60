/*
 * Shows a title and a text on a background that grows with the text up to a limit; what is longer
 * scrolls. OnOpenWindow switches the button by param_, and ShowTips then measures the text and
 * lays out the window, so it needs the parameters to be set already. The button hides the tip
 * while the property tips are open, and their callback brings it back.
 */
#include "ui/notice/tips_window.h"

#include "content/language_manager.h"
#include "doors/items.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(TipsWindow)

namespace {
constexpr int textWidth = 500, mostShown = 515, frame = 135, usualHeight = 183, buttonRoom = 30;

std::string trimmed(const std::string& text) {
    constexpr const char* blanks = " \t\r\n";
    const std::size_t from = text.find_first_not_of(blanks);
    // A text of blanks alone gives an empty one; without that check substr would throw on npos.
    return from == text.npos ? "" : text.substr(from, text.find_last_not_of(blanks) - from + 1);
}
}  // namespace

void TipsWindow::OnInitWindow() {
    SetUIFlags(UIFlagType::LockDepth, UIFlagType::Independent, UIFlagType::BattleActorWnd, UIFlagType::ChatWnd);
}

void TipsWindow::OnOpenWindow() {
    mTrBK->setActive(true);
    mTrBtn->setActive(param_.ShowBtn);
}

void TipsWindow::ShowTips(int titleLid, int textLid) {
    ShowTips(LanguageManager::GetLanguage(titleLid), LanguageManager::GetLanguage(textLid));
}

void TipsWindow::ShowTips(const std::string& title, const std::string& text) {
    mLabTitle->setText(title);
    mLabText->setText(trimmed(text));
    const int height = mLabText->height();
    // The touch area covers the whole text, even what is scrolled out of sight: for a height of
    // 400 its centre is {250, -200}.
    mBox->center = {textWidth / 2, -(height / 2)};
    mBox->size = {textWidth, height};
    mScroll->reset();
    // A text 400 high gives a background of 400 + 135 = 535 and puts the root at (535 - 183) / 2 =
    // 176. The button adds 30 only after that, so it lengthens the background to 565 without
    // moving the root, and itself stands at 124 - 565 = -441.
    int back = std::min(mostShown, height) + frame;
    const Vec3 root = trRoot->localPosition();
    trRoot->setLocalPosition({root.x, (back - usualHeight) / 2, root.z});
    if (param_.ShowBtn) {
        back += buttonRoom;
        const Vec3 button = mTrBtn->localPosition();
        mTrBtn->setLocalPosition({button.x, 124 - back, button.z});
    }
    mSprBk->setHeight(back);
}

void TipsWindow::OnClickBtn() {
    GameUtils::PlaySound("click");
    mTrBK->setActive(false);
    // The callback may run after this window is gone, so it holds a handle and checks it.
    Door::OpenPropertyTips([self = engine::Handle<TipsWindow>(this)] {
        if (self) self->mTrBK->setActive(true);
    });
}
void TipsWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
