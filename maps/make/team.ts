/*
 * Lays out nine floors that a team crosses by one of two roads, and writes the objects for each
 * step of both. `team` first puts a sketch at each floor's place and keeps the two cells its marks
 * give, then joins the floors with causeways and settles the room. The roads are walked only after
 * that, because ways are searched in the settled room and need moved cells at both ends.
 */
import type { Land } from "../../art/scenes/lands";
import { causeway, type Corner } from "./causeway";
import { Objects } from "./objects";
import type { Plan } from "./plan";
import { type Cell, Room } from "./room";
import { put, type Sketch } from "./sketch";
import { direction } from "./tour";
import { corners, wayThrough } from "./way";

/**
 * Each sketch needs a `*` and an M: `team` takes the first cell of both marks without asking
 * whether there is one.
 */
const fight = (name: string, text: string): Sketch => ({
  name,
  text,
  things: { M: "@place", w: "well" },
});

/** All floors are 6 x 6 cells and open at the ends of their far sides. */
const fights: Sketch[] = [
  fight(
    "进门就打",
    `
##T#
#r.....
T..l...
#...M..
#.*....
 ......
 ..b...
`,
  ),
  fight(
    "柱子后面",
    `
##T#
#p..p..
#..l...
T..M...
#p...*.
 ......
 ..p...
`,
  ),
  fight(
    "水边",
    `
#T##
#.~~...
T.~M...
#.l....
#...*..
 ......
 .r....
`,
  ),
  fight(
    "堆杂物的角落",
    `
##T#
#c.j...
#...l..
T.M....
#...*..
 ......
 ..c...
`,
  ),
  fight(
    "三棵树底下",
    `
#W##
#t.....
#..l...
W...M..
#t..*..
 ......
 ..t...
`,
  ),
  fight(
    "井边",
    `
#T##
#......
T.w.l..
#...M..
#b.*...
 ......
 ...m..
`,
  ),
  fight(
    "最后一层，门锁着",
    `
##G#T
#k./...
#...l..
T..M...
#k..*..
 ......
 ..n...
`,
  ),
];

/**
 * Serves both floors where the players choose, so these look alike and use up none of the
 * `fights`.
 */
const fork: Sketch = {
  name: "岔路口，牌子只写了“对”",
  text: `
#T##
#.a....
T...l..
#..M...
#...*..
 ......
 ...i..
`,
  things: { M: "@place", a: "noticeBoard" },
};

/**
 * Two roads that part and meet twice. A floor's mark is its wave, or 1000 and up where the players
 * choose: the left road is the first line.
 */
const floors = {
  first: { at: [18, 27], mark: 1 },
  fork: { at: [18, 18], mark: 1000 },
  left2: { at: [9, 18], mark: 2 },
  left3: { at: [0, 9], mark: 3 },
  right2: { at: [18, 9], mark: 2 },
  right3: { at: [9, 0], mark: 3 },
  join: { at: [0, 0], mark: 1001 },
  left4: { at: [-9, 0], mark: 4 },
  right4: { at: [0, -9], mark: 4 },
} as const;

type Floor = keyof typeof floors;

const lines: Floor[][] = [
  ["first", "fork", "left2", "left3", "join", "left4"],
  ["first", "fork", "right2", "right3", "join", "right4"],
];

/** Causeways by their corners. */
const causeways: Corner[][] = [
  [
    [19, 35],
    [19, 33],
  ],
  [
    [23, 26],
    [23, 24],
  ],
  [
    [17, 23],
    [15, 23],
  ],
  [
    [23, 17],
    [23, 15],
  ],
  [
    [8, 23],
    [4, 23],
    [4, 15],
  ],
  [
    [23, 8],
    [23, 4],
    [15, 4],
  ],
  [
    [5, 8],
    [5, 6],
  ],
  [
    [8, 5],
    [6, 5],
  ],
  [
    [-1, 5],
    [-3, 5],
  ],
  [
    [5, -1],
    [5, -3],
  ],
];

export function team(land: Land): Plan {
  const room = new Room(land);
  const spots = new Map<Floor, { stop: Cell; place: Cell; name: string }>();
  const waiting = fights.values();
  for (const [floor, { at, mark }] of Object.entries(floors)) {
    // The other floors draw from one iterator in the order of the table: first gets the first
    // fight, left2 the second, right4 the seventh. Seven fights meet seven such floors; for an
    // eighth the iterator would be empty.
    const sketch = mark >= 1000 ? fork : waiting.next().value!;
    const marks = put(room, sketch, { column: at[0], row: at[1] });
    const [stop, place] = ["@way", "@place"].map((name) => marks.get(name)![0]!);
    spots.set(floor as Floor, { stop: stop!, place: place!, name: sketch.name });
  }
  for (const line of causeways) causeway(room, line);
  const move = room.settle(1);

  const objects = new Objects();
  // The same cell as the first corner of the first causeway, before moving; the two have to change
  // together.
  const start = move({ column: 19, row: 35 });
  objects.add("start", "入口", start);
  let dance = 0;
  lines.forEach((line, road) =>
    line.forEach((floor, index) => {
      // Counts on across both roads: 1 to 6 on the left, 7 to 12 on the right. A floor that both
      // share gets its objects once per road, so join has 5 and 11, entered from left3 and from
      // right3.
      dance++;
      const { stop, place, name } = spots.get(floor)!;
      const from = index ? move(spots.get(line[index - 1]!)!.stop) : start;
      const to = move(stop);
      const way = wayThrough(room, [from, to]);
      if (!way) throw new Error(`${land}/team: no way to ${floor}`);
      const here = { dance, danceOf: "team", line: road + 1, floor: index };
      objects.add("move", name, from, { line: corners(way.cells), properties: here });
      objects.add("changeSkinDir", name, to, {
        properties: { ...here, dir: direction(stop, place) },
      });
      objects.add("teamFight", name, move(place), {
        properties: { ...here, index, mark: floors[floor].mark },
      });
    }),
  );
  return { room, objects: objects.list };
}
