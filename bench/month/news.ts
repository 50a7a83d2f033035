/** What a week has that was not there before. */
import { ExploreType, TaskLine } from "../../client/message/enums";
import {
  actOf,
  POINTS_A_CHAPTER,
  storyAfter,
  storyBefore,
} from "../../client/src/module/VQLevel/rules";
import {
  VQExploreBossListTbl,
  VQExploreChapterTbl,
  VQExploreEventSpecialTbl,
  VQFunctionOpenTbl,
  VQTaskTbl,
} from "../../client/src/tbl";
import { squareBossesBeaten } from "../../server/features/explore/square";
import type { Phone } from "./Phone";

/** Within so much of his own power are his equals. */
const EVEN = 0.1;

/** All that he has met since the first evening. */
export interface Met {
  scenes: number;
  goals: number;
  functions: number;
}

export function metBy(phone: Phone): Met {
  const { curId } = phone.data.newTask;
  return {
    scenes: scenesOnTheWay(phone) + scenesInSquares(phone),
    goals: VQTaskTbl.rows.filter((row) => row.task_type === TaskLine.Main && row.id < curId).length,
    functions: VQFunctionOpenTbl.getAllCfg().filter(({ id }) => phone.has(id)).length,
  };
}

/** Of so many whom he is offered. `powers` are theirs against his own. */
export function evenAmong(offered: number, powers: readonly number[]): number {
  const even = powers.filter((power) => Math.abs(power - 1) <= EVEN);
  return (offered * even.length) / Math.max(powers.length, 1);
}

export const actAt = (phone: Phone): number => actOf(chapterAt(phone));

export function hasEnded(phone: Phone): boolean {
  const last = VQExploreEventSpecialTbl.rows.filter(({ id }) => chapterOf(id)).at(-1);
  return lastPast(phone, ExploreType.boss) >= (last?.id ?? Infinity);
}

const chapterAt = ({ data }: Phone): number =>
  data.vq_exploreChapterData.exploreDic[ExploreType.explore].curExploreChapterId;

/** Nothing is told of the bosses before the first is due. */
const lastPast = ({ data }: Phone, type: ExploreType): number =>
  data.vq_exploreChapterData.exploreDic[type]?.maxExploreEventId ?? 0;

const chapterOf = (eventId: number): VQExploreChapterTbl | undefined =>
  VQExploreChapterTbl.getCfg(Math.floor(eventId / POINTS_A_CHAPTER));

/** What is told before a fight and after it is one scene. */
function scenesOnTheWay(phone: Phone): number {
  return VQExploreEventSpecialTbl.rows.filter(({ id }) => {
    const type = chapterOf(id)?.chapterType;
    const isPast = !!type && id <= lastPast(phone, type);
    return isPast && (storyBefore(id) > 0 || storyAfter(id) > 0);
  }).length;
}

function scenesInSquares(phone: Phone): number {
  const here = chapterAt(phone);
  return VQExploreChapterTbl.rows
    .filter(({ id }) => id <= here)
    .flatMap(({ id, afkExploreRoomGroup: [square] }) => {
      const guards = VQExploreBossListTbl.getCfgsByRoomId(square);
      const isPast = id < here;
      return isPast ? guards : guards.slice(0, squareBossesBeaten(phone.player, square));
    })
    .filter(({ frontDialogId }) => frontDialogId).length;
}
