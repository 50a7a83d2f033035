/** What is played in both halls, of the sheet `VQSound`. */
export const HALL_MUSIC = 43400;
