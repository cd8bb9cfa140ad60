#include "hero/story/partner_texture_window.h"

#include "content/audio_source_manager.h"
#include "content/language_manager.h"
#include "content/ui_res_pool.h"
#include "core/outside_links.h"
#include "engine/base/clock.h"
#include "kit/heroes/ability_rows.h"
#include "kit/heroes/hero_badges.h"
#include "kit/lineups/races_window.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "model/skill/ability_info.h"
#include "model/skill/skill_info.h"
#include "schema/tables/hero_rows.wire.h"
#include "start/outside/share_window.h"
#include "ui/notice/pop_queue.h"
#include "ui/notice/tips_window.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PartnerTextureWindow)

namespace {

const GameNotice::PopWindow<PartnerTextureWindow> artworkPopUp{PopShowType::PartnerTexture, GameNotice::CanNotice};

// An icon for each ability or skill, which explains it at a tap.
template <class Power, class Draw>
void showPowerIcons(GameUtils::Sprites icons, const std::vector<Power>& powers, Draw draw) {
    for (std::size_t i = 0; i < icons.size(); ++i) {
        icons[i]->object().setActive(i < powers.size());
        if (i >= powers.size()) continue;
        draw(*icons[i], *powers[i]);
        engine::ui::TouchListener::of(icons[i]->object()).click = [power = powers[i]](engine::ui::Node&) {
            GameUtils::PlaySound("click");
            if (auto* tips = UIManager::Instance()->OpenWindowByParam<TipsWindow>({.ShowBtn = true}))
                tips->ShowTips(power->Name(), power->Des());
        };
    }
}

}  // namespace

void PartnerTextureWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::Independent);
    WireRaceBadges(
        mListCareerSpr, [this] { return param_.hero; }, RacesWindow::countOfTheRun);
    trShareBtn->setActive(GameUtils::ShowShareBtn());
}

void PartnerTextureWindow::OnSetWndParamList(const WndParam& param) {
    param_ = param.holds<PartnerPtr>() ? Param{param.as<PartnerPtr>(), true} : param.as<Param>();
}

void PartnerTextureWindow::OnOpenWindow() {
    if (!param_.hero) return Close();
    const PartnerInfo& hero = *param_.hero;
    wait_time = 0;
    mTrClickTip->setActive(param_.appears);
    Appear(param_.appears ? 0 : 1);
    if (param_.appears) {
        if (AudioSourceManager::Instance) AudioSourceManager::Instance->PlayVoice("yuyin_19");
        GameUtils::PlaySound("ui_success");
    }
    mLabName->setText(hero.Name());
    for (std::size_t i = 0; i < mListStar.size(); ++i) mListStar[i]->setActive(int(i) < hero.Star());
    GameUtils::ShowCareerRaces(mListCareerSpr, mListCareerLab, hero);
    mSprRare->setSprite(engine::join("ybpz-", hero.Quality()));
    const auto* story = row<PartnerStoryData>(hero.StoryID());
    mLabDes->setText(story ? LanguageManager::GetLanguage(story->soliloquyLid) : "");
    ShowPowers(hero);
    UIResPool::GetInst().UnloadTexture(&*mTexture);
    mTexture->setTexture(UIResPool::GetInst().GetUITexture(hero.TextureName()));
}

void PartnerTextureWindow::ShowPowers(const PartnerInfo& hero) {
    std::vector<AbilityPtr> abilities = hero.GetAbilityInfoList();
    if (hero.ProgressAbility())
        if (AbilityPtr next = AbilityInfo::NewAbilityInfo(hero.ProgressAbility(), 1)) abilities.push_back(next);
    showPowerIcons(mListAbility, abilities, ShowAbilityIcon);
    showPowerIcons(mListSkill, hero.GetSkillInfoList(),
                   [](Sprite& icon, const SkillInfo& one) { ShowSkillIcon(icon, one); });
}

void PartnerTextureWindow::Appear(float share) {
    mTexture->setAlpha(std::min(share, 1.0f));
    mTrRoot->setLocalScale(Vec3(std::max(share, 0.001f)));
}

void PartnerTextureWindow::OnUpdate() {
    constexpr float success_time = 1.5f;
    wait_time += engine::clock().deltaTime();
    if (param_.appears) Appear(mSuccessCurve.Evaluate(wait_time / success_time));
}

void PartnerTextureWindow::OnCloseWindow() { UIResPool::GetInst().UnloadTexture(&*mTexture); }

void PartnerTextureWindow::OnClickShare() {
    GameUtils::PlaySound("click");
    GameNotice::ShowShare(false);
}

void PartnerTextureWindow::OnClickClose() {
    constexpr float shortestLook = 0.5f;
    GameUtils::PlaySound("click");
    if (wait_time >= shortestLook) Close();
}

}  // namespace game
