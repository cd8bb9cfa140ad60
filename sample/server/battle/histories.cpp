// The histories of modes that keep none yet. A mode that does takes its paths out of this list.
#include "sample/server/web.h"

namespace sample {

namespace {

std::optional<std::string> noRecords(const WebRequest&) { return "0"; }

const WebAnswer emptyHistories[] = {
    {"xq7/xq7_mercenary_history.php", noRecords},
    {"xq7/xq7_mercenary_history_delete.php", noRecords},
};

}  // namespace

}  // namespace sample
