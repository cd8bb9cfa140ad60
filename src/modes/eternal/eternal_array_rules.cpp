#include "modes/eternal/eternal_array_rules.h"

#include "content/language_manager.h"
#include "core/battle_type.h"
#include "formation/window/array_window.h"
#include "formation/window/editor_parts.h"
#include "model/hero/partner_info.h"
#include "modes/eternal/eternal_manager.h"
#include "modes/eternal/eternal_terms.h"
#include "modes/eternal/map/eternal_item_select_window.h"
#include "modes/eternal/rooms/room_rules.h"
#include "player/team_manager.h"

namespace game {

static bool restsInMedicalRoom(const PartnerInfo& hero) { return hero.EternalRoom() == int(EternalRoom::Medical); }

void EternalArrayRules::Open(int team, std::function<void()> confirmed) {
    std::function<void(const FormationInfo&, int)> callbackOK;
    if (confirmed) callbackOK = [confirmed](const FormationInfo&, int) { confirmed(); };
    ArrayWindow::Open({.battleType = BattleType::eternal,
                       .callbackOK = std::move(callbackOK),
                       .formationIndex = team,
                       .rules = std::make_shared<EternalArrayRules>()});
}

std::string EternalArrayRules::NameOf(const FormationInfo& formation) const {
    return Eternal::TeamName(formation.index);
}

ArrayButtons EternalArrayRules::Buttons() const {
    return {.rename = false, .confirmText = 10, .teamSprite = Eternal::TeamEmblem(FormationIndex())};
}

// ---- the teams

std::vector<FormationInfo> EternalArrayRules::Formations() const {
    std::vector<FormationInfo> teams;
    for (int index = 1; index <= EternalManager::maxTeam; ++index)
        teams.emplace_back(EternalManager::Instance->TeamFormation(index)).index = index;
    return teams;
}

std::optional<FormationInfo> EternalArrayRules::First() const {
    return Formations()[std::size_t(std::clamp(Param().formationIndex, 1, EternalManager::maxTeam) - 1)];
}

// ---- the heroes

bool EternalArrayRules::Before(const PartnerInfo& a, const PartnerInfo& b) const {
    const auto place = [this](const PartnerInfo& hero) {
        const auto strength = std::tuple(-hero.Level(), -hero.Star(), -hero.Quality());
        if (Eternal::IsFallen(hero)) return std::tuple(true, false, false, 0, 0, strength);
        const int stored = hero.EternalTeamIdx(), working = Teams().TeamOf(hero.id);
        const bool belongs = stored == FormationIndex();
        const int standing = working == FormationIndex() ? 0 : working == 0 ? 1 : 2;
        return std::tuple(false, !belongs, belongs && restsInMedicalRoom(hero), standing, stored, strength);
    };
    return place(a) < place(b);
}

HeroLook EternalArrayRules::Look(const PartnerInfo& hero) const {
    constexpr int textFree = 281, textFallen = 282;
    const int working = Teams().TeamOf(hero.id);
    HeroLook look{.grey = Eternal::IsFallen(hero),
                  .hp = Eternal::HpShare(hero.EternalHpRate()),
                  .placed = working == FormationIndex()};
    if (look.grey) {
        look.status = LanguageManager::GetLanguage(textFallen);
    } else if (restsInMedicalRoom(hero)) {
        look.status = RoomRules::Name(EternalRoom::Medical);
    } else if (hero.EternalTeamIdx() > 0) {
        look.status = Eternal::TeamName(hero.EternalTeamIdx());
    } else if (working > 0) {
        look.status = Eternal::TeamName(working);
        look.statusColor = engine::rgb(0x00ff00);  // not saved yet
    } else {
        look.status = LanguageManager::GetLanguage(textFree);
    }
    return look;
}

// ---- placing

int EternalArrayRules::Maximum() const { return EternalTeamInfo::maxHeroes; }

ArrayVerdict EternalArrayRules::MayPlace(const PartnerInfo& hero, int cell) const {
    constexpr int fallen = 3058, inOtherTeam = 3063, resting = 3078;
    const int team = FormationIndex();
    if (Eternal::IsFallen(hero)) return ArrayVerdict::Refuse(fallen);
    if (hero.EternalTeamIdx() > 0 && hero.EternalTeamIdx() != team)
        return ArrayVerdict::Refuse(inOtherTeam, {Eternal::TeamName(hero.EternalTeamIdx())});
    if (IsFullFor(Teams(), team, hero.id, Maximum(), cell)) return ArrayVerdict::Refuse(teamIsFullNotice);
    return restsInMedicalRoom(hero) ? ArrayVerdict::Ask(resting, {hero.Name()}) : ArrayVerdict();
}

// ---- items

std::optional<int> EternalArrayRules::HpRate(const PartnerInfo& hero) const { return hero.EternalHpRate(); }

std::array<IntPair, 2> EternalArrayRules::Items() const {
    const auto stack = [](int item) { return IntPair{item, EternalManager::Instance->GetItemCountByConfigID(item)}; };
    return {stack(Eternal::healingItem), stack(Eternal::revivalItem)};
}

void EternalArrayRules::UseItem(const PartnerInfo& hero, int item) { UseEternalItem(item, hero); }

// ---- saving

void EternalArrayRules::SaveAtClose() { EternalManager::Instance->EternalFormationChange(Teams().Teams()); }

void EternalArrayRules::Confirm() {
    const int goes = Param().formationIndex;
    if (Param().callbackOK && Teams().Team(goes).empty()) {  // somebody has to set out
        if (goes != FormationIndex()) Edit(*First());
        return void(RefusesEmpty());
    }
    const auto self = shared_from_this();  // the window lets go of its rules
    SaveAtClose();
    actionClose();
    if (Param().callbackOK) Param().callbackOK(WorkingFormation(), FormationIndex());
}

bool EternalArrayRules::CheckNormalChange() const {
    return std::ranges::any_of(Formations(), [this](const FormationInfo& stored) {
        return !FormationSet::Same(stored.mListPos, Teams().Team(stored.index));
    });
}

void EternalArrayRules::Follow(engine::Subscriptions& whileOpen) {
    EternalManager& eternal = *EternalManager::Instance;
    whileOpen += eternal.actionItemUpdate.add([this](const ItemInfoPtr&, int) { actionRedraw(heroCells); });
    whileOpen += eternal.actionEternalTeamInfoUpdate.add([this](const EternalTeamInfo& team) {
        actionRedraw(team.index == FormationIndex() ? heroCells | grid : heroCells);
    });
    whileOpen +=
        TeamManager::Instance->actionPartnerAttributeChange.add([this](PartnerInfo&, AttributeName name, int, int) {
            if (name == AttributeName::eternal_hp_rate) actionRedraw(heroCells | grid);
            if (name == AttributeName::eternal_team_idx) actionRedraw(heroCells);
        });
}

}  // namespace game
