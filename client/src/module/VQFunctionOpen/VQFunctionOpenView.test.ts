/*
 * Plays the announcement of newly opened functions through a running client and server. A test
 * changes the server's player or calls the client's manager, lets time pass, and then reads the
 * screen, the open list and the rewards on both sides. The window ignores taps during its opening
 * animation, so a test that dismisses it by tapping lets some time pass first. Reloading the page
 * starts the client again while the server and its player live on, which shows what was really
 * stored.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import {
  type Drawing,
  findNodes,
  placeOfText,
  stage,
  tapText,
  textsOnScreen,
  UIButton,
  UILoader,
  UIObject,
  uiRoot,
} from "../../../../engine";
import { lineOf } from "../../../../server/features/explore/steps";
import { grant, hasEarnedFunction, sync } from "../../../../server/players";
import type { Player } from "../../../../server/Player";
import { play, reloadPage, until } from "../../../../testing/bench";
import { dismissPopups } from "../../../../testing/exploring";
import { heard, notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock } from "../../../../testing/server";
import { logIn, type RunningGame, startGame } from "../../../../testing/startGame";
import { opened } from "../../../../testing/walking";
import { artPainter } from "../../art";
import { eCmdType } from "../../../message/commands";
import { enumInvZ7Z8Str, FunctionOpenType, PopupType } from "../../../message/enums";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { UI_VQFunctionOpenView } from "../../../res/ui/VQFunctionOpen";
import { VQFunctionOpenTbl, VQPetTbl } from "../../tbl";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { FloatEffect } from "../floatText/FloatEffect";
import { PopupCtrl } from "../popup/PopupCtrl";
import { DialogCtrl } from "../VQDialog/DialogCtrl";
import { VQFlyMgr } from "../VQFly/VQFlyMgr";
import { PetMgr } from "../VQPet/PetMgr";
import { functionIconUrl } from "./functionIconUrl";
import { VQFunctionOpenMgr } from "./VQFunctionOpenMgr";

const { PassiveLingBaoPos, RelicsExplore } = FunctionOpenType;
const { uiName } = UINameConst.VQFunctionOpenView;
/**
 * Undefined when the window is not up, so it also serves as the test for that. The view fills
 * m_name from its first row even when it lists several functions, so this is the first one's name.
 */
const shownName = () => FGUIManager.ins.getActivePanel(uiName)?.ui.m_name.text;

const riseToTitle11 = (game: RunningGame): Promise<void> => riseTo(game, 11);

/**
 * Changes the title on the server's side and sends it over; the client works out for itself what
 * that opens. The pause lets the message arrive, but does not promise that the window is already
 * up.
 */
async function riseTo({ player }: RunningGame, title: number): Promise<void> {
  player.data.cLv = title;
  sync(player, "cLv");
  await play(200);
}

test("a new title opens its functions: one window for all, each reward once, and all stay open", async () => {
  // Starting from no gold makes the later sums exact: whatever is there has come from opening
  // rewards.
  const running = await startGame({ stock: { GOLD: 0 } });
  await riseToTitle11(running);
  await until("新功能开启");
  const { ui } = FGUIManager.ins.getActivePanel(uiName)!;
  const names = ui.m_several.cells.map(({ m_title }) => m_title.text);
  expect(names).toEqual(["遗迹", "奇观", "团试炼"]);
  // This one has no window, and has given its reward already.
  expect([VQFunctionOpenMgr.ins.isOpen(PassiveLingBaoPos), DC.getItemCostNum("GOLD")]).toEqual([
    true,
    10,
  ]);
  tapText("收下");
  // The view drops a tap while its opening animation m_t0 still plays, so the window must have
  // outlived this one.
  expect(shownName(), "a tap in the first moment").toBeDefined();

  // Long enough for the opening animation to end, so that the same tap now counts.
  await play(800);
  tapText("收下");
  await until(() => shownName() === undefined);
  await play();
  const gold = DC.getItemCostNum("GOLD");
  // Ten from the function without a window and ten for each name listed: with three names, 10 + 10
  // * 3 = 40. A false startExecute shows that the queue has finished.
  expect([gold, VQFunctionOpenMgr.ins.startExecute]).toEqual([10 + 10 * names.length, false]);

  reloadPage(running.server);
  await logIn();
  // Asks outright for a reward that was already paid, along with two other ids. The gold must stay
  // as it was on the client and on the server, so the server cannot rely on the client asking
  // once.
  GSMIns.send(eCmdType.openReward, [RelicsExplore, FunctionOpenType.EliteArena, 77], []);
  await play();
  expect([VQFunctionOpenMgr.ins.isOpen(RelicsExplore), shownName()]).toEqual([true, undefined]);
  expect([DC.getItemCostNum("GOLD"), running.player.data.currency.GOLD]).toEqual([gold, gold]);
});

