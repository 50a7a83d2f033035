/** The combat player: one battle on the screen, from its making to its end. */
import { beginCoroutine, destroyCoroutines, endCoroutine } from "../../../../../engine";
import { zvCfg } from "../../../../cfg/zvCfg";
import { Camps } from "../../../../message/enums";
import { removeRoundBattleShadows } from "../../../utils/VQViewUtils/battleView";
import { endExploreUIEffect } from "../../../utils/VQViewUtils/exploreEffects";
import { clearTextGroup, loadCombatText } from "../combat-text";
import { Delay, PlaybackClock } from "../core/time_scaled_async_tasks";
import { type BattleWorldOptions, CombatPlayerFlags } from "../world/BattleWorld";
import { destroyActor, destroyActors, updateActor } from "./actors";
import { Depth } from "./board";
import { refreshBuffLooks } from "./buffs";
import { createClaw, updateClaw } from "./claw";
import {
  enteringActors,
  ENTRANCE_SECONDS,
  putActorsAtEnterStageAnimationStartPos,
  startEnterTheStageAnimation,
} from "./movement";
import type { CombatLayers, CombatPlayer } from "./records";
import { addLayer, setupCamera, setupGround, setupRoot, updateScenery } from "./scenery";
import { updateShields } from "./shields";
import { CommonVFX } from "./showEffect";
import { getPlayerTimeScale, updateSpinePlayRates } from "./time";
import { advanceTurns, prepareComingVFXs } from "./turns";
import { prepareVFX } from "./vfx";
import { updateActorViewResources } from "./views";

const USUAL_GROUND = "battle-tomb";

let lastPlayer: CombatPlayer | undefined;

export function getLastCombatPlayer(): CombatPlayer | undefined {
  return lastPlayer;
}

export function createCombatPlayer(
  layers: CombatLayers,
  {
    bgURL,
    playerFlags = CombatPlayerFlags.None,
  }: Pick<BattleWorldOptions, "bgURL" | "playerFlags">,
): CombatPlayer {
  const root = setupRoot(layers.combatLayer);
  const player: CombatPlayer = {
    layers,
    root,
    camera: setupCamera((playerFlags & CombatPlayerFlags.ZoomOnBegin) !== 0, zvCfg.combatZooms[0]),
    bg: undefined,
    ground: bgURL?.replace(/^.*\/|\.\w+$/g, "") || USUAL_GROUND,
    groundLayer: addLayer(root, Depth.Tiles),
    barLayer: addLayer(root, Depth.Bars),
    debugLayer: addLayer(root, Depth.Debug),
    tileRows: 0,
    hasOpened: false,
    shade: 0,
    targetShade: 0,
    actors: [],
    leavingActors: new Set(),
    shields: [],
    bullets: [],
    onceVFXs: [],
    preparedVFXs: new Map(),
    claw: createClaw(addLayer(root, Depth.Effects)),
    clock: new PlaybackClock(),
    coroutines: [],
    tempCoroutines: [],
    timeScales: [],
    timeScale: 1,
    turns: [],
    turnIndex: 0,
    turnData: undefined,
    actionIndex: 0,
    globalTurnIndex: 0,
    shownEffects: new Set(),
    skillCounter: 0,
    round: 0,
    logicRound: 0,
    isFinished: false,
    isActing: false,
    isPaused: false,
    isReady: false,
    hasFailed: false,
    destroyed: false,
  };
  setupGround(player);
  updateScenery(player, 0);
  loadCombatText();
  return (lastPlayer = player);
}

/** `dt` in real seconds. True, once, when the turns have been played out. */
export function updateCombatPlayer(player: CombatPlayer, dt: number): boolean {
  if (player.destroyed) return false;
  const timeScale = (player.timeScale = getPlayerTimeScale(player));
  player.clock.advance(dt * timeScale);
  updateClaw(player.claw, dt * timeScale);

  const areViewsReady = updateActorViewResources(player);
  player.isReady = areViewsReady && (player.isReady || isGroundDrawn(player));
  const isOnShow = player.isReady && player.root.visible;
  if (isOnShow) letActorsIn(player);
  if (isOnShow && player.coroutines.length === 0) updateShields(player);
  const isPlayedOut = isOnShow && !player.isPaused && advanceTurns(player);

  updateScenery(player, dt);
  for (const actor of player.actors) updateActor(player, actor);
  updateSpinePlayRates(player, timeScale);
  return isPlayedOut;
}

/** The running action is played to its end, and no other begins. */
export function pauseCombatPlayer(player: CombatPlayer): void {
  player.isPaused = true;
}

export function resumeCombatPlayer(player: CombatPlayer): void {
  player.isPaused = false;
}

export function isCombatPlayerPaused(player: CombatPlayer): boolean {
  return player.isPaused;
}

export function destroyCombatPlayer(player: CombatPlayer): void {
  if (player.destroyed) return;
  if (lastPlayer === player) lastPlayer = undefined;
  player.destroyed = true;
  destroyActors(player);
  player.leavingActors.forEach(destroyActor);
  if (player.uiEffect) endExploreUIEffect(player.uiEffect);
  player.uiEffect = undefined;
  clearTextGroup(player.layers.floatLayer);
  destroyCoroutines(player.coroutines);
  destroyCoroutines(player.tempCoroutines);
  for (const sk of player.preparedVFXs.values()) sk.destroy();
  removeRoundBattleShadows();
  player.root.destroy();
}

function isGroundDrawn({ bg, groundLayer }: CombatPlayer): boolean {
  return (bg?.hasPixels ?? true) && groundLayer.hasPixels;
}

function letActorsIn(player: CombatPlayer): void {
  const entering = enteringActors(player, Camps.Num);
  if (entering.length === 0) return;
  putActorsAtEnterStageAnimationStartPos(player, Camps.Num);
  void startEnterTheStageAnimation(player, Camps.Num);
  // A fight that is joined half way has its buffs already.
  for (const actor of entering) refreshBuffLooks(player, actor);
  void prepareFirstVFXs(player);
}

/** Half way in: the screen has been drawn by then, and the first turn is still to come. */
async function prepareFirstVFXs(player: CombatPlayer): Promise<void> {
  const co = beginCoroutine(player.tempCoroutines);
  await co.task(new Delay(player.clock, ENTRANCE_SECONDS / 2));
  endCoroutine(player.tempCoroutines, co);
  prepareComingVFXs(player);
  for (const url of Object.values(CommonVFX)) prepareVFX(player, url);
}
