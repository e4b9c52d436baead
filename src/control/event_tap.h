#pragma once

#include "foundation/cb_server.h"

// Hears everything that operator and hardware do, from On to Off or to its end:
//     EventTap<LogCtrl> m_tap{this, &LogCtrl::Event};
template <class Owner>
class EventTap : private CbTo<Owner>
{
public:
    using CbTo<Owner>::CbTo;
    ~EventTap() override { Off(); }

    void On()
    {
        if (pTheEventLogger)
            pTheEventLogger->AddListener(this);
    }
    void Off()
    {
        if (pTheEventLogger)
            pTheEventLogger->RemListener(this);
    }
};
