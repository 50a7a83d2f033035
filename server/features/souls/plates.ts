/*
 * Lets a player gather soul stones and lay them on one plate per colour. Stones enter the bag,
 * stoneDic, as a one-time gift or in exchange for crystals, both by way of giveStones. The first
 * command moves them between stoneDic and the plates in hsfDic, or raises a full plate, then
 * refreshes the player's power and answers with the plate. A change builds a new plate and stores
 * it only after the checks have passed, so a refusal leaves stones and plate as they were.
 */
import { eCmdType, toJson } from "../../../client/message/commands";
import {
  enumItemType,
  type HorcruxColor,
  ServerCounter,
  SoulPlateAction,
} from "../../../client/message/enums";
import type { ItemGS2C } from "../../../client/message/game/ItemGS2C";
import {
  HorcruxPlateData,
  VQ_oneHSData,
  VQ_oneHSDataArr,
} from "../../../client/message/vq/VQHorcruxMsg";
import { stoneRoom } from "../../../client/src/module/VQHQ/rules/lamps";
import { COLOURS } from "../../../client/src/module/VQHQ/rules/props";
import { colourOfCrystal } from "../../../client/src/module/VQHQ/rules/summon";
import { VQHPData } from "../../../client/src/module/VQHQ/rules/VQHPData";
import {
  VQHQ2SetTbl,
  VQHQ2StoneLevelTbl,
  VQHQ2StoneTbl,
  VQHQ2Tbl,
  VQItemTbl,
} from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { count, pay, refreshPower } from "../../players";
import { Refused, refuse } from "../../refuse";
import { distinctIn, listIn, wholeNumber } from "../../requests";
import { playerState } from "../../state";

/**
 * The last id given to a stone of this player. It starts at 0, so the first stone is number 1; all
 * colours share the count because stoneDic is keyed by id alone.
 */
const lastStoneOf = playerState("soulStones", () => ({ id: 0 }));

/** Soul stones, and the plates on which they lie. */
export function plates(server: GameServer, require: (player: Player) => void): void {
  server.onCommand(eCmdType.horcrux2, (player, [action, colour, level], [list]) => {
    require(player);
    if (!COLOURS.includes(colour)) refuse(Refused.BadRequest);
    if (action === SoulPlateAction.Set) setStones(player, colour, listIn(list));
    else if (action === SoulPlateAction.TakeOff) takeOff(player, colour, distinctIn(list));
    else if (action === SoulPlateAction.Raise) raise(player, colour, level);
    else refuse(Refused.BadRequest);
    refreshPower(player);
    const plate = plateOf(player, colour);
    return { numbers: [action, colour, plate.lv], texts: [toJson(plate)] };
  });

  server.onCommand(eCmdType.horcrux6, (player, [action, lamp]) => {
    require(player);
    const record = player.data.vq_horcruxData;
    const colour = VQHQ2Tbl.getCfg(lamp)?.type;
    if (action !== 2 || !colour || !Object.hasOwn(record.horcruxDic, lamp))
      refuse(Refused.BadRequest);
    if (record.isGetReward3To1) refuse(Refused.AlreadyClaimed);
    // One flag serves the whole record, so the gift taken for one lamp is gone for the others too.
    record.isGetReward3To1 = true;
    const shapes = VQHQ2StoneTbl.getCfgArrByColor(colour);
    // Amounts and shapes are matched by position: [2, 0, 1] gives two stones of the first shape,
    // none of the second and one of the third.
    const amounts = VQHQ2SetTbl.getCfg(1)?.free_reward ?? [];
    giveStones(
      player,
      amounts.flatMap((amount, shape) => Array<VQHQ2StoneTbl>(amount).fill(shapes[shape])),
      colour,
    );
    return { numbers: [action, lamp] };
  });
}

/** Turns crystals into stones of their colour, as far as the stone bag has room. False for other items. */
export function useCrystals(player: Player, { id, num }: ItemGS2C): boolean {
  const colour = colourOfCrystal(id);
  if (VQItemTbl.getCfg(id)?.type !== enumItemType.tp_4 || !colour) return false;
  const room = stoneRoom() - Object.keys(player.data.vq_horcruxData.stoneDic).length;
  if (room <= 0) refuse(Refused.BagFull);
  // With 5 crystals and room for 3, three are paid and turned into stones, and two stay with the
  // player.
  const used = Math.min(num, room);
  player.send(pay(player, [[id, used]]));
  const shapes = VQHQ2StoneTbl.getCfgArrByColor(colour);
  giveStones(
    player,
    Array.from({ length: used }, () => shapes[player.chance.int(0, shapes.length - 1)]),
    colour,
  );
  return true;
}

