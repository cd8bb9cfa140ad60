#include "kit/currency/currency_tip_window.h"

#include "content/attribute_texts.h"
#include "content/language_manager.h"
#include "core/text_format.h"
#include "engine/scene/world.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/silent_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(CurrencyTipWindow)

namespace {

struct CurrencyTexts {
    AttributeName attribute;
    int description;  // 0: the attribute's own
    std::vector<int> lines;
};

const CurrencyTexts* textsOfCurrency(AttributeName attribute) {
    using enum AttributeName;
    static const CurrencyTexts all[] = {
        {gold, 216, {217, 218, 219}},
        {money, 220, {221, 222, 223}},
        {mercenary_coin, 19, {106, 107, 108}},
        {g_coin, 212, {213, 214, 215}},
        {honor, 224, {225, 226, 227}},
        {vp, 228, {229, 230, 231}},
        {holyWater, 275, {276, 277, 278}},
        {sourceStone, 271, {272, 273, 274}},
        {pair_mercenary_gold, 410158, {410159, 410160}},
        {card_point, 410171, {410173}},
        {soul_point, 410172, {410176}},
        {christmas_point, 410186, {410187}},
        {kingdom_gold, 0, {45004}},
        {kingdom_prestige, 0, {45006, 45007}},
        {jialan_gold, 0, {410306}},
        {legend_coin, 410346, {410347}},
        {copy_gold, 0, {410414}},
        {festival_gold, 0, {410414}},
        {ticket, 0, {410503}},
        {will, 0, {410626, 410627}},
        {silent_gold, 0, {410632}},
        {rune_point, 0, {410662}},
        {hp, 17, {410101, 410102}},
        {yuandan_point, 0, {410295}},
        {znq_point, 0, {204}},
    };
    const auto found = std::ranges::find(all, attribute, &CurrencyTexts::attribute);
    return found == std::end(all) ? nullptr : found;
}

std::string tipField(std::string_view name) {
    if (name == "vpTime") return std::to_string(GameParamData::Instance.vpTime / 60);
    if (name == "vpRecovery") return std::to_string(GameParamData::Instance.vpRecovery);
    if (name == "willRecover") return std::to_string(SilentParamData::Instance.willRecover);
    return std::string(name);
}

}  // namespace

void CurrencyTipWindow::OnInitWindow() {
    SetUIFlags(UIFlagType::Independent, UIFlagType::LockDepth);
    desList.emplace_back(mLabValue);
}

void CurrencyTipWindow::OnOpenWindow() {
    const AttributeName attribute = attributeName;
    if (attribute == AttributeName::None) return;
    const std::string name = GameUtils::GetAttributeName(attribute);
    const CurrencyTexts* texts = textsOfCurrency(attribute);
    if (!texts) return Show(name, {}, {});
    Show(name,
         texts->description ? LanguageManager::GetLanguage(texts->description) : GameUtils::GetAttributeDes(attribute),
         texts->lines);
}

void CurrencyTipWindow::ShowTips(const std::string& name, const std::vector<int>& lanLid) { Show(name, {}, lanLid); }

void CurrencyTipWindow::ShowTips(int nameLid, int desLid, const std::vector<int>& lanLid) {
    Show(LanguageManager::GetLanguage(nameLid), LanguageManager::GetLanguage(desLid), lanLid);
}

void CurrencyTipWindow::Show(const std::string& name, const std::string& description, const std::vector<int>& lines) {
    constexpr int bareHeight = 135, authoredHeight = 183, lineGap = 2;
    attributeName = AttributeName::None;
    mLabName->setText(name);
    mLabDes->setText(description);
    const int descriptionHeight = description.empty() ? 0 : mLabDes->height();
    PlaceY(mGrid, float(-6 - descriptionHeight));

    while (desList.size() < lines.size()) desList.emplace_back(engine::copy(mLabValue->object(), mGrid).get<Label>());
    int height = bareHeight + descriptionHeight, y = 0;
    for (std::size_t i = 0; i < desList.size(); ++i) {
        Label& line = *desList[i];
        line.object().setActive(i < lines.size());
        if (i >= lines.size()) continue;
        line.setText(Utils::GetFormatStr(LanguageManager::GetLanguage(lines[i]), tipField, {}));
        PlaceY(&line.object(), float(y));
        height += line.height();
        y -= line.height() + lineGap;
    }
    mSprBk->setHeight(height);
    PlaceY(trRoot, float((height - authoredHeight) / 2));
}

void CurrencyTipWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
