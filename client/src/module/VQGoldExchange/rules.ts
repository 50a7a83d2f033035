/** One purchase of coins; a jade buys 10 for each grade of the role. */
export const COINS = { kind: 1, jade: 20, perJadeAndGrade: 10, aDay: 10 };

export const coinsFor = (shipGrade: number): number =>
  COINS.jade * COINS.perJadeAndGrade * shipGrade;
