/*
 * Plays the popup queue from two sides. The first group drives it alone: small executors write
 * what they are given into a log, and events start and end the popups by hand. The rest starts a
 * whole game and lets real windows open, close and get in each other's way, reading the outcome
 * from the screen and from the controller. Waiting is done by playing time on the bench, and many
 * of the durations lie just below or above a limit that the queue or its windows keep, so changing
 * such a limit means changing the numbers here.
 */
import { beforeEach, describe, expect, onTestFinished, test, vi } from "vitest";
import { clock, faults, stage, textsOnScreen, UIInput, uiRoot } from "../../../../engine";
import { freshStart, play, until } from "../../../../testing/bench";
import { heard } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { startGame } from "../../../../testing/startGame";
import { opened } from "../../../../testing/walking";
import { eUnionWonderType, PopupType } from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, type UIInfo, UINameConst } from "../../manager/FGUI";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQGuildMirageMgr } from "../VQGuildMirage/VQGuildMirageMgr";
import { PopupCtrl } from "./PopupCtrl";
import { PopupExecutor } from "./PopupExecutor";

const { Settlement, VQDialog, VQGetPet, VQGetLingBao, VQGetFunc, VQGetFuyuan, VQRoleLvUp } =
  PopupType;

const start = (type: PopupType, data?: unknown) => E.ins.event(EventName.START_POPUP, [type, data]);
/**
 * Stands for a window that has closed. With no popup running it only makes the queue look again
 * whether something can begin.
 */
const end = () => E.ins.event(EventName.POPUP_EXECUTE_COMPLETE);

describe("the queue", () => {
  let log: unknown[];

  // Three kinds of popup in one: "throws" breaks while it starts, "empty" is over inside its own
  // start, and anything else stays until `end()` is called or the queue gives it up.
  class Logged extends PopupExecutor<unknown> {
    protected show(data: unknown): void {
      if (data === "throws") throw new Error("broken");
      log.push(data);
      if (data === "empty") this.finish();
    }
  }

  beforeEach(() => {
    freshStart();
    log = [];
    // The controller has to be there first, for it learns of executors only through the event that
    // it listens to from its constructor on.
    void PopupCtrl.ins;
    for (const type of [VQGetPet, VQDialog, Settlement]) void new Logged(type);
    E.ins.on(EventName.POPUP_ALL_COMPLETE, null, () => log.push("all"));
  });

  test("runs one at a time, by type and then by age, and tells the end of a burst once", () => {
    start(VQGetPet, "pet");
    start(VQDialog, "story");
    for (const data of ["first", "empty", "empty"]) start(Settlement, data);
    expect(log).toEqual(["pet"]);
    expect(PopupCtrl.ins.getQueue(Settlement)?.executorArr).toHaveLength(3);
    expect(PopupCtrl.ins.isRunningPopOpen(VQGetPet)).toBe(true);
    // The first end lets "first" in. The second runs both empty ones and the story in one go,
    // since an empty one is over before its start returns. The third ends the story and brings
    // "all". The fourth finds nothing running and must not bring another "all".
    for (let ends = 0; ends < 4; ends++) end();
    expect(log).toEqual(["pet", "first", "empty", "empty", "story", "all"]);
  });

  test("nothing starts until the last block is lifted, and then above what its lifter opens", async () => {
    PopupCtrl.ins.setCanPop(false, "guide");
    PopupCtrl.ins.setCanPop(false, "other");
    start(Settlement, "reward");
    PopupCtrl.ins.setCanPop(true, "guide");
    // Nothing is running, so this end only prompts the queue to look again. The key "other" is
    // still set and must keep the reward back.
    end();
    expect(log).toEqual([]);
    PopupCtrl.ins.setCanPop(true, "other");
    // Lifting the last key starts nothing by itself. The queue looks again in a later step, so
    // whatever the lifter does right after comes first.
    log.push("the mode's own screen");
    await play();
    expect(log).toEqual(["the mode's own screen", "reward"]);
  });

  test("nobody is interrupted while he types, also in one field after another", async () => {
    const fields = [0, 1].map(() => uiRoot.addChild(new UIInput()));
    // The focus passes from the first field to the second. The hold must outlast that change, and
    // ends only with the blur of the last one.
    for (const field of fields) field.focus();
    start(Settlement, "find");
    await play();
    expect(log).toEqual([]);
    fields[1].blur();
    await play();
    expect(log).toEqual(["find"]);
  });

  test("an entry without executor holds nobody up, and runs once it has one", async () => {
    // Only types with an executor are looked at for the next popup, so this entry does not count
    // as waiting and the burst is told as ended.
    start(VQGetLingBao, "antique");
    await play();
    expect(log).toEqual(["all"]);
    void new Logged(VQGetLingBao);
    await play();
    expect(log).toEqual(["all", "antique"]);
  });

  test("an executor that throws, or shows nothing and never ends, does not stop it", async () => {
    const report = vi.spyOn(faults, "report").mockImplementation(() => {});
    const warn = vi.spyOn(console, "warn").mockImplementation(() => {});
    onTestFinished(() => [report, warn].forEach((spy) => spy.mockRestore()));
    // The first one fails at once: the error is reported and the popup ended, so the second can
    // start straight away and the third waits behind it.
    for (const data of ["throws", "waits for a reply", "empty"]) start(Settlement, data);
    expect(report).toHaveBeenCalledOnce();
    // After 9 seconds the silent popup still holds its place; by 10.1 it has been given up, and
    // the queue goes on.
    await play(9000);
    expect(log).toEqual(["waits for a reply"]);
    await play(1100);
    expect(log).toEqual(["waits for a reply", "empty", "all"]);
  });

  test("what waits is safe from a cleared message and from the next user of a pooled record", () => {
    start(VQDialog, "story");
    const gain = new InventoryAddGS2C().addItem(201, 3);
    start(Settlement, [gain]);
    // The queue took a copy when the popup was started, also of a message inside a list, so the
    // waiting reward keeps its item.
    gain.clear();
    // `getData` hands out one shared record, so the second round overwrites the first one's level.
    // The copies keep 2 and 3 apart, and keep the prototype too, which is why `show` is still
    // found.
    for (const newLv of [2, 3])
      start(
        VQGetPet,
        Object.assign(FGUITipsManager.ins.getData(EventName.VQ_ROLE_LV_UP_TIP), { newLv }),
      );
    for (let ends = 0; ends < 3; ends++) end();
    expect(log.slice(1)).toMatchObject([
      [{ itemArr: [{ id: 201, num: 3 }] }],
      { newLv: 2, show: expect.any(Function) },
      { newLv: 3 },
    ]);
  });
});

