/** The records that the playback's functions work on. */
import type {
  ColourMatrix,
  Coroutine,
  DisplayNode,
  Picture,
  Skeleton,
  Templet,
} from "../../../../../engine";
import type { Camps, Positions, UnitType } from "../../../../message/enums";
import type { ActorInitParams } from "../../../../message/fight/actorParams";
import type { TurnEffect, TurnRecord } from "../../../../message/fight/turnRecords";
import type { ExploreUIEffect, WeaponSlots } from "../../../utils/VQViewUtils";
import type { Camera } from "../core/camera";
import type { Dir } from "../core/Dir";
import type { Vec2 } from "../core/rect";
import type { PlaybackClock } from "../core/time_scaled_async_tasks";
import type { Claw } from "./claw";

/** Both lie unscaled at the stage's 0, 0. */
export interface CombatLayers {
  combatLayer: DisplayNode;
  /** Above the other. */
  floatLayer: DisplayNode;
}

export enum DirNum {
  None = 0,
  Dir_B = 1,
}

export enum SpineViewState {
  Normal,
  /** Banished from the fight for a while. */
  Phased,
}

export interface SpineView {
  url: string;
  templet: Templet;
  /** In cells of the board. */
  tilePos: Vec2;
  defaultDir: Dir;
  dir: Dir;
  dirNum: DirNum;
  scale: number;
  /** From the feet to the top, as it is shown. */
  height: number;
  idleAnim: string;
  /** A cast is being acted, which nothing may replace. */
  lockAnim: boolean;
  state: SpineViewState;
  zOffset: number;
  lastAnim: string;
  lastLoop: boolean;
  frozenCount: number;
  /** On the playback's clock. */
  dieAnimEndTime: number;
  links: { sp: Skeleton; target: Actor }[];
  sk?: Skeleton;
}

export enum ActorFlags {
  None = 0,
  Soul = 1,
  Frozen = 2,
  /** It stands in the dark while others cast. */
  Dimmed = 4,
  /** Its last cast chose the next one by chance. */
  DrawsLot = 8,
}

export enum ActorHideFlags {
  Soul = 1,
  /** It has yet to run onto the board. */
  Entering = 2,
  /** It is made before the cast that calls it. */
  Summon = 4,
}

export enum ActorEvents {
  None = 0,
  /** For the bar over its head. */
  BuffsChanged = 1,
}

export interface ActorBuff {
  buffID: number;
  stackNum: number;
  endRound: number;
  /** Its values, which its text tells, are those of this level. */
  level: number;
  order: number;
  statusType: number;
}

export enum VFXFlags {
  None = 0,
  /** The turn waits for the effect. */
  SimWait = 1,
  /** A following effect lies just above its holder. */
  ActorTop = 2,
}

export interface LoopVFX {
  id: number;
  co: Coroutine;
  flags: VFXFlags;
  destroyed: boolean;
  /** From the holder's feet. */
  x: number;
  y: number;
  angle: number;
  sk?: Skeleton;
}

export interface Flash {
  sk: Skeleton;
  filter: ColourMatrix | undefined;
  colorFrames: readonly (readonly number[])[];
  /** How many updates a colour frame lasts. */
  frameTime: number;
  frame: number;
  colorFrame: readonly number[] | undefined;
}

export interface Actor {
  initParams: ActorInitParams;
  unitType: UnitType;
  pos: Positions;
  camp: Camps;
  view: SpineView;
  wingView?: SpineView;
  baseView?: SpineView;
  /** Loaded with the others, and never shown. */
  view2?: SpineView;
  shadow?: Picture;
  coroutines: Coroutine[];
  loopVFXs: Map<number, LoopVFX>;
  flash?: Flash;
  /** Until then it is tinted by a blow. */
  bruisedUntil: number;
  level: number;
  weaponSlots?: WeaponSlots;
  totalBedamage: number;
  destroyed: boolean;
  hp: number;
  hpMax: number;
  shield: number;
  shieldMax: number;
  rage: number;
  rageMax: number;
  energy: number;
  energyMax: number;
  /** What it cast last, and that skill's cooldown. */
  skill: number;
  skillCD: number;
  /** One entry for each kind, in the order of their icons. */
  buffs: ActorBuff[];
  /** The kind of each single buff; two casters may give the same kind. */
  buffInstances: Map<number, number>;
  /** The ids of the loop effects that its buffs hold. */
  buffVFXs: Set<number>;
  skillsCanCast: number[];
  flags: ActorFlags;
  hideFlags: number;
  events: ActorEvents;
  useFightView: boolean;
  /** Texts over one actor follow one another. */
  nextPopupTime: number;
  /** Buffs that come together make one shimmer. */
  nextShimmerTime: number;
}

export enum ShieldState {
  Loading,
  Spawn,
  Idle,
}

export interface Shield {
  camp: Camps;
  url: string;
  state: ShieldState;
  templet: Templet;
  x: number;
  y: number;
  dir: Dir;
  sk?: Skeleton;
}

export interface Bullet {
  sk: Skeleton;
}

export interface CombatPlayer {
  layers: CombatLayers;
  /** Its 0, 0 is the middle of the screen. */
  root: DisplayNode;
  camera: Camera;
  bg: Picture | undefined;
  /** The land whose board is drawn. */
  ground: string;
  /** Tiles and shadows. */
  groundLayer: DisplayNode;
  barLayer: DisplayNode;
  debugLayer: DisplayNode;
  /** How many rows of tiles each camp has. */
  tileRows: number;
  /** The opening zoom is over: from now on the ground keeps its size on the screen. */
  hasOpened: boolean;
  /** How dark the field is around a cast, 0 to 1, and how dark it is to become. */
  shade: number;
  targetShade: number;
  actors: Actor[];
  /** Those that have left the list, and are still fading. */
  leavingActors: Set<Actor>;
  shields: Shield[];
  bullets: Bullet[];
  onceVFXs: Skeleton[];
  /** Unseen players that keep the pixels of the effects to come, by address. */
  preparedVFXs: Map<string, Skeleton>;
  claw: Claw;
  clock: PlaybackClock;
  /** Sequences that the turn waits for, and those that it does not. */
  coroutines: Coroutine[];
  tempCoroutines: Coroutine[];
  /** Its speed is the product of these. */
  timeScales: number[];
  /** That product in the last update, for what starts between two updates. */
  timeScale: number;
  turns: TurnRecord[];
  /** Of the next turn to take. */
  turnIndex: number;
  turnData: TurnRecord | undefined;
  actionIndex: number;
  /** How many turns it has taken in all. */
  globalTurnIndex: number;
  /** The effects of the running action that have been applied. */
  shownEffects: Set<TurnEffect>;
  /** Banners raised in this turn. */
  skillCounter: number;
  round: number;
  logicRound: number;
  isFinished: boolean;
  isActing: boolean;
  isPaused: boolean;
  /** The ground and all figures can be seen. */
  isReady: boolean;
  /** A figure cannot be loaded. The fight goes on without its picture. */
  hasFailed: boolean;
  /** Hears every damage and heal as it is shown; the camp is the target's. */
  onNumber?: (isDamage: boolean, value: number, camp: Camps) => void;
  uiEffect?: ExploreUIEffect;
  destroyed: boolean;
}
