// How cards take their places, and how they leave.
#include <limits>

#include "battle/play/screen/hand/battle_skill_select_ui.h"
#include "core/ease.h"
#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "engine/ui/screen.h"
#include "ui/widget_helpers.h"

namespace game {

namespace {
constexpr float MaxAngle = 4.4f;  // degrees from one card to the next
constexpr float settleTime = 0.5f;

engine::Vec3 abovePlaceOf(const BattleSkillCard& card) { return {card.object().localPosition().x, 150, 0}; }
}  // namespace

BattleSkillSelectUI::CardPosition BattleSkillSelectUI::GetCardPos(int index, int count) const {
    if (count < 2) return {engine::Vec3(0), 0};
    const auto place = [this](const Node& node) { return object().toLocal(node.position()); };
    const engine::Vec3 middle = place(*axis);
    const float cosine =
        glm::dot(engine::normalized(place(*left) - middle), engine::normalized(place(*right) - middle));
    const float step = std::min(glm::degrees(std::acos(std::clamp(cosine, -1.0f, 1.0f))) / float(count - 1), MaxAngle);
    const float degrees = (float(1 - count) / 2 + float(index)) * step;
    const engine::Vec3 direction(std::sin(glm::radians(degrees)), std::cos(glm::radians(degrees)), 0);
    const engine::Vec3 behind(0, 0, float(index - count / 2) * 0.03f / ui::unit);
    return {middle + direction * glm::length(middle) + behind, -degrees};
}

void BattleSkillSelectUI::ResetCardPos(Callback callback) {
    const int count = int(cards.size());
    const float apart = GetCardPos(1, count).pos.x - GetCardPos(0, count).pos.x;
    for (int i = 0; i < count; ++i) {
        BattleSkillCard& card = *cards[std::size_t(i)];
        const CardPosition place = GetCardPos(i, count);
        card.SetDepth(mBasePanelDepth + i + 1);
        card.ShowNameWithin(i + 1 < count ? apart : std::numeric_limits<float>::max());
        card.home = place.pos;
        card.MoveTo(place.pos, settleTime).ease(Ease::TypeToFunction(Ease::Type::CubicIn));
        card.TurnTo(place.rot, CARD_FLY_TIME).ease(std::identity());
    }
    settledAt_ = engine::clock().time() + settleTime;
    if (callback) whenSettled_.push_back(std::move(callback));
    if (cards.empty()) tellSettled();
}

void BattleSkillSelectUI::ShowUseCard(BattleSkillCard& card) {
    if (FindCard(card.ID()) == &card) {
        takeOut(card);
        if (card.SkillInst().HasFlag(Korvane::KorSkillFlag::xiaohuiByUse))
            liftAndBurn(card);
        else
            card.MoveTo(abovePlaceOf(card), 0.3f).done([this, &card] { DoCardRotate(card); });
    }
    ResetCardPos();
}

void BattleSkillSelectUI::liftAndBurn(BattleSkillCard& card) {
    card.TurnTo(0, 1);
    card.MoveTo(abovePlaceOf(card), 1).done([this, &card] {
        card.Burn();
        engine::tween::run(card.object(), 1, [](float) {}).done([this, &card] { cardPools.Give(card); });
    });
}

void BattleSkillSelectUI::DoCardRotate(BattleSkillCard& card) {
    card.TurnTo(card.Angle() - 1080, 0.5f);
    card.ScaleTo(0.3f, 0.5f).done([this, &card] {
        PlayBattleFaildEffect(card.object().localPosition(), object().toLocal(skillCards->position()));
        cardPools.Give(card);
    });
}

// A spark flies to the deck in a bow. It is drawn among the widgets, where the field's bullets are not seen.
void BattleSkillSelectUI::PlayBattleFaildEffect(engine::Vec3 start, engine::Vec3 end) {
    ui::ParticleHolder* holder = sparks_.Take(sparkPrefab, object());
    if (!holder) return;
    Node& spark = holder->object();
    spark.setLocalPosition(start);
    GameUtils::ShowUIEffect(spark.child(0), holder, "Prefabs/Effect/Ui/eff_kapai");
    const float offset = engine::random().range(1.0f, 1.5f) / ui::unit;
    const float tilt = glm::radians(engine::random().range(10.0f, 30.0f));
    const Strip way{start, (start + end) / 2.0f + engine::Vec3(0, offset * std::sin(tilt), 0), end};
    engine::tween::run(spark, 2.0f / 3, [&spark, way](float share) { spark.setLocalPosition(way.At(share)); })
        .ease(std::identity())
        .done([this, holder] { sparks_.Give(*holder); });
}

}  // namespace game
