/*
 * Rehearses a screen while a list already on the stage is given new cells. Only the screen's
 * picture may come back, once although two images share its key, and the list's cells must still
 * get their pixels.
 */
import { expect, test } from "vitest";
import { component, type Drawing, group, image, list, resetCore, stage, UIObject } from "..";
import { startHeadless } from "../headless";
import { rehearse } from "./ahead";
import { whenDrawn } from "./pending";

const drawing = (key: string): Drawing => ({ key, box: [0, 0, 100, 50], svg: () => "" });

test("a rehearsal learns the pictures of its screen, and leaves those of a list that changes meanwhile", async () => {
  startHeadless();
  resetCore();
  const Shelf = component("Test", "Shelf", group({}, { m_icon: image(drawing("shown")) }));
  const shown = stage.addChild(list(Shelf, { width: 100, height: 200 }).create());
  shown.setVirtual();
  UIObject.settleAll();

  const Screen = component(
    "Test",
    "Screen",
    group({}, { m_icon: image(drawing("to come")), m_again: image(drawing("to come")) }),
  );
  const sights = await rehearse(() => {
    // Runs after the making, so the cells fall due between two steps of the rehearsal.
    queueMicrotask(() => (shown.numItems = 2));
    return Screen.create();
  });
  expect(sights.map(({ picture }) => picture.key)).toEqual(["to come"]);
  await whenDrawn();
  expect([shown.cells.length, shown.hasPixels]).toEqual([2, true]);
});
