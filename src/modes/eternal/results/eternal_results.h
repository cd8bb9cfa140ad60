// What the player is shown when a checkpoint has been answered, and the way back to the map.
#pragma once
#include "model/fwd.h"
#include "schema/eternal.wire.h"

namespace game::Eternal {

// True: the player has left the map before the answer came. He stays where he is, and sees only what it gave.
bool ToldElsewhere(int water, const std::vector<NFMsg::MsgRewardItem>& items = {}, int stone = 0);
void ShowResult(const NFMsg::EternalCombatEndAck& ack);
void ShowResult(const NFMsg::EternalAddHpAck& ack);
void ShowResult(const NFMsg::EternalOpenBoxAck& ack);
void ShowResult(const NFMsg::EternalReBirthAck& ack);
void ShowResult(const NFMsg::EternalRandomAck& ack);
void ShowRunEnd(const NFMsg::EternalEndGameAck& ack, int level, int passed);

void ReturnToMap();  // where the team then walks
void ShowScienceAndReturn(const NFMsg::MsgEternalScience& science);

bool KeJiIsNullAndEmpty(const NFMsg::MsgEternalScience& science);         // the rooms (keji) have yielded nothing
std::string GetRamDes(int ramType, int selectType, bool iswin, int mul);  // how a random event turned out
std::vector<ItemInfoPtr> ItemsOf(const std::vector<NFMsg::MsgRewardItem>& rewards);  // but for unknown ones

}  // namespace game::Eternal
