export {
  FakeTrapTypeEm,
  FakeTricksTypeEm,
  FakeWorldMonsterSubTypeEm,
  FakeWorldMosnterMonsterTypeEm,
  ProsheticsCmdTypeEm,
  TileMapTexAreaTypeEm,
  WorldObjectDirEm,
  WorldObjectProsheticsTypeEm,
  WorldObjectTypeEm,
} from "../../../message/enums";

/** One diamond of the world's grid, and the tile size of every map. */
export const FakeWorldGridWH = { w: 162, h: 94 } as const;

/** By `WorldObjectDirEm`: the signs of x and y of what lies before one who faces that way. */
export const FACING_SIGNS = [
  [0, 0],
  [-1, -1],
  [-1, 1],
  [1, -1],
  [1, 1],
] as const;

/** What the scene asks of the main screen's controls. */
export interface MainViewWish {
  /** The size of the dark's opening about the hero; 1 is the whole. */
  aperture?: number;
  /** A page of the explore button's `m_findBig`. */
  findBig?: number;
  /** What waits in the big world. In a dungeon or a boss's room it goes, with all that tells of the chapter. */
  hasMiniMap?: boolean;
  hasBottomBar?: boolean;
  /** The plaque tells of a boss. */
  showsBoss?: true;
  /** The controls slide in again. */
  comesBack?: true;
}

/** A higher layer is drawn above a lower one. */
export enum FakeWorldLayerTypeEm {
  Min,
  Map,
  MapGridIcon,
  Shadow,
  /** Figures, the nearer before the farther. */
  Object,
  /** The dark and the lamps. What lies above it keeps its colours. */
  Light,
  Effect,
  PopInfo,
  Max,
}

/** An action travels as its name. The attacks follow each other, so that one can be drawn by lot. */
export enum WorldObjectActionEm {
  idle = 1,
  idle2,
  run,
  behit,
  die,
  attack_1,
  attack_claw,
  attack_spell,
  claw_fall,
  jump,
}

/** Other names for a hero's actions: each plays the action of the same number. */
export enum WordObjectHeroGJActionEm {
  none = 0,
  stand = WorldObjectActionEm.idle,
  walk = WorldObjectActionEm.run,
  attack = WorldObjectActionEm.attack_1,
}
