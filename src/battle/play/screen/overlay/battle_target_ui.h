// Who it is that a dragged card rests on.
#pragma once
#include "battle/play/screen/fwd.h"
#include "core/event_bus.h"
#include "engine/ui/view.h"

namespace game {

class BattleTargetUI : public ui::View {
public:
    DECLARE_VIEW(BattleTargetUI)
    UI(Node, showNode)
    UI(Sprite, head)
    UI(Label, targetName)

    void ShowUI(const BattleActor& actor);
    void HideUI() { showNode->setActive(false); }
    void onEnabled() override;
    void onDisabled() override { mEventListener.UnRegisterAll(); }

private:
    EventListener mEventListener;
};

}  // namespace game
