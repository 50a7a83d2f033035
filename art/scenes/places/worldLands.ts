/** Where the lands of the world map lie, in the order in which they are reached. */
export const worldLands = [
  { name: "bamboo", x: 230, y: 1790 },
  { name: "forest", x: 630, y: 1836 },
  { name: "harbour", x: 880, y: 1610 },
  { name: "marsh", x: 540, y: 1586 },
  { name: "river", x: 190, y: 1474 },
  { name: "tomb", x: 530, y: 1330 },
  { name: "steppe", x: 880, y: 1314 },
  { name: "desert", x: 860, y: 1030 },
  { name: "bones", x: 520, y: 1066 },
  { name: "volcano", x: 190, y: 1130 },
  { name: "snow", x: 230, y: 800 },
  { name: "stars", x: 860, y: 744 },
  { name: "sky", x: 540, y: 520 },
];
