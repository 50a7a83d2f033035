/*
 * Runs the tables that batches and render groups keep from frame to frame against real PixiJS
 * objects; importing `./batchTables` is also what puts the changed `clear` in place.
 */
import { BatchTextureArray, Container, TextureSource } from "pixi.js";
import { expect, test } from "vitest";
import { forgetSpares } from "./batchTables";

test("a batch that is emptied remembers none of its textures", () => {
  const batch = new BatchTextureArray();
  for (let round = 0; round < 3; round++) {
    const source = new TextureSource({ width: 1, height: 1 });
    batch.ids[source.uid] = batch.count;
    batch.textures[batch.count++] = source;
    batch.clear();
  }
  expect(batch).toEqual({ ids: {}, textures: [], count: 0 });
});

test("of those who moved together only who waits for the next frame is remembered", () => {
  const root = new Container({ isRenderGroup: true });
  const [waiting, past] = [new Container(), new Container()];
  // Only the entries before `index` still wait, so three entries with index 1 are cut to the
  // first.
  const moved = { list: [waiting, past, past], index: 1 };
  root.renderGroup.childrenToUpdate[1] = moved;
  forgetSpares(root);
  expect(moved.list).toEqual([waiting]);
  forgetSpares(new Container()); // before the first frame
});
