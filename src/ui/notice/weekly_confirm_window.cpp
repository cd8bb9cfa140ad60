/*
 * Fills a question with its texts, rewards and hero picture, and stretches the window when a long
 * text stands above a picture. OnInitWindow notes the template's position and heights, and each
 * opening works from these. Both buttons end in answer, but only OK stores the switch.
 */
#include "ui/notice/weekly_confirm_window.h"

#include "content/language_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(WeeklyConfirmWindow)

namespace {
constexpr float rawContentPosY = 40, rawItemContentPosY = 90;
constexpr int lineHeight = 24;
constexpr int weeklyTitle = 100000241, weeklyOk = 100000143, weeklyCancel = 100000131;

void setY(engine::Object& node, float y) {
    const Vec3 at = node.localPosition();
    node.setLocalPosition({at.x, y, at.z});
}
}  // namespace

// These have to be read before the first opening changes them. OnOpenWindow adds to the noted
// values, not to the current ones, so the window doesn't grow from one opening to the next.
void WeeklyConfirmWindow::OnInitWindow() {
    rawPosY = trOffsetGroup->localPosition().y;
    rawBGHeight = sprBG->height();
    rawBGInnerHeight = sprBGInner->height();
}

void WeeklyConfirmWindow::OnOpenWindow() {
    const auto textOr = [](const std::string& text, int usual) {
        return text.empty() ? LanguageManager::GetLanguage(usual) : text;
    };
    labTitle->setText(textOr(param_.title, weeklyTitle));
    labContent->setText("[623A2E]" + param_.content + "[-]");
    labOK->setText(textOr(param_.ok, weeklyOk));
    labCancel->setText(textOr(param_.cancel, weeklyCancel));
    // Starts from the stored setting of this type, so an OK without touching the switch changes
    // nothing.
    toggle->setQuietly(GameSetting::GetForbidWeeklyConfirm(param_.type));
    GameUtils::RefreshFinalItemUI(*this, gridItems, param_.reward, itemUIs, 1);

    const bool hero = param_.type == WeeklyConfirmType::PubBuy;
    mSprPartnerIcon->object().setActive(hero);
    if (hero && !param_.partnerIcon.empty()) {
        mSprPartnerIcon->setSprite(param_.partnerIcon);
        mSprPartnerRare->setSprite(param_.partnerRare);
    }
    const bool pictured = hero || !param_.reward.empty();
    setY(labContent->object(), pictured ? rawItemContentPosY : rawContentPosY);
    // With a picture there is room for two lines, 48 units. A text 96 high needs 48 more: the
    // group moves down by that and both backgrounds grow by it. Shorter texts don't shrink the
    // window, and without a picture it keeps its height.
    const int higher = pictured ? std::max(0, labContent->height() - 2 * lineHeight) : 0;
    setY(*trOffsetGroup, rawPosY - float(higher));
    sprBG->setHeight(rawBGHeight + higher);
    sprBGInner->setHeight(rawBGInnerHeight + higher);
}

void WeeklyConfirmWindow::OnToggle(bool) { GameUtils::PlaySound("ui_toggle"); }

void WeeklyConfirmWindow::answer(GameNotice::Answer answer) {
    GameUtils::PlaySound("click");
    // Either callback may be empty; the window closes all the same.
    if (answer) answer();
    Close();
}
void WeeklyConfirmWindow::OnClickOk() {
    GameSetting::SetForbidWeeklyConfirm(param_.type, toggle->value());  // a "no" isn't meant for the next time
    answer(param_.onOK);
}
void WeeklyConfirmWindow::OnClickCancel() { answer(param_.onCancel); }

}  // namespace game
