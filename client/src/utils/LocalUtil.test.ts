import { beforeEach, expect, test } from "vitest";
import { freshStart } from "../../../testing/bench";
import { DC } from "../manager/DataCenter";
import { VQCollectionMgr } from "../module/VQCollection/VQCollectionMgr";
import { EquipMgr } from "../module/VQEquip/EquipMgr";
import { VQExploreSideFBMgr } from "../module/VQExploreSideTower/VQExploreSideFBMgr";
import { getSyntRedSimple, setSyntRedSimple } from "../module/VQGemstone/VQGem";
import { flag, isFlagged, isQuiet, keepQuiet } from "../module/VQOffers/reminders";
import { VQTeamChapterMgr } from "../module/VQTeamChapter/VQTeamChapterMgr";

beforeEach(() => void freshStart());

const collection = () => VQCollectionMgr.ins;
const chapters = () => VQTeamChapterMgr.ins;

test.each<[string, change: () => void, state: () => unknown]>([
  ["a flagged exchange", () => flag(7, true), () => isFlagged(7)],
  ["a quiet day", () => keepQuiet([5], true), () => isQuiet(5)],
  [
    "better pieces",
    () => (EquipMgr.ins.excludeHighPower = false),
    () => EquipMgr.ins.excludeHighPower,
  ],
  [
    "better collectibles",
    () => (collection().excludeHighPower = false),
    () => collection().excludeHighPower,
  ],
  [
    "a suit seen",
    () => collection().setSuitActiveMark(3),
    () => collection().needShowSuitActive(3),
  ],
  [
    "a boss's call",
    () => chapters().noteChapterOpen(1),
    () => chapters().getChapterOpenTime(1) > 0,
  ],
  ["simple dots", () => setSyntRedSimple(false), getSyntRedSimple],
])("%s is one player's own on a shared device", (_, change, state) => {
  const stateFor = (username: string) => ((DC.selfVo.username = username), state());
  const before = stateFor("哥哥");
  change();
  expect([stateFor("弟弟"), stateFor("哥哥")]).toEqual([before, !before]);
});

test("each player of a device enters his first side maze once", () => {
  const enters = ["哥哥", "弟弟", "哥哥"].map((username) => {
    DC.selfVo.username = username;
    return VQExploreSideFBMgr.ins.takeFirstEnter();
  });
  expect(enters).toEqual([true, true, false]);
});
