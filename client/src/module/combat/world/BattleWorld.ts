/** What the battle screen asks of a fight, whoever computes it, and what a fight asks of its playback. */
import type * as playback from "../playback/operations";
import type { CombatLayers, CombatPlayer } from "../playback/records";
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

export type { CombatLayers, CombatPlayer };

/** The playback enters its operations in `game` as `combat_player`, once it is loaded. */
export type CombatPlayback = typeof playback;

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
  roundMax?: number; // shown on the screen, where a mode has a limit of its own
  startProgress?: number; // of fights that the server has computed
  userdata?: unknown;
}

/** How a server's world tells its end, with the living of both camps in its last turn. */
export type ServerFinishCallback = (
  code: CombatFinishCode,
  world: BattleWorld,
  blueAlive: number,
  redAlive: number,
) => void;

export type ServerWorldOptions = BattleWorldOptions<ServerFinishCallback>;

export interface BattleWorld {
  readonly player: CombatPlayer;
  readonly options: BattleWorldOptions<unknown>;
  /** Which of several fights in a row is shown; the screen builds its bars and buttons when it changes. */
  readonly curPlayerIndex: number;
  /** `dt` in seconds. Answers the frame's event code, 0 for none. */
  update(dt: number, speed: number): number;
  /** Answers whether the request was taken. */
  castBigSkill(slot?: number): boolean;
  /** The screen calls it in every frame in which its auto switch is on. */
  autoCastBigSkill(): void;
  exit(): void;
  /** Goes to the end at once. */
  skip(): void;
  /** Leaves the screen; the fight may go on in the background. */
  back?(): void;
  destroy(): void;
  /** Called when the player has cast the big skill that the guide asked for. */
  __endDelayNextFinish?(): void;
}
