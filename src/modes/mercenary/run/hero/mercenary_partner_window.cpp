#include "modes/mercenary/run/hero/mercenary_partner_window.h"

#include "battle/engine/core/effect_ids.h"
#include "content/language_manager.h"
#include "engine/base/log.h"
#include "kit/currency/currency_window.h"
#include "model/hero/partner_info.h"
#include "model/item/equip_item_info.h"
#include "model/rows.h"
#include "model/skill/ability_info.h"
#include "modes/mercenary/run/hero/dismissal.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "modes/mercenary/run/team/mercenary_team_window.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/skill_rows.wire.h"
#include "ui/change_colors.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/toasts.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MercenaryPartnerWindow)

// ---- its life

void MercenaryPartnerWindow::OnInitWindow() {
    RunHeroWindow::OnInitWindow();
    stars.Init(star);
    skill_.Init(trAbility);
    stars_.Init(mTrStar);
    abilityPage->actionClickSkill = [this](const SkillPtr& skill) { ShowAbility(skill == nowInfo2 ? nullptr : skill); };
    skillPanel->actionBack = [this] { ShowAbility(nullptr); };
    starPanel->actionClose = [this] { stars_.Show(false); };
    mScrollFates->WireCells<PartnerFateUI>(
        [this](PartnerFateUI& cell) { cell.funcPartner = [this] { return mPartner; }; });
    mScrollFates->SetLength<FatePtr>([this](const FatePtr& fate) { return mPartnerFateUI->GetFateDesHeight(*fate); });
}

void MercenaryPartnerWindow::OnSetWndParamList(const WndParam& param) {
    param_ = param.as<Param>();
    mPartner = param_.hero;
}

void MercenaryPartnerWindow::OnOperateRelatedWindow() {
    UIManager::Instance()->OpenRelatedWindow<MercenaryTeamWindow>(this);
    CurrencyWindow::OpenFor(*this, CurrencyType::OnlyMercenary);
}

void MercenaryPartnerWindow::OnRegisterEvent() {
    RunHeroWindow::OnRegisterEvent();
    MercenaryManager& run = *MercenaryManager::Instance;
    const auto isShown = [this](const PartnerInfo& hero) { return mPartner && hero.id == mPartner->id; };
    whileOpen += run.actionPartnerAttributeChange.add([this, isShown](PartnerInfo& hero, AttributeName, int, int) {
        if (isShown(hero)) RefreshPartnerInfo();
    });
    whileOpen += run.actionPartnerPropertyChange.add([isShown](PartnerInfo& hero, PropertyType kind, int old, int now) {
        if (isShown(hero)) GameNotice::OnPartnerPropertyChange(ToString(kind), old, now);
    });
    whileOpen += run.actionReconnected.add([this] { takeHeroAnew(); });
}

void MercenaryPartnerWindow::OnOpenWindow() {
    const MercenaryManager& run = *MercenaryManager::Instance;
    if (const PartnerPtr now = mPartner ? run.GetPartner(mPartner->id) : nullptr) mPartner = now;
    const bool hasFates = !run.IsFirstDifficulty() && !run.IsEndless;
    mTrPageBtns.at(std::size_t(PartnerPageType::fates))->object().setActive(hasFates);
    mTrOneKey->setActive(!run.IsFirstDifficulty());
    mTrRemove->setActive(!run.IsFirstDifficulty());
    skill_.Park();
    stars_.Park(360);
    nowInfo2 = nullptr;
    RunHeroWindow::OnOpenWindow();
    if (!mPartner) return;
    abilityPage->mScrollAbility->reset();
    RefreshFates(true);
    if (param_.shown) param_.shown();
}

void MercenaryPartnerWindow::OnCloseWindow() {
    RunHeroWindow::OnCloseWindow();
    mPartner = nullptr;
    if (param_.shown) param_.shown();
}

void MercenaryPartnerWindow::takeHeroAnew() {
    if (mPartner) mPartner = Team().GetPartner(mPartner->id);
    if (mPartner)
        OnOpenWindow();
    else
        UIManager::Instance()->CloseWindow(this, true);
}

// ---- what is shown

void MercenaryPartnerWindow::RefreshPartnerInfo() {
    mTrStars->setActive(!MercenaryManager::Instance->IsEndless);
    stars.Show(mPartner->Star());
    RefreshContracts();
    RefreshSlots();
    ShowChange();
    RefreshFates(false);
}

void MercenaryPartnerWindow::RefreshContracts() {
    constexpr int textLevel = 46;
    const int held = Team().GetItemCountByConfigID(mPartner->Contract()), needed = mPartner->GetLevelUpNeedExp();
    mLabLevel->setText(LanguageManager::GetLanguage(textLevel, mPartner->Level()));
    mTrLevelUp->setActive(!MercenaryManager::Instance->IsPartnerMaxLevel(mPartner->Level()));
    mLabContracts->setText(engine::join(held, "/", needed));
    mLabContracts->setColor(held < needed ? lossColor : Color());
}

