/** The test bench: the real client on a stage without a page, and the local server in memory. */
import { expect, onTestFinished, vi } from "vitest";
import { forgetSingletons } from "../client/src/single";
import { chance, clock, line, resetCore, resetHost, textsOnScreen, timer } from "../engine";
import { startHeadless } from "../engine/headless";
import { hasTurns, inTurn } from "../engine/host/turns";
import { createGameServer } from "../server";
import type { GameServer } from "../server/GameServer";
import type { Settings } from "../server/settings";
import type { Store } from "../server/store/Store";
import { dataFiles, publicFiles } from "../tools/dataFiles";
import "./fittingNumbers";
import { importsSettled } from "./imports";
import { MemoryNetwork } from "./MemoryNetwork";

/** A Wednesday noon in the game's zone: far from every reset. */
export const START_TIME_MS = Date.parse("2027-01-06T12:00:00+08:00");

const FRAME_MS = 1000 / 60;
/** A slow phone's frame, for long ways: a player sees as much, and they take a third of the time. */
export const LONG_FRAME_MS = 50;
const PATIENCE_MS = 20_000; // of the game's time

let files: Map<string, string> | undefined;

export interface Bench {
  server: GameServer;
  network: MemoryNetwork;
  /** The console's error lines. Any that is still here at the end fails the test. */
  errors: string[];
}

/** A new device, an empty stage and a new server. Call it in a test or in `beforeEach`. */
export function freshStart(settings: Partial<Settings> = {}, store?: Store): Bench {
  clock.now = START_TIME_MS;
  const ownSettings = { nowMs: () => clock.now, development: true, ...settings };
  const server = createGameServer(ownSettings, store);
  const errors: string[] = [];
  const spy = vi.spyOn(console, "error").mockImplementation((...parts: unknown[]) => {
    errors.push(parts.map((part) => (part instanceof Error ? part.stack : part)).join(" "));
  });
  resetHost();
  const network = reloadPage(server, START_TIME_MS);
  onTestFinished(async () => {
    // What waits for a module must go on now, not in the next test's game.
    await vi.dynamicImportSettled();
    spy.mockRestore();
    expect(errors, "errors in the console").toEqual([]);
  });
  return { server, network, errors };
}

/** The page is opened anew: the client is gone, the device's storage and the server stay. */
export function reloadPage(server: GameServer, now = clock.now): MemoryNetwork {
  startHeadless();
  resetCore();
  forgetSingletons();
  clock.now = now;
  chance.seed(1);
  line.pause = (ms) => new Promise((done) => timer.once(ms, line, done));
  files ??= new Map([
    ...publicFiles().map(([path, content]) => [path, content.toString()] as const),
    ...dataFiles(),
  ]);
  return new MemoryNetwork(server, files);
}

/**
 * Lets so much time pass, frame by frame. Modules that are being loaded and work that is done in turns
 * take none of it: else a window would come later on a busy machine.
 */
export async function play(ms = 100, frameMs = FRAME_MS): Promise<void> {
  for (let left = ms; left > 0; left -= frameMs) {
    await importsSettled();
    while (hasTurns()) {
      await inTurn("next", () => {});
      await importsSettled();
    }
    await clock.run(Math.min(left, frameMs), frameMs);
  }
}

/** Plays until the text is on screen, or until the test gives something, which is returned. */
export async function until(text: string): Promise<true>;
export async function until<T>(test: () => T | null | undefined | false): Promise<T>;
export async function until(what: string | (() => unknown)): Promise<unknown> {
  const test = typeof what === "string" ? () => textsOnScreen().includes(what) : what;
  for (let waited = 0; waited < PATIENCE_MS; waited += FRAME_MS) {
    const found = test();
    if (found) return found;
    await play(FRAME_MS);
  }
  throw new Error(`waited in vain for ${what}; on screen: ${textsOnScreen().join(" | ")}`);
}
