/*
 * Builds components from declarations on a headless stage and checks what their members, page
 * rules, transitions and disposal do together. `Tab` and `Card` are declared once, and the tests
 * create their own objects from them. Pages change through `m_c1` or by a tap on a tab, and both
 * the mark's looks and the card's height follow. Tests move time by hand through `clock`, where
 * `step` passes its whole span as one frame.
 */
import { beforeEach, expect, expectTypeOf, test, vi } from "vitest";
import { clock, liveCounts, resetCore, timer } from "../core";
import { NodeEvent } from "../display";
import { startHeadless } from "../headless";
import { line } from "../host";
import {
  column,
  component,
  type Controller,
  controller,
  type Members,
  packages,
  row,
  shape,
  tap,
  transition,
  type UI,
  UIButton,
  type UIShape,
  uiRoot,
} from ".";

/**
 * `m_button` belongs to the tab and not to the card around it: a component builds its members in a
 * scope of its own, while a box hands them to the component that holds it.
 */
const Tab = component(
  "Test",
  "Tab",
  row({ width: 200, height: 96 }, { m_button: controller("up", "down", "selected") }),
  UIButton,
);

/**
 * Puts the members two boxes deep, so that their fields must come up through `body` to reach the
 * card.
 */
const card = <D extends Members>(members: D) =>
  column({ m_bg: shape("#fff", { inset: 0 }), body: column(members) });

/**
 * The tabs are 96 high and the mark 50, so the card is 146 high while the mark is seen and 96 on
 * page "c", where the mark takes no room.
 */
const Card = component(
  "Test",
  "Card",
  card({
    tabs: row({ m_tab0: Tab.selects("m_c1", "a"), m_tab1: Tab.selects("m_c1", 1) }),
    m_mark: shape("#111", { width: 50, height: 50 })
      .on("m_c1", { b: { color: "#222", width: 80 } })
      .shownOn("m_c1", "a", "b"),
    m_c1: controller("a", "b", "c"),
    m_t0: transition([
      { target: "m_mark", duration: 0.5, from: { offsetX: 100 }, label: "start" },
      { target: "m_mark", at: 0.5, duration: 0.5, to: { alpha: 0 }, label: "go" },
    ]),
    m_t1: transition([], { autoPlay: true, repeat: -1, duration: 1 }),
  }),
);

beforeEach(() => {
  resetCore();
  startHeadless();
});

test("members of nested boxes are typed fields, and are found by name", () => {
  const ui = Card.create();
  expectTypeOf<UI<typeof Card>["m_mark"]>().toEqualTypeOf<UIShape>();
  expectTypeOf(ui.m_tab0.m_button).toEqualTypeOf<Controller<"up" | "down" | "selected">>();
  // A key without an underscore stays a name and gives no field.
  expectTypeOf(ui).not.toHaveProperty("tabs");
  expect(ui.getChild("mark")).toBe(ui.m_mark);
  expect(ui.getControllerAt(0)).toBe(ui.m_c1);
  expect(Card.create().m_mark).not.toBe(ui.m_mark);
});

test("a late member is made in its place when it is asked for, or a page shows it", () => {
  const Cell = component("Test", "Late", {
    m_back: shape("#111", { inset: 0 }),
    m_mark: shape("#222", { inset: 0 }).late(),
    m_veil: shape("#333", { inset: 0 }).shownOn("m_c1", "b").late(),
    m_front: shape("#444", { inset: 0 }),
    m_c1: controller("a", "b"),
  });
  const cell = uiRoot.addChild(Cell.create()).setSize(100, 50);
  const names = () => cell.children.map(({ name }) => name).join();
  // `ifMade` must not make the mark, or the later lists of names would hold it too early.
  expect([names(), cell.ifMade("m_mark")]).toEqual(["back,front", undefined]);
  // The veil goes behind the last child declared before it. Only `back` is there, at 0, so it
  // lands at 1, ahead of `front`.
  cell.m_c1.selectedPage = "b";
  expect(names()).toBe("back,veil,front");
  // The order inside the array matters: reading `m_mark` makes it, and only then are the names
  // listed.
  expect([cell.m_mark.width, names()]).toEqual([100, "back,mark,veil,front"]);
  expect([cell.getChild("mark"), cell.ifMade("m_mark")]).toEqual([cell.m_mark, cell.m_mark]);
  cell.m_c1.selectedPage = "a";
  expect(cell.m_veil.internalVisible).toBe(false);

  // A late member asked for after disposal is still made, then disposed at once, so the caller
  // gets an object and nothing stays alive.
  const gone = Cell.create();
  gone.dispose();
  expect(gone.m_mark.isDisposed).toBe(true);
});

