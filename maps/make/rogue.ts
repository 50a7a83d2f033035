import type { Land } from "../../art/scenes/lands";
import { Objects, type Properties } from "./objects";
import type { Plan } from "./plan";
import { by, type Cell, key } from "./room";
import type { Sketch } from "./sketch";
import { isHidden } from "./stations";
import { trails } from "./trail";

const marks = {
  M: "@monster",
  A: "@altar",
  B: "@boon",
  N: "@newBoon",
  R: "@recover",
  E: "@trap",
  K: "@door",
  O: "@boss",
  P: "@port",
};

const hall = (name: string, text: string, things: Record<string, string> = {}): Sketch => ({
  name,
  text,
  things: { ...marks, ...things },
});

/**
 * The five rooms of a floor. All floors of the labyrinth are the same house: that is its joke. What
 * stands behind a door of its own is a closet; the door to the next room closes the way out.
 */
const houses: Record<string, Sketch[]> = {
  rogue1: [
    hall(
      "东厢外间",
      `
##T#T#
#......c
#..M....
T....l..
#j......
#...E...
 ..M....
 ......p
`,
    ),
    hall(
      "东厢里间",
      `
#T##W
#.B..k.
#......
T..l...
#....M.
 N.....
 ....j.
`,
    ),
  ],
  rogue2: [
    hall(
      "西厢外间",
      `
#T##T#
#.......
#j..M...
T..l....
#.....E.
#...M...
 .......
 ..r....
`,
    ),
    hall(
      "西厢壁橱",
      `
##T##W
#.......
#..M...j
T....l..
#.......
#..E....
 ........
      K
    ...
    B.N
`,
    ),
  ],
  rogue3: [
    hall(
      "天井",
      `
##T#T##
#p......p
#.......
T..~~~.M
#..~t~..
#M.~~~..
#.......
 .E....p
 p...l...
`,
    ),
    hall(
      "天井耳房",
      `
##T#T#
#.M.....
#....l..
T......M
#..E....
#.......
 N..B....
      K
     ..
     A.
`,
    ),
  ],
  rogue4: [
    hall(
      "后罩房",
      `
##TG##
#q./....
#.M.....
T...l..R
#.......
#j..N...
 .....M.
 ..q....
`,
      { q: "cushion" },
    ),
  ],
  rogueBoss: [
    hall(
      "正厅",
      `
##T##T##
#p......p.
#..l..l...
T.........
#....O....
#p.......p
T.........
#....E....
 .........
 p..P....p
`,
    ),
  ],
};

export const rogueNames = Object.keys(houses);

/** What stands at a mark: the room's record lists which, in the order of the map's objects. */
const points: [mark: string, kind: string, name: string, properties?: Properties][] = [
  ["@monster", "fakeRogueBattle", "怪"],
  ["@altar", "rogueAltar", "箱子"],
  ["@boon", "rogueBoon", "许愿灯"],
  ["@newBoon", "rogueNewBoon", "三选一"],
  ["@recover", "rogueRecover", "热汤"],
  ["@trap", "rogueTrap", "机关"],
  ["@boss", "fakeRogueBossBattle", "看家的"],
  ["@port", "roguePort", "下一层", { radius: [100], disable: true }],
];

export function rogue(land: Land, name: string): Plan {
  const sketches = houses[name]!;
  const choice = trails(land, sketches, `house/${name}`, 400);
  const trail = choice.find(({ way, legs }) => {
    const closed = new Set(legs.flatMap(({ marks }) => marks.get("@door") ?? []).map(key));
    return !way.cells.some((cell) => closed.has(key(cell)));
  });
  if (!trail) throw new Error(`no way through ${land}/${name}`);
  const { room, legs, way } = trail;
  const objects = new Objects();
  const spots = (mark: string) => legs.flatMap(({ marks }) => marks.get(mark) ?? []);
  objects.add("start", "入口", way.cells[0]!);
  // The last step but one of the way out is the first door.
  for (const cell of [way.cells.at(-2)!, ...spots("@door")]) {
    objects.add("rogueDoor", "门", cell, { properties: { tilePoints: corners(cell) } });
  }
  for (const [mark, kind, what, properties] of points) {
    for (const cell of spots(mark)) {
      if (isHidden(room, cell)) throw new Error(`${land}/${name}: ${what} stands behind something`);
      objects.add(kind, what, cell, { properties });
    }
  }
  return { room, objects: objects.list };
}

const corners = (cell: Cell): number[] =>
  [cell, by(cell, 1, 0), by(cell, 1, 1), by(cell, 0, 1)].flatMap(({ column, row }) => [
    column,
    row,
  ]);
