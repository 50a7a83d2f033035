/*
 * Plays taps, drags and presses of several fingers on a headless stage and checks which node hears
 * them and in which order. Input goes in through stage.input at coordinates, or through the
 * helpers tap and drag, which aim at a node. Handlers push words onto a list named heard, so one
 * comparison covers both who was reached and when. Many tests start from the same screen, a button
 * lying on a larger back. Where time matters, the test moves the clock itself.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { clock, Rectangle, resetCore } from "../core";
import { DisplayNode, NodeEvent, type Pointer, stage } from "../display";
import { startHeadless } from "../headless";
import {
  component,
  controller,
  drag,
  group,
  list,
  type Props,
  row,
  shape,
  tap,
  UIButton,
  UIObject,
  uiRoot,
} from ".";

const Button = component(
  "Test",
  "Button",
  group({ width: 40, height: 40 }, { m_face: shape("#fff", { inset: 0 }) }),
  UIButton,
);

/**
 * Puts a back of 400 x 400 and a 40 x 40 button at 100, 100 on the root; props come last and so
 * can override the place. Both nodes write their name into heard, which is the field name without
 * m_.
 */
function screen(props: Props<UIButton> = {}) {
  const ui = group(
    { inset: 0 },
    {
      m_back: shape("", { width: 400, height: 400 }),
      m_button: Button.with({ x: 100, y: 100, ...props }),
    },
  ).create();
  const heard: string[] = [];
  for (const node of [ui.m_back, ui.m_button]) node.onClick(null, () => heard.push(node.name));
  return { ui: uiRoot.addChild(ui), heard };
}

beforeEach(() => {
  resetCore();
  startHeadless();
});

// The number serves as x and y. The button covers 100 to 140, so 75 still hits it from 25 outside,
// while 70 falls to the back. A disabled button swallows the tap; an untouchable or hidden one
// lets it through. Doubled and turned by 180 degrees about its corner at 100, the button covers 20
// to 100, so 30 hits it even with tapArea 0.
test.each<[string, Props<UIButton>, number, string[]]>([
  ["on a button", {}, 120, ["button"]],
  ["in its larger tap area", {}, 75, ["button"]],
  ["beside it", {}, 70, ["back"]],
  ["on a greyed one", { grayed: true }, 120, ["button"]],
  ["on a disabled one", { enabled: false }, 120, []],
  ["on an untouchable one", { touchable: false }, 120, ["back"]],
  ["on a hidden one", { visible: false }, 120, ["back"]],
  ["on one that is ordered behind", { sortingOrder: -0.1 }, 120, ["back"]],
  ["on a turned and scaled one", { rotation: 180, scale: 2, tapArea: 0 }, 30, ["button"]],
])("a tap %s", (_, props, at, expected) => {
  const { heard } = screen(props);
  stage.input.tap(at, at);
  expect(heard).toEqual(expected);
});

// Two tags 60 x 30, one 20 below the other, and a cell of 120 with a sign of 30 in its upper right corner.
test.each([
  ["above a tag", 130, 70, "upper"],
  ["farther above", 130, 60, "back"],
  ["between two, nearer to the upper", 130, 138, "upper"],
  ["between two, nearer to the lower", 130, 143, "lower"],
  ["on the edge of the lower", 130, 151, "lower"],
  ["beside the sign", 380, 130, "sign"],
  ["in the middle of its cell", 360, 160, "cell"],
])("a small control is tapped %s", (_, x, y, expected) => {
  const tag = { width: 60, height: 30, x: 100 };
  // m_upper is added after m_lower, yet in the gap from 130 to 150 the distance decides: 138 is 8
  // from the upper and 12 from the lower, 143 is 13 and 7. The sign starts at 390, but 380 goes to
  // it although that point lies inside the cell.
  const ui = group(
    { inset: 0 },
    {
      m_back: shape("", { width: 600, height: 600 }),
      m_lower: shape("", { ...tag, y: 150 }),
      m_upper: shape("", { ...tag, y: 100 }),
      m_cell: shape("", { width: 120, height: 120, x: 300, y: 100 }),
      m_sign: shape("", { width: 30, height: 30, x: 390, y: 100 }),
    },
  ).create();
  uiRoot.addChild(ui);
  for (const node of [ui.m_back, ui.m_lower, ui.m_upper, ui.m_cell, ui.m_sign])
    node.onClick(null, () => {});
  expect(stage.nodeAt(x, y).name).toBe(expected);
});

