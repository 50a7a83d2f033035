/*
 * Runs the treasure maps: digging up grids, making wishes on a map, and the weekly choice of goods
 * in the digging shop. Each player has one state with dig counts and wishes by map and the shop's
 * shelf. A dig or a wish first checks that the map is open to the player, then works out the
 * outcome, pays and rewards through buy, and stores the new count last, so that a refusal on the
 * way leaves the counts as they were. The shelf is emptied when a week begins and drawn again when
 * somebody first asks for it.
 */
import { eCmdType } from "../../client/message/commands";
import { FunctionOpenType, ServerCounter, WaBaoDropType } from "../../client/message/enums";
import { toJson } from "../../client/message/json";
import {
  dropOfGrid,
  dug,
  GridState,
  isDugOut,
  isFixedDrop,
  isMapOpen,
  stateOfGrid,
  totalOf,
} from "../../client/src/module/VQWaBao/rules";
import {
  type ItemPair,
  VQExploreEventWaBaoTbl,
  VQShopWaBaoTbl,
  VQWaBaoXuYuanRewardTbl,
} from "../../client/src/tbl";
import type { GameServer } from "../GameServer";
import type { Player } from "../Player";
import { buy, count, drawRow, requireFunction } from "../players";
import { Refused, refuse } from "../refuse";
import { playerState } from "../state";
import { drawDrops } from "./explore/steps";

const digOf = playerState("treasureDig", () => ({
  /** By map, a count for each big grid. */
  digs: {} as Record<number, number[]>,
  wishes: {} as Record<number, number>,
  /** This week's rows of the digging shop, one for each place; none until they are asked for. */
  shelf: [] as number[],
}));

export function treasureDig(server: GameServer): void {
  server.onNewDay((player, isNewWeek) => {
    // Only emptied here; shelfOf draws the new goods on demand. Digs and wishes carry over into
    // the new week.
    if (isNewWeek) digOf(player).shelf = [];
  });

  server.onCommand(eCmdType.wabaoData, (player) => {
    const { digs, wishes } = digOf(player);
    return { texts: [toJson(digs), toJson(wishes), toJson(shelfOf(player))] };
  });

  server.onCommand(eCmdType.wabaoWa, (player, [mapId, gridId]) => {
    const row = requireMap(player, mapId);
    const { digs } = digOf(player);
    // A map without an entry has not been dug yet.
    const before = digs[mapId] ?? [];
    const state = stateOfGrid(row, before, gridId);
    // Two refusals for two cases: a shut grid has a condition still unmet, and any other state
    // that is not open counts as dug to its limit.
    if (state === GridState.Shut) refuse(Refused.ConditionUnmet);
    if (state !== GridState.Open) refuse(Refused.TopLevel);
    const after = dug(row, before, gridId);
    // The finds are worked out from the counts after this dig, so the dig that reaches a mark
    // brings that mark's drop itself.
    const inv = buy(player, [[row.item1, row.oneCount]], finds(player, row, after, gridId));
    digs[mapId] = after;
    count(player, ServerCounter.Digs);
    return { numbers: [mapId, gridId], texts: [toJson(after), toJson(inv)] };
  });

  server.onCommand(eCmdType.wabaoXuyuan, (player, [mapId]) => {
    requireMap(player, mapId);
    const { wishes } = digOf(player);
    // Wishes are made in order: after 2 on this map only the row with times 3 fits. When no row
    // follows, the map's wishes are used up.
    const next = (wishes[mapId] ?? 0) + 1;
    const wish = VQWaBaoXuYuanRewardTbl.getAllCfg().find(
      (one) => one.wabao_id === mapId && one.times === next,
    );
    if (!wish) refuse("这张图的愿都许完了");
    const inv = buy(player, wish.shopConsume, wish.xuyuanReward);
    wishes[mapId] = next;
    return { numbers: [mapId, next], texts: [toJson(inv)] };
  });
}

/** Whether the digging shop has these goods this week. */
export const isOnDigShelf = (player: Player, id: number): boolean => shelfOf(player).includes(id);

function requireMap(player: Player, mapId: number): VQExploreEventWaBaoTbl {
  requireFunction(player, FunctionOpenType.WaBao, player.server.now);
  const row = VQExploreEventWaBaoTbl.getCfg(mapId) ?? refuse(Refused.BadRequest);
  if (!isMapOpen(player.data, row)) refuse(Refused.NotOpen);
  return row;
}

/** What the dig brings that has left these counts. The drop of a count comes on top. */
function finds(
  { chance }: Player,
  row: VQExploreEventWaBaoTbl,
  counts: readonly number[],
  gridId: number,
): ItemPair[] {
  const kind = dropOfGrid(row, counts, gridId);
  // The first match wins: a special point gives reward5 even where its kind is a treasure box or a
  // completed grid.
  const drops = row.special2Point.includes(gridId)
    ? row.reward5
    : kind === WaBaoDropType.TreasureBox
      ? row.reward4
      : kind === WaBaoDropType.Completed
        ? row.reward2
        : row.reward1;
  return [
    ...drawDrops(chance, drops),
    ...(isFixedDrop(row, counts) ? [row.reward3[row.times.indexOf(totalOf(counts))]] : []),
    ...(isDugOut(row, counts) ? row.reward6 : []),
  ];
}

function shelfOf(player: Player): number[] {
  const dig = digOf(player);
  const rows = VQShopWaBaoTbl.getAllCfg();
  // Each distinct pos gets one drawn row: rows at places 1, 1 and 2 make a shelf of two. Once
  // filled, the shelf is returned unchanged until the new week, so the goods shown and the goods
  // that isOnDigShelf accepts agree.
  if (dig.shelf.length === 0)
    dig.shelf = [...new Set(rows.map(({ pos }) => pos))].map((place) => {
      const row = drawRow(
        player.chance,
        rows.filter(({ pos }) => pos === place),
      );
      return row.id;
    });
  return dig.shelf;
}
