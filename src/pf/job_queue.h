#pragma once

#include <functional>
#include <list>
#include <memory>
#include <vector>

#include "foundation/values.h"
#include "pf/iact_rep.h"
#include "pf/retry.h"

// Item names, each with a text of its own: a value, or the item before which it is to be inserted.
class ItemInslist : public std::vector<Strpair>
{
public:
    ItemInslist() = default;
    explicit ItemInslist(const mstr& names);
    void addItem(const Str& name, const Str& text = {}) { emplace_back(name, text); }
};

// One request to a list browser or sheet.
struct Job_t
{
    // What is asked for. Kinds from Select on act on the machine.
    enum Kind { GetVal, GetValRefresh, GetState, Select, SelAll, DeselAll, Cursor, UpdateVal };

    Job_t(Kind kind, mrcrd* record, const Str& name, bool extra, bool required, const ItemInslist& items = {})
        : items(items), kind(kind), record(record), name(name), extra(extra), required(required)
    {
    }
    void setItemlist(const ItemInslist& list) { items = list; }
    void addItem(const Str& item) { items.addItem(item); }
    Mstr getItemlist() const; // the names alone
    // Takes off the items that fail the test. False: none is left.
    bool KeepItems(const std::function<bool(const str&)>& test);
    bool IsQuery() const { return kind < Select; }
    // A choice from a list is an entry, like a confirmed value. One that has more to its answer (extra) is
    // not: a dialog would open over the next page.
    WhenHidden GetWhenHidden() const
    {
        return kind >= Select && kind <= DeselAll && !extra ? WhenHidden::Send : WhenHidden::Drop;
    }

    ItemInslist items;
    Kind kind;
    mrcrd* record;          // filled by a query, read by an update; its owner keeps it longer than the job
    Str name;               // of the table, or of the cursor's item
    bool extra;             // handed back with the answer
    bool required;          // the owner refuses some steps while such a job is queued
    bool cancelled = false; // nobody wants the answer any more
    bool leftover = false;  // its page has closed
    bool sent = false;
    std::unique_ptr<Retry> retry; // of a query that the machine has refused
};

// What a queue leaves to its owner.
class JobOwner
{
public:
    // Called before each sending: may narrow the job. False drops it, and the next one gets its turn.
    virtual bool PrepareJob(Job_t& /*job*/) { return true; }
    virtual void SendJob(const Job_t& job) = 0;
    // The answer has come. The job lives until this returns and counts as queued until then. A refused query
    // has no rows, which says nothing about the data: what is shown stays, and the answer comes later.
    virtual void CompleteJob(const Job_t& job, int code) = 0;

protected:
    ~JobOwner() = default;
};

// The requests of one connection, oldest first. One at a time is out; ProcessAction and DoActionComplete
// belong in the connection's calls of the same names.
//
// A query that the machine has refused is asked again until it is answered, the page closes, or nobody wants
// it any more. All others go before it.
class JobQueue
{
public:
    using Test = std::function<bool(const Job_t&)>;

    JobQueue(JobOwner* owner, IactRep& connection) : m_owner(owner), m_connection(connection) {}
    JobQueue(const JobQueue&) = delete;
    JobQueue& operator=(const JobQueue&) = delete;

    // False when the job isn't needed: on a hidden page, where nothing can be chosen and whose data are
    // fetched when it is shown, and for a query that waits already. Values and states are asked for at each
    // of their changes, which may come faster than the answers.
    // A choice may come late: from what is still seen of the page, or because it had to wait for something
    // else.
    bool Add(std::unique_ptr<Job_t> job, bool mayBeLate = false);
    void Signal();        // after adding: what waits goes out as soon as nothing else is under way
    bool ProcessAction(); // false: no job is left
    // True when a job was completed and removed. An answer whose job has been deleted completes none.
    bool DoActionComplete(int code);

    bool IsEmpty() const { return m_jobs.empty(); }
    bool Has(const Test& test) const;
    void Delete(const Test& test);
    // Takes the items that fail the test off the queries that wait. Refused ones are narrowed by PrepareJob.
    void KeepItems(const std::function<bool(const str&)>& test);
    void DeleteAll() { m_jobs.clear(); }
    // For RequestInitData, which fetches everything anew: only what the operator wants still goes out.
    void DeleteQueries();
    // For DoDisable: the machine takes no actions any more. Its cursor still moves.
    void DeleteActions();
    // For the moment in which the page is left, before the connection hears of it: only what the operator has
    // chosen still goes out.
    void LeavePage(bool isPageClosed = false);
    void DropLeftovers(); // for the connection's call of that name
    // Deletes all but what stays. The job that is out waits for its answer, cancelled unless it stays.
    void Clean(const Test& stays = [](const Job_t&) { return false; });

private:
    void AskAgain(const std::shared_ptr<Job_t>& job, int code);
    void AddToRefused(const Job_t& answered);

    JobOwner* const m_owner;
    IactRep& m_connection;
    // Shared with the step under way, in which the owner may delete its job.
    std::list<std::shared_ptr<Job_t>> m_jobs;
};
