#include "start/stage/loading_window.h"

#include <algorithm>

#include "content/hero_lookups.h"
#include "content/language_manager.h"
#include "content/loader_manager.h"
#include "content/ui_res_pool.h"
#include "core/battle_type.h"
#include "core/quality.h"
#include "core/random_draws.h"
#include "core/scene_helpers.h"
#include "core/stage_type.h"
#include "doors/battle.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "player/team_manager.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "ui/ui_manager.h"

namespace game {

DEFINE_VIEW(LoadingWindow)

namespace {

// Which tips suit what is being loaded: 0 outside battles, 1 any battle, 2 arena, 3 mercenary run, 4 trials.
bool suits(int state) {
    const bool mercenaryRun = currentStage() && currentStage()->nextStage() == StageType::MercenaryStage;
    const auto battle = Door::ComingBattle();
    if (mercenaryRun || battle == BattleType::mercenary) return state == 1 || state == 3;
    if (!battle) return state <= 0;
    if (battle == BattleType::arena) return state == 1 || state == 2;
    if (battle == BattleType::brave) return state == 1 || state == 4;
    return state != 0;
}

// The hero changes between loading screens, but not between two that follow at once.
int nextHero(int count) {
    static int loading_index = 0;  // from 1
    static double loading_time = 0;
    const double now = engine::clock().time();
    if (loading_time <= 0 || now - loading_time > 3 || now < loading_time) {
        loading_time = now;
        loading_index = loading_index == 0 ? GameUtils::Random(1, count + 1) : loading_index % count + 1;
    }
    return loading_index - 1;
}

}  // namespace

void LoadingWindow::Connect() {
    LoadingProcess::openWindow = [] {  // once on the screen, it keeps its hero and its tip
        if (!UIManager::Instance()->IsOpen<LoadingWindow>()) UIManager::Instance()->OpenWindow<LoadingWindow>();
    };
    LoadingProcess::closeWindow = [] { UIManager::Instance()->DistoryWindow<LoadingWindow>(); };
}

void LoadingWindow::OnInitWindow() {
    SetUIFlags(UIFlagType::LockDepth, UIFlagType::Independent, UIFlagType::CloseCamera, UIFlagType::LoadingWnd);
}

void LoadingWindow::OnOpenWindow() {
    RefreshUI();
    ShowPartner();
}

void LoadingWindow::OnUpdate() {
    const bool processing = LoadingProcess::IsProcessing();
    const float target = processing ? LoadingProcess::CalProgress() : 1, step = processing ? 0.05f : 0.1f;
    mLastProgress_ = std::max(mLastProgress_, std::min(target, mLastProgress_ + step));
    mSlider->setValue(mLastProgress_);
    char percent[16];
    std::snprintf(percent, sizeof percent, "%.2f%%", double(mLastProgress_ * 100));
    mLabProceess->setText(percent);
    if (mLastProgress_ >= 1) LoadingProcess::UpdateProcessEnd();
}

void LoadingWindow::RefreshUI() {
    const int level = TeamManager::Instance ? TeamManager::Instance->Level() : 0;  // below 1: nobody is signed in
    std::vector<const LoadingTipsData*> tips;
    for (const LoadingTipsData& tip : LoaderManager::Instance->GetAllConfigData<LoadingTipsData>()) {
        if ((level < 1 || (tip.minLevel <= level && level <= tip.maxLevel)) && suits(tip.state)) tips.push_back(&tip);
    }
    if (!tips.empty()) mLabLoadingTip->setText(tips[std::size_t(GameUtils::Random(0, int(tips.size())))]->info);
}

void LoadingWindow::ShowPartner() {
    const LoaderManager& tables = *LoaderManager::Instance;
    const auto rows = tables.GetAllConfigData<PartnerLoadingData>();
    if (rows.empty()) return;
    const PartnerLoadingData& row = rows[std::size_t(nextHero(int(rows.size())))];

    if (!mPartner->texture() || mPartner->texture()->name != row.texture) {
        UnloadPartnerTexture();
        mPartner->setTexture(UIResPool::GetInst().GetUITexture(row.texture));
        mPartner->setNaturalSize();
        if (row.mTexturePos.size() == 3)
            mPartner->object().setLocalPosition({row.mTexturePos[0], row.mTexturePos[1], row.mTexturePos[2]});
    }

    const auto* hero = tables.GetConfigData<PartnerData>(row.partnerLid);
    const auto* model = hero ? tables.GetConfigData<ModelData>(hero->modelID) : nullptr;
    if (!model) return;
    mLabName->setText(LanguageManager::GetLanguage(model->nameLid));
    mLabName->setColor(GameUtils::GetQualityColor(QualityType(hero->quality)));
    mSprLabBk->setWidth(mLabName->width() + 86);

    const std::vector<int> careerRaces = GameUtils::GetCareerRaces(*model, true);
    const std::size_t count = std::min(careerRaces.size(), mSprRaceList.size());
    for (std::size_t i = 0; i < mSprRaceList.size(); ++i) {
        Utils::SetActive(mSprRaceList[i], i < count);
        if (i >= count) continue;
        mSprRaceList[i]->setSprite(GameUtils::GetCareerRaceIcon(careerRaces[i]));
        // One below the other; the last one always stands at the same place.
        Utils::SetLocalPositionY(mSprRaceList[i]->object(), -101 + 67 * float(count - 1 - i));
    }
}

void LoadingWindow::UnloadPartnerTexture() {
    if (mPartner && mPartner->texture()) UIResPool::GetInst().UnloadTexture(mPartner);
}

void LoadingWindow::onDestroyed() {
    UnloadPartnerTexture();
    MyWindow::onDestroyed();
}

}  // namespace game
