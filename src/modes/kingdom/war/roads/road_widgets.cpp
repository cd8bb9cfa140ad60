#include "modes/kingdom/war/roads/road_widgets.h"

#include "battle/play/control/history/play_replay.h"
#include "content/language_manager.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/text/literal.h"
#include "modes/kingdom/war/roads/kingdom_war_road_tip.h"
#include "ui/await_answer.h"
#include "ui/mode_widgets.h"
#include "ui/motion/slide.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(KingdomWarTowerUI)
DEFINE_VIEW(KingdomWarBattleUI)

void PlayWarReplay(const NFMsg::KingdomWarCombat& combat) {
    if (!combat.video.empty()) PlayReplay(ReplayHost::GameServer, combat.video, ReplayKind::KingdomWar);
}

void ShowWarVerdict(engine::ui::Sprite& crest, bool won, engine::ui::Node& winWord, engine::ui::Node& loseWord) {
    crest.setSprite(won ? "hyqc-icon1" : "hyqc-icon2");
    engine::ui::Node& word = won ? winWord : loseWord;
    engine::ui::setParent(&word, &crest.object());
    word.setLocalPosition({0, 3, 0});
}

void InitWarTab(SimpleBtn& tab, std::function<void()> tapped) {
    tab.SetInfo("anniu-hhsz2", "anniu-hhsz", engine::rgb(0xfae3aa), engine::rgb(0xd6d6d6));
    engine::ui::TouchListener::of(tab.object()).click = [tapped = std::move(tapped)](engine::ui::Node&) {
        GameUtils::PlaySound("page");
        tapped();
    };
}

// ---- a tower

void KingdomWarTowerUI::SetTower(const NFMsg::KingdomWarTower& tower) {
    constexpr int teamsText = 45049;
    const bool fallen =
        KingdomWar::Instance().Road(Road).situation == (Own ? WarSituation::enemyWon : WarSituation::ownWon);
    mSprTower->setSprite(fallen ? "wgz-dtt3" : Own ? "wgz-dtt2" : "wgz-dtt1");
    PlaceX(mTrTeam, std::abs(mTrTeam->localPosition().x) * (Own ? -1.f : 1.f));  // behind the tower
    mTrTeam->setActive(tower.team_count > 0);
    if (tower.team_count <= 0) return;
    ShowHead(mSprIcon, nullptr, tower.first_team_icon);
    mLabName->setText(engine::literal(tower.first_team_name));
    mLabTeamIdx->setText(tower.first_team_idx);
    mLabCount->setText(LanguageManager::GetLanguage(teamsText, tower.team_count));
    mTrPlural->setActive(tower.team_count > 1);
}

void KingdomWarTowerUI::OnClickRoad() {
    GameUtils::PlaySound("click");
    KingdomWar& war = KingdomWar::Instance();
    if (!Own && !war.IsInWar()) return;
    AwaitAnswer(war.actionQueryWarRoad, [](const NFMsg::QueryWarRoadFormationAck& side) {
        UIManager::Instance()->OpenWindowByParam<KingdomWarRoadTip>(side);
    });
    war.QueryKingdomWarRoad(Road, Own);
}

// ---- a fight

void KingdomWarBattleUI::SetCombat(const NFMsg::KingdomWarCombat& combat, std::function<void()> shown) {
    object().setActive(true);
    const bool first = !std::exchange(msg, combat);
    const auto appear = [this, shown = std::move(shown)](bool arrived) {
        showTeams(arrived);
        if (!arrived) play(walkIn);
        if (shown) shown();
    };
    if (!IsInAnima && Result == WarSituation::undecided) return appear(first);
    callback = std::bind_front(appear, false);
    if (!IsInAnima) playResult();
}

void KingdomWarBattleUI::showTeams(bool arrived) {
    const auto show = [](const NFMsg::KingdomWarTeam& team, Node* figure, Label& name, Sprite* icon, Label& number) {
        GameUtils::setGrey(figure, team.name.empty());
        name.setText(engine::literal(team.name));
        number.setText(team.team_idx);
        ShowHead(icon, nullptr, team.icon);
    };
    show(*msg->own_player, mTrPlayer1, *mLabName1, mSprIcon1, *mLabTeam1);
    show(*msg->enemy_player, mTrPlayer2, *mLabName2, mSprIcon2, *mLabTeam2);
    mTrPlayer1->setLocalPosition({arrived ? end_pos_1() : start_pos_1(), 0});
    mTrPlayer2->setLocalPosition({arrived ? end_pos_2() : start_pos_2(), 0});
    mTrCup1->setActive(false);
    mTrCup2->setActive(false);
    mTrBattle->setActive(arrived && !msg->own_player->name.empty() && !msg->enemy_player->name.empty());
}

void KingdomWarBattleUI::SetResult(WarSituation result) {
    const bool known = result == WarSituation::ownWon || result == WarSituation::enemyWon;
    Result = known ? result : WarSituation::undecided;
    wait_time = 0;
}

void KingdomWarBattleUI::onUpdate() {
    constexpr float resultDelay = 70;
    if (Result == WarSituation::undecided) return;
    wait_time += engine::clock().deltaTime();
    if (wait_time < resultDelay) return;
    IsInAnima = true;
    playResult();
}

void KingdomWarBattleUI::playResult() {
    const bool won = std::exchange(Result, WarSituation::undecided) == WarSituation::ownWon;
    mTrBattle->setActive(false);
    mTrCup1->setActive(won);
    mTrCup2->setActive(!won);
    GameUtils::setGrey(mTrPlayer1, !won);
    GameUtils::setGrey(mTrPlayer2, won);
    play(won ? ownWins : enemyWins);
}

void KingdomWarBattleUI::play(ClipNumber clip) {
    walkingIn_ = clip == walkIn;
    mAnima->stop();
    mAnima->play(engine::join("UI_KingdomWarCombat", Road(), int(clip)));
}

void KingdomWarBattleUI::OnFinishAnima() {
    IsInAnima = false;
    if (std::exchange(walkingIn_, false) && msg) showTeams(true);
    if (const auto next = std::exchange(callback, {})) next();
}

void KingdomWarBattleUI::Clear() {
    msg.reset();
    callback = {};
    IsInAnima = false;
    SetResult(WarSituation::undecided);
    mAnima->stop();
    object().setActive(false);
}

void KingdomWarBattleUI::OnClickCombat() {
    GameUtils::PlaySound("click");
    if (msg) PlayWarReplay(*msg);
}

}  // namespace game
