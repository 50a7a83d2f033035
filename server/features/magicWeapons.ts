import { eCmdType, toJson } from "../../client/message/commands";
import { AntiqueAction, enumInvZ7Z8Str, ServerCounter } from "../../client/message/enums";
import type { InventoryAddGS2C } from "../../client/message/game/Inventory";
import {
  VQ_AntiqueAdd_Msg,
  VQ_AntiqueLevelup_Arr_Msg,
  VQ_AntiqueLevelup_Msg,
  VQ_AntiquesMSG,
  VQ_EquipPos,
} from "../../client/message/vq/VQAntiqueMsg";
import {
  composeCost,
  entriesOf,
  insightOf,
  isSlotOpen,
  SLOT_KINDS,
  type SlotLevel,
  slotGrades,
  slotsOf,
  slotStep,
  starCost,
  wornWeapons,
} from "../../client/src/module/VQMagicWeapon/rules/slots";
import { recalculate } from "../../client/src/module/VQProp/growthLines";
import { type ItemPair, VQAntiqueLibraryTbl, VQAntiqueTbl } from "../../client/src/tbl";
import type { GameServer } from "../GameServer";
import type { Player } from "../Player";
import { buy, count, grant, pay, refreshPower } from "../players";
import { Refused, refuse } from "../refuse";
import { wholeNumber } from "../requests";
import { playerState } from "../state";

/** The word of a new copy has a byte for its number. */
const MOST_TOLD = 255;

/** How many of each weapon the player has been told of. */
const toldOf = playerState("magicWeapons", () => ({ counts: {} as Record<string, number> }));

/** Magic weapons: their arrival, their slots, their stars and their atlas. */
export function magicWeapons(server: GameServer): void {
  // What came while he was away is in the record that he is about to get.
  server.onWake((player) => {
    if (takeArrivals(player, () => {})) recalculate(player.data);
  });

  // After the delta, which the client adds to its counts.
  server.onAnswered((player) => {
    const hasNew = takeArrivals(player, (antiqueId, copy, insight) => {
      const curNum = Math.min(copy, MOST_TOLD);
      player.send(VQ_AntiqueAdd_Msg.with({ antiqueId, curNum }));
      player.send(Object.assign(insight, { z7z8Str: enumInvZ7Z8Str.floatingText }));
    });
    if (hasNew) refreshPower(player);
  });

  server.onCommand(eCmdType.equipAntique, (player, [weapon, slot]) => {
    const { data } = player;
    const row = VQAntiqueTbl.getCfg(weapon) ?? refuse(Refused.BadRequest);
    const slots = slotsOf(data.vq_antique, row.type);
    requireOpenSlot(player, row.type, slot);
    if (!data.vq_antique.antiques[weapon]) refuse(Refused.BadRequest);
    if (wornWeapons(data.vq_antique).some(({ id }) => id === weapon)) refuse(Refused.WeaponWorn);
    (slots[slot] ??= new VQ_EquipPos()).antiqueId = weapon;
    refreshPower(player);
    return { numbers: [weapon, slot], texts: [toJson(slots)] };
  });

  // The weapons change places; the levels stay with the slots.
  server.onCommand(eCmdType.changeEquipAntiquePos, (player, [kind, from, to]) => {
    if (!SLOT_KINDS.some((one) => one === kind) || from === to) refuse(Refused.BadRequest);
    for (const slot of [from, to]) requireOpenSlot(player, kind, slot);
    const slots = slotsOf(player.data.vq_antique, kind);
    const moved = slots[from]?.antiqueId || refuse(Refused.Outdated);
    const target = (slots[to] ??= new VQ_EquipPos());
    slots[from].antiqueId = target.antiqueId;
    target.antiqueId = moved;
    refreshPower(player);
    return { numbers: [kind], texts: [toJson(slots)] };
  });

  server.onCommand(eCmdType.antiqueTuJian, (player, [level]) => {
    const weapons = player.data.vq_antique;
    if (level !== weapons.tujianLv + 1) refuse(Refused.Outdated);
    const row = VQAntiqueLibraryTbl.getCfg(level) ?? refuse(Refused.TopLevel);
    const inv = pay(player, row.cost);
    weapons.tujianLv = level;
    refreshPower(player);
    return { numbers: [level], texts: [toJson(inv)] };
  });

  server.onRecord(VQ_AntiqueLevelup_Msg, (player, request) => {
    raise(player, [request]);
    player.send(request);
  });

  server.onRecord(VQ_AntiqueLevelup_Arr_Msg, (player, request) => {
    if (request.arr.length === 0) refuse(Refused.BadRequest);
    const arr = raise(player, request.arr);
    player.send(VQ_AntiqueLevelup_Arr_Msg.with({ arr }));
  });

  server.onRecord(VQ_AntiquesMSG, (player, { type, id, val }) => {
    if (!VQAntiqueTbl.getCfg(id)) refuse(Refused.BadRequest);
    if (type === AntiqueAction.Star) raiseStar(player, id, val);
    else if (type === AntiqueAction.Compose) compose(player, id);
    else if (type === AntiqueAction.BreakUp) breakUp(player, id, val);
    else refuse(Refused.BadRequest);
  });
}

