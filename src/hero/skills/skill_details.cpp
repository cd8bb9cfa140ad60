// What the skill window shows of one skill: its values at a chosen level, and what the next level costs.
#include "content/language_manager.h"
#include "core/stage_type.h"
#include "doors/items.h"
#include "doors/seasonal.h"
#include "hero/skills/skill_window.h"
#include "kit/heroes/skill_detail_panel.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "model/rows.h"
#include "model/skill/skill_info.h"
#include "player/team_manager.h"
#include "ui/change_colors.h"
#include "ui/mode_widgets.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(SkillConditionGroup)

namespace {

constexpr int textLevel = 46, textType = 71, textTarget = 76, textOneHero = 100000301, textAnyHero = 410713;
constexpr float levelPageClosed = 220;
constexpr Color plainWhite = engine::rgb(0xffffff), previewGreen = engine::rgb(0x00ff00);

void showCompared(engine::ui::Label& label, int shown, int current) {
    label.setText(shown);
    label.setColor(engine::rgb(shown != current ? 0x0d7c6e : 0x434343));
}

}  // namespace

void SkillConditionGroup::Show(int heroConfig, int requiredStar) {
    PartnerPtr hero = TeamManager::Instance->GetPartnerByConfigID(heroConfig);
    if (!hero) hero = PartnerInfo::NewPartnerInfo(0, heroConfig);
    Icon->object().setActive(hero != nullptr);
    if (!hero) return;
    Icon->setSprite(hero->Icon());
    Rare->setSprite(hero->QualityIcon());
    Star->setText(engine::join(hero->Star(), "/", requiredStar));
    Star->setColor(hero->Star() < requiredStar ? lossColor : plainWhite);
}

void SkillWindow::OnOpenWindow() {
    for (std::size_t i = 0; i < mLabLevelss.size(); ++i)
        mLabLevelss[i]->setText(LanguageManager::GetLanguage(textLevel, int(i) + 1));
    PlaceY(mTrShowLevel, levelPageClosed);
    RefreshCareer();
    RefreshUI();
    FitLanguage();
}

int SkillWindow::ShownLevel() const { return preview_ > 0 || !mSkillInfo ? *preview_ : mSkillInfo->Level(); }

void SkillWindow::RefreshSkill() {
    MarkRow(mTrSelect, *mScroll, [this](const ScrollItem& item) {
        const SkillPtr* skill = item.as<SkillPtr>();
        return skill && mSkillInfo && (*skill)->ConfigID() == mSkillInfo->ConfigID();
    });

    const SkillPtr shown = mSkillInfo ? SkillInfo::NewSkillInfo(mSkillInfo->ConfigID(), ShownLevel()) : nullptr;
    trDetails->setActive(shown != nullptr);
    if (!shown) return;
    const bool grows = !mSkillInfo->IsMaxLevel();
    mTrLevelBtn->setActive(grows);
    ShowValues(*shown);
    ShowLabels();
    trMats->setActive(grows);
    trCondition->setActive(grows && !mSkillInfo->NeedCondition().empty());
    if (!grows) return;
    ShowMaterials();
    ShowRequiredHeroes();
}

void SkillWindow::ShowValues(const SkillInfo& shown) {
    ShowSkillIcon(*sprIcon, shown);
    labName->setText(shown.Name());
    labLevel->setText(LanguageManager::GetLanguage(textLevel, shown.Level()));
    labLevel->setColor(ShownLevel() == mSkillInfo->Level() ? plainWhite : previewGreen);
    showCompared(*labCost, shown.CostMp(), mSkillInfo->CostMp());
    showCompared(*labInitCD, shown.InitCD(), mSkillInfo->InitCD());
    showCompared(*labCD, shown.CD(), mSkillInfo->CD());
    labType->setText(LanguageManager::GetLanguage(textType) + shown.ClassName());
    labTarget->setText(LanguageManager::GetLanguage(textTarget) + shown.TargetStr());
    labDes->setText("[434343]" + shown.GetDes("[0d7c6e]") + "[-]");
}

void SkillWindow::ShowLabels() {
    const std::vector<int>& labels = mSkillInfo->BuffLabelList();
    for (std::size_t i = 0; i < std::min(trSkillLabelList.size(), labSkillLabelList.size()); ++i)
        ShowBuffTag(*trSkillLabelList[i], *labSkillLabelList[i], i < labels.size() ? labels[i] : 0, mSkillInfo);
}

void SkillWindow::ShowMaterials() {
    std::vector<ItemPtr> costs;
    for (const IntPair& cost : mSkillInfo->NeedItems())
        if (ItemPtr material = ItemInfo::NewItemInfo(cost.first, cost.second)) costs.push_back(std::move(material));
    GameUtils::RefreshFinalItemUIOnCost(*this, mGridItems, costs, needItems, 0.8f);
    for (const auto& cell : needItems) {
        cell->object().getOrAdd<engine::ui::DragForwarder>();
        cell->actionClickInfo = [this](const IconPtr& info) { OnClickLvUpItem(info); };
    }
    mLabNeedGold->setText(mSkillInfo->NeedGold());
    mLabNeedGold->setColor(TeamManager::Instance->Gold() < mSkillInfo->NeedGold() ? lossColor : plainWhite);
}

void SkillWindow::ShowRequiredHeroes() {
    const std::vector<IntPair>& required = mSkillInfo->NeedCondition();
    mLabCondition->setText(LanguageManager::GetLanguage(required.size() > 1 ? textAnyHero : textOneHero));
    for (std::size_t i = 0; i < mListCondition.size(); ++i) {
        if (i < required.size())
            mListCondition[i]->Show(required[i].first, required[i].second);
        else
            mListCondition[i]->Icon->object().setActive(false);
    }
}

void SkillWindow::OnClickLvUpItem(const IconPtr& info) {
    GameUtils::PlaySound("click");
    if (GetCurStageType() == StageType::RoamStage || !Door::CanQuitChristmas()) return;
    if (const auto item = std::dynamic_pointer_cast<const IItemInfo>(info)) Door::OpenItem(item);
}

// ---- the page of levels

void SkillWindow::ShowLevelPage(bool show) {
    constexpr float entryHeight = 35;
    SlideY(mTrShowLevel, show && mSkillInfo ? float(mSkillInfo->Level()) * entryHeight - 9 : levelPageClosed);
    for (std::size_t i = 0; i < mLabLevels.size(); ++i) {
        mLabLevels[i]->object().setActive(mSkillInfo && int(i) < mSkillInfo->MaxLevel());
        mLabLevels[i]->setColor(int(i) + 1 == ShownLevel() ? plainWhite : engine::rgb(0x62bed2));
    }
}

void SkillWindow::OnClickShowLevel() {
    GameUtils::PlaySound("click");
    ShowLevelPage(std::abs(mTrShowLevel->localPosition().y - levelPageClosed) <= 1);
}

void SkillWindow::OnChooseLevel(int chosen) {
    GameUtils::PlaySound("click");
    if (chosen != ShownLevel()) preview_ = chosen, RefreshSkill();
    ShowLevelPage(false);
}

}  // namespace game
