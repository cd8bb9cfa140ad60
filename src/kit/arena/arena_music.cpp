#include "kit/arena/arena_music.h"

#include <utility>

#include "content/audio_source_manager.h"
#include "core/timers.h"

namespace game {

static constexpr const char* lobbyMusic = "bgm_arena_ready";

void ArenaMusic::Start() {
    if (std::exchange(wanted_, true)) return;
    ++arena_flag;
    if (auto& player = AudioSourceManager::Instance; player && !player->PlaysBGM(lobbyMusic))
        player->PlayBGM(lobbyMusic);
}

// A frame later: on the way back to another of these windows, this one closes first.
void ArenaMusic::Stop() {
    if (!std::exchange(wanted_, false) || --arena_flag > 0) return;
    TimerManager::StartFramer(1, TimeMode::Once, [] {
        if (arena_flag == 0 && AudioSourceManager::Instance) AudioSourceManager::Instance->StopBGM(lobbyMusic);
    });
}

}  // namespace game
