/*
 * Builds a hero's look from table rows and answers questions about it. The factory sets one of two
 * rows, the skin's or the hero's own, and the getters choose between them by testing the skin's
 * row. The model row is looked up last and supplies the icon, and the name of the usual look.
 */
#include "model/hero/partner_clothes_info.h"

#include "content/language_manager.h"
#include "engine/base/log.h"
#include "model/rows.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"

namespace game {

ClothesPtr PartnerClothesInfo::NewPartnerClothesInfo(int configID, int partner, bool lock) {
    const auto made = std::make_shared<PartnerClothesInfo>();
    // A skin's row settles everything: the hero argument is then ignored, and Partner() reads the
    // hero from the row.
    if ((made->mClothesData = row<PartnerClothesData>(configID))) {
        made->clothlock = lock;
    } else if (configID == 0 && partner >= 1) {
        made->mPartnerData = row<PartnerData>(partner);
        if (!made->mPartnerData) {
            engine::error("Can not find the PartnerData id = ", partner);
            return {};
        }
    } else {
        engine::error("Can not find PartnerClothesData id = ", configID);
        return {};
    }
    // ModelID() reads the row that was set above, so this must follow the branches.
    made->mModelData = row<ModelData>(made->ModelID());
    return made;
}

int PartnerClothesInfo::ConfigID() const { return mClothesData ? mClothesData->id : 0; }
int PartnerClothesInfo::Partner() const { return mClothesData ? mClothesData->partnerid : mPartnerData->id; }
int PartnerClothesInfo::ModelID() const { return mClothesData ? mClothesData->modelID : mPartnerData->modelID; }
int PartnerClothesInfo::PropertyID() const { return mClothesData ? mClothesData->propertyID : 0; }
int PartnerClothesInfo::Cost() const { return mClothesData ? mClothesData->cost : 0; }
std::string PartnerClothesInfo::Name() const {
    return LanguageManager::GetLanguage(mClothesData ? mClothesData->nameLid : mModelData ? mModelData->nameLid : 0);
}
std::string PartnerClothesInfo::Icon() const { return mModelData ? mModelData->icon : std::string(); }

}  // namespace game
