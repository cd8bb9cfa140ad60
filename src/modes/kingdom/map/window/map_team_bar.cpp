/*
 * Keeps the row of team buttons in step with the map's list of the player's teams. News of team
 * data leads to RefreshTeam, which settles the selection, fits the buttons to the list, asks for
 * the selected team's details if they are still lacking, and ends in RefreshTeamSelect, which
 * arranges the row around the selection. A tap opens the panel of a team that is already selected
 * here; otherwise it selects the team and turns the view, or the map, to it.
 */
#include "modes/kingdom/map/window/map_team_bar.h"

#include "engine/base/log.h"
#include "modes/kingdom/map/kingdom_map.h"
#include "modes/kingdom/map/window/kingdom_main_window.h"
#include "ui/notice/game_notice.h"

namespace game {

DEFINE_VIEW(MapTeamBar)

void MapTeamBar::Follow(engine::Subscriptions& whileOpen) {
    whileOpen +=
        KingdomMap::Instance().actionMapTeamDataUpdate.add([this](const KingdomMap::TeamData& team, bool added) {
            // The data can name a team that stands on another map; GetTeam must find it here
            // before it is selected.
            if (added && KingdomMap::Instance().GetTeam(team.id)) window().Select(team.id);
            RefreshTeam();
        });
}

void MapTeamBar::RefreshTeam() {
    KingdomMap& map = KingdomMap::Instance();
    const std::vector<KingdomMap::TeamData> teams = map.GetTeamDataList();
    if (teams.empty())
        window().Select(0);
    else if (map.Select_ID == 0 && teams.front().map_id == map.MapID)
        window().Select(teams.front().id);
    showButtons(teams);
    if (const MapTeamPtr selected = map.SelectedTeam(); selected && !selected->data_msg)
        map.QueyKingdomMapTeam(selected->ID());
    mSprRightTop->object().setActive(!teams.empty());
    // 86 for each team and 38 for the ends: three teams give 296.
    mSprRightTop->setWidth(86 * int(teams.size()) + 38);
    RefreshTeamSelect();
}

void MapTeamBar::showButtons(const std::vector<NFMsg::KingdomMapTeamData>& teams) {
    // Buttons are made as the list grows and kept when it shrinks; the loop below hides the
    // surplus and hands it empty data.
    while (mTeamUIList.size() < teams.size()) {
        auto* made = GetNewUI<KingdomTeamUI>(window(), mGrid, KingdomTeamUI::kind);
        if (!made) break;
        made->actionClickTeam = [this](std::int64_t id) { OnClickMyTeam(id); };
        mTeamUIList.emplace_back(made);
    }
    for (std::size_t i = 0; i < mTeamUIList.size(); ++i) {
        KingdomTeamUI& button = *mTeamUIList[i];
        button.object().setActive(i < teams.size());
        button.object().setLocalPosition({-96 * float(i), 0, 0});
        button.SetTeamData(i < teams.size() ? teams[i] : KingdomMap::TeamData());
    }
}

// The selected team stands first, and larger.
void MapTeamBar::RefreshTeamSelect() {
    KingdomMap& map = KingdomMap::Instance();
    map.SetSelectID(map.Select_ID);
    const KingdomMap::TeamData* selected = map.GetTeamData(map.Select_ID);
    mTrTeamSelect->setActive(selected);
    mTrFood->setActive(selected);
    if (!selected) return;
    mLabFood->setText(selected->food);
    float x = 0;
    for (const auto& button : mTeamUIList) {
        const bool first = button->id == selected->id;
        // The others move up to the left in their old order: with the second of three selected,
        // the first goes to -92, the second to 0, the third to -184.
        button->object().setLocalPosition({first ? 0 : x -= 92, 0, 0});
        button->object().setLocalScale(Vec3(first ? 1 : 0.88f));
    }
}

void MapTeamBar::OnClickMyTeam(std::int64_t id) {
    if (window().IsMoving()) return;
    KingdomMap& map = KingdomMap::Instance();
    window().commands->SetAotoMove(0);
    const MapTeamPtr team = map.GetTeam(id);
    const bool here = team && team->MapConfig() == map.MapConfigID();
    if (here && id == map.Select_ID) return window().teamPanel->Ask(id, true);
    // A team on another map may have no object here, but its data is enough to go on.
    if (!team && !map.GetTeamData(id)) return engine::info("team is null, id: ", id);
    window().Select(id);
    RefreshTeamSelect();
    here ? window().LookAtSelected() : goToOtherMap();
}

void MapTeamBar::goToOtherMap() {
    constexpr int notOpen = 122;
    KingdomMap& map = KingdomMap::Instance();
    if (map.MapConfigID() != kingdomMainMap) return map.QueryMap(kingdomMainMap);
    map.OpenedMaps.contains(kingdomCopyMap) ? map.QueryMap(kingdomCopyMap) : GameNotice::ShowNotcie(notOpen);
}

}  // namespace game
