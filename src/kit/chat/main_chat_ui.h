// One message of a chat in a single row: its channel, its sender and its text.
#pragma once
#include "doors/social.h"
#include "engine/ui/view.h"
#include "ui/widgets/ui_group.h"

namespace game {

class MainChatUI : public ui::View {
public:
    DECLARE_VIEW(MainChatUI)
    UI(Sprite, mSprType)
    UI(Label, mLabType)
    UI(UIGroup, mGroup)

    void SetInfo(const ChatPreview* line);                                          // none: an empty row
    void SetBattleInfo(const ChatPreview* line);                                    // none: no row at all
    const std::optional<ChatPreview>& ChatInfo() const { return mFriendChatInfo; }  // the last one shown

private:
    std::optional<ChatPreview> mFriendChatInfo;
};

}  // namespace game
