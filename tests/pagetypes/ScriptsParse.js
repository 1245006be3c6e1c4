// Parses every script of the pages and lists in a folder: elements, event attributes and files.
const fs = require("fs"), path = require("path"), vm = require("vm");

const folder = process.argv[2];
let parsed = 0;
function parse(code, filename) {
    new vm.Script(code, { filename });
    ++parsed;
}
for (const name of fs.readdirSync(folder, { recursive: true })) {
    if (!/\.(htm|js)$/.test(name)) continue;
    const text = fs.readFileSync(path.join(folder, name), "latin1");
    if (/[^\0-\x7f]/.test(text)) throw new Error(name + " holds more than ASCII");
    if (name.endsWith(".js")) parse(text, name);
    else {
        const script = /<script[^>]*>([^]*?)<\/script/gi;
        for (const [, code] of text.matchAll(script)) parse(code, name);
        for (const [, code] of text.replace(script, "").matchAll(/\son\w+="([^"]*)"/gi)) {
            parse(`(function () { ${code.replaceAll("&quot;", '"')} })`, name);
        }
    }
}
if (parsed === 0) throw new Error("no script was found");
