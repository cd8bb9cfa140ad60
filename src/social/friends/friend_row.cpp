/*
 * Fills a row's widgets from one friend; the isOnTime value decides whether the time label is
 * grey.
 */
#include "social/friends/friend_row.h"

#include "ui/mode_widgets.h"

namespace game {

void FriendRow::OnShow(const FriendPtr& player) {
    ShowHead(mSprIcon, mSprIconFrame, player->headID());
    mLabName->setText(player->Name());
    mLabLevel->setText(player->Level());
    mLabTime->setText(player->StrTime());
    mLabTime->setGrey(player->isOnTime());
}

}  // namespace game
