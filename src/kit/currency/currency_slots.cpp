#include "kit/currency/currency_slots.h"

#include "content/attribute_texts.h"
#include "core/text_format.h"
#include "doors/eternal.h"
#include "doors/mercenary.h"
#include "doors/mercenary_lobby.h"
#include "engine/base/log.h"
#include "kit/currency/currency_tip_window.h"
#include "model/rows.h"
#include "player/team_manager.h"
#include "schema/tables/item_rows.wire.h"
#include "schema/tables/seasonal_rows.wire.h"
#include "schema/tables/silent_rows.wire.h"
#include "ui/notice/tips_window.h"
#include "ui/ui_manager.h"

namespace game {

CurrencySlots SlotsOf(CurrencyType type) {
    using enum AttributeName;
    using enum CurrencySlot::Purse;
    const auto own = [](AttributeName name) { return CurrencySlot{Team, name}; };
    const CurrencySlot none, runCoins{Run, mercenary_coin}, pairFood{Pair, hp};
    const CurrencySlot vanguardCoins{Pair, gold, "daoju-lvbi", {18, 410151, {106, 107, 410156}}};
    const CurrencySlot supplyCoins{Pair, money, "ybzl-icon-hls", {410150, 410152, {410153, 410154, 410155}}};
    switch (type) {
        case CurrencyType::OnlyMercenary: return {none, none, runCoins};
        case CurrencyType::MercenaryAndFood: return {none, {Run, hp}, runCoins};
        case CurrencyType::GoldAndMoney: return {none, own(gold), own(money)};
        case CurrencyType::Arena: return {none, own(honor), own(money)};
        case CurrencyType::OnlyVP: return {none, none, own(vp)};
        case CurrencyType::VPGoldMoney: return {own(vp), own(gold), own(money)};
        case CurrencyType::Gcoin: return {none, none, own(g_coin)};
        case CurrencyType::OnlyMoney: return {none, none, own(money)};
        case CurrencyType::OnlyPeak: break;
        case CurrencyType::Eternal: return {none, {Eternal, holyWater}, {Eternal, sourceStone}};
        case CurrencyType::PmXianfeng: return {none, pairFood, vanguardCoins};
        case CurrencyType::PmHouqin: return {none, pairFood, supplyCoins};
        case CurrencyType::PmGcoin: return {none, own(pair_mercenary_gold), own(g_coin)};
        case CurrencyType::CardGoldMoney: return {own(card_point), own(gold), own(money)};
        case CurrencyType::SoulGoldMoney: return {own(soul_point), own(gold), own(money)};
        case CurrencyType::Christmas: return {none, own(christmas_point), own(money)};
        case CurrencyType::Kingdom: return {none, own(kingdom_gold), own(kingdom_prestige)};
        case CurrencyType::KingdomAndMoney: return {own(kingdom_gold), own(kingdom_prestige), own(money)};
        case CurrencyType::yuandan: return {none, own(yuandan_point), own(money)};
        case CurrencyType::jialan: return {none, own(jialan_gold), own(money)};
        case CurrencyType::Purchase: return {none, own(legend_coin), own(money)};
        case CurrencyType::Spring: return {none, {SpringItem, None, "cjhd-hjb"}, own(money)};
        case CurrencyType::TeamCopy: return {none, own(copy_gold), own(money)};
        case CurrencyType::Festival: return {none, own(festival_gold), own(money)};
        case CurrencyType::MoneyAndTicket: return {none, own(ticket), own(money)};
        case CurrencyType::TeamCopyThree: return {own(festival_gold), own(copy_gold), own(gold)};
        case CurrencyType::KingdomShop: return {none, own(gold), own(kingdom_prestige)};
        case CurrencyType::KingdomMarket: return {none, none, own(kingdom_gold)};
        case CurrencyType::WillAndMoney: return {own(will), own(silent_gold), own(money)};
        case CurrencyType::Will: return {none, own(will), own(silent_gold)};
        case CurrencyType::RuneGoldMoney: return {own(rune_point), own(gold), own(money)};
        case CurrencyType::FateBattle: return {none, {Team, fatePoint, nullptr, {65001, 65002, {65003}}}, own(money)};
        case CurrencyType::Zhounianqing: return {none, {AnniversaryItem, znq_point}, own(money)};
        case CurrencyType::Stronghold: return {none, none, {Team, stronghold_point, nullptr, {45082, 45083, {45084}}}};
        case CurrencyType::GoddessPoint: return {none, none, {Team, goddess_point, nullptr, {45086, 45087, {45088}}}};
    }
    return {none, none, {Blank}};
}

namespace {

constexpr int anniversaryItem = 99;

std::string cappedBalance(int balance, int cap) {
    return balance >= cap ? engine::join("[22d3ff]", balance, "[-]/", cap) : engine::join(balance, "/", cap);
}

std::string teamBalance(const TeamManager& team, AttributeName attribute) {
    const int balance = team.GetTeamAttribute(attribute);
    if (attribute == AttributeName::vp) return cappedBalance(balance, team.MaxVp());
    if (attribute == AttributeName::will) return cappedBalance(balance, SilentParamData::Instance.maxWill);
    return Utils::WithThousands(balance);
}

void showFilledTip(const CurrencySlot::Tip& tip) {
    if (auto* window = UIManager::Instance()->OpenWindow<CurrencyTipWindow>())
        window->ShowTips(tip.title, tip.description, tip.lines);
}

}  // namespace

std::string CurrencySlot::Icon() const { return sprite ? sprite : GameUtils::GetAttributeIcon(attribute); }

std::string CurrencySlot::Balance() const {
    const TeamManager* team = TeamManager::Instance;
    if (!team) return {};
    switch (purse) {
        case Purse::Hidden:
        case Purse::Blank: break;
        case Purse::Team: return teamBalance(*team, attribute);
        case Purse::Run: return std::to_string(Door::MercenaryAttribute(attribute));
        case Purse::Pair: return std::to_string(Door::PairMercenaryAttribute(attribute));
        case Purse::Eternal: return std::to_string(Door::EternalAttribute(attribute));
        case Purse::SpringItem:
            return Utils::WithThousands(team->GetItemCountByConfigID(SpringParamData::Instance.springItemId));
        case Purse::AnniversaryItem: return Utils::WithThousands(team->GetItemCountByConfigID(anniversaryItem));
    }
    return {};
}

void CurrencySlot::ShowTip() const {
    constexpr int earnedInEvents = 204;
    if (tip.title) return showFilledTip(tip);
    if (purse == Purse::SpringItem) {
        if (const auto* item = expectedRow<BagItemData>(SpringParamData::Instance.springItemId))
            showFilledTip({item->nameLid, item->desLid, {earnedInEvents}});
    } else if (purse == Purse::AnniversaryItem) {
        const auto* item = expectedRow<BagItemData>(anniversaryItem);
        if (auto* window = item ? UIManager::Instance()->OpenWindow<TipsWindow>() : nullptr)
            window->ShowTips(item->nameLid, item->desLid);
    } else if (attribute != AttributeName::None) {
        UIManager::Instance()->OpenWindowByParam<CurrencyTipWindow>(attribute);
    }
}

}  // namespace game
