// Jobs, job classes and terrains.
#pragma once
#include "data/rows/RowTables.h"

/// JobClass::jobType: what its units fight with.
struct JobTypes {
    enum : int { Fighter = 921, Shooter, Strategist, AllRounder };
};

/// In dic_jobWalk: the cost of ground that a job can't enter.
inline constexpr int kImpassable = 255;

struct JobClass {
    int16_t classId = 0;
    int16_t jobCount = 0;  // consecutive jobs from `firstJob`
    int16_t firstJob = 0;
    std::string name;
    int16_t atkMusic = 0;
    int16_t jobType = 0;
    static Columns<JobClass> columns();
};

struct JobAttr {
    int16_t jobId = 0;
    int16_t atkId = 0;    // row of dic_atk_se
    int16_t imageId = 0;  // "imgid" as stored
    std::vector<int16_t> seids;
    int16_t move = 0;
    int16_t music = 0;
    int16_t spe = 0;
    std::string name;
    std::string info;
    int16_t changejobImgid = 0;
    std::string effect;
    int16_t isRobot = 0;
    int cityWar = 0;

    int firstSeid() const { return seids.empty() ? 0 : seids.front(); }
    static Columns<JobAttr> columns();
};

/// How strongly one job class hits another, in percent. Classes count from 1; 999 attacks as any class.
struct JobPk {
    int16_t attackerClass = 0;
    int16_t defenderClass = 0;
    int16_t percent = 0;
    static Columns<JobPk> columns();
};

/// A terrain.
struct LandAttr {
    int16_t mapId = 0;
    std::string name;
    IntMap atkUp;  // 900 + position → number
    int16_t music = 0;
    int16_t type = 0;
    std::vector<int16_t> seids;
    static Columns<LandAttr> columns();
};

struct NetJobInfo {
    int id = 0;
    std::vector<int16_t> skills;
    std::string jobInfo;
    void setPosition(int inFile) { id = inFile; }
    static Columns<NetJobInfo> columns();
};
