/*
 * Plays the souls pages as a player would, with taps, drags and direct requests against a test
 * server, and checks what comes of it. A test starts a game from `rich` or `settled`, acts, waits
 * with `until` or `play`, and then compares the client's record, read through `souls`, with the
 * screen and often with the server's player. Drags go through `lift` and `drop`, which share the
 * point of the finger, so a `drop` belongs to the latest `lift`. Several tests act on purpose
 * before an answer has come, so the places of the waits are part of what is tested.
 */
import { expect, test } from "vitest";
import { stage, tap, tapText, textsOnScreen, type UIObject } from "../../../../engine";
import { grant, pay } from "../../../../server/players";
import { Refused } from "../../../../server/refuse";
import { play, until } from "../../../../testing/bench";
import { ask, expectSameStock } from "../../../../testing/commands";
import { notices } from "../../../../testing/heard";
import { moveClock, restartServer } from "../../../../testing/server";
import { startGame, type StartOptions } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { eCmdType } from "../../../message/commands";
import {
  HorcruxPlateData,
  VQ_oneHorcruxData,
  VQ_oneHSData,
} from "../../../message/vq/VQHorcruxMsg";
import { DC, enumBlackboard } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { ReddotType } from "../VQReddot/ReddotType";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { ItemUseMgr } from "../VQTips/ItemUseMgr";
import * as VQHQ from "./VQHQ";
import { lampCost } from "./rules/lamps";
import { HQPage, VQHQCtrl } from "./VQHQCtrl";
import type { VQHQHunHuanView } from "./VQHQHunHuanView";
import type { VQHQHunLingView } from "./VQHQHunLingView";
import type { VQHQZhaoHunView } from "./VQHQZhaoHunView";

/**
 * A test that spreads this and then names its own `stock` replaces the whole table, not single
 * entries: with `stock: { 203: 50 }` the money, gold and oil given here are gone as well.
 */
const rich: StartOptions = {
  shipGrade: 40,
  cLv: 12,
  stock: { MONEY: 900_000, GOLD: 3000, 641: 400, 203: 30, 5701: 60, 5705: 60 },
};
type Request = [command: eCmdType, value: number[], texts?: string[]];
/**
 * `settled` gives all three the same cfgId and colours, so they share one pile in the bag, which
 * reads ×3. Each fills three cells of a plate.
 */
const STONES = [901, 902, 903];
/**
 * A function and not a constant, so that each assertion reads the record that `DC.selfVo` holds at
 * that moment.
 */
const souls = () => DC.selfVo.vq_horcruxData;

/** A lamp that fights, and stones that no guide speaks of. */
const settled: StartOptions = {
  ...rich,
  prepare({ data: { vq_horcruxData: record } }) {
    Object.assign(record, { curId: 5201, isGetReward3To1: true });
    record.horcruxDic[5201] = VQ_oneHorcruxData.with({ id: 5201, lv: 1 });
    record.hsfDic[2] = HorcruxPlateData.with({ lv: 2 });
    for (const id of STONES)
      record.stoneDic[id] = VQ_oneHSData.with({ id, cfgId: 105, colorArr: [1, 1, 1] });
  },
};

/**
 * The main view opens before the page inside it exists, so two waits follow each other: one for
 * the window, one for the page's view. The 400 afterwards lets the page settle before positions
 * are measured. Nothing checks `T` against `page`; the caller has to name the matching view.
 */
async function openPage<T>(page: HQPage): Promise<T> {
  E.ins.event(EventName.VQ_HQ_MAIN_OPEN_CLOSE, [true, page]);
  const main = await opened(UINameConst.VQHQMainView);
  const view = await until(() => findView(main.mainCtrl as VQHQCtrl, page));
  await play(400);
  return view as T;
}

/**
 * Reaches past the controller's types into `_ctrlDic`, so the compiler won't notice if that field
 * is renamed. The result is undefined as long as the page has no view, and that is what `openPage`
 * waits on.
 */
const findView = (ctrl: VQHQCtrl, page: HQPage) =>
  (ctrl as unknown as { _ctrlDic: Map<number, { view?: object }> })._ctrlDic.get(page)?.view;

/**
 * In global coordinates, the ones that `stage.input` is given, so the result can be pressed
 * directly.
 */
const middleOf = (thing: UIObject) => {
  const { x, y, width, height } = thing.localToGlobalRect();
  return { x: x + width / 2, y: y + height / 2 };
};

