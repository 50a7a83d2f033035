/*
 * Turns reward pairs of key and count into an inventory delta, with its pets, equipment and
 * collectibles already made. deltaOf hands each positive count to add, which looks for the key
 * table by table and either adds an amount or builds single pieces. Making pieces uses up unique
 * ids, and for equipment the player's chance too, so a delta leaves its mark on both even if
 * nobody books it.
 */
import { enumItemType } from "../../client/message/enums";
import type { CollectionItem } from "../../client/message/game/CollectionMsg";
import { DeputyGS2C } from "../../client/message/game/DeputyGS2C";
import { EquipGS2C } from "../../client/message/game/EquipGS2C";
import { InventoryAddGS2C } from "../../client/message/game/Inventory";
import { LingBaoItem } from "../../client/message/game/LingBaoMsg";
import { type AffixRow, TIERS } from "../../client/src/module/VQEquip/rules/PieceRules";
import {
  type ItemKey,
  type ItemPair,
  VQCollectibleInfoTbl,
  VQCurrencyTbl,
  VQEquipAffixTbl,
  VQEquipmentTbl,
  VQFairyBadgeTbl,
  VQItemTbl,
  VQLingBaoTbl,
  VQPetEquimentAffixTbl,
  VQPetEquipmentTbl,
  VQPetTbl,
  VQQualityTbl,
} from "../../client/src/tbl";
import { clamp } from "../../engine/core";
import type { Player } from "../Player";
import { playerState } from "../state";
import { newCollectible } from "./collectibles";

/** Pets, equipment and collectibles share one range of unique ids, well above the hero's. */
const FIRST_UNIQUE_ID = 1001;
const EXTRA_AFFIX_CHANCE = 0.2;
/** Pet equipment of the types 3 to 6 fits the positions 1 to 4. */
const PET_TYPE_OFFSET = 2;

export type Rewards = readonly Readonly<ItemPair>[] | null | undefined;

const uniqueIds = playerState("uniqueIds", () => ({ next: FIRST_UNIQUE_ID }));

/** Turns rewards into the things that this player would get. Nothing is booked. */
export function deltaOf(player: Player, rewards: Rewards): InventoryAddGS2C {
  const inv = new InventoryAddGS2C();
  // A count of 0 has to stop here: addLingbao would still hand out the first piece, since it takes
  // that one for granted.
  for (const [key, count] of rewards ?? []) if (count > 0) add(player, inv, key, count);
  return inv;
}

export function newPet(player: Player, cfgId: number, lv = 1): DeputyGS2C {
  return DeputyGS2C.with({ id: uniqueIds(player).next++, cfgId, lv });
}

/** A piece of the role's or a pet's equipment, with its strength and affixes drawn. */
export function newEquip(player: Player, cfgId: number): EquipGS2C {
  const { chance } = player;
  const ofRole = VQEquipmentTbl.getCfg(cfgId);
  const row = ofRole ?? VQPetEquipmentTbl.getCfg(cfgId);
  if (!row) throw new Error(`${cfgId} is no equipment`);
  const affixes: readonly (AffixRow & {
    id: number;
    group: number;
    privilege?: number | null;
  })[] = (ofRole ? VQEquipAffixTbl : VQPetEquimentAffixTbl).getAllCfg();
  const grade = VQQualityTbl.getRealQuality(row.quality);

  const piece = EquipGS2C.with({
    id: uniqueIds(player).next++,
    cfgId,
    pos: ofRole ? row.type : row.type - PET_TYPE_OFFSET,
    pv: chance.int(row.min, row.max),
  });
  // Pet equipment has just the first two groups, as ofRole is undefined there. The list is built
  // before the loop runs, so the roll for the extra group comes ahead of all affix draws.
  for (const groups of [
    row.affixgroup1,
    row.affixgroup2,
    ofRole?.affixgroup3,
    ofRole?.affixgroup4,
    ofRole?.affixgroup5,
    ofRole?.affixgroupExtra && chance.random() < EXTRA_AFFIX_CHANCE ? ofRole.affixgroupExtra : null,
  ]) {
    // A privilege asks for a piece of its own quality.
    const fitting = affixes.filter(
      ({ group, privilege, quality }) => groups?.includes(group) && !(privilege && quality > grade),
    );
    // A missing group or a failed extra roll ends here, so the piece simply has fewer affixes and
    // its three affix arrays stay in step.
    if (fitting.length === 0) continue;
    const affix = chance.pick(fitting);
    // One step around the grade at most: grade 1 with a roll of -1 gives 0, which is lifted to 1.
    const tier = clamp(grade + chance.int(-1, 1), 1, TIERS);
    piece.affixArr2.push(affix.id);
    piece.affixMutilArr2.push(100);
    // Tiers of affixes without equipProp are stored above TIERS, so tier 2 becomes TIERS + 2 and
    // the two ranges never overlap.
    piece.affixArr3.push(affix.equipProp ? tier : TIERS + tier);
  }
  return piece;
}

function add(player: Player, inv: InventoryAddGS2C, key: ItemKey, count: number): void {
  const id = Number(key);
  const item = VQItemTbl.getCfg(id);
  // A named key such as POWER becomes NaN as a number, and only such keys are looked up as
  // currencies.
  const currency = Number.isNaN(id) ? VQCurrencyTbl.getCfgByKey(key) : undefined;
  const many = <T>(make: (player: Player, id: number) => T) =>
    Array.from({ length: count }, () => make(player, id));

  // The order matters: the special item types must come before the plain item branch, which would
  // otherwise swallow them.
  if (currency) inv.addCurrency(currency.define, count);
  else if (item?.type === enumItemType.tp_16) inv.addArtifact(id, count);
  else if (item?.type === enumItemType.tp_18)
    inv.addAntique(id, count, true, !player.data.vq_antique.antiques[id]);
  else if (item?.type === enumItemType.tp_19) addLingbao(player, inv, id, count);
  else if (item) inv.addItem(id, count);
  else if (VQEquipmentTbl.getCfg(id)) inv.equipArr.push(...many(newEquip));
  else if (VQPetEquipmentTbl.getCfg(id)) inv.depEquArr.push(...many(newEquip));
  else if (VQPetTbl.getCfg(id)) inv.deputyArr.push(...many(newPet));
  else if (VQCollectibleInfoTbl.getCfg(id)) inv.collectionArr.push(...many(collectible));
  else if (VQFairyBadgeTbl.getCfg(id)) inv.addBadge(id, count);
  else throw new Error(`the reward ${key} is in no table`);
}

/** A player holds one of each; any more come as fragments. */
function addLingbao(player: Player, inv: InventoryAddGS2C, cfgId: number, count: number): void {
  const row = VQLingBaoTbl.getCfg(cfgId);
  if (!row) throw new Error(`the lingbao ${cfgId} has no row`);
  // The delta counts as owned too, so a second entry for the same cfgId in one reward list turns
  // wholly into fragments.
  const isOwned = [...player.data.bagData.lingbaoArr, ...inv.lingbaoArr].some(
    (one) => one.cfgId === cfgId,
  );
  if (!isOwned) inv.lingbaoArr.push(LingBaoItem.with({ cfgId, starLvId: row.starLv }));
  // With a count of 3 and a fragNum of 10, a new owner gets the piece and 20 fragments, an old one
  // 30 fragments.
  const spare = isOwned ? count : count - 1;
  if (spare > 0) inv.addItem(row.fragId, spare * row.fragNum);
}

const collectible = (player: Player, cfgId: number): CollectionItem =>
  newCollectible(player, `${player.id}_${uniqueIds(player).next++}`, cfgId);
