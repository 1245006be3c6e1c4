// The glossary page links no script but its own. In the current design it takes its helpers from that of every page.
document.write('<script src="js/page_src.js"></script>');
