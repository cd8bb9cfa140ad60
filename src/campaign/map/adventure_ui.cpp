#include "campaign/map/adventure_ui.h"

#include "campaign/levels/adventure_manager.h"
#include "content/language_manager.h"

namespace game {

DEFINE_VIEW(AdventureUI)

void AdventureUI::OnShow(const AdventurePtr& level) {
    const int id = level->ConfigID();
    object().setName(engine::join("AdventureUI", id));
    mLabName->setText(
        isNewUI ? engine::join("(", LanguageManager::GetAdventureModeName(int(level->Mode())), ") ", LevelId::Code(id))
                : level->Name());
    const bool isNext = isNewUI && level->star == 0 && AdventureManager::Instance->HasOpenAdventure(level->Mode(), id);
    mTrCombat->setActive(isNext);
    for (const auto& back : mListStarBk) back->object().setActive(!isNext);
    for (std::size_t i = 0; i < mListStar.size(); ++i) mListStar[i]->object().setActive(int(i) < level->star);
    mLabCount->setText(engine::join(std::max(level->DayLimit() - level->dayCount, 0), '/', level->DayLimit()));
    RefreshSelect();
}

void AdventureUI::RefreshSelect() {
    const auto* level = BetterScrollObject::Data().as<AdventurePtr>();
    if (!level) return;
    const bool selected = FuncAdventure && FuncAdventure() == *level;
    if (!isNewUI) return mSprBk->setSprite(selected ? "mxnew-xz2" : "mxnew-xz1");
    mSprBk->setSprite(engine::join("mx-gqd0", (LevelId::EndsPoint((*level)->ConfigID()) ? 3 : 1) + selected));
    mSprBk->setNaturalSize();
}

void AdventureUI::OnClickAdventure() {
    if (actionClickAdventure) actionClickAdventure(Data());
}

void AdventureUI::CopyFrom(const engine::Component& raw) {
    const auto* other = dynamic_cast<const AdventureUI*>(&raw);
    if (!other) return engine::error("not AdventureUI type:", raw.className());
    actionClickAdventure = other->actionClickAdventure;
    FuncAdventure = other->FuncAdventure;
    SetData(other->CurIndex(), other->BetterScrollObject::Data(), true);
}

}  // namespace game
