/** The sounds of a fight, computed: `npx tsx art/sounds/fight.ts` writes them to client/public. */
import { writeFileSync } from "node:fs";
import { chance } from "../scenes/light";

const FOLDER = "client/public/dynamic/sound/sfx";
const RATE = 22_050;
const PEAK = 0.4;
/** Seconds: no voice starts or ends with a click. */
const EDGE = 0.004;

/** Gives the next sample, for the seconds since it began. */
type Voice = (seconds: number) => number;

/** A tone that glides from one pitch to another as it dies away. */
function tone(fromHz: number, toHz: number, decay: number): Voice {
  let phase = 0;
  return (t) => {
    const left = Math.exp(-t / decay);
    phase += (2 * Math.PI * (toHz + (fromHz - toHz) * left)) / RATE;
    return Math.sin(phase) * left;
  };
}

/** Noise, dulled above `hz`, that swells for `attack` seconds. */
function noise(hz: number, attack: number, decay: number): Voice {
  const random = chance(hz);
  const share = 1 - Math.exp((-2 * Math.PI * hz) / RATE);
  let level = 0;
  return (t) => {
    level += (random() * 2 - 1 - level) * share;
    return level * (t < attack ? (t / attack) ** 2 : Math.exp((attack - t) / decay));
  };
}

type Part = [at: number, gain: number, voice: Voice];

const bell = (at: number, hz: number, decay = 0.14): Part[] => [
  [at, 1, tone(hz, hz, decay)],
  [at, 0.25, tone(hz * 2.76, hz * 2.76, decay / 3)],
];

const sounds: Record<string, { seconds: number; loudness: number; parts: Part[] }> = {
  swing: { seconds: 0.2, loudness: 0.4, parts: [[0, 1, noise(2200, 0.07, 0.03)]] },
  spell: {
    seconds: 0.35,
    loudness: 0.4,
    parts: [
      [0, 1, noise(1400, 0.05, 0.07)],
      [0, 0.35, tone(420, 1320, 0.1)],
    ],
  },
  hit: {
    seconds: 0.2,
    loudness: 0.8,
    parts: [
      [0, 1, tone(260, 70, 0.045)],
      [0, 0.9, noise(3000, 0, 0.018)],
    ],
  },
  crit: {
    seconds: 0.4,
    loudness: 1,
    parts: [
      [0, 1, tone(300, 55, 0.08)],
      [0, 1, noise(5000, 0, 0.04)],
      [0.01, 0.3, tone(1760, 1700, 0.08)],
    ],
  },
  heal: {
    seconds: 0.6,
    loudness: 0.4,
    parts: [784, 988, 1319].flatMap((hz, i) => bell(i * 0.06, hz, 0.11)),
  },
  fall: {
    seconds: 0.55,
    loudness: 0.6,
    parts: [
      [0, 0.5, tone(520, 130, 0.12)],
      [0.24, 1, tone(130, 50, 0.06)],
      [0.24, 1, noise(600, 0, 0.06)],
    ],
  },
  // Two beats of a drum, and a gong.
  banner: {
    seconds: 1,
    loudness: 0.85,
    parts: [
      [0, 1, tone(190, 85, 0.06)],
      [0.1, 1, tone(190, 85, 0.06)],
      ...[220, 331, 467, 712].map((hz, i): Part => [0.2, 0.6 - i * 0.1, tone(hz * 0.97, hz, 0.22)]),
    ],
  },
  summon: {
    seconds: 0.5,
    loudness: 0.5,
    parts: [[0, 2, noise(900, 0.01, 0.06)], ...bell(0.05, 587, 0.09), ...bell(0.13, 880, 0.09)],
  },
};

/** One channel of 16 bits. */
function wav(samples: number[]): Buffer {
  const file = Buffer.alloc(44 + 2 * samples.length);
  file.write("RIFF    WAVEfmt ");
  file.write("data", 36);
  const longs = { 4: file.length - 8, 16: 16, 24: RATE, 28: 2 * RATE, 40: 2 * samples.length };
  for (const [at, value] of Object.entries(longs)) file.writeUInt32LE(value, Number(at));
  for (const [at, value] of Object.entries({ 20: 1, 22: 1, 32: 2, 34: 16 }))
    file.writeUInt16LE(value, Number(at));
  samples.forEach((sample, i) => file.writeInt16LE(Math.round(sample * 32_767), 44 + 2 * i));
  return file;
}

for (const [name, { seconds, loudness, parts }] of Object.entries(sounds)) {
  const samples = Array.from({ length: Math.round(seconds * RATE) }, (_, i) => {
    const t = i / RATE;
    const voices = parts.map(([at, gain, voice]) =>
      t < at ? 0 : gain * voice(t - at) * Math.min(1, (t - at) / EDGE),
    );
    return voices.reduce((sum, one) => sum + one) * Math.min(1, (seconds - t) / (10 * EDGE));
  });
  const gain = (PEAK * loudness) / Math.max(...samples.map(Math.abs));
  writeFileSync(`${FOLDER}/fight_${name}.wav`, wav(samples.map((sample) => sample * gain)));
}
