/** What the battle screen asks of a fight, whoever computes it, and what a fight asks of its playback. */
import type { ActorInitParams } from "../../../../message/fight/actorParams";
import type { Camps, TurnRecord, UnitInitInfo } from "../logic";
import type { WorldFightSign } from "../WorldFightSign";

export enum WorldFlags {
  None = 0,
  CanBack = 1,
  CanExit = 2,
  ExitWithoutConfirm = 4,
  CantCast = 8, // a fight that is only watched
  HighLightAutoCast = 16, // the auto button stays lit, and cannot be switched off
}

export enum CombatFinishCode {
  Normal = 1,
  Skip,
  Back,
  Exit,
}

export enum CombatPlayerFlags {
  None = 0,
  ZoomOnBegin = 1,
}

/** The kinds of play that the client simulates itself. */
export enum GamePlayType {
  MainLevel = 1, // also the cross-server arena
  JiangHuQieCuo, // arena
  WuLinJinBang, // elite arena
  BiWuDaHui, // ladder
  BaoZangZhengDuo, // treasure battle
  LingShouMiJing, // boss wanted
}

/** The display layers of the battle screen. A world only hands them on to the playback. */
export interface CombatLayers {}

/** The playback of one battle. */
export interface CombatPlayer {
  /** Its speed is the product of these. */
  timeScales: number[];
}

/** The playback enters these operations in `game` as `combat_player`. */
export interface CombatPlayback {
  createCombatPlayer(
    layers: CombatLayers,
    options: Omit<BattleWorldOptions, "finishCallback">,
  ): CombatPlayer;
  destroyCombatPlayer(player: CombatPlayer): void;
  createActors(player: CombatPlayer, camp: Camps, units: readonly ActorInitParams[]): void;
  setActorsPowers(player: CombatPlayer, uidToPower: ReadonlyMap<number, UnitInitInfo>): void;
  setCombatPlayerTurns(player: CombatPlayer, turns: TurnRecord[], turnIndex: number): void;
  /** True when the turns have been played out. */
  updateCombatPlayer(player: CombatPlayer, dt: number): boolean;
  isBigSkillCanCast(player: CombatPlayer, skillIndex: number): boolean;
}

declare module "../../../game" {
  interface Game {
    combat_player: CombatPlayback;
  }
}

/** How a local world tells its end. Nobody reads the answer. */
export type LocalFinishCallback = (win: boolean, world: BattleWorld) => boolean;

export interface BattleWorldOptions<Finish = LocalFinishCallback> {
  finishCallback?: Finish;
  fightSign?: WorldFightSign;
  flags?: WorldFlags;
  playerFlags?: CombatPlayerFlags;
  bgURL?: string;
  levelID?: number;
  skipRound?: number; // from this round on the screen offers to skip
  startProgress?: number; // of fights that the server has computed
  userdata?: unknown;
}

export interface BattleWorld {
  readonly player: CombatPlayer;
  readonly options: BattleWorldOptions<unknown>;
  /** Which of several fights in a row is shown; the screen builds its bars and buttons when it changes. */
  readonly curPlayerIndex: number;
  /** `dt` in seconds. Answers the frame's event code, 0 for none. */
  update(dt: number, speed: number): number;
  /** Answers whether the request was taken. */
  castBigSkill(slot?: number): boolean;
  autoCastBigSkill(): void;
  exit(): void;
  destroy(): void;
  /** Called when the player has cast the big skill that the guide asked for. */
  __endDelayNextFinish?(): void;
}
