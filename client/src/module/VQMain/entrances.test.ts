/*
 * Checks the icons and buttons around the main screen: where they are shown, when their bubbles
 * and pictures come, and what a tap opens. Tests of single icons get a host of their own from
 * `hostAt`, with offers and opening hours forced, and drive it by events, by its methods or by
 * moving the server's time. The others start the whole screen and walk through it, to the camp as
 * well. Bubbles and toasts run in played time, so the lengths of the waits are part of what is
 * tested.
 */
import { expect, test, vi } from "vitest";
import { tap, uiRoot } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { untilRest } from "../../../../testing/exploring";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { opened, tapThrough } from "../../../../testing/walking";
import { GambleStoneStage } from "../../../message/enums";
import { GambleStoneData } from "../../../message/vq/gambleStone";
import { UI_Entrance, type UI_VQMainFunction } from "../../../res/ui/VQMainFunction";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, MainViewData, UINameConst } from "../../manager/FGUI";
import { VQAchievementTbl, VQGamePanelTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { EntranceFrom } from "../../VQDefines";
import { VQActivityManager } from "../VQActivity/VQActivityManager";
import { VQFirstRechargeCtrl } from "../VQFirstRecharge/VQFirstRechargeCtrl";
import { VQGambleStoneData } from "../VQGambleStone/VQGambleStoneData";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import type { GambleStoneProxy } from "./view/entranceProxy/GambleStoneProxy";
import { VQMainFunctionEntrance } from "./view/VQMainFunctionEntrance";

/**
 * In seconds, like the server's time.
 */
const HOUR = 3600;

/** A host for which everything is on offer. */
async function hostAt(from: EntranceFrom): Promise<VQMainFunctionEntrance> {
  await startOnMainScreen({ cLv: 12 });
  vi.spyOn(VQFirstRechargeCtrl, "allPurchased").mockReturnValue(false);
  vi.spyOn(VQActivityManager.ins, "getEntranceVisible").mockReturnValue(true);
  // The two lists go together by index: the opening at ten o'clock has the picture "10", the one
  // at twenty the picture "20".
  Object.assign(VQGambleStoneData.ins, {
    setting: {},
    openTimeArr: [10 * HOUR, 20 * HOUR],
    showOpenTimeArr: ["10", "20"],
  });
  return new VQMainFunctionEntrance(uiRoot.addChild(UI_Entrance.create()), from);
}

test.each([
  { from: EntranceFrom.Main, shown: false },
  { from: EntranceFrom.MainCampsite, shown: true },
])("at place $from the camp site's icons are shown: $shown", async ({ from, shown }) => {
  const host = await hostAt(from);
  // The same activity comes once with a number and once with a text as its key. Both have to end
  // in one button, or the list compared below would hold two.
  host.addActivityData({ key: 301 });
  host.addActivityData({ key: "301" });
  E.ins.event(EventName.VQ_GAMBLE_STONE_OPEN_ENTRANCE);
  const { m_firstRecharge, m_gambleStone, m_activitiesGroup } = host._ui;
  const button = host.getActiveBtn(301);
  expect(m_activitiesGroup.children.filter(({ name }) => name === "m_301")).toEqual([button]);
  expect(button.title).toBe("开服庆典");
  for (const icon of [m_firstRecharge, m_gambleStone, button]) expect(icon.visible).toBe(shown);
});

// At 9 both openings lie ahead and the nearer one counts; at 11 only the one at 20 is left; at 22
// none is, so no picture is shown.
test.each([
  { hour: 9, picture: "10" },
  { hour: 11, picture: "20" },
  { hour: 22, picture: undefined },
])("at $hour o'clock the stones next open at $picture", async ({ hour, picture }) => {
  const host = await hostAt(EntranceFrom.MainCampsite);
  // The host was built at another hour, so it has to be enabled again to look at the new time.
  ServerTime.resetServerTime(DateUtil.getZeroToday() + hour * HOUR);
  host.onEnable();
  const { m_c2, m_time } = host._ui.m_gambleStone;
  // On page 0 the picture counts as not shown, whatever address it may still hold.
  expect(m_c2.selectedIndex ? m_time.url : undefined).toBe(
    picture && `dynamic/icon/VQgambleStone/opentime/${picture}.png`,
  );
});

test("the stones' bubble never overlaps itself, and may come again", async () => {
  const host = await hostAt(EntranceFrom.MainCampsite);
  const proxy = host._proxyMap.get("gambleStone") as GambleStoneProxy;
  const { m_bubble } = host._ui.m_gambleStone;
  proxy.playBubble();
  await play(2000);
  // The second call falls into the first run, 2 seconds after its start. At 3.6 seconds the bubble
  // has to be gone, so that call may neither prolong the run nor start another.
  proxy.playBubble();
  await play(1600);
  expect(m_bubble.alpha).toBe(0);
  const tell = (stage: GambleStoneStage) =>
    E.ins.event(EventName.VQ_GAMBLE_STONE_STAGE_CHANGED, [stage, new GambleStoneData()]);
  // The end of a stone brings no bubble, the next sale does; 400 ms are enough for it to show
  // fully.
  tell(GambleStoneStage.End);
  await play(400);
  expect(m_bubble.alpha).toBe(0);
  tell(GambleStoneStage.Sale);
  await play(400);
  expect(m_bubble.alpha).toBe(1);
});

test("the stones' market stays open from one stone to the next, and closes behind the last", async () => {
  const { m_c1 } = (await hostAt(EntranceFrom.MainCampsite))._ui.m_gambleStone;
  const { Sale, End } = GambleStoneStage;
  // The steps run in this order on one host, each from the state that the last one left. `End`
  // with 30 seconds to go keeps the market open, `End` with 0 closes it. The page is read straight
  // after `setStone`, so it has to change without a frame in between.
  const isOpen = [
    [Sale, 60],
    [End, 30],
    [Sale, 60],
    [End, 0],
  ].map(([stage, seconds]) => {
    const eT = ServerTime.serverTime + seconds;
    VQGambleStoneData.ins.setStone(Object.assign(new GambleStoneData(), { stage, eT }));
    return m_c1.selectedIndex;
  });
  expect(isOpen).toEqual([1, 1, 1, 0]);
});

test("the first recharge's bubble waits until the camp is seen, and shows once, a second late; its rewards call", async () => {
  await startOnMainScreen({ cLv: 12 });
  VQFirstRechargeCtrl.playBubble = true;
  // Told while he is still on the main screen: the bubble has to be kept for the camp.
  E.ins.event(EventName.VQ_SHOW_FIRST_RECHRAGE_BUBBLE);
  await tapThrough("营地");
  const { m_firstRecharge: button } = (await opened(UINameConst.VQMainCampsiteView)).ui.m_mainFunc
    .m_entrance;
  // A bubble is one more child of the button, so whatever exceeds this number is a bubble.
  const bare = button.numChildren;
  const bubbles = [];
  // The offer covers the camp for 12 seconds, and this time must not use the bubble up.
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFirstRechargeView);
  const offer = await opened(UINameConst.VQFirstRechargeView);
  await play(12_000);
  offer.close();
  // After 1.5 seconds in sight the bubble is there, 12 seconds later it is gone. The event is sent
  // again after each look, and the last look shows that this does not bring it back.
  for (const ms of [1500, 12_000, 2000]) {
    await play(ms);
    bubbles.push(button.numChildren - bare);
    E.ins.event(EventName.VQ_SHOW_FIRST_RECHRAGE_BUBBLE);
  }
  expect(bubbles).toEqual([1, 0, 0]);
  VQReddotManager.ins.setReddotCount(VQReddotConst.firstRecharge, 1);
  expect(button.m_red.visible).toBe(true);
});

