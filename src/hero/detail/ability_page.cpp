#include "hero/detail/ability_page.h"

#include "content/language_manager.h"
#include "core/text_format.h"
#include "kit/heroes/ability_rows.h"
#include "kit/heroes/skill_detail_panel.h"
#include "model/hero/partner_info.h"
#include "model/skill/ability_info.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "schema/tables/hero_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/notice/currency_shortage.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(TownPartnerAbilityUI)
DEFINE_VIEW(HeroAbilityPage)

static constexpr int firstAdvancedRow = 2;  // the two before it are there from the start

void TownPartnerAbilityUI::SetInfo(int index, const AbilityPtr& ability, const PartnerInfo& hero,
                                   std::function<void(const AbilityInfo&)> action) {
    info = ability;
    actionClickLevelUp = std::move(action);
    mLabName->setText(ability->Name());
    mLabDes->setText(ability->Des(abilityValueColor));
    mLabLevel->setText(ability->Level());
    ShowAbilityIcon(*mSprIcon, *ability);
    const std::vector<int>& labels = ability->BuffLabel();
    for (std::size_t i = 0; i < std::min(mTrAbilityTipList.size(), mLabAbilityTipList.size()); ++i)
        ShowBuffTag(*mTrAbilityTipList[i], *mLabAbilityTipList[i], i < labels.size() ? labels[i] : 0, ability);
    ShowLevelUp(index, hero);
    Arrange(hero.id != 0);
}

void TownPartnerAbilityUI::ShowLevelUp(int index, const PartnerInfo& hero) {
    using LanguageManager::GetLanguage;
    constexpr int textLevel = 46, textRequired = 410544, textNeedsLevel = 67;
    const bool owned = hero.id != 0, first = index == firstAdvancedRow;
    const bool locked = owned && index >= firstAdvancedRow && hero.PartnerProgress() < (first ? 1 : 2);
    const bool tooLow = owned && !locked && hero.Level() < info->NeedLevel();
    const bool free = owned && !locked && !tooLow, raises = free && !info->IsMaxLevel();
    mSprIcon->setGrey(locked);
    mLabLevel->object().setActive(!locked);
    labTip->object().setActive(locked || tooLow);
    labTip->setText(locked ? GetLanguage(textLevel, first ? 60 : 70) + GetLanguage(textRequired)
                           : GetLanguage(textNeedsLevel, info->NeedLevel()));
    trMaxLevel->setActive(free && !raises);
    trLevelUpBtn->setActive(raises);
    labGold->object().setActive(raises);
    const std::string gold = Utils::WithThousands(info->NeedGold());
    labGold->setText(TeamManager::Instance->Gold() < info->NeedGold() ? "[f02a20]" + gold + "[-]" : gold);
}

void TownPartnerAbilityUI::Arrange(bool owned) {
    const float end = mLabDes->object().localPosition().y - float(mLabDes->height());
    for (Node* part : {&labTip->object(), &*trLevelUpBtn, &*trMaxLevel, &labGold->object()})
        PlaceY(part, std::min(-40.0f, end - 19.1f));
    PlaceY(trLine, std::min(-60.6f, end - (owned ? 39.8f : 20)));
}

void TownPartnerAbilityUI::OnClickLevelUp() {
    GameUtils::PlaySound("click");
    if (info) actionClickLevelUp(*info);
}

void TownPartnerAbilityUI::ShowEffect(Node& layer, Handle<Node>& holder) {
    if (!holder) holder = &engine::create("effect", &layer);
    holder->setPosition(mSprIcon->object().position());
    GameUtils::ShowUIEffect(nullptr, GameUtils::GetUIEffect(holder.get(), 100), "Prefabs/Effect/Ui/eff_UIGrow");
    GameUtils::PlaySound("growsuccess");
}

void HeroAbilityPage::RefreshAbility(const PartnerPtr& hero, bool isChanged) {
    constexpr float belowTheLine = 54.2f;
    mPartner = hero;
    const std::vector<AbilityPtr> abilities = hero->GetShowAbilityInfo(isChanged, true);
    float y = abilityUIs.at(0)->object().localPosition().y;
    for (std::size_t i = 0; i < abilityUIs.size(); ++i) {
        TownPartnerAbilityUI& cell = *abilityUIs[i];
        const AbilityPtr ability = i < abilities.size() ? abilities[i] : nullptr;
        cell.object().setActive(ability != nullptr);
        if (!ability) continue;
        cell.SetInfo(int(i), ability, *hero, [this](const AbilityInfo& one) { OnClickAbilityLevelUp(one); });
        PlaceY(&cell.object(), y);
        y += cell.trLine->localPosition().y - belowTheLine;
    }

    const std::vector<SkillPtr> skills = hero->GetSkillInfoList(false);
    mTrNoSkill->setActive(skills.empty());
    for (std::size_t i = 0; i < skillUIs.size(); ++i) {
        skillUIs[i]->object().setActive(i < skills.size());
        if (i < skills.size()) skillUIs[i]->SetInfo(skills[i], actionClickSkill.get());
    }
}

void HeroAbilityPage::OnClickAbilityLevelUp(const AbilityInfo& ability) const {
    TeamManager& team = *TeamManager::Instance;
    if (mPartner->Level() < ability.NeedLevel()) return GameUtils::OnCurrencyNotEnough(AttributeName::level);
    if (team.Gold() < ability.NeedGold()) return GameUtils::OnCurrencyNotEnough(AttributeName::gold);
    if (!ability.IsMaxLevel()) team.requests->SendAbilityLevelUp(mPartner->id, ability.id);
}

int HeroAbilityPage::RowOf(const AbilityInfo& ability) const {
    if (ability.ConfigId() == mPartner->Data().upAbility) return firstAdvancedRow;
    if (ability.ConfigId() == mPartner->Data().up2Ability) return firstAdvancedRow + 1;
    const int position = mPartner->GetConfigAbilityPos(ability);  // 2 and 3: of the transformed form
    return position >= 0 && position < 4 ? position % 2 : -1;
}

void HeroAbilityPage::ShowRaised(const AbilityInfo& ability) {
    const int at = mPartner && ability.Level() > 1 ? RowOf(ability) : -1;
    if (at >= 0 && at < int(abilityUIs.size()) && abilityUIs[std::size_t(at)]->object().activeInHierarchy())
        abilityUIs[std::size_t(at)]->ShowEffect(*mTrEffectPanel, mEffectGo);
}

}  // namespace game
