/** 0.0003 reads "0.03%", 0.15 "15%". */
export const percentText = (chance: number): string => `${+(chance * 100).toFixed(2)}%`;
