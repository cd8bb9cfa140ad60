// Stats that have just risen or fallen float up over the screen, one line after the other.
// GameNotice::ShowAttributeNotice fills it.
#pragma once
#include "ui/my_window.h"

namespace game {

class AttributeChangeUI : public engine::ui::View {
public:
    DECLARE_VIEW(AttributeChangeUI)
    UI(Node, trans)
    UI(Label, infoLab)

    std::function<void(AttributeChangeUI&)> actionFinish;
    void StartShow(const std::string& text, const std::string& sound, float duration, float startScale);
    void onDestroyed() override;

private:
    std::int64_t mCurveId1 = 0, mCurveId2 = 0, mCurveId3 = 0;
};

class AttributeChangeWindow : public MyWindow {
public:
    DECLARE_VIEW(AttributeChangeWindow)
    static constexpr float showTimeSpace = 0.4f;  // seconds between two lines, whatever the game's speed
    UI(Node, mTrPartnerRoot)
    UI(Node, mTrCenterRoot)

    Shape shape() const override { return Shape::Overlay; }
    void OnInitWindow() override { SetUIFlags(UIFlagType::LockDepth, UIFlagType::Independent); }
    void OnOpenWindow() override;
    void OnUpdate() override;

private:
    AttributeChangeUI* spare();
    std::vector<Handle<AttributeChangeUI>> mQuAttributeChangeUI;
    double mLastShowTime = 0;
};

}  // namespace game
