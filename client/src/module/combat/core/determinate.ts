/** The integer maths of a fight. Every result is cut toward zero, and none is ever -0. */

/** 100 % in basis points. */
export const BP = 10000;

export function mulPercent(value: number, bp: number): number {
  const product = value * bp;
  if (Math.abs(product) <= Number.MAX_SAFE_INTEGER) return intDivide(product, BP);
  const wholes = intDivide(value, BP);
  return wholes * bp + intDivide((value - wholes * BP) * bp, BP);
}

/** By 0 it is 0. */
export function intDivide(a: number, b: number): number {
  return b === 0 ? 0 : Math.trunc(a / b) + 0;
}

/** The sign of a/b - c/d, for denominators that are not negative; a fraction over 0 counts as 0. */
export function fractionCompare(a: number, b: number, c: number, d: number): number {
  return Math.sign((b === 0 ? 0 : a * (d || 1)) - (d === 0 ? 0 : c * (b || 1))) + 0;
}
