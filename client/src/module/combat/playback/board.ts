/**
 * Where things stand. The board is seen from the side: its x runs through the lanes towards the
 * eye, its y from Red on the right to Blue on the left.
 */
import {
  FRONT_ROW,
  LANE_STEP,
  MIDDLE_LANE,
  onBoard,
  ROW_STEP,
} from "../../../../../art/scenes/places/battleBoard";
import { ActorType, Camps, Positions } from "../../../../message/enums";
import { isBigBoss } from "../../../utils/VQViewUtils/heroRecords";
import { Dir } from "../core/Dir";
import type { Vec2 } from "../core/rect";
import { getCol, getTilePos } from "../logic/board";
import type { Actor, CombatPlayer } from "./records";

/** The middle of the drawn ground, which is the root's 0, 0. */
export const GROUND_MIDDLE: Vec2 = { x: 540, y: 1080 };

export const cCellSize = onBoard(ROW_STEP, MIDDLE_LANE)[0] - GROUND_MIDDLE.x;
/** Below 0: the front rows stand closer than a cell to the centre line. */
const cCombatDist = (FRONT_ROW / ROW_STEP - 1) * cCellSize;
const cRedCellScale = 1;
export const cViewAxisY: Vec2 = { x: -1, y: 0 };
const cMeleeAOEOffsets = [0.1, -0.25, 0.1, 0.25];

/** Dog and lamp watch from the rim nearest to the eye. */
const OFF_THE_GRID: Partial<Record<Positions, Vec2>> = {
  [Positions.NormalPosPartner]: { x: 1.56, y: 1.15 },
  [Positions.NormalPosGhost]: { x: 1.56, y: 1.85 },
  [Positions.PosMain]: { x: 0, y: 1.5 },
};

const RIM_STEP = 0.6;
/** In rows. On his own place a boss's head would hide whoever stands across from him. */
const BOSS_STEP_BACK = 0.25;
/** Of those behind him: farther back, the screen's edge would cut wings and tails. */
const MATE_STEP_BACK = 0.1;

/** Both camps show their fronts, and look at each other. */
export function getCampDefaultDir(camp: Camps): Dir {
  return camp === Camps.Blue ? Dir.East : Dir.South;
}

/** At one place of the rim each further team of a camp stands farther out. */
export function getBoardPosition(
  _player: CombatPlayer,
  camp: Camps,
  pos: Positions,
  team = 0,
): Vec2 {
  const rim = OFF_THE_GRID[pos];
  const { x, y } = rim ?? getTilePos(Camps.Blue, pos);
  const depth = y + (rim ? team * RIM_STEP : 0) + cCombatDist / cCellSize;
  return camp === Camps.Red ? { x: x * cRedCellScale, y: -depth } : { x, y: depth };
}

/** A boss keeps back from the centre line, and makes his whole lane give way. */
export function getHome(player: CombatPlayer, actor: Actor): Vec2 {
  const { camp, pos, initParams } = actor;
  const place = getBoardPosition(player, camp, pos, initParams.team);
  const lane = getCol(pos);
  const isBossHere = (one: Actor) => one.camp === camp && getCol(one.pos) === lane && isBoss(one);
  if (lane === 0 || !player.actors.some(isBossHere)) return place;
  const back = isBoss(actor) ? BOSS_STEP_BACK : MATE_STEP_BACK;
  return { ...place, y: place.y + (camp === Camps.Red ? -back : back) };
}

export const isBoss = ({ initParams }: Actor): boolean =>
  initParams.type === ActorType.GuildBoss ||
  ("cfgID" in initParams && isBigBoss(initParams.type, initParams.cfgID));

export function getMeleeAOEPosition(_player: CombatPlayer, camp: Camps): Vec2 {
  const d = (camp === Camps.Blue ? -cCombatDist : cCombatDist) / cCellSize;
  return { x: cMeleeAOEOffsets[camp * 2], y: cMeleeAOEOffsets[camp * 2 + 1] + d };
}

/** From cells to the root's space. */
export function calcViewPos({ x, y }: Vec2): Vec2 {
  const [left, top] = onBoard(cViewAxisY.x * y * ROW_STEP, MIDDLE_LANE + x * LANE_STEP);
  return { x: left - GROUND_MIDDLE.x, y: top - GROUND_MIDDLE.y };
}

/** What is nearer to the eye is drawn later. */
export function calcZOrder(_x: number, y: number): number {
  return Math.round(y) * 4; // leaves room for wings and effects around a figure
}

/** The depths in the root of all that is no figure. */
export const Depth = {
  Ground: -1e5,
  Tiles: -9e4,
  Links: -8e4,
  Effects: 2e4,
  Bars: 5e4,
  Debug: 6e4,
} as const;
