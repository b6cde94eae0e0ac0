/*
 * Hands whatever touches it on to its parent's GoldBeacon.
 */
#include "beacons/GoldRim.h"

#include "beacons/GoldBeacon.h"

static const Registered<GoldRim> registeredGoldRim;

void GoldRim::OnTouchEnter(Collider& other) { Object().Parent()->Need<GoldBeacon>().OnTouchEnter(other); }
