/*
 * Splits what a draw message holds into prizes and points by the tag on its bag entries, and
 * grades the prizes by their item's quality.
 */
import type { LotteryMsg } from "../../../message/game/TreasureHuntMsg";
import type { ItemPair } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { shownGrade } from "../item/rewardLook";
import { POINTS_TAG } from "./rules";

/** What a draw has brought, without the points that come on top. */
export const prizesOf = ({ invArr }: LotteryMsg): ItemPair[] =>
  invArr
    .filter(({ z7z8Str }) => z7z8Str !== POINTS_TAG)
    .flatMap((inv) => ItemMgr.getItemArr(inv, true));

/**
 * Hands out the first tagged pair alone; undefined when no entry bears the tag.
 */
export const pointsOf = ({ invArr }: LotteryMsg): ItemPair | undefined =>
  invArr
    .filter(({ z7z8Str }) => z7z8Str === POINTS_TAG)
    .flatMap((inv) => ItemMgr.getItemArr(inv, true))[0];

/** 1 to 7. */
export const gradeOf = ([key]: ItemPair): number => shownGrade(ItemMgr.getQuality(key));
/**
 * The 1 keeps an empty list from giving -Infinity.
 */
export const bestGrade = (prizes: readonly ItemPair[]): number =>
  Math.max(1, ...prizes.map(gradeOf));
