import type { Box } from "../../svg";

/** The guild's yard, wider and higher than a screen. */
export const guildGroundBox: Box = [0, 0, 1720, 2920];

/** The feet of what can be entered, and of what everybody walks around. */
export const guildSites = {
  hall: [860, 1010],
  shop: [300, 1390],
  cave: [1430, 1360],
  pot: [860, 1640],
  lanterns: [1270, 2330],
  bell: [330, 2320],
  board: [230, 1960],
  practice: [1490, 1980],
} as const;
