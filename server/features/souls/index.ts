/*
 * Lights and raises soul lamps and the soul fire, for real players by command and for residents as
 * they grow and once a day. Everything is kept in `vq_horcruxData`: the lit lamps by id, the
 * chosen one in `curId`, and the fire with its level, layer and lights. A player's lamp is lit by
 * paying for it, by making the first choice, or by having a whole one among the items, and all
 * three ways end in `light`. Whatever changes a lamp's level also enters it in the stages, which
 * are then claimed by a command of their own.
 */
import { eCmdType, type PowerChange, toJson } from "../../../client/message/commands";
import { stockOf } from "../../../client/message/applyInventory";
import { FunctionOpenType, ServerCounter, SoulStageAction } from "../../../client/message/enums";
import type { InventoryAddGS2C } from "../../../client/message/game/Inventory";
import { VQ_oneHorcruxData } from "../../../client/message/vq/VQHorcruxMsg";
import {
  canRaiseFire,
  isLit,
  lampCost,
  lightsToLight,
  raisedFire,
} from "../../../client/src/module/VQHQ/rules/lamps";
import { recalculate } from "../../../client/src/module/VQProp/growthLines";
import {
  type ItemPair,
  type Pair,
  VQHQ2ChoseTbl,
  VQHQ2FireTbl,
  VQHQ2LevelTbl,
  VQHQ2Tbl,
} from "../../../client/src/tbl";
import { clamp } from "../../../engine/core";
import type { CommandHandler, GameServer } from "../../GameServer";
import type { Answer, Player } from "../../Player";
import {
  count,
  grant,
  hasEarnedFunction,
  pay,
  refreshPower,
  requireFunction,
  sync,
  times,
} from "../../players";
import { Refused, refuse } from "../../refuse";
import { wholeNumber } from "../../requests";
import { onGrowth } from "../../residents/growth";
import { standingOf } from "../../residents/life";
import { resetTime } from "../../resetTime";
import { plates } from "./plates";
import { claimStage, enterStages, stagesOf } from "./stages";
import { summon } from "./summon";

/**
 * Lies between a lamp's id and the item id of its fragments.
 */
const FRAGMENTS = 500;
/** What a second lamp of a kind falls to. */
const FRAGMENTS_A_LAMP = 60;
/** The strongest residents have a lamp, which leaves places for real players. */
const RESIDENTS = { fromLevel: 60, levelsAStep: 3, levelsAFire: 6 };
/** On a day, each of them raises his lamp, or lights another one. */
const RAISE_CHANCE = 0.1;
const NEW_LAMP_CHANCE = 0.02;

/** Soul lamps, the soul fire, the plates with their stones, and the summon. */
export function souls(server: GameServer): void {
  plates(server, require);
  summon(server, require);

  server.onWake((player) => {
    const { fire } = player.data.vq_horcruxData;
    // Only a fire that is still at level 0 is set, so a later waking takes no progress away.
    if (fire.lv === 0) Object.assign(fire, { lv: 1, layer: 1 });
  });

  server.onAnswered((player) => lightWhole(server, player));
  // Entry is covered as well, so that a lamp which came without a request of his own does not wait
  // for his next answer.
  server.onEnter((player) => lightWhole(server, player));
  onGrowth(server, (resident) => furnish(server, resident));

  server.schedule.daily("soulLamps", resetTime(), () => {
    for (const resident of server.residents) tend(server, resident);
  });

  server.onCommand(eCmdType.horcrux1, horcrux1);
  server.onCommand(eCmdType.horcrux3, horcrux3);
  server.onCommand(eCmdType.horcrux4, horcrux4);
  server.onCommand(eCmdType.horcrux7, horcrux7);
}

/**
 * Handed to the plates and the summon too, so all parts of this feature open at the same moment.
 */
const require = (player: Player) =>
  requireFunction(player, FunctionOpenType.Horcrux, player.server.now);

const horcrux1: CommandHandler<eCmdType.horcrux1> = (player, [lamp, level]) => {
  const { server } = player;
  require(player);
  const { horcruxDic } = player.data.vq_horcruxData;
  const owned = Object.hasOwn(horcruxDic, lamp) ? horcruxDic[lamp] : undefined;
  if (!VQHQ2Tbl.getCfg(lamp)) refuse(Refused.BadRequest);
  // A lamp that is not owned counts as level 0, so lighting and raising are one request. The level
  // must match what the client saw: if a raise from 3 arrives twice, the second finds 4 and pays
  // nothing.
  if (level !== (owned?.lv ?? 0)) refuse(Refused.Outdated);
  const cost = lampCost(lamp, level) ?? refuse(Refused.TopLevel);
  const inv = pay(player, cost);
  if (owned) {
    owned.lv++;
    enterStages(server, player, owned);
    refreshPower(player);
  } else light(server, player, lamp);
  return { numbers: [lamp, level + 1], texts: [toJson(inv)] };
};

