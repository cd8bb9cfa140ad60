#include "ui/items/final_item_ui.h"

#include "doors/gear.h"
#include "engine/base/log.h"
#include "model/player_store.h"
#include "ui/notice/tips_window.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(FinalItemUI)

namespace {
constexpr int iconWidth = 74, itemHeight = 74, heroHeight = 68;
const char* const emptyFrame = "zbk-1";

const IItemInfo* itemOf(const IconPtr& info) { return dynamic_cast<const IItemInfo*>(info.get()); }
std::string framed(const char* family, int quality) { return family + std::to_string(std::max(1, quality)); }
}  // namespace

// `cards`: hero cards get their own look.
void FinalItemUI::look(const IconPtr& info, bool cards) {
    mInfo = info;
    object().setActive(info != nullptr);
    if (!info) return;
    const IItemInfo* item = itemOf(info);
    const ItemSubType type = item ? item->ItemType() : ItemSubType::None;
    const bool card = cards && type == ItemSubType::PartnerCard, hero = type == ItemSubType::Partner,
               rune = type == ItemSubType::Rune;

    sprRare->object().setActive(!card);
    for (const auto& part : {sprCardIcon, sprCardRare, sprCardStar})
        if (part) part->object().setActive(card);
    if (card) {
        sprCardIcon->setSprite(info->Icon());
        sprCardRare->setSprite(item->QualityIcon());
        sprCardStar->setSprite("yp-x" + std::to_string(item->Value()));
        sprCardStar->setNaturalSize();
    }
    sprRare->setSprite(hero ? framed("qiyue-k", int(info->Quality()))
                            : framed("zbk-", rune ? item->RuneQuality() : int(info->Quality())));
    if (sprIconFrame) {
        sprIconFrame->setSprite(!item ? "" : rune ? "zbbw-0" + std::to_string(item->RuneType()) : item->IconFrame());
        if (!sprIconFrame->spriteName().empty()) sprIconFrame->setNaturalSize();
    }
    sprIcon->setAspectLock(Sprite::AspectLock::Free);
    sprIcon->setSize(iconWidth, hero ? heroHeight : itemHeight);
    sprIcon->setSprite(info->Icon());
}

void FinalItemUI::SetFinalItemUI(const IconPtr& info, int count) {
    look(info, true);
    if (!info) return;
    const bool counted = count != 0 && info->CommonType() != ComonIconInfoType::equip;
    labNum->setText(counted ? std::to_string(count) : "");
}

void FinalItemUI::SetFinalItemUI(const ItemPtr& item, int owned, int needed) {
    look(item, false);
    if (!item) return;
    const char* color = owned < needed ? "[ff8070]" : "[ffffff]";
    labNum->setText(item->CommonType() == ComonIconInfoType::equip ? ""
                                                                   : engine::join(color, owned, "/", needed, "[-]"));
}

void FinalItemUI::SetNull() {
    mInfo = nullptr;
    object().setActive(true);
    sprRare->object().setActive(true);
    sprRare->setSprite(emptyFrame);
    for (const auto& part : {sprCardIcon, sprCardRare, sprCardStar})
        if (part) part->object().setActive(false);
    sprIcon->setSprite("");
    if (sprIconFrame) sprIconFrame->setSprite("");
    labNum->setText("");
}

void FinalItemUI::SetGrey(bool grey) { sprIcon->setGrey(grey); }

void FinalItemUI::OnClickInfo() {
    GameUtils::PlaySound("click");
    if (!mInfo) return;
    if (actionClickInfo) return actionClickInfo(mInfo);
    const IItemInfo* item = itemOf(mInfo);
    if (!item) return;
    if (item->ItemType() == ItemSubType::Rune) return Door::ShowRune(*item);
    if (auto* tips = UIManager::Instance()->OpenWindow<TipsWindow>()) tips->ShowTips(item->Name(), item->Des());
}

}  // namespace game
