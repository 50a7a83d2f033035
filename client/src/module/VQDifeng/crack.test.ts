/*
 * Plays through the digging of a crack in the client's own windows, with the server code judging
 * each command. Most tests begin with inCrack, which may dig ahead by bare commands and then opens
 * the cave window; from there they tap by name or by the text on screen. Short waits let
 * animations reach the moment in question, so the order of taps and waits is part of each case.
 * Rests and seals are tested by editing the server's cave or by moving its clock. The last two
 * tests need no window: they check fightIdOf and the event table directly.
 */
import { expect, test, vi } from "vitest";
import { tap, tapText, textsOnScreen } from "../../../../engine";
import { cavesOf } from "../../../../server/features/sideModes/earthCracks";
import { Refused } from "../../../../server/refuse";
import { play, until } from "../../../../testing/bench";
import { ask, expectSameStock, skip } from "../../../../testing/commands";
import { battleScreen, fightUntil, openSettlement, startFighter } from "../../../../testing/fights";
import { notices } from "../../../../testing/heard";
import { moveClock, restartServer } from "../../../../testing/server";
import { opened, tapThrough } from "../../../../testing/walking";
import { eCmdType } from "../../../message/commands";
import { waData } from "../../../message/vq/playModeData";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQDifengEventTbl } from "../../tbl";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { VQBigWorldMapMgr } from "../VQBigWorld/VQBigWorldMapMgr";
import { JumpView } from "../jump/JumpView";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { fightIdOf, isFight } from "./rules";
import { eventPicture } from "./view/eventLook";
import { VQDifengCtr } from "./VQDifengCtr";

/**
 * The first is the jump that opens the cave window, the second the item that a dig costs.
 */
const [CRACK, SPADE] = [1257, 214];

/**
 * Starts a player with the stock these tests spend, digs the wanted number of times in land 1,
 * then opens the cave window and lets it settle. The digs come before the window, so no door
 * animation is still running when a test begins.
 */
async function inCrack(digs = 0) {
  const running = await startFighter({ cLv: 12, stock: { [SPADE]: 100, 751: 5, DRAGON: 30 } });
  for (let dig = 0; dig < digs; dig++) await ask(eCmdType.waNew, [1]);
  JumpView.jump(CRACK);
  await until("地下见闻");
  await play(600);
  return running;
}

test("digging breaks a door, finds what lies behind it, and that is still claimed after a restart", async () => {
  const running = await inCrack();
  const spades = DC.getItemCostNum(SPADE);
  const view = await opened(UINameConst.VQBigWorldCaveMainView);
  // The digging page is loaded into m_loadPos as a child, so its button is looked up there by
  // name.
  const dig = view.ui.m_loadPos.children[0].children.find(({ name }) => name === "btn_dig")!;
  // The world map, to which the sources of a reward lead, has chosen a land without a crack.
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMailView, { isCloseOther: false });
  await opened(UINameConst.VQMailView);
  // Closing the mail brings the cave window back to the top, and its onTopPage then selects its
  // own land again. The digs below and the progress read for land 1 count on that.
  VQBigWorldMapMgr.ins.curSelectMapId = 2;
  FGUIManager.ins.closePanel(UINameConst.VQMailView.uiName);
  await play(600);
  // The taps fall at about 0, 100, 200, 400 and 600 ms. Those at 0, 200 and 400 each cost a spade,
  // and the third of them breaks the door.
  for (const gapMs of [100, 100, 200, 200, 200]) {
    tap(dig);
    await play(gapMs);
  }
  // The second tap fell into the lock, the last into the break.
  expect(spades - DC.getItemCostNum(SPADE)).toBe(3);
  await until("去看看");
  await play(400);
  await tapThrough("去看看", "谁的铲子", "收下");
  const search = await opened(UINameConst.VQDiFengDiscoverGouTouJinView);
  // The spot stays hidden until the dog's search has played out, so a tap before that would find
  // nothing.
  await play(2000);
  tap(search.ui.m_pos);
  await play(1500);
  expect(textsOnScreen()).toContain("已了结");

  const { player } = await restartServer(running);
  // One event of the crack's ten is done, and the server still knows it after the restart.
  expect(VQDifengCtr.ins.getDifengEvtProgressByMapId(1)).toEqual([1, 10]);
  expect((await ask(eCmdType.waEvent, [1, 0])).refusal).toBe(Refused.AlreadyClaimed);
  expectSameStock(player);
});

