/*
 * Puts the kit's parts on the stage of a started game, taps them or changes what they depend on,
 * and reads back the texts and states that a player would see. Stock, server time and the player's
 * guild are changed through the managers, not on the parts. Steps within a test build on one
 * another, so the expected numbers hold only in the order given. The last test wraps bare frames
 * in a view and counts how often they ask to close.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { component, liveCounts, tap, textsOnScreen, uiRoot } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { notices } from "../../../../testing/heard";
import { type RunningGame, startGame } from "../../../../testing/startGame";
import { GoalsView, RanksView } from "../../../gallery/filled";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { cUnionData } from "../../../message/vq/unionData";
import { celebration } from "../../../res/ui/VQCommon/showcase";
import {
  cost,
  countdown,
  dialogFrame,
  dim,
  purchaseButton,
  screen,
} from "../../../res/ui/VQCommon";
import { DC } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import { ServerTime } from "../../utils/ServerTime";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { PurchaseForm } from "./VQPurchaseButton";

/** Of the least size. */
const FIVE_LETTERS = 5 * 30;

let game: RunningGame;

beforeEach(async () => {
  // The costs below are set against these 100: 120 in one test and 110 in another are too dear
  // until gold is added.
  game = await startGame({ stock: { GOLD: 100 } });
});

function gainGold(amount: number): void {
  const delta = new InventoryAddGS2C();
  delta.addCurrency("GOLD", amount, false);
  DC.addInventoryToC(delta);
}

test("a claim button does what its reward's state allows, and the rewards are ticked off", async () => {
  const view = GoalsView.make();
  uiRoot.addChild(view.ui);
  view.enable([["GOLD", 5]]);
  const [claimable, leading, waiting] = view.ui.m_list.cells;
  const [told, close, rowTap] = [notices(), vi.spyOn(view, "close"), vi.fn()];
  view.ui.m_list.onClickItem(null, rowTap);
  // Four taps bring two notices and a single close, and the row's own click handler hears none of
  // them: a tap on the button must not count as a tap on its row.
  for (const row of [claimable, claimable, leading, waiting]) tap(row.m_claim);
  expect([told, close.mock.calls.length, rowTap.mock.calls]).toEqual([
    ["已领取", "条件未达成"],
    1,
    [],
  ]);
  expect(textsOnScreen(claimable.m_claim)).toEqual(["已领取"]);
  const [reward] = claimable.m_rewards.cells;
  expect(reward.m_state.selectedPage).toBe("claimed");
  tap(reward);
  await until("玉币");
  expect(rowTap).not.toHaveBeenCalled();
});

test("a cost sums equal keys and follows the stock, also over a time off stage", () => {
  const line = uiRoot.addChild(cost().create());
  const [told, turns] = [notices(), [] as boolean[]];
  line.onChanged(null, ({ isEnough }) => turns.push(isEnough));
  // Both GOLD entries are added up and then doubled by the last argument: (40 + 20) * 2 = 120,
  // against a stock of 100. The entry with count 0 leaves no text.
  line.show(
    [
      ["GOLD", 40],
      ["GOLD", 20],
      [1, 0],
    ],
    2,
  );
  expect([textsOnScreen(line), line.check(), told]).toEqual([["100", "/120"], false, ["玉币不足"]]);
  gainGold(20);
  line.removeFromParent();
  // Off the stage the line tells nothing, though 119 no longer covers 120. It compares again when
  // it is put back, and only then comes the third turn.
  gainGold(-1);
  expect(turns).toEqual([false, true]);
  uiRoot.addChild(line);
  expect([textsOnScreen(line), turns]).toEqual([
    ["119", "/120"],
    [false, true, false],
  ]);
});

test("a price that he cannot pay is red on the button of an offer too, until he can", () => {
  const button = uiRoot.addChild(purchaseButton().create());
  const { fill } = button.m_title;
  const isRed = () => button.m_title.fill !== fill;
  button.setType(PurchaseForm.Cost, ["GOLD", 110]);
  const seen = [isRed()];
  gainGold(10);
  seen.push(isRed());
  button.setType(PurchaseForm.Cost, ["GOLD", 111]);
  seen.push(isRed());
  button.setType(PurchaseForm.Receive);
  expect([...seen, isRed()]).toEqual([true, false, true, false]);
});

test("a countdown runs on the server's time and ends once, even if that was while it was away", async () => {
  const time = uiRoot.addChild(countdown("还剩 {time}").create());
  // The handler sets the countdown anew from inside its own call, with an end long past. That must
  // show the closing words without calling the handler again.
  const onEnd = vi.fn(() => time.until(0, { ended: "已结束", onEnd }));
  // 90,000 seconds are one day of 86,400 and one hour of 3,600.
  time.until(ServerTime.serverTime + 90_000, { onEnd });
  expect(textsOnScreen(time)).toEqual(["还剩 1天1小时"]);
  ServerTime.resetServerTime(ServerTime.serverTime + 89_990);
  await play(3100);
  expect(textsOnScreen(time)).toEqual(["还剩 00:00:07"]);

  const { timers } = liveCounts();
  time.removeFromParent();
  expect(liveCounts().timers).toBe(timers - 1);
  // Seven seconds were left, so the end passes while the part is away and its timer is gone. The
  // end is told after the return.
  await play(8000);
  expect(onEnd).not.toHaveBeenCalled();
  uiRoot.addChild(time);
  await play(3000);
  expect([textsOnScreen(time), onEnd.mock.calls.length]).toEqual([["已结束"], 1]);
});