test("a tap beside all controls reaches the scene, and none passes the blocker", () => {
  const { ui } = screen();
  // At index 0 the scene lies beneath the root and gets what no control takes; 500, 500 is outside
  // the back, which ends at 400.
  const scene = stage.addChildAt(new DisplayNode().setSize(1080, 2160), 0);
  scene.opaque = true;
  expect(stage.nodeAt(500, 500)).toBe(scene);
  uiRoot.blocked = true;
  expect(() => tap(ui.m_button)).toThrow("tapBlocker");
});

test.each([
  ["on a picture over it", 20, ["near"]],
  ["on what hangs out of the button", 150, ["button"]],
  ["on a paper", 220, []],
  ["on a picture with nothing of its window behind it", 320, []],
  ["beside all things", 900, ["far"]],
])("a tap %s reaches only what listens in the same window", (_, y, expected) => {
  const heard: string[] = [];
  const listening = (name: string, height: number) =>
    shape("#fff", { width: 400, height }).setup((node) =>
      node.onClick(null, () => heard.push(name)),
    );
  // light lies over near but has no handler, so the tap at 20 goes on to near. At 320 nothing
  // behind the picture listens within the window, and holdsTaps keeps the tap from far. At 900 the
  // window has no content, so far hears it.
  const window = group({
    near: listening("near", 100),
    light: shape("#fff", { width: 400, height: 100 }),
    m_button: Button.with({ x: 0, y: 100 }),
    paper: shape("#fff", { y: 200, width: 400, height: 100, opaque: true }),
    picture: shape("#fff", { y: 300, width: 400, height: 100 }),
  }).create();
  uiRoot.addChild(listening("far", 2160).create());
  uiRoot.addChild(window.set({ holdsTaps: true }));
  window.m_button.onClick(null, () => heard.push("button"));
  // The child starts 45 below the top of a button that is 40 high, so it covers 145 to 175 of the
  // window and takes the tap at 150.
  window.m_button.addChild(shape("#fff", { width: 30, height: 30 }).create()).setXY(5, 45);
  stage.input.tap(20, y);
  expect(heard).toEqual(expected);
});

test.each([
  ["nobody", [0, 1]],
  ["its own tap", [1, 0.97]],
  ["a tap on its cell", [1, 0.97]],
])("a button clicks and sinks where somebody waits for %s", (who, expected) => {
  const click = vi.fn();
  UIObject.clickSound = click;
  const cell = uiRoot.addChild(group({ m_button: Button }).create());
  const node = { "its own tap": cell.m_button, "a tap on its cell": cell }[who];
  node?.onClick(null, () => {});
  stage.input.tap(20, 20);
  // This press is not released, so the button can be measured while it is held, after 500 ms for
  // sinking to 0.97. The one click that is counted comes from the tap before.
  stage.input.press(20, 20);
  clock.tick(500);
  expect([click.mock.calls.length, cell.m_button["inner"].scale.x]).toEqual(expected);
  // clickSound is shared by all buttons and would otherwise stay set for the tests that follow.
  UIObject.clickSound = undefined;
});

test("a list takes presses to scroll, and lets taps beside its rows through", () => {
  const { heard } = screen();
  const rows = uiRoot.addChild(list(Button, { width: 300, height: 100, gap: 60 }).create());
  rows.numItems = 9;
  // Rows are 40 high with 60 between them, so the second starts at 100 and y = 70 lies 30 from
  // either one.
  stage.input.tap(120, 120 - 50);
  drag(rows.cells[0], 0, -50);
  expect([heard, rows.scrollPane.posY > 0]).toEqual([["back"], true]);
});

