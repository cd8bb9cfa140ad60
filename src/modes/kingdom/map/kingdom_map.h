// The kingdom map that the player looks at, with his teams on both maps. A member of KingdomManager.
// Its sources: kingdom_map (look-ups, requests, formations), kingdom_map_answers, kingdom_map_copies.
#pragma once
#include <map>

#include "core/asked.h"
#include "core/game_data.h"
#include "core/stage_type.h"
#include "engine/base/signal.h"
#include "model/formation/formation_info.h"
#include "modes/kingdom/map/map_things.h"
#include "net/msg_listener.h"
#include "net/saved.h"
#include "player/ordered_map.h"

namespace game {

struct KingdomMapData;

class KingdomMap final : public IGameData {
public:
    using TeamData = NFMsg::KingdomMapTeamData;
    static constexpr int formationSlots = 6;
    static KingdomMap& Instance();  // of the player who is signed in
    void Init() override;
    void Clear() override;

    // ---- the map
    std::int64_t MapID = 0;
    int map_refresh_count = 0;
    int MapConfigID() const { return int(MapID % map_id_rate); }
    const KingdomMapData* MapData() const;
    int GetMapPos(int point) const { return MapConfigID() * mapPosRate + point; }
    std::string GetMapPosName(int pos) const;  // of its way point in the scene
    std::optional<StageType> Stage() const;    // that shows it
    void ReturnFromBattle() const;             // to that stage; without a kingdom or a map, to the city
    void QueryMap(int config);
    void CatchUp();  // asks for this one again, if the connection was lost since it was told
    void LeaveMap();
    void KingdomExpeditionRefresh();
    void KingdomMapReward();
    engine::Action<> actionQueryMap, actionLeaveMap, actionMapRefreshTimeChange;

    // ---- teams. "Data" is what only their owner knows.
    MapTeamPtr GetTeam(std::int64_t id) const { return mDicKingdomMapTeamInfo.get(id); }
    std::vector<MapTeamPtr> GetTeamList(int pos) const;
    const TeamData* GetTeamData(std::int64_t id) const { return mDicKingdomMapTeamData.find(id); }
    std::vector<TeamData> GetTeamDataList() const;
    int GetTeamDataCount() const { return int(mDicKingdomMapTeamData.size()); }
    bool ContainTeamIndex(int slot) const;
    void EndMoves();  // no team is shown walking any more
    void QueyKingdomMapTeam(std::int64_t team);
    void Expedition(const FormationInfo& slot, const std::vector<int>& items);
    void ExpeditionFormation(std::int64_t team, const FormationInfo& formation);
    void ExpeditionMove(std::int64_t team, int pos);
    void ExpeditionCombat(std::int64_t team, std::int64_t mob, bool skip);
    void ExpeditionBack(std::int64_t team);
    void UseItem(std::int64_t team, std::int64_t hero, std::int64_t item);  // hero 0: on the whole team
    void UseItemOfKind(std::int64_t team, std::int64_t hero, int config);   // the first that it carries, if any
    engine::Action<const MapTeamPtr&> actionQueryMapTeam, actionFormationUpdate, actionMapItemUpdate;  // may be none
    engine::Action<const MapTeamPtr&> actionMapTeamMove;
    engine::Action<const MapTeamPtr&, bool> actionMapTeamUpdate;    // true: it is new
    engine::Action<const TeamData&, bool> actionMapTeamDataUpdate;  // the same
    engine::Action<> actionFoodUpdate;                              // the selected team has more
    engine::Action<const NFMsg::KingdomCombatEndAck&> actionKingdomCombatEnd;

    // ---- the own team that takes the player's commands
    std::int64_t Select_ID = 0;
    std::vector<std::string> mListPointCanMove;
    MapTeamPtr SelectedTeam() const { return GetTeam(Select_ID); }
    void SetSelectID(std::int64_t id);                   // lights the points it can reach; nothing without the scene
    std::string GetInitPoint() const;                    // where it stands; empty: nowhere
    int AotoTargetPos() const { return autoTargetPos; }  // where it is on its way to; outlasts battles
    bool IsAotoMove() const { return autoTargetPos != 0; }
    void SetAotoTargetPos(int pos);
    engine::Action<> OnAutoFindPathCancel;

