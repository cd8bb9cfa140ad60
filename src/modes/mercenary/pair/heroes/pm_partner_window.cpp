#include "modes/mercenary/pair/heroes/pm_partner_window.h"

#include "content/language_manager.h"
#include "content/time_texts.h"
#include "kit/heroes/ability_rows.h"
#include "model/hero/partner_info.h"
#include "model/item/equip_item_info.h"
#include "model/rows.h"
#include "model/skill/ability_info.h"
#include "model/skill/skill_info.h"
#include "modes/mercenary/pair/heroes/pm_add_skill_window.h"
#include "modes/mercenary/pair/heroes/pm_upgrade_window.h"
#include "modes/mercenary/pair/pair_mercenary_manager.h"
#include "modes/mercenary/pair/pair_roles.h"
#include "schema/tables/pair_run_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/toasts.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PmSlotTip)
DEFINE_VIEW(PmPartnerWindow)

namespace {

PairMercenaryManager& pairRun() { return *PairMercenaryManager::Instance; }

template <class Cells> void celebrateSlot(const Cells& cells, int slot) {
    if (slot >= 0 && slot < int(cells.size())) cells[std::size_t(slot)]->ShowEffect();
}

// What stands in the slot, at the slot's level; or none.
template <class Entry>
const Entry* contentOfSlot(const std::vector<std::shared_ptr<Entry>>& held, int slot, int level) {
    const auto found = std::ranges::find(held, slot, &Entry::Index);
    if (found == held.end()) return nullptr;
    if (level > 0) (*found)->SetLevel(level);  // 0: a slot that just opened is told after its content
    return found->get();
}

}  // namespace

void PmSlotTip::Show(const PmSlotContent& content) {
    constexpr int textType = 71, textTarget = 76;
    const auto show = [this](const auto& entry) {
        mLabAbilityName->setText(entry->Name());
        mLabAbilityDes->setText(entry->Des());
    };
    std::visit(show, content);
    ShowIcon(*mSprAbilityIcon, content);
    const auto* held = std::get_if<SkillPtr>(&content);
    mTrSkillFacts->setActive(held != nullptr);
    PlaceY(&mLabAbilityDes->object(), held ? -12 : 76);
    if (!held) return;
    const SkillInfo& skill = **held;
    mLabAbilityCost->setText(skill.CostMp());
    mLabAbilityRound->setText(skill.InitCD());
    mLabAbilityCD->setText(skill.CD());
    mLabAbilityType->setText(LanguageManager::GetLanguage(textType) + skill.ClassName());
    mLabAbilityTarget->setText(LanguageManager::GetLanguage(textTarget) + skill.TargetStr());
}

// ---- its life

void PmPartnerWindow::OnInitWindow() {
    RunHeroWindow::OnInitWindow();
    choice_.Init(trAbility);
    choiceTip_.Init(mTrAbilityTip);
    wireSlots();
    mScrollAbility->WireCells<PmAbilitySkillUI>([this](PmAbilitySkillUI& cell) {
        cell.GetShowId = [this] { return asid; };
        cell.actionChoose = [this](const PmSlotContent& content) { replace(content); };
        cell.actionShow = [this](const PmSlotContent& content) {
            slotTip->Show(content);
            choiceTip_.Show(true);
        };
    });
}

void PmPartnerWindow::OnOperateRelatedWindow() { OpenPairTeamAndCurrency(*this); }

