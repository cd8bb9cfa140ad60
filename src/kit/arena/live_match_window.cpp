#include "kit/arena/live_match_window.h"

#include <cmath>

#include "content/language_manager.h"
#include "doors/social.h"
#include "engine/base/clock.h"
#include "engine/text/literal.h"
#include "ui/main_caption.h"
#include "ui/mode_widgets.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ChallengeMatchGroup)
DEFINE_VIEW(LiveMatchWindow)

void ChallengeMatchGroup::Show(const MatchPlayer* player) {
    Name->object().setActive(player != nullptr);
    Point->object().setActive(player != nullptr);
    Ready->setActive(player && player->ready);
    if (!player) {
        Icon->setSprite("");
        IconFrame->setSprite("zc-jsd");
        return;
    }
    ShowHead(Icon, IconFrame, player->head);
    Name->setText(engine::literal(player->name));
    Point->setText(player->points);
}

// ---- the match

void LiveMatchWindow::showSides(const MatchPlayer& own, const MatchPlayer* opponent, bool searching) {
    constexpr int cancel = 11, ready = 410530;
    player1->Show(&own);
    player2->Show(opponent);
    mTrMatch->setActive(searching);
    mTrVS->setActive(!searching);
    mLabTime->setText("");
    mLabTime2->setText("");
    mTrCombat->setActive(searching || !own.ready);
    mLabCombat->setText(LanguageManager::GetLanguage(searching ? cancel : ready));
    ColorCaption(*mLabCombat, !searching);
    mSprCombat->setSprite(searching ? "anniu3" : "anniu4");
}

void LiveMatchWindow::ShowSearching(const MatchPlayer& own) { showSides(own, nullptr, true); }
void LiveMatchWindow::ShowMatched(const MatchPlayer& own, const MatchPlayer* opponent) {
    showSides(own, opponent, false);
}

void LiveMatchWindow::ShowSeconds(int caption, std::int64_t seconds) {
    mLabTime->setText(LanguageManager::GetLanguage(caption, ""));
    mLabTime2->setText(std::to_string(seconds));
}

void CircleSearchMark(ui::Node& mark, float& angle) {
    constexpr Vec2 center(-31, -3);
    constexpr float radius = 10, radiansASecond = -3;
    angle += radiansASecond * engine::clock().deltaTime();
    mark.setLocalPosition({center + Vec2(std::cos(angle), std::sin(angle)) * radius, 0});
}

void LiveMatchWindow::OnUpdate() {
    if (mTrMatch->active()) CircleSearchMark(*mTrWaitP, temp_angle);
}

// ---- the chat

void LiveMatchWindow::OnRegisterEvent() { mChat->Follow(whileOpen); }

void LiveMatchWindow::ClickChat() {
    GameUtils::PlaySound("click");
    Door::OpenWorldChat();
}

}  // namespace game
