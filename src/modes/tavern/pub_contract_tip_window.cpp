#include "modes/tavern/pub_contract_tip_window.h"

#include "content/language_manager.h"
#include "model/item/item_info.h"
#include "model/rows.h"
#include "schema/tables/tavern_rows.wire.h"
#include "schema/tables/team_dungeon_rows.wire.h"
#include "shops/shop_manager.h"
#include "ui/notice/help.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PubContractTipWindow)

void Door::OpenContractTip(ContractTipType type) {
    UIManager::Instance()->OpenWindowByParam<PubContractTipWindow>(type);
}

static ItemInfoPtr itemOfOffer(ContractTipType type, int id) {
    if (type == ContractTipType::TeamCopy) {
        const auto* offer = row<TeamCopyShopData>(id);
        return offer ? ItemInfo::NewItemInfo(offer->itemid, 1) : nullptr;
    }
    const auto* offer = row<PubContractData>(id);
    return offer ? ItemInfo::NewItemInfo(offer->itemId, 1) : nullptr;
}

void PubContractTipWindow::OnOpenWindow() {
    constexpr int textGroup = 410594;
    for (std::size_t i = 0; i < mLabTitle.size(); ++i)
        mLabTitle[i]->setText(LanguageManager::GetLanguage(textGroup, i + 1));
    for (std::size_t i = 0; i < std::min(mListIcon.size(), mListRare.size()); ++i) showOffer(i);

    const std::vector<GoodsPtr>& current = ShopManager::Instance->PubContractList().All();
    if (current.empty()) return;
    const int group = current.front()->ConfigID() / 100;
    for (std::size_t i = 0; i < mListBk.size(); ++i)
        mListBk[i]->setSprite(int(i) + 1 == group ? "fb-xqd1" : "fb-xqd1-1");
}

void PubContractTipWindow::showOffer(std::size_t place) {
    constexpr std::size_t groupSize = 5;
    const ItemInfoPtr item = itemOfOffer(mType, int(100 * (place / groupSize + 1) + place % groupSize + 1));
    if (!item) return;
    mListIcon[place]->setSprite(item->Icon());
    mListRare[place]->setSprite(engine::join("qiyue-k", int(item->Quality())));
    engine::ui::TouchListener::of(mListIcon[place]->object()).click = [item](Node&) {
        ShowHelp(item->Name(), item->Des());
    };
}

void PubContractTipWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
