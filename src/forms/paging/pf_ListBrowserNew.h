#pragma once

#include <string>
#include <unordered_set>

#include "pf/connection.h"
#include "pf/job_queue.h"
#include "pf/pf_base.h"

// The base of the forms for lists of any length: the connection, the machine's list of names, and the
// requests. What is asked about which items, and when, is up to the form.
//
// Whoever hears of a change may close the page or empty the queue: a form looks up items and widgets anew
// after each call to the outside.
class PfListBrowserNew : public PfBase, protected ConnectionOwner, private JobOwner
{
public:
    void ConfigEnd() override;

protected:
    // The class name begins the debug lines.
    PfListBrowserNew(const char* className, RuntimeIf* runtime, NamedObj* owner, const std::string& name);

    virtual void OnAttachCallbacks() = 0; // at the end of the configuration
    virtual void OnCreateTables() {}      // after that

    // After a change of the list: the names that came behind all others, and those that went. When the order
    // has changed in another way, these are all the names of the new list and all of the old one.
    virtual void ProcessItemList(const mstr& added, const mstr& removed) = 0;
    // At each showing the list is fetched as a whole. When it is the one that the form holds, its data are
    // asked again, otherwise it is built anew.
    virtual bool DifferentItemlist(const mstr& names) const = 0;
    virtual void RefreshItems() = 0;
    virtual void DeleteItems() = 0;
    virtual void ProcessValueDiff(const mstr& /*items*/) {}
    virtual void ProcessStateDiff(const mstr& /*items*/) {}
    virtual void CursorChg() {}

    // Answers. A refused query has no rows, which says nothing about the data. It is asked again about the
    // items that are still wanted.
    virtual void ValueReceived(const Job_t& /*job*/, int /*code*/) {}
    virtual void StateReceived(const mrcrd& /*states*/) {}
    virtual bool IsStillWanted(Job_t::Kind kind, const Str& item);
    // Queries were dropped, whose answers won't come.
    virtual void OnQueriesDropped() {}

    // For Activate and Deactivate: the form's widgets are there, and are not any more.
    void Show(bool newInit) { m_connection.EvActivate(newInit); }
    void Hide(bool destroyed, bool isPageClosed);

    void JobAdd(Job_t::Kind kind, const ItemInslist& items = {}, mrcrd* record = nullptr,
                const Str& name = {});
    bool HasJobs() const { return !m_jobs.IsEmpty(); }
    bool HasJobs(Job_t::Kind kind) const;
    void KeepQueries(const std::unordered_set<std::string>& items); // about these, of those that wait
    // What the operator has asked for stays, unless its item has gone.
    void CleanJoblist();
    void DeleteActiveJobs(); // selections that the machine doesn't take any more
    void DeleteJobs();
    Str GetCursor();

    void RequestInitData(IactRep* rep, bool newInit) override;

    Connection<adaptListBrowser> m_connection{this};

private:
    void IfClose(IactRep* rep) override;
    void IfData(IactRep* rep, IactData what) override;
    bool DoSuppress(IactRep* rep, bool destroyed) override;
    bool ProcessAction(IactRep* rep) override;
    void DoActionComplete(IactRep* rep, int result) override;
    void DropLeftovers(IactRep*) override { m_jobs.DropLeftovers(); }

    bool PrepareJob(Job_t& job) override;
    void SendJob(const Job_t& job) override;
    void CompleteJob(const Job_t& job, int code) override;

    void IfListBrowserList();

    JobQueue m_jobs{this, m_connection};
    Mstr m_Itemlist; // as fetched last
};
