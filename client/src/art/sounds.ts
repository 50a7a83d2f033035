import { type Samples, sound } from "../../../engine/host";

const startWorker = () =>
  new Worker(new URL("./soundWorker.ts", import.meta.url), { type: "module" });

export const computeSound = (url: string, signal: AbortSignal): Promise<Samples> =>
  url.includes("/music/") ? composeMusic(url, signal) : playInTurn(url);

/** One piece in a worker of its own, whose memory goes with it. */
async function composeMusic(url: string, signal: AbortSignal): Promise<Samples> {
  await sound.composeAfter;
  signal.throwIfAborted();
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

async function ask(player: Worker, url: string, signal?: AbortSignal): Promise<Samples> {
  const answered = new AbortController();
  const once = { signal: answered.signal };
  try {
    return await new Promise<Samples>((resolve, reject) => {
      player.addEventListener("message", ({ data }: MessageEvent<Samples>) => resolve(data), once);
      player.addEventListener("error", ({ message }) => reject(new Error(message)), once);
      signal?.addEventListener("abort", () => reject(signal.reason as Error), once);
      player.postMessage(/(\w+)\.\w+$/.exec(url)?.[1]);
    });
  } finally {
    answered.abort();
  }
}
