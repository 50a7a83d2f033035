import { spot } from "../../art/scenes/iso";
import type { Land } from "../../art/scenes/lands";
import type { Objects } from "./objects";
import type { Cell, Room } from "./room";
import type { Sketch } from "./sketch";
import type { Station } from "./stations";
import { claw, CLAW_SPEED, travel } from "./travel";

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

/** What the hero says as he reaches for a chest. */
const greetings = [
  "打扰了，里头有人吗？",
  "我就看一眼，看完还你。",
  "这锁比我还困。",
  "轻点，箱子也怕痒。",
  "先说好，咬人不算本事。",
  "谁忘在这儿的？我给他带回去。",
  "小黄，你先闻。",
];

interface Visit {
  /** The way from the station before. */
  walk: Cell[];
  station: Station;
  number: number;
  land: Land;
  sketch: Sketch;
  /** How good the chest is, from 0 to 3. */
  chest?: number;
  /** The hero comes by claw, and takes whoever stands here by surprise. */
  isRaid?: boolean;
}

/**
 * One station: the hero walks there and meets whatever the point holds. What carries `points` is
 * there only at points of that kind.
 */
export function visit(
  objects: Objects,
  room: Room,
  { walk, station, number, land, sketch, chest = 0, isRaid = false }: Visit,
): void {
  const { stop, place, from } = station;
  const here = { package: number };
  const at = (points: string, properties: object) => ({
    properties: { ...here, points, ...properties },
  });
  travel(objects, room, walk, sketch.name, here);
  objects.add("changeSkinDir", "转过身来", stop, at("talk", { dir: direction(stop, place) }));
  if (isRaid) {
    const raid = { targetOid: objects.next + 1, type: claw.monster, speed: CLAW_SPEED };
    objects.add("proshetics", "飞爪偷袭", stop, at("fight", raid));
  }
  objects.add(
    "monster",
    "拦路的",
    place,
    at("fight", {
      monsterId: inhabitants[land],
      goDieBehitCount: 2,
      ...(from && !isRaid && { startTX: from.column, startTY: from.row }),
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
    at("find", {
      targetOid: box,
      action: "idle4",
      actionChat: greetings[(number + land.length) % greetings.length]!,
    }),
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
