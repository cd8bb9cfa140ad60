/*
 * Announces a city event, then sends its icon to the column. OnOpenWindow fills the window, or
 * closes it if the kind has nothing to announce. After 30 seconds or a click, OnClose hides the
 * rest, finds a target and starts the flight, whose end closes the window. OnCloseWindow passes
 * the event to TeamManager, so it joins the others whether or not the icon flew.
 */
#include "city/events/event_window.h"

#include "city/events/event_kinds.h"
#include "city/events/event_ui.h"
#include "city/hud/main_window.h"
#include "content/language_manager.h"
#include "doors/trials.h"
#include "engine/base/clock.h"
#include "engine/scene/tween.h"
#include "player/team_manager.h"
#include "ui/notice/pop_queue.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(EventWindow)

namespace {

constexpr float ICON_MOVE_TIME = 1, announcementTime = 30;  // seconds
constexpr float entryHeight = 80;
constexpr int announcementText = 410053;

// Announced only in town, and only while the trials or the main window are open, the two places
// PlaceTarget can fly to.
bool mayAnnounce() {
    return GetCurStageType() == StageType::TownStage &&
           (Door::AreTrialsOpen() || UIManager::Instance()->IsOpen<MainWindow>());
}
const GameNotice::PopWindow<EventWindow> eventAnnouncement{PopShowType::EventAdd, mayAnnounce};

std::string announcedName(const CityEvent& event, const EventKind& kind) {
    const auto trial = event.type == CityEventType::Brave ? Door::FindTrialEntry(event.config) : std::nullopt;
    const std::string name = trial ? trial->name : LanguageManager::GetLanguage(kind.announcedAs);
    // An empty name stays empty instead of becoming a pair of colour tags.
    return name.empty() ? name : "[f7e397]" + name + "[-]";
}

}  // namespace

void EventWindow::OnOpenWindow() {
    // The timer, the flag and the icon's place are left changed by a former showing, so they start
    // afresh.
    sendTime = 0;
    flies_ = false;
    mTrIcon->setLocalPosition(mTrIconPos->localPosition());
    mTrOther->setActive(true);
    const EventKind* kind = mCityEvent ? EventKind::Of(mCityEvent->type) : nullptr;
    // Close rather than OnClose: with nothing shown, nothing needs to fly.
    if (!kind || !kind->title) return Close();
    ShowEventIcon(*mSprIcon, EventIcon::Of(*mCityEvent));
    mLabName->setText(LanguageManager::GetLanguage(kind->title));
    mLabDes->setText(LanguageManager::GetLanguage(announcementText, announcedName(*mCityEvent, *kind)));
}

void EventWindow::OnUpdate() {
    // Runs again on every update during the flight. The flag in OnClose keeps it from starting
    // twice.
    if (sendTime >= announcementTime) return OnClose();
    sendTime += engine::clock().deltaTime();
    // Rounding up makes 0.2 seconds show 29. The last step can pass 30, where the difference turns
    // negative, so it is held at 0.
    mLabTime->setText(engine::join("(", std::max(0, int(announcementTime - std::ceil(sendTime))), ")"));
}

void EventWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    OnClose();
}

void EventWindow::OnClose() {
    if (std::exchange(flies_, true)) return;
    mTrOther->setActive(false);
    if (!mCityEvent || !PlaceTarget()) return Close();
    // The size at the start is kept, so every step scales from the same shape and rounding doesn't
    // add up.
    const Vec2 size = mSprIcon->size();
    curves_.StartCurve(
        Ease::Type::QuadIn, size.x, float(EventIcon::Of(*mCityEvent).width), ICON_MOVE_TIME,
        [this, size](float width) { mSprIcon->setSize(int(width), int(width * size.y / std::max(1.0f, size.x))); });
    // Lasts as long as the change of width, so the icon arrives at its final size.
    engine::tween::move(*mTrIcon, mTrTarget->position(), ICON_MOVE_TIME).done([this] { Close(); });
}

// Needs mCityEvent, which OnClose has checked. The target is set in its parent's space, from a
// position in the world.
bool EventWindow::PlaceTarget() {
    const auto place = [this](Vec3 position, float lower) {
        const Vec3 local = mTrTarget->parent()->toLocal(position);
        mTrTarget->setLocalPosition({local.x, local.y - lower, 0});
        return true;
    };
    // A trial without a slot falls through to the column.
    if (mCityEvent->type == CityEventType::Brave)
        if (const auto slot = Door::NextTrialEventPos(mCityEvent->config)) return place(*slot, 0);
    const MainWindow* city = UIManager::Instance()->FindWindow<MainWindow>();
    if (!city || !city->HasOpen()) return false;
    Vec3 position;
    const bool belowAnother = city->GetNextEventPos(position);
    // The position is that of the last entry, so the new one goes 80 below it. In an empty column
    // it is the grid's own.
    return place(position, belowAnother ? entryHeight : 0);
}

void EventWindow::OnCloseWindow() {
    // The flight's callbacks use this window, so they are stopped before anything else. Emptying
    // mCityEvent as it is read hands the event over once.
    curves_.StopAll();
    engine::tween::kill(*mTrIcon);
    if (const auto event = std::exchange(mCityEvent, {})) TeamManager::Instance->NewCityEvent(*event);
}

}  // namespace game
