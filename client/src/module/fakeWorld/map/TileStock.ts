import type { DisplayNode } from "../../../../../engine";
import type { TextureInfo } from "./readMap";
import { nodeOf } from "./TileField";

/** Holds the images of the rooms in the chain, so that a tile has its pixels when it comes into view. */
export class TileStock {
  private readonly held = new Map<string, DisplayNode>();
  private _loadResList: TextureInfo[] = [];
  private loading: DisplayNode | undefined = undefined;

  /** Lets go of all others. */
  keep(textures: readonly TextureInfo[]): void {
    const wanted = new Map(textures.map((texture) => [texture.url, texture]));
    for (const [url, node] of this.held) {
      if (wanted.delete(url)) continue;
      node.dispose();
      this.held.delete(url);
    }
    this._loadResList = [...wanted.values()];
  }

  /** One image at a time, so that those which are needed now never wait behind these. */
  loadRes(): void {
    if (this.loading) {
      if (this.loading.destroyed || this.loading.hasPixels) this.loading = undefined;
      return;
    }
    const next = this._loadResList.shift();
    if (!next) return;
    this.loading = nodeOf(next);
    this.held.set(next.url, this.loading);
  }
}
