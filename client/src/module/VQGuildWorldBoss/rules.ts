/** The sandworm's hours, moods, tiers and drums: for the server and the screens. */
import { slgMonsterType } from "../../../message/enums";
import {
  type ItemPair,
  VQGuildWorldActivitySettingTbl,
  VQGuildWorldActivityTbl,
  VQGuildWorldBossDrumTbl,
  VQGuildWorldBossRewardTbl,
  VQGuildWorldBossSettingTbl,
  VQGuildWorldMonsterTbl,
} from "../../tbl";
import { dayStart, SECONDS_PER_HOUR } from "../../utils/calendar";
import { WHOLE } from "../VQProp/attributes";
import { GuildActivity, Period, secondsOfTime } from "../VQGuildWorld/rules/activities";

/** `VQGuildWorldBossReward.type` */
export enum TierKind {
  Guild = 1,
  Personal = 2,
}

/** `VQGuildWorldBossDrum.type` */
export enum DrumKind {
  Own = 1,
  Everybody = 2,
}

/** An element that a rally is blessed with; it is the `type` of the pets that help. */
export enum Blessing {
  None = 0,
  Fire = 1,
  Ice = 2,
  Wind = 3,
}

/** Attribute and raise, in ten-thousandths. */
export type DrumEffect = [key: string, value: number];

/** Its moods, the mildest first. */
export const worms = (): VQGuildWorldMonsterTbl[] =>
  VQGuildWorldMonsterTbl.getAllCfg()
    .filter(({ type }) => type === slgMonsterType.sandworm)
    .sort((a, b) => a.level - b.level);

export const wormOfLevel = (level: number): VQGuildWorldMonsterTbl | undefined =>
  worms().find((row) => row.level === level);

export function tiersOf(monsterId: number, kind: TierKind): VQGuildWorldBossRewardTbl[] {
  return VQGuildWorldBossRewardTbl.getAllCfg()
    .filter((row) => row.monster_id === monsterId && row.type === kind)
    .sort((a, b) => a.pointInterval - b.pointInterval);
}

/** The tiers that a damage has reached, of which the last claimed stage was `claimed`. */
export const dueTiers = (
  monsterId: number,
  kind: TierKind,
  damage: number,
  claimed = 0,
): VQGuildWorldBossRewardTbl[] =>
  tiersOf(monsterId, kind).filter(
    ({ pointInterval, rewardStage }) => damage >= pointInterval && rewardStage > claimed,
  );

/** The guild's goods grow by what its best member has earned. */
export const multiplied = (goods: readonly ItemPair[], factor: number): ItemPair[] =>
  goods.map(([key, count]) => [key, Math.ceil(Number((count * factor).toFixed(4)))]);

const twoDigits = (value: number): string => String(value).padStart(2, "0");

/** "19:00" */
export const timeText = ([hour, minute]: readonly number[]): string =>
  `${twoDigits(hour)}:${twoDigits(minute)}`;

/** The hours from which the leaders choose. */
export const startTimes = (): string[] =>
  (VQGuildWorldBossSettingTbl.getCfg(1)?.activity_time_begin ?? []).map(timeText);

/** Of a guild that has chosen none. */
export const usualStart = (): string =>
  VQGuildWorldActivityTbl.getCfg(GuildActivity.Sandworm)?.opentime[0].slice(0, 5) ?? "19:00";

/** The hour that it stays, on the calendar day of `time`. */
export function visitOn(time: number, start: string): Period {
  const begin = dayStart(time) + secondsOfTime(start);
  return new Period(begin, begin + (VQGuildWorldActivitySettingTbl.boss_duration_time ?? 0));
}

/** Whether tomorrow's hour may be chosen now. */
export function isSettingAt(time: number): boolean {
  const [from = 0, to = 0] = VQGuildWorldActivitySettingTbl.boss_set_time ?? [];
  const hour = (time - dayStart(time)) / SECONDS_PER_HOUR;
  return hour >= from && hour < to;
}

export const whyNoSetting = (time: number): string | undefined =>
  isSettingAt(time) ? undefined : "本时段不可设置";

export function whyNoSoothing(isAwake: boolean, hitsLeft: number): string | undefined {
  if (!isAwake) return "它还没翻身，先别吵它";
  return hitsLeft > 0 ? undefined : "今天哄够了，嗓子歇一歇";
}

/** In "GOLD"; none once all drums of the day are beaten. */
export const drumPrice = (count: number): number | undefined =>
  VQGuildWorldBossSettingTbl.drum_number?.[count];

/** `isDone`: it has turned over and sleeps on. */
export function whyNoDrum(
  comesToday: boolean,
  isDone: boolean,
  beaten: number,
): string | undefined {
  if (!comesToday) return "它今天不来，鼓先歇着";
  if (isDone) return "它睡着了，明天再敲";
  return drumPrice(beaten) === undefined ? "今天敲够了，手都红了" : undefined;
}

/** Its mood is that of the whole day once somebody has soothed it. `chosenAt`: when it has last been talked into one. */
export function whyNoMood(
  isAwake: boolean,
  guildDamage: number,
  chosenAt: number,
  now: number,
): string | undefined {
  if (isAwake) return "它正翻着身，这会儿劝不动";
  if (guildDamage > 0) return "今天哄过它了，明天再换";
  const left = chosenAt + (VQGuildWorldBossSettingTbl.getCfg(1)?.choose_cd ?? 0) - now;
  return left > 0 ? `它才听进去，${Math.ceil(left)}秒后再改` : undefined;
}

export const drumsADay = (): number => VQGuildWorldBossSettingTbl.drum_number?.length ?? 0;

export const drumText = ({ desc, effect }: VQGuildWorldBossDrumTbl): string =>
  desc.replace("{0}", String(effect / 100));

/** Each pet of the element that a rally has been blessed with adds to its damage. */
export function blessed(damage: number, element: Blessing, pets: readonly number[]): number {
  const [[, bonus] = [0, 0]] = VQGuildWorldBossSettingTbl.prop_up ?? [];
  const helping =
    element === Blessing.None ? 0 : pets.filter((type) => type === Number(element)).length;
  return Math.round(damage * (1 + (bonus * helping) / WHOLE));
}
