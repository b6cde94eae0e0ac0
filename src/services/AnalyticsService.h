#pragma once

// Would tell the makers how people play. There is nobody to tell here.
class AnalyticsService {};
