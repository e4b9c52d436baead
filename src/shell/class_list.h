#pragma once

// Everything that exists once for all instances: pools, factories and the list of all classes that a
// configuration can name. It is there while one of these lives, and made afresh for the next first one.
class ClassList
{
public:
    ClassList();
    ~ClassList();
    ClassList(const ClassList&) = delete;
    ClassList& operator=(const ClassList&) = delete;
};
