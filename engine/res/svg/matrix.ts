/** Maps x, y to a·x + c·y + e, b·x + d·y + f. */
export type Matrix = readonly [a: number, b: number, c: number, d: number, e: number, f: number];

export const IDENTITY: Matrix = [1, 0, 0, 1, 0, 0];
export const RADIANS = Math.PI / 180;

/**
 * A sign or a second point begins a new number, so "1-2" gives 1 and -2, and ".5.5" gives .5
 * twice. Text without numbers gives an empty list.
 */
export const numbersIn = (text: string): number[] =>
  (text.match(/-?(?:\d+\.?\d*|\.\d+)(?:e[-+]?\d+)?/g) ?? []).map(Number);

/**
 * A point goes through n first, then through m.
 */
export const multiply = (m: Matrix, n: Matrix): Matrix => [
  m[0] * n[0] + m[2] * n[1],
  m[1] * n[0] + m[3] * n[1],
  m[0] * n[2] + m[2] * n[3],
  m[1] * n[2] + m[3] * n[3],
  m[0] * n[4] + m[2] * n[5] + m[4],
  m[1] * n[4] + m[3] * n[5] + m[5],
];

/** The matrix within an element that has this `transform`. */
export function transformed(matrix: Matrix, transform: string | undefined): Matrix {
  if (!transform) return matrix;
  // Each step is put inside those before it: "translate(10) scale(2)" takes x = 1 to 2 and then to
  // 12.
  for (const step of transform.split(")")) {
    const bracket = step.indexOf("(");
    // What follows the last bracket is no step.
    if (bracket < 0) continue;
    const values = numbersIn(step.slice(bracket));
    matrix = multiply(matrix, matrixOf(step.slice(0, bracket).trim(), values));
  }
  return matrix;
}

function matrixOf(kind: string, values: number[]): Matrix {
  const [first] = values;
  switch (kind) {
    case "translate":
      return [1, 0, 0, 1, first, values[1] ?? 0];
    case "scale":
      return [first, 0, 0, values[1] ?? first, 0, 0];
    case "rotate": {
      const [, x = 0, y = 0] = values;
      const [cos, sin] = [Math.cos(first * RADIANS), Math.sin(first * RADIANS)];
      // The last two values keep the centre in place: a turn by 90 about 10, 0 shifts by 10, -10
      // and leaves that point where it was.
      return [cos, sin, -sin, cos, x - cos * x + sin * y, y - sin * x - cos * y];
    }
    case "skewX":
      return [1, 0, Math.tan(first * RADIANS), 1, 0, 0];
    case "skewY":
      return [1, Math.tan(first * RADIANS), 0, 1, 0, 0];
    case "matrix":
      return [first, values[1], values[2], values[3], values[4], values[5]];
    default:
      throw new Error(`SVG: the painter knows no transform "${kind}"`);
  }
}
