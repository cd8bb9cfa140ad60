// A game of pairs with the icons of items, on ever larger boards. It costs nothing and gives nothing.
#pragma once
#include "ui/my_window.h"

namespace game {

class CardGameWindow : public MyWindow {
public:
    DECLARE_VIEW(CardGameWindow)
    static constexpr int MAX_GAME_COUNT = 32;
    UI(Label, mLabTurnCount)
    UI_LIST(Node, mTrCard, {MAX_GAME_COUNT})     // the slots
    UI_LIST(Sprite, mTrCard1, {MAX_GAME_COUNT})  // their icons
    UI_LIST(Sprite, mTrCard2, {MAX_GAME_COUNT})  // and frames
    UI_ON(OnClickHelp)
    UI_ON(OnClickFailed)
    UI_ON(OnClickClose)

    struct Card {
        Handle<Node> tr;
        Handle<Sprite> icon, rare;
        int itemID = 0;
        std::int64_t mCurveID = 0;
        bool mHasShow = false;  // face up
        void SetItemID(int id), Show(bool faceUp);
    };
    const std::vector<Card>& Cards() const { return mListCard; }
    int GetGameCount() const { return currMusicCount; }
    void SetGame(int count);
    void OnClickCard(std::size_t slot);

    void OnInitWindow() override;
    void OnOpenWindow() override { SetGame(MAX_GAME_COUNT); }
    void OnCloseWindow() override { timers_.StopAll(); }

private:
    void ResolvePair(Card&first, Card&second), OnResult(bool won);
    std::vector<Card> mListCard;
    Card* mLastCard = nullptr;  // the first of a pair
    int mPoint = 0, mLeftTurn = 0, mSumCount = MAX_GAME_COUNT;
    int currMusicCount = 4;  // cards of the level
    bool mLimit = false;     // a pair is being looked at
};

}  // namespace game
