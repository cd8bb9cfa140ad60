#include "modes/mercenary/pair/chat/pm_text_window.h"

#include <algorithm>

#include "content/joined_words.h"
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

float PmTextUI::SetDes(const PmTextNode& line, Vec2 right, float left, std::function<void()> actionFinish) {
    constexpr float outside = 100, apart = 60, speed = 200;  // units a second
    object().setActive(true);
    mGroup->ClearData();
    GameUtils::ChatInfoGroud(*mGroup, {.parts = line.parts, .rank = line.rank, .faceWidth = 26, .faceHeight = 22});
    mGroup->InsertFirst(LabelElement(engine::literal(GameUtils::Fact(line.name)), {}, engine::rgb(0x42c0ff)));
    mSprBK->setWidth(mGroup->width() + 40);
    const float width = float(mSprBK->width()), from = right.x + outside, to = left - width - outside;
    object().setLocalPosition({from, right.y, 0});
    Curve::StartCurve(
        &object(), Ease::Type::Linear, from, to, (from - to) / speed * engine::clock().timeScale,
        [this](float x) { PlaceX(&object(), x); }, std::move(actionFinish));
    return (width + apart) / speed;
}

void PmTextWindow::OnUpdate() {
    constexpr float laneHeight = 40;
    const double now = engine::clock().realtime();
    const auto lane = std::ranges::find_if(laneFree_, [now](double since) { return since <= now; });
    if (GameNotice::pmTextQueue.empty() || lane == laneFree_.end()) return;
    const PmTextNode line = std::move(GameNotice::pmTextQueue.front());
    GameNotice::pmTextQueue.pop_front();
    if (mQuPmTextUI.empty()) mQuPmTextUI.emplace_back(GetNewUI<PmTextUI>(*this, mTrLanes, PmTextUI::kind));
    PmTextUI& cell = *mQuPmTextUI.front();
    mQuPmTextUI.pop_front();
    ++mShowCount;
    const Vec2 right(0, -laneHeight * float(lane - laneFree_.begin()));
    const float left = mTrLanes->toLocal(mTrLeft->position()).x;
    *lane = now + cell.SetDes(line, right, left, [this, &cell] { onFinish(cell); });
}

void PmTextWindow::onFinish(PmTextUI& cell) {
    cell.object().setActive(false);
    mQuPmTextUI.emplace_back(&cell);
    if (--mShowCount == 0 && GameNotice::pmTextQueue.empty()) Close();
}

}  // namespace game
