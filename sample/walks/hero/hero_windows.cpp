#include "doors/hero.h"
#include "hero/book/partner_book_window.h"
#include "hero/book/select_race_window.h"
#include "hero/comments/partner_msg_window.h"
#include "hero/comments/partner_recommend_window.h"
#include "hero/contracts/card_shop_window.h"
#include "hero/contracts/partner_shop_window.h"
#include "hero/detail/partner_clothes_tip.h"
#include "hero/detail/partner_window.h"
#include "hero/story/partner_get_window.h"
#include "hero/story/partner_story_window.h"
#include "hero/story/partner_texture_window.h"
#include "model/hero/partner_info.h"
#include "model/item/equip_item_info.h"
#include "model/skill/ability_info.h"
#include "player/team_manager.h"
#include "sample/server/player_state.h"
#include "sample/walks/support/walk.h"

namespace game {

WALK_FROM_START(HeroEquipment) {
    constexpr int greenOre = 3027, blueOre = 3028;
    player().of<sample::PlayerState>().stack(blueOre).num = 6;
    signIn();
    TeamManager& team = *TeamManager::Instance;
    const PartnerPtr bram = team.GetPartnerByConfigID(1001);
    tap("MainWindow/hero");
    station<PartnerBookWindow>("book");
    tap("scroll/1001/UnlockedBookUI/root");
    PartnerWindow& hero = station<PartnerWindow>("abilities");

    tap("PartnerWindow/slots/1");
    station("empty slot");
    tap("equipment/wear");
    UNTIL(bram->GetEquip(1));
    tap("equipment/wear");
    UNTIL(bram->GetEquip(1)->ConfigId() == 4012);
    MUST_EQ(team.GetItemCountByConfigID(greenOre), 24);
    station("upgraded");
    tap("equipment/wear");
    UNTIL(seesNotice(3022));
    tap(hero.equipPanel->mEquipMats[1]);
    station("recipe");
    tap("equipment/combine");
    UNTIL(team.GetItemCountByConfigID(blueOre) == 8);
    MUST_EQ(team.GetItemCountByConfigID(greenOre), 16);

    tap("equipment/forge");
    UNTIL(hero.sidePanels->mTrForgeTip->localPosition().x == 40);
    station("forge");
    tap("equipment/forge");

    tap("PartnerWindow/slots/2");
    tap("equipment/wear");
    tap(hero.equipPanel->mFirstSource);
    station("sources");
    MUST(canTap("text:Challenge"));
    tap("equipment/back");
    MUST_EQ(hero.nowItemType(), 0);
    MUST_EQ(hero.sidePanels->Level(), 0);

    tap("abilities/1/levelup");
    UNTIL(bram->GetAbilityInfoList().front()->Level() == 2);
    tap(hero.abilityPage->skillUIs[0]);
    station("skill");
    tap("tabs/attribute");
    station("stats");
    tap("explain");
    UNTIL(sees("How much damage a fighter can take."));
    tap("PropertyTipsWindow/close");
    tap("tabs/attribute");
    MUST_EQ(hero.nowPageType(), PartnerPageType::ability);
    tap("tabs/fates");
    station("bonds");
    tap("tabs/partnercard");
    station("cards");
    tap("PartnerWindow/stars");
    station("stars");
    tap("PartnerWindow/next");
    MUST(hero.Hero() != bram);
    tap("PartnerWindow/previous");
    MUST(hero.Hero() == bram);
    tap("mWdRight/close");
    window<PartnerBookWindow>();
}

WALK(HeroStoryAndComments) {
    const PartnerPtr bram = TeamManager::Instance->GetPartnerByConfigID(1001);
    Door::OpenPartner(bram);
    tap("PartnerWindow/skins");
    tap("PartnerClothesUI#1");
    station<PartnerClothesTip>("skins");
    tap("PartnerClothesTip/wear");
    UNTIL(bram->Cloth() == 1 && !opened<PartnerClothesTip>());

    tap("PartnerWindow/comments");
    PartnerMsgWindow& board = window<PartnerMsgWindow>();
    UNTIL(board.mLabNowPage->text() == "1/3");
    tap("PartnerMsgItemUI#0/like");
    UNTIL(sees("101"));
    tap("PartnerMsgWindow/up");
    UNTIL(board.mLabUpCount->text() == "215");
    station("comments");
    board.OnClickDownPage();
    board.OnClickDownPage();  // before the reply: it doesn't count
    UNTIL(board.mLabNowPage->text() == "2/3");
    type("PartnerMsgWindow/input", "#1 [ff0000]tank&9|forged|1|0");
    tap("PartnerMsgWindow/post");
    UNTIL(seesNotice(37));
    tap("PartnerMsgWindow/latest");
    UNTIL(sees("＃1 [ff0000]tank＆9｜forged｜1｜0"));
    station("posted");
    tap("PartnerMsgWindow/close");

    tap("PartnerWindow/recommend");
    UNTIL(sees("66%"));
    station<PartnerRecommendWindow>("recommendations");
    tap("PartnerRecommendWindow/close");

    tap("PartnerWindow/story");
    PartnerStoryWindow& story = station<PartnerStoryWindow>("story");
    tap("PartnerStoryWindow/next");
    MUST_EQ(story.mLabPage->text(), "2/2");
    station("second page");
}

WALK(HeroSummon) {
    constexpr int orla = 1004, herContract = 2004;
    TeamManager& team = *TeamManager::Instance;
    Door::OpenPartnerShop(PartnerShopWindow::soulPage);
    PartnerShopWindow& shop = window<PartnerShopWindow>();
    const auto offerOf = [&](int item) -> const engine::Component* {
        for (const auto& cell : shop.mScroll->cells())
            if (const auto* offer = cell->Data().as<GoodsPtr>(); offer && (*offer)->ItemID() == item) return cell.get();
        return nullptr;
    };
    UNTIL(offerOf(herContract));
    tap(offerOf(herContract)->object().find("buy"));
    confirm();
    UNTIL(shop.mLabNum->text() == "30/30");
    station("contracts");
    tap("PartnerShopWindow/close");

    tap("MainWindow/hero");
    tap("PartnerBookWindow/race");
    tap("SelectRaceWindow/1");
    station<SelectRaceWindow>("races");
    tap("SelectRaceWindow/close");
    swipe("scroll/1001/UnlockedBookUI/root", {0, 260});
    tap("PartnerBookWindow/sort");
    station("locked");
    tap("PartnerBookWindow/sort");
    tap("scroll/1004/summon");
    window<PartnerTextureWindow>();
    seconds(1);
    station("artwork");
    tap("PartnerTextureWindow/close");
    PartnerGetWindow& reveal = window<PartnerGetWindow>();
    UNTIL(reveal.mTrStar[1]->active());
    station("reveal");
    MUST(!reveal.mTrStar[2]->active());
    tap("PartnerGetWindow/ok");
    MUST(team.GetPartnerByConfigID(orla));
    MUST_EQ(team.GetItemCountByConfigID(herContract), 0);
    tap("PartnerBookWindow/close");

    Door::OpenCardShop(0);
    CardShopWindow& cards = window<CardShopWindow>();
    tap("CardContractUI#1");
    const int card = cards.Selected()->ItemID(), owned = team.GetItemCountByConfigID(card),
              left = cards.Selected()->LeftCount();
    tap("mTrRightPage/buy");
    confirm();
    UNTIL(team.GetItemCountByConfigID(card) == owned + 1 && cards.Selected()->LeftCount() == left - 1);
    station("cards");
}

}  // namespace game