const horcrux3: CommandHandler<eCmdType.horcrux3> = (player, [action, lamp]) => {
  require(player);
  const record = player.data.vq_horcruxData;
  if (action !== 1) refuse(Refused.BadRequest);
  // The free lamp is for the first choice alone. This has to be worked out before `curId` is set
  // below, since that is what ends the offer.
  const isPresent =
    !record.curId && VQHQ2ChoseTbl.getAllCfg().some((row) => row.horcrux_id === lamp);
  if (isLit(record, lamp)) {
    // Whoever has lit the lamp already gets the fragments of one lamp in its place, here 60.
    if (isPresent) player.send(grant(player, fragmentsOf(lamp, 1)));
  } else if (isPresent) light(player.server, player, lamp);
  else refuse(Refused.BadRequest);
  record.curId = lamp;
  return { numbers: [lamp] };
};

const horcrux4: CommandHandler<eCmdType.horcrux4> = (player, [lv, layer, lit, wanted]) => {
  require(player);
  const { fire } = player.data.vq_horcruxData;
  // All three figures must be those on the client's screen, or a repeated request would pay for
  // another step.
  if (lv !== fire.lv || layer !== fire.layer || lit !== fire.num) refuse(Refused.Outdated);
  const { cost } = VQHQ2FireTbl.getCfg(lv) ?? refuse(Refused.BadRequest);
  // A wanted number of 0 asks to raise the fire itself; a higher one is the number of lights to
  // light.
  if (wholeNumber(wanted, 0) === 0) {
    if (!canRaiseFire(fire)) refuse(Refused.ConditionUnmet);
    const inv = pay(player, cost);
    const oldPower = player.data.combatPower;
    // The raised level and layer are worked out from the old fire first, and then the lights start
    // again from 0.
    Object.assign(fire, raisedFire(fire), { num: 0 });
    recalculate(player.data);
    const steps = [{ oldPower, newPower: player.data.combatPower }];
    return answerFire(player, steps, inv);
  }
  // All or nothing: if the rules allow a number other than the one asked for, no light is lit and
  // nothing is paid.
  if (lightsToLight(fire, wanted) !== wanted) refuse(Refused.Outdated);
  const inv = pay(player, times(cost, wanted));
  // Power is worked out after every single light, so that each step has its own figures. Three
  // lights give three steps, each starting from the power at which the last one ended.
  const steps = Array.from({ length: wanted }, () => {
    const oldPower = player.data.combatPower;
    fire.num++;
    recalculate(player.data);
    return { oldPower, newPower: player.data.combatPower };
  });
  // Lights of the fire go into the same counter as lamps lit in `light`; raising the fire does not
  // count.
  count(player, ServerCounter.LampsLit, wanted);
  return answerFire(player, steps, inv);
};

const horcrux7: CommandHandler<eCmdType.horcrux7> = (player, [action, lamp, stageLevel]) => {
  const { server } = player;
  require(player);
  const isLook = action === SoulStageAction.Look;
  // The claim comes first, so the stages read for the answer below already include it. A mere look
  // sends an empty inventory text.
  const inv = isLook ? "" : toJson(claimStage(server, player, action, lamp, stageLevel));
  return { numbers: [action, lamp, stageLevel], texts: [inv, toJson(stagesOf(server, lamp))] };
};

/** For sample players. The first lamp fights. */
export function ownLamps(player: Player, lamps: readonly Pair[]): void {
  const record = player.data.vq_horcruxData;
  for (const [id, lv] of lamps) record.horcruxDic[id] = VQ_oneHorcruxData.with({ id, lv });
  // A lamp that was chosen before stays chosen, and an empty list leaves 0, which means none.
  record.curId ||= lamps.at(0)?.[0] ?? 0;
}

/** The power itself travels in the steps, which the screen shows light by light. */
function answerFire(
  player: Player,
  steps: PowerChange[],
  inv: InventoryAddGS2C,
): Answer<eCmdType.horcrux4> {
  const { lv, layer, num } = player.data.vq_horcruxData.fire;
  sync(player, "propArr", "propFight1", "propFight", "deputyData");
  return { numbers: [lv, layer, num], texts: [toJson(steps), toJson(inv)] };
}

