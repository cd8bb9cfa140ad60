// Whatever has a character model: how it looks, how far it reaches, its career and races.
#pragma once
#include <string>
#include <vector>

#include "model/fwd.h"

namespace game {

struct ModelData;

class ModelInfo {
public:
    static ModelPtr NewModelInfo(int modelId);
    virtual ~ModelInfo() = default;
    void InitModelInfo(int modelId);  // without such a row everything below reads as empty

    virtual std::string Name() const;
    virtual float Scale() const { return 1; }
    virtual int attackType() const;
    virtual int AttackRange() const { return InitAttackRange(); }  // in cells
    virtual int MoveRange() const { return InitMoveRange(); }

    const ModelData& Model() const { return *mModelData; }
    int ModelID() const, InitAttackRange() const, InitMoveRange() const, Career() const;
    std::string Icon() const, actorPath() const, uiPreview() const, dialogPreview() const, attackSound() const,
        dieSound() const;

    std::vector<int> GetCareerRaces(bool show) const;  // to be shown: without the career of those who have none
    bool IsCareerRaces(int careerRace) const;
    bool IsMainCareers() const;

protected:
    ModelInfo();

private:
    const ModelData* mModelData;
};

namespace GameUtils {
ModelPtr GetModelByIcon(int headIcon);  // what a player's head icon stands for, or none
}  // namespace GameUtils

}  // namespace game
