/** One serves a whole fight: both camps' records, then the summons. */
export class IDAllocator {
  /** `last`: the highest id that is taken already. */
  constructor(private last = 0) {}

  alloc(): number {
    return ++this.last;
  }
}
