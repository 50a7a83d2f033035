/*
 * Builds the camp from one drawing and scripts an endless round through it. The hero walks from
 * the gate to the fire as package 0, then does the errands as packages 1 to 7, each starting where
 * the one before ended. Because the last errand ends at the fire, where the first begins, the
 * round closes without a jump.
 */
import type { Land } from "../../art/scenes/lands";
import { Objects } from "./objects";
import type { Plan } from "./plan";
import { type Cell, Room } from "./room";
import { put, type Sketch } from "./sketch";
import { direction } from "./tour";
import { corners, wayThrough } from "./way";

const camp: Sketch = {
  name: "营地",
  text: `
#
 t.t..tt..t.ttt
 ..e..u.....f.t
 t..........3..
 ..i2..ooo..i..
 n....o...o....
 .4..o..q..o.s.
 ....o.ql..o5..
 m1..o.....o...
 ...i.o.0.oooo~
 h.....ooo~~~~~
 .6b....o~~~~~~
 t...c..oo...it
 tt..r.~~o.w..t
 ttt.~~~S...ttt
`,
  things: {
    e: "tent",
    u: "roundTent",
    f: "forge",
    n: "noticeBoard",
    s: "stall",
    m: "mailPost",
    h: "kennel",
    b: "dogBowl",
    c: "cart",
    w: "tower",
    q: "cushion",
    S: "@start",
    0: "@0",
    1: "@1",
    2: "@2",
    3: "@3",
    4: "@4",
    5: "@5",
    6: "@6",
  },
};

/** What the hero does in the camp while nobody asks for him; the last place is the fire again. */
const errands: { mark: string; name: string; towards: [number, number]; bubble?: number }[] = [
  { mark: "@4", name: "看看告示，还是昨天的", towards: [-1, -1] },
  { mark: "@1", name: "翻翻信箱", towards: [-1, 0] },
  { mark: "@6", name: "小黄的碗，空的", towards: [1, 0], bubble: 7 },
  { mark: "@5", name: "问问价，不买", towards: [1, -1] },
  { mark: "@3", name: "铁匠铺边上暖和", towards: [0, -1], bubble: 13 },
  { mark: "@2", name: "帐篷里有人打呼", towards: [-1, -1], bubble: 3 },
  { mark: "@0", name: "回来坐下", towards: [0, -1], bubble: 14 },
];

/** The camp at night: one walks in from the gate, then around it without end. */
export function campsite(land: Land): Plan {
  const room = new Room(land, 0.2);
  const marks = put(room, camp, { column: 0, row: 0 });
  // Settling comes after the drawing is put down and before any object is placed. The marks still
  // hold the cells of the drawing, so spot() sends them through `move` to match the settled room.
  const move = room.settle(1);
  const spot = (mark: string) => move(marks.get(mark)![0]!);
  const walk = (from: Cell, to: Cell) => {
    const way = wayThrough(room, [from, to]);
    if (!way) throw new Error(`${camp.name}: no way from ${from.column}, ${from.row}`);
    return corners(way.cells);
  };

  const objects = new Objects();
  const [start, fire] = [spot("@start"), spot("@0")];
  objects.add("start", "营门", start);
  objects.add("move", "回到营地", start, {
    line: walk(start, fire),
    properties: { package: 0, goLoop: 1 },
  });
  errands.forEach(({ mark, name, towards: [columns, rows], bubble }, i) => {
    const from = i ? spot(errands[i - 1]!.mark) : fire;
    const at = spot(mark);
    const here = { loop: 1, package: i + 1, auto: true };
    const dir = direction(at, { column: at.column + columns, row: at.row + rows });
    objects.add("move", name, from, { line: walk(from, at), properties: { ...here, speed: 300 } });
    objects.add("changeSkinDir", name, at, { properties: { ...here, dir } });
    objects.add("action", name, at, {
      properties: { ...here, action: mark === "@0" ? "idle4" : "idle1" },
    });
    // A bubble number of 0 would count as none here.
    if (bubble)
      objects.add("bubbleFacil", name, at, { properties: { ...here, id: bubble, time: 3 } });
  });
  return { room, objects: objects.list };
}
