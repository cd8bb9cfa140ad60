// Explains one lineup, on the side of the screen where the finger isn't. For a career's or race's badge:
//     void OnPressRace(bool down) { RacesWindow::Press(down, race); }
#pragma once
#include "kit/lineups/grade_descriptions.h"
#include "model/fwd.h"

namespace game {

struct LineupData;

class RacesWindow : public GradesWindow {
public:
    DECLARE_VIEW(RacesWindow)
    static constexpr int countOfTheRun = -1;  // what the team of the mercenary run has reached
    UI(Node, trLeft)
    UI(Node, trRight)
    UI(Node, trRoot)
    UI(Node, trL)
    UI(Node, trR)
    UI(Node, mTrBk)  // shown, it stays until a tap
    UI(Sprite, sprIcon)
    UI(Label, labDes)
    UI(Node, trProps)
    UI(Node, trProgressedProps)
    UI(Node, trCountBtns)
    UI(Sprite, mSprPropertyBk)
    UI(Sprite, mSprBk1)
    UI(Sprite, mSprBk2)
    UI_ON(OnClickClose)

    static void Press(bool down, int lineup, int count = 0, bool isPm = false);  // shows it while the finger is down
    static void Release();

    // The grade that `count` heroes reach is lit. isPm: not the player's level, but `targetLv`; 0: the highest.
    void ShowRace(const LineupData& row, int count, bool isPm, int targetLv);
    void ShowPlayerRace(const LineupPtr& lineup, int count);
    void HoldRace();  // closes it, once it has been there for a second

    Shape shape() const override { return Shape::Overlay; }
    Node* LeftWidget() const override { return trLeft; }
    Node* RightWidget() const override { return trRight; }
    void OnInitWindow() override { SetUIFlag(UIFlagType::LimitRecord); }  // coming back, nobody would let go of it
    void OnUpdate() override;
    void OnCloseWindow() override;

private:
    void show(const LineupPtr& lineup, int count, bool isPm);
    void moveAwayFromTheFinger();
    void RefreshProps();
    int writePlainGrades();
    void OnGradeChosen() override { RefreshProps(); }

    LineupPtr info;
    int localCount = -1;
    float closeTime = 0;  // seconds since it was shown
    bool closeWindow = false;
};

// Of tutorial views that show this tip: spreads them over a very wide screen, and takes the tip with it when it goes.
class RaceTutorialParts : public engine::Component {
public:
    DECLARE_COMPONENT(RaceTutorialParts)
    void onCreated() override;
    void onDisabled() override;
};

}  // namespace game
