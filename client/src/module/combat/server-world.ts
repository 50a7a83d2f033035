import { timer } from "../../../../engine";
import type { FightInputs, FightResult } from "../../../message/commands";
import { Camps, TurnInput } from "../../../message/enums";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { getBigSkillGuildState } from "../../utils/VQViewUtils/bigSkillGuide";
import * as playback from "./playback";
import {
  type BattleWorld,
  type CombatLayers,
  CombatFinishCode,
  type ServerWorldOptions,
  WorldFlags,
} from "./world/BattleWorld";
import { createWorldWithLevelID } from "./world/localWorlds";

/** The last one has time to fall. */
const END_SECONDS = 0.6;
const SECONDS_BETWEEN_FIGHTS = 3;
/** 29 of 100 turns, as a progress, come back as a little less than 29. */
const ROUNDING = 1e-6;

/** Has the fight computed anew with all inputs so far. Gives nothing when that fails. */
export type CastFn = (inputs: FightInputs) => Promise<FightResult | undefined>;

export enum WorldEvent {
  None = 0,
  NextFight,
  End,
}

export interface PlayCursor {
  playerIndex: number;
  turnIndex: number;
  globalIndex: number;
}

/** Plays what the server has computed: one fight, or several in a row. */
export class ServerWorld implements BattleWorld {
  readonly player: playback.CombatPlayer;
  readonly inputs: FightInputs = [];
  bigSkillRequestTurn = -1;
  running = true;
  curPlayerIndex = -1;
  endTimer: number | undefined = undefined;
  event = WorldEvent.None;

  private isAsking = false;
  /** The player has asked for it, and an answer is on its way. */
  private wantsSkip = false;
  /** From a fight's last turn to the next fight, or to the end. */
  private isPlayedOut = false;
  /** The screen's auto switch was on in this frame. */
  private wantsAuto = false;
  /** In this turn nothing more is told of the switch. */
  private failedTurn = -1;

  constructor(
    layers: CombatLayers,
    public fightResult: FightResult,
    private readonly castFn: CastFn | undefined,
    readonly options: ServerWorldOptions,
  ) {
    this.player = playback.createCombatPlayer(layers, options);
  }

  /** How much has been played, from 0 to 1. */
  get progress(): number {
    return Math.min(1, this.player.globalTurnIndex / Math.max(1, this.turnsBefore(Infinity)));
  }

  /** What the server was last told of the switch. */
  private get isAuto(): boolean {
    return this.inputs.findLast(isSwitch)?.input === TurnInput.AutoCast;
  }

  private get isSteered(): boolean {
    return (
      this.castFn !== undefined && !((this.options.flags ?? WorldFlags.None) & WorldFlags.CantCast)
    );
  }

  private get mayAsk(): boolean {
    return (
      this.isSteered &&
      this.running &&
      this.curPlayerIndex >= 0 &&
      !this.isAsking &&
      !this.isPlayedOut &&
      !playback.isCombatPlayerPaused(this.player)
    );
  }

  update(dt: number, speed: number): number {
    this.event = WorldEvent.None;
    if (this.running) {
      if (this.curPlayerIndex < 0) this.start();
      this.tellAuto();
      const { timeScales } = this.player;
      timeScales.push(speed);
      let isFinished: boolean;
      try {
        isFinished = playback.updateCombatPlayer(this.player, dt);
      } finally {
        timeScales.pop();
      }
      if (isFinished && !this.isAsking && !this.isPlayedOut) this.advance();
    }
    this.updateEndTimer(dt);
    return this.event;
  }

  /** One a turn. */
  castBigSkill(skillIndex = 0): boolean {
    const { player } = this;
    if (!this.mayAsk || this.hasTapped(player.globalTurnIndex)) return false;
    if (!playback.isBigSkillCanCast(player, skillIndex)) return false;
    this.castBigSkillWithInput(TurnInput.CastBigSkill1 + skillIndex);
    return true;
  }

  /** The server hears only of the switch going on and off, so an automatic fight never waits for it. */
  autoCastBigSkill(): void {
    this.wantsAuto = true;
  }

