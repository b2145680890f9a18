// Enemies that the tables send in at the start of a round.
#pragma once

/// Each row of the war watches a unit, and brings soldiers to it by the round or when it is hurt.
void brushSoldiers();
/// The general who may join the elite army.
void brushElite();
