/*
 * Drives the bar, slider, combo box and repeating button by pointer and clock, and checks sizes,
 * titles and events. The first three share the layout `track`, so the same few measures explain
 * the expected numbers. The tests also share one root, which is emptied after each of them.
 */
import { afterEach, expect, test, vi } from "vitest";
import { clock } from "../../core";
import { stage } from "../../display";
import { TextEvent, UIInput } from "../../text";
import { column, component, group, holder, list, maker, tap, UIButton, UIObject, uiRoot } from "..";
import { holdToRepeat, UIComboBox, UIProgressBar, UISlider } from ".";

class Label extends UIObject {
  private words = "";
  override get text(): string {
    return this.words;
  }
  override set text(words: string) {
    this.words = words;
  }
}

const label = maker(() => new Label());
/**
 * The full bar is 420 - 2 × 10 = 400 wide and 20 high. The grip is higher than the track, so
 * centred it lies at y = (40 - 60) / 2 = -10.
 */
const track = group(
  { width: 420, height: 40 },
  {
    m_bar: holder({ inset: 10, minWidth: 20 }),
    m_grip: holder({ width: 60, height: 60, centerY: 0 }),
    m_title: label,
  },
);
const Bar = component("ControlTest", "Bar", track, UIProgressBar);
const Slider = component("ControlTest", "Slider", track, UISlider);
const Button = component(
  "ControlTest",
  "Button",
  column({ width: 200, height: 100 }, { m_title: label }),
  UIButton,
);

afterEach(() => uiRoot.removeChildren(true));

test.each([
  { value: 2.5, max: 10, width: 100, title: "2/10" },
  { value: 30, max: 10, width: 400, title: "30/10" },
  { value: 1, max: 1000, width: 20, title: "1/1000" },
  { value: 0, max: 0, width: 0, title: "0/0" },
])("$value of $max is a bar of $width", ({ value, max, width, title }) => {
  const { m_bar, m_title } = Bar.with({ titleType: "valueAndMax", value, max }).create();
  // An empty bar is hidden but keeps its `minWidth` of 20, so the width counts only while it is
  // visible.
  expect([m_bar.width * Number(m_bar.visible), m_bar.height, m_title.text]).toEqual([
    width,
    20,
    title,
  ]);
});

test("a bar follows its own width, and only the last value tween calls back", () => {
  const bar = Bar.create();
  const done = vi.fn();
  bar.tweenValue(100, 1, done);
  bar.tweenValue(50, 1, done);
  clock.tick(1000);
  // The second tween has reached 50 of 100, and the full bar is now 820 - 20 = 800, of which half
  // is 400.
  bar.width = 820;
  expect([bar.m_bar.width, done.mock.calls.length]).toEqual([400, 1]);
});

test("a slider follows the finger in whole steps, and tells only real changes", () => {
  const slider = uiRoot.addChild(Slider.with({ min: 1, max: 5, value: 1 }).create());
  const heard: number[] = [];
  slider.onChanged(null, ({ value }) => heard.push(value));
  // The way runs from 10 to 410, so 200 gives 1 + 4 × 0.475 = 2.9, rounded to 3. At 220 it is 3.1,
  // again 3 and no event; 900 is held at 5.
  stage.input.press(200, 20);
  for (const x of [220, 900]) stage.input.move(x, 500);
  stage.input.release(900, 500);
  // Set by code, so not heard. The grip's middle goes to 10 + 400 × 0.25 = 110, and its left edge
  // to 80.
  slider.value = 2;
  expect([heard, slider.m_grip.x, slider.m_grip.y]).toEqual([[3, 5], 80, -10]);
});

test("a combo box opens, takes a choice, and closes at a second tap and with its view", () => {
  const Combo = component("ControlTest", "Combo", track, UIComboBox);
  const combo = uiRoot.addChild(
    Combo.with({ dropdown: list(Button), items: ["全部", "武器"] }).create(),
  );
  const changed = vi.fn();
  combo.onChanged(null, changed);
  tap(combo);
  tap(combo.options[1]);
  expect([combo.text, combo.isOpen, changed.mock.calls.length]).toEqual(["武器", false, 1]);
  // The second press closes the list before it reaches the button, whose click must then not open
  // it again.
  const opens = [1, 2, 3].map(() => (tap(combo), combo.isOpen));
  combo.removeFromParent();
  expect([opens, uiRoot.numChildren]).toEqual([[true, false, true], 0]);
});

// Steps come at 0, 350, 450, 550 and 650 ms, so 700 ms makes five. With a limit of 3 the third
// step disables the button, and the next repeat stops the loop.
test.each([
  { heldMs: 200, limit: 99, steps: 1 },
  { heldMs: 700, limit: 99, steps: 5 },
  { heldMs: 700, limit: 3, steps: 3 },
  // A tap on a slow phone lasts from one frame to the next.
  { heldMs: 500, frameMs: 500, limit: 99, steps: 1 },
])(
  "held for $heldMs ms with a limit of $limit makes $steps steps",
  ({ heldMs, frameMs, limit, steps }) => {
    const plus = uiRoot.addChild(Button.create());
    let count = 0;
    holdToRepeat(plus, null, () => (plus.enabled = ++count < limit));
    stage.input.press(50, 50);
    if (frameMs) clock.step(frameMs);
    else clock.tick(heldMs);
    stage.input.release(50, 50);
    // A loop that outlived the release would add steps here.
    clock.tick(1000);
    expect(count).toBe(steps);
  },
);

test("a step beside a field finds the typing finished", () => {
  const plus = uiRoot.addChild(Button.create());
  const field = uiRoot.addChild(new UIInput());
  let count = 1;
  field.on(TextEvent.BLUR, null, () => (count = Number(field.text)));
  holdToRepeat(plus, null, () => (field.text = String(++count)));
  field.focus();
  field.type("50");
  // The press blurs the field first, which sets `count` to 50 before the step adds one. Otherwise
  // the step would start from 1.
  tap(plus);
  expect(count).toBe(51);
});
