/*
 * Runs a player's crystal mine: paid digs, keg blasts, finds, the way down to the next layer and
 * the shop. Each record handler first passes `requireOpen`, which also lays out a mine if the
 * running activity has none yet, then works on the state in `crystalMineOf` and answers with
 * `tell`. A cell goes from DEFAULT (covered) to OPEN (in sight, its content not given yet) to
 * AWARDED (nothing left to give), or straight from DEFAULT to AWARDED. Cells are kept as packed
 * numbers, so a changed `MineCell` counts only once `set` has written it back. Leaving a layer and
 * `owed` both collect leftovers through `untaken`.
 */
import { enumInvZ7Z8Str, ServerCounter } from "../../../client/message/enums";
import {
  DiggingAllC2GS,
  DiggingBuyShopC2GS,
  DiggingC2GS,
  DiggingOpenBoxC2GS,
  DiggingOpenBoxGS2C,
  DiggingOpenLevelC2GS,
  DiggingOpenLevelGS2C,
  DiggingUserData,
  GetDiggingUserDataC2GS,
} from "../../../client/message/game/DiggingMsg";
import {
  COLUMNS,
  DiggingStatu,
  findAround,
  indexOf,
  isInMine,
  KEG,
  KEY_GEM,
  LOOT,
  type MineCell,
  packCell,
  PICKAXE,
  ROWS,
} from "../../../client/src/module/digging/rules/cells";
import { TRIGGER } from "../../../client/src/module/digging/rules/layerShop";
import { mergePairs } from "../../../client/src/module/item/rules";
import {
  DiggingGemSpotTbl,
  DiggingShopTbl,
  DiggingTbl,
  type ItemPair,
  VQItemTbl,
} from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { sell } from "../../orders";
import type { Player } from "../../Player";
import { count, deltaOf, grant, pay } from "../../players";
import { Refused, refuse } from "../../refuse";
import { playerState } from "../../state";
import { type Activity, runningOf } from "../activities/Activity";
import type { ActivityKind } from "../activities/kinds";
import { broadcast } from "../chat/lines";
import { layOut, storeCell, storedCell } from "./layer";
import { buyRow, leftOnShelves, saleOfRow } from "./shops";

/** A statue has given all that it held. */
const WHOLE_NOTICE = 5300;
/** `probability` of a find's rewards. */
const CERTAIN = 10_000;
/** After so many cells the key of a layer lies under the next plain one: half of them are enough. */
const LATEST_KEY = (COLUMNS * ROWS) / 2;

export const crystalMineOf = playerState("crystalMine", () => ({
  /** The id of the activity for which the mine was dug. */
  run: 0,
  level: 1,
  digs: 0,
  keys: 0,
  /** By `storeCell`, with what nobody has seen yet. */
  cells: [] as number[],
  shopIdArr: [] as number[],
}));

/** Each run of the activity has a mine of its own. */
export const crystalMine: ActivityKind = {
  judge({ player, id, isOver }) {
    // A mine already dug for this run stays as it is, so `requireOpen` can call this on each
    // request. The level has to be back at 1 before `openLayer`, which picks the table row by it.
    if (isOver || crystalMineOf(player).run === id) return;
    Object.assign(crystalMineOf(player), { run: id, level: 1, digs: 0, keys: 0, shopIdArr: [] });
    openLayer(player);
    tell(player);
  },
  owed({ player, id }) {
    // Gives nothing for a run in which he had no mine. This is more than a query: `untaken` rolls
    // the finds and marks them as awarded, so a second call gets none of them again.
    if (crystalMineOf(player).run !== id) return [];
    return [...untaken(player), ...leftOnShelves(DiggingShopTbl.getAllCfg(), counterOf(player))];
  },
};

export function digging(server: GameServer): void {
  server.onEnter((player) => {
    if (crystalMineOf(player).run === running(player)?.id) tell(player);
  });

  server.onRecord(GetDiggingUserDataC2GS, getDiggingUserData);
  server.onRecord(DiggingC2GS, digAt);
  server.onRecord(DiggingAllC2GS, diggingAll);
  server.onRecord(DiggingOpenBoxC2GS, diggingOpenBox);
  server.onRecord(DiggingOpenLevelC2GS, diggingOpenLevel);
  server.onRecord(DiggingBuyShopC2GS, diggingBuyShop);

  sell(server, (player, { id }) => {
    // An order for something other than a row of this shop, or one made while no mine is running,
    // is left alone by returning undefined. The counter is passed as a function because a new run
    // replaces `shopIdArr`; looked up at delivery, it is the current array that receives the row.
    const row = DiggingShopTbl.getAllCfg().find(({ recharge_id }) => recharge_id === id);
    const mine = running(player);
    if (!row || !mine) return undefined;
    return saleOfRow(
      row,
      () => counterOf(player),
      () => tell(player),
      mine.data.eT,
    );
  });
}

