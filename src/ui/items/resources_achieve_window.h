// Toasts that say what was gained, one after the other. GameNotice::ShowAchieve fills it.
#pragma once
#include "model/item/icon_info.h"
#include "ui/my_window.h"

namespace game {

struct AchieveInfoNode;

class ResourcesAchieveUI : public engine::ui::View {
public:
    DECLARE_VIEW(ResourcesAchieveUI)
    UI(Panel, panel)
    UI(Node, trans)
    UI(Node, trItem)  // three looks
    UI(Node, trPartner)
    UI(Node, trCard)
    UI(Sprite, iconPSpr)
    UI(Sprite, rarePSpr)
    UI(Sprite, iconSpr)
    UI(Sprite, rareSpr)
    UI(Sprite, iconCard)
    UI(Sprite, rareCard)
    UI(Sprite, starCard)
    UI(Node, mGoEffect)
    UI(Label, infoLab)

    std::function<void(ResourcesAchieveUI&)> actionFinish;
    void StartShow(const AchieveInfoNode& gain, const std::string& text, float duration, float startScale,
                   bool withEffect);
    void onDestroyed() override;

private:
    void look(const AchieveInfoNode& gain);
    engine::Handle<Node> mParticleCtrl;
    std::int64_t mCurveId1 = 0, mCurveId2 = 0, mCurveId3 = 0;
};

class ResourcesAchieveWindow : public MyWindow {
public:
    DECLARE_VIEW(ResourcesAchieveWindow)
    UI(Node, mTrRoot)
    Shape shape() const override { return Shape::Overlay; }
    void OnInitWindow() override { SetUIFlags(UIFlagType::LockDepth, UIFlagType::Independent); }
    void OnUpdate() override;
    void OnCloseWindow() override;

private:
    ResourcesAchieveUI* spare();
    std::vector<engine::Handle<ResourcesAchieveUI>> mQuResourcesAchieveUI;
    double mLastShowTime = 0;  // real time
    int mMaxDepth = 0, mShowCount = 0;
    bool mHasShowEffect = false;
};

}  // namespace game
