import { hash, ink, outline, vertical, type Attributes, type Paint } from "../svg";

/** How far a pet has grown: small, grown, awakened. */
export type Stage = 1 | 2 | 3;

export const sizes: Record<Stage, number> = { 1: 0.74, 2: 1, 3: 1.1 };

export interface Tone {
  light: string;
  dark: string;
  belly: string;
  /** For crests, flames and other small things that should stand out. */
  detail: string;
  /** For stripes and lines on the fur. */
  deep: string;
  fur: Paint;
  /** Legs begin where the fur has already grown dark. */
  legs: Paint;
  /** What lies on the far side, away from the light. */
  shade: Paint;
}

/** All that a drawing needs to know of one creature. */
export interface Look {
  tone: Tone;
  eyes: "dot" | "big" | "happy";
  /** 0 to 5: the mark on its brow and what it wears. */
  mark: number;
  trinket: number;
  enemy: boolean;
  stage: Stage;
  back: boolean;
  /** The outlines of shapes and of small parts, equally wide at every stage. */
  edge: Attributes;
  fine: Attributes;
  /** How deep light and shade lie on it: 1 on a pet. */
  bulk: number;
}

const tones = [
  ["#8FE0C0", "#2F9C86", "#F2FBE8", "#FFD24A"],
  ["#FFC07A", "#DE7430", "#FFF1D6", "#8A3A1C"],
  ["#BFA6F5", "#7A55CE", "#F3E9FF", "#FFD24A"],
  ["#8ECDF4", "#3277BE", "#EAF7FF", "#FFB43C"],
  ["#FF9E8C", "#C9402F", "#FFE9D2", "#FFD24A"],
  ["#E9E2CE", "#A69A7C", "#FFFBEE", "#D85A3A"],
  ["#B9D86A", "#5C8C2E", "#F8FBDC", "#E0582E"],
  ["#F5A9C8", "#BF4F88", "#FFF0F5", "#7BDAC4"],
  ["#7E93A8", "#3B4C66", "#D8E4EC", "#8FF0E0"],
  ["#FFDD78", "#D8971E", "#FFF8DC", "#B4391F"],
  ["#8FB8C2", "#3A6C80", "#B4D0D4", "#5E93A3"],
  ["#F6FBFB", "#9CC3D6", "#FFFFFF", "#5FB2D8"],
  ["#FFFFFF", "#D6D9D6", "#FFFFFF", "#F0901C"],
  ["#E6EBF0", "#8796A6", "#FFFFFF", "#FFB43C"],
  ["#D9A877", "#7E5232", "#F3DDBF", "#E0582E"],
  ["#F06A48", "#8E1F1C", "#FFD9B8", "#FFD24A"],
] as const;

/** Characters, and what they mean in a name. */
export type Lexicon<T> = [characters: string, meaning: T][];

const colours: Lexicon<number> = [
  ["雪白冰玉霜", 11],
  ["赤火炎红血", 4],
  ["青水蓝风", 3],
  ["玄墨夜黑铁", 8],
  ["金黄铜日", 9],
  ["翠木草竹", 6],
  ["紫魂幽灵", 2],
  ["石岩陶骨", 5],
  ["银", 13],
];

/** Reads a name: its last telling character gives the kind, another one the colour, the hash what is left open. */
export function read<T>(name: string, kinds: Lexicon<T>): { kind: T; colour: number } {
  const h = hash(name);
  const kind = last(name.replace("萤火", "萤"), kinds); // a firefly is no fire
  const others = name.replace(kind?.character ?? "", "");
  const colour = last(others, colours) ?? last(name, colours);
  return {
    kind: kind?.meaning ?? kinds[(h >>> 7) % kinds.length]![1],
    colour: colour?.meaning ?? (h >>> 3) % 10,
  };
}

function last<T>(name: string, lexicon: Lexicon<T>): { character: string; meaning: T } | undefined {
  for (const character of [...name].reverse()) {
    const row = lexicon.find(([characters]) => characters.includes(character));
    if (row) return { character, meaning: row[1] };
  }
  return undefined;
}

/** The fur of an enemy grows darker towards the ground. */
function toneOf(colour: number, enemy: boolean): Tone {
  const [light, dark, belly, detail] = tones[colour]!;
  const gloom = mix(dark, ink, 0.4);
  return {
    light,
    dark,
    belly,
    detail,
    deep: gloom,
    fur: enemy ? vertical(light, dark, gloom) : vertical(light, dark),
    legs: enemy ? vertical(mix(dark, ink, 0.08), gloom) : vertical(mix(light, dark, 0.7), dark),
    shade: vertical(dark, mix(dark, ink, 0.35)),
  };
}

/** A colour on the way from one to another. */
function mix(from: string, to: string, share: number): string {
  const channel = (colour: string, i: number): number => parseInt(colour.slice(i, i + 2), 16);
  return [1, 3, 5].reduce((text, i) => {
    const value = channel(from, i) + (channel(to, i) - channel(from, i)) * share;
    return text + Math.round(value).toString(16).padStart(2, "0");
  }, "#");
}

export function lookOf(
  name: string,
  colour: number,
  view: Pick<Look, "enemy" | "stage" | "back">,
): Look {
  const h = hash(name);
  const size = sizes[view.stage];
  return {
    ...view,
    tone: toneOf(colour, view.enemy),
    eyes: (["dot", "big", "dot", "happy"] as const)[(h >>> 15) % 4]!,
    mark: (h >>> 18) % 6,
    trinket: (h >>> 21) % 6,
    edge: outline(ink, 6 / size),
    fine: outline(ink, 4 / size),
    bulk: 1,
  };
}
