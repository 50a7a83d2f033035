/** Where a monster's portrait lies. */
export const portraitURL = (name = ""): string => `dynamic/icon/portrait/${name}.png`;
