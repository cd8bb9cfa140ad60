#include "hero/skills/skill_window.h"
#include "model/skill/skill_info.h"
#include "player/team_manager.h"
#include "sample/server/player_state.h"
#include "sample/walks/support/walk.h"
#include "schema/hero.wire.h"
#include "ui/notice/tips_window.h"

namespace game {

WALK_FROM_START(SkillLevelUp) {
    constexpr int heavySwing = 101, firstMaterial = 3001, secondMaterial = 3002;
    auto& state = player().of<sample::PlayerState>();
    std::erase_if(state.items, [](const NFMsg::MsgItem& item) {
        return item.configID == firstMaterial || item.configID == secondMaterial;
    });
    state.own(firstMaterial, 6);
    signIn();
    TeamManager& team = *TeamManager::Instance;
    const int gold = team.Gold();

    tap("MainWindow/skill");
    SkillWindow& skills = station<SkillWindow>("all");
    tap("SkillWindow/careers/6");
    tap("text:Ember");
    tap(skills.trSkillLabelList[0]);
    station<TipsWindow>("burning");
    tap(Vec2(20, 20));

    tap("SkillWindow/careers/1");
    tap("text:Heavy Swing");
    tap(skills.mTrLevelBtn);
    station("levels");
    tap(skills.mLabLevels[3]);
    MUST(sees("196"));
    station("preview");

    tap("SkillWindow/levelUp");
    UNTIL(team.GetSkillInfo(heavySwing)->Level() == 2);
    frames(3);
    snapshot("glow");
    MUST_EQ(skills.labLevel->text(), "Lv. 2");
    MUST_EQ(team.GetItemCountByConfigID(firstMaterial), 0);
    MUST_EQ(team.Gold(), gold - 500);

    tap("SkillWindow/levelUp");
    UNTIL(seesNotice(3022));
    MUST_EQ(sent<NFMsg::SkillLevelUpReq>().size(), 1);
    station("lacking");
}

}  // namespace game
