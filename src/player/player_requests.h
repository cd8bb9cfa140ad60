// What the player asks of the server for his heroes and things. Answers come as changes of the store; who asks checks
// first whether it can be paid.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "model/fwd.h"

namespace game {

enum class FormationType;
struct IntPair;
struct PcardItemInfo;

class PlayerRequests {
public:
    // ---- heroes: by their id, kinds of heroes by a config id
    void PartnerSummon(int configId);
    void PartnerSelect(int configId);  // in the tavern
    void PartnerStarUp(std::int64_t partner);
    void SendPartnerLevelUp(std::int64_t partner, const std::vector<IntPair>& items);
    void SendPartnerProgress(std::int64_t partner);
    void SendAbilityLevelUp(std::int64_t partner, std::int64_t ability);
    void PartnerFire(std::int64_t partner);
    void PartnerDivert(std::int64_t from, std::int64_t to);  // its growth
    void PartnerFateLevelUp(int configId);                   // at most twice a second
    void SendPartnerResolve(int configId, int count);        // contracts of one kind
    void SendPartnerResolve(const std::vector<int>& configs, bool all);
    void SkillLevelUp(int configId);
    void SendLineupLevelUp(int configId);

    // ---- formations
    void SendFormation(const FormationInfo& formation);
    void SendFormationIndex(FormationType type, int index);
    void UnlockArray();

    // ---- items and equipment
    void SendItemConbin(int configId, int count);
    void SendEquipConbin(std::int64_t partner, int configId, int slot);
    void UseItem(std::int64_t item, int count);
    void UseSelectableItem(std::int64_t item, int count, int chosenConfig);
    void SellItem(std::int64_t item, int count);
    void PartnerEquipForge(std::int64_t partner, int slot);
    void PartnerEquipUp(std::int64_t partner, int slot);

    // ---- hero cards
    void SendPCUpStar(int card);
    void SendPCReplace(std::int64_t partner, int grid, int card);
    void SendPCReplaceOther(const PcardItemInfo& own, const PcardItemInfo& other);
    void SendPCConvertReq(int card);
    void SendPCResolveReq(const std::vector<int>& cards, bool all, int count);

    // ---- the player
    void SendChangePartnerName(const std::string& name);
    void SendChangePartnerHeadIcon(int head);
    void ChangeChatTitle(int title);
    void ChangeCombatCard(int card);
    void ChangeCity(int look);
    void SetPartnerClothes(std::int64_t partner, int cloth);
    void BuyClothes(int cloth);
    void QueryFrameIcon();
    void SendPartnerHeadRankMsg();
    void SendPartnerHeadKingdomRankMsg();
    void GiftQuery();
    void BuyGift(int configId, int career);
    void SendSign();
    void ReceiveFreeVp();
    void CheckVersion();

private:
    double fateleveluptime = 0;  // real time
};

}  // namespace game
