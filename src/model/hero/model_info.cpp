/*
 * Gives read access to the design row of a character model. The object holds a pointer to the row
 * and copies nothing from it until a getter is called. InitModelInfo can point it at another row
 * at any time, and all getters follow.
 */
#include "model/hero/model_info.h"

#include <algorithm>

#include "content/hero_lookups.h"
#include "content/language_manager.h"
#include "engine/base/log.h"
#include "model/rows.h"
#include "schema/tables/battle_rows.wire.h"

namespace game {

// One shared empty row stands in for a missing one, so the pointer is never null and the getters
// need no check.
static const ModelData nothing{};

ModelInfo::ModelInfo() : mModelData(&nothing) {}

ModelPtr ModelInfo::NewModelInfo(int modelId) {
    // The constructor is protected, which std::make_shared couldn't reach.
    const ModelPtr made(new ModelInfo);
    made->InitModelInfo(modelId);
    return made;
}

void ModelInfo::InitModelInfo(int modelId) {
    const ModelData* found = row<ModelData>(modelId);
    // An unknown id is logged, yet NewModelInfo still returns an object, never null.
    if (!found) engine::error("Can not find the ModelData id = ", modelId);
    mModelData = found ? found : &nothing;
}

std::string ModelInfo::Name() const { return LanguageManager::GetLanguage(mModelData->nameLid); }
int ModelInfo::attackType() const { return mModelData->attackType; }
int ModelInfo::ModelID() const { return mModelData->id; }
int ModelInfo::InitAttackRange() const { return mModelData->attackRange; }
int ModelInfo::InitMoveRange() const { return mModelData->moveRange; }
int ModelInfo::Career() const { return mModelData->career; }
std::string ModelInfo::Icon() const { return mModelData->icon; }
std::string ModelInfo::actorPath() const { return "Actor/" + mModelData->actorPath; }
std::string ModelInfo::attackSound() const { return mModelData->attackSound; }
std::string ModelInfo::dieSound() const { return mModelData->dieSound; }

// A row without a scene gets "Preview/UIPreview1".
static std::string preview(const std::string& scene) { return "Preview/" + (scene.empty() ? "UIPreview1" : scene); }
std::string ModelInfo::uiPreview() const { return preview(mModelData->uiPreview); }
std::string ModelInfo::dialogPreview() const { return preview(mModelData->dialogPreview); }

std::vector<int> ModelInfo::GetCareerRaces(bool show) const { return GameUtils::GetCareerRaces(*mModelData, show); }
bool ModelInfo::IsCareerRaces(int careerRace) const {
    const std::vector<int>& races = mModelData->protectRaceList;
    // The career itself counts too, not only the listed races.
    return careerRace == Career() || std::find(races.begin(), races.end(), careerRace) != races.end();
}
bool ModelInfo::IsMainCareers() const { return Career() >= 1 && Career() <= 8; }

ModelPtr GameUtils::GetModelByIcon(int headIcon) {
    const ModelData* model = GetModelDataByIcon(headIcon);
    // An icon without a model gives null here, not an empty object.
    return model ? ModelInfo::NewModelInfo(model->id) : nullptr;
}

}  // namespace game
