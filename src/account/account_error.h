// Why a web account operation didn't work, and how the player hears of it.
#pragma once

namespace game {

enum class AccountError {
    NoError = -1,
    Unkown = 0,
    PhoneNo_Error = 1,
    Phone_Used = 2,
    CheckCode_Error = 3,
    Psw_NotMatch = 4,  // the two passwords differ
    Psw_Short = 5,
    Psw_Illegal_Error = 6,
    Account_Name_Error = 7,
    Account_Length_Error = 8,
    Account_Name_Used = 9,
    Wait_PhoneNo_Check = 10,
    Bind_Account_Used = 11,
    Server_NotMatch = 12,  // wrong name or password
    Server_List_Error = 13,
    Connect_Error = 14,
    ReadId_Error = 15,  // of the real-name check
    Input_Error = 16,
    PhoneNoBind_Error = 17,
    Output_Error = 18,
    ReadId_Error_Mismatch = 19,
    ReadId_Error_Retry = 20,
};

namespace AccountErrorHandle {
void ShowError(AccountError error);
}

}  // namespace game
