// Heroes grow: levels, advancement, stars, awakening, bonds, and the rewards on the way. What can't be paid, or isn't
// due, has no answer.
#include <algorithm>

#include "core/attribute_name.h"
#include "sample/server/hero/heroes.h"
#include "sample/server/tasks/tasks.h"
#include "schema/bag.wire.h"
#include "schema/hero.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/item_rows.wire.h"

namespace sample {
namespace {

using game::AttributeName;

const Answer<NFMsg::PartnerUpgradeReq> levelUp([](Session& session, const NFMsg::PartnerUpgradeReq& request) {
    Heroes heroes(session);
    NFMsg::MsgPartner* hero = heroes.find(request.partnerid);
    Amounts items;
    int exp = 0, tonics = 0;
    for (const NFMsg::KvPair& one : request.items) {
        const auto* item = one.key >= 15 && one.key <= 17 ? row<game::BagItemData>(one.key) : nullptr;
        if (!item || one.value < 1) return;
        items[one.key] += one.value;
        exp += one.value * item->value;
        tonics += one.value;
    }
    if (!hero || !heroes.stock.pay(items)) return;
    heroes.gainExp(*hero, exp);
    countDeed(session, Deed::UseTonic, tonics);
});

const Answer<NFMsg::PartnerProgressReq> advance([](Session& session, const NFMsg::PartnerProgressReq& request) {
    Heroes heroes(session);
    NFMsg::MsgPartner* hero = heroes.find(request.partnerid);
    const auto* data = hero ? row<game::PartnerData>(hero->configID) : nullptr;
    if (!data) return;
    const int step = hero->level / 1000, level = hero->level % 1000;
    if (step > 2 || level != heroes.levelCap(*hero) || hero->star < (step ? step + 2 : 0)) return;
    const std::string* costs[] = {&data->upCost, &data->up2Cost, &data->up3Cost};
    if (!heroes.stock.pay(amounts(*costs[step]))) return;
    hero->level = 1000 * (step + 1) + level;
    // In this order: the new level grants the ability of the step that it leaves.
    heroes.tell(*hero, AttributeName::level, hero->level);
    heroes.tell(*hero, AttributeName::up_level, step + 1);
    const int granted[] = {data->upAbility, data->up2Ability, 0};
    heroes.setAbility(*hero, granted[step], step + 1);
});

// Packs of materials: the player chooses one kind.
const Answer<NFMsg::SelectableItemUseReq> openPack([](Session& session, const NFMsg::SelectableItemUseReq& request) {
    Stock stock(session);
    const auto pack = std::ranges::find(stock.state.items, request.itemId, &NFMsg::MsgItem::id);
    const auto* item = pack == stock.state.items.end() ? nullptr : row<game::BagItemData>(pack->configID);
    const auto* content = item ? row<game::RewardData>(item->value) : nullptr;
    if (!content || request.count < 1) return;
    const std::vector<int> items = numbers(content->itemIds);  // "item,unused,count;..."
    for (std::size_t i = 0; i + 2 < items.size(); i += 3)
        if (items[i] == request.targetCfg && stock.pay({{item->id, request.count}}))
            return stock.give(items[i], request.count * items[i + 2]);
});

const Answer<NFMsg::PartnerStarUpReq> starUp([](Session& session, const NFMsg::PartnerStarUpReq& request) {
    Heroes heroes(session);
    NFMsg::MsgPartner* hero = heroes.find(request.partner);
    const auto* data = hero ? row<game::PartnerData>(hero->configID) : nullptr;
    const auto* next = hero ? row<game::PartnerStarData>(hero->star + 1) : nullptr;
    if (!data || !next || hero->star >= 5 || !heroes.stock.pay({{data->partnerContract, next->exp}})) return;
    heroes.tell(*hero, AttributeName::star, ++hero->star);
});

const Answer<NFMsg::PartnerAwakeReq> awake([](Session& session, const NFMsg::PartnerAwakeReq& request) {
    Heroes heroes(session);
    NFMsg::MsgPartner* hero = heroes.find(request.partnerid);
    const auto* slot = row<game::PartnerAwakeData>(request.config);
    if (!hero || !slot || request.config / 100 != hero->configID || hero->level % 1000 < slot->needLevel) return;
    const int index = request.config % 100;
    const auto isOpen = [hero](int slot) { return slot < 0 || hero->awake_flag >> slot & 1; };
    if (isOpen(index) || !isOpen(index - 3) || !heroes.stock.pay(amounts(slot->cost), slot->needGold)) return;
    hero->awake_flag |= 1 << index;
    heroes.tell(*hero, AttributeName::awake_flag, hero->awake_flag);
});

const Answer<NFMsg::ReceivePartnerGrowRewardReq> reward([](Session& session,
                                                           const NFMsg::ReceivePartnerGrowRewardReq& request) {
    Heroes heroes(session);
    NFMsg::MsgPartner* hero = heroes.find(request.partnerid);
    const auto* data = hero ? row<game::PartnerData>(hero->configID) : nullptr;
    if (!data || request.rewardType < 0 || request.rewardType > 1) return;
    const bool ofLevel = request.rewardType == 0;
    const std::vector<int> rewards = numbers(ofLevel ? data->levelUpReward : data->starUpReward);
    const int step = request.index - (ofLevel ? 1 : 2);
    const bool reached = ofLevel ? hero->level % 1000 >= 10 * request.index : hero->star >= request.index;
    int& taken = ofLevel ? hero->lv_reward : hero->star_reward;
    const auto* prize =
        step >= 0 && step < int(rewards.size()) ? row<game::RewardData>(rewards[std::size_t(step)]) : nullptr;
    if (!prize || !reached || taken >> request.index & 1) return;
    taken |= 1 << request.index;
    heroes.stock.giveReward(prize->id);
    heroes.gainExp(*hero, prize->exp);
    session.send(NFMsg::ReceivePartnerGrowRewardAck{
        .partnerid = hero->id, .rewardType = request.rewardType, .adoptStates = taken, .index = request.index});
});

// ---- bonds

const Loading fates([](Session& session) {
    session.send(NFMsg::LoadPartnerFateAck{.fates = session.player->of<Bonds>().all});
});

const Answer<NFMsg::PartnerFateLevelUpReq> fateLevelUp([](Session& session,
                                                          const NFMsg::PartnerFateLevelUpReq& request) {
    auto& bonds = session.player->of<Bonds>().all;
    auto bond = std::ranges::find(bonds, request.config, &NFMsg::MsgPartnerFate::configID);
    const int level = bond == bonds.end() ? 0 : bond->propertyLevel;
    const auto* next = row<game::PartnerFateRankData>(request.config * 100 + level + 1);
    if (!next || level + 2 >= session.player->of<PlayerState>().user.mercenary_level ||
        !Stock(session).pay(amounts(next->needItem)))
        return;
    if (bond == bonds.end()) bond = bonds.insert(bond, {.configID = request.config, .level = 1});
    ++bond->propertyLevel;
    session.send(NFMsg::PartnerFateAck{.fate = *bond});
});

}  // namespace
}  // namespace sample
