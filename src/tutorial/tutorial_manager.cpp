/*
 * Moves each tutorial group from step to step and decides which nodes take taps meanwhile. The
 * server's guide text fills mCurrTutorialSave once; after that OnUpdate looks at the current steps
 * and begins those whose conditions hold, as a row in the overlay or as a machine in fsmTab. Ended
 * steps come to SaveTutorialEnd, which sets the next one and has the list store send the change.
 * The lock is static: SetTutorialUIAllow fills it, and IsAllowUI, which Init sets as the touch
 * filter, reads it.
 */
#include "tutorial/tutorial_manager.h"

#include "campaign/levels/adventure_manager.h"
#include "doors/mercenary.h"
#include "doors/tutorial.h"
#include "engine/base/log.h"
#include "engine/ui/touch.h"
#include "kit/currency/currency_window.h"
#include "model/rows.h"
#include "player/partner_returns.h"
#include "player/team_manager.h"
#include "schema/tables/tutorial_rows.wire.h"
#include "tutorial/tutoria_condition_helper.h"
#include "tutorial/tutorial_window.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

const GameDataEntry<TutorialManager> tutorialManagerEntry{"TutorialManager"};

constexpr int openingStep = 1;
constexpr int laterGroups[] = {103, 150, 270, 290, 300, 320, 330, 340};  // the steps they begin with
constexpr int skipRows = 1000;                                           // and the group
constexpr int lastOfGroup1 = 30, lastOfGroup2 = 126, lastOfGroup3 = 153;

// Group and step, in the order in which the groups first appear.
std::vector<std::pair<int, int>> stepsByGroup(const std::vector<int>& steps) {
    std::vector<std::pair<int, int>> groups;
    for (const int id : steps) {
        const auto* step = row<TutorialData>(id);
        if (!step) {
            engine::error("not find tutorial save id:", id);
            continue;
        }
        // A later step of a known group replaces the earlier one but keeps the group's place.
        const auto known = std::ranges::find(groups, step->group, &std::pair<int, int>::first);
        (known == groups.end() ? groups.emplace_back() : *known) = {step->group, id};
    }
    return groups;
}

// The window that a path leads into; empty: none that is there.
std::string windowOf(std::string_view path) {
    constexpr std::string_view root = "UIRoot(Clone)/", mark = "(Clone)";
    if (!path.starts_with(root)) return {};
    // "UIRoot(Clone)/Shop(Clone)/Buy" gives "Shop". Without a second mark the count runs past the
    // end, and substr takes the whole rest.
    std::string name(path.substr(root.size(), path.find(mark, root.size()) - root.size()));
    return UIManager::Instance()->FindWindow(name) ? name : "";
}

// What comes to lie over the windows that the lock leads into, or takes their place, has to react: nobody could close
// it, and the guide would wait for ever.
bool liesOver(const std::vector<std::string>& windows, const MyWindow* window) {
    if (!window || window->className() == CurrencyWindow::kind) return false;
    if (std::ranges::count(windows, window->className())) return false;
    return std::ranges::any_of(windows, [window](const std::string& name) {
        const MyWindow* below = UIManager::Instance()->FindWindow(name);
        return !below || !below->HasOpen() || below->depth() < window->depth();
    });
}

}  // namespace

TutorialManager::~TutorialManager() {
    if (Instance != this) return;
    Instance = nullptr;
    // The lock is static and would outlast the manager, with no step left to lift it.
    AllowUISet.clear();
}

void TutorialManager::Init() {
    Instance = this;
    engine::ui::touchEvents().filter = IsAllowUI;
    // TeamManager::Instance must be set by now. The initial text sets the progress up; later ones
    // are taken as answers to a sent list.
    guide_ = TeamManager::Instance->actionGuide.add([this](const std::string& guide, bool initial) {
        initial ? InitUserSave(guide) : tutorialListStore.AckTutorialList(guide);
    });
}

void TutorialManager::Clear() {
    bUserInit = false;
    guide_.end();
    tutorialListStore.Clear();
    mCurrTutorialSave.clear();
    // The controllers don't end their machines when destroyed, and the machines' objects survive
    // scene changes, so each is ended before the table is cleared.
    for (auto& [step, machine] : fsmTab) machine.EndFsm();
    fsmTab.clear();
    // This follows the machines' exits, so that a lock set by one of them doesn't stay.
    ClearUIAllow();
}

// ---- progress

