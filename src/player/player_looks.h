// What the player shows of himself: avatar, frame, heroes on the name card, skins, looks of cards and of the city.
#pragma once
#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "core/game_data.h"
#include "model/fwd.h"
#include "net/msg_listener.h"
#include "player/ordered_map.h"
#include "schema/player.wire.h"

namespace game {

class TeamManager;
struct CombatSkillCardData;
struct HeadIconData;
struct HeadIconFrameData;
struct MainCityData;

class PlayerLooks final : public IGameData {
public:
    explicit PlayerLooks(TeamManager& team) : team(team) {}

    // ---- what can be chosen, or can't yet
    std::vector<const HeadIconData*> GetHeadIconData(bool unlocked) const;
    bool IsHeadIconUnLock(const HeadIconData& icon) const;
    static const HeadIconData* GetRandomHeadIcon(int except);  // none: there is no other
    std::vector<const HeadIconFrameData*> GetPartnerFrame(bool unlocked) const;
    std::vector<const CombatSkillCardData*> GetCombatSkillCard(bool unlocked) const;
    std::vector<const MainCityData*> GetMainCityList(bool unlocked) const;
    bool HasFrameIconFlag(int frame) const;
    engine::Action<> actionQueryFrameIcon;

    // ---- skins
    ClothesPtr GetCloth(int configId) const { return mDicClothInfo.get(configId); }  // none: not owned
    int GetParnterCloth(int partnerConfig) const;  // the one that the first hero of this kind wears
    std::vector<ClothesPtr> GetPartnerClothList(int partnerConfig) const;
    engine::Action<int> actionClothesUpdate;

    // ---- the name card: up to six heroes
    const std::vector<PartnerPtr>& NameCardPartners() const { return mListNameCardPartner; }
    void ChangeNameCarPartner(const PartnerPtr& hero);  // puts it there, or takes it away
    std::vector<PartnerPtr> GetNameCardArray() const;   // as the server has them
    void DropNameCardChoice() { mListNameCardPartner = GetNameCardArray(); }
    engine::Action<> actionPartnerHeadMsg;

    // ---- the player's records, as the server told them last
    NFMsg::PartnerHeadRankAck record;
    bool hasRecord = false;
    NFMsg::PartnerHeadKingdomRankAck kingdomRecord;
    engine::Action<> actionPartnerHeadRank, actionPartnerHeadKingdomRank;

    void Init() override;
    void Clear() override;

private:
    void OnQueryFrameIconAck(const NFMsg::QueryFrameIconAck& ack);
    void OnAddHeadIconFrameAck(const NFMsg::AddHeadIconFrameAck& ack);
    void OnLoadClothesAck(const NFMsg::LoadClothesAck& ack);
    void OnAddClothesAck(const NFMsg::AddClothesAck& ack);
    void OnPartnerHeadRankAck(const NFMsg::PartnerHeadRankAck& ack);
    void OnPartnerHeadKingdomRankAck(const NFMsg::PartnerHeadKingdomRankAck& ack);
    bool addCloth(int configId);

    TeamManager& team;
    std::int64_t FrameIconFlag = 0;  // frames owned: bit id - 1
    OrderedMap<int, ClothesPtr> mDicClothInfo;
    std::vector<PartnerPtr> mListNameCardPartner;
    MsgListener messages_;
};

}  // namespace game
