#include "modes/arena/hub/sports_combat_page.h"

#include "content/language_manager.h"
#include "content/time_texts.h"
#include "core/game_time.h"
#include "core/session.h"
#include "doors/arena.h"
#include "doors/legend.h"
#include "doors/vortal.h"
#include "modes/arena/arena_manager.h"
#include "modes/arena/peak/peak_manager.h"
#include "modes/arena/peak/peak_window.h"
#include "player/city_event.h"
#include "player/fun_manager.h"
#include "player/team_manager.h"
#include "ui/await_answer.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(SportsBtnUI)
DEFINE_VIEW(SportsCombatPage)

namespace {

// The feature whose level its banner names while it is locked.
std::optional<FunType> lockOf(SportsType mode) {
    const FunType feature = mode == SportsType::VortalWar     ? FunType::vortalwar
                            : mode == SportsType::Competition ? FunType::challenge
                            : mode == SportsType::Legend      ? FunType::legend
                                                              : FunType::none;
    if (feature == FunType::none || FunManager::IsOpen(feature)) return {};
    return feature;
}

std::int64_t openingOf(SportsType mode) {
    const ArenaManager& arena = *ArenaManager::Instance;
    switch (mode) {
        case SportsType::VortalWar: return arena.vortalwar_time;
        case SportsType::Peak: return arena.peak_time;
        case SportsType::Legend: return arena.legend_time;
        default: return 0;
    }
}

bool hasNews(SportsType mode) {
    const TeamManager& team = *TeamManager::Instance;
    if (mode == SportsType::Legend) return team.GetDotShow(CityEventType::LegendContest) && !lockOf(mode);
    return mode == SportsType::Arena && FunManager::IsOpen(FunType::arena) &&
           (team.GetDotShow(CityEventType::ArenaCombat) || team.GetDotShow(CityEventType::ArenaHistory));
}

void enter(SportsType mode) {
    constexpr int opensAtLevel = 86, peakClosed = 1022, legendClosed = 3239;
    ArenaManager& arena = *ArenaManager::Instance;
    // The Vortal war tells of its lock itself.
    if (const auto lock = lockOf(mode); lock && mode != SportsType::VortalWar)
        return GameNotice::ShowNotcie(opensAtLevel, FunManager::GetOpenLevel(*lock));
    const bool early = GameTime::CurrentTime() < openingOf(mode);
    switch (mode) {
        case SportsType::Arena: return arena.OpenArena(ArenaPageType::ArenaCombat);
        case SportsType::VortalWar: return Door::OpenVortalWar();
        case SportsType::Competition:
            AwaitAnswer(arena.actionQueryCompetition, Door::EnterCompetition);
            return arena.QueryCompetition();
        case SportsType::Peak:
            if (!early) return Door::OpenPeak();
            if (!arena.peak_flag) return GameNotice::ShowNotcie(peakClosed);
            PeakWindow::Await(PeakPageType::PeakMatch);
            return PeakManager::Instance->QueryRank();
        case SportsType::Legend: return early ? GameNotice::ShowNotcie(legendClosed) : Door::OpenLegendContest();
    }
}

}  // namespace

// ---- SportsBtnUI

void SportsBtnUI::OnShow(const SportsType& mode) {
    constexpr int unlocksAt = 252, open = 410527;
    mSprIcon->setSprite(engine::join("jjc-rk", int(mode)));
    mLabName->setText(SportsName(mode, ArenaManager::Instance->legend_time >= 1));
    mTrDot->setActive(hasNews(mode));
    const std::optional<FunType> lock = lockOf(mode);
    cd = lock ? 0 : openingOf(mode);
    if (lock)
        showHint(LanguageManager::GetLanguage(unlocksAt, FunManager::GetOpenLevel(*lock)));
    else if (mode == SportsType::Competition)
        showHint(LanguageManager::GetLanguage(open));
    else
        showCountdown();
}

void SportsBtnUI::showCountdown() {
    constexpr int opensIn = 410526;
    const std::int64_t now = GameTime::CurrentTime();
    if (cd <= now) cd = 0;
    showHint(cd ? LanguageManager::GetLanguage(opensIn, GameUtils::GetShopTime(cd - now)) : "");
}

void SportsBtnUI::showHint(const std::string& text) {
    constexpr int narrowest = 88, margins = 63;
    mLabLevel->object().setActive(!text.empty());
    mLabLevel->setText(text);
    mSprLevelBk->setSize(std::max(narrowest, mLabLevel->width() + margins), mSprLevelBk->height());
}

void SportsBtnUI::onUpdate() {
    PlaceY(mTrLabel, (1 - mSprIcon->object().localScale().y) * 200 - 165);  // follows the banner's lower edge
    if (cd && Session::isUpdateFrame) showCountdown();
}

void SportsBtnUI::OnClickBtn() {
    GameUtils::PlaySound("click");
    OnClickItem();
}

// ---- SportsCombatPage

void SportsCombatPage::OnInitPage() {
    using enum SportsType;
    mScroll->OnCenterCallBack = [this](UIScrollAnimationUI& button) { OnRefreshCenter(button); };
    mScroll->OnClickCenterObj = [](UIScrollAnimationUI& button) { enter(*button.Data().as<SportsType>()); };
    mScroll->OnRefresh(std::array{Peak, Competition, Arena, Legend, VortalWar});
}

void SportsCombatPage::OnRegisterEvent() {
    whileOpen += ArenaManager::Instance->actionQueryArenaTime.add([this] { mScroll->OnRefresh(); });
    whileOpen += TeamManager::Instance->actionRedDot.add([this] { mScroll->OnRefresh(); });
    whileOpen += TeamManager::Instance->actionTeamPropertyChange.add([this](AttributeName name, int, int) {
        if (name == AttributeName::level) mScroll->OnRefresh();
    });
}

void SportsCombatPage::OnOpenPage() {
    mScroll->OnRefresh();
    if (IsRecovery()) mScroll->JumpToCenter(centered_);
    if (const auto* middle = mScroll->centered()) centered_ = middle->CurIndex();  // also that of his last visit
    ArenaManager::Instance->QueryArenaTime();
}

void SportsCombatPage::OnRefreshCenter(UIScrollAnimationUI& button) {
    ui::setParent(mTrFlag, &button.object());
    mTrFlag->setLocalPosition({0, 201, 0});
    centered_ = button.CurIndex();
    if (callback) callback(*button.Data().as<SportsType>());
}

}  // namespace game
