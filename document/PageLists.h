// Which lists of a project belong to a page template, so that a table or a panel names its template once.
#pragma once

#include <tuple>
#include <type_traits>

#include "document/Project.h"

// A list is a member of Project.
template <auto list>
using RecordIn = typename std::remove_cvref_t<decltype(std::declval<Project&>().*list)>::value_type;

// Each template has a list of pages, and may have one of items, which the pages own, and one below that, which the
// items own.
template <auto pageList, auto... owned>
struct ListChain {
    static constexpr auto pages = pageList;
    static constexpr auto items = std::get<0>(std::tuple(owned..., nullptr));  // null for a template without items
    using Page = RecordIn<pageList>;
};

template <TemplateCode code>
struct PageLists;
// clang-format off
template <> struct PageLists<MCQ> : ListChain<&Project::arrMCQ, &Project::arrMCQItems> {};
template <> struct PageLists<INTRO> : ListChain<&Project::arrINTRO> {};
template <> struct PageLists<OPEN_IN> : ListChain<&Project::arrOPEN_IN> {};
template <> struct PageLists<OPENFEED> : ListChain<&Project::arrOPENFEED> {};
template <> struct PageLists<TEXT> : ListChain<&Project::arrTEXT> {};
template <> struct PageLists<TEXTGRAPH> : ListChain<&Project::arrTEXTGRAPH> {};
template <> struct PageLists<HOTTEXT> : ListChain<&Project::arrHOTTEXT, &Project::arrHOTTEXTItems> {};
template <> struct PageLists<CLICKGRAPH>
    : ListChain<&Project::arrCLICKGRAPH, &Project::arrCLICKGRAPHItems> {};
template <> struct PageLists<SELECTLIST>
    : ListChain<&Project::arrSELECTLIST, &Project::arrSELECTLISTItems> {};
template <> struct PageLists<DRAGDROP> : ListChain<&Project::arrDRAGDROP, &Project::arrDRAGDROPItems> {};
template <> struct PageLists<MOVIE> : ListChain<&Project::arrMOVIE> {};
template <> struct PageLists<SINGLECOL> : ListChain<&Project::arrSINGLECOL, &Project::arrSINGLECOLItems> {};
template <> struct PageLists<FLASH> : ListChain<&Project::arrFLASH> {};
template <> struct PageLists<FLASH_TEXT> : ListChain<&Project::arrFLASH_TEXT> {};
template <> struct PageLists<YOUTUBE> : ListChain<&Project::arrYOUTUBE> {};
template <> struct PageLists<QUIZRESULTS> : ListChain<&Project::arrQUIZRESULTS> {};
template <> struct PageLists<JUKEBOX>
    : ListChain<&Project::arrJUKEBOX, &Project::arrJUKEBOXItems, &Project::arrJUKEBOXPictures> {};
template <> struct PageLists<TIMELINE> : ListChain<&Project::arrTIMELINE, &Project::arrTIMELINEItems> {};
template <> struct PageLists<FILLGAP> : ListChain<&Project::arrFILLGAP> {};
// clang-format on
