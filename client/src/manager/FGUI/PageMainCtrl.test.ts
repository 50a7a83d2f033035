// @ownModules: it counts what is held, and other files leave theirs behind.
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import {
  component,
  controller,
  holder,
  liveCounts,
  stage,
  textsOnScreen,
  type UI,
  type UIComponent,
} from "../../../../engine";
import { freshStart, play } from "../../../../testing/bench";
import { pretend } from "../../../../testing/pretend";
import { TabbedWindow } from "../../module/VQTask/TabbedWindow";
import { FGUIManager, FUIBase, PageMainCtrl, type PageMainView } from ".";
import { firstPageOf } from "./firstPages";
import { type UIInfo, views } from "./UIInfo";

const UI_Frame = component("Test", "Frame", { m_pages: holder() });

let log: string[];

class Frame extends FUIBase<UI<typeof UI_Frame>> implements PageMainView {
  static override ui = UI_Frame;
  tab = -1;
  setTab(index: number): void {
    this.tab = index;
  }
  addView(page: UIComponent): void {
    this.ui.m_pages.addChild(page);
  }
}

const UI_Tabbed = component("Test", "Tabbed", { m_tab: controller(3), m_loadPos: holder() });

/**
 * One class serves as A, B and C, and the component's name tells them apart in the log. "again"
 * marks a page that the player turned back to rather than was led to.
 */
class Page extends FUIBase {
  static override ui = UI_Frame;
  override onAwake(): void {
    log.push(`${this.ui.name} awake`);
  }
  override onEnable(args: string): void {
    log.push(`${this.ui.name} ${args}${this.isBack ? " again" : ""}`);
  }
  override onDisable(): void {
    log.push(`${this.ui.name} off`);
  }
  override onDestroy(): void {
    log.push(`${this.ui.name} gone`);
  }
}

function tabbed() {
  const view = async () => Page;
  const infos = views({
    Main: { module: 14, view: async () => Frame },
    A: { view },
    B: { module: 15, view },
    C: { view },
  });
  const ctrl = new PageMainCtrl();
  ctrl.uiInfo = infos.Main;
  ctrl.registerCtrl(0, infos.A, "default");
  // Index 1 stays without a page, and C is registered nowhere: it is there to be exchanged in.
  ctrl.registerCtrl(2, infos.B, "default");
  return { ctrl, infos };
}

/** Its window shows a page by itself, as soon as it has come. */
function tabbedWindow() {
  const { ctrl, infos } = tabbed();
  // Made anew for each test, because it closes over that test's controller.
  class Tabbed extends TabbedWindow<UI<typeof UI_Tabbed>> {
    static override ui = UI_Tabbed;
    protected readonly ctrl = ctrl;
  }
  vi.spyOn(infos.Main, "view").mockResolvedValue(Tabbed as never);
  return { ctrl, infos };
}

beforeEach(() => {
  freshStart();
  log = [];
});

test("the first page's script comes with that of its window, whichever view the tab has by now", async () => {
  const { ctrl, infos } = tabbed();
  const asked = vi.spyOn(infos.C, "view");
  ctrl.openOrCloseMainView(true);
  await play(1);
  // Needs the open window of the step before: on a closed one the exchange would be ignored.
  ctrl.exchangePageView(0, infos.C);
  FGUIManager.ins.closePanel(infos.Main.uiName);
  expect(firstPageOf(infos.Main)).toBe(infos.C);
  // The exchange has itself asked for C's script, which must not count below.
  asked.mockClear();
  FGUIManager.ins.createOrOpenPanel2(infos.Main);
  // Checked without waiting: the page's script has to be asked for in the same call as the window.
  expect(asked).toHaveBeenCalledOnce();
});

