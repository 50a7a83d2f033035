/*
 * Drives story dialogs through the real view, by taps, by skipping and by letting them play alone,
 * and watches three traces: the end event, the stored list of heard groups and what the server was
 * told. Each test starts a fresh game with three small groups in place of the table's. Stories
 * begin in two ways: `showNow` plays at once, while the START_POPUP event goes through the popup
 * queue. Much of the file is about which of them lies on top, and who has to wait for whom.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { canTap, placeOf, stage, tap, tapText } from "../../../../engine";
import { heardDialogs } from "../../../../server/features/dialogs";
import { play, until } from "../../../../testing/bench";
import { mainScreen } from "../../../../testing/mainScreen";
import { type RunningGame, startGame } from "../../../../testing/startGame";
import { opened } from "../../../../testing/walking";
import { CustomIndexEm, CustomKey, MainBottomBtnEm, PopupType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQDialogGroupTbl } from "../../tbl";
import { useRows } from "../../tbl/fixture";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { readingMs } from "../popup/attention";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { DialogCtrl } from "./DialogCtrl";

const [RECORDED, THREE_LINES, EMPTY] = [1, 2, 3];

const openView = () => FGUIManager.ins.getActivePanel(UINameConst.VQDialogView.uiName);
/**
 * Undefined, not an empty list, until a recorded group has ended.
 */
const stored = () => DC.getCustomData(CustomIndexEm.VQDialogGroupIds, CustomKey.VQDialogGroupIds);

let running: RunningGame;
let completed: number[];

beforeEach(async () => {
  running = await startGame();
  useRows(VQDialogGroupTbl, [
    { id: RECORDED, dialog_id: [290101], record: 1 },
    { id: THREE_LINES, dialog_id: [800801, 800802, 800803] },
    { id: EMPTY, dialog_id: [] },
  ]);
  completed = [];
  // Gathers the ended groups in order, so that a story told twice or an end told twice shows up as
  // an extra entry.
  E.ins.on(EventName.DIALOG_VIEW_SHOW_COMPLETED, null, (id: number) => completed.push(id));
});

/**
 * Goes around the popup queue and resolves with the open view. If one is open already, the new
 * group takes its place there.
 */
function show(groupId: number, showMask?: boolean, autoClose?: boolean) {
  DialogCtrl.ins.showNow(groupId, showMask, autoClose);
  return until(openView);
}

test("a tap shows the line, the next ends it; played twice it is stored once and sent twice", async () => {
  for (const round of [1, 2]) {
    const { ui, nowShowCell: cell } = await show(RECORDED);
    expect(cell!.m_name.text).toBe(DC.selfVo.nickname);
    expect(cell!.m_content.revealed).toBeLessThan(1);
    expect(FGUIManager.isSpecial2()).toBe(true); // no letter opens over a story
    tap(ui.m_mask);
    // The first tap only brings out the rest of the letters; the end is not told yet, so the count
    // is still that of the earlier rounds.
    expect([cell!.m_content.revealed, completed.length]).toEqual([1, round - 1]);
    tap(ui.m_mask);
    await play();
    expect([openView(), completed.length]).toEqual([undefined, round]);
    expect(FGUIManager.isSpecial2()).toBe(false);
    // Emptied as it is read, so that the second round sees only its own message.
    expect(heardDialogs(running.player).splice(0)).toEqual([RECORDED]);
  }
  expect(stored()).toEqual([RECORDED]);
});

test("the list grows to two lines and then scrolls; an unrecorded group leaves no trace", async () => {
  const { ui } = await show(THREE_LINES);
  const states = [];
  for (let line = 0; line < 3; line++) {
    await play(1500);
    states.push([ui.m_list.height, ui.m_list.scrollPane.posY]);
    tap(ui.m_mask);
  }
  await play();
  // One line takes 620 and two fill the list at 1240. The third adds no height but scrolls by one
  // line, 1240 - 620 = 620.
  expect(states).toEqual([
    [620, 0],
    [1240, 0],
    [1240, 620],
  ]);
  expect([completed, stored(), heardDialogs(running.player)]).toEqual([
    [THREE_LINES],
    undefined,
    [],
  ]);
});

