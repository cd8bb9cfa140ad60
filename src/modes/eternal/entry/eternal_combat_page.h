// Chooses a difficulty, shows how far the player has come, and starts or resumes a run.
#pragma once
#include "engine/scene/clips.h"
#include "ui/countdown.h"
#include "ui/my_page.h"

namespace game {

class EternalCombatPage : public MyPage {
public:
    DECLARE_VIEW(EternalCombatPage)
    UI(Node, mTraRoot)  // hidden until the records have come
    UI(Label, mLabCombat)
    UI(Sprite, mSprBtn)
    UI(Label, mLabLevel)
    UI(Label, mLabMaxTongGuan)  // the best progress
    UI(Label, mLabCount)
    UI(Label, mLabTime)
    UI_LIST(Sprite, mListSprLevel, {5})
    UI_LIST(Label, mListLabLevel, {5})
    UI_LIST(Sprite, mListSprLianJie, {4})  // between the chapters
    UI_ON(OnClickCombat)
    UI_ON(OnClickDrop)
    // ---- the list of difficulties, which slides up from its button
    UI(Panel, mScrollPanel)
    UI(Node, mTraNode)
    UI(Sprite, mSprKuang)
    UI(Label, mLabText)  // the patterns of an entry, and of the line above it
    UI(Sprite, mSprLine)
    UI_ON(OnClickSelect)

    void OnSetPageParams(const WndParam& params) override;
    void OnRegisterEvent() override;
    void OnOpenPage() override;
    void OnUpdate() override;
    void OnClosePage() override;

private:
    void setLevel(int difficulty), showLevel(), OnRefreshRecord(), showChapters(), confirmStart();
    void openList(), closeList(), showEntry(int index);

    int mLevel = 0;
    std::function<void(int)> callback;
    bool isSelectOpen = false;
    std::vector<Handle<Label>> mListItemLabel;
    std::vector<Handle<Sprite>> mListSprLine;
    Countdown renewal_;
};

}  // namespace game