function getDiggingUserData(player: Player): void {
  requireOpen(player);
  tell(player);
}

function digAt(player: Player, { grid_x: x, grid_y: y }: DiggingC2GS): void {
  requireOpen(player);
  const cell = cellAt(player, x, y);
  // A keg that he has struck just before has opened it.
  if (isLoose(cell)) return pickUp(player, x, y);
  if (cell.statu !== DiggingStatu.DEFAULT) return tell(player);
  player.send(pay(player, [[PICKAXE, 1]]));
  countDigs(player, 1);
  // Has to run before `dig`, while this cell and the key's are both still covered: it may swap the
  // key into the very cell that is about to open.
  bringKey(player, indexOf(x, y));
  const loot = dig(player, x, y);
  tell(player);
  if (loot.length > 0) player.send(grant(player, loot, enumInvZ7Z8Str.digging));
}

function diggingAll(player: Player): void {
  requireOpen(player);
  const all = cellsOf(player);
  const covered = all.filter(({ statu }) => statu === DiggingStatu.DEFAULT).length;
  if (covered === 0) return tell(player);
  player.send(pay(player, [[PICKAXE, covered]]));
  countDigs(player, covered);
  // Only covered cells are paid for; loose loot already in sight comes along for nothing. The list
  // read above stays valid throughout, because `sweep` sets off no kegs and so changes no cell but
  // its own. Finds merely become OPEN here and still have to be opened one by one.
  const loot = all.flatMap((cell, at) => sweep(player, cell, at));
  tell(player);
  player.send(grant(player, mergePairs(loot), enumInvZ7Z8Str.digging));
}

function diggingOpenBox(player: Player, { grid_x, grid_y }: DiggingOpenBoxC2GS): void {
  requireOpen(player);
  const cell = cellAt(player, grid_x, grid_y);
  if (cell.statu === DiggingStatu.DEFAULT) refuse(Refused.BadRequest);
  // A tap on another part of the find has taken it.
  if (cell.statu === DiggingStatu.AWARDED) return tell(player);
  const spot = DiggingGemSpotTbl.getCfg(cell.content);
  if (!spot) return pickUp(player, grid_x, grid_y);
  const { places } = findAround(grid_x, grid_y, cell);
  if (!isUncovered(player, places)) refuse("石像还没有整块挖出来");
  // One roll for each reward, matched by position: rolls of [1, 0] give the first reward and not
  // the second. The whole find is marked as awarded before the grant, so a later tap on any of its
  // cells ends at the AWARDED check above.
  const successRate = rollsOf(player, spot);
  const won = (spot.reward ?? []).filter((_, at) => successRate[at] === 1);
  take(player, places);
  // What it has held is in the stock already: `invArr` only tells it.
  const invArr = won.map((pair) => deltaOf(player, [pair]));
  player.send(DiggingOpenBoxGS2C.with({ grid_x, grid_y, successRate, invArr }));
  player.send(grant(player, won, enumInvZ7Z8Str.digging));
  // The notice names the first won reward that has a name, and goes out only if every roll
  // succeeded.
  const [prize] = won.map(([key]) => VQItemTbl.getCfg(Number(key))?.name ?? "").filter(Boolean);
  if (prize && successRate.every((roll) => roll === 1))
    broadcast(player.server, WHOLE_NOTICE, player.data.nickname, prize);
  tell(player);
}

function pickUp(player: Player, grid_x: number, grid_y: number): void {
  const cell = cellAt(player, grid_x, grid_y);
  set(player, indexOf(grid_x, grid_y), { ...cell, statu: DiggingStatu.AWARDED });
  const invArr = [grant(player, lootOf(player, cell))];
  player.send(DiggingOpenBoxGS2C.with({ grid_x, grid_y, invArr }));
  tell(player);
}

