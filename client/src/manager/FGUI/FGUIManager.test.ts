// @ownModules: it counts what is held, and other files leave theirs behind.
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import {
  canTap,
  clock,
  line,
  component,
  type Drawing,
  group,
  http,
  liveCounts,
  Picture,
  pretendDevice,
  resources,
  setPainter,
  shape,
  loader,
  stage,
  tap,
  textsOnScreen,
  timer,
  transition,
  tweenMs,
  type UI,
  UIObject,
  uiRoot,
} from "../../../../engine";
import { textures } from "../../../../engine/res/textures";
import { freshStart, play } from "../../../../testing/bench";
import { pretend } from "../../../../testing/pretend";
import { LoginErrManager } from "../../../loginmodule/login/ctrl/LoginErrManager";
import { UILayerType } from "../../../message/enums";
import { dim, screen } from "../../../res/ui/VQCommon";
import { E } from "../E";
import { EventName } from "../EventName";
import { LayerManager } from "../LayerManager";
import { SoundUtils } from "../SoundUtils";
import { enumWindowAniType, FGUIManager, FUIBase, MainViewData, type UIInfo, UINameConst } from ".";
import { DynamicBg, type DynamicBgConfig } from "./DynamicBg";
import { SPARE_TEXTURE_BYTES } from "../../module/fakeWorld/mgr/VQClearUnuseTexture";
import type { PlainView } from "./PlainView";
import { views } from "./UIInfo";
import { allViews } from "./UINameConst";

/**
 * Drives views through `FGUIManager` and checks what players and callers would notice: order of
 * calls, stacking, taps, loading, animation and what is left over. Each test starts from
 * `freshStart`, which renews the manager, the log and the error list. `ready` loads a class
 * beforehand, so that an opening finishes within its own call; `slow` and `slowPictures` hold a
 * class or a picture back until the test lets it arrive. Time passes only as the tests move it, by
 * `clock` or `play`, so the milliseconds given are exact points on either side of a limit.
 */
const { None, Scale } = enumWindowAniType;

/**
 * The square's centre is at 200, 200. The endless `m_loop` stands beside the one-second `m_t0` so
 * that a search for the view's own opening animation has to pass the loop over.
 */
const UI_Sample = component(
  "Test",
  "Sample",
  group(
    { inset: 0 },
    {
      m_btn: shape("#fff", { x: 100, y: 100, width: 200, height: 200 }),
      m_loop: transition([], { autoPlay: true, repeat: -1, duration: 1 }),
      m_t0: transition([], { autoPlay: true, duration: 1 }),
    },
  ),
);

let log: string[];
/**
 * Tests that provoke failures read it with `splice(0)`, which counts the errors and takes them out
 * in one step.
 */
let errors: string[];
let manager: FGUIManager;

/**
 * Each hook writes one word, so the joined log shows the order of a life. A subclass that
 * overrides a hook without calling `super` also takes that word out of the log, which the expected
 * lists below rely on.
 */
class Sample extends FUIBase<UI<typeof UI_Sample>> {
  static override ui = UI_Sample;
  override onAwake(): void {
    log.push("awake");
  }
  override onEnable(args?: number): void {
    log.push(`enable ${args}`);
  }
  override doShowAniComplete(): void {
    log.push("shown");
  }
  override doHideAniComplete(): void {
    log.push("hidden");
  }
  override onDisable(): void {
    log.push("disable");
  }
  override onDestroy(): void {
    log.push("destroy");
  }
}

/** An entry whose class is at hand. */
async function ready<V extends FUIBase>(
  name: string,
  kind: new () => V,
  module = 0,
): Promise<UIInfo<V>> {
  const info = views({ [name]: { module, view: async () => kind } })[name] as UIInfo<V>;
  // Without this wait the class would still be loading when the test opens the view, and
  // `getPanel` right after the opening would find nothing.
  await manager.preload(info);
  return info;
}

/** An entry whose class comes when the test says so. */
function slow(name: string, showLoading = false) {
  let arrive = () => {};
  // A promise runs its function at once, so `arrive` already holds the real resolver when the next
  // line hands it out.
  const loading = new Promise<typeof Sample>((resolve) => (arrive = () => resolve(Sample)));
  // Every call of `view` returns the same promise, so one `arrive()` serves all requests for this
  // entry, even those made after it.
  return { info: views({ [name]: { showLoading, view: () => loading } })[name], arrive };
}

/** On a page, with a painter that is done with the last picture when the test says so. */
function slowPictures(): () => void {
  // Holds the resolver of the latest picture alone. With two pictures under way, only the second
  // could be finished.
  let paint = (_picture: Drawing) => {};
  const painter = setPainter({
    picture: () => new Promise<Drawing>((resolve) => (paint = resolve)),
    puppet: () => undefined,
  });
  const arrive = () => paint({ key: "slow", box: [0, 0, 10, 10], svg: () => "" });
  stage.canvas = {} as HTMLCanvasElement;
  // The stage and the painter are shared by all tests here, so both are put back even when a test
  // fails. The closing `arrive` settles a picture that the test left pending; if it was drawn
  // already, resolving again does nothing.
  onTestFinished(() => {
    stage.canvas = undefined;
    setPainter(painter);
    arrive();
  });
  return arrive;
}

function hear(...names: EventName[]): void {
  for (const name of names) {
    E.ins.on(name, null, (...args: unknown[]) =>
      log.push([name, ...args.filter((arg) => typeof arg !== "object")].join(" ")),
    );
  }
}

beforeEach(() => {
  // The brackets around the assignment are needed: a line that begins with a brace would be read
  // as a block.
  ({ errors } = freshStart());
  log = [];
  // Taken after `freshStart`, so that no test works with a manager it got before that.
  manager = FGUIManager.ins;
});

