/*
 * Draws what stands on a point of the map: a plate for its mobs and one for its teams, both held
 * by a KingdomPointUI that is placed over the scene. SetPoint binds the widget to a point, reads
 * the mobs and teams there and fills the plates; UpdatePosition then keeps them in place. Taps
 * travel from the plates through their actions to the point's own, which add the lists and the
 * position.
 */
#include "modes/kingdom/map/window/point_widgets.h"

#include "content/language_manager.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/text/literal.h"
#include "modes/kingdom/map/kingdom_map.h"
#include "modes/kingdom/map/scene/kingdom_way_system.h"
#include "modes/kingdom/map/window/map_cells.h"
#include "ui/mode_widgets.h"
#include "ui/over_scene.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(KingdomPointMobUI)
DEFINE_VIEW(KingdomPointTeamUI)
DEFINE_VIEW(KingdomPointUI)
DEFINE_COMPONENT(KingdomFloatingArrow)

std::string ShownTeamName(const KingdomMapTeamInfo& team) {
    constexpr int aTeam = 410251, unnamed = 410279;
    // A name typed by a player goes through engine::literal; without one, the text for a team is
    // filled with the word for an unnamed one.
    if (!team.msg.teamname.empty()) return engine::literal(team.msg.teamname);
    return LanguageManager::GetLanguage(aTeam, LanguageManager::GetLanguage(unnamed));
}

const char* TeamFrame(const KingdomMapTeamInfo& team) { return team.IsMyTeam() ? "wg-wjtxk2" : "wg-wjtxk1"; }

// ---- the plates

void KingdomPointMobUI::SetMob(const std::vector<MapMobPtr>& mobs) {
    // Needs at least one mob. The first stands for all, and a flag marks that there are more.
    const KingdomMapMobInfo& mob = *mobs.front();
    const bool model = mob.ShowModel();  // the plate is then only its name; the model takes the taps
    mTrBK->setActive(!model);
    mBtn->setEnabled(!model);
    mSprMob->setSprite(model ? "" : mob.Icon());
    // Quality 3 gives wg-xgk3; a mob with a model gets wg-xgk5 whatever its quality.
    mSprRare->setSprite(engine::join("wg-xgk", model ? 5 : mob.Quality()));
    // With a model the place is left alone here, as UpdatePosition sets it to the model's top.
    if (!model) object().setLocalPosition(mob_pos);
    mTrCombat->setActive(mob.IsInCombat);
    mTrFlag->setActive(mobs.size() > 1);
    mLabLevel->setText(mob.Level());
    mLabMob->setText((mob.IsBoss() ? BossTag() : "") + "[dcdcdc]" + mob.Name() + "[-]");
    // The width follows the new text, so this has to come after setText.
    mSprName->setWidth(mLabMob->width() + 30);
}

void KingdomPointMobUI::OnClickMob() {
    GameUtils::PlaySound("click");
    if (actionClickMob) actionClickMob();
}

void KingdomPointTeamUI::SetTeam(const std::vector<MapTeamPtr>& teams) {
    const KingdomMapTeamInfo& team = *teams.front();
    mLabName->setText(engine::literal(team.msg.playername));
    mLabTeam->setText(ShownTeamName(team));
    mSprIcon->setSprite(team.Icon());
    mSprFrame->setSprite(TeamFrame(team));
    mTrCombat->setActive(team.IsInCombat);
    mTrFlag->setActive(teams.size() > 1);
}

void KingdomPointTeamUI::OnClickTeam() {
    GameUtils::PlaySound("click");
    if (actionClickTeam) actionClickTeam();
}

// ---- the point

