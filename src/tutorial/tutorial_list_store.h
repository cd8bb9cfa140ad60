// Keeps the list of current steps the same on the server and on this device. What the server hasn't confirmed is sent
// again, also after a restart.
#pragma once
#include <string>
#include <vector>

namespace game {

class TutorialListStore {
public:
    using Steps = std::vector<int>;
    static constexpr float WAIT_INTERVAL_TIME = 5;  // real seconds

    void InitLocalList(const std::string& ofServer);  // chooses between that list and the device's
    const Steps& GetLocalTutorialList() const { return storeList; }
    void SendTutorialList(Steps steps);
    void AckTutorialList(const std::string& ofServer);
    void Tick();
    void Clear() { bWaitSeverAck = false; }

    static std::string ListToString(const Steps& steps);
    static Steps StringToList(std::string_view text);

private:
    void InternalSend();
    void save() const;

    Steps storeList;
    bool bWaitSeverAck = false;
    double WaitMsgTime = 0;
};

}  // namespace game
