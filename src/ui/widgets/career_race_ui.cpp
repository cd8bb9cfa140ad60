#include "ui/widgets/career_race_ui.h"

#include "content/language_manager.h"
#include "content/loader_manager.h"
#include "schema/tables/lineup_rows.wire.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(CareerRaceUI)

// The icon follows from the type.
void CareerRaceUI::SetInfo(const std::string&, int nameId, int type) {
    mType = type;
    if (mLabName && nameId > 0) mLabName->setText(LanguageManager::GetLanguage(nameId));
    RefreshSelect(type);
}

void CareerRaceUI::RefreshSelect(int chosen) {
    const bool selected = chosen == mType;
    std::string sprite = "fl-an";
    if (mType == other) {
        sprite = "fl-zy-qt";
    } else if (mType != all) {
        const auto* row = LoaderManager::Instance->GetConfigData<LineupData>(mType);
        if (!row) return;
        sprite = "fl-" + row->icon;
    } else if (mLabName) {
        mLabName->setColor(selected ? engine::rgb(0xfae3aa) : engine::rgb(0xa0c8dc));
    }
    if (mSprIcon) mSprIcon->setSprite(sprite + (selected ? "2" : "1"));
}

void CareerRaceUI::OnClickChoose() {
    GameUtils::PlaySound("page");
    actionClickChoose(mType);
}

}  // namespace game
