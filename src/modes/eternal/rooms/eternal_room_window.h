// A tab for each room, where heroes are put to work. No button of the expedition opens it.
#pragma once
#include "ui/my_page.h"

namespace game {

// One less than the EternalRoom.
enum class EternalRoomType {
    EternalStone,
    EternalAlchemy,
    EternalMedical,
    EternalTombstone,
    EternalFun,
    EternalGoddess
};
template <> inline constexpr std::array pageNames<EternalRoomType>{
    "EternalStone", "EternalAlchemy", "EternalMedical", "EternalTombstone", "EternalFun", "EternalGoddess"};

class EternalRoomWindow : public MyPageWindow<EternalRoomType> {
public:
    DECLARE_VIEW(EternalRoomWindow)
    UI(Label, mLabName)
    UI_LIST(Node, mTrLockFlags, {6})
    UI_LIST(Node, mTrUnlockFlags, {6})  // there is something to do
    UI_ON(OnClickClose)

    Shape shape() const override { return Shape::FullScreen; }
    void OnInitWindow() override;
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnRefreshPage() override;
    void OnClickChangePage(Node& button) override;

private:
    void RefreshBtn();
};

}  // namespace game
