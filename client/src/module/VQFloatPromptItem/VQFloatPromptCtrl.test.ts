// @ownModules: it counts what lives, and other files leave theirs behind.
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import {
  canTap,
  clock,
  component,
  group,
  liveCounts,
  loader,
  NodeEvent,
  pretendDevice,
  shape,
  stage,
  text,
  textsOnScreen,
  timer,
  uiRoot,
  type UIText,
} from "../../../../engine";
import { freshStart, until } from "../../../../testing/bench";
import { pretend } from "../../../../testing/pretend";
import { PopupType } from "../../../message/enums";
import { UI_VQArtifactUpView } from "../../../res/ui/VQAntique";
import { dim, windowFrame } from "../../../res/ui/VQCommon";
import { celebrated } from "../../../res/ui/VQCommon/celebrated";
import { closingHint, unveiling } from "../../../res/ui/VQCommon/showcase";
import { UI_VQExploreTriggeredBossView } from "../../../res/ui/VQMainBoss";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, type UIInfo, UINameConst } from "../../manager/FGUI";
import { views } from "../../manager/FGUI/UIInfo";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { PopupCtrl } from "../popup/PopupCtrl";
import { PopupExecutor } from "../popup/PopupExecutor";
import type { VQShowItem } from "../VQShowItem/VQShowItem";
import { VQShowItemCtrl } from "../VQShowItem/VQShowItemCtrl";
import { VQFloatPromptCtrl } from "./VQFloatPromptCtrl";
import { VQFloatPromptItem } from "./VQFloatPromptItem";

const ctrl = () => VQFloatPromptCtrl.ins;
/**
 * The power line is found by its place: it is the last child of the layer of prompts. This holds
 * only while nothing has been put above it, so a test that says a text after a change of power has
 * to reach for another child.
 */
const power = () => uiRoot.getChild("prompts")!.children.at(-1)!;
/**
 * From newest to oldest, which is the order the lists of prompts are kept in. Rounding lets a test
 * compare the places with whole numbers.
 */
const restingYs = (list: { item: { y: number } }[]) => list.map(({ item }) => Math.round(item.y));

beforeEach(() => {
  freshStart();
  void FGUIManager.ins; // it comes first in the game too
  FloatEffect.init();
});

// The three cases try a huge font size, fifty line breaks and a tall picture. The first two try to
// stretch the words themselves, the last does it by markup that carries a style of its own.
test.each(["[size=999]宝宝", "宝\n".repeat(50), "<img src='dynamic/a.png' style='height:999px'/>"])(
  "no words make a notice cover the screen: %#",
  (words) => {
    const item = VQFloatPromptItem.createInstance();
    item.refresh(words);
    expect(item.height).toBeLessThan(210);
    // The case of many line breaks is left out here, as its text may take more than one line; for
    // that one the height of the whole notice is the limit.
    if (!words.includes("\n")) expect(item.m_desc.textHeight).toBeLessThan(80);
  },
);

// The ground is 90 wider than the words: 580 gives 670 and 581 gives 671. Words of 2000 would need
// 2090, but the ground stops at 1030.
test.each([
  { width: 580, ground: 670 },
  { width: 581, ground: 671 },
  { width: 2000, ground: 1030 },
])("words $width wide stand on a ground of $ground", ({ width, ground }) => {
  const item = VQFloatPromptItem.createInstance();
  // The width is set by hand ahead of `refresh`, because the ground is measured from `m_desc1`
  // during that call. Setting it afterwards would leave the ground as it was.
  item.m_desc1.width = width;
  item.refresh("道具不足");
  expect(item.m_bg.width).toBe(ground);
});

test("texts stack without covering one another, also one of two lines, and take no taps", () => {
  // A shape over the whole screen, added so that `canTap` can tell whether a prompt lying above it
  // would swallow the tap.
  const below = uiRoot.addChild(shape("#000000", { inset: 0 }).create());
  for (const text of ["短", "长".repeat(40), "矮"]) FloatEffect.upItems(text);
  clock.tick(400);
  const [newest, long, oldest] = ctrl().itemArr.map(({ item }) => item);
  expect(long.height).toBeGreaterThan(newest.height);
  // The newest stands lowest. Each difference is the gap between the foot of one text and the head
  // of the next, so the taller text of two lines has to push its neighbour further by its own
  // height to keep both gaps at 8.
  expect([newest.y - long.y - long.height, long.y - oldest.y - oldest.height]).toEqual([8, 8]);
  ctrl().offsetY = 40; // over the middle, where the tap goes
  FloatEffect.upItems("正中");
  clock.tick(400);
  expect(canTap(below)).toBe(true);
});

