// What the city's figures say.
#pragma once
#include "engine/scene/clips.h"
#include "ui/view_base.h"

namespace game {

class Actor;
class MyWindow;

class NpcDialogUI : public ui::View {
public:
    DECLARE_VIEW(NpcDialogUI)
    UI(Node, trans)  // all that is seen; the clips go on while it is hidden
    UI(Panel, mPanel)
    UI(Label, mLab)
    UI(Sprite, mBK)
    UI(engine::ClipPlayer, mAnime)
    UI_EVENT(DialogOver, OnAnimeFinish)

    void StartShow(Actor& speaker, const std::string& text, int depth, float seconds);
    void CloseUI() { trans->setActive(false); }
    bool Covers(const NpcDialogUI& other) const;
    const Actor* Speaker() const;  // none: it is free

    void onCreated() override;
    void onUpdate() override;

private:
    Handle<Actor> mActor;
    float lltime = 0, wait_time = 0;  // seconds shown, of how many; 0: no line is showing
    engine::Subscription labelsHide_;
};

class SpeechBubbles {
public:
    void ShowDialog(MyWindow& window, ui::Node* parent, Actor& speaker, const std::string& text);
    void HideAll();
    void ResetDepth() { mMinDepth = 0; }

private:
    std::vector<Handle<NpcDialogUI>> bubbles_;
    int mMinDepth = 0;  // each new one lies below the one before
};

}  // namespace game
