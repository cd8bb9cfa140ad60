#include "modes/mercenary/pair/chat/pm_text_window.h"

#include "content/joined_words.h"
#include "core/random_draws.h"
#include "doors/mercenary.h"
#include "doors/social.h"
#include "engine/base/clock.h"
#include "engine/text/literal.h"
#include "ui/chat_line.h"
#include "ui/motion/curve.h"
#include "ui/motion/slide.h"
#include "ui/ui_manager.h"

namespace game {

DEFINE_VIEW(PmTextUI)
DEFINE_VIEW(PmTextWindow)

void Door::ShowPmText(std::int64_t player, const ChatPreview& line) {
    GameNotice::ShowPmText({player, line.name, GameUtils::ResolveJson(line.msg), line.rank});
}

void GameNotice::ShowPmText(std::int64_t player, const std::string& name, const std::string& text) {
    ShowPmText({player, name, {{"Text", text}}});
}

void GameNotice::ShowPmText(PmTextNode line) {
    pmTextQueue.push_back(std::move(line));
    if (!UIManager::Instance()->IsOpen<PmTextWindow>()) UIManager::Instance()->OpenWindow<PmTextWindow>();
}

void PmTextUI::SetDes(const PmTextNode& line, float left, float right, std::function<void()> actionFinish) {
    constexpr float outside = 100;
    object().setActive(true);
    mGroup->ClearData();
    GameUtils::ChatInfoGroud(*mGroup, {.parts = line.parts, .rank = line.rank, .faceWidth = 26, .faceHeight = 22});
    mGroup->InsertFirst(LabelElement(engine::literal(GameUtils::Fact(line.name)), {}, engine::rgb(0x42c0ff)));
    mSprBK->setWidth(mGroup->width() + 40);
    const float seconds = float(GameUtils::Random(15, 20)) * engine::clock().timeScale;
    object().setLocalPosition({right + outside, GameUtils::Random(0, 300), 0});
    Curve::StartCurve(
        &object(), Ease::Type::Linear, right + outside, left - float(mGroup->width()) - outside, seconds,
        [this](float x) { PlaceX(&object(), x); }, std::move(actionFinish));
}

void PmTextWindow::OnUpdate() {
    if (GameNotice::pmTextQueue.empty()) return;
    const PmTextNode line = std::move(GameNotice::pmTextQueue.front());
    GameNotice::pmTextQueue.pop_front();
    if (mQuPmTextUI.empty()) mQuPmTextUI.emplace_back(GetNewUI<PmTextUI>(*this, &object(), PmTextUI::kind));
    PmTextUI& cell = *mQuPmTextUI.front();
    mQuPmTextUI.pop_front();
    ++mShowCount;
    cell.SetDes(line, mTrLeft->localPosition().x, mTrRight->localPosition().x, [this, &cell] { onFinish(cell); });
}

void PmTextWindow::onFinish(PmTextUI& cell) {
    cell.object().setActive(false);
    mQuPmTextUI.emplace_back(&cell);
    if (--mShowCount == 0 && GameNotice::pmTextQueue.empty()) Close();
}

}  // namespace game
