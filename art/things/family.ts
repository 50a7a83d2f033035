import { at, hash, ink, svg, type Box } from "../svg";
import { tell } from "./tell";

/** Pictures by key. The rank matters to equipment and chests only, the whole name to antiques. */
export type Designs = Record<string, (rank: number, name: string) => string>;

export interface Family {
  designs: Designs;
  names?: Record<string, string>;
  /** Only for what does not lie in an item cell. */
  box?: Box;
}

export const each = <Key extends string>(
  table: Record<Key, unknown>,
  draw: (key: Key, rank: number, name: string) => string,
): Designs =>
  Object.fromEntries(
    (Object.keys(table) as Key[]).map((key) => [
      key,
      (rank: number, name: string) => draw(key, rank, name),
    ]),
  );

/** A telling word picks the design, or a number in the name, or else chance that stays the same. */
function pick({ designs, names = {} }: Family, name: string): Designs[string] {
  const keys = Object.keys(designs);
  const number = /\d+/.exec(name);
  const index = number ? Number(number[0]) - 1 : hash(name);
  return designs[tell(names, name)?.key ?? keys.at(index % keys.length)!]!;
}

/** The silhouette of a drawing, a little lower. */
function shadow(drawing: string): string {
  const silhouette = drawing.replace(/<\w+ [^>]*\/>/g, (piece) =>
    piece.includes(`stroke="${ink}"`) ? piece.replace(/fill="(?!none)[^"]+"/, `fill="${ink}"`) : "",
  );
  return at(0, 5, silhouette, { opacity: 0.3 });
}

/** Room for the outline, and for the shadow below. */
const itemBox: Box = [-54, -52, 108, 108];

/** What lies in a cell, with its shadow. */
export const inCell = (drawing: string): string => svg(shadow(drawing) + drawing, itemBox);

/** The picture of a family's piece by its name. */
export function drawOf(family: Family, name: string, quality: number): string {
  const drawing = pick(family, name)(quality, name);
  return family.box ? svg(drawing, family.box) : inCell(drawing);
}
