/*
 * Answers whether a tutorial step may begin or end, from the open windows, the active widgets, the
 * player's team and the mercenary run's team. IsConditionReady reads a condition row, tests its
 * window or widget first and then passes the row's further test to ExConticion, which picks a
 * helper by type. Nothing is stored here: a call looks at the present state, so it can be repeated
 * on every update.
 */
#include "tutorial/tutoria_condition_helper.h"

#include "campaign/levels/adventure_manager.h"
#include "doors/mercenary.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "player/team_manager.h"
#include "schema/tables/lineup_rows.wire.h"
#include "schema/tables/tutorial_rows.wire.h"
#include "tutorial/paths.h"
#include "ui/notice/pop_queue.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"
#include "wire/number.h"

namespace game::TutoriaConditionHelper {

namespace {

MyWindow* visibleWindow(std::string_view name) {
    const UIManager* windows = UIManager::TryGetInstance();
    MyWindow* window = windows ? windows->FindWindow(name) : nullptr;
    return window && window->HasOpen() && window->openState == GuiOpenState::Opened ? window : nullptr;
}

bool runHasPlaced(const std::string& cells, int config) {
    const TeamInfo* run = Door::MercenaryTeam();
    const auto wanted = NumbersOf(cells);
    // An empty list has to fail here, as all_of would accept it.
    if (!run || !wanted || wanted->empty()) return false;
    const std::map<int, PartnerPtr> placed = run->GeFormationTab();
    return std::ranges::all_of(*wanted, [&](int cell) {
        // A config of 0 or less accepts whichever hero stands in the cell. The contains test must
        // come first, as at throws for a cell without one.
        return placed.contains(cell) && (config <= 0 || placed.at(cell)->ConfigID() == config);
    });
}

PartnerPtr heroOfRun(const std::string& config) {
    const TeamInfo* run = Door::MercenaryTeam();
    const auto id = wire::readNumber<int>(config);
    return run && id ? run->GetPartnerByConfigID(*id) : nullptr;
}

bool runReachesLineup() {
    constexpr int careersBelow = 20;
    const TeamInfo* run = Door::MercenaryTeam();
    return run && std::ranges::any_of(TeamInfo::GetAllLineups(run->GetCombatPartners()), [](const IntPair& counted) {
               // Each pair holds a lineup's id and the count reached for it; ids from 20 up are
               // passed over.
               const auto* lineup = counted.first < careersBelow ? row<LineupData>(counted.first) : nullptr;
               // One need met is enough, so the smallest decides: with needs of 2 and 4, a count
               // of 2 passes.
               return lineup &&
                      std::ranges::any_of(lineup->protectNeedCount, [&](int need) { return counted.second >= need; });
           });
}

bool noticeShowsOrWaits() {
    return GameNotice::NextPopShow() || UIManager::Instance()->NoticeWindowOpen() ||
           AdventureManager::Instance->goldGroup;
}

}  // namespace

bool WindowVisible(std::string_view window) { return visibleWindow(window) != nullptr; }

bool IsUIVisible(std::string_view name, std::string_view pathBelow) {
    MyWindow* window = visibleWindow(name);
    const engine::Object* widget = window ? GameUtils::FindChildTrans(&window->object(), pathBelow) : nullptr;
    // An active widget below an inactive parent counts as hidden.
    return widget && widget->activeInHierarchy();
}

bool IsConditionReady(int id) {
    const auto* condition = row<TutorialConditionData>(id);
    if (!condition) return false;
    // An item path is tested inside openWindow. Without one the window alone decides, and a row
    // that names neither counts as shown.
    const bool shown = condition->openItemPath.empty()
                           ? condition->openWindow.empty() || WindowVisible(condition->openWindow)
                           : IsUIVisible(condition->openWindow, condition->openItemPath);
    return shown && ExConticion(ExContitionType(condition->exCondition), condition->exCoditionParam,
                                condition->exCoditionParamT);
}

bool ExConticion(ExContitionType type, const std::string& text, int number) {
    const TeamManager* team = TeamManager::Instance;
    switch (type) {
        case ExContitionType::FormationSet: return runHasPlaced(text, number);
        case ExContitionType::ChangeNameEnd: return team && team->name != "0";
        case ExContitionType::MercenaryLevel:
            // Text that is no number becomes INT_MAX, so the test fails instead of passing at
            // once.
            return team && team->MercenaryLevel() >= wire::readNumber<int>(text).value_or(INT_MAX);
        case ExContitionType::MercenaryPartnerContract: {
            const PartnerPtr hero = heroOfRun(text);
            // heroOfRun gives a hero only if there is a run's team, so the team can be asked here.
            // The count must be 2 or more.
            return hero && Door::MercenaryTeam()->GetItemCountByConfigID(hero->Contract()) > 1;
        }
        case ExContitionType::NoticeWindow: return noticeShowsOrWaits();
        case ExContitionType::GroupEnd: return false;
        case ExContitionType::MercenaryPartner: return heroOfRun(text) != nullptr;
        case ExContitionType::MercenaryLineup: return runReachesLineup();
        // None, DialogEnd and values without a case add no test, so the window or widget alone
        // decides.
        default: return true;
    }
}

}  // namespace game::TutoriaConditionHelper
