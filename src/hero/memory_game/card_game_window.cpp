#include "hero/memory_game/card_game_window.h"

#include "core/random_draws.h"
#include "model/rows.h"
#include "schema/tables/item_rows.wire.h"
#include "ui/motion/curve.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(CardGameWindow)

static int flipsFor(int cards) {
    constexpr int flips[] = {6, 12, 19, 27, 36, 46, 57};
    const int level = cards / 4;
    return level >= 1 && level <= int(std::size(flips)) ? flips[level - 1] : 69;
}

void CardGameWindow::Card::SetItemID(int id) {
    const auto* item = row<BagItemData>(id);
    itemID = id;
    mHasShow = false;
    Curve::RemoverCurve(mCurveID);
    icon->object().setLocalScale({0, 1, 1});
    icon->setSprite(item ? item->icon : "");
    rare->setSprite(engine::join("zbk-", item ? item->quality : 1));
}

void CardGameWindow::Card::Show(bool faceUp) {
    mHasShow = faceUp;
    if (!mCurveID) mCurveID = Curve::GenerInstanceID();
    Node& face = icon->object();
    Curve::StartCurve({&face, mCurveID}, Ease::Type::ExpoOut, face.localScale().x, faceUp ? 1.0f : 0.0f, 0.25f,
                      [&face](float width) {
                          face.setLocalScale({width, 1, 1});
                      });
}

void CardGameWindow::OnInitWindow() {
    for (std::size_t i = 0; i < mTrCard.size(); ++i) {
        mListCard.push_back({mTrCard[i], mTrCard1.at(i), mTrCard2.at(i)});
        TouchListener::of(*mTrCard[i]).click = [this, i](Node&) { OnClickCard(i); };
    }
}

void CardGameWindow::SetGame(int count) {
    timers_.StopAll();
    mLastCard = nullptr;
    mLimit = false;
    mPoint = 0;
    mSumCount = std::min(count + count % 2, int(mListCard.size()));
    mLeftTurn = flipsFor(mSumCount);
    mLabTurnCount->setText(mLeftTurn);
    std::vector<int> deck;
    while (int(deck.size()) < mSumCount) {
        const int family = GameUtils::Random(10, 25);
        deck.insert(deck.end(), 2, family * 100 + GameUtils::Random(1, 9));
    }
    deck = Utils::RandomSort(deck);
    for (std::size_t i = 0; i < mListCard.size(); ++i) {
        mListCard[i].tr->setActive(i < deck.size());
        if (i < deck.size()) mListCard[i].SetItemID(deck[i]);
    }
}

void CardGameWindow::OnClickCard(std::size_t slot) {
    GameUtils::PlaySound("click");
    Card& card = mListCard.at(slot);
    if (mLimit || card.mHasShow) return;
    mLabTurnCount->setText(--mLeftTurn);
    card.Show(true);
    Card* first = std::exchange(mLastCard, mLastCard ? nullptr : &card);
    if (!first) return;
    mLimit = true;
    timers_.StartTimer(1, TimeMode::Once, [this, first, &card] { ResolvePair(*first, card); });
}

void CardGameWindow::ResolvePair(Card& first, Card& second) {
    mLimit = false;
    const bool pair = first.itemID == second.itemID;
    for (Card* card : {&first, &second}) pair ? card->tr->setActive(false) : card->Show(false);
    if (pair) {
        mPoint += 2;
        GameUtils::PlaySound("growsuccess");
    }
    if (mPoint >= mSumCount || mLeftTurn <= 0) OnResult(mPoint >= mSumCount);
}

void CardGameWindow::OnResult(bool won) {
    constexpr int nextBoard = 3333;
    if (won) {
        GameUtils::PlaySound("growsuccess");
        if (currMusicCount >= MAX_GAME_COUNT) {
            GameUtils::PlaySound("hotelrest");
            return Close();
        }
        GameNotice::ShowNotcie(nextBoard);
        currMusicCount += 4;
    }
    SetGame(currMusicCount);
}

void CardGameWindow::OnClickHelp() {
    GameUtils::PlaySound("click");
    OnResult(true);
}

void CardGameWindow::OnClickFailed() {
    GameUtils::PlaySound("click");
    OnResult(false);
}

void CardGameWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
