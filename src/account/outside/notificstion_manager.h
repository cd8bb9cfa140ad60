// Reminders that the device shows while the game isn't in front. Features add them; they are handed to the device when
// the player leaves.
#pragma once
#include <chrono>
#include <string>

#include "core/game_setting.h"

namespace game {

struct NotificstionInfo {
    std::chrono::local_seconds firTime;  // the device's own time
    NotificstionMsgType type;
    int id = -1;             // of an expedition
    std::string title, des;  // empty: those of its kind
    bool isRepeatDay = false;
};

namespace NotificstionManager {

// Comes by day, and not within two hours of another one. False: it won't come at all.
bool AddNotificstion(NotificstionInfo info);
void RemoveNotice(NotificstionMsgType type);  // and all whose time has passed

void InitLocalNotificstion();  // at the start, and when the player is back
void SetNotification();        // the player leaves
void CleanAllNotification();

std::string GetNoticTitle(NotificstionMsgType type);
std::string GetNotcInfo(NotificstionMsgType type);

}  // namespace NotificstionManager

}  // namespace game
