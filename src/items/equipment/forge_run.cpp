#include "items/equipment/forge_run.h"

#include "core/sign_in_reset.h"
#include "doors/items.h"
#include "engine/base/clock.h"
#include "items/equipment/forge_windows.h"
#include "kit/unlocks.h"
#include "model/hero/partner_info.h"
#include "model/item/equip_item_info.h"
#include "net/network_manager.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "schema/gear.wire.h"
#include "schema/tables/gear_rows.wire.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"

namespace game {

static const SignInReset slowsTheForge([] { ForgeRun::fastSpeed = false; });

EquipPtr SnapshotOf(const EquipItemInfo& equip) {
    const auto copy = std::make_shared<EquipItemInfo>(equip.ItemData());
    copy->SetForgeLevel(equip.ForgeLevel());
    copy->SetUpLevel(equip.UpLevel());
    return copy;
}

EquipPtr ForgeRun::Equip() const { return mPartner ? mPartner->GetEquip(nowItemType) : nullptr; }

void ForgeRun::Show(PartnerPtr hero, int slot) {
    mPartner = std::move(hero);
    nowItemType = slot;
    mOldEquip = nullptr;
    setTarget(0);
}

static bool isStepUnderWay() {
    return IsUnderWay<NFMsg::PartnerEquipForgeReq>() || IsUnderWay<NFMsg::PartnerEquipUpReq>();
}

void ForgeRun::setTarget(int level) {
    stepWaits_ = false;
    targetLevel = level;
    const EquipPtr equip = Equip();
    engine::clock().timeScale = fastSpeed && equip && equip->ForgeLevel() < level ? 2 : 1;
}

void ForgeRun::ResetTargetLevel() {
    const EquipPtr equip = Equip();
    setTarget(equip ? equip->ForgeLevel() : 0);
}

void ForgeRun::finish() {
    setTarget(0);
    const EquipPtr before = std::exchange(mOldEquip, nullptr), after = Equip();
    if (before && after) UIManager::Instance()->OpenWindowByParam<ForgeFinishWindow>({before, after});
}

void ForgeRun::Abandon() {
    if (const EquipPtr equip = Equip(); equip && equip->ForgeLevel() < targetLevel) finish();
}

ForgeRun::Refusal ForgeRun::refusal(const EquipItemInfo& equip, bool showSource) const {
    constexpr int materialMissing = 3022, notAtCap = 3185;
    const TeamManager& team = *TeamManager::Instance;
    if (isForge && !equip.IsMaxForge()) {
        GameNotice::ShowNotcie(notAtCap);
        return Refusal::Goods;
    }
    const EquipData* step = isForge ? equip.NextUpData() : equip.NextForgeData();
    if (!step) return Refusal::NoStep;
    if (!CheckLevel(isForge ? equip.UpNeedLevel() : equip.ForgeNeedLevel())) return Refusal::Level;
    if (!isForge && team.Gold() < step->needGold) {
        GameUtils::OnCurrencyNotEnough(AttributeName::gold);
        return Refusal::Goods;
    }
    for (const auto& [item, count] : isForge ? step->protectUpNeedItem : step->protectNeedItem) {
        if (team.GetItemCountByConfigID(item) >= count) continue;
        if (const ItemPtr material = showSource ? ItemInfo::NewItemInfo(item, 1) : nullptr) Door::OpenItem(material);
        GameNotice::ShowNotcie(materialMissing);
        return Refusal::Goods;
    }
    return Refusal::None;
}

ForgeRun::Refusal ForgeRun::Check(bool showSource) {
    const EquipPtr equip = Equip();
    const Refusal found = equip ? refusal(*equip, showSource) : Refusal::NoStep;
    if (found != Refusal::None) setTarget(0);
    return found;
}

void ForgeRun::SendStep() const {
    PlayerRequests& requests = *TeamManager::Instance->requests;
    isForge ? requests.PartnerEquipUp(mPartner->id, nowItemType)
            : requests.PartnerEquipForge(mPartner->id, nowItemType);
}

void ForgeRun::Start(int level) {
    const EquipPtr equip = Equip();
    if (!equip) return;
    setTarget(level);
    mOldEquip = SnapshotOf(*equip);
    SendStep();
}

void ForgeRun::Advance() {
    const EquipPtr equip = Equip();
    if (!equip) return;
    isForge = equip->IsMaxForge() && !equip->IsMaxUP();
    if (equip->ForgeLevel() == targetLevel) return finish();
    if (equip->ForgeLevel() > targetLevel) return setTarget(0);
    const Refusal found = Check(false);
    if (found == Refusal::None) isStepUnderWay() ? void(stepWaits_ = true) : SendStep();
    if (found == Refusal::Goods) finish();
}

bool ForgeRun::EndIfRefused() {
    if (!IsRunning() || isStepUnderWay()) return false;
    if (std::exchange(stepWaits_, false)) {
        SendStep();
        return false;
    }
    setTarget(0);
    mOldEquip = nullptr;  // nothing is finished
    return true;
}

}  // namespace game
