/*
 * Offers the pieces of a trader and sends back the one that is bought. OnOpenWindow pairs the
 * pieces in the message with the prices in the event's row and fills a cell for each match. A cell
 * checks the price against the run's coins before it passes its piece to EventChoice, while a skip
 * sends 0. The reward reply then leads back to the mercenary stage.
 */
#include "modes/mercenary/run/events/mercenary_event_e_window.h"

#include <algorithm>

#include "content/language_manager.h"
#include "kit/currency/currency_window.h"
#include "kit/gear/equip_text.h"
#include "kit/gear/gear_looks.h"
#include "model/item/equip_item_info.h"
#include "model/rows.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "net/network_manager.h"
#include "player/team_manager.h"
#include "ui/motion/slide.h"
#include "ui/notice/currency_shortage.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MercenaryEventEquipUI)
DEFINE_VIEW(MercenaryEventEWindow)

void MercenaryEventEquipUI::SetEquip(const EquipItemInfo& piece, int price) {
    constexpr int textType = 55;
    config = piece.ConfigId();
    cost = price;
    mSprIcon->setSprite(piece.Icon());
    mSprRare->setSprite(piece.QualityIcon());
    ShowQualityName(*mLabName, piece.Name(), int(piece.Quality()));
    mLabType->setText(
        LanguageManager::GetLanguage(textType, LanguageManager::GetItemSubTypeName(int(piece.ItemType()))));
    ShowPrice(*mLabCost, price, MercenaryManager::Instance->MercenaryCoin());

    std::string stats = StatLines(piece.GetProperty(), "[e8cd95]", ":[-][E9E9E9] ", "[-]\n");
    // Takes off the last line break, which would otherwise count towards the height measured
    // below.
    if (!stats.empty()) stats.pop_back();
    mLabEquipProperty->setText(stats);
    mLabEquipSkill->setText(EquipAbilityLines(piece));
    mLabEquipDes->setText(piece.Des());
    // An empty label counts as 0 here, whatever height it reports. With stats 40 high and
    // abilities 30 high, the abilities go to 10 and the description to 71 - 40 - 30 = 1. With
    // neither, the description has its fixed place at -11.
    const int statsHeight = stats.empty() ? 0 : mLabEquipProperty->height();
    const bool bare = stats.empty() && piece.Abilitys().empty();
    PlaceY(&mLabEquipSkill->object(), float(50 - statsHeight));
    PlaceY(&mLabEquipDes->object(), bare ? -11 : float(71 - statsHeight - mLabEquipSkill->height()));
}

void MercenaryEventEquipUI::OnClickBuy() {
    GameUtils::PlaySound("click");
    // A cell that was never filled has config 0, which EventChoice would take for the same answer
    // as OnClickSkip gives.
    if (config <= 0) return;
    // A price equal to the coins at hand is still affordable.
    if (cost > MercenaryManager::Instance->MercenaryCoin())
        return GameUtils::OnCurrencyNotEnough(AttributeName::mercenary_coin);
    actionClickBuy(config);
}

void MercenaryEventEWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::Independent);
    for (const auto& cell : mEquipList)
        cell->actionClickBuy = [](int piece) { MercenaryManager::Instance->EventChoice(piece); };
}

void MercenaryEventEWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::MercenaryAndFood); }

void MercenaryEventEWindow::OnRegisterEvent() {
    // Whatever the reply contains, the stage is changed, so a purchase and a skip end the same
    // way.
    whileOpen += MercenaryManager::Instance->actionMercenaryEventReward.add(
        [](const NFMsg::MercenaryEventRewardAck&) { TeamManager::Instance->ChangeStage(StageType::MercenaryStage); });
}

void MercenaryEventEWindow::OnOpenWindow() {
    const auto* event = row<MercenaryEventData>(msg.configId);
    // Without a row there are no prices, and every cell is then hidden.
    const std::vector<IntPair> prices = event ? event->itemDic : std::vector<IntPair>();
    mLabName->setText(MercenaryManager::Instance->GetMercenaryName());
    for (std::size_t i = 0; i < mEquipList.size(); ++i) {
        // A cell stays hidden if the message has no piece for it, if the piece has no price in the
        // row, or if no item can be made from its id. With two pieces sent, the third cell gets
        // prices.end() without reading past the list.
        const auto price =
            i < msg.equip.size() ? std::ranges::find(prices, msg.equip[i], &IntPair::first) : prices.end();
        const EquipPtr piece = price != prices.end() ? EquipItemInfo::NewEquipItemInfo(price->first) : nullptr;
        mEquipList[i]->object().setActive(piece != nullptr);
        if (piece) mEquipList[i]->SetEquip(*piece, price->second);
    }
}

void MercenaryEventEWindow::OnClickSkip() {
    GameUtils::PlaySound("click");
    MercenaryManager::Instance->EventChoice(0);
}

void MercenaryEventEWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    // While the answer to a choice is still awaited the window stays open, as its reply handler
    // has to change the stage.
    if (!IsUnderWay<NFMsg::MercenaryEventReq>()) Close();
}

}  // namespace game
