#include "modes/fungame/draft/fungame_train_window.h"

#include "content/language_manager.h"
#include "kit/heroes/ability_rows.h"
#include "model/rows.h"
#include "model/skill/skill_info.h"
#include "modes/fungame/fungame_manager.h"
#include "net/network_manager.h"
#include "player/team_manager.h"
#include "schema/fungame.wire.h"
#include "schema/tables/battle_rows.wire.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(FunGameTrainUI)
DEFINE_VIEW(FunGameTrainWIndow)

void FunGameTrainUI::SetSkill(const SkillInfo& skill) {
    constexpr int roundsText = 410615, readyText = 410616;
    const bool cools = skill.CD() > 0;
    config_ = skill.ConfigID();
    mLabMP->setText(skill.CostMp());
    mLabName->setText(skill.Name());
    mLabDes->setText(skill.Des());
    mLabTurn->setText(cools ? LanguageManager::GetLanguage(roundsText, skill.CD())
                            : LanguageManager::GetLanguage(readyText));
    mLabTurn->setEffectColor(engine::rgb(cools ? 0x6a2906 : 0x063f6a));
    mSprTurn->setSprite(cools ? "ybzl-jnztd2" : "ybzl-jnztd1");
    mSprBK->setSprite(engine::join("zdkp-jn0", int(skill.Career())));
    ShowSkillIcon(*mSprIcon, skill, teamSkills);
    if (const auto* look = row<CombatSkillCardData>(TeamManager::Instance->SkillCard())) mSprBK2->setSprite(look->icon);
}

void FunGameTrainUI::OnClickSiill() {
    GameUtils::PlaySound("click");
    if (config_ != 0 && actionClickCard) actionClickCard(config_);
}

void FunGameTrainWIndow::OnInitWindow() {
    SetUIFlag(UIFlagType::Independent);
    for (const auto& card : mListSkill)
        card->actionClickCard = [](int config) {
            GameUtils::PlaySound("click");
            if (!IsUnderWay<NFMsg::FunGameTrainSelectReq>()) FunGameManager::Instance->TrainSelect(config);
        };
}

void FunGameTrainWIndow::OnRegisterEvent() {
    whileOpen += FunGameManager::Instance->actionTrainUpdate.add(
        [this](int picked) { picked > 0 ? Close() : showOffer(FunGameManager::Instance->mListTrain); });
}

void FunGameTrainWIndow::OnOpenWindow() {
    showOffer({});
    FunGameManager::Instance->TrainQuery();
}

void FunGameTrainWIndow::showOffer(const std::vector<int>& skills) {
    for (std::size_t i = 0; i < mListSkill.size(); ++i) {
        const SkillPtr skill = i < skills.size() ? NewFunGameSkill(skills[i]) : nullptr;
        mListSkill[i]->object().setActive(bool(skill));
        if (skill) mListSkill[i]->SetSkill(*skill);
    }
}

void FunGameTrainWIndow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
