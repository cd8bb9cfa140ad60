// The equipment panel's first tab: the piece in the slot, and wearing or upgrading it.
#include "content/joined_words.h"
#include "content/language_manager.h"
#include "hero/detail/equip_panel.h"
#include "hero/detail/hero_rules.h"
#include "items/runes/rune_views.h"
#include "kit/gear/gear_looks.h"
#include "model/hero/partner_info.h"
#include "model/item/equip_item_info.h"
#include "model/item/rune_item_info.h"
#include "model/rows.h"
#include "player/fun_manager.h"
#include "player/player_requests.h"
#include "player/rune_store.h"
#include "player/team_manager.h"
#include "schema/tables/item_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

static EquipPtr firstEquipOf(const PartnerInfo& hero, int slot) {
    const std::vector<int>& first = hero.InitEquips();
    return slot <= int(first.size()) ? EquipItemInfo::NewEquipItemInfo(first[std::size_t(slot - 1)]) : nullptr;
}

void HeroEquipPanel::ShowEquipLevelUp() {
    using LanguageManager::GetLanguage;
    constexpr int textFirst = 110, textNext = 111, textUpgrade = 28, textWear = 30, textGet = 122;
    TeamManager& team = *TeamManager::Instance;
    const EquipPtr worn = mPartner->GetEquip(itemtype);
    const EquipPtr shown = worn ? worn : firstEquipOf(*mPartner, itemtype);
    const RunePtr rune = team.runes->GetRuneByPartner(mPartner->id, itemtype);
    combinItem1 = !worn ? shown : worn->NextCombin() ? EquipItemInfo::NewEquipItemInfo(worn->NextCombin()) : nullptr;
    mTrEquipPage[std::size_t(EquipPageType::levelup)]->setActive(shown != nullptr);
    if (!shown) return;

    mTrForge->setActive(worn && FunManager::IsOpen(FunType::duanzao));
    mTrRuneBtn->setActive(worn && FunManager::IsOpen(FunType::rune) && worn->Quality() > QualityType::Purple);
    mTrRuneResetBtn->setActive(rune && QualityType(rune->Quality()) == QualityType::Red);
    mTrMatsBtn->setActive(combinItem1 != nullptr);
    mGridButtons->layout();
    mLabEquipCombin->object().setActive(worn && combinItem1);  // above the materials
    mLabEquipCombin->setText(GetLanguage(textNext));
    mLabCombinBtn->setText(GetLanguage(worn                                             ? textUpgrade
                                       : team.GetItemCountByConfigID(shown->ConfigId()) ? textWear
                                                                                        : textGet));
    ShowMaterials(worn && combinItem1 ? expectedRow<BagCombinData>(combinItem1->BagCombin()) : nullptr);
    ShowHeader(*shown);
    if (!worn) mLabEquipType->setText(GameUtils::WithNote(mLabEquipType->text(), GetLanguage(textFirst)));
    ShowDescription(*shown, !combinItem1);
}

void HeroEquipPanel::ShowHeader(const EquipItemInfo& equip) {
    ShowQualityName(*mLabEquipName, equip.Name(), int(equip.Quality()));
    mLabEquipType->setText(LanguageManager::GetItemSubTypeName(int(equip.ItemType())));
    mSprEquipIcon->setSprite(equip.Icon());
    mSprEquipIconFrame->setSprite(equip.IconFrame());
    mSprEquipRare->setSprite(equip.QualityIcon());
    ShowEquipLevels(&equip, *mLabEquipIconForge, *mSprEquipIconForge);
}

// Stats, rune, what the up level adds, and the description, one below the other.
void HeroEquipPanel::ShowDescription(const EquipItemInfo& equip, bool tall) {
    const auto write = [](Label& label, std::string text, float top) {
        if (text.ends_with('\n')) text.pop_back();
        label.setText(std::move(text));
        PlaceY(&label.object(), -top);
        return top + float(label.height()) + 8;
    };
    float top = write(*mLabEquipProperty, EquipStatText(equip), 0);
    top += ShowRune(top);
    const bool upped = equip.UpLevel() >= 1;
    mLabForgeLab->object().setActive(upped);
    mLabForgeProperty->object().setActive(upped);
    if (upped) top = write(*mLabForgeProperty, EquipUpStatText(equip), write(*mLabForgeLab, mLabForgeLab->text(), top));
    write(*mLabEquipDes, equip.Des(), top);
    const float height = tall ? 340 : 240;
    mScrollEquipDes->object().get<Panel>()->setBaseClipRegion({0, -height / 2, 380, height});
    mScrollEquipDes->reset();
}

