// The client's copy of the running expedition, and its requests. The server decides every outcome.
// Its answers: eternal_answers.cpp. Its items are the expedition's own bag.
#pragma once
#include <deque>
#include <map>

#include "core/event_bus.h"
#include "core/game_data.h"
#include "engine/base/math.h"
#include "model/hero/attribute_event.h"
#include "modes/eternal/eternal_team_info.h"
#include "modes/eternal/rooms/eternal_room_info.h"
#include "net/msg_listener.h"
#include "net/saved.h"
#include "player/bag_info.h"
#include "schema/eternal.wire.h"

namespace game {

// A team's step to a checkpoint.
struct EternalStep {
    int girdid = 0, teamid = 0;
    int teamex = 0;  // the same team if it is sent there with the transfer item, else 0
};

class EternalManager final : public BagInfo, public IGameData {
public:
    static inline EternalManager* Instance = nullptr;
    static constexpr int maxTeam = 3;
    ~EternalManager() override;
    void Init() override;
    void Clear() override;

    // ---- the run
    int GetTeamAttribute(AttributeName name) const { return mAttributeEvent.GetAttribute(name); }
    int HolyWater() const { return GetTeamAttribute(AttributeName::holyWater); }
    int SourceStone() const { return GetTeamAttribute(AttributeName::sourceStone); }
    int EternalMaxLevel() const { return GetTeamAttribute(AttributeName::eternal_max_level); }  // level x 1000 + passed
    int Level() const { return GetTeamAttribute(AttributeName::eternal_now_level); }            // 0: none is loaded
    int EternalMap() const { return GetTeamAttribute(AttributeName::eternal_map); }
    int LeftMap() const { return EternalMap() / 10; }
    int RightMap() const { return EternalMap() % 10; }
    int EternalDiff = 0;                                     // 0: there is no run
    std::vector<NFMsg::MsgEternalRecord> EternalRecordList;  // of its chapters
    int NowChapter() const;                                  // by the records; 0: none was begun
    bool CanJump() const;                                    // the player has been beyond this difficulty
    bool IsJump() const;                                     // and wants its fights skipped
    std::int64_t CombatID = 0;                               // of the last skipped fight
    int NowBattleGridID = 0;

    // ---- teams and heroes
    EternalTeamInfo& GetTeamByIndex(int index);  // made when it is missing
    std::vector<const EternalTeamInfo*> GetAllEternalTeamInfo() const;
    std::vector<PartnerPtr> GetFormationPartner(int index) { return GetTeamByIndex(index).Partners(); }
    std::vector<PartnerPtr> GetFreePartner(int index);  // who could still join that formation
    std::vector<PartnerPtr> GetDiePartnerList() const;
    void SetTeamLastPartnerHp();  // before a checkpoint, so that its result can show the change
    int GetLastHpRate(const PartnerInfo& hero) const;
    engine::Vec3 GetNextPos(const EternalTeamInfo& team, GirdNode node) const;  // of its marker, beside the others

    // The walk that the map window has still to show.
    int needMoveTeam = 0;
    std::deque<engine::Vec3> needMovePath;
    float NeedMoveTimer = 1;  // seconds a point
    bool isEventEnd = false;  // a checkpoint was resolved, and the map hasn't made its offers yet

    // ---- rooms
    EternalRoomInfo& FindRoom(EternalRoom room) { return mListRoom[room]; }
    int GetRoomUnlockNeedWater(EternalRoom room);                // of its next position; 0: there is none
    bool CheckRoomUnlock(EternalRoom room, bool water = false);  // `water`: whatever it costs
    bool CanUnlockAnyRoom();
    bool CanOpenRoomTip();   // one has become affordable since the player last looked
    int lastWater = 0;       // at that time
    bool isRefresh = false;  // the alchemy room has changed since its shop was last offered

