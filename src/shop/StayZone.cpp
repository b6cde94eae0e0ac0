#include "shop/StayZone.h"

static const Registered<StayZone> registeredStayZone;
