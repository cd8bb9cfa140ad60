#include "modes/goddess/war/goddess_event_player.h"

#include "kit/arena/arena_wait_window.h"
#include "kit/heroes/ability_rows.h"
#include "model/skill/ability_info.h"
#include "modes/goddess/goddess_manager.h"
#include "modes/goddess/war/goddess_combat_end_window.h"
#include "modes/goddess/war/goddess_map_view.h"
#include "modes/goddess/war/goddess_war_over_window.h"
#include "ui/ui_manager.h"

namespace game {
namespace {

constexpr float animSpeed = 1.75f;

GoddessWar& theWar() { return GoddessManager::Instance->war; }
Vec2 placeOfCell(int cell) { return theWar().Map().GetGridPos(cell); }

Vec2 shortOf(Vec2 from, Vec2 to, float distance) { return from == to ? to : to - distance * glm::normalize(to - from); }

void putIcon(engine::ui::Sprite& icon, const std::string& sprite, int cell) {
    icon.object().setActive(true);
    icon.object().setLocalPosition({placeOfCell(cell), 0});
    icon.object().setLocalScale(Vec3(1));
    icon.setColor(Color());
    icon.setSprite(sprite);
}

}  // namespace

void GoddessEventPlayer::Init(GoddessMapView& map, std::function<void()> changed) {
    map_ = &map;
    changed_ = std::move(changed);
}

void GoddessEventPlayer::Play() {
    if (IsPlaying() || theWar().acts.empty()) return;
    run_ = std::make_shared<char>();
    changed_();
    playNext();
}

void GoddessEventPlayer::Stop() {
    run_.reset();
    curves_.StopAll();
    map_->HideIcons();
    map_->labDamage->object().setActive(false);
}

void GoddessEventPlayer::playNext() {
    if (!theWar().acts.empty())
        return std::visit([this](const auto& event) { play(event); }, GoddessEvent(theWar().acts.front()));
    run_.reset();
    map_->HideIcons();
    theWar().UpdateStack();
    changed_();
}

void GoddessEventPlayer::OnClipOver(int combatTeamIndex) {
    theWar().UpdateOnce();
    map_->HideIcons();
    map_->RefreshMapGridUIs(true, combatTeamIndex);
    if (GoddessTeam* team = theWar().GetTeamByIndex(combatTeamIndex)) team->DequeueHpHistory();
    changed_();
    playNext();
}

Curve::Done GoddessEventPlayer::whileRunning(Curve::Done then) const {
    return [run = std::weak_ptr(run_), then = std::move(then)] {
        if (!run.expired()) then();
    };
}

// ---- mobs

void GoddessEventPlayer::play(const NFMsg::GoddessMobAddAck& born) {
    LocateSrollTo(born.mob->map_pos, [this, mob = GoddessMob(*born.mob)] {
        SetMobInfo(mob);
        scale(*map_->sprIconMob, Ease::Type::SineIn, 0, 1, 0.8f / animSpeed);
        move(
            *map_->sprIconMob, placeOfCell(mob.msgMob.map_pos), [this] { OnClipOver(); }, 0.5f / animSpeed);
    });
}

void GoddessEventPlayer::play(const NFMsg::GoddessMobMoveAck& step) {
    const GoddessMob* known = theWar().GetMob(step.mobID);
    if (!known) return OnClipOver();
    LocateSrollTo(step.map_pos, [this, mob = *known, to = placeOfCell(step.map_pos)] {
        SetMobInfo(mob);
        hideCell(mob.msgMob.map_pos);
        move(
            *map_->sprIconMob, to, [this] { OnClipOver(); }, 0.5f);
    });
}

void GoddessEventPlayer::play(const NFMsg::GoddessMobAttackAck& attack) {
    const GoddessMob* known = theWar().GetMob(attack.mob->id);
    if (!known || !map_->Statue()) return OnClipOver();
    const int statue = map_->Statue()->Info.Config;
    LocateSrollTo(statue, [this, mob = *known, statue, hp = attack.goddess_hp] {
        const Vec2 home = placeOfCell(mob.msgMob.map_pos);
        SetMobInfo(mob);
        move(*map_->sprIconMob, shortOf(home, placeOfCell(statue), 30), [this, home, hp] {
            ShowDamage(hp - std::exchange(theWar().GoddessHp, hp));
            move(*map_->sprIconMob, home, [this] { OnClipOver(); });
        });
    });
}

void GoddessEventPlayer::ShowDamage(int damage) {
    GoddessMapGridUI* statue = map_->Statue();
    if (damage == 0 || !statue) return;
    statue->SetBuildingHp(std::max(theWar().GoddessHp, 0));
    engine::ui::Label& number = *map_->labDamage;
    number.object().setActive(true);
    number.setText(damage);
    const auto rise = [&number, from = placeOfCell(statue->Info.Config) + Vec2(0, 70)](float share) {
        number.object().setLocalPosition({from + Vec2(0, 50 * share), 0});
        number.setColor({1, 0, 0, 1 - share});
    };
    curves_.StartCurve(curveDamage, Ease::Type::Linear, 0.f, 1.f, 2, rise,
                       [&number] { number.object().setActive(false); });
}

// ---- fights

void GoddessEventPlayer::play(const NFMsg::GoddessCombatStartAck& start) {
    const GoddessMob* known = theWar().GetMob(start.mobID);
    const GoddessTeam* team = theWar().GetTeamByIndex(start.team);
    if (!known || !team || team->MapPos() == 0) return OnClipOver();
    LocateSrollTo(known->msgMob.map_pos, [this, mob = *known, icon = team->Icon(), teamCell = team->MapPos()] {
        constexpr float halfTheGap = 20;
        const Vec2 mobPlace = placeOfCell(mob.msgMob.map_pos), teamPlace = placeOfCell(teamCell),
                   middle = (mobPlace + teamPlace) / 2.f;
        SetMobInfo(mob);
        putIcon(*map_->sprIconTeam, icon, teamCell);
        hideCell(mob.msgMob.map_pos);
        hideCell(teamCell);
        move(*map_->sprIconMob, shortOf(mobPlace, middle, halfTheGap), {}, 0, Ease::Type::Linear);
        move(
            *map_->sprIconTeam, shortOf(teamPlace, middle, halfTheGap), [this] { awaitFightEnd(); }, 0,
            Ease::Type::Linear);
    });
}

// The two icons stay where they have met.
void GoddessEventPlayer::awaitFightEnd() {
    constexpr float speedOfAKnownEnd = 7;
    const bool known = std::ranges::any_of(theWar().acts, [](const GoddessEvent& event) {
        return std::holds_alternative<NFMsg::GoddessCombatEndAck>(event);
    });
    const auto goOn = [this] {
        theWar().UpdateOnce();
        playNext();
    };
    ArenaWaitWindow::Await(GoddessManager::Instance->onGoddessCombatEndAck, {},
                           {.actClose = whileRunning(goOn), .speed = known ? speedOfAKnownEnd : 1});
}

void GoddessEventPlayer::play(const NFMsg::GoddessCombatEndAck& end) {
    GoddessFightReport report(theWar(), end);
    report.actClose = whileRunning([this, end] { showWinner(end); });
    UIManager::Instance()->OpenWindowByParam<GoddessCombatEndWindow>(std::move(report));
}

void GoddessEventPlayer::showWinner(const NFMsg::GoddessCombatEndAck& end) {
    const bool won = end.mob->HP < 1;
    Sprite &winner = won ? *map_->sprIconTeam : *map_->sprIconMob,
           &loser = won ? *map_->sprIconMob : *map_->sprIconTeam;
    curves_.StartCurve(curveLose, Ease::Type::Linear, 1.f, 0.f, 1.5f / animSpeed, [&loser](float alpha) {
        loser.setColor({1, 1, 1, alpha});
    });
    const Vec2 home = placeOfCell(won ? end.team->map_pos : end.mob->map_pos);
    scale(winner, Ease::Type::SineInOut, 1, 1.3f, 1 / animSpeed,
          [this, &winner, home, team = end.team->configID] { move(winner, home, [this, team] { OnClipOver(team); }); });
}

// It never ends: that window leaves the stage.
void GoddessEventPlayer::play(const NFMsg::GoddessWarOverAck& over) {
    UIManager::Instance()->OpenWindowByParam<GoddessWarOverWindow>(over);
}

// ---- motions

void GoddessEventPlayer::LocateSrollTo(int cell, Curve::Done then) {
    const auto step = [this, way = -map_->OffsetOf(cell), done = 0.f](float share) mutable {
        map_->ScrollBy(way * (share - std::exchange(done, share)));
    };
    curves_.StartCurve(curveMoveScroll, Ease::Type::Smooth, 0.f, 1.f, 1, std::function<void(float)>(step),
                       std::move(then));
}

void GoddessEventPlayer::SetMobInfo(const GoddessMob& mob) {
    putIcon(*map_->sprIconMob, mob.Icon, mob.msgMob.map_pos);
    map_->sprAbilityMob->object().setActive(bool(mob.Ability));
    if (mob.Ability) ShowAbilityIcon(*map_->sprAbilityMob, *mob.Ability);
}

void GoddessEventPlayer::hideCell(int cell) {
    if (GoddessMapGridUI* view = map_->CellView(cell)) view->HideSelf();
}

void GoddessEventPlayer::move(Sprite& icon, Vec2 to, Curve::Done then, float delay, Ease::Type ease) {
    curves_.StartCurve(
        ease, icon.object().localPosition(), Vec3(to, 0), 1 / animSpeed,
        [&icon](Vec3 at) { icon.object().setLocalPosition(at); }, std::move(then), delay);
}

void GoddessEventPlayer::scale(Sprite& icon, Ease::Type ease, float from, float to, float seconds, Curve::Done then) {
    icon.object().setLocalScale(Vec3(from));
    curves_.StartCurve(
        ease, from, to, seconds, [&icon](float size) { icon.object().setLocalScale(Vec3(size)); }, std::move(then));
}

}  // namespace game
