/*
 * Lists the saved games below a row for a new one, and starts or deletes the chosen game. Open
 * asks the platform for the slots, and OnSlotsLoaded has RedrawSlots build a row for each from a
 * template and then focuses the newest. Rows hand their slot back to the menu, where null stands
 * for the new game. With a gamepad the menu remembers the focused slot, as the keys for select and
 * delete arrive at the menu and not at the row.
 */
#include "screens/menus/save_slots_menu_gui.h"

#include "engine/animation/tween.h"
#include "environment/sound/sounds.h"
#include "foundation/extention_tools.h"
#include "foundation/text/kwl.h"
#include "foundation/text/local_numbers.h"
#include "game/game_session.h"
#include "game/saves/save_slot_data.h"
#include "gui/button_tips.h"
#include "gui/dialog_gui.h"
#include "gui/fitted_frame.h"
#include "gui/gamepad_navigation.h"
#include "gui/gui_elements.h"
#include "gui/loading_gui.h"
#include "gui/tables.h"
#include "gui/widgets.h"
#include "input/game_key_tip.h"
#include "platform/platform_specific.h"
#include "screens/menus/main_menu_gui.h"

using engine::Among;
using namespace ExtentionTools;

TYPE(SaveSlotGUI, engine::Component);
METHODS(SaveSlotGUI, OnMouseOvered, OnMouseOut, OnSlotSelect, OnDeletePressed);
TYPE(SaveSlotsMenuGUI, BaseMenuGUI);

namespace {

std::string DaysPlayedText(const SaveSlotData& slot) {
    std::string text = KwL::L("save_slot_descr", engine::FormatText("{0:0.0}", {slot.days_played()}));
    // The colour opened in front ends after the colon: "Days: 3.5" becomes
    // "[c][F0A33E]Days:[-][/c] 3.5", so the label is coloured and the number is not.
    engine::ReplaceAll(text, ":", ":[-][/c]");
    return "[c][F0A33E]" + text;
}

// Saves say "14:05, 27 Dec 2026".
std::string TimeOfSavingText(const SaveSlotData& slot) {
    // The example splits into "14:05,", "27", "Dec" and "2026"; the month is then looked up as
    // "month_Dec". A text with another number of parts is shown as it was saved.
    const std::vector<std::string> parts = engine::Split(slot.real_time, ' ');
    if (parts.size() != 4) return slot.real_time;
    return parts[0] + ' ' + KwL::L("date", parts[1], KwL::L("month_" + parts[2]), parts[3]);
}

}  // namespace

void SaveSlotGUI::InitPrefab(SaveSlotsMenuGUI& menu) {
    object().SetActive(false);
    // Has to happen before rows are made from this template: Show and the handlers use _menu and
    // _gamepad_item without setting them.
    _menu = &menu;
    _gamepad_item = object().GetComponent<GamepadNavigationItem>();
}

void SaveSlotGUI::Show(const Shared<SaveSlotData>& save) {
    _data = save;
    slot_name->SetText(save ? "" : KwL::L("new game"));
    // The row of the new game gets empty texts, so that nothing from the template shows through.
    txt_realtime->SetText(save ? TimeOfSavingText(*save) : "");
    txt_stats->SetText(save ? LocalNumbers(save->stats) : "");
    txt_descr->SetText(save ? DaysPlayedText(*save) : "");
    _gamepad_item->SetCallbacks({this, &SaveSlotGUI::OnOver}, {this, &SaveSlotGUI::OnOut},
                                {this, &SaveSlotGUI::OnSlotSelect});
    FollowInputMethod();
}

void SaveSlotGUI::FollowInputMethod() {
    SetActive(delete_button, _data && !BaseGUI::for_gamepad());
    // A frame left over from the gamepad would otherwise stay lit after a change to the mouse.
    OnOut();
}

void SaveSlotGUI::OnMouseOvered() {
    // The gamepad calls OnOver directly through its callbacks, so this check holds back the
    // pointer alone.
    if (!BaseGUI::for_gamepad()) OnOver();
}

