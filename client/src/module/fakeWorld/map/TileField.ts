import {
  DisplayNode,
  Picture,
  type PointLike,
  type Rectangle,
  Skeleton,
  wrap,
} from "../../../../../engine";
import { FakeWorldGridWH } from "../FakeWorldDefines";
import type { DrawnTile, TextureInfo } from "./readMap";

/** The cells of one diagonal are drawn from the left to the right. */
const DIAGONAL = 4096;
/** So far apart in time do neighbouring flames and plants move. */
const PHASE_SECONDS = 2;
/** Between the ground and what stands on it. */
const ON_GROUND = 1.5;

/** A tile where it stands in the world. `x` and `y` are its image's upper left corner. */
export interface PlacedTile extends DrawnTile, PointLike {
  order: number;
}

/** An image stands with its left edge on its cell's left corner and its lower edge on the lower corner. */
export function placeTile(tile: DrawnTile, cell: PointLike, top: PointLike): PlacedTile {
  return {
    ...tile,
    x: top.x - FakeWorldGridWH.w / 2,
    y: top.y + FakeWorldGridWH.h - tile.texture.h,
    order: (cell.x + cell.y) * DIAGONAL + cell.x,
  };
}

/** The tiles in view, each a node for as long as it is there. */
export class TileField extends DisplayNode {
  private readonly layers: DisplayNode[] = [];
  private readonly nodes = new Map<PlacedTile, DisplayNode>();

  constructor() {
    super();
    this.mouseEnabled = false;
    this.isBatchedApart = true;
  }

  /** Shows those of the tiles that touch the rectangle, and tells them. */
  showWithin(view: Rectangle, tiles: Iterable<readonly PlacedTile[]>): Set<PlacedTile> {
    const { x: left, y: top, right, bottom } = view;
    const seen = new Set<PlacedTile>();
    for (const list of tiles)
      for (const tile of list) {
        const { x, y, texture } = tile;
        if (x < right && y < bottom && x + texture.w > left && y + texture.h > top) seen.add(tile);
      }
    for (const [tile, node] of this.nodes) {
      if (seen.has(tile)) continue;
      node.dispose();
      this.nodes.delete(tile);
    }
    for (const tile of seen) if (!this.nodes.has(tile)) this.nodes.set(tile, this.make(tile));
    return seen;
  }

  /** What stands on the map stands before them too. */
  layOnGround(pictures: DisplayNode): void {
    this.addChild(Object.assign(pictures, { zOrder: ON_GROUND }));
  }

  clear(): void {
    for (const node of this.nodes.values()) node.dispose();
    this.nodes.clear();
  }

  private make({ texture, isMirrored, layer, order, x, y }: PlacedTile): DisplayNode {
    const node = nodeOf(texture).setXY(isMirrored ? x + texture.w : x, y);
    if (isMirrored) node.scaleX = -1;
    if (node instanceof Skeleton) {
      node.isCalm = true;
      node.play(0, true, true, wrap(x * 0.37 + y * 0.11, PHASE_SECONDS));
    }
    node.zOrder = order;
    while (this.layers.length <= layer) {
      const zOrder = this.layers.length;
      this.layers.push(this.addChild(Object.assign(new DisplayNode(), { zOrder })));
    }
    return this.layers[layer].addChild(node);
  }
}

export const nodeOf = ({ url, isMoving }: TextureInfo): DisplayNode =>
  isMoving ? new Skeleton(url) : new Picture(url);