test("a notice that he taps for again and again stands there once, and as long as if it were new", () => {
  for (let taps = 0; taps < 5; taps++) {
    FloatEffect.upItems("次数不足");
    clock.tick(500);
    expect(textsOnScreen()).toEqual(["次数不足"]);
  }
  // The last tap was at 2000 ms and it is now 4200 ms after the first. A notice whose 3000 ms ran
  // from the first tap would be gone; counted from the last one it is 2200 ms old and still
  // stands.
  clock.tick(1700);
  expect(textsOnScreen()).toEqual(["次数不足"]);
});

test("what is said while he looks elsewhere, or ahead of his first frame, waits for him", () => {
  const said = ["“月卡”已经到手", "网络断开，战斗已中止"];
  stage.event(NodeEvent.VISIBILITY_CHANGE, false);
  FloatEffect.upItems(said[0]);
  // A whole minute passes while the stage is hidden, twenty times the life of a text, and none of
  // it may count against the first text.
  for (let second = 0; second < 60; second++) clock.step(1000);
  stage.event(NodeEvent.VISIBILITY_CHANGE, true);
  FloatEffect.upItems(said[1]);
  // One single step of five minutes stands for a long first frame. The second text was said before
  // it, so a plain sum of the time passed would remove that text before it was ever drawn.
  clock.step(300_000);
  clock.tick(400);
  expect(textsOnScreen().toSorted()).toEqual(said.toSorted());
  clock.tick(3500);
  expect(textsOnScreen()).toEqual([]);
});

test("over a celebration only the newest text stays, at the foot of the screen, and power covers none", () => {
  const { uiName } = UINameConst.VQGetRewardView;
  FloatEffect.upItems("第一句");
  // No panel is opened here. The event alone announces the celebration: its first value tells
  // opening from closing, the second names the view.
  E.ins.event(EventName.OPEN_CLOSE_PANEL, [true, uiName]);
  FloatEffect.upPower(5);
  FloatEffect.upItems("第二句");
  clock.tick(400);
  expect(textsOnScreen().sort()).toEqual(["战力 +5", "第二句"]);
  expect(ctrl().itemArr[0].item.y).toBeGreaterThan(uiRoot.height * 0.95);
  // The second text was added after the power line and lies above it, so here the power line is
  // the last child but one and `power()` would return the text.
  expect(uiRoot.getChild("prompts")!.children.at(-2)!.y).toBeLessThan(uiRoot.height * 0.9);
  E.ins.event(EventName.OPEN_CLOSE_PANEL, [false, uiName]);
  clock.tick(400);
  expect(ctrl().itemArr[0].item.y).toBeLessThan(uiRoot.height / 2);
  FloatEffect.upItems("第三句");
  clock.tick(400);
  expect(ctrl().itemArr[0].item.y).toBeLessThan(uiRoot.height / 2);
});

test("beside a text, power keeps clear of what a celebration is just unveiling, whatever lies behind that", async () => {
  // These words fill the page from head to foot. If they counted, no free place would be left;
  // they must not, because the prize lies over them.
  const words = text("有人敲鼓", { width: 1080, top: 0, height: 2160 });
  class Ground extends FUIBase {
    static override ui = component("Test", "Ground", group({ inset: 0 }, { words }));
  }
  // The band reaches from 120 to 270 and the prize begins at 400. The power line is expected in
  // the gap between them, even while `m_t0` may still be bringing both in.
  const band = text("获得法宝", { width: 1080, top: 120, height: 150, pivot: 0.5 });
  const shown = text("葫芦", { width: 1080, top: 400, height: 500, pivot: 0.5 });
  const m_t0 = unveiling("band", "shown");
  class Prize extends FUIBase {
    static override ui = component(
      "Test",
      "Prize",
      group({ inset: 0 }, { veil: dim(), band, shown, hint: closingHint(), m_t0 }),
    );
  }
  const { Map, Found } = views({
    Map: { view: async () => Ground },
    Found: { view: async () => Prize },
  });
  // Both views are loaded beforehand, so that the text, the second view and the change of power
  // follow one another without a wait in between.
  for (const view of [Map, Found]) await FGUIManager.ins.preload(view);
  FGUIManager.ins.show(Map);
  FloatEffect.upItems("再等一回合");
  FGUIManager.ins.show(Found);
  FloatEffect.upPower(5);
  clock.tick(400);
  expect(textsOnScreen()).toContain("战力 +5");
  expect(power().y).toBeGreaterThan(240);
  expect(power().y).toBeLessThan(400);
});

