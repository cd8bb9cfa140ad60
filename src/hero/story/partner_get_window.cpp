#include "hero/story/partner_get_window.h"

#include "content/language_manager.h"
#include "core/generator_type.h"
#include "doors/mercenary.h"
#include "doors/tutorial.h"
#include "engine/base/clock.h"
#include "engine/scene/clips.h"
#include "figures/preview_utils.h"
#include "kit/heroes/hero_widgets.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "player/team_manager.h"
#include "schema/tables/hero_rows.wire.h"
#include "ui/notice/pop_queue.h"
#include "ui/notice/toasts.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PartnerGetWindow)

namespace {

MyWindow* reveal(const PartnerPtr& hero, int skin = 0) {
    return hero ? UIManager::Instance()->OpenWindowByParam<PartnerGetWindow>({hero, skin}) : nullptr;
}

const GameNotice::PopShow newHeroPopUp{PopShowType::PartnerGet, GameNotice::CanNotice,
                                       [](const WndParam& param) { return reveal(param.as<PartnerPtr>()); }};
const GameNotice::PopShow newSkinPopUp{
    PopShowType::ClothGet, GameNotice::CanNotice, [](const WndParam& param) -> MyWindow* {
        const auto* skin = row<PartnerClothesData>(param.as<int>());
        return skin ? reveal(TeamManager::Instance->GetPartnerByConfigID(skin->partnerid), skin->modelID) : nullptr;
    }};

}  // namespace

void PartnerGetWindow::OnRegisterEvent() {
    PreviewUtils::Instance().WindowActiveLight(*this, true);
    RegisterEvent(GeneratorType::LoadingEnd, [this] { RefreshUI(); });
}

void PartnerGetWindow::OnUnRegisterEvent() {
    PreviewUtils::Instance().WindowActiveLight(*this, false);
    if (mPreviewCtrl) mPreviewCtrl->Recycle();
}

void PartnerGetWindow::OnOpenWindow() {
    constexpr int textNewSkin = 410795, textNewHero = 100000570, heroOfTheTutorial = 202, itsTutorial = 311;
    if (!param_.hero) return Close();
    const PartnerInfo& hero = *param_.hero;
    mTrRoot->setActive(true);
    mUIEffect =
        GameUtils::ShowUIEffect(mUIEffect, GameUtils::GetUIEffect(mTrTitle, 100), "Prefabs/Effect/Ui/eff_UIReward");
    GameUtils::PlaySound("growsuccess");
    mLabTitle->setText(LanguageManager::GetLanguage(param_.skin ? textNewSkin : textNewHero));
    mTrStars->setActive(hero.Place() != PartnerPlace::mercenary || !Door::IsMercenaryRunEndless());
    const bool taught = hero.ConfigID() == heroOfTheTutorial && !Door::IsTutorialEnd(itsTutorial);
    mTrLine->setActive(taught);
    wait_time = taught ? 2 : 1;
    RefreshUI();
}

void PartnerGetWindow::RefreshUI() {
    if (!param_.hero) return;
    const PartnerInfo& hero = *param_.hero;
    GameUtils::PlaySound("ui_reward");
    canShowStar = false;
    for (const auto& mark : mTrStar) mark->setActive(false);
    if (auto* clips = mTrRoot->get<engine::ClipPlayer>()) {
        clips->rewind();
        clips->play();
    }
    mLabName->setText(hero.Name());
    GameUtils::ShowCareerRaces(mSprTypes, mLabTypes, hero);
    const ModelPtr shown = param_.skin ? ModelInfo::NewModelInfo(param_.skin) : param_.hero;
    if (shown) mPreviewCtrl->PreviewActor(*shown, {.showWin = true});
    mSprRare->setSprite(engine::join("ybpz-", hero.Quality()));
}

void PartnerGetWindow::ShowStars() {
    mShowStarTime = 0;
    index = 0;
    canShowStar = param_.hero != nullptr;
}

void PartnerGetWindow::ShowRare() {
    const auto scale = [this](float size) { mSprRare->object().setLocalScale(Vec3(size)); };
    curves_.StopAll();
    scale(1);
    if (param_.hero && QualityType(param_.hero->Quality()) == QualityType::Orange)
        curves_.StartCurve(Ease::Type::Linear, 3.0f, 1.0f, 0.5f, scale);
}

void PartnerGetWindow::OnUpdate() {
    constexpr float betweenStars = 0.4f;
    const float step = engine::clock().deltaTime();
    wait_time -= step;
    if (!canShowStar || index >= std::min(param_.hero->Star(), int(mTrStar.size()))) return;
    mShowStarTime += step;
    if (mShowStarTime < betweenStars) return;
    mShowStarTime = 0;
    LightStar(*mTrStar[std::size_t(index++)]);
}

void PartnerGetWindow::LightStar(Node& mark) {
    mark.setActive(true);
    GameUtils::ShowUIEffect(nullptr, GameUtils::GetUIEffect(&mark, 100), "Prefabs/Effect/Ui/eff_ui_starup");
    GameUtils::PlaySound("growsuccess");
}

void PartnerGetWindow::OnClickOK() {
    GameUtils::PlaySound("click");
    if (wait_time <= 0) Close();
}

void PartnerGetWindow::OnCloseWindow() {
    canShowStar = false;
    mTrRoot->setActive(false);
}

}  // namespace game
