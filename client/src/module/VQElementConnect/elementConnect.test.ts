/*
 * Checks the lantern puzzle at two depths. The first tests call the rules directly on small boards
 * written as text, where rows are parted by slashes and each digit is an element or 0 for a free
 * cell; linesOf turns the drawn lines back into the same form for comparison. The last two play
 * through the real views with a simulated finger, then compare the player's stock with the server
 * and restart it to see that the result has been stored.
 */
import { expect, test } from "vitest";
import { stage } from "../../../../engine";
import { play } from "../../../../testing/bench";
import { expectSameStock } from "../../../../testing/commands";
import { joinLanterns } from "../../../../testing/joinLanterns";
import { drawLine } from "../../../../testing/lanternBoard";
import { restartServer } from "../../../../testing/server";
import { startGame } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { loadTables } from "../../../../tables";
import { DC } from "../../manager/DataCenter";
import { UINameConst } from "../../manager/FGUI";
import { VQActivityMiniGameYuansuTbl, VQMiniGameYuansuTbl } from "../../tbl";
import { VQBigWorldMapMgr } from "../VQBigWorld/VQBigWorldMapMgr";
import { VQActivityManager } from "../VQActivity/VQActivityManager";
import { levelOf } from "./levels";
import {
  draw,
  type ElementGame,
  endTouch,
  isFinished,
  keepLine,
  leavesGaps,
  press,
  readBoard,
} from "./rules";

const LINE = 307;

test("every level can be solved, is not solved at its start, and begins as the finger shows", () => {
  loadTables();
  const rows = [...VQMiniGameYuansuTbl.getAllCfg(), ...VQActivityMiniGameYuansuTbl.getAllCfg()];
  // The count covers both tables together, so adding or removing a level means changing it here.
  expect(rows).toHaveLength(23);
  for (const { id, map, begin } of rows) {
    const game = readBoard(map)!;
    expect(isFinished(game), `${id}`).toBe(false);
    const lines = joinLanterns(map);
    for (const line of lines) {
      const cells = line.map(([x, y]) => game.grids[y][x]);
      press(game, cells[0]);
      // The first cell is already the tip of the line, so drawing to it changes nothing.
      for (const cell of cells) draw(game, cell);
      keepLine(game);
    }
    expect(isFinished(game), `${id}`).toBe(true);
    const shown = lines.map((line) => line.join(" "));
    // A line may be found from either of its lanterns, so the shown one is accepted in both
    // directions.
    const wanted = [begin.join(" "), begin.toReversed().join(" ")];
    expect(
      shown.filter((line) => wanted.includes(line)),
      `${id}`,
    ).toHaveLength(1);
  }
});

test("a level whose text is no board is reported, and the next one takes its place", () => {
  // Row 2 has rows of unequal length and row 3 uses element 9, above the highest allowed 8. Asked
  // for level 2, levelOf reports these two and returns row 4 with its 9 cells; row 1 is valid but
  // would come last.
  const rows = ["110", "1001/20", "9009", "101/000/000"].map((map, at) => ({
    ...{ id: at + 1, map, zoom: 10_000, begin: [] },
  }));
  const said: unknown[] = [];
  const { error } = console;
  console.error = (line: unknown) => said.push(line);
  const level = levelOf(rows, 2);
  console.error = error;
  expect([level?.game.total, said.length]).toEqual([9, 2]);
});

/** What the board shows: by cell the element whose line covers it. */
function linesOf({ grids, lineGrids, curTouchGrids }: ElementGame): string {
  const lines = [...lineGrids.values(), curTouchGrids];
  // This is the same lookup as in refreshLines of the board, so the text shows what the player
  // would see.
  const typeAt = (grid: (typeof grids)[0][0]) =>
    lines.find((line) => line.includes(grid))?.[0].gridType ?? 0;
  return grids.map((row) => row.map(typeAt).join("")).join("/");
}

test.each([
  { way: "1,0 1,1 2,1", lines: "010/011/000", why: "follows the finger" },
  { way: "1,0 2,2", lines: "010/010/011", why: "fills the cells that a fast finger has left out" },
  { way: "1,0 1,1 2,1 1,1", lines: "010/010/000", why: "shrinks as the finger goes back" },
  { way: "1,0 0,0", lines: "010/000/000", why: "never passes another element" },
  { way: "1,1 1,2", lines: "000/000/000", why: "starts at an element only" },
])("a line $why", ({ way, lines }) => {
  // For the way from 1,0 to 2,2 the line first goes down, as two rows outweigh one column. At 1,1
  // both distances are 1 and it keeps its direction to 1,2, then turns right to 2,2.
  const game = readBoard("210/000/201")!;
  const cells = way.split(" ").map((cell) => cell.split(",").map(Number));
  const [first, ...rest] = cells.map(([x, y]) => game.grids[y][x]);
  press(game, first);
  for (const cell of rest) draw(game, cell);
  expect(linesOf(game)).toBe(lines);
  // None of these lines was handed to keepLine, so lifting the finger undoes even one that has
  // reached its second lantern.
  expect([endTouch(game, rest.at(-1)), linesOf(game)]).toEqual([0, "000/000/000"]);
});

