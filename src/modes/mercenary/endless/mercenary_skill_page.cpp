/*
 * Lists the team skills of the chosen career beside a detail panel, and shows that career's reward
 * track below. showCareer rebuilds the list, the marker and the track together, while RefreshSkill
 * changes just the marker and the panel. The chosen skill is kept as an id, with 0 for none, so it
 * survives a change of career and can be opened again later. An answer about rewards redraws the
 * track alone.
 */
#include "modes/mercenary/endless/mercenary_skill_page.h"

#include "content/language_manager.h"
#include "kit/rewards/reward_window.h"
#include "model/rows.h"
#include "model/skill/skill_info.h"
#include "modes/mercenary/lobby/pool/pool_filter.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "player/endless_state.h"
#include "player/team_manager.h"
#include "schema/tables/mercenary_rows.wire.h"
#include "schema/tables/pair_run_rows.wire.h"
#include "ui/mode_widgets.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MercenarySkillPage)

static constexpr float skillBookAway = 1000;

void MercenarySkillPage::OnInitPage() {
    PlaceX(trTip, skillBookAway);
    details->actionBack = [this] { RefreshSkill(nullptr); };
    // A tap on the skill already shown closes its details.
    mScroll->WireCells<MercenarySkillUC>([this](MercenarySkillUC& cell) {
        cell.actionClickSkill = [this](const SkillPtr& skill) {
            RefreshSkill(skill_.id() == skill->ConfigID() ? nullptr : skill);
        };
    });
    WireCareerButtons(mListCareer, [this](int career) {
        if (career != nowCareer) showCareer(career);
    });
}

void MercenarySkillPage::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->endless->actionMercenaryReward.add([this] { ProgressReward(); });
}

void MercenarySkillPage::OnOpenPage() {
    // On a recovery the page isn't moved out first, so it doesn't slide in from the edge again.
    if (!IsRecovery()) PlaceX(mTrLeft, -skillBookAway);
    SlideX(mTrLeft, 31);
    showCareer(nowCareer);
    // Just the id was kept, so the skill is built anew to fill the panel.
    RefreshSkill(skill_.id() ? SkillInfo::NewSkillInfo(skill_.id(), 1) : nullptr);
}

// ---- skills

void MercenarySkillPage::showCareer(int career) {
    nowCareer = career;
    for (const auto& button : mListCareer) button->RefreshSelect(career);
    std::vector<MercenarySkillGroup> skills;
    // Entries for which no skill can be built are left out, as are those of other careers unless
    // all are shown.
    for (const MercenaryTeamSkillData& entry : LoaderManager::Instance->GetAllConfigData<MercenaryTeamSkillData>())
        if (SkillPtr skill = SkillInfo::NewSkillInfo(entry.id, 1);
            skill && (career == CareerRaceUI::all || int(skill->Career()) == career))
            skills.push_back({std::move(skill), MercenaryManager::Instance->IsUnlockSkill(entry.id)});
    mScroll->ShowList(skills);
    // The marker is placed by searching the list's entries, so the new list has to be in place
    // first.
    markSkill();
    ProgressReward();
}

void MercenarySkillPage::markSkill() {
    MarkRow(mTrSelect, *mScroll, [this](const ScrollItem& entry) {
        return entry.as<MercenarySkillGroup>()->Skill->ConfigID() == skill_.id();
    });
}

void MercenarySkillPage::RefreshSkill(SkillPtr skill) {
    constexpr int textType = 71;
    skill_ = skill ? skill->ConfigID() : 0;
    markSkill();
    // Null slides the panel away; its old contents stay in it, as the return below skips the
    // filling.
    SlideX(trTip, skill ? 0 : skillBookAway);
    if (!skill) return;
    details->Show(skill, teamSkills);
    mLabType->setText(LanguageManager::GetLanguage(textType) + skill->ClassName());
}

// ---- the track

void MercenarySkillPage::ProgressReward() {
    constexpr int levelsInGroup = 4;
    const EndlessState& endless = *TeamManager::Instance->endless;
    const bool hasTrack = nowCareer != CareerRaceUI::all;
    int next = 0;
    // For all careers together the query is skipped, so next stays 0 and the glow is switched off
    // before the early return.
    const bool claimable = hasTrack && endless.HasEndlessLevelReward(next, nowCareer);
    glow_.Show(*mTrReward, claimable);
    mTrRewardPa->setActive(hasTrack);
    mSprBk->setHeight(hasTrack ? 475 : 570);
    if (!hasTrack) return;
    // The query writes the level of the next reward into next; 0 means that there is none.
    mTrRewardFlag->setActive(next == 0);
    const int reached = endless.EndlessProgressLevel(nowCareer);
    // Reached segments take a sprite by group of four: index 5 gives 5 / 4 + 1 = 2, the second
    // group's sprite.
    for (int i = 0; i < int(mRewardSlider.size()); ++i)
        mRewardSlider[std::size_t(i)]->setSprite(i < reached ? engine::join("jbzl-jjdj0", i / levelsInGroup + 1)
                                                             : "jbzl-jjdjd5");
    // A label is coloured once its whole group is reached: at level 9, 9 / 4 = 2, so the first two
    // are coloured and the rest grey.
    for (int i = 0; i < int(mSprLab.size()); ++i) mSprLab[std::size_t(i)]->setGrey(i >= reached / levelsInGroup);
}

void MercenarySkillPage::OnClickReward() {
    constexpr int lastLevel = 20, noticeAllTaken = 3268, title = 410619, explanation = 410330;
    GameUtils::PlaySound("click");
    if (nowCareer == CareerRaceUI::all) return;
    const EndlessState& endless = *TeamManager::Instance->endless;
    int next = 0;
    // Even when nothing can be claimed, next is used below as the level whose reward is previewed.
    if (endless.HasEndlessLevelReward(next, nowCareer))
        return MercenaryManager::Instance->EndlessProgressReward(nowCareer);
    // Comes after the claim, so a player at the last level can still collect what is waiting
    // before being told that all is taken.
    if (endless.EndlessProgressLevel(nowCareer) >= lastLevel) return GameNotice::ShowNotcie(noticeAllTaken);
    if (const auto* step = row<MercenaryUpgradeData>(next))
        UIManager::Instance()->OpenWindow<RewardWindow>()->ShowTips(LanguageManager::GetLanguage(title, next),
                                                                    step->firstReward, explanation, true);
}

}  // namespace game
