import { existsSync } from "node:fs";
import { expect, test } from "vitest";
import { VQSoundTbl } from "../../client/src/tbl/config";
import { loadTables } from "../../tables";
import { perform, pieces, RATE } from ".";
import { airs } from "./airs";
import { readMelody } from "./notes";

test("every sound of the table has its file or its piece", () => {
  loadTables();
  const silent = VQSoundTbl.getAllCfg().filter(({ res }) => {
    const piece = /^dynamic\/sound\/music\/(\w+)\.mp3$/.exec(res)?.[1] ?? "";
    return !(piece in pieces) && !existsSync(`client/public/${res}`);
  });
  expect(silent.map(({ id, res }) => `${id} ${res}`)).toEqual([]);
});

test("every air has eight full bars and as many chords", () => {
  for (const { steps, a, b } of Object.values(airs))
    for (const { melody, chords } of [a, b]) {
      expect(readMelody(melody, steps).length).toBeGreaterThan(0);
      expect([melody.split("|").length, chords.split(" ").length]).toEqual([8, 8]);
    }
});

test("a piece is even, never too loud, and goes on from its end into its beginning", () => {
  const samples = perform(pieces.trial);
  const loudness = (from: number) =>
    Math.hypot(...samples.subarray(from, from + RATE)) / RATE ** 0.5;
  const seconds = Array.from({ length: Math.floor(samples.length / RATE) }, (_, i) =>
    loudness(i * RATE),
  );
  expect(Math.min(...seconds)).toBeGreaterThan(0.02);
  expect(Math.max(...seconds)).toBeLessThan(0.25);
  expect(samples.every((sample) => Math.abs(sample) < 0.8)).toBe(true);
  const step = Math.abs(samples[0] - samples[samples.length - 1]);
  expect(step).toBeLessThan(0.05);
});
