#include "social/ranks/views/rank_partner_tip.h"

#include "core/stage_type.h"
#include "engine/scene/visuals.h"
#include "engine/text/literal.h"
#include "figures/preview_utils.h"
#include "model/hero/model_info.h"
#include "player/player_services.h"
#include "player/team_manager.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

void lightPodium() {
    const auto& lights = PreviewUtils::Instance().goLight;
    engine::Object* lamp = lights ? lights->child(0) : nullptr;
    if (!lamp || GetCurStageType() == StageType::PubStage) return;
    lamp->setRotation(engine::fromEuler({40.22f, -10.00006f, 0}));
    if (auto* light = lamp->get<engine::Light>()) light->shadowStrength = 0.478f;
}

}  // namespace

DEFINE_VIEW(RankPartnerTip)

void RankPartnerTip::SetPartner(std::span<const RankRow> rows) {
    if (!rows.empty()) lightPodium();
    players_.clear();
    for (std::size_t i = 0; i < mListPlace.size(); ++i) {
        mListPlace[i]->setActive(i < rows.size());
        mPreviewCtrlList[i]->Recycle();
        if (i >= rows.size()) continue;
        players_.push_back(rows[i].id);
        mListName[i]->setText(engine::literal(rows[i].name));
        if (const ModelPtr model = GameUtils::GetModelByIcon(rows[i].head % 100000))
            mPreviewCtrlList[i]->PreviewActor(*model, {.openShader = false});
    }
    Refresh(rows);
}

void RankPartnerTip::Refresh(std::span<const RankRow> rows) {
    for (std::size_t i = 0; i < std::min(rows.size(), players_.size()); ++i) {
        mListZan[i]->setText(rows[i].upvote);
        mListBtn[i]->setGrey(TeamManager::Instance->services->HasUpvote(rows[i].id));
    }
}

void RankPartnerTip::Recycle() {
    for (const auto& preview : mPreviewCtrlList) preview->Recycle();
}

void RankPartnerTip::OnClickUpvote(Node& button) {
    GameUtils::PlaySound("click");
    const auto place = TouchListener::of(button).param<std::size_t>();
    if (place < players_.size()) TeamManager::Instance->services->UpvotePlayer(players_[place]);
}

}  // namespace game