/**
 * Stores the lamp at level 1 whatever was there, so callers must first make sure that it is not
 * lit. Payment is their part too.
 */
function light(server: GameServer, player: Player, id: number): void {
  const lamp = VQ_oneHorcruxData.with({ id, lv: 1 });
  player.data.vq_horcruxData.horcruxDic[id] = lamp;
  enterStages(server, player, lamp);
  count(player, ServerCounter.LampsLit, 1);
  refreshPower(player);
  player.send(lamp.copyOne());
}

/** A whole lamp among the items lights itself. One of a kind that burns already falls to fragments. */
function lightWhole(server: GameServer, player: Player): void {
  for (const { id } of VQHQ2Tbl.getAllCfg()) {
    let spare = stockOf(player.data, id);
    if (spare === 0) continue;
    // The whole stock is taken out first. This runs after every answer, and items left behind
    // would be turned into fragments again each time.
    player.send(pay(player, [[id, spare]]));
    if (!Object.hasOwn(player.data.vq_horcruxData.horcruxDic, id)) {
      light(server, player, id);
      // One of them has become the burning lamp. From a stock of 3, a new lamp leaves 2 for 120
      // fragments, while one that was lit before leaves all 3 for 180.
      spare--;
    }
    if (spare > 0) player.send(grant(player, fragmentsOf(id, spare)));
  }
}

/**
 * For two spare lamps with the id 1,001 this would be 120 of item 1,501.
 */
const fragmentsOf = (lamp: number, count: number): ItemPair[] => [
  [lamp + FRAGMENTS, count * FRAGMENTS_A_LAMP],
];

/**
 * Called whenever a resident grows. The fire follows his standing each time, while the first lamp
 * is given once and is then left to `tend`.
 */
function furnish(server: GameServer, resident: Player): void {
  const { shipGrade, vq_horcruxData: record } = resident.data;
  if (hasEarnedFunction(resident, FunctionOpenType.Horcrux, server.now)) {
    const lv = Math.floor(standingOf(resident) / RESIDENTS.levelsAFire);
    // A standing of 20 gives 3, and anything below 6 would give 0, which is lifted to 1. The
    // table's highest level is the upper end.
    record.fire.lv = clamp(lv, 1, VQHQ2FireTbl.maxLv);
    refreshPower(resident);
  }
  const choices = VQHQ2ChoseTbl.getAllCfg();
  // A resident who has chosen a lamp is left alone, or his growth would throw away what `tend` has
  // added since.
  if (shipGrade < RESIDENTS.fromLevel || record.curId) return;
  // The choice follows from his id, so residents spread over the offered lamps without a draw.
  const id = choices[resident.id % choices.length].horcrux_id;
  // Ship grade 60 starts at level 1, and grade 66 gives 1 + 6 / 3 = 3.
  const lv = 1 + Math.floor((shipGrade - RESIDENTS.fromLevel) / RESIDENTS.levelsAStep);
  const lamp = VQ_oneHorcruxData.with({ id, lv: Math.min(lv, VQHQ2LevelTbl.maxLv) });
  Object.assign(record, { curId: id, horcruxDic: { [id]: lamp } });
  enterStages(server, resident, lamp);
  refreshPower(resident);
}

/**
 * Does nothing for residents without a chosen lamp. Both draws are made on the same day, so one of
 * them may raise his lamp and light another.
 */
function tend(server: GameServer, resident: Player): void {
  const { horcruxDic, curId } = resident.data.vq_horcruxData;
  const lamp = horcruxDic[curId];
  if (!lamp) return;
  const { chance } = resident;
  if (lamp.lv < VQHQ2LevelTbl.maxLv && chance.random() < RAISE_CHANCE) {
    lamp.lv++;
    enterStages(server, resident, lamp);
  }
  const other = chance.pick(VQHQ2Tbl.getAllCfg()).id;
  // The pick is made from all lamps, and one that he has already ends the matter. The more lamps
  // he has, the rarer a new one becomes.
  if (other in horcruxDic || chance.random() >= NEW_LAMP_CHANCE) return;
  horcruxDic[other] = VQ_oneHorcruxData.with({ id: other, lv: 1 });
  enterStages(server, resident, horcruxDic[other]);
}
