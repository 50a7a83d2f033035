import { spot } from "../../art/scenes/iso";
import type { Land } from "../../art/scenes/lands";
import type { Objects } from "./objects";
import type { Cell } from "./room";
import type { Sketch } from "./sketch";
import type { Station } from "./stations";
import { corners } from "./way";

/** Who waits where a room's table names nobody. */
export const inhabitants: Record<Land, number> = {
  bamboo: 101,
  tomb: 103,
  forest: 201,
  river: 301,
  desert: 801,
  volcano: 1001,
  snow: 1101,
  sky: 1201,
};

/** Chests, from the plain one to that at the end of a room. */
const chests = [14334, 14335, 14336, 14337] as const;

/** The directions of figures on the screen. */
export function direction(from: Cell, to: Cell): number {
  const [x, y] = spot(to.column - from.column, to.row - from.row);
  return x < 0 ? (y < 0 ? 1 : 2) : y < 0 ? 3 : 4;
}

interface Visit {
  /** The way from the station before. */
  walk: Cell[];
  station: Station;
  number: number;
  land: Land;
  sketch: Sketch;
  /** How good the chest is, from 0 to 3. */
  chest?: number;
}

/**
 * One station: the hero walks there and meets whatever the point holds. What carries `points` is
 * there only at points of that kind.
 */
export function visit(
  objects: Objects,
  { walk, station, number, land, sketch, chest = 0 }: Visit,
): void {
  const { stop, place, from } = station;
  const here = { package: number };
  const at = (points: string, properties: object) => ({
    properties: { ...here, points, ...properties },
  });
  objects.add("move", sketch.name, walk[0]!, { line: corners(walk), properties: here });
  objects.add("changeSkinDir", "转过身来", stop, at("talk", { dir: direction(stop, place) }));
  objects.add(
    "monster",
    "拦路的",
    place,
    at("fight", {
      monsterId: inhabitants[land],
      goDieBehitCount: 2,
      ...(from && { startTX: from.column, startTY: from.row }),
    }),
  );
  objects.add("mainLevel", "正经一架", place, at("level", { bossUiTrigger: false }));
  const box = objects.add(
    "altar",
    "箱子",
    place,
    at("find", {
      monsterId: chests[chest]!,
      actionsIdleSkillList: ["idle", "idle1"],
      actionDie: "die",
      remove: true,
    }),
  );
  objects.add(
    "playActionAndExeAltar",
    "开箱",
    stop,
    at("find", { targetOid: box, action: "idle4" }),
  );
}

/** What somebody thinks on passing, and what can be heard there. */
export function remark(
  objects: Objects,
  { name, bubble, sound }: Sketch,
  at: Cell,
  number: number,
): void {
  const here = { package: number };
  if (bubble)
    objects.add("bubbleFacil", name, at, { properties: { ...here, id: bubble, time: 2 } });
  if (sound) {
    objects.add("soundPlay", name, at, { properties: { ...here, soundId: sound } });
    objects.add("cameraShake", name, at, { properties: { ...here, cameraShake: 1 } });
  }
}
