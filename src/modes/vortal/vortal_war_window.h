// The window of the Vortal war. Its first tab waits for the season, and then shows the opponents.
#pragma once
#include "kit/arena/arena_music.h"
#include "ui/my_page.h"

namespace game {

enum class VortalWarPageType {
    VortalWarSeek = 0,
    VortalWarIntegral = 1,
    VortalWarRecord = 2,
    VortalWarRank = 3,
    VortalWarData = 4,
    VortalWarWait = 5,
};
template <> inline constexpr std::array pageNames<VortalWarPageType>{
    "VortalWarSeek", "VortalWarIntegral", "VortalWarRecord", "VortalWarRank", "VortalWarData", "VortalWarWait"};

class VortalWarWindow : public MyPageWindow<VortalWarPageType> {
public:
    DECLARE_VIEW(VortalWarWindow)
    UI(Label, mLabName)
    UI(Node, mTraTips)
    UI(SimpleBtn, mSeekTab)
    UI_ON(OnClickClose)
    UI_ON(OnClickTips)

    Shape shape() const override { return Shape::FullScreen; }
    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override;
    void OnOperateRelatedWindow() override;
    void OnOpenWindow() override;
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;
    void OnRefreshPage() override;
    void OnClickChangePage(Node& button) override;

private:
    bool turnTo(VortalWarPageType page);  // closes the one that is shown; false: it is that one
    void showReports();

    ArenaMusic music_;
};

class VortalWarWaitPage : public MyPage {
public:
    DECLARE_VIEW(VortalWarWaitPage)
    UI(Label, mLabTime)

    void OnOpenPage() override;
    void OnUpdate() override;

private:
    bool isInCD = false;
};

}  // namespace game
