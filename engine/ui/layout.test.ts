/*
 * Exercises the layout engine through real components: a test declares boxes, creates them and
 * compares the sizes and positions read back with figures worked out by hand. The first tests
 * check one box at a time, then changes after creation, and the last ones drive the stage, the
 * root and the device's safe areas. Stage, root and device are shared by the whole module, so the
 * core is reset before every test, and tests that pretend a device put it back when they finish.
 */
import { beforeEach, expect, onTestFinished, test } from "vitest";
import { clock, resetCore } from "../core";
import { NodeEvent, stage } from "../display";
import { startHeadless } from "../headless";
import { pretendDevice } from "../host/device";
import {
  type Box,
  column,
  type Common,
  grid,
  group,
  maker,
  row,
  shape,
  type Size,
  spacer,
  stack,
  UIObject,
  UIShape,
  uiRoot,
} from ".";

/** Wraps as a text does: letters of 10 by 10. */
class Words extends UIObject {
  private letters = "";
  override get text(): string {
    return this.letters;
  }
  override set text(value: string) {
    this.letters = value;
    this.invalidate();
  }
  /**
   * Without a width the text is one line. At a given width the lines are rounded up: "1234567" is
   * 70 long, so at 30 it takes 3 lines and is 30 high.
   */
  protected override measure(width = this.letters.length * 10): Size {
    return { width, height: Math.ceil((this.letters.length * 10) / width) * 10 };
  }
}

const words = (text: string, options?: Common) => maker(() => new Words(), { text, ...options });
const block = (width: number, height: number, options?: Common) =>
  shape("", { width, height, ...options });
const rect = ({ x, y, width, height }: UIObject) => [x, y, width, height];

beforeEach(() => {
  resetCore();
  startHeadless();
});

/**
 * Declarations, not objects: `with` derives variants for single cases, and the grid case uses `a`
 * for two members.
 */
const a = block(100, 20);
const b = block(50, 40);
// The last column is b's x, y, width and height within its box. In "a row" b starts at 8 + 100 +
// 10 = 118. In "around" 200 is spare: each of the two items gets 100, half of it on either side,
// so b starts at 50 + 100 + 100 = 250. In "an anchor" the position is that of b's middle: 100 + 25
// and 20.
test.each<[string, Box, size: number[], b: number[]]>([
  ["a row", row({ gap: 10, padding: [5, 8] }, { a, b }), [176, 50], [118, 5, 50, 40]],
  ["a column", column({ gap: 10, align: "end" }, { a, b }), [100, 70], [50, 30, 50, 40]],
  [
    "a hidden member",
    row({ gap: 10 }, { a: a.with({ visible: false }), b }),
    [50, 40],
    [0, 0, 50, 40],
  ],
  [
    "kept room",
    row({ a: a.with({ visible: false, keepRoom: true }), b }),
    [150, 40],
    [100, 0, 50, 40],
  ],
  [
    "growth",
    row({ width: 300, gap: 10 }, { a, b: b.with({ grow: 1 }) }),
    [300, 40],
    [110, 0, 190, 40],
  ],
  ["a spacer", column({ height: 200 }, { a, s: spacer(), b }), [100, 200], [25, 160, 50, 40]],
  ["between", row({ width: 300, justify: "between" }, { a, b }), [300, 40], [250, 0, 50, 40]],
  ["around", row({ width: 350, justify: "around" }, { a, b }), [350, 40], [250, 0, 50, 40]],
  [
    "margin and zoom",
    row({ a: a.with({ zoom: 0.5 }), b: b.with({ margin: 5 }) }),
    [110, 50],
    [55, 5, 50, 40],
  ],
  ["a grid", grid({ columns: 2, gap: 10 }, { a, c: a, b }), [210, 70], [25, 30, 50, 40]],
  ["a stack", stack({ padding: 10 }, { a, b }), [120, 60], [35, 10, 50, 40]],
  ["a group", group({ a, b: b.with({ x: 200, y: 10 }) }), [250, 50], [200, 10, 50, 40]],
  [
    "a background",
    row({ padding: 10 }, { b: shape("", { inset: 0 }), a }),
    [120, 40],
    [0, 0, 120, 40],
  ],
  ["a corner", row({ a, b: b.with({ right: -8, top: -8 }) }), [100, 20], [58, -8, 50, 40]],
  [
    "an anchor",
    row({ a, b: b.with({ pivot: 0.5, pivotAsAnchor: true }) }),
    [150, 40],
    [125, 20, 50, 40],
  ],
  [
    "wrapping in a row",
    row({ width: 130 }, { a, b: words("1234567", { grow: 1 }) }),
    [130, 30],
    [100, 0, 30, 30],
  ],
  [
    "wrapping at a limit",
    column({ b: words("1234567", { maxWidth: 40 }) }),
    [40, 20],
    [0, 0, 40, 20],
  ],
  ["stretching", column({ align: "stretch" }, { a, b: words("12") }), [100, 30], [0, 20, 100, 10]],
])("%s", (_, box, size, place) => {
  // No clock tick comes in between: sizes must be right as soon as they are read.
  const made = box.create();
  expect([made.width, made.height]).toEqual(size);
  expect(rect(made.getChild("b")!)).toEqual(place);
});

