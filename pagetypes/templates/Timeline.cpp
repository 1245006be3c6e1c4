// Timeline: a page with a player that shows events along a line, and the list of these events.
#include "catalogue/PageStyles.h"
#include "pagetypes/Frames.h"
#include "pagetypes/MediaLists.h"
#include "pagetypes/Templates.h"

namespace modPage_TIMELINE {
namespace {

constexpr int kKinds = 2;  // linear and ordered, each with its player

constexpr std::string_view kMeta = R"(
        <meta name="google" value="notranslate">
        <meta http-equiv="Content-Type" content="text/html; charset=utf-8" />)";

constexpr std::string_view kStyles = R"(
        <!-- Include CSS to eliminate any default margins/padding and set the height of the html element and
             the body element to 100%, because Firefox, or any Gecko based browser, interprets percentage as
             the percentage of the height of its parent container, which has to be set explicitly.  Fix for
             Firefox 3.6 focus border issues.  Initially, don't display flashContent div so it won't show
             if JavaScript disabled.
        -->
        <style type="text/css" media="screen">
.pageDivWrapper{
    margin-left:0;margin-right:0;width:100%
}

.titleWrapper{
    margin-left:15px;margin-right:15px;
}
.bodyText{
    margin-left:15px;margin-right:15px
}
            #positionFlash  {
                            display:block;
                            /*position:absolute;
                            top:90px;
                            left:50%;
                            margin-left:-375px; /*half of the width of the flash item.*/
                            }
        </style>)";

constexpr std::string_view kContent = R"html(
        <div id="bodyText" class="bodyText textContent">
            @text@
        </div>
 <!-- NOTE : When Javascript is disabled, the user will not be able to get to this page anyway as the menu and navigation buttons won't work. -->
       <div id = "positionFlash">
       <!-- The 'flashContent' div is replaced by swfObject so that any css applied to it is lost the css should be applied to the 'position contentDiv which wraps the 'flashContent' one -->
        <div id="flashContent" >
                <!-- SWFObject's dynamic embed method replaces this alternative HTML content with Flash content when enough
             JavaScript and Flash plug-in support is available. The div is initially hidden so that it doesn't show
             when JavaScript is disabled.
        -->
            <p>
                To view this page ensure that Adobe Flash Player version 9.1.0
                or greater is installed.
            </p>
            <script type="text/javascript">
                var pageHost = ((document.location.protocol == "https:") ? "https://" : "http://");
                document.write("<a href='@download@'><img src='"
                                + "../../images/system/get_flash_player.gif' alt='Get Adobe Flash player' /></a>" );
            </script>
        </div>
        </div>)html";

constexpr std::string_view kScripts = R"js(
        <script language="javascript" type="text/javascript" src="../../js/cv_flash.js"></script>
        <script type="text/javascript">
            // For version detection, set to min. required Flash Player version, or 0 (or 0.0.0), for no version detection.
            var swfVersionStr = "9.1.0";
            // To use express install, set to playerProductInstall.swf, otherwise the empty string.
            var xiSwfUrlStr = "playerProductInstall.swf";
            var flashvars = {};
            flashvars.xml_path = '@list@';
            var params = {};
            params.scale = "noscale";
            params.salign = "tl";
            params.quality = "high";
            params.wmode ="transparent";
            //  params.allowscriptaccess = "sameDomain"; // only required for the menu or where communication with the page is required.
            //  NOTE "sameDomain" is the default so the allowScriptAccess parameter can be omitted when deploying on a server.
            //  other values are used only for local testing in this context.
            params.allowfullscreen = "true";
            params.base = ".";
            var attributes = {};
            attributes.id = "Main"; //Attributes id and name should really match the name of the swf (although not strictly neccecery)
            attributes.name = "Main";
            attributes.align = "middle";
//            attributes.scale = "noscale"
            swfobject.embedSWF("../../images/flash/timeline@kind@.swf", "flashContent","750", "450", swfVersionStr, xiSwfUrlStr, flashvars, params, attributes); // dimensions change  dependant on size of swf.
            // JavaScript enabled so display the flashContent div in case it is not replaced with a swf object.
        </script>)js";

constexpr std::string_view kList = R"(
@declaration@

<callender_timeline>

    <styles>.p {font-family: Arial, Helvetica, _sans;font-size: 16px;}

.pSpaceHack {font-family: Arial, Helvetica, _sans;font-size: 6px;}

.b  {font-family: Arial, Helvetica, _sans;font-size: 16px;font-weight: bold;}

h1 {font-family: Arial, Helvetica, _sans;font-size: 20;font-weight: bold;line-height:40px;}

h2 {font-family: Arial, Helvetica, _sans;font-size: 18;font-weight: bold;line-height:36px;}

label {font-family: Arial, Helvetica, _sans;font-size: 12px;font-weight: bold;}

pop_text {font-family: Arial, Helvetica, _sans;font-size: 12;font-weight: bold;text-align:center;}</styles>

@events@
</callender_timeline>)";

void gWriteHTML_TIMELINE_Item(Lines& list, const CoursePage& page, const TIMELINEItemRecord& event,
                              std::string_view colour) {
    constexpr std::string_view kEvent = R"(
    <item colour = "@colour@" percent = "@position@">
        <label>@title@</label>
        <short_description>@tip@</short_description>
        <description>@body@</description>)";
    const std::string body = modPage::gWriteHTML_DoRTFtoHTML(event.stBody, "0", FinalBreaks::Drop, FontTags::Keep);
    list.fill(kEvent, {{"colour", colour},
                       {"position", event.dblPosition},
                       {"title", listData(event.stTitle)},
                       {"tip", listText(event.stToolTip)},
                       {"body", listData("<p>" + body + "</p>")}});
    if (event.iMediaType == TIMELINE_PODCAST) {
        list.add(R"(                   <image type = "audio">)", page.userFile(event.stPodcastImage), "</image>");
        list.add("                   <audio>", page.userFile(event.stMediaSource), "</audio>");
    } else if (event.iMediaType == TIMELINE_VIDEO) {
        list.add(R"(                   <image type = "video">)",
                 listText(videoOf(page, event.stMediaSource).stVideoUrl), "</image>");
    } else if (event.iMediaType == TIMELINE_IMAGE) {
        list.add("        <image>", page.userFile(event.stMediaSource), "</image>");
    }
    list.add("    </item>");
}

}  // namespace

PageFiles gWriteHTML_TIMELINE(const CoursePage& page, const TIMELINERecord& record) {
    const std::string name = page.fileName(".xml");
    PageFiles files = currentPage(
        page,
        {.id = "TIMELINE",
         .sheet = kPlayerSheet,
         .beforeStyles = filledLines(kMeta),
         .head = filledLines(kStyles),
         .content = filledLines(kContent, {{"text", page.html(record.stText)}, {"download", kFlashPlayerAddress}}),
         .scripts = filledLines(
             kScripts, {{"list", listAddress(page, name)}, {"kind", rowOrFirst(record.iOption, kKinds) + 1}})});

    Lines events;
    std::size_t count = 0;
    for (const TIMELINEItemRecord& event : page.items(page.project().arrTIMELINEItems)) {
        gWriteHTML_TIMELINE_Item(events, page, event, garrColourCodes[count++ % garrColourCodes.size()]);
    }
    files.lists.push_back({name, filledLines(kList, {{"declaration", kXmlDeclaration}, {"events", events}})});
    return files;
}

}  // namespace modPage_TIMELINE
