/** The instruments: each gives the samples of one note, at about the same loudness. */
import { chance } from "../scenes/light";

export const RATE = 22_050;

const { PI, cos, exp, floor, max, min, sin, sqrt } = Math;
const TURN = (2 * PI) / RATE;

export interface Tone {
  hz: number;
  /** Until the next note; strings ring on, flutes end. */
  seconds: number;
  slides?: boolean;
  /** What rings is not heard for longer. */
  until?: number;
}

export type Instrument = (tone: Tone) => Float32Array;

const silence = (seconds: number) => new Float32Array(Math.ceil(seconds * RATE));

interface StringKind {
  /** Where it is plucked, as a part of its length. */
  at: number;
  /** Seconds in which a note of 220 Hz falls to a third. */
  ring: number;
  /** How fast its overtones grow weaker: 1 is bright, 2 is dull. */
  dull: number;
  /** The nail on the string. */
  nail: number;
  /** The player's left hand sways the tone, in semitones. */
  sway?: number;
}

/** Overtones, each of which dies sooner than the one below it. */
const plucked =
  ({ at, ring, dull, nail, sway = 0 }: StringKind): Instrument =>
  ({ hz, slides, until = 4 }) => {
    const decay = ring * sqrt(220 / hz);
    const samples = silence(min(decay * 5, until));
    const count = min(12, floor((RATE * 0.42) / hz));
    for (let n = 1; n <= count; n++) {
      const level = sin(n * PI * at) / n ** dull;
      addPartial(samples, hz * n * sqrt(1 + 0.0002 * n * n), level, decay / (1 + 0.35 * (n - 1)));
    }
    addNoise(samples, { level: nail, hz: 3500, decay: 0.006 });
    return bend(soften(samples, 0.002), slides ? 2 : 0, sway);
  };

/** Each sample follows from the two before it, far more cheaply than by a sine. */
function addPartial(samples: Float32Array, hz: number, level: number, decay: number): void {
  const loss = exp(-1 / (decay * RATE));
  const swing = 2 * cos(TURN * hz) * loss;
  const fall = loss * loss;
  const end = min(samples.length, 6 * decay * RATE);
  let before = 0;
  let wave = level * sin(TURN * hz);
  for (let i = 1; i < end; i++) {
    samples[i] += wave;
    const next = swing * wave - fall * before;
    before = wave;
    wave = next;
  }
}

/** Reads a note at a changing speed: from below into its pitch, then swaying around it. */
function bend(samples: Float32Array, semitones: number, sway: number): Float32Array {
  if (!semitones && !sway) return samples;
  const bent = new Float32Array(samples.length);
  let place = 0;
  let speed = 1;
  for (let i = 0; i < bent.length - 1 && place < samples.length - 1; i++) {
    if (i % 64 === 0) {
      const t = i / RATE;
      const lift = sway * min(1, max(0, t - 0.25) * 2) * sin(2 * PI * 5.2 * t);
      speed = 2 ** ((lift - semitones * exp(-((t / 0.09) ** 2))) / 12);
    }
    const first = floor(place);
    bent[i] = samples[first] + (samples[first + 1] - samples[first]) * (place - first);
    place += speed;
  }
  return bent;
}

interface Breath {
  /** Strength of the second and third overtone, and of those above them, by which it is heard beside paper and blows. */
  second: number;
  third: number;
  bright: number;
  air: number;
  attack: number;
  sway: number;
}

const blown =
  ({ second, third, bright, air, attack, sway }: Breath): Instrument =>
  ({ hz, seconds, slides }) => {
    const release = 0.12;
    const samples = silence(seconds + release);
    const random = chance(Math.round(hz));
    let [phase, wind, turn, breath, wanted, level] = [0, 0, 0, 0, 0, 0];
    for (let i = 0; i < samples.length; i++) {
      // The player is slower than the wave.
      if (i % 32 === 0) {
        const t = i / RATE;
        const trembling = min(1, max(0, t - 0.3) * 1.6) * sin(2 * PI * 4.8 * t);
        const scoop = (slides ? 2 : 0.4) * exp(-t / (slides ? 0.07 : 0.03));
        turn = TURN * hz * (1 + (sway * trembling - scoop) * 0.058);
        breath = air * (1 + 3 * exp(-t / 0.04));
        const swell = min(1, t / attack) * (0.86 + 0.14 * min(1, t * 1.5));
        const end = min(1, max(0, seconds + release - t) / release);
        wanted = 0.4 * swell * (1 + 0.1 * trembling) * end * end;
      }
      level += (wanted - level) * 0.03;
      phase += turn;
      const [s, c] = [sin(phase), cos(phase)];
      wind += (random() * 2 - 1 - wind) * 0.7;
      const ss = s * s;
      const high = 4 * s * c * (1 - 2 * ss) + s * (5 - 20 * ss + 16 * ss * ss);
      const overtones = second * 2 * s * c + third * s * (3 - 4 * ss) + bright * high;
      samples[i] = (s + overtones + breath * wind) * level;
    }
    return samples;
  };

const REEDS = [
  [0.9985, 0.2],
  [1.0015, 0.2],
  [1.997, 0.06],
  [3.0045, 0.024],
];

