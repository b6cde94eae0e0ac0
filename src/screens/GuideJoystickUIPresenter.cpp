/*
 * Registers the presenter that shows and hides the joystick guide.
 */
#include "screens/GuideJoystickUIPresenter.h"

static const Registered<GuideJoystickUIPresenter> registeredGuideJoystickUIPresenter;
