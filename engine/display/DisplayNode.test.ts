/*
 * Checks the display node's promises on child order, coordinates, clipped hits and late calls,
 * with the headless start run before each test. The last three hang their nodes on the shared
 * `stage`, so conversions and hits run through the real tree.
 */
import { beforeEach, expect, test } from "vitest";
import { startHeadless } from "../headless";
import { DisplayNode, stage } from ".";

class Window extends DisplayNode {
  scrollTo(y: number): void {
    // Reading `inner` first moves the existing children into a container of their own; a positive
    // `y` shifts them up.
    this.inner.y = -y;
  }
}

function node(name: string, zOrder = 0): DisplayNode {
  // `opaque` makes the whole square hittable without a listener.
  return Object.assign(new DisplayNode().setSize(100, 100), { name, zOrder, opaque: true });
}

beforeEach(() => startHeadless());

test("children sort by their order, equal ones as they came, and the node's own drawing is no child", () => {
  const parent = new DisplayNode();
  for (const child of [node("a", 0.1), node("b"), node("c", -1), node("d")]) parent.addChild(child);
  parent.graphics.drawRect(0, 0, 10, 10, "#ff0000").fillText("x", 0, 0, "28px Arial", "#ffffff");
  parent.addChildAt(node("e"), 2);
  // Sorted, the four stand as c, b, d, a; index 2 counts in that order, so e lands before d.
  expect(parent.children.map(({ name }) => name).join("")).toBe("cbeda");
  expect(parent.container.children[0]).toBe(parent.graphics.view);
});

test("points go to the stage and back through scale, pivot and rotation", () => {
  const turned = stage.addChild(node("turned")).setXY(500, 500).setPivot(50, 50).setScale(-2, 2);
  turned.rotation = 90;
  stage.y = -300;
  const child = turned.addChild(node("child")).setXY(60, 50);
  // The child lies 10 right of the pivot: scaling gives -20, the quarter turn points it up, hence
  // 500 - 20. The stage's own -300 stays out.
  expect(child.localToGlobal()).toMatchObject({ x: expect.closeTo(500), y: expect.closeTo(480) });
  expect(turned.globalToLocal(500, 480)).toMatchObject({
    x: expect.closeTo(60),
    y: expect.closeTo(50),
  });
});

test("what is scrolled out of a clipped node takes no taps", () => {
  const window = stage.addChild(new Window().setSize(100, 100).setXY(0, 200));
  const [first, second] = [0, 100].map((y) => window.addChild(node("row")).setXY(0, y));
  window.clipped = true;
  window.scrollTo(80);
  // The rows span 120 to 220 and 220 to 320, but the window cuts at 200 and 300.
  expect([150, 210, 250, 310].map((y) => stage.nodeAt(50, y))).toEqual([
    stage,
    first,
    second,
    stage,
  ]);
  expect([second.parent === window, second.localToGlobal().y]).toEqual([true, 220]);
});

test("destroyed without its children, a node lets them live; late calls on it do no harm", () => {
  const parent = stage.addChild(node("parent"));
  const child = parent.addChild(node("child"));
  parent.destroy(false);
  // `addChild` returns early on a destroyed parent, so the child stays free.
  parent.setXY(1, 1).addChild(child);
  expect([child.destroyed, child.parent, child.onStage, parent.parent]).toEqual([
    false,
    null,
    false,
    null,
  ]);
});
