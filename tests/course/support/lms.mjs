// A learning management system: a page with scorm-again that shows a course in a frame, and a server that keeps what the
// course has committed.
import { readFile } from "node:fs/promises";
import { serve } from "./server.mjs";

const RUN_TIME = new URL("../../../node_modules/scorm-again/dist/scorm12.min.js", import.meta.url);

// Before it answers a call, the LMS asks its server, and holds the window until that has answered.
const ASKING = `<script>
  for (const call of ["LMSInitialize", "LMSGetValue", "LMSSetValue", "LMSCommit", "LMSFinish"]) {
    const answer = API[call].bind(API);
    API[call] = (...values) => {
      const request = new XMLHttpRequest();
      request.open("POST", "/lms/ask", false);
      request.send(call);
      return answer(...values);
    };
  }
</script>`;

// So often the LMS refuses to tell the value: by an empty answer, with the reason for whoever asks. It runs in the LMS page
// too.
export function leaveUntold(API, { name, refusals, answer = "" }) {
  const { LMSGetValue, LMSGetLastError } = API;
  let isRefused = false;
  API.LMSGetValue = element => {
    isRefused = element.endsWith(name) && refusals-- > 0;
    return isRefused ? answer : LMSGetValue.call(API, element);
  };
  API.LMSGetLastError = () => isRefused ? "101" : LMSGetLastError.call(API);
}

// `lms.url` starts the page `launch` of the course with what was committed last, which is `lms.cmi`, for `lms.student`.
// The run-time logs every call that it refuses as a console error. With `think` the LMS is slow: it answers a call when
// the promise of `think(call)` is kept. `lms.untold` are the values for leaveUntold.
export async function startLms(folder, { launch = "index.htm", masteryScore = "", headers, routes, think } = {}) {
  const lms = { cmi: { core: { score: {} } }, finishes: 0, student: "ann" };

  function launchPage() {
    const { suspend_data = "", core: { lesson_location = "", lesson_status = "not attempted", score } } = lms.cmi;
    const cmi = {
      suspend_data, student_data: { mastery_score: String(masteryScore) },
      core: { student_id: lms.student, credit: "credit", lesson_location, lesson_status, score },
    };
    return `<!DOCTYPE html><title>LMS</title><meta name="viewport" content="width=device-width"><script src="/lms/run-time.js"></script>
      <script>
        var API = new Scorm12API({ lmsCommitUrl: "/lms/commit" });
        API.loadFromJSON(${JSON.stringify({ cmi })}, "");
        API.on("LMSFinish", () => navigator.sendBeacon("/lms/finish"));
      </script>
      ${lms.untold ? `<script>(${leaveUntold})(API, ${JSON.stringify(lms.untold)})</script>` : ""}
      ${think ? ASKING : ""}
      <body style="margin: 0"><iframe id="sco" src="/${launch}" style="width: 100%; height: 99vh; border: 0"></iframe>`;
  }

  const server = await serve(folder, {
    headers,
    routes: {
      ...routes,
      "/lms/launch.htm": launchPage,
      "/lms/run-time.js": () => readFile(RUN_TIME),
      "/lms/ask": async call => String(await think(call)),
      "/lms/finish": () => String(++lms.finishes),
      "/lms/commit"(body) {
        lms.cmi = JSON.parse(body).cmi;
        return '{"result": true}';
      },
    },
  });
  return Object.assign(lms, { url: server.url + "lms/launch.htm" });
}
