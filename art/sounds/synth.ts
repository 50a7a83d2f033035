/** What an effect is made of, and how it is played. */
import { hzOf, type InstrumentName, instruments, OWN_PITCHES, RATE } from "../music/instruments";
import { level } from "../music/speaker";
import { chance } from "../scenes/light";

/** Of an effect of loudness 1, on a phone. */
const LOUDNESS = 0.16;
/** About as long as the ear gathers what it calls one sound. */
const HEARD_SECONDS = 0.2;
/** No voice starts with a click. */
const ATTACK_SECONDS = 0.003;
/** Decays until nothing is left to be heard. */
const SILENT_AFTER = 5;
const BLOW_OVERTONES = 6;

export interface Voice {
  /** What it rings with, as a MIDI note; nothing that is only struck. */
  pitch?: number;
  samples: () => Float32Array;
}

export type Part = [at: number, gain: number, voice: Voice];

export interface Effect {
  /** Beside the others, whatever it is made of. */
  loudness: number;
  parts: Part[];
  /** What comes often has other takes: one of them all is heard each time. */
  others?: Part[][];
}

export const takesOf = ({ parts, others = [] }: Effect): Part[][] => [parts, ...others];

function voice(seconds: number, sampleAt: (seconds: number) => number): Float32Array {
  const samples = new Float32Array(Math.ceil(seconds * RATE));
  for (let i = 0; i < samples.length; i++)
    samples[i] = sampleAt(i / RATE) * Math.min(1, i / (ATTACK_SECONDS * RATE));
  return samples;
}

/** A tone that glides from one pitch to another as it dies away. */
export const tone = (fromHz: number, toHz: number, decay: number): Voice => ({
  samples: () => {
    let phase = 0;
    return voice(decay * SILENT_AFTER, (t) => {
      const left = Math.exp(-t / decay);
      phase += (2 * Math.PI * (toHz + (fromHz - toHz) * left)) / RATE;
      return Math.sin(phase) * left;
    });
  },
});

/** A low tone with the overtones by which a small loudspeaker tells of it: the ear adds the ground. */
export const blow = (fromHz: number, toHz: number, decay: number): Voice => ({
  samples: () => {
    let phase = 0;
    return voice(decay * SILENT_AFTER, (t) => {
      const left = Math.exp(-t / decay);
      phase += (2 * Math.PI * (toHz + (fromHz - toHz) * left ** 3)) / RATE;
      let sum = 0;
      for (let n = 1; n <= BLOW_OVERTONES; n++)
        sum += (Math.sin(n * phase) / n ** 0.25) * left ** (0.7 + 0.3 * n);
      return sum / 1.5;
    });
  },
});

/** Noise, dulled above `hz`, that swells for `attack` seconds. */
export const noise = (hz: number, attack: number, decay: number): Voice => ({
  samples: () => {
    const random = chance(hz);
    const share = 1 - Math.exp((-2 * Math.PI * hz) / RATE);
    let dulled = 0;
    return voice(attack + decay * SILENT_AFTER, (t) => {
      dulled += (random() * 2 - 1 - dulled) * share;
      return dulled * (t < attack ? (t / attack) ** 2 : Math.exp((attack - t) / decay));
    });
  },
});

export const bell = (at: number, pitch: number, decay = 0.14): Part[] => [
  [at, 1, { ...tone(hzOf(pitch), hzOf(pitch), decay), pitch }],
  [at, 0.25, tone(hzOf(pitch) * 2.76, hzOf(pitch) * 2.76, decay / 3)],
];

/** Wood, stone or a lid that is knocked at. */
export const knock = (at: number, hz: number, gain = 1): Part[] => [
  [at, gain, blow(hz, hz * 0.55, 0.035)],
  [at, gain * 0.5, noise(2000, 0, 0.014)],
];

/** Notes of an instrument of the music, `gap` seconds apart, each of which rings for about `ring`. */
export const notes = (
  who: InstrumentName,
  at: number,
  pitches: number[],
  gap = 0.08,
  ring = 0.28,
): Part[] =>
  pitches.map((pitch, i) => {
    const samples = () => {
      const note = instruments[who]({ hz: hzOf(pitch), seconds: ring, until: ring * SILENT_AFTER });
      const loss = Math.exp(-1 / RATE / ring);
      for (let i = 0, left = 1; i < note.length; i++, left *= loss) note[i] *= left;
      return note;
    };
    return [at + i * gap, 1, { samples, pitch: who in OWN_PITCHES ? undefined : pitch }];
  });

/** Its takes in a row, each as long as the longest. */
export function playEffect(effect: Effect): Float32Array<ArrayBuffer> {
  const takes = takesOf(effect).map((parts) => playTake(parts, effect.loudness));
  const length = Math.max(...takes.map((take) => take.length));
  const row = new Float32Array(length * takes.length);
  takes.forEach((take, i) => row.set(take, i * length));
  return row;
}

function playTake(parts: Part[], loudness: number): Float32Array<ArrayBuffer> {
  const voices = parts.map(([at, gain, { samples }]) => {
    return { start: Math.round(at * RATE), gain, samples: samples() };
  });
  const sum = new Float32Array(Math.max(...voices.map((one) => one.start + one.samples.length)));
  for (const { start, gain, samples } of voices)
    for (let i = 0; i < samples.length; i++) sum[start + i] += samples[i] * gain;
  return level(sum, LOUDNESS * loudness, HEARD_SECONDS);
}
