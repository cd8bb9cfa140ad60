#include "items/sources/item_event_ui.h"

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "content/loader_manager.h"
#include "doors/mercenary.h"
#include "items/sources/shop_sources.h"
#include "player/fun_manager.h"
#include "player/team_manager.h"
#include "schema/tables/solo_dungeon_rows.wire.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ItemEventUI)

static std::string openDaysOf(const TrialSource& trial) {
    constexpr int limitedTime = 146;
    if (trial.limited) return LanguageManager::GetLanguage(limitedTime);
    std::string days;
    int day = 0;
    for (const BraveOpenDayData& open : LoaderManager::Instance->GetAllConfigData<BraveOpenDayData>()) {
        ++day;
        if (std::ranges::count(open.normalBraveList, trial.id))
            days += engine::join(days.empty() ? "" : GameUtils::Comma(), LanguageManager::GetWeekName(day));
    }
    return days;
}

void ItemEventUI::SetSource(ItemSource source) {
    source_ = std::move(source);
    std::visit([this](const auto& one) { show(one); }, source_);
    RefreshSelect();
}

void ItemEventUI::show(const std::string& name, bool dimmed, const std::string& flag) {
    mLabName->setText(name);
    mTrBlack->setActive(dimmed);
    mLabFlag->object().setActive(!flag.empty());
    mLabFlag->setText(flag);
}

void ItemEventUI::show(const LevelSource& level) {
    const int left = std::max(0, level.dayLimit - level.dayCount);
    show(GameUtils::JoinWords(level.name, engine::join("[82e12d](", left, "/", level.dayLimit, ")[-]")),
         RefusalOf(level) != 0);
}

void ItemEventUI::show(const TrialSource& trial) {
    const bool open = FunManager::IsOpen(CityUIType::king);
    show(trial.name, !open || !trial.running, open && !trial.running ? openDaysOf(trial) : "");
}

void ItemEventUI::show(const ShopEntry& shop) {
    const ShopCaption caption = CaptionOfShop(shop.type, shop.available);
    show(caption.text, caption.dimmed);
}

void ItemEventUI::show(const MercenarySource& run) {
    show(Door::MercenaryName(run.difficulty), TeamManager::Instance->MercenaryLevel() < run.difficulty);
}

void ItemEventUI::RefreshSelect() {
    const auto* level = std::get_if<LevelSource>(&source_);
    mSprBk->setSprite(level && IsSelect && IsSelect(*level) ? "rw-xzd4" : "rw-xzd3");
}

void ItemEventUI::RefreshLevel() {
    if (const auto* shown = std::get_if<LevelSource>(&source_))
        if (auto level = Door::FindLevelSource(shown->id)) SetSource(std::move(*level));
}

void ItemEventUI::OnClickEvent() {
    GameUtils::PlaySound("ui_toggle");
    if (actionClickEvent) actionClickEvent(ItemSource(source_));  // a copy: the answer may fill this cell anew
}

}  // namespace game
