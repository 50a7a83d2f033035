/** Where the pieces that a player wears stand in his record. */
import { FashionPartType } from "../../../../message/enums";
import type { UserDataGS2C } from "../../../../message/game/UserDataGS2C";
import type { VQFashionClothesTbl } from "../../../tbl";
import { lookOfPiece, MEDAL_SLOTS } from "./looks";

const { CLOTHES, WEAPON, WING, TENT, MEDAL } = FashionPartType;

export type Worn = Pick<
  UserDataGS2C,
  "skinCloth" | "skinWeapon" | "skinWing" | "skinTent" | "skinMedal" | "job" | "jobW" | "jobT"
>;

/** The figure of every screen and the looks' pages follow the same choice. */
export function wear(record: Worn, piece: VQFashionClothesTbl, slot = 0): void {
  // A piece that belongs to no look leaves the look number at 0, the value that takeOff writes,
  // too.
  const look = lookOfPiece(piece)?.id ?? 0;
  // A piece and its look number are set together so that they can't disagree; wings and medals
  // have no such number here. Whatever is none of the first four parts is hung as a medal.
  if (piece.part_type === CLOTHES) Object.assign(record, { skinCloth: piece.id, job: look });
  else if (piece.part_type === WEAPON) Object.assign(record, { skinWeapon: piece.id, jobW: look });
  else if (piece.part_type === TENT) Object.assign(record, { skinTent: piece.id, jobT: look });
  else if (piece.part_type === WING) record.skinWing = piece.id;
  else record.skinMedal = medalsWith(record.skinMedal, piece.id, slot);
}

export function takeOff(record: Worn, part: number, slot = 0): void {
  if (part === CLOTHES) Object.assign(record, { skinCloth: 0, job: 0 });
  else if (part === WEAPON) Object.assign(record, { skinWeapon: 0, jobW: 0 });
  else if (part === TENT) Object.assign(record, { skinTent: 0, jobT: 0 });
  else if (part === WING) record.skinWing = 0;
  else if (part === MEDAL) record.skinMedal = medalsWith(record.skinMedal, 0, slot);
}

/** A medal hangs in one place only. */
function medalsWith(worn: readonly number[], id: number, slot: number): number[] {
  // The result has MEDAL_SLOTS places whatever came in, and gaps become 0. With two places,
  // hanging 9 at slot 0 over [7, 9] gives [9, 0], because the old place of 9 is emptied. An id of
  // 0 just clears its slot.
  return Array.from({ length: MEDAL_SLOTS }, (_, at) => {
    if (at === slot) return id;
    return worn[at] === id ? 0 : (worn[at] ?? 0);
  });
}
