import { stage } from "../../../engine";
import { draw, holdTime, picturesArrived, play } from "./time";

/** In pixels of the strip. Viewers shrink what is broader. */
const STRIP_WIDTH = 2000;
/** Of the canvas's pixels, for frames of the whole screen: six then stand in a row. */
const WHOLE_SCREEN_SHARE = 0.6;
const CAPTION = 24;
const GAP = 6;

/** A part of the stage, in design units. */
interface Area {
  x: number;
  y: number;
  width: number;
  height: number;
}

let taken: { picture: HTMLCanvasElement; caption: string }[] = [];

/**
 * Takes so many frames, the first at once and the others `everyMs` of the game's time apart, of the
 * whole screen or of an area. Time stays held. All frames of a scene make one strip.
 */
export async function film(frames: number, everyMs: number, area?: Area): Promise<void> {
  holdTime();
  for (let frame = 0; frame < frames; frame++) {
    if (frame > 0) await play(everyMs);
    await take(`${frame * everyMs} ms`, area);
  }
}

/** Takes one frame while time is held. */
export async function take(caption: string, area?: Area): Promise<void> {
  await picturesArrived();
  const note = stage.stillFor.size > 0 ? ", unseen: the canvas keeps the last one" : "";
  // The canvas can be read only in the task that has drawn it.
  void draw();
  keep(caption + note, area);
}

/** Takes what stands on the canvas. */
export function keep(caption: string, area?: Area): void {
  taken.push({ picture: copyOfCanvas(area), caption });
}

/** The frames taken since the last call, side by side, as the Base64 of a PNG. */
export function takeStrip(): string | undefined {
  const frames = taken;
  taken = [];
  if (frames.length === 0) return undefined;
  const step = {
    x: Math.max(...frames.map(({ picture }) => picture.width)) + GAP,
    y: Math.max(...frames.map(({ picture }) => picture.height)) + CAPTION,
  };
  const rows = Math.ceil(frames.length / Math.max(1, Math.floor(STRIP_WIDTH / step.x)));
  const columns = Math.ceil(frames.length / rows);
  const pen = newPen(columns * step.x, rows * step.y);
  pen.fillStyle = "#C9D8D2";
  pen.fillRect(0, 0, pen.canvas.width, pen.canvas.height);
  pen.fillStyle = "#122A38";
  pen.font = "bold 16px sans-serif";
  for (const [at, { picture, caption }] of frames.entries()) {
    const [x, y] = [(at % columns) * step.x, Math.floor(at / columns) * step.y + CAPTION];
    pen.fillText(caption, x + GAP, y - GAP);
    pen.drawImage(picture, x, y);
  }
  return pen.canvas.toDataURL().split(",")[1];
}

function copyOfCanvas(area: Area | undefined): HTMLCanvasElement {
  const { canvas } = stage;
  if (!canvas) throw new Error("there is no stage to film");
  const { x, y, width, height } = area ?? { x: 0, y: 0, width: stage.width, height: stage.height };
  const density = canvas.width / stage.width;
  const share = area ? 1 : WHOLE_SCREEN_SHARE;
  const pen = newPen(width * density * share, height * density * share);
  pen.imageSmoothingQuality = "high";
  pen.scale(share, share);
  pen.drawImage(canvas, -x * density, -y * density);
  return pen.canvas;
}

function newPen(width: number, height: number): CanvasRenderingContext2D {
  const canvas = Object.assign(document.createElement("canvas"), { width, height });
  const pen = canvas.getContext("2d", { willReadFrequently: true });
  if (!pen) throw new Error("no canvas for the strip");
  return pen;
}
