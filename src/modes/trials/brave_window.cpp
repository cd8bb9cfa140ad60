#include "modes/trials/brave_window.h"

#include "doors/trials.h"
#include "engine/base/log.h"
#include "formation/window/array_window.h"
#include "kit/currency/currency_window.h"
#include "kit/entrances.h"
#include "kit/unlocks.h"
#include "modes/trials/brave_manager.h"
#include "modes/trials/brave_tip_window.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "player/window_memory.h"
#include "ui/motion/slide.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

constexpr float trialDetailsHidden = 1100;

// Without the borrowed hero it is the player's formation for trials from now on.
void keepTrialFormation(FormationInfo formation) {
    TeamManager& team = *TeamManager::Instance;
    std::erase_if(formation.mListPos,
                  [&](const NFMsg::MsgFormationPos& one) { return !team.GetPartner(one.partnerid); });
    team.requests->SendFormation(formation);
    team.memory->braveFormationIndex = formation.index;
}

}  // namespace

DEFINE_VIEW(BraveLevelTab)
DEFINE_VIEW(BraveWindow)

void Door::OpenBrave() { UIManager::Instance()->OpenWindow<BraveWindow>(true); }
void Door::OpenTrial(int trial) { OpenBraveAt(1, trial); }
static void followToTrial(int id) {
    const auto trial = id == 0 ? std::nullopt : Door::FindTrialSource(id);
    if (!trial) return Door::OpenBrave();
    if (CheckLevel(trial->showLevel)) Door::OpenTrial(id);
}
static const Entrance trialEntrances[] = {{CityUIType::king, Door::OpenBrave},
                                          {LinkType::Brave, followToTrial, FunType::brave}};

void Door::OpenBraveAt(int level, int trial) {
    UIManager::Instance()->OpenWindowByParam<BraveWindow>({trial, level}, true);
}
bool Door::AreTrialsOpen() { return UIManager::Instance()->IsOpen<BraveWindow>(); }

std::optional<engine::Vec3> Door::NextTrialEventPos(int trial) {
    if (!AreTrialsOpen()) return std::nullopt;
    return UIManager::Instance()->GetWindow<BraveWindow>()->GetNextEventPos(trial);
}

void BraveLevelTab::OnClickLevel() {
    GameUtils::PlaySound("ui_toggle");
    if (actionClick) actionClick();
}

// ---- life

void BraveWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    PlaceX(mTrRight, trialDetailsHidden);
    mScrollBrave->WireCells<BraveUI>([this](BraveUI& cell) {
        cell.actionClickBrave = [this](const BravePtr& trial) { OnClickBrave(trial); };
        cell.funcRefreshSelect = [this](const BraveInfo& trial) { return trial.ConfigID() == chosen_.trial; };
    });
    int number = 0;
    for (const auto& tab : levelBtnList) {
        tab->SetInfo("ybpj-an2", "ybpj-an1", {}, {});
        tab->mLabName->setText(++number);
        tab->actionClick = [this, number] { OnClickLevel(number); };
    }
}

void BraveWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::OnlyVP); }

void BraveWindow::OnRegisterEvent() {
    BraveManager& trials = *BraveManager::Instance;
    whileOpen += trials.actionLoadBrave.add([this] { RefreshUI(); });
    whileOpen += trials.actionBraveSweep.add([this](const NFMsg::BraveSweepAck& ack) { OnSweep(ack); });
    whileOpen += TeamManager::Instance->actionTeamPropertyChange.add([this](AttributeName name, int, int) {
        if (mBraveInfo && name == AttributeName::vp) showStamina();
    });
}

void BraveWindow::OnOpenWindow() {
    mTrSweepTip->Hide(true);
    BraveManager::Instance->IsStale() ? BraveManager::Instance->SendQueryBrave() : RefreshUI();
}

void BraveWindow::OnCloseWindow() {
    mTrSweepTip->Hide(true);
    PlaceX(mTrRight, trialDetailsHidden);
}

void BraveWindow::OnUpdate() {
    if (!mBraveInfo || !mBraveInfo->IsLimit()) return;
    showCounters();
    if (mBraveInfo->IsOver()) dropChoice();
}

