/** A scene's time. It runs by itself until the scene holds it; then only waiting moves it. */
import {
  clock,
  findNodes,
  FRAME_MS,
  http,
  Skeleton,
  stage,
  startFrames,
  textsOnScreen,
  uiRoot,
} from "../../../engine";
import { inTurn } from "../../../engine/host/turns";
import { isAllDrawn, whenDrawn } from "../../../engine/res/pending";
import { isWritingBehind } from "../../../engine/text/LetteringSprite";
import { GameSocketManager } from "../../loginmodule/manager/GameSocketManager";
import { eCmdType } from "../../message/commands";
import { FGUIManager } from "../../src/manager/FGUI";

const SETTLE_MS = 450; // longer than any window takes to open
/** While time is hurried on, the server is asked so often whether it has answered all. */
const ANSWER_MS = 100;
/** What has not come after so much of the game's time waits for the server's, which nothing hurries. */
const MOST_HURRY_MS = 10_000;
/** Of the game's time, which a busy machine stretches, and of the clock's on the wall, which a held game outruns. */
const PATIENCE_MS = 60_000;
const MOST_FRAMES_OF_TEXT = 20; // a text that is put off and then hidden is never written

/** Between the frames of a page that draws nothing: one of the display's costs the browser more than the game. */
const BEAT_MS = 33;
/** A page that had no turn for longer has not lived meanwhile, and does not make up for it. */
const LONGEST_BEAT_MS = 100;

/**
 * Set by the tool where pictures are compared: time passes only while nothing is on its way, so that
 * a scene takes as many frames each time, and its creatures end in the same pose.
 */
declare const isSteady: boolean | undefined;
export const passesSteadily = () => typeof isSteady !== "undefined" && !!isSteady;
/** What needs frames to arrive gets them after so many looks. */
const LOOKS_A_FRAME = 3;

let isHeld = false;
let heartbeat: ReturnType<typeof setInterval> | undefined;

// Drawing in software takes most of a scene's time, so only what has settled is drawn.
stage.isDrawn = false;
// A busy machine's server may take a minute for its first player.
http.patienceMs = 600_000;

/** A scene that holds it stops in mid-movement. */
export const isTimeHeld = (): boolean => isHeld;

/** From now on no frame comes by itself, however slow the machine is. */
export function holdTime(): void {
  isHeld = true;
  startFrames()();
  clearInterval(heartbeat);
}

/** Frames come by themselves again, at the device's date. Those of the display only where they are drawn. */
export function releaseTime(): void {
  holdTime();
  isHeld = false;
  if (stage.isDrawn) return void startFrames();
  clock.now = Date.now();
  if (passesSteadily()) return;
  let last = performance.now();
  heartbeat = setInterval(() => {
    const passed = performance.now() - last;
    last += passed;
    clock.step(Math.min(passed, LONGEST_BEAT_MS));
    // The date goes on all the same.
    clock.now += Math.max(0, passed - LONGEST_BEAT_MS);
  }, BEAT_MS);
}

/** Lets so much of the game's time pass. */
export async function play(ms: number): Promise<void> {
  if (isHeld) return clock.run(ms);
  const end = clock.elapsed + ms;
  await until(() => clock.elapsed >= end);
}

/** The same while time is held, and the server's answers come in between as on a good line. */
export async function live(ms: number): Promise<void> {
  const { port1, port2 } = new MessageChannel();
  for (const end = clock.elapsed + ms; clock.elapsed < end;) {
    clock.step(Math.min(BEAT_MS, end - clock.elapsed));
    await new Promise((resolve) => ((port1.onmessage = resolve), port2.postMessage(0)));
  }
  port1.close();
}

/** Lets exactly so much time pass from this call, and stops there: a picture in mid-movement. */
export async function stopAfter(ms: number): Promise<void> {
  holdTime();
  await whenDrawn();
  await play(ms);
}

/** A window takes no taps while it waits unseen for its pictures. */
export const hasUnseenWindow = () =>
  uiRoot.children.some((layer) => layer.children.some(({ container }) => !container.renderable));

/** While time runs by itself, a scene taps as soon as it has waited: the screen must take taps. */
const takesTaps = () => isHeld || (!uiRoot.blocked && !hasUnseenWindow());