float HeroEquipPanel::ShowRune(float top) {
    const RuneStore& runes = *TeamManager::Instance->runes;
    const RunePtr own = runes.GetRuneByPartner(mPartner->id, itemtype), rune = preview_ ? preview_ : own;
    if (rune && !mRuneUI) mRuneUI = GetNewUI<RuneUI>(HolderOf(*this), mTrDesObj, RuneUI::kind);
    if (!mRuneUI) return 0;
    mRuneUI->object().setActive(rune != nullptr);
    if (!rune) return 0;
    mRuneUI->object().setLocalPosition({-166, -top, 0});
    const RuneSuitLevel suit =
        runes.GetPartnerRuneSuitLevel(mPartner->id, rune == own ? 0 : itemtype, rune->Quality(), rune->Value());
    const bool joinsTheSuit = !own || own->Value() != rune->Value();
    return float(mRuneUI->SetRune(*rune, suit.count, rune->PropertyList(), suit.level1, suit.level2,
                                  joinsTheSuit ? suit.count : 0) +
                 10);
}

void HeroEquipPanel::PreviewRune(const RunePtr& rune) {
    if (std::exchange(preview_, rune) != rune) RefreshEquipPage();
}

void HeroEquipPanel::ShowRuneEffect() {
    RefreshEquipPage();
    if (mRuneUI && mRuneUI->object().activeInHierarchy()) mRuneUI->ShowEffect();
}

void HeroEquipPanel::ShowMaterials(const BagCombinData* recipe) {
    std::vector<ItemInfoPtr> materials;
    if (recipe)
        for (const auto& [config, count] : recipe->protectMats)
            if (ItemInfoPtr material = ItemInfo::NewItemInfo(config, count)) materials.push_back(std::move(material));
    std::ranges::stable_sort(materials, {}, &ItemInfo::Quality);
    mTrMats->setActive(recipe != nullptr);
    for (std::size_t i = 0; i < mEquipMats.size(); ++i) {
        mEquipMats[i]->object().setActive(i < materials.size());
        mTrMatUps.at(i)->setActive(false);
        if (i >= materials.size()) continue;
        const int item = materials[i]->ConfigId(), needed = materials[i]->count;
        const int owned = TeamManager::Instance->GetItemCountByConfigID(item);
        mEquipMats[i]->SetFinalItemUI(materials[i], owned, needed);
        mEquipMats[i]->actionClickInfo = [this, item, needed](const IconPtr&) { OnClickCombinMat1(item, needed); };
        mTrMatUps[i]->setActive(owned < needed && canCombin(item, needed));
    }
    ShowNeededLevel(*mLabEquipLevel, recipe);
}

void HeroEquipPanel::ShowNeededLevel(Label& label, const BagCombinData* recipe) const {
    constexpr int textNeedsLevel = 24;
    const bool tooLow = recipe && mPartner->Level() < recipe->needLevel;
    label.object().setActive(tooLow);
    if (tooLow) label.setText(LanguageManager::GetLanguage(textNeedsLevel, recipe->needLevel));
}

bool HeroEquipPanel::CanFollow(const BagCombinData& recipe, int times) const {
    constexpr int levelTooLow = 3029, materialsMissing = 3022;
    const int refusal = mPartner->Level() < recipe.needLevel ? levelTooLow
                        : HasIngredients(recipe, times)      ? 0
                                                             : materialsMissing;
    if (refusal) GameNotice::ShowNotcie(refusal);
    return !refusal;
}

// The panel stays while the step after this one is within the hero's reach.
static bool upgradesOn(const PartnerInfo& hero, const ItemInfo& equip) {
    const auto* next = row<BagItemData>(equip.ItemData().nextCombin);
    const auto* recipe = next ? row<BagCombinData>(next->bagCombin) : nullptr;
    return hero.Level() > 10 && recipe && hero.Level() >= recipe->needLevel;
}

void HeroEquipPanel::OnClickEquipLevelUp() {
    const ItemInfoPtr equip = combinItem1;
    if (!equip) return;
    TeamManager& team = *TeamManager::Instance;
    if (equip->BagCombin() < 1 && !team.GetItemCountByConfigID(equip->ConfigId())) {
        GameUtils::PlaySound("click");
        return OpenSources(ItemInfo::NewItemInfo(equip->ConfigId(), 1));
    }
    if (equip->BagCombin() >= 1) {
        const auto* recipe = expectedRow<BagCombinData>(equip->BagCombin());
        if (!recipe || !CanFollow(*recipe, 1)) return GameUtils::PlaySound("click");
    }
    if (mPartner->id < 1 || mPartner->IsFriend()) return;
    team.requests->SendEquipConbin(mPartner->id, equip->ConfigId(), itemtype);
    if (!upgradesOn(*mPartner, *equip)) host_.done();
}

}  // namespace game
