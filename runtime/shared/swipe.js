// Where a finger pulls the page down, a phone loads the course anew, and without an LMS all results are gone. An LMS page
// around the course still has to scroll.
if (window === top) document.documentElement.style.overscrollBehaviorY = "none";
