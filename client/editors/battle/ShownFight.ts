import { Coroutine, DisplayNode, type Handler, releaseOwner, stage } from "../../../engine";
import type { ActorInitParams } from "../../message/fight/actorParams";
import type { TurnRecord } from "../../message/fight/turnRecords";
import { E } from "../../src/manager/E";
import { EventName } from "../../src/manager/EventName";
import { Camps } from "../../src/module/combat/logic";
import * as playback from "../../src/module/combat/playback";

const PHONE_WIDTH = 1080;

/** What a battle screen adds to a combat player: bars, shade and banners. They end together. */
export class ShownFight {
  /** Names, lives and tap areas over the figures. */
  showsAreas = false;

  private readonly bars: playback.HPBar[][] = [[], []];
  /** Who stands in the light of a great cast. */
  private readonly lit: number[] = [];
  private readonly co = new Coroutine();
  /** As wide as a phone, over the middle of the board. */
  private readonly bannerLayer: DisplayNode;

  constructor(
    layers: playback.CombatLayers,
    readonly player: playback.CombatPlayer,
  ) {
    const { width, height } = stage;
    this.bannerLayer = layers.floatLayer.addChild(new DisplayNode()).setSize(PHONE_WIDTH, height);
    this.bannerLayer.setXY((width - PHONE_WIDTH) / 2, 0);
    this.bars.forEach((bars, camp) =>
      playback.recreateHPBars(bars, player, this.bannerLayer, camp),
    );
    E.ins.on(EventName.VQ_BATTLE_CAST_SKILL, this, this.showBanner);
    E.ins.on(EventName.VQ_BATTLE_RANDOM_SKILL, this, this.showRandomSkill);
  }

  /** True, once, when the turns have been played out. */
  update(dt: number): boolean {
    const isPlayedOut = playback.updateCombatPlayer(this.player, dt);
    this.follow();
    return isPlayedOut;
  }

  /** In place of `update`, when a battle world advances the player. */
  follow(): void {
    const { player, bars, lit } = this;
    if (!player.isActing) lit.length = 0;
    bars.forEach((list, camp) => playback.updateHPBars(list, player, camp, lit));
    playback.updateActorsVisibility(player, lit, ...bars);
    if (this.showsAreas) playback.debugDraw(player);
    else player.debugLayer.graphics.clear();
  }

  /** In place of the turns that it has. */
  play(turns: TurnRecord[]): void {
    playback.setCombatPlayerTurns(this.player, turns, 0);
  }

  dispose(): void {
    releaseOwner(this);
    this.co.abort();
    playback.destroyCombatPlayer(this.player);
    this.bannerLayer.dispose();
  }

  private async showBanner(
    skill: number,
    caster: playback.Actor,
    handler: Handler,
    counter: number,
    targets: number[],
  ): Promise<void> {
    const light = () => this.lit.push(...targets);
    const { bannerLayer: ui, co } = this;
    await playback.showSkillUIEffect(ui, co, this, [], skill, caster, counter, light);
    handler.run();
  }

  private async showRandomSkill(
    camp: Camps,
    candidates: readonly number[],
    chosen: number,
    _spine: DisplayNode | undefined,
    _url: string,
    handler: Handler,
  ): Promise<void> {
    await playback.showRandomSkillUIEffect(this.bannerLayer, this.co, camp, candidates, chosen);
    handler.run();
  }
}

/** A combat player with both camps. */
export function createPlayerOf(
  layers: playback.CombatLayers,
  red: readonly ActorInitParams[],
  blue: readonly ActorInitParams[],
  bgURL?: string,
): playback.CombatPlayer {
  const player = playback.createCombatPlayer(layers, { bgURL });
  playback.createActors(player, Camps.Red, red);
  playback.createActors(player, Camps.Blue, blue);
  playback.setActorsPowersFromParams(player, red, blue);
  return player;
}
