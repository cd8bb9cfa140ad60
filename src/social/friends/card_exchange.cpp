#include "social/friends/card_exchange.h"

#include <algorithm>

#include "doors/seasonal.h"
#include "engine/text/literal.h"
#include "model/item/item_info.h"
#include "net/network_manager.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "social/friends/friend_battles.h"
#include "social/friends/friend_exchange_window.h"
#include "social/friends/friend_manager.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/pop_queue.h"

namespace game {
namespace {

constexpr int waitingForExchange = 3117, noExchangesLeft = 3115, noCardToGive = 3119, askToExchange = 3116;

bool mayShowExchange() {
    constexpr int christmasFightBegun = 2;
    if (GetCurStageType() == StageType::ChristmasStage) return Door::ChristmasState() < christmasFightBegun;
    return GetCurStageType() != StageType::CombatStage;
}

MyWindow* askAboutExchange(const WndParam& param) {
    const auto& invitation = param.as<NFMsg::InviteExchangeCardAck>();
    const auto answer = [id = invitation.id](bool accept) { return [=] { CardExchange::HandleExchange(id, accept); }; };
    return GameNotice::ShowConfrimWindow(askToExchange, answer(true), answer(false),
                                         {engine::literal(invitation.name)});
}

const GameNotice::PopShow exchangeInvitation{PopShowType::InviteExchangeCard, mayShowExchange, askAboutExchange};
const GameNotice::PopWindow<FriendExchangeWindow> runningExchange{PopShowType::ExchangeCard, mayShowExchange};

int noticeOf(ExchangeCardType reason) {
    switch (reason) {
        case ExchangeCardType::Online: return 1015;
        case ExchangeCardType::CardSelf: return 3110;
        case ExchangeCardType::Card: return 3111;
        case ExchangeCardType::CountSelf: return noExchangesLeft;
        case ExchangeCardType::Count: return 3120;
        case ExchangeCardType::Busy: return 3113;
        case ExchangeCardType::Refuse: return 3112;
    }
    return 0;
}

}  // namespace

void CardExchange::Init() {
    using Self = CardExchange;
    messages_.Register(this, &Self::OnExchangeCardTimeAck, &Self::OnInviteExchangeCardAck, &Self::OnExchangeCardAck,
                       &Self::OnExchangeCardInviteBackAck, &Self::OnSetExchangeCardAck, &Self::OnExchangeCardReadyAck,
                       &Self::OnCannelExchangeCardAck, &Self::OnExchangeCardFinishAck);
}

bool CardExchange::CanExchangeCard() const {
    const std::int64_t now = GameTime::CurrentTime();
    return exchange_card_start_time != 0 && exchange_card_start_time < now && now < exchange_card_end_time;
}

int CardExchange::ExchangesLeft() {
    return std::max(0, GameParamData::Instance.exchangeDayCount - TeamManager::Instance->ExchangeCardCount());
}

std::vector<ItemInfoPtr> CardExchange::CardsToGive() {
    std::vector<ItemInfoPtr> cards = TeamManager::Instance->GetItemList([](const ItemInfo& item) {
        return item.ItemType() == ItemSubType::PartnerCard && item.Value() == 1 &&
               item.Quality() == QualityType::Orange;
    });
    std::ranges::sort(cards, {}, &ItemInfo::ConfigId);
    return cards;
}

void CardExchange::SendExchangeMsg(std::int64_t id) {
    if (!FriendManager::Instance->ContainFriend(id)) return;
    if (ExchangesLeft() == 0) return GameNotice::ShowNotcie(noExchangesLeft);
    if (CardsToGive().empty()) return GameNotice::ShowNotcie(noCardToGive);
    GameNotice::ShowConfrimWindow(waitingForExchange, [id] { HandleExchange(id, false); });
    Send(NFMsg::InviteExchangeCardReq{.id = id});
}

void CardExchange::HandleExchange(std::int64_t id, bool accept) {
    NetworkManager::Instance().ImportantSend(NFMsg::HandleExchangeReq{.id = id, .type = accept});  // he waits for it
}
void CardExchange::SetExchangeCard(std::int64_t id, int config) {
    Send(NFMsg::SetExchangeCardReq{.id = id, .config = config});
}
void CardExchange::ExchangeCardReady(std::int64_t id) { Send(NFMsg::ExchangeCardReadyReq{.id = id}); }
void CardExchange::CannelExchangeCard(std::int64_t id) { Send(NFMsg::CannelExchangeCardReq{.id = id}); }

void CardExchange::OnExchangeCardTimeAck(const NFMsg::ExchangeCardTimeAck& ack) {
    exchange_card_start_time = ack.start_time;
    exchange_card_end_time = ack.end_time;
}

void CardExchange::OnInviteExchangeCardAck(const NFMsg::InviteExchangeCardAck& ack) {
    GameNotice::ShowPopShowWnd(PopShowType::InviteExchangeCard, ack);
}

void CardExchange::OnExchangeCardAck(const NFMsg::ExchangeCardAck& ack) {
    EndWaiting(waitingForExchange);
    GameNotice::ShowPopShowWnd(PopShowType::ExchangeCard, ack);
}

void CardExchange::OnExchangeCardInviteBackAck(const NFMsg::ExchangeCardInviteBackAck& ack) {
    EndWaiting(waitingForExchange, noticeOf(ExchangeCardType(ack.type)));
}

}  // namespace game
