#include "pf/job_queue.h"

#include <algorithm>

namespace {

bool IsSame(const Job_t& one, const Job_t& other)
{
    const auto isSameName = [](const Strpair& a, const Strpair& b) {
        return str_equal(&a.first, &b.first) != 0;
    };
    return one.kind == other.kind && one.record == other.record && one.extra == other.extra &&
           str_equal(&one.name, &other.name) && std::ranges::equal(one.items, other.items, isSameName);
}

} // namespace

ItemInslist::ItemInslist(const mstr& names)
{
    for (int i = 0; i < names.count; ++i)
        addItem(names.elm[i]);
}

Mstr Job_t::getItemlist() const
{
    Mstr names;
    for (const Strpair& item : items)
        mstr_add_elm(&names, &item.first);
    return names;
}

bool JobQueue::Add(std::unique_ptr<Job_t> job)
{
    if (!m_connection.IsActivated() || m_connection.IsIdle())
        return false;
    if (job->kind == Job_t::GetState || job->kind == Job_t::GetValRefresh) {
        // New items get their widgets with their first values: what is asked before comes too early for them.
        for (auto other = m_jobs.rbegin(); other != m_jobs.rend() && (*other)->kind != Job_t::GetVal; ++other)
            if (!(*other)->sent && IsSame(**other, *job))
                return false;
    }
    m_jobs.push_back(std::move(job));
    return true;
}

void JobQueue::Signal()
{
    const bool hasChoice = Has([](const Job_t& job) { return job.GetWhenHidden() == WhenHidden::Send; });
    m_connection.EvUser(hasChoice ? WhenHidden::Send : WhenHidden::Drop);
}

bool JobQueue::ProcessAction()
{
    while (!m_jobs.empty()) {
        const std::shared_ptr<Job_t> job = m_jobs.front();
        if (m_owner->PrepareJob(*job)) {
            job->sent = true;
            m_owner->SendJob(*job);
            return true;
        }
        m_jobs.remove(job);
    }
    return false;
}

bool JobQueue::DoActionComplete(int code)
{
    // The job that was out may have been deleted meanwhile: the one in front now still waits for its turn.
    if (m_jobs.empty() || !m_jobs.front()->sent)
        return false;
    const std::shared_ptr<Job_t> job = m_jobs.front();
    if (!job->cancelled) {
        const auto alive = Alive();
        m_owner->CompleteJob(*job, code);
        if (alive.expired())
            return false;
    }
    return m_jobs.remove(job) != 0;
}

bool JobQueue::Has(const Test& test) const
{
    return std::ranges::any_of(m_jobs, [&](const auto& job) { return test(*job); });
}

void JobQueue::Delete(const Test& test)
{
    m_jobs.remove_if([&](const auto& job) { return test(*job); });
}

void JobQueue::DeleteQueries()
{
    Delete([](const Job_t& job) { return job.sent || job.kind < Job_t::Select; });
}

void JobQueue::LeavePage()
{
    Delete([](const Job_t& job) { return job.GetWhenHidden() == WhenHidden::Drop; });
}

void JobQueue::Clean(const Test& stays)
{
    m_jobs.remove_if([&](const auto& job) {
        if (stays(*job))
            return false;
        job->cancelled = true;
        return !job->sent;
    });
}