test("a page's looks stand when its one event comes, and go with the page", () => {
  const ui = Card.create();
  const seen: unknown[] = [];
  ui.m_c1.onChanged(null, (c1) =>
    seen.push([c1.previousIndex, ui.m_mark.color, ui.m_mark.width, ui.height]),
  );
  // The second 1 changes nothing, and 3 and -1 lie outside the three pages. None of them raises an
  // event, so the next one still tells 1 as its previous index.
  for (const index of [1, 1, 3, -1, 2, 0]) ui.m_c1.selectedIndex = index;
  expect(seen).toEqual([
    [0, "#222", 80, 146],
    [1, "#111", 50, 96],
    [2, "#111", 50, 146],
  ]);
});

test("a tab that is refused inside the event goes back, with its buttons", () => {
  const ui = uiRoot.addChild(Card.create());
  tap(ui.m_tab1);
  expect([ui.m_c1.selectedPage, ui.m_tab0.selected, ui.m_tab1.m_button.selectedPage]).toEqual([
    "b",
    false,
    "selected",
  ]);
  // The listener runs again for its own change, but then sets the index that is already selected,
  // which raises no event and ends the recursion.
  ui.m_c1.onChanged(null, (c1) => (c1.selectedIndex = 1));
  tap(ui.m_tab0);
  expect([ui.m_c1.selectedIndex, ui.m_tab0.selected, ui.m_tab1.selected]).toEqual([1, false, true]);
});

// The pages are "0" and "1". The rule is checked once all members are there, because `m_a` is
// declared before its controller; so `create` throws, not `component`.
test("a declaration that names a missing page fails when it is made", () => {
  const Wrong = component("Test", "Wrong", {
    m_a: shape().shownOn("m_c1", "x"),
    m_c1: controller(2),
  });
  expect(() => Wrong.create()).toThrow(/ui:\/\/Test\/Wrong.*"x"/);
});

test("a class sits on a component, also inside another, with the members ready", () => {
  const Plain = component("Test", "Plain", { m_c1: controller(3) });
  class Counter extends Plain.Base {
    pages = 0;
    override onConstruct(): void {
      this.pages = this.m_c1.pageCount;
    }
  }
  // `m_own` carries its class with it. `m_bound` has only the type, and looks for a bound class
  // each time it is made, so binding after this declaration is early enough.
  const Outer = component("Test", "Outer", {
    m_own: Plain.as(Counter),
    m_bound: Plain.as<Counter>(),
  });
  Plain.bind(Counter);
  const { m_own, m_bound } = Outer.create();
  expect([m_own.pages, m_bound.pages]).toEqual([3, 3]);
  expect(packages.createObject("Test", "Plain")).toBeInstanceOf(Counter);
});

test("a package is fetched once, a lost one again by itself, and an unknown one is empty", async () => {
  // Lets the pause between two tries end at once.
  vi.spyOn(line, "pause").mockResolvedValue();
  const fetch = vi.fn().mockRejectedValueOnce(new Error("offline")).mockResolvedValue({});
  packages.addSources({ Far: fetch });
  expect(await Promise.all([packages.load("Far"), packages.load(["Far", "Unknown"])])).toEqual([
    true,
    true,
  ]);
  expect([await packages.load("Far"), packages.isLoaded("Unknown")]).toEqual([true, true]);
  // One failed try and one good one: the loads that overlap share them, and the later load adds
  // none.
  expect(fetch).toHaveBeenCalledTimes(2);
});

test("a transition passes its labels in order before its end, also in one long frame", () => {
  const { m_t0, m_mark } = Card.create();
  const calls: string[] = [];
  // A label holds one hook, so the loop below replaces this one.
  m_t0.setHook("go", () => calls.push("replaced"));
  for (const label of ["go", "start"]) m_t0.setHook(label, () => calls.push(label));
  m_t0.play(() => calls.push("never"));
  // Half of the first step, which brings the offset from 100 to 0. The first "start" in the list
  // comes from this play, which the next one cuts short together with its callback.
  clock.tick(250);
  expect([Math.round(m_mark.offsetX), m_mark.alpha]).toEqual([50, 1]);
  m_t0.play(() => calls.push("done"));
  clock.step(5000);
  expect([calls, m_mark.alpha, m_t0.playing]).toEqual([["start", "start", "go", "done"], 0, false]);
});