test("a knock that was on its way as the door fell hides nothing of what lies behind it, none is seen at another land's door, and the open chest counts it", async () => {
  // Two digs are done beforehand, so the tap below is the third, which breaks the first door.
  await inCrack(2);
  const { ui } = await opened(UINameConst.VQBigWorldCaveMainView);
  tap(ui.m_loadPos.children[0].children.find(({ name }) => name === "btn_dig")!);
  await play(700);
  // A bare command does not pass through the button and its lock, so its answer reaches the view
  // in the middle of the break. The find must still be shown afterwards.
  await ask(eCmdType.waNew, [1]);
  await until("去看看");

  const seen = vi.fn();
  E.ins.on(EventName.VQ_DIG_DOOR_ONCE_DATA_CHANGE, null, seen);
  // Land 1 is dug while land 2 is selected, so the open door must hear nothing of it.
  VQBigWorldMapMgr.ins.curSelectMapId = 2;
  await ask(eCmdType.waNew, [1]);
  expect(seen).not.toHaveBeenCalled();

  VQBigWorldMapMgr.ins.curSelectMapId = 1;
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQDiFengChestView);
  const { m_bar } = (await opened(UINameConst.VQDiFengChestView)).ui;
  const before = m_bar.value;
  await ask(eCmdType.waNew, [1]);
  // The bar stops at the chest's required digs, so a rise by one also shows that the total was
  // still below that number.
  expect(m_bar.value).toBe(before + 1);
});

test("whoever looks at another tab and back while the door breaks sees what lay behind it", async () => {
  await inCrack(2);
  const { ui } = await opened(UINameConst.VQBigWorldCaveMainView);
  tap(ui.m_loadPos.children[0].children.find(({ name }) => name === "btn_dig")!);
  await play(700);
  await ask(eCmdType.waNew, [1]);
  // Leaving the tab cuts the break short, so its animation can no longer bring up the find. Coming
  // back has to do it, through onEnable.
  tapText("地下见闻");
  await play(200);
  tapText("挖掘");
  await until("新的发现");
});

test("a won fight is talked over and completes its event; a resting one does not start", async () => {
  const { player, server } = await inCrack(40);
  await tapThrough("地下见闻", "敲墙的笋鼠", "挑战");
  await fightUntil(openSettlement);
  await play(600);
  openSettlement()?.onClosePanel();
  const talk = await opened(UINameConst.VQDialog2View);
  // The talk is tapped on until it closes itself, so the test does not depend on how many lines it
  // has.
  while (!talk.destroyed) {
    tap(talk.ui.m_cover);
    await play(400);
  }
  expect(VQDifengCtr.ins.isCompleted(2)).toBe(true);

  // The pair holds state and wins. A state above COMPLETED is the time from which the event rests,
  // so this one has begun its rest just now without a win.
  cavesOf(player)[1].event[5] = [server.now, 0];
  // The edit was made in the server's data alone; asking for the caves brings it to the client.
  await ask(eCmdType.getWaNew, []);
  const said = notices();
  VQDifengCtr.ins.startFight(5);
  expect(said).toEqual(["战斗冷却中"]);
  expectSameStock(player);
});

test("whoever leaves a fight has lost it, one that breaks off costs nothing", async () => {
  await inCrack(40);
  await tapThrough("地下见闻", "敲墙的笋鼠", "挑战");
  // Closing the screen directly stands for a fight that breaks off: no rest follows, and the same
  // fight can be started again at once.
  (await battleScreen()).close();
  await play(1000);
  expect(textsOnScreen()).not.toContain("过一阵再来");
  await tapThrough("敲墙的笋鼠", "挑战");
  await battleScreen();
  // Leaving by the button and confirming it counts as a defeat, so the talk opens and the event
  // rests.
  await tapThrough("退出", "确定");
  await opened(UINameConst.VQDialog2View);
  expect(textsOnScreen()).toContain("过一阵再来");
});

test("an event whose rest is over says so in the open list", async () => {
  const { player, server } = await inCrack(40);
  cavesOf(player)[1].event[5] = [server.now, 0];
  await ask(eCmdType.getWaNew, []);
  await tapThrough("地下见闻");
  await until("过一阵再来");
  // The rest is over once the event's own fightCD has been added to the time it began.
  await skip(VQDifengEventTbl.getCfg(5)!.fightCD!);
  expect(textsOnScreen()).not.toContain("过一阵再来");
});

