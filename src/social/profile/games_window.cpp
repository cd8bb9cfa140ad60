#include "social/profile/games_window.h"

#include "content/language_manager.h"
#include "content/loader_manager.h"
#include "content/particle_pool.h"
#include "content/ui_res_pool.h"
#include "core/outside_links.h"
#include "doors/profile.h"
#include "player/team_manager.h"
#include "schema/tables/contract_rows.wire.h"
#include "start/outside/bind_game_window.h"
#include "ui/motion/components.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(GamesWindow)

void Door::OpenGames() { UIManager::Instance()->OpenWindow<GamesWindow>(); }

void GamesWindow::OnInitWindow() {
    for (const RecommendData& game : LoaderManager::Instance->GetAllConfigData<RecommendData>()) list.push_back(&game);
    std::ranges::stable_sort(list, [](const RecommendData* a, const RecommendData* b) {
        return a->online != b->online ? a->online > b->online : a->sort < b->sort;
    });
}

void GamesWindow::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->actionTeamPropertyChange.add([this](AttributeName name, int, int) {
        if (name == AttributeName::bind_recommend_game && data) RefreshUI();
    });
}

void GamesWindow::OnOpenWindow() {
    if (list.empty()) return Close();
    RefreshUI();
}

void GamesWindow::OnCloseWindow() {
    UIResPool::GetInst().UnloadTexture(mSprGame.get());
    ShowEffect(false);
}

bool GamesWindow::ShowBind() const { return data && data->online > 0; }

void GamesWindow::RefreshUI() {
    constexpr int textDownload = 173, textComingSoon = 174, textLink = 100000420, textClose = 100000236;
    data = list[std::size_t(id)];
    mLabOk->setText(LanguageManager::GetLanguage(data->online == 1 ? textDownload : textComingSoon));
    GameUtils::setGrey(mTrOk, data->online != 1);
    mLabName->setText(LanguageManager::GetLanguage(data->nameLid));
    mLabInfo->setText(LanguageManager::GetLanguage(data->desLid));
    UIResPool::GetInst().UnloadTexture(mSprGame.get());
    mSprGame->setTexture(UIResPool::GetInst().GetUITexture(data->icon));
    labBtnBind->setText(LanguageManager::GetLanguage(ShowBind() ? textLink : textClose));
    ShowEffect(ShowBind() && !TeamManager::Instance->IsGameBind(data->bindFlag));
    trBindRewardBtn->setActive(ShowBind());
}

void GamesWindow::ShowEffect(bool show) {
    constexpr const char* path = "Prefabs/Effect/Ui/eff_UI013";
    if (!show) {
        if (effect_) ParticlePool::Instance().RevertObject(path, effect_.get());
        effect_ = nullptr;
        return;
    }
    Node* holder = trEff->find("effect");
    if (!holder) holder = &engine::create("effect", trEff);
    effect_ = GameUtils::ShowUIEffect(effect_, GameUtils::GetUIEffect(holder, 100), path);
    if (auto* around = effect_ ? effect_->get<StraightAround>() : nullptr) around->SetTarget(trEff);
}

void GamesWindow::Turn(int pages) {
    GameUtils::PlaySound("page");
    if (list.empty()) return;
    const int count = int(list.size());
    id = (id + pages + count) % count;
    RefreshUI();
}
void GamesWindow::OnClickLeft() { Turn(-1); }
void GamesWindow::OnClickRight() { Turn(1); }

void GamesWindow::OnClickOK() {
    GameUtils::PlaySound("click");
    if (data && !data->androidPath.empty()) GameUtils::OpenWebPage(data->androidPath);
}

void GamesWindow::OnClickBindGame() {
    GameUtils::PlaySound("click");
    if (!ShowBind()) return Close();
    UIManager::Instance()->OpenWindowByParam<BindGameWindow>(data);
}

void GamesWindow::OnClickBindReward() {
    GameUtils::PlaySound("click");
    if (data) UIManager::Instance()->OpenWindowByParam<BindGameRewardWindow>(data);
}

void GamesWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
