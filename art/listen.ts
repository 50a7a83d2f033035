/** Writes effects and pieces to out/, to be listened to: `npx tsx art/listen.ts gain_great camp`. */
import { mkdirSync, writeFileSync } from "node:fs";
import { perform, pieces, RATE } from "./music";
import { effects, playEffect } from "./sounds";

mkdirSync("out", { recursive: true });
for (const name of process.argv.slice(2)) {
  // A name found among the effects wins over a piece of the same name.
  const samples = name in effects ? playEffect(effects[name]) : perform(pieces[name]);
  writeFileSync(`out/${name}.wav`, wav(samples));
}

/** One channel of 16 bits. */
function wav(samples: Float32Array): Buffer {
  // 44 bytes of header and 2 for each sample: one second at RATE makes 44,144.
  const file = Buffer.alloc(44 + 2 * samples.length);
  file.write("RIFF    WAVEfmt ");
  file.write("data", 36);
  // Keyed by byte offset. The length at 4 leaves out the first 8 bytes.
  const longs = { 4: file.length - 8, 16: 16, 24: RATE, 28: 2 * RATE, 40: 2 * samples.length };
  for (const [at, value] of Object.entries(longs)) file.writeUInt32LE(value, Number(at));
  for (const [at, value] of Object.entries({ 20: 1, 22: 1, 32: 2, 34: 16 }))
    file.writeUInt16LE(value, Number(at));
  // writeInt16LE throws beyond 16 bits, so samples must stay within -1 to 1.
  samples.forEach((sample, i) => file.writeInt16LE(Math.round(sample * 32_767), 44 + 2 * i));
  return file;
}
