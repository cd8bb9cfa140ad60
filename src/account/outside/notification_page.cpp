/*
 * Shows for two kinds of reminder whether they are on, and stores the player's choice. Each button
 * goes through choose, which saves the setting and then redraws the marks from it, so the page
 * keeps no state of its own but the id of its slide.
 */
#include "account/outside/notification_page.h"

#include "core/outside_links.h"
#include "core/scene_helpers.h"
#include "ui/motion/curve.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(NotificationPage)

void NotificationPage::OnOpenPage() {
    slide(340);
    refresh();
}
void NotificationPage::OnClosePage() { slide(1140); }

void NotificationPage::slide(float to) {
    // The id is made at the first slide and used again for opening and closing.
    if (!id) id = Curve::GenerInstanceID();
    // The slide starts where the icon stands now, so closing the page halfway through its opening
    // makes no jump.
    Curve::StartCurve(id, Ease::Type::QuadIn, mTrRightIcon->localPosition().x, to, GameUtils::slideTime,
                      [icon = Handle<Node>(mTrRightIcon)](float x) {
                          // The icon may be gone before the curve ends, so the handle is checked
                          // at each step.
                          if (icon) Utils::SetLocalPositionX(*icon, x);
                      });
}

void NotificationPage::refresh() {
    const auto show = [](const auto& marks, NotificstionMsgType type) {
        const bool on = GameSetting::GetNotification(type);
        constexpr float shown = 1, hidden = 0.01f;
        // The two marks are opposites: a reminder that is on gives the first alpha 1 and the
        // second 0.01.
        marks[0]->setAlpha(on ? shown : hidden);
        marks[1]->setAlpha(on ? hidden : shown);
    };
    show(mListSprExplore, NotificstionMsgType::explore);
    show(mListSprPower, NotificstionMsgType::power);
}

void NotificationPage::choose(NotificstionMsgType type, bool on) {
    GameUtils::PlaySound("click");
    GameSetting::SetNotification(type, on);
    refresh();
}
void NotificationPage::OnClickExploreOn() { choose(NotificstionMsgType::explore, true); }
void NotificationPage::OnClickExploreOff() { choose(NotificstionMsgType::explore, false); }
void NotificationPage::OnClickPowerOn() { choose(NotificstionMsgType::power, true); }
void NotificationPage::OnClickPowerOff() { choose(NotificstionMsgType::power, false); }

}  // namespace game