test("skipping ends it as the last tap does", async () => {
  await show(RECORDED);
  tapText("跳过");
  // Nothing is awaited after the tap: closing, telling the end and storing have all happened
  // within it.
  expect([openView(), completed, stored()]).toEqual([undefined, [RECORDED], [RECORDED]]);
});

test("one tap too many at its end pays for nothing that lies under the thumb", async () => {
  const { m_tanbao } = (await mainScreen()).main.ui.m_midBtns;
  await until(() => canTap(m_tanbao));
  // The place is noted before the story covers the button; the taps below go to the bare point,
  // whatever lies there.
  const { x, y } = placeOf(m_tanbao)!;
  await show(RECORDED);
  await play(400);
  let explored = 0;
  m_tanbao.onClick(null, () => explored++);
  // The first tap ends the story. One in the same moment and one 150 ms later are swallowed, and
  // after 200 ms more the button hears the thumb again.
  for (const pause of [0, 150, 200]) {
    stage.input.tap(x, y);
    expect([openView(), explored]).toEqual([undefined, 0]);
    await play(pause);
  }
  stage.input.tap(x, y);
  expect(explored).toBe(1);
});

/** His hero explores by himself, and hears a story while he reads. */
async function tellBelowMails() {
  vi.spyOn(VQAutoExploreMgr.ins, "isOpen", "get").mockReturnValue(true);
  VQAutoExploreMgr.ins.autoBtnState = true;
  FGUIManager.ins.show(UINameConst.VQMailView);
  const mails = await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQMailView.uiName));
  // The last `false` is isActiveOpen: the story was not asked for by the player, so with auto
  // exploration on it opens below the mails.
  E.ins.event(EventName.START_POPUP, [PopupType.VQDialog, [THREE_LINES, true, true, false]]);
  await until(openView);
  return mails;
}

test("one that auto exploration tells below his window keeps him from nothing until he closes that", async () => {
  const mails = await tellBelowMails();
  expect(FGUIManager.isSpecial2()).toBe(false);
  await play(1100);
  expect(completed).toEqual([]);
  E.ins.event(EventName.START_POPUP, [PopupType.VQDialog, [RECORDED, true, true, false]]);
  await play(50);
  // The first story was still going after 1100 ms, but once another is waiting it has ended within
  // 50 ms.
  expect(completed[0]).toBe(THREE_LINES);
  await until(openView);
  mails.close();
  // With the mails gone the second story has the player's attention, and so it holds back other
  // windows like one he started.
  expect(FGUIManager.isSpecial2()).toBe(true);
});

test("what is told to him comes over his window, also while the exploration tells something below it", async () => {
  await tellBelowMails();
  expect(FGUIManager.ins.topPageName).toBe(UINameConst.VQMailView.uiName);
  DialogCtrl.ins.showNow(RECORDED);
  // The view is already open below the mails, so showing a new group in it must also bring it
  // forward.
  expect(FGUIManager.ins.topPageName).toBe(UINameConst.VQDialogView.uiName);
});

test("by hand a square's story comes over his camp, where he can tap it on", async () => {
  E.ins.event(EventName.VQ_CHANGE_MAIN_VIEW_INDEX, MainBottomBtnEm.Campsite);
  await opened(UINameConst.VQMainCampsiteView);
  // The same call as in tellBelowMails, but auto exploration is off, and nobody would tap the
  // story on if it lay below the camp.
  E.ins.event(EventName.START_POPUP, [PopupType.VQDialog, [RECORDED, true, true, false]]);
  await until(openView);
  expect(FGUIManager.ins.topPageName).toBe(UINameConst.VQDialogView.uiName);
});

