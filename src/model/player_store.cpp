#include "model/player_store.h"

namespace game {

namespace {
struct Nothing final : IPlayerStore {
} nothing;
IPlayerStore* current = &nothing;
}  // namespace

IPlayerStore& playerStore() { return *current; }
void setPlayerStore(IPlayerStore* store) { current = store ? store : &nothing; }

ItemPtr IPlayerStore::NewItemInfo(int, int) const { return {}; }
int IPlayerStore::GetItemCountByConfigID(int) const { return 0; }
ItemPtr IPlayerStore::GetOptionalItemByMat(const IItemInfo&) const { return {}; }
int IPlayerStore::CountInPackage(const IItemInfo&) const { return 1; }
void IPlayerStore::UseItem(const IItemInfo&, int) {}
ItemPtr IPlayerStore::GetRuneDecomposedItemInfo(std::int64_t) const { return {}; }
void IPlayerStore::StorySeen(int) {}

}  // namespace game
