import { eCmdType, toJson } from "../../../client/message/commands";
import { InventoryAddGS2C } from "../../../client/message/game/Inventory";
import { ItemGS2C } from "../../../client/message/game/ItemGS2C";
import {
  AdventureType,
  CHOICES,
  prizeOf,
  winningSum,
} from "../../../client/src/module/VQAdventure/rules";
import { ExpdAdventureEventTbl, type ItemPair, VQAdventureTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { book, deltaOf, drawRow } from "../../players";
import { Refused, refuse } from "../../refuse";
import { playerState } from "../../state";

const DIE_FACES = 6;
/** For whoever had no luck. */
const CONSOLATION: ItemPair[] = [[237, 3]];

/** How often each has been met today. */
const metOf = playerState("adventures", () => ({}) as Record<number, number>);

/** By encounter: which of the ways is the lucky one for him, so that he may learn it. */
const luckyWaysOf = playerState("luckyWays", () => ({}) as Record<number, number>);

/**
 * The small encounters. One that was met on the way lies in the bag until it is played, and leaves
 * something behind; one that a page of the dog's diary tells of only counts as played, and the page
 * pays for it.
 */
export function adventures(server: GameServer): void {
  server.onNewDay((player) => {
    const met = metOf(player);
    for (const id of Object.keys(met)) delete met[Number(id)];
  });

  server.onCommand(eCmdType.adventureOpera, (player, [id, answer]) => {
    const row = VQAdventureTbl.getCfg(id) ?? refuse(Refused.BadRequest);
    if (row.type === AdventureType.Choice && !(answer >= 1 && answer <= CHOICES))
      refuse(Refused.BadRequest);
    const { adventureArr, adventureUse } = player.data.bagData;
    const dice =
      row.type === AdventureType.Dice
        ? Array.from({ length: Number(row.Param1) }, () => player.chance.int(1, DIE_FACES))
        : [];
    const isLucky = judge(player, row, answer, dice);
    const isHeld = adventureArr.some((one) => one.id === id && one.num > 0);
    if (!adventureUse.includes(id)) adventureUse.push(id);
    let inv: InventoryAddGS2C | undefined;
    if (isHeld) {
      inv = deltaOf(player, isLucky ? prizeOf(row) : CONSOLATION);
      inv.adventureArr.push(ItemGS2C.of(id, -1));
      book(player, inv);
    }
    return { numbers: [id, Number(isLucky)], texts: [inv ? toJson(inv) : "", toJson(dice)] };
  });
}

/** Puts one into the bag, and gives the delta; none when all have been met often enough today. */
export function meetAdventure(player: Player, lap: number): InventoryAddGS2C | undefined {
  const met = metOf(player);
  const rows = ExpdAdventureEventTbl.getAllCfg().filter(
    ({ circle, adventureid }) =>
      circle <= lap && (met[adventureid] ?? 0) < (VQAdventureTbl.getCfg(adventureid)?.limit ?? 0),
  );
  if (rows.length === 0) return undefined;
  const { adventureid } = drawRow(player.chance, rows);
  met[adventureid] = (met[adventureid] ?? 0) + 1;
  const inv = new InventoryAddGS2C();
  inv.adventureArr.push(ItemGS2C.of(adventureid, 1));
  return book(player, inv);
}

/** Of three ways one is the lucky one, for good. A lock is picked on the screen. */
function judge(
  player: Player,
  row: VQAdventureTbl,
  answer: number,
  dice: readonly number[],
): boolean {
  if (row.type === AdventureType.Choice)
    return (luckyWaysOf(player)[row.id] ??= player.chance.int(1, CHOICES)) === answer;
  if (row.type !== AdventureType.Dice) return true;
  return dice.reduce((sum, pips) => sum + pips, 0) >= winningSum(row);
}