void PmPartnerWindow::OnRegisterEvent() {
    RunHeroWindow::OnRegisterEvent();
    PairMercenaryManager& pair = pairRun();
    whileOpen += pair.actionPartnerPropertyChange.add([this](PartnerInfo& hero, PropertyType kind, int old, int now) {
        if (!isShown(hero.id)) return;
        RefreshPartnerInfo();
        GameNotice::OnPartnerPropertyChange(ToString(kind), old, now);
    });
    whileOpen += pair.actionQueryPartnerCareer.add([this](std::int64_t hero, const std::vector<int>& careers) {
        if (isShown(hero) && mPartner->Level() == 0)
            UIManager::Instance()->OpenWindowByParam<PmUpgradeWindow>({mPartner, careers}, true);
    });
    whileOpen += pair.actionPartnerLevelUp.add([this](std::int64_t hero, std::int64_t skill) {
        if (!isShown(hero)) return;
        if (mPartner->Level() > 1) CelebratePairLevelUp(mPartner, skill);  // the first one is the career window's
        RefreshPartnerInfo();
    });
    whileOpen += pair.actionPartnerChange.add([this](const PartnerPtr& hero, bool added) {
        if (!added || !isShown(hero->id)) return;
        mPartner = hero;  // the run has been loaded anew
        RefreshPartnerInfo();
    });
    followSlots();
}

void PmPartnerWindow::OnOpenWindow() {
    // After a lost connection the run has made its heroes anew.
    if (const PartnerPtr now = mPartner ? pairRun().GetPartner(mPartner->id) : nullptr) mPartner = now;
    choice_.Park();
    choiceTip_.Park();
    mTrOneKey->setActive(!IsVanguard());
    RunHeroWindow::OnOpenWindow();
}

bool PmPartnerWindow::isShown(std::int64_t hero) const { return mPartner && mPartner->id == hero; }

void PmPartnerWindow::RefreshPartnerInfo() {
    if (!mPartner) return;
    RefreshAbility();
    header->ShowModel(mPartner);
    header->ShowStats(*mPartner);
    attributePage->RefreshAttr(*mPartner, false);
    refreshLevel();
    RefreshSlots();
}

// ---- its level

void PmPartnerWindow::refreshLevel() {
    constexpr int topLevel = 5;
    const int level = mPartner->Level();
    const auto* next =
        level >= 1 && level < topLevel && IsVanguard() ? row<PairMercenarySkillData>(level + 1) : nullptr;
    mTrLevelUp->setActive(level == 0);
    mTrUpgrade->setActive(next != nullptr);
    mLabLevel->setText(GameUtils::GetLevelString(level));
    if (next) mLabUpgrade->setText(next->upgradeCost);
}

void PmPartnerWindow::OnClickLevelUp() {
    GameUtils::PlaySound("click");
    if (mPartner->Level() == 0) return pairRun().QueryPartnerCareer(mPartner->id);
    const auto* next = row<PairMercenarySkillData>(mPartner->Level() + 1);
    if (next && CheckPairGold(next->upgradeCost)) pairRun().PartnerLevelUp(mPartner->id, 0);
}

// ---- its slots

void PmPartnerWindow::wireSlots() {
    for (const auto& cell : mAbilitys) {
        cell->actionClickSlot = [this](int slot, std::int64_t held) { OnClickAbility(slot, held); };
        cell->actionClickLevelUp = [this](int slot, int price) {
            if (CheckLogistics() && CheckPairMoney(price)) pairRun().LevelUpAbility(mPartner->id, slot);
        };
    }
    for (const auto& cell : mSkills) {
        cell->actionClickSlot = [this](int slot, std::int64_t held) { OnClickSkill(slot, held); };
        cell->actionClickLevelUp = [this](int slot, int price) {
            if (CheckLogistics() && CheckPairMoney(price)) pairRun().LevelUpSkill(mPartner->id, slot);
        };
    }
}

void PmPartnerWindow::followSlots() {
    PairMercenaryManager& pair = pairRun();
    // A hero tells of a raised ability slot as of its hp, and of a skill slot as of its mp.
    whileOpen += pair.actionPartnerAttributeChange.add([this](PartnerInfo& hero, AttributeName name, int, int slot) {
        if (!isShown(hero.id)) return;
        if (name == AttributeName::hp) celebrateSlot(mAbilitys, slot);
        if (name == AttributeName::mp) celebrateSlot(mSkills, slot);
        RefreshPartnerInfo();
    });
    whileOpen += pair.actionAbilityChange.add([this](const AbilityInfo& ability) {
        if (isShown(ability.PartnerID())) celebrateSlot(mAbilitys, ability.Index());
        RefreshPartnerInfo();
    });
    whileOpen += pair.actionSkillChange.add([this](const SkillInfo& skill) {
        if (isShown(skill.PartnerID())) celebrateSlot(mSkills, skill.Index());
        RefreshPartnerInfo();
    });
}

