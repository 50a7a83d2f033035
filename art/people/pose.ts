import type { Ease, Figure, Motion, Track } from "../figure";
import { element } from "../svg";

/** A figure as one drawing: at rest, or at a moment of a motion. */
export function posed({ pieces }: Figure, motion?: Motion, seconds = 0): string {
  const tracks = new Map<string, Track>(Object.entries(motion?.tracks ?? {}));

  const move = (name: string, x: number, y: number): string => {
    const track = tracks.get(name);
    if (!track) return `translate(${x} ${y})`;
    const now = (channel: keyof Track, rest: number): number =>
      valueAt(track[channel] ?? [[0, rest]], seconds);
    const place = `translate(${x + now("x", 0)} ${y + now("y", 0)})`;
    return `${place}rotate(${now("rotate", 0)})scale(${now("scaleX", 1)} ${now("scaleY", 1)})`;
  };
  const chain = (name?: string): string => {
    const piece = pieces.find((one) => one.name === name);
    return piece ? chain(piece.parent) + move(piece.name, piece.x, piece.y) : move("root", 0, 0);
  };

  const drawing = pieces
    .map((piece) => element("g", { transform: chain(piece.name) }, piece.drawing))
    .join("");
  const alpha = tracks.get("root")?.alpha;
  return alpha ? element("g", { opacity: valueAt(alpha, seconds) }, drawing) : drawing;
}

function valueAt(keys: NonNullable<Track["x"]>, seconds: number): number {
  const next = keys.findIndex(([at]) => at > seconds);
  const [to, value, ease = "linear"] = keys.at(next)!;
  if (next <= 0) return value;
  const [from, before] = keys[next - 1]!;
  return before + (value - before) * eases[ease]((seconds - from) / (to - from));
}

const eases: Record<Ease, (part: number) => number> = {
  linear: (t) => t,
  in: (t) => t * t,
  out: (t) => t * (2 - t),
  inOut: (t) => t * t * (3 - 2 * t),
  backOut: (t) => 1 + 2.7 * (t - 1) ** 3 + 1.7 * (t - 1) ** 2,
  hold: () => 0,
};
