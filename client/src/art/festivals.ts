import { FESTIVAL, festival } from "../../../art/scenes/places/festivals";
import { prop, type PropName } from "../../../art/scenes/props";
import type { Drawing } from "../../../engine/res/drawing";
import { VQActivity1Tbl, VQActivityPosExtensionTbl } from "../tbl";
import { type Address, numberIn } from "./address";
import { placed } from "./drawings";
import { title } from "./ornaments";
import { signPicture } from "./signs";

/** A place, and no finer than any other. */
const headPicture = (subject: string): Drawing => ({
  ...placed(`festival ${subject}`, FESTIVAL, () => festival(subject)),
  finest: 0.75,
});

/** The head picture of an activity. Its folder bears the name; a banner does so itself. */
export function festivalPicture({ folders, name }: Address): Drawing {
  const subject = folders.at(-1) === "banner" ? name : (folders.at(-1) ?? name);
  return headPicture(subject);
}

/** The passes of thirty days, by their folders. */
const PASSES: Record<string, readonly [name: string, sub: string, box: PropName]> = {
  battlepassloginday: ["登录令", "来了就领", "chest2Open"],
  battlepasstanbao: ["探宝令", "走着就领", "chest3Open"],
  battlepassxunbao: ["寻宝令", "抽着就领", "chest4Open"],
};

/** The head picture of a pass, its name, its motto, or its chest. */
export function passPicture(address: Address): Drawing {
  const [name, motto, box] = PASSES[address.folders.at(-1) ?? ""] ?? PASSES.battlepasstanbao;
  if (address.name === "title") return title({ ...address, name });
  if (address.name === "title2") return title({ ...address, name: motto });
  if (address.name === "box")
    return placed(`pass box ${box}`, [-110, -160, 220, 190], () => prop(box).drawing);
  return headPicture(name);
}

/** The head picture of what an entrance position shows, by its number. */
export function placePicture({ name }: Address): Drawing {
  const pos = numberIn(name);
  const subject =
    VQActivity1Tbl.getCfgByClientByPos(pos)?.imagic ??
    VQActivityPosExtensionTbl.getCfg(pos)?.name ??
    name;
  return headPicture(subject);
}

/** The sign of an entrance position, by its number. */
export function entranceIcon({ name }: Address): Drawing {
  const pos = numberIn(name);
  const row = VQActivityPosExtensionTbl.getCfg(pos) ?? VQActivity1Tbl.getCfgByClientByPos(pos);
  return signPicture(row?.name ?? "lantern");
}
