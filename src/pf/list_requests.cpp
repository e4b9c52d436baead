#include "pf/list_requests.h"

#include "foundation/logger.h"

void SendListJob(adaptBase& client, const ListRequests& requests, const Job_t& job)
{
    const Mstr items = job.getItemlist();
    const Str names = items;
    switch (job.kind) {
    case Job_t::GetVal:
    case Job_t::GetValRefresh:
        DbgLog() << "Job_t::GetVal   : name = '" << names << "'" << endl;
        client.Call(requests.queryvalue, &items, &job.name, job.record);
        break;
    case Job_t::GetState:
        DbgLog() << "Job_t::GetState : name = '" << names << "'" << endl;
        client.Call(requests.querystate, &items, job.record);
        break;
    case Job_t::Select:
        DbgLog() << requests.one << ": name = '" << names << "'" << endl;
        client.Call(requests.select, &names);
        break;
    case Job_t::SelAll:
        DbgLog() << requests.all << endl;
        client.Call(requests.selectall, 1);
        break;
    case Job_t::DeselAll:
        DbgLog() << requests.none << endl;
        client.Call(requests.selectall, 0);
        break;
    case Job_t::Cursor:
    case Job_t::UpdateVal:
        break;
    }
}
