/** The lookups that ask managers, in a running game. */
import { expect, test } from "vitest";
import { UILoader } from "../../../engine";
import { sync } from "../../../server/players";
import { play } from "../../../testing/bench";
import { startGame } from "../../../testing/startGame";
import { UpgradeConditionType } from "../../message/enums";
import { OneTitleData } from "../../message/game/TitleMsg";
import { installArt } from "../art";
import { VQGuildMgr } from "../module/VQGuild/VQGuildMgr";
import * as T from "./index";

// The deck is a square that grows with the title: 25, 36 and 49 cells. Volumes open one after
// another, and the meals open somewhere above title 3 and no later than 6.
test.each([
  { cLv: 3, cells: 25, volumes: [false, false, false], hasMeals: false },
  { cLv: 6, cells: 36, volumes: [true, false, false], hasMeals: true },
  { cLv: 8, cells: 49, volumes: [true, true, false], hasMeals: true },
])("title $cLv opens $cells cells of the deck", async ({ cLv, cells, volumes, hasMeals }) => {
  await startGame({ player: "created", cLv });
  expect(T.VQCollectibleSettingTbl.getOpenGridCount()).toBe(cells);
  expect(T.VQCollectibleVolumeTbl.rows.map((row) => row.isChapterOpen())).toEqual(volumes);
  expect(T.VQPowerGetTbl.getCfg(2)?.isOpen()).toBe(hasMeals);
});

test("lookups read the record that the server has sent", async () => {
  // The first two rows differ in stock alone, 0 against 2, so the bag lookup below must leave out
  // an item whose count is zero.
  const [none, clip] = T.VQCollectibleDecompositionTbl.rows;
  const { player } = await startGame({
    stock: { [none.id]: 0, [clip.id]: 2 },
    prepare({ data }) {
      // The turntable check below expects twelve rows of this same sequence.
      data.vipData.tSe = 2;
      data.titleData.oneArr = [OneTitleData.with({ cfgId: 302 })];
    },
  });
  const { propFight, newTask } = player.data;
  // An unknown name keeps its place as `undefined`, so the answers line up with the names asked.
  expect(T.VQPropTbl.getDesc2(["nothing", "ATK"])).toEqual([
    undefined,
    ["攻击", `${propFight.ATK}`],
  ]);
  expect(T.VQCollectibleDecompositionTbl.getClipIdsInBag()).toEqual([clip.id]);
  expect(T.VQTurntableTbl.getCfgs().map((row) => row.sequence)).toEqual(Array(12).fill(2));
  expect(T.VQHeadTitleTbl.getCfgArrByType(4, T.TitleState.Owned).map((row) => row.id)).toEqual([
    301, 302, 307,
  ]);
  // Taken off the class and called bare, so `getSvrName` has to work without `this`.
  const { getSvrName, TOWN_BLOCK } = T.VQServerListTbl;
  expect(getSvrName()).toMatch(/^竹溪\d服$/);
  // Whole blocks choose the town and the remainder is the number within it: 3 blocks and 2 give
  // the second server of that town.
  expect(getSvrName(3 * TOWN_BLOCK + 2)).toBe("归舟2服");
  expect(T.VQTaskTbl.getCfg(newTask.curId)?.getMainTaskState()).not.toBe(T.TaskState.Locked);
  // The daily offer's function is open, but no hall holds it.
  expect(T.VQPowerGetTbl.getCfg(7)?.isOpen()).toBe(false);
});

test("conditions follow the server's changes and the guild manager", async () => {
  const { player } = await startGame({ player: "created" });
  const { chkStatusByType, isUnlock } = T.UpgradeconditionTbl;
  // A function, so that both conditions are asked anew before and after the changes.
  const met = () => [
    chkStatusByType(UpgradeConditionType.TitleLevel, 9, 1),
    chkStatusByType(UpgradeConditionType.InGuild, 1, 1),
  ];
  expect(met()).toEqual([false, false]);
  player.data.cLv = 9;
  // The title changes on the server's side, so the field has to be sent and the game run on before
  // the client is asked again. Guild membership is read from the manager's flag and needs no
  // sending.
  sync(player, "cLv");
  VQGuildMgr.ins.inGuild = true;
  await play();
  expect(met()).toEqual([true, true]);
  // Type 0 passes, while 1 and 2 do not, although both conditions above are met by now.
  expect([0, 1, 2].map((type) => isUnlock([[type, 1]]))).toEqual([true, false, false]);
});

test("an animated title arrives in a loader, unless a later title has taken its place", async () => {
  await startGame();
  installArt();
  const [kept, replaced] = [new UILoader(), new UILoader()];
  for (const loader of [kept, replaced]) T.VQHeadTitleTbl.setTitle(loader, 203);
  // Asked for while 203 is still on its way to this loader. Its late arrival must not overwrite
  // the icon of 101.
  T.VQHeadTitleTbl.setTitle(replaced, 101);
  await play(500);
  expect([kept.icon, replaced.icon]).toEqual([
    "ui://VQHeadTitle203/Effect",
    T.VQHeadTitleTbl.getIconUrl(101),
  ]);
});
