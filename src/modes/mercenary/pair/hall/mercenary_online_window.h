// The way from the lobby into the pairs' hall.
#pragma once
#include "ui/sliding_page.h"

namespace game {

enum class MercenaryOnlinePageType { MercenaryOnlineCombat = 0 };
template <> inline constexpr std::array pageNames<MercenaryOnlinePageType>{"MercenaryOnlineCombat"};

class MercenaryOnlineWindow : public MyPageWindow<MercenaryOnlinePageType> {
public:
    DECLARE_VIEW(MercenaryOnlineWindow)
    UI(Label, mLabName)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnRefreshPage() override;
};

class MercenaryOnlineCombatPage : public SlidingPage {
public:
    DECLARE_VIEW(MercenaryOnlineCombatPage)
    UI_ON(OnClickChallenge)
    UI_ON(OnClickSelectType)  // back to the other kinds of run
};

}  // namespace game