test("an icon opens with the jump behind it", async () => {
  const { main } = await startOnMainScreen();
  const hosts = [main._entranceIcon, main.mainFunction._entrance];
  const icons = hosts.flatMap((host) => [...host!._proxyMap.values()].map((one) => one._params));
  // Only icons with a number lead to a row of the jump table; the rest are left out.
  const ways = icons.filter(({ leadsTo }) => typeof leadsTo === "number");
  // Without this an empty list would pass, as the loop below would compare nothing.
  expect(ways).not.toEqual([]);
  // An icon without `openType` counts as 0. The key stands on both sides only so that a failure
  // tells which icon it was.
  for (const { key, leadsTo, openType = 0 } of ways)
    expect([key, VQGamePanelTbl.getCfg(Number(leadsTo))?.funid]).toEqual([key, openType]);
});

test("what a button of the main screen opens grows out of it", async () => {
  const { main } = await startOnMainScreen();
  const { m_head, m_btn_power, m_entrance, m_daily } = main.ui.m_function;
  for (const button of [m_head, m_btn_power, m_entrance.m_bossTower, m_daily]) {
    tap(button);
    await until(() => FGUIManager.ins.topPageName !== UINameConst.VQMainView.uiName);
    const { topPageName: name } = FGUIManager.ins;
    // The middle of the button in screen coordinates: one that is 80 wide and 60 high gives the
    // point 40 and 30 inside its corner. The page has to be noted with this very point.
    const { x, y } = button.localToGlobal(button.width / 2, button.height / 2);
    expect(MainViewData.getFunctionCenterPoint(name), name).toMatchObject({ x, y });
    FGUIManager.ins.closePanel(name);
    // The main screen has to be on top again before the next tap, or the wait above would end on
    // the old page.
    await play(400);
  }
});

