import { eCmdType } from "../../../client/message/commands";
import { eTeamtype, ServerCounter, squareEventEnum } from "../../../client/message/enums";
import { toJson } from "../../../client/message/json";
import { squareData, squareEvent } from "../../../client/message/vq/playModeData";
import { isPastLastPoint } from "../../../client/src/module/VQLevel/rules";
import {
  VQExploreAFKRoomTbl,
  VQExploreBossListTbl,
  VQExploreChapterTbl,
} from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { count, grant, sync } from "../../players";
import { Refused, refuse } from "../../refuse";
import { wholeNumber } from "../../requests";
import { playerState } from "../../state";
import { againstLevel, onServerFight } from "../fights";
import { exploreSpeedOf } from "../privileges";
import { countPrivilegeStep, privilegedLoot, privilegesOf } from "./squarePrivileges";
import { lineOf, takeStep } from "./steps";

/** No square reaches further from its first cell. */
const MOST_OFFSET = 10_000;
/** So many kinds of monsters are about. With each boss who goes home one of them leaves, and another comes. */
const KINDS = 4;

/** Only the square that he has reached last is kept. */
export const stayOf = playerState("square", () => ({ record: new squareData(), eventsMade: 0 }));

export function squareBossesBeaten(player: Player, roomId: number): number {
  const { record } = stayOf(player);
  return record.roomId === roomId ? record.killBossNum : 0;
}

/** The square at a chapter's end: monsters without end, and after so many of them each of its bosses. */
export function square(server: GameServer): void {
  server.onCommand(eCmdType.squareData, (player, [roomId]) => {
    const room = roomOf(player);
    if (!room || room.id !== roomId) refuse(Refused.Outdated);
    const stay = stayOf(player);
    if (stay.record.roomId !== room.id)
      stay.record = Object.assign(new squareData(), { roomId: room.id, quyu: 1 });
    refill(player, room);
    player.push(eCmdType.plazaPrivilegeInfo, { texts: [toJson(privilegesOf(player))] });
    return { texts: [toJson(stay.record)] };
  });

  server.onCommand(eCmdType.plazaPrivilegeInfo, (player) => ({
    texts: [toJson(privilegesOf(player))],
  }));

  // Whoever had met all bosses of his square has, though more of them have come to it since.
  server.onWake((player) => {
    const { record } = stayOf(player);
    const bosses = VQExploreBossListTbl.getCfgsByRoomId(record.roomId);
    const isPastLast = record.count >= (bosses.at(-1)?.triggerTimes ?? Infinity);
    if (isPastLast && !Object.values(record.event).some(isBoss)) record.killBossNum = bosses.length;
  });

  server.onCommand(eCmdType.squareEventPoi, (player, [x, y], [guid]) => {
    const { event } = findEvent(player, guid);
    for (const offset of [x, y]) wholeNumber(offset, -MOST_OFFSET, MOST_OFFSET);
    Object.assign(event, { x, y });
    return { numbers: [x, y], texts: [guid] };
  });

  server.onCommand(eCmdType.squareEventOver, (player, _, [guid, by]) => {
    const { room, record, event } = findEvent(player, guid);
    if (event.activate) refuse(Refused.ConditionUnmet);
    const isTrace = isBoss(event);
    const times = exploreSpeedOf(player, server.now);
    const loot = takeStep(player, {
      times,
      stamina: room.powerConsume,
      dropRows: [room.dropType],
      potRates: "quality_rate2",
      boost: (drawn) => privilegedLoot(player, drawn),
      isFight: !isTrace,
      isAuto: !!by,
    });
    record.count += times;
    record.regionCount += times;
    if (isTrace) event.activate = true;
    else delete record.event[guid];
    refill(player, room);
    countPrivilegeStep(player);
    player.send(loot);
    sync(player, "vq_exploreChapterData");
    return { texts: [guid, toJson(record)] };
  });

  onServerFight(server, eTeamtype.squareBoss, (player, { row: levelId, guid }) => {
    const { room, event } = findEvent(player, guid);
    const boss = bossesOf(room).find(({ id }) => id === event.id);
    if (!event.activate || boss?.bossFightId !== levelId) refuse(Refused.Outdated);
    return {
      fight: againstLevel(player, levelId),
      settle({ isWin }) {
        const { record } = stayOf(player);
        if (!isWin || !record.event[guid]) return {};
        delete record.event[guid];
        record.lastkillBossId = boss.id;
        record.killBossNum++;
        refill(player, room);
        count(player, ServerCounter.BossesBeaten);
        player.push(eCmdType.squareEventOver, { texts: [guid, toJson(record)] });
        return { reward: grant(player, boss.bossReward) };
      },
    };
  });
}

const isBoss = ({ type }: squareEvent): boolean => type === squareEventEnum.boos;

const bossesOf = (room: VQExploreAFKRoomTbl) => VQExploreBossListTbl.getCfgsByRoomId(room.id);

/** None while he is still on the chapter's line. */
function roomOf(player: Player): VQExploreAFKRoomTbl | undefined {
  const line = lineOf(player);
  const [id = 0] = VQExploreChapterTbl.getCfg(line.curExploreChapterId)?.afkExploreRoomGroup ?? [];
  return isPastLastPoint(line) ? VQExploreAFKRoomTbl.getCfg(id) : undefined;
}

function findEvent(player: Player, guid: string) {
  const room = roomOf(player);
  const { record } = stayOf(player);
  if (room?.id !== record.roomId || !Object.hasOwn(record.event, guid)) refuse(Refused.Outdated);
  return { room, record, event: record.event[guid] };
}

/**
 * The player is in the region of the next boss. That boss is found by the exploration that reaches
 * his `triggerTimes`, so his event goes ahead of the monsters.
 */
function refill(player: Player, room: VQExploreAFKRoomTbl): void {
  const stay = stayOf(player);
  const { record } = stay;
  const boss = bossesOf(room).at(record.killBossNum);
  if (boss && boss.regionId !== record.quyu)
    Object.assign(record, { quyu: boss.regionId, regionCount: 0, event: {} });

  const make = (fields: Partial<squareEvent>) => {
    const idx = ++stay.eventsMade;
    // A key that is a number would change the order of the events.
    const guid = `e${idx}`;
    return { [guid]: Object.assign(new squareEvent(), { guid, idx, x: null, y: null }, fields) };
  };
  const events = Object.values(record.event);
  const monsters = events.filter((event) => !isBoss(event)).length;
  if (boss && monsters === events.length && record.count + 1 >= boss.triggerTimes)
    record.event = { ...make({ type: squareEventEnum.boos, id: boss.id }), ...record.event };
  const first = Math.min(record.killBossNum, Math.max(0, room.monsterSet.length - KINDS));
  const kinds = room.monsterSet.slice(first, first + KINDS);
  for (let made = monsters; made < room.eventNum; made++)
    Object.assign(record.event, make({ id: player.chance.pick(kinds) }));
}
