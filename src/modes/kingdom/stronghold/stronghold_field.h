// Who holds which tower, and what follows from it. A kingdom is known by its side, 1 to 3: its "config".
#pragma once
#include <set>

#include "schema/stronghold.wire.h"

namespace game {

struct StrongholdData;

struct StrongholdTowerInfo {
    static constexpr int perKingdom = 12;
    static int IndexOf(int config) { return config % perKingdom > 0 ? config % perKingdom : perKingdom; }

    const StrongholdData* Data = nullptr;
    NFMsg::MsgTower msg;
    std::vector<NFMsg::StrongholdTower> formationList{};  // its defenders, once they were asked for

    int ConfigID() const { return msg.config; }
    int Index() const { return IndexOf(msg.config); }  // among the twelve of its first holder
    int DefendersLeft() const { return msg.formation_count - msg.break_count; }
    std::int64_t ProtectTime() const;  // when its protection ends
    bool IsProtected() const;
    void SetFormation(std::vector<NFMsg::StrongholdTower> defenders);
};

class StrongholdField {
public:
    enum Colour { own = 1, yellow = 2, red = 3 };

    void LoadFromTable();  // every tower with its first holder
    void Load(std::int64_t ownKingdom, std::vector<NFMsg::StrongholdKingdom> kingdoms,
              std::vector<NFMsg::MsgTower> towers);
    StrongholdTowerInfo* FindOrAdd(int config);  // none: it has no row

    // ---- kingdoms. All three sides are 0 while the player's takes no part.
    int SelfKingdomConfig = 0, YellowKingdomConfig = 0, RedKingdomConfig = 0;
    const std::vector<NFMsg::StrongholdKingdom>& KingdomList() const { return mDicKingdom; }  // own, yellow, red
    const NFMsg::StrongholdKingdom* GetKingdom(int config) const;
    int GetToweKingdom(std::int64_t id) const;  // its side; 0: it isn't in the war
    int GetKindomColor(int config) const;
    int GetKindomColorByID(std::int64_t id) const;

    // ---- towers: the player's own twelve first, then the yellow ones
    const std::vector<StrongholdTowerInfo>& TowerList() const { return mDicTower; }
    const StrongholdTowerInfo* GetTower(int config) const;
    StrongholdTowerInfo* GetTower(int config);
    int BelongKingdom(const StrongholdTowerInfo& tower) const;
    int BelongKingdomColor(const StrongholdTowerInfo& tower) const { return GetKindomColor(BelongKingdom(tower)); }

    bool CanAddPoint(const StrongholdTowerInfo& tower) const;  // its holder's towers link it to his home
    struct Holdings {
        int towers = 0, pointRate = 0;
    };
    Holdings GetKingdomTowerCount(int config) const;
    // With `protect` an own tower beside it counts even while it is protected itself.
    bool CanAttackTower(int config, bool protect) const;
    static bool CanAttackFlag(int flag, int config) { return (flag >> (config & 31) & 1) == 0; }  // not beaten by it

private:
    bool IsAddPointTower(const StrongholdTowerInfo& tower, int kingdom, std::set<int>& visited) const;

    std::vector<NFMsg::StrongholdKingdom> mDicKingdom;
    std::vector<StrongholdTowerInfo> mDicTower;
};

}  // namespace game