test("a view's life runs in its order, and opening it again while it shows only calls back", async () => {
  const A = await ready(
    "A",
    class extends Sample {
      override openSoundId = 6004;
    },
  );
  // `void` makes the mock return undefined instead of the new length of the log.
  vi.spyOn(SoundUtils.ins, "playSoundById").mockImplementation(
    (id) => void log.push(`sound ${id}`),
  );
  hear(EventName.OPEN_CLOSE_PANEL, EventName.GOGGLEDEBUG, EventName.UI_DESTROYED);
  manager.createOrOpenPanel(
    A,
    () => log.push("complete"),
    null,
    null,
    0,
    () => log.push("callback"),
  );
  // The argument 1 must not reach `onEnable`: the expected list has "enable 0" and no second
  // "enable". A view that shows already just raises the event again and calls this callback.
  manager.createOrOpenPanel(A, () => log.push("again"), null, null, 1);
  manager.closePanel("A", null);
  expect(log.join(", ")).toBe(
    "awake, OPEN_CLOSE_PANEL true A, enable 0, complete, shown, callback, GOGGLEDEBUG, sound 6004, " +
      "OPEN_CLOSE_PANEL true A, again, OPEN_CLOSE_PANEL false A, hidden, disable, destroy, UI_DESTROYED A",
  );
});

test("a close ends what the view began since it awoke, and its destruction the rest", async () => {
  class Busy extends Sample {
    override onAwake(): void {
      E.untyped.on("lasting", this, () => log.push("lasting"));
    }
    override onEnable(first?: number): void {
      // The second opening passes no argument and so starts nothing here. Whatever "passing",
      // "timer" or "tween" is heard after it could only be left over from the first.
      if (!first) return;
      E.untyped.on("passing", this, () => log.push("passing"));
      this.ui.m_btn.onClick(this, () => log.push("tapped"));
      timer.loop(10, this, () => log.push("timer"));
      tweenMs.value(0, 1, 100, () => log.push("tween"), { owner: this });
    }
  }
  const A = await ready("A", Busy);
  // Counted after the class has loaded, so that only what opening and closing add can make a
  // difference at the end.
  const before = liveCounts();
  manager.createOrOpenPanel2(A, { args: 1 });
  // `false` keeps the view for later: `getPanel` still finds it, `getActivePanel` does not. The
  // plain `closePanel("A")` further down destroys it.
  manager.closePanel("A", false);
  expect([manager.getPanel("A") instanceof Busy, manager.getActivePanel("A")]).toEqual([
    true,
    undefined,
  ]);
  manager.createOrOpenPanel2(A);
  log = [];
  // 200 ms would give the 10 ms loop twenty turns and the 100 ms tween its whole run, so either
  // would show in the log if it had outlived the close.
  clock.tick(200);
  for (const name of ["lasting", "passing"]) E.untyped.event(name);
  tap(manager.getPanel(A.uiName)!.ui.m_btn);
  // The click listener sits on the button of a view that was kept, and it is expected to outlast
  // the close. The bus listener from `onAwake` stays as well; the one from `onEnable` is gone.
  expect(log).toEqual(["lasting", "tapped"]);
  manager.closePanel("A");
  clock.tick(300); // for so long a second tap reaches nothing below
  expect(liveCounts()).toEqual(before);
});

test("a window grows out of its button and takes no taps until it stands", async () => {
  const A = await ready("Grown", Sample);
  // The button reaches from 950 to 1050 and from 450 to 550, so its centre is 1000, 500. That
  // point of the window must stay in place while the rest grows around it.
  const button = uiRoot.addChild(new UIObject()).setXY(950, 450).setSize(100, 100);
  MainViewData.growFrom(button, () => manager.createOrOpenPanel2(A, { showAni: Scale }));
  const view = manager.getPanel(A.uiName)!;
  expect(view.ui.localToGlobal(1000, 500)).toMatchObject({
    x: expect.closeTo(1000),
    y: expect.closeTo(500),
  });
  // 216 is a fifth of 1080, the width of the window at full size.
  expect(view.ui.localToGlobalRect().width).toBeCloseTo(216);
  // The growth takes 300 ms: at 280 the window is still closed to taps, 20 ms later it is open to
  // them.
  clock.tick(280);
  expect([view.isShowAniCompleted, canTap(view.ui.m_btn)]).toEqual([false, false]);
  clock.tick(20);
  expect([view.isShowAniCompleted, canTap(view.ui.m_btn)]).toEqual([true, true]);
  expect(manager.getUIAniAutoPlay(view.ui)).toBe(view.ui.m_t0);
  // 280, 20 and 700 make 1000 ms since the opening. The one second of `m_t0` therefore runs from
  // the opening, not from the end of the growth.
  clock.tick(700);
  expect(manager.getUIAniAutoPlay(view.ui)).toBeNull();
});

test.each([
  { ani: enumWindowAniType.TranslationL, from: 1080 },
  { ani: enumWindowAniType.TranslationR, from: -1080 },
])("slide $ani comes from $from and leaves on the other side", async ({ ani, from }) => {
  const A = await ready("A", Sample);
  manager.createOrOpenPanel2(A, { showAni: ani });
  const view = manager.getPanel(A.uiName)!;
  expect(view.ui.localToGlobal().x).toBe(from);
  clock.tick(333);
  view.close(true, ani);
  clock.tick(320);
  // Dividing by `from` lets one check serve both directions: a window that came from 1080 must be
  // near -1080, which gives -1. One decimal allows 0.05, or 54 units, as the slide is not quite
  // over after 320 ms.
  expect(view.ui.localToGlobal().x / from).toBeCloseTo(-1, 1);
  clock.tick(20);
  expect([view.destroyed, uiRoot.blocked]).toEqual([true, false]);
});

test("opened during its close animation, a view finishes closing and comes anew", async () => {
  const A = await ready("A", Sample);
  manager.createOrOpenPanel2(A, { showAni: Scale });
  manager.closePanel("A", true, Scale);
  // A second close during the exit must change nothing: "hidden", "disable" and "destroy" each
  // appear once before the view comes anew.
  manager.closePanel("A", true, Scale);
  clock.tick(100);
  // Asked for 100 ms into the exit, the view is not turned round. The old one runs to "destroy",
  // then a new one awakes and gets the 2.
  manager.createOrOpenPanel(A, null, null, null, 2);
  clock.tick(1000);
  expect(log.join()).toBe(
    "awake,enable undefined,shown,hidden,disable,destroy,awake,enable 2,shown",
  );
  expect(canTap(manager.getActivePanel(A.uiName)!.ui.m_btn)).toBe(true);
});

