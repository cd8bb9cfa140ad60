#include "items/runes/rune_views.h"

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "content/time_texts.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "model/item/rune_item_info.h"
#include "model/rows.h"
#include "model/skill/ability_info.h"
#include "player/team_manager.h"
#include "schema/tables/gear_rows.wire.h"
#include "schema/tables/item_rows.wire.h"
#include "ui/mode_widgets.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

namespace rune_text {

constexpr const char* values = "[82e12d]";
constexpr int aboutSuits = 410700, aboutWhite = 410701, suitTitle = 410655, ofPieces = 410652;

const RuneData* kindOf(const RuneItemInfo& rune) {
    if (!rune.mRuneData) engine::error("RuneData = null, id = mRuneInfo.Value !!!");
    return rune.mRuneData;
}

// 0: runes of this kind and quality make no suit.
int suitLevel(const RuneData* kind, int quality) {
    const auto* grade = row<RuneQualityData>(quality);
    return kind && kind->suitAbilityList.size() >= 2 && grade ? std::max(0, grade->activeLevel) : 0;
}

std::string suitLine(const RuneData& kind, int pieces, int level, std::string_view color) {
    const AbilityPtr ability = AbilityInfo::NewAbilityInfo(kind.suitAbilityList[pieces == 3 ? 0 : 1], level);
    return LanguageManager::GetLanguage(ofPieces, pieces) + " " + (ability ? ability->Des(color) : "");
}

std::string trimmed(std::string lines) {
    if (lines.ends_with('\n')) lines.pop_back();
    return lines;
}

}  // namespace rune_text

DEFINE_VIEW(RuneIconUI)
DEFINE_VIEW(PartnerRuneUI)
DEFINE_VIEW(RuneTextsUI)
DEFINE_VIEW(RuneSheetUI)
DEFINE_VIEW(RuneUI)

void RuneIconUI::Show(std::string icon, int quality, int slot) {
    mSprIcon->setSprite(std::move(icon));
    mSprRare->setSprite(engine::join("zbk-", std::max(quality, 1)));
    mSprType->setSprite(slot > 0 ? engine::join("zbbw-0", slot) : "");
    mSprPartner->setSprite("");
    mSprPartnerRare->setSprite("");
    mTrLock->setActive(false);
}

void RuneIconUI::Show(const RuneItemInfo* rune) {
    if (!rune) return Show("", 1);
    Show(rune->Icon(), rune->Quality(), rune->ItemType);
    mTrLock->setActive(rune->IsLock);
    if (const PartnerPtr wearer = TeamManager::Instance->GetPartner(rune->PartnerID)) {
        mSprPartner->setSprite(wearer->Icon());
        mSprPartnerRare->setSprite(wearer->QualityIcon());
    }
}

void PartnerRuneUI::OnClickRune() {
    GameUtils::PlaySound("click");
    if (Data()) actionClickRune(Data());
}

void PartnerRuneUI::OnClickDoubleRune() {
    if (Data()) actionDoubleClickRune(Data());
}

void MarkRune(engine::ui::Node* mark, BetterScrollView& list, const RuneItemInfo* chosen) {
    MarkRow(mark, list, [chosen](const ScrollItem& item) {
        const RunePtr* rune = item.as<RunePtr>();
        return chosen && rune && *rune && (*rune)->ID == chosen->ID;
    });
}

float RuneTextsUI::Show(const RuneItemInfo& rune, bool closingWord) {
    const RuneData* kind = rune_text::kindOf(rune);
    const int closing = rune.Quality() < 2 ? rune_text::aboutWhite : rune_text::aboutSuits;
    return show(StatLines(rune.PropertyList(), "[E7DB9E]", ":[-]   "), kind, rune.Quality(),
                closingWord && kind ? closing : 0);
}

float RuneTextsUI::Show(const RuneData& kind, int quality, bool closingWord) {
    return show("", &kind, quality, closingWord ? rune_text::aboutSuits : 0);
}

float RuneTextsUI::show(std::string stats, const RuneData* kind, int quality, int closingText) {
    using namespace rune_text;
    constexpr float gap = 10;
    const int level = suitLevel(kind, quality);
    mLabProperty->setText(trimmed(std::move(stats)));
    mLabRuneDes->setText(level ? GameUtils::JoinWords("(" + GameUtils::GetLevelString(level) + ")",
                                                      LanguageManager::GetLanguage(suitTitle))
                               : "");
    mLabRune1->setText(level ? suitLine(*kind, 3, level, values) : "");
    mLabRune2->setText(level ? suitLine(*kind, 6, level, values) : "");
    mLabDes->setText(LanguageManager::GetLanguage(closingText));
    float height = 0;
    for (Label* label : {mLabProperty.get(), mLabRuneDes.get(), mLabRune1.get(), mLabRune2.get(), mLabDes.get()}) {
        label->object().setActive(!label->text().empty());
        if (label->text().empty()) continue;
        PlaceY(&label->object(), -height);
        height += label->printedSize().y + gap;
    }
    return height;
}

float RuneSheetUI::Show(const RuneItemInfo& rune, bool closingWord) {
    mIcon->Show(&rune);
    ShowQualityName(*mLabName, rune.Name(), rune.Quality());
    mLabType->setText(SlotLine(rune.ItemType));
    return mTexts->Show(rune, closingWord);
}

float RuneSheetUI::Show(const RuneData& kind, int quality, int slot) {
    const ItemPtr item = ItemInfo::NewItemInfo(kind.itemid, 1);
    mIcon->Show(item ? item->Icon() : "", quality);
    ShowQualityName(*mLabName, item ? item->Name() : "", quality);
    mLabType->setText(SlotLine(slot));
    return mTexts->Show(kind, quality);
}

int RuneUI::SetRune(const RuneItemInfo& rune, int count, const std::vector<IntPair>& stats, int level3, int level6,
                    int highlight) {
    using namespace rune_text;
    constexpr int withoutSuit = 120;
    mLabName->setText(GameUtils::WithNote(engine::join("[E7DB9E]", rune.Name(), "[-]"),
                                          highlight >= 1 ? engine::join("[89FF36]", count, "[-]") : engine::join(count),
                                          "/6"));
    mSprIcon->setSprite(rune.Icon());
    mSprRare->setSprite(rune.QualityIcon());
    mLabProperty->setText(trimmed(StatLines(stats, "", ":   ")));
    const RuneData* kind = kindOf(rune);
    const int ownLevel = suitLevel(kind, rune.Quality());
    mLabRune1->object().setActive(ownLevel > 0);
    mLabRune2->object().setActive(ownLevel > 0);
    if (ownLevel == 0) return withoutSuit;

    const auto showLine = [&](Label& label, int pieces, int level, bool gained) {
        const bool active = level != 0;
        label.setText(suitLine(*kind, pieces, active ? level : ownLevel, active && !gained ? values : ""));
        label.setColor(!active ? Color{0.5f, 0.5f, 0.5f, 1} : gained ? Color{0, 1, 0, 1} : Color{1, 1, 1, 1});
    };
    showLine(*mLabRune1, 3, level3, highlight >= 3);
    showLine(*mLabRune2, 6, level6, highlight == 6);
    PlaceY(&mLabRune2->object(), mLabRune1->object().localPosition().y - float(mLabRune1->height()));
    return mLabRune1->height() + mLabRune2->height() + withoutSuit;
}

}  // namespace game
