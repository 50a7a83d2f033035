/*
 * Holds the sounds to what the game needs: each table entry can be played, the airs are well
 * formed, effects fit the harmony of the pieces, and the samples keep within limits of length and
 * loudness. Most tests gather the offenders as text and expect an empty list, so that a failure
 * names them.
 */
import { existsSync } from "node:fs";
import { expect, test } from "vitest";
import { VQSoundTbl } from "../../client/src/tbl/config";
import { loadTables } from "../../tables";
import { effects, playEffect, takesOf } from "../sounds";
import { perform, pieces, RATE, secondsOf } from ".";
import { type Air, airs } from "./airs";
import { OWN_PITCHES } from "./instruments";
import { readMelody } from "./notes";
import { score } from "./perform";

/**
 * As 32-bit floats at RATE, 10 MiB hold about 118.9 seconds, which leaves almost 5 for the
 * ringing.
 */
const LONGEST_SECONDS = 114; // 10 MiB, with what rings after it

test("every sound of the table has its recipe, its piece or its file", () => {
  loadTables();
  const silent = VQSoundTbl.getAllCfg().filter(({ res }) => {
    const name = /^dynamic\/sound\/(?:music|sfx)\/(\w+)\.(?:mp3|wav)$/.exec(res)?.[1] ?? "";
    return !(name in pieces || name in effects || existsSync(`client/public/${res}`));
  });
  expect(silent.map(({ id, res }) => `${id} ${res}`)).toEqual([]);
});

test("every air has eight full bars and as many chords", () => {
  for (const { steps, ...strains } of Object.values<Air>(airs))
    for (const { melody, chords } of Object.values(strains)) {
      // readMelody throws at a bar with the wrong number of steps, so here it is enough that some
      // note remains.
      expect(readMelody(melody, steps).length).toBeGreaterThan(0);
      expect([melody.split("|").length, chords.split(" ").length]).toEqual([8, 8]);
    }
});

test("no effect rings a semitone beside any piece, whenever it comes", () => {
  const NAMES = "C C# D Eb E F F# G Ab A Bb B".split(" ");
  // Octaves are folded together, as a semitone clashes in any of them; parts without a pitch drop
  // out.
  const tonesOf = (pitches: (number | undefined)[]) =>
    new Set(pitches.flatMap((pitch) => (pitch === undefined ? [] : [pitch % 12])));
  const rings = Object.entries(effects).map(
    ([name, effect]) =>
      [
        name,
        tonesOf(takesOf(effect).flatMap((take) => take.map(([, , { pitch }]) => pitch))),
      ] as const,
  );
  const sour = Object.entries(pieces).flatMap(([piece, written]) => {
    const played = score(written, 1).filter(({ who }) => !(who in OWN_PITCHES));
    const tones = tonesOf(played.map(({ pitch }) => pitch));
    // Steps of 1 and 11 are the neighbours above and below: for C, which is 0, they give C# and B.
    // Times are not compared, since an effect may come at any moment.
    return rings.flatMap(([effect, own]) =>
      [...own].flatMap((tone) =>
        [1, 11]
          .map((semitones) => (tone + semitones) % 12)
          .filter((beside) => tones.has(beside))
          .map((beside) => `${effect} has ${NAMES[tone]}, ${piece} ${NAMES[beside]}`),
      ),
    );
  });
  expect(sour).toEqual([]);
});

test("an effect is neither too loud nor cut while it rings", () => {
  const takes = Object.entries(effects).flatMap(([name, effect]) =>
    takesOf(effect).map((parts) => [name, { loudness: effect.loudness, parts }] as const),
  );
  // Asked as a negated whole, so that NaN and pure silence count as faulty too. With a peak of
  // 0.5, the last 110 samples must stay below 0.01.
  const faulty = takes.filter(([, take]) => {
    const samples = playEffect(take).map(Math.abs);
    const peak = samples.reduce((most, sample) => Math.max(most, sample), 0);
    const end = samples.subarray(-RATE / 200).reduce((most, sample) => Math.max(most, sample), 0);
    return !(peak < 0.9 && end < peak / 50);
  });
  expect(faulty.map(([name]) => name)).toEqual([]);
});

test("a phone has room for each piece", () => {
  const long = Object.entries(pieces).filter(([, piece]) => secondsOf(piece) > LONGEST_SECONDS);
  expect(long.map(([name]) => name)).toEqual([]);
});

test("a piece is even, never too loud, and has faded before it is cut", () => {
  const samples = perform(pieces.trial);
  // The root mean square of one second, so a single sharp peak hardly counts.
  const loudness = (from: number) =>
    Math.hypot(...samples.subarray(from, from + RATE)) / RATE ** 0.5;
  const seconds = Array.from({ length: Math.floor(secondsOf(pieces.trial)) }, (_, i) =>
    loudness(i * RATE),
  );
  expect(Math.min(...seconds)).toBeGreaterThan(0.04);
  expect(Math.max(...seconds)).toBeLessThan(0.5);
  // Peaks are checked one by one, as spreading a whole piece into Math.max could pass more
  // arguments than the stack holds.
  expect(samples.every((sample) => Math.abs(sample) < 0.9)).toBe(true);
  const end = samples.subarray(-RATE / 20).map(Math.abs);
  expect(Math.max(...end)).toBeLessThan(0.001);
});
