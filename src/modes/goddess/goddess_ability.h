// A mob's ability: an icon that explains itself while it is held.
#pragma once
#include "model/fwd.h"
#include "ui/my_window.h"

namespace game {

class GoddessAbilityUI : public engine::ui::View {
public:
    DECLARE_VIEW(GoddessAbilityUI)
    UI(Sprite, sprIcon)
    UI_EVENT(press, OnPressItem, bool)
    void SetAbility(const AbilityPtr& ability);  // none hides it

private:
    AbilityPtr aInfo;
};

class GoddessAbilityWindow : public MyWindow {
public:
    DECLARE_VIEW(GoddessAbilityWindow)
    UI(Node, trRoot)
    UI(Sprite, sprIcon)
    UI(Label, labName)
    UI(Label, labDes)
    UI(Sprite, sprBG)

    void ShowAbility(const AbilityInfo& ability);  // on the side of the screen where the finger isn't
    void HoldWindow();                             // closes it, once it has been there for a second

    Shape shape() const override { return Shape::Overlay; }
    void OnInitWindow() override { SetUIFlag(UIFlagType::LimitRecord); }  // coming back, nobody would let go of it
    void OnUpdate() override;

private:
    float closeTime = 0;  // seconds since it was shown
    bool closeWindow = false;
};

}  // namespace game
