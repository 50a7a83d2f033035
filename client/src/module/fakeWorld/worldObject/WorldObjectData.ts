import type { Callback, PointLike } from "../../../../../engine";
import type { WeaponSlots } from "../../../utils/VQViewUtils/players";
import type { WorldObjectDirEm, WorldObjectTypeEm } from "../FakeWorldDefines";
import type { ScriptData } from "../script/records";
import type { WorldObject } from "./WorldObject";

export interface SkinData {
  path: string;
  /** In the skeleton's units. The height places head bars, numbers and the aim of drops. */
  width?: number;
  height?: number;
  scale?: number;
  dir?: WorldObjectDirEm;
  fixedDir?: boolean;
  type?: WorldObjectTypeEm;
  /** A monster's rank. */
  monsterType?: number;
  /** The object starts hidden; showing it clears this. */
  hide?: boolean;
  defaultAction?: string;
  /** Written by the skin. */
  curAction?: string;
  /** The object, unless it is a hero, is removed when its animation stops. */
  playOnceAutoDestroy?: boolean;
  /** Its animations "a" and "b" are chosen by the facing. */
  isEffect?: boolean;
  shadowHide?: boolean;
  /** Not dimmed behind walls. */
  opaque?: boolean;
  /** The piece of fashion that a hero wears as wings. */
  wing?: number;
  weapon?: WeaponSlots;
  auraVFX?: string;
  auraScale?: number;
  /** Above 0: drawn over all figures. Below 0: under them. */
  zOrder?: number;
}

export interface MoveData {
  /** World units a second. */
  speed: number;
  /** Written by the movement: the speed in force, and the cell of the position, unrounded. */
  curSpeed?: number;
  tX?: number;
  tY?: number;
}

export interface HpBarData {
  /** A hero's name. A monster's bar has none. */
  name?: string;
  titleId?: number;
}

export interface MonsterTitleData {
  /** A row of `VQMonsterTitle`. */
  id: number;
  /** 0 is not told. */
  level: number;
}

/** A circle `[r]` about an object, or a rectangle `[w, h]` in the units of the map's objects. */
export interface ShapeData {
  radius?: number[];
  /** A rectangle's corners in the world: x0, y0, x1, y1 … */
  area?: number[];
  disable?: boolean;
}

export interface InteractiveData extends ShapeData {
  /** What the object does when the hero reaches it. Without this its steps are played. */
  onEnter?: (object: WorldObject) => void;
}

export interface RogueTrapData extends ShapeData {
  cfgId?: number;
}

export interface RogueBlockData {
  /** The corners as cells of the block's room: tx0, ty0, tx1, ty1 … */
  tilePoints: number[];
  area?: number[];
  disable?: boolean;
}

export interface AreaData {
  index: number;
  type: number | string;
  /** In cells. */
  width: number;
  height: number;
  /** Written by the area: the world cells that it covers, row by row. */
  areaPoints?: PointLike[];
}

export interface ClickData {
  cb?: Callback | null;
}

export interface FollowData {
  followObjId: number;
  /** Whoever is larger than a dog keeps farther behind. */
  heel?: number;
}

/** Each entry for which a component is registered makes one, in the order of the keys. */
export interface WorldObjectData extends ScriptData {
  skin?: SkinData;
  move?: MoveData;
  hpBar?: HpBarData;
  monsterTitle?: MonsterTitleData;
  interactive?: InteractiveData;
  stickTo?: { pos: PointLike };
  follow?: FollowData;
  area?: AreaData;
  click?: ClickData;
  rogueTrap?: RogueTrapData;
  rogueBlock?: RogueBlockData;
  roguePort?: object;

  /** World-wide. */
  oid?: number;
  mapIndex?: number;
  /** The place in the units of the map's objects. */
  initX?: number;
  initY?: number;
  /** Shown and updated wherever it stands. */
  updateFroce?: boolean;
  isAliveInRogue?: boolean;
  /** The kind of map object that made it, for the labyrinth's tiny map. */
  rogueKind?: string;
  targetOids?: number[];
}
