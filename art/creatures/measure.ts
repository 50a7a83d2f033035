import type { Box } from "../svg";

type Point = [x: number, y: number];

/** Maps x, y to a·x + c·y + e, b·x + d·y + f. */
type Matrix = [a: number, b: number, c: number, d: number, e: number, f: number];

/** The box that a drawing fills, outlines included. Paths speak in capitals and have no arcs. */
export function measure(drawing: string): Box {
  let [left, top, right, bottom] = [Infinity, Infinity, -Infinity, -Infinity];
  const groups: { matrix: Matrix; clipped: boolean }[] = [
    { matrix: [1, 0, 0, 1, 0, 0], clipped: false },
  ];

  for (const [, closing, name = "", text = ""] of drawing.matchAll(/<(\/?)(\w+)([^>]*)>/g)) {
    if (closing) {
      groups.pop();
      continue;
    }
    const { matrix, clipped } = groups.at(-1)!;
    const attributes = Object.fromEntries(
      [...text.matchAll(/([\w-]+)="([^"]*)"/g)].map(([, key, value]) => [key, value]),
    );
    if (name === "g") {
      groups.push({
        matrix: multiply(matrix, transform(attributes.transform ?? "")),
        // What a clip shows lies within an outlined shape that is drawn as well.
        clipped: clipped || "clip-path" in attributes,
      });
      continue;
    }
    if (clipped) continue;
    const [a, b, c, d, e, f] = matrix;
    const line = (Number(attributes["stroke-width"] ?? 0) / 2) * Math.sqrt(Math.abs(a * d - b * c));
    for (const [x, y] of points(name, attributes)) {
      const [atX, atY] = [a * x + c * y + e, b * x + d * y + f];
      [left, right] = [Math.min(left, atX - line), Math.max(right, atX + line)];
      [top, bottom] = [Math.min(top, atY - line), Math.max(bottom, atY + line)];
    }
  }
  if (left > right) return [0, 0, 1, 1];
  const [x, y] = [Math.floor(left) - 1, Math.floor(top) - 1];
  return [x, y, Math.ceil(right) + 1 - x, Math.ceil(bottom) + 1 - y];
}

/** Points on the rim of a shape, dense enough to find its edges. */
function points(name: string, attributes: Record<string, string>): Point[] {
  const [x = 0, y = 0, width = 0, height = 0] = ["x", "y", "width", "height"].map((key) =>
    Number(attributes[key] ?? 0),
  );
  const [cx = 0, cy = 0, r = 0] = ["cx", "cy", "r"].map((key) => Number(attributes[key] ?? 0));
  switch (name) {
    case "path":
      return pathPoints(attributes.d ?? "");
    case "rect":
      return [
        [x, y],
        [x + width, y],
        [x, y + height],
        [x + width, y + height],
      ];
    case "circle":
    case "ellipse": {
      const [rx, ry] = [Number(attributes.rx ?? r), Number(attributes.ry ?? r)];
      return Array.from({ length: 16 }, (_, i) => {
        const turn = (i * Math.PI) / 8;
        return [cx + rx * Math.cos(turn), cy + ry * Math.sin(turn)];
      });
    }
    default:
      return [];
  }
}

const pointsOf: Record<string, number> = { M: 1, L: 1, Q: 2, T: 1, C: 3, S: 2 };

function pathPoints(d: string): Point[] {
  const found: Point[] = [];
  let here: Point = [0, 0];
  let pull = here; // the last control point, mirrored by S and T
  for (const [, command = "", text = ""] of d.matchAll(/([A-Za-z])([^A-Za-z]*)/g)) {
    const numbers = (text.match(/-?(\d+\.?\d*|\.\d+)/g) ?? []).map(Number);
    if (command === "Z") continue;
    if (command === "H" || command === "V") {
      here = command === "H" ? [numbers.at(-1)!, here[1]] : [here[0], numbers.at(-1)!];
      pull = here;
      found.push(here);
      continue;
    }
    const count = pointsOf[command];
    if (!count) throw new Error(`Cannot measure "${command}" in the path ${d}`);
    for (let i = 0; i < numbers.length; i += count * 2) {
      const curve = Array.from({ length: count }, (_, k): Point => [
        numbers[i + k * 2]!,
        numbers[i + k * 2 + 1]!,
      ]);
      if (command === "S" || command === "T") {
        curve.unshift([2 * here[0] - pull[0], 2 * here[1] - pull[1]]);
      }
      const steps = curve.length > 1 ? 8 : 1;
      for (let step = 1; step <= steps; step++) found.push(along([here, ...curve], step / steps));
      here = curve.at(-1)!;
      pull = curve.at(-2) ?? here;
    }
  }
  return found;
}

/** The point at `t` (0 to 1) on the curve with these control points. */
function along(curve: Point[], t: number): Point {
  if (curve.length === 1) return curve[0]!;
  const closer = curve.slice(1).map(([x, y], i): Point => {
    const [fromX, fromY] = curve[i]!;
    return [fromX + (x - fromX) * t, fromY + (y - fromY) * t];
  });
  return along(closer, t);
}

function transform(text: string): Matrix {
  let matrix: Matrix = [1, 0, 0, 1, 0, 0];
  for (const [, name, list = ""] of text.matchAll(/(\w+)\(([^)]*)\)/g)) {
    const [first = 0, second] = list.split(/[ ,]+/).map(Number);
    const [cos, sin] = [Math.cos((first * Math.PI) / 180), Math.sin((first * Math.PI) / 180)];
    const steps: Record<string, Matrix> = {
      translate: [1, 0, 0, 1, first, second ?? 0],
      scale: [first, 0, 0, second ?? first, 0, 0],
      rotate: [cos, sin, -sin, cos, 0, 0],
    };
    matrix = multiply(matrix, steps[name!]!);
  }
  return matrix;
}

function multiply([a, b, c, d, e, f]: Matrix, [g, h, i, j, k, l]: Matrix): Matrix {
  return [
    a * g + c * h,
    b * g + d * h,
    a * i + c * j,
    b * i + d * j,
    a * k + c * l + e,
    b * k + d * l + f,
  ];
}