test("what is said on the way into a fight leaves its opening free, and ends with it", () => {
  const { uiName } = UINameConst.VQCombatStart;
  FloatEffect.upItems("有人在家");
  E.ins.event(EventName.OPEN_CLOSE_PANEL, [true, uiName]);
  clock.tick(400);
  expect(ctrl().itemArr[0].item.y).toBeGreaterThan(uiRoot.height * 0.9);
  E.ins.event(EventName.OPEN_CLOSE_PANEL, [false, uiName]);
  // No time passes between the closing event and this check, so the text must go with the event
  // itself and not by its age.
  expect(textsOnScreen()).toEqual([]);
});

test("gains that a celebration covers are not told again after it, but those of its closing tap", () => {
  const { uiName } = UINameConst.VQGetRewardView;
  for (const count of [1, 2, 3]) FloatEffect.upItems2(201, count);
  E.ins.event(EventName.OPEN_CLOSE_PANEL, [true, uiName]);
  clock.tick(300);
  // A gain without an item id brings its own icon and name. It comes while the celebration is
  // open, so it counts as covered like the three before it.
  FloatEffect.upItems2(null, 40, 1, 1.2, { icon: "dynamic/sign/star.png", name: "积分" });
  clock.tick(100); // one of them pops up right now
  E.ins.event(EventName.OPEN_CLOSE_PANEL, [false, uiName]);
  // This gain comes after the closing event, in the same moment. That order is what sets it apart
  // from the covered ones, and it is the one that is still told.
  FloatEffect.upItems2(201, 9);
  clock.tick(800);
  expect(textsOnScreen()).toEqual([`${ItemMgr.getItemName(201)}  +9`]);
});

test("news that a celebration covers follow it, unless they have been told in words meanwhile", () => {
  const { uiName } = UINameConst.VQFightSettlementView;
  E.ins.event(EventName.OPEN_CLOSE_PANEL, [true, uiName]);
  for (const id of [201, 202]) FloatEffect.upItems2(id, 1, 0, 1.2, { isNews: true });
  // The text names item 202 just as `ItemMgr` does, which is what marks that gain as told. Item
  // 201 is named nowhere and has to wait.
  FloatEffect.upItems(`另得${ItemMgr.getItemName(202)}x1`);
  // Long enough for the text to run out, so the empty screen below shows that waiting news neither
  // appear under the celebration nor get lost through the time that it lasts.
  clock.tick(9000);
  expect(textsOnScreen()).toEqual([]);
  E.ins.event(EventName.OPEN_CLOSE_PANEL, [false, uiName]);
  clock.tick(800);
  expect(textsOnScreen()).toEqual([`${ItemMgr.getItemName(201)}  +1`]);
});

test("gains whose list waits for a fight or another popup to end are left to that", () => {
  void PopupCtrl.ins;
  // A popup that shows nothing and never ends by itself. The test ends each one by sending the
  // event of completion, and so decides how long the list waits.
  class Held extends PopupExecutor<unknown> {
    protected show(): void {}
  }
  const shown = () => {
    clock.tick(100);
    return textsOnScreen().length;
  };
  for (const type of [PopupType.VQGetFuyuan, PopupType.Settlement]) {
    void new Held(type);
    E.ins.event(EventName.START_POPUP, [type]);
  }
  FloatEffect.upItems2(201, 3);
  expect(shown()).toBe(0);
  // The first completion ends the first popup, while the settlement is still to come, so the gain
  // stays hidden. The second one ends the settlement too, and the gain is told.
  for (const left of [0, 1]) {
    E.ins.event(EventName.POPUP_EXECUTE_COMPLETE);
    expect(shown()).toBe(left);
  }
  PopupCtrl.ins.setCanPop(false, "fight");
  const { uiName } = UINameConst.VQCombat;
  // Makes the manager report a fight as active without opening one; for every other name it
  // reports no panel.
  vi.spyOn(FGUIManager.ins, "getActivePanel").mockImplementation((name) =>
    name === uiName ? new FUIBase() : undefined,
  );
  E.ins.event(EventName.START_POPUP, [PopupType.Settlement]);
  FloatEffect.upItems2(201, 3);
  // The whole screen is counted, so the gain told a moment ago must be gone as well as the new one
  // held back.
  expect(shown()).toBe(0);
});

