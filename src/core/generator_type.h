// What is announced over the event bus, and the values that come with it.
#pragma once

namespace game {

enum class GeneratorType {
    PlayerAttribute = 0,
    EquipUpdate = 1,
    PartnerPropertyUpdate = 2,
    ChooseServer = 3,
    RegisterSuccess = 4,
    LoginSuccess = 5,  // NFMsg::AccountSucAck
    AotoLogin = 6,
    AdSuccess = 13,
    BattleState = 14,         // the new state
    BattleActorUIState = 15,  // BattleActor*
    BattleCloseActorInfo = 16,
    BattleSkillUse = 17,
    BattleSelectActor = 18,  // BattleActor*, or nothing
    CityClickEvent = 19,     // CityUIType
    CaptureScreen = 20,      // bool: true before the picture is taken, false after it
    ReConnectBegin = 21,
    EarlyGoalStart = 22,
    EarlyGoalFinish = 23,
    ReConnectEnd = 24,
    FirstConnectBegin = 25,
    FirstConnectEnd = 26,
    BattleEnd = 27,
    LoadingEnd = 28,
    TapTapNews = 29,
    ConfirmProtocol = 30,      // bool: accepted
    TaolunUIUpdate = 31,       // bool: the window opened
    KingdomEmptyConfirm = 32,  // int point, bool confirmed
    KingdomAotoPath = 33,
    UnreadStatusChanged = 34,
};

}  // namespace game
