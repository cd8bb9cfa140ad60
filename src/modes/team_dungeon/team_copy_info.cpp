#include "modes/team_dungeon/team_copy_info.h"

#include <algorithm>
#include <cstdio>

#include "account/server_info.h"
#include "content/joined_words.h"
#include "content/language_manager.h"
#include "content/time_texts.h"
#include "core/game_time.h"
#include "doors/seasonal.h"
#include "engine/base/log.h"
#include "engine/text/literal.h"
#include "model/hero/model_info.h"
#include "model/item/item_info.h"
#include "model/item/reward_info.h"
#include "player/ordered_map.h"
#include "player/team_manager.h"
#include "social/ranks/views/player_facts.h"

namespace game {
namespace {

// Of the cards of one hero only the best stays.
void addRewardItem(std::vector<ItemInfoPtr>& items, ItemInfoPtr item) {
    const auto sameHero = std::ranges::find_if(items, [&](const ItemInfoPtr& one) {
        return item->ItemType() == ItemSubType::PartnerCard && one->ItemType() == ItemSubType::PartnerCard &&
               one->PartnerCard() == item->PartnerCard();
    });
    if (sameHero != items.end()) {
        if ((*sameHero)->Quality() >= item->Quality()) return;
        items.erase(sameHero);
    }
    items.push_back(std::move(item));
}

NFMsg::MsgTeamCopyPartner personOf(const auto& msg) { return msg.partner ? *msg.partner : NFMsg::MsgTeamCopyPartner{}; }

}  // namespace

// ---- dungeons

std::optional<TeamCopyInfo> TeamCopyInfo::NewTeamCopyInfo(int config, int difficult) {
    const auto* dungeon = row<TeamCopyData>(config);
    if (!dungeon) engine::error("TeamCopyData is NULL,ID:", config);
    const auto* difficulty = dungeon ? expectedRow<TeamCopyNewData>(config * 10 + difficult) : nullptr;
    if (!difficulty) return std::nullopt;
    return TeamCopyInfo{dungeon, difficulty, difficult};
}

bool TeamCopyInfo::IsOpen() const {
    return IsAlwaysExist() ? TeamManager::Instance->Level() >= mTeamCopyData->openLevel : Door::IsFestivalActive();
}

std::string TeamCopyInfo::Name() const {
    constexpr int difficultyText = 410647;
    return LanguageManager::GetLanguage(difficultyText, difficult);
}

std::string TeamCopyInfo::JourneName() const {
    const ModelPtr model = ModelInfo::NewModelInfo(ModelID());
    return model ? model->Name() : "";
}

// The server tells the time only at the sign-in.
std::string TeamCopyInfo::TimeToReset() const {
    const std::int64_t period = std::max(mTeamCopyData->resetDays, 1) * std::int64_t(GameTime::daySecond);
    const std::int64_t late = std::max<std::int64_t>(GameTime::CurrentTime() - RevertTime, -1);
    return GameUtils::GetShopTime(RevertTime + (late / period + (late >= 0)) * period - GameTime::CurrentTime());
}

std::vector<ItemPtr> TeamCopyInfo::GetRewardItems(int level) const {
    const int id = ConfigID() * 1000 + difficult * 100 + level;
    const auto* rank = row<TeamCopyRankData>(id);
    if (!rank) {
        engine::error("TeamCopyRankData is NULL,ID:", id);
        return {};
    }
    OrderedMap<int, int> counts;
    for (const int rewardId : rank->mListReward)
        if (const RewardPtr reward = RewardInfo::NewRewardInfo(rewardId))
            for (const ItemInfoPtr& item : reward->GetAwardItems()) counts[item->ConfigId()] += item->Count();
    std::vector<ItemInfoPtr> items;
    for (const auto& [config, count] : counts) addRewardItem(items, ItemInfo::NewItemInfo(config, count));
    return {items.begin(), items.end()};
}

// ---- people

TeamCopyPartnerInfo::TeamCopyPartnerInfo(const NFMsg::MsgTeamCopyPartner& msg, bool isMaster)
    : Head(msg.head),
      Level(msg.level),
      ID(msg.id),
      Name(msg.name),
      Process(msg.process),
      IsMaster(isMaster),
      kingname(msg.kingname),
      ServerID(msg.serverid) {}

std::string TeamCopyPartnerInfo::KingName() const {
    return kingname.empty() ? PlayerFacts::None() : engine::literal(kingname);
}

std::string TeamCopyPartnerInfo::ServerName() const {
    return ServerID == 0 ? ""
                         : GameUtils::JoinWords("(" + GameUtils::GetServerID(ServerID) + ")",
                                                TeamManager::GetServerName(ServerID));
}

TeamCopyFindInfo::TeamCopyFindInfo(const NFMsg::MsgTeamCopyFind& msg)
    : Level(msg.level), ID(msg.id), IsApply(msg.isApply), IsOnline(msg.online), TeamCopyType(std::max(msg.type, 1)) {
    for (const NFMsg::MsgTeamCopyPartner& one : msg.partners) ListBravePartner.emplace_back(one, one.id == msg.master);
    std::ranges::sort(ListBravePartner, {}, [](const auto& one) { return std::pair(!one.IsMaster, one.ID); });
}

float TeamCopyFindInfo::GetVaerageLevel() const {
    float sum = 0;
    for (const TeamCopyPartnerInfo& one : ListBravePartner) sum += float(one.Level);
    return ListBravePartner.empty() ? 0 : sum / float(ListBravePartner.size());
}

TeamCopyInviteInfo::TeamCopyInviteInfo(const NFMsg::MsgTeamCopyInvite& msg)
    : Partner(personOf(msg), personOf(msg).id == msg.master),
      Name(msg.name),
      IsOnline(msg.time),
      NowLevel(msg.level),
      TeamID(msg.teamid) {}

TeamCopyRecordInfo::TeamCopyRecordInfo(const NFMsg::MsgTeamCopyRecord& msg)
    : Partner(personOf(msg), msg.ismaster),
      Name(msg.name),
      Level(msg.level),
      OnlineTime(msg.time),
      Result(TeamCopyResult(msg.type)) {}

TeamCopyHitInfo::TeamCopyHitInfo(const NFMsg::MsgTeamCopyHit& msg)
    : ID(msg.id),
      Name(msg.name),
      Head(msg.head),
      Level(msg.level),
      Result(TeamCopyResult(msg.result)),
      Percent(msg.percent) {}

// ---- the rest

TeamCopyShopInfo::TeamCopyShopInfo(const TeamCopyShopData& row, int count)
    : ShopGoods({row.id, row.itemid, row.price, row.priceType == 4 ? AttributeName::copy_gold : AttributeName::money},
                count),
      PriceType(row.priceType) {}

std::string GetPercent(int share) {
    char text[16];
    std::snprintf(text, sizeof text, "%.2f", share / 100.0);
    return text;
}

}  // namespace game
