// What the server announces to all: a dragon has come, a player has won a rare hero.
#pragma once
#include <string>

#include "schema/chat.wire.h"

namespace game {

std::string BannerText(const NFMsg::MessageNoticeAck& notice);

}  // namespace game
