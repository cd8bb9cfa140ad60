#include "formation/views/formation_window.h"

#include "content/hero_lookups.h"
#include "content/language_manager.h"
#include "doors/formation.h"
#include "engine/text/literal.h"
#include "figures/preview_utils.h"
#include "formation/window/array_cells.h"
#include "model/formation/lineup_info.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "player/other_players.h"
#include "player/team_manager.h"
#include "player/window_memory.h"
#include "schema/tables/hero_rows.wire.h"
#include "ui/mode_widgets.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(FormationPartnerArrayUI)
DEFINE_VIEW(FormationWindow)

void FormationPartnerArrayUI::SetUI(const NFMsg::MsgFormationPartner* hero, std::function<void(int)> tapped) {
    const auto* data = hero && hero->patnerid > 0 ? expectedRow<PartnerData>(hero->patnerid) : nullptr;
    onClick = data ? std::move(tapped) : nullptr;
    mLabLevel->object().setActive(data);
    mSprRare->setSprite(data ? GameUtils::GetPartnerQualityIcon(data->quality) : "txk-1");
    if (!data) return mSprIcon->setSprite("");
    cfg = data->id;
    const auto* skin = hero->cloth >= 1 ? row<PartnerClothesData>(hero->cloth) : nullptr;
    mSprIcon->setSprite(skin ? GameUtils::GetModelIcon(skin->modelID) : GameUtils::GetPartnerIcon(cfg));
    mLabLevel->setText(hero->level % 1000);
}

void FormationPartnerArrayUI::OnClicked() {
    if (onClick) onClick(cfg);
}

void Door::OpenPlayerFormation(const NFMsg::QueryPlayerFormatnionAck& ack) {
    if (ack.id != 0) UIManager::Instance()->OpenWindowByParam<FormationWindow>(ack);  // 0: there is none to show
}

void FormationWindow::OnInitWindow() {
    SetUIFlags(UIFlagType::ChatWnd, UIFlagType::Independent);
    mFormationUI->findHero = [](std::int64_t id) { return TeamManager::Instance->otherPlayers->GetPlayerPartner(id); };
    lineups_.Init({goLineup, gridRaces, raceScroll});
}

void FormationWindow::OnRegisterEvent() {
    WindowMemory& memory = *TeamManager::Instance->memory;
    whileOpen += memory.actRenderPlayerFormation.add([this](bool show) { RenderFormation(show); });
    memory.actDoubleRenderingFormation(true);
    PreviewUtils::Instance().WindowActiveLight(*this, true);
}

void FormationWindow::OnUnRegisterEvent() {
    PreviewUtils::Instance().WindowActiveLight(*this, false);
    mFormationUI->Hide();
    if (TeamManager::Instance) TeamManager::Instance->memory->actDoubleRenderingFormation(false);
}

void FormationWindow::OnOpenWindow() {
    if (msg.id == 0) return;
    std::vector<PartnerPtr>& heroes = TeamManager::Instance->otherPlayers->chatFormationPartners;
    heroes.clear();
    for (const NFMsg::MsgPlayerFormationPartner& one : msg.formation) {
        const PartnerPtr hero = PartnerInfo::NewPartnerInfo(one.patnerid, one.patnerid);
        if (!hero) continue;
        hero->SetCloth(one.cloth);
        hero->SetStar(one.star);
        hero->SetPartnerAttribute(AttributeName::level, one.level);
        heroes.push_back(hero);
    }
    mFormationUI->Hide();  // the player before may have had the same heroes in other clothes
    RenderFormation(true);
}

void FormationWindow::RenderFormation(bool show) {
    PreviewUtils::Instance().WindowActiveLight(*this, show);
    sprBK->object().setActive(show);
    show ? Refresh() : mFormationUI->Hide();
}

void FormationWindow::Refresh() {
    if (msg.id == 0) return;
    Positions formPos;
    for (const auto& cell : mListArrayPartnerUI) cell->SetUI(nullptr);
    for (const NFMsg::MsgPlayerFormationPartner& one : msg.formation) {
        const NFMsg::MsgFormationPartner hero{
            .patnerid = one.patnerid, .star = one.star, .level = one.level, .cloth = one.cloth};
        if (formPos.size() == mListArrayPartnerUI.size()) break;
        mListArrayPartnerUI[formPos.size()]->SetUI(&hero, [this](int configId) { OnClickArrayUI(configId); });
        formPos.push_back({.pos = one.pos, .partnerid = one.patnerid});
    }
    mFormationUI->Show(formPos);
    RefreshLineup(TeamManager::Instance->otherPlayers->chatFormationPartners);

    labFormName->setText(engine::literal(FormationName(msg.formation_name, msg.index)));
    labPlayerName->setText(engine::literal(msg.player));
    labPlayerKingdom->setText(LanguageManager::GetLanguage(
        410203, msg.kigndom.empty() ? LanguageManager::GetLanguage(54) : engine::literal(msg.kigndom)));
    labPlayerLv->setText(msg.level);
    ShowHead(sprPlayerIcon, sprPlayerIconFrame, msg.icon);
}

void FormationWindow::RefreshLineup(const std::vector<PartnerPtr>& heroes) {
    lineups_.ShowOfPlayer(heroes, msg.lineup);
}

void FormationWindow::OnClickArrayUI(int configId) {
    GameUtils::PlaySound("click");
    TeamManager::Instance->otherPlayers->QueryPlayerPartner(msg.id, configId);
}

void FormationWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    start(WaitClose());
}

// A frame later, so that the chat behind it doesn't take this tap for one beside all windows.
engine::Routine FormationWindow::WaitClose() {
    co_await engine::NextFrame{};
    Close();
}

}  // namespace game
