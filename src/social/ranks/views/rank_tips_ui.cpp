#include "social/ranks/views/rank_tips_ui.h"

#include "engine/text/literal.h"
#include "model/hero/model_info.h"
#include "model/hero/partner_clothes_info.h"
#include "player/other_players.h"
#include "player/team_manager.h"
#include "social/ranks/rank_manager.h"
#include "social/ranks/views/player_facts.h"
#include "ui/mode_widgets.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(RankTipsUI)

void RankTipsUI::RefreshPlayer(const NFMsg::QueryServiceRankAck& card, const CardOptions& options) {
    id = card.id;
    sprBG->setAtlas(options.showAlphaBG ? "NewCommonAtlas2" : "NewCommonAtlas");
    sprBG->setSprite(options.showAlphaBG ? "phb-jsd2" : "ybzl-phxqd1");
    trCheckFormation->setActive(options.showCheckFormation);
    showFacts(card);
    showFigure(card);
    for (std::size_t i = 0; i < mPIconList.size(); ++i)
        mPIconList[i]->Show(i < card.show_partners.size() ? &card.show_partners[i] : nullptr, id);
    sprParIcon->object().setActive(false);
    if (options.partnerCfg > 0) RankManager::Instance->QueryServiceRankPartner(id, options.cross, options.partnerCfg);
}

void RankTipsUI::showFacts(const NFMsg::QueryServiceRankAck& card) {
    ShowHead(mSprIcon, mSprIconFrame, card.head);
    mLabName->setText(engine::literal(card.name));
    mLabLevel->setText(card.level);
    mLabKingdom->setText(PlayerFacts::Kingdom(card.kingdom));
    mLabArenaRank->setText(PlayerFacts::ArenaRank(card.arena_rank));
    mLabPeakRank->setText(PlayerFacts::PeakRank(card.peak_rank));
    mLabPartnerCount->setText(PlayerFacts::PartnerCount(card.partner_count));
    const auto band = PlayerFacts::VortalBand(card.vortal_rank);
    mLabVortalRank->object().setActive(band.has_value());
    if (band) mLabVortalRank->setText(PlayerFacts::VortalRank(*band));
}

void RankTipsUI::showFigure(const NFMsg::QueryServiceRankAck& card) {
    const ClothesPtr skin = card.model < 1 ? nullptr : PartnerClothesInfo::NewPartnerClothesInfo(card.model, 0, false);
    const ModelPtr model =
        skin ? ModelInfo::NewModelInfo(skin->ModelID()) : GameUtils::GetModelByIcon(card.head % 100000);
    Recycle();
    if (model) mPreviewCtrl->PreviewActor(*model, {.showWin = true});
}

void RankTipsUI::RefreshPartnerIcon(const NFMsg::QueryServiceRankPartnerAck& answer) {
    if (answer.id != id) return;
    const bool hasIt = answer.partner && answer.partner->configID > 0;
    sprParIcon->object().setActive(hasIt);
    if (hasIt) sprParIcon->Show(&*answer.partner, id);
}

void RankTipsUI::OnClickCheckFormation() {
    GameUtils::PlaySound("page");
    TeamManager::Instance->otherPlayers->QueryPlayerArenaDefFormation(id);
}

}  // namespace game
