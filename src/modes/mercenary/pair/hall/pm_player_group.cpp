#include "modes/mercenary/pair/hall/pm_player_group.h"

#include "engine/text/literal.h"
#include "ui/mode_widgets.h"

namespace game {

DEFINE_VIEW(PmPlayerGroup)

void PmPlayerGroup::Show(const std::string& name, int head, bool ready) {
    Name->setText(engine::literal(name));
    ShowHead(Icon, IconFrame, head);
    engine::ui::setActive(Vacant, false);
    engine::ui::setActive(Ready, ready);
}

void PmPlayerGroup::ShowNobody() {
    Name->setText("");
    State->setText("");
    Icon->setSprite("");
    IconFrame->setSprite("zc-jsd");
    engine::ui::setActive(Vacant, true);
    engine::ui::setActive(Ready, false);
}

}  // namespace game
