/*
 * Checks that departures logged with one time fold into a single line that names the newest first.
 */
import { expect, test } from "vitest";
import { eUnionLog } from "../../../../message/enums";
import { unionLog } from "../../../../message/vq/unionData";
import { deedsOf } from "./deeds";

// In the last case the names have 11 and 2 letters, 13 together and so over 12: one name stays,
// with the count.
test.each([
  { names: ["阿橘"], who: "阿橘" },
  { names: ["阿橘", "半盏茶"], who: "半盏茶、阿橘" },
  { names: ["阿橘", "半盏茶", "白露"], who: "白露、半盏茶等3人" },
  { names: ["阿橘", "提灯三楼半住客从不收信"], who: "提灯三楼半住客从不收信等2人" },
])("one line names $who", ({ names, who }) => {
  const log = names.map((str) => Object.assign(new unionLog(), { type: eUnionLog.leave, str }));
  expect(deedsOf(log).map(({ text }) => text)).toEqual([`${who}离开了，灯还留着`]);
});
