// What a learner must be able to see and hit: the bar, answers and their verdicts, hot spots, cards and the movie.
import assert from "node:assert/strict";
import { after, describe, test } from "node:test";
import { OK, choose, fillGaps, orderSteps, sortHabits, submit } from "./support/answers.mjs";
import { DESK, eventually, launch } from "./support/browser.mjs";
import { jumpTo, startAtMenu } from "./support/visit.mjs";

const browser = await launch();
after(() => browser.close());

const styleOf = (element, name, part) => element.evaluate((e, [name, part]) => getComputedStyle(e, part)[name], [name, part]);
const signsOf = elements => elements.evaluateAll(all => all.map(e => /[\u2713\u2717]/.exec(getComputedStyle(e, "::after").content)?.[0] ?? ""));

describe("the bar", { concurrency: 3 }, () => {
  // The box of each button that is shown, by what it calls or opens.
  const placesOf = learner => learner.tab.locator(":is(#stdfooter, #navBarID) a:visible").evaluateAll(links =>
    links.map(link => [link.getAttribute("href"), link.getBoundingClientRect().toJSON()]));

  for (const hand of ["mouse", "touch"]) {
    for (const style of ["default", "invert"]) {
      test(`by ${hand}, in the style ${style}: its buttons are large enough, in view, and never move`, async t => {
        const learner = await startAtMenu(t, browser, { longTexts: 1, iLockMode: 3, ExitButtonMode: 2 }, { hand });
        const { tab } = learner, screen = tab.viewportSize(), firstPlaces = {};
        await tab.evaluate(title => setActiveStyleSheet(title), style);
        await tab.locator(style === "default" ? "#stdfooter" : "#navBarID").waitFor();
        await eventually(() => tab.locator("#stdfooter img:visible").evaluateAll(all => all.every(picture => picture.complete)), true);
        for (const page of [[1, 1, "Welcome"], [1, 7, "Find the signs"], [2, 1, "A fire drill"], [2, 5, "Talks and films"],
          [3, 1, "Smoke in the store"], [3, 6, "Your result"]]) {
          await jumpTo(learner, ...page);
          const atTop = await placesOf(learner);
          await tab.evaluate(() => scrollTo(0, 9999));
          for (const [button, box] of [...atTop, ...await placesOf(learner)]) {
            assert.ok(box.width >= 44 && box.height >= 44, `${button} is too small`);
            assert.ok(box.right <= screen.width && box.bottom <= screen.height, `${button} is out of view`);
            assert.deepEqual(box, firstPlaces[button] ??= box, `${button} has moved on "${page[2]}"`);
          }
        }
        assert.equal(Object.keys(firstPlaces).length, style === "default" ? 7 : 6);
      });
    }
  }

  test("leaves a low window to the page, as at a high zoom", async t => {
    const learner = await startAtMenu(t, browser, { longTexts: 1 });
    await learner.enter("Unit 1: Basics", "Welcome");
    await learner.next("Rights and duties");
    for (const [height, isInView] of [[600, true], [250, false]]) {
      await learner.tab.setViewportSize({ width: 320, height });
      await eventually(() => learner.tab.locator("#stdfooter").evaluate(bar => bar.getBoundingClientRect().top < innerHeight), isInView);
    }
  });

  test("does not cover a feedback", async t => {
    const learner = await startAtMenu(t, browser, { longTexts: 1 }, { hand: "touch" });
    await learner.enter("Unit 3: Quiz", "Smoke in the store");
    await choose(learner, "Fetch your things");
    await eventually(async () => {
      const feedback = await learner.page.locator("#feedback_panel").boundingBox();
      return feedback.y + feedback.height <= (await learner.tab.locator("#stdfooter").boundingBox()).y;
    }, true);
  });
});

