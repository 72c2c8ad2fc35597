#pragma once

#include "gui/bubbles/widgets_bubble.h"

// The list of things to do that opens at the mouse. A row, a click beside it, any key and any window that
// opens or closes put it away, and each time the caller is told.
class ContextMenuBubbleGUI : public WidgetsBubbleGUI {
public:
    // Each gives the menu, or none when there is nothing to show. It always opens where the mouse is.
    static Ref<ContextMenuBubbleGUI> Show(const std::vector<std::string>& options,
                                          const std::vector<Callback<>>& opt_delegates,
                                          Callback<> on_hide = nullptr);
    static Ref<ContextMenuBubbleGUI> Show(const Shared<BubbleWidgetDataOptions>& options_data,
                                          Callback<> on_hide = nullptr);
    static Ref<ContextMenuBubbleGUI> Show(const BubbleWidgetDataContainer& data,
                                          Callback<> on_hide = nullptr);
    // Whether there is a menu, and it is open.
    static bool IsOpen();

    bool is_shown() const { return _is_shown; }
    void OnHide();
    // A press beside the rows. One of the right button goes on to what lies there.
    void OnBackClicked();

    void Update() override;

private:
    void Open(const BubbleWidgetDataContainer& data, Callback<> on_hide);

    Callback<> _on_hide;
    bool _is_shown = false;

    FIELDS(ContextMenuBubbleGUI)
};
