// The answers that change the run.
#include "model/hero/partner_info.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "player/team_manager.h"
#include "ui/notice/game_notice.h"

namespace game {

static constexpr int noticeConfirmed = 3071;

void MercenaryManager::listenToRun() {
    onAnyRun<NFMsg::MercenaryAck>([this](const auto& ack) { StartMercenary(ack); });
    onAnyRun<NFMsg::MercenaryEndAck>([this](const auto&) {
        ClearData();
        TeamManager::Instance->ChangeStage(StageType::TownStage);
    });
    onAnyRun<NFMsg::MercenaryConfirmAck>([](const auto&) { GameNotice::ShowNotcie(noticeConfirmed); });
    onOwnRun<NFMsg::MercenaryAttrAck>(
        [this](const auto& ack) { SetTeamAttribute(AttributeName(ack.attr), ack.value); });

    onOwnRun<NFMsg::MercenaryPartnerAck>([this](const auto& ack) { AddMercenaryPartner(*ack.partner); });
    onOwnRun<NFMsg::MercenaryPartnerAttrAck>([this](const auto& ack) { OnMercenaryPartnerAttrAck(ack); });
    onOwnRun<NFMsg::MercenaryPartnerDropAck>([this](const auto& ack) { RemovePartner(ack.partnerId); });

    onAnyRun<NFMsg::MercenarySkillAck>([this](const auto& ack) { TeamSkillList.push_back(ack.skill); });
    onAnyRun<NFMsg::MercenarySkillFailAck>([this](const auto& ack) { actionMercenarySkillRate(ack.rate); });
    onOwnRun<NFMsg::MercenaryEventRewardAck>(
        [this](const auto& ack) { actionCaller.CallAction(actionMercenaryEventReward, ack); });
}

void MercenaryManager::OnMercenaryPartnerAttrAck(const NFMsg::MercenaryPartnerAttrAck& ack) {
    constexpr int noticeGridIsFull = 3015;
    const PartnerPtr hero = GetPartner(ack.id);
    if (!hero) return;
    const auto name = AttributeName(ack.attr);
    if (name == AttributeName::formation && hero->Formation() == -1 && ack.value == -1)
        GameNotice::ShowNotcie(noticeGridIsFull);
    hero->SetPartnerAttribute(name, ack.value);
}

void MercenaryManager::listenToShop() {
    onOwnRun<NFMsg::MercenaryShopAck>([this](const auto& ack) {
        mListShopPartner = ack.partners;
        shopLock = ack.isLock;
        actionCaller.CallAction(actionPartnerRefresh, ack.isLock, ack.partners);
    });
    onOwnRun<NFMsg::MercenaryShopLockAck>([this](const auto& ack) {
        shopLock = ack.isLock;
        actionCaller.CallAction(actionShopLock, ack.isLock);
    });
    onOwnRun<NFMsg::MercenaryShopBuyAck>([this](const auto& ack) {
        const bool bought = ack.result > 0;
        if (bought && ack.pos >= 0 && ack.pos < std::ssize(mListShopPartner))
            mListShopPartner[std::size_t(ack.pos)] = 0;
        actionCaller.CallAction(actionPartnerShopBuyResult, ack.pos, bought);
    });
}

void MercenaryManager::listenToBag() {
    onOwnRun<NFMsg::MercenaryEquipAck>([this](const auto& ack) { AddEquip(*ack.equip); });
    onOwnRun<NFMsg::MercenaryEquipPutAck>([this](const auto& ack) { PutEquip(ack.equipid, ack.partnerid, ack.pos); });
    onOwnRun<NFMsg::MercenaryEquipRemoveAck>([this](const auto& ack) { RemoveEquip(ack.equipid); });
    onOwnRun<NFMsg::MercenaryItemAck>([this](const auto& ack) { AddItem(*ack.item); });
    onOwnRun<NFMsg::MercenaryItemRemoveAck>([this](const auto& ack) { RemoveItem(ack.itemid); });
    onAnyRun<NFMsg::EndlessItemUpdateAck>(
        [this](const auto& ack) { UpdateItemNum(ack.items->config, ack.items->num); });
}

}  // namespace game
