#include "modes/seasonal/words/ziji_manager.h"
#include "modes/seasonal/words/ziji_shop_page.h"
#include "modes/seasonal/words/ziji_tip_window.h"
#include "modes/seasonal/words/ziji_window.h"
#include "player/team_manager.h"
#include "sample/server/rivals.h"
#include "sample/walks/seasonal/pages.h"
#include "sample/walks/support/walk.h"

namespace game {

WALK(WordsTogether) {
    tap("MainWindow/events/Ziji");
    auto& list = sample::shownPage<ZijiMainPage>(station<ZijiWindow>("words"));
    tap("ZijiMainPage/create");
    auto& dialog = window<ZijiTipWindow>();
    const auto character = [&](std::size_t index) { tap(dialog.mCharacters->mSprIcons.at(index)); };
    character(2);
    character(0);
    station("a new word");
    character(5);
    UNTIL(seesNotice(3035));
    tap("ZijiTipWindow/create");
    confirm();
    UNTIL(!opened<ZijiTipWindow>());
    MUST(sent<NFMsg::CollectWordsCreateReq>().at(0).words == std::vector{6003, 6001});
    MUST(sees("Rowan's word") && sees("Left today: 4"));

    tap("ZijiUI#0");
    character(0);
    UNTIL(seesNotice(1039));
    character(1);
    confirm();
    UNTIL(dialog.mCharacters->mSprIcons.at(1)->spriteName() == "cjhd-z2");
    seconds(3);
    station("filled");
    tap("ZijiTipWindow/close");
    tap("ZijiUI#2");
    character(8);  // the last one that it lacks
    confirm();
    UNTIL(!opened<ZijiTipWindow>());

    type(list.mInput, sample::rival(5).name);
    tap("ZijiMainPage/find");
    UNTIL(list.mScroll->items().size() == 1);
    station("found");
    tap(list.mTrEmpty);
    MUST_EQ(list.mScroll->items().size(), 5);

    const int points = TeamManager::Instance->ZnqPoint();
    for (const char* tab : {"tabs/ZijiShop", "tabs/ZijiMain", "tabs/ZijiShop"}) tap(tab);
    UNTIL(canTap("mTrBuy/buy"));
    tap("ZijiShopUI/look");
    station("shop");
    tap("mTrBuy/buy");
    confirm();
    UNTIL(TeamManager::Instance->HasMainCityFlag(2));
    MUST_EQ(TeamManager::Instance->ZnqPoint(), points - 960);
    tap("ZijiWindow/close");
    window("MainWindow");
}

}  // namespace game
