// One of a pair's two players. Only the hall has the marks.
#pragma once
#include "engine/ui/view.h"
#include "engine/ui/widgets.h"

namespace game {

class PmPlayerGroup : public engine::ui::View {
public:
    DECLARE_VIEW(PmPlayerGroup)
    UI(Label, Name)
    UI(Sprite, Icon)
    UI(Sprite, IconFrame)
    UI(Label, State)
    UI(Node, Vacant)
    UI(Node, Ready)

    void Show(const std::string& name, int head, bool ready = false);
    void ShowNobody();
};

}  // namespace game
