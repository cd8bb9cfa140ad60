#include "formation/modes/mode_array_window.h"

#include "content/language_manager.h"
#include "doors/hero.h"
#include "formation/window/editor_parts.h"
#include "formation/window/formation_notices.h"
#include "model/hero/partner_info.h"
#include "player/team_manager.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(TeamTabUI)

void TeamTabUI::OnShow(const TeamTab& tab) {
    object().setName(std::to_string(tab.team));
    mSprBk->setSprite(tab.edited ? "mx-bz-an1" : "mx-bz-an2");
    mLabName->setText(tab.name);
    mLabNote->setText(tab.note);
    sprMark->setActive(tab.marked);
}

void TeamTabUI::OnClickItem() {
    GameUtils::PlaySound("page");
    if (actionClickItem) actionClickItem(Data().team);
}

// ---- the window's life

void ModeArrayWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::MaskWnd);
    mFormationUI->backdrop = boxBk;
    mFormationUI->findHero = [this](std::int64_t id) { return FindHero(id); };
    lineups_.Init({goRace, gridRaces, mScrollTeamRace, mTrEmo, mTrEffectPanel});
    filter.Init(mListCareerUI, [this] { RefreshPartners(); });
    InitHeroList(
        *mScrollPartner, [this](const PartnerInfo& hero) { return Look(hero); },
        [this](const PartnerPtr& hero) { OnClickPartner(hero); });
    if (mScrollFormation)
        mScrollFormation->WireCells<TeamTabUI>(
            [this](TeamTabUI& cell) { cell.actionClickItem = [this](int team) { OnClickFormation(team); }; });
    if (mScrollForUse) InitDrawer(*mScrollForUse, [this](const FormationInfo& saved) { OnClickUseFormation(saved); });
}

void ModeArrayWindow::OnRegisterEvent() {
    whileOpen += mFormationUI->OnFormationChange.add([this](std::int64_t hero, int cell) { move(hero, cell); });
    mFormationUI->mayDrop = [this](std::int64_t hero, int cell) { return mayDrop(hero, cell); };
}

void ModeArrayWindow::OnUnRegisterEvent() { mFormationUI->Hide(); }

void ModeArrayWindow::OnOpenWindow() {
    ShowScrollPage(false, true);
    if (!*loaded_) return Reload();
    const FormationSet moved = teams;
    Load();  // for the captions
    teams = moved;
    formationIndex = shownTeam_;
    Refresh();
}

void ModeArrayWindow::Reload() {
    teams = {};
    Load();
    dropMissingHeroes();
    loaded_ = teams;
    Refresh();
}

void ModeArrayWindow::OnStored() {
    if (!HasMoves()) Reload();
}

void ModeArrayWindow::Refresh() {
    formationIndex = std::clamp(formationIndex, 1, std::max(TeamCount(), 1));
    dropMissingHeroes();
    RefreshPartners();
    RefreshFormation();
}

// Such an entry would have no figure to drag away, and still take a place.
void ModeArrayWindow::dropMissingHeroes() {
    for (const auto& [team, positions] : std::map(teams.Teams()))
        for (const NFMsg::MsgFormationPos& one : positions)
            if (!FindHero(one.partnerid)) teams.Remove(team, one.partnerid);
}

// ---- buttons

void ModeArrayWindow::SetCaptions(const std::string& title, int confirmText, int secondText) {
    mLabWindowName->setText(title);
    mLabBtn->setText(LanguageManager::GetLanguage(confirmText));
    engine::ui::setActive(trSetIndex, secondText != 0);
    if (trSetIndex && secondText != 0) mLabSetIndex->setText(LanguageManager::GetLanguage(secondText));
}

void ModeArrayWindow::OnClickOK() {
    GameUtils::PlaySound("click");
    Confirm();
}

void ModeArrayWindow::OnClickSetIndex() {
    GameUtils::PlaySound("click");
    OnSecondButton();
}

void ModeArrayWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Leave();
}

void ModeArrayWindow::OnClickArrayCountTip() {
    GameUtils::PlaySound("click");
    ShowSizeTip();
}

void ModeArrayWindow::ShowSizeTip() { ShowFormationSizeTip(); }
bool ModeArrayWindow::ShowsSizeTip() const { return Limit() < FormationInfo::maxPartners; }

bool ModeArrayWindow::RefusesEmpty() const { return TellsOfEmpty(Working()); }

// ---- teams

TeamTab ModeArrayWindow::Tab(int team) const { return {LanguageManager::GetLanguage(283, team)}; }
int ModeArrayWindow::Limit() const { return TeamManager::Instance->MaxFormationCount(); }

void ModeArrayWindow::refreshTabs() {
    engine::ui::setActive(mTrTabs, TeamCount() > 1);
    if (!mScrollFormation) return;
    std::vector<TeamTab> tabs;
    for (int team = 1; team <= TeamCount(); ++team) {
        TeamTab& tab = tabs.emplace_back(Tab(team));
        tab.team = team;
        tab.edited = team == formationIndex;
    }
    mScrollFormation->ShowList(tabs, false);
}

