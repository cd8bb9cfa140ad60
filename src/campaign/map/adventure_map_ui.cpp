#include "campaign/map/adventure_map_ui.h"

#include "campaign/levels/adventure_helper.h"
#include "campaign/levels/adventure_manager.h"
#include "campaign/map/adventure_camera.h"
#include "content/language_manager.h"
#include "model/item/item_info.h"
#include "player/team_manager.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(AdventureMapUI)

static std::string pointSprite(AdventureMode mode, bool open, bool selected, bool passed) {
    const char* ofMode = mode == AdventureMode::normal ? "pt" : mode == AdventureMode::diff ? "jy" : "sl";
    if (!open) return engine::join("mx-suo", ofMode);
    return engine::join(passed ? engine::join("mx-tg", ofMode) : "mx-dqwz", selected ? "02" : "01");
}

std::pair<std::string, std::string> LockOf(const AdventureChapterInfo& chapter, AdventureMode mode) {
    AdventureManager& campaign = *AdventureManager::Instance;
    const int opening = chapter.OpenAdventure(mode);
    if (!AdventureManager::HasPassed(opening))
        return {campaign.ChapterName(LevelId::Chapter(opening)), ModeCaption(LevelId::Mode(opening))};
    return {campaign.ChapterName(chapter.ConfigID() - 1), ModeCaption(mode)};
}

void AdventureMapUI::SetInfo(ChapterPtr chapter, int point, engine::Object* inScene) {
    mChapterInfo = std::move(chapter);
    index = point;
    mPoint = inScene;
    object().setActive(mChapterInfo != nullptr);
    if (mChapterInfo) object().setName(engine::join(mChapterInfo->ConfigID(), '-', index));
}

void AdventureMapUI::UpdateUI(AdventureMode mode, bool& showLock) {
    if (!mChapterInfo || effect_.Runs()) return;
    const AdventureHelper& chosen = AdventureHelper::Instance();
    const bool tooEarly = mode == AdventureMode::normal && mChapterInfo->NeedLevel() > TeamManager::Instance->Level();
    const bool open = mChapterInfo->HasOpen(mode, index) && !tooEarly, passed = mChapterInfo->HasPass(mode, index);

    mLabName->object().setActive(IsLast());
    mLabName->setText(mChapterInfo->Name());
    showPrize(mode, passed);
    mSprBk->setSprite(pointSprite(mode, open, chosen.mChapterInfo == mChapterInfo && chosen.mIndex == index, passed));
    mSprBk->setNaturalSize();
    showTip(!open && index == 1 && std::exchange(showLock, false) ? lockTip(mode) : "");
}

void AdventureMapUI::showPrize(AdventureMode mode, bool passed) {
    const ItemInfoPtr item = IsLast() ? mChapterInfo->GetBossItem(mode, index) : nullptr;
    mSprPartnerRare->object().setActive(item != nullptr);
    if (!item) return;
    PlaceY(&mSprPartnerRare->object(), passed ? 63 : 40);
    mSprParnter->setSprite(item->Icon());
    mSprParnter->setNaturalSize();
    mSprPartnerRare->setSprite(
        engine::join("wg-xgk", item->ItemType() == ItemSubType::Rune ? 5 : int(item->Quality())));
}

std::string AdventureMapUI::lockTip(AdventureMode mode) const {
    constexpr int finishFirst = 291, needsLevel = 45028;
    if (mode != AdventureMode::normal) {
        const auto [chapter, itsMode] = LockOf(*mChapterInfo, mode);
        return LanguageManager::GetLanguage(finishFirst, chapter, itsMode);
    }
    const int needed = mChapterInfo->NeedLevel();
    return needed > TeamManager::Instance->Level() ? LanguageManager::GetLanguage(needsLevel, needed) : "";
}

void AdventureMapUI::showTip(const std::string& text) {
    mLabTip->object().setActive(!text.empty());
    if (text.empty()) return;
    mLabTip->setText("[ef4545]" + text + "[-]");
    mSprTip->setWidth(mLabTip->width() + 14);
}

void AdventureMapUI::UpdatePosition() {
    if (mPoint) PlaceOver(object(), mPoint->position());
    effect_.Update();
}

void AdventureMapUI::ShowPointEffect(std::function<void()> callback) {
    mSprBk->setSprite("mx-dqwz01");
    mSprBk->setNaturalSize();
    effect_.Start(object(), [this, callback = std::move(callback)] {
        bool showLock = false;
        UpdateUI(AdventureHelper::Instance().mNowMode, showLock);
        callback();
    });
}

void AdventureMapUI::OnClickAdventure() {
    GameUtils::PlaySound("page");
    tell();
}

void AdventureMapUI::OnClickParnter() {
    GameUtils::PlaySound("click");
    tell();
}

void AdventureMapUI::tell() {
    if (actionClickChapter) actionClickChapter(mChapterInfo, index);
}

void AdventureMapUI::CopyFrom(const engine::Component& raw) {
    const auto* other = dynamic_cast<const AdventureMapUI*>(&raw);
    if (!other) return engine::error("not AdventureMapUI type:", raw.className());
    mChapterInfo = other->mChapterInfo;
    index = other->index;
    mPoint = other->mPoint;
    actionClickChapter = other->actionClickChapter;
    bool showLock = false;
    UpdateUI(AdventureMode::normal, showLock);
}

}  // namespace game
