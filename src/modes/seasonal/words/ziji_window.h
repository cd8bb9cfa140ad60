// The word event's window, and its list of words.
#pragma once
#include "modes/seasonal/words/word_characters.h"
#include "schema/seasonal.wire.h"
#include "ui/mode_widgets.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

// The values 0 and 1 are also the places of the names in pageNames below, so a page added here
// needs its name at the same place there.
enum class ZijiPageType { ZijiMain = 0, ZijiShop = 1 };
template <> inline constexpr std::array pageNames<ZijiPageType>{"ZijiMain", "ZijiShop"};

class ZijiWindow : public MyPageWindow<ZijiPageType> {
public:
    DECLARE_VIEW(ZijiWindow)
    UI(Label, mLabName)
    UI(Grid, mGridTabs)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnOperateRelatedWindow() override;
    void OnRefreshPage() override;
};

class ZijiUI : public ScrollCell<NFMsg::MsgCollectWord> {
public:
    DECLARE_VIEW(ZijiUI)
    UI(Label, mLabName)
    UI(WordCharacters, mCharacters)
    UI(Sprite, mTrJoin)
    UI(Label, mLabJoin)
    UI_ON(OnClickItem)
    void OnShow(const NFMsg::MsgCollectWord& word) override;
};

// Shows its words in cells of ZijiUI, so what the list holds and what a cell's OnShow reads are
// the same NFMsg::MsgCollectWord.
class ZijiMainPage : public MyPage {
public:
    DECLARE_VIEW(ZijiMainPage)
    UI(BetterScrollView, mScroll, ui::cell<ZijiUI>())
    UI(Node, mTrNone)
    UI(Label, mLabCount)
    UI(Label, mLabCost)
    UI(Input, mInput)
    UI(Node, mTrEmpty)  // ends the search
    UI_ON(OnClickRule)
    UI_ON(OnClickAward)
    UI_ON(OnClickCreate)
    UI_ON(OnClickFind)
    UI_ON(OnClickEmpty)
    UI_EVENT(change, OnInputUpdate)

    void OnRegisterEvent() override;
    void OnOpenPage() override;
    void OnClosePage() override;

private:
    void RefreshUI(bool fromStart);
    void RefreshCount();
    void showAll();
    // The words come in by const reference, so the caller's list is not changed. fromStart is the
    // same choice that RefreshUI takes, so a refresh can pass it on.
    void showWords(const std::vector<NFMsg::MsgCollectWord>& words, bool fromStart);
};

}  // namespace game