Vec3 BraveWindow::GetNextEventPos(int trial) const {
    for (const auto& one : mScrollBrave->cells())
        if (const auto* cell = dynamic_cast<const BraveUI*>(one.get()); cell && cell->Shows(trial))
            return cell->mSprIcon->object().position();
    return mScrollBrave->object().position();
}

// ---- choosing

void BraveWindow::RefreshUI() {
    std::vector<BravePtr> listed = BraveManager::Instance->GetBraveInfoList();
    if (listed.empty()) return engine::error("LoadBrave brave count = 0 !!!");
    std::ranges::sort(listed, [](const BravePtr& a, const BravePtr& b) { return a->Before(*b); });
    const auto same = std::ranges::find(listed, chosen_.trial, &BraveInfo::ConfigID);
    mBraveInfo = same == listed.end() ? listed.front() : *same;
    chosen_.trial = mBraveInfo->ConfigID();

    if (same == listed.end() || open_ != mBraveInfo->Level()) chooseNextLevel();
    showDetails();
    mScrollBrave->ShowList(listed);
    mScrollBrave->RefreshCurrent(true);
}

// The highest that is open, unless the player has yet to grow into it.
void BraveWindow::chooseNextLevel() {
    const int next = open_ = mBraveInfo->Level();
    chosen_.level = TeamManager::Instance->Level() >= mBraveInfo->GetNeedLevel(next) ? next : std::max(next - 1, 1);
}

void BraveWindow::OnClickBrave(const BravePtr& trial) {
    if (mBraveInfo && trial->ConfigID() == chosen_.trial) return;
    mTrSweepTip->Hide();
    mBraveInfo = trial;
    chosen_.trial = trial->ConfigID();
    chooseNextLevel();
    mScrollBrave->RefreshCurrent(true);
    showDetails();
}

void BraveWindow::OnClickLevel(int level) {
    constexpr int notOpen = 3012;
    if (!mBraveInfo || level == chosen_.level) return;
    if (level > mBraveInfo->Level()) return GameNotice::ShowNotcie(notOpen);
    mTrSweepTip->Hide();
    chosen_.level = level;
    showDetails();
}

void BraveWindow::dropChoice() {
    mBraveInfo = nullptr;
    chosen_ = {};
    mScrollBrave->RefreshCurrent(true);
    SlideX(mTrRight, trialDetailsHidden);
}

// ---- buttons

void BraveWindow::OnClickChallenge() {
    GameUtils::PlaySound("click");
    const BravePtr trial = mBraveInfo;
    const int level = chosen_.level;
    if (!trial || level < 1 || !CheckTrialRuns(*trial)) return;
    if (TeamManager::Instance->Level() < trial->GetNeedLevel(level))
        return GameUtils::OnCurrencyNotEnough(AttributeName::level);
    if (!CheckTrialStamina(*trial)) return;
    OpenTrialFormation(*trial, level, [trial, level](const FormationInfo& formation, int) {
        keepTrialFormation(formation);
        BraveManager::Instance->SendBraveCombatReq(trial->ConfigID(), level, formation.mListPos);
        UIManager::Instance()->CloseWindow<ArrayWindow>();
    });
}

void BraveWindow::OnClickSweep() {
    constexpr int needsThreeStars = 3320;
    GameUtils::PlaySound("click");
    if (!mBraveInfo) return;
    if (mBraveInfo->GetLevelStar(chosen_.level) < 3) return GameNotice::ShowNotcie(needsThreeStars);
    if (CheckTrialRuns(*mBraveInfo) && CheckTrialStamina(*mBraveInfo))
        BraveManager::Instance->BraveSweep(chosen_.trial, chosen_.level);
}

void BraveWindow::OnSweep(const NFMsg::BraveSweepAck& ack) {
    if (!mBraveInfo || ack.config != chosen_.trial || ack.level < 1 || ack.level > mBraveInfo->Level()) return;
    mTrSweepTip->Add(ack);
    showDetails();
}

void BraveWindow::OnClickTips() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindow<BraveTipWindow>();
}

void BraveWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    dropChoice();
    UIManager::Instance()->CloseWindow(this, true);
}

}  // namespace game
