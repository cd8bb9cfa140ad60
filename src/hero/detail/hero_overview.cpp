#include "hero/detail/hero_overview.h"

#include "content/hero_lookups.h"
#include "core/session.h"
#include "doors/campaign.h"
#include "doors/items.h"
#include "doors/seasonal.h"
#include "engine/base/clock.h"
#include "hero/detail/hero_rules.h"
#include "hero/growth/partner_add_exp_window.h"
#include "hero/growth/partner_up_window.h"
#include "kit/heroes/hero_facts.h"
#include "model/hero/partner_info.h"
#include "model/hero/stat_texts.h"
#include "model/item/item_info.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "schema/tables/hero_rows.wire.h"
#include "ui/change_colors.h"
#include "ui/motion/slide.h"
#include "ui/notice/pop_queue.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(HeroOverview)

namespace {

constexpr PropertyType propertyList[] = {PropertyType::PhysicalAttack, PropertyType::PhysicalDefense,
                                         PropertyType::MaxHp, PropertyType::MagicDefense};
constexpr std::size_t moveRangeLabel = 4, attackRangeLabel = 5;

}  // namespace

void HeroOverview::Init() {
    stars.Init(star);
    WireRaceBadges(mSprRaces, [this] { return mPartner; });
}

void HeroOverview::SetPartner(const PartnerPtr& hero) {
    mPartner = hero;
    look_ = nullptr;
    if (transformed_ != hero->ConfigID()) transformed_ = 0;
    initScore = true;
}

void HeroOverview::Close() {
    mSprIcon->object().setName("close");
    mPreviewCtrl->Recycle();
    figure_ = 0;
}

void HeroOverview::RefreshPartnerInfo() {
    const PartnerInfo& hero = *mPartner;
    // The tutorial reads these names.
    mLabName->object().setName(std::to_string(hero.ConfigID()));
    mSprIcon->object().setName("open");
    if (initScore || !GameNotice::StopNotice()) SetScore(hero.GetScore());
    HeroHead{.icon = mSprIcon, .name = mLabName}.Show(hero);
    mSprRare->setSprite(engine::join("qiyue-k", hero.Quality()));
    GameUtils::ShowCareerRaces(mSprRaces, mLabRaces, hero);
    ShowModel();
    mLabProperties.at(moveRangeLabel)->setText(GreenIfRaised(hero.MoveRange(), hero.SubMoveRange()));
    stars.Show(hero.Star());
    ShowProgress();
}

void HeroOverview::ShowProgress() {
    const PartnerInfo& hero = *mPartner;
    const bool owned = hero.id >= 1;
    mLabLevelUp->setText(hero.Level());
    mTrLevelUp->setActive(owned && !hero.CanProgress());
    GameUtils::setGrey(mTrLevelUp, hero.IsMaxLevel() || hero.Level() >= TeamManager::Instance->Level());
    mTrProgress->setActive(owned && hero.CanProgress());
    mTrStarUp->setActive(owned);
    mTrLevelUpDot->setActive(hero.GetLevelCanUp());
    mSliExp->setValue(hero.IsMaxLevel() ? 1 : float(hero.Exp()) / float(std::max(1, hero.GetNormalLevelUpNeedExp())));
    const ContractProgress contracts(hero);
    mLabStarUp->setText(contracts.Text());
    mLabStarUp->setColor(owned && !contracts.Enough() ? lossColor : Color());
}

// ---- its two forms

void HeroOverview::ShowModel() {
    const PartnerInfo& hero = *mPartner;
    const ModelPtr other = hero.ChangeModel() >= 1 ? ModelInfo::NewModelInfo(hero.ChangeModel()) : nullptr;
    const bool isChanged = IsChanged() && other;
    const ModelInfo& form = isChanged ? *other : static_cast<const ModelInfo&>(hero);
    mSprChangeIcon->object().setActive(other != nullptr);
    if (other) mSprChangeIcon->setSprite(isChanged ? hero.Icon() : other->Icon());
    ShowFigure(look_ ? *look_ : form);
    mLabName->setText(form.Name());
    mLabProperties.at(attackRangeLabel)
        ->setText(isChanged ? std::to_string(hero.ChangeAttackRange())
                            : GreenIfRaised(hero.AttackRange(), hero.SubAttackRange()));
    for (std::size_t i = 0; i < std::size(propertyList); ++i) {
        const PropertyType stat = propertyList[i];
        const int value =
            hero.GetProperty(stat, PropertyPart::pvp, isChanged ? PropertySetType::bianshen : PropertySetType::normal);
        mLabProperties[i]->setText(GameUtils::GetPropertyFormat(stat, value + SilentBonus(stat, value)));
    }
}

