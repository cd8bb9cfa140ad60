/*
 * Finds the hero to show for a config id, opens the help texts behind its values and colours a
 * range that differs from its plain value.
 */
#include "kit/heroes/hero_facts.h"

#include "engine/base/log.h"
#include "model/hero/partner_info.h"
#include "model/hero/stat_texts.h"
#include "player/team_manager.h"
#include "schema/tables/hero_rows.wire.h"
#include "ui/notice/help.h"
#include "ui/widget_helpers.h"

namespace game {

PartnerPtr OwnOrNewHero(int config) {
    const PartnerPtr own = TeamManager::Instance->GetPartnerByConfigID(config);
    return own ? own : PartnerInfo::NewConfigPartner(config, 1);
}

void ExplainStat(PropertyType stat) {
    // A stat without a name row opens no help.
    if (const PropertyNameData* data = GameUtils::GetPropertyNameData(stat)) ShowHelp(data->nameLid, data->desLid);
}
void ExplainMoveRange() { ShowHelp(1048, 1098); }
void ExplainAttackRange() { ShowHelp(1049, 1099); }

// GreenIfRaised(4, 3) gives "[00ff00]4[-]", while (3, 3) gives a bare "3".
std::string GreenIfRaised(int range, int plain) {
    return range == plain ? std::to_string(range) : engine::join("[00ff00]", range, "[-]");
}

}  // namespace game
