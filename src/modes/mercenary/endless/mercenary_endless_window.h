// Before an endless run: its start with the score's rewards, the team skills with the careers' progress, the ranking.
#pragma once
#include "ui/my_page.h"

namespace game {

enum class MercenaryEndPageType { MercenaryEndless = 0, MercenarySkill = 1, MercenaryRank = 3 };
template <>
inline constexpr std::array pageNames<MercenaryEndPageType>{"MercenaryEndless", "MercenarySkill", "", "MercenaryRank"};

class MercenaryEndlessWindow : public MyPageWindow<MercenaryEndPageType> {
public:
    DECLARE_VIEW(MercenaryEndlessWindow)
    UI(Label, mLabName)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    WndParam GetPageParams() override;
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;
    void OnCloseWindow() override;
    void OnRefreshPage() override;
};

}  // namespace game