describe("pages", { concurrency: 3 }, () => {
  test("a chosen answer shows its verdict by colour and sign, and a screen reader hears it", async t => {
    const learner = await startAtMenu(t, browser, {}), rows = learner.page.locator("#options label");
    const hears = text => eventually(() => learner.page.locator("[aria-live]").textContent(), text);
    const colour = () => styleOf(rows.first(), "borderColor");
    await learner.enter("Unit 3: Quiz", "Smoke in the store");
    const plain = await colour(), { width, height } = await rows.first().boundingBox();
    await rows.first().click({ position: { x: width - 8, y: height - 4 } });
    const chosen = await colour();
    await choose(learner);
    await hears(/^That is not correct\. Fresh air/);
    const wrong = await colour();
    assert.equal(new Set([plain, chosen, wrong]).size, 3);
    assert.deepEqual(await signsOf(rows), ["✗", "", ""]);
    await learner.tick(rows.nth(1));
    assert.deepEqual(await signsOf(rows), ["", "", ""]);
    await choose(learner);
    await hears(/^That is correct\. Right: warn/);
    assert.deepEqual(await signsOf(rows), ["", "✓", ""]);

    await learner.next("Dressed for the job");
    await choose(learner, "A helmet", "A long scarf");
    await hears(/^That is not correct\. Not quite/);
    assert.deepEqual([await colour(), await signsOf(rows)], [wrong, ["", "", ""]], "the second attempt is not given away");
    assert.match(await styleOf(learner.page.locator("#feedback_panel"), "content", "::before"), /✗/);
    await choose(learner);
    assert.deepEqual(await signsOf(rows), ["✓", "✗", ""]);
  });

  test("a long feedback is seen from its beginning, though OK goes from above it", async t => {
    const learner = await startAtMenu(t, browser, {}, { hand: "touch" });
    await learner.context.route(/page_1\.htm/, async route => {
      const response = await route.fetch();
      await route.fulfill({ response, body: (await response.text()).replace(/Right: warn everybody\./, "$& ".repeat(99)) });
    });
    await learner.enter("Unit 3: Quiz", "Smoke in the store");
    await choose(learner, "Raise the alarm");
    await learner.isTold("Right: warn");
    await eventually(async () => Math.round((await learner.page.locator("#feedback_panel").boundingBox()).y), 0);
  });

  test("a tag in an answer or an item does not tear its text apart", async t => {
    const learner = await startAtMenu(t, browser, {});
    await learner.context.route(/page_\d\.htm/, async route => {
      const response = await route.fetch();
      await route.fulfill({ response, body: (await response.text()).replace(/ (the|your) /g, " <b>$1</b> ") });
    });
    for (const [page, title, text] of [[1, "Smoke in the store", "Raise the alarm"], [4, "When the alarm sounds", "Stop your machine"]]) {
      await jumpTo(learner, 3, page, title);
      const texts = () => learner.page.locator("#options label, .dragger").evaluateAll(all => all.map(e => e.innerText.trim()));
      await eventually(async () => (await texts()).includes(text), true);
    }
  });

  test("a text from right to left ends on its left", async t => {
    const learner = await startAtMenu(t, browser, {});
    const endsOnItsLeft = text => text.evaluate(element => {
      element.textContent = "\u05e9\u05dc\u05d5\u05dd.";
      const [first, stop] = [0, 4].map(at => {
        const letter = new Range();
        letter.setStart(element.firstChild, at);
        letter.setEnd(element.firstChild, at + 1);
        return letter.getBoundingClientRect().left;
      });
      return stop < first;
    });
    assert.ok(await endsOnItsLeft(learner.page.locator("#bodyText")));
    await learner.enter("Unit 1: Basics", "Welcome");
    await learner.next("Rights and duties");
    assert.ok(await endsOnItsLeft(learner.page.locator(".half_width").first()));
  });

  // The ground is the nearest one that lets nothing through, with those above it; below all of them lies the page's.
  const faintTexts = (frame, page) => frame.locator("body").evaluate((body, page) => {
    const parts = colour => colour.match(/[\d.]+/g).map(Number);
    const over = ([r, g, b, opacity = 1], ground) => [r, g, b].map((part, i) => part * opacity + ground[i] * (1 - opacity));
    const groundOf = element => element ? over(parts(getComputedStyle(element).backgroundColor), groundOf(element.parentElement)) : page;
    const luminance = colour => colour.map(part => ((part / 255 + .055) / 1.055) ** 2.4)
      .reduce((sum, part, i) => sum + part * [.2126, .7152, .0722][i], 0);
    return [...body.querySelectorAll("*")].filter(element => {
      const hasText = [...element.childNodes].some(node => node.nodeType === Node.TEXT_NODE && node.data.trim());
      if (!hasText || !element.checkVisibility({ visibilityProperty: true })) return false;
      const ground = groundOf(element), text = over(parts(getComputedStyle(element).color), ground);
      const [dark, light] = [luminance(text), luminance(ground)].sort((a, b) => a - b);
      return (light + .05) / (dark + .05) < 4.5;
    }).map(element => element.textContent.trim());
  }, page);

  for (const [darkPage, page] of [[0, [255, 255, 255]], [1, [27, 39, 51]]]) {
    test(`every text is legible on a ${darkPage ? "dark" : "white"} page`, async t => {
      const learner = await startAtMenu(t, browser, { darkPage, graphicStyle: 2, hotTextStyle: 2, iMenuStyle: 1 });
      const isLegible = async () => assert.deepEqual(await faintTexts(learner.page, page), []);
      await isLegible();
      await learner.page.getByRole("link", { name: "Unit 1" }).focus();
      await learner.sees("Why safety matters");
      await isLegible();
      for (const place of [[1, 2, "Rights and duties"], [1, 4, "Your own workplace"], [1, 5, "Compare your answer"],
        [2, 5, "Talks and films"], [2, 6, "Our safety record"], [3, 3, "Safe or not"], [3, 4, "When the alarm sounds"],
        [3, 5, "Lifting a load"]]) {
        await jumpTo(learner, ...place);
        await isLegible();
      }
      await jumpTo(learner, 1, 6, "Three kinds of hazard");
      await learner.press(learner.page.getByText("Slips"));
      await learner.sees("Wipe up spills");
      await isLegible();
      await jumpTo(learner, 1, 7, "Find the signs");
      await learner.pressArea("Exit", 0.11, 0.5);
      await learner.sees("The emergency exit");
      await isLegible();
      await jumpTo(learner, 3, 1, "Smoke in the store");
      await choose(learner, "Open the door and look");
      await learner.isTold("Fresh air feeds a fire.");
      await isLegible();
    });
  }

  for (const darkPage of [0, 1]) {
    test(`on a ${darkPage ? "dark" : "white"} page, an embedded button keeps its own colours, and a plain link is one of the course`, async t => {
      const learner = await startAtMenu(t, browser, { darkPage }), white = "rgb(255, 255, 255)";
      const code = `<style>a.own { color: white }</style><a href="x:1" style="color: white">1</a><a href="x:2" class="own">2</a>
        <a href="x:3" style="color: white"><span>3</span></a><a href="x:4"><span style="color: white">4</span></a>
        <a href="x:5" class="plain">5</a><a href="x:6">6</a>`;
      await learner.context.route(/section_2.page_3\.htm/, async route => {
        const response = await route.fetch();
        await route.fulfill({ response, body: (await response.text()).replace(/<iframe.*<\/iframe>/, code) });
      });
      await jumpTo(learner, 2, 3, "From the notice board");
      const colours = await learner.page.locator(".left_part :is(span, a:not(:has(span)))").evaluateAll(all => all.map(e => getComputedStyle(e).color));
      const link = darkPage ? "rgb(158, 203, 255)" : "rgb(18, 63, 174)";
      assert.deepEqual(colours, [white, white, white, white, link, link]);
    });
  }

  test("a browser that darkens pages by itself leaves the course, its glossary and what it prints as they are", async t => {
    const darkening = await launch(["--force-dark-mode", "--enable-features=WebContentsForceDark"]);
    t.after(() => darkening.close());
    const tabs = await Promise.all([browser, darkening].map(async each => {
      const learner = await startAtMenu(t, each, { darkPage: 1 }, { screen: { ...DESK, colorScheme: null } });
      await learner.tab.addStyleTag({ content: "html, .bgIdx { background: none !important }" });  // as in a design without a tile
      await jumpTo(learner, 1, 4, "Your own workplace");
      const printable = await learner.opensWindow(learner.page.locator(".print_link a"));
      await jumpTo(learner, 1, 1, "Welcome");
      return [learner.tab, await learner.opensWindow(learner.window.locator("#stdglosslink a")), printable];
    }));
    for (const page of [0, 1, 2]) {
      await eventually(async () => {
        const [look, darkenedLook] = await Promise.all(tabs.map(each => each[page].screenshot()));
        return look.equals(darkenedLook);
      }, true);
    }
  });

  test("a picture with an effect stays in view when the learner goes back to the default style", async t => {
    const learner = await startAtMenu(t, browser, {});
    const use = style => learner.tab.evaluate(title => setActiveStyleSheet(title), style);
    await use("invert");
    await jumpTo(learner, 1, 3, "The workshop");
    await use("default");
    await learner.page.locator("html:not(.plain)").waitFor();
    assert.ok(await learner.page.locator(".slider_image").isVisible());
  });

  test("the colours of a new page are shown as grey, but not where a designer chose them for the other column", async t => {
    const learner = await startAtMenu(t, browser, {}), columns = learner.page.locator("#lcol, #rcol");
    const grounds = () => columns.evaluateAll(all => all.map(column => getComputedStyle(column).backgroundColor));
    await jumpTo(learner, 1, 5, "Compare your answer");
    assert.deepEqual(await grounds(), Array(2).fill("rgba(136, 136, 136, 0.133)"));
    await columns.evaluateAll(all => {
      const styles = all.map(column => column.getAttribute("style"));
      all.forEach((column, i) => column.setAttribute("style", styles[1 - i]));
    });
    assert.deepEqual(await grounds(), ["rgb(244, 168, 247)", "rgb(201, 254, 141)"]);
  });

  test("the sign of a verdict keeps clear of the text, also of full lines and in large letters", async t => {
    const learner = await startAtMenu(t, browser, { iLockMode: 0 }), { page } = learner;
    // Between the text of an answer or item, which fills its line, and the sign at its end
    const gapsIn = selector => page.locator(selector).evaluateAll(all => all.map(element => {
      const text = element.firstElementChild, sign = getComputedStyle(element, "::after"), own = getComputedStyle(element);
      text.textContent = "to be ".repeat(50);
      const edge = sign.position === "absolute" ? parseFloat(sign.right) : parseFloat(own.paddingRight);
      const end = element.getBoundingClientRect().right - parseFloat(own.borderRightWidth);
      return end - edge - parseFloat(sign.width) - text.getBoundingClientRect().right;
    }));
    const areClear = gaps => assert.ok(gaps.length && gaps.every(gap => gap >= 3), `${gaps}`);
    const feedbackGap = () => page.locator("[data-verdict]:visible").evaluate(panel => {
      const { marginLeft, width } = getComputedStyle(panel, "::before");
      return -parseFloat(marginLeft) - parseFloat(width);
    });
    for (const fontSize of ["", "20pt", "28pt"]) {
      const enlarge = () => page.locator("body").evaluate((body, size) => KQ_NS.STYLER.change({ fontSize: size }), fontSize);
      await jumpTo(learner, 3, 1, "Smoke in the store");
      await enlarge();
      await choose(learner, "Raise the alarm");
      areClear([await feedbackGap(), ...await gapsIn(".right-answer")]);
      await jumpTo(learner, 3, 4, "When the alarm sounds");
      await enlarge();
      await orderSteps(learner, true);
      await learner.isTold("That is the order.");
      areClear([await feedbackGap(), ...await gapsIn(".dragger")]);
    }
  });

  test("boards of a row are equally high, whatever is pinned on them", async t => {
    const learner = await startAtMenu(t, browser, {});
    await jumpTo(learner, 3, 3, "Safe or not");
    const heights = await learner.page.locator("#dd-buckets").evaluate(boards => {
      boards.querySelector("ul").append(...document.querySelectorAll(".alist li"));
      return [...boards.querySelectorAll(".board .middle")].map(board => board.offsetHeight);
    });
    assert.ok(heights[0] > 200);
    assert.equal(heights[1], heights[0]);
  });

  test("an answered page no longer tells how to move its items", async t => {
    const learner = await startAtMenu(t, browser, {}, { hand: "touch" }), hint = learner.page.getByText("Tap an item");
    for (const [page, title, answer] of [[3, "Safe or not", sortHabits], [4, "When the alarm sounds", orderSteps],
      [5, "Lifting a load", fillGaps]]) {
      await jumpTo(learner, 3, page, title);
      await answer(learner, false);
      await learner.page.locator("[data-verdict=wrong]:visible").waitFor();
      assert.ok(await hint.isVisible(), "there is a second attempt");
      await learner.press(learner.page.locator("#btn_reset:visible, #confirm a").first());
      await answer(learner, true);
      await learner.page.locator("[data-verdict=right]:visible").waitFor();
      assert.equal(await hint.count(), 0);
    }
  });

  test("OK can be hit, also where the picture of a design is low", async t => {
    const learner = await startAtMenu(t, browser, {});
    await learner.context.route(/btn_\w+\.png/, route => route.continue({ url: route.request().url().replace(/btn_.*/, "get_flash_player.gif") }));
    for (const page of [[3, 1, "Smoke in the store"], [3, 3, "Safe or not"], [3, 4, "When the alarm sounds"], [3, 5, "Lifting a load"]]) {
      await jumpTo(learner, ...page);
      await eventually(async () => (await learner.page.locator(OK).boundingBox()).height, 44);
    }
  });

  test("a pressed button shows its new picture, though the old one lights up late", async t => {
    const learner = await startAtMenu(t, browser, {}), { page } = learner, button = page.locator("#vmans");
    let letThrough;
    const arrival = new Promise(resolve => { letThrough = resolve; });
    await learner.context.route(/btn_vma_rollover/, route => arrival.then(() => route.continue()));
    await jumpTo(learner, 3, 3, "Safe or not");
    // Or the button would leave the mouse when the items move.
    await page.locator("#dd-buckets").evaluate(boards => { boards.style.height = "500px"; });
    await sortHabits(learner, false);
    await submit(learner);
    await learner.press(button);
    letThrough();
    await button.evaluate(({ src }) => Object.assign(new Image(), { src: src.replace("btn_vmya", "btn_vma_rollover") }).decode());
    assert.match(await button.evaluate(picture => picture.srcset || picture.src), /btn_vmya\./);
  });

  const outlinesOf = learner => learner.page.locator(".mapped svg *");
  const looksOf = outlines => outlines.evaluateAll(all => all.map(outline => getComputedStyle(outline))
    .map(({ stroke, strokeDasharray }) => stroke === "none" ? "" : strokeDasharray === "none" ? "solid" : "dashed"));

  test("a finger, which cannot point, finds all hot spots shown", async t => {
    const learner = await startAtMenu(t, browser, {}, { hand: "touch" });
    await jumpTo(learner, 1, 7, "Find the signs");
    await eventually(() => looksOf(outlinesOf(learner)), ["dashed", "dashed", "dashed"]);
  });

  test("the hot spots of a shrunken picture stay in place, and show when pointed at, reached by Tab or chosen", async t => {
    const learner = await startAtMenu(t, browser, { pictureWidth: 740 }), { page, tab } = learner;
    const outlines = outlinesOf(learner), looks = () => looksOf(outlines);
    await jumpTo(learner, 1, 7, "Find the signs");
    assert.deepEqual(await looks(), ["", "", ""]);

    const picture = await page.locator("[usemap]").boundingBox(), scale = picture.width / 740;
    const x = picture.x + 200 * scale, y = picture.y + 100 * scale, cross = await outlines.nth(1).boundingBox();
    assert.ok(scale < 0.7 && Math.hypot(cross.x + cross.width / 2 - x, cross.y + cross.height / 2 - y) < 2);
    await tab.mouse.move(x, y);
    await eventually(looks, ["", "dashed", ""]);
    await tab.mouse.click(x, y);
    await learner.isTold("The first-aid kit hangs below this sign.");
    await tab.keyboard.press("Tab");
    await eventually(looks, ["", "solid", "dashed"]);
  });

  test("an item of a single column leaves its target's label free; on a phone, the feedback has the full width", async t => {
    const learner = await startAtMenu(t, browser, {}, { hand: "touch" }), { page } = learner;
    const labelIsFree = target => {
      const label = new Range();
      label.selectNode(target.firstChild);
      const { left, bottom } = label.getBoundingClientRect();
      return document.elementFromPoint(left + 1, bottom - 1) === target;
    };
    await jumpTo(learner, 3, 4, "When the alarm sounds");
    await orderSteps(learner, true);
    await learner.isTold("That is the order.");
    assert.deepEqual(await signsOf(page.locator(".dragger")), ["✓", "✓", "✓"]);
    const [title, feedback] = await Promise.all(["#titleHolder1", "#correctFeedback"].map(id => page.locator(id).boundingBox()));
    assert.deepEqual([feedback.x, feedback.width], [title.x, title.width]);

    for (const width of [390, 320, 600, 800, 1280]) {
      await learner.tab.setViewportSize({ width, height: 844 });
      for (const target of await page.locator(".target").all()) await eventually(() => target.evaluate(labelIsFree), true);
      await page.getByRole("button", { name: "Stop your machine, place 1 of 3" }).waitFor();
    }
  });

  test("a movie has one set of controls, the browser's, and they obey the keyboard", async t => {
    const learner = await startAtMenu(t, browser, {}, { hand: "keyboard" }), video = learner.page.locator("video");
    await learner.enter("Unit 2: Watch and listen", "A fire drill");
    assert.equal(await video.evaluate(player => player.controls), true);
    assert.equal(await learner.page.locator("#IMGplay").isVisible(), false);
    await learner.press(video);
    await eventually(() => video.evaluate(player => player.currentTime > 0), true);
  });
});

test("a logo is larger where it is not to be resized", async t => {
  const heights = [];
  for (const bResizeLogo of [1, 0]) {
    const learner = await startAtMenu(t, browser, { largeLogo: 1, bResizeLogo });
    heights.push((await learner.page.locator("#pageLogo img").boundingBox()).height);
  }
  assert.ok(heights[1] > heights[0] + 50, `${heights}`);
});