  castBigSkillWithInput(input: TurnInput): void {
    const frame = this.player.globalTurnIndex;
    this.inputs.push({ frame, input });
    this.bigSkillRequestTurn = frame;
    playback.trimCombatPlayerTurns(this.player);
    void this.asyncCast(this.inputs);
  }

  async asyncCast(inputs: FightInputs): Promise<void> {
    this.isAsking = true;
    playback.pauseCombatPlayer(this.player);
    const result = await this.castFn?.([...inputs]);
    this.isAsking = false;
    if (!this.running) return;
    playback.resumeCombatPlayer(this.player);
    // Without an answer the fight goes on as if nothing had been tapped.
    this.reFight(result ?? this.fightResult);
    if (!result) this.inputs.pop();
    this.failedTurn = result ? -1 : this.bigSkillRequestTurn;
    if (this.wantsSkip) this.skip();
  }

  /** Appends the turns from the last input on. */
  reFight(fightResult: FightResult): void {
    this.fightResult = fightResult;
    const played = (this.inputs.at(-1)?.frame ?? 0) - this.turnsBefore(this.curPlayerIndex);
    const turns = fightResult.turns[this.curPlayerIndex].slice(played);
    playback.pushCombatPlayerTurns(this.player, turns);
  }

  updateEndTimer(dt: number): void {
    if (this.endTimer === undefined || (this.endTimer -= dt) > 0) return;
    this.endTimer = undefined;
    this.stop(CombatFinishCode.Normal);
  }

  end(code: CombatFinishCode): void {
    const last = playback.getLastTurn(this.player);
    this.event = WorldEvent.End;
    this.options.finishCallback?.(code, this, last?.blueAliveNum ?? 0, last?.redAliveNum ?? 0);
  }

  getPlayCursor(progress: number): PlayCursor {
    const { turns } = this.fightResult;
    const globalIndex = Math.floor(progress * this.turnsBefore(Infinity) + ROUNDING);
    let [playerIndex, turnIndex] = [0, globalIndex];
    while (playerIndex < turns.length && turnIndex >= turns[playerIndex].length)
      turnIndex -= turns[playerIndex++].length;
    return { playerIndex, turnIndex, globalIndex };
  }

  countDown(counter: number, cb: () => void): void {
    if (counter <= 0) return cb();
    E.ins.event(EventName.VQ_COMBAT_NEXT_RED_UNITS_COUNTER, counter);
    timer.once(1000, this, () => this.countDown(counter - 1, cb));
  }

  exit(): void {
    this.stop(CombatFinishCode.Exit);
  }

  back(): void {
    this.stop(CombatFinishCode.Back);
  }

  /**
   * Nobody taps from here on, so the rest is computed anew with all big skills. That answer, and one to a
   * cast that is on its way, it waits for: how the fight ends is not known before.
   */
  skip(): void {
    if (!this.running) return;
    this.wantsSkip = true;
    if (this.isAsking) return;
    const { globalTurnIndex } = this.player;
    const hasMore = this.curPlayerIndex >= 0 && globalTurnIndex < this.turnsBefore(Infinity);
    if (this.isSteered && hasMore && !this.isAuto && this.failedTurn !== globalTurnIndex) {
      // The next fight of several would begin meanwhile.
      timer.clearAll(this);
      return this.castBigSkillWithInput(TurnInput.AutoCast);
    }
    this.hurryTo(this.fightResult.turns.length);
    this.stop(CombatFinishCode.Skip);
  }

  destroy(): void {
    this.running = false;
    timer.clearAll(this);
    if (!this.player.destroyed) playback.destroyCombatPlayer(this.player);
  }

  private start(): void {
    const { turns } = this.fightResult;
    const cursor = this.getPlayCursor(this.options.startProgress ?? 0);
    this.hurryTo(cursor.playerIndex);
    if (cursor.playerIndex < turns.length) this.showFight(cursor.playerIndex, cursor.turnIndex);
    else this.advance();
    this.player.globalTurnIndex = cursor.globalIndex;
  }

