/*
 * Moves the side panel in and out and keeps the two tabs of the look pages. Opening a look page
 * slides the panel in and selects the owned tab; ShowTab then has the derived page list its looks.
 */
#include "social/profile/pages/side_page.h"

#include "content/language_manager.h"
#include "core/outside_links.h"
#include "core/text_format.h"
#include "start/outside/share_window.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {

void SidePage::OnInitPage() {
    // Placed without a slide, so that the first opening starts from the hidden position.
    PlaceX(mTrRightIcon, hiddenX_);
    if (trShareBtn && !GameUtils::ShowShareBtn()) trShareBtn->setActive(false);
}

void SidePage::ShowRightPage(bool show) { SlideX(mTrRightIcon, show ? shownX_ : hiddenX_); }

void SidePage::ClickShare() {
    GameUtils::PlaySound("click");
    GameNotice::ShowShare(false);
}

void LookPage::SlideIn() {
    ShowRightPage(true);
    ShowTab(true);
}

void LookPage::ShowTab(bool owned) {
    constexpr const char *shown = "grxx-js2", *other = "grxx-js1";
    // Set before RefreshRightIconFrame, which reads it to choose the list.
    mSelectFrameUnLock = owned;
    mSprFrameUnLock->setSprite(owned ? shown : other);
    mSprFrameLock->setSprite(owned ? other : shown);
    RefreshRightIconFrame();
}

void LookPage::ClickIconUnLock() {
    GameUtils::PlaySound("click");
    ShowTab(true);
}

void LookPage::ClickIconLock() {
    GameUtils::PlaySound("click");
    ShowTab(false);
}

std::string LookPage::Describe(int desLid, const std::string& name) {
    // An id below 1 gives an empty text. Placeholders other than "name" come out as their own key.
    if (desLid < 1) return {};
    const auto field = [&](std::string_view key) { return key == "name" ? name : std::string(key); };
    return Utils::GetFormatStr(LanguageManager::GetLanguage(desLid), field, {});
}

}  // namespace game
