/** The guild's science. The server judges by this, and the screens show it. */
import { GuildScienceUnLockType } from "../../../message/enums";
import type { LearningScience } from "../../../message/commands";
import type { unionScienceItem } from "../../../message/vq/unionWorks";
import { type AttrPair, VQGuildScienceTbl } from "../../tbl";
import { sumProps } from "../VQProp/attributes";

/** An id is its line and one digit for the level. */
const LEVELS = [1, 2, 3, 4, 5] as const;
export const TOP_LEVEL = LEVELS.length;
const STEM_LENGTH = 4;

/** What the growth tree improves: the first value of an effect that is no attribute. */
export enum ScienceEffect {
  IdleCoins = 1,
  IdleExperience = 2,
  MineTime = 3,
  MarchSpeed = 4,
  HelpSeconds = 5,
  GatheredGoods = 6,
  MarchesKept = 7,
  RadarEvents = 8,
  DigsKept = 9,
  EscortSpeed = 10,
  WonderWork = 11,
}

export const levelOf = (id: number): number => id % 10;
export const stemOf = (id: number): string => String(id).slice(0, STEM_LENGTH);
export const lineOf = (id: number): number[] =>
  LEVELS.map((level) => Number(`${stemOf(id)}${level}`));

/** The level of the line that comes next: for the guild to unlock, or for the player to learn. 0 when all is done. */
export function realIdOf(
  id: number,
  unlocked: readonly string[],
  learned: readonly string[],
): number {
  return lineOf(id).find((one) => !unlocked.includes(`${one}`) || !learned.includes(`${one}`)) ?? 0;
}

/** The level that the guild unlocks next, whoever has learned what; 0 when it has them all. */
export const lockedIdOf = (id: number, unlocked: readonly string[]): number =>
  lineOf(id).find((one) => !unlocked.includes(`${one}`)) ?? 0;

/** How many levels of the line the list holds. */
export const levelsIn = (id: number, held: readonly string[]): number =>
  lineOf(id).filter((one) => held.includes(`${one}`)).length;

export interface UnlockCondition {
  type: GuildScienceUnLockType;
  /** The guild level, or the science that comes first. */
  data: number;
  /** The guild's level now. */
  extraParam?: number;
  isMet: boolean;
}

export function conditionsOf(
  { guild_level, former }: Pick<VQGuildScienceTbl, "guild_level" | "former">,
  guildLevel: number,
  unlocked: readonly string[],
): UnlockCondition[] {
  const { Lv, Predecessor } = GuildScienceUnLockType;
  return [
    { type: Lv, data: guild_level, extraParam: guildLevel, isMet: guildLevel >= guild_level },
    ...former.map((id) => ({ type: Predecessor, data: id, isMet: unlocked.includes(`${id}`) })),
  ];
}

/** Whether donations can go there: all that it rests on is there, and it is not. */
export function isOpen(id: number, guildLevel: number, unlocked: readonly string[]): boolean {
  const row = VQGuildScienceTbl.getCfg(id);
  return (
    row !== undefined &&
    !unlocked.includes(`${id}`) &&
    conditionsOf(row, guildLevel, unlocked).every(({ isMet }) => isMet)
  );
}

export const donatedTo = (id: number, donating: readonly unionScienceItem[]): number =>
  donating.find((one) => one.id === id)?.value ?? 0;

/** Why the guild's experience does not open a science yet. */
export const whyTooLittle = (
  id: number,
  donating: readonly unionScienceItem[],
): string | undefined =>
  donatedTo(id, donating) < (VQGuildScienceTbl.getCfg(id)?.unlock_exp ?? 0)
    ? "科技经验还不够，先捐一点"
    : undefined;

/** What still needs donations, in the order in which it gets them: the recommended science first. */
export function goalsOf(
  guildLevel: number,
  unlocked: readonly string[],
  donating: readonly unionScienceItem[],
): VQGuildScienceTbl[] {
  const isFirst = ({ id }: VQGuildScienceTbl) =>
    donating.some((one) => one.id === id && one.recommend);
  return VQGuildScienceTbl.getAllCfg()
    .filter(({ id, unlock_exp }) => donatedTo(id, donating) < unlock_exp)
    .filter(({ id }) => isOpen(id, guildLevel, unlocked))
    .toSorted((a, b) => Number(isFirst(b)) - Number(isFirst(a)));
}

/** `isAsked` while a request for it waits in the guild. */
export function whyNoHelp(
  { id, helps = 0 }: LearningScience,
  isAsked: boolean,
): string | undefined {
  if (isAsked) return "您已经加速过了";
  const most = VQGuildScienceTbl.getCfg(id)?.help_count ?? 0;
  return helps < most ? undefined : "能搭的手都搭过了，剩下的自己学";
}

type Effect = VQGuildScienceTbl["effect"][number];

const effectsOf = (learned: readonly string[]): Effect[] =>
  learned.flatMap((id) => VQGuildScienceTbl.getCfg(Number(id))?.effect ?? []);

/** The attributes that a member has of his sciences. */
export const scienceProps = (learned: readonly string[]): AttrPair[] =>
  sumProps([effectsOf(learned).filter((pair): pair is AttrPair => typeof pair[0] === "string")]);

/** What they improve of one kind. Its unit stands with the kinds, in the tables' notes. */
export const scienceEffect = (learned: readonly string[], kind: ScienceEffect): number =>
  effectsOf(learned).reduce((sum, [key, value]) => (key === kind ? sum + value : sum), 0);

/** What idling brings more, by item, in hundredths of a per cent. */
export const idleRaises = (learned: readonly string[]): Record<string, number> => ({
  MONEY: scienceEffect(learned, ScienceEffect.IdleCoins),
  101: scienceEffect(learned, ScienceEffect.IdleExperience),
});
