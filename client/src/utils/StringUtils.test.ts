/*
 * Checks the text helpers: a table for those that map input straight to output, and separate tests
 * for those that need a field, stripped markup or loaded tables. Helpers whose second parameter is
 * optional are wrapped before `map`, which would otherwise pass the index as that parameter.
 */
import { expect, test } from "vitest";
import { stripMarkup } from "../../../engine/text/markup";
import { loadTables } from "../../../tables";
import { StringUtils as S } from "./StringUtils";

// 864399 is cut to 864 tenths of 万, hence "86.4万". 100 and 102 differ by 2 / 102, more than the
// default 0.01.
test.each<[() => unknown, unknown]>([
  [() => [7, 8, 0].map(S.getChineseNum), ["日", "", ""]],
  [
    () => S.convertCall("!//call/u1@ 阿满//! !//call/u2@ a@ b//!"),
    "[color=#ff00ff]@ 阿满[/color] [color=#ff00ff]@ a[/color]",
  ],
  [() => S.convertCall("!//call/u1@ [b]//!"), "[color=#ff00ff]@ &#91;b&#93;[/color]"],
  [() => S.convertCall("//! !//call/u1@ 阿满"), "//! !//call/u1@ 阿满"],
  [() => S.replaceSpecialStr("  a<b>@\u0007c  "), "a《b》*c"],
  [() => S.replaceSpecialStr("a@c", false), "a@c"],
  [() => ["１２３４５６", "123\u3000456", "12345 6"].map(S.number6), [true, true, false]],
  [() => ["a(", "\\", ""].map(S.checkString), [true, false, false]],
  [() => ["探宝a", undefined].map(S.getStrLen), [5, 0]],
  [() => [999, 6_000_000].map(S.formatMillisecond), ["00:00", "100:00"]],
  [
    () => [S.getDayHMS(3725), S.getDayHMS(0), S.getDayHMS(-5, "完")],
    ["0天01:02:05", "已结算", "完"],
  ],
  [
    () => [
      S.floatCompare(100, 101),
      S.floatCompare(100, 102),
      S.floatCompare(0, 0),
      S.floatCompare(0, 1e-9),
    ],
    [true, false, true, false],
  ],
  [
    () => [99_999, 100_000, 864_399, -128_000, 99_999_999, 3e8].map((n) => S.convertNum(n)),
    ["99999", "10万", "86.4万", "-12.8万", "9999.9万", "3亿"],
  ],
  [() => [S.convertNum(1_150_000, 0), S.convertNum(115_000_000, 2)], ["115万", "1.15亿"]],
])("text rule %#", (text, expected) => expect(text()).toEqual(expected));

// In the last case the text stays wider than its room: shortening stops at two characters, and the
// dots come on top.
test.each([
  [5, false, "一二三四五"],
  [3, false, "一二三"],
  [1, true, "一二..."],
])("a field %i characters wide, ellipsis %s, holds %s", (room, ellipsis, kept) => {
  const field = {
    text: "",
    // A getter, because the loop reads the width again after each shorter text; a fixed number
    // would never show that it fits.
    get width() {
      return this.text.length;
    },
  };
  expect(S.limitTextWidth(field, "一二三四五", room, ellipsis)).toBe(kept);
});

test("a name in a notice cannot bring markup or placeholders of its own", () => {
  const name = "[color=#ff0000]{1}";
  // Stripping the markup must give the name back whole, its "{1}" not replaced by 7.
  expect(stripMarkup(S.replaceModelByNoticeType("{0}打出{1}", [name, 7]))).toBe(`${name}打出7`);
});

test("only known emoji become pictures", () => {
  // Emoji are looked up by id in the tables, so these must be loaded first.
  loadTables();
  const line = S.convertEmoji(";//emoji/1//; ;//emoji/999//;", 100);
  expect(line).toMatch(
    /^<chatimg srcc='dynamic\/emojiAni\/小黄点头.json'.*> ;\/\/emoji\/999\/\/;$/,
  );
});
