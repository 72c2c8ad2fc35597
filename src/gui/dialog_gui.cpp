#include "gui/dialog_gui.h"

TYPE(DialogGUI, engine::Component);

void DialogGUI::OpenOK(const std::string&, Callback<>) { PENDING("the dialog"); }
