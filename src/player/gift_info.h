// A gift pack and how often it can still be bought.
#pragma once
#include <memory>
#include <string>

namespace game {

struct GiftData;

class GiftInfo {
public:
    // None: there is no such pack. A count of -1: the server hasn't told yet, so as often as it is sold.
    static std::shared_ptr<GiftInfo> NewGiftInfo(int configId, int count);
    GiftInfo(const GiftData& data, int count) : mGiftData(&data), count(count) {}

    const GiftData& Data() const { return *mGiftData; }
    int ConfigID() const;
    std::string Name() const;
    int LeftCount() const { return count; }

private:
    const GiftData* mGiftData;
    int count;
};

}  // namespace game
