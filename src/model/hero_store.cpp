/*
 * Keeps the store through which heroes reach their player. The pointer starts at an empty store
 * and goes back to it on null, so heroStore() has something to return at any time.
 */
#include "model/hero_store.h"

#include "model/hero/partner_fate_info.h"
#include "model/item/item_info.h"
#include "model/skill/skill_info.h"

namespace game {

namespace {
struct NoHeroes final : IHeroStore {
} noHeroes;
IHeroStore* currentHeroes = &noHeroes;
}  // namespace

IHeroStore& heroStore() { return *currentHeroes; }
void setHeroStore(IHeroStore* store) {
    // Not owned: the caller must reset it before its store goes away.
    currentHeroes = store ? store : &noHeroes;
    setPlayerStore(currentHeroes);
}

FatePtr IHeroStore::GetPartnerFate(int configID) { return PartnerFateInfo::NewPartnerFateInfo(configID); }
SkillPtr IHeroStore::GetSkillInfo(int configID) { return SkillInfo::NewSkillInfo(configID, 1); }
ItemPtr IHeroStore::NewItemInfo(int configId, int count) const { return ItemInfo::NewItemInfo(configId, count); }

}  // namespace game
