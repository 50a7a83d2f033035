/*
 * Opens small windows through the real manager and reads from a shared log what it makes of each
 * event. The view classes write a line when they are enabled, draw or hear a bag event, so an
 * expected list also proves what did not happen. `ready` registers a class and awaits its
 * preloading, after which `show` opens it at once; an event has its effect on the drawing by the
 * next `clock.step()`. The log and the manager are set anew before each test.
 */
import { beforeEach, expect, test } from "vitest";
import {
  clock,
  component,
  group,
  liveCounts,
  shape,
  stage,
  tap,
  timer,
  type UI,
} from "../../../../engine";
import { inputField } from "../../../res/ui/VQCommon";
import { freshStart } from "../../../../testing/bench";
import { E } from "../E";
import { EventName } from "../EventName";
import { enumWindowAniType, FGUIManager, FUIBase, type UIInfo } from ".";
import { views } from "./UIInfo";

const UI_Plain = component(
  "Test",
  "Plain",
  group({ m_btn: shape("#fff", { width: 9, height: 9 }) }),
);
/**
 * The mask of 900 by 900 holds the point 800, 800 that the last test taps; the text field is where
 * the player types.
 */
const UI_Written = component(
  "Test",
  "Written",
  group({ m_mask: shape("#000", { width: 900, height: 900 }), m_name: inputField({}) }),
);

let log: string[];
let windows: FGUIManager;

class Plain extends FUIBase<UI<typeof UI_Plain>> {
  static override ui: { create(): never } = UI_Plain as never;
  /**
   * Subscribes at each enabling, so a subscription left from an earlier one would show as an extra
   * `heard` line with the old argument.
   */
  override onEnable(args?: string): void {
    E.ins.on(EventName.UPDATE_BAG, this, () => log.push(`heard ${args}`));
    log.push(`enable ${args}`);
  }
}

async function ready<V extends FUIBase>(kind: new () => V, name = "A"): Promise<UIInfo<V>> {
  const info = views({ [name]: { view: async () => kind } })[name] as UIInfo<V>;
  await windows.preload(info);
  return info;
}

// The manager is read after the fresh start, so that no test works on the one before it.
beforeEach(() => {
  freshStart();
  log = [];
  windows = FGUIManager.ins;
});

test("an open view is drawn again, once a frame, after what it follows and when the state has come anew", async () => {
  class Drawn extends Plain {
    protected override readonly follows = [EventName.EQUIP_CHANGE, EventName.TASK_DATA_CHANGE];
    override onEnable(): void {
      // Clears the timers held under the view itself, in the middle of an event it follows: the
      // redraw still has to come.
      E.untyped.on(EventName.TASK_DATA_CHANGE, this, () => timer.clearAll(this));
    }
    protected override redraw(): void {
      log.push("draw");
    }
  }
  windows.show(await ready(Drawn));
  const drawnAfter = (...events: EventName[]) => {
    log = [];
    for (const event of events) E.untyped.event(event);
    clock.step();
    return log;
  };
  const { EQUIP_CHANGE, TASK_DATA_CHANGE, STATE_RENEWED, FUNCTION_OPEN, VQ_ARENA_UPDATE } =
    EventName;
  // Three events, two of them the same, fall within one frame and give one drawing.
  expect(drawnAfter(EQUIP_CHANGE, TASK_DATA_CHANGE, EQUIP_CHANGE)).toEqual(["draw"]);
  expect(drawnAfter(STATE_RENEWED)).toEqual(["draw"]);
  // Not among what the view follows, and yet it is drawn.
  expect(drawnAfter(FUNCTION_OPEN)).toEqual(["draw"]);
  // What the view does with its own timers is no matter.
  expect(drawnAfter(TASK_DATA_CHANGE)).toEqual(["draw"]);
  expect(drawnAfter(VQ_ARENA_UPDATE)).toEqual([]);
  windows.closePanel("A", false);
  expect(drawnAfter(EQUIP_CHANGE, STATE_RENEWED)).toEqual([]);
});