/** The morning of the eighth day, for whatever has been there since this time. */
const SIX_DAYS = 6 * SECONDS_PER_DAY;

// In each case `lacks` leaves the player one step short of the condition and `reaches` supplies
// that step. `says` is the hint given while the function is closed, and `shows` the name its
// window must carry; a case without it checks only that the function opens.
test.each<{
  id: FunctionOpenType;
  says: string;
  shows?: string;
  lacks(player: Player): unknown;
  reaches(player: Player): unknown;
}>([
  {
    id: FunctionOpenType.MultipleExplore,
    says: "探满六十八次宝，腿脚就练出来了。",
    shows: "多倍探宝",
    // One short of the sixty-eight in the hint: 67 here, and the increment in `reaches` makes it
    // 68.
    lacks: (player) => (lineOf(player).battleTimes = 67),
    reaches(player) {
      lineOf(player).battleTimes++;
      sync(player, "vq_exploreChapterData");
    },
  },
  {
    id: FunctionOpenType.AntiqueOneKeyLvup,
    says: "凑齐“晚饭前三件”，就能一口气擦完一架子。",
    lacks: ({ data }) => delete data.vq_artifact.artifactArr[4013],
    reaches: (player) => player.send(grant(player, [[4013, 1]])),
  },
  {
    id: FunctionOpenType.EliteArena,
    says: "当上二星寻宝师，等镇子开满七天，别处的高手就来。",
    shows: "跨服竞技场",
    // Six days old at the start; moving the clock by one more makes the seven full days that the
    // hint asks for.
    lacks: ({ data, server }) => (data.svrOpenTime = server.now - SIX_DAYS),
    reaches: ({ server }) => moveClock(server, SECONDS_PER_DAY),
  },
  {
    id: FunctionOpenType.HuoShop,
    says: "当上寻宝师，又是来了七天的熟客，才给上楼。",
    shows: "分层商店",
    // The same count of 6 + 1 days, but taken from the player's own first day instead of the
    // server's.
    lacks: ({ data, server }) => (data.createtime = server.now - SIX_DAYS),
    reaches: ({ server }) => moveClock(server, SECONDS_PER_DAY),
  },
])("$says", async ({ id, says, shows, lacks, reaches }) => {
  const { player, server } = await startOnMainScreen({ cLv: 14, shipGrade: 45, prepare: lacks });
  // Must listen before isOpen is called with true, since that call is what makes the client tell
  // the reason.
  const told = notices();
  expect([VQFunctionOpenMgr.ins.isOpen(id, true), told]).toEqual([false, [says]]);
  // Client and server judge the condition separately. Both are asked before and after the step,
  // because a disagreement would show a function whose reward the server refuses, or the reverse.
  expect(hasEarnedFunction(player, id, server.now)).toBe(false);
  await reaches(player);
  await until(() => VQFunctionOpenMgr.ins.isOpen(id));
  expect(hasEarnedFunction(player, id, server.now)).toBe(true);
  if (shows) await until(() => shownName() === shows);
});

// While the window stands, the server has no record of the reward yet. The reload drops the window
// undismissed, so the mark found after the login cannot have come from a tap.
test("who leaves while the window shows gets the reward at his next login", async () => {
  const running = await startGame();
  await riseToTitle11(running);
  await until("新功能开启");
  expect(running.player.data.openReward[RelicsExplore]).toBeUndefined();
  reloadPage(running.server);
  await logIn();
  expect(DC.selfVo.openReward[RelicsExplore]).toBe(1);
});

test("a window that cannot be made does not hold up the openings", async () => {
  const running = await startGame();
  const spy = vi.spyOn(UI_VQFunctionOpenView, "create").mockImplementation(() => {
    throw new Error("broken package");
  });
  // Registered before anything can fail, so that the real `create` returns even when an
  // expectation below throws.
  onTestFinished(() => spy.mockRestore());
  await riseToTitle11(running);
  await play(500);
  // splice(0) empties the list while reading it, so the expected error does not linger among the
  // game's errors.
  expect(running.errors.splice(0).join()).toContain("broken package");
  // The queue has moved on and the reward is recorded, although no window was ever there to be
  // dismissed.
  expect([VQFunctionOpenMgr.ins.startExecute, DC.selfVo.openReward[RelicsExplore]]).toEqual([
    false,
    1,
  ]);
});

