/*
 * Draws one cell of the war's map, and one row of the list of mobs. SetInfo keeps a copy of the
 * cell, works out from its type and contents which groups of widgets are shown, and lets a helper
 * fill each of them. Mobs and teams share the icon, the bar, the fatigue and the count, so a cell
 * shows one or the other. RefreshTeamCurMoveHp then overwrites just the hit points and the count,
 * and so has to come after SetInfo. Clicks leave through callbacks, which may be unset.
 */
#include "modes/goddess/war/goddess_map_cells.h"

#include "content/language_manager.h"
#include "kit/heroes/fill_grid.h"
#include "model/hero/partner_info.h"
#include "modes/goddess/goddess_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(GoddessMapGridUI)
DEFINE_VIEW(GoddessMobTipUI)

static constexpr int statueText = 65283, entryText = 65284;

// Puts the last two digits of the config after the floor: on floor 3, config 1204 ends in 3-4, as
// 1204 % 100 is 4.
std::string GoddessMobName(int config) {
    return engine::join(LanguageManager::GetLanguage(statueText), GoddessManager::Instance->war.Floor, "-",
                        config % 100);
}

// ---- a cell

void GoddessMapGridUI::SetInfo(const GoddessMapGridInfo& cell) {
    using enum GoddessMapGridType;
    // Copied first, because the helpers below read Info and not the argument.
    Info = cell;
    const GoddessMapGridType type = Info.Type();
    const bool building = type == Entry || type == End;
    // Mobs count only if the list isn't empty, since showMobs takes the first one. A nest with
    // mobs on it is drawn as mobs, and trNest stays for the empty nest.
    const bool mobs = (type == Mob || type == BornMob) && !Info.Mobs.empty();
    const bool team = (type == None || type == Team) && Info.Team;
    object().setName(std::to_string(Info.Config));
    showFrame(mobs || team);
    trEmpty->setActive(type == None && !team);
    trNest->setActive(type == BornMob && !mobs);
    trBuilding->setActive(building);
    trPiece->setActive(mobs || team);
    trMob->setActive(mobs);
    trTeam->setActive(team);
    if (building) showBuilding(type == End);
    if (mobs) showMobs();
    if (team) showTeam();
}

void GoddessMapGridUI::showFrame(bool taken) {
    using enum GoddessMapGridType;
    sprFrame->object().setActive(Info.Type() != Entry && Info.Type() != End);
    sprFrame->setSprite(taken ? "jlcb-gkk5" : Info.Type() == BornMob ? "nsdx-dk01" : "nsdx-dk02");
}

void GoddessMapGridUI::showBuilding(bool statue) {
    sprBuilding->setSprite(statue ? "nsdx-nsdx" : "nsdx-rqd");
    labBuildingName->setText(LanguageManager::GetLanguage(statue ? statueText : entryText));
    labBuildingHp->object().setActive(statue);
    SetBuildingHp(GoddessManager::Instance->war.GoddessHp);
}

void GoddessMapGridUI::showHp(int percent) {
    labHp->setText(engine::join(percent, "%"));
    sliHp->setValue(float(percent) / 100);
}

void GoddessMapGridUI::showFatigue(int fatigue) {
    labTire->object().setActive(fatigue > 0);
    labTire->setText(fatigue);
}

void GoddessMapGridUI::showMobs() {
    // Hit points come in ten-thousandths: 7550 / 100 shows as 75%, the rest being cut off.
    const GoddessMob& first = Info.Mobs.front();
    sprIcon->setSprite(first.Icon);
    sprHpForeground->setSprite("js-x2");
    showHp(first.msgMob.HP / 100);
    showFatigue(first.msgMob.pilao);
    labCount->setText(first.msgMob.live_count);
    abilityUI->SetAbility(first.Ability);
    // The first mob has the large icon, so the grid begins with the second: of three mobs it shows
    // those at 1 and 2. An empty list would make the unsigned size() - 1 wrap around.
    FillGrid(*gridMobs, *sprGridMobIcon, sprMobIcons, Info.Mobs.size() - 1,
             [this](Sprite& icon, std::size_t i) { icon.setSprite(Info.Mobs[i + 1].Icon); });
}

void GoddessMapGridUI::showTeam() {
    const std::vector<PartnerPtr> heroes = Info.Team->Placed();
    const auto alive = std::ranges::count_if(heroes, [](const PartnerPtr& hero) { return hero->GoddessHp() > 0; });
    sprIcon->setSprite(Info.Team->Icon());
    sprHpForeground->setSprite("js-x1");
    showHp(Info.Team->TeamHp);
    showFatigue(Info.Team->Tire());
    labCount->setText(heroes.empty() ? "" : engine::join(alive, "/", heroes.size()));
    labTeamNum->setText(Info.Team->Index());
}

void GoddessMapGridUI::RefreshTeamCurMoveHp() {
    if (!Info.Team) return;
    const GoddessTeam::HpChanges fight = Info.Team->PeekHpHistory();
    const std::vector<PartnerPtr> heroes = Info.Team->Placed();
    // Counts from the record of the fight, not from the heroes' present hit points. A hero without
    // an entry isn't counted as alive: seven placed and five entries above 0 give 5/7.
    const auto alive = std::ranges::count_if(
        heroes, [&](const PartnerPtr& hero) { return fight.contains(hero->id) && fight.at(hero->id).after > 0; });
    showHp(Info.Team->CurTeamHp());
    labCount->setText(heroes.empty() ? "" : engine::join(alive, "/", heroes.size()));
}

void GoddessMapGridUI::HideSelf() {
    for (Node* part : {trBuilding.get(), trPiece.get(), trMob.get(), trTeam.get()}) part->setActive(false);
    // A single mob leaves the frame of a free cell behind; a team, or two mobs and more, keep that
    // of a taken one.
    showFrame(Info.Team || Info.Mobs.size() >= 2);
}

void GoddessMapGridUI::OnClickUI() {
    GameUtils::PlaySound("click");
    // Passes a copy, so that a callback that redraws this cell doesn't change the data it is still
    // reading.
    if (onClickUI) onClickUI(GoddessMapGridInfo(Info));
}

// ---- a mob in the list

void GoddessMobTipUI::OnShow(const GoddessMob& mob) {
    mSprIcon->setSprite(mob.Icon);
    mLabName->setText(GoddessMobName(mob.msgMob.config));
    mSliHP->setValue(float(mob.msgMob.HP) / 10000);
    mLabHP->setText(engine::join(mob.msgMob.HP / 100, "%"));
    // Without IsSelect the row is drawn as not chosen.
    mSprBK->setSprite(IsSelect && IsSelect(mob.msgMob.id) ? "hy-wjd2" : "hy-wjd1");
    abilityUI->SetAbility(mob.Ability);
}

void GoddessMobTipUI::OnClickMob() {
    GameUtils::PlaySound("click");
    if (actionClickMob) actionClickMob(Data().msgMob.id);
}

}  // namespace game
