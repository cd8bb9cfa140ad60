// What steps wait for: a window or widget on the screen, and one further test.
#pragma once
#include <string>

namespace game::TutoriaConditionHelper {

bool IsConditionReady(int condition);         // false without a row
bool WindowVisible(std::string_view window);  // it has finished opening
bool IsUIVisible(std::string_view window, std::string_view pathBelow);

enum class ExContitionType {
    None = 0,
    FormationSet = 1,
    DialogEnd = 2,
    ChangeNameEnd = 3,
    MercenaryLevel = 4,
    MercenaryPartnerContract = 5,
    NoticeWindow = 6,
    GroupEnd = 7,
    MercenaryPartner = 8,
    MercenaryLineup = 9,
};
bool ExConticion(ExContitionType type, const std::string& text, int number);

}  // namespace game::TutoriaConditionHelper