test("it comes over what the player has open while the exploration goes on, and unlocks it there", async () => {
  await startOnMainScreen();
  VQAutoExploreMgr.ins.switchButton(true);
  const { ins } = VQFunctionOpenMgr;
  const { EquipQuickRefine } = FunctionOpenType;
  // Takes the function out of the open list before the equipment window is made, so that its tab
  // and button start out locked. openNow later brings it back as a fresh opening.
  ins.openIdArr = ins.openIdArr.filter((id) => id !== EquipQuickRefine);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQEquipMainView);
  const { m_c1: gate } = (await opened(UINameConst.VQEquipMainView)).ui.m_tab_refine;
  const resonance = await until(() => findNodes(({ name }) => name === "btn_resonace")[0]);
  const isGrey = () => resonance instanceof UIObject && resonance.grayed;
  expect([gate.selectedPage, isGrey()]).toEqual(["locked", true]);
  ins.openNow(EquipQuickRefine);
  await until("新功能开启");
  expect(FGUIManager.ins.topPageName).toBe(uiName);
  FGUIManager.ins.closePanel(uiName);
  await play();
  // Neither control was made anew: the window beneath stayed open, and both its tab and its button
  // have followed the change.
  expect([gate.selectedPage, isGrey()]).toEqual(["open", false]);
});

test("a window without a reward only informs, and its icon flies to the entrance before the next comes", async () => {
  await startGame();
  VQFunctionOpenMgr.ins.showOpening(FunctionOpenType.Mail);
  await until("新功能开启");
  // Lets the first window finish its opening animation; otherwise the tap on its button further
  // down would be ignored. The second opening is added while the first still stands, so it has to
  // queue.
  await play(800);
  VQFunctionOpenMgr.ins.showOpening(FunctionOpenType.Friend);
  expect(textsOnScreen()).not.toContain("开启奖励");
  FloatEffect.upPower(5);
  const isPowerAtFoot = () => placeOfText("战力 +5")!.y > uiRoot.height * 0.9;
  // While the window is up, the power text stands in the lowest tenth of the screen. After the
  // dismissal it must stand higher, clear of the tabs.
  expect(isPowerAtFoot()).toBe(true);
  tapText("知道了");
  await play();
  const icons = () => findNodes((node) => node.name === "flyIcon").length;
  // The window is still the active panel while its icon is in the air, and this is what holds back
  // the next one. The name changes only when the flight is over and no icon is left.
  expect([icons(), shownName()]).toEqual([1, "邮件"]);
  expect(isPowerAtFoot(), "over the tabs").toBe(false);
  await until(() => shownName() === "好友");
  expect(icons()).toBe(0);
  // Other icons open together with the camp and the lands, or with what lies in the closed menu.
  const { Campsite, ExploreLand, Activity, Daily } = FunctionOpenType;
  const ids = [Campsite, ExploreLand, Activity, Daily];
  const entrances = ids.flatMap((id) => VQFunctionOpenMgr.ins.getEntrances(id));
  // Several ids can share an entrance, and one id can have several. The set keeps each text once,
  // in the order of first appearance.
  const names = new Set(entrances.flatMap((control) => textsOnScreen(control)));
  expect([...names]).toEqual(["营地", "地图", "菜单", "任务"]);
});

test("however many open together, they stand on their scroll, and no icon leaves from beyond it", async () => {
  await startOnMainScreen();
  // Returning false tells the view that nothing took off, so it closes without waiting for a
  // landing, while the spy still records where each icon would have started.
  const flies = vi.spyOn(VQFlyMgr.inst, "flyFunction").mockReturnValue(false);
  const ids = VQFunctionOpenTbl.getAllCfg().flatMap((row) => (row.switch === 1 ? row.id : []));
  // With no reward marked as given, those of the listed functions are due, so the window has its
  // reward part and the button that the test taps.
  DC.selfVo.openReward = {};
  // One uses the single layout, three and five fit in view, and twelve must be scrolled, with the
  // last visible row cut in half.
  for (const count of [1, 3, 5, 12]) {
    const args = { id: ids[0], ids: ids.slice(0, count), callBack: null };
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFunctionOpenView, { args });
    const { ui, data } = await opened(UINameConst.VQFunctionOpenView);
    await play(800);
    const [words, paper] = [ui.m_words, ui.m_bgEffect].map((part) => part.localToGlobalRect());
    // The free space above and below the words. Checking the smaller of the two also catches words
    // that have slipped to one side while the sum is still right.
    const room = [words.y - paper.y, paper.y + paper.height - words.y - words.height];
    expect(Math.min(...room), `${count} functions`).toBeGreaterThan(90);
    expect(data?.ids).toHaveLength(count);
    tapText("收下");
    // Only the height matters, so x is replaced by a point just inside the paper. For a row out of
    // view, the view moves the start to the edge of the list.
    for (const [, { y }] of flies.mock.calls) expect(paper.contains(paper.x + 1, y)).toBe(true);
    await until(() => shownName() === undefined);
  }
  // One call per function over the four rounds: 1 + 3 + 5 + 12 = 21. Rows out of view are counted
  // too.
  expect(flies).toHaveBeenCalledTimes(21);
});

