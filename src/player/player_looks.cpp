#include "player/player_looks.h"

#include <algorithm>

#include "core/random_draws.h"
#include "doors/seasonal.h"
#include "model/hero/partner_clothes_info.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "player/bits.h"
#include "player/team_manager.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/city_rows.wire.h"
#include "schema/tables/profile_rows.wire.h"
#include "ui/notice/pop_queue.h"

namespace game {

void PlayerLooks::Init() {
    messages_.Register(this, &PlayerLooks::OnQueryFrameIconAck, &PlayerLooks::OnAddHeadIconFrameAck,
                       &PlayerLooks::OnLoadClothesAck, &PlayerLooks::OnAddClothesAck,
                       &PlayerLooks::OnPartnerHeadRankAck, &PlayerLooks::OnPartnerHeadKingdomRankAck);
}
void PlayerLooks::Clear() {
    messages_.UnRegisterAll();
    mDicClothInfo.clear();
}

// ---- choices

template <class Row, class Judge> static std::vector<const Row*> rowsWhere(Judge judge) {
    std::vector<const Row*> list;
    for (const Row& one : LoaderManager::Instance->GetAllConfigData<Row>())
        if (judge(one)) list.push_back(&one);
    return list;
}

bool PlayerLooks::IsHeadIconUnLock(const HeadIconData& icon) const {
    return icon.clothesid ? bool(GetCloth(icon.clothesid)) : bool(team.GetPartnerByConfigID(icon.partnerid));
}
std::vector<const HeadIconData*> PlayerLooks::GetHeadIconData(bool unlocked) const {
    return rowsWhere<HeadIconData>([&](const HeadIconData& one) { return IsHeadIconUnLock(one) == unlocked; });
}
const HeadIconData* PlayerLooks::GetRandomHeadIcon(int except) {
    const auto others = rowsWhere<HeadIconData>([&](const HeadIconData& one) { return one.id != except; });
    return others.empty() ? nullptr : others[std::size_t(GameUtils::Random(0, int(others.size())))];
}

bool PlayerLooks::HasFrameIconFlag(int frame) const { return HasBit(FrameIconFlag, frame - 1); }
std::vector<const HeadIconFrameData*> PlayerLooks::GetPartnerFrame(bool unlocked) const {
    auto list = rowsWhere<HeadIconFrameData>(
        [&](const HeadIconFrameData& one) { return HasFrameIconFlag(one.id) == unlocked; });
    std::ranges::stable_sort(list, {}, &HeadIconFrameData::type);
    return list;
}
std::vector<const CombatSkillCardData*> PlayerLooks::GetCombatSkillCard(bool unlocked) const {
    auto list = rowsWhere<CombatSkillCardData>(
        [&](const CombatSkillCardData& one) { return (one.id == 1 || team.HasCombatSkillFlag(one.id)) == unlocked; });
    std::ranges::sort(list, {}, &CombatSkillCardData::id);
    return list;
}
std::vector<const MainCityData*> PlayerLooks::GetMainCityList(bool unlocked) const {
    constexpr int collectWords = 2;  // can be tried while that event runs
    const bool tryIt = unlocked && Door::IsCollectWordsTime();
    return rowsWhere<MainCityData>([&](const MainCityData& one) {
        return team.HasMainCityFlag(one.id) == unlocked || (tryIt && one.id == collectWords);
    });
}

void PlayerLooks::OnQueryFrameIconAck(const NFMsg::QueryFrameIconAck& ack) {
    FrameIconFlag = ack.unlockficon;
    actionQueryFrameIcon();
}
void PlayerLooks::OnAddHeadIconFrameAck(const NFMsg::AddHeadIconFrameAck& ack) {
    GameNotice::ShowPopShowWnd(PopShowType::HeadIconFrame, ack.config);
}

// ---- skins

int PlayerLooks::GetParnterCloth(int partnerConfig) const {
    const PartnerPtr hero = team.GetPartnerByConfigID(partnerConfig);
    return hero ? hero->Cloth() : 0;
}
std::vector<ClothesPtr> PlayerLooks::GetPartnerClothList(int partnerConfig) const {
    PartnerPtr hero = team.GetPartnerByConfigID(partnerConfig);
    if (!hero) hero = PartnerInfo::NewPartnerInfo(0, partnerConfig);
    if (!hero) return {};
    std::vector<ClothesPtr> list{PartnerClothesInfo::NewPartnerClothesInfo(0, partnerConfig, true)};
    for (const int cloth : hero->ClothesList()) {
        const ClothesPtr owned = GetCloth(cloth);
        list.push_back(owned ? owned : PartnerClothesInfo::NewPartnerClothesInfo(cloth, 0, true));
    }
    std::erase(list, nullptr);
    return list;
}

bool PlayerLooks::addCloth(int configId) {
    ClothesPtr cloth = PartnerClothesInfo::NewPartnerClothesInfo(configId, 0, false);
    if (!cloth) return false;
    mDicClothInfo[configId] = std::move(cloth);
    return true;
}
void PlayerLooks::OnLoadClothesAck(const NFMsg::LoadClothesAck& ack) {
    mDicClothInfo.clear();
    for (const int cloth : ack.clothes) addCloth(cloth);
}
void PlayerLooks::OnAddClothesAck(const NFMsg::AddClothesAck& ack) {
    if (!addCloth(ack.cloth)) return;
    GameNotice::ShowNotcie(107);
    team.actionCaller.CallAction(actionClothesUpdate, ack.cloth);
}

// ---- the name card

void PlayerLooks::ChangeNameCarPartner(const PartnerPtr& hero) {
    constexpr std::size_t most = 6;
    if (!hero) return;
    if (std::erase(mListNameCardPartner, hero) == 0) {
        if (mListNameCardPartner.size() >= most) mListNameCardPartner.resize(most - 1);
        mListNameCardPartner.push_back(hero);
    }
    actionPartnerHeadMsg();
}
std::vector<PartnerPtr> PlayerLooks::GetNameCardArray() const {
    return team.GetPartnerList([](const PartnerInfo& hero) { return hero.PartnerHeadInArray() == 1; });
}

void PlayerLooks::OnPartnerHeadRankAck(const NFMsg::PartnerHeadRankAck& ack) {
    record = ack;
    hasRecord = true;
    const bool isChoosing = !std::ranges::is_permutation(mListNameCardPartner, GetNameCardArray());
    if (!isChoosing) mListNameCardPartner.clear();
    if (!ack.partnersid.empty())
        for (const PartnerPtr& hero : team.GetPartnerList()) {
            const bool shown = std::ranges::count(ack.partnersid, hero->id) > 0;
            hero->SetPartnerHeadInArray(shown);
            if (shown && !isChoosing) mListNameCardPartner.push_back(hero);
        }
    team.actionCaller.CallAction(actionPartnerHeadRank);
}
void PlayerLooks::OnPartnerHeadKingdomRankAck(const NFMsg::PartnerHeadKingdomRankAck& ack) {
    kingdomRecord = ack;
    actionPartnerHeadKingdomRank();
}

}  // namespace game
