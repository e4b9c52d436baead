#pragma once

#include <memory>

#include "pf/connection.h"
#include "pf/job_queue.h"

// A client of one sheet interactor that is no form itself: it keeps the connection, follows the sheet's
// geometry and its list of items, and sends queries, selections and updates one after another. The derived
// class gives the items their meaning.
class Iact_SH_Base : public ConnectionOwner, private JobOwner
{
public:
    using ItemInslist = ::ItemInslist;
    using Job_t = ::Job_t;

    explicit Iact_SH_Base(const void* context);
    ~Iact_SH_Base() override;

    // The owner gives the connection its interactor's name before it attaches.
    IactRep& GetConnection() { return m_rep; }
    bool IsActive() const { return m_active; } // what is held came from the machine, which is there

    void attach();
    void activate(bool newInit) { m_rep.EvActivate(newInit); }
    void deactivate(bool destroyed, bool isPageClosed = false);
    void abort();

    std::unique_ptr<Job_t> createJob(Job_t::Kind kind, mrcrd* record, const Str& name, bool extra,
                                     bool required, const ItemInslist& items);
    bool addJob(std::unique_ptr<Job_t> job); // false: there is no job, or it isn't needed
    void select(const mstr& names);
    void selectAll(bool all);
    bool hasPendingUpdate() const; // a job that writes values
    bool hasRequiredJobs() const;
    void deleteJobs();
    void deleteActiveJobs(); // those that act on the machine
    void cleanJoblist() { m_jobs.Clean(); }

protected:
    // The items to add and to remove. Where the order would not come out right these are the whole new list
    // and the whole old one.
    virtual void OnProcessItemList(const mstr& added, const mstr& removed) = 0;
    virtual void OnDeleteItems() = 0;
    virtual void OnStateReceived(const mrcrd& record) = 0;
    virtual void OnValueReceived(const mrcrd& record, const ItemInslist* items, const Str& name, bool refresh,
                                 bool extra) = 0;
    virtual void OnUpdateTaken(const mrcrd& /*record*/) {} // the machine has these values now
    virtual void OnValueDiff(const mstr& names) = 0;
    virtual void OnStateDiff(const mstr& names) = 0;
    virtual void OnSetSheetDim(bool changed) = 0;
    virtual void OnSetSheetOffsX(bool changed) = 0;
    virtual void OnSetCylwidth(bool changed) = 0;
    virtual void OnRefreshItems() = 0; // the list is the one held
    virtual void OnEnable(bool enabled) = 0;
    virtual void OnOpen(bool open) = 0;
    // Compares with the items held: which are new, which are gone. True when there are any.
    virtual bool compareItemlist(const mstr& list, mstr& added, mstr& removed) = 0;

    const dpnt& GetSheetDim() const { return m_sheetDim; }
    double GetSheetOffsX() const { return m_sheetOffsX; }
    double GetCylwidth() const { return m_cylwidth; }
    void SetKeepItemOrder(bool keep) { m_keepItemOrder = keep; }

private:
    bool DoSuppress(IactRep* rep, bool destroyed) override;
    bool ProcessAction(IactRep* rep) override;
    void DoEnable(IactRep* rep) override;
    void DoDisable(IactRep* rep) override;
    void DoOpen(IactRep* rep) override;
    void DoClose(IactRep* rep) override;
    void DoActionComplete(IactRep* rep, int result) override;
    void RequestInitData(IactRep* rep, bool newInit) override;
    void DropLeftovers(IactRep*) override { m_jobs.DropLeftovers(); }

    void IfClose(IactRep* rep) override;
    void IfData(IactRep* rep, IactData what) override;
    void IfSheetList();
    void IfSheetState();
    void IfSheetValue();
    void IfSheetSheetdim();
    void IfSheetSheetoffs();
    void FetchSheetDim();

    bool PrepareJob(Job_t& job) override;
    void SendJob(const Job_t& job) override;
    void CompleteJob(const Job_t& job, int code) override;

    bool IsActivated(const char* callback) const; // writes the callback's line
    DbgLogger& Trace() const { return ConnectionOwner::Trace(&m_rep); }

    Connection<adaptSheet> m_rep{this};
    JobQueue m_jobs{this, m_rep};
    Mstr m_items; // as fetched last
    dpnt m_sheetDim{1, 1};
    double m_sheetOffsX = 0;
    double m_cylwidth = 1;
    bool m_keepItemOrder = true;
    bool m_active = false;
};
