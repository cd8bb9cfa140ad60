#include "modes/tavern/pub_stage.h"

#include "doors/tavern.h"
#include "kit/entrances.h"
#include "modes/tavern/pub_shop_window.h"
#include "player/team_manager.h"
#include "shops/shop_manager.h"
#include "ui/ui_manager.h"

namespace game {

DEFINE_COMPONENT(PubStage)

void Door::OpenPub() { TeamManager::Instance->ChangeStage(StageType::PubStage); }
static const Entrance pubEntrances[] = {{CityUIType::pub, Door::OpenPub},
                                        {LinkType::Tavern, Door::OpenPub, FunType::pub}};

LoadingWatcher Door::GetPubLoadingProcess() { return PubStage::GetPubLoadingProcess(StageType::PubStage); }

void PubStage::OnRunStart() {
    ShopManager& shops = *ShopManager::Instance;
    shop_ += shops.actionPubShopBuy.add([this](int pos, bool success) { OnPubShopBuy(pos, success); });
    shop_ += shops.actionPubShopQuery.add([this](const std::vector<int>& posList, int) { OnPubShopQuery(posList); });
    UIManager::Instance()->OpenWindow<PubShopWindow>();
    PubSceneStage::OnRunStart();
}

void PubStage::OnPubShopQuery(const std::vector<int>& posList) {
    for (std::size_t pos = 0; pos < mListActor.size(); ++pos) {
        PubActor& actor = mListActor[pos];
        if (posList.empty() && actor.IsSettled()) continue;  // an empty answer only ends the loading
        if (pos < posList.size() && posList[pos] != 0)
            actor.CreatePartner(posList[pos]);
        else
            actor.Revert();
    }
}

void PubStage::OnPubShopBuy(int pos, bool success) {
    if (success && pos >= 0 && pos < int(mListActor.size())) mListActor[std::size_t(pos)].Revert();
}

}  // namespace game
