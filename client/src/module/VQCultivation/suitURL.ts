/**
 * Gives the picture path of a stage's icon name.
 */
export const suitURL = (icon: string): string => `dynamic/icon/item/${icon}.png`;
