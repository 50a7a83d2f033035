import type { Objects, Properties } from "./objects";
import { type Cell, key, type Room } from "./room";
import { corners } from "./way";

/** `ProsheticsCmdTypeEm`: pulled over to where the claw has caught, or up to a monster. */
export const claw = { over: 1, monster: 2 };
/** Slow enough for the line to be seen. */
export const CLAW_SPEED = 900;

/** Breaks a causeway in its middle. A gap of one cell is jumped, a wider one needs the claw. */
export function breakCauseway(room: Room, cells: Cell[], width: number): void {
  const first = Math.floor((cells.length - width) / 2);
  for (const cell of cells.slice(first, first + width)) room.ground.set(key(cell), "pit");
}

/** Goes along a line, and over the gaps in it. */
export function travel(
  objects: Objects,
  room: Room,
  line: Cell[],
  name: string,
  properties: Properties,
): void {
  const walk = (cells: Cell[]) => {
    if (cells.length > 1)
      objects.add("move", name, cells[0]!, { line: corners(cells), properties });
  };
  let from = 0;
  line.forEach((cell, i) => {
    const bank = line[i - 1];
    if (!bank || room.canStand(cell) || !room.canStand(bank)) return;
    const far = line.findIndex((one, j) => j > i && room.canStand(one));
    const landing = line[far]!;
    walk(line.slice(from, i));
    if (far - i > 1) {
      const targetOid = objects.add("effect", "对岸", landing);
      const swing = { ...properties, targetOid, type: claw.over, speed: CLAW_SPEED };
      objects.add("proshetics", "飞爪荡过去", bank, { properties: swing });
    } else objects.add("jump", "跳过去", bank, { line: [bank, landing], properties });
    from = far;
  });
  walk(line.slice(from));
}

/** Goes out of a room. What its last point pays falls just behind him: where he has fought it would lie out of sight. */
export function walkOut(objects: Objects, road: Cell[], properties: Properties): void {
  objects.add("move", "出门", road[0]!, { line: corners(road), properties });
  // The last three cells are a causeway, too narrow for it.
  const ground = road.at(-4) ?? road[0]!;
  objects.add("dropPoint", "掉在身后", ground, { properties: { ...properties, type: 1 } });
}
