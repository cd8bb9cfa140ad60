// The label over one point of the campaign's map.
#pragma once
#include "campaign/levels/adventure_info.h"
#include "campaign/map/point_effect.h"
#include "engine/ui/view.h"
#include "engine/ui/widgets.h"
#include "ui/tutorial_copy.h"

namespace game {

// Why a chapter of a harder mode is locked: the names of the chapter and the mode to be finished first.
std::pair<std::string, std::string> LockOf(const AdventureChapterInfo& chapter, AdventureMode mode);

class AdventureMapUI : public engine::ui::View, public ITutorialCleanacble {
public:
    DECLARE_VIEW(AdventureMapUI)
    UI(Sprite, mSprBk)
    UI(Label, mLabTip)
    UI(Sprite, mSprTip)
    UI(Label, mLabName)
    UI(Sprite, mSprParnter)  // the prize at the end of a chapter
    UI(Sprite, mSprPartnerRare)
    UI_ON(OnClickAdventure)
    UI_ON(OnClickParnter)

    std::function<void(const ChapterPtr&, int index)> actionClickChapter;
    ChapterPtr mChapterInfo;
    int index = 0;  // of the point within its chapter

    void SetInfo(ChapterPtr chapter, int point, engine::Object* inScene);
    void UpdateUI(AdventureMode mode, bool& showLock);  // only the first locked chapter of a pass says why
    void UpdatePosition();
    void ShowPointEffect(std::function<void()> callback);
    bool IsLast() const { return index == LevelId::pointsOfChapter; }
    void CopyFrom(const engine::Component& raw) override;

private:
    void showPrize(AdventureMode mode, bool passed);
    void showTip(const std::string& text);
    std::string lockTip(AdventureMode mode) const;
    void tell();

    engine::Handle<engine::Object> mPoint;
    PointEffect effect_;
};

}  // namespace game
