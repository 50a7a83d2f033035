import { expect, test } from "vitest";
import { tap } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { startGame } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { DC } from "../../manager/DataCenter";
import { UINameConst } from "../../manager/FGUI";
import { VQActivetaskTbl } from "../../tbl";
import { grant } from "../../../../server/player";
import { ServerCounter } from "../../../message/enums";
import { JumpView } from "../jump/JumpView";
import { type BagRow, initSub } from "./sections";

test("twelve entries give a title and rows of 5, 5 and 2; an empty section gives nothing", () => {
  const rows: BagRow<number>[] = [];
  initSub({ title: "空", list: [] }, rows);
  initSub({ title: "装备", list: Array.from({ length: 12 }, (_, at) => at) }, rows);
  expect(rows.map(({ title, list }) => title || list.length)).toEqual(["装备", 5, 5, 2]);
});

test("a quality is broken up once, however often the button is tapped, and better pieces stay", async () => {
  const [weak, better] = [401110, 410110];
  const { player } = await startGame({
    stock: { 421: 3 },
    prepare(player) {
      player.data.bagData.equipArr = [];
      grant(player, [
        [weak, 2],
        [better, 1],
      ]);
    },
  });
  const iron = DC.getItemCostNum(411);
  await tapThrough("装备", "背包");
  tap((await opened(UINameConst.VQBagMainView)).ui.m_tab_equip);
  await until("装备碎片");
  await tapThrough("分解");
  const { m_bottomView: bottom, m_list } = (await opened(UINameConst.VQEquipDecomposeView)).ui;
  const { m_filter1, m_filter2, m_filter3 } = bottom;
  const states = () =>
    [m_filter1, m_filter2, m_filter3].map(({ m_state }) => m_state.selectedIndex);
  // What was chosen piece by piece is let go of by the quality's button.
  for (const cell of m_list.cells) tap(cell);
  expect(states()).toEqual([2, 0, 0]);
  tap(m_filter1);
  expect(states()).toEqual([0, 0, 0]);
  tap(m_filter1);
  tap(m_filter2);
  expect(states()).toEqual([1, 2, 0]);
  expect(bottom.m_list_get.numItems).toBe(1);

  tap(bottom.m_btn_decompose);
  tap(bottom.m_btn_decompose);
  await until(() => DC.getItemCostNum(411) === iron + 4);
  await play(1000);
  for (const bag of [DC.getBagData(), player.data.bagData])
    expect(bag.equipArr.map(({ cfgId }) => cfgId)).toEqual([better]);

  // What is found meanwhile does not slip under the player's finger.
  player.send(grant(player, [[weak, 1]], "vq_drop"));
  await play();
  expect(m_list.cells.map(({ m_showArrow }) => m_showArrow.selectedIndex)).toEqual([1, 0]);
});

test("the day's task of breaking equipment up leads to where it is done", async () => {
  await startGame();
  JumpView.jump(
    VQActivetaskTbl.getAllCfg().find(({ type }) => type === ServerCounter.EquipBrokenUp)!.moduleID!,
  );
  await tapThrough("分解");
  await opened(UINameConst.VQEquipDecomposeView);
});
