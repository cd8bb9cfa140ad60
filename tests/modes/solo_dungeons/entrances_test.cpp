// The ways into the solo dungeons, other than their buildings.
#include "kit/entrances.h"
#include "content/language_manager.h"
#include "doors/items.h"
#include "doors/tasks.h"
#include "model/item/item_info.h"
#include "modes/origin/origin_window.h"
#include "modes/tower/jialan_window.h"
#include "modes/tower/pages/jialan_shop_page.h"
#include "modes/trials/brave_window.h"
#include "support/game.h"
#include "tasks/task_manager.h"
#include "tasks/task_window.h"

namespace game {
namespace {

struct SoloEntrance : Game {
    void followTaskLink(LinkType link, int param = 0) {
        Door::OpenTasks();
        window<TaskWindow>();
        frames(3);  // until the city's window has gone
        TaskManager::ToLink(int(link), param);
    }
};

TEST_F(SoloEntrance, TasksLeadToAllThree) {
    followTaskLink(LinkType::Brave, 102);
    UNTIL(canTap("BraveWindow/challenge"));
    EXPECT_EQ(window<BraveWindow>().Chosen().trial, 102);
    followTaskLink(LinkType::Origin);
    window<OriginWindow>();
    followTaskLink(LinkType::JiaLan);
    window<JiaLanWindow>();
}

TEST_F(SoloEntrance, AnItemLeadsToItsGoodsInTheTowerShop) {
    constexpr int sold = 3020;
    Door::OpenItem(ItemInfo::NewItemInfo(sold, 1));
    tap("text:" + LanguageManager::GetLanguage(410308));
    UNTIL(canTap("JiaLanShopPage/buy"));
    EXPECT_EQ(window<JiaLanWindow>().object().getInChildren<JiaLanShopPage>()->Chosen()->ItemID(), sold);
}

TEST_F(SoloEntrance, TheCitysEventLeadsToItsTrial) {
    tap("MainWindow/events/Brave");
    UNTIL(canTap("BraveWindow/challenge"));
    EXPECT_EQ(window<BraveWindow>().Chosen().trial, 205);
}

}  // namespace
}  // namespace game
