/*
 * Performs the piece named in a message and posts its samples back.
 */
import { perform, pieces, RATE } from "../../../art/music";
import type { Samples } from "../../../engine/host/WebAudioOutput";

addEventListener("message", ({ data: name }: MessageEvent<string>) => {
  const samples = perform(pieces[name]);
  const answer: Samples = { samples, rate: RATE };
  // The buffer is moved, not copied, so the samples are unusable here afterwards.
  postMessage(answer, { transfer: [samples.buffer] });
});
