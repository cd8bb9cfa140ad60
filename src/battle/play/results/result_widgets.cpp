#include "battle/play/results/result_widgets.h"

#include <bit>

#include "battle/play/results/settlement_partner_ui.h"
#include "content/language_manager.h"
#include "core/session.h"
#include "engine/base/clock.h"
#include "kit/results/challenge_fail_text_ui.h"
#include "model/rows.h"
#include "net/network_manager.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"

namespace game {

namespace {

struct OutcomeLook {
    int title;
    Color color, outline;
    const char *line, *background, *labelBack;
};
constexpr OutcomeLook victoryLook{112, engine::rgb(0xfdf3a8), engine::rgb(0x551f0a), "js-sld2", "js-sld1", "js-zd1"};
constexpr OutcomeLook defeatLook{113, engine::rgb(0xd2e4ed), engine::rgb(0x102a51), "js-sbd2", "js-sbd1", "js-zd2"};

void lightStar(ui::Sprite* star, bool lit) {
    if (star) star->setSprite(lit ? "mx-x1" : "mx-x2");
}

// Of the first group; 0 where the list is too short.
int adviceAt(const std::vector<IntList>& groups, std::size_t line) {
    return !groups.empty() && line < groups[0].items.size() ? groups[0].items[line] : 0;
}

}  // namespace

void ShowOutcome(const OutcomeWidgets& widgets, bool won) {
    const OutcomeLook& look = won ? victoryLook : defeatLook;
    if (widgets.title) {
        widgets.title->setText(LanguageManager::GetLanguage(look.title));
        widgets.title->setColor(look.color);
        widgets.title->setEffectColor(look.outline);
    }
    if (widgets.line) widgets.line->setSprite(look.line);
    if (widgets.background) widgets.background->setSprite(look.background);
    for (ui::Node* node : widgets.ifWon) ui::setActive(node, won);
    for (ui::Node* node : widgets.ifLost) ui::setActive(node, !won);
    for (ui::Sprite* back : widgets.labelBacks)
        if (back) back->setSprite(look.labelBack);
}

void ShowStars(SpriteList marks, std::span<const Handle<ui::Label>> labels, SpriteList bigStars, int bits) {
    constexpr int conditions = 3;
    constexpr Color missed = engine::rgb(0xd27777);
    const auto met = std::size_t(std::popcount(unsigned(bits) & ((1u << conditions) - 1)));
    for (std::size_t i = 0; i < conditions; ++i) {
        const bool isMet = bits >> i & 1;
        if (i < marks.size()) lightStar(marks[i], isMet);
        if (i < labels.size() && labels[i]) labels[i]->setColor(isMet ? Color() : missed);
        if (i < bigStars.size()) lightStar(bigStars[i], i < met);
    }
}

void ShowExpHeroes(ui::Grid* grid, SettlementPartnerUI& first, const std::vector<PartnerPtr>& heroes, int exp) {
    if (!grid) return;
    std::vector<SettlementPartnerUI*> cells;
    grid->object().collect(cells, true);
    std::size_t used = 0;
    for (const PartnerPtr& hero : heroes) {
        if (!hero) continue;
        if (used == cells.size()) {
            ui::Node& copy = engine::copy(first.object());
            ui::setParent(&copy, &grid->object());
            copy.setLocalScale(first.object().localScale());
            cells.push_back(copy.get<SettlementPartnerUI>());
        }
        cells[used]->object().setActive(true);
        cells[used++]->Show(hero, exp);
    }
    for (SettlementPartnerUI* spare : std::span(cells).subspan(used)) spare->object().setActive(false);
    grid->layout();
}

std::vector<PartnerPtr> OwnHeroes(const std::vector<std::int64_t>& ids) {
    std::vector<PartnerPtr> heroes;
    for (const std::int64_t id : ids)
        if (PartnerPtr hero = TeamManager::Instance->GetPartner(id)) heroes.push_back(std::move(hero));
    return heroes;
}

int ShowAdviceLines(IUIResHolder& holder, std::span<const Handle<ui::Node>> slots, int row) {
    const auto* advice = expectedRow<ChallengeFailureData>(row);
    const std::size_t lines =
        advice && !advice->desList.empty() ? std::min(advice->desList[0].items.size(), slots.size()) : 0;
    for (std::size_t i = 0; i < slots.size(); ++i) {
        ui::setActive(slots[i], i < lines);
        if (i >= lines) continue;
        auto* line = slots[i]->getInChildren<ChallengeFailTextUI>(true);
        if (!line) line = GetNewUI<ChallengeFailTextUI>(holder, slots[i], ChallengeFailTextUI::kind);
        if (line)
            line->SetText(adviceAt(advice->desList, i), adviceAt(advice->linkList, i), adviceAt(advice->btnList, i));
    }
    return int(lines);
}

void AutoNext::Start() {
    isOn_ = at = true;
    wait_time = engine::clock().time();
}

bool AutoNext::Due(bool held, ui::Label* label, int text) {
    constexpr float countsFrom = 5, dueAfter = 4;
    if (isOn_ && !NetworkManager::Instance().KnowsPlayer()) Start();  // what it has asked for is lost, too
    if (!at || !Session::isUpdateFrame) return false;
    if (held) Start();
    const float passed = engine::clock().time() - wait_time;
    if (label) label->setText(LanguageManager::GetLanguage(text, int(std::max(0.0f, countsFrom - passed))));
    at = passed < dueAfter;
    return !at;
}

}  // namespace game
