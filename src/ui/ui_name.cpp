#include "ui/ui_name.h"

namespace game {

DEFINE_VIEW(UIName)

void UIName::UpdateName(const std::string& name, bool takesTaps, const std::string& title) {
    nameLab->setText(name);
    if (mBox) mBox->setEnabled(takesTaps);
    mLabLLL->object().setActive(!title.empty());
    if (title.empty()) return;
    mLabLLL->setText(title);
    if (takesTaps) nameBk->setWidth(mLabLLL->width() + 9);
}

}  // namespace game
