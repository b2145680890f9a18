/*
 * Builds the grids that say, for each job, how it stands to equipment types and terrains. The
 * sizes come from tables loaded before: equipTypeIndex, dic_job, dic_job_class and map_terrain.
 */
#include <algorithm>

#include "data/loaders/TableReader.h"

void ChessData::getDicJobItem() {
    const Json::Value rows = readTable("dic_jobItem");
    if (!rows.isArray()) return;
    int last = 0;
    for (const auto& [index, type] : equipTypeIndex) last = std::max(last, type);
    // The type id itself is the column, so the width follows the largest id: types 1, 2 and 5 need
    // 6 columns.
    dic_jobItem.resize(static_cast<int>(rows.size()), last + 1);
    int job = 0;
    for (const Json::Value& cells : rows) {
        for (const auto& [index, type] : equipTypeIndex)
            dic_jobItem.set(job, type, Cell(cells, std::to_string(type)).number());
        // Column 0 is set to 1 for every job, then the count moves on.
        dic_jobItem.set(job++, 0, 1);
    }
}

void ChessData::getTerrainGrid(ByteGrid& grid, const char* name) {
    const Json::Value rows = readTable(name);
    if (!rows.isArray()) return;
    grid.resize(dic_job.size(), map_terrain.size());
    // The last job class only closes the table.
    for (int i = 0; i + 1 < dic_job_class.size(); ++i) {
        const JobClass& jobs = *dic_job_class.row(i);
        const Json::Value& cells = rows[static_cast<Json::ArrayIndex>(i)];
        for (int terrain = 0; terrain < grid.columns(); ++terrain) {
            const int value = Cell(cells, std::to_string(terrain + 1)).number();
            // A row describes a whole class and is copied to its jobs: firstJob 6 with jobCount 3
            // fills 6, 7 and 8.
            for (int job = 0; job < jobs.jobCount; ++job) grid.set(jobs.firstJob + job, terrain, value);
        }
    }
}
