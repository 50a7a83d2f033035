/*
 * Tests the debug UI on a headless stage of 2000 by 1000. A test puts its widgets into `draw`,
 * sends pointer events or typed text, and calls `clock.tick()` to run a frame, in which the
 * listener from `beforeEach` calls `draw` between `duiBegin` and `duiEnd`. The number of ticks
 * matters, because a click is told one frame after the release. Root, context and `draw` are set
 * anew before each test.
 */
import { beforeEach, expect, test } from "vitest";
import { clock, DisplayNode, stage } from "../../../engine";
import { startHeadless } from "../../../engine/headless";
import { Rect } from "../../src/module/combat/core/rect";
import {
  createDuiContext,
  duiBegin,
  duiBeginGroup,
  duiButton,
  duiCombo,
  type DuiContext,
  duiEditInt,
  duiEnd,
  duiEndGroup,
  duiLabel,
  duiMultiEditIntArray,
  duiMultiEditNumberArray,
  duiNextLine,
  duiPopID,
  duiPushID,
  duiTip,
} from ".";

let dui: DuiContext;
let draw: () => void;
let root: DisplayNode;

beforeEach(() => {
  startHeadless(2000, 1000);
  draw = () => {};
  root = stage.addChild(new DisplayNode());
  dui = createDuiContext(root);
  // `draw` is looked up in every frame, so a test can swap it at any time without a new listener.
  clock.on("frame", root, () => {
    duiBegin(dui);
    draw();
    duiEnd();
  });
});

/** The middle of the widget that `draw` registers last. */
function placeOf(widget: () => unknown): [number, number] {
  // Runs one frame with the given widget in place of the test's own `draw`, and reads the cursor
  // after it: back over the gap and 5 more for x, 5 below the line's top for y. The Rect merely
  // carries the point out of the frame.
  const [before, all] = [draw, new Rect()];
  draw = () => {
    widget();
    all.init(dui.cx - dui.skin.xGap - 5, dui.cy + 5, 0, 0);
  };
  clock.tick();
  draw = before;
  return [all.x, all.y];
}

test("a click needs press and release on one widget, and is told once, in the next frame", () => {
  const clicks: string[] = [];
  draw = () => {
    if (duiButton("甲")) clicks.push("甲");
    if (duiButton("乙")) clicks.push("乙");
  };
  const [first, second] = [
    placeOf(() => duiButton("甲")),
    placeOf(() => (duiButton("甲"), duiButton("乙"))),
  ];
  const { input } = stage;
  // Press and release lie on different buttons, so neither may report a click, even after a spare
  // frame.
  input.press(...first);
  clock.tick();
  input.release(...second);
  clock.tick();
  clock.tick();
  expect(clicks).toEqual([]);

  // The first tick handles the tap, the second tells the click, and the third shows that it is not
  // told twice.
  input.tap(...second); // both within one frame
  clock.tick();
  expect(clicks).toEqual([]);
  clock.tick();
  clock.tick();
  expect(clicks).toEqual(["乙"]);
});

test("a label over a button takes its press; the same text in another scope is another button", () => {
  const clicks: string[] = [];
  draw = () => {
    for (const scope of ["蓝", "红"]) {
      duiPushID(scope);
      if (duiButton("加")) clicks.push(scope);
      duiPopID();
    }
    // The cursor goes back to the start of the line, so the label is laid over the first button,
    // and is then restored so that the next button follows as before.
    const at = dui.cx;
    dui.cx = 0;
    duiLabel("加");
    dui.cx = at;
  };
  clock.tick();
  stage.input.tap(10, 10);
  clock.tick();
  clock.tick();
  expect(clicks).toEqual([]);
  stage.input.tap(95, 40);
  clock.tick();
  clock.tick();
  expect(clicks).toEqual(["红"]);
});

const type = (text: string) => dui.textInput.type(text);

test("a number field keeps what is typed and gives what reads as a number, until a release elsewhere", () => {
  let value = 7;
  draw = () => (value = duiEditInt("等级", value));
  clock.tick();
  stage.input.tap(20, 20);
  clock.tick();
  clock.tick();
  expect([dui.textInput.visible, dui.textInput.focused]).toEqual([true, true]);
  // Each text is typed over the same open field, and `value` carries over: "12x" and "-" are no
  // numbers and leave 12, "-3.7" loses its fraction towards zero, and the empty field reads as 0.
  const seen = ["12", "12x", "-", "-3.7", ""].map((typed) => {
    type(typed);
    clock.tick();
    return [dui.textInput.text, value];
  });
  expect(seen).toEqual([
    ["12", 12],
    ["12x", 12],
    ["-", 12],
    ["-3.7", -3],
    ["", 0],
  ]);
  // Typing and the tap elsewhere come before the same tick, so the last text must still reach
  // `value` before the field closes.
  type("9");
  stage.input.tap(900, 900);
  clock.tick();
  clock.tick();
  expect([value, dui.textInput.visible, dui.curEdit.id]).toEqual([9, false, ""]);
});

