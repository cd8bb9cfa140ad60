// The stronghold war: three kingdoms fight over linked towers. The server runs its phases and its battles.
#pragma once
#include <map>
#include <optional>

#include "core/game_data.h"
#include "engine/base/signal.h"
#include "model/formation/formation_set.h"
#include "modes/kingdom/stronghold/stronghold_field.h"
#include "net/msg_listener.h"
#include "net/saved.h"

namespace game {

enum class StrongholdType { None = 0, Sign = 1, FirstCombat = 2, Wait = 3, SecondCombat = 4, Finish = 5 };

class StrongholdManager final : public IGameData {
public:
    static inline StrongholdManager* Instance = nullptr;
    ~StrongholdManager() override;
    void Init() override;
    void Clear() override;

    // ---- the war
    StrongholdField field;
    StrongholdType Stronghold = StrongholdType::None;
    std::int64_t StrongholdTime = 0;  // when this phase ends
    bool IsSign = false;
    int CombatCount = 0;                                  // heroes that the player has sent into battle
    std::optional<NFMsg::StrongholdFinishAck> FinishMsg;  // until it has been shown

    bool HasBegun() const { return Stronghold > StrongholdType::Sign; }
    bool CanCombat() const {
        return Stronghold == StrongholdType::FirstCombat || Stronghold == StrongholdType::SecondCombat;
    }
    int HeroesLeft() const;     // of the player's budget; may be below 0
    static bool HasTheRight();  // to sign up and to place defenders; also without a row for his post
    bool IsEnemyTower(const StrongholdTowerInfo& tower) const;
    int DefenceRefusal(const StrongholdTowerInfo& own) const;  // a notice; 0: its defenders may be changed now

    void QueryStronghold();
    void Sign();
    void QueryMember();
    engine::Action<> actionQueryStronghold, actionStrongholdSign, actionStrongholdStart, actionStrongholdFinish;
    engine::Action<const std::vector<NFMsg::StrongholdMember>&> actionQueryMermber;

    // ---- towers
    void QueryTower(int config);
    void StrongholdTowerOccupy(int config);
    void AttackTower(std::int64_t defender, const Positions& positions, int config, int unbeaten);
    void QueryKingdomFormation();
    void SetTowerFormation(int config, const std::vector<std::int64_t>& defenders);
    void RemoveFormation(std::int64_t defender, int config);
    engine::Action<int, int, int> actionTowerUpdate;  // the tower, and the sides that held it and hold it
    engine::Action<int> actionQueryTower;
    engine::Action<const std::vector<NFMsg::StrongholdTowerFormation>&> actionQueryKingdomFormation;
    std::string recordUIName;  // the windows that were open at the attack
    bool record = true;        // they come back after the battle

    // ---- the player's formations, numbered from 1
    const std::map<int, NFMsg::StrongholdWarFormation>& FormationDic() const { return *defences_; }
    int GetFormationTower(int index) const;  // the Index of the tower that it defends; 0: none
    void LoadFormation();
    void SetFormation(const std::map<int, Positions>& defences);
    engine::Action<> actionQueryFormation;

    const std::vector<FormationInfo>& GetAllAtkFormationInfo() const { return *attacks_; }
    void SetAtkFormations(const std::map<int, Positions>& attacks);
    engine::Action<> actionFormationInfoUpdate;

private:
    void OnStrongholdAck(const NFMsg::StrongholdAck& ack);
    void OnStrongholdSignAck(const NFMsg::StrongholdSignAck& ack);
    void OnStrongholdStartAck(const NFMsg::StrongholdStartAck&) { actionStrongholdStart(); }
    void OnStrongholdFinishAck(const NFMsg::StrongholdFinishAck& ack);
    void OnQueryMemberAck(const NFMsg::QueryStrongholdMemberAck& ack) { actionQueryMermber(ack.members); }
    void OnTowerAck(const NFMsg::StrongholdTowerAck& ack);
    void OnTowerUpdateAck(const NFMsg::StrongholdTowerUpdateAck& ack);
    void OnCombatAck(const NFMsg::StrongholdCombatAck& ack);
    void OnQueryAllFormationAck(const NFMsg::QueryAllStrongholdFormationAck& ack) {
        actionQueryKingdomFormation(ack.formations);
    }
    void OnLoadFormationAck(const NFMsg::LoadStrongholdFormationAck& ack);
    void OnSetAtkFormationAck(const NFMsg::SetStrongholdATKFormationAck& ack);

    Saved<std::map<int, NFMsg::StrongholdWarFormation>> defences_;
    Saved<std::vector<FormationInfo>> attacks_;
    MsgListener messages_;
};

inline StrongholdManager& StrongholdWar() { return *StrongholdManager::Instance; }

}  // namespace game
