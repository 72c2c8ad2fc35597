#include "network/custom_network_manager.h"

TYPE(CustomNetworkManager, engine::Component);
