#include "engine/base/log.h"
#include "modes/arena/climber_cell.h"

namespace game {

void ClimberCell::ShowChange(int lastRank, int nowRank) {
    const bool changed = lastRank >= 1 && lastRank != nowRank, rose = nowRank < lastRank;
    mLabLastRank->object().setActive(changed);
    mSprFlag->object().setActive(changed);
    mSprFlag->setSprite(rose ? "jjc-jt1" : "jjc-jt2");
    mLabLastRank->setText(
        engine::join(rose ? "[46d478]" : "[d83c44]", std::abs(std::int64_t(lastRank) - nowRank), "[-]"));
}

}  // namespace game
