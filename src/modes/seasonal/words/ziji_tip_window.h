// Starts a word with up to four characters, or adds one to somebody's word.
#pragma once
#include <optional>

#include "modes/seasonal/words/word_characters.h"
#include "schema/seasonal.wire.h"
#include "ui/items/icon_grid.h"
#include "ui/my_window.h"

namespace game {

// These tell the player why not.
bool CheckCollectsLeft();
bool CheckMayCreateWord();  // and has the money

class ZijiTipWindow : public MyWindow {
public:
    DECLARE_VIEW(ZijiTipWindow)
    struct Param {
        std::optional<NFMsg::MsgCollectWord> word{};  // none: a new one
    };
    UI(Label, mLabName)
    UI(WordCharacters, mCharacters)
    UI(Label, mLabDes)
    UI(Node, mTrCreate)
    UI(Label, mLabCreateCost)
    UI(Grid, mGrid)
    UI(Label, mLabAward)
    UI(Node, trShareBtns)
    UI_ON(OnClickCreate)
    UI_ON(OnClickShareWechat)
    UI_ON(OnClickShareQQ)
    UI_ON(OnClickShareWeiBo)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { msg = param.as<Param>().word; }
    WndParam OnGetWndParamList() const override { return Param{msg}; }
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    bool isCreate() const { return !msg; }
    void RefreshUI();
    void showReward(int times);
    void OnLoadZiji(const NFMsg::MsgCollectWord* word);
    void OnClickItem(int index);
    void choose(int index);
    void fill(int index);

    std::optional<NFMsg::MsgCollectWord> msg;
    Kept<std::vector<int>> words{this};  // the characters of a new word, as they were chosen
    bool hasCreate = false;
    GameUtils::FinalItemUIs mListFinalItemUI;
};

}  // namespace game
