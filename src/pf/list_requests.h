#pragma once

#include "pf/adapt.h"
#include "pf/job_queue.h"

// What a list browser and a sheet are both asked for.
struct ListRequests
{
    int (*queryvalue)(const cltpspec*, void*, const mstr* items, const str* table, mrcrd* rows);
    int (*querystate)(const cltpspec*, void*, const mstr* items, mrcrd* rows);
    int (*select)(const cltpspec*, void*, const str* items);
    int (*selectall)(const cltpspec*, void*, int on);
};

inline constexpr ListRequests kListBrowserRequests{ilistbrowser_queryvalue, ilistbrowser_querystate,
                                                   ilistbrowser_select, ilistbrowser_selectall};
inline constexpr ListRequests kSheetRequests{isheet_queryvalue, isheet_querystate, isheet_select,
                                             isheet_selectall};

// Sends a job of one of the kinds up to DeselAll.
void SendListJob(adaptBase& client, const ListRequests& requests, const Job_t& job);
