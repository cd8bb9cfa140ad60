// The notice board greets the player in the city, once the tutorial has shown him around.
#include "account/notices/board_window.h"
#include "player/sources.h"
#include "ui/notice/pop_queue.h"

namespace game {

static bool allowed() {
    return GetCurStageType() == StageType::TownStage && TeamSources::IsTutorialEnd(30) &&
           TeamSources::IsTutorialEnd(111);
}
static const GameNotice::PopWindow<BoardWindow> board{PopShowType::Board, allowed};

}  // namespace game
