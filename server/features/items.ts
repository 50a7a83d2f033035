import { stockOf } from "../../client/message/applyInventory";
import { enumItemType, ServerCounter } from "../../client/message/enums";
import { ItemComposeC2GS, ItemDecomposeMSG } from "../../client/message/game/BagMsg";
import type { ItemGS2C } from "../../client/message/game/ItemGS2C";
import { drawnGains, fixedGains, type ItemPair, recipeOf, VQItemTbl } from "../../client/src/tbl";
import type { GameServer } from "../GameServer";
import type { Player } from "../Player";
import { buy, count, times } from "../player";
import { Refused, refuse } from "../refuse";

/** Things that one request may open or compose: each may be a piece of its own. */
const MOST_AT_ONCE = 9999;

/** Using items, opening boxes, choosing from them, and composing fragments. */
export function items(server: GameServer): void {
  server.onRecord(ItemDecomposeMSG, (player, request) => {
    const { itemArr, valArr } = request;
    if (itemArr.length === 0 || itemArr.some(({ num }) => num < 1)) refuse(Refused.BadRequest);
    if (itemArr.reduce((sum, { num }) => sum + num, 0) > MOST_AT_ONCE) refuse(Refused.BadRequest);
    // Before any dice are thrown.
    if (itemArr.some(({ id, num }) => stockOf(player.data, id) < num)) refuse(Refused.TooFewItems);

    const costs = itemArr.map(({ id, num }): ItemPair => [id, num]);
    const gains = itemArr.flatMap((stack, i) => gainsOf(player, stack, valArr.at(i)));
    player.send(buy(player, costs, gains));
    player.send(request);
    for (const { id, num } of itemArr) {
      if (VQItemTbl.getCfg(id)?.type === enumItemType.tp_3)
        count(player, ServerCounter.BoxesOpened, num);
    }
  });

  server.onRecord(ItemComposeC2GS, (player, { cfgId, num, z7z8Str }) => {
    const recipe = recipeOf(VQItemTbl.getCfg(cfgId)) ?? refuse(Refused.BadRequest);
    if (recipe.isChoice && !/^\d+$/.test(z7z8Str)) refuse(Refused.BadRequest);
    const result = recipe.results[recipe.isChoice ? Number(z7z8Str) : 0];
    const made = num / recipe.needNum;
    if (!result || made > MOST_AT_ONCE) refuse(Refused.BadRequest);
    player.send(buy(player, [[cfgId, num]], times([result], made)));
  });
}

/** `choice` is the index of an option, for the items that have options. */
function gainsOf({ chance }: Player, { id, num }: ItemGS2C, choice = -1): ItemPair[] {
  const row = VQItemTbl.getCfg(id);
  if (!row?.effect) refuse(Refused.BadRequest);
  switch (row.type) {
    case enumItemType.tp_2:
    case enumItemType.tp_3: {
      if (num > (row.usecount ?? Infinity)) refuse(Refused.BadRequest);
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
