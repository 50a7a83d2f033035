/*
 * Lets players dig through the doors of a cave in each land, meet the events behind them and claim
 * a chest for the land. `cavesOf` hands out the stored caves themselves, so a handler that changes
 * one changes the player's state. A dig that breaks a door calls `descend`, which enters the next
 * event in `cave.event`. `waEvent` and the server fight both fetch that event through
 * `requireEvent` and write back its new state.
 */
import { eCmdType } from "../../../client/message/commands";
import {
  DifengEventType,
  eTeamtype,
  ExploreEventType,
  ServerCounter,
} from "../../../client/message/enums";
import { toJson } from "../../../client/message/json";
import { waData } from "../../../client/message/vq/playModeData";
import { sideLinesOf } from "../../../client/src/module/VQBigWorld/rules";
import {
  COMPLETED,
  doorHp,
  fightIdOf,
  isChestEarned,
  isDugOut,
  isFight,
  restsUntil,
  rewardOfFight,
} from "../../../client/src/module/VQDifeng/rules";
import {
  type ItemPair,
  VQDifengEventTbl,
  VQDifengRewardTbl,
  VQExploreSideEventDixueTbl,
  VQMainLevelTbl,
} from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { buy, count, drawByWeights, grant, times } from "../../players";
import { Refused, refuse } from "../../refuse";
import { playerState } from "../../state";
import { requireOpenLine } from "../bigWorld";
import { againstLevel, onServerFight } from "../fights";

/**
 * Rates are parts of this number, so a rate of 2500 is a chance of one in four.
 */
const CERTAIN = 10_000;

const storedCavesOf = playerState("earthCracks", () => ({ caves: {} as Record<string, waData> }));

/** By land. */
export function cavesOf(player: Player): Record<string, waData> {
  // `??=` fills in only the lands that have no cave yet, so caves already dug keep their progress
  // when the table gains a land.
  const { caves } = storedCavesOf(player);
  for (const { mapId, range } of VQExploreSideEventDixueTbl.rows)
    caves[mapId] ??= Object.assign(new waData(), { mapid: mapId, doorQuality: range[0] });
  return caves;
}