void SaveSlotGUI::OnMouseOut() {
    if (!BaseGUI::for_gamepad()) OnOut();
}

void SaveSlotGUI::OnOver() {
    // The menu is told on every hover, but takes note of the slot only while the gamepad is used.
    _menu->OnSlotGamepadOvered(_data);
    Activate(gamepad_frame);
    Sounds::OnGUIHover();
}

void SaveSlotGUI::OnOut() { Deactivate(gamepad_frame); }

void SaveSlotGUI::OnSlotSelect() {
    LogInfo("On select ", slot_name->text());
    _menu->OnSelectSlotPressed(_data);
}

void SaveSlotGUI::OnDeletePressed() {
    OnOut();
    _menu->OnDeleteSlotPressed(_data);
}

void SaveSlotsMenuGUI::Init() {
    _save_slot_prefab = object().GetComponentInChildren<SaveSlotGUI>(Among::All);
    _save_slot_prefab->InitPrefab(*this);
    _scroll_view = object().GetComponentInChildren<engine::ScrollView>(Among::All);
    _slots_table = object().GetComponentInChildren<SimpleUITable>(Among::All);
    BaseMenuGUI::Init();
}

void SaveSlotsMenuGUI::Open() {
    // The saves must be claimed before anything is shown. If that fails, the player gets a message
    // and the main menu stays as it was.
    if (!PlatformSpecific::ClaimSaves()) return GUIElements::me->dialog->OpenOK("SavesInUsePrompt");
    // A slot remembered from an earlier visit could otherwise be loaded or deleted by a key before
    // a row has the focus.
    _gamepad_focused_slot = nullptr;
    BaseMenuGUI::Open();
    GUIElements::me->main_menu->Hide(false);
    PrintTips({});  // until a slot has the focus
    PlatformSpecific::ReadSaveSlots({this, &SaveSlotsMenuGUI::OnSlotsLoaded});
}

void SaveSlotsMenuGUI::Hide(bool play_sound) {
    // Rows don't outlive the page; the next Open builds them anew from the slots it reads.
    Clear();
    BaseMenuGUI::Hide(play_sound);
}

void SaveSlotsMenuGUI::HideWithMainMenu() {
    Hide(false);
    GUIElements::me->main_menu->Hide(false);
}

void SaveSlotsMenuGUI::OnClosePressed() {
    BaseMenuGUI::OnClosePressed();
    GUIElements::me->main_menu->Open(false);
}

bool SaveSlotsMenuGUI::OnPressedSelect() {
    if (!for_gamepad()) return false;
    // With the row of the new game in focus this passes null, which starts a new game. The delete
    // key passes null too, and there it is ignored.
    OnSelectSlotPressed(_gamepad_focused_slot);
    return true;
}

bool SaveSlotsMenuGUI::OnPressedOption2() {
    if (!for_gamepad()) return false;
    OnDeleteSlotPressed(_gamepad_focused_slot);
    return true;
}

bool SaveSlotsMenuGUI::OnPressedBack() {
    if (!for_gamepad()) return false;
    OnClosePressed();
    GUIElements::me->main_menu->Open(true);
    return true;
}

void SaveSlotsMenuGUI::OnSlotsLoaded(const Slots& slots) {
    LogInfo("loaded slots count: ", slots.size());
    // No focus on the first row here, because the newest save is to get it below.
    RedrawSlots(slots, false);
    const auto newest = std::ranges::max_element(_slot_datas, {}, &SaveSlotData::saved_at);
    // Row 0 is the new game, so a save at index 2 stands in row 3. Without saves the focus falls
    // on row 0.
    const auto row = newest == _slot_datas.end() ? 0 : newest - _slot_datas.begin() + 1;
    FocusOn(_slots[row]->object().GetComponent<GamepadNavigationItem>());
}

void SaveSlotsMenuGUI::Clear() {
    _slots.Clear();
    // Any movement is stopped before the position is reset, or it would carry the list away from
    // the top again.
    engine::Tween::StopAll(_scroll_view->object());
    _scroll_view->Stop();
    _scroll_view->ResetPosition();
}

