/** Among the explanations, the row with the rules of the yard. */
export const RULES = 7700;
