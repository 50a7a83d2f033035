/** How a badge looks. */
export enum ReddotType {
  General = 0,
  Count = 1,
  /** The blue mark: something can be raised, but nothing waits. */
  GreenArrow = 5,
  Green = 6,
}