/** Waits until the text is on screen, or until the test gives something, which is returned. */
export async function until(text: string): Promise<true>;
export async function until<T>(test: () => T | null | undefined | false): Promise<T>;
export async function until(what: string | (() => unknown)): Promise<unknown> {
  const test = typeof what === "string" ? () => textsOnScreen().includes(what) : what;
  const end = performance.now() + PATIENCE_MS;
  const isIdle = watchIdleness();
  let last = clock.elapsed;
  for (let waited = 0; waited < PATIENCE_MS || performance.now() < end; last = clock.elapsed) {
    const found = test();
    if (found && takesTaps()) return found;
    await nextFrame(async () => waited < MOST_HURRY_MS && isIdle());
    waited += Math.min(clock.elapsed - last, LONGEST_BEAT_MS);
  }
  throw new Error(`waited in vain for ${what}; on screen: ${textsOnScreen().join(" | ")}`);
}

let looks = 0;

/** Nobody looks, so time passes at once while nothing is on its way. The date stays the server's. */
async function nextFrame(isIdle: () => Promise<boolean>): Promise<void> {
  if (isHeld) {
    await rest(0);
    clock.step(FRAME_MS);
  } else if (stage.isDrawn) {
    await new Promise(requestAnimationFrame);
  } else if (await isIdle()) {
    clock.step(BEAT_MS);
    clock.now = Date.now();
    await inTurn("last", () => {});
  } else {
    await rest(BEAT_MS / 2);
    if (passesSteadily() && ++looks % LOOKS_A_FRAME === 0) clock.step(BEAT_MS);
  }
}

const rest = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));

const nextAnswer = () =>
  new Promise<void>((resolve) =>
    GameSocketManager.ins.onceReply(eCmdType.heartbeat, resolve, () => resolve()),
  );

const isOpening = () => FGUIManager.ins.openingUIArr.length > 0;

/** For one wait: tells whether no picture, window or answer is on its way. No earlier answer counts. */
function watchIdleness(): () => Promise<boolean> {
  const { ins: socket } = GameSocketManager;
  let turn: number | undefined;
  let answeredUntil = 0;
  return async () => {
    if (!isAllDrawn() || isOpening()) return false;
    if (clock.elapsed < answeredUntil) return true;
    if (turn === undefined) {
      if (!socket.relogin || !socket.send(eCmdType.heartbeat)) return false;
      turn = socket.turns.begun;
    }
    if (socket.turns.ended < turn) await Promise.race([nextAnswer(), rest(BEAT_MS)]);
    if (socket.turns.ended < turn || isHeld) return false;
    turn = undefined;
    answeredUntil = clock.elapsed + ANSWER_MS;
    return true;
  };
}

/** Waits until all pictures are there and, unless time is held, what was opening stands still. */
export async function settle(): Promise<void> {
  await picturesArrived();
  if (isHeld) return;
  let since = clock.elapsed;
  await until(() => {
    // Outside the game one may be opening for ever.
    if (isOpening() && GameSocketManager.ins.relogin) since = clock.elapsed;
    return clock.elapsed - since >= SETTLE_MS;
  });
  await whenDrawn();
}

/** Every creature stands as it begins what it does: how long the scene has waited does not show. */
export function poseCreatures(): void {
  for (const node of findNodes((one) => one instanceof Skeleton && one.isPlaying)) {
    const creature = node as Skeleton;
    if (creature.currentAnimation) creature.play(creature.currentAnimation, true, true);
  }
}

/** Lets the screen settle, and draws it. */
export async function show(): Promise<void> {
  await settle();
  await draw();
}

/** Lays out what has changed, and waits for the pictures that it asks for. */
export async function picturesArrived(): Promise<void> {
  if (isHeld) clock.step(0);
  else await play(1);
  await whenDrawn();
}

/** Draws a frame with all its texts. While time is held the canvas has it when the call returns. */
export async function draw(): Promise<void> {
  stage.isDrawn = true;
  stage.stillFor.clear(); // what the canvas would keep is no frame of just before
  for (let frame = 0; frame === 0 || (isWritingBehind() && frame < MOST_FRAMES_OF_TEXT); frame++)
    if (isHeld) clock.step(0);
    else await play(1);
  stage.isDrawn = false;
}
