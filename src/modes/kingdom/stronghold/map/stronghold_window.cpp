#include "modes/kingdom/stronghold/map/stronghold_window.h"

#include <algorithm>

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "core/game_time.h"
#include "core/session.h"
#include "engine/base/clock.h"
#include "modes/kingdom/kingdom_manager.h"
#include "modes/kingdom/society/activities/kingdom_market_window.h"
#include "modes/kingdom/society/kingdom_markets.h"
#include "modes/kingdom/society/kingdom_widgets.h"
#include "modes/kingdom/stronghold/map/stronghold_dialogs.h"
#include "modes/kingdom/stronghold/map/stronghold_member_window.h"
#include "modes/kingdom/stronghold/stronghold_manager.h"
#include "modes/kingdom/stronghold/towers/stronghold_array_window.h"
#include "modes/kingdom/stronghold/towers/stronghold_tower_window.h"
#include "player/team_manager.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "social/chat/views/world_chat_window.h"
#include "ui/mode_widgets.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/help.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

constexpr int signUpText = 410545;

// With a caption: to the end of this phase. Without: to the next war.
struct WarCountdown {
    int caption;
    std::int64_t end;
};

std::optional<WarCountdown> countdownOf(const StrongholdManager& war) {
    constexpr int warStarts = 410546, firstEnds = 410547, secondStarts = 410548, secondEnds = 410549;
    constexpr int betweenWars = 3 * GameTime::daySecond;
    const auto nextWar = [&war](std::int64_t phasesLeft) {
        return WarCountdown{
            0, war.StrongholdTime + phasesLeft * StrongholdParamData::Instance.StrongholdTimeGame + betweenWars};
    };
    const auto phase = [&war](int caption) { return WarCountdown{caption, war.StrongholdTime}; };
    switch (war.Stronghold) {
        case StrongholdType::None:
        case StrongholdType::Sign: return phase(war.IsSign ? warStarts : signUpText);
        case StrongholdType::FirstCombat: return war.IsSign ? phase(firstEnds) : nextWar(2);
        case StrongholdType::Wait: return war.IsSign ? phase(secondStarts) : nextWar(1);
        case StrongholdType::SecondCombat: return war.IsSign ? phase(secondEnds) : nextWar(0);
        case StrongholdType::Finish: return nextWar(0);
    }
    return std::nullopt;
}

void openWarResult() { UIManager::Instance()->OpenWindow<StrongholdRewardWindow>(); }

}  // namespace

DEFINE_VIEW(StrongholdWindow)

void StrongholdWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    for (const auto& cell : mTowerList) cell->actionClickTower = [this](int config) { OnClickTower(config); };
    mReport->begins = [this](int config) {
        RefreshUI();
        return GetTowerTrans(config);
    };
}

void StrongholdWindow::OnRegisterEvent() {
    StrongholdManager& war = StrongholdWar();
    whileOpen += war.actionQueryStronghold.add([this] { RefreshUI(); });
    whileOpen += war.actionStrongholdSign.add([this] { RefreshUI(); });
    whileOpen += war.actionStrongholdStart.add([] { StrongholdWar().QueryStronghold(); });
    whileOpen += war.actionStrongholdFinish.add(openWarResult);
    whileOpen += war.actionTowerUpdate.add([this](int config, int before, int now) {
        before == now ? RefreshUI() : mReport->Add({config, before, now});
    });
    mChat->Follow(whileOpen);
}

void StrongholdWindow::OnOpenWindow() {
    mReport->Reset();
    StrongholdWar().QueryStronghold();
    RefreshUI();
    load_time = 0;
    if (StrongholdWar().FinishMsg) openWarResult();
    PlaceHelpAfter(tipTrans, *nameLabel);
    trDotShop->setActive(KingdomManager::Instance->markets->ShowStrongholdShopDot());
}

// ---- what it shows

void StrongholdWindow::RefreshUI() {
    const std::vector<StrongholdTowerInfo>& towers = StrongholdWar().field.TowerList();
    for (std::size_t i = 0; i < mTowerList.size(); ++i)
        i < towers.size() ? mTowerList[i]->SetTower(towers[i]) : mTowerList[i]->ResetTower();
    refreshKingdoms();
    refreshButtons();
    refreshCountdown();
}

void StrongholdWindow::refreshKingdoms() {
    constexpr float firstRow = -41, rowHeight = 88;
    const auto& kingdoms = StrongholdWar().field.KingdomList();
    std::vector<std::size_t> ranking;
    for (std::size_t i = 0; i < mKingdomList.size(); ++i) {
        mKingdomList[i]->object().setActive(i < kingdoms.size());
        if (i >= kingdoms.size()) continue;
        mKingdomList[i]->SetKingdomGroup(kingdoms[i]);
        ranking.push_back(i);
    }
    std::ranges::stable_sort(ranking, std::greater(), [&kingdoms](std::size_t i) { return kingdoms[i].point; });
    for (std::size_t place = 0; place < ranking.size(); ++place)
        PlaceY(&mKingdomList[ranking[place]]->object(), firstRow - rowHeight * float(place));
}

