import "../../../engine/host/standIns";
import { perform, type Piece, pieces, RATE, secondsOf } from "../../../art/music";
import { type Effect, effects, playEffect, takesOf } from "../../../art/sounds";
import type { Samples } from "../../../engine/host/WebAudioOutput";

const ROUNDS = 1000;
/** Ears grow tired of what never ends. */
const REST_SECONDS = 10;

addEventListener("message", ({ data: name }: MessageEvent<string>) => {
  const answer = name in effects ? playTakes(effects[name]) : playRound(pieces[name]);
  // The buffer is moved, not copied, and can't be used here afterwards.
  postMessage(answer, { transfer: [answer.samples.buffer] });
});

function playTakes(effect: Effect): Samples {
  const samples = playEffect(effect);
  // The length of one take: three takes in three seconds of samples give 1.
  return { samples, rate: RATE, seconds: samples.length / takesOf(effect).length / RATE };
}

function playRound(piece: Piece): Samples {
  const round = Math.floor(Math.random() * ROUNDS);
  // In the middle of a fight it would be missed.
  const rest = piece.isBold ? 0 : REST_SECONDS;
  return { samples: perform(piece, round), rate: RATE, seconds: secondsOf(piece), rest };
}
