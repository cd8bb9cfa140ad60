// The windows about heroes.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

void OpenPartnerBook();
void OpenSelectRace(std::function<void()> changed);  // the race filter of hero lists
void OpenPartner(const PartnerPtr& hero);            // on its first page
void OpenPartnerComments(const PartnerPtr& hero);
void OpenPartnerRecommend(const PartnerPtr& hero);
void OpenPartnerStory(const PartnerPtr& hero);
void OpenPartnerDivert();        // the transfer of growth
void OpenPartnerShop(int page);  // of contracts; 1: the tavern's
void OpenCardShop(int partner);  // at the cards of this kind of hero; 0: at none

}  // namespace game::Door
