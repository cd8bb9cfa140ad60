#include "modes/seasonal/words/ziji_manager.h"

#include "doors/seasonal.h"
#include "modes/seasonal/event_shop_infos.h"
#include "net/network_manager.h"
#include "player/team_manager.h"

namespace game {
namespace {

const GameDataEntry<ZijiManager> zijiEntry{"ZijiManager"};

bool takeTurnToAsk(Asked& last) {
    if (last.IsFresh(5)) return false;
    last.Now();
    return true;
}

}  // namespace

ZijiManager::~ZijiManager() {
    if (Instance == this) Instance = nullptr;
}

void ZijiManager::Init() {
    using Own = ZijiManager;
    Instance = this;
    messages_.Register(this, &Own::OnServerAck, &Own::OnQueryAck, &Own::OnWordAck, &Own::OnCountAck, &Own::OnSearchAck,
                       &Own::OnGiftAck, &Own::OnLoadShopAck, &Own::OnShopBuyAck);
}

void ZijiManager::Clear() {
    messages_.UnRegisterAll();
    mDicCollectWord.clear();
}

void ZijiManager::OnServerAck(const NFMsg::CollectWordsServerAck& ack) {
    period = {ack.start_time, ack.end_time};
    shop_end_time = ack.shop_end_time;
}

// ---- words

bool ZijiManager::Holds(int index) { return TeamManager::Instance->GetItemCountByConfigID(ziji_config + index) > 0; }

int ZijiManager::CollectsLeft() const {
    return std::max(SpringParamData::Instance.collectWordDayCount - CollectCount, 0);
}

void ZijiManager::QueryZiji() {
    if (takeTurnToAsk(wordsAsked_)) Send(NFMsg::CollectWordsQueryReq{});
}

void ZijiManager::Search(const std::string& name) { Send(NFMsg::CollectWordSearchReq{.name = name}); }

void ZijiManager::CreateZiji(const std::vector<int>& indexes) {
    NFMsg::CollectWordsCreateReq request;
    for (const int index : indexes) request.words.push_back(ziji_config + index);
    Send(request);
}

void ZijiManager::ZijiFill(std::int64_t word, int item) { Send(NFMsg::CollectWordsFillReq{.id = word, .word = item}); }

void ZijiManager::store(const NFMsg::MsgCollectWord& word) {
    const auto known = std::ranges::find(mDicCollectWord, word.id, &NFMsg::MsgCollectWord::id);
    (known == mDicCollectWord.end() ? mDicCollectWord.emplace_back() : *known) = word;
}

void ZijiManager::OnQueryAck(const NFMsg::CollectWordsQueryAck& ack) {
    CollectCount = ack.count;
    mDicCollectWord.clear();
    for (const NFMsg::MsgCollectWord& word : ack.words) store(word);
    actionLoadZiji(nullptr);
}

void ZijiManager::OnWordAck(const NFMsg::CollectWordsAck& ack) {
    if (!ack.word) return;
    store(*ack.word);
    actionLoadZiji(&*ack.word);
}

void ZijiManager::OnCountAck(const NFMsg::CollectWordsCountAck& ack) {
    CollectCount = ack.count;
    actionCountUpdate();
}

// ---- the shop

void ZijiManager::QueryShop() {
    if (takeTurnToAsk(shopAsked_)) Send(NFMsg::QuerySpringShopReq{});
}

void ZijiManager::ShopBuy(int config, int count) { Send(NFMsg::SpringShopBuyReq{.shopPos = config, .count = count}); }

void ZijiManager::OnLoadShopAck(const NFMsg::LoadSpringShopAck& ack) {
    ShopList.Load(ack.shopitems, ZijiShopInfo::NewZijiShopInfo);
    actionLoadShop();
}

void ZijiManager::OnShopBuyAck(const NFMsg::SpringShopBuyAck& ack) {
    ShopList.SetLeft(ack.shoppos, ack.leftcount);
    actionLoadShop();
}

// ---- doors

static ZijiManager* wordEvent() { return ZijiManager::Instance; }

bool Door::IsCollectWordsTime() { return wordEvent() && wordEvent()->period.Runs(); }
bool Door::HasZijiShopEnded() { return !wordEvent() || wordEvent()->IsShopEnd(); }
std::string Door::SpringEventEnd() { return wordEvent() ? DateText(wordEvent()->period.end) : ""; }
int Door::ZijiCollectCount() { return wordEvent() ? wordEvent()->CollectCount : 0; }

engine::Subscription Door::OnSpringGift(std::function<void(const std::vector<NFMsg::MsgRewardItem>&)> then) {
    if (!wordEvent()) return {};
    return wordEvent()->actionUseGift.add(std::move(then));
}

}  // namespace game
