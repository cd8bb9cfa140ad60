// Covers the screen while a stage changes: progress, a tip, and the picture of a hero.
#pragma once
#include "ui/my_window.h"

namespace game {

class LoadingWindow : public MyWindow {
public:
    DECLARE_VIEW(LoadingWindow)
    UI(Bar, mSlider)
    UI(Label, mLabProceess)
    UI(Label, mLabLoadingTip)
    UI(Picture, mPartner)
    UI(Label, mLabName)
    UI(Sprite, mSprLabBk)
    UI_LIST(Sprite, mSprRaceList, {3})

    static void Connect();  // shows it whenever something loads

    void OnInitWindow() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override { mLastProgress_ = 0; }
    void OnUpdate() override;
    void onDestroyed() override;

private:
    void RefreshUI();
    void ShowPartner();
    void UnloadPartnerTexture();
    float mLastProgress_ = 0;
};

}  // namespace game