test("a changed text moves its neighbours and sizes the boxes around it, at once and with one event", () => {
  const ui = column({
    line: row({ m_name: words("ab"), m_mark: block(10, 10) }),
    m_foot: block(10, 10),
  }).create();
  // Ticks before the listener is added, so that the first layout is not counted as a resize.
  clock.tick();
  let resizes = 0;
  ui.on(NodeEvent.RESIZE, null, () => resizes++);
  ui.m_name.text = "abc";
  ui.m_name.text = "abcdef";
  expect([ui.m_mark.x, ui.width, ui.m_foot.x, resizes]).toEqual([60, 70, 30, 1]);
  ui.m_name.visible = false;
  clock.tick();
  // Reads the container, to see that the tick has carried the new place over to the display
  // object.
  expect([ui.m_mark.container.x, resizes]).toEqual([0, 2]);
});

test("a child added by code joins the row unless it is placed, and a moved member stays moved", () => {
  const ui = row({ m_a: a }).create();
  ui.m_a.y = 7;
  const joined = ui.addChild(new UIShape().setSize(10, 10));
  // Setting a position takes the badge out of the flow, so its 30 do not count in the row's width
  // of 110.
  const badge = ui.addChild(new UIShape().setSize(30, 30)).setXY(90, -5);
  expect([joined.x, rect(badge), ui.width, ui.m_a.y]).toEqual([100, [90, -5, 30, 30], 110, 7]);
  joined.dispose();
  expect(ui.width).toBe(100);
});

test("two objects that keep resizing each other are reported, and do not freeze the frame", () => {
  const pair = [new UIShape(), new UIShape()];
  // Each handler makes the other shape one wider, so this exchange never ends by itself.
  pair.forEach((one, at) =>
    one.on(NodeEvent.RESIZE, null, () => (pair[1 - at].width = one.width + 1)),
  );
  pair[0].width = 1;
  expect(UIObject.settleAll).toThrow("does not settle");
  for (const one of pair) one.dispose();
});

test("full-screen components and their pins follow the screen and the root's offset", () => {
  const pins = { m_foot: block(200, 100, { centerX: 0, bottom: 20 }) };
  const pinned = uiRoot.addChild(group({ inset: 0 }, pins).create());
  const sized = group(pins).create().makeFullScreen();
  expect(rect(pinned.m_foot)).toEqual([440, 2040, 200, 100]);
  // Clearing x and y hands the foot back to its pins, which must give the same place again.
  pinned.m_foot.set({ x: undefined, y: undefined });
  expect(rect(pinned.m_foot)).toEqual([440, 2040, 200, 100]);
  stage.setSize(1242, 2400);
  uiRoot.fit(40);
  // The root is now 2400 - 40 = 2360 high, so the foot lies at 2360 - 100 - 20 = 2240, and 40
  // lower on the stage.
  for (const { m_foot } of [pinned, sized]) expect(rect(m_foot)).toEqual([521, 2240, 200, 100]);
  expect(pinned.m_foot.localToGlobal().y).toBe(2280);
});

