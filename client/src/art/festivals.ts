import { FESTIVAL, festival } from "../../../art/scenes/places/festivals";
import type { Drawing } from "../../../engine/res/drawing";
import { VQActivity1Tbl, VQActivityPosExtensionTbl } from "../tbl";
import { type Address, numberIn } from "./address";
import { placed } from "./drawings";
import { signPicture } from "./signs";

/** The head picture of an activity. Its folder bears the name; a banner does so itself. */
export function festivalPicture({ folders, name }: Address): Drawing {
  const subject = folders.at(-1) === "banner" ? name : (folders.at(-1) ?? name);
  return placed(`festival ${subject}`, FESTIVAL, () => festival(subject));
}

/** The sign of an entrance position, by its number. */
export function entranceIcon({ name }: Address): Drawing {
  const pos = numberIn(name);
  const row = VQActivityPosExtensionTbl.getCfg(pos) ?? VQActivity1Tbl.getCfgByClientByPos(pos);
  return signPicture(row?.name ?? "lantern");
}