test.each<[string, string, (ctrl: PageMainCtrl, main: UIInfo) => void]>([
  ["by its controller", "default", (ctrl) => ctrl.openOrCloseMainView(true, 2)],
  ["with something to show", "find", (ctrl) => ctrl.openOrCloseMainView(true, 2, 0, "find")],
  ["by a jump", "default", (_ctrl, main) => FGUIManager.ins.show(main, 2)],
])(
  "the page to which a window is sent %s comes with it, and it alone is shown, once",
  async (_, args, open) => {
    const { ctrl, infos } = tabbedWindow();
    // With A's files already there, a window that began on its first tab by mistake could show A
    // at once and so reach the log.
    await FGUIManager.ins.preload(infos.A);
    const asked = vi.spyOn(infos.B, "view");
    // At the second time its files are there.
    for (let time = 1; time <= 2; time++) {
      open(ctrl, infos.Main);
      expect(asked).toHaveBeenCalledOnce();
      await play();
      // A single enable shows that the controller does not attach again to a window that has begun
      // on the right tab with the right arguments.
      expect(log).toEqual(["B awake", `B ${args}`]);
      ctrl.openOrCloseMainView(false);
      log = [];
      asked.mockClear();
    }
  },
);

test("of two rows tapped before the window has come it shows the later one", async () => {
  const { ctrl } = tabbedWindow();
  ctrl.openOrCloseMainView(true, 2, 0, "first row");
  ctrl.openOrCloseMainView(true, 2, 0, "second row");
  await play();
  // The whole log is compared, so the page must not have seen "first row" even for a moment.
  expect(log).toEqual(["B awake", "B second row"]);
});

test("a window whose page is late is seen together with it", async () => {
  const { ctrl, infos } = tabbed();
  await FGUIManager.ins.preload(infos.Main);
  let arrive = () => {};
  // The promise is made once and shared by all calls, so one arrive() answers whoever has asked.
  vi.spyOn(infos.A, "view").mockReturnValue(
    new Promise((resolve) => (arrive = () => resolve(Page))),
  );
  // An empty object is enough to make the controller take its path for a real page, where a late
  // view is made in turns. It is taken away afterwards because the stage is shared.
  stage.canvas = {} as HTMLCanvasElement;
  onTestFinished(() => void (stage.canvas = undefined));
  ctrl.openOrCloseMainView(true);
  const isSeen = () => ctrl.mainView?.winShell?.container.renderable;
  await play(100);
  expect([isSeen(), log]).toEqual([false, []]);
  arrive();
  await play(100);
  expect([isSeen(), log]).toEqual([true, ["A awake", "A default"]]);
});

test("one-time arguments last until their tab is left, and the module follows the tab", async () => {
  const { ctrl, infos } = tabbed();
  const manager = FGUIManager.ins;
  // Counted once the controller exists, so that only what opening adds has to be gone at the end.
  const before = liveCounts();
  ctrl.openOrCloseMainView(true, 2, 0, "once");
  await play();
  // Choosing the tab on show disables and enables it, but does not leave it: "once" is given a
  // second time.
  ctrl.refresh(2);
  expect(manager.currModule).toBe(15);
  ctrl.openOrCloseMainView(true, 0);
  await play();
  const frame = manager.getPanel(infos.Main.uiName)!;
  // A has no module of its own, so the window's 14 applies again after B's 15.
  expect([
    manager.currModule,
    frame.tab,
    frame.ui.m_pages.children.map(({ name }) => name),
  ]).toEqual([14, 0, ["A"]]);
  // Whoever turns back to a page goes on where he was; whoever is led there begins anew.
  ctrl.refresh(2);
  // Led to A by opening, not by refresh: attach clears isBack, so the log has no "again" here.
  ctrl.openOrCloseMainView(true, 0);
  ctrl.openOrCloseMainView(false);
  expect(log.join()).toBe(
    "B awake,B once,B off,B once,B off,A awake,A default,A off,B default again,B off,A default,A off,A gone,B gone",
  );
  // -1 stands for a closed window.
  expect([ctrl.currentPageIndex, liveCounts()]).toEqual([-1, before]);
});

