import { spot } from "../../art/scenes/iso";
import { causeway, type Corner } from "./causeway";
import { Objects } from "./objects";
import type { Plan } from "./plan";
import { by, type Cell, distance, key, Room } from "./room";
import { put, type Sketch } from "./sketch";
import { isOpen } from "./stations";

/** The house on the screen. */
export const house = { width: 1900, height: 2796 };

/**
 * 0 to 8 are the places of the furniture; + where the dog likes to stand, = where he only passes; the
 * rest are the buttons and boxes of the house.
 */
const marks: Record<string, string> = {
  ...Object.fromEntries(Array.from({ length: 9 }, (_, i) => [i, `@m_furniture${i}`])),
  "+": "@idle",
  "=": "@pass",
  h: "@m_dog",
  u: "@m_turntable",
  v: "@m_compendiumBtn",
  e: "@m_box_reward",
};

const rooms: { at: Cell; sketch: Sketch }[] = [
  {
    at: { column: 0, row: 0 },
    sketch: {
      name: "正屋",
      text: `
##W##W#
#f..5.7..
#.0......
T........
#.....2..
#v...1...
W........
#...h+..e
 .+.....=
`,
      things: { ...marks, f: "floorLamp" },
    },
  },
  {
    at: { column: 3, row: 11 },
    sketch: {
      name: "灶间",
      text: `
##T#
#....=.
#.3.6..
W......
#l.+.u.
 ......
 .....=
`,
      things: { ...marks, l: "stoneLantern" },
    },
  },
  {
    at: { column: 12, row: 11 },
    sketch: {
      name: "澡房",
      text: `
##T#
#f.....
#......
T.4..+.
#......
 ......
 =.=..i
`,
      things: { ...marks, f: "foldingScreen" },
    },
  },
  {
    at: { column: 12, row: 20 },
    sketch: {
      name: "院子",
      text: `
#W#
#t.=...t
#.......
#.8..+..
W.......
 k.+....
 .......
 t...=.i
`,
      things: { ...marks, k: "kennel" },
    },
  },
];

/** The steps from one room down to the next. */
const steps: Corner[][] = [
  [
    [7, 8],
    [7, 10],
  ],
  [
    [9, 16],
    [11, 16],
  ],
  [
    [14, 17],
    [14, 19],
  ],
];

interface Furniture {
  name: string;
  size: [width: number, height: number];
  /** He gets into it, instead of standing before it. */
  isEntered?: boolean;
}

/** By place; those without a name of their own for him are only looked at. */
const furniture: Furniture[] = [
  { name: "狗窝", size: [190, 110], isEntered: true },
  { name: "桌子", size: [180, 130] },
  { name: "椅子", size: [150, 150], isEntered: true },
  { name: "灶", size: [150, 180] },
  { name: "澡桶", size: [200, 150], isEntered: true },
  { name: "钟", size: [110, 200] },
  { name: "鱼缸", size: [120, 130] },
  { name: "书架", size: [150, 210] },
  { name: "秋千", size: [200, 190], isEntered: true },
];

interface Marker {
  at: Cell;
  idle?: boolean;
  /** The type of furniture that is used from here, and the cell that he gets into for it. */
  type?: number;
  into?: Cell[];
}

/** Where he may stand to use something, best first: before it, not behind. */
const nearby: [column: number, row: number][] = [
  [0, 1],
  [1, 0],
  [1, 1],
  [-1, 0],
  [0, -1],
];

/** Types of furniture with which the dog does something; a place's type is its number + 1. */
const used = [1, 2, 3, 4, 5, 9];

/** He walks straight between markers that see each other and lie no further apart than this. */
const sight = 7;

/** The dog's house: four rooms down a slope, with the places of the furniture and his markers. */
export function dogHouse(): Plan {
  const room = new Room("bamboo", 0.5);
  const found = new Map<string, Cell[]>();
  for (const { at, sketch } of rooms) {
    for (const [mark, cells] of put(room, sketch, at)) {
      found.set(mark, [...(found.get(mark) ?? []), ...cells]);
    }
  }
  for (const line of steps) causeway(room, line);
  const move = room.settle(1);
  const places = (mark: string): Cell[] => (found.get(mark) ?? []).map(move);

  const objects = new Objects();
  const pieces = furniture.map((piece, i) => ({
    ...piece,
    type: i + 1,
    at: places(`@m_furniture${i}`)[0]!,
  }));
  const filled = new Set(pieces.map(({ at }) => key(at)));
  for (const { name, size, type, at } of pieces) {
    const bubble = used.includes(type) ? `bubble${type - 1}` : undefined;
    objects.add("furniture", `m_furniture${type - 1}`, at, {
      properties: { what: name, size, data: JSON.stringify({ isOrder: true, bubble }) },
    });
    if (bubble) objects.add("child", `m_${bubble}`, by(at, -1.5, -1.5));
  }
  for (const name of ["m_dog", "m_turntable", "m_compendiumBtn", "m_box_reward"]) {
    const data = name === "m_compendiumBtn" ? undefined : JSON.stringify({ isOrder: true });
    objects.add("child", name, places(`@${name}`)[0]!, { properties: { data } });
  }

  // Before each piece that he uses there is a marker of its own.
  const before = (piece: Cell): Cell =>
    nearby
      .map(([c, r]) => by(piece, c, r))
      .find((cell) => room.isFree(cell) && !filled.has(key(cell)))!;
  const markers: Marker[] = [
    ...pieces
      .filter(({ type }) => used.includes(type))
      .map(({ at, type, isEntered }) => ({ at: before(at), type, into: isEntered ? [at] : [] })),
    ...places("@idle").map((at) => ({ at, idle: true })),
    ...places("@pass").map((at) => ({ at })),
  ];
  const nameOf = (marker: Marker) => `m_pos${markers.indexOf(marker)}`;
  for (const marker of markers) {
    const { at, type, idle, into } = marker;
    const near = markers.filter(
      (other) => other !== marker && distance(other.at, at) <= sight && isOpen(room, at, other.at),
    );
    objects.add("pos", nameOf(marker), at, {
      properties: {
        moveArr: near.map(nameOf),
        idle,
        furniture: type,
        playInteractPos: into?.flatMap((cell) => screen(room, cell)),
      },
    });
  }
  const [originX, originY] = origin(room);
  return {
    room,
    objects: objects.list,
    properties: { ...house, originX, originY },
  };
}

/** Where the map's first corner lies in the house, so that the rooms stand in its middle. */
export function origin(room: Room): [x: number, y: number] {
  const spots = room.cells.map(({ column, row }) => spot(column, row));
  const middle = (values: number[]) => (Math.min(...values) + Math.max(...values)) / 2;
  const [x, y] = [middle(spots.map(([x]) => x)), middle(spots.map(([, y]) => y))];
  return [Math.round(house.width / 2 - x), Math.round(house.height / 2 - y + 100)];
}

/** A cell's middle in the house, in points of the screen. */
export function screen(room: Room, { column, row }: Cell): [x: number, y: number] {
  const [left, top] = origin(room);
  const [x, y] = spot(column, row);
  return [left + x, top + y];
}
