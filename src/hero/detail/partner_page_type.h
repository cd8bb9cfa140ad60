#pragma once

namespace game {

enum class PartnerPageType { ability = 0, attribute = 1, fates = 2, partnercard = 3, partnerawake = 4 };

}  // namespace game
