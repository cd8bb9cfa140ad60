/*
 * Holds the conditions for opening rooms, unlocking positions and buying offers, so that windows
 * need not repeat them. IsOpen follows a room's prerequisite to a position in another room. Unlock
 * and Buy check the player's currency, then either send the request or show why not. Their true
 * means that a request was sent, not that the server has agreed; the result comes later as a room
 * update.
 */
#include "modes/eternal/rooms/room_rules.h"

#include "content/language_manager.h"
#include "model/item/item_info.h"
#include "model/rows.h"
#include "modes/eternal/eternal_manager.h"
#include "schema/tables/eternal_rows.wire.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"

namespace game::RoomRules {

// Room names are indexed from 0, so Stone, room 1, asks for name 0.
std::string Name(EternalRoom room) { return LanguageManager::GetEternalRoomName(int(room) - 1); }
std::string Icon(EternalRoom room) { return engine::join("yhzc-kj-0", int(room)); }

std::string EffectText(EternalRoom room, int amount) {
    constexpr int textEffect = 410571;  // those of the rooms follow it
    // Joins a common opening with the room's own text: Medical, room 3, takes text 410574.
    return LanguageManager::GetLanguage(textEffect) + LanguageManager::GetLanguage(textEffect + int(room), amount);
}

Prerequisite PrerequisiteOf(EternalRoom room) {
    const auto* sequence = expectedRow<EcityOpenSequenceData>(int(room));
    // A room without a row gets the empty prerequisite, which IsOpen reads as open from the start.
    return sequence ? Prerequisite{EternalRoom(sequence->room), sequence->pos} : Prerequisite{};
}

bool IsOpen(EternalRoom room) {
    const Prerequisite needed = PrerequisiteOf(room);
    return needed.room == EternalRoom::None || EternalManager::Instance->FindRoom(needed.room).IsUnlocked(needed.pos);
}

bool CanUpgrade(const EternalRoomPosInfo& level) {
    const EternalRoomInfo& room = EternalManager::Instance->FindRoom(level.room);
    // A room whose prerequisite is not met still counts if it already has an unlocked level.
    if (!IsOpen(level.room)) return room.UnlockedLevels() > 0;
    // Level 1 has nothing before it; level 3 needs level 2 unlocked.
    return level.config <= 1 || room.IsUnlocked(level.config - 1);
}

bool Unlock(const EternalRoomPosInfo& level) {
    const std::optional<RoomLevel> row = level.Row();
    if (!row) return false;
    // Holding exactly the price is enough.
    const bool payable = EternalManager::Instance->HolyWater() >= row->needHolywater;
    if (payable)
        EternalManager::Instance->EternalRoomUnlock(level.room);
    else
        GameUtils::OnCurrencyNotEnough(AttributeName::holyWater);
    return payable;
}

bool Buy(const EternalRoomPosInfo& offer) {
    constexpr int noticeSoldOut = 3014;
    const ItemInfoPtr item = offer.Offer();
    if (!item) return false;
    // Price is tested before stock, so a player short of source stone sees the shortage even for a
    // sold-out offer.
    if (EternalManager::Instance->SourceStone() < item->MatPrice()) {
        GameUtils::OnCurrencyNotEnough(AttributeName::sourceStone);
        return false;
    }
    if (offer.SoldOut())
        GameNotice::ShowNotcie(noticeSoldOut);
    else
        EternalManager::Instance->EternalAlchemyBuy(offer.itemid, offer.config);
    return !offer.SoldOut();
}

bool TakeFreshOffers() {
    EternalManager& eternal = *EternalManager::Instance;
    const auto sells = [](const RoomPosPtr& one) { return !one->isLock && one->InStock(); };
    // The stock test must come first: exchange clears the flag, and with nothing to sell the flag
    // has to stay set for a later call.
    return std::ranges::any_of(eternal.FindRoom(EternalRoom::Alchemy).GetPosList(), sells) &&
           std::exchange(eternal.isRefresh, false);
}

}  // namespace game::RoomRules
