/** What `friendshipLedger` does for a partner. */
export enum LedgerAction {
  Unlock = 1,
  Give = 2,
  Story = 3,
  Star = 4,
}

/** What `explorationTask1` does. */
export enum ErrandAction {
  Start = 1,
  /** Puts new errands on the board. */
  Refresh = 2,
  Claim = 3,
}

/** What `timeBox` does with a slot. */
export enum TimeBoxAction {
  Place = 1,
  Open = 2,
  /** A partner helps, and it opens sooner. */
  Help = 3,
  /** Paid for, it opens now. */
  OpenNow = 4,
}
