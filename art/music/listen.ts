/** Writes pieces to out/, to be listened to: `npx tsx art/music/listen.ts main camp`. */
import { mkdirSync, writeFileSync } from "node:fs";
import { perform, pieces } from ".";
import { wav } from "../sounds/synth";

mkdirSync("out", { recursive: true });
for (const name of process.argv.slice(2))
  writeFileSync(`out/${name}.wav`, wav(perform(pieces[name])));
