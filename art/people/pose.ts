/*
 * Flattens a figure into a single drawing, either at rest or frozen at one moment of a motion.
 * Every piece gets the full chain of moves from the root through its carriers to itself, instead
 * of being nested in its carrier's group, so the pieces keep their own drawing order.
 */
import { valueAt } from "../../engine/skeleton/keys";
import type { Figure, Motion, Track } from "../figure";
import { element } from "../svg";

/** A figure as one drawing: at rest, or at a moment of a motion. */
export function posed({ pieces }: Figure, motion?: Motion, seconds = 0): string {
  const tracks = new Map<string, Track>(Object.entries(motion?.tracks ?? {}));

  // A piece is drawn around its joint at 0, 0, and SVG applies the last transform first: it is
  // scaled, turned about the joint, then moved into place. In another order the turn would also
  // swing its offset. Channels that a track lacks fall back to rest, 0 for places and turns and 1
  // for scales.
  const move = (name: string, x: number, y: number): string => {
    const track = tracks.get(name);
    if (!track) return `translate(${x} ${y})`;
    const now = (channel: keyof Track, rest: number): number =>
      valueAt(track[channel], seconds, rest);
    const place = `translate(${x + now("x", 0)} ${y + now("y", 0)})`;
    return `${place}rotate(${now("rotate", 0)})scale(${now("scaleX", 1)} ${now("scaleY", 1)})`;
  };
  // Walks up through the parents but writes the outermost move first: for the eyes that is root,
  // body, head, eyes. A piece without a parent, or with a parent that is not among the pieces,
  // ends the walk at the root.
  const chain = (name?: string): string => {
    const piece = pieces.find((one) => one.name === name);
    return piece ? chain(piece.parent) + move(piece.name, piece.x, piece.y) : move("root", 0, 0);
  };

  const opacity = (name: string): number | undefined => {
    // Without an alpha track the result stays undefined, which is distinct from an opacity of 0.
    const alpha = tracks.get(name)?.alpha;
    return alpha && valueAt(alpha, seconds, 1);
  };

  const drawing = pieces
    .map(({ name, drawing }) =>
      element("g", { transform: chain(name), opacity: opacity(name) }, drawing),
    )
    .join("");
  // The root is no piece, so its alpha is not applied above. Fading the whole group at once keeps
  // overlapping pieces from showing through one another, as they would if each faded by itself.
  return tracks.get("root")?.alpha ? element("g", { opacity: opacity("root") }, drawing) : drawing;
}