test("a joined line blocks others, starts no new one, and goes when its element is tapped", () => {
  const game = readBoard("100/202/001")!;
  const at = (x: number, y: number) => game.grids[y][x];
  press(game, at(0, 1));
  draw(game, at(2, 1));
  expect([keepLine(game), linesOf(game)]).toEqual([2, "000/222/000"]);
  press(game, at(0, 0));
  draw(game, at(0, 2));
  // The way down from 0,0 is blocked by the kept line at 0,1, and with no distance across there is
  // no other way to try.
  expect(linesOf(game)).toBe("100/222/000");
  endTouch(game, at(0, 2));
  expect(press(game, at(2, 1))).toBe(false);
  // The press was on 2,1 but the finger is lifted over 1,1, so it is no tap and the line stays.
  // Below, press and release meet on 2,1 and the line goes.
  expect([endTouch(game, at(1, 1)), linesOf(game)]).toEqual([0, "000/222/000"]);
  press(game, at(2, 1));
  expect([endTouch(game, at(2, 1)), linesOf(game)]).toEqual([2, "000/000/000"]);
});

test.each([
  { way: "0,0 1,0", gaps: false, why: "while a lantern has no line" },
  { way: "0,0 1,0 / 0,2 1,2", gaps: true, why: "once all are joined past free cells" },
  { way: "0,0 0,1 1,1 1,0 / 0,2 1,2", gaps: false, why: "once none is left" },
])("of free cells the board tells $why: $gaps", ({ way, gaps }) => {
  // The board has 6 cells and 4 lanterns. Two straight lines cover 4 cells and leave a gap; the
  // detour through the middle row covers 4 by itself, and 6 with the other line.
  const game = readBoard("11/00/22")!;
  for (const line of way.split(" / ")) {
    const cells = line.split(" ").map((cell) => cell.split(",").map(Number));
    press(game, game.grids[cells[0][1]][cells[0][0]]);
    for (const [x, y] of cells) draw(game, game.grids[y][x]);
    keepLine(game);
  }
  expect(leavesGaps(game)).toBe(gaps);
});

test("from the map, the lanterns of a side line are joined by a finger, and the server pays once", async () => {
  const game = await startGame({ chapter: 16 });
  VQBigWorldMapMgr.ins.goMapByEvtId(LINE);
  await opened(UINameConst.VQBigWorldNormalTip);
  const jade = DC.getItemCostNum("GOLD");
  await tapThrough("解谜");
  const view = await opened(UINameConst.VQElementConnectView);
  const lines = joinLanterns(VQMiniGameYuansuTbl.getCfg(1)!.map);

  // Beside the board the line is lost, and the next press draws again.
  drawLine(lines[0].slice(0, 2), false);
  stage.input.move(5, 5);
  stage.input.release(5, 5);
  for (const line of lines) drawLine(line);
  // The board is disabled while its notice is due, and so calls connectAll itself; the solved
  // puzzle is not lost.
  view.onClosePanel(); // before the notice has come
  await tapThrough("确定");
  (await opened(UINameConst.VQGetRewardView)).close();
  await play(400);
  expect(view.destroyed).toBe(true);
  expect(DC.getItemCostNum("GOLD") - jade).toBe(16);
  expectSameStock(game.player);
  await restartServer(game);
  // Read after the restart, this shows that the finished side line was stored by the server.
  expect(VQBigWorldMapMgr.ins.getMapDataByMapId(3)?.subLineFinishArr).toContain(LINE);
});

test("a level of the activity is claimed once it is joined, and the next comes with the next day", async () => {
  const game = await startGame({ serverDay: 57 });
  VQActivityManager.ins.openNamed("VQActivityMiniGame3View");
  const hall = await opened(UINameConst.VQActivityHallView2);
  const jade = DC.getItemCostNum("GOLD");
  for (const line of joinLanterns(VQActivityMiniGameYuansuTbl.getCfg(1)!.map)) drawLine(line);
  await tapThrough("确定");
  (await opened(UINameConst.VQGetRewardView)).close();
  // The claim has paid 8 and also closed the hall around the page.
  expect([DC.getItemCostNum("GOLD") - jade, hall.destroyed]).toEqual([8, true]);
  expectSameStock(game.player);
  await restartServer(game);
  expect(VQActivityManager.ins.getNodeByCfgId(3620)?.activityData.numArr).toEqual([1]);
});
