/*
 * Checks texts and inputs through their public members, on a headless engine that is started again
 * for each test. Expected sizes follow from the fixed widths used without a canvas, and changes
 * that wait for a frame are brought about with `clock.tick()`.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { clock, liveCounts } from "../core";
import { stage } from "../display";
import { startHeadless } from "../headless";
import { column, tap, uiRoot } from "../ui";
import { input, marked, raw, stripMarkup, text, TextEvent } from ".";

beforeEach(() => startHeadless());

test("the width is right as soon as the text is set, and a wrapped text makes its box higher", () => {
  const label = text("", { fontSize: 40 }).create();
  label.text = "战力 12";
  // The two Chinese characters count two halves each, the space and digits one: 7 halves of 20
  // make 140.
  expect([label.width, label.height]).toEqual([140, 52]);

  const box = column(
    { width: 120 },
    { m_words: text("一二三四", { fontSize: 40, wrap: true, fillX: true }) },
  );
  // Three letters of 40 fill the 120, so the fourth starts a second line: 2 * 52.
  expect(box.create().height).toBe(104);
});

test("variables work on the template, and are filled before the markup is read", () => {
  const label = text("[color={color=#ffffff}]{name}[/color]有{count=0}个", {
    markup: true,
  }).create();
  expect(label.plainText).toBe("有0个");
  label.setVar("name", "[b]{count}").setVar("count", 3).flushVars();
  // The braces inside the value stay letters; only the template's own `{count}` is filled.
  expect(label.plainText).toBe("[b]{count}有3个");
  expect(label.setVars({ count: 4, color: "#000" }).plainText).toBe("[b]{count}有4个");
  expect(label.setVars({ name: raw("[b]阿满[/b]") }).plainText).toBe("阿满有4个");
  label.setVars({ name: "<b>&" }).markup = false;
  expect(label.plainText).toBe("[color=#000]<b>&[/color]有4个");
  expect(stripMarkup(marked`[b]${"[/b]"}${raw("[u]有[/u]")}${3}[/b]`)).toBe("[/b]有3");
});

test.each([
  { what: "a name that is cut off", words: "宝".repeat(20_000), wrap: false },
  { what: "tags that never close", words: `${"[b]".repeat(20_000)}宝`, wrap: true },
  { what: "tags that never opened", words: "[b]".repeat(9000) + "[/u]".repeat(9000), wrap: true },
])("$what take time by their length, not by its square", ({ words, wrap }) => {
  // Processor time, in microseconds, leaves out time spent waiting.
  const before = process.cpuUsage();
  const label = text(words, { markup: true, wrap, width: 600, overflow: "ellipsis" }).create();
  expect(label.width).toBe(600);
  // The square takes from 16 seconds of the processor on.
  expect(process.cpuUsage(before).user).toBeLessThan(4_000_000);
});

test("a plain text shows a player's brackets and braces as they are", () => {
  const label = text().create();
  // Set through `text`, not as a pattern, so there are no variables and even `{x}` stays.
  label.text = "[color=#ff0000]{阿满}{x}<br>";
  expect(label.plainText).toBe(label.text);
});

test("a tap raises the link that it is on or near, and none elsewhere", () => {
  const markup = "<a href='1'>一二</a>三四五六<a href='2'>七八</a>";
  const label = uiRoot.addChild(text(markup, { markup: true, fontSize: 40, y: 100 }).create());
  const followed: string[] = [];
  label.onLink(null, (href) => followed.push(href));
  // Letters are 40 wide, so the links span 0 to 80 and 240 to 320. The second tap is 80 from both,
  // beyond the reach of 28; the third is 20 above the second link and counts.
  for (const [x, y] of [
    [40, 120],
    [160, 120],
    [280, 80],
  ])
    stage.input.tap(x, y);
  expect(followed).toEqual(["1", "2"]);
});

test("inline pictures are kept while the text stays, and end with it", () => {
  const label = text("<img src='dynamic/icon/a.png'/>", { markup: true }).create();
  uiRoot.addChild(label);
  clock.tick();
  const [picture] = label.children;
  // A new colour drops the layout but not the parsed runs, so the picture is found again under the
  // same key.
  label.color = "#ff0000";
  clock.tick();
  expect(label.children).toEqual([picture]);
  label.text = "无";
  clock.tick();
  expect([label.numChildren, picture.destroyed]).toEqual([0, true]);
});

// Lengths are in UTF-16 units: "阿满😀" has 4, and the cut to 3 leaves half an emoji, which is
// removed too. The two emoji of the fourth row share their second half, so comparing from behind
// matches only that half, and it must go as well.
test.each([
  { options: { maxLength: 4 }, typed: "阿满的探宝团", kept: "阿满的探" },
  { options: { maxLength: 3 }, typed: "阿满😀", kept: "阿满" },
  { options: { maxLength: 4, text: "探宝团" }, typed: "阿满探宝团", kept: "阿探宝团" }, // put in front
  { options: { maxLength: 4, text: "满🔥" }, typed: "满满满🤥", kept: "满满满" }, // alike from behind
  { options: { keyboard: "numeric" }, typed: "-1e2", kept: "12" },
] as const)("an input keeps $kept of $typed", ({ options, typed, kept }) => {
  const field = input(options).create();
  const changed = vi.fn();
  field.onChanged(null, changed);
  field.type(typed);
  // The same typing again leaves the text as it was, so the listener is still called just once.
  field.type(typed);
  expect([field.text, changed.mock.calls.length]).toEqual([kept, 1]);
});

test("one input has the focus, and loses it to another, when hidden and when disposed", () => {
  // Taken before the fields exist, so a listener left on the clock or stage would show at the end.
  const before = liveCounts();
  const heard: string[] = [];
  const [first, second] = ["first", "second"].map((name, at) => {
    const field = uiRoot.addChild(input({ width: 300, height: 96, y: at * 200 }).create());
    for (const event of [TextEvent.FOCUS, TextEvent.BLUR])
      field.on(event, null, () => heard.push(`${name} ${event}`));
    return field;
  });
  tap(first);
  // The release blurs the first input before the tap focuses the second, which fixes the order of
  // events.
  tap(second);
  second.visible = false;
  // Hiding alone raises nothing; the focused input notices it at the end of a frame.
  clock.tick();
  tap(first);
  uiRoot.removeChildren(true);
  expect(heard.join()).toBe(
    "first focus,first blur,second focus,second blur,first focus,first blur",
  );
  expect(liveCounts()).toEqual(before);
});
