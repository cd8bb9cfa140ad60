#include "start/launch/animation_window.h"

#include "content/audio_source_manager.h"
#include "content/language_manager.h"
#include "content/ui_res_pool.h"
#include "core/game_setting.h"
#include "engine/ui/label.h"
#include "ui/notice/game_notice.h"
#include "ui/typing_speed.h"
#include "ui/ui_manager.h"

namespace game {

DEFINE_COMPONENT(AnimationEventReceiver)
DEFINE_VIEW(AnimationUI)
DEFINE_VIEW(AnimationWindow)
DEFINE_VIEW(AnimationSkipWindow)

// ---- the story

engine::ui::Typewriter& AnimationUI::typewriter() { return mLabInfo->object().getOrAdd<engine::ui::Typewriter>(); }

void AnimationUI::StartAnima(std::function<void()> callback) {
    callback_ = std::move(callback);
    typewriter().lettersPerSecond = TypingSpeed();
    mLabInfo->setText("");
    canPlay_ = false;
    stops_ =
        mAnima->object().getOrAdd<AnimationEventReceiver>().eventTrigger.add([this](const engine::ClipEvent& event) {
            if (event.operation == "OnStageStart") OnStageStart(int(event.number));
        });
    mAnima->play();
    index_ = 0;
    playVoice();
}

void AnimationUI::OnStageStart(int stage) {
    stage_ = stage;
    canPlay_ = true;
    mLabInfo->setText(LanguageManager::GetLanguage(19000 + stage));
    typewriter().restart();
    holdClip(true);
}

void AnimationUI::holdClip(bool hold) {
    for (const auto& state : mAnima->states())
        if (state->enabled) state->speed = hold ? 0 : 1;
}

void AnimationUI::playVoice() { AudioSourceManager::Instance->PlayVoice("startstory" + std::to_string(++index_)); }

void AnimationUI::OnClickPlay() {
    if (!canPlay_) return;
    if (typewriter().active()) return typewriter().finish();
    if (stage_ == FINAL_ANIMA_INDEX) {
        const auto end = callback_;  // it may close the window
        if (end) end();
        return;
    }
    mLabInfo->setText("");
    canPlay_ = false;
    holdClip(false);
    playVoice();
}

// ---- its window

void AnimationWindow::OnInitWindow() {
    SetUIFlags(UIFlagType::AnimationWnd, UIFlagType::FullScreen, UIFlagType::LockDepth, UIFlagType::Independent);
}

void AnimationWindow::OnOpenWindow() {
    AudioSourceManager::Instance->PlayBGM("bgm_start", true);
    AudioSourceManager::Instance->BGMEffectChange(0.25f);
    ui->StartAnima(callback_);
    UIManager::Instance()->OpenWindowByParam<AnimationSkipWindow>({callback_});
}

void AnimationWindow::OnUnRegisterEvent() {
    AudioSourceManager::Instance->BGMEffectChange(GameSetting::BGMVolume);
    callback_ = nullptr;
    std::vector<Picture*> pictures;
    object().collect(pictures, true);
    for (const Picture* picture : pictures) UIResPool::GetInst().UnloadTexture(picture);
}

// ---- the way past it

void AnimationSkipWindow::OnInitWindow() {
    SetUIFlags(UIFlagType::AnimationWnd, UIFlagType::LockDepth, UIFlagType::Independent);
}

void AnimationSkipWindow::OnClickClose() { GameNotice::ShowConfrimWindow(3075, callback_); }

}  // namespace game
