// How each kind of city event looks, is announced, and where it leads.
#pragma once
#include <string>

#include "player/city_event.h"

namespace game {

struct EventKind {
    static const EventKind* Of(CityEventType type);  // none: it is only a red dot

    CityEventType type;
    const char* typeName;  // of its cell's node
    const char* icon;      // a trial has its own, and its own name
    int name;              // texts: under the icon
    int title;             // of the announcement; 0: it has none
    void (*open)(int config);
    bool (*marked)() = nullptr;
    bool (*glows)() = nullptr;
    int announcedAs = 0;  // the text that the announcement's description names
};

struct EventIcon {
    static EventIcon Of(const CityEvent& event);  // without a sprite: an unknown kind or trial

    std::string atlas, sprite;
    int width = 0;  // in the column
};

bool EventComesBefore(const CityEvent& a, const CityEvent& b);  // in the column

}  // namespace game