    // ---- requests
    static void OpenEternal();
    void QueryEternalScord();
    void StartEternal(int difficulty);                // or resumes it
    void SendEnterCombat(EternalStep step, int way);  // dropped while another fight is under way
    void SendAddHp(EternalStep step);
    void SendOpenBox(EternalStep step);
    void SendReBirth(EternalStep step, std::int64_t hero);  // -1: nobody
    void SendRandom(EternalStep step, int option);
    void QueryRandomEvent(int girdid, int teamid);
    void SendNextLevel();
    void SendEndGame();
    void SendCurrentItem();
    using Formations = std::map<int, std::vector<NFMsg::MsgFormationPos>>;  // by team
    void EternalFormationChange(const Formations& teams);
    std::vector<NFMsg::MsgFormationPos> TeamFormation(int index);  // also what is on its way
    void EternalRoomUnlock(EternalRoom room);
    void EternalPartnerSet(std::int64_t hero, EternalRoom room, int pos);
    void EternalRoomRemove(EternalRoom room, int pos);
    void EternalAlchemyBuy(int item, int pos);
    void UseItem(int item, std::int64_t hero);

    // ---- changes
    engine::Action<AttributeName, int, int> actionAttributeChange;  // old, new
    engine::Action<const EternalTeamInfo&> actionEternalTeamInfoUpdate;
    engine::Action<EternalRoom> actionEternalRoomInfoUpdate;
    engine::Action<const EternalTeamInfo&, GirdNode> actionChangeTeamPos;  // just before it moves
    engine::Action<> actionRefreshMap, actionRefreshRecord, onSkipCombatStart;
    engine::Action<const NFMsg::EternalCombatEndAck&> onEternalCombatEnd;
    engine::Action<const std::vector<ItemInfoPtr>&> actionCurrentReward;

private:
    void listen();
    void ReConnectEnd();
    void OnLoad(const NFMsg::LoadEternalAck& ack);
    void OnNextLevel(const NFMsg::EternalNextLevelAck& ack);
    void OnRecords(const NFMsg::EternalQueryRecordAck& ack);
    void OnEndGame(const NFMsg::EternalEndGameAck& ack);
    void OnAttr(const NFMsg::EternalAttrAck& ack);
    void OnPartner(const NFMsg::EternalPartnerAck& ack);
    void OnFormation(const NFMsg::EternalPartnerFormationAck& ack);
    void OnItem(const NFMsg::EternalItemAck& ack);
    void OnCurReward(const NFMsg::EternalCurRewardAck& ack);
    void OnCombatStart(const NFMsg::EternalCombatStartAck& ack);
    void OnCombatEnd(const NFMsg::EternalCombatEndAck& ack);
    void OnAddHp(const NFMsg::EternalAddHpAck& ack);
    void OnOpenBox(const NFMsg::EternalOpenBoxAck& ack);
    void OnReBirth(const NFMsg::EternalReBirthAck& ack);
    void OnQueryRandom(const NFMsg::EternalQureyRandomAck& ack);
    void OnRandom(const NFMsg::EternalRandomAck& ack);

    template <class Position> void SetRoomInfo(EternalRoom room, const Position& msg);
    template <class Ack, class Position> void listenToRoom(EternalRoom room, Position Ack::*position);
    template <class Msg> void enterLevel(const Msg& msg);
    void ChangeTeamPos(const NFMsg::EternalResult& result);
    void recordProgress();
    void forgetMapAndBag();

    AttributeEvent mAttributeEvent;
    OrderedMap<int, EternalTeamInfo> mDicTeam;
    std::map<EternalRoom, EternalRoomInfo> mListRoom;
    std::map<std::int64_t, int> mDicLastHpRate;  // by hero
    bool fightSkipped_ = false;                  // the last one that was asked for
    Saved<Formations> teamsSent_;                // only those on their way
    MsgListener messages_;
    EventListener mEventListener;
    engine::Subscriptions subscriptions_;
};

}  // namespace game
