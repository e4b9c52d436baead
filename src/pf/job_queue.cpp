#include "pf/job_queue.h"

#include "foundation/logger.h"

#include <algorithm>

namespace {

bool IsResting(const std::shared_ptr<Job_t>& job)
{
    return job->retry && job->retry->IsWaiting();
}

bool IsSameName(const Strpair& one, const Strpair& other)
{
    return str_equal(&one.first, &other.first) != 0;
}

void Remove(const ItemInslist& items, ItemInslist& from)
{
    std::erase_if(from, [&items](const Strpair& item) {
        return std::ranges::any_of(items, std::bind_front(IsSameName, item));
    });
}

// Whether both ask the same, though maybe about other items.
bool IsAlike(const Job_t& one, const Job_t& other)
{
    return one.kind == other.kind && one.record == other.record && one.extra == other.extra &&
           str_equal(&one.name, &other.name);
}

bool IsSame(const Job_t& one, const Job_t& other)
{
    return IsAlike(one, other) && std::ranges::equal(one.items, other.items, IsSameName);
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

bool Job_t::KeepItems(const std::function<bool(const str&)>& test)
{
    std::erase_if(items, [&](const Strpair& item) { return !test(item.first); });
    return !items.empty();
}

bool JobQueue::Add(std::unique_ptr<Job_t> job, bool mayBeLate)
{
    mayBeLate &= job->GetWhenHidden() == WhenHidden::Send && m_connection.IsRegistered();
    if (m_connection.IsIdle() || (!m_connection.IsActivated() && !mayBeLate))
        return false;
    if (job->kind == Job_t::GetState || job->kind == Job_t::GetValRefresh) {
        // New items get their widgets with their first values: what is asked before comes too early for them.
        for (auto other = m_jobs.rbegin(); other != m_jobs.rend() && (*other)->kind != Job_t::GetVal; ++other)
            if (!(*other)->sent && IsSame(**other, *job)) {
                if ((*other)->retry)
                    (*other)->retry->End(); // asked at once
                return false;
            }
    }
    m_jobs.push_back(std::move(job));
    return true;
}

void JobQueue::Signal()
{
    if (Has([](const Job_t& job) { return job.GetWhenHidden() == WhenHidden::Send; }))
        m_connection.EvChoice();
    else
        m_connection.EvUser();
}

bool JobQueue::ProcessAction()
{
    for (;;) {
        const auto next = std::ranges::find_if_not(m_jobs, IsResting);
        if (next == m_jobs.end())
            return false;
        const std::shared_ptr<Job_t> job = *next;
        if (m_owner->PrepareJob(*job)) {
            job->sent = true;
            m_owner->SendJob(*job);
            return true;
        }
        m_jobs.remove(job);
    }
}

bool JobQueue::DoActionComplete(int code)
{
    const auto sent = std::ranges::find_if(m_jobs, [](const auto& job) { return job->sent; });
    if (sent == m_jobs.end())
        return false; // it has been deleted meanwhile
    const std::shared_ptr<Job_t> job = *sent;
    if (!job->cancelled)
        m_owner->CompleteJob(*job, code);
    if (m_jobs.remove(job) == 0)
        return false;
    if (code != 0 && job->IsQuery() && !job->cancelled)
        AskAgain(job, code);
    else if (code == 0 && job->kind == Job_t::GetState && !job->retry)
        AddToRefused(*job);
    return true;
}

// Some machines don't mark the selected item, they only tell of it. When an older query is answered at last,
// it must not look like the newest.
void JobQueue::AddToRefused(const Job_t& answered)
{
    for (const auto& job : m_jobs)
        if (job->retry && IsAlike(*job, answered)) {
            Remove(answered.items, job->items);
            job->items.insert(job->items.end(), answered.items.begin(), answered.items.end());
        }
}

// A machine may refuse for ever, and report changes meanwhile: there is one error line, and no item waits in
// two queries.
void JobQueue::AskAgain(const std::shared_ptr<Job_t>& job, int code)
{
    if (!job->retry && !Has([](const Job_t& other) { return other.retry != nullptr; }))
        ErrLog() << "JobQueue[" << m_connection.GetName() << "]: query refused (val = " << code << ")"
                 << endl;
    if (!job->retry)
        job->retry = std::make_unique<Retry>([this] { Signal(); });
    job->retry->Later();
    job->sent = false;
    for (const auto& other : m_jobs)
        if (other->retry && IsAlike(*other, *job))
            Remove(job->items, other->items);
    m_jobs.remove_if([](const auto& other) { return other->retry && other->items.empty(); });
    m_jobs.push_back(job);
}

bool JobQueue::Has(const Test& test) const
{
    return std::ranges::any_of(m_jobs, [&](const auto& job) { return test(*job); });
}

void JobQueue::Delete(const Test& test)
{
    m_jobs.remove_if([&](const auto& job) { return test(*job); });
}

void JobQueue::KeepItems(const std::function<bool(const str&)>& test)
{
    m_jobs.remove_if([&](const auto& job) {
        return job->IsQuery() && !job->sent && !job->retry && !job->items.empty() && !job->KeepItems(test);
    });
}

void JobQueue::DeleteQueries()
{
    Delete([](const Job_t& job) { return job.sent || job.IsQuery(); });
}

void JobQueue::DeleteActions()
{
    Delete([](const Job_t& job) { return !job.IsQuery() && job.kind != Job_t::Cursor; });
}

void JobQueue::LeavePage(bool isPageClosed)
{
    Delete([](const Job_t& job) { return job.GetWhenHidden() == WhenHidden::Drop; });
    for (const auto& job : m_jobs)
        job->leftover |= isPageClosed;
}

void JobQueue::DropLeftovers()
{
    Delete([](const Job_t& job) { return job.leftover; });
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