/** Down on the thing, and so far that the middle of the stone hangs over that point. */
function lift(thing: UIObject, x: number, y: number) {
  // Measured before the press, because the thing may move or vanish from its place once it is
  // lifted.
  const from = middleOf(thing);
  stage.input.press(from.x, from.y);
  stage.input.move(from.x, from.y - 40);
  stage.input.move(x, y + 130);
  // Kept for `drop`, which lets go exactly where the finger stopped. For a stone whose middle
  // hangs at (60, 250) that is (60, 380).
  finger = [x, y + 130];
}

/**
 * Module state that outlives a single test: a `drop` without a `lift` before it would release at
 * the point of an earlier drag, or at (0, 0).
 */
let finger: [x: number, y: number] = [0, 0];
const drop = () => stage.input.release(...finger);

/** Does what the hand has just shown. */
function followHand({ ui }: VQHQHunHuanView, pile: UIObject) {
  // The hand's position is local to the page and has to be turned into global coordinates before a
  // finger can go there.
  const { x, y } = ui.localToGlobal(ui.m_hand.x, ui.m_hand.y);
  // `lift` adds 130 to the height it is given, so 130 is taken off here and the finger itself ends
  // on the hand: with the hand at 600, `lift` gets 470 and moves to 600.
  lift(pile, x, y - 130);
  drop();
}

/** The point at which a stone of so many cells lies on the cell. */
function cellAt({ pan }: VQHQHunHuanView, row: number, col: number, rows = 1, cols = 1) {
  // Rows and columns count from 1, and the backgrounds are numbered from 0 in rows of seven that
  // include a border. Were both borders 2, row 1 and column 1 would be (0 + 2) * 7 + 0 + 2, which
  // is `bg16`.
  const cell = pan.ui.getChild(`bg${(row - 1 + pan.rBorder) * 7 + col - 1 + pan.cBorder}`)!;
  const { x, y } = middleOf(cell as UIObject);
  // A cell measures 99 before zoom. From the middle of the first cell to the middle of the whole
  // stone is half of the remaining cells: for one row of three columns that is 2 * 99 / 2, so 99
  // times the zoom to the right, and nothing downward.
  return [x + ((cols - 1) * 99 * pan.zoom) / 2, y + ((rows - 1) * 99 * pan.zoom) / 2] as const;
}

/**
 * Joins two parallel arrays by index, the stone from `storeArr` and its place from `storeX_Y`,
 * into entries such as [105, 1, 1]. A plate without a record counts as empty.
 */
const laid = (colour = 1) =>
  (souls().hsfDic[colour]?.storeArr ?? []).map(({ cfgId }, at) => [
    cfgId,
    ...souls().hsfDic[colour].storeX_Y[at],
  ]);

test("from the camp: a first lamp, the free stones onto the plate, the plate rises, and all is there after a restart", async () => {
  const game = await startGame(rich);
  // Taken before anything is lit, as the measure for the comparison near the end of the test.
  const power = DC.selfVo.combatPower;
  tapText("营地");
  const camp = await opened(UINameConst.VQMainCampsiteView);
  camp.ctr.moveBuild(camp.panel.m_horcrux, false);
  tap(camp.panel.m_horcrux);
  await tapThrough("跳过");
  await opened(UINameConst.VQHQHLSelectView);
  await tapThrough("就是它了");
  const greeting = await opened(UINameConst.VQHQHLGetView);
  tap(greeting.ui.m_mask);
  await opened(UINameConst.VQHQMainView);
  expect([souls().curId, FGUIManager.ins.getActivePanel("VQHQHLSelectView")]).toEqual([
    5201,
    undefined,
  ]);
  // What ten players have earned for everybody calls from a dark lamp, too.
  await until(() => VQHQ.owesTop(5203, 1));

  // What the first light gives is told above the button, which stays under the thumb.
  const fire = await openPage<VQHQHunLingView>(HQPage.Lamp);
  const place = middleOf(fire.ui.m_btn_one);
  tapText("点一盏");
  // The number changes with the answer while the animation may still be running, so both are
  // waited for before the button is measured again.
  await until(() => souls().fire.num === 1 && !fire.isPlaying);
  expect(middleOf(fire.ui.m_btn_one)).toEqual(place);

  await tapThrough("魂盘");
  const page = await openPage<VQHQHunHuanView>(HQPage.Plates);
  // Pairs the pile to be lifted with the guide's step in which the hand points out its place; the
  // steps have to be followed in this order.
  for (const [at, step] of [
    [4, "guideStep5"],
    [5, "guideStep6"],
  ] as const) {
    await until(() => page.handAniName === step);
    // The hand is moving while it shows the way. Its position is read only after this time, or the
    // stone would be dropped somewhere along the path.
    await play(1100);
    followHand(page, page.ui.m_list_bag.cells[at]);
  }
  await until(() => page.handAniName === "guideStep8");
  expect(page.ui.m_hint.text).toMatch(/化进盘里/); // before he gives his stones away
  expect(laid()).toEqual([
    [105, 1, 1],
    [106, 1, 2],
  ]);
  // Rising uses up the stones that fill the plate: afterwards nothing is laid on it, and the four
  // stones left are those in the bag.
  tap(page.ui.m_btn_up);
  await play(400);
  expect([souls().hsfDic[1].lv, laid(), Object.keys(souls().stoneDic).length]).toEqual([2, [], 4]);
  expect(textsOnScreen()).toContain("魂盘升到2级，又空出了新的格子");
  expect([page.ui.m_hand.visible, DC.getBoardVal(enumBlackboard.GuideState)]).toEqual([
    false,
    false,
  ]);
  expect(DC.selfVo.combatPower).toBeGreaterThan(power);
  expectSameStock(game.player);

  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQHQPanFormView, { args: [1, true] });
  const { m_list } = (await opened(UINameConst.VQHQPanFormView)).ui;
  await play(800);
  expect(m_list.cells[0].m_head.m_icon.alpha).toBe(1); // the plate just reached is as bright as the others

  // The player handed back by the restart is the one to compare with, not `game.player` from
  // before it.
  const { player } = await restartServer(game);
  // The trip through JSON reduces both sides to plain data, so only what can be stored is
  // compared.
  expect(JSON.parse(JSON.stringify(souls()))).toEqual(
    JSON.parse(JSON.stringify(player.data.vq_horcruxData)),
  );
  expect(souls().hsfDic[1].lv).toBe(2);
});