function diggingOpenLevel(player: Player): void {
  requireOpen(player);
  const mine = crystalMineOf(player);
  if (!hasKey(player)) refuse("还没找到往下走的钥匙");
  if (mine.level >= DiggingTbl.getMaxLevel()) refuse(Refused.TopLevel);
  // Must come before the level rises: `openLayer` overwrites the cells, and `lootOf` reads the row
  // of the current level, so later the old loot would be lost or looked up in the wrong layer.
  // Finds still partly covered are not collected and vanish with the layer.
  const left = untaken(player);
  mine.level++;
  openLayer(player);
  const invArr = left.length > 0 ? [grant(player, left)] : [];
  player.send(DiggingOpenLevelGS2C.with({ invArr }));
  tell(player);
}

function diggingBuyShop(player: Player, { shopId }: DiggingBuyShopC2GS): void {
  requireOpen(player);
  buyRow(player, DiggingShopTbl.getCfg(shopId), counterOf(player));
  tell(player);
}

const running = (player: Player): Activity | undefined =>
  runningOf(player).find(({ row, isOver }) => row.trigger === TRIGGER && !isOver);

function requireOpen(player: Player): void {
  // Judging here means that the first request of a new run finds a fresh mine, even if nothing
  // else has laid one out yet.
  const activity = running(player) ?? refuse(Refused.Ended);
  crystalMine.judge?.(activity);
}

function openLayer(player: Player): void {
  const mine = crystalMineOf(player);
  const row = DiggingTbl.getCfg(mine.level);
  if (!row) throw new Error(`the crystal mine has no layer ${mine.level}`);
  mine.cells = layOut(player.chance, row);
}

/** The shop's rows open by the layer reached. */
function counterOf(player: Player): { layer: number; shopIdArr: number[] } {
  // Hands out the mine's own `shopIdArr`, not a copy: `buyRow` and the sale's `deliver` record a
  // purchase by pushing to it.
  const { level: layer, shopIdArr } = crystalMineOf(player);
  return { layer, shopIdArr };
}

/** The client hears of no cell that is not dug. */
function tell(player: Player): void {
  const { level, digs, keys, cells, shopIdArr } = crystalMineOf(player);
  const record = DiggingUserData.with({
    level,
    layer: level,
    dig_count: digs,
    key_count: keys,
    grid_arr: cells.map((cell) => packCell(storedCell(cell))),
    shopIdArr: [...shopIdArr],
  });
  player.send(record);
}

const cellsOf = (player: Player): MineCell[] => crystalMineOf(player).cells.map(storedCell);

function cellAt(player: Player, x: number, y: number): MineCell {
  // The coordinates come from the client, so they are checked before they become an index; one
  // past the end of a row could otherwise land on a cell of another row.
  if (!isInMine(x, y)) refuse(Refused.BadRequest);
  return storedCell(crystalMineOf(player).cells[indexOf(x, y)]);
}

function set(player: Player, at: number, cell: MineCell): void {
  crystalMineOf(player).cells[at] = storeCell(cell);
}

function countDigs(player: Player, digs: number): void {
  crystalMineOf(player).digs += digs;
  count(player, ServerCounter.Digs, digs);
}

/** Nobody has seen yet where it lies. */
function bringKey(player: Player, at: number): void {
  const { cells } = crystalMineOf(player);
  const all = cellsOf(player);
  const hidden = all.filter(({ statu }) => statu === DiggingStatu.DEFAULT).length;
  const isPlain = all[at].content >= LOOT && all[at].content < KEG;
  // Counts the cells opened before this one. With 40 cells the swap would start once 20 are open.
  // It needs a plain cell, because moving part of a large find would tear the find apart, and a
  // keg has to stay where it is.
  if (all.length - hidden < LATEST_KEY || !isPlain) return;
  const key = all.findIndex(
    ({ statu, content }) => statu === DiggingStatu.DEFAULT && isKey(content),
  );
  // The index is -1 when no covered key is left, and then nothing moves. Otherwise the packed
  // numbers trade places, so the layer keeps the same contents overall.
  if (key >= 0) [cells[at], cells[key]] = [cells[key], cells[at]];
}

/** Opens a cell, and gives what lies loose in it. */
function dig(player: Player, x: number, y: number): ItemPair[] {
  const cell = cellAt(player, x, y);
  if (cell.content === KEG) blast(player, x, y);
  return uncover(player, cell, indexOf(x, y));
}

