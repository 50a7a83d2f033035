/*
 * Scores pieces and writes out the difference; a missing piece counts as 0, so filling an empty
 * slot gains the whole score.
 */
import type { EquipGS2C } from "../../../../message/game/EquipGS2C";
import { StringUtils } from "../../../utils/StringUtils";
import { EquipMgr } from "../EquipMgr";
import { wornAt } from "../slots";

export const scoreOf = (piece: EquipGS2C | undefined): number =>
  piece ? EquipMgr.ins.getScore(piece) : 0;

/** Over what its slot wears now. */
export const scoreGain = (piece: EquipGS2C): number => scoreOf(piece) - scoreOf(wornAt(piece.pos));

/**
 * No change is written with a plus. The sign is added by hand, so the number itself goes in
 * without one.
 */
export const signed = (gain: number): string =>
  (gain < 0 ? "-" : "+") + StringUtils.convertNum(Math.abs(gain));
