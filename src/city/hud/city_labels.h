// The names that float over the city's buildings and dragons.
#pragma once
#include "player/fun_manager.h"
#include "ui/view_base.h"

namespace game {

class CityUINode;

// A building's name, or the level that opens it.
class CityNameUI : public ui::View {
public:
    DECLARE_VIEW(CityNameUI)
    UI(Label, mLabName)
    UI(Node, mTraHaveMsg)  // the red dot
    UI(Sprite, mSprBk)

    CityUIType Type() const;
    void SetCityNode(CityUINode* node);
    void RefreshUI();
    void UpdatePosition(float leftEdge);  // a name that reaches over it is moved to its right
    void SetTraHaveMsg(bool show) { mTraHaveMsg->setActive(show); }

private:
    Handle<CityUINode> mNode;
};

class WorldBossNameUI : public ui::View {
public:
    DECLARE_VIEW(WorldBossNameUI)
    UI(Label, mLabName)
    UI_ON(OnClickBoss)

    void SetActor(Node* model, std::int64_t id, const std::string& name);
    void UpdatePosition();

private:
    std::int64_t actorID = 0;
    Handle<Node> mActor;
};

// All of them, for the window that holds their templates.
class CityLabels {
public:
    void Init(ViewBase& window, ui::Node* parent, ui::Node* events);
    void ShowCityUI();
    void HideCityUI();
    void RefreshNames();
    void RefreshDots(bool (*hasDot)(CityUIType));
    void OnBossUpdate();
    void Update();

private:
    void placeNames();

    Handle<ViewBase> window_;
    Handle<ui::Node> parent_, events_;  // `events`: the window's left column, which lies over the names
    std::vector<Handle<CityNameUI>> mListCityNameUI;
    std::vector<Handle<WorldBossNameUI>> mBossNameUIList;
};

}  // namespace game
