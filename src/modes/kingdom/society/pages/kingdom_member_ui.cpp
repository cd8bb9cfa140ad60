#include "modes/kingdom/society/pages/kingdom_member_ui.h"

#include "content/language_manager.h"
#include "content/time_texts.h"
#include "core/game_time.h"
#include "engine/text/literal.h"
#include "modes/kingdom/kingdom_manager.h"
#include "modes/kingdom/society/kingdom_texts.h"
#include "modes/kingdom/society/pages/kingdom_member_page.h"
#include "player/team_manager.h"
#include "social/ranks/views/player_facts.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(KingdomMemberUI)

KingdomMemberRow::KingdomMemberRow(const NFMsg::MsgKingdomMember& member)
    : id(member.id),
      name(member.name),
      post(member.post),
      columns{engine::literal(name), std::to_string(member.week_prestige), std::to_string(member.week_taxes)},
      online_time(member.online_time) {}

KingdomMemberRow::KingdomMemberRow(const NFMsg::MsgKingdomAccept& applicant)
    : id(applicant.id),
      name(applicant.name),
      columns{std::to_string(applicant.level), PlayerFacts::Place(applicant.arena_rank),
              std::to_string(applicant.partner_count)},
      online_time(applicant.online_time) {}

bool KingdomMemberRow::IsAbsentKing() const {
    return post == int(KingdomPost::king) && !IsOnline() &&
           GameTime::CurrentTime() - online_time >= 3 * GameTime::daySecond;
}

std::string KingdomMemberRow::GetTime() const {
    constexpr int online = 134, ago = 410270, lessThanAgo = 410271;
    if (IsOnline()) return "[FAE3AA]" + LanguageManager::GetLanguage(online) + "[-]";
    const int away = int(GameTime::CurrentTime() - online_time);
    const int text = away < GameTime::hourSecond ? lessThanAgo : ago;
    return "[aeaeae]" + LanguageManager::GetLanguage(text, GameUtils::GetDayLongTime(away)) + "[-]";
}

static const char* badgeOf(KingdomPost post) {
    if (post == KingdomPost::king) return "wg-zwd1";
    return post == KingdomPost::bishop || post == KingdomPost::suzerain ? "wg-zwd2" : "wg-zwd3";
}

void KingdomMemberUI::OnShow(const KingdomMemberRow& row) {
    const auto* page = object().getInParents<KingdomMemberPage>();
    const bool chosen = page && page->Chosen() == row.id;
    mSprBK->setSprite(chosen ? "wg-zd2" : row.id == TeamManager::Instance->id ? "wg-zd3" : "wg-zd1");
    mSpr1->setSprite(row.post ? badgeOf(KingdomPost(*row.post)) : "");
    mLab1->setText(row.post ? ColouredPostName(*row.post) : "");
    mLab11->setText(row.post ? "" : engine::literal(row.name));
    mLab2->setText(row.columns[0]);
    mLab3->setText(row.columns[1]);
    mLab4->setText(row.columns[2]);
    mLab5->setText(row.GetTime());
}

void KingdomMemberUI::OnClickItem() {
    GameUtils::PlaySound("ui_toggle");
    object().getInParents<KingdomMemberPage>()->OnClickMember(Data().id);
}

}  // namespace game
