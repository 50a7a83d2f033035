import "../../../engine/host/standIns";
import { perform, pieces, RATE } from "../../../art/music";
import { effects, playEffect } from "../../../art/sounds";
import type { Samples } from "../../../engine/host/WebAudioOutput";

const ROUNDS = 1000;

addEventListener("message", ({ data: name }: MessageEvent<string>) => {
  const round = Math.floor(Math.random() * ROUNDS);
  const samples = name in effects ? playEffect(effects[name]) : perform(pieces[name], round);
  const answer: Samples = { samples, rate: RATE };
  postMessage(answer, { transfer: [samples.buffer] });
});
