/** The camera of battles and of the exploration scene: numbers only, its owner moves a root by them. */
import { clamp } from "../../../../../engine/core";

const GLIDE_SPEED = 5; // per second: a glide is nineteen twentieths done after 0.6 s
const SETTLED = 1e-3;

export interface CameraShake {
  /** Degrees. */
  angleMax: number;
  xOffsetMax: number;
  yOffsetMax: number;
  /** Power lost in a second. */
  noiseFadeSpeed: number;
  /** Swings in a second. */
  noiseFrequency: number;
}

export interface Camera {
  /** What the view stays inside of. */
  minX: number;
  minY: number;
  maxX: number;
  maxY: number;
  viewportWidth: number;
  viewportHeight: number;
  /** The point in the middle of the view. */
  x: number;
  y: number;
  scale: number;
  targetX: number;
  targetY: number;
  targetScale: number;
  /** How fast it closes on its targets, per second. */
  followSpeed: number;
  shake: CameraShake;
  /** 0 to 1; it fades by itself. */
  shakePower: number;
  shakeSeconds: number;
  /** What the shake adds in this frame. */
  angle: number;
  offsetX: number;
  offsetY: number;
}

export function createCamera(
  minX: number,
  minY: number,
  maxX: number,
  maxY: number,
  viewportWidth: number,
  viewportHeight: number,
  shake: CameraShake,
): Camera {
  return {
    minX,
    minY,
    maxX,
    maxY,
    viewportWidth,
    viewportHeight,
    x: 0,
    y: 0,
    scale: 1,
    targetX: 0,
    targetY: 0,
    targetScale: 1,
    followSpeed: GLIDE_SPEED,
    shake,
    shakePower: 0,
    shakeSeconds: 0,
    angle: 0,
    offsetX: 0,
    offsetY: 0,
  };
}

export function zoom(camera: Camera, scale: number, immediate = false): void {
  camera.targetScale = scale;
  if (immediate) camera.scale = scale;
}

/** A weaker shake does not cut a stronger one short. */
export function shakeCamera(camera: Camera, power: number, shake = camera.shake): void {
  if (power < camera.shakePower) return;
  camera.shake = shake;
  camera.shakePower = power;
}

/** `dt` in seconds. */
export function updateCamera(camera: Camera, dt: number): void {
  const share = 1 - Math.exp(-camera.followSpeed * dt);
  const glide = (from: number, to: number) =>
    Math.abs(to - from) < SETTLED ? to : from + (to - from) * share;
  camera.scale = glide(camera.scale, camera.targetScale);
  const { minX, minY, maxX, maxY, scale, shake } = camera;
  camera.x = inside(glide(camera.x, camera.targetX), minX, maxX, camera.viewportWidth / scale);
  camera.y = inside(glide(camera.y, camera.targetY), minY, maxY, camera.viewportHeight / scale);

  const power = camera.shakePower;
  if (power <= 0) {
    camera.angle = camera.offsetX = camera.offsetY = 0;
    return;
  }
  camera.shakeSeconds += dt;
  const time = camera.shakeSeconds * shake.noiseFrequency;
  // Turning shows most at the screen's ends, so it dies away faster.
  camera.angle = shake.angleMax * power * power * noise(time, 0);
  camera.offsetX = shake.xOffsetMax * power * noise(time, 1);
  camera.offsetY = shake.yOffsetMax * power * noise(time, 2);
  camera.shakePower = Math.max(0, power - shake.noiseFadeSpeed * dt);
}

/** A view wider than its bounds stays on their middle. */
function inside(middle: number, min: number, max: number, span: number): number {
  return span >= max - min ? (min + max) / 2 : clamp(middle, min + span / 2, max - span / 2);
}

/** From -1 to 1, smooth, and different for each channel. */
function noise(time: number, channel: number): number {
  return 0.65 * Math.sin(time * 3.1 + channel * 2.1) + 0.35 * Math.sin(time * 5.3 + channel * 4.7);
}