test("a first lamp whose answer was lost with the line is chosen, and the souls open", async () => {
  const { player, network } = await startGame(rich);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQHQHLSelectView);
  const { m_list } = (await opened(UINameConst.VQHQHLSelectView)).ui;
  // Cells count from 0, so this is the third lamp, 5203. Choosing another than the first lets a
  // lost choice show up in the last assertion.
  tap(m_list.cells[2]);
  // He has chosen, and the line comes back before he says so.
  E.ins.event(EventName.STATE_RENEWED, [true]);
  await play();
  await tapThrough("就是它了");
  // The line goes right after the request, before the client has dealt with an answer. Client and
  // server must still end with the same lamp, whichever of them knew of it first.
  network.cut();
  await opened(UINameConst.VQHQMainView);
  expect([souls().curId, player.data.vq_horcruxData.curId]).toEqual([5203, 5203]);
});

test("fragments of a lamp that burns make no other, and the present of it falls to fragments", async () => {
  const { player } = await startGame(rich);
  const [LAMP, FRAGMENT] = [5201, 5701];
  // Lights the lamp with the 60 fragments of the stock, so the 60 that are waited for further down
  // can only be those of the present.
  await ask(eCmdType.horcrux1, [LAMP, 0]);
  await play(800);
  FGUIManager.ins.closePanel(UINameConst.VQHQHLGetView.uiName);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQHQHLSelectView);
  await until("已点亮");
  await tapThrough("就是它了");
  await until(() => DC.getItemCostNum(FRAGMENT) === 60);
  expect(souls().curId).toBe(LAMP);
  // The souls do not cover them.
  const found = await opened(UINameConst.VQGetRewardView);
  // An absence can only be checked after some time has passed; asked at once, the check would hold
  // even if the page were just about to open.
  await play(600);
  expect(FGUIManager.ins.getActivePanel(UINameConst.VQHQMainView.uiName)).toBeUndefined();
  found.onClosePanel();
  await opened(UINameConst.VQHQMainView);

  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMainCampsiteBagView);
  // The lamp already burns, so asking to put its fragments together leads to the view of the
  // fragment and makes no second lamp.
  (await opened(UINameConst.VQMainCampsiteBagView)).openComposeItem(FRAGMENT);
  await opened(UINameConst.VQTipsHQFragView);
  expectSameStock(player);
});

