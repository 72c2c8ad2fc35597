#pragma once

#include <string>

#include "crafting/pray_logics.h"
#include "gui/dialog_gui.h"
#include "gui/template_copies.h"

class ResourceBasedCraftGUI;

// Makes the ResourceBasedCraftGUI beside it the sermon window: it weighs the chosen sermon against the
// church, and its button runs the script "pray". Sermon and quality stay readable while that script runs.
class PrayCraftGUI : public engine::Component {
public:
    Ref<engine::ProgressBar> progress_bar;
    Ref<engine::Widget> angels_widget, icon_widget;
    Ref<engine::SceneObject> full_indicator;
    Ref<engine::Label> l_value_in, l_value_out, l_value_max;
    Ref<engine::Label> l_pick_res, l_button, l_total_values;

    Def<CraftDefinition> pray_craft;  // the chosen sermon, or none

    void Init();
    void Open(const Ref<WorldGameObject>& craftery_wgo);
    const Ref<ResourceBasedCraftGUI>& window() const { return _res_craft; }
    // Of the church, when the window opened.
    float GetCurrentZoneQuality() const { return _cur_quality; }

    void OnResourcePickerClosed(const ItemPtr& item);
    void RedrawTextValues(float needs_q, float chance);
    // The script takes what the sermon needs.
    void OnPrayButtonPressed();

    // Lets the player preach. Without a sermon both callbacks come at once.
    void DoPrayForBuff(bool success, Callback<> on_finished_animation, Callback<> on_middle);
    void OnMiddlePrayBuffAnimation();
    void OnFinishedPrayBuffAnimation();

private:
    Ref<ResourceBasedCraftGUI> _res_craft;
    float _cur_quality = 0;
    Callback<> _on_finished_animation;
    Callback<> _on_middle_animation;

    FIELDS(PrayCraftGUI, progress_bar, angels_widget, icon_widget, full_indicator, l_value_in, l_value_out,
           l_value_max, l_pick_res, l_button, l_total_values)
};

// One line of a report.
class PrayReportItemGUI : public engine::Component {
public:
    Ref<engine::Label> txt;
    Ref<engine::Label> value;

    FIELDS(PrayReportItemGUI, txt, value)
};

// The dialog that lists what a sermon has brought, or the crates that were sent to market.
class PrayReportGUI : public DialogGUI {
public:
    Ref<UITableOrGrid> rows_table;

    void Init() override;
    void Open(const PrayLogics::PrayResult& pray_result);
    // Also pays the player, and empties the cashbox.
    void OpenMerchantTraidingResult(const Ref<WorldGameObject>& cashbox_wgo);
    PrayReportItemGUI& DrawResultRow(const std::string& txt, const std::string& value);

private:
    void Begin(const std::string& header);
    void LayOut();

    Ref<PrayReportItemGUI> _row_prefab;
    TemplateCopies<PrayReportItemGUI> _rows;

    FIELDS(PrayReportGUI, rows_table)
};
