#include "items/runes/rune_switch_tip.h"

#include "content/language_manager.h"
#include "kit/gear/gear_looks.h"
#include "model/item/rune_item_info.h"
#include "model/rows.h"
#include "player/rune_store.h"
#include "player/team_manager.h"
#include "schema/tables/gear_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "ui/items/icon_grid.h"
#include "ui/motion/slide.h"

namespace game {

DEFINE_VIEW(RunePropertyGroup)
DEFINE_VIEW(RuneSwitchTip)

void RunePropertyGroup::Show(const StatChange& change) {
    const bool rate = GameUtils::GetPropertyNameData(change.stat)->isRateProperty >= 1;
    Name->setText(GameUtils::GetPropertyName(change.stat));
    Value->setText(engine::join(change.shown > 0 ? "[89FF36]+" : "[ff4949]", change.shown, rate ? "%[-]" : "[-]"));
}

void RuneSwitchTip::ShowOnHero(const RuneItemInfo& worn, const RuneItemInfo& incoming) {
    const auto pieces = [&](const RuneItemInfo& rune) {
        return TeamManager::Instance->runes
            ->GetPartnerRuneSuitLevel(worn.PartnerID, worn.ItemType, rune.Quality(), rune.Value())
            .count;
    };
    show(worn, pieces(worn), incoming, pieces(incoming));
}

void RuneSwitchTip::Refresh2(const RunesBySlot& set, const RuneItemInfo& incoming) {
    const auto place = std::size_t(incoming.ItemType - 1);
    const RunePtr replaced = place < set.size() ? set[place] : nullptr;
    if (!replaced || replaced->Value() == incoming.Value()) return Hide();
    const auto pieces = [&](const RuneItemInfo& rune) {
        std::vector<RunePtr> suit;
        for (const RunePtr& one : set)
            if (one && one->Value() == rune.Value()) suit.push_back(one);
        return GetRuneSuitLevel(suit, rune.ItemType, rune.Quality(), rune.Value()).count;
    };
    show(*replaced, pieces(*replaced), incoming, pieces(incoming));
}

// Runes of the plainest quality count for no suit.
static int ownPiece(const RuneItemInfo& rune) {
    const auto* quality = row<RuneQualityData>(rune.Quality());
    return quality && quality->activeLevel > 0 ? 1 : 0;
}

void RuneSwitchTip::show(const RuneItemInfo& old, int oldPieces, const RuneItemInfo& fresh, int freshPieces) {
    constexpr const char *same = "[E7DB9E]", *name = "[e8cd95]", *more = "[89FF36]", *fewer = "[ff4949]";
    const auto suit = [](const char* nameColor, const RuneItemInfo& rune, const char* color, int pieces) {
        return engine::join(nameColor, LanguageManager::GetLanguage(rune.mRuneData ? rune.mRuneData->name : 0),
                            "[-]\n(", color, pieces, "[-]/6)");
    };
    const bool oneKind = old.Value() == fresh.Value();
    object().setActive(true);
    mLabLastRune1->setText(oneKind ? suit(same, old, same, freshPieces) : suit(name, old, more, oldPieces));
    mLabLastRune2->setText(oneKind ? suit(same, old, same, freshPieces)
                                   : suit(name, old, fewer, oldPieces - ownPiece(old)));
    mLabNewRune1->object().setActive(!oneKind);
    mLabNewRune1->setText(suit(name, fresh, fewer, freshPieces - ownPiece(fresh)));
    mLabNewRune2->setText(suit(name, fresh, more, freshPieces));

    const std::vector<StatChange> changes = CompareRunes(old, fresh);
    PlaceY(&mGridProperty->object(), oneKind ? 24 : -24);
    GameUtils::RefreshCells<RunePropertyGroup>(HolderOf(*this), mGridProperty, changes.size(), mListPropertyGroup, 1,
                                               [&](RunePropertyGroup& line, std::size_t i) { line.Show(changes[i]); });
    const int rows = 25 * int(changes.size());
    mSprBk1->setHeight(rows + (oneKind ? 133 : 181));
    mSprBk2->setHeight(rows + (oneKind ? 87 : 135));
}

}  // namespace game
