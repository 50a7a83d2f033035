import {
  BatchableGraphics,
  BatchTextureArray,
  BigPool,
  type Container,
  GCManagedHash,
  type RenderGroup,
} from "pixi.js";

/** A window's worth. */
const MOST_PIECES = 50;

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

/**
 * And with the places of all who once moved in the same frame, and the pieces of every drawing. Who
 * waits for the next frame stays.
 */
export function forgetSpares(root: Container): void {
  if (root.renderGroup) forgetMoved(root.renderGroup); // comes with the first frame
  const pieces = BigPool.getPool(BatchableGraphics);
  if (pieces.totalFree > MOST_PIECES) pieces.clear();
}

function forgetMoved({ childrenToUpdate, renderGroupChildren }: RenderGroup): void {
  for (const moved of Object.values(childrenToUpdate)) moved.list.length = moved.index;
  renderGroupChildren.forEach(forgetMoved);
}
