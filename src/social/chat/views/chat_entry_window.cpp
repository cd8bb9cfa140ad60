#include "social/chat/views/chat_entry_window.h"

#include "core/game_setting.h"
#include "engine/ui/screen.h"
#include "social/chat/chat_format.h"
#include "ui/notice/game_notice.h"
#include "wire/number.h"

namespace game {

static constexpr GameSetting::TextPreference chatButtonPlace{"ChatWindowPosion"};

DEFINE_VIEW(ChatEntryWindow)

Vec2 ChatEntryWindow::SavePostion() {
    const std::vector<std::string> parts = ChatFormat::Pieces(std::string(chatButtonPlace), ':');
    Vec2 stored(0);
    const bool readable =
        parts.size() >= 2 && wire::readNumber(parts[0], stored.x) && wire::readNumber(parts[1], stored.y);
    return readable ? stored : Vec2(-575, -290);
}

Vec2 ChatEntryWindow::CheckRegion(Vec2 position) const {
    const Vec2 reach =
        (Vec2(std::round(ui::screen().unitsWide()), ui::screen().unitsHigh()) - RootSizeSetting.value) / 2.0f;
    return glm::clamp(position, -reach, reach);
}

void ChatEntryWindow::OnDrag() {
    if (const ui::Touch* finger = ui::currentTouch())
        mEntryRoot->setLocalPosition(Vec3(CheckRegion(ui::screenToLocal(finger->position, object())), 0));
}

void ChatEntryWindow::OnDrageEnd() {
    const Vec3 at = mEntryRoot->localPosition();
    chatButtonPlace = engine::join(at.x, ":", at.y);
}

void ChatEntryWindow::OnClickChat() {
    constexpr int notUnlocked = 42;
    GameNotice::ShowNotcie(notUnlocked);
}

}  // namespace game
