#include "ui/notice/pop_queue.h"

#include "engine/base/clock.h"
#include "ui/notice/boss_text_window.h"
#include "ui/notice/confirm_window.h"
#include "ui/notice/scroll_text_window.h"
#include "ui/notice/toasts.h"

namespace game::GameNotice {

constinit engine::Action<> actionFinishNoticeTip;

namespace {

struct PopShowWndNode {
    int number;  // names it, whatever happens to the queue
    PopShowType psType;
    WndParam param;
};
std::vector<PopShowWndNode> popShowWndNodeQu;
int lastNumber = 0, lastForgotten = 0;

struct Shown {
    PopShowWndNode node;
    engine::Handle<MyWindow> window;
    bool opens = false;                  // right now
    std::optional<std::int64_t> closes;  // in this frame
};
std::optional<Shown> shown;

const PopShow* firstPopShow = nullptr;
const PopShow* find(PopShowType type) {
    const PopShow* one = firstPopShow;
    while (one && one->type != type) one = one->next;
    return one;
}

bool isShowPopShowWnd() {
    if (!shown || shown->opens) return shown.has_value();
    const MyWindow* window = shown->window.get();
    if (!window || window->HasOpen()) return window != nullptr;
    if (!window->popShowDone) return false;
    // It is closing right now, and a window can't open within its close. One that failed to close blocks nothing.
    const std::int64_t now = engine::clock().frameCount();
    if (!shown->closes) shown->closes = now;
    return shown->closes == now;
}

void end(int number) {
    if (number <= lastForgotten) return;
    std::erase_if(popShowWndNodeQu, [number](const PopShowWndNode& one) { return one.number == number; });
    if (shown && shown->node.number == number) shown.reset();  // else what it led to shows already
    actionFinishNoticeTip();
    ShowPopShowWnd();
}

void show(const PopShowWndNode& node) {
    const int number = node.number;
    const PopShow* entry = find(node.psType);
    shown = Shown{node, {}, true};
    MyWindow* window = nullptr;
    try {
        if (entry) window = entry->open(node.param);
    } catch (const std::exception& failure) {
        engine::error("pop-up ", int(node.psType), ": ", failure.what());
    }
    if (!shown || !window || !window->HasOpen()) return end(number);
    window->popShowDone = [number] { end(number); };
    shown->window = window;
    shown->opens = false;
}

const PopWindow<ScrollTextWindow> scrollText{PopShowType::ScrollText, Anywhere};
const PopWindow<BossTextWindow> bossText{PopShowType::BossText, Anywhere};
const PopShow pmInvite{PopShowType::PmInvite, InStage<StageType::TownStage, StageType::PubStage, StageType::PmStage>,
                       [](const WndParam& param) {
                           const PmInvite& invite = param.as<PmInvite>();
                           return ShowConfrimWindow(3090, invite.accept, invite.refuse, {invite.name});
                       }};

}  // namespace

PopShow::PopShow(PopShowType type, Allowed allowed, Open open)
    : type(type), allowed(allowed), open(open), next(std::exchange(firstPopShow, this)) {}

const PopShow* PopShow::first() { return firstPopShow; }

bool CanNotice() {
    return InStage<StageType::TownStage, StageType::PubStage, StageType::EternalStage, StageType::ChristmasStage,
                   StageType::KingdomStage, StageType::YuanDanStage, StageType::JiaLanStage, StageType::RoamStage,
                   StageType::CompetitionStage, StageType::SilentStage, StageType::AdventureStage,
                   StageType::FunGameStage, StageType::FunGamePubStage, StageType::KingdomShikongStage>();
}
bool Anywhere() {
    return !InStage<StageType::None, StageType::LaunchStage, StageType::CreateRoleStage, StageType::LoginStage>();
}
bool CanShowStage(PopShowType type) {
    const PopShow* entry = find(type);
    return entry && Anywhere() && entry->allowed();
}

void ShowPopShowWnd(PopShowType type, const WndParam& param) {
    const PopShowWndNode node{++lastNumber, type, param};
    if (StopNotice() || isShowPopShowWnd() || !CanShowStage(type))
        popShowWndNodeQu.push_back(node);
    else
        show(node);
}

void ShowPopShowWnd() {
    if (StopNotice() || isShowPopShowWnd()) return;
    std::ranges::stable_sort(popShowWndNodeQu, std::greater(), &PopShowWndNode::psType);
    const auto next = std::ranges::find_if(popShowWndNodeQu, CanShowStage, &PopShowWndNode::psType);
    if (next != popShowWndNodeQu.end()) show(PopShowWndNode(*next));
}

void ShowAgain() {
    if (shown) popShowWndNodeQu.push_back(std::exchange(shown, {})->node);
}

std::optional<PopShowType> NextPopShow() {
    if (isShowPopShowWnd()) return shown->node.psType;
    const auto next = std::ranges::find_if(popShowWndNodeQu, CanShowStage, &PopShowWndNode::psType);
    return next == popShowWndNodeQu.end() ? std::nullopt : std::optional(next->psType);
}

bool HasPopShow(PopShowType type) {
    return std::ranges::find(popShowWndNodeQu, type, &PopShowWndNode::psType) != popShowWndNodeQu.end();
}
bool PopUpFollows() {
    return isShowPopShowWnd() && std::ranges::any_of(popShowWndNodeQu, [](const PopShowWndNode& one) {
               return one.number != shown->node.number && CanShowStage(one.psType);
           });
}
void ClearPopShow(PopShowType type) {
    std::erase_if(popShowWndNodeQu, [type](const PopShowWndNode& one) { return one.psType == type; });
}

void ClearPmConfirm(std::int64_t id) {
    const auto meant = [id](const PopShowWndNode& one) {
        return one.psType == PopShowType::PmInvite && (id < 1 || one.param.as<PmInvite>().id == id);
    };
    std::erase_if(popShowWndNodeQu, [&](const PopShowWndNode& one) {
        return meant(one) && !(shown && shown->node.number == one.number);
    });
    if (!shown || !meant(shown->node)) return;
    if (auto* window = dynamic_cast<ConfirmWindow*>(shown->window.get())) window->CancelPopShow();
}

void Clear() {
    popShowWndNodeQu.clear();
    shown.reset();
    lastForgotten = lastNumber;
    ClearToasts();
    ClearAttrbuteNotice();
    EndHolds();
}

}  // namespace game::GameNotice
