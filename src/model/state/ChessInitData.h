// What start-up loads.
#pragma once

/// Loads configuration, texts and tables and sets up the first game state. Called once, when every patch is
/// installed. A missing or broken file leaves its table empty.
bool ChessInitData();
