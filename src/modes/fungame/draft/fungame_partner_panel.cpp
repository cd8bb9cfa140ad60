#include "modes/fungame/draft/fungame_partner_panel.h"

#include "core/quality.h"
#include "engine/base/log.h"
#include "kit/heroes/ability_rows.h"
#include "kit/heroes/fill_grid.h"
#include "kit/heroes/hero_badges.h"
#include "kit/heroes/hero_facts.h"
#include "model/hero/partner_info.h"
#include "model/hero/stat_texts.h"
#include "model/skill/ability_info.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

constexpr PropertyType panelStats[] = {PropertyType::PhysicalAttack, PropertyType::PhysicalDefense, PropertyType::MaxHp,
                                       PropertyType::MagicDefense};
constexpr std::size_t moveRangePlace = 4, attackRangePlace = 5;

}  // namespace

DEFINE_VIEW(FGPartnerAblityUI)
DEFINE_VIEW(FunGamePartnerPanel)

float FGPartnerAblityUI::SetAbility(const AbilityPtr& ability) {
    constexpr float highestLine = -60.6f, aboveTheLine = 20, belowTheLine = 54.2f;
    mLabLevel->setText(ability->Level());
    ShowAbilityIcon(*mSprIcon, *ability);
    mLabName->setText(ability->Name());
    mLabDes->setText(ability->Des(abilityValueColor));
    const std::vector<int>& labels = ability->BuffLabel();
    for (std::size_t i = 0; i < mListTip.size(); ++i)
        ShowBuffTag(*mListTip[i], *mListTipDes.at(i), i < labels.size() ? labels[i] : 0, ability);
    const float line =
        std::min(highestLine, mLabDes->object().localPosition().y - mLabDes->printedSize().y - aboveTheLine);
    PlaceY(mTrLine, line);
    return belowTheLine - line;
}

// ---- the panel

void FunGamePartnerPanel::onCreated() {
    WireRaceBadges(mSprRaces, [this] { return mPartner; });
    for (std::size_t i = 0; i < mListSkillIcon.size(); ++i)
        TouchListener::of(*mListSkillIcon[i]->object().parent()).click = [this, i](Node&) { OnClickSkill(i); };
}

bool FunGamePartnerPanel::Transformed() const { return isChanged && mPartner->ChangeModel() > 0; }

void FunGamePartnerPanel::Show(const PartnerPtr& hero) {
    mPartner = hero;
    mLabName->setColor(GameUtils::GetQualityColor(QualityType(hero->Quality())));
    GameUtils::ShowCareerRaces(mSprRaces, mLabRaces, *hero);
    mSprChangeIcon->object().setActive(hero->ChangeModel() > 0);
    mLabProperties.at(moveRangePlace)->setText(GreenIfRaised(hero->MoveRange(), hero->SubMoveRange()));
    RefreshSkill();
    RefreshModel();
    RefreshProperty();
}

void FunGamePartnerPanel::Hide() {
    skills_.Close();
    mPreviewCtrl->Recycle();
}

void FunGamePartnerPanel::RefreshSkill() {
    const std::vector<SkillPtr> skills = mPartner->GetSkillInfoList();
    mTrEmptySkill->setActive(skills.empty());
    for (std::size_t i = 0; i < mListSkillIcon.size(); ++i) {
        mListSkillIcon[i]->object().parent()->setActive(i < skills.size());
        if (i < skills.size()) ShowSkillIcon(*mListSkillIcon[i], *skills[i]);
    }

    const std::vector<AbilityPtr> abilities = mPartner->GetShowAbilityInfo(Transformed(), true);
    float y = 90;
    for (std::size_t i = 0; i < mTrAbility.size(); ++i) {
        mTrAbility[i]->object().setActive(i < abilities.size());
        if (i >= abilities.size()) continue;
        PlaceY(&mTrAbility[i]->object(), y);
        y -= mTrAbility[i]->SetAbility(abilities[i]);
    }
    mScrollAbility->reset();
}

void FunGamePartnerPanel::RefreshModel() {
    const ModelPtr changed = mPartner->ChangeModel() > 0 ? ModelInfo::NewModelInfo(mPartner->ChangeModel()) : nullptr;
    const bool transformed = isChanged && changed;
    const ModelInfo& shown = transformed ? *changed : *mPartner;
    mPreviewCtrl->PreviewActor(shown, {.showWin = true});
    mLabName->setText(shown.Name());
    if (changed) mSprChangeIcon->setSprite(transformed ? mPartner->Icon() : changed->Icon());
    mLabProperties.at(attackRangePlace)
        ->setText(transformed ? std::to_string(mPartner->ChangeAttackRange())
                              : GreenIfRaised(mPartner->AttackRange(), mPartner->SubAttackRange()));
    const PropertySetType form = transformed ? PropertySetType::bianshen : PropertySetType::normal;
    for (std::size_t i = 0; i < std::size(panelStats); ++i)
        mLabProperties[i]->setText(
            GameUtils::GetPropertyFormat(panelStats[i], mPartner->GetProperty(panelStats[i], PropertyPart::pvp, form)));
}

void FunGamePartnerPanel::RefreshProperty() {
    const auto value = [this](PropertyType stat) {
        return mPartner->GetProperty(stat, PropertyPart::pvp,
                                     Transformed() ? PropertySetType::bianshen : PropertySetType::normal);
    };
    std::vector<PropertyType> stats = GameUtils::GetShowPropertyList();
    std::erase_if(stats, [&](PropertyType stat) { return value(stat) <= 0; });
    FillGrid(*mGirdAttr, *propertyUI, mListBasePropertyUI, stats.size(), [&](PropertyUI& line, std::size_t i) {
        line.SetProperty(stats[i], value(stats[i]), mPartner->GetProperty(stats[i], PropertyPart::basics));
    });
}

// ---- taps

void FunGamePartnerPanel::OnClickChangePage() {
    GameUtils::PlaySound("click");
    if (!mPartner) return;
    showsStats_ = !showsStats_;
    mTrAblity->setActive(!showsStats_);
    mTrAttribute->setActive(showsStats_);
    mTrAttrBtn->setLocalScale({showsStats_ ? -1 : 1, 1, 1});
    showsStats_ ? RefreshProperty() : RefreshSkill();
}

void FunGamePartnerPanel::OnClickChangeModel() {
    GameUtils::PlaySound("click");
    isChanged = !isChanged;
    if (mPartner) Show(mPartner);  // its abilities and stats are others, too
}

void FunGamePartnerPanel::OnClickSkill(std::size_t index) {
    GameUtils::PlaySound("click");
    const std::vector<SkillPtr> skills = mPartner ? mPartner->GetSkillInfoList() : std::vector<SkillPtr>();
    if (index < skills.size()) skills_.Show({skills[index]});
}

void FunGamePartnerPanel::OnClickValue(Node& value) {
    const auto place = std::size_t(TouchListener::of(value).param<int>(0));
    if (place < std::size(panelStats)) return ExplainStat(panelStats[place]);
    place == moveRangePlace ? ExplainMoveRange() : ExplainAttackRange();
}

}  // namespace game
