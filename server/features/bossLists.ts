/** The wanted bosses and those of the tower: fought one by one by the client, or swept once beaten. */
import { eCmdType, toJson } from "../../client/message/commands";
import {
  BossFightAction,
  FunctionOpenType,
  ReportedFight,
  ServerCounter,
} from "../../client/message/enums";
import { BossTowerFight, StartShangJinBossFight } from "../../client/message/game/TaskMsg";
import {
  type BossList,
  type BossRecord,
  type BossRow,
  chancesLeft,
  isUnlocked,
  nextPrice,
  towerList,
  wantedList,
} from "../../client/src/module/VQBossWanted/rules";
import type { Drop, ItemPair } from "../../client/src/tbl";
import type { GameServer } from "../GameServer";
import type { Player } from "../Player";
import { count, drawLoot, grant, pay, requireFunction, sync } from "../players";
import { Refused, refuse } from "../refuse";
import { playerState, transientState } from "../state";
import { isToday } from "./days";
import { againstBoss, expectReport } from "./fights";

/**
 * Made anew for each player, so that no two share a beaten list. The two counts belong to the day,
 * while beaten lasts.
 */
const newRecord = (): BossRecord => ({ today: 0, bought: 0, beaten: [] });
export const wantedOf = playerState("bossWanted", newRecord);
export const towerBossesOf = playerState("bossTower", newRecord);

/** Of each list, whether the last fight that was opened goes on. */
const underWayOf = transientState((_: Player) => new Map<eCmdType, () => boolean>());

/**
 * What sets one list apart from the other. The handlers in enter are written once and take
 * everything that differs from here.
 */
interface Mode {
  request: typeof StartShangJinBossFight | typeof BossTowerFight;
  /**
   * Names the command that carries the record to the client, and also serves as the key for the
   * list's fight under way.
   */
  push: eCmdType.bossWantedData | eCmdType.bossTowerData;
  list: BossList;
  recordOf(player: Player): BossRecord;
  /** What comes beside the row's own reward. */
  extrasOf(player: Player, row: BossRow, isFirst: boolean): ItemPair[];
  counters: readonly ServerCounter[];
}

const modes: readonly Mode[] = [
  {
    request: StartShangJinBossFight,
    push: eCmdType.bossWantedData,
    list: wantedList,
    recordOf: wantedOf,
    // Here reward1 is a table of chances that is drawn from. Each stray pet then gets a roll of
    // its own, so one win may bring several or none; a share of 0.2 brings the pet in one win out
    // of five on average.
    extrasOf: ({ chance }, row) => [
      ...drawLoot(chance, row.reward1 as readonly Drop[]),
      ...strays(row).flatMap(([pet, share]): ItemPair[] =>
        chance.random() < share ? [[pet, 1]] : [],
      ),
    ],
    counters: [ServerCounter.WantedBosses, ServerCounter.BossesBeaten],
  },
  {
    request: BossTowerFight,
    push: eCmdType.bossTowerData,
    list: towerList,
    recordOf: towerBossesOf,
    // Here reward1 is a fixed list, given in full for the first win over this boss and not again.
    extrasOf: (_, row, isFirst) => (isFirst ? (row.reward1 as ItemPair[]) : []),
    counters: [ServerCounter.BossesBeaten],
  },
];

export function bossLists(server: GameServer): void {
  for (const mode of modes) enter(server, mode);
}

/**
 * Registers one list's handlers. Requests and pushes of the two lists stay apart because each call
 * closes over its own mode.
 */
