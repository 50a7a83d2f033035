/** The labyrinth: a run each day, down floor by floor. The scene plays it; what it tells is paid here. */
import { eCmdType, toJson } from "../../../client/message/commands";
import { eRankType, FunctionOpenType, RogueTargetKind } from "../../../client/message/enums";
import { stockOf } from "../../../client/message/applyInventory";
import { InventoryAddGS2C } from "../../../client/message/game/Inventory";
import * as msg from "../../../client/message/vq/VQRogueMsg";
import {
  BOONS_OFFERED,
  boonsAt,
  chestAt,
  reachedScores,
  SCORES,
} from "../../../client/src/module/VQRogue/rules";
import {
  type ItemPair,
  VQRogueBoonTbl,
  VQRogueChapterTbl,
  VQRogueDoorTbl,
  VQRogueRoomRecordTbl,
  VQRogueSystemSettingTbl,
} from "../../../client/src/tbl";
import type { CommandHandler, GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { drawLoot, grant, hasEarnedFunction, pay, requireFunction, sync } from "../../players";
import { Refused, refuse } from "../../refuse";
import { wholeNumber } from "../../requests";
import { resetTime } from "../../resetTime";
import { playerState } from "../../state";
import { sendMail } from "../mails";
import { hasComeToIt, keennessIn, onRanking, settleRanking } from "../rankings";
import { countIn, makeRooms } from "./floors";

/**
 * The last room of a floor holds its boss, so the handlers below use both the kind and the room's
 * place in the list to tell what may be dealt with.
 */
const { Monster, Chest, Boss, Door, Altar } = RogueTargetKind;
const ROGUE = FunctionOpenType.Rogue;
const RANKING_MAIL = 4300;
const UNCLAIMED_MAIL = 4301;
/** What floats up during a run; the settlement shows it all once more. */
const FLOATING = "vq_piaozi";
const COIN = 2660;
const WHOLE = 10_000;
/** The counter of runs is a byte. */
const MOST_RUNS = 255;
/** `VQRogueDoor.type` */
const LOCKED = 2;
/** Of all floors. Everybody starts alike there, and whoever comes every day sees the last one in his second week. */
const RESIDENTS = { least: 0.6, most: 1.5 };

/**
 * Three spans of time live side by side here: `used` goes back to 0 each new day, `cleared` on
 * each floor, `luck` at each entry, and `deepest` with the weekly settlement.
 */
const runOf = playerState("rogue", () => ({
  /** The day's runs. */
  used: 0,
  /** What has been dealt with on this floor. */
  cleared: [] as string[],
  /** What the run's blessings add to coins, in ten-thousandths. */
  luck: 0,
  /** Of the week. */
  deepest: 0,
}));

const settings = () => VQRogueSystemSettingTbl.getCfg(1)!;

export function rogue(server: GameServer): void {
  // A resident's depth is worked out on the spot by `residentFloor`; a player's is the one that
  // `goTo` and `rogueKillMonster` have recorded.
  onRanking(server, eRankType.rogue, (player) =>
    player.isResident ? residentFloor(player) : runOf(player).deepest,
  );

  server.schedule.weekly("rogueWeek", 1, resetTime(), () => {
    // The ranking is settled before the loop sets `deepest` to 0. The other way round, the places
    // would be read from emptied depths.
    settleRanking(server, eRankType.rogue, {
      mail: RANKING_MAIL,
      values: (place, floor) => [floor, place],
    });
    for (const player of server.players) {
      const data = player.data.vq_rogueData;
      // Taken before `score` and `scoreRewards` are emptied below, since both decide what is still
      // owed to him.
      const due = reachedScores(data);
      if (due.length > 0)
        sendMail(player, UNCLAIMED_MAIL, {
          reward: due.flatMap(({ reward }) => reward),
          isPaid: false,
        });
      // Emptying `scoreRewards` lets the same steps be earned again in the new week. `isEnd` stays
      // as it is, so an open run goes on.
      Object.assign(data, { score: 0, scoreRewards: [] });
      runOf(player).deepest = 0;
      if (player.connection) sync(player, "vq_rogueData");
    }
  });

  server.onNewDay((player) => {
    // `countRuns` reads `used`, so the reset has to come first.
    runOf(player).used = 0;
    countRuns(player);
  });

  server.onWake(countRuns);

  // A compass may have come or gone, and the function may have opened.
  server.onAnswered(countRuns);

  server.onRecord(msg.VQ_RogueEnter_Msg, rogueEnter);
  server.onRecord(msg.VQ_RogueKillMonster_Msg, rogueKillMonster);
  server.onRecord(msg.VQ_RogueBoon_Msg, rogueBoon);
  server.onRecord(msg.VQ_RogueNext_Msg, rogueNext);
  server.onRecord(msg.VQ_RogueEnd_Msg, rogueEnd);
  server.onCommand(eCmdType.rogueGiveUp, giveUp);
  server.onCommand(eCmdType.rogueScoreReward, scoreReward);
}

function rogueEnter(player: Player, { chapterId }: msg.VQ_RogueEnter_Msg): void {
  requireFunction(player, ROGUE, player.server.now);
  const data = player.data.vq_rogueData;
  // An open run has to be ended before another begins. A repeated message is thus refused before
  // it costs him anything.
  if (!data.isEnd) refuse(Refused.Outdated);
  if (chapterId !== settings().startLevel) refuse(Refused.BadRequest);
  // With a `dailyCount` of 2, the runs that find `used` at 0 and 1 are free, and the third is paid
  // for.
  const isFree = runOf(player).used < settings().dailyCount;
  if (!isFree) player.send(pay(player, settings().cost));
  // Paid runs are counted too, so `used` can exceed `dailyCount`; `countRuns` keeps the free part
  // from falling below 0.
  runOf(player).used++;
  runOf(player).luck = 0;
  // A fresh record makes the settlement show the gains of this run alone. `goTo` then sends these
  // changes along with the rooms.
  Object.assign(data, { isEnd: false, rewardsRecord: new InventoryAddGS2C() });
  goTo(player, chapterId);
}

function rogueKillMonster(
  player: Player,
  { type, roomIndex, pos }: msg.VQ_RogueKillMonster_Msg,
): void {
  const { floor, data } = requireRun(player);
  const room = data.rogueRoom[roomIndex] ?? refuse(Refused.BadRequest);
  const isLast = roomIndex === data.rogueRoom.length - 1;
  const run = runOf(player);
  // Kinds are counted separately within a room, so a monster and a door may share a position.
  // Without the kind in the key, one would block the other.
  const key = `${type} ${roomIndex} ${pos}`;
  // Positions start at 0: where `countIn` gives 3, the positions 0 to 2 pass and 3 is refused.
  if (pos >= countIn(room, isLast, type)) refuse(Refused.Outdated);
  // After a cut line he may tell it again.
  if (run.cleared.includes(key)) return;
  if (type === Door) {
    const id = VQRogueRoomRecordTbl.getCfg(room.roomId)?.rougeDoor[pos] ?? 0;
    const door = VQRogueDoorTbl.getCfg(id);
    // The key item is paid before the door is noted as cleared. If the payment is refused, the
    // door stays shut and he can try again later.
    if (door?.type === LOCKED) player.send(pay(player, [[door.openItemId, 1]]));
  }
  run.cleared.push(key);
  // A run that goes on over Monday counts for the new week as well.
  run.deepest = Math.max(run.deepest, floor.id);
  // This is what lets `rogueNext` go on, and what `rogueEnd` asks for before it grants a win.
  if (type === Boss) data.boss = true;
  data.score += SCORES[type] ?? 0;
  const loot = withBoons(player, lootOf(player, floor, { type, roomIndex, pos }));
  if (loot.length > 0) {
    // Blessings are already in `loot` here, so his stock, the run's record and what floats up all
    // show the same amounts.
    const inv = grant(player, loot, FLOATING);
    data.rewardsRecord.addInv(inv);
    player.send(inv);
  }
  sync(player, "vq_rogueData");
}

function rogueBoon(player: Player, { roomIndex, pos, selectIndex }: msg.VQ_RogueBoon_Msg): void {
  const { data } = requireRun(player);
  const room = data.rogueRoom[roomIndex] ?? refuse(Refused.BadRequest);
  // `taken` is the room's own array, not a copy: setting an entry changes the player's data.
  const { isBoonRecord: taken } = room;
  wholeNumber(selectIndex, 0, BOONS_OFFERED - 1);
  // `in` asks whether the position exists, not whether it is true. A blessing not yet taken holds
  // false and passes; a position outside the list is refused.
  if (!(pos in taken)) refuse(Refused.Outdated);
  // As with the dead, he may tell it again.
  if (taken[pos]) return;
  taken[pos] = true;
  // The offer is worked out again from the room and position, so the message only says which of
  // the offered ones he picked.
  const boon = VQRogueBoonTbl.getCfg(boonsAt(room, pos)[selectIndex]);
  // Values add up over the whole run: 1000 and then 1500 give a luck of 2500. Other kinds of
  // blessing change nothing here but the mark.
  if (boon?.att === "LOOT") runOf(player).luck += boon.value;
  sync(player, "vq_rogueData");
}

function rogueNext(player: Player): void {
  const { floor, data } = requireRun(player);
  if (!data.boss) refuse(Refused.ConditionUnmet);
  if (!VQRogueChapterTbl.getCfg(floor.id + 1)) refuse(Refused.TopLevel);
  goTo(player, floor.id + 1);
}

function rogueEnd(player: Player, { isWin }: msg.VQ_RogueEnd_Msg): void {
  const { floor, data } = requireRun(player);
  // The client's word for a win counts only once the boss of the last floor has fallen. `goTo`
  // clears `boss`, so an earlier floor's boss does not do.
  const isThrough = data.boss && !VQRogueChapterTbl.getCfg(floor.id + 1);
  end(player, isWin === 1 && isThrough);
}

const giveUp: CommandHandler<eCmdType.rogueGiveUp> = (player) => {
  // Called only for its refusal when no run is open.
  requireRun(player);
  end(player, false);
  return {};
};

const scoreReward: CommandHandler<eCmdType.rogueScoreReward> = (player) => {
  const data = player.data.vq_rogueData;
  const due = reachedScores(data);
  if (due.length === 0) refuse(Refused.ConditionUnmet);
  // The ids are noted before the grant, and the full list goes back in the answer, not just the
  // new ones.
  data.scoreRewards.push(...due.map(({ id }) => id));
  sync(player, "vq_rogueData");
  const inv = grant(
    player,
    due.flatMap(({ reward }) => reward),
  );
  return { texts: [toJson(data.scoreRewards), toJson(inv)] };
};

function residentFloor(resident: Player): number {
  if (!hasEarnedFunction(resident, ROGUE, resident.server.now)) return 0;
  if (!hasComeToIt(resident, eRankType.rogue)) return 0;
  const { least, most } = RESIDENTS;
  // A keenness of 0.25 gives 0.6 + 0.9 * 0.25 = 0.825, which is floor 24 of 30. At 0.5 the share
  // is 1.05, and the cap makes it the last floor.
  const share = least + (most - least) * keennessIn(resident, eRankType.rogue);
  return Math.floor(VQRogueChapterTbl.rows.length * Math.min(share, 1));
}

function requireRun(player: Player) {
  const data = player.data.vq_rogueData;
  const floor = VQRogueChapterTbl.getCfg(data.curRogueChapterId);
  if (data.isEnd || !floor) refuse(Refused.Outdated);
  return { data, floor };
}

function goTo(player: Player, floorId: number): void {
  const floor = VQRogueChapterTbl.getCfg(floorId) ?? refuse(Refused.BadRequest);
  const run = runOf(player);
  // Rooms are numbered from 0 on each floor. Keys kept from the floor before would make new
  // monsters and chests count as dealt with.
  run.cleared = [];
  // Arriving on a floor is enough for the ranking; nothing has to be beaten there.
  run.deepest = Math.max(run.deepest, floorId);
  Object.assign(player.data.vq_rogueData, {
    curRogueChapterId: floorId,
    boss: false,
    rogueRoom: makeRooms(player.chance, floor),
  });
  countRuns(player);
  // Needed even after `countRuns`, which sends nothing when the number of runs has not changed.
  sync(player, "vq_rogueData");
}

function end(player: Player, isWin: boolean): void {
  player.data.vq_rogueData.isEnd = true;
  sync(player, "vq_rogueData");
  player.send(msg.VQ_RogueEnd_Msg.with({ isWin: Number(isWin) }));
}

/** The day's free runs, and one for each compass. */
function countRuns(player: Player): void {
  // With 2 free runs a day, 1 used, and 5 compasses at 2 a run, he has 1 + 2 = 3 left. Only the
  // first pair of `cost` is looked at.
  const data = player.data.vq_rogueData;
  const { dailyCount, cost } = settings();
  const [[compass, each]] = cost;
  const isOpen = hasEarnedFunction(player, ROGUE, player.server.now);
  const free = Math.max(0, dailyCount - runOf(player).used);
  const left = isOpen ? free + Math.floor(stockOf(player.data, compass) / each) : 0;
  const canFightCount = Math.min(left, MOST_RUNS);
  // This runs after answered requests as well, so it stays silent unless the number has changed.
  if (canFightCount === data.canFightCount) return;
  data.canFightCount = canFightCount;
  if (player.connection) sync(player, "vq_rogueData");
}

function lootOf(
  { chance, data }: Player,
  floor: VQRogueChapterTbl,
  { type, roomIndex, pos }: Pick<msg.VQ_RogueKillMonster_Msg, "type" | "roomIndex" | "pos">,
): ItemPair[] {
  // Monsters, altars and chests are drawn by chance; a boss gives its whole list. Doors and other
  // kinds end at the empty list.
  if (type === Monster) return drawLoot(chance, floor.loot);
  if (type === Boss) return floor.bossLoot;
  if (type === Altar) return drawLoot(chance, floor.altarLoot);
  if (type !== Chest) return [];
  return drawLoot(chance, chestAt(data.vq_rogueData, roomIndex, pos)?.loot);
}

/** Some blessings make him find more coins. */
function withBoons(player: Player, loot: ItemPair[]): ItemPair[] {
  // With a luck of 2500, 10 coins become 10 * 12500 / 10000 = 12.5, which `chance.whole` turns
  // into a whole number. Other items keep their amount.
  const { luck } = runOf(player);
  return loot.map(([key, amount]) =>
    Number(key) === COIN
      ? [key, player.chance.whole((amount * (WHOLE + luck)) / WHOLE)]
      : [key, amount],
  );
}
