// The seasonal events.
#pragma once
#include "doors/fwd.h"

namespace NFMsg {
struct MsgRewardItem;
}

namespace game::Door {

bool IsInChristmasMatch();
bool CanQuitChristmas();  // false in the middle of its run
bool IsCollectWordsTime();
std::string SpringEventEnd();  // a date
bool HasZijiShopEnded();       // ziji: the event of collecting words
void OpenZiji();
void OpenZijiShop();
engine::Subscription OnSpringGift(std::function<void(const std::vector<NFMsg::MsgRewardItem>&)> then);
bool CanClickArrayPartner();  // false while the winter event forbids a look at heroes

// ---- for friends, chat, mail and rankings
int ChristmasState();  // of the player in the winter event

// ---- for the city
int ZijiCollectCount();  // words collected today
bool IsChristmasTime();
void OpenChristmas();  // changes the stage
void OpenYuanDan();
bool IsFestivalTime();            // its shop's last days included
std::int64_t FestivalEventEnd();  // server seconds; then only its shop is left
bool FestivalGiftWaits();
void OpenFestival();
void OpenFestivalShop();

// ---- for the team dungeon and the profile
bool IsFestivalActive();       // without its shop's last days
std::int64_t FestivalStart();  // server seconds
int FestivalPartner();
int FestivalType();  // of the one that runs
void OpenGamblingGame(const std::string& opponent);

}  // namespace game::Door
