/** A computed fight on a bare stage, with bars and banners: for tests, pictures and figures. */
import {
  clock,
  Coroutine,
  DisplayNode,
  type Handler,
  releaseOwner,
  stage,
} from "../../../../../engine";
import type { ActorInitParams } from "../../../../message/fight/actorParams";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import * as L from "../logic";
import * as playback from "../playback";
import { createCombatOf, makeMonstersInitParamsFromGroup } from "../world";
import { BLUE_TEAM, makeSampleTeam, RED_TEAM } from "./sampleTeams";

/**
 * Each entry's `uid` has to be unique over both lists, which `sampleCamps` ensures by filling them
 * from one allocator.
 */
export interface Camps {
  red: ActorInitParams[];
  blue: ActorInitParams[];
}

/** The sample team against a group of monsters, or against the other sample team. */
export function sampleCamps(groupID?: number): Camps {
  const ids = new L.IDAllocator();
  // A group id of 0 is falsy, so it gives the red sample team just as a missing one does.
  const red = groupID
    ? makeMonstersInitParamsFromGroup(ids, groupID)
    : makeSampleTeam(ids, RED_TEAM);
  return { red, blue: makeSampleTeam(ids, BLUE_TEAM) };
}

export class StagedFight {
  /**
   * It already stands at its end when the playback begins, since the constructor simulates the
   * whole fight first.
   */
  readonly combat: L.Combat;
  readonly turns: L.TurnRecord[];
  readonly player: playback.CombatPlayer;
  /**
   * The outer index is the camp number that `recreateHPBars` and `updateHPBars` are given.
   */
  readonly bars: playback.HPBar[][] = [[], []];
  speed = 1;
  /** How often the playback has reported its end. */
  finishes = 0;

  private readonly screen = stage.addChild(new DisplayNode()).setSize(stage.width, stage.height);
  private readonly co = new Coroutine();
  /**
   * The targets of a cast whose banner is shown. The banner's callback adds them, and `update`
   * empties the list in place once the playback is no longer acting.
   */
  private readonly lit: number[] = [];

  constructor({ red, blue }: Camps, seed: number, bgURL?: string) {
    this.combat = createCombatOf(red, blue, seed);
    this.turns = L.simulateToEndWithAutoInputs(new L.Arena(), this.combat);
    const combatLayer = this.screen.addChild(new DisplayNode());
    const floatLayer = playback.createCombatFloatLayer(this.screen);
    const player = (this.player = playback.createCombatPlayer(
      { combatLayer, floatLayer },
      { bgURL },
    ));
    // The actors come from the parameters and not from the units of `combat`, whose life and
    // position are by now those of the last turn.
    playback.createActors(player, L.Camps.Red, red);
    playback.createActors(player, L.Camps.Blue, blue);
    playback.setActorsPowersFromParams(player, red, blue);
    playback.setCombatPlayerTurns(player, this.turns, 0);
    this.bars.forEach((bars, camp) => playback.recreateHPBars(bars, player, this.screen, camp));
    E.ins.on(EventName.VQ_BATTLE_CAST_SKILL, this, this.showBanner);
    clock.on("frame", this, this.update);
  }

  /** Goes on from the first turn with a cast that passes the test. False when there is none. */
  seekCast(test: (cast: L.CastAction) => boolean): boolean {
    // The index is that of the whole turn, so playback resumes at the start of the turn and not at
    // the cast itself. Without a match it is -1, and the player is left where it was.
    const at = this.turns.findIndex(({ actions }) =>
      actions.some((action) => action.type === L.TurnActionType.Cast && test(action)),
    );
    if (at >= 0) playback.seekCombatPlayerTurns(this.player, this.turns, at);
    return at >= 0;
  }

  dispose(): void {
    // The listeners go first, so that no frame or cast event reaches a player or a screen that is
    // already torn down.
    releaseOwner(this);
    this.co.abort();
    playback.destroyCombatPlayer(this.player);
    this.screen.dispose();
  }

  private update(): void {
    const { player, bars, lit } = this;
    if (!player.isActing) lit.length = 0;
    // The speed is on the stack only during this one update, so the player's other scales stay as
    // they were, and a change of `speed` counts from the next frame.
    player.timeScales.push(this.speed);
    if (playback.updateCombatPlayer(player, clock.deltaSeconds)) this.finishes++;
    player.timeScales.pop();
    bars.forEach((list, camp) => playback.updateHPBars(list, player, camp, lit));
    playback.updateActorsVisibility(player, lit, ...bars);
  }

  private async showBanner(
    skill: number,
    caster: playback.Actor,
    handler: Handler,
    counter: number,
    targets: number[],
  ): Promise<void> {
    // Passed on as a callback, because the moment of lighting up lies within the banner and not at
    // its start. The handler below waits until the whole banner is over.
    const light = () => this.lit.push(...targets);
    await playback.showSkillUIEffect(this.screen, this.co, this, [], skill, caster, counter, light);
    handler.run();
  }
}
