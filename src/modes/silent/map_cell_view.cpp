#include "modes/silent/map_cell_view.h"

namespace game {

// Both ends draw a road: the one who was there lies on top.
void MapCellView::draw(const std::string& icon, bool done, const std::function<bool(int dir)>& hasRoad) {
    mSprIcon->setSprite(icon);
    mSprIcon->setColor(engine::rgb(done ? 0 : 0xffffff));
    int dir = 0;
    for (Sprite* road : mListDir) {
        road->setDepth(done ? 0 : -1);
        road->setSprite(done ? "wj-gq-d4" : "wj-gq-d3");
        road->object().setActive(hasRoad(dir++));
    }
}

}  // namespace game
