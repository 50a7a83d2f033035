import { ExploreType, Sex, TaskLine } from "../../client/message/enums";
import { FormationOne } from "../../client/message/game/FormationMsg";
import { SkillMSG } from "../../client/message/game/SkillMSG";
import { EquipPos } from "../../client/message/game/UserEquipMsg";
import { HERO_ID } from "../../client/message/lineup";
import { VQ_ExploreData } from "../../client/message/vq/VQExploreChapterGS2C";
import { FIRST_CHAPTER, POINTS_A_CHAPTER } from "../../client/src/module/VQLevel/rules";
import { VQExploreChapterTbl, VQTaskTbl } from "../../client/src/tbl";
import type { Player } from "../Player";
import { furnishDeck } from "./collectibles";
import { grant } from "./inventory";
import { refreshPower } from "./power";
import { giveMainTask, giveTitleTasks, refreshTasks } from "./tasks";

const EQUIP_SLOTS = 8;
export const FULL_STAMINA = 150;
const BAG_ROOM = { equBagCount: 200, depEquCount: 200, deputyBagCount: 200, collectionCount: 100 };
/** The lad's head and the plain chat frame, until the player chooses. */
const FIRST_LOOKS = { sex: Sex.Male, headIcon: 1, curChat: 1 };
/** The kitchen knife: without a normal attack the hero would only stand there. */
const FIRST_SKILL = 1001;

/** What an account finds at its first login: alone at the mouth of the well, with no role yet. */
export function makeBeginner(player: Player, svrOpenTime: number): void {
  const { data } = player;
  Object.assign(data, FIRST_LOOKS, {
    ID: player.id,
    nickname: `探宝人${player.id}`,
    cLv: 1,
    svrOpenTime,
  });
  Object.assign(data.bagData, BAG_ROOM);
  data.equipData.equipPosArr = Array.from({ length: EQUIP_SLOTS }, (_, at) =>
    EquipPos.with({ idx: at + 1 }),
  );
  data.skillArr = [SkillMSG.with({ id: FIRST_SKILL })];
  data.formationData.formationArr = [FormationOne.with({ idx: [1], deputyId: [HERO_ID] })];
  data.playerData.mainLevelId = 1;
  standAt(player, FIRST_CHAPTER, 0);
  grant(player, [["POWER", FULL_STAMINA]]);
  giveMainTask(
    player,
    VQTaskTbl.getAllCfg().find((task) => task.task_type === TaskLine.Main)?.id ?? 0,
  );
  giveTitleTasks(player);
  furnishDeck(player);
  refreshPower(player);
  refreshTasks(player);
}

/** The role is made: its days are counted from `now`. */
export function createRole({ data }: Player, now: number): void {
  data.create_time = data.createtime = now;
  data.nicknameGuid = data.nickname;
}

/** Puts the player into a chapter of the line, with so many of its points behind him. */
export function standAt({ data }: Player, chapterId: number, pointsCleared: number): void {
  const lastBoss = chapterId > FIRST_CHAPTER ? (chapterId - 1) * POINTS_A_CHAPTER + 1 : 0;
  const point = chapterId * POINTS_A_CHAPTER + pointsCleared;
  const chapters = VQExploreChapterTbl.getAllCfg().filter(
    ({ id, chapterType }) => chapterType === ExploreType.explore && id < chapterId,
  );
  data.vq_exploreChapterData.maxBossId = lastBoss;
  data.vq_exploreChapterData.curExploreType = ExploreType.explore;
  data.vq_exploreChapterData.exploreDic[ExploreType.explore] = VQ_ExploreData.with({
    curExploreChapterId: chapterId,
    curExploreEventId: point + 1,
    maxExploreEventId: pointsCleared > 0 ? point : lastBoss,
    battleTimes: chapters.reduce((sum, { total }) => sum + total, pointsCleared),
  });
}