test("the root ends at notch and home bar, and only what bleeds reaches the glass", () => {
  pretendDevice({ safeTop: 47, safeBottom: 34 });
  onTestFinished(() => pretendDevice({}));
  const members = {
    m_all: block(0, 0, { inset: 0, bleed: true }),
    m_bar: block(200, 100, { left: 0, bottom: 0 }),
    m_roof: block(200, 100, { left: 0, top: 0, bleed: "top" }),
    m_foot: group(
      { left: 0, bottom: 0, width: 200, height: 100 },
      { m_ground: block(0, 0, { inset: 0, bleed: "bottom" }) },
    ),
  };
  const ui = uiRoot.addChild(group({ inset: 0 }, members).create());
  stage.configure({ freeTop: 72 });
  stage.fit(390, 844);
  // A point of this screen is 1080 / 390 units: the notch takes 130, of which 72 may be used, and
  // the home bar takes 94.
  expect([uiRoot.y, ui.m_bar.localToGlobalRect().bottom]).toEqual([130 - 72, 2337 - 94]);
  expect(ui.m_all.localToGlobalRect()).toMatchObject({ y: 0, height: 2337 });
  // Fits another size and returns, since the outcome must not depend on the sizes before.
  stage.fit(390, 843);
  stage.fit(390, 844);
  // The roof grows upwards by the root's offset, and its lower edge stays where it was.
  expect(ui.m_roof.localToGlobalRect()).toMatchObject({ y: 0, height: uiRoot.y + 100 });
  // Upside down the screen is as large as before.
  pretendDevice({ safeTop: 34, safeBottom: 47 });
  stage.fit(390, 844);
  expect(ui.m_ground.localToGlobalRect().bottom).toBe(stage.height);
  pretendDevice({ safeTop: 47, safeBottom: 34 });
  stage.fit(390, 540);
  stage.fit(390, 844);
  expect(uiRoot.y).toBe(130 - 72);
});

// In the last case 2337 - 58 - 94 leaves 2185; the others must still come to 2160.
test.each([
  { screen: [768, 1024], safeTop: 24, safeBottom: 20, height: 2160 },
  { screen: [673, 841], safeTop: 40, safeBottom: 24, height: 2160 },
  { screen: [390, 753], safeTop: 0, safeBottom: 34, height: 2160 },
  { screen: [390, 844], safeTop: 47, safeBottom: 34, height: 2185 },
])(
  "notch and home bar of a $screen screen leave the screens the height they are drawn for",
  ({ screen, height, ...safe }) => {
    pretendDevice(safe);
    onTestFinished(() => pretendDevice({}));
    stage.configure({ freeTop: 72 });
    stage.fit(screen[0], screen[1]);
    expect(Math.abs(uiRoot.height - height)).toBeLessThanOrEqual(1);
  },
);

// The stage is at least 1080 by 2160: 414 by 720 is scaled by 3 to reach the height. 1920 by 1080
// would be 3840 wide and is held to `maxWidth`.
test.each([
  { screen: [390, 844], size: [1080, 2337] },
  { screen: [414, 720], size: [1242, 2160] },
  { screen: [1920, 1080], size: [1620, 2160] },
])("a screen of $screen gives a stage of $size", ({ screen, size }) => {
  stage.configure({ maxWidth: 1620 });
  stage.fit(screen[0], screen[1]);
  expect([uiRoot.width, uiRoot.height]).toEqual(size);
});
