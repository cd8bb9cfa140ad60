#include "social/profile/others/player_partner_window.h"

#include "content/language_manager.h"
#include "core/outside_links.h"
#include "core/quality.h"
#include "doors/hero.h"
#include "doors/profile.h"
#include "doors/social.h"
#include "figures/preview_utils.h"
#include "kit/heroes/hero_facts.h"
#include "kit/unlocks.h"
#include "model/hero/partner_info.h"
#include "model/hero/stat_texts.h"
#include "model/item/equip_item_info.h"
#include "model/item/rune_item_info.h"
#include "model/rows.h"
#include "model/skill/ability_info.h"
#include "model/skill/skill_info.h"
#include "player/team_manager.h"
#include "player/window_memory.h"
#include "schema/tables/hero_rows.wire.h"
#include "start/outside/share_window.h"
#include "ui/notice/pop_queue.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PlayerPartnerWindow)

namespace {

constexpr std::size_t moveRangeLabel = 4, attackRangeLabel = 5;

}  // namespace

void Door::OpenPlayerPartner(const NFMsg::QueryPlayerPartnerAck& ack) {
    if (ack.id != 0 && expectedRow<PartnerData>(ack.config))
        UIManager::Instance()->OpenWindowByParam<PlayerPartnerWindow>(ack);
}

void PlayerPartnerWindow::OnInitWindow() {
    SetUIFlags(UIFlagType::ChatWnd, UIFlagType::Independent);
    stars.Init(goStar);
    WireRaceBadges(mSprRaces, [this] { return mPartner; });
    trShareBtn->setActive(GameUtils::ShowShareBtn());
}

void PlayerPartnerWindow::OnSetWndParamList(const WndParam& param) {
    msg = param.as<Param>();
    mPartner = PartnerInfo::NewPartnerInfo(msg.id, msg.config);
    if (!mPartner) return;
    mPartner->SetCloth(msg.cloth);
    mPartner->SetLevel(msg.level);
    mPartner->SetStar(msg.star);
}

// Another player's formation may lie beneath: it rests meanwhile.
void PlayerPartnerWindow::OnRegisterEvent() {
    PreviewUtils::Instance().WindowActiveLight(*this, true);
    TeamManager::Instance->memory->actRenderPlayerFormation(false);
}

void PlayerPartnerWindow::OnUnRegisterEvent() {
    PreviewUtils::Instance().WindowActiveLight(*this, false);
    mPreviewCtrl->Recycle();
    TeamManager::Instance->memory->actRenderPlayerFormation(true);
}

void PlayerPartnerWindow::OnOpenWindow() {
    tip->Hide();
    if (!mPartner) return Close();
    RefreshTitle();
    RefreshEquip();
    RefreshPartnerInfo();
    RefreshAbility();
    RefreshSkill();
}

// ---- what it shows

bool PlayerPartnerWindow::Transformed() const { return isChanged && mPartner->ChangeModel() >= 1; }

void PlayerPartnerWindow::RefreshTitle() {
    constexpr int placesATitle = 200, textTop = 65200, textNotable = 65201;
    const bool titled = msg.rank >= 1 && msg.rank <= 2 * placesATitle;
    labTitle->object().setActive(titled);
    if (!titled) return;
    labTitle->setText(msg.rank <= placesATitle ? LanguageManager::GetLanguage(textTop, msg.rank)
                                               : LanguageManager::GetLanguage(textNotable, msg.rank - placesATitle));
}

void PlayerPartnerWindow::RefreshEquip() {
    runes_.clear();
    for (std::size_t i = 0; i < equipUIs.size(); ++i) {
        const int slot = int(i) + 1;
        WornGear gear;
        if (const auto worn = std::ranges::find(msg.equip, slot, &NFMsg::MsgEquip::pos); worn != msg.equip.end())
            gear.equip = EquipItemInfo::NewEquipItemInfo(*worn);
        if (const auto set = std::ranges::find(msg.rune, slot, &NFMsg::MsgRune::type); set != msg.rune.end())
            gear.rune = RuneItemInfo::NewRuneItemInfo(*set);
        if (gear.rune) runes_.push_back(gear.rune);
        equipUIs[i]->SetUI(gear, [this, gear] { tip->RefreshEquip(gear, runes_); });
    }
}

