// The pages on which the player picks his avatar's icon and frame. The profile window hears of each pick.
#pragma once
#include "social/profile/pages/side_page.h"

namespace game {

struct HeadIconData;
struct HeadIconFrameData;

std::string HeadFrameTitle(const HeadIconFrameData& frame);  // "Ivy Frame"

class HeadIconUI : public ScrollCell<const HeadIconData*> {
public:
    DECLARE_VIEW(HeadIconUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprMark)  // its hero is new
    UI_ON(OnClickIcon)
    engine::ui::Callback<const HeadIconData&> actionHeadIcon;
    void OnShow(const HeadIconData* const& icon) override;
};

class PartnerHeadIconPage : public LookPage {
public:
    DECLARE_VIEW(PartnerHeadIconPage)
    void OnInitPage() override;
    void OnOpenPage() override;

private:
    void RefreshRightIconFrame() override;
    void ChangeHeadIcon(const HeadIconData& icon);
    const HeadIconData* nowChangeData = nullptr;
};

class HeadIconFrameUI : public ScrollCell<const HeadIconFrameData*> {
public:
    DECLARE_VIEW(HeadIconFrameUI)
    UI(Sprite, mSprIcon)
    UI_ON(OnClickIcon)
    engine::ui::Callback<const HeadIconFrameData&> actionHeadIconFrame;
    void OnShow(const HeadIconFrameData* const& frame) override;
};

class PartnerHeadFramePage : public LookPage {
public:
    DECLARE_VIEW(PartnerHeadFramePage)
    UI(Node, mTrFrameDes)
    UI(Label, mLabName)
    UI(Label, mLabDes)
    UI(Node, mTrBtn)  // tells where to get it
    UI_ON(OnClickFrameDes)
    void OnInitPage() override;
    void OnRegisterEvent() override;
    void OnOpenPage() override;

private:
    void RefreshRightIconFrame() override;
    void RefreshDes(const HeadIconFrameData* frame);
    void ChangeHeadFrameIcon(const HeadIconFrameData& frame);
    const HeadIconFrameData* nowChangeFrame = nullptr;
};

}  // namespace game
