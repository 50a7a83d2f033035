/*
 * Plays the digging through the real screens against a test server: single and quick strokes, the
 * change of piles, a restart, the first picks and a refused dig. The client's side is read from
 * `DC` and the open view, while the last two tests also change the player's data directly to set
 * up their case.
 */
import { expect, test } from "vitest";
import { tapText, textsOnScreen } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { ask } from "../../../../testing/commands";
import { dismissPopups } from "../../../../testing/exploring";
import { moveClock, restartServer } from "../../../../testing/server";
import { startGame } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { eCmdType } from "../../../message/commands";
import { FunctionOpenType } from "../../../message/enums";
import { toJson } from "../../../message/json";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { VQMaterialCtr } from "./VQMaterialCtr";

const [PICK, SAND, PLACE_MAIL] = [211, 411, 7800];

/**
 * Read anew at each call, since an answer replaces the record object.
 */
const pile = () => VQMaterialCtr.ins.getInfoByTp(1);

async function atPile(picks: number) {
  const game = await startGame({ stock: { [PICK]: picks, [SAND]: 0 } });
  await tapThrough("营地", "采集", "去采集");
  return { game, view: await opened(UINameConst.VQMaterialCollectView) };
}

test("a pile is dug out stroke by stroke and at once, then the next one comes; it lasts a restart", async () => {
  const { game, view } = await atPile(9);
  expect(view.ui.m_pro_k.value).toBe(100);
  await tapThrough("开挖");
  expect([DC.getItemCostNum(PICK), pile().count]).toEqual([8, 1]);
  expect(view.ui.m_pro_k.value).toBeCloseTo((100 * pile().volNum) / 75);

  await tapThrough("一口气挖完");
  // One of the first pile's five strokes is done and 8 picks are left, so the quick price is for
  // min(5 - 1, 8) = 4.
  expect(textsOnScreen()).toContain("/4");
  await tapThrough("开挖");
  expect([DC.getItemCostNum(PICK), pile().allCount, view.isPlayNext]).toEqual([4, 1, true]);
  expect(DC.getItemCostNum(SAND)).toBeGreaterThanOrEqual(6);
  await until("铁砂坡 · 第2堆");
  // Quick mode is still on, so the 4 picks left go in one request; the second pile needs more than
  // 4 and stays unfinished.
  await tapThrough("开挖");
  expect([DC.getItemCostNum(PICK), pile().count]).toEqual([0, 4]);

  const sand = DC.getItemCostNum(SAND);
  const { server } = await restartServer(game);
  expect([pile().allCount, pile().count, DC.getItemCostNum(SAND)]).toEqual([1, 4, sand]);
  // Closed and opened afresh, the view has to read the quick switch from the device.
  FGUIManager.ins.closePanel(UINameConst.VQMaterialCollectView.uiName);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMaterialCollectView);
  expect((await opened(UINameConst.VQMaterialCollectView)).ui.m_quick.selected).toBe(true);
  await moveClock(server, 7 * SECONDS_PER_DAY);
  const letter = await until(() =>
    DC.selfVo.mailData.mailArr.find(({ mailCfgId }) => mailCfgId === PLACE_MAIL),
  );
  const { value1 } = await ask(eCmdType.mailDatas, [], [toJson([letter.mailId])]);
  expect(value1.join()).toContain("铁砂坡");
});

test("the opening brings the first picks", async () => {
  const { player } = await startGame({ stock: { [PICK]: 0 } });
  delete player.data.openReward[FunctionOpenType.Activity];
  await ask(eCmdType.openReward, [FunctionOpenType.Activity]);
  // The stock began at 0, so the dig is granted only if the opening has brought a pick.
  expect((await ask(eCmdType.materialGet, [1, 1])).refusal).toBe(0);
});

test("without a pick the button offers one, and a refused dig leaves the next one possible", async () => {
  const { game, view } = await atPile(0);
  await tapThrough("开挖", "购买");
  await until(() => DC.getItemCostNum(PICK) === 1);
  const { itemArr } = game.player.data.bagData;
  // With the bag emptied behind the client's back, its own count is still 1, so the tap sends a
  // dig instead of offering a purchase, and that dig is refused.
  const held = itemArr.splice(0);
  await opened(UINameConst.VQGetRewardView);
  dismissPopups();
  await play(1000);
  await tapThrough("开挖");
  expect([pile().count, view.isPlayNext]).toEqual([0, false]);
  // With the items back the next tap must succeed: the refused request was counted down, so
  // `maxCount` is worked out anew.
  itemArr.push(...held);
  tapText("开挖");
  await until(() => pile().count === 1);
});