test("a view that closes itself while it opens, or fails to awake, leaves nothing behind", async () => {
  const shy: FUIBase[] = [];
  const Shy = await ready(
    "Shy",
    class extends Sample {
      override onEnable(): void {
        shy.push(this);
        this.close();
        // Started after the view has closed itself, hence after any cleaning up that `close` does
        // at once. The zero timers expected below show that this late one is ended too;
        // `onDisable` merely serves as a function to call.
        timer.loop(1000, this, this.onDisable);
      }
    },
  );
  const Broken = await ready(
    "Broken",
    class extends Sample {
      override onAwake(): void {
        throw new Error("no such child");
      }
    },
  );
  const openErrorBack = vi.fn();
  manager.createOrOpenPanel2(Shy, { showAni: Scale });
  manager.createOrOpenPanel2(Broken, { openErrorBack });
  // `blocked` matters here because `Shy` was opened with an animation, during which taps are held
  // off. A view that vanishes meanwhile must not leave the root blocked.
  expect([manager.uiDic.size, manager.defLayer.numChildren, uiRoot.blocked]).toEqual([0, 0, false]);
  expect([openErrorBack.mock.calls.length, errors.splice(0).length]).toEqual([1, 1]);
  expect(shy.map(liveCounts)).toEqual([{ listeners: 0, timers: 0, tweens: 0 }]);
});

test.each([
  { when: "at rest", isExploring: false },
  { when: "during auto-exploration", isExploring: true },
])(
  "$when views stack as they were asked for, whichever loads first; one that is closed meanwhile never comes",
  async ({ isExploring }) => {
    pretend({ VQAutoExploreMgr: { ins: { isOpen: isExploring } } });
    const [a, b, c] = [slow("A"), slow("B"), slow("C")];
    const calledOff = vi.fn();
    // A is asked for twice, before and after B. The repeat must not move it above B, yet both
    // requests are to be called back.
    for (const { info } of [a, b, a, c])
      manager.createOrOpenPanel2(info, {
        openErrorBack: calledOff,
        completeCallback: ({ ui }) => log.push(ui.name),
      });
    manager.closePanel("C");
    expect(manager.openingUIArr).toEqual(["A", "B"]);
    // The classes arrive in the reverse order of asking, and that of C, which was closed
    // meanwhile, comes first.
    for (const { arrive } of [c, b, a]) {
      arrive();
      await play();
    }
    expect([manager.pageNameOrderList, manager.topPageName, calledOff.mock.calls.length]).toEqual([
      ["A", "B"],
      "B",
      1,
    ]);
    // The names are the only log entries of one letter; the hooks write longer words. B completes
    // first as it loads first, then A once for each of its two requests.
    expect(log.filter((line) => line.length === 1)).toEqual(["B", "A", "A"]);
  },
);

test.each<[string, () => void, string[]]>([
  ["all", () => manager.closeAllPanel(), []],
  ["all but it", () => manager.closeAllPanel(["A"]), ["A"]],
  ["its layer", () => manager.closeLayerAllPanel([UILayerType.Normal]), []],
  ["another layer", () => manager.closeLayerAllPanel([UILayerType.Second]), ["A"]],
])(
  "closing %s while a view loads; one that is asked for afterwards comes",
  async (_, close, open) => {
    const [a, b] = [slow("A"), slow("B")];
    const calledOff = vi.fn();
    manager.createOrOpenPanel2(a.info, { openErrorBack: calledOff });
    manager.createOrOpenPanel2(b.info);
    close();
    // This request comes after the close and must survive it in every row, so a close may call off
    // just what was asked for before it.
    manager.createOrOpenPanel2(b.info);
    for (const { arrive } of [a, b]) arrive();
    await play();
    expect([...manager.uiDic.keys()]).toEqual([...open, "B"]);
    expect(manager.pageNameOrderList).toEqual([...open, "B"]);
    // `open` holds "A" where A was spared, which makes 0 calls, and is empty where its loading was
    // ended, which makes 1.
    expect(calledOff).toHaveBeenCalledTimes(1 - open.length);
  },
);

test("a lost script is asked for again by itself; one that stays away is told, and the next opening tries again", async () => {
  pretend({ FloatEffect: { upItems: () => log.push("notice") } });
  let isUp = false;
  // `isUp` is read anew at each attempt, so changing it between two of them lets the next succeed
  // without another opening.
  const view = async () => (isUp ? Sample : Promise.reject(new Error("offline")));
  const { A, B } = views({ A: { view }, B: { view } });
  manager.createOrOpenPanel2(B);
  await play(400);
  isUp = true;
  // No one asks for B again in these 200 ms. It opens because an attempt is repeated between 400
  // and 600 ms after the first.
  await play(200);
  expect(manager.topPageName).toBe("B");
  manager.closePanel("B");
  isUp = false;
  log.length = 0;
  manager.createOrOpenPanel2(A, { openErrorBack: () => log.push("failed") });
  // Long enough for all the repeated attempts to fail. Only then do the notice and the error
  // callback come, in that order, with a single error for the whole opening.
  await play(8000);
  expect([log, manager.isUIOpening("A"), errors.splice(0).length]).toEqual([
    ["notice", "failed"],
    false,
    1,
  ]);
  isUp = true;
  manager.createOrOpenPanel2(A);
  await play();
  expect(manager.topPageName).toBe("A");
});