test("release and tap are stopped separately, and sliding off a button is no tap on it", () => {
  const { ui, heard } = screen();
  for (const type of [NodeEvent.UP, NodeEvent.CLICK])
    stage.on(type, null, () => heard.push(`stage ${type}`));
  // Stops a single release: the stage misses the UP of the tap but still gets its CLICK. The drag
  // then ends 200 to the right, on the back, so neither node hears a click, while the stage hears
  // both events.
  ui.m_button.once(NodeEvent.UP, null, (pointer: Pointer) => pointer.stopPropagation());
  tap(ui.m_button);
  drag(ui.m_button, 200, 0);
  expect(heard).toEqual(["button", "stage click", "stage up", "stage click"]);
});

test("a reused cell keeps only its last handler, and a toggle has flipped when it runs", () => {
  const { ui, heard } = screen({ mode: "check" });
  for (const row of [1, 2])
    ui.m_button.setClick(() => heard.push(`${row} ${ui.m_button.selected}`));
  tap(ui.m_button);
  // With the handler taken away, fireClick still reaches the listener that screen added, and flips
  // the toggle back to false.
  ui.m_button.setClick(null).fireClick();
  expect([heard, ui.m_button.selected]).toEqual([["button", "2 true", "button"], false]);
});

test("a button in a cell answers alone; what listens around them still hears the tap", () => {
  const heard: string[] = [];
  const Row = component("Test", "Row", row({}, { m_look: Button, m_go: Button }));
  const rows = uiRoot.addChild(list(Row).create());
  rows.onClickItem(null, () => heard.push("item"));
  rows.onClick(null, () => heard.push("around"));
  // m_look has a handler of its own, so its tap skips item and row but still reaches the list.
  // m_go has none, so its tap counts for the cell: first item, then row, then around.
  rows.setData([1], (_, row) => {
    row.m_look.setClick(() => heard.push("look"));
    row.setClick(() => heard.push("row"));
  });
  tap(rows.cells[0].m_look);
  tap(rows.cells[0].m_go);
  expect(heard).toEqual(["look", "around", "item", "row", "around"]);
});

test("a press belongs to its finger until that one is lifted or lost", () => {
  const { ui } = screen();
  const heard: unknown[] = [];
  ui.m_button.on(NodeEvent.DOWN, null, (down: Pointer) =>
    down.follow(
      null,
      ({ movedX }) => heard.push(movedX),
      (_, lost) => heard.push(lost),
    ),
  );
  stage.input.press(120, 120, 1);
  // What finger 2 does leaves no trace in heard. Finger 1 goes from 120 to 720, which gives 600,
  // and cancel ends its press with lost set to true.
  stage.input.press(900, 900, 2);
  stage.input.move(950, 900, 2);
  stage.input.move(720, 120, 1);
  stage.input.release(950, 900, 2);
  stage.input.cancel(1);
  expect(heard).toEqual([600, true]);
});

test("a thumb that rolls a little in a tap has not moved; after its first real move each one counts", () => {
  const { ui, heard } = screen();
  ui.m_button.on(NodeEvent.DOWN, null, (down: Pointer) =>
    down.follow(null, ({ movedX }) => heard.push(`${movedX}`)),
  );
  const touch = (...xs: number[]) => {
    stage.input.press(75, 120, 1, 16);
    for (const x of xs) stage.input.move(x, 120, 1);
    stage.input.release(xs.at(-1)!, 120, 1);
  };
  touch(65); // beside the button
  // The move by 10 to 65 was not reported and still ended in a tap. Here 95 is 20 from the start
  // and is reported; from then on even 76, just 1 away, is too.
  touch(95, 76);
  expect(heard).toEqual(["button", "20", "1", "button"]);
});

test("a button is down just as long as letting go would tap it", () => {
  const look = { m_button: controller("up", "down") };
  const Wide = component("Test", "Wide", group({ width: 300, height: 100 }, look), UIButton);
  const rows = uiRoot.addChild(list(Wide, { width: 300, height: 250 }).create());
  rows.onClickItem(null, () => {}).numItems = 9;
  const lookAt = (x: number, y: number) => {
    stage.input.move(x, y);
    return rows.cells[0].m_button.selectedPage;
  };
  stage.input.press(20, 50);
  expect([lookAt(290, 50), lookAt(350, 50), lookAt(290, 50)]).toEqual(["down", "up", "down"]);
  stage.input.press(20, 50);
  lookAt(20, 20); // the list scrolls
  // The finger has moved by one more pixel, but the press now scrolls the list, so letting go
  // would tap nothing.
  expect(lookAt(20, 19)).toBe("up");
});

