/*
 * Checks the slingshot's physics without a screen: bookkeeping of groups, circle collisions, a
 * whole fall to rest, dragging by the finger, and the rope and angle helpers. Tests that need a
 * clock or a pointer get a started engine from running, within walls of 1000 by 1000; the others
 * use a bare engine or none. Bodies are built from partial values, so each test names just what
 * matters to it.
 */
import { expect, test, vi } from "vitest";
import { clock, UIComponent } from "../../../../engine";
import { startHeadless } from "../../../../engine/headless";
import { FilpCollision } from "./FilpCollision";
import { PhysicsEngine } from "./PhysicsEngine";
import { farEndOf, ropeBetween } from "./ropes";
import { VQFlipGachaEffect } from "./VQFlipGachaEffect";

const WALLS = [0, 1000, 0, 1000] as const;
const body = (values: Partial<FilpCollision>) => new FilpCollision(values);

function running() {
  startHeadless();
  const engine = new PhysicsEngine();
  engine.startRun(new UIComponent(), WALLS, { recovery: 0.5, hop: 0.5, friction: 4 });
  return engine;
}

// Both lists keep the order of adding. destory marks a body, and clean then drops it while the
// emptied group stays in the map.
test("a group keeps its entry when all of it is dead; one body and a list of one are the same", () => {
  const engine = new PhysicsEngine();
  const [a, b, c] = [body({}), body({}), body({})];
  engine.add(a, "bone");
  engine.add([b], "bone");
  engine.add(c, "dog");
  expect([engine.entities, engine.entitySet.get("bone")]).toEqual([
    [a, b, c],
    [a, b],
  ]);
  a.destory();
  b.destory();
  engine.clean();
  expect([engine.entities, [...engine.entitySet]]).toEqual([
    [c],
    [
      ["bone", []],
      ["dog", [c]],
    ],
  ]);
});

// The circle takes the 2 of a 2 by 10 body, so its radius is 1, and the other's is 3: at a
// distance of 4 they touch, at 5 they do not. The point lies on the first circle, towards the
// second.
test.each([
  { a: [0, 0, 2, 10], b: [4, 0, 6, 6], point: [1, 0], hits: true },
  { a: [0, 0, 2, 10], b: [5, 0, 6, 6], point: [1, 0], hits: false },
  { a: [3, 3, 8, 8], b: [3, 3, 8, 8], point: undefined, hits: false }, // one middle: no way between them
])("$a meets $b at $point: $hits", ({ a, b, point, hits }) => {
  const of = ([localx, localy, width, height]: number[]) => body({ localx, localy, width, height });
  const engine = new PhysicsEngine();
  const at = engine.getClosestPointOnCircle(of(a), of(b));
  expect([at && [at.x, at.y], engine.ifCollide(of(a), of(b))]).toEqual([point, hits]);
});

test("a body falls, bounces, hits what stands there, and comes to rest on the floor", () => {
  const engine = running();
  engine.laws.push(() => [0, 1500]);
  const [hit, rested] = [vi.fn(), vi.fn()];
  const dog = body({ localx: 200, localy: 300, width: 80, height: 80, vx: 300, isrun: true });
  const bone = body({ localx: 330, localy: 520, width: 90, height: 90 });
  // The bone dies at the first touch, which is why one hit is expected.
  bone.onCollision = hit.mockImplementation(() => bone.destory());
  dog.onRest = rested;
  engine.add(dog, "dog");
  engine.add(bone, "bone");
  // Eight seconds leave time for the bounces to die down. At rest his middle is half his height
  // above the floor: 1000 - 40 = 960.
  clock.tick(8000);
  expect([hit.mock.calls.length, rested.mock.calls.length, dog.localy, dog.isrun]).toEqual([
    1,
    1,
    960,
    false,
  ]);
  engine.endRun();
  expect([engine.entities, engine.mouse, engine.isCanvasFree]).toEqual([[], undefined, true]);
});

test("the finger takes what rests, and only what it has moved goes on by itself", () => {
  const engine = running();
  const log = vi.spyOn(console, "log").mockReturnValue();
  const [still, moving] = [
    body({ localx: 100, localy: 100, width: 50, height: 50 }),
    body({ localx: 100, localy: 100, width: 50, height: 50, isrun: true }),
  ];
  // The pointer lies exactly on both bodies, so the difference between them is isrun alone.
  const mouse = Object.assign(engine.mouse!, { x: 100, y: 100, down: true, justClicked: true });
  const move = vi.fn();
  engine.__draftBase(moving, move, true);
  // A body already in motion is neither locked on nor moved by the finger.
  expect([mouse.lockOn, moving.__catched]).toEqual([undefined, false]);
  engine.__draftBase(still, move, true);
  expect([mouse.lockOn, still.__catched, move.mock.calls.length]).toEqual([still, true, 1]);
  engine.onMouseEnd();
  // Let go without speed, it stays at rest; with a vx of 5 the same call sets it running and logs
  // once.
  expect(still.isrun).toBe(false);
  still.vx = 5;
  engine.onMouseEnd();
  expect([still.isrun, log.mock.calls]).toEqual([true, [["物体开始运动"]]]);
});

test("a rope ends where it is told to, and the random angle keeps its side", () => {
  const anchor = { x: 10, y: 20 };
  // A rope built towards a point must end there at scaleX 1; closeTo allows for the rounding of
  // length and angle.
  const end = farEndOf({ ...anchor, ...ropeBetween(anchor, { x: -30, y: 50 }), scaleX: 1 });
  expect([end.x, end.y]).toEqual([expect.closeTo(-30), expect.closeTo(50)]);
  const angles = Array.from({ length: 50 }, () => VQFlipGachaEffect.getRandom(false));
  // The random share stays below 1, so -90 can occur and -180 cannot.
  expect(angles.every((angle) => angle > -180 && angle <= -90)).toBe(true);
});