// The box, the shape and `m_words` all go by the name `words`. A box is entered after its own
// members, so here the outermost comes last.
test("a transition moves the whole box that it names, though a member inside has that name too", () => {
  const Notice = component("Test", "Notice", {
    words: column({
      words: shape("#fff", { inset: 0 }),
      m_words: shape("#111", { width: 50, height: 50 }),
    }),
    m_t0: transition([{ target: "words", duration: 1, to: { alpha: 0 } }]),
  });
  const { m_t0, m_words } = Notice.create();
  m_t0.play();
  clock.step(2000);
  expect([m_words.parent?.alpha, m_words.alpha]).toEqual([0, 1]);
});

test("what a transition scales grows about its middle, or about the point that it names", () => {
  const Pop = component("Test", "Pop", {
    m_mark: shape("#111", { x: 0, y: 0, width: 50, height: 50 }),
    m_words: shape("#111", { x: 0, y: 0, width: 50, height: 50, pivotY: 1 }),
    m_t0: transition(
      ["m_mark", "m_words"].map((target) => ({ target, duration: 1, from: { scale: 0.5 } })),
    ),
  });
  const { m_t0, m_mark, m_words } = Pop.create();
  m_t0.play();
  // Read before any time passes, so at scale 0.5. About the middle, 25 - 0.5 × 25 = 12.5; about
  // the lower left corner, x stays 0 and y is 50 - 0.5 × 50 = 25.
  const corners = [m_mark, m_words].map((one) => one.localToGlobal(0, 0));
  expect(corners.map(({ x, y }) => [x, y])).toEqual([
    [12.5, 12.5],
    [0, 25],
  ]);
});

test("until its step begins, a flash is dark and what will fade in is unseen", () => {
  const Landing = component("Test", "Landing", {
    m_flash: shape("#fff", { width: 50, height: 50, alpha: 0 }),
    m_words: shape("#111", { width: 50, height: 50 }),
    m_t0: transition([
      { target: "m_flash", at: 0.5, duration: 0.5, from: { alpha: 1 } },
      { target: "m_words", at: 0.5, duration: 0.5, from: { alpha: 0 } },
    ]),
  });
  const { m_t0, m_flash, m_words } = Landing.create();
  // The two `from` values are treated differently before 0.5 s: the words take their 0 at once,
  // while the flash keeps its declared 0 and not the 1 it will start from.
  m_t0.play();
  clock.tick(400);
  expect([m_flash.alpha, m_words.alpha]).toEqual([0, 0]);
  // Now at 750 ms, halfway through both steps.
  clock.tick(350);
  expect([m_flash, m_words].map(({ alpha }) => alpha.toFixed(2))).toEqual(["0.50", "0.50"]);
});

test("a transition waits, runs backwards, repeats, and calls nobody once it is stopped", () => {
  const { m_t0, m_mark } = Card.create();
  const [go, done] = [vi.fn(), vi.fn()];
  m_t0.setHook("go", go);
  // A wait of 0.5 s and two runs of 1 s end at 2500 ms. Each run passes "go" once on its way back.
  m_t0.playReverse(done, 2, 0.5);
  clock.tick(2450);
  expect([go.mock.calls.length, done.mock.calls.length]).toEqual([2, 0]);
  clock.tick(50);
  expect([done.mock.calls.length, m_mark.offsetX, m_mark.alpha]).toEqual([1, 100, 1]);
  m_t0.play(done);
  // Stopping puts the mark at its end look, alpha 0, without passing "go" or calling `done`.
  m_t0.stop();
  clock.tick(2000);
  expect([go.mock.calls.length, done.mock.calls.length, m_mark.alpha]).toEqual([2, 1, 0]);
});

test("leaving the stage and being disposed are told apart, and disposal leaves nothing running", () => {
  // Taken before the card exists, so that whatever it leaves behind shows as a difference.
  const before = liveCounts();
  const ui = uiRoot.addChild(Card.create().makeFullScreen());
  const flags: boolean[] = [];
  // Heard once when the card leaves the stage and once when it is disposed, by which time the mark
  // already counts as disposed. The second `dispose` must add no third entry.
  ui.m_mark.on(NodeEvent.REMOVED, null, () => flags.push(ui.m_mark.isDisposed));
  expect(ui.m_t1.playing).toBe(true);
  ui.removeFromParent();
  expect(ui.m_t1.playing).toBe(false);
  timer.loop(100, ui.m_tab0, () => {});
  ui.m_t0.play();
  ui.dispose();
  ui.dispose();
  expect([flags, liveCounts()]).toEqual([[false, true], before]);
});
