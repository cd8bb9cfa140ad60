#include "ui/help/challenge_fail_text_ui.h"

#include "content/language_manager.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ChallengeFailTextUI)

namespace {
const AdviceLink* first = nullptr;
}

AdviceLink::AdviceLink(int type, LockedUntil lockedUntil, void (*open)())
    : type(type), lockedUntil(lockedUntil), open(open), next(std::exchange(first, this)) {}
const AdviceLink* AdviceLink::find(int type) {
    const AdviceLink* link = first;
    while (link && link->type != type) link = link->next;
    return link;
}

void ChallengeFailTextUI::SetText(int desLid, int linkType, int btnLid) {
    constexpr int unlocksAt = 252, go = 410050;
    mType = linkType;
    mLabDes->setText(LanguageManager::GetLanguage(desLid));
    const AdviceLink* link = AdviceLink::find(linkType);
    mTrBtn->setActive(link != nullptr);
    if (!link) return;
    if (const int level = link->lockedUntil())
        mLabBtn->setText(LanguageManager::GetLanguage(unlocksAt, level));
    else
        mLabBtn->setText(LanguageManager::GetLanguage(linkType <= AdviceLink::lastCityEntry ? go : btnLid));
}

void ChallengeFailTextUI::OnClickBtn() {
    constexpr int notOpen = 42;
    GameUtils::PlaySound("ui_toggle");
    const AdviceLink* link = AdviceLink::find(mType);
    if (!link) return;
    link->lockedUntil() ? GameNotice::ShowNotcie(notOpen) : link->open();
}

}  // namespace game
