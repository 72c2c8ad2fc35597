#include "game/intro.h"

#include "engine/animation/animator.h"
#include "engine/render/camera.h"
#include "gui/widgets.h"
#include "screens/title_screen.h"

TYPE(Intro, engine::Component);
