#include "modes/tower/jialan_window.h"

#include "content/audio_source_manager.h"
#include "content/language_manager.h"
#include "core/sign_in_reset.h"
#include "doors/tower.h"
#include "engine/scene/tween.h"
#include "kit/currency/currency_window.h"
#include "kit/entrances.h"
#include "player/team_manager.h"
#include "ui/await_answer.h"
#include "ui/motion/slide.h"
#include "ui/notice/tips_window.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

static const SignInReset forgetsTheShopLink([] {
    JiaLanStage::mType = {};
    JiaLanStage::itemId = 0;
});
namespace {

constexpr int towerText = 410307, towerShopText = 410308, towerRankText = 120, towerRulesText = 200;

}  // namespace

DEFINE_COMPONENT(JiaLanStage)
DEFINE_VIEW(JiaLanWindow)

void Door::OpenJiaLan() {
    AwaitAnswer(JiaLanManager::Instance->actionQueryJialan,
                [] { TeamManager::Instance->ChangeStage(StageType::JiaLanStage); });
    JiaLanManager::Instance->OpenJiaLan();
}
static const Entrance towerEntrances[] = {{CityUIType::jialan, Door::OpenJiaLan}, {LinkType::JiaLan, Door::OpenJiaLan}};

void Door::OpenJiaLanShop(int item) {
    AwaitAnswer(JiaLanManager::Instance->actionQueryJialan, [item] {
        JiaLanStage::mType = JiaLanPageType::JiaLanShop;
        JiaLanStage::itemId = item;
        TeamManager::Instance->ChangeStage(StageType::JiaLanStage);
    });
    JiaLanManager::Instance->OpenJiaLan();
}

void JiaLanStage::OnRunStart() {
    UIManager::Instance()->OpenWindowByParam<JiaLanWindow>(std::exchange(mType, {}), true);
    PlayerStage::OnRunStart();
    AudioSourceManager::Instance->PlayBGM("bgm_jialan");
}

void JiaLanWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    MyPageWindow::OnInitWindow();
}

void JiaLanWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::jialan); }

void JiaLanWindow::OnOpenWindow() {
    if (const int asked = int(std::exchange(JiaLanManager::Instance->NeedOpenPage, {}))) mNowPage = asked;
    MyPageWindow::OnOpenWindow();
}

void JiaLanWindow::OnRefreshPage() {
    constexpr std::array titles{towerText, towerShopText, towerRankText};
    labLeftTop->setText(LanguageManager::GetLanguage(titles.at(std::size_t(mNowPage))));
    mTraMainBJ->setActive(GetCurrPage() == JiaLanPageType::JiaLanTower);
}

void JiaLanWindow::OnClickChangePage(Node& button) {
    if (!IsSweep) MyPageWindow::OnClickChangePage(button);
}

void JiaLanWindow::Scroll(Node& floors, std::function<void()> done) {
    constexpr float seconds = 2, screen = 720, wallAtRest = -360;
    IsSweep = true;
    const auto step = [this, floors = Handle<Node>(&floors)](float share) {
        PlaceY(mTrBk, wallAtRest - screen * share);
        PlaceY(floors, -screen * share);
    };
    engine::tween::run(object(), seconds, step).ease(std::identity()).done([this, step, done = std::move(done)] {
        IsSweep = false;
        step(0);
        done();
    });
}

void JiaLanWindow::ClickShowTips() {
    GameUtils::PlaySound("click");
    if (!IsSweep) UIManager::Instance()->OpenWindow<TipsWindow>()->ShowTips(towerText, towerRulesText);
}

void JiaLanWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    if (IsSweep) return;
    JiaLanManager::Instance->ResetInfo();
    mNowPage = int(JiaLanPageType::JiaLanTower);
    TeamManager::Instance->ChangeStage(StageType::TownStage);
}

}  // namespace game
