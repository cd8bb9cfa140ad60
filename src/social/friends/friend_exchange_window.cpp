#include "social/friends/friend_exchange_window.h"

#include "content/language_manager.h"
#include "engine/base/clock.h"
#include "engine/text/literal.h"
#include "model/item/item_info.h"
#include "net/network_manager.h"
#include "player/prizes.h"
#include "player/team_manager.h"
#include "social/date_text.h"
#include "social/friends/card_exchange.h"
#include "social/friends/friend_manager.h"
#include "ui/mode_widgets.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/toasts.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

constexpr float ITEM_MOVE_TIME = 0.6f, ITEM_MOVE_TIME2 = 1.2f, ITEM_MOVE_TIME3 = 1.5f;

CardExchange& cardExchange() { return *FriendManager::Instance->exchange; }

void showExchangedCard(const ItemInfo* card, ui::Sprite& icon, ui::Sprite& frame, ui::Sprite& stars) {
    icon.setSprite(card ? card->Icon() : "");
    frame.setSprite(card ? card->QualityIcon() : "yp-k1");
    stars.setSprite(card ? engine::join("yp-x", card->Value()) : "");
    if (card) stars.setNaturalSize();
}

}  // namespace

DEFINE_VIEW(FriendExchangeUI)
DEFINE_VIEW(ExchangeSideUI)
DEFINE_VIEW(FriendExchangeWindow)

void FriendExchangeUI::OnShow(const ItemInfoPtr& card) {
    showExchangedCard(card.get(), *mSprIcon, *mSprRare, *mSprStar);
    mLabCount->setText(card->Count());
}

void FriendExchangeUI::OnClickItem() {
    GameUtils::PlaySound("click");
    actionClickItem(Data());
}

void ExchangeSideUI::Show(const std::string& player) {
    mLabName->setText(engine::literal(player));
    showExchangedCard(card.get(), *mSprIcon, *mSprRare, *mSprStar);
    mTrFlag->setActive(ready);
}

void ExchangeSideUI::Reset() {
    card = nullptr;
    ready = false;
    mTrIcon->setLocalPosition(Vec3(0));
}

// ---- FriendExchangeWindow

void FriendExchangeWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::LimitRecord);  // closing it ends the exchange: there is nothing to come back to
    mTrTip->setActive(false);
    mScroll->WireCells<FriendExchangeUI>([this](FriendExchangeUI& cell) {
        cell.actionClickItem = [this](const ItemInfoPtr& card) { highlight(card); };
    });
}

void FriendExchangeWindow::OnRegisterEvent() {
    whileOpen += cardExchange().actionSetExchangeCard.add([this](const auto& ack) { OnSetExchangeCard(ack); });
    whileOpen += cardExchange().actionExchangeCardReady.add([this](const auto& ack) { OnExchangeCardReady(ack); });
    whileOpen += cardExchange().actionCannelExchangeCard.add([this](const auto& ack) { OnCannelExchangeCard(ack); });
    whileOpen += cardExchange().actionExchangeCardFinish.add([this] { OnExchangeCardFinish(); });
}

void FriendExchangeWindow::OnOpenWindow() {
    using LanguageManager::GetLanguage;
    mLabCount->setText(engine::join(GetLanguage(410197), CardExchange::ExchangesLeft()));
    mLabTime->setText(engine::join("[ebebeb]", GetLanguage(410196), "[eacda7]",
                                   DateText(cardExchange().ExchangeStartTime(), true), " - ",
                                   DateText(cardExchange().ExchangeEndTime(), true), "[-][-]"));
    RefreshUI();
}

void FriendExchangeWindow::OnCloseWindow() {
    if (std::exchange(canClick, true)) {
        cardExchange().CannelExchangeCard(msg.player_id);
    }
    timers_.StopAll();
    flights_.StopAll();
    mOwn->Reset();
    mOther->Reset();
    mTrTip->setActive(false);
}

void FriendExchangeWindow::RefreshUI() {
    constexpr int hint = 410198, choose = 410199, change = 410202;
    mOwn->Show(TeamManager::Instance->name);
    mOther->Show(msg.player_name);
    const std::string verb = "[39e12f]" + LanguageManager::GetLanguage(mOwn->card ? change : choose) + "[-]";
    mLabDes->setText("[ebebeb]" + LanguageManager::GetLanguage(hint, verb) + "[-]");
    mTrBtn->setEnabled(mOwn->card && mOther->card);
}

// ---- what the server says

ExchangeSideUI* FriendExchangeWindow::sideOf(std::int64_t player) const {
    return player == TeamManager::Instance->id ? mOwn.get() : player == msg.player_id ? mOther.get() : nullptr;
}

