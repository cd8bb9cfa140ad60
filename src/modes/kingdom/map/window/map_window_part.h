// The parts of the map window stand on its own node, beside it, and share its layout.
#pragma once
#include "ui/view_base.h"

namespace game {

class KingdomMainWindow;

class MapWindowPart : public engine::ui::View {
public:
    virtual void Init() {}
    virtual void Follow(engine::Subscriptions& whileOpen) = 0;
    virtual void Open() = 0;

protected:
    static constexpr float offScreen = 900;  // of the sliding panels
    KingdomMainWindow& window() const;
};

}  // namespace game
