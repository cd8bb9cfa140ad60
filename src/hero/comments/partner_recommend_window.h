// What other players put beside a hero: fellow heroes, formations and runes. Opened with Door::OpenPartnerRecommend.
#pragma once
#include "model/fwd.h"
#include "ui/my_window.h"

namespace game {

class RecommendUI : public engine::ui::View {
public:
    DECLARE_VIEW(RecommendUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Label, mLabDes)
    // Their rows must exist. `share`: percent.
    void SetPartner(int config, int share), SetRune(int config, int share);
};

class PartnerRecommendWindow : public MyWindow {
public:
    DECLARE_VIEW(PartnerRecommendWindow)
    using Param = PartnerPtr;
    UI(Label, mLabName)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconBK)
    UI(Sprite, mSprRare)
    UI_LIST(Sprite, mSprRaces, {3})
    UI(Grid, mGridPartner)
    UI(Grid, mGridRune)
    UI(RecommendUI, mPartnerUI)  // the first rows; the others are copies of them
    UI(RecommendUI, mRuneUI)
    UI_LIST(Label, mListArray, {4})
    UI_LIST(Label, mListArrayIndex, {4})
    UI_ON(OnClickTip)
    UI_ON(OnClickClose)

    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnSetWndParamList(const WndParam& param) override { mPartner = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return mPartner; }
    void OnOpenWindow() override;

private:
    struct Share {
        int key, percent;
    };
    using Shares = std::vector<Share>;
    static Shares SharesOf(std::string_view total, std::string_view counts);
    void Ask(), OnReply(const std::string&text);
    void OnQueryPartnerTuijian(Shares heroes, const Shares& formations, Shares runes);
    PartnerPtr mPartner;
    std::vector<Handle<RecommendUI>> mListPartner, mListRune;
};

}  // namespace game
