/*
 * Turns a job's music number into sounds: no job or 0 is silent, 4 plays 45 together with 23, and
 * an unlisted number gets 23.
 */
#include "battle/screen/Footsteps.h"

#include "app/Sound.h"
#include "data/rows/JobRows.h"

void playStepsOfJob(const JobAttr* job) {
    switch (job ? job->music : 0) {
        case 0:
            return;
        case 2:
            return playSound(24);
        case 3:
            return playSound(25);
        case 4:
            playSound(45);
            [[fallthrough]];
        default:
            return playSound(23);
    }
}
