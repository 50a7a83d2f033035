/** Suits of magic weapons, and the skills that worn weapons bring into a fight. */
import { clamp } from "../../../../../engine/core";
import { AntiqueType } from "../../../../message/enums";
import { AntiqueUserData, VQ_EquipPos } from "../../../../message/vq/VQAntiqueMsg";
import { VQAntiqueSuitSkillTbl, VQAntiqueSuitTbl, VQAntiqueTbl } from "../../../tbl";
import { gradeOf, SLOT_KINDS, slotsOf, type WeaponSlots, entriesOf, wornWeapons } from "./slots";

/** A suit has a column of effects for each of these. */
const [LOWEST, HIGHEST] = [4, 8];

export interface SuitMember {
  antiqueId: number;
  /** Worn. */
  state: boolean;
  quality: number;
  star: number;
}

export interface SuitEffect {
  /** So many worn pieces wake it. */
  triggerNum: number;
  skillId: number;
  skillLv: number;
  /** Active. */
  state: boolean;
  isShowStarInfo: boolean;
  /** The star of all worn pieces at which it improves; 0 at the best that they can reach. */
  nextStar: number;
}

export interface SuitData {
  suitId: number;
  wearCount: number;
  /** Of the worn pieces, or of the piece that was asked about. */
  minQuality: number;
  activeEffNum: number;
  suitAntiqueIdAndStateDatas: SuitMember[];
  effects: SuitEffect[];
}

/** The suit of a weapon, with what the player wears of it. */
export function suitOfWeapon(
  weapons: AntiqueUserData,
  weapon: number,
  showsStars = false,
): SuitData | undefined {
  const suitId = VQAntiqueTbl.getCfg(weapon)?.suit ?? 0;
  const suit = VQAntiqueSuitTbl.getCfg(suitId);
  if (!suit) return undefined;
  const wornIds = new Set(wornWeapons(weapons).map(({ id }) => id));
  const members = VQAntiqueTbl.getAllCfg()
    .filter((row) => row.suit === suitId)
    .map(({ id }) => ({
      antiqueId: id,
      state: wornIds.has(id),
      quality: gradeOf(id),
      star: weapons.antiquesStar[id] ?? 0,
    }));
  const worn = members.filter(({ state }) => state);
  const withIt = members.filter(({ antiqueId, state }) => state || antiqueId === weapon);
  const now = measure(suit, worn.length > 0 ? worn : withIt, worn.length, showsStars);
  const then = measure(suit, withIt, worn.length, showsStars);
  return {
    suitId,
    wearCount: worn.length,
    minQuality: now.minQuality,
    activeEffNum: now.effects.filter(({ state }) => state).length,
    suitAntiqueIdAndStateDatas: members,
    // What is yet to wake is told as it will be with this weapon.
    effects: now.effects.map((effect, at) => (effect.state ? effect : then.effects[at])),
  };
}

/** The effects of a suit by the weakest of these pieces. */
function measure(
  suit: VQAntiqueSuitTbl,
  pieces: readonly SuitMember[],
  wearCount: number,
  showsStars: boolean,
): Pick<SuitData, "minQuality" | "effects"> {
  const minQuality = Math.min(...pieces.map(({ quality }) => quality));
  const star = Math.min(...pieces.map((piece) => piece.star));
  const mostStars = Math.min(
    ...pieces.map(({ antiqueId }) => VQAntiqueTbl.getCfg(antiqueId)?.max_star ?? 0),
  );
  const effects = effectsAt(suit, minQuality).map(([triggerNum, skillId]) => {
    const steps = VQAntiqueSuitSkillTbl.getCfg(skillId)?.star ?? [];
    // Each step of stars counts as a quality more.
    const column = minQuality + steps.filter((step) => step <= star).length;
    const row = effectsAt(suit, column).find((one) => one[1] === skillId);
    const next = column < HIGHEST ? (steps.find((step) => step > star) ?? 0) : 0;
    const nextStar = next <= mostStars ? next : 0;
    return {
      triggerNum,
      skillId,
      skillLv: row?.[2] ?? 1,
      state: wearCount >= triggerNum,
      isShowStarInfo: showsStars && nextStar > 0,
      nextStar,
    };
  });
  return { minQuality, effects };
}

function effectsAt(suit: VQAntiqueSuitTbl, column: number): readonly (readonly number[])[] {
  return Reflect.get(suit, `suitEffect${clamp(column, LOWEST, HIGHEST)}`) ?? [];
}

/** One record a suit. Of two, that with fewer members stays; of equals, the first. */
export function suitsOfSlots(
  weapons: AntiqueUserData,
  slots: WeaponSlots,
  showsStars = false,
): SuitData[] {
  const suits: SuitData[] = [];
  for (const [, { antiqueId }] of entriesOf(slots)) {
    const suit = antiqueId ? suitOfWeapon(weapons, antiqueId, showsStars) : undefined;
    if (!suit) continue;
    const at = suits.findIndex(({ suitId }) => suitId === suit.suitId);
    const size = (one: SuitData) => one.suitAntiqueIdAndStateDatas.length;
    if (at < 0) suits.push(suit);
    else if (size(suits[at]) > size(suit)) suits[at] = suit;
  }
  return suits;
}

export function wornSuits(weapons: AntiqueUserData, showsStars = false): SuitData[] {
  return SLOT_KINDS.flatMap((type) => suitsOfSlots(weapons, slotsOf(weapons, type), showsStars));
}

/** How many effects of that kind's suits are awake with this weapon in that slot. */
export function suitEffectsWith(
  weapons: AntiqueUserData,
  antiqueId: number,
  type: AntiqueType,
  index: number,
): number {
  const slots = { ...slotsOf(weapons, type), [index]: VQ_EquipPos.with({ antiqueId }) };
  const changed = type === AntiqueType.Main ? { equipPos1: slots } : { equipPos2: slots };
  const worn = Object.assign(new AntiqueUserData(), weapons, changed);
  return suitsOfSlots(worn, slots).reduce((sum, { activeEffNum }) => sum + activeEffNum, 0);
}