describe.each<{
  type: PopupType;
  view:
    | "VQGetRewardView"
    | "VQDialogView"
    | "VQFuyuanGetView"
    | "VQGetNewFuncView"
    | "VQTipsLvUpView";
  data(count: number): unknown;
  /** What waits is one window. */
  isJoined?: true;
}>([
  { type: Settlement, view: "VQGetRewardView", data: () => ({ itemArr: [{ id: 201, num: 1 }] }) },
  { type: VQDialog, view: "VQDialogView", data: (count: number) => 1801 + count },
  { type: VQGetFuyuan, view: "VQFuyuanGetView", data: () => 1 },
  { type: VQGetFunc, view: "VQGetNewFuncView", data: () => 1 },
  {
    type: VQRoleLvUp,
    view: "VQTipsLvUpView",
    data: () => FGUITipsManager.ins.getData(EventName.VQ_ROLE_LV_UP_TIP),
    isJoined: true,
  },
])("the popup in $view", ({ type, view, data, isJoined }) => {
  const uiName: string = UINameConst[view].uiName;

  test("ends once, however its view goes: called off while it loads, or swept away", async () => {
    await startGame();
    const ended = vi.fn();
    E.ins.on(EventName.POPUP_EXECUTE_COMPLETE, null, ended);
    for (let count = 0; count < 3; count++) start(type, data(count));
    // One frame only, so the window may still be loading when the first round closes it. That too
    // has to count as an end, and just once.
    clock.tick();
    const isOpening = FGUIManager.ins.isUIOpening(uiName);
    expect(isOpening || FGUIManager.ins.getActivePanel(uiName)).toBeTruthy();
    const windows = isJoined ? 1 : 3;
    for (let count = 1; count <= windows; count++) {
      FGUIManager.ins.closePanel(uiName);
      await play(400);
      expect(ended).toHaveBeenCalledTimes(count);
      // What is told once comes back: he has not seen it.
      const isNext = isJoined || count < windows;
      expect(FGUIManager.ins.getActivePanel(uiName) !== undefined).toBe(isNext);
    }
  });
});

