#pragma once

struct JobAttr;

/// Boots, hooves or wheels on firm ground; some jobs make no sound.
void playStepsOfJob(const JobAttr* job);
