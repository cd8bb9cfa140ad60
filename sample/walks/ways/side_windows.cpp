// Windows off the main roads: those about the world outside, rare news, and those that nothing opens at present.
#include "doors/profile.h"
#include "doors/tasks.h"
#include "model/item/item_info.h"
#include "modes/goddess/war/goddess_combat_end_window.h"
#include "player/team_manager.h"
#include "sample/server/player_state.h"
#include "sample/walks/support/walk.h"
#include "schema/player.wire.h"
#include "schema/tables/client_rows.wire.h"
#include "social/chat/views/chat_entry_window.h"
#include "start/outside/ads_window.h"
#include "start/outside/bind_game_window.h"
#include "start/outside/share_window.h"
#include "tasks/rewards/seven_gift.h"
#include "ui/help/buy_report_window.h"
#include "ui/items/quick_use_window.h"
#include "ui/notice/display_item_confirm_window.h"
#include "ui/notice/toasts.h"

namespace game {

WALK(SideWindowsOutside) {
    const TeamManager& team = *TeamManager::Instance;
    UIManager::Instance()->OpenWindowByParam<AdsWindow>({AdRewardType::MONEY});
    station<AdsWindow>("video");
    tap("AdsWindow/skip");
    station<AdsConfirmWindow>("video-card");
    const int tickets = team.Ticket();
    tap("AdsConfirmWindow/ok");
    UNTIL(team.AdsCard() == 1 && !opened<AdsWindow>());
    MUST_EQ(team.Ticket(), tickets - GameParamData::Instance.adTicket);

    Door::OpenGames();
    tap("GamesWindow/reward");
    station<BindGameRewardWindow>("link-reward");
    tap("BindGameRewardWindow/close");
    tap("GamesWindow/link");
    station<BindGameWindow>("link");
    type("BindGameWindow/player", "4711");
    tap("BindGameWindow/link");
    UNTIL(seesNotice(3369) && team.IsGameBind(1));
    tap("BindGameWindow/close");
    tap("GamesWindow/close");

    GameNotice::ShowShare(false);
    MUST(station<ShareWindow>("share").mTrNone->active());
    tap("ShareWindow/close");

    tap("MainWindow/store");
    tap("PurchaseWindow/report");
    station<BuyReportWindow>("report");
}

WALK(SideWindowsNews) {
    constexpr int giftPack = 6049;
    GameNotice::ShowSystemNotcie("The server rests at midnight.");
    GameNotice::ShowScrollText("Corvin has reached the top of the arena!", 1);
    GameNotice::ShowQuick(ItemInfo::NewItemInfo(giftPack, 1), 1);
    seconds(2);
    station<QuickUseWindow>("lines-and-a-gift");

    receive(NFMsg::CheckVersionAck{.flag = 1});
    Door::OpenFreeGift(FreeGiftPageType::VersionGift);
    station("new-version");
    MUST(canTap("VersionGiftPage/mTrMoney"));
}

WALK(SideWindowsUnused) {
    UIManager& windows = *UIManager::Instance();
    Door::OpenFreeGift(FreeGiftPageType::ShareGift);
    station("share-gift");
    tap("FreeGiftWindow/close");

    windows.OpenWindow<SevenGiftWindow>();
    station("seven-gifts");
    tap("SevenGiftWindow/close");

    bool agreed = false;
    windows.OpenWindow<DisplayItemConfirmWindow>()->ShowConfirm({.info = "Use {0}?"}, ItemInfo::NewItemInfo(15, 3),
                                                                {"these"}, [&agreed] { agreed = true; }, {});
    station("item-question");
    tap("DisplayItemConfirmWindow/trOKBtn");
    MUST(agreed);

    windows.OpenWindow<ChatEntryWindow>();
    bool full = false;
    windows.OpenWindowByParam<GoddessCombatProcessWindow>({.act = [&full] { full = true; }, .quick = true});
    seconds(0.2);
    snapshot("progress");
    UNTIL(full);
}

}  // namespace game
