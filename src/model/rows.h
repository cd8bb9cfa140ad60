// Shorthand for the sources of the models: rows of the design tables.
#pragma once
#include "content/cells.h"
#include "content/loader_manager.h"

namespace game {

template <class Row> const Row* row(int id) { return LoaderManager::Instance->GetConfigData<Row>(id); }

// A gap in the tables that is passed over: logged once, not at every computation.
void missingRow(const char* table, int id);

// The same for a row that has to be there.
template <class Row> const Row* expectedRow(int id) {
    const Row* found = row<Row>(id);
    if (!found) missingRow(Row::wireType.id, id);
    return found;
}

}  // namespace game
