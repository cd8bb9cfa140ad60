#include "modes/eternal/map/map_cells.h"

#include "engine/base/log.h"
#include "model/hero/partner_info.h"
#include "modes/eternal/eternal_array_rules.h"
#include "modes/eternal/eternal_manager.h"
#include "modes/eternal/map/ecity_map_manager.h"
#include "ui/widget_helpers.h"
#include "ui/widgets/small_widgets.h"

namespace game {

DEFINE_VIEW(MapGirdUI)

void MapGirdUI::RefreshInfo(const GirdInfo& info) {
    configId_ = info.ConfigID;
    object().setName(engine::join("MapGirdUI_", info.RealID()));
    object().setLocalPosition(ECityMapManager::TsvMapPos(info.Node));
    mSprIcon->setAtlas(info.checkpointType == CheckpointType::start ? LanguageAtlasName() : "EternalAtlas");
    mSprIcon->setSprite(ECityMapManager::GetIconName(info.checkpointType));
    mSprIcon->setGrey(info.IsFinish);
    mColBox->setEnabled(!info.IsFinish);
}

void MapGirdUI::ClickGird() {
    GameUtils::PlaySound("click");
    const GirdInfo* info = ECityMapManager::Instance->GetGirdInfo(configId_);
    if (info && actionClickGird) actionClickGird(*info);
}

DEFINE_VIEW(EternalTeamUI)

void EternalTeamUI::RefreshUI() {
    const EternalTeamInfo& team = EternalManager::Instance->GetTeamByIndex(index);
    const std::vector<PartnerPtr> heroes = team.Partners();
    const auto best = std::ranges::min_element(
        heroes, {}, [](const PartnerPtr& hero) { return std::pair(-hero->Quality(), hero->ConfigID()); });
    mLabPartner->setText(engine::join(heroes.size(), "/", EternalTeamInfo::maxHeroes));
    mSprIcon->setSprite(heroes.empty() ? "" : "w-" + (*best)->Icon());
    mSprHP->setFillAmount(team.GetHpRate());
}

void EternalTeamUI::OnClickTeam() {
    GameUtils::PlaySound("click");
    EternalArrayRules::Open(index);
}

}  // namespace game
