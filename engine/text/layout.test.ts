/*
 * Checks how parsed markup is broken into lines and how a finished block is brought into a box.
 * Each case runs markup through `parseMarkup` and `layOut`, and the overflow cases pass the result
 * on to `fit` with the same runs and setting. Letters have fixed widths, so the expected breaks
 * can be worked out by hand: at size 10 a Chinese character takes 10 and a Latin letter 5.
 */
import { expect, test } from "vitest";
import { fixedWidth } from "./fonts";
import { type Block, fit, layOut, type Setting } from "./layout";
import { parseMarkup } from "./markup";

/**
 * A line is round(10 × 1.3) = 13 high and the leading is 2, so two lines take 28 and three take
 * 43.
 */
const setting = (wrapAt: number, spacing = 0): Setting => ({
  size: 10,
  bold: false,
  spacing,
  leading: 2,
  wrapAt,
  measure: fixedWidth,
});

/**
 * A picture shows as "@", and an empty line as two bars side by side.
 */
const linesOf = ({ lines }: Block): string =>
  lines
    .map(({ pieces }) =>
      pieces.map(({ content }) => (typeof content === "string" ? content : "@")).join(""),
    )
    .join("|");

test.each([
  { rule: "between any two characters", text: "一二三四五六", lines: "一二三四|五六" },
  { rule: "never before a closing mark", text: "一二三四。」五", lines: "一二三|四。」五" },
  { rule: "also across tags", text: "一二三[b]四[/b]，五", lines: "一二三|四，五" },
  { rule: "never after an opening mark", text: "一二三（四）", lines: "一二三|（四）" },
  { rule: "not inside a number", text: "攻击力12.5%", lines: "攻击力|12.5%" },
  { rule: "at spaces, which vanish", text: "hello my world", lines: "hello my|world" },
  { rule: "inside a word too long", text: "abcdefghijk", lines: "abcdefgh|ijk" },
  { rule: "where marks alone fill it", text: "！！！！！", lines: "！！！！|！" },
  { rule: "not inside an emoji", text: "一二三😀", lines: "一二三|😀" },
  { rule: "at every line end", text: "一<br><br>二", lines: "一||二" },
])("a line breaks $rule", ({ text, lines }) => {
  expect(linesOf(layOut(parseMarkup(text), setting(40)))).toBe(lines);
});

// Six characters fill 60. "七。" would be left alone, so 六 joins it, unless the last line would then
// be wider than the one before (60 against 20) or hold letters of another height (16 against 13).
test.each([
  { rule: "is joined by another", text: "一二三四五六七。", lines: "一二三四五|六七。" },
  { rule: "or without one is joined", text: "一二三四五六七", lines: "一二三四五|六七" },
  {
    rule: "stays where a word is too long to come",
    text: "a b abcdefgh七。",
    lines: "a b abcdefgh|七。",
  },
  {
    rule: "stays where it would raise its line",
    text: "一二三四<span style='font-size:12px'>五</span>六。",
    lines: "一二三四五|六。",
  },
])("a last letter with its full stop $rule", ({ text, lines }) => {
  expect(linesOf(layOut(parseMarkup(text), setting(60)))).toBe(lines);
});

// A row takes its first unit even without room; otherwise the loop would never advance.
test("a box narrower than one letter still takes a letter a line", () => {
  expect(linesOf(layOut(parseMarkup("一二"), setting(0)))).toBe("一|二");
});

test("a picture makes its line as high as it is, less its offsets", () => {
  const markup = "一<img src='dynamic/a' style='width:30px;height:50px;margin:-10px 0 -5px 0'/>二";
  const block = layOut(parseMarkup(markup), setting(40));
  expect(linesOf(block)).toBe("一@|二");
  expect(block.height).toBe(35 + 2 + 13);
});

// Two letters take 2 × (10 + 4) = 28, less the last spacing.
test("spacing counts between letters only", () => {
  expect(layOut(parseMarkup("邮件"), setting(24, 4))).toMatchObject({ width: 24, height: 13 });
});

// Wrapped text shrinks in steps of 0.04 until 40 / 0.8 = 50 holds five letters a line. An
// unwrapped one would need 40 / 90, stops at 0.5 and is cut at 80.
test.each([
  { overflow: "ellipsis", wrapAt: Infinity, height: 13, lines: "一二三…", zoom: 1 },
  { overflow: "ellipsis", wrapAt: 40, height: 28, lines: "一二三四|五六七…", zoom: 1 },
  { overflow: "ellipsis", wrapAt: 40, height: 43, lines: "一二三四|五六七八|九", zoom: 1 },
  { overflow: "shrink", wrapAt: 40, height: 28, lines: "一二三四五|六七八九", zoom: 0.8 },
  { overflow: "shrink", wrapAt: Infinity, height: 13, lines: "一二三四五六七…", zoom: 0.5 },
] as const)(
  "too much text, with $overflow: $lines",
  ({ overflow, wrapAt, height, lines, zoom }) => {
    const runs = parseMarkup("一二三四五六七八九");
    const box = { width: 40, height, overflow, leastZoom: 0.5 };
    const fitted = fit(runs, layOut(runs, setting(wrapAt)), box, setting(wrapAt));
    expect(linesOf(fitted.block)).toBe(lines);
    expect(fitted.zoom).toBeCloseTo(zoom);
  },
);
