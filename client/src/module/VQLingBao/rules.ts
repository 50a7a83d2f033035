/** What both sides judge by: slots and their levels, what a step costs, what lingbao give. */
import type { LingBaoBattleData, LingBaoSlotData } from "../../../message/game/LingBaoMsg";
import {
  type AttrPair,
  type ItemKey,
  type ItemPair,
  VQLingBaoLibraryTbl,
  VQLingBaoLvTbl,
  VQLingBaoPosTbl,
  VQLingBaoSettingTbl,
  VQLingBaoStarLvTbl,
  VQLingBaoTbl,
  VQPlayerLevelTbl,
} from "../../tbl";
import { raiseLowest } from "../VQEquip/rules/raiseLowest";
import { type AttrList, propBAdd2A, sumProps } from "../VQProp/attributes";

/** `VQLingbao.type` and `VQLingbaoPos.type`. */
export enum SlotType {
  Active = 1,
  Passive = 2,
}

export const SLOT_TYPES = [SlotType.Active, SlotType.Passive] as const;
/** What the atlas is paid with. */
export const INSIGHT = 2545;
export const PRESET_NAMES = ["方案一", "方案二", "方案三"];
export const LONGEST_PRESET_NAME = 6;

/** The function `PassiveLingBaoPos` opens the others. */
const FIRST_PASSIVE_SLOTS = 3;

export function isPosOpen(pos: number, hasAllPassive: boolean): boolean {
  const type = VQLingBaoPosTbl.getCfg(pos)?.type;
  if (type !== SlotType.Passive || hasAllPassive) return type !== undefined;
  const passive = VQLingBaoPosTbl.getCfgByType(SlotType.Passive);
  return passive.slice(0, FIRST_PASSIVE_SLOTS).some(({ id }) => id === pos);
}

export const levelOf = (slots: readonly LingBaoSlotData[], pos: number): number =>
  slots.find((slot) => slot.pos === pos)?.lv ?? 0;

/** How high the player's title lets a slot rise. */
export const levelCap = (cLv: number): number => VQPlayerLevelTbl.getCfg(cLv)?.lingbaolv_limit ?? 0;

/** What leaving this level costs; none at the top. */
export const levelCost = (level: number): readonly ItemPair[] | undefined =>
  VQLingBaoLvTbl.getCfgByLv(level)?.cost ?? undefined;

/** What the next star costs, the lingbao's own fragments last; none at the top. */
export function starCost(cfgId: number, starLvId: number): ItemPair[] | undefined {
  const row = VQLingBaoTbl.getCfg(cfgId);
  const star = VQLingBaoStarLvTbl.getCfg(starLvId);
  if (!row || !star || !VQLingBaoStarLvTbl.getCfg(starLvId + 1)) return undefined;
  return [...(star.cost ?? []), [String(row.fragId), star.sp_cost?.at(0)?.[1] ?? 0]];
}

/** A lingbao brings some with itself and with each star. */
export const insightOf = (starLvId: number): ItemPair => [
  INSIGHT,
  VQLingBaoStarLvTbl.getCfg(starLvId)?.libraryExp ?? 0,
];

export function composeCost(cfgId: number): ItemPair[] {
  const row = VQLingBaoTbl.getCfg(cfgId);
  return row ? [[String(row.fragId), row.synthesizeNum]] : [];
}

/** The slots whose level counts: those with a lingbao in them. */
export function filledSlots(battle: LingBaoBattleData, shipGrade: number): LingBaoSlotData[] {
  const places = filled(battle, shipGrade).map(({ slot }) => slot.id);
  return battle.slotArr.filter(({ pos }) => places.includes(pos));
}

/** Every step that the stock pays for, the lowest slot first: each slot's new level, and the price of all. */
export function planLevels(
  slots: readonly LingBaoSlotData[],
  cLv: number,
  stockOf: (key: ItemKey) => number,
): { levels: Map<number, number>; costs: ItemPair[] } {
  const cap = levelCap(cLv);
  const planned = slots.map(({ pos, lv }) => ({ pos, lv }));
  const costOf = ({ lv }: { lv: number }) => (lv < cap ? levelCost(lv) : undefined);
  const { costs } = raiseLowest(planned, "lv", costOf, stockOf);
  return { levels: new Map(planned.map(({ pos, lv }) => [pos, lv])), costs };
}

/** A slot's level only strengthens what the star gives, and a type gives its own attributes only. */
export function propsOf(starLvId: number, lv: number, cfgId: number): AttrPair[] {
  const settings = VQLingBaoSettingTbl.getCfg(1);
  const row = VQLingBaoTbl.getCfg(cfgId);
  const star = VQLingBaoStarLvTbl.getCfg(starLvId);
  if (!row || !star) return [];
  const allowed = (row.type === SlotType.Active ? settings?.prop1 : settings?.prop2) ?? [];
  const props = star.starProp
    .filter(([key]) => allowed.includes(key))
    .map(([key, value]): AttrPair => [key, value]);
  for (const [key, value] of VQLingBaoLvTbl.getCfgByLv(lv)?.Prop ?? []) {
    const held = props.find((pair) => pair[0] === key);
    if (held) held[1] += value;
  }
  return props;
}

/** The slots that the grade has unlocked, with what lies in them. */
function filled({ lingbaoArr }: LingBaoBattleData, shipGrade: number) {
  return VQLingBaoPosTbl.getAllCfg().flatMap((slot) => {
    const lingbao = lingbaoArr.find(({ pos }) => pos === slot.id)?.lingbao;
    return lingbao?.cfgId && slot.unlockLv <= shipGrade ? { slot, lingbao } : [];
  });
}

/** Of all that are placed. */
export function placedProps(battle: LingBaoBattleData, shipGrade: number): AttrPair[] {
  const sum: AttrPair[] = [];
  for (const { slot, lingbao } of filled(battle, shipGrade)) {
    const level = levelOf(battle.slotArr, slot.id);
    propBAdd2A(sum, propsOf(lingbao.starLvId, level, lingbao.cfgId));
  }
  return sum;
}

/** What the filled slots give by themselves. */
export const slotProps = (battle: LingBaoBattleData, shipGrade: number): AttrPair[] =>
  sumProps(filled(battle, shipGrade).map(({ slot }) => slot.prop));

/** The atlas' rows are sums already. */
export const atlasProps = ({ tujianLv }: Pick<LingBaoBattleData, "tujianLv">): AttrList =>
  VQLingBaoLibraryTbl.getCfg(tujianLv)?.libraryProp ?? [];
