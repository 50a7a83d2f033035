/** The page's half of `npm run bench -- frames`. It is loaded when the main screen has been drawn. */
import { clock, stage, UIComponent, uiRoot, whenDrawn } from "../../../engine";
import { FGUIManager } from "../../src/manager/FGUI";
import { openings } from "../openings";
import { paint, read } from "./canvas";
import { putGreetingsAway } from "./greetings";
import { holdTime, live, until } from "./time";

/** What opens, greets or flies has ended by then. */
const REST_MS = 4000;

export interface WindowFrames {
  name: string;
  frames: number;
  /** Frames that have been painted. */
  painted: number;
  /** Of these, those that differ in nothing from the one before. */
  equal: number;
  /** Frames that have been left out, and would have differed. */
  missed: number;
  /** How often each pixel is painted, on the average. */
  layers: number;
}

/** Set by `countLayers`, before any shader is made. */
declare const layerCounter: { isOn: boolean; draws: number };

/** The main screen, and each opening at rest, for so many frames. */
export async function measure(frames: number, only: string[] | undefined): Promise<WindowFrames[]> {
  const views = FGUIManager.ins;
  const figures: WindowFrames[] = [];
  await live(REST_MS);
  holdTime();
  if (!only || only.includes("main")) figures.push(await watch("main", frames));
  for (const [name, { kind, open, isThere, close }] of Object.entries(openings)) {
    if (only ? !only.includes(name) : kind !== "window" || name === "fortyIcons") continue;
    putGreetingsAway();
    const before = [...views.uiDic.keys()];
    const sheet = uiRoot.addChild(new UIComponent().set({ inset: 0, sortingOrder: 1000 }));
    await open(sheet);
    await until(isThere);
    figures.push(await watch(name, frames));
    await close?.();
    sheet.dispose();
    views.closeAllPanel(before);
  }
  return figures;
}

async function watch(name: string, frames: number): Promise<WindowFrames> {
  await whenDrawn();
  await live(REST_MS);
  await whenDrawn();
  const figures = { name, frames, painted: 0, equal: 0, missed: 0, layers: 0 };
  await watchFrames(frames, (isPainted, isEqual) => {
    if (isPainted) figures.painted++;
    if (isPainted && isEqual) figures.equal++;
  });
  layerCounter.isOn = true;
  const counts = paint();
  layerCounter.isOn = false;
  figures.layers = counts.reduce((sum, pixel) => sum + (pixel & 0xff), 0) / counts.length;
  // What rests behind a window differs on purpose.
  const { ground } = stage;
  stage.ground = () => undefined;
  await watchFrames(frames, (isPainted, _, last) => {
    if (!isPainted && !isSame(paint(), last)) figures.missed++;
  });
  stage.ground = ground;
  stage.isDrawn = false;
  return figures;
}

async function watchFrames(
  frames: number,
  see: (isPainted: boolean, isEqual: boolean, picture: Uint32Array) => void,
): Promise<void> {
  stage.input.lastTouchTime = clock.elapsed; // else half of the frames would do
  let last = paint();
  for (let frame = 0; frame < frames; frame++) {
    await new Promise((resolve) => setTimeout(resolve));
    layerCounter.draws = 0;
    clock.step();
    const isPainted = layerCounter.draws > 0;
    const picture = isPainted ? read() : last;
    see(isPainted, isSame(picture, last), picture);
    last = picture;
  }
}

const isSame = (one: Uint32Array, other: Uint32Array): boolean =>
  one.every((pixel, at) => pixel === other[at]);
