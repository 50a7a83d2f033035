/** The page's half of `npm run bench -- phone`. It is loaded when the main screen has been drawn. */
import {
  clock,
  isAllDrawn,
  resources,
  stage,
  UIComponent,
  uiRoot,
  whenDrawn,
} from "../../../engine";
import { FGUIManager } from "../../src/manager/FGUI";
import type { StartMark } from "../../src/utils/markStart";
import { type Opening, openings } from "../openings";
import { putGreetingsAway } from "./greetings";
import { emptyPage, enterGame } from "./keptPage";
import { play, until } from "./time";

/** Lets what has gone before come to rest. */
const REST_MS = 1000;
/** The art of figures is fetched three seconds after entering. */
const FIRST_REST_MS = 4000;
/** So long the player looks at the main screen, which paints ahead meanwhile, before he opens a window. */
const IDLE_MS = 5000;
const OVER_ALL_VIEWS = 1000;

interface Reading {
  ms: number;
  /** 0 for none over 50 ms, of which the browser does not tell. */
  taskMs: number;
  bytes: number;
}

export interface Timing {
  name: string;
  kind: Opening["kind"] | "entering";
  first: Reading;
  /** The same once more, with every picture at hand. */
  again: Reading;
}

declare const longTasks: PerformanceEntry[];

/** `isCold`: each is opened at once, with nothing painted ahead. */
export async function timeAll(only?: string[], isCold = false): Promise<Timing[]> {
  stage.isDrawn = true;
  const entered = await timeEntering();
  await play(FIRST_REST_MS);
  const timings: Timing[] = [];
  for (const [name, opening] of Object.entries(openings)) {
    if (only && !only.includes(name)) continue;
    putGreetingsAway();
    resources.releaseUnused();
    if (!isCold) await play(IDLE_MS);
    const first = await time(opening).catch((error: unknown) => {
      throw new Error(`"${name}" does not open: ${String(error)}`);
    });
    timings.push({ name, kind: opening.kind, first, again: await time(opening) });
  }
  await enterAnew(); // brings back the pictures that the openings have driven out
  await enterAnew();
  const again = await timeEntering();
  return [{ name: "entering the game", kind: "entering", first: entered, again }, ...timings];
}

async function enterAnew(): Promise<void> {
  performance.clearMarks();
  await emptyPage();
  await enterGame({});
  await until(() => markOf("drawn"));
}

const markOf = (station: StartMark): number | undefined =>
  performance.getEntriesByName(`start:${station}`)[0]?.startTime;

const timeEntering = (): Promise<Reading> => read(markOf("admitted")!, markOf("drawn")!);

async function time({ open, isThere, close }: Opening): Promise<Reading> {
  const views = FGUIManager.ins;
  const before = [...views.uiDic.keys()];
  const sheet = uiRoot.addChild(new UIComponent().set({ inset: 0, sortingOrder: OVER_ALL_VIEWS }));
  await play(REST_MS);
  await new Promise((resolve) => setTimeout(resolve)); // a tap is no part of a frame
  stage.input.lastTouchTime = clock.elapsed; // nor is half of the frames left out after one
  const start = performance.now();
  await open(sheet);
  await until(isThere);
  // A frame lays out what has arrived, which may ask for more.
  do {
    await whenDrawn();
    await play(1);
  } while (!isAllDrawn());
  const reading = await read(start, performance.now());
  await close?.();
  sheet.dispose();
  views.closeAllPanel(before);
  return reading;
}

async function read(start: number, end: number): Promise<Reading> {
  const bytes = resources.memoryBytes;
  performance.measure("opening", { start, end }); // finds it in a profile
  await play(REST_MS); // the browser tells of long tasks later
  const within = longTasks.filter(
    (task) => task.startTime + task.duration > start && task.startTime < end,
  );
  return { ms: end - start, taskMs: Math.max(0, ...within.map((task) => task.duration)), bytes };
}
