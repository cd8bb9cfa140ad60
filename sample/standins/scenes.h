// The scenes of the game by name. Each builder creates its objects in the world.
#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "sample/standins/sculptor.h"

namespace engine {
class Camera;
class Object;
}  // namespace engine

namespace sample {

// None: no scene bears this name.
std::function<void()> sceneBuilder(const std::string& name);

void buildCity(const std::string& name);
void buildBattle(const std::string& name);
void buildPub();
void buildCampaignMap();
void buildRoamingMap();
void buildRoamingMeadow();        // its walkable form
void buildKingdomMap(bool rift);  // the map copy: the same roads in another light
void buildStart();

// ---- what scenes have in common

struct Air {  // the light and colours around
    engine::Color sky, horizon, sun, ambientSky, ambientGround;
    float sunlight = 0.55f;
    Vec3 sunTurn{46, 38, 0};  // the way the light goes, in degrees
};
extern const Air clearDay;
void setAir(const Air& air, float fogStart, float fogEnd);
engine::Object& point(const std::string& name, Vec3 at, engine::Object* parent = nullptr, Vec3 euler = {0, 0, 0});
engine::Camera& mainCamera(engine::Object& on, Vec3 at, Vec3 look, float fieldOfView);
// Taps on it close side panels; figures stand on it.
engine::Object& groundBox(Vec3 size);
// A mesh that stands still and is seen from all sides.
engine::Object& still(const std::string& name, Sculptor& sculptor, bool shadow = true);
// Sculpts it twice, the second time for its shadow: worth it for all that has many pieces.
engine::Object& still(const std::string& name, const std::function<void(Sculptor&)>& sculpt);
void backdrop(Sculptor& sculptor);  // hills and sky: neither lit nor shaded

}  // namespace sample
