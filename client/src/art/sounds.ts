import { type Samples, sound } from "../../../engine/host";

const GIVEN_UP = "nobody waits for this piece";

const startWorker = () =>
  new Worker(new URL("./soundWorker.ts", import.meta.url), { type: "module" });

export const computeSound = (url: string, signal: AbortSignal): Promise<Samples> =>
  url.includes("/music/") ? composeMusic(url, signal) : playInTurn(url);

/** One piece in a worker of its own, whose memory goes with it. */
async function composeMusic(url: string, signal: AbortSignal): Promise<Samples> {
  await sound.composeAfter;
  if (signal.aborted) throw new Error(GIVEN_UP);
  const composer = startWorker();
  try {
    return await ask(composer, url, signal);
  } finally {
    composer.terminate();
  }
}

let worker: Worker | undefined;
let last: Promise<unknown> = Promise.resolve();

/** Effects are short, and share a worker that stays. */
function playInTurn(url: string): Promise<Samples> {
  const samples = last.then(async () => {
    worker ??= startWorker();
    try {
      return await ask(worker, url);
    } catch (error) {
      worker.terminate();
      worker = undefined; // the next one tries again
      throw error;
    }
  });
  last = samples.catch(() => {});
  return samples;
}

/** A player has one order at a time. */
function ask(player: Worker, url: string, signal?: AbortSignal): Promise<Samples> {
  return new Promise((resolve, reject) => {
    player.onmessage = ({ data }: MessageEvent<Samples>) => resolve(data);
    player.onerror = ({ message }) => reject(new Error(message));
    signal?.addEventListener("abort", () => reject(new Error(GIVEN_UP)));
    player.postMessage(/(\w+)\.\w+$/.exec(url)?.[1]);
  });
}
