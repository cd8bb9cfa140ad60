// What every list of friends shows of one.
#pragma once
#include "social/friends/friend_info.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

class FriendRow : public ScrollCell<FriendPtr> {
public:
    using Self = FriendRow;
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconFrame)
    UI(Label, mLabName)
    UI(Label, mLabLevel)
    UI(Label, mLabTime)
    void OnShow(const FriendPtr& player) override;
};

}  // namespace game