test("what a second finger drags waits until the first has let go", () => {
  const { ui, heard } = screen({ draggable: true });
  ui.m_back.draggable = true;
  ui.m_button.on(NodeEvent.DRAG_END, null, () => heard.push("dropped"));
  stage.input.press(120, 120, 1);
  stage.input.press(300, 300, 2);
  for (const by of [30, 60]) {
    stage.input.move(120 + by, 120, 1);
    stage.input.move(300 + by, 300, 2);
  }
  stage.input.release(180, 120, 1);
  // The first step of 30 starts the drag without moving the button, the second carries it from 100
  // to 130. The back got the same steps and stays at 0, because finger 1 held the button during
  // both.
  expect([ui.m_button.x, ui.m_back.x, heard]).toEqual([130, 0, ["dropped"]]);
});

test("a dragged button stays in its bounds and is not tapped", () => {
  const { ui, heard } = screen({ draggable: true, dragBounds: new Rectangle(0, 0, 300, 300) });
  ui.m_button.on(NodeEvent.DRAG_END, null, () => heard.push("dropped"));
  drag(ui.m_button, 500, 0);
  // The bounds end at 300 and the button is 40 wide, so its left edge stops at 260.
  expect([ui.m_button.x, heard]).toEqual([260, ["dropped"]]);
});

test("a pop-up stands beside its object, inside the screen, until a press elsewhere", () => {
  const { ui } = screen({ y: 2100 });
  const popup = shape("#000", { width: 400, height: 300 }).create();
  uiRoot.showPopup(popup, ui.m_button);
  tap(popup);
  // Below the button the pop-up would end at 2100 + 40 + 8 + 300 = 2448, past the screen, so it
  // goes above: 2100 - 8 - 300 = 1792. Centred it would start at 100 + (40 - 400) / 2 = -80, which
  // is clamped to the edge of 24.
  expect([popup.x, popup.y, popup.onStage]).toEqual([24, 1792, true]);
  tap(ui.m_back);
  expect([popup.onStage, popup.isDisposed]).toEqual([false, false]);
});

test("a button is tapped although the picture under the finger was replaced meanwhile", () => {
  const { ui, heard } = screen();
  stage.input.press(120, 120);
  ui.m_button.m_face.dispose();
  stage.input.release(120, 120);
  expect(heard).toEqual(["button"]);
});

test("what goes takes the finger along that was on its way: by itself everywhere, after a tap only there, after many for longer", () => {
  const { ui, heard } = screen();
  ui.m_button.on(NodeEvent.DOWN, null, () => heard.push("pressed"));
  const pass = (ms: number) => {
    for (let passed = 0; passed < ms; passed += 50) clock.step(50);
  };
  // Covers the screen, taps the cover as often as asked, 500 ms apart, removes it and waits before
  // it taps the button. The result is what the button heard of that last tap.
  const heardAfter = (ms: number, tapAt?: number, taps = 1) => {
    const cover = shape("#000", { inset: 0, opaque: true }).create();
    uiRoot.addChild(cover).onClick(null, () => {});
    for (let tap = 0; tapAt !== undefined && tap < taps; tap++) {
      if (tap > 0) pass(500);
      stage.input.tap(tapAt, tapAt);
    }
    stage.input.leaves(cover);
    cover.dispose();
    pass(ms);
    heard.length = 0;
    stage.input.tap(120, 120);
    pass(300);
    // A copy, because the next call empties the same array while this result still waits to be
    // compared.
    return [...heard];
  };
  const both = ["pressed", "button"];
  expect([heardAfter(250), heardAfter(300)]).toEqual([[], both]);
  // The last tap is at 120. After a tap close by at 130 it is still swallowed at 250 ms; after one
  // at 300 it is heard.
  expect([heardAfter(250, 130), heardAfter(250, 300)]).toEqual([[], both]);
  expect([heardAfter(550, 130, 3), heardAfter(600, 130, 3)]).toEqual([[], both]);
});
