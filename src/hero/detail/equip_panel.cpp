#include "hero/detail/equip_panel.h"

#include "doors/campaign.h"
#include "hero/detail/hero_rules.h"
#include "kit/heroes/fill_grid.h"
#include "kit/items/item_looks.h"
#include "kit/unlocks.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "model/rows.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "schema/tables/item_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(HeroEquipPanel)

static int heldInBag(int item) { return TeamManager::Instance->GetItemCountByConfigID(item); }

void HeroEquipPanel::Init(Host host) {
    host_ = std::move(host);
    for (std::size_t i = 0; i < mEquipPageBtns.size(); ++i) {
        mEquipPageBtns[i]->SetInfo("ybpj-an2", "ybpj-an1", {}, {});
        TouchListener::of(mEquipPageBtns[i]->object()).click = [this, i](Node&) {
            OnClickEquipPageBtn(EquipPageType(i));
        };
    }
}

void HeroEquipPanel::SetSlot(const PartnerPtr& hero, int slot) {
    mPartner = hero;
    preview_ = nullptr;
    if (std::exchange(*itemtype, slot) != slot) {
        mEquipPageType = EquipPageType::levelup;
        dicEquipPageBtnActive = {};
        combinItem1 = nullptr;
        combined_ = {};
        sought_ = {};
    }
    RefreshEquipPage();
}

void HeroEquipPanel::OnClickEquipBack() {
    GameUtils::PlaySound("page");
    host_.done();
}

void HeroEquipPanel::OnClickEquipForgeTip() {
    GameUtils::PlaySound("click");
    host_.forge();
}

void HeroEquipPanel::OnClickEquipRuneTip() {
    GameUtils::PlaySound("click");
    host_.runes();
}

void HeroEquipPanel::OnClickRuneReset() {
    GameUtils::PlaySound("click");
    host_.runeReset();
}

// ---- tabs

void HeroEquipPanel::RefreshEquipPage() {
    if (!itemtype || !mPartner) return;
    RefreshTabs();
    switch (mEquipPageType) {
        case EquipPageType::levelup: return ShowEquipLevelUp();
        case EquipPageType::combin: return ShowCombin();
        case EquipPageType::adventure: return ShowSources();
    }
}

void HeroEquipPanel::RefreshTabs() {
    constexpr float lastTab = 170, tabsApart = 95;
    float x = lastTab;
    for (std::size_t i = dicEquipPageBtnActive->size(); i-- > 0;) {
        SimpleBtn& tab = *mEquipPageBtns.at(i);
        mTrEquipPage.at(i)->setActive(EquipPageType(i) == mEquipPageType);
        tab.object().setActive((*dicEquipPageBtnActive)[i]);
        tab.RefreshSelect(EquipPageType(i) == mEquipPageType);
        PlaceX(&tab.object(), x);
        if ((*dicEquipPageBtnActive)[i]) x -= tabsApart;
    }
    mTrTitle->setActive(std::ranges::count(*dicEquipPageBtnActive, true) == 0);
    mCombinName->object().setActive(mEquipPageType != EquipPageType::levelup);
}

void HeroEquipPanel::ShowTab(EquipPageType tab) {
    mEquipPageType = tab;
    for (const EquipPageType shown : {EquipPageType::levelup, tab}) (*dicEquipPageBtnActive)[std::size_t(shown)] = true;
    RefreshEquipPage();
    if (tab == EquipPageType::adventure) mScroll->reset();
}

void HeroEquipPanel::OnClickEquipPageBtn(EquipPageType tab) {
    GameUtils::PlaySound("page");
    if (tab == mEquipPageType) return;
    host_.tabChanged();
    ShowTab(tab);
}

// ---- combining

void HeroEquipPanel::OnClickCombinMat1(int config, int needed) {
    const ItemInfoPtr item = ItemInfo::NewItemInfo(config, needed);
    if (needed <= 0) return ShowIconTip(item);
    if (item->BagCombin() >= 1) {
        combined_ = Amount(config, needed);
        ShowTab(EquipPageType::combin);
    } else if (!item->AdventurePlaces().empty()) {
        OpenSources(item);
    }
}

ItemInfoPtr HeroEquipPanel::StillToMake() const {
    const auto& [config, needed] = *combined_;
    return ItemInfo::NewItemInfo(config, std::max(1, needed - heldInBag(config)));
}