/** What the left column shows, from above. */
const leftColumn = (area: UI_VQMainFunction) =>
  [area.m_daily, area.m_playerLv, area.m_partner, area.m_freePower, area.m_mojin, area.m_chapterBox]
    .filter(({ visible }) => visible)
    .map(({ title, grayed }) => (grayed ? `${title} (locked)` : title));

test("the left column begins with two locks, which tell what opens them", async () => {
  const { main } = await startOnMainScreen({ player: "created" });
  expect(leftColumn(main.ui.m_function)).toEqual(["任务 (locked)", "头衔 (locked)"]);
  // A locked button still takes the tap and answers with a hint.
  tap(main.ui.m_function.m_daily);
  await until("灯油池边上捡得到今天的清单。");
});

test("the left column shows what has opened; at the camp the partners sit at their fire", async () => {
  const { main } = await startOnMainScreen();
  // Only the first three are fixed. What follows is taken as it comes, and the camp has to show
  // the same without the partners.
  const [daily, title, partners, ...others] = leftColumn(main.ui.m_function);
  expect([daily, title, partners]).toEqual(["任务", "头衔", "伙伴"]);
  await tapThrough("营地");
  const camp = await opened(UINameConst.VQMainCampsiteView);
  expect(leftColumn(camp.ui.m_mainFunc)).toEqual([daily, title, ...others]);
});

test("an achievement without a row shows no toast; a toast stands still, and clears its effect", async () => {
  const { main } = await startOnMainScreen();
  // A toast from the arrival itself would spoil the look at `playing`.
  await untilRest();
  const toast = main.ui.m_function.m_achievement;
  main.mainFunction.popAchievement(-1);
  expect(toast.m_t0.playing).toBe(false);
  const [row] = VQAchievementTbl.getAllCfg();
  main.mainFunction.popAchievement(row.id);
  // Five looks 110 ms apart: a toast that moves in between leaves more than one height.
  const heights = new Set<number>();
  for (let looks = 0; looks < 5; looks++) {
    await play(110);
    heights.add(toast.y);
  }
  expect(heights.size).toBe(1);
  expect([toast.m_desc.text, toast.m_effect.url]).toEqual([
    row.desc,
    "ui://VQEffectTaskAdventure/Effect",
  ]);
  await play(3000);
  expect(toast.m_effect.url).toBe("");
});
