import { game } from "../../../game";
import {
  Arena,
  Camps,
  type Combat,
  getUnitInitInfos,
  isBlueWin,
  isCombatOver,
  pushStatistic,
  simulateToCondition,
  turnByTurn,
  TurnInput,
  type TurnRecord,
} from "../logic";
import {
  type BattleWorld,
  type BattleWorldOptions,
  type CombatLayers,
  type CombatPlayback,
  type CombatPlayer,
  WorldFlags,
} from "./BattleWorld";
import type { Fight } from "./levelFight";

/** A fight that the client simulates itself, a turn whenever the playback has shown the one before. */
export class LocalWorld implements BattleWorld {
  readonly curPlayerIndex = 0;
  readonly combat: Combat;
  readonly player: CombatPlayer;

  /** The player has left it before its end. */
  wasLeft = false;

  private readonly playback: CombatPlayback;
  /** Never cleared: effects that outlast their turn still read its records. */
  private readonly arena = new Arena();
  /** The big skill that the player has tapped for the next turn. */
  private tapped = TurnInput.None;
  private lastTurn: TurnRecord | undefined;
  /** The screen's auto switch: as it stood in the last frame, and whether it is on in this one. */
  private isAuto = false;
  private wantsAuto = false;
  private isRunning = true;
  private isDestroyed = false;

  constructor(
    layers: CombatLayers,
    { combat, red, blue }: Fight,
    readonly options: BattleWorldOptions,
  ) {
    const playback = game.combat_player;
    if (!playback)
      throw new Error("a battle world needs the playback: game.combat_player is not loaded");
    this.combat = combat;
    this.playback = playback;
    this.player = playback.createCombatPlayer(layers, options);
    playback.createActors(this.player, Camps.Red, red);
    playback.createActors(this.player, Camps.Blue, blue);
    playback.setActorsPowers(this.player, getUnitInitInfos(combat));
    this.simulateTurn();
  }

  private get takesInput(): boolean {
    return this.isRunning && !((this.options.flags ?? WorldFlags.None) & WorldFlags.CantCast);
  }

  update(dt: number, speed: number): number {
    if (!this.isRunning) return 0;
    this.isAuto = this.wantsAuto;
    this.wantsAuto = false;
    const { timeScales } = this.player;
    timeScales.push(speed);
    let isPlayedOut: boolean;
    try {
      isPlayedOut = this.playback.updateCombatPlayer(this.player, dt);
    } finally {
      timeScales.pop();
    }
    if (!isPlayedOut) return 0;
    if (isCombatOver(this.combat)) this.finish(isBlueWin(this.lastTurn));
    else this.simulateTurn();
    return 0;
  }

  /** It comes in the turn after the one on screen. */
  castBigSkill(slot = 0): boolean {
    if (!this.takesInput || !this.playback.isBigSkillCanCast(this.player, slot)) return false;
    this.tapped = TurnInput.CastBigSkill1 + slot;
    return true;
  }

  autoCastBigSkill(): void {
    this.wantsAuto = true;
  }

  /** Who leaves has lost. */
  exit(): void {
    this.wasLeft ||= this.isRunning;
    this.finish(false);
  }

  /** Nobody taps from here on: the big skills are cast by themselves. */
  skip(): void {
    if (!this.isRunning) return;
    this.isAuto = true;
    this.playback.skipCombatPlayerTurns(this.player);
    while (!isCombatOver(this.combat)) {
      this.simulateTurn();
      this.playback.skipCombatPlayerTurns(this.player);
    }
    this.finish(isBlueWin(this.lastTurn));
  }

  destroy(): void {
    if (this.isDestroyed) return;
    this.isDestroyed = true;
    this.isRunning = false;
    this.playback.destroyCombatPlayer(this.player);
  }

  private simulateTurn(): void {
    if (!this.isRunning) return;
    const input = this.tapped || (this.isAuto ? TurnInput.AutoCast : TurnInput.None);
    const turns = simulateToCondition(this.arena, this.combat, turnByTurn, input);
    this.tapped = this.combat.overtakenInput;
    this.lastTurn = turns[0];
    this.playback.setCombatPlayerTurns(this.player, turns, 0);
  }

  private finish(win: boolean): void {
    if (!this.isRunning) return;
    this.isRunning = false;
    pushStatistic(this.combat);
    this.options.finishCallback?.(win, this);
  }
}
