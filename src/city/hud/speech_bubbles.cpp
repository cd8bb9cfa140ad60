/*
 * Shows what figures say in bubbles that are pooled and used again. ShowDialog picks a bubble by
 * its speaker, StartShow fills it and starts its time, onUpdate counts that down and plays the
 * closing clip, and OnAnimeFinish gives the bubble back. A bubble without a speaker is free.
 * Hiding one doesn't free it: its speaker and time stay until the clip has ended.
 */
#include "city/hud/speech_bubbles.h"

#include "core/game_setting.h"
#include "engine/base/clock.h"
#include "figures/actor.h"
#include "ui/my_window.h"
#include "ui/over_scene.h"

namespace game {

DEFINE_VIEW(NpcDialogUI)

void NpcDialogUI::onCreated() {
    labelsHide_ = GameSetting::actionCityUIShowChange.add([this](bool show) {
        if (trans && (!show || !GameSetting::CityUIShow)) CloseUI();
    });
}

const Actor* NpcDialogUI::Speaker() const { return mActor; }

void NpcDialogUI::StartShow(Actor& speaker, const std::string& text, int depth, float seconds) {
    trans->setActive(true);
    mPanel->setDepth(depth);
    mActor = &speaker;
    mLab->setText(text);
    // The text must be set first, as the background takes its height plus 15.
    mBK->setHeight(mLab->height() + 15);
    PlaceOverScene(*trans, speaker.GetPos(ActorPlace::ui), -10);
    // A bubble whose time still runs changes its text without opening again.
    if (wait_time == 0) mAnime->play("DialogStart");
    lltime = 0;
    wait_time = seconds;
}

// Measured between the two positions. With this one 200 wide and heights of 60 and 90, a distance
// of 150 across and 80 up counts as covering. A hidden bubble covers nothing.
bool NpcDialogUI::Covers(const NpcDialogUI& other) const {
    const engine::Vec3 apart = trans->localPosition() - other.trans->localPosition();
    return trans->active() && std::abs(apart.x) < float(mBK->width()) &&
           std::abs(apart.y) < float(std::max(mBK->height(), other.mBK->height()));
}

void NpcDialogUI::onUpdate() {
    if (wait_time <= 0) return;
    if (wait_time > lltime) {
        lltime += engine::clock().deltaTime();
        return;
    }
    // Zero keeps the closing clip from being started again on the next update. The speaker is kept
    // until that clip is over.
    wait_time = 0;
    mAnime->play("DialogEnd");
}

void NpcDialogUI::OnAnimeFinish() {
    CloseUI();
    mActor = nullptr;
    mAnime->stop();
    lltime = wait_time = 0;
}

void SpeechBubbles::ShowDialog(MyWindow& window, ui::Node* parent, Actor& speaker, const std::string& text) {
    constexpr float seconds = 5.8f;
    const auto bubbleOf = [this](const Actor* actor) {
        const auto found = std::ranges::find(bubbles_, actor, [](const auto& one) { return one->Speaker(); });
        return found == bubbles_.end() ? nullptr : found->get();
    };
    // The speaker's own bubble comes first, so one figure doesn't talk in two; then a free one,
    // and only then a new one.
    NpcDialogUI* bubble = bubbleOf(&speaker);
    if (!bubble) bubble = bubbleOf(nullptr);
    if (!bubble) {
        bubble = GetNewUI<NpcDialogUI>(window, parent, NpcDialogUI::kind);
        if (!bubble) return;
        bubbles_.emplace_back(bubble);
    }
    // With a window depth of 10 and mMinDepth at 0, the first bubble gets -1 and the next -2.
    mMinDepth = std::min(window.depth(), mMinDepth) - 1;
    bubble->StartShow(speaker, text, mMinDepth, seconds);
    for (const auto& earlier : bubbles_)
        if (earlier.get() != bubble && earlier->Covers(*bubble)) earlier->CloseUI();
}

void SpeechBubbles::HideAll() {
    for (const auto& bubble : bubbles_) bubble->CloseUI();
}

}  // namespace game
