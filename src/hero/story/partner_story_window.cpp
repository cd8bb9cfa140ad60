#include "hero/story/partner_story_window.h"

#include "content/language_manager.h"
#include "doors/hero.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "schema/tables/hero_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PartnerStoryWindow)

namespace {

enum StoryLabel : std::size_t { storyTitle, storyHero, storySoliloquy, storyText };

std::string trimmedPage(const std::string& page) {
    constexpr const char* blanks = " \t\r\n";
    const std::size_t first = page.find_first_not_of(blanks);
    return first == page.npos ? "" : page.substr(first, page.find_last_not_of(blanks) - first + 1);
}

}  // namespace

std::vector<std::string> StoryPages(engine::ui::Label& label, int height, const std::string& story) {
    std::string rest;
    for (const char letter : story) rest += letter == '\n' ? "\n  " : std::string(1, letter);  // a paragraph begins
    std::vector<std::string> pages;
    do {
        label.setHeight(height);  // it shrinks to its text as soon as it is shown
        const std::size_t end = label.fitting(rest);
        pages.push_back(trimmedPage(rest.substr(0, end)));
        rest.erase(0, end == 0 ? rest.npos : end);
    } while (!trimmedPage(rest).empty());
    return pages;
}

void Door::OpenPartnerStory(const PartnerPtr& hero) {
    if (hero) UIManager::Instance()->OpenWindowByParam<PartnerStoryWindow>(hero);
}

void PartnerStoryWindow::OnOpenWindow() {
    using LanguageManager::GetLanguage;
    const auto* story = mPartner ? row<PartnerStoryData>(mPartner->StoryID()) : nullptr;
    mLabList.at(storyTitle)->setText(story ? GetLanguage(story->titileLid) : "");
    mLabList.at(storyHero)->setText(story ? mPartner->Name() : "");
    mLabList.at(storySoliloquy)->setText(story ? GetLanguage(story->soliloquyLid) : "");
    mSprIcon->setSprite(story ? "w-" + mPartner->Icon() : "");
    const auto height = int(mScroll->object().get<engine::ui::Panel>()->baseClipRegion().w);
    mListStory = StoryPages(*mLabList.at(storyText), height, story ? GetLanguage(story->stroyLid) : "");
    ShowPage(1);
}

void PartnerStoryWindow::ShowPage(int number) {
    if (mListStory.empty()) return;
    const int pages = int(mListStory.size());
    page = std::clamp(number, 1, pages);
    mLabList[storySoliloquy]->object().setActive(page == 1);
    PlaceY(mTrStory, page == 1 ? 0 : 65);
    mLabPage->setText(engine::join(page, "/", pages));
    mTrLeft->setActive(page > 1);
    mTrRight->setActive(page < pages);
    mLabList.at(storyText)->setText(mListStory[std::size_t(page - 1)]);
    mScroll->reset();
}

void PartnerStoryWindow::OnClickLeft() {
    GameUtils::PlaySound("click");
    ShowPage(page - 1);
}

void PartnerStoryWindow::OnClickRight() {
    GameUtils::PlaySound("click");
    ShowPage(page + 1);
}

void PartnerStoryWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
