/*
 * Collects reminders while the game runs, hands them to the device and keeps them as text between
 * runs. InitLocalNotificstion has to come first: it reads the saved list, which AddNotificstion
 * and RemoveNotice then change. SetNotification schedules the result, saves it and leaves the list
 * in memory empty, so InitLocalNotificstion must read it back before further changes.
 */
#include "account/outside/notificstion_manager.h"

#include "account/device_date.h"
#include "account/outside/outside_services.h"
#include "account/reply.h"
#include "content/language_manager.h"
#include "content/loader_manager.h"
#include "engine/scene/world.h"
#include "schema/tables/client_rows.wire.h"

namespace game {

using namespace std::chrono;

namespace {

struct Reminders {
    std::vector<NotificstionInfo> mListSendNotic;  // in the order they were added
    bool isInitedNotification = false;
};
Reminders& reminders() { return engine::world().part<Reminders>(); }

constexpr const char* channelId = "chan_android_notify";
void registerChannel() {
    outside().notifications->registerChannel(
        {.id = channelId, .name = "Default Channel", .description = "Generic notifications"});
}

local_seconds now() { return floor<seconds>(DeviceDate::Now()); }

// From 8 to 22 o'clock.
local_seconds byDay(local_seconds time) {
    // 7:30 moves to 8:00 of the same day and 23:00 to 8:00 of the next; 22:00 sharp stays.
    const local_days day = floor<days>(time);
    if (time < day + 8h) return day + 8h;
    return time > day + 22h ? day + days(1) + 8h : time;
}

// The two signs that part the saved list.
std::string withoutSigns(std::string text) {
    // A comma or semicolon inside a title would shift the fields when the list is read back.
    std::erase_if(text, [](char c) { return c == ',' || c == ';'; });
    return text;
}

}  // namespace

std::string NotificstionManager::GetNoticTitle(NotificstionMsgType type) {
    return LanguageManager::GetLanguage(type == NotificstionMsgType::explore ? 410506 : 410507);
}
std::string NotificstionManager::GetNotcInfo(NotificstionMsgType type) {
    return LanguageManager::GetLanguage(type == NotificstionMsgType::explore ? 410495 : 410496);
}

bool NotificstionManager::AddNotificstion(NotificstionInfo info) {
    // The time asked for is checked before it is moved into the day, so one that has passed is
    // refused even if byDay would put it later today.
    if (info.firTime < now() || !GameSetting::NotificationShow || !GameSetting::GetNotification(info.type))
        return false;
    info.firTime = byDay(info.firTime);
    auto& list = reminders().mListSendNotic;
    // The moved times are compared, whatever the type. Reminders for 23:00 and for 3:00 that night
    // both land on 8:00, so the second is refused; 10:00 and 12:00 also clash, 12:01 doesn't.
    const auto close = [&](const NotificstionInfo& other) { return abs(other.firTime - info.firTime) <= 2h; };
    if (std::ranges::any_of(list, close)) return false;
    if (info.title.empty()) info.title = GetNoticTitle(info.type);
    if (info.des.empty()) info.des = GetNotcInfo(info.type);
    list.push_back(std::move(info));
    return true;
}

void NotificstionManager::RemoveNotice(NotificstionMsgType type) {
    // Reminders of other types go too once their time has come.
    std::erase_if(reminders().mListSendNotic,
                  [type](const NotificstionInfo& one) { return one.type == type || one.firTime <= now(); });
}

void NotificstionManager::SetNotification() {
    Reminders& all = reminders();
    if (!all.isInitedNotification) return;  // the saved list wasn't read yet
    NotificationService& device = *outside().notifications;
    device.cancelAll();  // what was handed over the last time is in the list again
    std::string saved;
    for (const NotificstionInfo& one : std::exchange(all.mListSendNotic, {})) {
        // One that is switched off isn't scheduled but is still saved, so it can return when the
        // player switches it on again.
        if (GameSetting::NotificationShow && GameSetting::GetNotification(one.type))
            device.schedule(channelId, one.title, one.des, one.firTime);
        // The order of these six fields must match what InitLocalNotificstion reads: id, time,
        // title, text, type, daily repeat.
        saved += engine::join(one.id, ',', DeviceDate::ToText(one.firTime), ',', withoutSigns(one.title), ',',
                              withoutSigns(one.des), ',', int(one.type), ',', one.isRepeatDay ? "1;" : "0;");
    }
    GameSetting::NotificationSave = saved;
}

void NotificstionManager::InitLocalNotificstion() {
    Reminders& all = reminders();
    // Only the first call cancels and registers at the device; later ones just read the list
    // again.
    if (!std::exchange(all.isInitedNotification, true)) {
        outside().notifications->cancelAll();
        registerChannel();
    }
    // Whatever was added since the last SetNotification is dropped here, as only the saved text
    // counts.
    all.mListSendNotic.clear();
    // Without this row the language texts can't be looked up, and the saved ones are used.
    const bool hasTexts = LoaderManager::Instance->GetConfigData<GameLanguageData>(410506);
    for (const std::string& entry : Pieces(std::string(GameSetting::NotificationSave), ';')) {
        const Pieces parts(entry, ',');
        const auto id = toNumber(parts[0]), type = toNumber(parts[4]);
        const auto time = DeviceDate::FromText(parts[1]);
        // Entries that are cut short, unreadable or already due are skipped. The range check on
        // the type keeps the cast below within the two known kinds.
        if (parts.size() < 6 || !id || !time || *time <= now() || !type || *type < 0 || *type > 1) continue;
        NotificstionInfo info{*time, NotificstionMsgType(*type), int(*id), parts[2], parts[3], parts[5] == "1"};
        if (hasTexts) {  // the language may be another one by now
            info.title = GetNoticTitle(info.type);
            info.des = GetNotcInfo(info.type);
        }
        if (!info.title.empty() && !info.des.empty()) all.mListSendNotic.push_back(std::move(info));
    }
}

// Only the device is cleared; the list and the saved text stay, so the next SetNotification can
// schedule again.
void NotificstionManager::CleanAllNotification() {
    if (!reminders().isInitedNotification) return;
    outside().notifications->cancelAll();
    registerChannel();
}

}  // namespace game
