// Help, glossary and the printable page open in windows of their own.
var opu_help = "width=800,height=494,scrollbars=yes,resizable=yes";
var opu_gloss = opu_help;
var opu_print = opu_help;

KQ_NS.show_popup = (link, features) => open(link.href, "", features)?.focus();

function show_popup(link, features) {
  KQ_NS.show_popup(link, features);
}
