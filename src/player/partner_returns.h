// What a hero gives back when it is dismissed, and the recipes behind that. The amounts are for display: the server
// works out the real ones.
#pragma once
#include <cstdint>
#include <map>
#include <vector>

#include "core/game_data.h"
#include "model/fwd.h"
#include "net/msg_listener.h"

namespace NFMsg {
struct PartnerEquipForgeAck;
struct PartnerEquipUpAck;
struct PartnerFireAck;
}  // namespace NFMsg

namespace game {

class TeamManager;

class PartnerReturns final : public IGameData {
public:
    using Amounts = std::map<int, int>;  // items by config id
    explicit PartnerReturns(TeamManager& team) : team(team) {}

    // ---- of one hero; gold is added to what the caller has
    static Amounts GetParnterFireLevel(const PartnerInfo& hero);  // its experience, in items
    static Amounts GetParnterFireAwakeMat(const PartnerInfo& hero, int& gold);
    static Amounts GetParnterFireMat(const PartnerInfo& hero);  // its equipment, taken apart
    static Amounts GetParnterFireForge(const PartnerInfo& hero, int& gold);
    // ---- of one piece of equipment
    static void CalEquipMat(int configId, int count, Amounts& amounts);
    static void CalEquipForge(int configId, int level, Amounts& amounts, int& gold);
    static void CalEquipUp(int configId, int level, Amounts& amounts);

    void ClearPartnerEquip(std::int64_t partner);  // what a dismissed hero wears goes with it

    bool CanCombinItem(int configId, int count) const;  // the materials are there
    // The package from which this material can be chosen: the player's, or just to show it. None: there is none.
    ItemInfoPtr GetOptionalItemByMat(int material, bool fromConfig = false);
    int CountInPackage(int material);  // of the one that gives it

    int partner_sort_config = 0;  // heroes of this kind come first: the tutorial points at them
    void PartnerListSort(std::vector<PartnerPtr>& heroes) const;  // as the player chose

    engine::Action<> actionPartnerFire;
    engine::Action<std::int64_t, int, bool>
        actionPartnerForge;  // hero, slot, success; who hears it lets the notices go

    void Init() override;
    void Clear() override { messages_.UnRegisterAll(); }

private:
    void OnPartnerFireAck(const NFMsg::PartnerFireAck& ack);
    void OnPartnerEquipForgeAck(const NFMsg::PartnerEquipForgeAck& ack);
    void OnPartnerEquipUpAck(const NFMsg::PartnerEquipUpAck& ack);
    void forged(std::int64_t partner, int slot, bool success, int level);

    TeamManager& team;
    std::pair<ItemInfoPtr, int> packageWith(int material);  // the kind, and how much of it each gives
    std::vector<ItemInfoPtr> optionalItems;
    MsgListener messages_;
};

}  // namespace game