  private advance(): void {
    this.isPlayedOut = true;
    const next = this.curPlayerIndex + 1;
    if (next >= this.fightResult.turns.length) this.endTimer = END_SECONDS;
    else this.countDown(SECONDS_BETWEEN_FIGHTS, () => this.showFight(next));
  }

  /** Applies all fights before that one at once. */
  private hurryTo(playerIndex: number): void {
    for (let index = Math.max(0, this.curPlayerIndex); index < playerIndex; index++) {
      if (index > this.curPlayerIndex) this.showFight(index);
      playback.skipCombatPlayerTurns(this.player);
    }
  }

  /**
   * Red keeps its wounds from fight to fight, but neither its buffs nor what it has summoned. Blue
   * comes with its own wards.
   */
  private showFight(index: number, turnIndex = 0): void {
    const { player } = this;
    const { turns, redUnits, blueUnits } = this.fightResult;
    const red = redUnits.filter((unit) => unit !== null);
    const wounds = red.map(({ uid }) => {
      const actor = playback.findActor(player, uid);
      if (!actor) return undefined;
      const { hp, shield, totalBedamage } = actor;
      return { hp, shield, totalBedamage };
    });
    playback.destroyActors(player, Camps.Red);
    playback.fadeOutAndDestroyActors(player, Camps.Blue);
    playback.destroyShields(player, Camps.Blue);
    playback.createActors(player, Camps.Red, red);
    playback.createActors(player, Camps.Blue, blueUnits[index]);
    playback.setActorsPowersFromParams(player, red, blueUnits[index]);
    red.forEach(({ uid }, at) => {
      const actor = playback.findActor(player, uid);
      if (actor && wounds[at]) playback.skipEntrance(Object.assign(actor, wounds[at]));
    });
    playback.seekCombatPlayerTurns(player, [...turns[index]], turnIndex);
    this.curPlayerIndex = index;
    this.isPlayedOut = false;
    this.event = WorldEvent.NextFight;
  }

  private tellAuto(): void {
    const { wantsAuto } = this;
    this.wantsAuto = false;
    if (wantsAuto === this.isAuto || !this.mayAsk) return;
    if (this.failedTurn === this.player.globalTurnIndex) return;
    this.castBigSkillWithInput(wantsAuto ? TurnInput.AutoCast : TurnInput.None);
  }

  private hasTapped(frame: number): boolean {
    const last = this.inputs.at(-1);
    return last?.frame === frame && !isSwitch(last);
  }

  private turnsBefore(playerIndex: number): number {
    return this.fightResult.turns
      .slice(0, playerIndex)
      .reduce((sum, { length }) => sum + length, 0);
  }

  private stop(code: CombatFinishCode): void {
    if (!this.running) return;
    this.running = false;
    timer.clearAll(this);
    this.end(code);
  }
}

const isSwitch = ({ input }: FightInputs[number]): boolean =>
  input === TurnInput.AutoCast || input === TurnInput.None;

/** Without a `castFn` it is only watched. */
export function createServerWorld(
  layers: CombatLayers,
  fightResult: FightResult,
  castFn: CastFn | undefined,
  options: ServerWorldOptions,
): ServerWorld {
  return new ServerWorld(layers, fightResult, castFn, options);
}

/**
 * While the guide to the big skills is due, a fight of the client's own in place of the server's. It may
 * end otherwise than that one is settled: no fight for a reward begins so.
 */
export function createServerWorldOrGuideWorld(
  mainLevelID: number,
  layers: CombatLayers,
  fightResult: FightResult,
  castFn: CastFn,
  options: ServerWorldOptions = {},
): BattleWorld {
  if (!getBigSkillGuildState()) return new ServerWorld(layers, fightResult, castFn, options);
  return createWorldWithLevelID(layers, mainLevelID, (_, world) => {
    options.finishCallback?.(CombatFinishCode.Normal, world, 1, 0);
    return true;
  });
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_COMBAT_NEXT_RED_UNITS_COUNTER]: [seconds: number];
  }
}
