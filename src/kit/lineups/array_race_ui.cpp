/*
 * Shows a lineup with its number and opens the window that explains it. The setters first look up
 * the row and the count through showLineup, then write the number in their own style. What they
 * leave in info, mLineupData, IsPm and TargetLv decides later, on a tap or a hold, which
 * explanation openTip gives.
 */
#include "kit/lineups/array_race_ui.h"

#include "content/language_manager.h"
#include "core/logging.h"
#include "engine/ui/input.h"
#include "kit/lineups/races_window.h"
#include "model/formation/lineup_counts.h"
#include "model/formation/lineup_info.h"
#include "model/rows.h"
#include "schema/tables/lineup_rows.wire.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ArrayRaceUI)

bool ArrayRaceUI::showLineup(int id, int count) {
    // The count is stored even if the id has no row. mLineupData is then null, and the callers
    // stop before they read it.
    nowcount = count;
    mLineupData = row<LineupData>(id);
    if (!mLineupData) return false;
    mSprIcon->setSprite(mLineupData->icon);
    if (mLabName) mLabName->setText(LanguageManager::GetLanguage(mLineupData->nameLid));
    return true;
}

void ArrayRaceUI::showCount(bool showNext, bool mohunze) {
    const bool only = mLineupData->only == 1;
    // A lineup for exactly one hero is reached at 1 and at no other count; others take the highest
    // threshold from ReachedThreshold. Here 0 means not reached.
    const int reached = only ? nowcount == 1 : LineupCounts::ReachedThreshold(*mLineupData, nowcount);
    // With showNext, a lone lineup without heroes is merely open, so only 2 or more mark it.
    // Without showNext, 0 marks it as well.
    const bool unusable = only && (showNext ? nowcount > 1 : nowcount != 1);
    mTrUnable->setActive(unusable && !(mohunze && mLineupData->id == LineupCounts::emo));
    // Green once something is reached. Three heroes with threshold 2 reached read "3/2" with a
    // green 2, or just a green 3 without showNext.
    const auto lit = [reached](int number) {
        return reached ? engine::join("[00ff00]", number, "[-]") : std::to_string(number);
    };
    if (!showNext)
        mLabValue->setText(lit(nowcount));
    else if (!only || nowcount > 0)
        mLabValue->setText(engine::join(nowcount, "/", lit(reached)));
}

void ArrayRaceUI::SetNewLineup(int id, int nowCount, bool showNext, bool isPm, bool mohunze, int targetLv) {
    IsPm = isPm;
    TargetLv = isPm ? targetLv : 0;
    // Drops the player's lineup of an earlier use, which openTip would otherwise prefer to the new
    // row.
    info = nullptr;
    if (showLineup(id, nowCount)) showCount(showNext, mohunze);
}

void ArrayRaceUI::SetNewPlayerLineup(const LineupPtr& lineup, int nowCount, bool showNext, bool mohunze) {
    if (!lineup) return;
    SetNewLineup(lineup->ConfigID(), nowCount, showNext, false, mohunze);
    // Has to follow SetNewLineup, which clears info.
    info = lineup;
}

void ArrayRaceUI::SetRecommendLineup(int id, int nowCount) {
    IsPm = false;
    if (!showLineup(id, nowCount)) return;
    // Writes the threshold instead of the count. A lone lineup gives 1 for one hero and 0 for
    // more.
    if (mLineupData->only != 1)
        mLabValue->setText(LineupCounts::ReachedThreshold(*mLineupData, nowCount));
    else if (nowCount > 0)
        mLabValue->setText(int(nowCount == 1));
}

void ArrayRaceUI::SetNull() {
    mLineupData = nullptr;
    nowcount = 0;
    object().setActive(false);
}

void ArrayRaceUI::CopyFrom(const engine::Component& raw) {
    const auto* original = dynamic_cast<const ArrayRaceUI*>(&raw);
    if (!original) return Debuger::LogError("raw obj not ArrayRaceUI");
    // Takes over the row and the count only; the sprite and labels are not drawn again here.
    mLineupData = original->mLineupData;
    nowcount = original->nowcount;
}

RacesWindow* ArrayRaceUI::openTip() {
    // With neither a player's lineup nor a row there is nothing to explain, and callers get null.
    // A player's lineup goes before the plain row.
    RacesWindow* tip = info || mLineupData ? UIManager::Instance()->OpenWindow<RacesWindow>() : nullptr;
    if (tip && info) tip->ShowPlayerRace(info, nowcount);
    if (tip && !info) tip->ShowRace(*mLineupData, nowcount, IsPm, TargetLv);
    return tip;
}

void ArrayRaceUI::OnClickItem() {
    GameUtils::PlaySound("click");
    // Only a tap turns on mTrBk; the tip of a held finger leaves it as it is.
    if (RacesWindow* tip = openTip()) tip->mTrBk->setActive(true);
}

void ArrayRaceUI::OnPressItem(bool down) {
    if (!down) return OnReleaseItem();
    engine::ui::holdIsNoClick();
    openTip();
}

void ArrayRaceUI::OnReleaseItem() { RacesWindow::Release(); }

}  // namespace game
