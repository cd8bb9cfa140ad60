#include "kit/arena/arena_music.h"

#include <utility>

#include "content/audio_source_manager.h"

namespace game {

static constexpr const char* lobbyMusic = "bgm_arena_ready";

void ArenaMusic::Start() {
    if (std::exchange(wanted_, true)) return;
    if (++arena_flag > 1) return;  // it plays, and goes on
    if (AudioSourceManager::Instance) AudioSourceManager::Instance->PlayBGM(lobbyMusic);
}

void ArenaMusic::Stop() {
    if (!std::exchange(wanted_, false)) return;
    if (--arena_flag < 1 && AudioSourceManager::Instance) AudioSourceManager::Instance->StopBGM(lobbyMusic);
}

}  // namespace game
