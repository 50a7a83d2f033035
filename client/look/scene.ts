/**
 * Scenes for `npm run look`. Each file `<topic>.look.ts` exports scenes made by `onStage`,
 * `onLogin` or `inGame`; the picture is taken when the scene's script has ended.
 */
import { clock, launch, textsOnScreen } from "../../engine";
import { whenDrawn } from "../../engine/res/pending";

const SETTLE_MS = 450; // longer than any window takes to open
const PATIENCE_MS = 60_000;

type Script = () => unknown;
export type Scene = () => Promise<void>;

/** On an empty stage with the game's art. */
export function onStage(script: Script): Scene {
  return async () => {
    const [{ installArt }] = await Promise.all([import("../src/art"), launch()]);
    installArt();
    await script();
    await settle();
  };
}

/** On the real page, from its first moment: the script waits for what it needs. */
export function onLogin(script: Script = () => {}): Scene {
  return async () => {
    await script();
    await settle();
  };
}

/** Lets so much of the game's time pass. */
export async function play(ms: number): Promise<void> {
  const end = clock.elapsed + ms;
  await until(() => clock.elapsed >= end);
}

/** Waits until the text is on screen, or until the test gives something, which is returned. */
export async function until(text: string): Promise<true>;
export async function until<T>(test: () => T | null | undefined | false): Promise<T>;
export async function until(what: string | (() => unknown)): Promise<unknown> {
  const test = typeof what === "string" ? () => textsOnScreen().includes(what) : what;
  for (const end = performance.now() + PATIENCE_MS; performance.now() < end;) {
    const found = test();
    if (found) return found;
    await new Promise(requestAnimationFrame);
  }
  throw new Error(`waited in vain for ${what}; on screen: ${textsOnScreen().join(" | ")}`);
}

/** Waits until all pictures are there and what was opening stands still. */
export async function settle(): Promise<void> {
  await play(1);
  await whenDrawn();
  await play(SETTLE_MS);
  await whenDrawn();
  await play(1);
}
