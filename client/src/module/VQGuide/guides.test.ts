/*
 * Plays module guides, their mask and the task finger on a running main screen: the cases tap,
 * open views and let time pass, then look at what is pointed at, which step is current and what
 * has been stored. Many of them build a guide from made-up rows with guideOf, under one type
 * number, so that its stored entries can be told from the rest. Each case in the describe block
 * begins with a newly started main screen. The last test starts its own, because it needs a
 * prepared player and a page reload.
 */
import { beforeEach, describe, expect, test, vi } from "vitest";
import {
  canTap,
  clock,
  stage,
  tap,
  tapText,
  textsOnScreen,
  type UIList,
  type UIObject,
  uiRoot,
} from "../../../../engine";
import { opened } from "../../../../testing/walking";
import { LONG_FRAME_MS, play, reloadPage, until } from "../../../../testing/bench";
import { dismissPopups, untilRest } from "../../../../testing/exploring";
import { pointedAt } from "../../../../testing/newcomer";
import { mainScreen, startOnMainScreen } from "../../../../testing/mainScreen";
import { logIn } from "../../../../testing/startGame";
import { setCustomData } from "../../../../server/players/customData";
import { gameSdk } from "../../../channels/gameSdk";
import {
  CustomIndexEm,
  CustomKey,
  enumStatus,
  eShopType,
  FunctionOpenType,
  GuideStepType,
  GuideTriggerType,
  PopupType,
} from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQFunctionOpenTbl, VQNoviceGuideTbl } from "../../tbl";
import { PetMgr } from "../VQPet/PetMgr";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { VQNoviceGuideCtrl } from "../VQNoviceGuide/ctrl/VQNoviceGuideCtrl";
import { storeNoviceStep } from "../VQNoviceGuide/data/guideProgress";
import { findScreen, membersNamed } from "../VQNoviceGuide/data/guideScreens";
import { isDeedDone } from "../VQNoviceGuide/data/taughtDeeds";
import { VQNoviceGuideData } from "../VQNoviceGuide/data/VQNoviceGuideData";
import { VQGuideOption } from "../VQNoviceGuide/view/VQGuideOption";
import { offerOf } from "../VQShop/rules";
import { JumpView } from "../jump/JumpView";
import { VQGuide } from "./VQGuide";
import { VQTaskGuideMgr } from "./VQTaskGuideMgr";

const TYPE = 99;
/** A row of `VQGamePanel`. */
const SHOP = 1234;
const RECORD = [CustomIndexEm.VQOtherGuide, CustomKey.VQOtherGuideRecord] as const;
/**
 * Entries have the form "type,step"; the comma in the prefix keeps a longer type number that
 * begins with the same digits from matching.
 */
const stored = () =>
  DC.getCustomData<string[]>(...RECORD)?.filter((one) => one.startsWith(`${TYPE},`));

/**
 * Set anew before each case, which is why exploreButton is a function: it looks the button up in
 * the present screen.
 */
let game: Awaited<ReturnType<typeof startOnMainScreen>>;
const exploreButton = () => game.main.ui.m_midBtns.m_tanbao;

/** A guide of one row for each step; a row left as it is points at the menu's button. */
function guideOf(steps: Record<number, Partial<VQNoviceGuideTbl>>): VQGuide {
  // Copies real row 3 but empties its trigger and skip conditions, so that only the conditions a
  // case names take part.
  const plain = { ...VQNoviceGuideTbl.getCfg(3), trigger_value: [], skip_value: [] };
  const dic = new Map(
    Object.entries(steps).map(([step, values]) => {
      const own = { id: 900 + Number(step), stepid: Number(step), guidance_type: TYPE };
      // Later sources win, so a case can override anything, the step number included. Step 2
      // becomes a row with id 902, filed under its final stepid.
      const row = Object.assign(
        new VQNoviceGuideTbl(),
        plain,
        { novice_value: ["m_btn_menu"] },
        own,
        values,
      );
      return [row.stepid, [row]];
    }),
  );
  // Must be in place before the guide is built and started. A second call replaces the rows of the
  // first, which lets a case play a restart.
  VQNoviceGuideData.dataDic.set(TYPE, { dic, maxStep: Math.max(...dic.keys()) });
  const guide = new VQGuide(TYPE);
  guide.startGuide();
  return guide;
}