test("a window that the player leaves open is not taken for an abandoned popup", async () => {
  await startGame();
  start(VQGetFuyuan, 1);
  // Longer than the silent popup above was given. A window that stands on the screen is not
  // subject to that limit.
  await play(12_000);
  expect(PopupCtrl.ins.isRunningPopOpen(VQGetFuyuan)).toBe(true);
  expect(textsOnScreen().join()).toContain("灵兽果多了10颗");
});

test("auto exploration does not wait for ever behind a window that nobody touches", async () => {
  await startGame();
  vi.spyOn(VQAutoExploreMgr.ins, "isOpen", "get").mockReturnValue(true);
  vi.spyOn(VQGuildMirageMgr.ins, "isInvited", "get").mockReturnValue(true);
  start(PopupType.VQGuildMiragePreView);
  await opened(UINameConst.VQGuildMiragePreView);
  const stands: boolean[] = [];
  // The touch after the first 25 seconds starts the wait anew. The window therefore still stands
  // at 50 seconds, 25 after the touch, and is gone at 60, which is 35 after it.
  for (const seconds of [25, 25, 10]) {
    await play(seconds * 1000, 500);
    stands.push(PopupCtrl.ins.isRunningPopOpen(PopupType.VQGuildMiragePreView));
    if (stands.length > 1) continue;
    stage.input.press(5, 5);
    // A press that is called off shows that somebody is there, without being a tap that could
    // close the window.
    stage.input.cancel();
  }
  expect(stands).toEqual([true, true, false]);
});

test.each([
  { who: "somebody who has just tapped elsewhere", beat: false, taps: [200, 300] },
  { who: "somebody who taps on in his rhythm", beat: true, taps: [500, 700] },
])(
  "a popup is not put away by the tap that was meant for what stood there before: $who",
  async ({ beat, taps: [blind, meant] }) => {
    await startOnMainScreen();
    await play(2500);
    if (beat) stage.input.tap(540, 700); // he looks at the world
    start(VQGetFuyuan, 1);
    const shown = await until(() =>
      FGUIManager.ins.getActivePanel(UINameConst.VQFuyuanGetView.uiName),
    );
    const stands: boolean[] = [];
    // Both times count from the moment the window is there. After a recent tap on the world even
    // one at 500 ms is ignored and 700 ms closes it; without such a tap 300 ms is enough.
    for (const pause of [blind, meant - blind]) {
      await play(pause);
      stage.input.tap(540, 100);
      stands.push(!shown.destroyed && shown.isOpening);
    }
    expect(stands).toEqual([true, false]);
  },
);

test("a find counts down and closes by itself", async () => {
  await startGame();
  start(VQGetFunc, 1);
  await until("点击空白处关闭（3）");
  await play(3100);
  expect(PopupCtrl.ins.isRunningPopOpen(VQGetFunc)).toBe(false);
});

test("the plain window that stands for a tips view tells its closing, once", async () => {
  await startGame();
  const closed = heard(EventName.TIPS_PANEL_CLOSE);
  const record = FGUITipsManager.ins.getData(EventName.TIPS_NOTICE_VIEW);
  // Without a `view` in its info the tips window opens as a plain one, which must still mark the
  // record as closed and tell so.
  FGUITipsManager.ins.openView({ ...UINameConst.TipsNoticeView, view: undefined }, record);
  await until("敬请期待");
  FGUIManager.ins.closePanel(UINameConst.TipsNoticeView.uiName);
  expect([closed, record.isClose]).toEqual([[[EventName.TIPS_PANEL_CLOSE, record]], true]);
});

