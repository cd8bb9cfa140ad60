#include "modes/kingdom/map/kingdom_array_rules.h"

#include "content/language_manager.h"
#include "core/battle_type.h"
#include "formation/window/array_window.h"
#include "model/hero/partner_info.h"
#include "modes/kingdom/map/kingdom_map.h"
#include "player/team_manager.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"

namespace game {

static constexpr int formationIsAway = 3282;

void KingdomArrayRules::Open(std::optional<FormationInfo> first, std::int64_t team, Chosen chosen) {
    ArrayWindow::Open({.formationType = FormationType::arena_def_formation,
                       .battleType = BattleType::kingdom,
                       .canSaveIndex = team == 0,
                       .callbackOK =
                           [chosen = std::move(chosen)](const FormationInfo& formation, int) {
                               if (chosen(formation)) UIManager::Instance()->CloseWindow<ArrayWindow>();
                           },
                       .rules = std::make_shared<KingdomArrayRules>(std::move(first), team)});
}

bool KingdomArrayRules::isAway() const { return !onMap() && KingdomMap::Instance().ContainTeamIndex(FormationIndex()); }

// ---- formations

std::string KingdomArrayRules::NameOf(const FormationInfo& formation) const { return KingdomMap::NameOf(formation); }
ArrayButtons KingdomArrayRules::Buttons() const { return {.save = !onMap(), .confirmText = 10}; }

std::vector<FormationInfo> KingdomArrayRules::Formations() const {
    return onMap() ? std::vector{Edited()} : KingdomMap::Instance().GetAllFormationInfo();
}

std::optional<FormationInfo> KingdomArrayRules::First() const {
    if (first_) return first_;
    const KingdomMap& map = KingdomMap::Instance();
    for (int index = 1; index <= KingdomMap::formationSlots; ++index)
        if (!map.ContainTeamIndex(index)) return map.GetFormationByIndex(index);
    return {};
}

bool KingdomArrayRules::ShowsFightMark(const FormationInfo& formation) const {
    return KingdomMap::Instance().ContainTeamIndex(formation.index);
}

// ---- heroes

bool KingdomArrayRules::Lists(const PartnerInfo& hero) const { return !onMap() || hero.KingdomTeam() == team_id; }

bool KingdomArrayRules::Before(const PartnerInfo& a, const PartnerInfo& b) const {
    const auto busy = [](const PartnerInfo& hero) { return std::pair(hero.KingdomTeam(), hero.KingdomPilao()); };
    return busy(a) != busy(b) ? busy(a) < busy(b) : ArrayRules::Before(a, b);
}

HeroLook KingdomArrayRules::Look(const PartnerInfo& hero) const {
    constexpr int fallen = 282, inATeam = 410297, tired = 410018;
    const int unfit = onMap()                    ? (hero.KingdomHP() == 0 ? fallen : 0)
                      : hero.KingdomTeam() >= 1  ? inATeam
                      : hero.KingdomPilao() == 1 ? tired
                                                 : 0;
    return {.status = LanguageManager::GetLanguage(unfit),
            .grey = unfit != 0,
            .hp = onMap() ? float(hero.KingdomHP()) / fullMapHp : 1,
            .placed = ArrayRules::Look(hero).placed,
            .team = KingdomMap::Instance().GetMapFormationIndex(hero.id)};
}

ArrayVerdict KingdomArrayRules::MayPlace(const PartnerInfo& hero, int cell) const {
    constexpr int tired = 3159, fallen = 3058;
    if (isAway()) return ArrayVerdict::Refuse(formationIsAway);
    if (IsUnfit(hero)) return ArrayVerdict::Refuse(tired);
    if (onMap() && hero.KingdomHP() < 1) return ArrayVerdict::Refuse(fallen);
    return ArrayRules::MayPlace(hero, cell);
}

ArrayVerdict KingdomArrayRules::MayRemove(const PartnerInfo&) const {
    constexpr int nobodyLeaves = 3150;
    return onMap() ? ArrayVerdict::Refuse(nobodyLeaves) : ArrayVerdict();
}

bool KingdomArrayRules::IsUnfit(const PartnerInfo& hero) const {
    return !onMap() && !isAway() && hero.KingdomPilao() == 1;
}

// ---- items

std::optional<int> KingdomArrayRules::HpRate(const PartnerInfo& hero) const {
    return onMap() ? std::optional(hero.KingdomHP()) : std::nullopt;
}

std::array<IntPair, 2> KingdomArrayRules::Items() const {
    const MapTeamPtr team = KingdomMap::Instance().GetTeam(team_id);
    const auto carried = [&team](int item) { return IntPair{item, team ? team->CountItem(item) : 0}; };
    return {carried(MapItem::healing), carried(MapItem::revival)};
}

void KingdomArrayRules::UseItem(const PartnerInfo& hero, int item) {
    KingdomMap::Instance().UseItemOfKind(team_id, hero.id, item);
}

// ---- storing

void KingdomArrayRules::Save() {
    if (RefusesEmpty()) return;
    isAway() ? GameNotice::ShowNotcie(formationIsAway) : Store(WorkingFormation());
}

// A team on the map is none of the six formations: its new name goes out with the confirm button.
void KingdomArrayRules::Store(const FormationInfo& formation) {
    if (!onMap()) KingdomMap::Instance().SendFormation(formation);
}

void KingdomArrayRules::Follow(engine::Subscriptions& whileOpen) {
    KingdomMap& map = KingdomMap::Instance();
    whileOpen +=
        TeamManager::Instance->actionPartnerAttributeChange.add([this](PartnerInfo&, AttributeName name, int, int) {
            if (name == AttributeName::kingdom_hp) actionRedraw(heroCells);
        });
    whileOpen += map.actionFormationInfoUpdate.add([this] { OnStored(); });
    whileOpen += map.actionFormationUpdate.add([this](const MapTeamPtr& team) {
        const bool moved = !FormationSet::Same(Working(), Edited().mListPos);
        if (team && team->ID() == team_id && !moved) Edit(team->Formation());
    });
    whileOpen += map.actionMapItemUpdate.add([this](const MapTeamPtr&) { actionRedraw(heroCells); });
}

}  // namespace game
