// Lines that fly along the screen's upper rim, left of the purse: those of a pair, and the world's during a battle.
// It takes no taps.
#pragma once
#include <array>
#include <deque>

#include "content/chat_text.h"
#include "ui/my_window.h"
#include "ui/widgets/ui_group.h"

namespace game {

struct PmTextNode {
    std::int64_t playerid = 0;
    std::string name;
    GameUtils::ChatParts parts;
    int rank = 0;
};

namespace GameNotice {
inline std::deque<PmTextNode> pmTextQueue;
void ShowPmText(PmTextNode line);
void ShowPmText(std::int64_t player, const std::string& name, const std::string& text);  // letter for letter
}  // namespace GameNotice

class PmTextUI : public engine::ui::View {
public:
    DECLARE_VIEW(PmTextUI)
    UI(UIGroup, mGroup)
    UI(Sprite, mSprBK)
    // Flies from the right to the left. Returns the seconds until another may follow at the same height.
    float SetDes(const PmTextNode& line, Vec2 right, float left, std::function<void()> actionFinish);
};

class PmTextWindow : public MyWindow {
public:
    DECLARE_VIEW(PmTextWindow)
    UI(Node, mTrLeft)
    UI(Node, mTrRight)
    UI(Node, mTrLanes)  // the upper one begins here

    Shape shape() const override { return Shape::Overlay; }
    Node* LeftWidget() const override { return mTrLeft; }
    Node* RightWidget() const override { return mTrRight; }
    void OnInitWindow() override { SetUIFlags(UIFlagType::LockDepth, UIFlagType::Independent); }
    void OnUpdate() override;
    void OnCloseWindow() override { GameNotice::pmTextQueue.clear(); }  // the next battle has lines of its own

private:
    void onFinish(PmTextUI& cell);
    int mShowCount = 0;
    std::array<double, 2> laneFree_{};         // since when, or from when on; real time
    std::deque<Handle<PmTextUI>> mQuPmTextUI;  // idle ones
};

}  // namespace game