function giveStones(player: Player, shapes: VQHQ2StoneTbl[], colour: HorcruxColor): void {
  const last = lastStoneOf(player);
  const arr = shapes.map(({ square, number }) =>
    VQ_oneHSData.with({ id: ++last.id, cfgId: square, colorArr: Array(number).fill(colour) }),
  );
  for (const stone of arr) player.data.vq_horcruxData.stoneDic[stone.id] = stone;
  player.send(VQ_oneHSDataArr.with({ arr: arr.map((stone) => stone.copyOne()) }));
}

function plateOf({ data: { vq_horcruxData: record } }: Player, colour: HorcruxColor) {
  // A plate that has never been stored is made afresh and not entered in hsfDic, so a change to it
  // lasts only if the caller stores the plate.
  return record.hsfDic[colour] ?? new HorcruxPlateData();
}

function gridOf(plate: HorcruxPlateData): VQHPData {
  const grid = new VQHPData();
  grid.resetBottom(VQHQ2StoneLevelTbl.getCfg(plate.lv)?.map_id ?? 0);
  grid.refreshStones(plate);
  return grid;
}

/** From the bag, or from elsewhere on the same plate. */
function setStones(player: Player, colour: HorcruxColor, list: unknown[]): void {
  const { stoneDic, hsfDic } = player.data.vq_horcruxData;
  const plate = plateOf(player, colour);
  const places = list.map((entry) => {
    if (!Array.isArray(entry)) return refuse(Refused.BadRequest);
    const [id, col, row] = entry.map((value) => wholeNumber(value, 1));
    const held = Object.hasOwn(stoneDic, id) ? stoneDic[id] : undefined;
    const stone = held ?? plate.storeArr.find((one) => one.id === id) ?? refuse(Refused.Outdated);
    if (stone.colorArr[0] !== colour) refuse(Refused.StoneMisfit);
    return { stone, col, row };
  });
  const ids = new Set(places.map(({ stone }) => stone.id));
  if (ids.size === 0 || ids.size < places.length) refuse(Refused.BadRequest);
  // The stones to be moved are all lifted first, so none stands in its own way and two can change
  // places in one request.
  const next = without(plate, ids);
  const grid = gridOf(next);
  for (const { stone, col, row } of places) {
    // Each stone is marked on the grid before the next is tried, so two stones of one request
    // cannot overlap. The grid takes row before column, while the plate stores [col, row].
    if (!grid.tryStoneInGrid(stone, grid.arr2, row, col)) refuse(Refused.StoneMisfit);
    grid.setStonePlace(stone.cfgId, row, col, stone.cfgId);
    next.storeArr.push(stone);
    next.storeX_Y.push([col, row]);
  }

  // Counted before the deletion below, while stoneDic still tells stones from the bag apart from
  // those only shifted on the plate: one new and two shifted count as 1.
  count(player, ServerCounter.SoulStonesPlaced, [...ids].filter((id) => id in stoneDic).length);
  for (const id of ids) delete stoneDic[id];
  hsfDic[colour] = next;
}

function takeOff(player: Player, colour: HorcruxColor, ids: unknown[]): void {
  const { stoneDic, hsfDic } = player.data.vq_horcruxData;
  const plate = plateOf(player, colour);
  const stones = plate.storeArr.filter(({ id }) => ids.includes(id));
  if (stones.length === 0 || stones.length < ids.length) refuse(Refused.Outdated);
  const next = without(plate, new Set(stones.map(({ id }) => id)));
  // A stone that has lain on the plate finds room in a full bag too.
  for (const stone of stones) stoneDic[stone.id] = stone;
  hsfDic[colour] = next;
}

/** The stones of a full plate stay in it. */
function raise(player: Player, colour: HorcruxColor, level: number | undefined): void {
  const plate = plateOf(player, colour);
  // The client names the level it sees. A second request for level 3 finds the plate at 4 and is
  // refused instead of raising it again.
  if (level !== plate.lv) refuse(Refused.Outdated);
  if (!VQHQ2StoneLevelTbl.getCfg(level + 1)) refuse(Refused.TopLevel);
  if (!gridOf(plate).isFull()) refuse("摆满了才能升盘");
  player.data.vq_horcruxData.hsfDic[colour] = HorcruxPlateData.with({ lv: level + 1 });
}

/**
 * storeArr and storeX_Y belong together by index, and the places carry no ids, so one mask filters
 * both. Lifting 7 from stones 4, 7, 9 gives [true, false, true].
 */
function without({ lv, storeArr, storeX_Y }: HorcruxPlateData, ids: ReadonlySet<number>) {
  const stays = storeArr.map(({ id }) => !ids.has(id));
  return HorcruxPlateData.with({
    lv,
    storeArr: storeArr.filter((_, at) => stays[at]),
    storeX_Y: storeX_Y.filter((_, at) => stays[at]),
  });
}
