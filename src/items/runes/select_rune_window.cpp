#include "items/runes/select_rune_window.h"

#include "content/language_manager.h"
#include "core/text_format.h"
#include "doors/gear.h"
#include "doors/items.h"
#include "engine/base/clock.h"
#include "model/item/item_info.h"
#include "model/rows.h"
#include "schema/tables/gear_rows.wire.h"
#include "schema/tables/item_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

namespace rune_kinds {

constexpr float outOfSight = 1000, detailsStay = 1;

SelectRuneWindow* openWindow() {
    UIManager* windows = UIManager::TryGetInstance();
    return windows && windows->IsOpen<SelectRuneWindow>() ? windows->FindWindow<SelectRuneWindow>() : nullptr;
}

}  // namespace rune_kinds

DEFINE_VIEW(RuneToggleUI)
DEFINE_VIEW(SelectRuneWindow)

void Door::ToggleRuneKinds(const std::vector<int>& kinds, std::function<void(const std::vector<int>&)> chosen) {
    if (rune_kinds::openWindow()) return SelectRuneWindow::SlideOut();
    UIManager::Instance()->OpenWindowByParam<SelectRuneWindow>(
        {.mType = SelectRuneType::HalfBK, .callback = std::move(chosen), .chosen = kinds});
}

void Door::HideRuneKinds() { SelectRuneWindow::SlideOut(); }
void Door::CloseRuneKinds() { SelectRuneWindow::CloseNow(); }

void Door::SelectRuneGift(std::function<void(const std::vector<int>&)> chosen) {
    UIManager::Instance()->OpenWindowByParam<SelectRuneWindow>({SelectRuneType::RuneGift, std::move(chosen)});
}

void RuneToggleUI::OnShow(const RuneData* const& kind) {
    if (!owner) owner = object().getInParents<SelectRuneWindow>();
    const auto* item = expectedRow<BagItemData>(kind->itemid);
    mLabName->setText(LanguageManager::GetLanguage(kind->name));
    mIcon->Show(item ? item->icon : "", owner->Quality());
    mTrToggle->setActive(owner->IsChosen(*kind));
}

void RuneToggleUI::OnClickRune() { owner->OnClickRune(*Data()); }
void RuneToggleUI::OnPressRune() { owner->ShowRune(*Data()); }

void SelectRuneWindow::SlideOut() {
    if (auto* window = rune_kinds::openWindow()) window->ShowRightPage(false);
}

void SelectRuneWindow::CloseNow() {
    if (auto* window = rune_kinds::openWindow()) window->Close();
}

bool SelectRuneWindow::IsChosen(const RuneData& kind) const { return std::ranges::count(racelist, kind.itemid) > 0; }
int SelectRuneWindow::Quality() const { return param_.runeQuality < 1 ? int(QualityType::Orange) : param_.runeQuality; }

void SelectRuneWindow::OnInitWindow() { SetUIFlag(UIFlagType::Independent); }

void SelectRuneWindow::OnOpenWindow() {
    const bool gift = param_.mType == SelectRuneType::RuneGift;
    hideDetails();
    PlaceX(mTrRight, rune_kinds::outOfSight);
    ShowRightPage(true);
    for (Node* part : {&mToggle->object(), mTrBtn.get(), mTrCannel.get()}) part->setActive(!gift);
    mTrBK->setActive(gift);
    mTrOK->setActive(gift);
    mTrHalfBK->setActive(param_.mType == SelectRuneType::HalfBK);
    racelist = param_.chosen;
    std::vector<const RuneData*> kinds;
    for (const RuneData& kind : LoaderManager::Instance->GetAllConfigData<RuneData>())
        if (!kind.suitAbilityList.empty()) kinds.push_back(&kind);
    mScroll->ShowList(kinds);
}

void SelectRuneWindow::ShowRightPage(bool show) {
    if (show) return SlideX(mTrRight, 0);
    if (const auto tell = param_.callback2) tell(true);
    hideDetails();
    SlideX(mTrRight, rune_kinds::outOfSight, [self = Handle(this)] {
        if (self) self->Close();
    });
}

void SelectRuneWindow::SetRaceList(RuneKinds kinds) {
    racelist = std::move(kinds);
    mScroll->RefreshCurrent(true);
}

void SelectRuneWindow::report() {
    if (const auto tell = param_.callback) tell(RuneKinds(racelist));
}

void SelectRuneWindow::OnClickRune(const RuneData& kind) {
    GameUtils::PlaySound("click");
    const bool isOnly = param_.mType == SelectRuneType::RuneGift || !mToggle->value();
    RuneKinds kinds = racelist;
    if (std::erase(kinds, kind.itemid) == 0) {
        if (isOnly) kinds.clear();
        kinds.push_back(kind.itemid);
    }
    SetRaceList(std::move(kinds));
    report();
}

void SelectRuneWindow::OnToggleChange() {
    GameUtils::PlaySound("click");
    if (mToggle->value() || racelist.size() < 2) return;
    SetRaceList({});
    report();
}

void SelectRuneWindow::OnClickOK() {
    report();
    OnClickClose();
}

void SelectRuneWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    ShowRightPage(false);
}

void SelectRuneWindow::OnClickDrop() {
    GameUtils::PlaySound("click");
    if (const ItemPtr item = runedata ? ItemInfo::NewItemInfo(runedata->itemid, 1) : nullptr) Door::OpenItem(item);
}

// ---- details

void SelectRuneWindow::ShowRune(const RuneData& kind) {
    constexpr int runeOfKind = 3999;
    if (runedata == &kind) return hideDetails();
    runedata = &kind;
    closeTime = 0;
    closeWindow = false;
    trRoot->setActive(true);
    mLabName->setText(Utils::GetFormatStr(
        LanguageManager::GetLanguage(runeOfKind),
        [&](std::string_view) { return LanguageManager::GetLanguage(kind.name); }, ""));
    if (!row<RuneQualityData>(Quality())) engine::error("Not found rune quality ", param_.runeQuality);
    const float texts = mTexts->Show(kind, Quality(), false);
    mSprBk1->setHeight(int(texts) + 138);
    PlaceY(mTrBtn, -texts - 100);
}

void SelectRuneWindow::hideDetails() {
    runedata = nullptr;
    closeWindow = false;
    trRoot->setActive(false);
}

void SelectRuneWindow::HoldRune() { closeWindow = true; }

void SelectRuneWindow::OnUpdate() {
    closeTime += engine::clock().deltaTime();
    if (closeWindow && closeTime >= rune_kinds::detailsStay) hideDetails();
}

}  // namespace game
