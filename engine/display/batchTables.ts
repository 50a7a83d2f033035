import { BatchTextureArray } from "pixi.js";

/**
 * PixiJS keeps the id of every texture that a batch has ever held: an evening of texts and rooms
 * makes tens of thousands. Here an emptied batch forgets them.
 */
BatchTextureArray.prototype.clear = function (): void {
  for (const { uid } of this.textures.slice(0, this.count)) delete this.ids[uid];
  this.textures.length = this.count = 0;
};
