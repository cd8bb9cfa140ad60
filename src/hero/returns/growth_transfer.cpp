#include "hero/returns/growth_transfer.h"

#include "hero/returns/returned_items.h"
#include "model/hero/partner_info.h"
#include "model/item/equip_item_info.h"
#include "model/item/rune_item_info.h"
#include "model/rows.h"
#include "player/partner_returns.h"
#include "player/rune_store.h"
#include "player/team_manager.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/item_rows.wire.h"

namespace game {

namespace {

constexpr int runeQuality = 5, runeLevel = 65;  // of the equipment and of the hero that can wear runes

// The same equipment in another quality, or as near to it as there is.
int raised(int item, int quality) {
    const auto* at = row<BagItemData>(item);
    while (at && at->quality != quality && row<BagItemData>(at->nextCombin)) at = row<BagItemData>(at->nextCombin);
    return at ? at->id : 0;
}
int lowered(int item, int quality) {
    const auto* at = row<BagItemData>(item);
    while (at && at->quality != quality) {
        const auto* recipe = row<BagCombinData>(at->bagCombin);
        const auto* before = recipe ? row<BagItemData>(recipe->previousCombin) : nullptr;
        if (!before) break;
        at = before;
    }
    return at ? at->id : 0;
}

EquipPtr piece(int item, int forge, int up) {
    EquipPtr made = item ? EquipItemInfo::NewEquipItemInfo(item) : nullptr;
    if (!made) return nullptr;
    made->SetForgeLevel(forge);
    made->SetUpLevel(up);
    return made;
}

PartnerPtr withLevel(const PartnerInfo& hero, int level) {
    PartnerPtr made = PartnerInfo::NewPartnerInfo(0, hero.ConfigID());
    made->SetPartnerProgress(hero.PartnerProgress());
    made->SetStar(hero.Star());
    made->SetExp(hero.Exp());
    made->SetLevel(level);
    return made;
}

int levelCap(const PartnerInfo& hero) {
    return hero.PartnerProgress() < 3 ? 60 + 10 * hero.PartnerProgress() : INT_MAX;
}

void transferGear(const PartnerInfo& from, const PartnerInfo& to, int slot, GrowthTransfer::Piece& left,
                  GrowthTransfer::Piece& given) {
    const EquipPtr e1 = from.GetEquip(slot), e2 = to.GetEquip(slot);
    const int q1 = e1 ? int(e1->Quality()) : 0, q2 = e2 ? int(e2->Quality()) : 0;
    if (e1 && e2) {
        const auto [forge1, forge2] = std::minmax({e1->ForgeLevel(), e2->ForgeLevel()});
        const auto [up1, up2] = std::minmax({e1->UpLevel(), e2->UpLevel()});
        left.equip = piece(q1 > q2 ? lowered(e1->ConfigId(), q2) : e1->ConfigId(), forge1, up1);
        given.equip = piece(q1 > q2 ? raised(e2->ConfigId(), q1) : e2->ConfigId(), forge2, up2);
    } else if (e1) {
        const std::vector<int>& own = to.InitEquips();
        if (slot <= int(own.size()))
            given.equip = piece(raised(own[std::size_t(slot - 1)], q1), e1->ForgeLevel(), e1->UpLevel());
    } else {
        given.equip = e2;
    }

    // A rune stays with its hero unless the equipment there becomes too low for it.
    const RuneStore& runes = *TeamManager::Instance->runes;
    const RunePtr r1 = runes.GetRuneByPartner(from.id, slot), r2 = runes.GetRuneByPartner(to.id, slot);
    const bool stay = q1 > q2 || q2 >= runeQuality;
    const RunePtr a = e1 && e2 ? (stay ? r1 : r2) : e1 ? r1 : e2 ? r2 : nullptr;
    const RunePtr b = e1 && e2 ? (stay ? r2 : r1) : nullptr;
    const auto carries = [](const EquipPtr& equip) { return equip && int(equip->Quality()) >= runeQuality; };
    if (carries(left.equip)) left.rune = a;
    if (!carries(given.equip)) return;
    const bool moves = left.equip && !carries(left.equip);
    given.rune = moves ? (a ? a : b) : (b ? b : a);
}

}  // namespace

GrowthTransfer::GrowthTransfer(const PartnerInfo& first, const PartnerInfo& second) {
    const int given = std::min(first.Level(), levelCap(second));
    from.hero = withLevel(first, std::min(second.Level(), given));
    to.hero = withLevel(second, std::max(second.Level(), given));
    for (int slot = 1; slot <= int(to.gear.size()); ++slot) {
        Piece &left = from.gear[std::size_t(slot - 1)], &got = to.gear[std::size_t(slot - 1)];
        transferGear(first, second, slot, left, got);
        if (to.hero->Level() < runeLevel) got.rune = nullptr;
    }
}

std::vector<IconPtr> GrowthTransfer::Returns(const PartnerInfo& from, const PartnerInfo& to) {
    std::vector<IconPtr> all;
    const int step = to.PartnerProgress();
    if (step >= 0 && step <= 2 && from.PartnerProgress() > step && from.Level() >= 61 + 10 * step)
        addItems(all, PartnerReturns::GetParnterFireLevel(from));
    int gold = 0;
    for (const PartnerInfo* hero : {&from, &to}) {
        std::vector<int> abilities = hero->InitAbility();
        const int granted[] = {hero->Data().upAbility, hero->Data().up2Ability};
        for (int i = 0; i < std::min(2, hero->PartnerProgress()); ++i)
            if (std::ranges::count(abilities, granted[i]) == 0)
                abilities.push_back(granted[i]);  // both may be the same
        gold += spentOnAbilities(*hero, abilities);
    }
    addGold(all, gold);
    return all;
}

const PartnerInfo* GrowthTransfer::WithoutGear(const PartnerInfo& from, const PartnerInfo& to) {
    for (int slot = 1; slot <= 6; ++slot)
        for (const PartnerInfo* hero : {&from, &to})
            if (!hero->GetEquip(slot)) return hero;
    return nullptr;
}

}  // namespace game
