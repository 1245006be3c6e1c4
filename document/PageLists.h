// The table of page templates: which lists of a project belong to each. All that goes through the templates, or through
// every record, follows from it.
#pragma once

#include <tuple>
#include <type_traits>

#include "document/Project.h"

// A list is a member of Project.
template <auto list>
using RecordIn = typename std::remove_cvref_t<decltype(std::declval<Project&>().*list)>::value_type;

// Each template has a list of pages, and may have one of items, which the pages own, and one below that, which the
// items own. Files older than `since` have no such pages.
template <TemplateCode templateCode, Version firstVersion, auto pageList, auto... owned>
struct ListChain {
    static constexpr TemplateCode code = templateCode;
    static constexpr Version since = firstVersion;
    static constexpr auto pages = pageList;
    static constexpr auto items = std::get<0>(std::tuple(owned..., nullptr));  // null for a template without items
    using Page = RecordIn<pageList>;

    template <class AnyProject, class Visit>
    static void forEachList(AnyProject& project, Visit& visit) {
        visit(project.*pageList);
        (visit(project.*owned), ...);
    }
};

template <class... Rows>
struct TemplateTable : Rows... {};

// In the order of the project file's blocks: a new template comes last, with the newest version.
// clang-format off
using PageTable = TemplateTable<
    ListChain<MCQ, Version::v5, &Project::arrMCQ, &Project::arrMCQItems>,
    ListChain<INTRO, Version::v5, &Project::arrINTRO>,
    ListChain<OPEN_IN, Version::v5, &Project::arrOPEN_IN>,
    ListChain<OPENFEED, Version::v5, &Project::arrOPENFEED>,
    ListChain<TEXT, Version::v5, &Project::arrTEXT>,
    ListChain<TEXTGRAPH, Version::v5, &Project::arrTEXTGRAPH>,
    ListChain<HOTTEXT, Version::v5, &Project::arrHOTTEXT, &Project::arrHOTTEXTItems>,
    ListChain<CLICKGRAPH, Version::v5, &Project::arrCLICKGRAPH, &Project::arrCLICKGRAPHItems>,
    ListChain<SELECTLIST, Version::v5, &Project::arrSELECTLIST, &Project::arrSELECTLISTItems>,
    ListChain<DRAGDROP, Version::v5, &Project::arrDRAGDROP, &Project::arrDRAGDROPItems>,
    ListChain<MOVIE, Version::v5, &Project::arrMOVIE>,
    ListChain<SINGLECOL, Version::v5, &Project::arrSINGLECOL, &Project::arrSINGLECOLItems>,
    ListChain<FLASH, Version::v5, &Project::arrFLASH>,
    ListChain<FLASH_TEXT, Version::v5, &Project::arrFLASH_TEXT>,
    ListChain<YOUTUBE, Version::v5, &Project::arrYOUTUBE>,
    ListChain<QUIZRESULTS, Version::d5, &Project::arrQUIZRESULTS>,
    ListChain<JUKEBOX, Version::a6, &Project::arrJUKEBOX, &Project::arrJUKEBOXItems, &Project::arrJUKEBOXPictures>,
    ListChain<TIMELINE, Version::a6, &Project::arrTIMELINE, &Project::arrTIMELINEItems>,
    ListChain<FILLGAP, Version::a6, &Project::arrFILLGAP>>;
// clang-format on

// The row of one template: the compiler finds the base class that has its code.
template <TemplateCode code, Version since, auto... lists>
ListChain<code, since, lists...> rowWith(const ListChain<code, since, lists...>&);
template <TemplateCode code>
using PageLists = decltype(rowWith<code>(PageTable()));

// Calls `visit` with the row of every template.
template <class Visit>
constexpr void forEachTemplate(Visit visit) {
    [&]<class... Rows>(TemplateTable<Rows...>) { (visit(Rows()), ...); }(PageTable());
}

// Calls `visit` with every list of page and item records; the owners come before what they own.
template <class AnyProject, class Visit>
void forEachList(AnyProject& project, Visit visit) {
    forEachTemplate([&](auto row) { row.forEachList(project, visit); });
}