test("what the exploration celebrates below his window hides no gain there, until he closes that", async () => {
  pretend({ VQAutoExploreMgr: { ins: { isOpen: true } } });
  class Plain extends FUIBase {
    static override ui = component("Test", "Plain", group({ inset: 0 }, {}));
  }
  class Find extends Plain {
    /**
     * Marks the component as a celebration when the view wakes, so the view counts as one by this
     * mark and not by its name.
     */
    override onAwake = () => void celebrated.add(this.ui);
  }
  const windows = FGUIManager.ins;
  const { Mails, Fortune } = views({
    Mails: { view: async () => Plain },
    Fortune: { view: async () => Find },
  });
  await windows.preload(Mails, Fortune);
  windows.show(Mails);
  // `isActiveOpen: false` says that the player did not open this view himself. With his own window
  // open it must not be treated as covering what is said.
  windows.show(Fortune, null, { isActiveOpen: false });
  FloatEffect.upItems("领到了");
  FloatEffect.upItems2(201, 3);
  clock.tick(400);
  const seen = () => [textsOnScreen().length, ctrl().itemArr[0].item.y < uiRoot.height / 2];
  // Both the text and the gain are in sight, and the text is in the upper half. Once his window is
  // closed the celebration counts: the gain goes and the text moves down.
  expect(seen()).toEqual([2, true]);
  windows.closePanel(Mails.uiName);
  clock.tick(400);
  expect(seen()).toEqual([1, false]);
});

test.each([
  { name: "Mails", isActiveOpen: true },
  { name: "VQTreasureBattleView", isActiveOpen: false },
] as const)(
  "what the hero has just picked up is not told on over a window; another gain is: $name",
  async ({ name, isActiveOpen }) => {
    class Plain extends FUIBase {
      static override ui = component("Test", "Plain", group({ inset: 0 }, {}));
    }
    const { VQMainView, [name]: window } = views({
      VQMainView: { view: async () => Plain },
      Mails: { view: async () => Plain },
      VQTreasureBattleView: { view: async () => Plain },
    });
    await FGUIManager.ins.preload(VQMainView, window);
    FGUIManager.ins.show(VQMainView);
    for (const id of [201, 202, 203])
      FloatEffect.upItems2(id, 1, 0, undefined, { isPickedUp: true });
    clock.tick(300);
    // Three gains were said, but after 300 ms the third still waits its turn. So the window opens
    // over two that are in sight and one that is not, and all three have to go.
    expect(textsOnScreen()).toHaveLength(2);
    FloatEffect.upItems2("GOLD", 5);
    FGUIManager.ins.show(window, null, { isActiveOpen });
    clock.tick(800);
    expect(textsOnScreen()).toEqual([`${ItemMgr.getItemName("GOLD")}  +5`]);
  },
);

test("what is said lies beside an open window, and makes way when one opens", async () => {
  class Whole extends FUIBase {
    static override ui = component("Test", "Whole", windowFrame({ title: "刻印" }, {}));
  }
  const dim = shape("#000000", { inset: 0 });
  class Dim extends FUIBase {
    static override ui = component("Test", "Dim", group({ inset: 0 }, { dim }));
  }
  const { Box, Page, Question } = views({
    Box: {},
    Page: { view: async () => Whole },
    Question: { view: async () => Dim },
  });
  // The frame of a window is looked up at each call, as the panel exists only after it has been
  // shown.
  const boxOf = ({ uiName }: UIInfo) => FGUIManager.ins.getPanel(uiName)!.ui.getChild("m_window")!;

  FloatEffect.upItems("门开着");
  FGUIManager.ins.show(Box);
  // `Box` names no view to load, and these words are what appears in its place. They are awaited
  // so that its frame can be measured.
  await until("敬请期待");
  clock.tick(400);
  const [{ item }] = ctrl().itemArr;
  expect(item.y + item.height).toBeLessThan(boxOf(Box).y - 40);
  FloatEffect.upPower(5);
  expect(power().y).toBeLessThan(uiRoot.height * 0.1);

  FGUIManager.ins.show(Page);
  await until("刻印");
  clock.tick(100);
  const expectBesidePage = () =>
    expect(power().y).toBeGreaterThan(boxOf(Page).y + boxOf(Page).height - 20);
  expectBesidePage();

  await FGUIManager.ins.preload(Question);
  for (const readMs of [0, 1000]) {
    FGUIManager.ins.show(Question);
    // A text lives 3000 ms and is swept every 500 ms, so after 3500 ms nothing said earlier is
    // left to take part in the placing.
    clock.tick(3500);
    FloatEffect.upPower(5);
    expect(power().y).toBeLessThan(uiRoot.height * 0.1);
    clock.tick(readMs);
    // The power line found its place while the dim view covered the page. When the page comes back
    // into sight the line must move off it, whether it has just appeared or is already a second
    // old.
    FGUIManager.ins.closePanel(Question.uiName);
    clock.tick(100);
    expectBesidePage();
  }
});