void TutorialManager::InitUserSave(const std::string& guide) {
    if (std::exchange(bUserInit, true)) return;
    tutorialListStore.InitLocalList(guide);
    std::vector<int> steps = tutorialListStore.GetLocalTutorialList();
    bool changed = steps.empty();
    if (changed) steps.push_back(openingStep);
    for (const int step : steps) {
        TryAddTutorial(step);
        // The list isn't empty, so the lock is on and holds taps back until it is replaced or
        // lifted.
        if (step == openingStep) SetTutorialUIAllow({"xxxx"});  // no path begins like this
    }
    // The |= calls TryAddTutorial for each group even once changed is true; || would skip the
    // groups after the first one added.
    for (const int step : laterGroups) changed |= TryAddTutorial(step);
    if (changed) sendList();
}

bool TutorialManager::TryAddTutorial(int id) {
    const auto* step = row<TutorialData>(id);
    // Refused without a row, and where the group already stands at this step or beyond it.
    if (!step || standsBetween(step->group, id, INT_MAX)) return false;
    mCurrTutorialSave[step->group] = id;
    return true;
}

bool TutorialManager::standsBetween(int group, int first, int last) const {
    const auto current = mCurrTutorialSave.find(group);
    return current != mCurrTutorialSave.end() && current->second >= first && current->second <= last;
}

bool TutorialManager::IsTutorialEnd(int id) const {
    const auto* step = row<TutorialData>(id);
    if (!step) engine::error("未读到引导配置 id：", id);
    // The group must stand beyond the step: at 103, step 102 of the same group has ended and 103
    // hasn't.
    return step && standsBetween(step->group, id + 1, INT_MAX);
}

void TutorialManager::SaveTutorialEnd(int id) {
    const auto* ended = row<TutorialData>(id);
    if (!ended) return engine::error("not find tutorial id:", id);
    const auto* next = row<TutorialData>(ended->nextID);
    // A nextID without a row is kept under the ended step's group: nothing begins for it, but the
    // group's lower steps count as ended. Unlike TryAddTutorial, this replaces whatever step stood
    // there.
    if (ended->nextID != 0) mCurrTutorialSave[(next ? next : ended)->group] = ended->nextID;
    // Must follow the line above. Ending 5 with nextID 6 in the same group leaves 6 there, so the
    // group goes on. If nextID is 0 or belongs to another group, a group that stood at 5 still
    // does and is erased.
    const bool groupEnds = standsBetween(ended->group, id, id);
    if (groupEnds) mCurrTutorialSave.erase(ended->group);
    if (groupEnds || ended->nextID != 0) sendList();
}

void TutorialManager::sendList() {
    std::vector<int> steps;
    for (const auto& [group, step] : mCurrTutorialSave) steps.push_back(step);
    tutorialListStore.SendTutorialList(std::move(steps));
}

int TutorialManager::CompareList(const std::vector<int>& first, const std::vector<int>& second) {
    const auto own = stepsByGroup(first), other = stepsByGroup(second);
    const auto stepIn = [](const auto& groups, int group) {
        const auto found = std::ranges::find(groups, group, &std::pair<int, int>::first);
        return found == groups.end() ? std::nullopt : std::optional(found->second);
    };
    // The list with more groups is walked, so that a group missing on the other side is met.
    // nullopt is less than any number, so the side that has the group is ahead. The first
    // difference decides.
    for (const auto& [group, step] : own.size() > other.size() ? own : other)
        if (stepIn(own, group) != stepIn(other, group)) return stepIn(own, group) < stepIn(other, group) ? -1 : 1;
    return 0;
}

void TutorialManager::RewardPartner() const {
    constexpr int fromStep = 101, untilStep = 103, hero = 101, story = 31;
    if (IsTutorialEnd(fromStep) && !IsTutorialEnd(untilStep) && !TeamManager::Instance->GetPartnerByConfigID(hero))
        AdventureManager::Instance->SendAdventureStory(story);
}

// ---- beginning and skipping

void TutorialManager::OnUpdate() {
    tutorialListStore.Tick();
    // While the overlay shows one step, no other begins.
    if (TutoriaConditionHelper::WindowVisible(TutorialWindow::kind)) return;
    // The steps are copied because CheckAndBegin can reach SaveTutorialEnd, which changes
    // mCurrTutorialSave.
    ticking_.clear();
    for (const auto& [group, step] : mCurrTutorialSave) ticking_.push_back(step);
    for (const int step : ticking_)
        if (!fsmTab.contains(step)) CheckAndBegin(step);
}

void TutorialManager::CheckAndBegin(int id) {
    using TutoriaConditionHelper::IsConditionReady;
    const auto* step = row<TutorialData>(id);
    // The forbidding condition wins when both hold; 0 means no condition in either column.
    if (!step || (step->forbidContition != 0 && IsConditionReady(step->forbidContition))) return;
    if (step->condition != 0 && !IsConditionReady(step->condition)) return;
    // Such a step shows nothing and ends at once. Its successor is looked at on a later update, as
    // ticking_ is already filled.
    if (FinishType(step->finishType) == FinishType::Next)
        SaveTutorialEnd(id);
    else if (step->fsmName.empty())
        UIManager::Instance()->OpenWindowByParam<TutorialWindow>(step);
    else
        fsmTab.try_emplace(id, *step).first->second.Begin();
}

