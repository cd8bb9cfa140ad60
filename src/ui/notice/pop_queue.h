// Pop-ups that must not overlap: level-ups, rewards, invitations... They show one at a time, each only in the scenes
// that allow it, the highest kind first. The window's close brings the next one.
//     GameNotice::ShowPopShowWnd(PopShowType::Prize, prizes);          // now, or as soon as it may
// A feature makes its own known, in one line of its .cpp:
//     static const GameNotice::PopWindow<PrizeWindow> prize{PopShowType::Prize, GameNotice::CanNotice};
#pragma once
#include "core/stage_type.h"
#include "engine/base/signal.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/holds.h"
#include "ui/ui_manager.h"

namespace game {

enum class PopShowType {
    TeamUp = 1,
    Board = 3,
    PmAddSkill = 4,
    EventAdd = 5,
    Prize = 6,
    ScrollText = 7,
    Dialog = 8,
    MercenaryLevelUp = 9,
    PmInvite = 11,
    InviteExchangeCard = 12,
    ExchangeCard = 13,
    RoamDialog = 14,
    RoamBuff = 15,
    PartnerGet = 16,
    RoamNotice = 17,
    NotifyTeam = 18,
    PartnerProgress = 19,
    Achieve = 20,
    HeadIconFrame = 21,
    MercenaryProgressUp = 22,
    BossText = 23,
    PartnerStarUP = 24,
    PartnerTexture = 25,
    PartnerFate = 26,
    AdventureGold = 27,
    ClothGet = 28,
    VersionGiftPage = 29,
    AchieveReward = 30,
    Sign = 32,
};

namespace GameNotice {

struct PopShow {
    using Allowed = bool (*)();
    // Opens the window, whose close ends the pop-up. None: there is nothing to show after all.
    using Open = MyWindow* (*)(const WndParam& param);
    PopShow(PopShowType type, Allowed allowed, Open open);
    PopShowType type;
    Allowed allowed;
    Open open;
    const PopShow* next;
    static const PopShow* first();
};
// The window is opened with what was queued.
template <class W> struct PopWindow : PopShow {
    PopWindow(PopShowType type, Allowed allowed)
        : PopShow(type, allowed, [](const WndParam& param) { return UIManager::Instance()->Open(W::kind, param); }) {}
};

// ---- where they may show
bool CanNotice();  // the city, the tavern and wherever else nobody fights
bool Anywhere();   // once the player is in the game
template <StageType... Stages> bool InStage() { return ((GetCurStageType() == Stages) || ...); }
bool CanShowStage(PopShowType type);

void ShowPopShowWnd(PopShowType type, const WndParam& param = {});
void ShowPopShowWnd();                          // the next one, if there is one and none is on the screen
void ShowAgain();                               // the one on the screen goes with its scene, and waits for the next
extern engine::Action<> actionFinishNoticeTip;  // a pop-up has ended

std::optional<PopShowType> NextPopShow();  // the one on the screen, else the first that waits and may show here
bool HasPopShow(PopShowType type);         // one waits
bool PopUpFollows();                       // the close of the one on the screen brings another
void ClearPopShow(PopShowType type);       // those that wait

// A friend invites the player to a run for two. Withdrawn: by the friend's id; 0: all of them.
struct PmInvite {
    std::int64_t id = 0;
    std::string name;
    Answer accept, refuse;
};
void ClearPmConfirm(std::int64_t id);
inline void ClearInviteExchangeCard() { ClearPopShow(PopShowType::InviteExchangeCard); }

void Clear();  // forgets all that waits, toasts too

}  // namespace GameNotice

}  // namespace game
