/** The result of a command that has been carried out. A refusal has 0, and no other slot. */
export const DONE = 1;