test("what opens while a window waits stands in it too, and is announced with it", async () => {
  const running = await startOnMainScreen({ cLv: 10 });
  const { ins: functions } = VQFunctionOpenMgr;
  // Holds popups back under a key of its own; the same key must release them. Two titles are
  // gained meanwhile, yet one window has to name what both have opened.
  PopupCtrl.ins.setCanPop(false, "test");
  await riseTo(running, 11);
  await riseTo(running, 12);
  const opened = [RelicsExplore, FunctionOpenType.MythicalAnimals];
  expect(opened.map((id) => functions.isToAnnounce(id))).toEqual([true, true]);
  PopupCtrl.ins.setCanPop(true, "test");
  await until("神兽");
  expect(textsOnScreen()).toContain("遗迹");
  await play(2000);
  tapText("收下");
  await until(() => !functions.startExecute);
  expect(opened.map((id) => functions.isToAnnounce(id))).toEqual([false, false]);
});

test("a window waits for what somebody has still to tell; its function is open meanwhile", async () => {
  const running = await startOnMainScreen();
  const order: string[] = [];
  // Keeps the names of panels in the order they open and skips closings. `void` keeps the result
  // of push from being returned to the event manager.
  E.ins.on(EventName.OPEN_CLOSE_PANEL, order, (opens, name) => void (opens && order.push(name)));
  const story = 204020;
  DialogCtrl.ins.owe(story);
  await riseToTitle11(running);
  // Much longer than a window normally needs, so the empty list means that it is held back and not
  // merely late.
  await play(5000);
  expect([VQFunctionOpenMgr.ins.isOpen(RelicsExplore), order]).toEqual([true, []]);
  DialogCtrl.ins.letGo(story); // its scene has gone before it was told
  // Each try closes what stands in the way before looking, since the story's dialog has to go
  // before the window can come. The first name in the list then proves the order.
  await until(() => (dismissPopups(), order.includes(uiName)));
  expect(order[0]).toBe(UINameConst.VQDialogView.uiName);
});

test("no icon flies to an entrance that a window covers", async () => {
  await startOnMainScreen();
  const flies = () => VQFlyMgr.inst.flyFunction(FunctionOpenType.Daily, { x: 0, y: 0 }, () => {});
  // Asked before the mail window opens, as proof that the flight is possible at all; without it, a
  // false at the end would say nothing about covering.
  const uncovered = flies();
  FGUIManager.ins.createOrOpenPanel(UINameConst.VQMailView);
  await opened(UINameConst.VQMailView);
  expect([uncovered, flies()]).toEqual([true, false]);
});

test("every function that is announced has a place to which its icon flies", async () => {
  await startOnMainScreen({ cLv: 14, shipGrade: 45 });
  const announced = VQFunctionOpenTbl.getAllCfg().filter((row) => row.switch === 1);
  // The missing places are listed by description, so a failure names the functions instead of
  // giving a mere count.
  const lost = announced.filter(({ id }) => !VQFlyMgr.inst.getFunctionEndPos(id, true));
  expect(lost.map(({ desc }) => desc)).toEqual([]);
});

test("a function is announced with the picture of its entrance", async () => {
  await startOnMainScreen({ cLv: 14, shipGrade: 45 });
  // Compares what is drawn and not the addresses, because the entrance and the announcement take
  // their pictures from different folders.
  const drawn = async (url: string) => await ((await artPainter.picture(url)) as Drawing).svg();
  const announced = VQFunctionOpenTbl.getAllCfg().filter((row) => row.switch === 1);
  const signs = new Map<string, string>();
  const pages = [() => tapText("菜单"), () => FGUIManager.ins.show(UINameConst.VQPetBagView)];
  for (const open of pages) {
    open();
    await play(600);
    for (const button of findNodes((node) => node instanceof UIButton) as UIButton[]) {
      const [sign] = findNodes((node) => node instanceof UILoader, button) as UILoader[];
      if (sign?.url.startsWith("dynamic/sign/")) signs.set(button.title, sign.url);
    }
  }
  const unlike: string[] = [];
  for (const row of announced) {
    // A function whose entrance was not met on these pages is passed over. That alone could let
    // the test succeed with nothing compared, so the three names expected below make sure that
    // signs were really collected.
    const sign = signs.get(row.desc);
    if (sign && (await drawn(sign)) !== (await drawn(functionIconUrl(row)))) unlike.push(row.desc);
  }
  expect([...signs.keys()]).toEqual(expect.arrayContaining(["捉魂匣", "神兽", "夺宝战"]));
  expect(unlike).toEqual([]);
});

