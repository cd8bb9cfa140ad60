// The cells of the formation window's three lists.
#pragma once
#include "core/attribute_name.h"
#include "formation/grid/formation_ui_ctrl.h"
#include "formation/window/hero_look.h"
#include "ui/tutorial_copy.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

// A hero that can be dragged onto a grid.
class ArrayPartnerUI : public ScrollCell<PartnerPtr>, public IPartnerProvider, public ITutorialCleanacble {
public:
    DECLARE_VIEW(ArrayPartnerUI)
    UI(Sprite, mSprBJ)
    UI(Button, mButton)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Sprite, mSprBk)  // of its advancement
    UI(Sprite, mSprStar)
    UI(Sprite, mSprTick)  // the player lends it to friends
    UI(Label, mLabLevel)
    UI(Bar, mSliHP)
    UI(Label, mLabEternalLevel)
    UI(Node, mTrFlag)
    UI(Node, mTrHasArray)
    UI(Label, mLabTeam)
    UI_ON(OnClickPartner)

    std::function<HeroLook(const PartnerInfo&)> look;  // none: the plain one
    std::function<void(const PartnerPtr&)> actionClickPartner;

    PartnerPtr GetPartner() const override;
    void OnShow(const PartnerPtr& hero) override;
    void SetAttive(bool active);  // all that shows a hero
    void SetBJSpr(const std::string& name);
    void CopyFrom(const engine::Component& raw) override;
    static bool ShowFlag(const PartnerInfo& hero, bool placed);  // it can be improved
};

struct FormationEntry {
    int index = 0;
    std::string name;
    bool edited = false, fights = false;
    std::optional<std::pair<AttributeName, int>> price;  // while it is locked
};

class ArrayFormationUI : public ScrollCell<FormationEntry> {
public:
    DECLARE_VIEW(ArrayFormationUI)
    UI(Label, mLabName)
    UI(Sprite, mSprBk)
    UI(Node, trCombat)  // the player fights with this one
    UI(Node, mTrLock)
    UI(Label, mLabCost)
    UI(Sprite, mSprIcon)
    UI_ON(OnClickItem)

    std::function<void(int index)> actionClickItem;
    void OnShow(const FormationEntry& entry) override;
};

// A saved formation by its name: to adopt it into a mode's team, or to share it in the chat.
class ArrayFormationSelectUI : public ScrollCell<FormationInfo> {
public:
    DECLARE_VIEW(ArrayFormationSelectUI)
    UI(Label, mLabName)
    UI_ON(OnClickArray)

    std::function<void(const FormationInfo&)> actionClickFormation;
    void OnShow(const FormationInfo& formation) override;
};

class FormationNameUI : public ArrayFormationSelectUI {
public:
    DECLARE_VIEW(FormationNameUI)
};

std::string FormationName(const std::string& name, int index);  // as it is, or "formation" and its number

}  // namespace game
