/** Stand-ins for missing sound files: plucked notes of the five-tone scale, chosen by the path. */
import { Chance, clamp, hashText } from "../core";
import { inTurn } from "./turns";

export const SAMPLE_RATE = 22_050;

const SCALE = [0, 2, 4, 7, 9]; // semitones; any two of them sound well together
const BASE_HZ = 220;
const ATTACK_SECONDS = 0.004;
const SILENT_AFTER = 7; // decay times until a note has fallen below a thousandth
const BARS = 8;
const BEATS_PER_BAR = 4;

interface Note {
  /** Start in seconds. */
  at: number;
  /** Steps of the scale above the base tone. */
  step: number;
  level: number;
  /** Seconds in which the note falls to about a third. */
  decay: number;
}

/** What a file's name says about it: the steps of its notes, their distance and their ring. */
const EFFECT_SHAPES: [name: RegExp, steps: number[], gap: number, decay: number][] = [
  [/click|tab|step|knock|hammer|turn/, [0], 0, 0.018],
  [/close|lose|fail|stop/, [2, 0], 0.06, 0.05],
  [/reward|win|victory|succ|unlock|new|star/, [0, 2, 3, 5], 0.07, 0.09],
  [/./, [0, 2], 0.05, 0.05],
];

export function composeEffect(url: string): Float32Array {
  const name = url.slice(url.lastIndexOf("/") + 1);
  const [, steps, gap, decay] =
    EFFECT_SHAPES.find(([shape]) => shape.test(name)) ?? EFFECT_SHAPES[0];
  const root = 5 + (hashText(url) % 5);
  const notes = steps.map((step, i) => ({ at: i * gap, step: root + step, level: 0.16, decay }));
  const samples = silence(gap * steps.length + decay * SILENT_AFTER);
  for (const note of notes) pluck(samples, note);
  return samples;
}

/** A slow, quiet air over a bass note a bar. It dies away at its end, so it repeats without a seam. */
export async function composeMusic(url: string): Promise<Float32Array> {
  const dice = new Chance().seed(hashText(url));
  const beat = /battle|boss|trial/.test(url) ? 0.42 : dice.between(0.62, 0.8);
  const notes: Note[] = [];
  let step = dice.int(3, 7);
  for (let bar = 0; bar < BARS; bar++) {
    const start = bar * BEATS_PER_BAR * beat;
    const closes = bar === BARS - 1;
    const bass = bar % 2 === 0 && !closes ? dice.pick([-5, -2, -1]) : -5;
    notes.push({ at: start, step: bass, level: 0.05, decay: beat * (closes ? 0.55 : 1) });
    for (let half = 0; half < (closes ? 1 : BEATS_PER_BAR * 2); half++) {
      if (half > 0 && dice.random() > (half % 2 === 0 ? 0.7 : 0.25)) continue;
      step = closes ? 5 : clamp(step + dice.pick([-2, -1, -1, 1, 1, 2]), 1, 10);
      const level = dice.between(0.03, 0.05);
      notes.push({ at: start + (half * beat) / 2, step, level, decay: beat * 0.55 });
    }
  }
  const samples = silence(BARS * BEATS_PER_BAR * beat);
  // Note by note: all at once would stall the screen that the music belongs to.
  await Promise.all(notes.map((note) => inTurn("last", () => pluck(samples, note))));
  return samples;
}

const silence = (seconds: number) => new Float32Array(Math.ceil(seconds * SAMPLE_RATE));

function pluck(samples: Float32Array, { at, step, level, decay }: Note): void {
  const octave = Math.floor(step / SCALE.length);
  const hertz = BASE_HZ * 2 ** (octave + SCALE[step - octave * SCALE.length] / 12);
  const first = Math.round(at * SAMPLE_RATE);
  const count = Math.min(samples.length - first, decay * SILENT_AFTER * SAMPLE_RATE);
  const turn = (2 * Math.PI * hertz) / SAMPLE_RATE;
  const fading = Math.exp(-1 / (decay * SAMPLE_RATE));
  // Each sample of a sine follows from the two before it, far more cheaply than by `Math.sin`.
  const swing = 2 * Math.cos(turn);
  let [before, wave] = [-Math.sin(turn), 0];
  let ring = 1;
  for (let i = 0; i < count; i++, ring *= fading) {
    // The overtone fades faster than the tone, as on a string.
    const tone = wave + 0.3 * ring * wave * (3 - 4 * wave * wave);
    samples[first + i] += tone * ring * level * Math.min(1, i / (ATTACK_SECONDS * SAMPLE_RATE));
    const next = swing * wave - before;
    before = wave;
    wave = next;
  }
}