test("a field for several objects shows what they share, and writes only what was typed", () => {
  const datas = [{ list: [1] }, { list: [2] }];
  const edit = (editList: typeof duiMultiEditIntArray, typed?: string) => {
    draw = () => editList("表", datas, "list");
    clock.tick();
    stage.input.tap(20, 20);
    clock.tick();
    clock.tick();
    const shown = dui.textInput.text;
    // Leaving `typed` out means that the field is opened and closed untouched, which must not
    // write the "-" into the lists.
    if (typed !== undefined) type(typed);
    clock.tick();
    stage.input.tap(900, 900);
    clock.tick();
    return [shown, ...datas.map(({ list }) => list)];
  };
  // The lists differ, so "-" is shown. The typed "1,2.7,x" then goes to both with 0 for x; as they
  // now agree, the third call shows "1,2.7,0", and the integer field cuts -2.7 and 2.7 to -2 and
  // 2.
  expect(edit(duiMultiEditNumberArray)).toEqual(["-", [1], [2]]);
  expect(edit(duiMultiEditNumberArray, "1,2.7,x")).toEqual(["-", [1, 2.7, 0], [1, 2.7, 0]]);
  expect(edit(duiMultiEditIntArray, "-2.7,2.7")).toEqual(["1,2.7,0", [-2, 2], [-2, 2]]);
  // Each object must get an array of its own, or a later change to one would show in the other.
  expect(datas[0].list).not.toBe(datas[1].list);
});

test("a combo gives the option that is clicked in its list, over what lies below", () => {
  let value = -1;
  let below = 0;
  const options = [
    { text: "英雄", value: 1 },
    { text: "怪物", value: 2 },
  ];
  draw = () => {
    value = duiCombo("种类", options, value);
    duiNextLine();
    if (duiButton("下面的")) below++;
    duiNextLine();
    if (duiButton("再下面")) below++;
  };
  clock.tick();
  // Four frames give the click time to be told, the list to open or take a choice, and the value
  // to come back through the combo.
  const tap = (x: number, y: number) => {
    stage.input.tap(x, y);
    for (let frame = 0; frame < 4; frame++) clock.tick();
  };
  tap(20, 20);
  // This point is in the open list, over the buttons, so the value becomes 2 and `below` stays 0.
  tap(20, 100);
  expect([value, below, dui.menu]).toEqual([2, 0, undefined]);
  // Opened again and closed by a tap outside, the list no longer covers the button, which now gets
  // its click.
  tap(20, 20);
  tap(900, 900);
  tap(20, 70);
  expect([value, below]).toEqual([2, 1]);
});

test("the wheel scrolls the group under the pointer as far as its content goes, and no hidden button is hit", () => {
  const offset = { x: 0, y: 0 };
  let clicks = 0;
  draw = () => {
    duiBeginGroup("列", new Rect().init(100, 100, 300, 200), offset);
    for (let row = 0; row < 20; row++) {
      if (duiButton(`行${row}`)) clicks++;
      duiNextLine();
    }
    duiEndGroup();
  };
  clock.tick();
  // The group ends at y 100 + 200 = 300; rows further down are still laid out there but must not
  // be hit.
  stage.input.tap(140, 320); // below the group's edge
  clock.tick();
  clock.tick();
  expect(clicks).toBe(0);
  stage.input.move(140, 150);
  stage.input.wheel(140, 150, 100);
  clock.tick();
  expect(offset.y).toBeLessThan(0);
  // Far more than the content: the offset has to stop at the end of the 20 rows.
  stage.input.wheel(140, 150, 1e6);
  clock.tick();
  const end = offset.y;
  expect(end).toBeGreaterThan(-2000);
  // The pointer is outside the group, so even a large turn back must leave the offset alone.
  stage.input.wheel(600, 600, -1e6);
  clock.tick();
  expect(offset.y).toBe(end);
});

test("a tip at the stage's corner opens to the left and above", () => {
  draw = () => duiTip("提示");
  stage.input.move(1995, 995);
  // The first frame measures the tip, and the second places it by that size.
  clock.tick();
  clock.tick();
  const { width, height } = dui.lastTipSize;
  expect([width > 50, height > 20]).toEqual([true, true]);
  // The tip's box is the one clipped layer here; its lower right corner must meet the pointer at
  // 1995, 995.
  const boxes = dui.g.children.filter(({ clipped }) => clipped);
  expect(boxes.map(({ x, y }) => [x, y])).toEqual([[1995 - width, 995 - height]]);
});
