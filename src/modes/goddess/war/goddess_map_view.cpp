/*
 * Lays out the roads and cells of the war's floor from the map and the cells that the war holds.
 * RefreshMap draws everything and sizes the ground, while RefreshMapGridUIs redraws the cells
 * alone and can leave teams untouched during a round. Roads and cells come from pools that grow
 * but don't shrink, so whoever searches the cells has to pass over the hidden ones. OffsetOf and
 * ScrollBy turn a cell into a distance and move the map by it.
 */
#include "modes/goddess/war/goddess_map_view.h"

#include "modes/goddess/goddess_manager.h"

namespace game {
namespace {

struct RoadPiece {
    const char* sprite;
    float turn;
};

// A few sprites serve all directions by being turned, in degrees: P1 lies as it is for LineHor and
// is turned by 90 for LineVer.
RoadPiece pieceOf(GoddessMapLineType type) {
    using enum GoddessMapLineType;
    switch (type) {
        case LineVer: return {"P1", 90};
        case LineHor: return {"P1", 0};
        case LineX: return {"P4", 0};
        case LineCor1: return {"P2", 90};
        case LineCor2: return {"P2", 180};
        case LineCor3: return {"P2", -90};
        case LineCor4: return {"P2", 0};
        case LineCorT1: return {"P3", -90};
        case LineCorT2: return {"P3", 180};
        case LineCorT3: return {"P3", 90};
    }
    return {"", 0};
}

// So many of them are shown; the first is the pattern of the others.
template <class Part> void keepCopies(std::vector<Handle<Part>>& parts, Part& pattern, std::size_t count) {
    // The pattern is itself the first copy, so it is hidden too when count is 0.
    if (parts.empty()) parts.push_back(&pattern);
    while (parts.size() < count) {
        engine::Object& made = engine::copy(pattern.object());
        engine::ui::setParent(&made, pattern.object().parent());
        parts.push_back(made.get<Part>());
    }
    // Surplus copies are switched off and kept for later: going from five to three leaves five in
    // the list, the last two hidden.
    for (std::size_t i = 0; i < parts.size(); ++i) parts[i]->object().setActive(i < count);
}

}  // namespace

DEFINE_VIEW(GoddessMapView)

void GoddessMapView::RefreshMap(bool fromStart) {
    constexpr Vec2 margin{160, 40};
    const GoddessMapLayout& map = GoddessManager::Instance->war.Map();
    RefreshMapGridUIs();
    keepCopies(sprLines, *sprLine, map.lines.size());
    for (std::size_t i = 0; i < map.lines.size(); ++i) {
        const RoadPiece piece = pieceOf(map.lines[i].type);
        sprLines[i]->setSprite(piece.sprite);
        sprLines[i]->object().setLocalPosition({map.lines[i].Pos, 0});
        sprLines[i]->object().setLocalEuler({0, 0, piece.turn});
    }

    const engine::Vec4 view = scrollMap->object().get<Panel>()->baseClipRegion();
    // Taken for each axis by itself: a map of 1000 x 300 in a view of 900 x 500 gets a ground of
    // 1160 x 500, so the ground fills the view even if the map is small.
    const Vec2 ground = glm::max(map.size + margin, Vec2(view.z, view.w));
    texScrollBG->setSize(int(ground.x), int(ground.y));
    trMapParent->setLocalPosition({-map.size / 2.f, 0});
    if (fromStart) scrollMap->reset();
}

void GoddessMapView::RefreshMapGridUIs(bool inRound, int combatTeamIndex) {
    GoddessWar& war = GoddessManager::Instance->war;
    const std::vector<GoddessMapGridInfo> cells = war.Cells();
    keepCopies(uilist, *ui, cells.size());
    for (std::size_t i = 0; i < cells.size(); ++i) {
        const std::optional<GoddessTeam>& team = cells[i].Team;
        const bool justFought = inRound && team && team->Index() == combatTeamIndex;
        // A skipped cell keeps its old drawing and its old Info. As copies are matched to cells by
        // index, this relies on Cells() keeping its order during a round.
        if (inRound && team && !justFought) continue;
        GoddessMapGridUI& view = *uilist[i];
        view.onClickUI = onClickCell;
        view.SetInfo(cells[i]);
        view.object().setLocalPosition({war.Map().GetGridPos(cells[i].Config), 0});
        // Has to follow SetInfo, which has just written the team's present hit points; these are
        // replaced by those after the fight.
        if (justFought && !team->hpChangeHistory.empty()) view.RefreshTeamCurMoveHp();
    }
}

// Hidden copies still hold the Info of an earlier map, hence the test for active.
GoddessMapGridUI* GoddessMapView::CellView(int cell) const {
    for (const auto& view : uilist)
        if (view->object().active() && view->Info.Config == cell) return view;
    return nullptr;
}

GoddessMapGridUI* GoddessMapView::Statue() const {
    for (const auto& view : uilist)
        if (view->object().active() && view->Info.Type() == GoddessMapGridType::End) return view;
    return nullptr;
}

void GoddessMapView::HideIcons() {
    sprIconTeam->object().setActive(false);
    sprIconMob->object().setActive(false);
}

Vec2 GoddessMapView::OffsetOf(int cell) const {
    // Goes through world coordinates, so the present scroll position of the map is part of the
    // result.
    return Vec2(object().toLocal(trMapParent->toWorld({GoddessManager::Instance->war.Map().GetGridPos(cell), 0})));
}

void GoddessMapView::ScrollBy(Vec2 offset) {
    scrollMap->moveBy(offset);
    scrollMap->restrict(true);
}

}  // namespace game
