/*
 * Makes the text that pops up over a target for a blow, a healing or a status. LookOf picks the
 * words, colours and arrow from the hurt data, with digits spelled as symbol names. Init has
 * NumberFont, if the label carries one, swap those names for what the label prints, then follows
 * the target for the show time and starts the scaling.
 */
#include "battle/play/screen/overlay/battle_hurt_text_ui.h"

#include "battle/play/perform/hurt_data.h"
#include "battle/play/screen/overlay/battle_scene_ui_canvas.h"
#include "content/joined_words.h"
#include "core/text_format.h"
#include "engine/base/log.h"
#include "model/hero/stat_texts.h"

namespace game {

DEFINE_COMPONENT(NumberFont)
DEFINE_VIEW(BattleHurtTextUI)

namespace {

// bao: critical, bai: white, hui: healing, mofa: magic, yichang: by a status, shangzhi: to the cap.
const char* fontOf(const HurtData& hurt) {
    // A negative value is a healing, and that comes before the type.
    if (hurt.hurtValue < 0) return "hui";
    switch (hurt.hurtShowType) {
        case HurtShowType::Critical: return "bao";
        case HurtShowType::Mofa: return "mofa";
        case HurtShowType::Yichang: return "yichang";
        case HurtShowType::ShangZhi: return "shangzhi";
        default: return "bai";
    }
}

// Leans on the order of the enum: the types after Critical up to HuDun are words, save the three
// that show digits in a font of their own.
bool isWord(HurtShowType type) {
    return type > HurtShowType::Critical && type <= HurtShowType::HuDun && type != HurtShowType::Mofa &&
           type != HurtShowType::Yichang && type != HurtShowType::ShangZhi;
}

}  // namespace

// The table holds pairs of a symbol and its print. The first match wins, so a longer symbol must
// stand before one that it begins with. Empty symbols are skipped: they would match anywhere,
// remove nothing and never let the loop end. What matches no symbol is copied byte by byte.
std::string NumberFont::Print(std::string_view text) const {
    const std::vector<std::string>& table = symbols;
    std::string printed;
    while (!text.empty()) {
        std::size_t i = 0;
        while (i + 1 < table.size() && (table[i].empty() || !text.starts_with(table[i]))) i += 2;
        const bool known = i + 1 < table.size();
        printed += known ? std::string_view(table[i + 1]) : text.substr(0, 1);
        text.remove_prefix(known ? table[i].size() : 1);
    }
    return printed;
}

BattleHurtTextUI::Look BattleHurtTextUI::LookOf(const HurtData& hurt) {
    // Widened before abs, since the lowest 32-bit value has no positive counterpart in 32 bits.
    const std::string digits = Utils::GetNumberFontString(std::abs(std::int64_t(hurt.hurtValue)), fontOf(hurt));
    switch (hurt.hurtShowType) {
        case HurtShowType::Miss: return {"miss"};
        case HurtShowType::Critical: return {"bao_" + digits};
        case HurtShowType::XiShou: return {GameUtils::JoinWords(hurt.hurtValueStr, hurt.hurtValue), Colors::Up};
        case HurtShowType::HuDun: return {GameUtils::JoinWords(hurt.hurtValueStr, hurt.hurtValue), Colors::Shield};
        default: break;
    }
    if (isWord(hurt.hurtShowType)) return {hurt.hurtValueStr, Colors::Down};
    if (hurt.hurtValueStr.empty()) return {digits};
    // Here the string names a property, and the sign tells a gain from a loss; 0 counts as a gain.
    return {GameUtils::GetPropertyName(ParsePropertyType(hurt.hurtValueStr)),
            hurt.hurtValue >= 0 ? Colors::Up : Colors::Down, true};
}

void BattleHurtTextUI::Init(Node* target, engine::Camera* camera, const HurtData& hurt, float showTime) {
    auto timer = std::make_unique<TransformFollowTimer>(camera, target);
    timer->CountTime(showTime);
    follow(std::move(timer));

    const Look look = LookOf(hurt);
    const auto* font = valueLabel->object().get<NumberFont>();
    valueLabel->setText(font ? font->Print(look.text) : look.text);
    // Labels without an arrow keep their own colours too, as paint is called only here.
    if (jiantou) {
        paint(look.colors);
        const bool up = look.colors == Colors::Up;
        jiantou->object().setActive(look.arrow && !look.text.empty());
        jiantou->setSprite(GameUtils::GetPropertyNameJianTou(up));
        jiantou->object().setLocalScale({1, up ? 1 : -1, 1});
        // Half of both widths sets the arrow's edge at the text's edge, and 2 is the gap: 60 and
        // 20 give 42. The text must be set before, as the width depends on it.
        jiantou->object().setLocalPosition({float(valueLabel->width() + jiantou->width()) / 2 + 2, 0, 0});
    }

    // Grows from nothing to full size in 0.2 seconds, then shrinks to 0.7 over the next 0.5.
    object().setLocalScale(engine::Vec3(0));
    engine::tween::scale(object(), engine::Vec3(1), 0.2f);
    engine::tween::scale(object(), engine::Vec3(0.7f), 0.5f).after(0.2f);
}

void BattleHurtTextUI::paint(Colors colors) {
    if (colors == Colors::Unchanged) return;
    // The first two colours make the gradient, the third goes to the label's effect; at() throws
    // if there are fewer.
    const std::vector<engine::Color> three =
        colors == Colors::Shield ? std::vector{engine::rgb(0xfadd6b), engine::rgb(0xe18518), engine::rgb(0x2e1208)}
                                 : GameUtils::GetPropertyNameColor(colors == Colors::Up);
    valueLabel->setGradient(three.at(0), three.at(1));
    valueLabel->setEffectColor(three.at(2));
}

void BattleHurtTextUI::Recycle() {
    mPosProvider.reset();
    if (BattleSceneUICanvas* layer = canvas()) layer->RecycleUI(*this);
}

}  // namespace game
