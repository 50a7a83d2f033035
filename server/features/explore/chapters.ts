/*
 * Leads the player from the end of a chapter to its boss and, after a win, into the next chapter.
 * Opening the boss wakes him and switches the player over; the fight is then allowed only while
 * that boss is awake and due. The progress lives in vq_exploreChapterData, with one record for
 * each kind of exploration. Helpers change these records without sending them, and switchTo,
 * called last, syncs the whole.
 */
import {
  eTeamtype,
  ExploreType,
  FunctionOpenType,
  ServerCounter,
} from "../../../client/message/enums";
import {
  VQ_ChangeExploreChapterC2GS,
  VQ_ExploreData,
  VQ_OpenExploreChapterC2GS,
} from "../../../client/message/vq/VQExploreChapterGS2C";
import { firstEventOf, isPastLastPoint } from "../../../client/src/module/VQLevel/rules";
import {
  VQExploreBossListTbl,
  VQExploreChapterTbl,
  VQExploreEventSpecialTbl,
  VQMainLevelTbl,
} from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { count, grant, requireFunction, sync } from "../../players";
import { Refused, refuse } from "../../refuse";
import { againstLevel, onServerFight } from "../fights";
import { noteBossFight } from "../orders/pushGifts";
import { rematch, tellStars } from "./difficulties";
import { squareBossesBeaten } from "./square";
import { lineOf } from "./steps";

const CAMP_CHAPTER = 1;

/** From a chapter's end to its boss, and on to the next chapter. */
export function chapters(server: GameServer): void {
  server.onRecord(VQ_OpenExploreChapterC2GS, (player, request) => {
    if (request.exploreChapterId !== bossChapterOf(player)) refuse(Refused.Outdated);
    if (!isBossDue(player)) refuse(Refused.ConditionUnmet);
    wakeBoss(player);
    switchTo(player, ExploreType.boss);
    player.send(request);
  });

  // Going back to the line needs no check. The boss must already be awake, and the camp's record
  // is set to its first event on every visit.
  server.onRecord(VQ_ChangeExploreChapterC2GS, (player, request) => {
    const { exploreType } = request;
    if (exploreType === ExploreType.boss) {
      if (!isBossAwake(player)) refuse(Refused.ConditionUnmet);
    } else if (exploreType === ExploreType.campsite) {
      requireFunction(player, FunctionOpenType.Campsite, server.now);
      enterChapter(player, exploreType, CAMP_CHAPTER);
    } else if (exploreType !== ExploreType.explore) refuse(Refused.BadRequest);
    switchTo(player, exploreType);
    player.send(request);
  });

  onServerFight(server, eTeamtype.mainBoss, (player, { row: eventId }) => {
    // A boss who is already beaten is fought as a rematch, wherever the player stands. Only when
    // there is none do the story's conditions apply.
    const again = rematch(player, eventId);
    if (again) return again;
    // Asked at the start and again at settlement, as the player's state may change during the
    // fight. The story reward is paid only if the boss is still the one due.
    const isHere = () => isBossAwake(player) && eventId === firstEventOf(bossChapterOf(player));
    if (player.data.vq_exploreChapterData.curExploreType !== ExploreType.boss || !isHere())
      refuse(Refused.Outdated);
    const levelId = VQExploreEventSpecialTbl.getCfg(eventId)?.mainLevel ?? 0;
    const level = VQMainLevelTbl.getCfg(levelId) ?? refuse(Refused.NotOpen);
    return {
      fight: againstLevel(player, level.id),
      settle({ isWin, isVoid }) {
        if (!isVoid) noteBossFight(player, eventId, isWin);
        const isFirstWin = isWin && isHere();
        // Before switchTo, so that its sync carries the passed boss too. Won, lost or void, the
        // fight ends with the player back on the line.
        if (isFirstWin) passBoss(player, eventId);
        switchTo(player, ExploreType.explore);
        return { reward: isFirstWin ? grant(player, level.reward) : undefined };
      },
    };
  });
}

/** The chapter's points and the bosses of its square lie behind him, and its own boss does not. */
export function isBossDue(player: Player): boolean {
  const line = lineOf(player);
  const [square = 0] =
    VQExploreChapterTbl.getCfg(line.curExploreChapterId)?.afkExploreRoomGroup ?? [];
  const guards = VQExploreBossListTbl.getCfgsByRoomId(square).length;
  // Compares event ids, so it relies on later bosses having higher ones: a maxBossId of 3001
  // covers the boss of chapter 3 and all before him.
  const isBeaten =
    player.data.vq_exploreChapterData.maxBossId >= firstEventOf(bossChapterOf(player));
  return isPastLastPoint(line) && !isBeaten && squareBossesBeaten(player, square) >= guards;
}

/** Gives the boss his record. He waits there until he is beaten. */
export function wakeBoss(player: Player): void {
  enterChapter(player, ExploreType.boss, bossChapterOf(player));
}

function isBossAwake(player: Player): boolean {
  const boss = player.data.vq_exploreChapterData.exploreDic[ExploreType.boss];
  return boss?.curExploreChapterId === bossChapterOf(player) && isBossDue(player);
}

/**
 * A boss has a chapter number of his own between two chapters of the line: from chapter 2 the
 * table leads to boss chapter 3, whose fight is event 3001, and from there to chapter 4. 0 means
 * that no chapter follows.
 */
function bossChapterOf(player: Player): number {
  return VQExploreChapterTbl.getCfg(lineOf(player).curExploreChapterId)?.nextChapter ?? 0;
}

/** After the last boss of all the player stays in the last square. */
function passBoss(player: Player, eventId: number): void {
  const progress = player.data.vq_exploreChapterData;
  const boss = progress.exploreDic[ExploreType.boss];
  // Read before the boss's record is cleared, since it hangs on the chapter noted there. maxBossId
  // must also rise before tellStars, which finds a record only for bosses up to that id. Clearing
  // the chapter puts the boss to sleep.
  const next = VQExploreChapterTbl.getCfg(boss.curExploreChapterId)?.nextChapter;
  progress.maxBossId = boss.maxExploreEventId = eventId;
  boss.battleTimes++;
  tellStars(player, boss.curExploreChapterId);
  boss.curExploreChapterId = boss.curExploreEventId = 0;
  if (next) enterChapter(player, ExploreType.explore, next);
  count(player, ServerCounter.BossesBeaten);
}

function enterChapter({ data }: Player, exploreType: ExploreType, chapterId: number): void {
  // An existing record is kept, so its battleTimes and highest event outlast the move; only the
  // current chapter and event are replaced.
  const record = (data.vq_exploreChapterData.exploreDic[exploreType] ??= VQ_ExploreData.with({
    exploreType,
  }));
  record.curExploreChapterId = chapterId;
  record.curExploreEventId = firstEventOf(chapterId);
}

function switchTo(player: Player, type: ExploreType): void {
  player.data.vq_exploreChapterData.curExploreType = type;
  sync(player, "vq_exploreChapterData");
}
