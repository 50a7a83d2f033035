/** Writes a piece out, and plays it into samples. */
import { chance } from "../scenes/light";
import { type Air, airs, type Strain } from "./airs";
import { hzOf, type InstrumentName, instruments, OWN_PITCHES, RATE } from "./instruments";
import { below, chordTones, flower, type Note, readMelody, rootTone, turned } from "./notes";
import type { Piece } from "./pieces";
import { level } from "./speaker";

/** On a phone: quiet enough to talk and play over. */
const LOUDNESS = 0.12;
/** What still rings then has faded: a gong, and the hall. */
const TAIL_SECONDS = 4;
const FADE_SECONDS = 1.5;
/** Quick notes over the last two steps of a phrase, up into the next and down at the end. */
const RUNS = [
  [-5, -3, 0, 2],
  [12, 9, 7, 4],
];

/** How loud an instrument stands in the mix, and how much of it reaches the hall. */
const MIX: Record<InstrumentName, [level: number, hall: number]> = {
  zheng: [0.55, 0.3],
  pipa: [0.55, 0.2],
  pizzicato: [0.75, 0.2],
  bass: [0.27, 0.08],
  dizi: [0.36, 0.4],
  xiao: [0.42, 0.45],
  sheng: [0.17, 0.4],
  bell: [0.36, 0.45],
  wood: [0.32, 0.25],
  shaker: [0.22, 0.15],
  drum: [0.42, 0.12],
  bigDrum: [0.32, 0.15],
  gong: [0.35, 0.4],
};

/** How many of its longer notes a strain changes when it is heard again. */
const FLOWERS = 0.4;
/** And how many of its bars. */
const TURNED = 0.35;

type Play = (who: InstrumentName, note: Note, level?: number) => void;

/** What one player plays of a piece. */
export interface Played {
  who: InstrumentName;
  /** As a MIDI note. */
  pitch: number;
  /** In steps from the piece's beginning. */
  at: number;
  steps: number;
  slides: boolean;
  level: number;
}

/** Each round of a piece is a little different: other flowers, and every second time it is turned about. */
export function score(piece: Piece, round = 0): Played[] {
  const { steps, ...strains } = airs[piece.air] as Air;
  const played: Played[] = [];
  const form = round % 2 === 0 ? [...piece.form] : [...piece.form].toReversed();
  form.forEach((name, index) => {
    const strain = strains[name as "a" | "b" | "c" | "d"];
    if (!strain) throw new Error(`"${piece.air}" has no strain ${name}`);
    const turn = form.slice(0, index).filter((one) => one === name).length;
    const place = { index, turn, steps, round };
    arrange(piece, strain, place, (who, { at, steps: held, tone, slides }, loud = 1) => {
      const late = at % 2 === 1 ? (piece.swing ?? 0) : 0;
      const pitch = OWN_PITCHES[who] ?? piece.key + tone;
      const start = index * 8 * steps + at;
      const accent = start % steps === 0 ? 1.08 : 1;
      played.push({ who, pitch, at: start + late, steps: held, slides, level: loud * accent });
    });
  });
  return played;
}

/** Until the next round begins. */
export const secondsOf = ({ form, air, tempo }: Piece): number =>
  (form.length * 8 * airs[air].steps * 30) / tempo;

/** What rings after its end is to be heard over the beginning of the next round. */
export function perform(piece: Piece, round = 0): Float32Array<ArrayBuffer> {
  const stepSeconds = 30 / piece.tempo;
  const length = Math.round((secondsOf(piece) + TAIL_SECONDS) * RATE);
  const [near, far] = [new Float32Array(length), new Float32Array(length)];
  const sounds = new Map<string, Float32Array>();
  const random = chance(piece.key * piece.tempo);

  for (const { who, pitch, at, steps, slides, level: loud } of score(piece, round)) {
    const key = `${who} ${pitch} ${steps} ${slides}`;
    let sound = sounds.get(key);
    if (!sound) {
      sound = instruments[who]({ hz: hzOf(pitch), seconds: steps * stepSeconds, slides });
      sounds.set(key, sound);
    }
    // Nobody plays like a clock.
    const seconds = at * stepSeconds + random() * 0.012;
    const touch = 0.88 + 0.2 * random();
    const [inMix, hall] = MIX[who];
    add(sound, near, far, Math.round(seconds * RATE), inMix * loud * touch, hall);
  }
  addHall(near, far);
  const fade = FADE_SECONDS * RATE;
  for (let i = 0; i < fade; i++) near[length - 1 - i] *= i / fade;
  return level(near, LOUDNESS, secondsOf(piece));
}