test("no stone is lost: beside the plate, on a wrong cell, by a refusal, by a cut line in mid-air", async () => {
  const game = await startGame(settled);
  const page = await openPage<VQHQHunHuanView>(HQPage.Plates);
  const pile = page.ui.m_list_bag.cells[4];
  // Stones on the plate, cells they fill, and what the pile still shows. The three must agree: one
  // stone laid gives 1, 3 and ×2.
  const counts = () => [page.pan.stoneMap.size, page.pan.data.getFillCellNum(), pile.m_count.text];

  lift(pile, ...cellAt(page, 2, 1, 1, 3)); // does not fit there
  drop();
  await play(300);
  expect(counts()).toEqual([0, 0, "×3"]);

  lift(pile, ...cellAt(page, 1, 1, 1, 3));
  drop();
  await play(300);
  expect(counts()).toEqual([1, 3, "×2"]);
  // Two stones are left in the bag, but none fits into the free cells, so the button answers with
  // a notice and changes nothing.
  tap(page.ui.m_btn_quick);
  await until("剩下的空格，袋子里的都放不进");

  const [stone] = page.pan.stoneMap.values();
  lift(stone, 60, 250); // off the plate, and beside everything
  const { x, y } = middleOf(pile);
  stage.input.press(x, y, 2); // a second finger takes none
  stage.input.move(x, y - 60, 2);
  stage.input.release(60, 300, 2);
  // The first finger still holds the stone, so its cells stay free. A second finger that was taken
  // for the first would have ended the drag by now.
  expect(page.pan.data.getFillCellNum()).toBe(0);
  drop();
  await play(300);
  // Let go beside everything, the stone returns to its cells on the plate and not to the bag, so
  // the pile stays at ×2.
  expect(counts()).toEqual([1, 3, "×2"]);

  // The server has another opinion of the plate.
  game.player.data.vq_horcruxData.hsfDic[1].lv = 99;
  // With the level changed on the server alone, the client believes the move to be right and sends
  // it. The refusal must leave the stone where it lay.
  lift([...page.pan.stoneMap.values()][0], ...cellAt(page, 1, 1, 1, 3));
  drop();
  await play(300);
  expect(counts()).toEqual([1, 3, "×2"]);
  // Put back to the level the client knows, since the steps below need the server to accept stones
  // again.
  game.player.data.vq_horcruxData.hsfDic[1].lv = 1;

  // An answer that comes while a stone is in the hand leaves its cells free for it.
  page.ctrl.installStoneArr(1, [{ stone: souls().hsfDic[1].storeArr[0], row: 1, col: 1 }]);
  // No time passes between the request and this lift, so the answer finds the stone in the hand.
  // Drawing the plate from that answer must not put the stone back under the finger.
  lift([...page.pan.stoneMap.values()][0], 500, 900);
  await play(300);
  expect(page.pan.data.getFillCellNum()).toBe(0);
  game.network.cut();
  await play(50);
  drop();
  // Long enough for the line to come back and the state to be renewed.
  await play(4000);
  expect([laid(), page.drag.stone]).toEqual([[[105, 1, 1]], undefined]);
  tapText("全部收回");
  await until(() => laid().length === 0);
  // A stone on the plate is missing from `stoneDic`, so three entries mean that all of `STONES`
  // are in the bag again.
  expect(Object.keys(souls().stoneDic)).toHaveLength(3);

  // The page changes under his hand, and the next stone can be lifted; then the window closes.
  lift(pile, ...cellAt(page, 1, 1, 1, 3));
  // The page that holds the drag goes away while the finger is down, and the release then happens
  // over another page. It must lay nothing.
  await openPage(HQPage.Summon);
  drop();
  await openPage(HQPage.Plates);
  // Would fail if the interrupted drag were still held, for then no further stone could be taken.
  lift(pile, 60, 250);
  drop();
  await play(300);
  expect([laid(), page.drag.stone]).toEqual([[], undefined]);
  lift(pile, ...cellAt(page, 1, 1, 1, 3));
  // The window goes while the stone is in the hand, so the release that follows meets no page and
  // must send nothing.
  FGUIManager.ins.closePanel(UINameConst.VQHQMainView.uiName);
  drop();
  await play(400);
  expect(laid()).toEqual([]);
});

