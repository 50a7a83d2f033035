/** What client and server both judge the level trials by. */
import type { AchieveData } from "../../../message/game/AchievementMsg";
import type { OneTrialData } from "../../../message/game/PlayModeMsg";
import { VQTrialGift2Tbl, VQTrialLevelTbl, VQTrialTaskTbl, VQTrialTbl } from "../../tbl";

export enum ReceiveStatus {
  NotReceived = 0,
  CanReceive = 1,
  Received = 2,
}

export const trialOfDay = (day: number): VQTrialTbl | undefined =>
  VQTrialTbl.getAllCfg().find(({ star_time, end_time }) => star_time <= day && day <= end_time);

export const tasksOf = (trialId: number): VQTrialTaskTbl[] =>
  VQTrialTaskTbl.getAllCfg().filter(({ trial_id }) => trial_id === trialId);

export const totalOf = (data: AchieveData, mission: number): number =>
  data.getType1One(mission, 0)?.[0].val ?? 0;

/** Only what was done since the player came to the trial. One that is over has no `base` any more. */
export function progressOf(
  { mission }: VQTrialTaskTbl,
  record: OneTrialData | undefined,
  data: AchieveData,
): number {
  const before = record?.base[mission];
  return before === undefined ? 0 : totalOf(data, mission) - before;
}

export function taskStatus(
  row: VQTrialTaskTbl,
  record: OneTrialData | undefined,
  data: AchieveData,
): ReceiveStatus {
  if (record?.tasks.includes(row.ID)) return ReceiveStatus.Received;
  return record && progressOf(row, record, data) >= row.value1
    ? ReceiveStatus.CanReceive
    : ReceiveStatus.NotReceived;
}

export const packsOf = (trialId: number): VQTrialGift2Tbl[] =>
  VQTrialGift2Tbl.getAllCfg().filter(({ trial_id }) => trial_id === trialId);

/** How often the pack can still be bought in its trial. */
export function packsLeft({ ID, limit_count }: VQTrialGift2Tbl, record?: OneTrialData): number {
  const bought = record?.packs.filter((id) => id === ID).length ?? 0;
  return Math.max(0, limit_count - bought);
}

/** Beyond the last range one stays on the last level. */
export function levelAt(trialId: number, score: number): VQTrialLevelTbl | undefined {
  const rows = VQTrialLevelTbl.getArr(trialId);
  const last = rows.at(-1);
  return (
    rows.find(({ lowerlimit, uplimit }) => lowerlimit <= score && score <= uplimit) ??
    (last && score >= last.uplimit ? last : undefined)
  );
}

/** The next level whose reward is due, or 0. The own level's waits until the level is filled. */
export function dueLevel(trialId: number, record: OneTrialData | undefined): number {
  const reached = record && levelAt(trialId, record.score);
  if (!reached) return 0;
  const due = VQTrialLevelTbl.getArr(trialId).find(
    ({ ID, uplimit }) =>
      !record.r1Arr.includes(ID) &&
      (ID < reached.ID || (ID === reached.ID && record.score >= uplimit)),
  );
  return due?.ID ?? 0;
}
