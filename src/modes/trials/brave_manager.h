// The weekday trials. The server says which are open; counts, stars and stamina change only by its messages.
#pragma once
#include <map>

#include "core/asked.h"
#include "core/event_bus.h"
#include "core/game_data.h"
#include "model/formation/formation_set.h"
#include "modes/trials/brave_info.h"
#include "net/msg_listener.h"

namespace game {

class BraveManager final : public IGameData {
public:
    static inline BraveManager* Instance = nullptr;
    ~BraveManager() override;
    void Init() override;
    void Clear() override;

    void SendQueryBrave();
    bool IsStale() const;  // none is listed, or the last query is a minute old
    engine::Action<> actionLoadBrave;
    BravePtr GetBraveInfo(int trial) const;                         // none: it isn't held
    std::vector<BravePtr> GetBraveInfoList() const;                 // those that the player is shown, in no order
    static std::vector<const BraveOpenDayData*> GetBraveOpenDay();  // from Sunday

    void SendBraveCombatReq(int trial, int level, const Positions& positions);
    void BraveSweep(int trial, int level);
    engine::Action<const NFMsg::BraveSweepAck&> actionBraveSweep;

    // For the window's choice of a level: 0 none, -1 after a sweep, else the trial's Level at the last challenge.

private:
    void OnLoadBraveAck(const NFMsg::LoadBraveAck& ack);
    void OnBraveAck(const NFMsg::BraveAck& ack);
    void OnBraveCombatResultAck(const NFMsg::BraveCombatResultAck& ack);
    void CheckBraveDot();

    std::map<int, BravePtr> mDicBraveInfo;
    Asked asked_;  // today
    EventListener events_;
    MsgListener messages_;
};

// Both tell the player why not, unless he only has to wait for an answer.
bool CheckTrialRuns(const BraveInfo& trial);
bool CheckTrialStamina(const BraveInfo& trial);

// The formation window, for the careers that the level asks for and with heroes to borrow.
void OpenTrialFormation(const BraveInfo& trial, int level,
                        std::function<void(const FormationInfo&, int index)> confirmed);

}  // namespace game
