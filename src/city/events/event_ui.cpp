/*
 * Shows one city event as an icon with a name, mark and glow, and opens its place on a click.
 * SetEvent copies the record and looks up its kind, which then drives the mark, the glow and the
 * click. onUpdate watches the end time and tells the owner once through actionOnDestory; the cell
 * doesn't remove itself.
 */
#include "city/events/event_ui.h"

#include "city/events/event_kinds.h"
#include "content/language_manager.h"
#include "content/time_texts.h"
#include "core/game_time.h"
#include "doors/trials.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(EventUI)

void ShowEventIcon(ui::Sprite& sprite, const EventIcon& icon) {
    sprite.setAtlas(icon.atlas);
    sprite.setSprite(icon.sprite);
    sprite.setNaturalSize();
}

void SetIconWidth(ui::Sprite& sprite, int width) {
    // Multiplied before dividing, as whole numbers would lose the ratio: 100 by 50 at width 62
    // gives 3100 / 100 = 31. A width of 0 is divided as 1.
    sprite.setSize(width, width * sprite.height() / std::max(1, sprite.width()));
}

// What the trial is fought for.
static std::string trialPrize(int trial) {
    constexpr int diamondTrial = 204, diamonds = 101, epic = 4;
    return trial == diamondTrial ? LanguageManager::GetLanguage(diamonds) : LanguageManager::GetQualityDes(epic);
}

void EventUI::SetEvent(CityEvent& record) {
    time = record.finishTime;
    const EventKind* kind = EventKind::Of(record.type);
    // A type without a row is named by its number.
    object().setName(kind ? kind->typeName : std::to_string(int(record.type)));
    std::string name = kind ? LanguageManager::GetLanguage(kind->name) : std::string();
    if (record.type == CityEventType::Brave) {
        name.insert(0, trialPrize(record.config));
        const auto trial = Door::FindTrialEntry(record.config);
        if (trial && trial->maturityTime > 0) record.finishTime = trial->maturityTime;
    }
    mCityEvent = record;
    // Without a sprite the icon stays as it was.
    if (const EventIcon icon = EventIcon::Of(record); !icon.sprite.empty()) {
        ShowEventIcon(*mSprIcon, icon);
        SetIconWidth(*mSprIcon, icon.width);
    }
    ShowEffect(kind && kind->glows && kind->glows());
    RefreshMark();
    mLabName->setText(name);
    mTrTime->setActive(false);
}

void EventUI::RefreshMark() {
    const EventKind* kind = EventKind::Of(mCityEvent.type);
    mSprMark->object().setActive(kind && kind->marked && kind->marked());
}

void EventUI::onUpdate() {
    if (time < 1) return;
    const int left = time - int(GameTime::CurrentTime());
    if (left <= 0) {
        // Cleared before the call, so the owner is told once and later updates stop at the first
        // line.
        time = 0;
        if (actionOnDestory) actionOnDestory(*this);
    } else if (mCityEvent.type == CityEventType::Brave) {
        mTrTime->setActive(true);
        mLabTime->setText(GameUtils::GetShopTime(left));
    }
}

void EventUI::OnClickEvent() {
    GameUtils::PlaySound("click");
    if (const EventKind* kind = EventKind::Of(mCityEvent.type)) kind->open(mCityEvent.config);
}

void EventUI::CopyFrom(const engine::Component& raw) {
    const auto* original = dynamic_cast<const EventUI*>(&raw);
    if (!original) return engine::error("not EventUI type:", raw.className());
    // SetEvent may write to the record it gets, so it works on a copy and the original's event
    // stays unchanged. The callback actionOnDestory isn't copied.
    CityEvent record = original->mCityEvent;
    SetEvent(record);
}

}  // namespace game