describe("on the main screen", () => {
  beforeEach(async () => {
    game = await startOnMainScreen();
    await untilRest();
  });

  // The stored number need not be an existing step: after 25 comes 40, and "3,12" belongs to
  // another type. With both 10 and 40 stored, the entry with 10 counts, so 20 is next. After 40
  // nothing is left, which is step 0.
  test.each([
    { entries: [], step: 10 },
    { entries: ["3,12", "99,25"], step: 40 },
    { entries: ["99,10", "99,40"], step: 20 },
    { entries: ["99,40"], step: 0 },
  ])("with $entries stored a guide resumes at step $step", ({ entries, step }) => {
    DC.setCustomData(...RECORD, entries);
    expect(guideOf({ 10: {}, 20: {}, 40: {} }).stepId).toBe(step);
  });

  test("a grey control or a locked tab has no finger until it can be used, however late that is", async () => {
    const target = game.main.ui.m_btn_menu;
    target.grayed = true;
    const sceneName = UINameConst.VQPetDescMainView.uiName;
    // Step 1 waits on the main view and step 2 on the pet view, so one guide covers both the grey
    // control and the locked tab.
    guideOf({
      1: { trigger_value: [GuideTriggerType.MainViewEntered, 0] },
      2: {
        trigger_value: [GuideTriggerType.ViewOnTop, sceneName],
        sceneName,
        novice_value: ["m_equip"],
      },
    });
    await play(1000);
    // No finger also has to mean no mask: a button elsewhere on the screen still takes taps.
    expect([pointedAt(), canTap(exploreButton())]).toEqual([undefined, true]);
    // Long enough to show that a control which is present but unusable is waited for, unlike one
    // that is missing and ends its row.
    await play(30_000, LONG_FRAME_MS);
    target.grayed = false;
    expect(await until(pointedAt)).toBe(target);
    tap(target);

    // Only who is in the lineup wears anything.
    const pets = Object.values(DC.deputyDic);
    // Opens a pet outside the lineup first, where the tab must stay without a finger; the same
    // view with a pet from the lineup then brings it.
    PetMgr.openPetDescView(pets.find(({ id }) => !DC.isDeputyUsed(id))!.id);
    const { m_equip } = (await opened(UINameConst.VQPetDescMainView)).ui;
    await play(1000);
    await play(30_000, LONG_FRAME_MS);
    expect(pointedAt()).toBeUndefined();
    PetMgr.openPetDescView(pets.find(({ id }) => DC.isDeputyUsed(id))!.id);
    expect(await until(pointedAt)).toBe(m_equip);
  });

  test.each([
    { what: "a control that is not there", row: { novice_value: ["m_nothing"] } },
    { what: "a hidden control", row: { novice_value: ["m_btn_squareMode"] } },
    { what: "a view that does not open", row: { sceneName: "VQPetBagView" } },
    { what: "a view that is not built", row: { sceneName: "VQNobodysView" } },
    { what: "a square that is over", row: { novice_type: GuideStepType.WaitSquarePlay } },
    {
      what: "a shelf that does not open",
      row: { novice_type: GuideStepType.CollectionDeploy, sceneName: "VQPetBagView" },
    },
  ])("$what masks nothing, and ends the row", async ({ row }) => {
    // None of these rows has a trigger, so each begins at once and has to find out by itself that
    // there is nothing to show.
    const guide = guideOf({ 1: row });
    await play(1000);
    expect(canTap(exploreButton())).toBe(true);
    await play(10_000, LONG_FRAME_MS);
    await play();
    // Step 0 means that the one-row guide has ended. The row is stored as done although no finger
    // appeared, so it does not come up again.
    expect([guide.stepId, stored(), FGUIManager.isSpecial2()]).toEqual([0, ["99,1"], false]);
  });

  test("whoever explores by himself does not stand still for a square's performance that is over", async () => {
    // No performance is running here, so just the time limit can end the row: it is still current
    // after 1 second and over after 3.
    const guide = guideOf({ 1: { novice_type: GuideStepType.WaitSquarePlay } });
    await play(1000);
    expect(guide.stepId).toBe(1);
    await play(2000);
    expect(guide.stepId).toBe(0);
  });

  test("the mask gives way to a popup or a cut line, however long that stays, and comes back after it", async () => {
    guideOf({ 1: {} });
    await until(pointedAt);
    // Set before the cut, so that the line stays down until the flag is turned back.
    game.network.isUp = false;
    game.network.cut();
    await until(() => !pointedAt());
    // The time under the cut line must not count against the step, or the finger would not return
    // afterwards. The popup below is held even longer for the same reason.
    await play(15_000, LONG_FRAME_MS);
    game.network.isUp = true;
    await until(pointedAt);
    E.ins.event(EventName.START_POPUP, [PopupType.VQDialog, 8102]);
    await until(() => !pointedAt());
    await play(30_000, LONG_FRAME_MS);
    tapText("跳过");
    tap(await until(pointedAt));
    await play();
    // One tap does two things: it completes the step, which is stored, and it works the button
    // beneath, which leaves m_c8 at 1.
    expect([stored(), pointedAt(), game.main.ui.m_c8.selectedIndex]).toEqual([
      ["99,1"],
      undefined,
      1,
    ]);
  });

  test("who has something else in hand, or nothing to do it with, is shown it another time", async () => {
    const { m_btn_menu, m_menuComp } = game.main.ui;
    const isOnMain = [GuideTriggerType.MainViewEntered, 0];
    // With the menu already open when the guide begins, the player counts as busy, so step 1 is
    // current without leading.
    tap(m_btn_menu);
    // Shared by steps 2 and 3. Only step 2 adds a trigger, so step 3 follows directly once a piece
    // has been laid.
    const laying = {
      novice_type: GuideStepType.CollectionDeploy,
      sceneName: "VQCollectionBagView",
      novice_value: ["bag"],
    };
    const isOnShelf = [GuideTriggerType.ViewOnTop, UINameConst.VQCollectionMainView.uiName];
    const guide = guideOf({
      1: { trigger_value: isOnMain },
      2: { ...laying, trigger_value: isOnShelf },
      3: laying,
    });
    await play(1000);
    expect(guide.isLeading).toBe(false);
    tap(m_menuComp.m_content.m_closeBtn);
    await until(() => guide.isLeading);
    // He is quicker than the finger, and about something else.
    FGUIManager.ins.createOrOpenPanel(UINameConst.VQMailView);
    // The mail view on top takes the lead away but does not complete the step; closing it brings
    // the finger back to the same control.
    await until(() => !guide.isLeading);
    FGUIManager.ins.closePanel(UINameConst.VQMailView.uiName);
    tap(await until(pointedAt));

    const { bagData } = DC.selfVo;
    // Empties the array in place and keeps the pieces, so that the same array can be refilled
    // below. Without a piece to lay, step 2 is current but does not lead.
    const owned = bagData.collectionArr.splice(0);
    FGUIManager.ins.createOrOpenPanel(UINameConst.VQCollectionMainView);
    await play(1000);
    expect([guide.stepId, guide.isLeading]).toEqual([2, false]);
    bagData.collectionArr.push(...owned);
    // Pushing into the array tells nobody, so the change is announced by hand.
    E.ins.event(EventName.VQ_COLLECTION_ITEM_CHANGE, owned[0].id);
    await until(() => guide.isLeading);
    await play(1000);
    // A look into the bag is no piece on the shelf.
    const { x, y } = findScreen("VQCollectionBagView")!.root.getChild("bag")!.localToGlobalRect();
    stage.input.tap(x + 20, y + 20);
    await play(1000);
    expect(guide.stepId).toBe(2);
    FGUIManager.ins.closePanel("VQCollectionGetNewView");
    await play(1000);
    // A deck change alone is not enough to complete the step, since no piece has been laid yet.
    E.ins.event(EventName.VQ_COLLECTION_DECK_DATA_CHANGE, [true]); // a wider shelf
    await play(1000);
    expect(guide.stepId).toBe(2);
    // The finger ends on the shelf's first cell, where a piece can lie.
    const shelf = membersNamed(findScreen("VQCollectionBagView")!.root, "cells")[0] as UIList;
    const first = shelf.cellAt(0)!.localToGlobalRect();
    // The finger is in motion, so its tip is polled until it lies inside the cell; a single look
    // could catch it on the way.
    await until(() =>
      membersNamed(uiRoot, "finger").some((finger) => {
        const tip = finger.localToGlobal();
        return first.contains(tip.x, tip.y);
      }),
    );
    // Lays the pieces for real, and this is what finally moves the guide from step 2 to step 3.
    tapText("一键摆放");
    await until(() => guide.stepId === 3);
    await play(1000);
    // Leaving the shelf ends step 3 without another piece being laid, so nobody is held to a
    // lesson he has walked away from.
    FGUIManager.ins.closePanel(UINameConst.VQCollectionMainView.uiName);
    await play(1000);
    expect(guide.stepId).toBe(0);
  });

  test("what he has found by himself he is not taught, also after a restart", async () => {
    const { m_btn_power } = game.main.ui.m_function;
    // The trigger asks for one level more than the player has, so neither row can begin during the
    // case and only the tap can move the guide.
    const later = {
      trigger_value: [GuideTriggerType.Title, DC.selfVo.cLv + 1],
      novice_value: ["m_btn_power"],
    };
    const guide = guideOf({ 1: later, 2: { ...later, novice_value: ["m_btn_menu"] } });
    tap(m_btn_power);
    await play(1000);
    // The tap on the first row's control counts as that row done, although no finger had ever been
    // shown; the second row, with another control, is still due.
    expect(guide.stepId).toBe(2);
    // A new guide object stands for the restart. It ends at once, so the knowledge is kept outside
    // the guide.
    expect(guideOf({ 1: later }).stepId).toBe(0);
  });

  test("whom a task has led into a new function is not led to its entrance", async () => {
    const [func_open, bounties] = [260, 1226];
    const trigger_value = [GuideTriggerType.FunctionOpened, func_open];
    const steps = { 1: { func_open, trigger_value } };
    const guide = guideOf(steps);
    // Goes straight to the function's view, past the menu button that the row points at, so it is
    // the visit and not a tap on the control that settles the row.
    JumpView.jump(bounties);
    await until(() => FGUIManager.ins.topPageName === UINameConst.VQDailyWantedView.uiName);
    FGUIManager.ins.closePanel(UINameConst.VQDailyWantedView.uiName);
    await play(1000);
    expect([guide.stepId, pointedAt()]).toEqual([0, undefined]);
    // Built a second time from the same rows, to show that the visit is remembered beyond the
    // first guide.
    expect(guideOf(steps).stepId).toBe(0);
  });

  test("a lesson comes behind the window of its function, and not before that is open", async () => {
    const { ins: functions } = VQFunctionOpenMgr;
    const func_open = FunctionOpenType.Mail;
    // Closes the function first, so that checkOpen below has something to open.
    functions.openIdArr = functions.openIdArr.filter((id) => id !== func_open);
    guideOf({ 1: { func_open, trigger_value: [GuideTriggerType.MainViewEntered, 0] } });
    await play(1000);
    expect(pointedAt()).toBeUndefined();
    functions.checkOpen(VQFunctionOpenTbl.getCfg(func_open));
    // Asks for the trigger directly, without waiting for a frame. Even then no finger may appear,
    // because the function's own window has yet to show.
    VQNoviceGuideData.checkTrigger();
    expect(pointedAt()).toBeUndefined();
    await opened(UINameConst.VQFunctionOpenView);
    await play(1000);
    // Closes the function's window; the lesson may come only now.
    tapText("知道了");
    expect(await until(pointedAt)).toBe(game.main.ui.m_btn_menu);
  });

  test("he is led past what he has done to what he has not heard", () => {
    // The last value says whether the row is passed over. Row 30 is, once 31 is done, but 15
    // spares only row 14 and not row 12. Row 19 needs 21 as well as 88, so a later deed does not
    // cover everything before it.
    const cases: [row: number, done: number[], isSpared: boolean][] = [
      [30, [], false],
      [30, [31], true],
      // The camp's own story, before the letters.
      [12, [15], false],
      [14, [15], true],
      // The news of the dog's home, for who has fed him elsewhere, and there.
      [19, [88], false],
      [19, [21, 88], true],
      [38, [39], false],
      // A way back goes with nothing that he has done.
      [81, [80], false],
    ];
    for (const [id, done, isSpared] of cases) {
      // Replaces the whole list on each pass, so no case inherits the deeds of the one before.
      DC.setCustomData(CustomIndexEm.VQOtherGuide, CustomKey.guideDeedsDone, done);
      const row = VQNoviceGuideTbl.getCfg(id)!;
      // The message names row and deeds, since a bare true or false would not tell which case
      // failed.
      expect(isDeedDone(row, VQNoviceGuideTbl.typeDic[1]!), `${id} after ${done}`).toBe(isSpared);
    }
  });

  test("auto exploration rests under the finger, and goes on after it", async () => {
    const auto = VQAutoExploreMgr.ins;
    auto.switchButton(true);
    guideOf({ 1: {} });
    // Popups are dismissed on each poll, as they would keep the finger away; the comma hands on
    // only pointedAt as the condition.
    await until(() => (dismissPopups(), pointedAt()));
    // Also after a popup that has taken the finger's place.
    E.ins.event(EventName.START_POPUP, [PopupType.VQDialog, 8102]);
    await until(() => !pointedAt());
    await until(() => (dismissPopups(), pointedAt()));
    await play(300);
    // Resting is a pause and not a stop: isOpen stays true, and only the pause flag is taken back
    // when the guide ends.
    expect(auto._isAutoExplorePaused).toBe(true);
    tapText("跳过引导");
    await play();
    expect([auto.isOpen, auto._isAutoExplorePaused]).toEqual([true, false]);
  });

  test("a skip condition that comes to hold ends the running step, and stores nothing", async () => {
    // The condition names the level above the present one, so it does not hold at the start and
    // begins to hold when cLv is raised below.
    const guide = guideOf({ 1: { skip_value: [12, DC.selfVo.cLv + 1] } });
    await until(pointedAt);
    DC.selfVo.cLv++;
    await play(300);
    // The empty list is the point here: the step ends without an entry, whereas a row given up for
    // want of a control leaves "99,1".
    expect([guide.stepId, stored(), pointedAt(), FGUIManager.isSpecial2()]).toEqual([
      0,
      [],
      undefined,
      false,
    ]);
  });

  test("the frame follows a control that moves by more than 10, and leaves nothing behind", async () => {
    // Counted before the view opens, so that the last line can show that window, pointer, masks
    // and dialog have all been taken away.
    const before = uiRoot.numChildren;
    const target = game.main.ui.m_btn_menu;
    FGUIManager.ins.createOrOpenPanel(UINameConst.VQGuideView);
    const view = await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQGuideView.uiName));
    view.guide(VQGuideOption.with({ target, dialogId: 811001 }));
    // Four parts that have to move together: window, pointer, one of the mask pieces and the
    // dialog. One that lagged behind would break the comparison.
    const places = () =>
      [view.ui.m_window, view.ui.m_pointer, view.maskArr[1]!, view.dialog!.ui].map(({ y }) => y);
    const first = places();
    // Both offsets count from the unmoved place. At 8 the control is within the tolerance and
    // nothing moves; at 11 all parts move by the full 11, not by the 3 since the last offset.
    for (const [by, moved] of [
      [8, 0],
      [11, 11],
    ]) {
      target.offsetY = by;
      await play(50);
      expect(places()).toEqual(first.map((y) => y + moved));
    }
    expect(textsOnScreen()).not.toContain("跳过引导");
    // Guides the same view a second time without closing it, now letting taps through, so the
    // explore button has to work beneath it.
    view.guide(VQGuideOption.with({ target, canThrough: true }));
    expect(canTap(exploreButton())).toBe(true);
    view.close();
    expect(uiRoot.numChildren).toBe(before);
  });

  test("the frame takes in a chip that stands over its page's edge", async () => {
    const { m_box_campsite: target } = game.bar.ui;
    FGUIManager.ins.createOrOpenPanel(UINameConst.VQGuideView);
    const view = await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQGuideView.uiName));
    // Sets whether the chip shows, draws the frame anew and returns its upper edge. A smaller y is
    // higher up.
    const top = (isCalling: boolean) => {
      target.m_ctr_qipao.selectedIndex = Number(isCalling);
      view.guide(VQGuideOption.with({ target }));
      return view.ui.m_window.y;
    };
    // Lifts the chip well clear of its page, so that a frame around the page alone and one that
    // includes the chip give clearly different edges.
    target.m_qipao.offsetY = -120;
    const { y } = target.m_qipao.localToGlobal(0, 0);
    // While the chip is hidden the frame must begin below its top, or the frame would be drawn
    // around empty space; once it shows, the frame has to begin above it.
    expect(top(false)).toBeGreaterThan(y);
    expect(top(true)).toBeLessThan(y);
  });

  test("whoever sends him to his first boss leaves name, powers and rewards to be read", async () => {
    const row = VQNoviceGuideTbl.getCfg(11)!;
    const [bossView, guideView] = [UINameConst.VQBossAppearView, UINameConst.VQGuideView];
    FGUIManager.ins.createOrOpenPanel2(bossView, { args: { mainLevelId: 100031, onFight() {} } });
    const boss = await until(() => FGUIManager.ins.getActivePanel(bossView.uiName));
    FGUIManager.ins.createOrOpenPanel(guideView);
    const view = await until(() => FGUIManager.ins.getActivePanel(guideView.uiName));
    const [target, dialogId] = [boss.ui.m_btn_fight, row.add_dialog_id!];
    // Takes dialog and offset from the real row, so a change to either in the table is tested
    // against the real boss view.
    view.guide(VQGuideOption.with({ target, dialogId, dialogOffset: row.dialog_deviation }));
    const { ui: words } = view.dialog!;
    const place = boss.ui.m_name.localToGlobal(0, 0);
    // The dialog's position is in uiRoot's coordinates, so the name's has to be converted before
    // the two can be compared.
    const name = uiRoot.globalToLocal(place.x, place.y);
    expect(words.y + words.height).toBeLessThan(name.y);
  });

  test("a task's finger moves along its chain into a tab page, blocks nothing, and goes with the last tap", async () => {
    const pointer = VQTaskGuideMgr.ins;
    DC.selfVo.shipGrade++; // else his pets can rise no further
    pointer.start(1006);
    // He is rung up before he gets there.
    clock.step(300_000);
    tapText("灵兽");
    const tapped: string[] = [];
    // _pause is set by clear but taken back at once by nextGuide when another row follows, so it
    // is seen true only after the chain has ended.
    while (!pointer._pause) {
      // Waits for visibility too, since a finger is hidden while its control is covered or of no
      // use.
      const target = await until(() => pointer._finger?.visible && pointer._target);
      tapped.push(pointer._targetStr);
      tap(target);
      await play(500);
    }
    // The order shows the chain being followed: first the list, then the button on the page it
    // leads to, and no finger after that.
    expect([tapped, pointer._finger]).toEqual([["m_list_pet", "m_up"], undefined]);
  });

  test.each([
    { once: "the task is done", end: () => void (DC.selfVo.newTask.status = enumStatus.kelingqu) },
    { once: "the next task has begun", end: () => void DC.selfVo.newTask.curId++ },
    { once: "the exploration goes on by itself", end: () => tapText("自动") },
  ])("a task's finger goes once $once", async ({ end }) => {
    const pointer = VQTaskGuideMgr.ins;
    // Task and status must match what is started, or the first announcement below would already
    // clear the finger.
    Object.assign(DC.selfVo.newTask, { curId: 1028, status: enumStatus.def0 });
    pointer.start(1028);
    await until(() => pointer._finger);
    // An announcement that changes nothing: task 1028 is still current and at def0, so the finger
    // has to stay on its button.
    E.ins.event(EventName.NEW_TASK_CHANGE, false);
    expect(pointer._target).toBe(exploreButton());
    end();
    // Sent in all three cases, but in the third the task is unchanged; there it is the running
    // exploration, looked at on each frame, that removes the finger.
    E.ins.event(EventName.NEW_TASK_CHANGE, false);
    await until(() => !pointer._finger);
  });

  test("the finger of the first purchase lies on what coins buy", async () => {
    const pointer = VQTaskGuideMgr.ins;
    JumpView.jump(SHOP);
    pointer.start(1020);
    const target = await until(() => pointer._finger?.visible && pointer._target);
    const shelf = findScreen("VQDailyShopView")?.root.getChild("m_list") as UIList;
    // The cells stand in the order of dailyArr, so the index of the cell around the pointed
    // control gives the goods it sells.
    const { cfgId } = DC.selfVo.shopData.dailyArr[shelf.cells.indexOf(target.parent as UIObject)];
    expect(offerOf(eShopType.daily, cfgId)?.cost[0][0]).toBe("MONEY");
  });

  test("after a stop, the finger on the automatic button needs one tap", async () => {
    const auto = VQAutoExploreMgr.ins;
    // On and then not open is the state of a button standing by, in which a plain tap would only
    // switch it off.
    auto.switchButton(true);
    auto.setOpen(false);
    const pointer = VQTaskGuideMgr.ins;
    pointer.start(1010);
    // A single tap, with no second one to fall back on: pointing at the button must already have
    // put it in a state where this starts the walk.
    tap(await until(() => pointer._finger && pointer._target));
    expect(auto.isOpen).toBe(true);
  });

  test("the analytics hear each name of a novice once", () => {
    const track = vi.spyOn(gameSdk.Ins.sdk!.shushu!, "track");
    // Reported before a novice step is stored, and it must not reach the analytics; the expected
    // list holds "create" alone.
    VQNoviceGuideCtrl.ins.reportData("veteran");
    storeNoviceStep(10);
    // The same name twice on purpose: the second report has to be swallowed.
    for (const name of ["create", "create"]) VQNoviceGuideCtrl.ins.reportData(name);
    expect(track.mock.calls).toEqual([["create"]]);
  });
});

test("a function's guide waits for its screen, and does not return after a restart", async () => {
  const { server } = await startOnMainScreen({
    prepare(player) {
      // Gives each type but 5 a stored step, so that the other guides do not take the finger in
      // this test.
      const others = Object.keys(VQNoviceGuideTbl.typeDic).filter((type) => type !== "5");
      setCustomData(
        player,
        ...RECORD,
        others.map((type) => `${type},9`),
      );
    },
  });
  // Run once before and once after the reload, so that both looks into the bag take the same path
  // and the same time.
  const pointsInTheBag = async () => {
    await untilRest();
    tapText("灵兽");
    await play(2000);
    return pointedAt();
  };
  // The helper has to finish first, since the panel exists only once the bag is open; the comma
  // then passes on the panel alone.
  const { ui } =
    (await pointsInTheBag(), FGUIManager.ins.getActivePanel(UINameConst.VQPetBagView.uiName)!);
  expect(pointedAt()).toBe(ui.m_btn_conflate);
  tap(ui.m_btn_conflate);
  await play();

  // The same server is kept, so the second login finds what the tap above has stored.
  reloadPage(server);
  await logIn();
  await mainScreen();
  expect(await pointsInTheBag()).toBeUndefined();
});
