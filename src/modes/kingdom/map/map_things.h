// What stands on the kingdom map: the members' teams, and mobs.
#pragma once
#include <optional>

#include "model/formation/formation_info.h"
#include "model/item/icon_info.h"
#include "schema/kingdom_map.wire.h"

namespace game {

struct KingdomGenMobData;

inline constexpr int kingdomMainMap = 1, kingdomCopyMap = 11;  // map configs
inline constexpr int map_id_rate = 100;                        // a map's id ends in its config
inline constexpr int mapPosRate = 1000;                        // a position begins with it, and ends in its point
inline constexpr int fullMapHp = 10000;

namespace MapItem {
inline constexpr int food = 1527, healing = 1528, revival = 1529, ticket = 1530;
inline constexpr int carried[] = {food, healing, revival}, mostCarried = 10;
}  // namespace MapItem

struct KingdomMapTeamInfo {
    explicit KingdomMapTeamInfo(const NFMsg::KingdomMapTeam& msg) : msg(msg), IsInCombat(msg.combat) {}

    NFMsg::KingdomMapTeam msg;
    std::optional<NFMsg::KingdomMapTeamDataAck> data_msg;  // heroes and items, once they were asked for
    bool IsMoving = false, IsInCombat;

    std::int64_t ID() const { return msg.id; }
    int Pos() const { return msg.pos; }
    int MapConfig() const { return int(msg.mapID % map_id_rate); }
    bool IsMyTeam() const;
    std::string Icon() const { return IconOf(msg.masterpartner); }
    static std::string IconOf(int leaderModel);
    const NFMsg::KingdomItem* FindItem(int config) const;  // the first one
    int CountItem(int config) const;
    FormationInfo Formation() const;
};
using MapTeamPtr = std::shared_ptr<KingdomMapTeamInfo>;

struct KingdomMapMobInfo;
using MapMobPtr = std::shared_ptr<KingdomMapMobInfo>;

struct KingdomMapMobInfo {
    static MapMobPtr NewKingdomMapMobInfo(const NFMsg::KingdomMapMob& msg);  // none: it has no row

    NFMsg::KingdomMapMob msg;
    const KingdomGenMobData* mMobData;
    std::optional<NFMsg::KingdomMapMobData> data_msg{};  // its hit points, once they were asked for
    bool IsInCombat = false;

    std::int64_t ID() const { return msg.id; }
    int Pos() const { return msg.pos; }
    int Quality() const, Head() const, Cost() const, Level() const;
    bool IsBoss() const;
    bool ShowModel() const;  // all bosses, and some others
    std::string Name() const, Icon() const, QualityIcon() const;
    std::vector<IconPtr> RewardList() const;  // currencies first; items have no count
};

}  // namespace game
