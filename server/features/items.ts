import { stockOf } from "../../client/message/applyInventory";
import { enumItemType, ServerCounter } from "../../client/message/enums";
import { ItemComposeC2GS, ItemDecomposeMSG } from "../../client/message/game/BagMsg";
import type { ItemGS2C } from "../../client/message/game/ItemGS2C";
import { mergePairs } from "../../client/src/module/item/rules";
import { isLit } from "../../client/src/module/VQHQ/rules/lamps";
import {
  drawnGains,
  fixedGains,
  givesGoods,
  type ItemPair,
  recipeOf,
  VQItemTbl,
} from "../../client/src/tbl";
import type { GameServer } from "../GameServer";
import type { Player } from "../Player";
import { buy, count, times } from "../players";
import { Refused, refuse } from "../refuse";
import { chestPoints, countChests } from "./draws";
import { useLuckyBag } from "./guildGifts";
import { useAdvertTicket } from "./orders/adverts";
import { useSeal } from "./orders/topUps";
import { useSeasonDeed } from "./season";
import { useCrystals } from "./souls/plates";

/** Things that one request may open or compose: each may be a piece of its own. */
const MOST_AT_ONCE = 9999;
const BOXES: unknown[] = [enumItemType.tp_3, enumItemType.tp_11];
/** One chooses from it as from a box, but it is a bottle. */
const GEM_OIL = 432;

/** Using items, opening boxes, choosing from them, and composing fragments. */
export function items(server: GameServer): void {
  server.onRecord(ItemDecomposeMSG, (player, request) => {
    const { itemArr, valArr } = request;
    if (itemArr.length === 0 || itemArr.some(({ num }) => num < 1)) refuse(Refused.BadRequest);
    if (itemArr.reduce((sum, { num }) => sum + num, 0) > MOST_AT_ONCE) refuse(Refused.BadRequest);
    if (
      itemArr.length === 1 &&
      (useSeal(player, itemArr[0]) ||
        useAdvertTicket(player, itemArr[0]) ||
        useSeasonDeed(player, itemArr[0]) ||
        useCrystals(player, itemArr[0]) ||
        useLuckyBag(player, itemArr[0]))
    )
      return player.send(request);
    // Summed, since an item may be named twice; and before any dice are thrown.
    const costs = mergePairs(itemArr.map(({ id, num }) => [id, num]));
    for (const [id, num] of costs) {
      if (stockOf(player.data, id) < num) refuse(Refused.TooFewItems);
      if (num > mostUsesOf(Number(id))) refuse(Refused.BadRequest);
    }

    const gains = itemArr.flatMap((stack, i) => gainsOf(player, stack, valArr.at(i)));
    const points = itemArr.flatMap(({ id, num }) => chestPoints(id, num));
    player.send(buy(player, costs, [...gains, ...points]));
    player.send(request);
    for (const { id, num } of itemArr) {
      countChests(player, id, num);
      if (BOXES.includes(VQItemTbl.getCfg(id)?.type) && id !== GEM_OIL)
        count(player, ServerCounter.BoxesOpened, num);
    }
  });

  server.onRecord(ItemComposeC2GS, (player, { cfgId, num, z7z8Str }) => {
    const recipe = recipeOf(VQItemTbl.getCfg(cfgId), player.data.cLv) ?? refuse(Refused.BadRequest);
    if (recipe.isChoice && !/^\d+$/.test(z7z8Str)) refuse(Refused.BadRequest);
    const result = recipe.results[recipe.isChoice ? Number(z7z8Str) : 0];
    const made = num / recipe.needNum;
    // A whole soul lamp names itself as its result: lighting it is no composition.
    if (!result || result[0] === cfgId || made > MOST_AT_ONCE) refuse(Refused.BadRequest);
    if (isLit(player.data.vq_horcruxData, result[0])) refuse(Refused.Outdated);
    // Before the pieces are drawn.
    if (stockOf(player.data, cfgId) < num) refuse(Refused.TooFewItems);
    player.send(buy(player, [[cfgId, num]], times([result], made)));
  });
}

/** Of a box with options, all that are owned may be chosen at once. */
function mostUsesOf(id: number): number {
  const row = VQItemTbl.getCfg(id);
  const hasOptions = row?.type === enumItemType.tp_11 || row?.type === enumItemType.tp_21;
  return (hasOptions ? null : row?.usecount) ?? Infinity;
}

/** `choice` is the index of an option, for the items that have options. */
function gainsOf({ chance }: Player, { id, num }: ItemGS2C, choice = -1): ItemPair[] {
  const row = VQItemTbl.getCfg(id);
  if (!row || !givesGoods(row)) refuse(Refused.BadRequest);
  switch (row.type) {
    case enumItemType.tp_2:
    case enumItemType.tp_3: {
      const pool = drawnGains(row);
      const drawn = Array.from({ length: num }, () => chance.weighted(pool, (one) => one.weight));
      return [...times(fixedGains(row), num), ...drawn.flatMap((one) => (one ? [one.gain] : []))];
    }
    case enumItemType.tp_11:
    case enumItemType.tp_21:
      return times([fixedGains(row)[choice] ?? refuse(Refused.BadRequest)], num);
    case enumItemType.tp_7:
      // A lucky bag is shared out in the guild.
      return refuse(Refused.NoGuild);
    default:
      return refuse(Refused.BadRequest);
  }
}