test("a stone of the plate that is in the hand as another plate or page comes lies where it lay", async () => {
  await startGame(settled);
  const page = await openPage<VQHQHunHuanView>(HQPage.Plates);
  const { pan, ui } = page;
  const pile = ui.m_list_bag.cells[4];
  lift(pile, ...cellAt(page, 1, 1, 1, 3));
  drop();
  lift(pile, 60, 250); // before the answer: the next of three
  // Three stones less the one that waits for its answer and the one in the hand. The pile counts
  // both as gone before the server has said anything.
  expect(pile.m_count.text).toBe("×1");
  drop();
  await until(() => laid().length === 1);
  // Stones on the plate, filled cells, and whether a stone is being carried: 1 while it hangs
  // under the finger, 0 otherwise.
  const plate = () => [pan.stoneMap.size, pan.data.getFillCellNum(), ui.m_drag.selectedIndex];
  const liftOff = () => lift([...pan.stoneMap.values()][0], 60, 250);

  liftOff();
  expect(plate()).toEqual([0, 0, 1]);
  drop(); // beside everything
  await play(300);
  expect(plate()).toEqual([1, 3, 0]);

  liftOff();
  ui.m_c1.selectedIndex = 1; // another finger's tap
  drop();
  // The other plate is shown and is empty; the lifted stone must not land on it. Back on the first
  // plate it lies in its three cells again.
  expect(plate()).toEqual([0, 0, 0]);
  ui.m_c1.selectedIndex = 0;
  expect(plate()).toEqual([1, 3, 0]);

  liftOff();
  await openPage(HQPage.Summon);
  drop();
  await openPage(HQPage.Plates);
  // Such an event brings the plate up to date once more. The stone may neither appear twice nor be
  // left out because it was in the hand earlier.
  E.ins.event(EventName.VQ_HQ_HS_DOWN, [1, []]); // any answer
  expect([...plate(), laid()]).toEqual([1, 3, 0, [[105, 1, 1]]]);

  // Lifted before the answer to what was asked for it.
  tapText("全部收回");
  // The answer takes the stone off the plate while it is in the hand. Dropping it then must not
  // bring it back, so the pile ends at ×3.
  liftOff();
  await until(() => laid().length === 0);
  drop();
  expect([...plate(), pile.m_count.text]).toEqual([0, 0, 0, "×3"]);
  lift(pile, ...cellAt(page, 1, 1, 1, 3));
  drop();
  // Here the stone is lifted before the server has confirmed that it was laid. The confirmation
  // arrives during the drag, and the drop beside everything returns it to the place just
  // confirmed.
  liftOff();
  await until(() => laid().length === 1);
  drop();
  expect([...plate(), ui.m_pro.value]).toEqual([1, 3, 0, 3]);
});

test("the fire: one light, the rest of the ring, the next ring; the power counts light by light", async () => {
  const game = await startGame({
    ...settled,
    // Takes the place of the `prepare` that was spread in above, so that one has to be called
    // first; without it there would be no lamp and no stones.
    prepare(player, server) {
      settled.prepare?.(player, server);
      player.data.vq_horcruxData.fire = Object.assign(player.data.vq_horcruxData.fire, {
        lv: 5,
        layer: 1,
        num: 6,
      });
    },
  });
  const page = await openPage<VQHQHunLingView>(HQPage.Lamp);
  const oil = DC.getItemCostNum(641);
  const power = DC.selfVo.combatPower;
  // Set up before the taps, so that a notice caused by any of them would be found in it.
  const said = notices();
  for (const button of ["点一盏", "点一盏", "点满一圈"]) tapText(button); // before the answer
  // Of three taps in a row only the first counts: the ring goes from 6 to 7, and the other two are
  // passed over without a notice.
  await until(() => souls().fire.num === 7 && !page.isPlaying);
  expect(said).toEqual([]);
  tapText("点满一圈");
  await until(() => page.isPlaying);
  expect(textsOnScreen(page.ui), "a button that does nothing yet").not.toContain("升一层");
  await until(() => !page.isPlaying);
  // A light costs one oil: one for the step from 6 to 7 and three for 7 to 10 make four.
  expect([souls().fire.num, DC.getItemCostNum(641)]).toEqual([10, oil - 4]);
  // Calls the handler directly with the ring already full. The layer must stay at 1, since only
  // the button for the next layer may raise it.
  page.onBtnOk(10);
  await play(200);
  expect(souls().fire.layer).toBe(1);
  await tapThrough("升一层");
  await until(() => !page.isPlaying);
  // Going up a layer costs one more oil, five in all, and begins the new ring at 0.
  expect([souls().fire.layer, souls().fire.num, DC.getItemCostNum(641)]).toEqual([2, 0, oil - 5]);
  expect(DC.selfVo.combatPower).toBe(game.player.data.combatPower);
  expect(DC.selfVo.combatPower).toBeGreaterThan(power);
  expectSameStock(game.player);
});