test("whoever follows the advice after a defeat hears the talk when he comes back", async () => {
  const { player } = await inCrack(40);
  const { propFight, deputyData } = player.data;
  // With one point of attack and health, no defence and no deputies, the fight is sure to be lost.
  Object.assign(propFight, { ATK: 1, HP: 1, DEF: 0 });
  deputyData.deputyPosArr.length = 0;
  await tapThrough("地下见闻", "敲墙的笋鼠", "挑战");
  await fightUntil(openSettlement);
  const advice = await opened(UINameConst.VQFightSettlementFailView);
  // The advice list mixes several kinds of cells, and just those with a go button lead to another
  // window.
  tap(advice.ui.m_tree.cells.find((cell) => "m_btn_go" in cell)!.m_btn_go);
  const target = await opened(UINameConst.VQEquipMainView);
  await play(3000);
  // The talk after the defeat has to wait: three seconds on, the window the player was sent to
  // must still be on top. Closing it lets the talk begin.
  expect(FGUIManager.ins.topPageName).toBe(UINameConst.VQEquipMainView.uiName);
  target.close();
  await opened(UINameConst.VQDialog2View);
});

test("a crack ends at its last layer with its chest; a spring fills again; prices are paid", async () => {
  // Sixty-five digs reach the bottom of the crack, so the next one is refused.
  const { server, player } = await inCrack(65);
  const refusal = async (...request: Parameters<typeof ask>) => (await ask(...request)).refusal;
  expect(await refusal(eCmdType.waNew, [1])).toBe(Refused.TopLevel);
  // The spring gives once and then refuses until it has filled again; a refusal of 0 means that
  // the command was accepted.
  expect([
    await refusal(eCmdType.waEvent, [4, 0]),
    await refusal(eCmdType.waEvent, [4, 0]),
  ]).toEqual([0, Refused.TooEarly]);
  // A day is enough for event 4 to be taken again in the loop below.
  await moveClock(server, SECONDS_PER_DAY);
  const offerings = DC.getItemCostNum(751);
  for (const id of [4, 6, 7, 9]) expect(await refusal(eCmdType.waEvent, [id, 0])).toBe(0);
  // The four events together cost five offerings, no matter which of them asks for how many.
  expect(offerings - DC.getItemCostNum(751)).toBe(5);
  // Of the buried antiques he has taken one.
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQDiFengEventView, {
    args: VQDifengEventTbl.getCfg(7)!,
  });
  const taken = await opened(UINameConst.VQDiFengEventView);
  expect(taken.ui.m_rewards.visible).toBe(false);
  taken.close();
  const chest = () => VQReddotManager.ins.getReddotCount(VQReddotConst.bigWorldSmallMapChest);
  await until(() => chest() === 1);
  await tapThrough("宝箱");
  tapText("领取");
  await play(600);
  // The claim is awaited before the red dot is counted, so the 0 is read after the server has
  // answered.
  expect([await refusal(eCmdType.waReward, [1]), chest()]).toEqual([Refused.AlreadyClaimed, 0]);
  expectSameStock(player);
});

test("whoever leaves the statue before it has answered has its gift told all the same", async () => {
  await inCrack(65);
  const told = vi.spyOn(DC, "floatInv2");
  await tapThrough("地下见闻");
  const args = VQDifengEventTbl.getCfg(9)!;
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQDiFengEventView, { args });
  const event = await opened(UINameConst.VQDiFengEventView);
  tap(event.ui.m_btn);
  // The window closes in the same moment as the tap, before the answer can arrive; the gift must
  // be told without it.
  event.close();
  await until(() => told.mock.calls.length > 0);
});

// Each pair is state and wins. A completed event at [1, 2] shows the last fight won, index 1,
// which is 12; an open one at [0, 2] goes on to index 2, which is 13; without an entry it starts
// at index 0, which is 11.
test.each([
  [[1, 2], 12],
  [[0, 2], 13],
  [undefined, 11],
] as const)("an event at %j fights %i", (pair, fightId) => {
  const cave = Object.assign(new waData(), { event: pair ? { 1: [...pair] } : {} });
  expect(
    fightIdOf(cave, Object.assign(new VQDifengEventTbl(), { id: 1, fightId: [11, 12, 13] })),
  ).toBe(fightId);
});

test("no two finds of one crack look alike", () => {
  const finds = VQDifengEventTbl.getAllCfg().filter((event) => !isFight(event));
  // The land is part of the key, so two cracks may share a picture but two finds of the same crack
  // may not.
  const pictures = finds.map((event) => `${event.mapId} ${eventPicture(event)}`);
  expect(new Set(pictures).size).toBe(finds.length);
});
