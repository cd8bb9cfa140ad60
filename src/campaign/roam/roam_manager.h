// The roaming map, which a new player crosses on the way to the city: which of its event points are finished.
#pragma once
#include <map>

#include "core/game_data.h"
#include "engine/base/math.h"
#include "engine/base/signal.h"
#include "net/msg_listener.h"

namespace NFMsg {
struct LoadRoamMapAck;
struct MsgRoamMapEvent;
struct RoamMapAck;
struct RoamMapCombatAck;
struct RoamMapCombatEndAck;
}  // namespace NFMsg

namespace game {

struct MapData;

enum class RoamEvent { Dialog = 1, Box, Fight, Collect, HandIn, Choice, None, NoticeArea, Exit, Voice, Wall };
RoamEvent EventOf(const MapData& point);
inline constexpr int bossRoamFlag = 2, buffRoamFlag = 3;  // of a fight; of a choice

void PlayRoamVoice(int number);  // 0: none

struct RoamMapInfo {
    const MapData* Data = nullptr;
    std::int64_t ID = 0;  // the server's
    bool IsFinish = false;
    bool isFirst = true;  // it hasn't refused the player yet
};

class RoamManager final : public IGameData {
public:
    static inline RoamManager* Instance = nullptr;
    static constexpr int wallRaiser = 114, wallRemover = 113;  // points

    struct Tasks {
        int total = 0, finish = 0;
        float Share() const { return total ? float(finish) / float(total) : 0; }
    };

    ~RoamManager() override;
    void Init() override;
    void Clear() override;

    engine::Action<int, bool> actionMapInfoFinish;  // after every answer: the point, and whether it is finished
    engine::Vec3 playerInitPos{0};                  // on the map of markers only x: the furthest group reached
    int CombatConfig = 0;                           // the point that is being fought for
    int CombatBuff = 0;                             // a row of stats for the heroes of the next fight
    int FinishCombat = 0;                           // the point answered last, until its effect has been shown

    RoamMapInfo* GetRoamMap(int config);  // made when first asked for; none: there is no such point
    bool IsFinishEvent(int config) const;
    bool CanDoEvent(int group) const;
    bool ShowSpecialWall();
    Tasks GetTask() const;
    bool FinishAllEvent() const;

    void SendRoamMap(int config, int group);  // dropped within a second of the last one

private:
    RoamMapInfo* SetRoamMap(const NFMsg::MsgRoamMapEvent& event);
    void OnLoadRoamMapAck(const NFMsg::LoadRoamMapAck& ack);
    void OnRoamMapAck(const NFMsg::RoamMapAck& ack);
    void tellOfPoint(const RoamMapInfo& point);
    void OnRoamMapCombatAck(const NFMsg::RoamMapCombatAck& ack);
    void OnRoamMapCombatEndAck(const NFMsg::RoamMapCombatEndAck& ack);

    std::map<int, RoamMapInfo> mDicRoamMapInfo;
    double wait_time = 0;  // of the last request
    MsgListener messages_;
};

}  // namespace game
