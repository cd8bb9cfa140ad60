// The working copy, and which heroes may stand in it. Texts and buttons: array_rules_buttons.cpp.
#include "formation/window/array_rules.h"

#include "content/language_manager.h"
#include "core/battle_type.h"
#include "doors/social.h"
#include "doors/team_dungeon.h"
#include "formation/window/editor_parts.h"
#include "model/hero/partner_info.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"

namespace game {
namespace {

PartnerPtr lentBy(HeroSource lender, std::int64_t id) {
    for (const PartnerPtr& hero : lender == HeroSource::teacher ? Door::TeacherPartners() : Door::FriendPartners())
        if (hero->id == id) return hero;
    return nullptr;
}

bool hasOneOf(const PartnerInfo& hero, const std::vector<int>& careers) {
    return careers.empty() || std::ranges::any_of(careers, [&](int one) { return hero.IsCareerRaces(one); });
}

}  // namespace

// ---- the working copy

void ArrayRules::Begin(const ArrayParam& opening) {
    if (std::exchange(begun_, true)) return;
    param_ = opening;
    param_.rules = nullptr;  // they would hold themselves
    const std::vector<FormationInfo> all = Formations();
    FormationInfo blank;
    blank.index = 1;
    mInfo = First().value_or(all.empty() ? blank : all.front());
    if (HasSeveralTeams())
        for (const FormationInfo& team : all) teams_.SetTeam(team.index, team.mListPos);
    load();
}

void ArrayRules::load() {
    const Positions positions = Admitted(
        HasSeveralTeams() ? Working() : mInfo.mListPos, [this](std::int64_t id) { return FindHero(id); },
        [this](const PartnerInfo& hero) { return !IsUnfit(hero); });
    if (!HasSeveralTeams()) teams_ = {};
    SetWorking(positions);
}

void ArrayRules::Edit(const FormationInfo& formation) {
    mInfo = formation;
    load();
    actionRedraw(everything);
}

FormationInfo ArrayRules::WorkingFormation() const {
    FormationInfo formation = mInfo;
    formation.mListPos = Working();
    return formation;
}

void ArrayRules::Move(const PartnerInfo& hero, int cell) {
    if (cell == FormationSet::offGrid) return teams_.Remove(mInfo.index, hero.id);
    const bool arrives = teams_.CellOf(mInfo.index, hero.id) == FormationSet::offGrid;
    if (arrives && hero.IsFriend()) fromTeacher_ = lentBy(HeroSource::teacher, hero.id).get() == &hero;
    teams_.Place(mInfo.index, hero.id, cell);
}

bool ArrayRules::Adopt(const FormationInfo& saved) {
    const Positions positions = Admitted(
        saved.mListPos, [](std::int64_t id) { return TeamManager::Instance->GetPartner(id); },
        [this](const PartnerInfo& hero) { return MayAdopt(hero); });
    if (!positions.empty()) SetWorking(positions);
    return !positions.empty();
}

// ---- heroes

PartnerPtr ArrayRules::FindHero(std::int64_t id) const {
    if (PartnerPtr own = TeamManager::Instance->GetPartner(id)) return own;
    const bool teacherFirst = source == HeroSource::teacher;
    const PartnerPtr shown = lentBy(teacherFirst ? HeroSource::teacher : HeroSource::friends, id);
    return shown ? shown : lentBy(teacherFirst ? HeroSource::friends : HeroSource::teacher, id);
}

std::vector<PartnerPtr> ArrayRules::PlacedHeroes() const {
    return HeroesOn(Working(), [this](std::int64_t id) { return FindHero(id); });
}

int ArrayRules::GetFriendPartnerCount() const {
    return int(std::ranges::count_if(PlacedHeroes(), &PartnerInfo::IsFriend));
}

std::vector<PartnerPtr> ArrayRules::SourceHeroes() const {
    std::vector<PartnerPtr> heroes = source == HeroSource::own       ? TeamManager::Instance->GetPartnerList()
                                     : source == HeroSource::friends ? Door::FriendPartners()
                                                                     : Door::TeacherPartners();
    std::erase_if(heroes,
                  [this](const PartnerPtr& hero) { return !hasOneOf(*hero, param_.needCareers) || !Lists(*hero); });
    std::ranges::stable_sort(heroes, [this](const PartnerPtr& a, const PartnerPtr& b) { return Before(*a, *b); });
    return heroes;
}

bool ArrayRules::Before(const PartnerInfo& a, const PartnerInfo& b) const {
    const auto usedUp = [](const PartnerInfo& hero) { return hero.IsFriend() && !hero.canUse; };
    return usedUp(a) != usedUp(b) ? usedUp(b) : StrongerFirst(a, b);
}

HeroLook ArrayRules::Look(const PartnerInfo& hero) const {
    constexpr int usedUp = 410514;
    HeroLook look{.placed = teams_.CellOf(mInfo.index, hero.id) != FormationSet::offGrid, .showsFlag = true};
    if (hero.IsFriend() && !MayUse(hero)) {
        look.status = LanguageManager::GetLanguage(usedUp);
        look.grey = true;
    }
    return look;
}

bool ArrayRules::OffersFriends() const { return param_.battleType != BattleType::mentor; }
bool ArrayRules::MayUse(const PartnerInfo& borrowed) const { return borrowed.canUse || !OffersFriends(); }

// ---- placing

int ArrayRules::Maximum() const { return TeamManager::Instance->MaxFormationCount(); }
bool ArrayRules::ShowsSizeTip() const {
    return TeamManager::Instance->MaxFormationCount() < FormationInfo::maxPartners;
}
bool ArrayRules::IsUnfit(const PartnerInfo& hero) const { return !hasOneOf(hero, param_.needCareers); }

ArrayVerdict ArrayRules::MayDrop(const PartnerInfo& hero, int cell) {
    if (cell == FormationSet::offGrid) return MayRemove(hero);
    const std::int64_t replaced = teams_.ReplacedBy(mInfo.index, hero.id, cell);
    const PartnerPtr leaving = replaced ? FindHero(replaced) : nullptr;
    if (ArrayVerdict verdict = leaving ? MayRemove(*leaving) : ArrayVerdict();
        verdict.kind == ArrayVerdict::Kind::Refuse)
        return verdict;
    const FormationSet before = teams_;
    teams_.Remove(mInfo.index, replaced);  // his place is free then
    ArrayVerdict verdict = MayPlace(hero, cell);
    teams_ = before;
    return verdict;
}

ArrayVerdict ArrayRules::MayPlace(const PartnerInfo& hero, int) const {
    constexpr int usedUp = 3231, enoughBorrowed = 3020;
    const bool arrives = teams_.CellOf(mInfo.index, hero.id) == FormationSet::offGrid;
    if (hero.IsFriend() && !MayUse(hero)) return ArrayVerdict::Refuse(usedUp);
    if (arrives && hero.IsFriend() && GetFriendPartnerCount() >= GameParamData::Instance.friendPartnerCount)
        return ArrayVerdict::Refuse(enoughBorrowed);
    if (IsFullFor(teams_, mInfo.index, hero.id, Maximum())) return ArrayVerdict::Refuse(teamIsFullNotice);
    return {};
}

}  // namespace game