void PmPartnerWindow::RefreshAbility() {
    const std::vector<AbilityPtr> abilities =
        pairRun().GetAllAbility([this](const AbilityInfo& one) { return isShown(one.PartnerID()); });
    for (int slot = 0; slot < int(mAbilitys.size()); ++slot) {
        const int level = mPartner->GetPmAbilityLevel(slot);
        mAbilitys[std::size_t(slot)]->SetAbility(contentOfSlot(abilities, slot, level), slot, level);
    }
    const std::vector<SkillPtr> skills = mPartner->GetSkillInfoList();
    for (int slot = 0; slot < int(mSkills.size()); ++slot) {
        const int level = mPartner->GetPmSkillLevel(slot);
        mSkills[std::size_t(slot)]->SetSkill(contentOfSlot(skills, slot, level), slot, level);
    }
}

void PmPartnerWindow::OnClickAbility(int slot, std::int64_t held) {
    const std::vector<AbilityPtr> all = pairRun().GetAllAbility();
    showChoice({all.begin(), all.end()}, slot, held);
}

void PmPartnerWindow::OnClickSkill(int slot, std::int64_t held) {
    constexpr int noticeClosed = 3094;
    if (mPartner->GetPmSkillLevel(slot) < 1) return GameNotice::ShowNotcie(noticeClosed);
    const std::vector<SkillPtr> fitting =
        pairRun().GetAllSkill([this](const SkillInfo& skill) { return mPartner->IsCareerRaces(int(skill.Career())); });
    showChoice({fitting.begin(), fitting.end()}, slot, held);
}

void PmPartnerWindow::showChoice(const std::vector<PmSlotContent>& entries, int slot, std::int64_t held) {
    abilityskillpos = slot;
    asid = held;
    mScrollAbility->ShowList(entries);
    choice_.Show(true);
    choiceTip_.Show(false);
}

void PmPartnerWindow::hideChoice() {
    choice_.Show(false);
    choiceTip_.Show(false);
}

void PmPartnerWindow::replace(const PmSlotContent& content) {
    if (!CheckVanguard()) return;
    if (const auto* ability = std::get_if<AbilityPtr>(&content))
        pairRun().EquipAbility(mPartner->id, abilityskillpos, **ability);
    else
        pairRun().EquipSkill(mPartner->id, abilityskillpos, *std::get<SkillPtr>(content));
    hideChoice();
}

void PmPartnerWindow::OnClickBackAbility() {
    GameUtils::PlaySound("click");
    hideChoice();
}

void PmPartnerWindow::OnClickBackAbilityTip() {
    GameUtils::PlaySound("click");
    choiceTip_.Show(false);
}

// ---- its equipment

TeamInfo& PmPartnerWindow::Team() const { return pairRun(); }
std::optional<EquipRecipe> PmPartnerWindow::FindRecipe(int id) const {
    return EquipRecipe::Of(row<PairMercenaryCombineData>(id));
}
bool PmPartnerWindow::MayTouchEquipment() const { return CheckLogistics(); }
EquipTextStyle PmPartnerWindow::TipStyle(bool) const {
    return {.abilityLines = false, .tags = EquipTags::PlainAbilities};
}
void PmPartnerWindow::SendPut(const EquipItemInfo& piece, int slot) {
    pairRun().PmPutEquip(mPartner->id, piece.id, slot);
}
void PmPartnerWindow::SendOneKey(bool put) { pairRun().OneKeyPutEquip(mPartner->id, put); }
void PmPartnerWindow::SendCombine(int recipe, const std::vector<std::int64_t>& pieces) {
    pairRun().PmEquipCombin(recipe, pieces);
}

}  // namespace game
