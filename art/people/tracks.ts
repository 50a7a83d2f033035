import type { Ease, Motion, Track } from "../figure";

export interface SharedMotion extends Motion {
  tracks: Tracks;
}

export type Tracks = Motion["tracks"] & {
  /** Figures whose eyes are a piece of their own also blink. */
  eyes?: Track;
};

/** The ease tells how a value is reached from the one before. */
type Key = [seconds: number, value: number, ease: Ease];

/** One value for each moment. A plain row holds turns. */
type Row = number[] | Partial<Record<keyof Track, number[]>>;

/** Loose parts reach a pose later than the body; the eyes are there first. */
const lateness: Partial<Record<keyof Tracks, number>> = {
  ears: 0.04,
  tail: 0.05,
  extra: 0.05,
  eyes: -0.04,
};

/** A table of poses: a column for each moment, a row for each joint. */
export function poses(
  moments: [seconds: number, ease?: Ease][],
  rows: Partial<Record<keyof Tracks, Row>>,
): Tracks {
  const last = moments.length - 1;
  const keys = (name: string, values: number[]): Key[] => {
    if (values.length !== moments.length) throw new Error(`Not one value a pose: ${name}`);
    return moments.map(([seconds, ease = "inOut"], i) => {
      const late = i === 0 || i === last ? 0 : (lateness[name as keyof Tracks] ?? 0);
      return [seconds + late, values[i]!, ease];
    });
  };
  const tracks: Record<string, Track> = {};
  for (const [name, row] of Object.entries(rows)) {
    const channels = Object.entries(Array.isArray(row) ? { rotate: row } : row);
    tracks[name] = Object.fromEntries(
      channels.map(([channel, values]) => [channel, keys(name, values)]),
    );
  }
  return tracks;
}

/** Swings evenly from one value to another and back, as often as there are beats. `late` trails behind. */
export function wave(seconds: number, beats: number, from: number, to: number, late = 0): Key[] {
  const steps = beats * 10;
  return Array.from({ length: steps + 1 }, (_, i) => {
    const time = (i / steps) * seconds;
    const turn = ((time - late) / seconds) * beats * 2 * Math.PI;
    return [time, from + ((to - from) * (1 - Math.cos(turn))) / 2, "linear"];
  });
}

export const held = (value: number): Key[] => [[0, value, "hold"]];

export const blink = (...moments: number[]): Track => ({
  scaleY: [
    [0, 1, "hold"],
    ...moments.flatMap((at): Key[] => [
      [at - 0.07, 1, "linear"],
      [at, 0.1, "in"],
      [at + 0.1, 1, "out"],
    ]),
  ],
});

export const asleep: Track = { scaleY: held(0.22) };

/** Breath lifts the body; whatever hangs on it follows a little later. */
export const breathing = (seconds: number, beats: number): Tracks => ({
  root: {
    scaleX: wave(seconds, beats, 1.01, 0.992),
    scaleY: wave(seconds, beats, 0.985, 1.02),
  },
  head: { y: wave(seconds, beats, 1, -2, 0.12) },
  armNear: { rotate: wave(seconds, beats, 0, 6, 0.15) },
  armFar: { rotate: wave(seconds, beats, 0, -6, 0.15) },
  weapon: { rotate: wave(seconds, beats, 1, -2, 0.1) },
  tail: { rotate: wave(seconds, beats, -5, 7, 0.3) },
  ears: { rotate: wave(seconds, beats, -1.5, 1.5, 0.25) },
  wings: { scaleX: wave(seconds, beats, 1, 0.9) },
  extra: { rotate: wave(seconds, beats, -3, 4, 0.3) },
});