/**
 * Strings alone open the round; then the flute joins, and its second voice where the air rises. A
 * strain that comes back has flowers, and every second time the strings begin it before the flute
 * takes over.
 */
function arrange(
  piece: Piece,
  strain: Strain,
  { index, turn, steps, round }: { index: number; turn: number; steps: number; round: number },
  play: Play,
): void {
  const { lead, strings, figure, beat } = piece;
  const random = chance(piece.key + 100 * index + 1000 * round);
  const written = readMelody(strain.melody, steps);
  const melody =
    round + turn === 0 ? written : flower(turned(written, steps, TURNED, random), FLOWERS, random);
  const opens = index === 0;
  const rises = strain === airs[piece.air].b;
  const roots = strain.chords.split(" ").map(Number);
  const leadFrom = opens ? Infinity : turn > 0 && turn % 2 === 0 && !rises ? 4 * steps : 0;
  for (const note of melody) {
    play(note.at < leadFrom ? strings : lead, note);
    if (rises && note.steps >= 2) {
      const tone = below(note.tone, roots[Math.floor(note.at / steps)]);
      play("sheng", { ...note, tone }, 1.3);
    }
    // A string fades under a long note: its octave answers.
    if (note.at < leadFrom && note.steps >= 4)
      play(strings, { ...note, at: note.at + 2, steps: 2, tone: note.tone - 12 }, 0.5);
    // The strings touch the flute's tune where it moves slowly.
    if (note.at >= leadFrom && !rises && note.steps >= 2 && note.at % 4 === 0)
      play(strings, note, 0.4);
  }
  roots.forEach((root, bar) => {
    const at = bar * steps;
    const tones = chordTones(root, -15, 5);
    const bass = rootTone(root) - (rootTone(root) > 6 ? 24 : 12);
    const still = { slides: false };
    play("bass", { ...still, at, steps: steps / 2, tone: bass });
    play("bass", { ...still, at: at + steps - 2, steps: 2, tone: bass }, 0.5);
    for (const tone of tones.slice(1, 4)) play("sheng", { ...still, at, steps, tone }, 0.6);
    [...figure].forEach((place, order) => {
      if (place === ".") return;
      const tone = tones[Number(place)];
      // The waves come from the other side the next time.
      const step = turn % 2 === 0 ? order : (order + steps / 2) % steps;
      play(strings, { ...still, at: at + step, steps: 1, tone }, opens ? 0.3 : 0.45);
    });
    if (!opens && bar % 4 === 3)
      RUNS[bar >> 2].forEach((tone, i) => {
        play(strings, { ...still, at: at + steps - 2 + i / 2, steps: 0.5, tone }, 0.3 + 0.08 * i);
      });
    if (opens && !piece.isBold) return;
    for (const [who, pattern] of Object.entries(beat) as [InstrumentName, string][])
      [...pattern].forEach((mark, step) => {
        const tone = 12 + tones[step % 3];
        if (mark !== ".")
          play(who, { ...still, at: at + step, steps: 1, tone }, mark === "x" ? 1 : 0.55);
      });
  });
}

function add(
  sound: Float32Array,
  near: Float32Array,
  far: Float32Array,
  start: number,
  loud: number,
  hall: number,
): void {
  const end = Math.min(sound.length, near.length - start);
  for (let i = 0; i < end; i++) {
    const sample = sound[i] * loud;
    near[start + i] += sample;
    far[start + i] += sample * hall;
  }
}

/** Four echoes that feed each other and grow dull, as in a room of stone. */
function addHall(near: Float32Array, far: Float32Array): void {
  const lines = [1123, 1361, 1597, 1879].map((length) => new Float32Array(length));
  const [a, b, c, d] = lines;
  let [la, lb, lc, ld] = [0, 0, 0, 0];
  for (let i = 0; i < near.length; i++) {
    const [ia, ib, ic, id] = [i % a.length, i % b.length, i % c.length, i % d.length];
    la += (a[ia] - la) * 0.55;
    lb += (b[ib] - lb) * 0.55;
    lc += (c[ic] - lc) * 0.55;
    ld += (d[id] - ld) * 0.55;
    const input = far[i];
    a[ia] = input + 0.41 * (la + lb + lc + ld);
    b[ib] = input + 0.41 * (la - lb + lc - ld);
    c[ic] = input + 0.41 * (la + lb - lc - ld);
    d[id] = input + 0.41 * (la - lb - lc + ld);
    near[i] += 0.6 * (la - lb + lc - ld);
  }
}
