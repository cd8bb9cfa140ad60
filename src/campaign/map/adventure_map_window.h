// The campaign's map: a label on each point of the scene. It brings the chapter window and the stamina bar along.
#pragma once
#include "campaign/map/adventure_map_ui.h"
#include "ui/my_window.h"

namespace game {

class AdventureMapWindow : public MyWindow {
public:
    DECLARE_VIEW(AdventureMapWindow)
    struct Param {
        AdventureMode mode = AdventureMode::normal;
        int level = 0;  // chosen; 0: none
    };

    UI(Node, mTrFlag)  // both mark the point at which the player stands
    UI(Node, mTrFlag2)
    UI(AdventureMapUI, mAdventureMapUI)
    UI(Node, mTrAnima)  // the glow of a completed point
    UI(Sprite, mRender)
    UI_VALUE(std::vector<std::string>, mListMaterial, {})  // its sprite, by mode
    UI_EVENT(drag, OnSSSrag)

    Shape shape() const override { return Shape::Overlay; }
    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override;
    WndParam OnGetWndParamList() const override;
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnUpdate() override;

private:
    void query();
    void makeLabels();
    void RefreshMap();
    void markCurrent(AdventureMapUI& label);
    void showGoldRise();
    static void OnClickChapter(const ChapterPtr& chapter, int index);

    std::vector<Handle<AdventureMapUI>> mListMapUI;
};

}  // namespace game