const TutorialData* TutorialManager::GetGuideData(const engine::Object& machine) const {
    // An ended controller has given up its handle, so its machine finds no step here.
    for (const auto& [step, controller] : fsmTab)
        if (controller.CheckBeginFsm(machine)) return &controller.Data();
    return nullptr;
}

void TutorialManager::FinishGuide(const engine::Object& machine) {
    const TutorialData* step = GetGuideData(machine);
    if (!step) return;
    // The exits run before the next step is set. The pointer leads to the row and not into the
    // controller, so it can still be read afterwards.
    fsmTab.at(step->id).EndFsm();
    SaveTutorialEnd(step->id);
}

void TutorialManager::endMachinesOf(int group) {
    for (auto& [step, controller] : fsmTab)
        if (controller.Data().group == group) controller.EndFsm();
}

void TutorialManager::skipFirstGroup() {
    // SkipGuide may have ended them already; EndFsm then does nothing.
    endMachinesOf(1);
    SaveTutorialEnd(lastOfGroup1);
    Door::LimitMercenaryShop({});
}

void TutorialManager::SkipGuide(const TutorialData* machineStep) {
    // With a machine's step, its group is skipped. Without one, it is the first of groups 1, 2 and
    // 3 that stands within its range.
    if (machineStep) {
        const int group = machineStep->group;
        endMachinesOf(group);
        // For group 2 this is row 1002, whose lastId is the step to save as ended.
        if (const auto* skip = row<TutorialData>(skipRows + group); skip && skip->lastId > 0)
            SaveTutorialEnd(skip->lastId);
        if (group == 1) skipFirstGroup();
        if (group == 2 || group == 11) TeamManager::Instance->returns->partner_sort_config = 0;
    } else if (standsBetween(1, INT_MIN, lastOfGroup1 - 1)) {
        skipFirstGroup();
    } else if (standsBetween(2, 120, 1001)) {
        endMachinesOf(2);
        SaveTutorialEnd(lastOfGroup2);
    } else if (standsBetween(3, INT_MIN, lastOfGroup3 - 1)) {
        endMachinesOf(3);
        SaveTutorialEnd(lastOfGroup3);
    }
}

// ---- the lock

void TutorialManager::SetTutorialUIAllow(std::vector<std::string> paths) {
    allowedWindows_.clear();
    for (const std::string& path : paths)
        if (std::string window = windowOf(path); !window.empty()) allowedWindows_.push_back(std::move(window));
    // Moved only after the windows have been worked out from the paths. A window that appears
    // later isn't counted until the next call.
    AllowUISet = std::move(paths);
    // Signalled on every call, even if the lock was already in that state.
    actionUIAllow(IsUIAllowModel());
}

bool TutorialManager::IsAllowUI(const engine::Object& node) {
    const auto* window = node.getInParents<MyWindow>();
    if (!IsUIAllowModel() || node.getInParents<NoticeWnd>() || (window && window->popShowDone)) return true;
    // A matching start is enough, so allowing a node allows what lies below it, and a path ending
    // in "Item1" also lets "Item10" through.
    const auto begins = [path = node.path()](std::string_view start) { return path.starts_with(start); };
    return begins("UIRoot(Clone)/ConfirmWindow(Clone)") || begins("UIRoot(Clone)/TutorialWindow(Clone)") ||
           std::ranges::any_of(AllowUISet, begins) || liesOver(allowedWindows_, window);
}

// ---- doors

bool Door::IsTutorialEnd(int step) {
    // Without a manager, every step counts as not ended.
    return TutorialManager::Instance && TutorialManager::Instance->IsTutorialEnd(step);
}

void Door::TryAddTutorial(int step) {
    if (TutorialManager::Instance) TutorialManager::Instance->TryAddTutorial(step);
}

void Door::RewardTutorialPartner() {
    if (TutorialManager::Instance) TutorialManager::Instance->RewardPartner();
}

bool Door::IsUIAllowModel() { return TutorialManager::IsUIAllowModel(); }
bool Door::IsAllowUI(engine::Object& node) { return TutorialManager::IsAllowUI(node); }

engine::Subscription Door::OnUIAllow(std::function<void(bool)> then) {
    return TutorialManager::actionUIAllow.add(std::move(then));
}

}  // namespace game