/** True when there are weapons that he had not owned. Each brings an insight, booked here. */
function takeArrivals(
  player: Player,
  tell: (weapon: number, copy: number, insight: InventoryAddGS2C) => void,
): boolean {
  const { antiqueNum } = player.data.vq_antique;
  const { counts } = toldOf(player);
  let hasNew = false;
  for (const [key, held] of Object.entries(antiqueNum)) {
    const told = counts[key] ?? 0;
    if (held === told) continue;
    counts[key] = held;
    // Each copy by itself: the first of a kind has its popup, also when one draw brings two.
    for (let copy = told + 1; copy <= held; copy++) {
      const isNew = copy === 1;
      hasNew ||= isNew;
      tell(Number(key), copy, grant(player, isNew ? [insightOf(Number(key), 0)] : []));
    }
  }
  return hasNew;
}

function requireOpenSlot({ data }: Player, type: number, slot: number): void {
  wholeNumber(slot, 0, slotGrades(type).length - 1);
  if (!isSlotOpen(type, slot, data.shipGrade)) refuse(Refused.LevelTooLow);
}

/** Raises each slot to the level asked for, or none of them. Gives those that had not reached it yet. */
function raise<Target extends SlotLevel>(player: Player, targets: readonly Target[]): Target[] {
  const { data } = player;
  const costs: ItemPair[] = [];
  const raised = new Set<VQ_EquipPos>();
  const due: Target[] = [];
  let steps = 0;
  for (const target of targets) {
    const { type, pos, level } = target;
    const slots = slotsOf(data.vq_antique, type);
    const slot = entriesOf(slots).find(([index]) => index === pos)?.[1];
    if (!slot?.antiqueId || raised.has(slot)) return refuse(Refused.BadRequest);
    raised.add(slot);
    // Of several, one may just have been raised by itself.
    if (level > slot.level) due.push(target);
    for (let at = slot.level; at < level; at++) {
      costs.push(...(slotStep(at, data.shipGrade) ?? refuse(Refused.LevelTooLow)));
      steps++;
    }
  }
  if (due.length === 0) refuse(Refused.Outdated);
  player.send(pay(player, costs));
  for (const { type, pos, level } of due) slotsOf(data.vq_antique, type)[pos].level = level;
  count(player, ServerCounter.WeaponLevels, steps);
  refreshPower(player);
  return due;
}

function raiseStar(player: Player, id: number, star: number): void {
  const weapons = player.data.vq_antique;
  const now = weapons.antiquesStar[id] ?? 0;
  if (!weapons.antiques[id]) refuse(Refused.BadRequest);
  const cost = starCost(id, now) ?? refuse(Refused.TopLevel);
  // A second tap on the same star must not pay for the next one.
  if (star !== now + 1) refuse(Refused.Outdated);
  const inv = buy(player, cost, [insightOf(id, star)]);
  weapons.antiquesStar[id] = star;
  player.send(Object.assign(inv, { z7z8Str: enumInvZ7Z8Str.floatingText }));
  player.send(VQ_AntiquesMSG.with({ type: AntiqueAction.Star, id, val: star }));
  refreshPower(player);
}

function compose(player: Player, id: number): void {
  const weapons = player.data.vq_antique;
  if (weapons.antiques[id]) refuse(Refused.Outdated);
  const inv = buy(player, composeCost(id), [[id, 1]]);
  player.send(Object.assign(inv, { z7z8Str: enumInvZ7Z8Str.floatingText }));
  const val = weapons.antiquesStar[id] ?? 0;
  player.send(VQ_AntiquesMSG.with({ type: AntiqueAction.Compose, id, val }));
}

/** One stays; each of the others turns into fragments. */
function breakUp(player: Player, id: number, held: number): void {
  const { antiqueNum } = player.data.vq_antique;
  const { fragId, fragNum } = VQAntiqueTbl.getCfg(id) ?? refuse(Refused.BadRequest);
  const spare = (antiqueNum[id] ?? 0) - 1;
  if (spare < 1 || held !== antiqueNum[id]) refuse(Refused.Outdated);
  antiqueNum[id] = 1;
  // The count first: the fragments make the client look for the next weapon to break up.
  player.send(VQ_AntiquesMSG.with({ type: AntiqueAction.BreakUp, id, val: 1 }));
  player.send(grant(player, [[fragId, spare * fragNum]], enumInvZ7Z8Str.floatingText));
}
