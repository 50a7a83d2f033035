/** Where the camp's buildings have the middle of their foot. The screen and the ground both go by it. */
export const campPlots = {
  cave: [380, 930],
  secret: [720, 900],
  library: [1030, 930],
  bounties: [1350, 950],
  mail: [1900, 950],
  auction: [2230, 920],
  pagoda: [2560, 900],
  ferry: [2930, 1060],
  crack: [330, 1300],
  gems: [680, 1290],
  drill: [1010, 1300],
  bag: [1345, 1290],
  fire: [1620, 1270],
  kennel: [1910, 1290],
  altar: [2250, 1300],
  lamps: [2570, 1290],
  silentTower: [500, 1660],
  market: [880, 1660],
  kitchen: [1340, 1690],
  chests: [1930, 1670],
  beast: [2330, 1660],
} as const satisfies Record<string, readonly [x: number, y: number]>;

export type CampPlot = keyof typeof campPlots;

export const CAMP_WIDTH = 3240;
/** The road that runs through the camp, in front of the fire. */
export const CAMP_ROAD_Y = 1440;
