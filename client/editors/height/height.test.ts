/*
 * Works the height editor through its buttons and fields as a user would. Two figures are added, a
 * frame is played so that the layout runs, and places, scales and bars are compared with what the
 * grid gives; then the grid is changed and a figure deleted.
 */
import { expect, test } from "vitest";
import { MetaManager } from "../../../engine";
import { loadTables } from "../../../tables";
import { freshStart, play } from "../../../testing/bench";
import { zvCfg } from "../../cfg/zvCfg";
import { installArt } from "../../src/art";
import { work } from "../worked";
import { actorHeightEditor } from ".";

test("figures stand on a line of the grid, each under a bar of its own size at the game's height", async () => {
  freshStart();
  loadTables();
  installArt();
  const at = work(actorHeightEditor);
  const { previews } = at.editor;
  for (const name of ["101 偷笋鼠", "207 收费黑熊"]) {
    at.tap(name);
    at.tap(`加入${name}`);
  }
  await play();
  const bear = previews[1];
  const { x, y, scaleX } = bear.sk!;
  expect([previews[0].sk!.y, y, scaleX]).toEqual([1600, 1600, 1.25]);
  expect(x).toBeGreaterThan(previews[0].sk!.x);
  const top = -MetaManager.getSpineMeta(bear.url).height;
  expect(bear.hpBar).toMatchObject({ x: 0, y: top + zvCfg.hpBarOffset });
  expect(bear.hpBar.scaleX * scaleX).toBeCloseTo(1);

  at.fill("格高", 60, "0");
  await play();
  expect(bear.sk!.y).toBe(1799);
  at.tap("删除");
  expect(previews).toEqual([bear]);
});
