// A member of the clan, or somebody who applies to it.
#pragma once
#include <json/json.h>

#include <string>

#include "ui/kit/Figure.h"

enum class ClansmanList { Members, Applicants };

struct ClansmanElem {
    void LoadJson(const Json::Value& entry);

    std::string EsUid, EsName;
    std::string EsLastLogin;  // worded by the server
    int EiJob = 0;
    int EiAllCp = 0;
    int eVipLv = 0;
    int EiTodayActive = 0, EiAllActive = 0;
    Outfit outfit;
};
