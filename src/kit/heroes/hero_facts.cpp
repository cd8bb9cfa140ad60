#include "kit/heroes/hero_facts.h"

#include "model/hero/partner_info.h"
#include "player/team_manager.h"
#include "ui/notice/tips_window.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

PartnerPtr OwnOrNewHero(int config) {
    const PartnerPtr own = TeamManager::Instance->GetPartnerByConfigID(config);
    return own ? own : PartnerInfo::NewConfigPartner(config, 1);
}

static void explainRange(int title, int text) {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindow<TipsWindow>()->ShowTips(title, text);
}
void ExplainMoveRange() { explainRange(1048, 1098); }
void ExplainAttackRange() { explainRange(1049, 1099); }

}  // namespace game
