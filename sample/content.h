// The packages that are made of the tables and texts in this folder.
#pragma once

namespace sample {

// Lets the client find them as the content that came with it.
void useContent();

class LocalServer;
void useServer(const LocalServer& server);  // and its web services there

}  // namespace sample