test("levels that rise while popups are held back are told as one rise, with the power that they bring", async () => {
  await startGame();
  PopupCtrl.ins.setCanPop(false, "fight");
  // Three rises, 7 to 8, 8 to 9 and 9 to 10, with 100 power each, must end as one window from 7 to
  // 10 and a single +300.
  for (const level of [7, 8, 9]) {
    E.ins.event(EventName.VQ_ROLE_GRADE_CHANGED, [level, level + 1]);
    FloatEffect.upPower(100);
    await play(1100);
  }
  expect(textsOnScreen().filter((text) => text.startsWith("战力 +"))).toEqual([]);
  // Until its window stands, the one before is seen.
  const due = [FGUIManager.ins.isPopupDue()];
  PopupCtrl.ins.setCanPop(true, "fight");
  // Read in the same step as the lifting: no window has begun to load, yet the popup already
  // counts as due, because it waits and nothing holds it.
  due.push(FGUIManager.ins.isPopupDue());
  const { ui } = await opened(UINameConst.VQTipsLvUpView);
  expect([...due, FGUIManager.ins.isPopupDue()]).toEqual([false, true, false]);
  expect([ui.m_oldLv.text, ui.m_newLv.text, PopupCtrl.ins.hasNext]).toEqual(["7", "10", false]);
  await until("战力 +300");
});

test.each([
  { view: UINameConst.VQRoyalCemeteryView, args: 0 },
  { view: UINameConst.VQEquipReplace, args: [[], []] },
])(
  "what plays and goes by itself is seen to its end, and popups after it: $view.uiName",
  async ({ view, args }: { view: UIInfo; args: unknown }) => {
    await startGame();
    FGUIManager.ins.show(view, args);
    const shown = await opened(view);
    start(VQGetFuyuan, 1);
    // The popup is ready after a moment but has to wait. It may appear only once the other view
    // has gone by itself.
    await play(1000);
    expect([shown.destroyed, textsOnScreen().includes("福缘降临")]).toEqual([false, false]);
    await until("福缘降临");
    expect(shown.destroyed).toBe(true);
  },
);

test.each([
  { view: UINameConst.VQArenaSettlementCardView, args: undefined },
  { view: UINameConst.VQArenaCrossFightSettlementView, args: [true, 9, 8] },
  { view: UINameConst.VQTeamChapterSettlementView, args: { players: [], isWin: true } },
  { view: UINameConst.VQWorldBossSettlementView, args: [new InventoryAddGS2C()] },
])(
  "nothing hides how a fight has ended, nor the choice that it offers: $view.uiName",
  async ({ view, args }: { view: UIInfo; args: unknown }) => {
    await startGame();
    FGUIManager.ins.show(view, args);
    const outcome = await opened(view);
    start(VQGetFuyuan, 1);
    await play(1000);
    expect(textsOnScreen()).not.toContain("福缘降临");
    // Unlike the views above, these are closed by the test; the popup waits for that.
    outcome.close();
    await until("福缘降临");
  },
);

test.each(["until it is tapped away", "for a while"])(
  "what is celebrated is seen alone %s",
  async (how) => {
    await startGame();
    FGUIManager.ins.show(UINameConst.WonderLvUpView, eUnionWonderType.jiaoban);
    const celebration = await opened(UINameConst.WonderLvUpView);
    start(VQGetFuyuan, 1);
    // A celebration holds popups back for 8 seconds at most. At 4 it still does; then either
    // closing it lifts the hold early, or 6 more seconds pass the limit while it is left alone.
    await play(4000);
    expect(textsOnScreen()).not.toContain("福缘降临");
    const isLeft = how === "for a while";
    if (!isLeft) celebration.onClosePanel();
    await play(isLeft ? 6000 : 1000);
    expect(textsOnScreen()).toContain("福缘降临");
  },
);

test("what goes by itself below his own window does not hold up what he claims there", async () => {
  await startGame();
  vi.spyOn(VQAutoExploreMgr.ins, "isOpen", "get").mockReturnValue(true);
  // Opened unasked, as the exploration does it. The mail that the player then opens lies above,
  // and the reward claimed there must come while this view still stands.
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQEquipReplace, {
    args: [[], []],
    isActiveOpen: false,
  });
  const below = await opened(UINameConst.VQEquipReplace);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMailView);
  await opened(UINameConst.VQMailView);
  const claimed = new InventoryAddGS2C();
  claimed.addItem(303, 1);
  start(Settlement, claimed);
  await opened(UINameConst.VQGetRewardView);
  expect(below.destroyed).toBe(false);
});