test.each([
  {
    meanwhile: "chosen again",
    // Ignored, since the page is already loading: otherwise it would be asked for twice.
    act: (ctrl: PageMainCtrl) => ctrl.refresh(0),
    made: "A awake,A default",
  },
  { meanwhile: "left", act: (ctrl: PageMainCtrl) => ctrl.refresh(2), made: "B awake,B default" },
  { meanwhile: "closed", act: (ctrl: PageMainCtrl) => ctrl.openOrCloseMainView(false), made: "" },
])("a loading page that is $meanwhile", async ({ act, made }) => {
  const { ctrl, infos } = tabbed();
  // With the window's files there, only the page is still loading when act runs. Without a window,
  // refresh would do nothing.
  await FGUIManager.ins.preload(infos.Main);
  ctrl.openOrCloseMainView(true);
  act(ctrl);
  await play();
  expect(log.join()).toBe(made);
});

test("a tab takes another view only while the window is open", async () => {
  const { ctrl, infos } = tabbed();
  // No page is current yet, so A stays and "early" is dropped.
  ctrl.exchangePageView(0, infos.C, "early");
  ctrl.openOrCloseMainView(true);
  await play();
  // The same entry again changes nothing, not even the arguments.
  ctrl.exchangePageView(0, infos.A, "same");
  // The old view is disabled and destroyed before the new one is made.
  ctrl.exchangePageView(0, infos.C, "new");
  await play();
  expect(log.join()).toBe("A awake,A default,A off,A gone,C awake,C new");
});

test("a slow page shows that it is coming until its tab is left or it takes too long, and comes all the same; in a popup it does not", async () => {
  const { ctrl, infos } = tabbedWindow();
  const upItems = vi.fn();
  pretend({ FloatEffect: { upItems } });
  let arrive = () => {};
  vi.spyOn(infos.B, "view").mockReturnValue(
    new Promise((resolve) => (arrive = () => resolve(Page))),
  );
  const isShown = () => textsOnScreen().includes("加载中……");
  FGUIManager.ins.createOrOpenPanel2(infos.Main, { tab: 2, isAwaited: false });
  await play(1000);
  // The page is indeed still loading, so the missing words are not due to its having come.
  expect([ctrl.isPageLoading, isShown()]).toEqual([true, false]);
  ctrl.openOrCloseMainView(false);
  ctrl.openOrCloseMainView(true, 2);
  await play(1000);
  expect(isShown()).toBe(true);
  ctrl.refresh(0);
  await play(1000);
  expect(isShown()).toBe(false);
  ctrl.refresh(2);
  // Long enough for the wait to be given up: the words go and one message is shown instead.
  await play(16_000);
  expect([isShown(), upItems.mock.calls.length]).toEqual([false, 1]);
  arrive();
  await play();
  // Only the last entry counts, as A has left its own on the way.
  expect(log.at(-1)).toBe("B default");
});

test("a page whose files do not come is told once, and comes by itself when they do", async () => {
  let isUp = false;
  // isUp is read at each call, so a later attempt can succeed where the first was refused.
  const infos = views({
    Main: { view: async () => Frame },
    A: { view: () => (isUp ? Promise.resolve(Page) : Promise.reject(new Error("offline"))) },
  });
  const ctrl = new PageMainCtrl();
  ctrl.uiInfo = infos.Main;
  ctrl.registerCtrl(0, infos.A, "default");
  const upItems = vi.fn();
  pretend({ FloatEffect: { upItems } });
  vi.spyOn(console, "error").mockReturnValue();
  ctrl.openOrCloseMainView(true, 0);
  await play(20_000);
  // Further attempts run within these 20 seconds, but only the first failure is told.
  expect([log, upItems.mock.calls.length]).toEqual([[], 1]);
  isUp = true;
  // No tap here: the controller's own timer has to ask again.
  await play(8000);
  // Awake and enable, once each: the failed attempts have left no second view behind.
  expect(log).toHaveLength(2);
});
