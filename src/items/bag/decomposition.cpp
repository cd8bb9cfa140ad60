#include "items/bag/decomposition.h"

#include "content/language_manager.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "model/item/rune_item_info.h"
#include "model/rows.h"
#include "player/player_requests.h"
#include "player/rune_store.h"
#include "player/team_manager.h"
#include "schema/tables/item_rows.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/toasts.h"
#include "ui/widget_helpers.h"

namespace game {

namespace {

constexpr int askGoodHero = 131, askGoodCard = 3101, askNeededContract = 3102, runeIsLocked = 3280, askGoodRune = 3338;
constexpr int blue = int(QualityType::Blue), purple = int(QualityType::Purple), orange = int(QualityType::Orange);

std::int64_t keyOf(const BagEntry& entry) { return entry.rune ? entry.rune->ID : entry.item->ConfigId(); }

bool isMaxedHero(const ItemInfo& contract) {
    const PartnerPtr hero = TeamManager::Instance->GetPartnerByConfigID(contract.Value());
    return hero && hero->isMaxProgressAndStar();
}

bool needsContracts(int partnerConfig) {
    const PartnerPtr hero = TeamManager::Instance->GetPartnerByConfigID(partnerConfig);
    return !hero || hero->Star() < 5 || hero->PartnerProgress() < 1;
}

int questionOf(BagItemType tab, std::int64_t key) {
    if (tab == BagItemType::rune) {
        const RunePtr rune = TeamManager::Instance->runes->GetRune(key);
        return rune && rune->Quality() >= orange ? askGoodRune : 0;
    }
    const auto* item = row<BagItemData>(int(key));
    if (!item) return 0;
    if (tab == BagItemType::partner) return needsContracts(item->value) ? askNeededContract : 0;
    return item->quality == orange ? askGoodCard : 0;
}

void sendWhole(BagItemType tab, Decomposition::Keys keys) {
    TeamManager& team = *TeamManager::Instance;
    const std::vector<int> configs(keys.begin(), keys.end());
    if (tab == BagItemType::partner)
        team.requests->SendPartnerResolve(configs, true);
    else if (tab == BagItemType::partnercard)
        team.requests->SendPCResolveReq(configs, true, 0);
    else
        team.runes->RuneSell(keys);
    GameNotice::HoldToastsForAnswer();
}

}  // namespace

bool Decomposition::IsTicked(const BagEntry& entry) const { return entry && std::ranges::count(ticked_, keyOf(entry)); }

void Decomposition::set(std::int64_t key, bool ticked) {
    if (!ticked)
        std::erase(ticked_, key);
    else if (!std::ranges::count(ticked_, key))
        ticked_.push_back(key);
}

void Decomposition::Flip(const BagEntry& entry) {
    const bool ticked = IsTicked(entry);
    if (!ticked && entry.rune && entry.rune->IsLock) return GameNotice::ShowNotcie(runeIsLocked);
    set(keyOf(entry), !ticked);
}

void Decomposition::setStacks(bool ticked, const std::function<bool(const ItemInfo&)>& meant) {
    for (const ItemInfoPtr& stack : TeamManager::Instance->GetItemList(tab_))
        if (meant(*stack)) set(stack->ConfigId(), ticked);
}

void Decomposition::setRunes(bool ticked, const std::function<bool(const RuneItemInfo&)>& meant) {
    for (const RunePtr& rune : TeamManager::Instance->runes->GetRuneList(meant)) set(rune->ID, ticked);
}

int Decomposition::TickQuality(int quality, int toggles, const RuneKinds& kinds) {
    if (tab_ == BagItemType::partnercard) {
        setStacks(true, [=](const ItemInfo& card) { return int(card.Quality()) <= quality && card.Value() == 1; });
        return std::min(quality, toggles);
    }
    const bool andLower = quality == blue || (quality == purple && tab_ == BagItemType::rune);
    const auto fits = [=](int own) { return andLower ? own <= quality : own == quality; };
    if (tab_ == BagItemType::rune) {
        setRunes(true, [&](const RuneItemInfo& rune) {
            return fits(rune.Quality()) && !rune.IsLock && IsFreeRune(rune, kinds);
        });
        return andLower ? std::min(quality, toggles) : 0;
    }
    setStacks(true, [&](const ItemInfo& contract) {
        return quality == maxedHeroes ? isMaxedHero(contract) : fits(int(contract.Quality()));
    });
    return andLower ? toggles - 1 : 0;
}

void Decomposition::UntickQuality(int quality) {
    if (tab_ == BagItemType::rune)
        setRunes(false, [=](const RuneItemInfo& rune) { return rune.PartnerID == 0 && rune.Quality() == quality; });
    else if (tab_ == BagItemType::partner && quality == maxedHeroes)
        setStacks(false, isMaxedHero);
    else
        setStacks(false, [=](const ItemInfo& stack) { return int(stack.Quality()) == quality; });
}

void Decomposition::UntickHidden(const RuneKinds& shown) {
    std::erase_if(ticked_, [&shown](std::int64_t id) {
        const RunePtr rune = TeamManager::Instance->runes->GetRune(id);
        return !rune || !IsFreeRune(*rune, shown);
    });
}

int Decomposition::Question() const {
    for (const std::int64_t key : ticked_)
        if (const int question = questionOf(tab_, key)) return question;
    return 0;
}

void Decomposition::Send(std::function<void()> sent) const {
    const auto send = [tab = tab_, keys = ticked_, sent = std::move(sent)] {
        sendWhole(tab, keys);
        sent();
    };
    if (const int question = Question())
        GameNotice::ShowConfrimWindow(question, send, {}, {}, ticked_);
    else
        send();
}

void DecomposeContracts(const ItemInfo& stack, int count, std::function<void()> sent) {
    const auto send = [config = stack.ConfigId(), count, sent = std::move(sent)] {
        GameUtils::PlaySound("ui_buy");
        TeamManager::Instance->requests->SendPartnerResolve(config, count);
        GameNotice::HoldToastsForAnswer();
        sent();
    };
    const PartnerPtr hero = TeamManager::Instance->GetPartnerByConfigID(stack.Value());
    if (needsContracts(stack.Value()))
        GameNotice::ShowConfrimWindow(askNeededContract, send);
    else if (hero->Quality() == purple || hero->Quality() == orange)
        GameNotice::ShowConfrimWindow(
            askGoodHero, send, {},
            {std::to_string(count), LanguageManager::GetQualityDes(hero->Quality()), hero->Name()});
    else
        send();
}

void DecomposeCards(const ItemInfo& stack, int count, std::function<void()> sent) {
    const auto send = [config = stack.ConfigId(), count, sent = std::move(sent)] {
        GameUtils::PlaySound("ui_buy");
        TeamManager::Instance->requests->SendPCResolveReq({config}, false, count);
        GameNotice::HoldToastsForAnswer();
        sent();
    };
    if (const int question = questionOf(BagItemType::partnercard, stack.ConfigId()))
        GameNotice::ShowConfrimWindow(question, send);
    else
        send();
}

void DecomposeRune(const RuneItemInfo& rune, std::function<void()> confirmed) {
    if (rune.IsLock) return GameNotice::ShowNotcie(runeIsLocked);
    const Decomposition::Keys keys{rune.ID};
    const int question = questionOf(BagItemType::rune, rune.ID);
    if (!question) return sendWhole(BagItemType::rune, keys);
    const auto send = [keys, confirmed = std::move(confirmed)] {
        sendWhole(BagItemType::rune, keys);
        confirmed();
    };
    GameNotice::ShowConfrimWindow(question, send, {}, {}, keys);
}

}  // namespace game
