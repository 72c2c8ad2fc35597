#pragma once

#include "engine/scene/component.h"
#include "foundation/text/engine_words.h"

// The parts that windows are made of, by name only, for the headers of windows.
namespace engine {
class Button;
class EventTrigger;
class Grid;
class GuiCollider;
class GuiRect;
class InputField;
class Label;
class Panel;
class ProgressBar;
class ScrollView;
class Slider;
class Sprite;
class SpriteWidget;
class Table;
class Widget;
}  // namespace engine

class BaseItemCellGUI;
class ButtonTipsStr;
class DialogButtonsGUI;
class GamepadNavigationController;
class GamepadNavigationItem;
class GamepadSelectableButton;
class SimpleUITable;
class SmartSlider;
class Tooltip;
class UITableOrGrid;
class UniversalObjectInfoGUI;
