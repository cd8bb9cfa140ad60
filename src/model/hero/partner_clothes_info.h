// A look that a hero can wear: a skin, or the one it came with.
#pragma once
#include <string>

#include "model/fwd.h"

namespace game {

struct ModelData;
struct PartnerClothesData;
struct PartnerData;

class PartnerClothesInfo {
public:
    // A skin; with 0 and a hero, that hero's usual look, which is never locked. None: there is no such thing.
    static ClothesPtr NewPartnerClothesInfo(int configID, int partner, bool lock);

    int ConfigID() const, Partner() const, ModelID() const, PropertyID() const, Cost() const;  // 0: the usual look
    std::string Name() const, Icon() const;
    const ModelData* Model() const { return mModelData; }
    bool IsLock() const { return clothlock; }  // not owned

private:
    bool clothlock = false;
    const ModelData* mModelData = nullptr;
    const PartnerData* mPartnerData = nullptr;         // for the usual look
    const PartnerClothesData* mClothesData = nullptr;  // for a skin
};

}  // namespace game
