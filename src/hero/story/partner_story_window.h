// A hero's story, page by page. Opened with Door::OpenPartnerStory.
#pragma once
#include "model/fwd.h"
#include "ui/my_window.h"

namespace game {

// As many whole lines a page as the label has room for at that height. There is always a page.
std::vector<std::string> StoryPages(engine::ui::Label& label, int height, const std::string& story);

class PartnerStoryWindow : public MyWindow {
public:
    DECLARE_VIEW(PartnerStoryWindow)
    using Param = PartnerPtr;
    UI_LIST(Label, mLabList, {4})  // title, name, soliloquy, page
    UI(Sprite, mSprIcon)
    UI(Node, mTrLeft)
    UI(Node, mTrRight)
    UI(Label, mLabPage)
    UI(ScrollView, mScroll)
    UI(Node, mTrStory)
    UI_ON(OnClickLeft)
    UI_ON(OnClickRight)
    UI_ON(OnClickClose)

    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnSetWndParamList(const WndParam& param) override { mPartner = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return mPartner; }
    void OnOpenWindow() override;

private:
    void ShowPage(int number);
    PartnerPtr mPartner;
    int page = 1;
    std::vector<std::string> mListStory;
};

}  // namespace game
