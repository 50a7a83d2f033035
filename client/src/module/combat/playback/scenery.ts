/** What is around the actors: the root, the camera, the ground and its tiles. */
import {
  DisplayNode,
  launch,
  lerp,
  MetaManager,
  Picture,
  Rectangle,
  stage,
} from "../../../../../engine";
import { zvCfg } from "../../../../cfg/zvCfg";
import { ActorType } from "../../../../message/enums";
import { VQExploreUiEffectTbl } from "../../../tbl";
import {
  beginExploreUIEffect,
  endExploreUIEffect,
} from "../../../utils/VQViewUtils/exploreEffects";
import { type Camera, createCamera, updateCamera, zoom } from "../core/camera";
import { getRow } from "../logic/board";
import { LAST_ROUND_OF_DAY } from "../logic/night";
import { Depth } from "./board";
import { type Actor, ActorHideFlags, type CombatPlayer } from "./records";

const GROUNDS = "dynamic/combatGround/";
const GROUND_OVERSIZE = 1.15;
const LEAST_TILE_ROWS = 2;
const SHADE_PER_SECOND = 5;
/** The light that is left in full shade. */
const SHADED = 0.36;
/** How far the ground lies in the shade at night. */
const NIGHT_SHADE = 0.45;
/** A row of `VQExploreUiEffect`. */
const FIREFLIES = 7;

/** A bare stage, for showing fights without the game around them. */
export function initStage(width: number, height: number, color: string): Promise<void> {
  return launch({ width, height, scaleMode: "fixedauto", alignH: "left", background: color });
}

export function setupRoot(layer: DisplayNode): DisplayNode {
  const root = layer.addChild(new DisplayNode());
  root.mouseEnabled = false;
  return root;
}

export function addLayer(root: DisplayNode, depth: number): DisplayNode {
  const layer = new DisplayNode();
  layer.zOrder = depth;
  return root.addChild(layer);
}

export function createCombatFloatLayer(parent: DisplayNode): DisplayNode {
  return setupRoot(parent);
}

export function setupCamera(zoomIn: boolean, cameraZoom: number): Camera {
  const { width, height } = stage;
  const camera = createCamera(-10 * width, -10 * height, 10 * width, 10 * height, width, height, {
    angleMax: zvCfg.shakeAngleMax,
    xOffsetMax: zvCfg.shakeXOffsetMax,
    yOffsetMax: zvCfg.shakeYOffsetMax,
    noiseFadeSpeed: zvCfg.noiseFadeSpeed,
    noiseFrequency: zvCfg.noiseFrequency,
  });
  if (zoomIn) zoom(camera, zvCfg.combatZoomBegin, true);
  zoom(camera, cameraZoom, !zoomIn);
  return camera;
}

export function setupGround(player: CombatPlayer): void {
  const bg = (player.bg = new Picture(`${GROUNDS}${player.ground}/ground.png`));
  bg.zOrder = Depth.Ground;
  player.root.addChild(bg);
  layTiles(player, LEAST_TILE_ROWS);
}

/** The ground follows with the camera: of a fight that has been skipped both stand still. */
export function resetPlayerZoom(player: CombatPlayer): void {
  const rows = Math.max(1, ...player.actors.filter(takesARow).map(({ pos }) => getRow(pos)));
  zoom(player.camera, zvCfg.combatZooms[Math.min(rows, zvCfg.combatZooms.length) - 1]);
  layTiles(player, rows);
}

/** At the camera's target zoom the image covers the stage, with a margin for shakes. */
function makeFullScreen(image: Picture, camera: Camera): void {
  if (image.destroyed || image.sourceHeight === 0) return;
  const ratio = image.sourceWidth / image.sourceHeight;
  const width =
    Math.max(stage.height * ratio, stage.width) / (camera.targetScale / GROUND_OVERSIZE);
  image.anchorX = image.anchorY = 0.5;
  if (width === image.width) return;
  image.detail = camera.targetScale; // the same pixels at every zoom
  image.setSize(width, width / ratio);
}

/** `dt` in real seconds. */
export function updateScenery(player: CombatPlayer, dt: number): void {
  const { root, camera, bg, groundLayer } = player;
  if (root.visible && player.isReady) updateCamera(camera, dt);
  root.setScale(camera.scale).rotation = camera.angle;
  root.setXY(
    stage.width / 2 - camera.x * camera.scale + camera.offsetX,
    stage.height / 2 - camera.y * camera.scale + camera.offsetY,
  );
  player.hasOpened ||= camera.scale === camera.targetScale;

  const step = SHADE_PER_SECOND * dt;
  player.shade += Math.max(-step, Math.min(step, player.targetShade - player.shade));
  updateNight(player);
  const tint = getShadeTint({
    shade: Math.max(player.shade, player.uiEffect ? NIGHT_SHADE : 0),
  });
  groundLayer.container.tint = tint;
  if (!bg) return;
  makeFullScreen(bg, camera);
  // When a new row makes the camera step back, only the board shrinks.
  bg.setScale(player.hasOpened ? camera.targetScale / camera.scale : 1);
  bg.container.tint = tint;
}

/** From then on hits grow and heals fade: the ground darkens, and fireflies come out. */
function updateNight(player: CombatPlayer): void {
  const isNight = player.logicRound > LAST_ROUND_OF_DAY;
  if (isNight === (player.uiEffect !== undefined)) return;
  if (player.uiEffect) endExploreUIEffect(player.uiEffect);
  const row = isNight ? VQExploreUiEffectTbl.getCfg(FIREFLIES) : undefined;
  const { floatLayer } = player.layers;
  player.uiEffect = row && beginExploreUIEffect(row, floatLayer, stage.width, stage.height);
}

export function getShadeTint({ shade }: Pick<CombatPlayer, "shade">): number {
  return Math.round(lerp(1, SHADED, shade) * 255) * 0x010101;
}

/** Of several under the point, the one in front. */
export function peekActorFromScreen(
  player: CombatPlayer,
  screenX: number,
  screenY: number,
): Actor | undefined {
  const { x, y } = player.root.globalToLocal(screenX, screenY);
  const bounds = new Rectangle();
  let found: { actor: Actor; y: number } | undefined;
  for (const actor of player.actors) {
    const { sk, url } = actor.view;
    if (!sk || actor.hideFlags !== 0 || sk.alpha === 0 || (found && sk.y <= found.y)) continue;
    if (MetaManager.getSpineBoundsOnSameLayer(bounds, url, sk).contains(x, y))
      found = { actor, y: sk.y };
  }
  return found?.actor;
}

function takesARow({ initParams: { type }, hideFlags }: Actor): boolean {
  return (
    type !== ActorType.Partner && type !== ActorType.Ghost && !(hideFlags & ActorHideFlags.Summon)
  );
}

function layTiles(player: CombatPlayer, rows: number): void {
  const names = player.tileRows === 0 ? ["middle"] : [];
  while (player.tileRows < rows) names.push(`own${++player.tileRows}`, `enemy${player.tileRows}`);
  for (const name of names) {
    const tiles = new Picture(`${GROUNDS}${player.ground}/${name}.png`);
    tiles.anchorX = tiles.anchorY = 0.5;
    player.groundLayer.addChildAt(tiles, 0);
  }
}
