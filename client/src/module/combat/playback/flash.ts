/** A figure turns white for a moment. Each flash costs draw calls of its own. */
import type { ColourMatrix, Skeleton } from "../../../../../engine";
import { zvCfg } from "../../../../cfg/zvCfg";
import type { Flash } from "./records";

const FLASH_ALPHA = 0.937;

/** All flashes share the matrix of a frame, and with it its filter. */
const matrices = new WeakMap<readonly number[], ColourMatrix>();

export function beginFlash(sk: Skeleton): Flash {
  return {
    sk,
    filter: undefined,
    colorFrames: zvCfg.FLASH_COLOR_FRAMES,
    frameTime: zvCfg.FLASH_FRAME_TIME,
    frame: 0,
    colorFrame: undefined,
  };
}

/** False once it is over; the figure then has its own colours again. */
export function updateFlash(flash: Flash): boolean {
  const index = Math.floor(flash.frame++ / flash.frameTime);
  const isRunning = index < flash.colorFrames.length;
  if (isRunning) setFiler(flash, index);
  else flash.sk.colourMatrix = null;
  return isRunning;
}

export function setFiler(flash: Flash, index: number): void {
  const frame = flash.colorFrames[index];
  if (frame === flash.colorFrame) return;
  const [r, g, b, w1, w2, w3] = frame;
  const matrix =
    matrices.get(frame) ??
    [
      [w1, 0, 0, 0, r],
      [0, w2, 0, 0, g],
      [0, 0, w3, 0, b],
      [0, 0, 0, FLASH_ALPHA, 0],
    ].flat();
  matrices.set(frame, matrix);
  flash.colorFrame = frame;
  flash.sk.colourMatrix = flash.filter = matrix;
}
