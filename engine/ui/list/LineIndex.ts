import { wrap } from "../../core";

const MOST_LINES = 2 ** 24;

/**
 * Where the lines of a virtual list lie. A line that was never measured counts as long as the first
 * one that was, so neither time nor memory grows with the number of lines.
 */
export class LineIndex {
  count = 0;
  gap = 0;
  /** On: the lines repeat in both directions, and any whole number names one. */
  loops = false;

  private usual: number | undefined;
  private readonly extras = new Map<number, number>();
  /** Partial sums of `extras`, as a binary indexed tree. */
  private readonly sums = new Map<number, number>();

  get isMeasured(): boolean {
    return this.usual !== undefined;
  }

  /** From the first line's start to the last one's end. */
  get length(): number {
    return Math.max(0, this.before(this.count) - this.gap);
  }

  /** The way from a line to its repetition. */
  get lap(): number {
    return this.before(this.count);
  }

  startOf(line: number): number {
    if (!this.loops || this.count === 0) return this.before(line);
    return Math.floor(line / this.count) * this.lap + this.before(wrap(line, this.count));
  }

  sizeOf(line: number): number {
    return (this.usual ?? 0) + (this.extras.get(wrap(line, this.count)) ?? 0);
  }

  /** The last line that starts at or before `pos`; the first for a place before all. */
  lineAt(pos: number): number {
    if (this.usual === undefined) return 0;
    const laps = this.loops && this.lap > 0 ? Math.floor(pos / this.lap) : 0;
    const rest = pos - laps * this.lap;
    let low = 0;
    for (let high = this.count - 1; low < high;) {
      const middle = (low + high + 1) >> 1;
      if (this.before(middle) <= rest) low = middle;
      else high = middle - 1;
    }
    return laps * this.count + low;
  }

  /** Notes a line's real size, and gives by how much it differs from what was known. */
  measured(line: number, size: number): number {
    const growth = size - this.sizeOf(line);
    if (this.usual === undefined) this.usual = size;
    else if (Math.abs(growth) < 0.01) return 0;
    else {
      const at = wrap(line, this.count);
      this.extras.set(at, size - this.usual);
      for (let node = at + 1; node <= MOST_LINES; node += node & -node) {
        this.sums.set(node, (this.sums.get(node) ?? 0) + growth);
      }
    }
    return growth;
  }

  forget(): void {
    this.usual = undefined;
    this.extras.clear();
    this.sums.clear();
  }

  private before(line: number): number {
    let sum = line * ((this.usual ?? 0) + this.gap);
    if (this.sums.size === 0) return sum;
    for (let node = line; node > 0; node -= node & -node) sum += this.sums.get(node) ?? 0;
    return sum;
  }
}
