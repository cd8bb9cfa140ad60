// The fights of the war so far, of the own side or the enemy's, each with its replay.
#pragma once
#include <optional>

#include "schema/kingdom_war.wire.h"
#include "ui/my_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class KingdomWarCombatUI : public ScrollCell<NFMsg::KingdomWarCombat> {
public:
    DECLARE_VIEW(KingdomWarCombatUI)
    UI(Label, mLabName)
    UI(Sprite, mSprIcon)
    UI(Label, mLabLevel)
    UI(Sprite, mSprWin1)
    UI(Label, mLabName2)
    UI(Sprite, mSprIcon2)
    UI(Label, mLabLevel2)
    UI(Sprite, mSprWin2)
    UI(Node, mTrWinWord)
    UI(Node, mTrLoseWord)
    UI_ON(OnClickVideo)
    void OnShow(const NFMsg::KingdomWarCombat& combat) override;
};

class KingdomWarCombatTip : public MyWindow {
public:
    DECLARE_VIEW(KingdomWarCombatTip)
    UI(BetterScrollView, mScroll, ui::cell<KingdomWarCombatUI>())
    UI(Node, mTrNone)
    UI_LIST(SimpleBtn, mBtns, {2})  // the enemy's side first
    UI_ON(OnClickClose)

    using Param = NFMsg::KingdomWarVideoAck;  // the side that it opens on
    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override { showSide(own); }

private:
    void showSide(bool ownSide);  // asks for one that it lacks

    std::array<std::optional<NFMsg::KingdomWarVideoAck>, 2> sides_;
    bool own = true;
};

}  // namespace game