test("a summon is shown and booked, leaves bubbles, and its crystals become stones", async () => {
  const game = await startGame(settled);
  const page = await openPage<VQHQZhaoHunView>(HQPage.Summon);
  const { paoList, ui } = page;
  // Ten cost ten of 203, so the 30 in stock become 20, the number that is checked twice below.
  await tapThrough("招十位");
  await until(() => page.playing);
  const { m_top } = FGUIManager.ins.getActivePanel(UINameConst.VQHQMainView.uiName)!.ui;
  const shown = m_top.cells.map(({ m_count }) => m_count.text);
  expect(shown).toContain("400"); // the oil that comes is told by the results
  expect(DC.getItemCostNum(641)).toBeGreaterThan(400);
  const view = await opened(UINameConst.VQHQLotteryView);
  await until(() => view.ui.m_comp.visible);
  expect([souls().allCount, souls().paoArr.length, DC.getItemCostNum(203)]).toEqual([10, 5, 20]);
  expect(DC.getItemCostNum(236)).toBe(60 + 200);
  await until("另得魂币x200");
  // The thumb is still on the upper edge of the page's button, over those of the results.
  const { x, y } = middleOf(ui.m_btn_zhao2);
  for (let taps = 0; taps < 2; taps++) {
    stage.input.tap(x, y - 30);
    await play(150);
  }
  await play(100);
  // Still 20, so neither tap has gone through to the button beneath and paid for another ten.
  expect(DC.getItemCostNum(203)).toBe(20);
  // A bubble counts down from 14,400 seconds, which is four hours, and shows 03:59 once a few of
  // them have passed.
  expect(textsOnScreen().some((text) => /^03:59:\d\d$/.test(text))).toBe(true);

  const before = Object.keys(souls().stoneDic).length;
  const dot = VQReddotManager.ins.nodeDic.get(VQReddotConst.horcruxSummon);
  expect(dot?.type).toBe(ReddotType.GreenArrow);
  // The device's timers stand still meanwhile, as when it sleeps.
  await moveClock(game.server, 2 * 14_400);
  // Gives the pages time to notice that the clock has jumped. The dot must change its kind by
  // itself, without anyone opening a page.
  await play(1500);
  expect(dot?.type).toBe(ReddotType.General);
  for (const bubble of paoList.slice(0, 2)) tap(bubble);
  await until(() => Object.keys(souls().stoneDic).length > before + 1);
  // Two of five bubbles are taken, so three remain. No crystal of the three kinds is left over,
  // since the bag has room for the stones they become.
  expect([
    souls().paoArr.length,
    DC.getItemCostNum(643) + DC.getItemCostNum(644) + DC.getItemCostNum(645),
  ]).toEqual([3, 0]);

  // Sent one after the other with no wait between, so the second may arrive while the first is
  // still being turned into a stone. Neither may be left lying.
  for (let find = 0; find < 2; find++) game.player.send(grant(game.player, [[644, 1]]));
  await play(300);
  expect(DC.getItemCostNum(644)).toBe(0);
  expectSameStock(game.player);
});

test("whoever leaves the page before the answer, and then the souls, still sees what a summon has brought", async () => {
  await startGame(settled);
  const { ui } = await openPage<VQHQZhaoHunView>(HQPage.Summon);
  tap(ui.m_btn_zhao);
  // Called straight after the tap, with no time played in between, so that the page is left before
  // the answer can come.
  VQHQCtrl.inst.refresh(HQPage.Shop);
  await until(() => souls().allCount === 1);
  FGUIManager.ins.closePanel(UINameConst.VQHQMainView.uiName);
  await opened(UINameConst.VQHQLotteryView);
});

test("crystals wait among the items while the stone bag is full, and can be used later", async () => {
  const { player } = await startGame({
    ...settled,
    stock: { 643: 5 },
    // Fills the bag to its limit of 300, with ids 1000 to 1299. It also takes the place of the
    // `prepare` of `settled`, so the three stones from there are not added.
    prepare({ data: { vq_horcruxData: record } }) {
      for (let id = 1000; id < 1300; id++)
        record.stoneDic[id] = VQ_oneHSData.with({ id, cfgId: 101, colorArr: [1] });
    },
  });
  expect(DC.getItemCostNum(643)).toBe(5);
  // Removes the same two stones on both sides without any message, so the client isn't prompted to
  // use up crystals. That leaves 298 stones, and using one crystal by hand makes 299.
  for (const id of [1000, 1001]) {
    delete player.data.vq_horcruxData.stoneDic[id];
    delete souls().stoneDic[id];
  }
  FGUITipsManager.ins.showVQTips(643, { isSelf: true });
  await tapThrough("使用");
  expect([DC.getItemCostNum(643), Object.keys(souls().stoneDic).length]).toEqual([4, 299]);
  const said = notices();
  // Any rewards; there is room for one.
  for (const id of [644, 645]) player.send(grant(player, [[id, 2]]));
  await play(200);
  // One place was free: one crystal of 644 fills it and the other waits, while both of 645 stay as
  // they are. Running out of room must cause no notice.
  expect([DC.getItemCostNum(644), Object.keys(souls().stoneDic).length]).toEqual([1, 300]);
  expect([DC.getItemCostNum(645), said]).toEqual([2, []]);

  // A stone on the plate leaves its place in the bag to the next crystal.
  await ask(eCmdType.horcrux2, [1, 1], ["[[1002,1,1]]"]);
  // Laying stone 1002 brings the bag from 299 to room for one: a crystal of 643 follows by itself,
  // 4 become 3, and the bag is at 300 again.
  await play(200);
  expect([DC.getItemCostNum(643), Object.keys(souls().stoneDic).length]).toEqual([3, 300]);
  expectSameStock(player);
});

