/*
 * Registers the joystick's presenter, whose methods are all in the header.
 */
#include "screens/JoystickUIPresenter.h"

static const Registered<JoystickUIPresenter> registeredJoystickUIPresenter;
