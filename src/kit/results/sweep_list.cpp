#include "kit/results/sweep_list.h"

#include "content/language_manager.h"
#include "engine/base/clock.h"
#include "model/formation/formation_info.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "player/team_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(SweepPartnerUI)

static std::vector<NFMsg::MsgFormationPos> campaignPlaces() {
    return TeamManager::Instance->GetFormation(FormationType::adventure).value_or(FormationInfo()).mListPos;
}

void SweepPartnerUI::Show(const PartnerPtr& hero, int exp) {
    object().setActive(hero != nullptr);
    if (!hero) return;
    mSprIcon->setSprite(hero->Icon());
    mSprRare->setSprite(hero->QualityIcon());
    mSprBk->setSprite(hero->UpQualityIcon());
    mLabLevel->setText(hero->Level());
    mSliExp->setValue(float(hero->Exp()) / float(std::max(hero->GetNormalLevelUpNeedExp(), 1)));
    mLabExp->setText(engine::join('+', hero->IsMaxLevel() ? 0 : exp));
}

float SweepUI::Height() {
    constexpr std::size_t heroesInRow = 5;
    const std::size_t heroes = campaignPlaces().size();
    return heroes == 0 ? 155 : heroes <= heroesInRow ? 254 : 344;
}

void SweepUI::OnShow(const SweepInfo& info) {
    constexpr int sweepNumber = 23;
    mLabTitle->setText(LanguageManager::GetLanguage(sweepNumber, info.index));
    mLabEXP->setText(info.exp);
    if (mLabGold) mLabGold->setText(info.amount);

    std::vector<ItemPtr> items;
    for (const NFMsg::MsgRewardItem& won : info.items) {
        const ItemInfoPtr item = ItemInfo::NewItemInfo(won);
        if (!item) continue;
        item->count = won.num > 1 ? won.num : 0;
        items.push_back(item);
    }
    if (IUIResHolder* holder = GameUtils::GetUIHolder(this))
        GameUtils::RefreshFinalItemUI(*holder, mGrid, items, finalItemList, 0.95f);

    const std::vector<NFMsg::MsgFormationPos> places = campaignPlaces();
    for (std::size_t i = 0; i < mPartnerList.size(); ++i)
        mPartnerList[i]->Show(i < places.size() ? TeamManager::Instance->GetPartner(places[i].partnerid) : nullptr,
                              info.exp);
}

void SweepList::Add(BetterScrollView& list, int exp, int amount, const std::vector<NFMsg::MsgRewardItem>& items) {
    list.SetLength<SweepInfo>([](const SweepInfo&) { return SweepUI::Height(); });
    list.AddItem(SweepInfo{int(list.items().size()) + 1, exp, amount, items});
    delta = list.ToEndPosition().y;
}

void SweepList::Clear(BetterScrollView& list) {
    list.ShowList(std::vector<SweepInfo>());
    delta = 0;
}

void SweepList::Update(BetterScrollView& list) {
    constexpr float speed = 800;
    if (delta <= 1) return;
    const float step = speed * engine::clock().deltaTime();
    delta -= step;
    list.MoveRelative({0, step, 0});
    list.RestrictWithinBounds(true);
}

}  // namespace game