function enter(server: GameServer, mode: Mode): void {
  const { request: Request, list, recordOf, push } = mode;
  const tell = (player: Player) => {
    const { today, bought, beaten } = recordOf(player);
    player.push(push, { numbers: [today, bought], texts: [toJson(beaten)] });
  };
  server.onEnter(tell);
  // Only the day's counts go back to 0; bosses once beaten stay open to sweeping.
  server.onNewDay((player) => {
    Object.assign(recordOf(player), { today: 0, bought: 0 });
    if (player.connection) tell(player);
  });

  server.onRecord<StartShangJinBossFight | BossTowerFight>(Request, (player, request) => {
    // The count in the request has two meanings: for a purchase it is the number bought as the
    // client saw it, otherwise the number of today's wins.
    const { type, cfgId, count: seen } = request;
    requireFunction(player, FunctionOpenType.BossWanted, server.now);
    const record = recordOf(player);
    if (type === BossFightAction.Buy) {
      const price = nextPrice(list, record) ?? refuse(Refused.PurchaseLimit);
      // The next price is worked out from the number bought, so a repeated or late request is
      // refused here instead of paying for a further chance.
      if (seen !== record.bought) refuse(Refused.PriceChanged);
      player.send(pay(player, [price]));
      record.bought++;
      tell(player);
      return player.send(request);
    }

    const row = list.rows().find(({ id }) => id === cfgId) ?? refuse(Refused.BadRequest);
    if (!isUnlocked(row, record, player.data)) refuse(Refused.ConditionUnmet);
    const isSweep = type === BossFightAction.Sweep;
    // A fight under way has not used its chance yet, as chances are counted on winning. A sweep
    // must leave one for it: with 1 left it is refused, with 2 it goes through. Opening another
    // fight holds nothing back, since it takes the old one's place in the map.
    const held = isSweep && underWayOf(player).get(push)?.() ? 1 : 0;
    if (chancesLeft(list, record) <= held) refuse(Refused.NoTimesLeft);
    if (seen !== record.today) refuse(Refused.Outdated);
    if (type === BossFightAction.Sweep) {
      if (!record.beaten.includes(cfgId)) refuse(Refused.ConditionUnmet);
      // The boss is already in the beaten list, so this is not a first win and a tower sweep
      // brings only the row's own reward.
      const extras = noteWin(player, mode, row);
      player.send(grant(player, [...(row.reward ?? []), ...extras]));
      tell(player);
    } else if (type === BossFightAction.Fight) {
      // Kept for the report, which may arrive on a later day than the one on which the fight
      // began.
      const openedAt = server.now;
      // Nothing is booked on opening. The callback does it when a win is reported, and a loss
      // changes neither the record nor the chances.
      const isUnderWay = expectReport(
        player,
        ReportedFight.Boss,
        againstBoss(player, row.mainLevelId),
        (isWin) => {
          if (!isWin) return;
          const extras = noteWin(player, mode, row, openedAt);
          // The settlement shows the row's reward by itself; what is drawn beside it pops up.
          grant(player, row.reward);
          sync(player, "currency", "bagData");
          if (extras.length > 0) player.send(grant(player, extras));
          tell(player);
        },
      );
      // Keeps the question, not its answer, so a later sweep learns how the fight stands at that
      // moment. The entry is set for this list alone.
      underWayOf(player).set(push, isUnderWay);
    } else refuse(Refused.BadRequest);
    player.send(request);
  });
}

/** A win belongs to the day on which its fight was opened. */
function noteWin(
  player: Player,
  { recordOf, extrasOf, counters }: Mode,
  row: BossRow,
  openedAt = player.server.now,
): ItemPair[] {
  // Brings the record and the counters up to date and returns the extras without booking them,
  // which is left to the caller.
  const record = recordOf(player);
  // Read before the id is added, otherwise no win would ever count as the first.
  const isFirst = !record.beaten.includes(row.id);
  // A fight opened before midnight and won after it does not use up a chance of the new day,
  // though the win itself still counts.
  if (isToday(player.server, openedAt)) record.today++;
  if (isFirst) record.beaten.push(row.id);
  for (const counter of counters) count(player, counter);
  return extrasOf(player, row, isFirst);
}

/** Pets that he keeps, with their chances. */
const strays = (row: BossRow) => ("probability" in row ? row.probability : []);
