import { BatchTextureArray, TextureSource } from "pixi.js";
import { expect, test } from "vitest";
import "./batchTables";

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