test.each([250, 1000])(
  "what was said %d ms before a view closes leaves the words below it free",
  async (readMs) => {
    class Words extends FUIBase {
      static override ui = component(
        "Test",
        "Words",
        group(
          { inset: 0 },
          { words: text("井里有饭", { fontSize: 60, centerX: 0, centerY: -40 }) },
        ),
      );
    }
    class Cover extends FUIBase {
      static override ui = component(
        "Test",
        "Cover",
        group({ inset: 0 }, { ground: shape("#000000", { inset: 0 }) }),
      );
    }
    const { Below, Above } = views({
      Below: { view: async () => Words },
      Above: { view: async () => Cover },
    });
    FGUIManager.ins.show(Below);
    await until("井里有饭");
    await FGUIManager.ins.preload(Above);
    FGUIManager.ins.show(Above);
    clock.tick(3500);
    FloatEffect.upItems("门开着");
    clock.tick(readMs);
    FGUIManager.ins.closePanel(Above.uiName);
    // At most 2000 ms have passed since the text was said, so it is still there to be measured
    // after the view below has come into sight.
    clock.tick(1000);
    const [{ item }] = ctrl().itemArr;
    const words = FGUIManager.ins.getPanel(Below.uiName)!.ui.getChild("words")!;
    // Two stretches do not overlap when one ends before the other begins, so either side of the
    // words will do.
    expect(item.y + item.height <= words.y || item.y >= words.y + words.height).toBe(true);
  },
);

test("what is said ahead of the row that it tells of does not lie on that", async () => {
  const row = text("", { width: 1080, top: 900, height: 200 });
  class Rows extends FUIBase {
    static override ui = component("Test", "Rows", group({ inset: 0 }, { row }));
  }
  const { Hall } = views({ Hall: { view: async () => Rows } });
  await FGUIManager.ins.preload(Hall);
  FGUIManager.ins.show(Hall);
  clock.tick(3500);
  FloatEffect.upItems("有人击鼓");
  const { ui } = FGUIManager.ins.getActivePanel(Hall.uiName)!;
  // The row is empty when the text is said and gets its words through a later call. A place chosen
  // at once would take the row for free room, so the choice has to hold once the row is filled.
  timer.callLater(null, () => ((ui.getChild("row") as UIText).text = "一只大家伙"));
  clock.tick(400);
  const [{ item }] = ctrl().itemArr;
  expect(item.y + item.height <= 900 || item.y >= 1100).toBe(true);
});

test("what is said over a tip covers no words that are seen behind it, unless there is no other room", async () => {
  // Aside, where the ground of few words still reaches.
  const words = text("有人敲鼓", { left: 150, width: 160, top: 900, height: 300 });
  class Ground extends FUIBase {
    static override ui = component("Test", "Ground", group({ inset: 0 }, { words }));
  }
  // An empty group that takes taps but paints nothing: the words of the view behind it stay
  // visible and therefore still count.
  const mask = group({ inset: 0, opaque: true }, {});
  const box = text("一只大家伙", { width: 1080, top: 1300, height: 700 });
  class Tip extends FUIBase {
    static override ui = component("Test", "Tip", group({ inset: 0 }, { mask, box }));
  }
  const { Map, Cell } = views({
    Map: { view: async () => Ground },
    Cell: { view: async () => Tip },
  });
  for (const view of [Map, Cell]) {
    await FGUIManager.ins.preload(view);
    FGUIManager.ins.show(view);
  }
  const footOfWords = (said: string) => {
    FloatEffect.upItems(said);
    clock.tick(400);
    const [{ item }] = ctrl().itemArr;
    return item.y + item.height;
  };
  expect(footOfWords("我向它发起了集结")).toBeLessThanOrEqual(900);
  // The words now run down the whole screen, so no place is free of them. The prompt may then lie
  // on them, but still has to end above the tip's box at 1300.
  FGUIManager.ins.getActivePanel(Map.uiName)!.ui.getChild("words")!.set({ top: 0, height: 2160 });
  expect(footOfWords("走吧")).toBeGreaterThan(900);
  expect(footOfWords("快走")).toBeLessThanOrEqual(1300);
});

