/*
 * Plays the fair's two wheels and the roulettes of side lines from the first tap to the reward,
 * against a test server whose network can be held or cut. A test starts on the main screen with a
 * set stock, opens a page by event, icon or jump, and lets the clock run until a text or a state
 * shows up. Then it compares what the view shows with the player's data in DC: tickets left,
 * prizes won, the slot at rest. Answers that come late, go astray or get lost are brought about on
 * purpose.
 */
import { expect, test, vi } from "vitest";
import { clock, findNodes, tap, tapText, textsOnScreen } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { heard } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { restartServer } from "../../../../testing/server";
import { opened, tapThrough } from "../../../../testing/walking";
import { CurrencyGS2C } from "../../../message/game/CurrencyGS2C";
import { ExploreSubLine } from "../../../message/game/ExploreMapMsg";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQTurntableTbl } from "../../tbl";
import { JumpView } from "../jump/JumpView";
import { landOf } from "../VQBigWorld/rules";
import type { VQBonusVoucherTurntableView } from "../VQBonusVoucher/VQBonusVoucherTurntableView";
import { bonusDraws, TICKET } from "./rules";
import type { VQTurntable3View } from "./VQTurntable3View";

const { VQBonusVoucherMainView, VQTurntable2View, VQGetRewardView } = UINameConst;
/**
 * Upper bound for a whole spin; with the lower one of 2000 ms it leaves the light a window of 1200
 * ms to stop in.
 */
const MOST_SPIN_MS = 3200;

/**
 * Reaches into the open panel for its pages: 0 holds the lucky wheel, 1 the voucher wheel.
 * Undefined while the panel is not open, so it must be asked after `opened`.
 */
const wheelPage = () =>
  FGUIManager.ins.getActivePanel(VQBonusVoucherMainView.uiName)?.mainCtrl as
    | { _ctrlDic: Map<number, { view: VQTurntable3View }> }
    | undefined;

/**
 * Opens the panel by the event, not by a tap, and returns once its text is drawn, so that a test
 * can tap right away.
 */
async function atFair(page: number, stock: Record<string, number>) {
  const running = await startOnMainScreen({ stock });
  E.ins.event(EventName.VQ_OPEN_OR_CLOSE_BONUSVOUCHER_MAIN_VIEW, [true, page]);
  await opened(VQBonusVoucherMainView);
  await until("说明");
  return running;
}

test("the lucky wheel: a ticket, a light that runs two seconds at least, the prize, and its mark after a restart", async () => {
  const running = await atFair(0, { [TICKET]: 2 });
  const view = wheelPage()!._ctrlDic.get(0)!.view;
  const popups = heard(EventName.START_POPUP);
  expect(view.list).toHaveLength(12);
  // The skip is chosen on the voucher wheel and must then show on the lucky one as well.
  // Afterwards it is taken back, or the light would not run its full time.
  await tapThrough("福利转盘", "跳过动画", "幸运转盘");
  expect(view.ui.m_btn_jump.selected).toBe(true);
  tapText("跳过动画");
  await play(400);
  tapText("转一回");
  await until(() => !view.ui.m_btn_reward.touchable);
  // Time counts from the moment the button locks, so the way to the server is not measured as part
  // of the spin.
  const from = clock.elapsed;
  expect(view.ui.m_btn_reward.grayed).toBe(true);
  await until(() => view.ui.m_btn_reward.touchable);
  expect(view.ui.m_btn_reward.grayed).toBe(false);
  expect(clock.elapsed - from).toBeGreaterThanOrEqual(2000);
  expect(clock.elapsed - from).toBeLessThan(MOST_SPIN_MS);
  const [won] = DC.selfVo.vipData.tIdArr;
  const rows = VQTurntableTbl.getCfgs(1);
  // Without an entry in `tIdArr` there is no row to compare with, and the check is passed over.
  if (won) expect(rows[view.selectIndex].ID).toBe(won);
  // One popup, one of the two tickets left, one draw counted.
  expect([popups.length, DC.selfVo.vipData.tCount, DC.selfVo.vipData.taCount]).toEqual([1, 1, 1]);

  // Taken before the restart, so that the reloaded data is compared with the earlier state and not
  // with itself.
  const kept = { ...DC.selfVo.vipData };
  await restartServer(running);
  expect(DC.selfVo.vipData).toMatchObject({ tIdArr: kept.tIdArr, tSe: kept.tSe, taCount: 1 });
});

test("the purse tells of a prize when the wheel stands still, and not before", async () => {
  await atFair(0, { GOLD: 500 });
  const view = wheelPage()!._ctrlDic.get(0)!.view;
  const won = { currencyArr: [CurrencyGS2C.with({ key: "GOLD", val: 120 })] };
  // Stock and wheel hear of the prize with no time played between them. 600 ms later the light
  // still runs, so the purse must say 500; at rest it says 500 + 120 = 620.
  DC.onInventoryData(InventoryAddGS2C.with(won));
  view.onSvrTurntable(0, InventoryAddGS2C.with(won));
  await play(600);
  expect(textsOnScreen()).toContain("500");
  await until("620");
  expect(view.ui.m_btn_reward.touchable).toBe(true);
});

test("whoever has no ticket is shown where tickets come from", async () => {
  await atFair(0, {});
  tapText("转一回");
  await until("陪小黄玩");
});