function uncover(player: Player, cell: MineCell, at: number): ItemPair[] {
  // A find only becomes OPEN, since its reward waits until all its cells are uncovered. A key is
  // counted at once, and it and everything else are finished as AWARDED. The loot is only
  // returned; granting it is up to the caller.
  const spot = DiggingGemSpotTbl.getCfg(cell.content);
  const isFind = spot !== undefined && spot.gem_id !== KEY_GEM;
  set(player, at, { ...cell, statu: isFind ? DiggingStatu.OPEN : DiggingStatu.AWARDED });
  if (spot?.gem_id === KEY_GEM) crystalMineOf(player).keys++;
  return lootOf(player, cell);
}

/** A keg opens the cells around it. What lies loose there stays to be picked up; another keg goes off too. */
function blast(player: Player, x: number, y: number): void {
  // Marked first because the loop covers this cell too, and a neighbouring keg's loop comes back
  // to it. Were it still DEFAULT, two kegs side by side would set each other off without end.
  set(player, indexOf(x, y), { ...cellAt(player, x, y), statu: DiggingStatu.AWARDED });
  for (let nextY = y - 1; nextY <= y + 1; nextY++)
    for (let nextX = x - 1; nextX <= x + 1; nextX++) {
      if (!isInMine(nextX, nextY)) continue;
      const cell = cellAt(player, nextX, nextY);
      if (cell.statu !== DiggingStatu.DEFAULT) continue;
      if (cell.content === KEG) blast(player, nextX, nextY);
      else if (lootOf(player, cell).length === 0) uncover(player, cell, indexOf(nextX, nextY));
      else set(player, indexOf(nextX, nextY), { ...cell, statu: DiggingStatu.OPEN });
    }
}

/** For a layer that is dug out at once: kegs are carried out, and what lies about is picked up. */
function sweep(player: Player, cell: MineCell, at: number): ItemPair[] {
  return cell.statu === DiggingStatu.DEFAULT || isLoose(cell) ? uncover(player, cell, at) : [];
}

/**
 * In sight but no part of a find: loot that a keg has laid bare and nobody has picked up.
 */
const isLoose = ({ statu, content }: MineCell): boolean =>
  statu === DiggingStatu.OPEN && !DiggingGemSpotTbl.getCfg(content);

function lootOf(player: Player, { content }: MineCell): ItemPair[] {
  // Plain contents are numbered from LOOT up, so LOOT + 2 is the third entry of `other_site`.
  // Contents without an entry there give an empty list, by which `blast` tells what it can uncover
  // at once.
  const loot = DiggingTbl.getCfg(crystalMineOf(player).level)?.other_site[content - LOOT];
  return loot ? [[loot[0], loot[1]]] : [];
}

const isUncovered = (player: Player, places: readonly number[]): boolean =>
  places.every((at) => storedCell(crystalMineOf(player).cells[at]).statu !== DiggingStatu.DEFAULT);

function take(player: Player, places: readonly number[]): void {
  for (const at of places)
    set(player, at, {
      ...storedCell(crystalMineOf(player).cells[at]),
      statu: DiggingStatu.AWARDED,
    });
}

const rollsOf = ({ chance }: Player, { probability }: DiggingGemSpotTbl): number[] =>
  (probability ?? []).map((part) => Number(chance.random() * CERTAIN < part));

const isKey = (content: number): boolean => DiggingGemSpotTbl.getCfg(content)?.gem_id === KEY_GEM;

/**
 * Looks at this layer's cells rather than at `keys`, which goes on counting across layers and
 * would let an earlier key open the next way down.
 */
const hasKey = (player: Player): boolean =>
  cellsOf(player).some(({ statu, content }) => statu !== DiggingStatu.DEFAULT && isKey(content));

/** Takes all that was dug out on this layer and left lying. */
function untaken(player: Player): ItemPair[] {
  const gains = cellsOf(player).flatMap((_, at) => {
    const [x, y] = [at % COLUMNS, Math.floor(at / COLUMNS)];
    const cell = cellAt(player, x, y); // read anew: its find may have been taken with an earlier cell
    if (cell.statu !== DiggingStatu.OPEN) return [];
    const spot = DiggingGemSpotTbl.getCfg(cell.content);
    const places = spot ? findAround(x, y, cell).places : [at];
    // A find with a cell still covered yields nothing. A whole one is rolled once and all its
    // places are taken: for a find of 2 by 2 the first cell collects it, and the other three then
    // read as AWARDED and are skipped.
    if (!isUncovered(player, places)) return [];
    const rolls = spot ? rollsOf(player, spot) : [];
    take(player, places);
    return spot
      ? (spot.reward ?? []).filter((__, roll) => rolls[roll] === 1)
      : lootOf(player, cell);
  });
  return mergePairs(gains);
}
