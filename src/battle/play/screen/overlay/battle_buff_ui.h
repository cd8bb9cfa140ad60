// The icon of one buff.
#pragma once
#include "battle/play/screen/fwd.h"
#include "engine/ui/view.h"

namespace game {

class BattleBuffUI : public ui::View {
public:
    DECLARE_VIEW(BattleBuffUI)
    UI(Sprite, icon)
    UI(Label, count)
    UI(Node, effect)
    UI_ON(OnClickUI)
    std::function<void()> actionBack;

    void Set(const BattleBuffInst& buff, int changeCount);
    void AddEffect();  // it was just gained

private:
    engine::Handle<Node> shownEffect_;
};

// Its icon, from the atlas that its row names.
void ShowBuffIcon(ui::Sprite& sprite, const BuffData& row);
bool ShowsItsCount(const BuffData& row);  // its icon stands for a number of things

}  // namespace game