test("on a full page what is said stands between the rows, and beside a face", async () => {
  const rows = Object.fromEntries(
    Array.from({ length: 10 }, (_, at) => [
      `row${at}`,
      text("满满一行", { width: 1080, top: at * 216, height: 176 }),
    ]),
  );
  const face = loader("dynamic/figure/dog.png", { centerX: 0, top: 940, width: 300, height: 300 });
  class Full extends FUIBase {
    static override ui = component("Test", "Full", group({ inset: 0 }, rows));
  }
  class Dark extends FUIBase {
    static override ui = component("Test", "Dark", group({ inset: 0 }, { face }));
  }
  const { List, Curtain } = views({
    List: { view: async () => Full },
    Curtain: { view: async () => Dark },
  });
  const placeOver = async (view: UIInfo) => {
    await FGUIManager.ins.preload(view);
    FGUIManager.ins.show(view);
    FloatEffect.upItems(`在${view.uiName}上`);
    clock.tick(400);
    const [{ item }] = ctrl().itemArr;
    return [item.y, item.y + item.height];
  };
  const [top, bottom] = await placeOver(List);
  // Rows repeat every 216 and are 176 high, which leaves gaps of 40. A head past 140 and a foot
  // under 40 mean that the ground laps less than 36 over the row above and less than 40 over the
  // one below.
  expect([top % 216 > 140, bottom % 216 < 40]).toEqual([true, true]);
  FGUIManager.ins.closePanel(List.uiName);
  expect((await placeOver(Curtain))[1]).toBeLessThanOrEqual(940);
});

test("what is said while he types is not under the keyboard", async () => {
  const words = text("纸", { width: 1080, height: 1300 });
  class Page extends FUIBase {
    static override ui = component("Test", "Written", group({ inset: 0 }, { words }));
  }
  const { Written } = views({ Written: { view: async () => Page } });
  await FGUIManager.ins.preload(Written);
  FGUIManager.ins.show(Written);
  // Registered before the device is changed, so the real measures come back even if an expectation
  // fails.
  onTestFinished(() => pretendDevice({}));
  const placeWith = (seen: number) => {
    // The height in sight is given in units of the scene, while the device reports its own, hence
    // the factor.
    pretendDevice({ clientHeight: seen * stage.screenScale });
    FloatEffect.upItems("写不下了");
    clock.tick(400);
    return ctrl().itemArr[0].item.y;
  };
  expect(placeWith(uiRoot.height)).toBeGreaterThanOrEqual(1300);
  // With 1200 in sight the free room under the words, from 1300 on, is hidden by the keyboard. The
  // text then lies over the words, as being seen matters more than keeping clear of them.
  expect(placeWith(1200)).toBeLessThan(1100);
});

test("changes of power that follow one another are one line at the head of the screen, off the gains", () => {
  for (const change of [-3775, -6021, 20_524]) {
    FloatEffect.upPower(change);
    clock.tick(600);
  }
  // The three changes come 600 ms apart and are added up: -3775 - 6021 + 20524 = 10728.
  expect(textsOnScreen()).toEqual(["战力 +10728"]);
  expect(power().y).toBeLessThan(uiRoot.height * 0.1);
  clock.tick(1100);
  // This comes 1700 ms after the last change, too late to join the sum, which would otherwise read
  // +10723.
  FloatEffect.upPower(-5);
  expect(textsOnScreen()).toEqual(["战力 -5"]);
  for (let gain = 0; gain < 5; gain++) FloatEffect.upItems2(201 + gain, 1);
  // The line must keep below the pile of gains in two ways: when it is already standing as the
  // gains appear, and when a further change renews it.
  for (const goOn of [() => clock.tick(1000), () => FloatEffect.upPower(-5)]) {
    goOn();
    expect(power().y).toBeGreaterThan(uiRoot.height * 0.32);
  }
});

