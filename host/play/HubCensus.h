// The census of a player who is back in the city, which sees what a logout would sweep away.
#pragma once

namespace host {

class Session;

/// Counts when the hub shows with nothing over it, and tells whether it did. Throws for lasting growth.
bool countInHub(Session& session);

}  // namespace host
