/*
 * Names the GUI's classes one after another to the TYPE macro, from the parts of the HUD through
 * gamepad navigation, tables and bubbles to menus and dialogs. Here TYPE gets the class alone;
 * where CornerTalkGUI, FlyingObject and others are implemented, it gets the base class as well, so
 * such a class is named in two places. The function at the end is apart from the list: it reduces
 * an entry of a bubble to a small shape that tells what kind of entry it is, but not what it says.
 */
#include "engine/render/sprite_renderer.h"
#include "gui/base_gui.h"
#include "gui/bubbles/base_bubble.h"
#include "gui/bubbles/bubble_widget_data.h"
#include "gui/bubbles/bubble_widget_id.h"
#include "gui/bubbles/context_menu_bubble.h"
#include "gui/bubbles/effect_bubbles_manager.h"
#include "gui/bubbles/interaction_bubble.h"
#include "gui/bubbles/multi_answer.h"
#include "gui/bubbles/speech_bubble.h"
#include "gui/bubbles/speech_bubble_type.h"
#include "gui/bubbles/tooltip.h"
#include "gui/bubbles/widgets_bubble.h"
#include "gui/button_tips.h"
#include "gui/dialog_gui.h"
#include "gui/gamepad_navigation.h"
#include "gui/gui_elements.h"
#include "gui/hud/corner_talk_gui.h"
#include "gui/hud/drop_collect_gui.h"
#include "gui/hud/flying_object.h"
#include "gui/hud/hud.h"
#include "gui/hud/overhead_gui.h"
#include "gui/hud/relation_gui.h"
#include "gui/hud/toolbar_gui.h"
#include "gui/hud/tutorial_gui.h"
#include "gui/item_cell.h"
#include "gui/label_helpers.h"
#include "gui/localized_label.h"
#include "gui/menus.h"
#include "gui/pixel_perfect.h"
#include "gui/smart_slider.h"
#include "gui/tables.h"
#include "gui/template_copies.h"
#include "gui/text_windows.h"
#include "gui/ui_text_styles.h"
#include "gui/universal_object_info.h"
#include "gui/universal_object_info_gui.h"
#include "gui/widget_tweens.h"
#include "gui/widgets.h"
#include "gui/widgets_fwd.h"
#include "gui/window_parts.h"

TYPE(OverheadGUI);
TYPE(EnemiesHPBarsManager);
TYPE(HUDTaskItemGUI);
TYPE(HUDTasksGUI);
TYPE(RelationGUI);
TYPE(FlyingObject);
TYPE(HUDSinIcon);
TYPE(HUDTechPointsBar);
TYPE(HUDTechTrashCan);
TYPE(HUDRelationBubble);
TYPE(HUD);
TYPE(DropCollectItem);
TYPE(DropCollectGUI);
TYPE(ToolbarSetGUI);
TYPE(ToolbarGUI);
TYPE(ToolbarItemCellGUI);
TYPE(ToolbeltItemGUI);
TYPE(CornerTalkGUI);
TYPE(TutorialGUI);
TYPE(TutorialArrowGUI);
TYPE(NewBodyArrivedGUI);
TYPE(BaseItemCellElements);
TYPE(ItemCellColors);
TYPE(BaseItemCellGUI);
TYPE(BaseInventoryWidget);
TYPE(UITextStyles);
TYPE(BaseGUI);
TYPE(BaseGameGUI);
TYPE(GamepadNavigationSettings);
TYPE(GamepadNavigationController);
TYPE(GamepadNavigationItem);
TYPE(GamepadSelectableButton);
TYPE(WidgetAnimCurves);
TYPE(StartWidgetPos);
TYPE(AnimatedGUIPanel);
TYPE(TweenToAMovingTarget);
TYPE(PlatformDependentElement);
TYPE(AlwaysActiveOrInactive);
TYPE(GUIElementsVisibilityFixer);
TYPE(SeparatorGUI);
TYPE(DiskIndicatorGUI);
TYPE(UIChangingSprite);
TYPE(SimpleUITable);
TYPE(UITableOrGrid);
TYPE(PerfectTableItem);
TYPE(PanelAutoScroll);
TYPE(ScrollWithKeyboard);
TYPE(ButtonTipsStr);
TYPE(PixelPerfect);
TYPE(PixelPerfectGUI);
TYPE(PixelPerfectIntro);
TYPE(PolygonColliderAutoSize);
TYPE(ContextMenuBubbleGUI);
TYPE(BubbleWidgetBase);
TYPE(WidgetsBubbleGUI);
TYPE(EffectBubblesManager);
TYPE(EffectBubbleGUI);
TYPE(TooltipBubbleGUI);
TYPE(Tooltip);
TYPE(TooltipBlocker);
TYPE(TooltipsManager);
TYPE(MultiAnswerGUI);
// A nested class can be named only where the class around it is already defined, so a forward
// declaration of MultiAnswerOptionGUI would not do here; its full header has to be included.
TYPE(MultiAnswerOptionGUI::Thing);
TYPE(MultiAnswerOptionGUI);
TYPE(SpeechBubbleGUI);
TYPE(InteractionBubbleGUI);
TYPE(BubbleCornerPoint);
TYPE(SpeechBubbleCornerPoint);
TYPE(BubbleRealtimeUpdater);
TYPE(BaseBubbleGUI);
TYPE(SmartSlider);
TYPE(SimpleOptionsSwitcher);
TYPE(LabelSizeCalculator);
TYPE(SpriteText);
TYPE(BaseTextWindowGUI);
TYPE(TextWindowGUI);
TYPE(CinematicTextGUI);
TYPE(BaseMenuGUI);
TYPE(MenuItemGUI);
TYPE(GameTabItemGUI);
TYPE(DialogGUI);
TYPE(DialogButtonsGUI);
TYPE(DialogButtonGUI);
TYPE(UniversalObjectInfoGUI);
// Two entries of the same class and id that both have content yield the same three parts, even if
// their content differs. An entry that was empty and gets content yields another shape, because
// IsEmpty() is one of the parts.
WidgetsBubbleGUI::Shape WidgetsBubbleGUI::ShapeOf(const BubbleWidgetData& entry) {
    return {typeid(entry), entry.widget_id, entry.IsEmpty()};
}
