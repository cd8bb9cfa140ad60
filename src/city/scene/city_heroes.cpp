/*
 * Puts the known heroes on random walk points and queues the newly bought ones, who leave the door
 * one at a time through a chain of curve and timer callbacks. Update then runs each hero's cycle
 * of walking and pausing. The list never holds more than five, as Add drops the oldest for a
 * newcomer.
 */
#include "city/scene/city_heroes.h"

#include "core/random_draws.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "model/hero/partner_info.h"
#include "player/team_manager.h"
#include "player/window_memory.h"

namespace game {

namespace {
constexpr float ACTOR_MIN_SPEED = 0.5f, ACTOR_MAX_SPEED = 1.5f;
constexpr float WAIT_MIN_TIME = 1, WAIT_MAX_TIME = 2;
constexpr float doorShut = 25, doorOpen = -75;  // degrees
constexpr float betweenArrivals = 2;            // seconds
}  // namespace

void CityHeroes::ShowPartners(Places places) {
    Revert();
    places_ = std::move(places);
    // LoadPartners takes a remainder by the number of points and targets are picked by index, so
    // the list must not be empty.
    if (places_.walks.empty()) places_.walks.push_back(places_.start);
    randomSeed = GameUtils::Random(0, std::numeric_limits<int>::max());

    WindowMemory& memory = *TeamManager::Instance->memory;
    // Copied before the newcomers join, or they would also be placed on the walk points.
    std::vector<PartnerPtr> known = memory.CityShowPartners;
    for (const PartnerPtr& hero : std::exchange(memory.LastBuyPartners, {})) {
        if (memory.CityShowPartners.size() >= show_pubpartner_count)
            memory.CityShowPartners.erase(memory.CityShowPartners.begin());
        memory.CityShowPartners.push_back(hero);
        arriving_.push_back(hero);
    }
    if (!arriving_.empty()) {
        std::ranges::reverse(known);
        // The newest come first after the reversal: with five known and two arriving, the three
        // newest stay. The inner min keeps the unsigned difference from wrapping when more than
        // five arrive.
        known.resize(std::min(known.size(), show_pubpartner_count - std::min(arriving_.size(), show_pubpartner_count)));
        SwingDoor(doorShut, doorOpen, [this] { AddNewPartner(); });
    }
    LoadPartners(known);
}

void CityHeroes::LoadPartners(const std::vector<PartnerPtr>& heroes) {
    const std::vector<engine::Vec3> starts = Utils::RandomSort(places_.walks);
    for (std::size_t i = 0; i < heroes.size(); ++i) Add(*heroes[i], starts[i % starts.size()]);
}

CityHeroes::Walker* CityHeroes::Add(const PartnerInfo& hero, engine::Vec3 at) {
    Walker walker;
    if (!walker.Show(TeamInfo::GetModelDataByPartnerInfo(&hero), {at, {0, -90, 0}})) return nullptr;
    walker.LetWalk(engine::random().range(ACTOR_MIN_SPEED, ACTOR_MAX_SPEED));
    if (actorList.size() >= show_pubpartner_count) {
        actorList.front().Revert();
        actorList.pop_front();
    }
    return &actorList.emplace_back(walker);
}

void CityHeroes::AddNewPartner() {
    // Each call lets one hero out and books the next: three leave at 0, 2 and 4 seconds, and the
    // door starts to close at 6.
    if (arriving_.empty()) return SwingDoor(doorOpen, doorShut);
    const PartnerPtr hero = arriving_.front();
    arriving_.pop_front();
    if (Walker* walker = Add(*hero, places_.start)) {
        const int goal = GameUtils::Random(0, int(places_.walks.size()), randomSeed, randomSeed);
        walker->WalkTo(places_.walks[std::size_t(goal)]);
    } else {
        engine::error("can not find Actor actorPath = Actor/", hero->actorPath());
    }
    // Set even after a missing model, so the others still come and the door still closes.
    timers_.StartTimer(betweenArrivals, TimeMode::Once, [this] { AddNewPartner(); });
}

void CityHeroes::SwingDoor(float from, float to, Curve::Done then) {
    const auto turn = [door = places_.door](float angle) {
        if (door) door->setLocalEuler({-90, angle, 0});
    };
    curves_.StartCurve(Ease::Type::QuadIn, from, to, 1, turn, std::move(then));
}

void CityHeroes::Update() {
    for (Walker& walker : actorList)
        if (walker.meshAgent) Stroll(walker);
}

void CityHeroes::Stroll(Walker& walker) {
    if (walker.meshAgent->remainingDistance() > walker.meshAgent->stoppingDistance - 0.01f) return;
    // A NeedWaitTime of 0 means he is still on his walk. Arrival draws a pause of one to two
    // seconds, the next frame stops him, and once waitTime passes the pause both go back to 0 and
    // he gets a new target.
    if (walker.NeedWaitTime == 0) {
        walker.NeedWaitTime = engine::random().range(WAIT_MIN_TIME, WAIT_MAX_TIME);
    } else if (walker.waitTime <= walker.NeedWaitTime) {
        if (walker.waitTime == 0) walker.Stop();
        walker.waitTime += engine::clock().deltaTime();
    } else {
        walker.waitTime = walker.NeedWaitTime = 0;
        walker.WalkTo(places_.walks[std::size_t(engine::random().range(0, int(places_.walks.size())))]);
    }
}

void CityHeroes::Revert() {
    // Their callbacks would otherwise add heroes after the list is cleared.
    timers_.StopAll();
    curves_.StopAll();
    arriving_.clear();
    for (Walker& walker : actorList) walker.Revert();
    actorList.clear();
}

}  // namespace game
