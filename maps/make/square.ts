/*
 * Builds the plan of a land's square: five 8 x 8 plazas, four around a middle one, joined by
 * causeways, with their areas, landings, bosses and short scenes. Everything is placed in the
 * coordinates of the region table first; settling the room then yields `move`, which each cell has
 * to pass on its way to an object. The order of the regions matters: 0 holds the entrance, 4 is
 * the middle, and index plus one is the id that ties a region's objects to its boss scene.
 */
import { hash } from "../../art/svg";
import type { Land } from "../../art/scenes/lands";
import type { PropName } from "../../art/scenes/props";
import { causeway, type Corner } from "./causeway";
import { Objects } from "./objects";
import type { Plan } from "./plan";
import { by, type Cell, key, Room } from "./room";
import { put, type Sketch } from "./sketch";
import { inFullView } from "./stations";

/** Places to fight in: nothing stands within the outermost ring of their 8 x 8 cells. */
const plazas: string[] = [
  `
#T###
#..bl...i
#........
#........
#l.......
#........
#.......m
 ........
 i..m...k
`,
  `
##W##
#t.l....i
#........
#........
#l.......
#........
#........
 ........
 k..b..t.
`,
  `
#####
#j.l.j..b
#........
#........
#l.......
T........
#j......j
 ........
 i...r...
`,
  `
#T#W#
#...l...t
#........
#........
T........
#l.......
#b......r
 ........
 t..r...i
`,
  `
##T##
#p..l...p
#........
#........
#........
#l.......
#........
 ........
 p...m..p
`,
  `
#WT##
#c.l....c
#........
#........
T........
#l......c
#........
 ........
 i...j..b
`,
];

/** What stands in the far corner of the middle, so that one finds one's way by it. */
const landmarks: Record<Land, PropName> = {
  bamboo: "pavilion",
  tomb: "altar",
  forest: "dogTent",
  river: "boat",
  desert: "well",
  volcano: "forge",
  snow: "roundTent",
  sky: "floorLamp",
};

const size = 8;

/** East, south, west, north, the middle: in this order the square opens, region by region. */
const regions: { name: string; at: Cell; enter: Cell }[] = [
  { name: "东角", at: { column: 20, row: 0 }, enter: { column: 1, row: 6 } },
  { name: "南角", at: { column: 20, row: 20 }, enter: { column: 1, row: 6 } },
  { name: "西角", at: { column: 0, row: 20 }, enter: { column: 6, row: 1 } },
  { name: "北角", at: { column: 0, row: 0 }, enter: { column: 6, row: 6 } },
  { name: "正中", at: { column: 10, row: 10 }, enter: { column: 5, row: 5 } },
];

/** Causeways from the corners to the middle, like a pinwheel. */
const causeways: Corner[][] = [
  [
    [21, 8],
    [21, 12],
    [18, 12],
  ],
  [
    [19, 26],
    [12, 26],
    [12, 18],
  ],
  [
    [6, 19],
    [6, 16],
    [9, 16],
  ],
  [
    [8, 6],
    [16, 6],
    [16, 9],
  ],
];

export function square(land: Land): Plan {
  const room = new Room(land);
  regions.forEach(({ name, at }, i) => {
    // Five neighbouring indices modulo six never repeat, so no two regions of a land share a
    // plaza: a hash that leaves 4 gives 4, 5, 0, 1, 2.
    const text = plazas[(hash(land) + i) % plazas.length]!;
    put(room, { name, text } satisfies Sketch, at);
  });
  const middle = regions[4]!.at;
  room.things.set(key(middle), landmarks[land]);
  // `put` refuses a torch over a thing, but the landmark arrives after that check, so a torch at
  // this cell has to be taken away here.
  room.torches.delete(key(middle));
  for (const line of causeways) causeway(room, line);
  // Sought before `settle`, while room and regions still share coordinates, and after all is
  // placed, since `inFullView` looks at what stands around.
  const landings = regions.map(({ at, enter }) =>
    inFullView(room, by(at, enter.column, enter.row)),
  );
  const move = room.settle(1);

  const objects = new Objects();
  objects.add("start", "入口", move(by(regions[0]!.at, 1, 6)));
  regions.forEach(({ name, at }, i) => {
    const id = i + 1;
    const inner = { size: [size - 2, size - 2] as [number, number], properties: { id } };
    objects.add("area", name, move(by(at, 1, 1)), inner);
    objects.add("heroBorn", `${name}·落脚`, move(landings[i]!), { properties: { id } });
    // Spans cells 2 to 4 both ways, so its middle is 3, 3, where `dances` puts the boss scenes.
    objects.add("bossBorn", `${name}·首领`, move(by(at, 2, 2)), {
      size: [3, 3],
      properties: { id },
    });
  });
  dances(objects, move);
  return { room, objects: objects.list };
}

/** Short scenes of the square: the first visit, each boss, a lost chapter, a round number of fights. */
function dances(objects: Objects, move: (cell: Cell) => Cell): void {
  let dance = 0;
  // Starts a scene and returns the function that adds its steps. `here` keeps the scene's own
  // number although the counter runs on: 1 for the first visit, 2 to 6 for the bosses, 7 and 8 for
  // the rest. Steps take unmoved cells and move them themselves.
  const begin = (danceOf: string, danceId?: number) => {
    dance++;
    const here = { dance, danceOf, ...(danceId && { danceId }) };
    return (kind: string, name: string, at: Cell, properties: object = {}) =>
      objects.add(kind, name, move(at), { properties: { ...here, ...properties } });
  };
  const middle = by(regions[4]!.at, 4, 4);
  const first = begin("first");
  first("camera", "广场有多大", middle, { scale: 0.5, time: 1.2 });
  first("bubbleFacil", "小黄先说", middle, { id: 17, time: 1.5 });
  first("camera", "回到身边", middle, { scale: 1, time: 0.8, resetToHero: true });
  regions.forEach(({ name, at }, i) => {
    const boss = begin("boss", i + 1);
    boss("soundPlay", "有人敲地", by(at, 3, 3), { soundId: 30032 });
    boss("cameraShake", `${name}在晃`, by(at, 3, 3), { cameraShake: 2 });
    boss("bubbleFacil", "谁来了", by(at, 3, 3), { id: 15, time: 1.5 });
  });
  const failed = begin("failed");
  failed("action", "坐一会儿", middle, { action: "idle4" });
  failed("bubbleFacil", "小黄劝他", middle, { id: 20, time: 2 });
  const tenth = begin("count", 10);
  tenth("bubbleFacil", "肚子说话", middle, { id: 7, time: 1.5 });
}
