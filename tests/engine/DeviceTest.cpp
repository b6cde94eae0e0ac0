/*
 * Asks the real machine, so it checks bounds and lengths, and that the id stays the same when
 * asked twice.
 */
#include <gtest/gtest.h>

#include "engine/Device.h"

TEST(Device, KnowsItselfAgain) {
    const Device device = Device::This();
    EXPECT_GT(device.memory, 100);
    EXPECT_GE(device.processors, 1);
    EXPECT_EQ(device.language.size(), 2u);
    EXPECT_EQ(device.id.size(), 32u);
    EXPECT_EQ(device.id, Device::This().id);
}
