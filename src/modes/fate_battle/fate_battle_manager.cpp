/*
 * Keeps the state of the open fate battle copy and its shop, and handles their messages. Opening
 * sends a request; its answer fills the state and fires actQueryPrepare, for which the door waits
 * before it shows the window. Starting sends the stored formation and chosen buffs, and the result
 * is recorded before its window is left to the combat's callback. Shop answers update ShopList,
 * then the city flag, then the listeners. Init must run before Instance is used, and Clear ends
 * the subscriptions it made.
 */
#include "modes/fate_battle/fate_battle_manager.h"

#include "battle/play/control/battle_kinds.h"
#include "battle/play/control/combat_manager.h"
#include "content/language_manager.h"
#include "core/battle_type.h"
#include "doors/fate_battle.h"
#include "modes/fate_battle/fate_battle_end_window.h"
#include "modes/fate_battle/fate_battle_window.h"
#include "net/network_manager.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "ui/await_answer.h"
#include "ui/ui_manager.h"
#include "wire/number.h"

namespace game {
namespace {

const GameDataEntry<FateBattleManager> fateBattleEntry{"FateBattleManager"};
const BattleKindEntry fateWarKind{BattleType::fatewar, [](BattleKind&) {}};

// Reads a comma-separated list: from "12,7" it takes 12, drops three characters, then takes 7.
// Entries that are not numbers are skipped, and a missing copy offers nothing.
FateBuffs offeredBy(const FateBattleCopyData* copy) {
    std::vector<int> ids;
    for (std::string_view rest = copy ? std::string_view(copy->godAffixId) : ""; !rest.empty();) {
        const std::string_view entry = rest.substr(0, rest.find(','));
        if (const auto id = wire::readNumber<int>(entry)) ids.push_back(*id);
        // The last entry has no comma behind it, so the step is limited to what is left.
        rest.remove_prefix(std::min(entry.size() + 1, rest.size()));
    }
    return CheapestFirst(FateBuffsOf(ids));
}

}  // namespace

FateBattleShopCellData::FateBattleShopCellData(const FateBattleShopData& row, int count)
    : ShopGoods({row.id, row.itemid, row.price, row.priceType == 0 ? AttributeName::fatePoint : AttributeName::money,
                 row.discount},
                count),
      Order(row.order) {}

FateBattleManager::~FateBattleManager() {
    // A newer manager may already have taken the place, and must keep it.
    if (Instance == this) Instance = nullptr;
}

void FateBattleManager::Init() {
    Instance = this;
    messages_.Register(this, &FateBattleManager::AckOpenFateBattle, &FateBattleManager::AckFateBattleEnd,
                       &FateBattleManager::AckShopLoad, &FateBattleManager::AckShopBuy);
    // What the player can afford changes with the points, so the flag is judged anew at each
    // write.
    points_ = TeamManager::Instance->actionAttributeWritten.add([this](AttributeName name, int, int) {
        if (name == AttributeName::fatePoint) CheckShopItem();
    });
}

void FateBattleManager::Clear() {
    // Messages and points are cut off first, so neither reaches the manager while it is being
    // emptied.
    messages_.UnRegisterAll();
    points_.end();
    copyID = finishedStars = 0;
    dates = {};
    curBuffs.clear();
    choice.Load({});
    ShopList.Clear();
}

// ---- the open copy

void FateBattleManager::ReqOpenFateBattle() { Send(NFMsg::FateBattleOpenReq{}); }

void FateBattleManager::AckOpenFateBattle(const NFMsg::FateBattleOpenAck& ack) {
    // No copy is open: the old state stays and actQueryPrepare isn't fired, so the door opens no
    // window.
    if (ack.copyId == 0) return;
    copyID = ack.copyId;
    dates = {ack.startTime, ack.endBattleTime, ack.endTime};
    finishedStars = ack.finishedStars;
    TeamManager::Instance->SetFatePoint(ack.fatePoints);
    formation = ack.formation;
    choice.Load(ack.buffIDs);
    curBuffs = offeredBy(expectedRow<FateBattleCopyData>(copyID));
    // Comes last, since those waiting for it go on to use the state set above.
    actQueryPrepare();
}

std::string FateBattleManager::GetCopyName(int copy) {
    const auto* data = row<FateBattleCopyData>(copy);
    return data ? LanguageManager::GetLanguage(data->nameLid) : "";
}

void FateBattleManager::ReqFateBattleStart() {
    Send(NFMsg::FateBattleStartReq{.buffIDs = choice.Ids(), .formation = formation});
}

void FateBattleManager::AckFateBattleEnd(const NFMsg::FateBattleCombatEndAck& ack) {
    // Must be read before the next line raises the best. With a best of 3, a win at 5 gives 3 here
    // and 5 there; a defeat at 4 gives 4 and leaves the best at 3.
    const int preStars = ack.iswin ? finishedStars : ack.stars;
    if (ack.iswin) finishedStars = std::max(finishedStars, ack.stars);
    // The new best is kept even when no combat is there to show a result.
    if (!CombatManager::Instance) return;
    // Captures copies, because the callback can run after this answer is gone.
    CombatManager::Instance->SetResultCallback([ack, preStars] {
        UIManager::Instance()->OpenWindowByParam<FateBattleEndWindow>({ack, preStars});
    });
}

// ---- the shop

void FateBattleManager::ReqShopLoad() { Send(NFMsg::FateBattleShopLoadReq{}); }

void FateBattleManager::ReqShopBuy(int count, int shoppos) {
    // The itemid field carries the shop position.
    Send(NFMsg::FateBattleShopBuyReq{.itemid = shoppos, .count = count});
}

void FateBattleManager::AckShopLoad(const NFMsg::FateBattleShopLoadAck& ack) {
    ShopList.Load(ack.items, [](const NFMsg::MsgShopItem& one) {
        return MakeGoods<FateBattleShopCellData, FateBattleShopData>(one, "FateBattleShopCellData");
    });
    CheckShopItem();
    actionLoadShop();
}

void FateBattleManager::AckShopBuy(const NFMsg::FateBattleShopBuyAck& ack) {
    ShopList.SetLeft(ack.shoppos, ack.leftcount);
    CheckShopItem();
    actionLoadShop();
}

void FateBattleManager::CheckShopItem() const {
    // An empty list may just not be loaded yet, for points can be written earlier. The flag then
    // stays as it was.
    if (ShopList.All().empty()) return;
    // Only goods priced in fate points count; those sold for money never raise the flag.
    const bool affordable = std::ranges::any_of(ShopList.All(), [](const GoodsPtr& goods) {
        return !goods->SoldOut() && goods->Currency() == AttributeName::fatePoint && goods->Cost() <= goods->Balance();
    });
    TeamManager::Instance->OperaNewMsg(CityEventType::FateBattle, affordable);
}

// ---- doors

void Door::OpenFateBattle() {
    // Starts waiting before the request goes out, so the answer can't be missed.
    AwaitAnswer(FateBattleManager::Instance->actQueryPrepare,
                [] { UIManager::Instance()->OpenWindow<FateBattleWindow>(true); });
    FateBattleManager::Instance->ReqOpenFateBattle();
}

}  // namespace game
