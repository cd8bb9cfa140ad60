// What the two questions about items share: a text, cells below it, and two buttons. A long text makes room for itself.
#pragma once
#include "schema/tables/client_rows.wire.h"
#include "ui/my_window.h"
#include "ui/notice/game_notice.h"

namespace game {

class ItemQuestion : public MyWindow {
public:
    using Self = ItemQuestion;
    UI(Label, labInfo)
    UI(Label, labOK)
    UI(Label, labCancel)
    UI(Grid, trGrid)
    UI(Node, trOKBtn)
    UI(Node, trCancelBtn)
    UI(Node, trLine)
    UI(Sprite, sprBG)
    UI(Sprite, sprBG2)
    UI(Panel, panItems)
    UI_ON(OnClickOk)
    UI_ON(OnClickCancel)
    void OnInitWindow() override;

protected:
    // Returns how much higher the text is than in the template; the cells stand that much lower.
    int ask(const GameNoticeData& row, const std::string& info, GameNotice::Answer ok, GameNotice::Answer cancel);
    void finish(int higher);  // lays out the cells; the backgrounds grow
    static void setY(Node* node, float y);

    int originalHeight = 0, BGHeight = 0, BG2Height = 0;  // of the template, like the places
    float posPanY = 0, posLineY = 0, posBtnY = 0;

private:
    void answer(GameNotice::Answer answer);
    GameNotice::Answer actionOk, actionCancel;
};

}  // namespace game
