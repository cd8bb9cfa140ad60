// A question that must not get lost, above all one after which the player can't go on. It stays until he has answered
// it: when a new scene takes it away, it is asked again.
#pragma once
#include "ui/notice/game_notice.h"

namespace game::GameNotice {

bool ShowLastWord(int noticeId, Answer ok, Answer cancel = {});  // false: that notice has no answers

}  // namespace game::GameNotice
