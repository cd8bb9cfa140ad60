// A floating chat button that can be dragged about. No feature opens it at present.
#pragma once
#include "ui/my_window.h"

namespace game {

class ChatEntryWindow : public MyWindow {
public:
    DECLARE_VIEW(ChatEntryWindow)
    UI(Node, mEntryRoot)
    UI_VALUE(Vec2, RootSizeSetting, Vec2(100, 100))
    UI_ON(OnClickChat)
    UI_EVENT(drag, OnDrag)
    UI_EVENT(dragEnd, OnDrageEnd)

    static Vec2 SavePostion();  // where it was last let go
    void SetViewable(bool view) { mEntryRoot->setActive(view); }
    Vec2 CheckRegion(Vec2 position) const;  // the nearest place at which all of it is on the screen

    Shape shape() const override { return Shape::Overlay; }
    void OnInitWindow() override { SetUIFlags(UIFlagType::LockDepth, UIFlagType::Independent); }
};

}  // namespace game