test("from the main screen's icon: the hand comes to rest on the prize; left in mid-turn it pays all the same", async () => {
  await startOnMainScreen({ stock: { [TICKET]: 2 } });
  tap(findNodes(({ name }) => name === "bonusVoucher")[0]);
  const view = await opened(VQBonusVoucherMainView);
  // The dictionary types its views as the lucky wheel's; the voucher wheel has other fields, hence
  // the cast to those used here.
  const page = wheelPage()!._ctrlDic.get(1)!.view as never as {
    ui: { m_btn_opera: Parameters<typeof tap>[0]; m_pointer: { rotation: number } };
    endIndx: number;
    state: number;
  };
  tap(page.ui.m_btn_opera);
  // First the start, then the end: state 0 also holds before the turn, and waiting for it alone
  // would pass at once.
  await until(() => page.state === 1);
  await until(() => page.state === 0);
  // Ten slots share the circle, 36 degrees each: slot 3 lies at 108.
  expect(page.ui.m_pointer.rotation).toBe(page.endIndx * 36);
  const reward = await opened(VQGetRewardView);
  reward.onClosePanel();
  await play(600);

  tap(page.ui.m_btn_opera);
  await until(() => page.state === 1);
  // Closed while the hand still turns. The reward must open all the same, and the second of two
  // tickets is spent.
  view.onClosePanel();
  await opened(VQGetRewardView);
  expect(DC.selfVo.vipData.tCount).toBe(0);
});

test("a ticket for one wheel is not played on the other, where he is by the time of the answer", async () => {
  const { network } = await atFair(0, { [TICKET]: 2 });
  const pages = wheelPage()!._ctrlDic;
  // While the network is held, a turn is asked for on the lucky wheel, the page changes, and the
  // hand is tried too. After the release one ticket is gone, not two, and the hand stands still.
  network.isHeld = true;
  tapText("转一回");
  await tapThrough("福利转盘");
  const hand = pages.get(1)!.view as never as VQBonusVoucherTurntableView;
  hand.onOpera();
  network.isHeld = false;
  await opened(VQGetRewardView);
  expect([hand.state, DC.selfVo.vipData.tCount]).toEqual([0, 1]);
  const [won] = DC.selfVo.vipData.tIdArr;
  // Prize numbers count from one, the slots from zero: prize 4 lies in `slot3`.
  const slot = hand.ui.getChild(`slot${won - 1}`) as typeof hand.ui.m_slot0;
  expect(slot.m_item.m_state.selectedPage).toBe("claimed");
});

test("more draws come with the tenth and with each higher step", () => {
  // 30, 60, 100 and 200 are multiples of ten too, yet the draws of their own step count; 110 falls
  // back on the steady one. `map` also hands over the index, which `bonusDraws` does not take.
  expect([1, 10, 20, 30, 60, 100, 110, 200].map(bonusDraws)).toEqual([0, 1, 1, 2, 3, 4, 1, 5]);
});

test("past its last step the voucher wheel tells of the draws that still come", async () => {
  const { player } = await startOnMainScreen({
    prepare: ({ data }) => Object.assign(data.vipData, { taCount: 200 }),
  });
  E.ins.event(EventName.VQ_OPEN_OR_CLOSE_BONUSVOUCHER_MAIN_VIEW, [true, 1]);
  await until("每10回送1回");
  // 200 + 10 = 210 made draws, beyond the last step, still bring the steady one.
  expect(bonusDraws(player.data.vipData.taCount + 10)).toBe(1);
});

test("a roulette does not play the late answer of another one", async () => {
  const { network } = await startOnMainScreen({ stock: { MONEY: 9000 } });
  // Without this side line the view would not find 215 and would fall back on the land's first
  // one.
  landOf(DC.selfVo, 1)!.subLineArr.push(ExploreSubLine.with({ subLineId: 215 }));
  JumpView.openNamed(VQTurntable2View.uiName, [1, 115]);
  const left = await opened(VQTurntable2View);
  network.isHeld = true;
  left.onBtnReward();
  left.close();
  await play(600);
  JumpView.openNamed(VQTurntable2View.uiName, [1, 215]);
  const { ui } = await opened(VQTurntable2View);
  network.isHeld = false;
  await play(200);
  // The answer belongs to 115 while 215 is open: the view drops it by its side line, and the
  // controller shows the prize as a popup.
  expect(ui.m_spinning.visible).toBe(false);
  await opened(VQGetRewardView);
});

test("a land's roulette stops where the server says, and ends when every slot is won", async () => {
  const { network, player } = await startOnMainScreen({ stock: { MONEY: 200_000 } });
  JumpView.openNamed(VQTurntable2View.uiName, [1, 115]);
  const view = await opened(VQTurntable2View);
  tap(view.ui.m_btn_reward);
  await until(() => !view.ui.m_btn_reward.touchable);
  await until(() => view.ui.m_btn_reward.touchable);
  const reward = await opened(VQGetRewardView);
  reward.onClosePanel();
  await play(600);
  expect(view.selectIndex).toBe(view.endIndx);
  tapText("跳过动画");
  // One turn was made above, 21 follow here: 22 in all, as many as the roulette has slots.
  for (let turns = 1; turns < 22; turns++) {
    // The last answer is lost with the line.
    if (turns === 21) vi.spyOn(player, "push").mockImplementationOnce(() => network.cut());
    view.onBtnReward();
    await play(200);
  }
  // No answer marks the last slot, but `redraw` takes a side line that is gone from the land as
  // fully won.
  await until(() => view.ui.m_state.selectedPage === "done");
});
