// Before a normal run: its start, its bonds and its ranking, all of one difficulty.
#pragma once
#include "ui/my_page.h"

namespace game {

enum class MercenaryPageType { MercenaryStart = 0, MercenaryFate = 1, MercenaryRank = 3 };
template <>
inline constexpr std::array pageNames<MercenaryPageType>{"MercenaryStart", "MercenaryFate", "", "MercenaryRank"};

// What this window and the endless one tell their pages.
struct LobbyPageParams {
    int level = 0;
    bool isEndless = false;
    std::function<void(int level)> callback{};  // the page shows this difficulty now
};

class MercenaryReadyWindow : public MyPageWindow<MercenaryPageType> {
public:
    DECLARE_VIEW(MercenaryReadyWindow)
    struct Param {
        MercenaryPageType page = MercenaryPageType::MercenaryStart;
        bool remembered = false;  // on the difficulty started last on this device, not on that of the player's runs
    };
    UI(Label, mLabName)
    UI_ON(OnClickClose)

    int Level() const { return *level; }
    void SetLevel(int difficulty);

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override;
    WndParam OnGetWndParamList() const override { return Param{GetCurrPage(), true}; }
    WndParam GetPageParams() override;
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override;
    void OnRefreshPage() override { RefreshTitle(); }

private:
    void RefreshTitle();
    Kept<int> level{this, 2};
};

}  // namespace game
