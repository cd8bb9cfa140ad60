// What the lobby and the room have around their pages. Each has two pages of its own, and the shop as the third.
#pragma once
#include "kit/chat/chat_box.h"
#include "kit/currency/currency_type.h"
#include "player/city_event.h"
#include "ui/mode_widgets.h"

namespace game {

class TeamCopyTabWindow : public PageWindowBase {
public:
    using Self = TeamCopyTabWindow;
    UI(Label, mLabName)
    UI(Node, tipTrans)
    UI(Node, mTraDot)  // of the second tab
    UI(ChatBox, mChat)
    UI_VALUE(int, firstTitle, 11853)
    UI_VALUE(int, secondTitle, 11854)
    UI_ON(ClickCloseWindow)
    UI_ON(ClickShowTips)
    UI_ON(ClickChat)

    void OnInitWindow() override;
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnRefreshPage() override;

protected:
    virtual CityEventType SecondTabDot() const = 0;

private:
    static constexpr int shopPage = 2;
    CurrencyType balances() const;  // the shop takes other coins
    void OnRefreshDot();
};

}  // namespace game
