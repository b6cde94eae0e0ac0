#include "screens/IntroUIPresenter.h"

static const Registered<IntroUIPresenter> registeredIntroUIPresenter;
