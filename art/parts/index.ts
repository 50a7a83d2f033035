import { barParts } from "./bars";
import { battleParts } from "./battle";
import { buttonParts } from "./buttons";
import { cellParts } from "./cells";
import { fieldParts } from "./fields";
import { guideParts } from "./guide";
import { honourParts } from "./honours";
import { markParts } from "./marks";
import { panelParts } from "./panels";
import { type Design, measured, type Part, type State, type Wish } from "./part";
import { patternParts } from "./patterns";
import { rowParts } from "./rows";
import { sceneParts } from "./scene";
import { talkParts } from "./talk";

export type { Part, Sides, State, Wish } from "./part";
export * from "./theme";

const designs = {
  ...buttonParts,
  ...markParts,
  ...honourParts,
  ...cellParts,
  ...barParts,
  ...fieldParts,
  ...panelParts,
  ...sceneParts,
  ...rowParts,
  ...talkParts,
  ...battleParts,
  ...guideParts,
  ...patternParts,
};

export type PartName = keyof typeof designs;

export const partNames = Object.keys(designs) as PartName[];

/** The states in which a part looks different. */
export const statesOf = (name: PartName): State[] => [
  "normal",
  ...((designs[name] as Design).states ?? []),
];

/** The size that a part mostly has. */
export const sizeOf = (name: PartName): [width: number, height: number] => designs[name].size;

/** What a picture of the part says of itself. */
export function natureOf(name: PartName): Pick<Design, "soft" | "ornament" | "finest"> {
  const { soft, ornament, finest }: Design = designs[name];
  return { soft, ornament, finest };
}

const wished = (
  name: PartName,
  {
    width = sizeOf(name)[0],
    height = sizeOf(name)[1],
    state = "normal",
    quality,
    count = 5,
    value = 3,
  }: Partial<Wish>,
): Wish => ({ width, height, state, quality, count, value });

/** A part of the interface, as large as asked or else as large as it mostly is. Its text is not drawn. */
export function part(name: PartName, wish: Partial<Wish> = {}): Part {
  const whole = wished(name, wish);
  return measured(designs[name].draw(whole), whole);
}

/**
 * The smallest picture that can be stretched into the part. Textures are made of this one and then
 * stretched to the `box` of the part itself: so one texture serves for all sizes.
 */
export function texture(name: PartName, wish: Partial<Wish> = {}): Part {
  const whole = part(name, wish);
  if (!whole.slices) return whole;
  const [left, top, right, bottom] = whole.slices;
  const [, , width, height] = whole.box;
  const size = wished(name, wish);
  return part(name, {
    ...wish,
    width: size.width - spare(width, left + right),
    height: size.height - spare(height, top + bottom),
  });
}

/** How much of a length between the corners is not needed. */
const spare = (length: number, corners: number): number =>
  corners >= length ? 0 : Math.max(0, length - corners - 24);