void MercenaryPartnerWindow::ShowChange() {
    const PartnerInfo& hero = *mPartner;
    const auto* secondForm = hero.ChangeModel() >= 1 ? expectedRow<ModelData>(hero.ChangeModel()) : nullptr;
    isChanged = isChanged && secondForm;
    mSprChangeIcon->object().setActive(secondForm != nullptr);
    if (secondForm) mSprChangeIcon->setSprite(isChanged ? hero.Icon() : secondForm->icon);

    const int bonus = killBonus();
    header->ShowModel(mPartner, isChanged);
    header->ShowStats(hero, isChanged, bonus);
    abilityPage->RefreshAbility(hero, isChanged);
    const PropertySetType form = isChanged ? PropertySetType::bianshen : PropertySetType::normal;
    attributePage->ShowStats(
        hero,
        [&](PropertyType stat) { return hero.GetProperty(stat) + (stat == PropertyType::PhysicalAttack ? bonus : 0); },
        [&](PropertyType stat) { return hero.GetProperty(stat, PropertyPart::basics, form); });
}

// The attack that its equipment has gained by its kills.
int MercenaryPartnerWindow::killBonus() const {
    int each = 0;
    for (const AbilityPtr& ability : mPartner->GetEquipAbilitys())
        if (ability->AbilityType() == AbilityType::KillingAddAttack && ability->RankData())
            each += ability->RankData()->intParam;
    return each * MercenaryManager::Instance->GetPartnerKillCount(mPartner->id);
}

void MercenaryPartnerWindow::RefreshFates(bool fromStart) { mScrollFates->ShowList(mPartner->GetFates(), fromStart); }

void MercenaryPartnerWindow::ShowAbility(const SkillPtr& skill) {
    nowInfo2 = skill;
    if (skill) skillPanel->Show(skill);
    skill_.Show(skill != nullptr);
    stars_.Show(false);
}

// ---- buttons

void MercenaryPartnerWindow::OnClickChangeModel() {
    GameUtils::PlaySound("click");
    isChanged = !isChanged;
    ShowChange();
}

void MercenaryPartnerWindow::OnClickStar() {
    GameUtils::PlaySound("page");
    ShowAbility(nullptr);
    ForgetEquipPanels();
    starPanel->RefreshStarProperty(*mPartner);
    stars_.Show(true);
}

void MercenaryPartnerWindow::OnClickLevelUp() {
    constexpr int noticeMoreContracts = 3004, noticeHighestLevel = 3005;
    GameUtils::PlaySound("click");
    const int needed = mPartner->GetLevelUpNeedExp();
    if (Team().GetItemCountByConfigID(mPartner->Contract()) < needed)
        return GameNotice::ShowNotcie(noticeMoreContracts);
    if (needed == 0) return GameNotice::ShowNotcie(noticeHighestLevel);
    MercenaryManager::Instance->PartnerLevelUp(*mPartner);
}

void MercenaryPartnerWindow::OnClickRemove() {
    if (MercenaryManager::Instance->IsFirstDifficulty()) return;
    GameUtils::PlaySound("click");
    AskToDismiss(mPartner, [hero = mPartner, dismissed = param_.dismissed] {
        if (dismissed) dismissed(*hero);
    });
}

// ---- its equipment is the run's

TeamInfo& MercenaryPartnerWindow::Team() const { return *MercenaryManager::Instance; }
bool MercenaryPartnerWindow::HasFixedLineups() const { return MercenaryManager::Instance->IsEndless; }

std::optional<EquipRecipe> MercenaryPartnerWindow::FindRecipe(int id) const {
    return EquipRecipe::Of(expectedRow<MercenaryCombinData>(id));
}

void MercenaryPartnerWindow::SendPut(const EquipItemInfo& piece, int slot) {
    MercenaryManager::Instance->MercenaryPutEquip(piece.id, mPartner->id, slot);
}

void MercenaryPartnerWindow::SendOneKey(bool put) { MercenaryManager::Instance->OneKeyPutEquip(mPartner->id, put); }

void MercenaryPartnerWindow::SendCombine(int recipe, const std::vector<std::int64_t>& pieces) {
    MercenaryManager::Instance->MercenaryEquipLevelUp(recipe, pieces);
}

bool MercenaryPartnerWindow::MayTakeAllOff() const {
    constexpr int noticeEquipmentFull = 3052;
    const bool full = MercenaryManager::Instance->IsEquipBagFull();
    if (full) GameNotice::ShowNotcie(noticeEquipmentFull);
    return !full;
}

}  // namespace game