test.each([
  { online: true, asked: 1 },
  { online: false, asked: 0 },
])(
  "online: $online, whose window fails again is asked $asked times to enter anew",
  async (line) => {
    // `line` is the table's row here and hides the engine's `line` of the imports.
    pretendDevice({ online: line.online });
    onTestFinished(() => pretendDevice({}));
    const ask = vi.spyOn(LoginErrManager.Ins, "showDlg").mockReturnValue();
    const A = views({ A: { view: () => Promise.reject(new Error("gone")) } }).A as UIInfo;
    for (let tries = 0; tries < 2; tries++) {
      manager.createOrOpenPanel2(A);
      await play(8000);
    }
    // Both openings fail and record an error each, but the question is put once at most, and not
    // at all while the device is offline, where entering anew could not help.
    expect([ask.mock.calls.length, errors.splice(0).length]).toEqual([line.asked, 2]);
  },
);

test.each([
  { loadMs: 100, swept: false, opensAt: 100 },
  { loadMs: 700, swept: false, opensAt: 1100 }, // the display began at 600 and stays for 500
  { loadMs: 700, swept: true, opensAt: undefined },
])("a load of $loadMs ms, swept: $swept, opens at $opensAt", async ({ loadMs, swept, opensAt }) => {
  const { info, arrive } = slow("A", true);
  const start = clock.now;
  let outcome: number | "called off" | undefined;
  manager.createOrOpenPanel2(info, {
    completeCallback: () => (outcome = clock.now - start),
    openErrorBack: () => (outcome = "called off"),
  });
  await play(loadMs);
  expect(textsOnScreen().includes("加载中……")).toBe(loadMs > 600);
  arrive();
  // In the rows of 700 ms this is 750 ms after the start: the class is there, but the loading
  // display must stay until 1100. A sweep in this gap still has to call the opening off.
  await play(50);
  if (swept) manager.closeAllPanel();
  await play(1000);
  // A precision of -1.6 allows a difference of 10 to the power 1.6, halved: about 20 ms, a little
  // more than one frame.
  expect([outcome, manager.isUIOpening("A"), textsOnScreen()]).toEqual([
    opensAt ? expect.closeTo(opensAt, -1.6) : "called off",
    false,
    [],
  ]);
});

test("of the rows tapped while their window loads the last shows; of a set asked for in one go the first", async () => {
  const seen: unknown[] = [];
  class Row extends Sample {
    override onEnable(row?: number): void {
      seen.push(row);
    }
  }
  for (const gap of [0, 100]) {
    let arrive = () => {};
    const loading = new Promise<typeof Row>((done) => (arrive = () => done(Row)));
    // Each round has a name of its own, as the view of the first round is still open and its class
    // already loaded.
    const info = views({ [`Row${gap}`]: { view: () => loading } })[`Row${gap}`];
    for (const args of [1, 2, 1]) {
      manager.createOrOpenPanel2(info, { args });
      await play(gap);
    }
    arrive();
    await play();
  }
  // The first 1 comes from the round without a gap, where the rest of the set changes nothing. The
  // taps 100 ms apart give 1, 2, 1, so the view ends on the row tapped last, though that row was
  // asked for before.
  expect(seen).toEqual([1, 1, 2, 1]);
});

test.each([
  { waits: false, then: "opens another window", open: ["B"] },
  { waits: false, then: "leads to another page", open: [] },
  { waits: true, then: "opens another window", open: ["A", "B"] },
])(
  "of a window that still loads, waited for: $waits, and a tap that $then, $open is left",
  async ({ waits, then, open }) => {
    const { info: A, arrive } = slow("A");
    const B = await ready("B", Sample);
    // An `openErrorBack` marks an opening that its caller waits for. The function may be empty;
    // that it is there is what spares the window when the player turns to something else.
    const openErrorBack = waits ? () => {} : null;
    const elsewhere = () =>
      then.startsWith("opens") ? manager.createOrOpenPanel2(B) : manager.leaveLoading();
    // The openings run inside real taps on two squares, from 0 to 200 and from 300 to 500, so that
    // the second counts as the player's next choice and not as part of the first.
    const buttons = [() => manager.createOrOpenPanel2(A, { openErrorBack }), elsewhere].map(
      (go, at) =>
        uiRoot
          .addChild(shape("#fff", { x: 300 * at, width: 200, height: 200 }).create())
          .onClick(null, go),
    );
    for (const button of buttons) {
      tap(button);
      await play(50);
    }
    arrive();
    await play();
    expect(manager.pageNameOrderList).toEqual(open);
  },
);

test.each([
  { who: "the player", isAwaited: true },
  { who: "the exploration alone", isAwaited: false },
])(
  "a load that hangs gives $who the game back, and the next tap takes it up; one that hangs again needs a new page",
  async (how) => {
    const { info, arrive } = slow("A", true);
    let calledOff = 0;
    manager.createOrOpenPanel2(info, { ...how, openErrorBack: () => calledOff++ });
    await play(1000);
    expect(textsOnScreen().includes("加载中……")).toBe(how.isAwaited);
    // One jump of a minute, as after a page that was asleep. It must not count as a minute of
    // waiting, or the load would be called off here.
    clock.step(60_000); // the page was away
    // 30 seconds pass, but a file arrives after every ten, and each arrival gives the load new
    // time. The 16 seconds without any that follow are too long, so the limit lies between 10 and
    // 16.
    for (let files = 0; files < 3; files++) {
      await play(10_000);
      line.arrivals++; // a weak line, but others come
    }
    expect(calledOff).toBe(0);
    await play(16_000);
    expect([calledOff, textsOnScreen().includes("加载中……")]).toEqual([1, false]);
    manager.createOrOpenPanel2(info);
    await play(16_000);
    expect(textsOnScreen().join()).toContain("现在重新进入吗");
    arrive();
    await play();
    // The class has come, but its opening was called off before. It must not pop up late; the next
    // request opens it at once.
    expect(manager.getActivePanel("A")).toBeUndefined();
    manager.createOrOpenPanel2(info);
    await play();
    expect(manager.getActivePanel("A")).toBeDefined();
  },
);