test("what a celebration has made him stronger by stands in its own line, and nowhere else", () => {
  const ui = UI_VQArtifactUpView.create();
  const panels = vi.spyOn(FGUIManager.ins, "getPanel").mockReturnValue({ ui } as never);
  onTestFinished(() => panels.mockRestore());
  FloatEffect.upPower(7);
  clock.tick(500);
  // The tap parts one deed from the next. Without it the 7 would still be open to additions after
  // 500 ms, and the celebration would show 247 in place of 40 + 200 = 240.
  stage.input.tap(1, 1); // what comes now is another deed's
  FloatEffect.upPower(40);
  E.ins.event(EventName.OPEN_CLOSE_PANEL, [true, UINameConst.VQArtifactUpView.uiName]);
  FloatEffect.upPower(200);
  expect([ui.m_power.text, textsOnScreen()]).toEqual(["战力 +240", []]);
  panels.mockReturnValue(undefined as never);
  E.ins.event(EventName.OPEN_CLOSE_PANEL, [false, UINameConst.VQArtifactUpView.uiName]);
  E.ins.event(EventName.OPEN_CLOSE_PANEL, [true, UINameConst.VQFunctionOpenView.uiName]);
  // The sum has been told in the first view's own line, so it must not turn up again over the next
  // celebration; nor may it be added to the 3 that follows.
  clock.tick(100);
  expect(textsOnScreen()).toEqual([]);
  FloatEffect.upPower(3);
  expect(textsOnScreen()).toEqual(["战力 +3"]);
});

test("a boss who shows himself before his fight does not wear what the hero has just gained", () => {
  const ui = UI_VQExploreTriggeredBossView.create();
  const panels = vi.spyOn(FGUIManager.ins, "getPanel").mockReturnValue({ ui } as never);
  onTestFinished(() => panels.mockRestore());
  FloatEffect.upPower(29);
  E.ins.event(EventName.OPEN_CLOSE_PANEL, [true, UINameConst.VQExploreTriggeredBossView.uiName]);
  clock.tick(100);
  // Here a panel with a component is at hand too, as in the test before, but the gain has to stay
  // a line of its own, since the boss's view would show it as his.
  expect(textsOnScreen()).toEqual(["战力 +29"]);
  expect(textsOnScreen(ui).join()).not.toContain("+29");
});

test("gains of one frame pop up one after another, each with its own look", () => {
  FloatEffect.upItems2(201, 3);
  FloatEffect.upItems2(null, 40, 1, 1.2, { icon: "dynamic/sign/star.png", name: "积分" });
  FloatEffect.upItems2("MONEY", 128_600, 2);
  // The first gain appears at once, and the others of the same frame wait.
  expect(textsOnScreen()).toEqual([`${ItemMgr.getItemName(201)}  +3`]);
  clock.tick(800);
  // The amount 128600 is cut after the first decimal, not rounded: 12.86 becomes 12.8.
  expect(textsOnScreen().slice(1)).toEqual([
    "积分  +40",
    `${ItemMgr.getItemName("MONEY")}  +12.8万`,
  ]);
  // Each new gain pushes the older ones up by 108, so the first of the three ends at 612 - 2 × 108
  // = 396.
  expect(restingYs(ctrl().item2Arr)).toEqual([612, 504, 396]);

  FloatEffect.upItems2(201, 1);
  expect(ctrl().item2Arr).toHaveLength(4);
});

test("of many gains at once those that wait are told as one for each thing", () => {
  for (let pile = 0; pile < 50; pile++) {
    FloatEffect.upItems2("MONEY", 10);
    FloatEffect.upItems2(201, 1);
  }
  clock.tick(600);
  const [money, thing] = ["MONEY", 201].map(ItemMgr.getItemName);
  // The first gain is already in sight with its 10 and is left alone. The waiting ones are merged
  // by item: fifty times 1, and the remaining 49 times 10. The thing comes first, as it was the
  // first to wait.
  expect(textsOnScreen()).toEqual([`${money}  +10`, `${thing}  +50`, `${money}  +490`]);
});

test("what auto exploration picks up without end leaves its progress in sight", () => {
  const shown = () => ctrl().item2Arr.filter(({ item }) => item.visible).length;
  const gain = () => {
    for (const id of [201, 202, 203]) FloatEffect.upItems2(id, 1, 0, 2, { isPickedUp: true });
    clock.tick(700);
  };
  gain();
  expect(shown()).toBe(3);
  pretend({ VQAutoExploreMgr: { ins: { isOpen: true } } });
  gain();
  expect(shown()).toBe(2);
});

test("no text lies over a gain, whichever comes first", () => {
  // Lifts the texts to the height where the gains rest; at their usual place the two might never
  // meet.
  ctrl().offsetY = -400;
  const isCovered = () => {
    const [text, gain] = [ctrl().itemArr, ctrl().item2Arr].map(([{ item }]) => item);
    return text.y < gain.y + gain.height && text.y + text.height > gain.y;
  };
  FloatEffect.upItems("体力不足");
  FloatEffect.upItems2(201, 1);
  clock.tick(400);
  expect(isCovered()).toBe(false);
  FloatEffect.upItems("背包满了");
  clock.tick(400);
  expect(isCovered()).toBe(false);
});

