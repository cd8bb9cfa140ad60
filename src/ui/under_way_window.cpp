#include "ui/under_way_window.h"

namespace game {

DEFINE_VIEW(UnderWayWindow)

}  // namespace game
