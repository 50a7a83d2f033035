/** Computes short sounds, and writes them to client/public. */
import { writeFileSync } from "node:fs";
import { type InstrumentName, instruments, RATE } from "../music/instruments";
import { chance } from "../scenes/light";

const FOLDER = "client/public/dynamic/sound/sfx";
const PEAK = 0.4;
/** Seconds: no voice starts or ends with a click. */
const EDGE = 0.004;

/** Gives the next sample, for the seconds since it began. */
type Voice = (seconds: number) => number;

/** A tone that glides from one pitch to another as it dies away. */
export function tone(fromHz: number, toHz: number, decay: number): Voice {
  let phase = 0;
  return (t) => {
    const left = Math.exp(-t / decay);
    phase += (2 * Math.PI * (toHz + (fromHz - toHz) * left)) / RATE;
    return Math.sin(phase) * left;
  };
}

/** Noise, dulled above `hz`, that swells for `attack` seconds. */
export function noise(hz: number, attack: number, decay: number): Voice {
  const random = chance(hz);
  const share = 1 - Math.exp((-2 * Math.PI * hz) / RATE);
  let level = 0;
  return (t) => {
    level += (random() * 2 - 1 - level) * share;
    return level * (t < attack ? (t / attack) ** 2 : Math.exp((attack - t) / decay));
  };
}

export type Part = [at: number, gain: number, voice: Voice];

export const bell = (at: number, hz: number, decay = 0.14): Part[] => [
  [at, 1, tone(hz, hz, decay)],
  [at, 0.25, tone(hz * 2.76, hz * 2.76, decay / 3)],
];

/** Notes of an instrument of the music, `gap` seconds apart, each of which rings for about `ring`. */
export function notes(
  who: InstrumentName,
  at: number,
  pitches: number[],
  gap = 0.08,
  ring = 0.28,
): Part[] {
  return pitches.map((pitch, i) => {
    const samples = instruments[who]({ hz: 440 * 2 ** ((pitch - 69) / 12), seconds: ring });
    const start = Math.round((at + i * gap) * RATE) / RATE;
    return [start, 1, (t) => (samples[Math.round(t * RATE)] ?? 0) * Math.exp(-t / ring)];
  });
}

export interface Recipe {
  seconds: number;
  loudness: number;
  parts: Part[];
}

/** Each as a file of its own, named after its group. */
export function writeSounds(group: string, sounds: Record<string, Recipe>): void {
  for (const [name, { seconds, loudness, parts }] of Object.entries(sounds)) {
    const samples = Array.from({ length: Math.round(seconds * RATE) }, (_, i) => {
      const t = i / RATE;
      const voices = parts.map(([at, gain, voice]) =>
        t < at ? 0 : gain * voice(t - at) * Math.min(1, (t - at) / EDGE),
      );
      return voices.reduce((sum, one) => sum + one) * Math.min(1, (seconds - t) / (10 * EDGE));
    });
    const gain = (PEAK * loudness) / Math.max(...samples.map(Math.abs));
    writeFileSync(`${FOLDER}/${group}_${name}.wav`, wav(samples.map((sample) => sample * gain)));
  }
}

/** One channel of 16 bits. */
export function wav(samples: ArrayLike<number>): Buffer {
  const file = Buffer.alloc(44 + 2 * samples.length);
  file.write("RIFF    WAVEfmt ");
  file.write("data", 36);
  const longs = { 4: file.length - 8, 16: 16, 24: RATE, 28: 2 * RATE, 40: 2 * samples.length };
  for (const [at, value] of Object.entries(longs)) file.writeUInt32LE(value, Number(at));
  for (const [at, value] of Object.entries({ 20: 1, 22: 1, 32: 2, 34: 16 }))
    file.writeUInt16LE(value, Number(at));
  for (let i = 0; i < samples.length; i++)
    file.writeInt16LE(Math.round(samples[i] * 32_767), 44 + 2 * i);
  return file;
}
