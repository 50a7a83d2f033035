import type { ItemPair } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";

export enum HangUpState {
  Ing = 1,
  Max = 2,
}

/** Something that gathers while the player is away, as the hang-up button shows it. */
export interface HangUpSource {
  /** A find that has no rate, such as a collectible, is shown by its icon alone. */
  readonly isCollection?: boolean;
  /** Some hours' finds can be had at once, for nothing. */
  readonly isQuickFree?: boolean;
  getSKName(): string;
  /** The first of `idle` is the resting loop. */
  getAni(): [idle: readonly string[], full: readonly string[]];
  /** How often an hour `getReward()` comes. */
  getSpeed(): number;
  getReward(): ItemPair[];
  /** In seconds. */
  getCurTime(): number;
  getMaxTime(): number;
}

/** Where hundreds come, a tenth of a piece tells nobody anything. */
const MANY = 100;
export const shownRate = (amount: number): string =>
  StringUtils.convertNum(amount < MANY ? Math.round(amount * 10) / 10 : Math.round(amount));

export const DOG_SKELETON = "gouzi";
export const DOG_ANIMATIONS: ReturnType<HangUpSource["getAni"]> = [
  ["idle_a", "idle2_a", "attack_1_a"],
  ["idle4_a", "idle5_a"],
];
export const TOO_EARLY = "距离上次奖励领取时间不足";
/** The row of `VQModule` whose currencies the screens of idling show. */
export const CAMP_MODULE = 25;

export const DOG_URL = `dynamic/ui/VQDogPlace/SK/${DOG_SKELETON}`;
export const personURL = (name: string): string => `dynamic/skin/person/${name}`;
