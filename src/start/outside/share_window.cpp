#include "start/outside/share_window.h"

#include "account/outside/share_service_manager.h"
#include "core/generator_type.h"
#include "player/team_manager.h"
#include "start/main_game.h"
#include "start/outside/screen_capture.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ShareWindow)
DEFINE_VIEW(ShareGiftPage)

void GameNotice::ShowShare(bool isQZone) { UIManager::Instance()->OpenWindowByParam<ShareWindow>(isQZone); }

namespace {

struct Target {
    const char* name;
    TaolunFunType type;
    SharePlatform chat, feed;
};
constexpr Target targets[] = {
    {"weixin", TaolunFunType::weixin, SharePlatform::WeChat, SharePlatform::WeChatMoments},
    {"qq", TaolunFunType::qq, SharePlatform::QQ, SharePlatform::QZone},
    {"twitter", TaolunFunType::twitter, SharePlatform::Twitter, SharePlatform::Twitter},
    {"facebook", TaolunFunType::facebook, SharePlatform::Facebook, SharePlatform::Facebook},
    {"sina", TaolunFunType::sina, SharePlatform::SinaWeibo, SharePlatform::SinaWeibo},
};
const Target* targetOf(const engine::Object& button) {
    const auto found = std::ranges::find(targets, button.name(), &Target::name);
    return found == std::end(targets) ? nullptr : &*found;
}

// How many buttons there are.
int showOpenOnes(engine::ui::Grid& grid) {
    int count = 0;
    for (engine::Object* button : grid.object().children()) {
        const Target* target = targetOf(*button);
        const bool open = target && GameUtils::FunIsOpen(target->type);
        button->setActive(open);
        count += open;
    }
    grid.layout();
    return count;
}

void share(SharePlatform platform, const char* overlay = "UIPrefab/CaptureScreenUI") {
    MainGame::Instance->start(CaptureScreen(overlay, [platform](const std::string& picture) {
        ShareServiceManager::Instance().ShowPlatformType(platform, picture);
    }));
}
void shareBy(const engine::Object& button, bool feed) {
    GameUtils::PlaySound("click");
    if (const Target* target = targetOf(button)) share(feed ? target->feed : target->chat);
}

}  // namespace

void ShareScreen(SharePlatform platform) { share(platform); }

void ShareWindow::OnOpenWindow() {
    const int count = showOpenOnes(*mGrid);
    mSprBK->setWidth(count * int(mGrid->cellWidth) + 25);
    mSprBK->object().setActive(count > 0);
    mTrNone->setActive(count == 0);
}

void ShareWindow::OnRegisterEvent() {
    RegisterEvent(GeneratorType::CaptureScreen, [this](bool capturing) { mTrPanel->setActive(!capturing); });
}

void ShareWindow::OnClickShare(Node& button) { shareBy(button, isQZone); }
void ShareWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

// ---- among the gifts

void ShareGiftPage::OnOpenPage() {
    refreshReward();
    constexpr int buttonWidth = 55, edges = 40;
    mSprBK->setWidth(showOpenOnes(*mGrid) * buttonWidth + edges);
}

void ShareGiftPage::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->actionTeamPropertyChange.add([this](AttributeName attribute, int, int) {
        if (attribute == AttributeName::flag) refreshReward();
    });
}
void ShareGiftPage::refreshReward() { mTrReward->setActive(!TeamManager::Instance->HasTeamFlag(TeamFlag::weekShare)); }

void ShareGiftPage::OnClickShare(Node& button) { shareBy(button, true); }

static constexpr const char* giftOverlay = "UIPrefab/CaptureScreenUI2";
void ShareGiftPage::OnClickWeixin() { share(SharePlatform::WeChatMoments, giftOverlay); }
void ShareGiftPage::OnClickQQ() { share(SharePlatform::QZone, giftOverlay); }
void ShareGiftPage::OnClickSina() { share(SharePlatform::SinaWeibo, giftOverlay); }

}  // namespace game
