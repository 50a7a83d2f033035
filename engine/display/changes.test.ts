/*
 * Checks on bare containers, with no renderer, which changes since the last draw count as a
 * difference. Each case builds a tree, lets `draw` settle it as a finished frame would, makes one
 * change and asks again. Without that settling the building of the tree would itself still count
 * as a change.
 */
import { Container, type RenderGroup, Sprite, Texture, updateRenderGroupTransforms } from "pixi.js";
import { expect, test } from "vitest";
import { hasChanged, partHasChanged } from "./changes";

/** What PixiJS does with its lists as it draws. */
function draw(group: RenderGroup, sprites: Sprite[]): void {
  updateRenderGroupTransforms(group);
  group.structureDidChange = false;
  group.childrenRenderablesToUpdate.index = 0;
  // A sprite whose flag is still set does not report its next new picture to its group, so the
  // flag must be down before the change is made.
  for (const sprite of sprites) sprite.didViewUpdate = false;
  for (const child of group.renderGroupChildren) draw(child, sprites);
}

test.each<[what: string, change: (seen: Sprite, hidden: Sprite) => unknown, differs: boolean]>([
  ["nothing", () => {}, false],
  ["a place", (seen) => (seen.x = 5), true],
  ["a picture", (seen) => (seen.texture = Texture.WHITE), true],
  ["a hidden one's place", (_, hidden) => (hidden.x = 5), false],
  ["a hidden one's picture", (_, hidden) => (hidden.texture = Texture.WHITE), false],
  ["what was hidden is shown", (_, hidden) => (hidden.parent!.visible = true), true],
  ["one leaves", (seen) => seen.removeFromParent(), true],
])("a picture differs by: %s", (_, change, differs) => {
  // The layer is once part of the root's group and once a group of its own, so a change must also
  // be found in a nested group.
  for (const isRenderGroup of [false, true]) {
    const root = new Container({ isRenderGroup: true });
    const layer = root.addChild(new Container({ isRenderGroup }));
    const seen = layer.addChild(new Container()).addChild(new Sprite());
    const hidden = layer.addChild(new Container({ visible: false })).addChild(new Sprite());
    expect(hasChanged(root)).toBe(true);
    draw(root.renderGroup, [seen, hidden]);
    change(seen, hidden);
    expect(hasChanged(root)).toBe(differs);
  }
});

test("a part that is painted by itself differs when it has moved", () => {
  const root = new Container({ isRenderGroup: true });
  const part = root.addChild(new Container({ isRenderGroup: true }));
  draw(root.renderGroup, []);
  expect(partHasChanged(part)).toBe(false);
  part.x = 5;
  // Its own content is as before; only its place in the parent differs.
  expect([hasChanged(part), partHasChanged(part)]).toEqual([false, true]);
});