void PlayerPartnerWindow::RefreshPartnerInfo() {
    if (!GameNotice::StopNotice()) labScore->setText(msg.point);
    labName->setColor(GameUtils::GetQualityColor(QualityType(msg.star)));
    labLv->setText(mPartner->Level());
    stars.Show(msg.star);
    GameUtils::ShowCareerRaces(mSprRaces, mLabRaces, *mPartner);
    for (std::size_t i = 0; i < std::size(GameUtils::basicStats); ++i)
        mLabProperties[i]->setText(
            i < msg.property.size() ? GameUtils::GetPropertyFormat(GameUtils::basicStats[i], msg.property[i]) : "");
    mLabProperties[moveRangeLabel]->setText(mPartner->MoveRange());
    trChangeModel->setActive(mPartner->ChangeModel() >= 1);
    ShowModel();
}

void PlayerPartnerWindow::ShowModel() {
    const ModelPtr shown = Transformed() ? ModelInfo::NewModelInfo(mPartner->ChangeModel()) : mPartner;
    mPreviewCtrl->PreviewActor(*shown, {.showWin = true});
    labName->setText(shown->Name());
    mLabProperties[attackRangeLabel]->setText(Transformed()
                                                  ? std::to_string(mPartner->ChangeAttackRange())
                                                  : GreenIfRaised(mPartner->AttackRange(), mPartner->SubAttackRange()));
}

void PlayerPartnerWindow::RefreshAbility() {
    const std::vector<int> ofThisForm = mPartner->GetAbilityConfigs(Transformed());
    std::vector<AbilityPtr> abilities;
    for (const NFMsg::MsgAbility& ability : msg.ability)
        if (std::ranges::count(ofThisForm, ability.configID) > 0)
            abilities.push_back(AbilityInfo::NewAbilityInfo(ability, nullptr));
    abilities.resize(passiveUIs.size());
    for (std::size_t i = 0; i < passiveUIs.size(); ++i)
        passiveUIs[i]->SetUI(abilities[i], [this, ability = abilities[i]] { tip->RefreshAbility(ability); });
}

void PlayerPartnerWindow::RefreshSkill() {
    for (std::size_t i = 0; i < activeUIs.size(); ++i) {
        const SkillPtr skill = i < msg.skill.size() ? SkillInfo::NewSkillInfo(msg.skill[i]) : nullptr;
        activeUIs[i]->SetUI(skill, [this, skill] { tip->RefreshSkill(skill); });
    }
}

// ---- buttons

void PlayerPartnerWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    timers_.StartFramer(1, TimeMode::Once, [this] { Close(); });
}

void PlayerPartnerWindow::OnClickChangeModel() {
    GameUtils::PlaySound("click");
    isChanged = !isChanged;
    ShowModel();
    RefreshAbility();
}

void PlayerPartnerWindow::OnClickHp() { ExplainStat(PropertyType::MaxHp); }
void PlayerPartnerWindow::OnClickAtk() { ExplainStat(PropertyType::PhysicalAttack); }
void PlayerPartnerWindow::OnClickDef() { ExplainStat(PropertyType::PhysicalDefense); }
void PlayerPartnerWindow::OnClickMagicDef() { ExplainStat(PropertyType::MagicDefense); }
void PlayerPartnerWindow::OnClickMoveRange() { ExplainMoveRange(); }
void PlayerPartnerWindow::OnClickAttackRange() { ExplainAttackRange(); }

void PlayerPartnerWindow::OnClickPingJia() {
    GameUtils::PlaySound("click");
    Door::OpenPartnerComments(mPartner);
}

void PlayerPartnerWindow::OnClickFenXiang() {
    GameUtils::PlaySound("click");
    GameNotice::ShowShare(false);
}

void PlayerPartnerWindow::OnClickRank() {
    GameUtils::PlaySound("click");
    if (CheckUnlocked(FunType::rank)) Door::OpenHeroRanks(msg.config);
}

void PlayerPartnerWindow::OnClickRecommend() {
    GameUtils::PlaySound("click");
    Door::OpenPartnerRecommend(mPartner);
}

void PlayerPartnerWindow::OnClickTipsBack() { tip->Hide(); }

}  // namespace game