// The list is taken by value because a caller passes _slot_datas itself, which is replaced below.
void SaveSlotsMenuGUI::RedrawSlots(Slots slot_datas, bool focus_on_first) {
    Clear();
    // The condition also deletes the file's slot; erase_if asks it once for each element, so no
    // slot is deleted twice.
    std::erase_if(slot_datas, [](const Shared<SaveSlotData>& slot) {
        if (slot->only_created) PlatformSpecific::DeleteSlot(*slot);
        return slot->only_created;
    });
    _slot_datas = std::move(slot_datas);
    // Must be added first: OnSlotsLoaded counts on every save standing one row below its index.
    _slots.Add(_save_slot_prefab, nullptr, "new game").Show(nullptr);
    for (const auto& slot : _slot_datas) {
        _slots.Add(_save_slot_prefab, nullptr, "slot " + slot->filename_no_extension).Show(slot);
    }
    // The rows are placed before the frame is fitted to them, and the gamepad's items are gathered
    // last, from the finished list.
    _slots_table->Reposition();
    FittedFrame::Fit(object());
    _scroll_view->ResetPosition();
    if (for_gamepad() && is_shown()) gamepad_controller()->ReinitItems(focus_on_first);
}

void SaveSlotsMenuGUI::OnInputSourceChanged() {
    // The rows stay where they are: the click that has woken the mouse is meant for the one below it.
    for (const Ref<SaveSlotGUI>& row : rows()) row->FollowInputMethod();
    BaseMenuGUI::OnInputSourceChanged();
}

void SaveSlotsMenuGUI::OnSlotGamepadOvered(const Shared<SaveSlotData>& slot_data) {
    if (!for_gamepad()) return;
    _gamepad_focused_slot = slot_data;
    std::vector tips{GameKeyTip::Select(), GameKeyTip::Close()};
    // Deleting goes between the other two, giving select, delete, close. The new game has nothing
    // to delete.
    if (slot_data) tips.insert(tips.begin() + 1, GameKeyTip::Option2("delete"));
    button_tips()->Print(tips);
}

// Taken by value: Hide clears the rows, and with them the reference that the pressed row held.
// This copy and the one in the callback keep the slot for loading.
void SaveSlotsMenuGUI::OnSelectSlotPressed(Shared<SaveSlotData> slot) {
    LogInfo("OnSelectSlotPressed, null = ", !slot);
    Hide();
    LoadingGUI::Show({this, [slot](SaveSlotsMenuGUI& self) {
                          LoadingGUI::ShowBlackBackground(true);
                          // A saved game leaves here; what follows is for a new one.
                          if (slot) return GameSession::OnLoadSlot(slot, GameSession::StartPlayingGame);
                          self.HideWithMainMenu();
                          GameSession::OnNewGame(GameSession::StartPlayingGame);
                      }});
    LoadingGUI::LinkAsyncProcess(nullptr);
    LoadingGUI::ShowProgressBar();
}

void SaveSlotsMenuGUI::OnDeleteSlotPressed(Shared<SaveSlotData> slot) {
    if (!slot) return;
    // Runs once the platform has deleted the slot, so a row doesn't vanish before its save. The
    // list is then redrawn from memory, without reading the slots again.
    const Callback<> on_deleted(this, [slot](SaveSlotsMenuGUI& self) {
        std::erase(self._slot_datas, slot);
        self.RedrawSlots(self._slot_datas, true);
    });
    // Nothing is deleted until the player says yes.
    GUIElements::me->dialog->OpenYesNo("delete_slot",
                                       [slot, on_deleted] { OnDeleteSlot(*slot, on_deleted); });
}

void SaveSlotsMenuGUI::OnDeleteSlot(const SaveSlotData& slot, Callback<> on_deleted) {
    PlatformSpecific::DeleteSlot(slot, std::move(on_deleted));
}

void SaveSlotsMenuGUI::LateUpdate() {
    BaseMenuGUI::LateUpdate();
    _scroll_view->StopTweenAtEdge();
}