void ModeArrayWindow::OnClickFormation(int team) {
    if (std::exchange(formationIndex, team) != team) Refresh();
}

// ---- heroes

std::vector<PartnerPtr> ModeArrayWindow::Heroes() const { return TeamManager::Instance->GetPartnerList(); }
PartnerPtr ModeArrayWindow::FindHero(std::int64_t id) const { return TeamManager::Instance->GetPartner(id); }

bool ModeArrayWindow::StrongerFirst(const PartnerInfo& a, const PartnerInfo& b) { return game::StrongerFirst(a, b); }

bool ModeArrayWindow::Before(const PartnerInfo& a, const PartnerInfo& b) const {
    const auto elsewhere = [this](const PartnerInfo& hero) {
        const int team = teams.TeamOf(hero.id);
        return team != 0 && team != formationIndex;
    };
    return elsewhere(a) != elsewhere(b) ? elsewhere(b) : StrongerFirst(a, b);
}

HeroLook ModeArrayWindow::Look(const PartnerInfo& hero) const {
    const int team = teams.TeamOf(hero.id);
    return {.placed = team == formationIndex, .team = team};
}

void ModeArrayWindow::OnClickPartner(const PartnerPtr& hero) { Door::OpenPartner(hero); }
void ModeArrayWindow::OnChooseRace() { filter.ChooseRaces(); }

void ModeArrayWindow::RefreshPartners() {
    std::vector<PartnerPtr> heroes = Heroes();
    std::ranges::stable_sort(heroes, [this](const PartnerPtr& a, const PartnerPtr& b) { return Before(*a, *b); });
    ShowHeroes(*mScrollPartner, mLabNoPartner->object(), filter, std::move(heroes));
}

// ---- the grid

void ModeArrayWindow::ShowLineups(LineupStrip& strip, const std::vector<PartnerPtr>& heroes, bool effects) {
    strip.Show(heroes, effects);
}

void ModeArrayWindow::RefreshFormation(bool effects) {
    shownTeam_ = formationIndex;
    const std::vector<PartnerPtr> placed = HeroesOn(Working(), [this](std::int64_t id) { return FindHero(id); });
    mFormationUI->Show(Working());
    mScrollPartner->RefreshCurrent(true);
    mLabName->setText(Tab(formationIndex).name);
    mLabPartner->setText(engine::join(placed.size(), "/", Limit()));
    engine::ui::setActive(mTrArrayTip, ShowsSizeTip());
    ShowLineups(lineups_, placed, effects);
    refreshTabs();
    OnTeamShown();
}

void ModeArrayWindow::OnFormationFunc(std::int64_t partnerid, int pos) {
    if (mayDrop(partnerid, pos)) move(partnerid, pos);
}

// Also when whoever would be replaced may not leave.
int ModeArrayWindow::refusalOfDrop(std::int64_t hero, int cell) const {
    const PartnerPtr coming = FindHero(hero), leaving = FindHero(teams.ReplacedBy(formationIndex, hero, cell));
    int notice = leaving ? Refusal(*leaving, FormationSet::offGrid) : 0;
    if (notice == 0 && coming) notice = Refusal(*coming, cell);
    if (notice != 0 || cell == FormationSet::offGrid) return notice;
    const int room = ReplacesInFullTeam() ? cell : FormationSet::offGrid;
    return IsFullFor(teams, formationIndex, hero, Limit(), room) ? teamIsFullNotice : 0;
}

bool ModeArrayWindow::mayDrop(std::int64_t hero, int cell) const {
    const int notice = refusalOfDrop(hero, cell);
    if (notice != 0) GameNotice::ShowNotcie(notice);
    return notice == 0;
}

void ModeArrayWindow::move(std::int64_t hero, int cell) {
    if (cell == FormationSet::offGrid)
        teams.Remove(formationIndex, hero);
    else
        teams.Place(formationIndex, hero, cell);
    RefreshFormation(true);
}

// ---- the drawer

void ModeArrayWindow::OnClickPreset() {
    GameUtils::PlaySound("page");
    ShowScrollPage(IsDrawerShut(*mTrFormationList));
}

void ModeArrayWindow::ShowScrollPage(bool show, bool atOnce) {
    if (mTrFormationList) ShowDrawer(mTrFormationList, *mScrollForUse, show, atOnce);
}

void ModeArrayWindow::OnClickUseFormation(const FormationInfo& saved) {
    constexpr int nobodyMayCome = 3222;
    Positions coming = Admitted(
        saved.mListPos, [this](std::int64_t id) { return FindHero(id); },
        [this](const PartnerInfo& hero) { return MayAdopt(hero); });
    if (coming.empty()) return GameNotice::ShowNotcie(nobodyMayCome);
    if (!AdoptsFromOtherTeams())
        std::erase_if(coming, [this](const NFMsg::MsgFormationPos& one) {
            const int team = teams.TeamOf(one.partnerid);
            return team != 0 && team != formationIndex;
        });
    teams.SetTeam(formationIndex, coming);
    RefreshFormation();
    ShowScrollPage(false);
}

}  // namespace game
