/** So long a letter waits for its answer: to a team's leader, and from him. */
export const APPLICATION_SECONDS = 30;
export const INVITATION_SECONDS = 600;
