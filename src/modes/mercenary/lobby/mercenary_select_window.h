// The lobby: the ways into the three kinds of run, the history, the shop and the book of equipment.
#pragma once
#include "ui/my_page.h"

namespace game {

enum class MercenaryPrePageType { MercenaryPre = 0, MercenaryHistory = 1, Gshop = 2, MercenaryEquip = 3 };
template <> inline constexpr std::array pageNames<MercenaryPrePageType>{"MercenaryPre", "MercenaryHistory", "GShop",
                                                                        "MercenaryEquip"};

class MercenarySelectWindow : public MyPageWindow<MercenaryPrePageType> {
public:
    DECLARE_VIEW(MercenarySelectWindow)
    UI(Label, mLabName)
    UI_ON(OnClickClose)

    static void ReturnFrom(MyWindow& window);  // closes one of the windows that the lobby leads to

    void OnInitWindow() override;
    void OnOperateRelatedWindow() override;
    void OnRefreshPage() override;
};

class MercenaryPrePage : public MyPage {
public:
    DECLARE_VIEW(MercenaryPrePage)
    UI(Label, mLabTip)  // what the endless run waits for
    UI(Sprite, bk)
    UI(Node, mTrDot1)
    UI(Node, mTrDot2)
    UI_ON(OnClickNormal)
    UI_ON(OnClickEndless)
    UI_ON(OnClickPair)

    void OnOpenPage() override;
};

}  // namespace game
