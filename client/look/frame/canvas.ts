/** The pixels that the game has painted. */
import { clock, stage } from "../../../engine";

/** A frame in which no time passes. It is painted also where nothing has changed. */
export function paint(): Uint32Array {
  clock.step(0);
  return paintAnew();
}

/** Paints all of this frame once more: in the next one a fire would burn otherwise. */
export function paintAnew(): Uint32Array {
  for (const isDrawn of [false, true]) {
    stage.isDrawn = isDrawn;
    for (const draw of clock["services"].get("draw")!) draw(clock.now, 0);
  }
  return read();
}

/** Row by row, from the lowest. Unless the canvas is kept, only the task that has painted it can read it. */
export function read(): Uint32Array {
  const canvas = stage.canvas!;
  const gl = canvas.getContext("webgl2")!;
  const bytes = new Uint8Array(canvas.width * canvas.height * 4);
  gl.readPixels(0, 0, canvas.width, canvas.height, gl.RGBA, gl.UNSIGNED_BYTE, bytes);
  return new Uint32Array(bytes.buffer);
}
