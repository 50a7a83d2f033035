import type { DisplayNode } from "../../../../../engine";
import { ResManager } from "../../../manager/ResManager";
import { showSK } from "../../../utils/VQViewUtils";

const BACKDROP_SCALE = 2;

/** What each holder shall show: the effect of a look that he has left may still be on its way. */
const wanted = new WeakMap<DisplayNode, string>();

/** Falling petals behind a look, none for "". Those that cannot be loaded leave the holder as it was. */
export async function loadBgEffect(path: string, holder: DisplayNode): Promise<void> {
  wanted.set(holder, path);
  if (!path) return holder.removeChildren(true);
  const templet = await ResManager.loadSpine(path);
  if (!templet || holder.destroyed || wanted.get(holder) !== path) return;
  await showSK(path, holder, { templet, scale: BACKDROP_SCALE, aniName: "shuye" });
}