test("closing all lets a spared view out of its loading wait at once", async () => {
  const { info, arrive } = slow("A", true);
  manager.createOrOpenPanel(info);
  // At 650 ms the loading display has been up for 50 ms and would stay until 1100. The sweep at
  // 700 names A as spared, so A must show then, without the other 400 ms.
  await play(650);
  arrive();
  await play(50);
  manager.closeAllPanel(["A"]);
  expect([manager.topPageName, textsOnScreen()]).toEqual(["A", []]);
});

test("closing all spares the named views and the lasting scenes, but only when there is a list", async () => {
  for (const name of ["A", "B", "VQMainCampsiteView"])
    manager.createOrOpenPanel(await ready(name, Sample));
  const kept = ["A"];
  manager.closeAllPanel(kept);
  // `closeAllPanel` adds the names of the lasting scenes to the very array it is given, here three
  // to the one. A caller who uses his list again will find them in it.
  expect([[...manager.uiDic.keys()], kept.length]).toEqual([["A", "VQMainCampsiteView"], 4]);
  manager.closeAllPanel();
  expect(manager.uiDic.size).toBe(0);
});

test.each([
  { event: EventName.STOCK_CHANGED, draws: ["stale", "now"] },
  { event: EventName.ENTER_NEW_DAY, draws: ["stale"] },
])("a view whose files come after $event draws $draws", async ({ event, draws }) => {
  const drawn: string[] = [];
  class Follower extends FUIBase<UI<typeof UI_Sample>> {
    static override ui = UI_Sample;
    protected override readonly follows = [EventName.STOCK_CHANGED];
    override onEnable(record: string): void {
      // `onEnable` draws what was handed over when the view was asked for. If a followed event
      // came while the files loaded, that is out of date, and `redraw` must come after it.
      drawn.push(record);
    }
    protected override redraw(): void {
      drawn.push("now");
    }
  }
  let arrive = () => {};
  const loading = new Promise<typeof Follower>((done) => (arrive = () => done(Follower)));
  // Raised before the opening, so the argument already reflects it and it must not cause a redraw.
  // `E` can tell the two apart: `hasRaised` compares the number of the latest such event with the
  // `count` noted earlier.
  E.ins.event(EventName.STOCK_CHANGED); // he knows of it
  const { A } = views({ A: { view: () => loading } });
  manager.createOrOpenPanel2(A, { args: "stale" });
  E.untyped.event(event);
  arrive();
  await play();
  expect(drawn).toEqual(draws);
});

test("the module follows the highest layer, then the latest view; closing a layer never closes a fight", async () => {
  class Second extends Sample {
    override layerType = UILayerType.Second;
  }
  const entries = [
    await ready("A", Sample, 11),
    await ready("B", Second, 14),
    await ready("C", Sample, 15),
    await ready("VQCombat", Second),
  ];
  hear(EventName.MODULE_CHANGED, EventName.VQ_CLOSE_ALL_SECOND_PANEL);
  for (const info of entries) manager.createOrOpenPanel(info);
  // B goes and the module falls back to 15, that of C. `VQCombat` stays open on the higher layer,
  // but its module is 0, so it takes no part in the choice.
  manager.closeLayerAllPanel([UILayerType.Second]);
  expect(FGUIManager.isFight()).toBe(true);
  manager.closeAllPanel();
  // Keeps the lines that begin with a capital, the names of events; the words of the hooks are in
  // small letters.
  expect(log.filter((line) => /^[A-Z]/.test(line))).toEqual([
    "MODULE_CHANGED 11",
    "MODULE_CHANGED 14",
    "MODULE_CHANGED 15",
    "VQ_CLOSE_ALL_SECOND_PANEL",
    "MODULE_CHANGED 0",
  ]);
});

test("what the player opens during auto-exploration lies on top, and comes down in its order", async () => {
  pretend({ VQAutoExploreMgr: { ins: { isOpen: true } } });
  const options = { A: {}, B: { isActiveOpen: false }, C: { mustTopLayer: true }, D: {} };
  for (const [name, uiData] of Object.entries(options))
    manager.createOrOpenPanel2(await ready(name, Sample), uiData);
  manager.setAllUIExcludeLoading(false);
  expect([...manager.uiDic.values()].map(({ ui }) => ui.visible)).toEqual([
    true,
    false,
    true,
    true,
  ]);
  // B, opened by the exploration, lies below all the others although it came second.
  // `setAllUIExcludeLoading(false)` has hidden just this one for the same reason.
  expect(manager.pageNameOrderList).toEqual(["B", "A", "C", "D"]);
  manager.topLayerDown();
  // A, B and D are back in the order of their opening. C keeps its place above them because of
  // `mustTopLayer`.
  expect(manager.pageNameOrderList).toEqual(["A", "B", "D", "C"]);
  // What the exploration has left below his window is as unseen as before.
  const isBelow = () => manager.isBelowHisOwn(manager.getPanel<Sample>("B")!.ui.m_btn);
  const below = [isBelow()];
  manager.closePanel("D");
  expect([...below, isBelow()]).toEqual([true, false]);
});

test("what the exploration opens lies below a page that hides the world, until he leaves it or asks for it", async () => {
  class Page extends Sample {
    override isPage = true;
    override blockOther = true;
    override createWindowAniShell(): void {
      // Half a step below the bar puts the page directly beneath it: if the bar's order were 2,
      // the page would get 1.5, still above a window at 1.
      super.createWindowAniShell(manager.getActivePanel("Bar")!.winShell!.order - 0.5);
      this.toDefLayer();
    }
  }
  const open = async (name: string, uiData = {}, kind: typeof Sample = Sample) =>
    manager.createOrOpenPanel2(await ready(name, kind), uiData);
  for (const name of ["Main", "Bar"]) await open(name);
  pretend({ VQAutoExploreMgr: { ins: { isOpen: true } } });
  const byItself = { isActiveOpen: false };
  await open("A", byItself);
  await open("Page", {}, Page);
  for (const name of ["B", "C"]) await open(name, byItself);
  const isBelow = (name: string) => manager.isBelowHisOwn(manager.getPanel<Sample>(name)!.ui.m_btn);
  const order = () => [manager.pageNameOrderList.join(" "), isBelow("B"), isBelow("C")];
  // B and C were opened after the page and still went below it, while the bar stays on top.
  expect(order()).toEqual(["Main A B C Page Bar", true, true]);
  // Asking for B lifts it over page and bar alike. C, which nobody asked for, remains covered
  // until the page closes.
  manager.bringForward("B");
  expect(order()).toEqual(["Main A C Page Bar B", false, true]);
  manager.closePanel("Page");
  expect(order()).toEqual(["Main Bar A C B", false, false]);
});