// Nobody agrees to a card that he hasn't seen.
void FriendExchangeWindow::otherCardChanged() {
    constexpr float toSeeIt = 1;
    agreeableFrom_ = engine::clock().realtime() + toSeeIt;
    if (IsUnderWay<NFMsg::ExchangeCardReadyReq>() && mOwn->card)  // a new offer takes an agreement back
        cardExchange().SetExchangeCard(msg.player_id, mOwn->card->ConfigId());
}

void FriendExchangeWindow::OnSetExchangeCard(const NFMsg::SetExchangeCardAck& ack) {
    ExchangeSideUI* side = sideOf(ack.player_id);
    if (!side) return;
    mOwn->ready = mOther->ready = false;
    if (side == mOther.get() && side->card && side->card->ConfigId() != ack.config) otherCardChanged();
    side->card = ItemInfo::NewItemInfo(ack.config, 1);
    RefreshUI();
}

void FriendExchangeWindow::OnExchangeCardReady(const NFMsg::ExchangeCardReadyAck& ack) {
    if (ExchangeSideUI* side = sideOf(ack.player_id)) side->ready = true;
    RefreshUI();
}

void FriendExchangeWindow::OnCannelExchangeCard(const NFMsg::CannelExchangeCardAck& ack) {
    constexpr int hasLeft = 3114;
    if (ack.player_id == msg.player_id) GameNotice::ShowNotcie(hasLeft, engine::literal(msg.player_name));
    Close();
}

void FriendExchangeWindow::OnExchangeCardFinish() {
    constexpr int exchanged = 410200;
    constexpr float arc = 60;
    if (!std::exchange(canClick, false)) return;
    mOwn->ready = mOther->ready = true;
    RefreshUI();
    const float apart = mOther->object().localPosition().x - mOwn->object().localPosition().x;
    fly(*mOwn, apart, arc);
    fly(*mOther, -apart, -arc);
    timers_.StartTimer(ITEM_MOVE_TIME3, TimeMode::Once, [this] {
        Prizes received{.titleLid = exchanged};
        if (mOther->card) received.items.push_back(mOther->card);
        Close();
        ShowPrize(std::move(received));
    });
}

void FriendExchangeWindow::fly(ExchangeSideUI& side, float across, float rise) {
    const Handle<Node> card = side.mTrIcon;
    const auto setY = [card](float y) { PlaceY(card, y); };
    flights_.StartCurve(Ease::Type::Linear, 0.0f, across, ITEM_MOVE_TIME2, [card](float x) { PlaceX(card, x); });
    flights_.StartCurve(Ease::Type::QuadOut, 0.0f, rise, ITEM_MOVE_TIME, setY,
                        [=, this] { flights_.StartCurve(Ease::Type::QuadIn, rise, 0.0f, ITEM_MOVE_TIME, setY); });
}

// ---- what the player does

void FriendExchangeWindow::OnClickCard() {
    GameUtils::PlaySound("click");
    if (mOwn->ready || !canClick) return;
    mTrTip->setActive(true);
    mScroll->ShowList(CardExchange::CardsToGive());
    highlight(mOwn->card);
}

void FriendExchangeWindow::highlight(const ItemInfoPtr& card) {
    mSelectInfo = card;
    MarkRow(mTrSelect, *mScroll, [card](const ScrollItem& item) {
        return card && (*item.as<ItemInfoPtr>())->ConfigId() == card->ConfigId();
    });
}

void FriendExchangeWindow::OnClickSelect() {
    GameUtils::PlaySound("click");
    if (!canClick) return;
    mTrTip->setActive(false);
    if (!mSelectInfo) return;
    mOwn->card = mSelectInfo;
    cardExchange().SetExchangeCard(msg.player_id, mSelectInfo->ConfigId());
    RefreshUI();
}

void FriendExchangeWindow::OnClickCloseTip() {
    GameUtils::PlaySound("click");
    mTrTip->setActive(false);
}

void FriendExchangeWindow::OnClickExchange() {
    constexpr int chooseFirst = 3118;
    GameUtils::PlaySound("click");
    if (!canClick || mOwn->ready || engine::clock().realtime() < agreeableFrom_) return;
    if (!mOwn->card) return GameNotice::ShowNotcie(chooseFirst);
    whileOpen += GameNotice::HoldToasts();  // what is received is shown first
    cardExchange().ExchangeCardReady(msg.player_id);
}

void FriendExchangeWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    if (canClick) Close();
}

}  // namespace game
