/** The page's half of `npm run bench -- world`. It is loaded when the main screen has been drawn. */
import { clock, Skeleton, stage, whenDrawn } from "../../../engine";
import { LayerManager } from "../../src/manager/LayerManager";
import { FakeWorldMgr } from "../../src/module/fakeWorld/mgr/FakeWorldMgr";
import { WorldObjectMgr } from "../../src/module/fakeWorld/worldObject/WorldObjectMgr";
import { holdTime } from "./time";

const IDLE_FRAMES = 120;

export interface Frame {
  ms: number;
  drawCalls: number;
}

export interface WorldFigures {
  /** The main screen without its scene, but for the hero and the dog at rest. */
  idle: Frame[];
  walking: Frame[];
  /** The longest call that adds a room, or frame after it. */
  joinMs: number;
}

/** The hero runs along all paths of the chain's rooms, among their monsters. */
export async function measure(): Promise<WorldFigures> {
  let drawCalls = 0;
  const gl = WebGL2RenderingContext.prototype;
  gl.drawElements = gl.drawArrays = () => void drawCalls++;
  stage.isDrawn = true;
  holdTime();
  const frame = async (): Promise<Frame> => {
    await new Promise((next) => setTimeout(next));
    const start = performance.now();
    drawCalls = 0;
    clock.tick();
    return { ms: performance.now() - start, drawCalls };
  };
  const frames = async (goesOn: (count: number) => boolean) => {
    const all: Frame[] = [];
    while (goesOn(all.length)) all.push(await frame());
    return all;
  };

  const manager = FakeWorldMgr.ins;
  const { world } = manager;
  const objects = WorldObjectMgr.ins;
  const hero = objects.getFirstHeroObj()!;
  const movePath = [...objects.worldObjects].flatMap(({ data: { moveCmd } }) =>
    moveCmd && !moveCmd.ownerOid ? moveCmd.polyline.flatMap(({ x, y }) => [x, y]) : [],
  );
  const walk = () => {
    let hasArrived = false;
    hero.setPos(movePath[0], movePath[1]);
    hero.messages.moveData = { movePath };
    void hero.next("isArrivetargetPos").then(() => (hasArrived = true));
    return frames(() => !hasArrived);
  };
  await walk(); // warms the code, as the first minute of an evening does
  const walking = await walk();

  let joinMs = 0;
  for (const roomId of world.roomIds.slice(world.nextRoomIndex())) {
    const start = performance.now();
    world.addOneRoomByRoomId(roomId);
    joinMs = Math.max(joinMs, performance.now() - start);
    for (const { ms } of await frames((count) => count < 10)) joinMs = Math.max(joinMs, ms);
  }

  manager.pause();
  world.show(false);
  for (const figure of [hero, objects.getOneObjectById(hero.petObjId)])
    LayerManager.fightLayer.mapCenterLayer
      .addChild(new Skeleton(figure?.data.skin?.path))
      .play("idle", true);
  await whenDrawn();
  return { idle: await frames((count) => count < IDLE_FRAMES), walking, joinMs };
}
