/*
 * Shows one hero's figure, values, stars, badges, abilities and skills. Init wires the taps once
 * and Show fills the widgets for each hero. The tap handlers read mPartner when they run, so they
 * follow the hero shown last without being wired again. Init has to come first, because the star
 * column copies the star it receives there.
 */
#include "kit/heroes/hero_sheet.h"

#include "kit/heroes/ability_rows.h"
#include "kit/heroes/hero_facts.h"
#include "kit/lineups/races_window.h"
#include "model/hero/partner_info.h"
#include "model/skill/ability_info.h"
#include "model/skill/skill_info.h"
#include "ui/notice/tips_window.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(HeroSheet)

namespace {

// Both the icons and their tips take this list, so that an icon's place means the same ability in
// each.
std::vector<AbilityPtr> sheetAbilities(const PartnerInfo& hero) { return hero.GetShowAbilityInfo(false, false); }

// A tap on an icon explains the entry of the list that stands at its place.
template <class List> void wireSheetTips(GameUtils::Sprites icons, List list) {
    for (std::size_t i = 0; i < icons.size(); ++i)
        engine::ui::TouchListener::of(icons[i]->object()).click = [=](engine::ui::Node&) {
            // The list is fetched at the tap, not at the wiring, when there is no hero yet. It may
            // be shorter than the row of icons, so the place is checked before the sound and the
            // window.
            const auto entries = list();
            if (i >= entries.size()) return;
            GameUtils::PlaySound("click");
            UIManager::Instance()
                ->OpenWindowByParam<TipsWindow>({.ShowBtn = true})
                ->ShowTips(entries[i]->Name(), entries[i]->Des());
        };
}

}  // namespace

void HeroSheet::Init() {
    stars.Init(star);
    WireRaceBadges(
        mListRace, [this] { return mPartner; }, RacesWindow::countOfTheRun);
    wireSheetTips(mListAbility, [this] { return mPartner ? sheetAbilities(*mPartner) : std::vector<AbilityPtr>(); });
    wireSheetTips(mListSkill, [this] { return mPartner ? mPartner->GetSkillInfoList() : std::vector<SkillPtr>(); });
}

// The hero must not be none, as it is dereferenced throughout.
void HeroSheet::Show(const PartnerPtr& hero) {
    mPartner = hero;
    // Only the name is given; HeroHead skips the parts that are null.
    HeroHead{.name = mLabPartnerName}.Show(*hero);
    mPreviewCtrl->PreviewActor(*hero);
    mLabAttackRange->setText(hero->AttackRange());
    mLabMoveRange->setText(hero->MoveRange());
    stars.Show(hero->Star());
    GameUtils::ShowCareerRaces(mListRace, mListLabRace, *hero);
    const std::vector<AbilityPtr> abilities = sheetAbilities(*hero);
    // Icons past the end of the list are hidden, which also clears what a hero with more abilities
    // left. Abilities beyond the last icon are not shown.
    for (std::size_t i = 0; i < mListAbility.size(); ++i) {
        mListAbility[i]->object().setActive(i < abilities.size());
        if (i < abilities.size()) ShowAbilityIcon(*mListAbility[i], *abilities[i]);
    }
    const std::vector<SkillPtr> skills = hero->GetSkillInfoList();
    for (std::size_t i = 0; i < mListSkill.size(); ++i) {
        mListSkill[i]->object().setActive(i < skills.size());
        if (i < skills.size()) ShowSkillIcon(*mListSkill[i], *skills[i]);
    }
}

void HeroSheet::OnClickMoveRange() { ExplainMoveRange(); }
void HeroSheet::OnClickAttackRange() { ExplainAttackRange(); }

}  // namespace game
