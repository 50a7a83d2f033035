/*
 * Starts a worker for one piece, sends it the file name from the url without its extension, and
 * waits for samples, an error or an abort; the worker is ended in each case.
 */
import { type Samples, sound } from "../../../engine/host";

/** One piece in a worker of its own, whose memory goes with it. */
export async function composeMusic(url: string, signal: AbortSignal): Promise<Samples> {
  await sound.composeAfter;
  // The wait above may outlast the caller's interest, and a listener added after the abort would
  // never be called.
  signal.throwIfAborted();
  const worker = new Worker(new URL("./musicWorker.ts", import.meta.url), { type: "module" });
  try {
    return await new Promise<Samples>((resolve, reject) => {
      worker.addEventListener("message", ({ data }: MessageEvent<Samples>) => resolve(data));
      worker.addEventListener("error", ({ message }) => reject(new Error(message)));
      signal.addEventListener("abort", () => reject(signal.reason as Error));
      worker.postMessage(/(\w+)\.\w+$/.exec(url)?.[1]);
    });
  } finally {
    worker.terminate();
  }
}
