import type { PointLike, Rectangle } from "../core";
import type { DisplayNode } from "../display/DisplayNode";
import { pathOf } from "../res/manifest";
import { painter } from "../res/painter";
import { resources } from "../res/resources";
import { templets } from "./Skeleton";

/** In the skeleton's units from its origin, y downwards: points above the feet are negative. */
export interface SpineMeta {
  height: number;
  points: Record<string, PointLike>;
}

/** For a figure that is not in the file and whose puppet is still on its way. */
const USUAL: SpineMeta = {
  height: 220,
  points: { hit_a: { x: 0, y: -110 }, hit_b: { x: 0, y: -110 } },
};
const USUAL_WIDTH_SHARE = 0.7;

let metas: Record<string, SpineMeta | undefined> = {};

/** Heights and named points of skeletons. The file's entry counts; without one, the puppet's own. */
export const MetaManager = {
  /** Reads the metadata file, which is keyed by the skeletons' base names. */
  async loadSpineMetas(url: string): Promise<void> {
    await resources.fetch({ url, type: "json" });
    metas = resources.get<typeof metas>(url) ?? {};
  },

  /** Drawn figures tell their own metadata once their art is here; else the first of them asks for it. */
  async prepareFigures(): Promise<void> {
    await Promise.allSettled([painter().prepareFigures?.()]);
  },

  getSpineMeta(url: string): SpineMeta {
    const name = pathOf(url).replace(/^.*\/|\.sk$/g, "");
    const listed = Object.hasOwn(metas, name) ? metas[name] : undefined;
    const puppet = listed ? undefined : templets.getOrCreateTemplet(url).puppet;
    if (!puppet) return listed ?? USUAL;
    const points = Object.entries(puppet.points).map(([point, [x, y]]) => [point, { x, y }]);
    return { height: puppet.height, points: Object.fromEntries(points) };
  },

  /** Fills `bounds` with where the skeleton can be tapped, in its parent's space. */
  getSpineBoundsOnSameLayer(bounds: Rectangle, url: string, spine: DisplayNode): Rectangle {
    const { height } = MetaManager.getSpineMeta(url);
    bounds.width = (spine.width || height * USUAL_WIDTH_SHARE) * Math.abs(spine.scaleX);
    bounds.height = height * Math.abs(spine.scaleY);
    bounds.x = spine.x - bounds.width / 2;
    bounds.y = spine.y - bounds.height;
    return bounds;
  },
};
