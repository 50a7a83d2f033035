/** Whoever lives in another town has a name that begins so. Only the table `VQRobot` knows him. */
const FAR = "town-";

export const farName = (row: number): string => `${FAR}${row}`;
export const isFar = (username: string): boolean => username.startsWith(FAR);
export const rowOfFar = (username: string): number => Number(username.slice(FAR.length));
