// How a screen sells something for real money.
#pragma once
class EventDelegate;

/// The charge id names the row of the price; the others tell the server what is bought.
struct Purchase {
    int itemId = 0, chargeId = 0;
    int choiceId = 0, fid = 0, sid = 0;
};

/// Whether the player may buy. One without a real name is asked for it instead, and tries again afterwards.
bool passRealNameGate();

/// Starts the order, if the player passes that gate. The owner hears paymentResult(false) at a failure and
/// paymentResult(true) once the goods are in the game; nothing when the player or the server backs out.
bool beginPurchase(const Purchase& purchase, EventDelegate* owner);

/// Loads activities, benefits and purchase counts anew, after a purchase that came when no screen waited for
/// it.
void reloadPurchases();
void reloadPurchaseCounts();