test.each([
  { ground: 0.66, rests: "m_mask.veil" },
  { ground: 0.92, picture: { m_bg1: loader("", { inset: 0 }) }, rests: "m_bg1" },
  { ground: 0.3, rests: "" }, // he looks on
])(
  "what lies behind a ground of $ground rests while its window is topmost of its kind: $rests",
  async (row) => {
    class Dark extends FUIBase {
      static override ui = component(
        "Test",
        "Find",
        screen({ m_mask: dim(row.ground), ...row.picture }),
      );
    }
    manager.createOrOpenPanel2(await ready("Find", Dark));
    const ground = manager.getPanel("Find")!.ui.getChildByPath(row.rests);
    // Undefined so far, although the window is open: its ground is still growing dark, and what
    // lies behind it can be seen.
    const opening = manager.darkGround;
    clock.tick(500); // its ground has grown dark
    const open = manager.darkGround;
    manager.createOrOpenPanel2(await ready("Tip", Sample));
    const below = manager.darkGround;
    // No time passes before the last reading. The world must move again from the first moment of
    // the exit, when it begins to show.
    manager.closePanel("Find", true, enumWindowAniType.Scale);
    // In the row with 0.3 nothing may rest, so the expected value is undefined whatever the empty
    // path has found.
    const dark = row.rests ? ground : undefined;
    expect([opening, open, below, manager.darkGround]).toEqual([undefined, dark, dark, undefined]);
  },
);

test("what comes up below his window does not darken the screen around it, and is there when he closes it", async () => {
  class Dark extends FUIBase {
    static override ui = component("Test", "Find", screen({ m_mask: dim(0.9) }));
  }
  pretend({ VQAutoExploreMgr: { ins: { isOpen: true } } });
  manager.createOrOpenPanel2(await ready("His", Sample));
  manager.createOrOpenPanel2(await ready("Find", Dark), { isActiveOpen: false });
  const isDrawn = () => manager.getPanel("Find")!.winShell!.visible;
  const below = isDrawn();
  manager.closePanel("His");
  expect([below, isDrawn()]).toEqual([false, true]);
});

test("the curtain before a new scene comes below a window that hides the world, but above all others", async () => {
  class Curtain extends Sample {
    override isCurtain = true;
  }
  class Screen extends Sample {
    override blockOther = true;
  }
  const open = async (name: string, kind: typeof Sample, uiData = {}) =>
    manager.createOrOpenPanel2(await ready(name, kind), uiData);
  await open("Main", Sample);
  await open("Screen", Screen);
  for (const [name, kind] of Object.entries({ Curtain, Popup: Sample }))
    await open(name, kind, { isActiveOpen: false });
  // The curtain goes under `Screen` but over `Main`. The popup was opened in the same way and lies
  // on top, so it is `isCurtain` that makes the difference.
  expect(manager.pageNameOrderList.join(" ")).toBe("Main Curtain Screen Popup");
  manager.closePanel("Screen");
  expect(manager.pageNameOrderList.join(" ")).toBe("Main Curtain Popup");
});

test("a view comes forward over later ones, but a page stays under its bar, and all under a notice", async () => {
  class Page extends Sample {
    override createWindowAniShell(): void {
      super.createWindowAniShell(manager.getActivePanel("Bar")!.winShell!.order - 0.5);
    }
  }
  for (const [name, kind] of [
    ["Bar", Sample],
    ["Page", Page],
    ["A", Sample],
    ["B", Sample],
  ] as const)
    manager.createOrOpenPanel2(await ready(name, kind));
  manager.createOrOpenPanel2(await ready("Notice", Sample), { mustTopLayer: true });
  for (const name of ["A", "Page"]) manager.bringForward(name);
  // A passes B but stops below the notice. The page was asked to come forward last, yet it keeps
  // its place under the bar, as its order is derived from the bar's.
  expect(manager.pageNameOrderList).toEqual(["Page", "Bar", "B", "A", "Notice"]);
});

test("a covering view hides the views and the world behind it from the end of its entrance to the start of its exit", async () => {
  LayerManager.init();
  const A = await ready("A", Sample);
  manager.createOrOpenPanel(A);
  class Covering extends Sample {
    override blockOther = true;
  }
  class Frame extends Covering {
    override showsWorld = true;
  }
  const { ui } = manager.getPanel(A.uiName)!;
  const seen = () => [ui.isShowing, LayerManager.fightLayer.visible];
  // Each row gives what is seen when the entrance begins and when its 300 ms are over. `Frame`
  // opens over `Covering`, so all is hidden at first; once it stands, `showsWorld` brings back the
  // world but not the views.
  for (const [kind, before, after] of [
    [Covering, [true, true], [false, false]],
    [Frame, [false, false], [false, true]],
  ] as const) {
    manager.createOrOpenPanel2(await ready(kind.name, kind), { showAni: Scale });
    expect(seen()).toEqual(before);
    clock.tick(300);
    expect(seen()).toEqual(after);
  }
  manager.closePanel("Frame", true, Scale);
  // No time has passed since the close. `Frame` stops counting as its exit begins, and `Covering`
  // decides again, which hides the world too.
  expect(seen()).toEqual([false, false]);
  manager.closePanel("Covering", true, Scale);
  expect(seen()).toEqual([true, true]);
});