/** Reeds that swell under the others, two of them a hair apart. */
const reeds: Instrument = ({ hz, seconds }) => {
  const release = 0.5;
  const samples = silence(seconds + release);
  for (const [ratio, level] of REEDS) addPartial(samples, hz * ratio, level, Infinity);
  for (let i = 0; i < samples.length; i++) {
    const t = i / RATE;
    samples[i] *= min(1, t / 0.45) * min(1, max(0, seconds + release - t) / release);
  }
  return samples;
};

/** What is struck: partials with their strength and seconds, and the noise of the stick. */
const struck =
  (partials: [ratio: number, level: number, decay: number][], stick: Noise): Instrument =>
  ({ hz, until = Infinity }) => {
    const samples = silence(min(max(...partials.map(([, , decay]) => decay)) * 5, until));
    for (const [ratio, level, decay] of partials) addPartial(samples, hz * ratio, level, decay);
    addNoise(samples, stick);
    return soften(samples, 0.001);
  };

/** By which a small loudspeaker tells of a drum: the ear adds the ground. */
const DRUM_OVERTONES = [
  [4, 0.45],
  [6, -0.45],
  [8, 0.35],
  [12, -0.25],
];

/** A skin that gives way: its tone falls into place. */
const drum =
  (decay: number, stick: Noise): Instrument =>
  ({ hz }) => {
    const samples = silence(decay * 5);
    let [phase, ring] = [0, 0];
    for (let i = 0; i < samples.length; i++) {
      const t = i / RATE;
      const slack = exp(-t / 0.025);
      phase += TURN * hz * (1 + 0.9 * slack);
      ring += TURN * hz * (1 + 0.15 * slack);
      const left = exp(-t / decay);
      samples[i] = 0.75 * sin(phase) * left;
      for (const [n, level] of DRUM_OVERTONES) samples[i] += level * sin(n * ring) * left ** 1.5;
    }
    addNoise(samples, stick);
    return soften(samples, 0.002);
  };

interface Noise {
  level: number;
  hz: number;
  decay: number;
}

function addNoise(samples: Float32Array, { level, hz, decay }: Noise): void {
  const random = chance(Math.round(hz));
  const share = 1 - exp(-TURN * hz);
  let dulled = 0;
  const end = min(samples.length, floor(decay * 7 * RATE));
  for (let i = 0; i < end; i++) {
    dulled += (random() * 2 - 1 - dulled) * share;
    samples[i] += level * dulled * exp(-i / (decay * RATE));
  }
}

/** No note starts or ends with a click. */
function soften(samples: Float32Array, attack: number): Float32Array {
  const [start, end] = [attack * RATE, 0.05 * RATE];
  for (let i = 0; i < start; i++) samples[i] *= i / start;
  for (let i = 1; i <= min(end, samples.length); i++) samples[samples.length - i] *= i / end;
  return samples;
}

export const instruments = {
  zheng: plucked({ at: 0.14, ring: 0.85, dull: 0.95, nail: 0.2, sway: 0.07 }),
  pipa: plucked({ at: 0.1, ring: 0.34, dull: 0.75, nail: 0.35 }),
  /** A plucked string that a finger damps at once. */
  pizzicato: plucked({ at: 0.24, ring: 0.13, dull: 1.1, nail: 0.16 }),
  bass: plucked({ at: 0.22, ring: 0.6, dull: 1.2, nail: 0.05 }),
  dizi: blown({ second: 0.42, third: 0.3, bright: 0.16, air: 0.12, attack: 0.045, sway: 0.22 }),
  xiao: blown({ second: 0.2, third: 0.16, bright: 0.07, air: 0.14, attack: 0.1, sway: 0.2 }),
  sheng: reeds,
  bell: struck(
    [
      [1, 0.5, 0.9],
      [2.76, 0.16, 0.4],
      [5.4, 0.05, 0.15],
    ],
    { level: 0.05, hz: 5000, decay: 0.004 },
  ),
  wood: struck(
    [
      [1, 0.7, 0.035],
      [2.42, 0.25, 0.015],
    ],
    { level: 0.3, hz: 3000, decay: 0.004 },
  ),
  shaker: struck([[1, 0, 0.05]], { level: 0.5, hz: 7000, decay: 0.022 }),
  drum: drum(0.16, { level: 0.5, hz: 500, decay: 0.02 }),
  bigDrum: drum(0.2, { level: 0.8, hz: 350, decay: 0.05 }),
  gong: struck(
    [
      [1, 0.4, 1.1],
      [1.51, 0.25, 0.8],
      [2.13, 0.2, 0.6],
      [2.94, 0.1, 0.35],
    ],
    { level: 0.2, hz: 900, decay: 0.08 },
  ),
} satisfies Record<string, Instrument>;

export type InstrumentName = keyof typeof instruments;

/** Of a MIDI note. */
export const hzOf = (pitch: number): number => 440 * 2 ** ((pitch - 69) / 12);

/** What is struck has a pitch of its own, whatever the key. */
export const OWN_PITCHES: Partial<Record<InstrumentName, number>> = {
  wood: 81,
  shaker: 60,
  drum: 45,
  bigDrum: 38,
  gong: 57,
};