test("no icon flies across a popup: the next waits for a new pet's, and hides one that passes by", async () => {
  const { player } = await startOnMainScreen();
  const { VQGetNewPetView, VQDialogView } = UINameConst;
  const icons = () => findNodes(({ name, visible }) => name === "flyIcon" && visible).length;
  const isOpen = ({ uiName }: { uiName: string }) => !!FGUIManager.ins.getActivePanel(uiName);
  VQFlyMgr.inst.flyAdventureTaskIcon({ x: 540, y: 1080 });
  expect(icons()).toBe(1);
  const fine = VQPetTbl.getAllCfg().find(({ quality }) => quality >= PetMgr.PET_QUALITY_S)!;
  player.send(grant(player, [[fine.id, 1]], enumInvZ7Z8Str.drop));
  const view = await opened(VQGetNewPetView);
  // Only visible icons are counted, so one hidden under the new pet's window counts as none.
  expect(icons()).toBe(0);

  E.ins.event(EventName.START_POPUP, [PopupType.VQDialog, 8101]);
  view.onClosePanel();
  view.onClosePanel();
  await play(600);
  // The dialog has been asked for already, but an icon is in flight and it must wait. It opens
  // once no icon is visible any more.
  expect([icons(), isOpen(VQDialogView)]).toEqual([1, false]);
  await until(() => isOpen(VQDialogView));
  expect([icons(), isOpen(VQGetNewPetView)]).toEqual([0, false]);
});

test("over a cut line the queue plays on; afterwards nothing shows twice and no reward is lost", async () => {
  const running = await startGame();
  const { network, player } = running;
  const events = heard(EventName.FUNCTION_OPEN, EventName.POPUP_ALL_COMPLETE);
  await riseToTitle11(running);
  await until(() => shownName() === "遗迹");
  E.ins.event(EventName.START_POPUP, [PopupType.VQDialog, 8101]);
  E.ins.event(EventName.START_POPUP, [PopupType.Settlement, { itemArr: [{ id: 201, num: 1 }] }]);
  // Set before the cut, so that the line stays down until the test raises it again. Two more
  // popups are already queued behind the window at this point.
  network.isUp = false;
  network.cut();
  const isBusy = () => VQFunctionOpenMgr.ins.startExecute || PopupCtrl.ins.isBusy;
  // The notice of the lost line takes all taps; windows close as they do in auto-exploration.
  const seen: string[] = [];
  // The limit of nine ends the loop if the queue gets stuck; the comparison of `seen` then fails
  // and shows which window kept coming back.
  while (isBusy() && seen.length < 9) {
    await play(800);
    stage.input.tap(5, 5);
    seen.push(FGUIManager.ins.topPageName);
    FGUIManager.ins.closePanel(FGUIManager.ins.topPageName);
    await play();
  }
  // The dialog was asked for before the settlement, yet it comes last: the queue does not simply
  // follow the order of asking.
  expect(seen).toEqual([uiName, "VQGetRewardView", "VQDialogView"]);
  await play();
  expect([isBusy(), player.data.openReward[RelicsExplore]]).toEqual([false, undefined]);
  expect(events.at(-1)).toEqual([EventName.POPUP_ALL_COMPLETE]);

  // Empties the same array that the listener fills; a new array would no longer receive events.
  events.length = 0;
  network.isUp = true;
  await until(() => DC.selfVo.openReward[RelicsExplore]);
  await play(500);
  // The reward arrives quietly once the line is back: no opening is announced again, no popup
  // queue runs and no window appears.
  expect([events, shownName()]).toEqual([[], undefined]);
  expect(DC.getItemCostNum("GOLD")).toBe(player.data.currency.GOLD);
  reloadPage(running.server);
  await logIn();
  expect([VQFunctionOpenMgr.ins.isOpen(RelicsExplore), isBusy()]).toEqual([true, false]);
});
