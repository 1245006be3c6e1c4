// A web server for the folder of a course, on a free port of this machine. It lasts as long as the process: a page may
// fetch something while its test ends already.
import { readFile } from "node:fs/promises";
import { createServer } from "node:http";
import { createSecureServer } from "node:http2";
import { extname, join } from "node:path";
import { gzipSync } from "node:zlib";

// Like many real servers it declares UTF-8, whatever a page says of itself.
const TYPES = {
  ".htm": "text/html; charset=utf-8", ".js": "text/javascript", ".css": "text/css", ".xml": "text/xml", ".txt": "text/plain",
  ".png": "image/png", ".gif": "image/gif", ".jpg": "image/jpeg", ".mp3": "audio/mpeg", ".webm": "video/webm",
  ".mp4": "video/mp4",
};

// `headers` go with every answer. `routes` maps a path to a function from the request's body to the answer's; null cuts
// the connection.
// With `tls`, a key and its certificate, it speaks HTTP/2. Without `tellsSizes` it streams its files.
export async function serve(folder, { headers = {}, routes = {}, tls, tellsSizes = true } = {}) {
  const server = (tls ? createSecureServer : createServer)({ ...tls }, async (request, response) => {
    const path = decodeURIComponent(new URL(request.url, "http://course").pathname);
    const type = TYPES[extname(path)] ?? "application/octet-stream", isText = type.startsWith("text/");
    let content;
    try {
      content = routes[path] ? await routes[path]((await request.toArray()).join("")) : await readFile(join(folder, path));
    } catch {
      return response.writeHead(path === "/favicon.ico" ? 204 : 404).end();
    }
    if (content === null) return response.destroy();
    // A browser seeks in a video by asking for a part of it.
    const [, from, to] = !isText && /^bytes=(\d+)-(\d*)$/.exec(request.headers.range) || [];
    const body = isText ? gzipSync(content) : Buffer.from(content).subarray(from, to ? +to + 1 : undefined);
    response.writeHead(from ? 206 : 200, {
      ...(from && { "Content-Range": `bytes ${from}-${+from + body.length - 1}/${content.length}` }),
      "Content-Type": type, ...(tellsSizes && { "Content-Length": body.length }), "Cache-Control": routes[path] ? "no-store" : "max-age=3600",
      ...(isText && { "Content-Encoding": "gzip" }), ...headers,
    }).end(body);
  });
  await new Promise(listening => server.listen(0, "127.0.0.1", listening));
  server.unref();
  return { url: `${tls ? "https" : "http"}://127.0.0.1:${server.address().port}/` };
}