export function earthCracks(server: GameServer): void {
  server.onCommand(eCmdType.getWaNew, (player) => ({ texts: [toJson(cavesOf(player))] }));

  server.onCommand(eCmdType.waNew, (player, [land]) => {
    const row = requireCrack(player, land);
    const cave = cavesOf(player)[land];
    if (isDugOut(cave, row)) refuse(Refused.TopLevel);
    // Each call rolls anew, so the critical blow and the ordinary find are separate chances.
    const happens = (rate: number) => player.chance.random() * CERTAIN < rate;
    const isCritical = happens(row.prob2);
    // Counts the present blow in advance: a door of 5 that has taken 4 blows breaks now, as 4 + 1
    // reaches 5.
    const isBroken = cave.doorAttackCount + 1 >= doorHp(cave, row);
    // A critical blow finds something without a roll of `prob1`. One thing is drawn and then
    // multiplied, so a `rewardMul` of 3 gives the same find threefold.
    const finds = isCritical || happens(row.prob1) ? [anyOf(player, row.reward1)] : [];
    const loot = [
      ...times(finds, isCritical ? row.rewardMul : 1),
      ...(isBroken ? row.reward3 : []),
    ];
    // The cave changes only after `buy`, so if that throws, the blow was not struck.
    const inv = buy(player, row.consum, loot);
    // `digs` keeps growing, while `doorAttackCount` starts again with each new door.
    cave.digs++;
    cave.doorAttackCount++;
    if (isBroken) descend(player, cave, row);
    count(player, ServerCounter.Digs);
    return {
      numbers: [land, Number(isBroken), Number(isCritical)],
      texts: [toJson(cave), toJson(inv)],
    };
  });

  server.onCommand(eCmdType.waEvent, (player, [id, option]) => {
    const { event, cave } = requireEvent(player, id, server.now);
    // An event with a fight can be settled only by the fight below, not by this command.
    if (isFight(event)) refuse(Refused.BadRequest);
    // For this type `option` is an index into the rewards and picks one, and an index outside them
    // is refused. Other types pay their whole list.
    const reward: ItemPair[] =
      event.type === DifengEventType.ArtifactShow
        ? [event.reward[option] ?? refuse(Refused.BadRequest)]
        : event.reward;
    const inv = buy(player, event.cost ?? [], reward);
    // Storing the time instead of `COMPLETED` keeps `requireEvent` from taking the event for
    // claimed, so it can come again.
    cave.event[id] = [event.type === DifengEventType.CDEvent ? server.now : COMPLETED, 0];
    return { numbers: [id], texts: [toJson(inv), toJson(cave)] };
  });

  server.onCommand(eCmdType.waReward, (player, [land]) => {
    const row = requireCrack(player, land);
    const caves = cavesOf(player);
    if (caves[land].sendFinish) refuse(Refused.AlreadyClaimed);
    // The test receives the caves of all lands, not only this one.
    if (!isChestEarned(caves, row)) refuse(Refused.ConditionUnmet);
    const inv = grant(player, VQDifengRewardTbl.getCfg(land)?.reward ?? []);
    caves[land].sendFinish = true;
    return { numbers: [land], texts: [toJson(inv)] };
  });

  // Each fight of an event pays its level, the last one the event too. Only a defeat makes it rest.
  onServerFight(server, eTeamtype.wa, (player, { row: id }) => {
    const { event, cave } = requireEvent(player, id, server.now);
    const level = VQMainLevelTbl.getCfg(fightIdOf(cave, event)) ?? refuse(Refused.BadRequest);
    return {
      fight: againstLevel(player, level),
      settle({ isWin, isVoid }) {
        // A void fight leaves the event as it was, with neither a win nor a rest.
        if (isVoid) return;
        // Worked out while the cave still holds the old number of wins; the new one is written
        // further down.
        const reward = isWin ? rewardOfFight(cave, event) : [];
        const events = cavesOf(player)[event.mapId].event;
        const wins = events[id][1] + Number(isWin);
        // With three fights, the third win makes `wins` 3 and ends the event.
        const isOver = wins === event.fightId?.length;
        // After a win the first number is 1 if that was the last fight and 0 if more remain. A
        // defeat puts the time there and keeps the wins so far.
        events[id] = [isWin ? Number(isOver) : server.now, wins];
        if (isWin) return { reward: grant(player, reward) };
      },
    };
  });
}

function requireCrack(player: Player, land: number): VQExploreSideEventDixueTbl {
  const line = sideLinesOf(land).find((one) => one.exploreSideType === ExploreEventType.Dixue);
  requireOpenLine(player, line?.id ?? 0);
  return VQExploreSideEventDixueTbl.getCFGByMapId(land) ?? refuse(Refused.BadRequest);
}

/**
 * Refuses in turn an unknown event, one not yet uncovered, one completed and one still resting.
 * The returned cave is the stored one, so callers may write to it.
 */
function requireEvent(player: Player, id: number, now: number) {
  const event = VQDifengEventTbl.getCfg(id) ?? refuse(Refused.BadRequest);
  const cave = cavesOf(player)[event.mapId];
  const [state] = cave.event[id] ?? refuse(Refused.NotOpen);
  if (state === COMPLETED) refuse(Refused.AlreadyClaimed);
  if (now < restsUntil(cave, event)) refuse(Refused.TooEarly);
  return { event, cave };
}

/** A door has the quality of what waits behind it. The last one stays broken. */
function descend(player: Player, cave: waData, row: VQExploreSideEventDixueTbl): void {
  const layers = VQDifengEventTbl.layerMap[cave.mapid];
  // The layer is raised before the lookup, so `found` belongs to the door just broken.
  const found = layers?.[++cave.layer];
  // The first number is the event's state, the second its fights won.
  if (found) cave.event[found.id] = [0, 0];
  // With 5 layers, reaching layer 5 stops here and leaves the blows uncounted back.
  if (cave.layer >= row.layers) return;
  cave.doorAttackCount = 0;
  // Looks one layer further down, to the event behind the new door. If there is none, the quality
  // is drawn from the row's range.
  cave.doorQuality = layers?.[cave.layer + 1]?.quality ?? anyOf(player, row.range);
}

/**
 * Equal weights give each value the same chance.
 */
const anyOf = <T>({ chance }: Player, values: readonly T[]): T =>
  drawByWeights(
    chance,
    values,
    values.map(() => 1),
  );
