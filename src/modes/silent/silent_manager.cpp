#include "modes/silent/silent_manager.h"

#include "doors/silent.h"
#include "schema/tables/silent_rows.wire.h"
#include "ui/notice/toasts.h"

namespace game {

static const GameDataEntry<SilentManager> silentManagerEntry{"SilentManager"};

SilentManager::~SilentManager() {
    if (Instance == this) Instance = nullptr;
}

void SilentManager::Init() {
    Instance = this;
    listenToTower();
    listenToHeaven();
    GameNotice::SettedSilentGold = false;
}

void SilentManager::Clear() {
    ResetData();
    DefaultFloor = 0;
    messages_.UnRegisterAll();
    mEventListener.UnRegisterAll();
    GameNotice::SettedSilentGold = false;
}

void SilentManager::ResetData() {
    resetTower();
    resetHeaven();
}

// ---- doors

bool Door::HasSilentRun() { return SilentManager::Instance && SilentManager::Instance->SilentID >= 1; }

bool Door::SilentRewardWaits() { return SilentManager::Instance && SilentManager::Instance->RewardWaits(); }

int Door::SilentShopFirstAllowance() {
    const SilentManager* tower = SilentManager::Instance;
    const SilentData* reached = tower ? tower->MaxLevelData() : nullptr;
    const SilentData* next = reached && reached->buyCount == 0 ? tower->GetShopData() : nullptr;
    return next ? next->buyCount : 0;
}

std::vector<PartnerPtr> Door::SilentPartners() {
    return SilentManager::Instance ? SilentManager::Instance->GetPartnerList() : std::vector<PartnerPtr>();
}

int Door::SilentStatRate(int rate) {
    return SilentManager::Instance ? SilentManager::Instance->GetProperty().GetAttributeValue(rate) : 0;
}

}  // namespace game
