// The currency bars of the open screens, by slot.
#pragma once

class EventDelegate;

void addTitleBar(int slot, EventDelegate* bar);
void removeTitleBar(int slot);
/// Null when the slot has none or its bar is gone.
EventDelegate* getTitleBar(int slot);
/// Redraws the currencies of all bars.
void updateTitleBar();
