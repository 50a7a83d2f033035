/** The team chapters, for the server and the screens. */
import type { TeamMate } from "../../../message/commands";
import type { TeamChapterData } from "../../../message/game/PlayModeMsg";
import type { UserDataGS2C } from "../../../message/game/UserDataGS2C";
import type { Seen } from "../../../message/seen";
import { userBaseInfo } from "../../../message/vq/userInfo";
import {
  furthestExploreEvent,
  VQTeamChapterParaTbl,
  VQTeamChapterTaskTbl,
  VQTeamChapterTbl,
} from "../../tbl";

/** A player as his teammates see him. */
export function mateRecord(data: Seen<UserDataGS2C>): TeamMate {
  const shown = new userBaseInfo();
  const fields = Object.entries(data).filter(([name]) => Object.hasOwn(shown, name));
  const [ids, levels] = antiquesOf(data.vq_antique.equipPos1);
  const { skinCloth, skinWeapon, skin2Weapon, skinWing } = data;
  return {
    ...shown,
    ...Object.fromEntries(fields),
    ...{ skinCloth, skinWeapon, skin2Weapon, skinWing },
    lv: data.shipGrade,
    power: data.combatPower,
    online: 1,
    antiqueIds: Object.values(ids),
    antiqueLvs: Object.values(levels),
  };
}

type Antique = Readonly<{ antiqueId: number; level: number }>;
type ByPlace = Record<string, number>;

/** Ids and levels of the magic weapons in use, by place; empty places are left out. */
export function antiquesOf(
  equips: Readonly<Record<string, Antique | undefined | null>>,
): [ids: ByPlace, levels: ByPlace] {
  const worn = Object.entries(equips).filter((entry): entry is [string, Antique] => !!entry[1]);
  return [
    Object.fromEntries(worn.map(([place, { antiqueId }]) => [place, antiqueId])),
    Object.fromEntries(worn.map(([place, { level }]) => [place, level])),
  ];
}

/** Of a team, the player among them. */
export const teamSize = (): number => VQTeamChapterParaTbl.getCfg(1)?.teamnumber ?? 0;

/** So many chapters pay on a day. */
export const winsADay = (): number => VQTeamChapterParaTbl.getCfg(1)?.costnumber ?? 0;

/** The chapter that comes next: after the last one won, as far as the exploration has opened them. */
export function currentChapter(data: UserDataGS2C): VQTeamChapterTbl | undefined {
  const open = VQTeamChapterTbl.findCFGByOpenCondition(furthestExploreEvent(data));
  const last = data.vq_teamChapterData.first.at(-1);
  if (!open || last === undefined) return open && VQTeamChapterTbl.ARRAY[0];
  return last + 1 < open.id ? VQTeamChapterTbl.getCfg(last + 1) : open;
}

export const isUnlocked = (data: UserDataGS2C, id: number): boolean =>
  id <= (currentChapter(data)?.id ?? 0);

export function whyNoTeam(data: UserDataGS2C, id: number): string | undefined {
  if (isUnlocked(data, id)) return undefined;
  const furthest = VQTeamChapterTbl.findCFGByOpenCondition(furthestExploreEvent(data));
  const isReached = furthest !== undefined && id <= furthest.id;
  return (!isReached && VQTeamChapterTbl.getCfg(id)?.conditiondesc) || "通关前一章首领解锁";
}

/** `mates` are those who come along already. */
export const whyNoMate = (mates: number): string | undefined =>
  mates >= teamSize() - 1 ? "人数已满" : undefined;

export function whyNoFight(mates: number, winsLeft: number): string | undefined {
  if (!whyNoMate(mates)) return "需组齐队员，才可以开始挑战";
  return winsLeft > 0 ? undefined : "今天的戏看完了，明天再来";
}

/** The reward for many wins that comes next, if he has won so often. */
export function dueTask({
  timesReward,
  times,
}: Pick<TeamChapterData, "times" | "timesReward">): VQTeamChapterTaskTbl | undefined {
  const next = VQTeamChapterTaskTbl.getCfg((timesReward.at(-1) ?? 0) + 1);
  return next && next.times <= times ? next : undefined;
}