test("on a root that is wider and shifted down, backgrounds and the mask reach the screen's top", async () => {
  stage.setSize(1170, 2400);
  uiRoot.fit(40);
  const A = await ready("A", Sample);
  manager.createOrOpenPanel(A);
  const view = manager.getPanel(A.uiName)!;
  view._setBgPos(view.ui.m_btn);
  // 1082 wide on a screen of 1170 leaves 44 on each side. The -40 undoes the shift of the root, so
  // that the picture begins at the very top and covers all 2400.
  expect(view.ui.m_btn).toMatchObject({ x: 44, y: -40, width: 1082, height: 2400 });
  await manager.preload(UINameConst.MaskView);
  // The 1500 is how long the mask stands, in ms. At 1480 it still catches a hit, though
  // `topPageName` does not count it; 20 ms later the hit goes through to A.
  manager.createOrOpenPanel(UINameConst.MaskView, null, null, null, 1500);
  clock.tick(1480);
  expect([stage.nodeAt(100, 0).name, manager.topPageName]).toEqual(["MaskView", "A"]);
  clock.tick(20);
  expect(stage.nodeAt(100, 0).name).toBe("A");
});

test("a view on a part of a screen ends with its component", () => {
  const ui = UI_Sample.create();
  const part = new Sample().wrap(ui);
  part.enable(1);
  timer.loop(10, part, () => {});
  // No one closes the part. Disposing of the component it wraps has to disable and destroy it, and
  // end the timer it owns.
  ui.dispose();
  expect([log.join(), liveCounts(part).timers]).toEqual(["awake,enable 1,disable,destroy", 0]);
});

test("only the table's own keys name a view", () => {
  // Every plain object inherits "constructor", so a bare lookup would return a function instead of
  // null. `map` also calls the method without its class, so it has to work without `this`.
  expect(["MaskView", "constructor"].map(UINameConst.getUIInfoByKey)).toEqual([
    UINameConst.MaskView,
    null,
  ]);
});

test("every entry without a view opens a plain window that names it, closes, and leaves nothing", async () => {
  const unbuilt = Object.values<UIInfo>(allViews).filter(({ view }) => !view);
  expect(await manager.preload(...unbuilt)).toBe(true);
  const before = liveCounts();
  for (const info of unbuilt) {
    manager.createOrOpenPanel(info);
    clock.step(500);
    expect(textsOnScreen()).toContain(info.uiName);
    // Closed by its own button, which also checks that the window takes taps after the 500 ms.
    tap((manager.getPanel(info.uiName) as PlainView).ui.m_btn_close);
    clock.step(500);
    // The name given as a message tells which entry of the table has failed.
    expect([textsOnScreen(), manager.uiDic.size, liveCounts()], info.uiName).toEqual([
      [],
      0,
      before,
    ]);
  }
});

test("a window that comes again finds its textures; those of long ago go when the spare room is full", async () => {
  // At 4 bytes a pixel, such a square takes 1 / 2.5 or 40 % of the spare room: two make 80 %,
  // three 120 %.
  const side = Math.floor(Math.sqrt(SPARE_TEXTURE_BYTES / 4 / 2.5)); // two fit, three do not
  const drawing = (key: string, size: number): Drawing => ({
    key,
    box: [0, 0, size, size],
    svg: () => "",
  });
  class Painted extends Sample {
    override onEnable(at?: number): void {
      for (const source of [drawing("frame", 100), drawing(`place${at}`, side)])
        this.ui.addChild(new Picture(source));
    }
  }
  const A = await ready("A", Painted);
  const visit = async (at: number) => {
    manager.createOrOpenPanel(A, null, null, null, at);
    await play();
    manager.closePanel("A");
    return textures.all;
  };
  const first = await visit(1);
  // The second visit to place 1 makes place 2 the one unused for longest, so place 2 has to go
  // when place 3 needs room.
  for (const at of [2, 1]) await visit(at);
  const left = await visit(3);
  expect(left.map(({ picture }) => picture.key).sort()).toEqual(["frame", "place1", "place3"]);
  // Compares the textures themselves, not their keys: "frame" and "place1" must be the very ones
  // of the first visit, not drawn anew.
  expect(left.filter((texture) => first.includes(texture))).toHaveLength(2);
});

test.each([true, false])(
  "a view waits for its moving background, and opens without one too (%s)",
  async (isThere) => {
    vi.spyOn(console, "warn").mockImplementation(() => {});
    const config: DynamicBgConfig = {
      width: 1080,
      height: 600,
      images: [{ url: "cloud.png", x: 0, y: 0 }],
    };
    // Every request gets this same answer, the settings as well as the picture, so with `isThere`
    // false both fail.
    http.transport = async () => ({ ok: isThere, text: JSON.stringify(config) });
    class Square extends Sample {
      override onAwake(): void {
        DynamicBg.showIn(this.ui, this.uiInfo);
      }
    }
    // A value that no opening can produce, so that a view which never opens is not taken for one
    // that opens without a background.
    let clouds: unknown[] = ["not open"];
    manager.createOrOpenPanel(
      views({ A: { dynamicBg: "sky.json", view: async () => Square } }).A,
      ({ ui }) => {
        const shown = ui.children.filter((child) => child instanceof DynamicBg);
        // The picture must be there by the time the view shows, as its address is known only once
        // the settings have loaded. Without settings `showIn` adds nothing, and the count is 0.
        clouds = [resources.get("cloud.png") !== undefined, shown.length];
      },
    );
    await play();
    expect(clouds).toEqual([isThere, Number(isThere)]);
  },
);

