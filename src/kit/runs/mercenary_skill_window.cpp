#include "kit/runs/mercenary_skill_window.h"

#include <algorithm>

#include "content/language_manager.h"
#include "model/skill/skill_info.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MercenarySkillUI)
DEFINE_VIEW(MercenarySkillWindow)

void Door::OpenCardsInBattle(MyWindow* battle, std::vector<MercenarySkill> cards) {
    UIManager::Instance()->OpenRelatedWindowByParam<MercenarySkillWindow>(battle, {std::move(cards), true});
}

void MercenarySkillUI::OnShow(const MercenarySkill& card) {
    constexpr int textRoundsLeft = 410615, textReady = 410616;
    face->Show(*card.Skill, card.Model, card.Partner);
    const bool inCombat = InCombat && InCombat(), waits = card.CD > 0;
    mLabTurn->object().setActive(inCombat);
    mSprTurn->object().setActive(inCombat);
    if (!inCombat) return;
    mLabTurn->setText(waits ? LanguageManager::GetLanguage(textRoundsLeft, card.CD)
                            : LanguageManager::GetLanguage(textReady));
    mLabTurn->setEffectColor(engine::rgb(waits ? 0x6a2906 : 0x063f6a));
    mSprTurn->setSprite(waits ? "ybzl-jnztd2" : "ybzl-jnztd1");
}

void MercenarySkillUI::OnClickCard() {
    GameUtils::PlaySound("click");
    actionClickCard(Data());
}

void MercenarySkillWindow::OpenWith(const std::vector<int>& teamSkills) {
    Param shown;
    for (const int id : teamSkills)
        if (const SkillPtr skill = SkillInfo::NewSkillInfo(id, 1))
            shown.cards.push_back({.Skill = skill, .CD = skill->CD()});
    UIManager::Instance()->OpenWindowByParam<MercenarySkillWindow>(std::move(shown));
}

void MercenarySkillWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::LockDepth);
    mScroll->WireCells<MercenarySkillUI>([this](MercenarySkillUI& cell) {
        cell.actionClickCard = [this](const MercenarySkill& card) { OnClickCard(card); };
        cell.InCombat = [this] { return param_.inCombat; };
    });
}

void MercenarySkillWindow::OnOpenWindow() {
    mTrSkill->setActive(false);
    if (param_.inCombat) std::ranges::stable_sort(param_.cards, {}, &MercenarySkill::CD);
    mTrNone->setActive(param_.cards.empty());
    mScroll->ShowList(param_.cards);
}

void MercenarySkillWindow::OnClickCard(const MercenarySkill& card) {
    mTrSkill->setActive(true);
    face->Show(*card.Skill, card.Model, card.Partner);
}

void MercenarySkillWindow::OnClickBK() {
    GameUtils::PlaySound("click");
    mTrSkill->setActive(false);
}

void MercenarySkillWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
