// A place on a floor of the tower or on a heaven map: its sign, and the roads that lead away from it.
#pragma once
#include "kit/gear/gear_looks.h"
#include "ui/view_base.h"

namespace game {

class MapCellView : public engine::ui::View {
public:
    using Self = MapCellView;
    static constexpr const char* fog = "wj-gq-01";
    UI(Sprite, mSprIcon)
    UI_LIST(Sprite, mListDir, {4})

    void ShowEffect() { glow_.Celebrate(&mSprIcon->object()); }

protected:
    void draw(const std::string& icon, bool done, const std::function<bool(int dir)>& hasRoad);

private:
    KeptEffect glow_;
};

}  // namespace game