// A figure that stands there already stays as the player has turned it.
void HeroOverview::ShowFigure(const ModelInfo& model) {
    if (std::exchange(figure_, model.ModelID()) != model.ModelID()) mPreviewCtrl->PreviewActor(model);
}

void HeroOverview::OnChangeCloth(const ModelPtr& look) {
    look_ = look;
    if (mPartner && figure_) ShowModel();
}

void HeroOverview::OnClickChangeModel() {
    GameUtils::PlaySound("click");
    transformed_ = IsChanged() ? 0 : mPartner->ConfigID();
    ShowModel();
    actionFormChanged();
}

// ---- its score

void HeroOverview::WriteScore(int score) {
    shownScore_ = score;
    mLabScore->setText(score);
    PlaceX(mTrScore, float(-(mLabScore->width() / 2) - 27));
}

void HeroOverview::SetScore(int score) {
    target_value = initScore ? 0 : score;
    if (std::exchange(initScore, false)) WriteScore(score);
}

void HeroOverview::UpdateScore() {
    constexpr float update_time = 0.3f;
    if (!Session::isUpdateFrame || target_value < 1) return;
    if (shownScore_ == target_value) {
        target_value = 0;
        wait_time = 0;
        return;
    }
    wait_time += engine::clock().deltaTime();
    WriteScore(int(std::lerp(double(shownScore_), double(target_value), std::min(1.0f, wait_time / update_time))));
}

// ---- buttons

void HeroOverview::OnClickHp() { ExplainStat(PropertyType::MaxHp); }
void HeroOverview::OnClickAtk() { ExplainStat(PropertyType::PhysicalAttack); }
void HeroOverview::OnClickDef() { ExplainStat(PropertyType::PhysicalDefense); }
void HeroOverview::OnClickSpeed() { ExplainStat(PropertyType::MagicDefense); }
void HeroOverview::OnClickMoveRange() { ExplainMoveRange(); }
void HeroOverview::OnClickAttackRange() { ExplainAttackRange(); }

void HeroOverview::OnClickLevelUp() {
    GameUtils::PlaySound("click");
    if (!TellIfAtCap(*mPartner, mPartner->Level()))
        UIManager::Instance()->OpenWindowByParam<PartnerAddExpWindow>(mPartner);
}

void HeroOverview::OnClickProgress() {
    GameUtils::PlaySound("click");
    if (mPartner->CanProgress()) UIManager::Instance()->OpenWindowByParam<PartnerUpWindow>(mPartner);
}

void HeroOverview::OnClickStarUp() {
    constexpr int allStars = 3018, tooFewContracts = 3004, reallySpendThem = 3359;
    GameUtils::PlaySound("click");
    if (Door::CheckRoamMap(true)) return;
    if (mPartner->Star() >= maxHeroStars) return GameNotice::ShowNotcie(allStars);
    if (!ContractProgress(*mPartner).Enough()) {
        GameNotice::ShowNotcie(tooFewContracts);
        return Door::OpenItem(ItemInfo::NewItemInfo(mPartner->Contract(), 1));
    }
    const auto send = [id = mPartner->id] { TeamManager::Instance->requests->PartnerStarUp(id); };
    const auto quality = QualityType(mPartner->Quality());
    if (quality == QualityType::Purple || quality == QualityType::Orange)
        GameNotice::ShowConfrimWindow(reallySpendThem, send);
    else
        send();
}

void HeroOverview::OnClickPartnerItem() {
    GameUtils::PlaySound("click");
    if (!Door::CheckRoamMap(true) && Door::CanQuitChristmas())
        Door::OpenItem(ItemInfo::NewItemInfo(mPartner->Contract(), 1));
}

void HeroOverview::ShowStarEffect() {
    stars.Show(mPartner->Star());
    GameUtils::ShowUIEffect(nullptr, GameUtils::GetUIEffect(stars.Star(mPartner->Star() - 1), 100),
                            "Prefabs/Effect/Ui/eff_ui_starup");
    GameUtils::PlaySound("growsuccess");
}

}  // namespace game
