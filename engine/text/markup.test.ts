/*
 * Checks how markup is split into runs, and that escaped names and picture tags survive being read
 * back. `read` joins a run's content with its marks, in the order the marks were set.
 */
import { expect, test } from "vitest";
import { escapeMarkup, parseMarkup, pictureMarkup, stripMarkup } from "./markup";

/** Each run as "content" or "content:marks". */
const read = (markup: string): string[] =>
  parseMarkup(markup).map(({ content, marks }) =>
    [typeof content === "string" ? content : `(${content.src})`, ...Object.values(marks)].join(":"),
  );

// A closing tag ends the latest open one of its name, so `c` in the third row falls back to #111.
// Between paragraphs the typed line feed is dropped and one unmarked break goes in before `b`.
test.each([
  ["a[color=#ff0000]b<br>c[/color]d", ["a", "b:#ff0000", "\n:#ff0000", "c:#ff0000", "d"]],
  ["[color=#111]a<span style='color:#222'>b</span>c", ["a:#111", "b:#222", "c:#111"]],
  ["[color=#111]a[color=#222]b[/color]c[/color]d", ["a:#111", "b:#222", "c:#111", "d"]],
  [`<a href='1,2'>a</a><a href="x y">b</a>`, ["a:1,2:true", "b:x y:true"]],
  ["<p><span style='font-size:36px'>a</span></p>\n<p>b</p>", ["a:36", "\n", "b"]],
  ["a&nbsp;&lt;b&gt;&amp;lt;&what;", ["a\u00a0<b>&lt;&what;"]],
  [
    "<img src='ui://VQCommon/a'/><chatimg srcc='dynamic/b.json'/>",
    ["(ui://VQCommon/a)", "(dynamic/b.json)"],
  ],
])("both dialects nest and mix: %s", (markup, runs) => {
  expect(read(markup)).toEqual(runs);
});

// A refused opening tag is not entered as open, so its `[/color]` finds nothing to close and stays
// too.
test.each([
  "<script>alert(1)</script>",
  "[color=red;]a[/color]",
  "1 < 2 [3] </span>",
  "[color=#ff0000",
  "<img src='https://elsewhere/a.png'/>",
  "<img src='dynamic/../../api/logout'/>",
])("what is unknown, broken or not allowed shows as typed: %s", (typed) => {
  expect(stripMarkup(typed)).toBe(typed);
});

test("an escaped name cannot open, close or leave a tag", () => {
  const name = `[/color]<img src='dynamic/a.png'/>&amp;{x}'>`;
  expect(read(`[color=#111]${escapeMarkup(name)}[/color]`)).toEqual([`${name}:#111`]);
  // The apostrophe arrives as `&#39;`, which cannot end the quoted value; decoding comes after the
  // tag has matched.
  expect(parseMarkup(`<a href='${escapeMarkup(name)}'>a</a>`)[0].marks.href).toBe(name);
});

test("a picture keeps its size and offsets, but never outgrows the screen", () => {
  // The tag still says 9999px; reading it cuts the height to 1080. Margins are bounded by absolute
  // value, so -40 passes.
  const [{ content }] = parseMarkup(pictureMarkup("dynamic/a.json", 100, 9999, [-30, 0, -40, 0]));
  expect(content).toMatchObject({
    isAnimated: true,
    width: 100,
    height: 1080,
    offsets: [-30, 0, -40, 0],
  });
});
