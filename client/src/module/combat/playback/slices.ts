/** A cast of several hits shows one number in slices. */

export class SliceParam {
  /** The share of each hit. */
  ratios: number[] = [];
  num = 0;
  /** Hits that have been shown. */
  usedNum = 0;
  counter = 0;
  casted = false;

  init(multiHits: readonly number[]): this {
    this.ratios = parseSliceRatios(multiHits);
    this.num = multiHits.length;
    this.usedNum = this.counter = 0;
    this.casted = false;
    return this;
  }

  reset(): void {
    this.ratios = [];
    this.casted = false;
  }
}

export function parseSliceRatios(multiHits: readonly number[]): number[] {
  const sum = multiHits.reduce((all, share) => all + share, 0);
  return multiHits.map((share) => (sum > 0 ? share / sum : 1 / multiHits.length));
}

/** What is left to show after the slices that have been shown. The last hit shows all of it. */
export function getLeftValue(value: number, sliceParam: SliceParam | undefined): number {
  if (!sliceParam || sliceParam.usedNum >= sliceParam.num) return 0;
  const used = sliceParam.ratios.slice(0, sliceParam.usedNum);
  return used.reduce((left, ratio) => left - Math.floor(value * ratio), value);
}