void KingdomPointUI::SetPoint(const KingdomWayPoint* point) {
    // A null point frees the widget: it is hidden, and the empty handle makes UpdatePosition and
    // UpdateArrowPos do nothing.
    mPoint = point ? point->Point : Handle<Node>();
    object().setActive(point);
    if (!point) return;
    object().setName(point->Name);
    pos_ = KingdomMap::Instance().GetMapPos(point->number);
    // Mobs come before teams, because the team plate is placed by whether there are mobs and where
    // their plate is.
    refreshMobs();
    teams = KingdomMap::Instance().GetTeamList(pos_);
    // false sorts before true, so own teams lead, each group by id: own team 9 stands before
    // others' 2 and 5 and gives the plate its face.
    std::ranges::sort(teams, {}, [](const MapTeamPtr& team) { return std::pair(!team->IsMyTeam(), team->ID()); });
    RefreshTeam();
    UpdatePosition();
}

bool KingdomPointUI::Shows(const KingdomWayPoint* point) const {
    // A free widget holds no node, so it matches a null point.
    return mPoint.get() == (point ? point->Point.get() : nullptr);
}

void KingdomPointUI::refreshMobs() {
    mobs = KingdomMap::Instance().GetMobList(pos_);
    if (!mobs.empty() && !mMob) {
        mMob = GetNewUI<KingdomPointMobUI>(*GameUtils::GetUIHolder(this), &object(), KingdomPointMobUI::kind);
        // Passes a copy, since the handler may lead to a new SetPoint, which replaces the list it
        // would still be reading.
        mMob->actionClickMob = [this] { actionClickMob(std::vector(mobs), pos_); };
    }
    engine::ui::setActive(engine::ui::nodeOf(mMob), !mobs.empty());
    if (!mobs.empty()) mMob->SetMob(mobs);
}

void KingdomPointUI::RefreshTeam() {
    constexpr Vec3 aboveMobs(0, 95, 0);
    // Moving teams leave the list itself, not just the plate; one that has stopped returns when
    // SetPoint reads the list anew.
    std::erase_if(teams, [](const MapTeamPtr& team) { return team->IsMoving; });
    if (!teams.empty() && !mTeam) {
        mTeam = GetNewUI<KingdomPointTeamUI>(*GameUtils::GetUIHolder(this), &object(), KingdomPointTeamUI::kind);
        mTeam->actionClickTeam = [this] { actionClickTeam(std::vector(teams), pos_); };
    }
    engine::ui::setActive(engine::ui::nodeOf(mTeam), !teams.empty());
    if (teams.empty()) return;
    mTeam->object().setLocalPosition(mobs.empty() ? mob_pos() : mMob->object().localPosition() + aboveMobs);
    mTeam->SetTeam(teams);
}

std::optional<Vec3> KingdomPointUI::modelTop() const {
    // Empty when there is no mob, the first has no model, or the scene's way system does not
    // exist; callers then fall back on the point.
    if (mobs.empty() || !mobs.front()->ShowModel() || !KingdomWaySystem::Inst) return {};
    return KingdomWaySystem::Inst->GetBossTopPosition(mobs.front()->ID());
}

void KingdomPointUI::UpdatePosition() {
    if (!mPoint) return;
    PlaceOverScene(object(), mPoint->position());
    // The mob plate is a child of this widget, so it is placed after it; moving the parent later
    // would carry it off the model.
    if (const auto top = modelTop()) PlaceOverScene(mMob->object(), *top);
}

void KingdomPointUI::UpdateArrowPos(Node& arrow) const {
    // Widgets of other points leave the arrow alone, so it may be offered to each in turn.
    if (mPoint && pos_ == KingdomMap::Instance().AotoTargetPos())
        PlaceOverScene(arrow, modelTop().value_or(mPoint->position()));
}

void KingdomPointUI::OnClickPoint() {
    // An empty list tells the receiver that the point itself was tapped, not a mob.
    if (actionClickMob) actionClickMob({}, pos_);
}

void KingdomFloatingArrow::onUpdate() {
    if (!trSpr) return;
    const Vec3 at = trSpr->localPosition();
    // Swings around a height of 100 by v1: with v1 at 10, between 90 and 110. The other two
    // coordinates stay.
    trSpr->setLocalPosition({at.x, 100 + v1 * float(std::cos(engine::clock().time() * speed)), at.z});
}

}  // namespace game
