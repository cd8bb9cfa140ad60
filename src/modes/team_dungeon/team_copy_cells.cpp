#include "modes/team_dungeon/team_copy_cells.h"

#include "content/language_manager.h"
#include "content/time_texts.h"
#include "core/game_time.h"
#include "engine/text/literal.h"
#include "ui/mode_widgets.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(TeamCopyPartnerUI)
DEFINE_VIEW(TeamCopyInviteUI)

void ShowOnlineTime(ui::Label& label, std::int64_t lastSeen) {
    constexpr int agoText = 133, onlineText = 134, withinText = 309;
    const std::int64_t away = GameTime::CurrentTime() - lastSeen;
    label.setText(lastSeen == 0 || lastSeen == 1
                      ? LanguageManager::GetLanguage(onlineText)
                      : LanguageManager::GetLanguage(away < GameTime::hourSecond ? withinText : agoText,
                                                     GameUtils::GetLongTime(int(away))));
    label.setGrey(lastSeen > 1);
}

void TeamCopyPartnerUI::SetInfo(const TeamCopyPartnerInfo* member) {
    mTeamBravePartner = member ? std::optional(*member) : std::nullopt;
    mLabLevel->object().setActive(member);
    mSprIcon->setWidth(member ? 70 : 83);
    if (member) {
        ShowHead(mSprIcon, mSprIconFrame, member->Head);
        mLabLevel->setText(member->Level);
    } else {
        mSprIcon->setSprite("dfs-dz-txd");
        mSprIconFrame->setSprite("zc-jsd");
    }
}

void TeamCopyPartnerUI::OnClickPartner() {
    GameUtils::PlaySound("click");
    if (mTeamBravePartner && actionClickIcon) actionClickIcon(*mTeamBravePartner, object());
}

void TeamCopyInviteUI::OnShow(const TeamCopyInviteInfo& request) {
    partner->SetInfo(&request.Partner);
    mLabName->setText(engine::literal(request.Name));
    mLabNowLevel->setText(request.NowLevel);
    ShowOnlineTime(*mLabOnline, request.IsOnline);
}

void TeamCopyInviteUI::ClickAgree() { answer(true); }
void TeamCopyInviteUI::ClickRefuse() { answer(false); }

void TeamCopyInviteUI::answer(bool agree) {
    GameUtils::PlaySound("click");
    actionClickIsAgree(TeamCopyInviteInfo(Data()), agree);  // a copy: the answer takes it off the list
}

}  // namespace game
