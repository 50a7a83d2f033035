/** Reads melodies in numbered notation, and finds the tones that go with them. */

/** Lengths and places are in steps, half a beat each. */
export interface Note {
  at: number;
  steps: number;
  /** Semitones above degree 1. */
  tone: number;
  /** It is reached by a slide from below. */
  slides: boolean;
}

const DEGREES = [0, 0, 2, 4, 5, 7, 9, 11];

/**
 * One word a step, bars between strokes: `5` a degree, `'` and `,` an octave up and down, `-` holds,
 * `0` rests, `~5` slides, and `56` are two notes in one step.
 */
export function readMelody(text: string, stepsPerBar: number): Note[] {
  const notes: Note[] = [];
  text.split("|").forEach((bar, index) => {
    const words = bar.trim().split(/\s+/);
    if (words.length !== stepsPerBar) throw new Error(`Bar ${index + 1} of "${text}" is not full`);
    words.forEach((word, step) => {
      const at = index * stepsPerBar + step;
      const marks = word.match(/~?[0-7][',]*|-/g) ?? [];
      marks.forEach((mark, i) => readMark(notes, mark, at + i / marks.length, 1 / marks.length));
    });
  });
  return notes.filter(({ tone }) => !Number.isNaN(tone));
}

function readMark(notes: Note[], mark: string, at: number, steps: number): void {
  if (mark === "-") {
    notes[notes.length - 1].steps += steps;
    return;
  }
  const degree = Number(/\d/.exec(mark));
  const octave = mark.split("'").length - mark.split(",").length;
  const tone = degree === 0 ? NaN : DEGREES[degree] + 12 * octave;
  notes.push({ at, steps, tone, slides: mark.startsWith("~") });
}

/** By degree. They keep to the five tones too, so none stands on the fourth or the seventh. */
const CHORDS = [[], [1, 3, 5], [2, 6, 1], [3, 5, 2], [], [5, 2], [6, 1, 3]];

/** The chord's tones from `floor` up, so that one chord flows into the next. */
export function chordTones(root: number, floor: number, count: number): number[] {
  const within = CHORDS[root].map((degree) => DEGREES[degree]);
  const tones: number[] = [];
  for (let tone = floor; tones.length < count; tone++)
    if (within.includes(((tone % 12) + 12) % 12)) tones.push(tone);
  return tones;
}

export const rootTone = (root: number): number => DEGREES[root];

/** The second voice: the chord's next tone that is at least a third below. */
export function below(tone: number, root: number): number {
  return chordTones(root, tone - 14, 6).findLast((one) => one <= tone - 3) ?? tone - 12;
}

const FIVE_TONES = [0, 2, 4, 7, 9];
const isOfFive = (tone: number) => FIVE_TONES.includes(((tone % 12) + 12) % 12);

/** The next of the five tones in a direction. */
function neighbour(tone: number, by: 1 | -1): number {
  let next = tone + by;
  while (!isOfFive(next)) next += by;
  return next;
}

/** Who plays a tune again turns `share` of its bars about, but for those that end a phrase: the rhythm stays. */
export function turned(
  melody: Note[],
  stepsPerBar: number,
  share: number,
  random: () => number,
): Note[] {
  const barOf = ({ at }: Note) => Math.floor(at / stepsPerBar);
  const bars = Array.from({ length: 8 }, () => random() < share);
  return melody.map((note) => {
    const bar = barOf(note);
    if (bar % 4 === 3 || !bars[bar]) return note;
    const notes = melody.filter((one) => barOf(one) === bar);
    return { ...note, tone: notes[notes.length - 1 - notes.indexOf(note)].tone };
  });
}

/**
 * Who plays a tune again adds flowers to it: `share` of the longer notes end with a short one on the
 * way to the next.
 */
export function flower(melody: Note[], share: number, random: () => number): Note[] {
  return melody.flatMap((note, i) => {
    const next = melody.at(i + 1);
    const end = note.at + note.steps;
    if (note.steps < 2 || next?.at !== end || random() >= share) return [note];
    const towards = next.tone > note.tone ? 1 : -1;
    const passing = neighbour(note.tone, towards);
    const tone = passing === next.tone ? neighbour(next.tone, towards) : passing;
    return [
      { ...note, steps: note.steps - 1 },
      { at: end - 1, steps: 1, tone, slides: false },
    ];
  });
}
