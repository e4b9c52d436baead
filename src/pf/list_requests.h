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

    // How the debug log calls the selections.
    const char *one, *all, *none;
};

inline constexpr ListRequests kListBrowserRequests{
    ilistbrowser_queryvalue, ilistbrowser_querystate, ilistbrowser_select, ilistbrowser_selectall,
    "Job_t::Trigger  ",      "Job_t::SelAll   : ",    "Job_t::DeselAll : "};
inline constexpr ListRequests kSheetRequests{isheet_queryvalue, isheet_querystate, isheet_select,
                                             isheet_selectall,  "Job_t::Select  ", "Job_t::SelAll",
                                             "Job_t::DeselAll"};

// Sends a job of one of the kinds up to DeselAll.
void SendListJob(adaptBase& client, const ListRequests& requests, const Job_t& job);