test("whoever lacks some of the price buys the rest", async () => {
  const game = await startGame({ ...settled, stock: { GOLD: 500, 203: 8 } });
  await openPage(HQPage.Summon);
  await tapThrough("招十位", "确定");
  await until(() => DC.getItemCostNum(203) === 10);
  // Ten summons cost ten and eight are held, so two are bought for 120 gold: 500 become 380.
  // Buying does not summon, so the count stays at 0 until the player taps again.
  expect([DC.getItemCostNum("GOLD"), souls().allCount]).toEqual([380, 0]);
  expectSameStock(game.player);
});

test("fragments light a lamp; its stage pays once, and ten players bring everybody's reward", async () => {
  const game = await startGame(settled);
  VQHQCtrl.inst.raiseLamp(5205);
  tap((await opened(UINameConst.VQHQHLGetView)).ui.m_mask);
  await play(400);
  expect([souls().horcruxDic[5205].lv, DC.getItemCostNum(5705)]).toEqual([1, 0]);
  // Without a look at any lamp: what all have for the first, and for one that is dark, and his place at the last.
  expect(souls().horcruxDic[5203]).toBeUndefined();
  expect([5201, 5203, 5205].map((lamp) => VQHQ.owesTop(lamp, 1))).toEqual([true, true, true]);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQHQHLFormView, { args: 5205 });
  const { ui } = await opened(UINameConst.VQHQHLFormView);
  // Grants exactly the price of the next level, so the rise below does not depend on what the
  // stock holds.
  game.player.send(grant(game.player, lampCost(5205, 1)));
  (await opened(UINameConst.VQGetRewardView)).close();
  await play(400);
  // The tab is changed right after the request. When the answer brings level 2, the view must stay
  // on the chosen tab and not jump to another.
  tap(ui.m_btn_up);
  tap(ui.m_tab2);
  await until(() => souls().horcruxDic[5205].lv === 2);
  expect(ui.m_c1.selectedIndex).toBe(2);
  const tabs = [ui.m_tab0, ui.m_tab1, ui.m_tab2, ui.m_tab3];
  expect(tabs.map((tab) => tab.getChild("lock")?.internalVisible)).toEqual([
    false,
    true,
    true,
    true,
  ]);
  tap(ui.m_tab0);
  await tapThrough("领取");
  expect(souls().hl_reward).toEqual(["5205_1"]);
  // He is among the first ten there.
  expect([VQHQ.paysForStage(5205), ui.m_btn_top.m_red.visible]).toEqual([true, true]);
  // Sends the claim directly and hands back only the refusal, where 0 means accepted. Action 3 is
  // refused at once because the button has already collected that reward.
  const claim = async (action: number) => (await ask(eCmdType.horcrux7, [action, 5205, 1])).refusal;
  // Fourteen residents were there first: one of them makes room among the ten.
  expect([await claim(3), await claim(4), await claim(5), await claim(5)]).toEqual([
    Refused.AlreadyClaimed,
    0,
    0,
    Refused.AlreadyClaimed,
  ]);
  expect([souls().hl_top, souls().hl_arr]).toEqual([["5205_1"], ["5205_1"]]);
  expect(VQHQ.hasLampNews(5205)).toBe(false);
  // Fragments without the oil call for nothing.
  expect(VQHQ.canRise(5201)).toBe(true);
  // Takes oil only. The fragments still suffice, so `getHLCanLvUp` goes on saying yes, while
  // `canRise` asks for the whole price and says no.
  game.player.send(pay(game.player, [[641, 394]]));
  await play(200);
  expect([VQHQ.getHLCanLvUp(5201), VQHQ.canRise(5201)]).toEqual([true, false]);
  expectSameStock(game.player);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQHQAllSvrRewardView, { args: [5205, 1] });
  const places = await opened(UINameConst.VQHQAllSvrRewardView);
  const [{ m_head, m_txt_name }] = places.ui.m_list.cells;
  // The right edge of the title in global coordinates, which must not reach past the left edge of
  // the name beside it.
  const titleEnds = m_head.m_headTitle.localToGlobal(m_head.m_headTitle.width, 0).x;
  expect(titleEnds).toBeLessThanOrEqual(m_txt_name.localToGlobal(0, 0).x);
  // While he is elsewhere, others go on from day to day.
  FGUIManager.ins.closeAllPanel();
  await play();
  // Kept as text, because the held object might be changed in place and would then always equal
  // itself.
  const stages = JSON.stringify(VQHQCtrl.inst.hlTop10Data);
  await moveClock(game.server, 5 * SECONDS_PER_DAY);
  await until(() => JSON.stringify(VQHQCtrl.inst.hlTop10Data) !== stages);
});

