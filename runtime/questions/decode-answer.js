// Pages hold their right answers as character codes, so that a look at the source gives nothing away.
function decodeAnswer(codes) {
  return codes ? String.fromCharCode(...codes.split(" ")) : "";
}
