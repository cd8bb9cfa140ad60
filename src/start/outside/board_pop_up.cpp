// The notice board greets the player in the city, once the tutorial has shown him around.
#include "account/notices/board_window.h"
#include "doors/tutorial.h"
#include "ui/notice/pop_queue.h"

namespace game {

static bool allowed() {
    return GetCurStageType() == StageType::TownStage && Door::IsTutorialEnd(30) && Door::IsTutorialEnd(111);
}
static const GameNotice::PopWindow<BoardWindow> board{PopShowType::Board, allowed};

}  // namespace game
