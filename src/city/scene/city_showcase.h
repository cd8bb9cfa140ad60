// The figures that stand for show: the best players of arena and peak tournament, and the herald of the test fights.
#pragma once
#include "city/scene/city_actor_info.h"
#include "doors/top_player.h"

namespace game {

class UIName;

// With the player's name above it. A tap asks for his card.
class TopPlayerFigure {
public:
    struct Look {
        CityActorInfo::Spot spot;
        int greeting;   // text
        int title = 0;  // text below the name
    };
    static const ModelData* ModelOf(const std::optional<TopPlayer>& player);

    void Show(const TopPlayer& player, const Look& look);
    void PlacePlate();
    std::int64_t IdAt(const CityTouch& touch) const;  // 0: it hits neither the figure nor its plate
    void OnTap();
    void Revert();
    const CityActorInfo& Figure() const { return figure_; }

private:
    CityActorInfo figure_;
    engine::Handle<UIName> mUIName;
    std::int64_t topId = 0;
    int greeting_ = 0;
};

class TestFigure {
public:
    static constexpr int model = 102;

    void Show(const CityActorInfo::Spot& spot);
    void Update();
    void OnRelease(const CityTouch& touch);
    void Revert() { testActor.Revert(); }
    const CityActorInfo& Figure() const { return testActor; }

private:
    CityActorInfo testActor;
    float test_npc_dialog = 0;  // seconds towards its next line
};

}  // namespace game
