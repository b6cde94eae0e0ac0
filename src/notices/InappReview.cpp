/*
 * Reports `prompt_ratings` to AnalyticsManager and does nothing else.
 */
#include "notices/InappReview.h"

#include "reports/AnalyticsManager.h"

void InappReview::Show() { scene.services.Get<AnalyticsManager>().SendVerbose("prompt_ratings"); }
