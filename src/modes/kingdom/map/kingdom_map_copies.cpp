// The maps that a kingdom opens for a while beside its own.
#include "content/language_manager.h"
#include "doors/kingdom_map.h"
#include "modes/kingdom/kingdom_manager.h"
#include "modes/kingdom/map/kingdom_map.h"
#include "net/network_manager.h"
#include "player/team_manager.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "ui/notice/tips_window.h"
#include "ui/ui_manager.h"

namespace game {
namespace {

std::string textOfMap(int config, int ofCopy, int ofMain) {
    const int text = config == kingdomCopyMap ? ofCopy : config == kingdomMainMap ? ofMain : 0;
    return text ? LanguageManager::GetLanguage(text) : "unknown map";
}

}  // namespace

std::string Door::GetMapCopyName(int map) { return KingdomMap::GetMapCopyName(map); }

std::string KingdomMap::GetMapCopyName(int config) { return textOfMap(config, 65276, 45014); }
std::string KingdomMap::GetMapCopyDes(int config) { return textOfMap(config, 65277, 0); }

void KingdomMap::ShowMapDetail(int config) {
    UIManager::Instance()->OpenWindow<TipsWindow>()->ShowTips(GetMapCopyName(config), textOfMap(config, 65278, 45011));
}

void KingdomMap::QueryOpenMap(int config) {
    const std::int64_t kingdom = KingdomManager::Instance->Kingdom().id;
    if (config != 0 && kingdom != 0) Send(NFMsg::OpenKingdomMapReq{.kId = kingdom, .map_config = config});
}

void KingdomMap::setOpenedMaps(const std::vector<NFMsg::MsgKingdomMap>& maps) {
    OpenedMaps.clear();
    for (const NFMsg::MsgKingdomMap& map : maps)
        if (map.open_flag > 0) OpenedMaps[map.config] = map.endTime;
}

void KingdomMap::OnQueryOpenKingdomMap(const NFMsg::OpenKingdomMapAck& ack) {
    const bool isCopy = ack.map->config == kingdomCopyMap;
    if (ack.map->open_flag > 0) {
        OpenedMaps[ack.map->config] = ack.map->endTime;
        const bool mayEnter = TeamManager::Instance->Level() >= KingdomParamData::Instance.boneOpenLevel &&
                              IsUnderWay<NFMsg::OpenKingdomMapReq>();  // else another member has opened it
        if (isCopy && mayEnter && GetCurStageType() == StageType::KingdomStage) QueryMap(kingdomCopyMap);
    } else if (OpenedMaps.erase(ack.map->config) && isCopy && GetCurStageType() == StageType::KingdomShikongStage) {
        TeamManager::Instance->ChangeStage(StageType::TownStage);
    }
}

}  // namespace game
