#include "modes/fungame/fights/fungame_team_panel.h"

#include "engine/text/literal.h"
#include "model/hero/partner_info.h"
#include "modes/fungame/draft/fungame_partner_windows.h"
#include "player/team_manager.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(FunGameTeamPanel)

void ShowFunGameLineups(LineupStrip& strip, const std::vector<PartnerPtr>& heroes, int targetLv) {
    const std::vector<IntPair> reached = TeamManager::Instance->GetFormationLineups(heroes);
    strip.Fill(reached.size(), [&](ArrayRaceUI& cell, std::size_t i) {
        cell.SetNewLineup(reached[i].first, reached[i].second, false, true, false, targetLv);
    });
}

void FunGameTeamPanel::init() {
    lineups_.Init({.first = goLineup, .grid = mGrid, .scroll = mScroll});
    mScrollSkill->WireCells<FunGameSkillUI>([this](FunGameSkillUI& cell) {
        cell.actionClickSkill = [this](const FunGameInfoPtr& info) { skills_.Show({info->Skill}); };
    });
    for (std::size_t i = 0; i < mListPartnerRare.size(); ++i)
        TouchListener::of(mListPartnerRare[i]->object()).click = [this, i](Node&) {
            if (i >= heroes_.size()) return;
            GameUtils::PlaySound("page");
            UIManager::Instance()->OpenWindowByParam<FunGamePartnerTip>(heroes_[i]);
        };
}

void FunGameTeamPanel::Show(const std::string& name, const std::vector<int>& partners, const std::vector<int>& skills) {
    if (lineups_.Cells().empty()) init();
    mLabName->setText(engine::literal(name));

    heroes_.clear();
    for (const int config : partners)
        if (heroes_.size() < mListPartnerIcon.size())
            if (PartnerPtr hero = NewFunGameHero(config)) heroes_.push_back(std::move(hero));
    for (std::size_t i = 0; i < mListPartnerIcon.size(); ++i) {
        mListPartnerIcon[i]->setSprite(i < heroes_.size() ? heroes_[i]->Icon() : "");
        mListPartnerRare.at(i)->setSprite(i < heroes_.size() ? heroes_[i]->QualityIcon() : "txk-1");
    }
    ShowFunGameLineups(lineups_, heroes_, 0);

    std::vector<FunGameInfoPtr> entries;
    for (const int config : skills) entries.push_back(std::make_shared<FunGameInfo>(config, FunGameInfoType::Skill, 0));
    mScrollSkill->ShowList(entries);
}

}  // namespace game