test("without autoClose it stays, records nothing, and tells its end at each further tap", async () => {
  const { ui } = await show(RECORDED, false, false);
  for (let taps = 0; taps < 3; taps++) tap(ui.m_mask);
  // The first tap shows the whole line, the second and third each tell the end: two entries from
  // three taps. Alpha 0 comes from showMask being false.
  expect([ui.m_bg.alpha, completed, stored()]).toEqual([0, [RECORDED, RECORDED], undefined]);
});

test("a group without lines is reported, and closes at the first tap", async () => {
  tap((await show(EMPTY)).ui.m_mask);
  // There is no line to bring out first, so a single tap is enough. The one error is the report of
  // the missing lines.
  expect([openView(), running.errors.splice(0).length]).toEqual([undefined, 1]);
});

test.each([
  { by: "auto-exploration", turnOn: () => (VQAutoExploreMgr.ins.autoBtnState = true) },
  {
    by: "the auto-next choice",
    async turnOn() {
      vi.spyOn(VQFunctionOpenMgr.ins, "isOpen").mockReturnValue(true);
      // The choice is made in a view that is already telling the story, which then begins again
      // below.
      (await show(THREE_LINES)).onClickAutoNext();
    },
  },
])("it plays by itself with $by", async ({ turnOn }) => {
  await turnOn();
  await show(THREE_LINES);
  await until(() => !openView());
  // One end only, also where the story was begun twice: a group that is replaced does not tell its
  // own.
  expect(completed).toEqual([THREE_LINES]);
});

test("by itself each line stays until it can have been read, and stands still while the page is hidden", async () => {
  VQAutoExploreMgr.ins.autoBtnState = true;
  const view = await show(THREE_LINES);
  for (const line of [0, 1, 2]) {
    const cell = await until(() => view.showIndex === line && view.nowShowCell);
    await until(() => !cell.isShowing);
    // Half the reading time before the page is hidden and a third after it make five sixths, so
    // the line must still stand. If the 5000 ms in between counted, it would be gone.
    await play(readingMs(cell.m_content.text) / 2);
    stage.pageVisible = false;
    await play(5000);
    stage.pageVisible = true;
    await play(readingMs(cell.m_content.text) / 3);
    expect(view.showIndex).toBe(line);
  }
  await until(() => !openView());
});

test("a line that a second tap shows whole at once stays as long as any other", async () => {
  VQAutoExploreMgr.ins.autoBtnState = true;
  const view = await show(THREE_LINES);
  for (const line of [0, 1]) {
    const text = view.nowShowCell!.m_content.text;
    tap(view.ui.m_mask);
    // The reading time starts when the tap shows the line whole; at nine tenths of it the story
    // has not moved on.
    await play(readingMs(text) * 0.9);
    expect(view.showIndex).toBe(line);
    tap(view.ui.m_mask);
  }
});

test("a queued story waits for one that was shown at once", async () => {
  const first = await show(THREE_LINES);
  E.ins.event(EventName.START_POPUP, [PopupType.VQDialog, [RECORDED, true]]);
  // The queued story finds a group playing and waits for the view to close instead of replacing
  // it, as `showNow` would.
  expect(first.dialogGroupId).toBe(THREE_LINES);
  tapText("跳过");
  expect((await until(openView)).dialogGroupId).toBe(RECORDED);
});

test("a story that is asked for twice is told once; at its end it may be asked for again", async () => {
  const ask = () => E.ins.event(EventName.START_POPUP, [PopupType.VQDialog, RECORDED]);
  ask();
  // Dropped, because the same group is already running or waiting in the queue.
  ask();
  // Asked from within the end event, while the popup has yet to finish. It is accepted only if the
  // story already counts as told by then.
  E.ins.once(EventName.DIALOG_VIEW_SHOW_COMPLETED, null, ask);
  for (let told = 0; told < 2; told++) {
    await until(openView);
    tapText("跳过");
    await play(500);
  }
  // Two in all: a doubled first request would have left a third story open or a third end in the
  // list.
  expect([openView(), completed]).toEqual([undefined, [RECORDED, RECORDED]]);
});
