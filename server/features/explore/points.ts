/*
 * Settles the client's reports of battles on the chapter line. A report must name the point the
 * player stands at. A win is paid through `takeStep`, moves the line on by one point and may wake
 * the boss; a loss leaves stamina and line as they were. Either way the line's data is sent again,
 * and the report goes back last.
 */
import { ExploreEventType, ExploreType, ServerCounter } from "../../../client/message/enums";
import { VQ_Battle_Msg } from "../../../client/message/vq/VQExploreChapterGS2C";
import { pointOf, treasureRoomAt } from "../../../client/src/module/VQLevel/rules";
import {
  type ItemPair,
  VQExploreChapterTbl,
  VQExploreEventSpecialTbl,
  VQExploreRoomTbl,
} from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { sync } from "../../players";
import { countForNotes } from "../../players/notes";
import { Refused, refuse } from "../../refuse";
import { exploreSpeedOf } from "../privileges";
import { isBossDue, wakeBoss } from "./chapters";
import { countFortuneStep, fortunateLoot } from "./fortunes";
import { lineOf, takeStep } from "./steps";

/** Takes the points of the line, each once and in their order. A lost one costs nothing. */
export function points(server: GameServer): void {
  server.onRecord(VQ_Battle_Msg, (player, report) => {
    const line = lineOf(player);
    const isOnLine = player.data.vq_exploreChapterData.curExploreType === ExploreType.explore;
    const event = VQExploreEventSpecialTbl.getCfg(line.curExploreEventId);
    const chapter = VQExploreChapterTbl.getCfg(line.curExploreChapterId);
    // Because a win moves the line on, the same report sent twice is refused here the second time,
    // before anything is paid.
    if (!isOnLine || !event || !chapter || report.battle !== event.id) refuse(Refused.Outdated);

    if (report.isWin) {
      const room = VQExploreRoomTbl.getCfg(event.room_id);
      // A point can hold a chest of its own room and one of the chapter's treasure room, so zero,
      // one or two are counted.
      const chests = [room, treasureRoomAt(chapter, event.id)].flatMap((one) => {
        const found = findsAt(one, event.id);
        return found.length > 0 ? [found] : [];
      });
      const times = event.notdouble ? 1 : exploreSpeedOf(player, server.now);
      // `takeStep` may refuse for stamina or a full bag, so it runs before the line is touched.
      const loot = takeStep(player, {
        times,
        boost: (drawn) => fortunateLoot(player, drawn, times),
        stamina: chapter.powerConsume,
        dropRows: room?.rewardType ?? [],
        potRates: event.chapterFinalPoint ? "quality_elite_rate" : "quality_rate",
        finds: chests.flat(),
        isFight: event.type !== ExploreEventType.Dialogue,
        isAuto: report.param !== "",
      });
      countFortuneStep(player, times);
      // Winning point 1005 sets the furthest point to 1005 and the current one to 1006.
      line.maxExploreEventId = event.id;
      line.curExploreEventId = event.id + 1;
      // The way back is closed, so the notes take any other box as well.
      if (chests.length > 0) countForNotes(player, ServerCounter.BoxesOpened, chests.length);
      if (isBossDue(player)) wakeBoss(player);
      player.send(loot);
    }
    sync(player, "vq_exploreChapterData");
    player.send(report);
  });
}

/**
 * Places in `rewardPoint` match the numbered rewards: with points [3, 6, 9], point 6 is at place 1
 * and gives `branchReward2`. A missing room or point gives place -1, and so no finds.
 */
function findsAt(room: VQExploreRoomTbl | undefined, eventId: number): ItemPair[] {
  const at = room?.rewardPoint?.indexOf(pointOf(eventId)) ?? -1;
  return [room?.branchReward1, room?.branchReward2, room?.branchReward3][at] ?? [];
}