test("no text lies over a special find, whichever comes first", () => {
  void VQShowItemCtrl.ins;
  const isCovered = () => {
    const { y, height } = ctrl().itemArr[0].item;
    const picture = uiRoot.getChild("VQShowItem") as VQShowItem;
    // The find is measured from the head of its icon to the foot of its title, as its component
    // may be larger than what is seen of it.
    const [from, to] = [
      picture.m_icon.localToGlobalRect().y,
      picture.m_title.localToGlobalRect().bottom,
    ];
    return y < to && y + height > from;
  };
  FloatEffect.upItems("体力不足");
  E.ins.event(EventName.VQ_SHOW_ITEM, { id: 305 });
  clock.tick(700);
  expect(isCovered()).toBe(false);
  FloatEffect.upItems("背包满了");
  clock.tick(500);
  expect(isCovered()).toBe(false);
});

test("a special find flares up beside what he taps in a window", async () => {
  void VQShowItemCtrl.ins;
  const cells = text("格子", { width: 1080, top: 700, height: 900 });
  class Board extends FUIBase {
    static override ui = component("Test", "Board", group({ inset: 0 }, { cells }));
  }
  const { VQMainView, Maze } = views({
    VQMainView: { view: async () => Board },
    Maze: { view: async () => Board },
  });
  await FGUIManager.ins.preload(VQMainView, Maze);
  FGUIManager.ins.show(VQMainView);
  FGUIManager.ins.show(Maze);
  E.ins.event(EventName.VQ_SHOW_ITEM, { id: 305 });
  clock.tick(700);
  const { m_title } = uiRoot.getChild("VQShowItem") as VQShowItem;
  expect(m_title.localToGlobalRect().bottom).toBeLessThanOrEqual(700);
});

test("gains that come with a chapter's title follow it, and earlier ones do not lie on it", () => {
  const title = (opens: boolean) =>
    E.ins.event(EventName.OPEN_CLOSE_PANEL, [opens, UINameConst.VQNewChapterView.uiName]);
  FloatEffect.upItems2(202, 1);
  clock.tick(400);
  title(true);
  FloatEffect.upItems2(201, 1);
  FloatEffect.upItems2("MONEY", 5);
  expect(textsOnScreen()).toEqual([]);
  clock.tick(3000);
  expect(textsOnScreen()).toEqual([]);
  title(false);
  clock.tick(400);
  // Two and not three: the gain from before the title was cleared away by it and is not told
  // again, while the two that came during the title were kept for 3000 ms.
  expect(textsOnScreen()).toHaveLength(2);
});

test("small gains rise from the upper third, or from the last point that was given", () => {
  FloatEffect.upItems3(201, 1);
  FloatEffect.upItems3(201, 2);
  clock.tick(600);
  expect(restingYs(ctrl().item3Arr)).toEqual([642, 564]);

  const pos = { x: 1070, y: 1500 };
  FloatEffect.upItems3(201, 3);
  FloatEffect.upItems3(201, 4, 1, 1.2, { pos, isCrit: true });
  FloatEffect.upItems3(201, 5);
  // The point is changed after the calls, and the places below still follow from 1500, so later
  // changes by the caller must not reach the prompts.
  pos.y = 0;
  clock.tick(800);
  // Each start has a pile of its own with steps of 78. The newest two rest at 1500 - 78 = 1422 and
  // 1344. The third gain, said before the point was given, still starts at 642 and is pushed up
  // twice to 486.
  expect(restingYs(ctrl().item3Arr)).toEqual([1422, 1344, 486, 408, 330]);
  const { item: critical } = ctrl().item3Arr[1];
  expect(textsOnScreen(critical)).toEqual(["暴击", "+4"]);
  // Around x = 1070 the prompt would stick out on the right, so it is moved in until it ends at
  // the edge.
  expect(critical.x + critical.width).toBe(1080);
});

test("a prompt goes at the first sweep at which it is 3000 ms old, and leaves nothing running", () => {
  const idle = liveCounts();
  FloatEffect.upItems("早");
  clock.step(1);
  FloatEffect.upItems("晚");
  clock.step(499);
  // The clock now stands at 3000. The first text is exactly 3000 ms old and goes; the second, said
  // 1 ms later, is 2999 ms old and stays until the sweep at 3500.
  for (let sweep = 0; sweep < 5; sweep++) clock.step(500);
  expect(textsOnScreen()).toEqual(["晚"]);
  clock.step(500);
  expect([textsOnScreen(), liveCounts()]).toEqual([[], idle]);
});
