import { DC } from "../../manager/DataCenter";
import { betterThanLaid } from "./betterThanLaid";
import { strongestPlaces } from "./rules";
import { VQCollectionDataMgr } from "./VQCollectionDataMgr";

/** The pieces that one tap would newly lay into the cabinet, by their ids. */
export function laidByTap(): ReadonlySet<string> {
  const places = VQCollectionDataMgr.ins.getMyPreset()?.presetArr ?? [];
  const laid = new Set(places.map(({ id }) => id));
  const next = strongestPlaces(DC.selfVo, places);
  return new Set(next.flatMap(({ id }) => (laid.has(id) ? [] : id)));
}

/** The same, judged often: mostly a look at each piece is enough to tell that there are none. */
export function piecesToLay(): ReadonlySet<string> {
  const { ins } = VQCollectionDataMgr;
  const laid = new Set(ins.getMyPreset()?.presetArr.map(({ id }) => id));
  const isBetter = betterThanLaid();
  const mayGain = ins
    .getAllCollection()
    .some((item) => item.isIdentify && !laid.has(item.id) && isBetter(item));
  return mayGain ? laidByTap() : new Set();
}
