// Which reminders the player wants, in his profile.
#pragma once
#include "core/game_setting.h"
#include "ui/my_page.h"

namespace game {

class NotificationPage : public MyPage {
public:
    DECLARE_VIEW(NotificationPage)
    UI(Node, mTrRightIcon)  // slides in beside the page
    UI_LIST(Sprite, mListSprExplore, {2, "on off"})
    UI_LIST(Sprite, mListSprPower, {2, "on off"})
    UI_ON(OnClickExploreOn)
    UI_ON(OnClickExploreOff)
    UI_ON(OnClickPowerOn)
    UI_ON(OnClickPowerOff)
    void OnOpenPage() override;
    void OnClosePage() override;

private:
    void slide(float to);
    void choose(NotificstionMsgType type, bool on);
    void refresh();
    std::int64_t id = 0;  // of the slide
};

}  // namespace game