void HeroEquipPanel::ShowCombin() {
    const ItemInfoPtr combinItem2 = StillToMake();
    if (!combinItem2) return;
    const auto* recipe = expectedRow<BagCombinData>(combinItem2->BagCombin());
    std::vector<ItemInfoPtr> ingredients;
    if (recipe)
        for (const auto& [config, count] : recipe->protectMats)
            if (ItemInfoPtr one = ItemInfo::NewItemInfo(config, count * combinItem2->count)) ingredients.push_back(one);
    mCombinName->setText(combinItem2->Name());
    mCombinUI->SetFinalItemUI(combinItem2, combinItem2->count);
    mGridEquipCombin->cellWidth = ingredients.size() == 2 ? 145.0f : 100.0f;
    FillGrid(*mGridEquipCombin, *mFirstIngredient, combinFinalItemList, ingredients.size(),
             [&](FinalItemUI& cell, std::size_t i) {
                 const int item = ingredients[i]->ConfigId(), needed = ingredients[i]->count;
                 cell.SetFinalItemUI(ingredients[i], heldInBag(item), needed);
                 cell.actionClickInfo = [this, item, needed](const IconPtr&) { OnClickCombinMat2(item, needed); };
             });
    ShowNeededLevel(*mLabCombinLevel, recipe);
}

void HeroEquipPanel::OnClickCombinMat2(int config, int needed) {
    const ItemInfoPtr item = ItemInfo::NewItemInfo(config, needed);
    !item->AdventurePlaces().empty() && needed > heldInBag(config) ? OpenSources(item) : ShowIconTip(item);
}

void HeroEquipPanel::OnClickCombin() {
    GameUtils::PlaySound("click");
    const ItemInfoPtr combinItem2 = StillToMake();
    const auto* recipe = combinItem2 ? row<BagCombinData>(combinItem2->BagCombin()) : nullptr;
    if (!recipe || !CanFollow(*recipe, combinItem2->count)) return;
    TeamManager::Instance->requests->SendItemConbin(combinItem2->ConfigId(), combinItem2->count);
    (*dicEquipPageBtnActive)[std::size_t(EquipPageType::combin)] = false;
    ShowTab(EquipPageType::levelup);
}

// ---- sources

// The levels that can be fought, the latest first; then the others. The mercenary run follows its kind.
static std::vector<ItemSource> fightsFor(const ItemInfo& item) {
    std::vector<ItemSource> sources;
    for (const int id : item.AdventurePlaces())
        if (auto level = Door::FindLevelSource(id)) sources.emplace_back(std::move(*level));
    if (item.LinkMercenary() >= 2) sources.emplace_back(MercenarySource{item.LinkMercenary()});
    std::ranges::stable_sort(sources, {}, [&item](const ItemSource& source) {
        const auto* level = std::get_if<LevelSource>(&source);
        if (!level) return std::pair(TeamManager::Instance->MercenaryLevel() >= item.LinkMercenary() ? 1 : 3, 0);
        return level->open && level->dayCount < level->dayLimit ? std::pair(0, -level->id) : std::pair(2, 0);
    });
    return sources;
}

void HeroEquipPanel::OpenSources(const ItemInfoPtr& item) {
    sought_ = Amount(item->ConfigId(), item->count);
    std::set<int> asked;  // chapters; the stars of a level are known once its chapter has come
    for (const int id : item->AdventurePlaces())
        if (const auto level = Door::FindLevelSource(id);
            level && level->open && !level->star && asked.insert(id / 100).second)
            Door::QueryChapterOfLevel(id);
    ShowTab(EquipPageType::adventure);
}

void HeroEquipPanel::ShowSources() {
    const ItemInfoPtr combinItem3 = ItemInfo::NewItemInfo(sought_->first, sought_->second);
    if (!combinItem3) return;
    mCombinName->setText(combinItem3->Name());
    mAdventureUI->SetFinalItemUI(combinItem3, heldInBag(combinItem3->ConfigId()), combinItem3->count);
    const std::vector<ItemSource> sources = fightsFor(*combinItem3);
    FillGrid(*mGrid, *mFirstSource, mItemEventUIList, sources.size(), [&](ItemEventUI& cell, std::size_t i) {
        cell.actionClickEvent = [this](const ItemSource& source) { OnClickEvent(source); };
        cell.IsSelect = [this](const LevelSource& level) { return level.id == level_; };
        cell.SetSource(sources[i]);
    });
}

void HeroEquipPanel::OnClickEvent(const ItemSource& source) {
    if (Door::CheckRoamMap(true)) return;
    if (const auto* level = std::get_if<LevelSource>(&source); level && MayEnter(*level)) host_.levelChosen(level->id);
    if (const auto* run = std::get_if<MercenarySource>(&source); run && CheckUnlocked(FunType::mercenary))
        GoToMercenary(run->difficulty);
}

void HeroEquipPanel::MarkLevel(int level) {
    level_ = level;
    for (const auto& cell : mItemEventUIList) cell->RefreshSelect();
}

}  // namespace game
