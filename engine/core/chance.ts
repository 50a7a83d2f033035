/** Draws numbers from a source that yields 0 (included) to 1 (excluded). */
export class Chance {
  /** Of a seeded one: the seed from which its further draws follow. */
  state = 0;
  isSeeded = false;

  constructor(public source: () => number = Math.random) {}

  /** From now on the same seed gives the same draws. */
  seed(seed: number): this {
    this.state = seed | 0;
    this.isSeeded = true;
    this.source = () => {
      const state = (this.state = (this.state + 0x6d2b79f5) | 0);
      let mixed = Math.imul(state ^ (state >>> 15), state | 1);
      mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
      return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
    };
    return this;
  }

  random(): number {
    return this.source();
  }

  between(min: number, max: number): number {
    return min + this.random() * (max - min);
  }

  /** A whole number; both bounds can come. */
  int(min: number, max: number): number {
    return min + Math.floor(this.random() * (max - min + 1));
  }

  /** A whole number that comes to `amount` on average: a part of a piece is the chance of a whole one. */
  whole(amount: number): number {
    const part = amount % 1;
    return Math.floor(amount) + Number(part > 0 && this.random() < part);
  }

  /** One of `items`, which must not be empty. */
  pick<T>(items: readonly T[]): T {
    return items[this.int(0, items.length - 1)];
  }

  /** One of `items`, each as likely as its weight; none when no weight is above 0. */
  weighted<T>(items: readonly T[], weightOf: (item: T) => number): T | undefined {
    let left = this.random() * items.reduce((sum, item) => sum + weightOf(item), 0);
    return items.find((item) => (left -= weightOf(item)) < 0);
  }

  /** Shuffles in place. */
  shuffle<T>(items: T[]): T[] {
    for (let i = items.length - 1; i > 0; i--) {
      const other = this.int(0, i);
      [items[i], items[other]] = [items[other], items[i]];
    }
    return items;
  }
}

/** The client's one source of chance. */
export const chance = new Chance();
