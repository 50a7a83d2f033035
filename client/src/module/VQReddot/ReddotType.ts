/** What a badge says. */
export enum ReddotType {
  /** Red: something is there for the taking, or somebody waits. */
  General = 0,
  Count = 1,
  /** The blue mark: something can be raised, but nothing waits. */
  GreenArrow = 5,
  Green = 6,
  /** Merely new: it has its dot where it lies, and none on the way there. */
  News = 7,
  /** It counts, and shows nothing. */
  Quiet = 8,
}

/** For a dot that calls for either: red while something `isDue`, else the arrow. */
export const redIf = (isDue: boolean): ReddotType =>
  isDue ? ReddotType.General : ReddotType.GreenArrow;