test.each([
  { name: "its picture is drawn", arrives: true, waitMs: 20, showAni: Scale },
  { name: "it has waited long enough", arrives: false, waitMs: 80, showAni: Scale },
  { name: "its picture is drawn", arrives: true, waitMs: 20, showAni: None },
])("on a page a view is seen, moved ($showAni) and tapped only once $name", async (row) => {
  const { arrives, waitMs, showAni } = row;
  const arrive = slowPictures();
  class Pictured extends Sample {
    override onAwake(): void {
      this.ui.addChild(new Picture("slow.png"));
      this.ui.m_btn.onClick(this, () => {});
    }
  }
  const info = await ready("Pictured", Pictured);
  manager.createOrOpenPanel2(info, { showAni });
  const { winShell, ui } = manager.getPanel<Pictured>(info.uiName)!;
  // In order: whether the window is drawn, whether it is at full size, and whether its opening
  // animation is held.
  const state = () => [winShell?.container.renderable, winShell?.scale === 1, ui.m_t0.paused];
  await clock.run(60);
  // Full size here means that the growth has not begun: the window waits unseen, with `m_t0` held
  // and taps refused.
  expect([state(), canTap(ui.m_btn)]).toEqual([[false, true, true], false]);
  if (arrives) arrive();
  else {
    await clock.run(100);
    // It grows unseen.
    expect(state()).toEqual([false, false, true]);
  }
  await clock.run(waitMs);
  // Without an animation the window can be tapped as soon as it is seen. With one it is seen while
  // still growing, and `m_t0` already runs, but taps have to wait for the end.
  expect([state(), canTap(ui.m_btn)]).toEqual([[true, showAni === None, false], showAni === None]);
  await clock.run(320);
  // "awake" is missing because `Pictured` replaces `onAwake` without calling the one that logs.
  expect([log, canTap(ui.m_btn)]).toEqual([["enable undefined", "shown"], true]);
});

test.each([
  { leaves: "ahead of it", isLoaded: true, isStill: true },
  { leaves: "once it is asked for", isLoaded: true, isStill: true },
  { leaves: "once it is asked for", isLoaded: false, isStill: true },
  { leaves: "not at all", isLoaded: true, isStill: false },
])("a window that leaves $leaves ($isLoaded) is seen until the next one is", async (row) => {
  class Next extends Sample {
    override onAwake(): void {
      this.ui.addChild(new Picture("slow.png"));
    }
  }
  const old = await ready("Old", Sample);
  let load = () => {};
  const loading = new Promise<typeof Next>((resolve) => (load = () => resolve(Next)));
  const { next } = views({ next: { view: () => loading } });
  const arrives = async () => {
    load();
    await manager.preload(next);
  };
  if (row.isLoaded) await arrives();
  manager.createOrOpenPanel2(old);
  await clock.run(60);
  // Comes after the old window has had 60 ms to be drawn, so that only the picture of the next one
  // is held back.
  const draw = slowPictures();
  const leave = () => manager.closePanel(old.uiName);
  if (row.leaves === "ahead of it") leave();
  manager.createOrOpenPanel2(next);
  if (row.leaves === "once it is asked for") leave();
  await clock.run(60);
  // An entry in `stillFor` keeps the last image on the screen. Where the old window does not leave
  // there is no gap to hide, so none is expected.
  expect(stage.stillFor.size > 0).toBe(row.isStill);
  // In the rows loaded beforehand this changes nothing, as a promise resolves once. In the other
  // the class comes now, but the picture is still missing, so the image must stay held.
  await arrives();
  await clock.run(60);
  expect(stage.stillFor.size > 0).toBe(row.isStill);
  draw();
  await clock.run(40);
  expect(stage.stillFor.size).toBe(0);
});

test.each([
  { who: "a fight", isPopup: false },
  { who: "the queue of popups", isPopup: true },
])(
  "a window that closes is seen as long as $who will bring up the next one",
  async ({ isPopup }) => {
    let isDue = isPopup;
    manager.isPopupDue = () => isDue;
    const old = await ready("Old", Sample);
    manager.createOrOpenPanel2(old);
    await clock.run(60);
    slowPictures();
    const below = uiRoot.addChild(UI_Sample.create()).m_btn;
    // Any object will do as a mark in `waits`; it only has to be the same one when it is taken
    // out.
    const fight = {};
    if (!isPopup) manager.waits.add(fight);
    // Popups go with an animation; it is the moment after that.
    manager.closePanel(old.uiName, true, isPopup ? Scale : None);
    await clock.run(300);
    // While the image is held the button below must not take taps, since the player does not see
    // it yet.
    expect([stage.stillFor.size, canTap(below)]).toEqual([1, false]);
    // Ends whichever of the two reasons applied; for the other row the line has no effect. 20 ms
    // later the screen moves again.
    manager.waits.delete(fight);
    isDue = false;
    await clock.run(20);
    expect([stage.stillFor.size, canTap(below)]).toEqual([0, true]);
  },
);

test("a window darkens the screen gently, but not anew where another has done so", async () => {
  class Dark extends FUIBase {
    static override ui = component("Test", "Dark", screen({ m_mask: dim(0.9) }));
  }
  const [old, next] = [await ready("Old", Dark), await ready("Next", Dark)];
  slowPictures();
  const darkness = ({ uiName }: { uiName: string }) =>
    manager.getPanel(uiName)!.ui.getChildByPath("m_mask.veil")!.alpha;
  manager.createOrOpenPanel2(old);
  await clock.run(40);
  expect(darkness(old)).toBeLessThan(0.6);
  // The next window opens before the old one closes, so it can tell that the screen is being
  // darkened already.
  manager.createOrOpenPanel2(next);
  manager.closePanel(old.uiName);
  await clock.run(40);
  // At 40 ms the first window was still below 0.6. This one is at its full 0.9 after the same
  // time, so its ground did not fade in.
  expect(darkness(next)).toBe(0.9);
});

test("the page before is seen until the one to which he turns is drawn", async () => {
  const pages = [new Sample(), new Sample()].map((page) => page.wrap(UI_Sample.create()));
  for (const { ui } of pages) uiRoot.addChild(ui);
  const arrive = slowPictures();
  FUIBase.enableOnly(pages, 0);
  // There was no page before the first, hence nothing to keep on the screen.
  expect(stage.stillFor.size).toBe(0);
  // Added before the turn, so that the second page has an undrawn picture when it is enabled and
  // the first has to be kept in view.
  pages[1].ui.addChild(new Picture("slow.png"));
  FUIBase.enableOnly(pages, 1);
  await clock.run(60);
  expect(stage.stillFor.size).toBe(1);
  arrive();
  await clock.run(20);
  expect(stage.stillFor.size).toBe(0);
});