test("a pool without small prizes is followed by a new one, so that fifty summons bring one", async () => {
  await startGame({
    ...rich,
    stock: { 203: 50 },
    prepare: ({ data }) =>
      Object.assign(data.vq_horcruxData, { countBig: 5, countSmall: 180, isGetReward3To1: true }),
  });
  // Five tens use up the 50 in stock exactly.
  for (let at = 0; at < 5; at++) {
    await ask(eCmdType.horcrux5, [1, 10]);
    // The page promises what is left of each.
    expect([souls().countBig < 5, souls().countSmall < 180]).toEqual([true, true]);
  }
  expect(souls().allCount).toBe(50);
  expect(souls().countSmall).toBeGreaterThan(0);
  // Merely counting down from 180 would leave 130 after fifty summons, so a number below 50 shows
  // that the count has begun anew.
  expect(souls().countSmall).toBeLessThan(50);
});

test("a lamp that is put together in the bag shines when the list of gains has closed", async () => {
  await startGame({ ...settled, stock: { 5703: 60 } });
  ItemUseMgr.ins.compose(5703, 60);
  const list = await opened(UINameConst.VQGetRewardView);
  // Time for the lamp's view to appear too early, if it were going to.
  await play(400);
  expect(FGUIManager.ins.getActivePanel("VQHQHLGetView")).toBeUndefined();
  list.close();
  await opened(UINameConst.VQHQHLGetView);
});

test("what the server refuses changes nothing", async () => {
  const { player } = await startGame(settled);
  // Kept as text, so that even a small change to the server's record, made before a refusal, shows
  // in the last comparison.
  const before = JSON.stringify(player.data.vq_horcruxData);
  const set = (stones: unknown, colour = 1) =>
    [eCmdType.horcrux2, [1, colour], [JSON.stringify(stones)]] as Request;
  const { horcrux2, horcrux3, horcrux4, horcrux5, horcrux6 } = eCmdType;
  const requests: Request[] = [
    set([[901, 1, 2]]), // over the edge
    set([
      [901, 1, 1],
      [902, 1, 1],
    ]), // one upon the other
    set([[901, 1, 1]], 2), // a blue stone on the red plate
    set([[9, 1, 1]]), // not his
    [horcrux2, [3, 1, 1]], // not full
    [horcrux3, [1, 5203]], // a second present
    [horcrux4, [1, 1, 0, 0]], // lights are missing
    [horcrux4, [1, 1, 0, 11]],
    [horcrux5, [1, 3]],
    [horcrux5, [2, 0]], // no bubble
    [horcrux6, [2, 5201]], // taken
  ];
  const refusals = [];
  // Asked one at a time, each after the answer to the last, so the refusals stand in the order of
  // the requests and can be compared as one list.
  for (const [command, value, texts] of requests)
    refusals.push((await ask(command as typeof horcrux2, value, texts)).refusal);
  expect(refusals).toEqual([
    Refused.StoneMisfit,
    Refused.StoneMisfit,
    Refused.StoneMisfit,
    Refused.Outdated,
    "摆满了才能升盘",
    Refused.BadRequest,
    Refused.ConditionUnmet,
    Refused.Outdated,
    Refused.BadRequest,
    Refused.Outdated,
    Refused.AlreadyClaimed,
  ]);
  expect(JSON.stringify(player.data.vq_horcruxData)).toBe(before);
});
