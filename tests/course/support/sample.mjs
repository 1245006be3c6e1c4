// The sample course, as the real builder writes it.
import { execFileSync } from "node:child_process";
import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { dirname, join } from "node:path";
import { fileURLToPath } from "node:url";

const PROGRAM = process.env.BRISA_BUILD_SAMPLE ?? fileURLToPath(new URL("../../../build/test/tests/build_sample", import.meta.url));

// The scripts and sheets as they ship, in the installation of the same build.
export const SCRIPTS = join(dirname(PROGRAM), "../installation/Resources/js");

const folders = mkdtempSync(join(tmpdir(), "brisa-courses-"));
process.on("exit", () => rmSync(folders, { recursive: true }));

// Returns the folder of the course, which lasts as long as the process. The settings are those of tests/tools/BuildSample.cpp.
export function buildSample(settings = {}) {
  const folder = mkdtempSync(join(folders, "course "));
  execFileSync(PROGRAM, [folder, ...Object.entries(settings).map(([name, value]) => `${name}=${value}`)]);
  return folder;
}

// The same for a course with a page for each "<kind>=<file>" of tests/tools/BuildFilms.cpp. `makeFiles` gets the folder
// that the files are to be in.
export function buildFilms(makeFiles, pages) {
  const [folder, files] = ["course ", "files "].map(name => mkdtempSync(join(folders, name)));
  makeFiles(files);
  execFileSync(join(dirname(PROGRAM), "build_films"), [folder, files, ...pages], { stdio: "pipe" });
  return folder;
}

export const MULTI_SCO = 1, SINGLE_SCO = 2;
