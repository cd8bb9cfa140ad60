// A bond's name, with the level that it had and the one that it has reached.
#pragma once
#include "engine/ui/label.h"
#include "engine/ui/view.h"
#include "model/fwd.h"

namespace game {

class MercenaryFateUI : public engine::ui::View {
public:
    DECLARE_VIEW(MercenaryFateUI)
    UI(Label, mLabName)
    UI(Label, last)
    UI(Label, next)
    void SetInfo(const PartnerFateInfo& fate);
};

}  // namespace game
