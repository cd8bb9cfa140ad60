// The overlay's arrow: it bobs at one place, or travels from one to another. Places are in the overlay's units.
#pragma once
#include "engine/ui/view.h"
#include "engine/ui/widgets.h"

namespace game {

class TutorialArrow : public engine::ui::View {
public:
    DECLARE_VIEW(TutorialArrow)
    UI(Node, mTrJiantou)        // its tip
    UI(Node, mTrJiantou2)       // turns it
    UI(Node, mJiantou2)         // bobs
    UI(Node, mTrJiantouSprite)  // the trail
    UI(Sprite, mSprJiantou)

    void PointAt(engine::Vec3 place);
    void Travel(engine::Vec3 from, engine::Vec3 to, engine::Vec3 turn, bool trail);
    void Hide() { object().setActive(false); }

    // While it is shown. The same, unless it travels.
    engine::Vec3 From() const { return from_; }
    engine::Vec3 To() const { return to_; }

private:
    void reset(engine::Vec3 from, engine::Vec3 to, engine::Vec3 turn);

    engine::Vec3 from_{0}, to_{0};
};

}  // namespace game
