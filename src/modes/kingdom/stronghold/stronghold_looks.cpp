#include "modes/kingdom/stronghold/stronghold_looks.h"

#include "engine/base/log.h"
#include "modes/kingdom/stronghold/stronghold_manager.h"
#include "ui/mode_widgets.h"

namespace game {

const SideLook* LookOfColour(int colour) {
    using engine::rgb;
    static constexpr SideLook looks[] = {
        {rgb(0x0c97d8), rgb(0x00b8f4), "wg-wjtxk3", "jdz-jdt01", "wgz-dwbj1", "jdz-bq01", "jdz-bq011"},
        {rgb(0xc29703), rgb(0xe5b50e), "wg-wjtxk5", "jdz-jdt03", "wgz-dwbj3", "jdz-bq02", "jdz-bq022"},
        {rgb(0xe62d2d), rgb(0xf63e3e), "wg-wjtxk4", "jdz-jdt02", "wgz-dwbj2", "jdz-bq03", "jdz-bq033"}};
    return colour >= StrongholdField::own && colour <= StrongholdField::red ? &looks[colour - 1] : nullptr;
}

void ShowHolder(engine::ui::Sprite& icon, engine::ui::Sprite& frame, int side) {
    const StrongholdField& field = StrongholdWar().field;
    const NFMsg::StrongholdKingdom* kingdom = field.GetKingdom(side);
    kingdom ? ShowHead(&icon, nullptr, kingdom->icon) : icon.setSprite("");
    if (const SideLook* look = LookOfColour(field.GetKindomColor(side))) frame.setSprite(look->frame);
}

void ShowNumberPlate(engine::ui::Sprite& plate, engine::ui::Label& number, int tower, int side) {
    plate.setSprite(engine::join("jdz-jdjm0", StrongholdWar().field.GetKindomColor(side)));
    number.setText(StrongholdTowerInfo::IndexOf(tower));
}

}  // namespace game