    // ---- mobs
    MapMobPtr GetMob(std::int64_t id) const { return mDicKingdomMapMobInfo.get(id); }
    std::vector<MapMobPtr> GetMobList(int pos) const;
    void QueyKingdomMapMob(std::int64_t mob);
    void LoadBossPos() const;  // puts their models into the scene, and no others
    engine::Action<const MapMobPtr&> actionQueryMapMob;
    engine::Action<const MapMobPtr&, bool> actionMapMobUpdate;  // false: it is gone

    // ---- the formations from which teams are sent
    const std::vector<FormationInfo>& GetAllFormationInfo() const { return *formations_; }
    std::optional<FormationInfo> GetFormationByIndex(int index) const;
    int GetMapFormationIndex(std::int64_t hero) const;  // 0: he stands in none
    static std::string NameOf(const FormationInfo& slot);
    void SendFormation(const FormationInfo& slot);
    engine::Action<> actionFormationInfoUpdate;

    // ---- map copies
    std::map<int, std::int64_t> OpenedMaps;  // when each closes
    void QueryOpenMap(int config);
    static std::string GetMapCopyName(int config);
    static std::string GetMapCopyDes(int config);
    static void ShowMapDetail(int config);

private:
    void OnKingdomMapAck(const NFMsg::KingdomMapAck& ack);
    void OnKingdomMapAttrAck(const NFMsg::KingdomMapAttrAck& ack);
    void OnKingdomLeaveMapAck(const NFMsg::KingdomLeaveMapAck&) { actionLeaveMap(); }
    void OnKingdomExpeditionRefreshAck(const NFMsg::KingdomExpeditionRefreshAck& ack);
    void OnKingdomMapRewardAck(const NFMsg::KingdomMapRewardAck& ack);
    void OnKingdomMapTeamDataAck(const NFMsg::KingdomMapTeamDataAck& ack);
    void OnAddKingdomMapTeamAck(const NFMsg::AddKingdomMapTeamAck& ack);
    void OnRemoveKingdomMapTeamAck(const NFMsg::RemoveKingdomMapTeamAck& ack);
    void OnAddKingdomMapTeamDataAck(const NFMsg::AddKingdomMapTeamDataAck& ack);
    void OnRemoveKingdomMapTeamDataAck(const NFMsg::RemoveKingdomMapTeamDataAck& ack);
    void OnKingdomMapTeamAttrAck(const NFMsg::KingdomMapTeamAttrAck& ack);
    void OnKingdomExpeditionFormationAck(const NFMsg::KingdomExpeditionFormationAck& ack);
    void OnAddKingdomMapItemAck(const NFMsg::AddKingdomMapItemAck& ack);
    void OnRemoveKingdomMapItemAck(const NFMsg::RemoveKingdomMapItemAck& ack);
    void OnKingdomExpeditionBackAck(const NFMsg::KingdomExpeditionBackAck& ack);
    void OnKingdomCombatEndAck(const NFMsg::KingdomCombatEndAck& ack);
    void OnKingdomMapMobDataAck(const NFMsg::KingdomMapMobDataAck& ack);
    void OnAddKingdomMapMobAck(const NFMsg::AddKingdomMapMobAck& ack);
    void OnRemoveKingdomMapMobAck(const NFMsg::RemoveKingdomMapMobAck& ack);
    void OnKingdomMapMobAttrAck(const NFMsg::KingdomMapMobAttrAck& ack);
    void OnKingdomMapFormationSetAck(const NFMsg::KingdomMapFormationSetAck&);
    void GetAllOpenedKingdomMaps(const NFMsg::QueryOpenedKingdomMapsAck& ack) { setOpenedMaps(ack.maps); }
    void OnQueryOpenKingdomMap(const NFMsg::OpenKingdomMapAck& ack);

    void ask(int config);
    void loadTeams(const NFMsg::KingdomMapAck& ack);
    std::optional<TeamData> takeTeamData(std::int64_t id);
    void setOwnAttribute(TeamData& team, int attribute, int value);
    void placeBoss(const KingdomMapMobInfo& mob) const;
    void setOpenedMaps(const std::vector<NFMsg::MsgKingdomMap>& maps);

    Asked told_;
    OrderedMap<std::int64_t, MapTeamPtr> mDicKingdomMapTeamInfo;
    OrderedMap<std::int64_t, TeamData> mDicKingdomMapTeamData;
    OrderedMap<std::int64_t, MapMobPtr> mDicKingdomMapMobInfo;
    Saved<std::vector<FormationInfo>> formations_;
    int autoTargetPos = 0;
    MsgListener messages_;
    engine::Subscription membership_;
};

}  // namespace game