void StrongholdWindow::refreshButtons() {
    constexpr int signedUpText = 45068;
    const StrongholdManager& war = StrongholdWar();
    const KingdomManager& kingdom = *KingdomManager::Instance;
    const StrongholdParamData& terms = StrongholdParamData::Instance;
    mWdRightBottom->setActive(war.Stronghold != StrongholdType::Finish);
    mTrDefence->setActive(!war.HasBegun());
    mTrSign->setActive(!war.HasBegun());
    mLabSign->setText(LanguageManager::GetLanguage(war.IsSign ? signedUpText : signUpText));
    mTrSignFlag->setActive(!war.IsSign && kingdom.HasRight(&KingdomPositionData::signStronghold) &&
                           kingdom.Money() >= terms.StrongholdMoney);
    mLabCombatCount->setText(engine::join(std::max(war.HeroesLeft(), 0), "/", terms.StrongholdMaxPartnerNum));
    PlaceX(&mLabCombatCount->object(), war.HasBegun() ? -86 : -347);
}

void StrongholdWindow::refreshCountdown() {
    const auto countdown = countdownOf(StrongholdWar());
    if (!countdown) return;
    const bool ofPhase = countdown->caption != 0;
    mLabTimeDes->setActive(ofPhase);
    mLabSignTime->object().setActive(!ofPhase);
    countdown_ = Handle(ofPhase ? mLabTime.get() : mLabSignTime.get());
    des = ofPhase ? GameUtils::Fact(LanguageManager::GetLanguage(countdown->caption)) : "";
    wait_time = countdown->end;
}

bool StrongholdWindow::showCountdown() {
    return wait_time <= 1 || ShowCountdown(countdown_, wait_time - GameTime::CurrentTime(), des);
}

void StrongholdWindow::OnUpdate() {
    constexpr float inCombat = 60, untilTheNextPhase = 10;  // seconds between queries
    load_time += engine::clock().deltaTime();
    if (!Session::isUpdateFrame) return;
    const bool isOver = !showCountdown();
    if (!isOver && !StrongholdWar().CanCombat()) return;
    if (load_time < (isOver ? untilTheNextPhase : inCombat)) return;
    load_time = 0;
    StrongholdWar().QueryStronghold();
}

Vec3 StrongholdWindow::GetTowerTrans(int config) const {
    for (const auto& cell : mTowerList)
        if (cell->Config() == config) return cell->object().localPosition();
    return Vec3(0);
}

// ---- taps

void StrongholdWindow::OnClickTower(int config) {
    using Tip = StrongholdTipWindow::Type;
    constexpr int notNow = 3254;
    const StrongholdManager& war = StrongholdWar();
    const StrongholdTowerInfo* tower = war.field.GetTower(config);
    if (!tower || mReport->isReport()) return;
    UIManager& windows = *UIManager::Instance();
    if (war.IsEnemyTower(*tower)) {
        if (!war.CanCombat()) return GameNotice::ShowNotcie(notNow);
        const auto explain = [&](Tip tip) { windows.OpenWindowByParam<StrongholdTipWindow>({config, tip}); };
        if (!war.field.CanAttackTower(config, false))
            return explain(tower->IsProtected()                     ? Tip::isProtected
                           : war.field.CanAttackTower(config, true) ? Tip::ownAreProtected
                                                                    : Tip::notLinked);
        if (tower->msg.formation_count < 1) return explain(Tip::undefended);
    }
    windows.OpenWindowByParam<StrongholdTowerWindow>({config});
}

void StrongholdWindow::OnClickDefence() {
    GameUtils::PlaySound("click");
    if (StrongholdArrayWindow::CheckMayEdit()) UIManager::Instance()->OpenWindow<StrongholdArrayWindow>(true);
}

void StrongholdWindow::OnClickSign() {
    constexpr int notYourPost = 3128, signedUpAlready = 3247;
    GameUtils::PlaySound("click");
    if (StrongholdWar().IsSign) return GameNotice::ShowNotcie(signedUpAlready);
    if (!StrongholdManager::HasTheRight()) return GameNotice::ShowNotcie(notYourPost);
    UIManager::Instance()->OpenWindow<StrongholdConfirmWindow>();
}

void StrongholdWindow::OnClickMember() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindow<StrongholdMemberWindow>();
}

void StrongholdWindow::OnClickStrongholdShop() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindowByParam<KingdomMarketWindow>({KingdomMarketWindow::Page::stronghold}, true);
}

void StrongholdWindow::ClickChat() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindowByParam<WorldChatWindow>({ChatType::stronghold});
}

void StrongholdWindow::OnClickTip() { ShowHelp(45080, 45081); }

void StrongholdWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    TeamManager::Instance->ChangeStage(StageType::TownStage);
}

}  // namespace game
