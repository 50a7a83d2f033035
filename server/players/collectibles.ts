/** The player's collectibles: their making, the deck, and what it gives him. */
import { GrowthLine } from "../../client/message/enums";
import {
  CollectionAffix,
  CollectionItem,
  CollectionPosMsg,
  CollectionPresetGroup,
} from "../../client/message/game/CollectionMsg";
import {
  atlasProps,
  boardOf,
  deckProps,
  FIRST_CELLS,
  nextSlot,
  priceOf,
  talentProps,
  unlockCell,
  type VQBagData,
} from "../../client/src/module/VQCollection/rules";
import { sumProps } from "../../client/src/module/VQProp/attributes";
import { setLineProps } from "../../client/src/module/VQProp/growthLines";
import {
  VQCollectibleInfoTbl,
  VQCollectiblePropTbl,
  VQCollectibleSlotTbl,
} from "../../client/src/tbl";
import type { Chance } from "../../engine/core";
import { newLuck } from "../luck";
import type { Player } from "../Player";
import { playerState } from "../state";
import { refreshPower } from "./power";

const WHOLE = 10_000;
/** A trait has seven steps, and a piece nine levels. The higher its level, the further its traits go. */
const TRAIT_STEPS = 7;
const LEVELS = 9;
const TRAIT_RANGE = 4;
const PRESET_NAMES = ["展架一", "展架二", "展架三"];
const SEED = 2100;

/** Finds and identifications have a chance of their own, so that they shift nobody else's. */
const chanceOf = playerState("collectibles", ({ server, id }) => ({
  chance: newLuck(server, id + SEED),
}));

export const collectiblesChance = (player: Player): Chance => chanceOf(player).chance;

/** A piece as it comes out of the ground. One of quality is worth nothing until it is identified. */
export function newCollectible(player: Player, id: string, cfgId: number): CollectionItem {
  const piece = CollectionItem.with({ id, cfgId });
  if (VQCollectibleInfoTbl.getCfg(cfgId)?.needEvaluate) piece.price = priceOf(piece);
  else identifyPiece(player, piece);
  return piece;
}

/** Draws how well it is made and which traits it has. */
export function identifyPiece(player: Player, piece: CollectionItem): void {
  const chance = collectiblesChance(player);
  const row = VQCollectibleInfoTbl.getCfg(piece.cfgId);
  const make = VQCollectiblePropTbl.getCfgByInfoId(piece.cfgId);
  piece.isIdentify = true;
  piece.rate = make ? chance.int(make.min, make.max) : WHOLE;
  const [count, pool] = row?.affix ?? [0, []];
  const traits = chance.shuffle([...pool]).slice(0, count);
  if (row?.specialAffix && chance.random() * WHOLE < row.specialRate)
    traits.splice(0, 1, chance.pick(row.specialAffix));
  const top = Math.min(TRAIT_STEPS, Math.ceil(((row?.lv ?? 1) * TRAIT_STEPS) / LEVELS) + 1);
  piece.affixArr = traits.map((affixId) =>
    CollectionAffix.with({ affixId, affixVal: chance.int(Math.max(1, top - TRAIT_RANGE), top) }),
  );
  piece.price = priceOf(piece);
}

/** What every player starts with: six cells and three empty decks. */
export function furnishDeck({ data }: Player): void {
  const { collectionDeckData: deck, collectionUserData: user } = data;
  if (user.presetArr.length > 0) return;
  for (const row of VQCollectibleSlotTbl.getAllCfg().slice(0, FIRST_CELLS)) unlockCell(deck, row);
  user.presetArr = PRESET_NAMES.map((name, at) =>
    CollectionPresetGroup.with({ presetId: at + 1, name }),
  );
}

/** After a cell has been unlocked, or a new stage: the next cell takes its time. */
export function startNextCell({ data, server }: Player): void {
  const deck = data.collectionDeckData;
  deck.openTime = server.now + (nextSlot(deck)?.time ?? 0);
}

export function presetBoard({ data }: Player, group: CollectionPresetGroup): VQBagData {
  return boardOf(data.collectionDeckData, group.presetArr, (id) => data.bagData.getCollection(id));
}

/** After any change of the deck, the atlas or the talents. The caller sends the deck. */
export function settleCollectibles(player: Player): void {
  const { data } = player;
  const { collectionDeckData: deck, collectionUserData: user } = data;
  const group = user.presetArr.find(({ presetId }) => presetId === user.curPresetId);
  const board = group && presetBoard(player, group);
  deck.collectionArr = (board?.items ?? []).flatMap(({ instanceId, x, y }) => {
    const piece = data.bagData.getCollection(instanceId);
    return piece ? CollectionPosMsg.with({ pos_x: x, pos_y: y, collection: piece.copyOne() }) : [];
  });
  setLineProps(
    GrowthLine.Collection,
    data,
    sumProps([deckProps(deck), atlasProps(user.libraryData)]),
  );
  setLineProps(GrowthLine.CollectionTalent, data, talentProps(deck, user.talentArr));
  refreshPower(player);
}
