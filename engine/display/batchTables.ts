import { BatchTextureArray, GCManagedHash } from "pixi.js";

/**
 * PixiJS keeps the id of every texture that a batch has ever held: an evening of texts and rooms
 * makes tens of thousands. Here an emptied batch forgets them.
 */
BatchTextureArray.prototype.clear = function (): void {
  for (const { uid } of this.textures.slice(0, this.count)) delete this.ids[uid];
  this.textures.length = this.count = 0;
};

const { remove } = GCManagedHash.prototype;

/** The same with every sprite and drawing that the graphics card has ever held something of. */
GCManagedHash.prototype.remove = function (item, ...args): void {
  remove.call(this, item, ...args);
  if (!this.items[item.uid]) delete this.items[item.uid];
};
