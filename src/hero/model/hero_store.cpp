#include "hero/model/hero_store.h"

#include "hero/model/item_info.h"
#include "hero/model/partner_fate_info.h"
#include "hero/model/skill_info.h"

namespace game {

namespace {
struct Nothing final : IHeroStore {
} nothing;
IHeroStore* current = &nothing;
}  // namespace

IHeroStore& heroStore() { return *current; }
void setHeroStore(IHeroStore* store) {
    current = store ? store : &nothing;
    setPlayerStore(current);
}

FatePtr IHeroStore::GetPartnerFate(int configID) { return PartnerFateInfo::NewPartnerFateInfo(configID); }
SkillPtr IHeroStore::GetSkillInfo(int configID) { return SkillInfo::NewSkillInfo(configID, 1); }
ItemPtr IHeroStore::NewItemInfo(int configId, int count) const { return ItemInfo::NewItemInfo(configId, count); }

}  // namespace game
