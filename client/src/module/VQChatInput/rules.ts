/** What a line in the chat may hold, for its input and the server. */
export const MOST_SHARES = 3;