test("a countdown that is set anew between its end and its next tick still tells of the end, once", async () => {
  const time = uiRoot.addChild(countdown().create());
  const endTime = ServerTime.serverTime + 3600;
  const onEnd = vi.fn(() => time.until(endTime, { onEnd }));
  time.until(endTime, { onEnd });
  ServerTime.resetServerTime(endTime + 5); // a phone has slept over it
  // The same end is set again when it has passed but no tick has noticed it. It must not get lost,
  // nor be told twice, although the handler sets it once more.
  time.until(endTime, { onEnd });
  await play(3000);
  expect(onEnd).toHaveBeenCalledTimes(1);
});

test("a ranking finds the own row, says when there is none, and opens a player's card", async () => {
  const { m_ranks: ranks } = uiRoot.addChild(RanksView.make().ui);
  const { username, nickname } = DC.selfVo;
  const other = game.server.residents[0].data;
  ranks.show([], () => ({}));
  const none = ["还没有人上榜", "未上榜"];
  // Its answer may be on the way.
  expect(textsOnScreen(ranks).filter((text) => none.includes(text))).toEqual([]);
  await play();
  expect(textsOnScreen(ranks)).toEqual(expect.arrayContaining([...none, nickname]));

  const rows = [other, {}, {}, { username, nickname }];
  // The own row is found by its username, fourth here, and its score of 399,997 is cut to 39.9万,
  // not rounded up to 40. The first three places have pages of their own; the fourth falls back to
  // page 0.
  ranks.show(rows, (_, index) => ({ score: 400_000 - index }));
  expect(ranks.m_list.cells.map(({ m_place }) => m_place.selectedIndex)).toEqual([1, 2, 3, 0]);
  expect([textsOnScreen(ranks.m_own), ranks.m_empty.visible]).toEqual([
    ["4", nickname, "39.9万"],
    false,
  ]);
  // `place` counts from zero, so 211 reads as 212.
  ranks.showRanking({ rankId: 1, rows: [], place: 211, score: 12 }, (floor) => `第${floor}层`);
  expect(textsOnScreen(ranks.m_own)).toEqual(expect.arrayContaining(["212", "第12层"]));
  VQGuildMgr.ins.selfGuildInfo = Object.assign(new cUnionData(), { fName: "提灯夜行" });
  // His guild stands there where the others' do.
  for (const [fName, told] of [
    ["汤勺另算", "提灯夜行"],
    ["", nickname],
  ]) {
    // When the others' rows carry no guild name, the own row ends with the nickname, even though
    // he has a guild.
    ranks.show([{ ...other, fName }], () => ({}));
    expect(textsOnScreen(ranks.m_own).at(-1)).toBe(told);
  }

  const rewards = [101, 102, 103].map((item): [number, number] => [item, 1]);
  ranks.show(rows, () => ({ score: 47_497_000, rewards }));
  expect(ranks.m_list.cells[0].m_name.width).toBeGreaterThan(FIVE_LETTERS);
  ranks.show(rows, () => ({}));
  tap(ranks.m_list.cells[0].m_head);
  await until("玩家信息");
});

test("frames close by their mask and their button, unless the view says otherwise", () => {
  const frame = (close?: "m_back" | false) => dialogFrame({ title: "提示", close }, {});
  // A handler of the view's own on the mask takes the place of closing, which is why that case
  // expects 0.
  const own = (view: FUIBase) => view.ui.getChild("mask")?.onClick(view, () => {});
  const cases = [
    { body: frame("m_back"), closings: 2 },
    { body: frame(false), closings: 0 },
    { body: frame("m_back"), says: { closesOnMask: false }, closings: 1 },
    { body: frame("m_back"), says: { closesOnButton: false }, awake: own, closings: 0 },
    { body: celebration("恭喜", {}, {}), closings: 1 },
    { body: screen({ m_mask: dim() }), closings: 0 },
    { body: screen({ m_mask: dim() }), says: { closesOnMask: true }, closings: 1 },
  ];
  const counts = cases.map(({ body, says, awake }) => {
    const ui = component<unknown>("KitTest", "Framed", body).create();
    const onClosePanel = vi.fn();
    // With `onClosePanel` replaced nothing really closes, so the clicks on mask and button can
    // both be counted.
    const view = Object.assign(new FUIBase(), says, { onClosePanel });
    view.onAwake = () => awake?.(view);
    view.wrap(uiRoot.addChild(ui));
    for (const name of ["mask", "back"]) ui.getChild(name)?.fireClick();
    return onClosePanel.mock.calls.length;
  });
  expect(counts).toEqual(cases.map(({ closings }) => closings));
});
