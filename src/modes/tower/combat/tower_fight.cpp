#include "modes/tower/combat/tower_fight.h"

#include "content/hero_lookups.h"
#include "content/language_manager.h"
#include "core/battle_type.h"
#include "doors/tower.h"
#include "engine/base/random.h"
#include "formation/window/array_window.h"
#include "model/hero/partner_info.h"
#include "modes/tower/combat/floor_dialogs.h"
#include "modes/tower/jialan_manager.h"
#include "player/fun_manager.h"
#include "player/team_manager.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"

namespace game {
namespace {

bool isTired(const PartnerInfo& hero) { return hero.JiaLanCanFight() >= 1; }

Positions restedOf(Positions positions) {
    std::erase_if(positions, [](const NFMsg::MsgFormationPos& one) {
        const PartnerPtr hero = TeamManager::Instance->GetPartner(one.partnerid);
        return !hero || isTired(*hero);
    });
    return positions;
}

Positions towerFormation(int index) {
    return JiaLanManager::Instance->GetFormationByIndex(index).value_or(FormationInfo()).mListPos;
}

// Tells the player why not.
bool checkMayFight(const JiaLanSubInfo& subStage, const FormationInfo& formation) {
    constexpr int tooMany = 3198, holdsBanned = 3291;
    if (std::ssize(formation.mListPos) > subStage.MaxPartner()) {
        GameNotice::ShowNotcie(tooMany);
        return false;
    }
    const auto floor = JiaLanInfo::NewJiaLanInfo(subStage.Level());
    const auto banned = [&](const PartnerPtr& hero) { return floor->Bans(hero->ConfigID()); };
    if (!floor || std::ranges::none_of(formation.GetPartners(), banned)) return true;
    GameNotice::ShowNotcie(holdsBanned);
    UIManager::Instance()->OpenWindowByParam<JiaLanBanWindow>(floor->BanPartnerList());
    return false;
}

}  // namespace

void OpenTowerFormation(const JiaLanSubInfo& subStage, std::function<void()> started) {
    constexpr int challengeText = 52, favouredText = 410302;
    const auto confirmed = [subStage, started = std::move(started)](const FormationInfo& formation, int index) {
        if (!checkMayFight(subStage, formation)) return;
        JiaLanManager& tower = *JiaLanManager::Instance;
        tower.InitFormationIndex = index;
        tower.JiaLanCombat(subStage.LowID(), formation.mListPos);
        tower.SendFormation(formation);
        if (started) started();
        UIManager::Instance()->CloseWindow<ArrayWindow>();
    };
    const std::string career = GameUtils::GetCareerRaceName(subStage.StrengthCareer());
    ArrayWindow::Open({.battleType = BattleType::jialan,
                       .challengeLanId = challengeText,
                       .canSaveIndex = true,
                       .callbackOK = confirmed,
                       .title = LanguageManager::GetCityUITypeName(int(CityUIType::jialan)),
                       .requirement = LanguageManager::GetLanguage(favouredText, "[39e12f]" + career + "[-]"),
                       .rules = std::make_shared<JiaLanArrayRules>(subStage)});
}

// ---- the automatic mode

int GetNextBattleConfig(int cur) {
    const std::vector<int> opened = HelpUtils::SubStagesAfter(cur);
    return opened.empty() ? 0 : opened[std::size_t(engine::random().range(0, int(opened.size())))];
}

Positions GetNextBattleFormation(int cur) {
    if (cur < 1) return {};
    const Positions positions = restedOf(towerFormation(HelpUtils::PyramidRow(cur) % HelpUtils::pyramidRows + 1));
    if (positions.empty()) engine::warn("[Warning]No partner exists in current formation");
    return positions;
}

void Door::StartNextJiaLanCombat() {
    JiaLanManager::Instance->JiaLanCombat(GetNextBattleConfig(HelpUtils::topSubStage), towerFormation(1));
}

// ---- the formation window

std::vector<FormationInfo> JiaLanArrayRules::Formations() const {
    return JiaLanManager::Instance->GetAllFormationInfo();
}

std::optional<FormationInfo> JiaLanArrayRules::First() const {
    const JiaLanManager& tower = *JiaLanManager::Instance;
    return tower.GetFormationByIndex(tower.InitFormationIndex > 0
                                         ? std::min(tower.InitFormationIndex, JiaLanManager::formationCount)
                                         : HelpUtils::PyramidRow(mJiaLan.LowID()));
}

void JiaLanArrayRules::Switch(const FormationInfo& tapped) {
    constexpr int saveFirst = 3357;
    if (tapped.index == FormationIndex()) return;
    if (FormationSet::Same(restedOf(LastSaved().mListPos), Working())) return Edit(tapped);
    const auto self = std::static_pointer_cast<JiaLanArrayRules>(shared_from_this());
    const auto save = [self, tapped] {
        if (self->RefusesEmpty()) return;
        self->Store(self->WorkingFormation());
        self->Edit(tapped);
    };
    GameNotice::ShowConfrimWindow(saveFirst, save, [self, tapped] { self->Edit(tapped); });
}

bool JiaLanArrayRules::IsJiaLanBan(const PartnerInfo& hero) const {
    const auto* floor = row<JiaLanData>(mJiaLan.Level());
    return floor && JiaLanInfo{floor}.Bans(hero.ConfigID());
}

bool JiaLanArrayRules::Before(const PartnerInfo& a, const PartnerInfo& b) const {
    const auto barred = [this](const PartnerInfo& hero) { return std::pair(hero.JiaLanCanFight(), IsJiaLanBan(hero)); };
    return barred(a) != barred(b) ? barred(a) < barred(b) : ArrayRules::Before(a, b);
}

HeroLook JiaLanArrayRules::Look(const PartnerInfo& hero) const {
    constexpr int tiredText = 410317, bannedText = 410521;
    HeroLook look = ArrayRules::Look(hero);
    look.grey = isTired(hero) || IsJiaLanBan(hero);
    if (look.grey) look.status = LanguageManager::GetLanguage(isTired(hero) ? tiredText : bannedText);
    for (const FormationInfo& one : JiaLanManager::Instance->GetAllFormationInfo())
        if (look.team == 0 && std::ranges::count(one.mListPos, hero.id, &NFMsg::MsgFormationPos::partnerid) > 0)
            look.team = one.index;
    return look;
}

ArrayVerdict JiaLanArrayRules::MayPlace(const PartnerInfo& hero, int cell) const {
    constexpr int banned = 3235;
    ArrayVerdict plain = ArrayRules::MayPlace(hero, cell);
    if (plain.kind != ArrayVerdict::Kind::Accept) return plain;
    return IsJiaLanBan(hero) ? ArrayVerdict::Refuse(banned) : isTired(hero) ? ArrayVerdict::Refuse() : plain;
}

bool JiaLanArrayRules::IsUnfit(const PartnerInfo& hero) const { return isTired(hero); }

void JiaLanArrayRules::Save() {
    if (!RefusesEmpty()) Store(WorkingFormation());
}

void JiaLanArrayRules::Store(const FormationInfo& formation) { JiaLanManager::Instance->SendFormation(formation); }

void JiaLanArrayRules::Follow(engine::Subscriptions& whileOpen) {
    whileOpen += JiaLanManager::Instance->actionFormationInfoUpdate.add([this] { OnStored(); });
}

}  // namespace game
