/*
 * Checks `offer` on a small view with a button, a tab and a list, opened by the real
 * `FGUIManager`. The tests set `reason`, which the button and the tab ask for, or `reasons` for
 * the rows; deeds land in `done` and notices in `told`. Time passes only by `clock.step`, so a
 * test has to step before it looks at a face that is drawn later, and to rest between taps that
 * are not meant as one double tap.
 */
import { beforeEach, expect, onTestFinished, test } from "vitest";
import {
  clock,
  component,
  group,
  list,
  stage,
  tap,
  timer,
  type UI,
  type UIButton,
} from "../../../../engine";
import { freshStart } from "../../../../testing/bench";
import { notices } from "../../../../testing/heard";
import { Refused } from "../../../message/enums";
import type { Reason } from "../../../message/reason";
import { button, reddot, TabMiddle } from "../../../res/ui/VQCommon";
import "../../module/floatText/FloatEffect";
import { E } from "../E";
import { EventName } from "../EventName";
import { FGUIManager, FUIBase, offer, type UIInfo } from ".";
import { views } from "./UIInfo";

const Row = component("Test", "Row", group({ m_btn: button("做") }));
const UI_Offering = component(
  "Test",
  "Offering",
  group({
    m_btn: button("探查", {}, { m_red: reddot() }),
    m_tab: TabMiddle.with({ title: "作坊", y: 300 }),
    m_list: list(Row, { y: 600, width: 500, height: 500 }),
  }),
);

let reason: Reason;
let done: string[];
let told: string[];

class Offering extends FUIBase<UI<typeof UI_Offering>> {
  static override ui: { create(): never } = UI_Offering as never;
  protected override readonly follows = [EventName.EQUIP_CHANGE];
  rows = ["甲"];
  reasons: Record<string, Reason> = {};

  override onAwake(): void {
    offer(
      this,
      this.ui.m_btn,
      () => reason,
      () => done.push("探查"),
    );
    // Without a deed the tap only tells the reason.
    offer(this, this.ui.m_tab, () => reason);
  }

  override onEnable(): void {
    this.redraw();
  }

  override redraw(): void {
    // Each redraw calls `offer` again for cells that may be the same as before; the new reason and
    // deed then take the place of the old.
    this.ui.m_list.setData(this.rows, (name, cell) =>
      offer(
        this,
        cell.m_btn,
        () => this.reasons[name],
        () => done.push(name),
      ),
    );
  }
}

async function openOne(): Promise<Offering> {
  const info = views({ Offering: { view: async () => Offering } }).Offering as UIInfo<Offering>;
  // The class comes by a promise, so it is awaited before the view is shown; the step after that
  // lets the faces be drawn that `Offers` has put off.
  await FGUIManager.ins.preload(info);
  FGUIManager.ins.show(info);
  clock.step();
  return FGUIManager.ins.getActivePanel("Offering") as Offering;
}

/** Longer than a double tap takes. */
const rest = () => clock.step(400);

beforeEach(() => {
  freshStart();
  [reason, done, told] = [undefined, [], notices()];
});

test("a button is grey as long as there is a reason, which a tap tells: after events and with each second", async () => {
  const { ui } = await openOne();
  ui.m_btn.m_red.visible = true;
  const dot = () => ui.m_btn.m_red.container.visible;
  tap(ui.m_btn);
  expect([ui.m_btn.grayed, dot(), done, told]).toEqual([false, true, ["探查"], []]);

  reason = "没电了";
  E.untyped.event(EventName.EQUIP_CHANGE);
  clock.step();
  // Without this pause the next tap would count as the second half of the first, and its reason
  // would go untold.
  rest();
  tap(ui.m_btn);
  // The dot was switched on above and stays so; the grey face merely hides it, and it is back once
  // the reason is gone.
  expect([ui.m_btn.grayed, dot(), done, told]).toEqual([true, false, ["探查"], ["没电了"]]);

  reason = undefined; // it has been charged meanwhile
  // No event tells of this change. `Offers` looks again at the next full second of the server's
  // time, at most 1000 ms away, which ten steps of 100 ms cover.
  for (let ms = 0; ms < 1000; ms += 100) clock.step(100);
  expect([ui.m_btn.grayed, dot()]).toEqual([false, true]);
  // The look of each second sets the next one, so it would go on after the view has closed unless
  // its timer is cleared.
  FGUIManager.ins.closePanel("Offering", false);
  expect(timer.names().filter((name) => name.startsWith("Offers"))).toEqual([]);
});

test("a code of the error table is told in its words, and what comes later in the game bears a lock", async () => {
  reason = Refused.NoTimesLeft;
  const { ui } = await openOne();
  const locks = () => [ui.m_btn, ui.m_tab].map((one) => isLocked(one));
  tap(ui.m_btn);
  expect([told, locks()]).toEqual([["今日次数已用完"], [false, false]]);

  // A reason that is an object brings the lock; the number above was only looked up in the error
  // table.
  reason = { closed: "第三幕开启" };
  rest();
  for (let ms = 0; ms < 1000; ms += 100) clock.step(100);
  tap(ui.m_tab);
  expect([told.at(-1), ui.m_tab.selected, locks()]).toEqual(["第三幕开启", false, [true, true]]);
});

test.each([
  { phone: "any phone", isSlow: false },
  { phone: "one that tells both halves between two frames", isSlow: true },
])(
  "of a double tap the second half meets no reason that the first has brought about, and does nothing that it was refused: $phone",
  async ({ isSlow }) => {
    const { ui } = await openOne();
    const { input } = stage;
    onTestFinished(() => void (input.heardAt = undefined));
    // With `heardAt` set, the test moves the time of the input by hand and leaves the clock alone,
    // so no frame is drawn between the two taps.
    if (isSlow) input.heardAt = 5000;
    const [before, after] = ["没电了", undefined];
    for (const [first, second] of [
      [after, before],
      [before, after],
    ] as const) {
      // Emptied in place, since `told` is the very list that the notices are written to.
      [done.length, told.length] = [0, 0];
      reason = first;
      tap(ui.m_btn);
      if (isSlow) input.heardAt! += 100;
      else clock.step(100);
      reason = second;
      tap(ui.m_btn);
      // With no reason at first, the deed is done once and the reason met 100 ms later stays
      // untold. With "没电了" at first, that is told once, and the second tap does nothing although
      // the reason is gone by then.
      expect([done, told]).toEqual(first ? [[], [first]] : [["探查"], []]);
      if (isSlow) input.heardAt! += 1000;
      rest();
    }
  },
);

test("a cell that shows another row offers what that one does", async () => {
  const view = await openOne();
  view.reasons = { 乙: "乙还在路上" };
  const cell = () => view.ui.m_list.cellAt(0)!.m_btn;
  const before = cell();
  view.rows = ["乙"];
  view.redraw();
  // The button is the same object, yet grey now: the row has changed and not the cell.
  expect([cell() === before, cell().grayed]).toEqual([true, true]);
  tap(cell());
  view.rows = ["丙"];
  view.redraw();
  rest();
  // "丙" has no entry in `reasons`, so its deed is done, and under its own name rather than that of
  // an earlier row.
  tap(cell());
  expect([told, done]).toEqual([["乙还在路上"], ["丙"]]);
});

/**
 * The lock shows in one of two ways: as the page "locked" of the controller `c1`, or as a visible
 * child named "lock".
 */
function isLocked(one: UIButton): boolean {
  const lock = one.getController("c1")?.selectedPage === "locked";
  return lock || one.children.some((child) => child.name === "lock" && child.container.visible);
}
