// The base of the formation windows that modes have for themselves: a hero list with its filters, the grid, the
// lineups, tabs for several teams, and the drawer of saved formations. It edits `teams`; the heir loads and saves them.
//     class MyArrayWindow : public ModeArrayWindow {
//         void Load() override { teams.SetTeam(1, stored); SetCaptions(title, 52); }
//         void Confirm() override { if (!RefusesEmpty()) save(Working()); }
//     };
// Its layout is {"like": "ModeArrayWindow"}; "without" takes away what a mode doesn't offer: mTrFormationUse (the
// drawer), trSetIndex (the second button), mTrArrayTip, mTrTabs. Walks tap "ok", "second", "adopt", "close",
// "tabs/2" and drag from "heroes/1001".
#pragma once
#include "formation/window/array_cells.h"
#include "formation/window/hero_filter.h"
#include "kit/lineups/array_race_ui.h"
#include "kit/lineups/lineup_strip.h"
#include "ui/my_window.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

// The tab of one team.
struct TeamTab {
    std::string name;
    std::string note{};  // a short one in its corner
    bool marked = false;
    int team = 0;  // the window fills in these two
    bool edited = false;
};

class TeamTabUI : public ScrollCell<TeamTab> {
public:
    DECLARE_VIEW(TeamTabUI)
    UI(Sprite, mSprBk)
    UI(Label, mLabName)
    UI(Label, mLabNote)
    UI(Node, sprMark)
    UI_ON(OnClickItem)

    std::function<void(int team)> actionClickItem;
    void OnShow(const TeamTab& tab) override;
};

class ModeArrayWindow : public MyWindow {
public:
    using Self = ModeArrayWindow;
    UI(Node, mWdLeftTop)
    UI(Node, mWdRightBottom)
    UI(Node, mWdLeft)
    UI(Node, mWdRight)
    UI(TouchArea, boxBk)
    UI(Label, mLabWindowName)
    UI(Label, mLabName)
    UI(Sprite, sprTeam)  // beside the name; empty unless the heir sets it
    UI(Node, trOK)
    UI(Label, mLabBtn)
    UI(Node, trSetIndex)
    UI(Label, mLabSetIndex)
    UI_ON(OnClickOK)
    UI_ON(OnClickSetIndex)
    UI_ON(OnClickClose)

    UI(BetterScrollView, mScrollPartner, ui::cell<ArrayPartnerUI>())
    UI(Label, mLabNoPartner)
    UI_LIST(CareerRaceUI, mListCareerUI, {10})
    UI_ON(OnChooseRace)

    UI(FormationUICtrl, mFormationUI)
    UI(Label, mLabPartner)
    UI(Node, mTrArrayTip)
    UI(ArrayRaceUI, goRace)
    UI(Grid, gridRaces)
    UI(ScrollView, mScrollTeamRace)
    UI(Node, mTrEmo)
    UI(Node, mTrEffectPanel)
    UI_ON(OnClickArrayCountTip)

    UI(Node, mTrTabs)
    UI(BetterScrollView, mScrollFormation, ui::cell<TeamTabUI>())
    UI(Node, mTrFormationUse)
    UI(Node, mTrFormationList)
    UI(BetterScrollView, mScrollForUse, ui::cell<ArrayFormationSelectUI>())
    UI_ON(OnClickPreset)

private:
    Kept<FormationSet> teams_{this};

public:
    FormationSet& teams = *teams_;  // the working copy; teams count from 1
    int formationIndex = 1;         // the one on the grid; kept between openings
    const Positions& Working() const { return teams.Team(formationIndex); }

    void OnClickFormation(int team);
    void OnFormationFunc(std::int64_t partnerid, int pos);  // as a drop does
    void OnClickUseFormation(const FormationInfo& saved);

    Shape shape() const override { return Shape::FullScreen; }
    Node* LeftTopWidget() const override { return mWdLeftTop; }
    Node* RightBottomWidget() const override { return mWdRightBottom; }
    Node* LeftWidget() const override { return mWdLeft; }
    Node* RightWidget() const override { return mWdRight; }
    // An heir that overrides one of these calls it too.
    void OnInitWindow() override;
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;
    void OnOpenWindow() override;  // Reload(); but when it comes back the unsaved moves are still there

protected:
    // ---- what every heir says
    virtual void Load() = 0;     // fills `teams`, which is empty, and sets the captions
    virtual void Confirm() = 0;  // the main button; it closes the window itself

    // ---- the other buttons
    virtual void OnSecondButton() {}
    virtual void Leave() { Close(); }
    virtual void ShowSizeTip();
    virtual bool ShowsSizeTip() const;

    // ---- teams
    virtual int TeamCount() const { return 1; }  // one needs no tabs
    virtual TeamTab Tab(int team) const;         // its name is also the one above the grid
    virtual int Limit() const;                   // of the edited team
    virtual void OnTeamShown() {}                // after every change of the grid

    // ---- heroes
    virtual std::vector<PartnerPtr> Heroes() const;      // all that may be listed
    virtual PartnerPtr FindHero(std::int64_t id) const;  // none: he is left out of the teams
    // Heroes of the other teams last; then StrongerFirst.
    virtual bool Before(const PartnerInfo& a, const PartnerInfo& b) const;
    static bool StrongerFirst(const PartnerInfo& a, const PartnerInfo& b);  // level, stars, quality, config id
    virtual HeroLook Look(const PartnerInfo& hero) const;
    virtual void OnClickPartner(const PartnerPtr& hero);

    // ---- placing
    virtual int Refusal(const PartnerInfo&, int /*cell*/) const { return 0; }  // a notice id; cell -1: off the grid
    virtual bool ReplacesInFullTeam() const { return true; }  // else a newcomer is refused on a taken cell, too
    virtual bool MayAdopt(const PartnerInfo&) const { return true; }
    virtual bool AdoptsFromOtherTeams() const { return true; }  // else such heroes stay where they are
    virtual void ShowLineups(LineupStrip& strip, const std::vector<PartnerPtr>& heroes, bool effects);

    // ---- for the heir
    void Reload();    // drops the moves: Load(), Refresh()
    void OnStored();  // the server has told of the teams: they are loaded anew, unless the player has moved somebody
    void Refresh();   // everything, from `teams`
    void RefreshPartners();
    void RefreshFormation(bool effects = false);
    void SetCaptions(const std::string& title, int confirmText, int secondText = 0);  // 0: no second button
    bool RefusesEmpty() const;                                                        // says so, when nobody is placed
    bool HasMoves() const { return teams != *loaded_; }
    void OnSent() { loaded_ = teams; }  // behind a save with which the window stays: moves count anew
    HeroFilter filter;

private:
    int refusalOfDrop(std::int64_t hero, int cell) const;
    bool mayDrop(std::int64_t hero, int cell) const;  // else it says why not
    void move(std::int64_t hero, int cell);
    void dropMissingHeroes();
    void refreshTabs();
    void ShowScrollPage(bool show, bool atOnce = false);

    LineupStrip lineups_;
    Kept<std::optional<FormationSet>> loaded_{this};
    Kept<int> shownTeam_{this};
};

}  // namespace game
