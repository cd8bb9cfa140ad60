/*
 * Links factories into a list as they are constructed, newest first, so find gives the newest of
 * two equal names, or null.
 */
#include "core/game_data.h"

namespace game {

namespace {
// Null before any constructor runs, so static entries can link themselves in any order.
const GameDataFactory* firstFactory = nullptr;
}

GameDataFactory::GameDataFactory(std::string_view name, std::unique_ptr<IGameData> (*make)())
    : name(name), make(make), next(firstFactory) {
    firstFactory = this;
}

const GameDataFactory* GameDataFactory::first() { return firstFactory; }

const GameDataFactory* GameDataFactory::find(std::string_view name) {
    for (const GameDataFactory* one = firstFactory; one; one = one->next)
        if (one->name == name) return one;
    return nullptr;
}

}  // namespace game