class Ending extends Plain {
  override onDisable(): void {
    log.push("disable");
  }
}
class Written extends Plain {
  static override ui = UI_Written as never;
}
/**
 * Even an empty `redraw` counts as a drawing of its own: a renewal then neither enables the view
 * again nor logs anything.
 */
class Untouched extends Plain {
  protected override redraw(): void {}
}
class Lasting extends Plain {
  override beginsAnew = true;
}

test.each([
  { kind: Plain, isAnew: true },
  { kind: Plain, args: "a reward", isAnew: false },
  { kind: Lasting, args: "an id", isAnew: true },
  { kind: Ending, isAnew: false },
  { kind: Written, isAnew: false },
  { kind: Untouched, isAnew: false },
])("without a drawing of its own, $kind.name with $args begins anew: $isAnew", async (row) => {
  windows.show(await ready(row.kind), row.args);
  log = [];
  // Both kinds of renewal are sent, and over the two together the view may be enabled just once.
  for (const isComplete of [false, true]) {
    E.ins.event(EventName.STATE_RENEWED, [isComplete]);
    clock.step();
  }
  expect(log).toEqual(row.isAnew ? [`enable ${row.args}`] : []);
});

class Drawing extends Plain {
  protected override redraw(): void {
    log.push("draw");
  }
}

test.each([Plain, Drawing])("on its way out a $name window stays as it was", async (kind) => {
  windows.show(await ready(kind));
  windows.closePanel("A", true, enumWindowAniType.Scale);
  E.ins.event(EventName.STATE_RENEWED, [true]);
  clock.step();
  // The one line is from the opening; a redraw would add `draw`, a new beginning a second `enable
  // undefined`.
  expect([log, windows.getActivePanel("A")]).toEqual([["enable undefined"], undefined]);
});

test("a view that is shown again comes forward with its new arguments, and is not closed for it", async () => {
  const [A, B] = [await ready(Ending), await ready(Plain, "B")];
  windows.show(A, "first");
  // Counted with A alone: once B is closed, showing A a second time must have left nothing more
  // alive.
  const before = liveCounts();
  windows.show(B);
  expect(windows.topPageName).toBe("B");
  log = [];
  windows.show(A, "second");
  expect(windows.topPageName).toBe("A");
  windows.closePanel("B");
  expect(liveCounts()).toEqual(before);
  E.ins.event(EventName.UPDATE_BAG);
  expect(log).toEqual(["enable second", "heard second"]);
});

test("a view that still loads opens with the latest arguments", async () => {
  // The promise's executor runs at once, so `arrive` is the real resolver before anything is
  // shown.
  let arrive = () => {};
  const loading = new Promise<typeof Plain>((resolve) => (arrive = () => resolve(Plain)));
  const { A } = views({ A: { view: () => loading } });
  windows.show(A, "first" as never);
  windows.show(A, "second" as never);
  arrive();
  await loading;
  await windows.preload(A);
  expect(log.at(-1)).toBe("enable second");
  expect(windows.getActivePanel("A")?.data).toBe("second");
});

test("a tap beside a window in which the player types only ends his typing, the next one closes it", async () => {
  class Masked extends Written {
    override closesOnMask = true;
  }
  const info = (await ready(Masked)) as unknown as UIInfo<FUIBase<UI<typeof UI_Written>>>;
  windows.show(info);
  const view = windows.getActivePanel("A") as FUIBase<UI<typeof UI_Written>>;
  const { m_input } = view.ui.m_name;
  tap(m_input);
  const states = [[m_input.focused, view.isOpening]];
  for (let taps = 0; taps < 2; taps++) {
    clock.step(400);
    stage.input.tap(800, 800);
    states.push([m_input.focused, view.isOpening]);
  }
  expect(states).toEqual([
    [true, true],
    [false, true],
    [false, false],
  ]);
});
