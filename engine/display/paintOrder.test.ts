/*
 * Checks which parts of a small display tree `hiddenBy` leaves out behind a solid picture. Each
 * test builds a fresh tree with `setUp`, alters it and compares the returned containers with those
 * expected, from back to front. No renderer is needed, as position, visibility and masks are read
 * from the containers themselves.
 */
import { Container, Graphics, Sprite, Texture } from "pixi.js";
import { expect, test } from "vitest";
import { DisplayNode } from "./DisplayNode";
import { hiddenBy } from "./paintOrder";

interface Screen {
  root: Container;
  world: Container;
  window: Container;
  veil: Container;
  picture: Sprite;
  above: Container;
}

/** A picture over the whole screen, on the dark ground of a window over the world. */
function setUp(): Screen {
  const root = new Container();
  const world = root.addChild(new Container());
  const window = root.addChild(new Container());
  const veil = window.addChild(new Container());
  const picture = window.addChild(new Sprite(Texture.WHITE));
  const above = root.addChild(new Container());
  picture.setSize(1100, 2200);
  picture.position.set(-10, -20);
  return { root, world, window, veil, picture, above };
}

// The picture spans -10 to 1090 across and -20 to 2180 down, so it overlaps a 1080 by 2160 screen
// on every side. Mirrored, it runs from 1090 back to -10 and still fills it, whereas an `x` of 1
// bares the left edge.
test.each<[what: string, change: (screen: Screen) => unknown, hides: boolean]>([
  ["fills the screen", () => {}, true],
  ["is mirrored", ({ picture }) => (picture.setSize(-1100, 2200), (picture.x = 1090)), true],
  ["leaves a line free", ({ picture }) => (picture.x = 1), false],
  ["is lifted over a keyboard", ({ root }) => (root.y = -900), false],
  ["fades with its window", ({ window }) => (window.alpha = 0.99), false],
  ["is not seen yet", ({ window }) => (window.renderable = false), false],
  ["is cut", ({ window }) => (window.mask = window.addChild(new Graphics())), false],
  ["shines through", ({ window }) => (window.blendMode = "add"), false],
  ["has left the stage", ({ window }) => window.removeFromParent(), false],
])("a solid picture that %s", (_, change, hides) => {
  const screen = setUp();
  change(screen);
  const { root, world, veil, picture } = screen;
  expect(hiddenBy([picture], root, 1080, 2160)).toEqual(hides ? [world, veil] : []);
});

test.each([
  [0, 1],
  [1, 0],
])("of several pictures the topmost hides the others", (...order) => {
  // With `picture` first, its result is replaced by that of `top`; with `top` first, `picture` is
  // skipped because its window is already hidden. Both orders must end alike.
  const { root, world, window, picture, above } = setUp();
  const top = above.addChild(new Sprite(Texture.WHITE));
  top.setSize(1080, 2160);
  const sprites = order.map((at) => [picture, top][at]);
  expect(hiddenBy(sprites, root, 1080, 2160)).toEqual([world, window]);
});

test.each([
  { height: 2160, hides: true },
  { height: 2000, hides: false },
])("one that is cut to $height of 2160 hides what lies behind: $hides", ({ height, hides }) => {
  const { root, world, window, veil, picture } = setUp();
  // Adding the picture to the frame takes it out of the window, so `veil` still lies before it.
  const frame = new DisplayNode().setSize(1080, height);
  frame.clipped = true;
  window.addChild(frame.container).addChild(picture);
  // Without its mask it would not be seen itself.
  expect(hiddenBy([picture], root, 1080, 2160)).toEqual(hides ? [world, veil] : []);
});
