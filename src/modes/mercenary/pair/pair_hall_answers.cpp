// The hall, invitations, and the two players of a pair.
#include "engine/text/literal.h"
#include "modes/mercenary/pair/chat/pm_text_window.h"
#include "modes/mercenary/pair/pair_mercenary_manager.h"
#include "ui/notice/pop_queue.h"

namespace game {

static void setGameState(NFMsg::PmBattlePlayer& player, int state) { player.state = player.state / 100 * 100 + state; }

// The sender has put wide spaces in their place.
static std::string withBlanks(std::string line) {
    constexpr std::string_view wide = "\u3000";
    for (std::size_t at = 0; (at = line.find(wide, at)) != line.npos;) line.replace(at, wide.size(), " ");
    return line;
}

static void askAboutInvitation(const NFMsg::PmInvitationAck& ack) {
    const auto answer = [inviter = ack.id](int ok) {
        return [=] { PairMercenaryManager::Instance->InviteResult(ok, inviter); };
    };
    GameNotice::ShowPopShowWnd(PopShowType::PmInvite,
                               GameNotice::PmInvite{ack.id, engine::literal(ack.name), answer(1), answer(0)});
}

void PairMercenaryManager::listenToHall() {
    using namespace NFMsg;
    messages_.Register<PmHallAck>([this](const PmHallAck& ack) {
        mDicHallPlayer.clear();
        for (const PmHallPlayer& player : ack.players) mDicHallPlayer[player.id] = player;
        actionCaller.CallAction(actionEnterHall, true);
    });
    messages_.Register<PmHallPlayerAck>([this](const PmHallPlayerAck& ack) {
        actionCaller.CallAction(actionHallPlayer, &(mDicHallPlayer[ack.enter->id] = *ack.enter));
    });
    messages_.Register<PmHallPlayerLeaveAck>([this](const PmHallPlayerLeaveAck& ack) {
        mDicHallPlayer.erase(ack.Leaveid);
        actionCaller.CallAction(actionHallPlayer, nullptr);
    });
    messages_.Register<PmInvitationAck>(askAboutInvitation);
    messages_.Register<PmInvitationCancelAck>(
        [](const PmInvitationCancelAck& ack) { GameNotice::ClearPmConfirm(ack.id); });
    messages_.Register<PmDeleteAck>([this](const PmDeleteAck& ack) {
        if (ack.id != pmid) return;
        ClearTeam();
        tellOfThePair();
    });
    registerOfThisRun<PmTextAck>([this](const PmTextAck& ack) {
        const Player* speaker = playerOf(ack.playerid);
        if (GetCurStageType() == StageType::PmStage)
            GameNotice::ShowPmText(ack.playerid, speaker ? speaker->name : "", withBlanks(ack.info));
    });
    messages_.Register(this, &PairMercenaryManager::OnPmInfoAck, &PairMercenaryManager::OnPmStartReplaceAck,
                       &PairMercenaryManager::OnPmStartReadyAck, &PairMercenaryManager::OnPmBattlePlayerStateAck);
}

// An open hall decides by itself where the player belongs.
void PairMercenaryManager::tellOfThePair() {
    if (actionStartReady)
        actionCaller.CallAction(actionStartReady);
    else
        CheckState();
}

void PairMercenaryManager::OnPmInfoAck(const NFMsg::PmInfoAck& ack) {
    ClearTeam();
    isTold_ = true;
    pmid = ack.id;
    config = ack.conifgid;
    levelTime = ack.levelTime;
    for (const Player& player : ack.player) (player.id == ack.xianfenger ? vPlayer : lPlayer) = player;
    SetTeamAttribute(AttributeName::gold, ack.gold);
    SetTeamAttribute(AttributeName::money, ack.stone);
    SetTeamAttribute(AttributeName::level, ack.level);
    SetTeamAttribute(AttributeName::hp, ack.hp);
    SetTeamAttribute(AttributeName::win_count, ack.winCount);
    for (const NFMsg::PmPartner& hero : ack.partners) AddPmPartner(hero);
    tellOfThePair();
    if (Data()) actionCaller.CallAction(actionBattlePlayerState);
}

void PairMercenaryManager::OnPmStartReplaceAck(const NFMsg::PmStartReplaceAck& ack) {
    if (lPlayer && lPlayer->id == ack.xianfenger) std::swap(vPlayer, lPlayer);
    for (auto* player : {&vPlayer, &lPlayer})
        if (*player) setGameState(**player, int(PmGameState::operationing));
    actionCaller.CallAction(actionStartReady);
}

void PairMercenaryManager::OnPmStartReadyAck(const NFMsg::PmStartReadyAck& ack) {
    if (Player* player = playerOf(ack.id)) setGameState(*player, ack.state);
    actionCaller.CallAction(actionStartReady);
}

void PairMercenaryManager::OnPmBattlePlayerStateAck(const NFMsg::PmBattlePlayerStateAck& ack) {
    constexpr int textGaveUp = 916, textReady = 920;
    if (Player* player = playerOf(ack.id)) {
        player->state = ack.state;
        if (GameStateOf(player) == PmGameState::giveup) say(player, textGaveUp);
        if (GameStateOf(player) == PmGameState::ready) say(player, textReady);
    }
    CheckState();
    if (Data()) actionCaller.CallAction(actionBattlePlayerState);
}

}  // namespace game
