// @ownModules: it counts what is held, and other files leave theirs behind.
import { beforeEach, expect, test, vi } from "vitest";
import {
  clock,
  liveCounts,
  type Puppet,
  Rectangle,
  resetCore,
  resources,
  setPainter,
  stage,
  whenDrawn,
} from "..";
import { startHeadless } from "../headless";
import { http } from "../host";
import { MetaManager, Skeleton, SkeletonEvent, SPINE_DESTROY, templets } from ".";

const picture = (key: string) => ({ key, box: [0, 0, 10, 10] as const, svg: () => "" });
const swing = {
  arm: {
    rotate: [
      [0, 0],
      [1, 90],
    ] as const,
  },
};

/**
 * The labels stand with `hit` before `launch` although `launch` comes first in time, so the tests
 * below see the right order only because `pass` sorts them by moment.
 */
const puppet = (): Puppet => ({
  width: 100,
  height: 200,
  points: { hit_a: [0, -90] },
  views: {
    front: [
      { name: "hand", parent: "arm", x: 50, y: 0, z: 0, picture: picture("hand") },
      { name: "arm", x: 0, y: -100, z: 1, picture: picture("arm") },
    ],
  },
  animations: [
    { name: "idle_a", view: "front", motion: { seconds: 2, tracks: {} } },
    {
      name: "attack_1_a",
      view: "front",
      motion: { seconds: 1, labels: { hit: 0.6, launch: 0.4 }, tracks: swing },
    },
  ],
});

let heard: string[];

function listened(skeleton = new Skeleton("figure")): Skeleton {
  for (const name of [SkeletonEvent.LABEL, SkeletonEvent.STOPPED, SkeletonEvent.ERROR]) {
    // A label passes its own name, while a stop and an error pass nothing and are noted by the
    // event's name, so one list shows the order of all three.
    skeleton.on(name, null, (label?: string) => heard.push(label ?? name));
  }
  return stage.addChild(skeleton);
}

beforeEach(() => {
  startHeadless();
  resetCore();
  resources.reset();
  heard = [];
  setPainter({
    picture,
    // A plain address is answered at once, so a test can play and tick without awaiting; "slow"
    // and "lost" settle later and leave the templet loading meanwhile.
    puppet(url) {
      if (url === "lost") return Promise.reject(new Error("offline"));
      return url === "slow" ? Promise.resolve(puppet()) : puppet();
    },
  });
});

// "idle" finds "idle_a", and 9 is clamped to the last index. "attack_7_a" borrows the motion of
// "attack_1_a" by its stem, squeezed from 1 s into 0.6 s, so its labels come at 0.24 and 0.36 s.
// "dance" has no kin and falls back to the first animation, which has no labels.
test.each([
  { asked: "attack_1_a", seconds: 1, events: ["launch", "hit", "stopped"] },
  { asked: "idle", seconds: 2, events: ["stopped"] },
  { asked: 9, seconds: 1, events: ["launch", "hit", "stopped"] },
  { asked: "attack_7_a", seconds: 0.6, events: ["launch", "hit", "stopped"] },
  { asked: "dance", seconds: 0.6, events: ["stopped"] },
])("a hidden single play of $asked takes $seconds s", ({ asked, seconds, events }) => {
  const skeleton = listened();
  // `advance` moves the play on before it asks whether the player is showing, so hiding saves the
  // posing but delays neither labels nor the end.
  skeleton.visible = false;
  skeleton.play(asked);
  clock.tick(seconds * 1000 - 20);
  expect(heard).not.toContain("stopped");
  clock.tick(20);
  expect([heard, skeleton.templet!.durationOf(asked)]).toEqual([events, seconds]);
});

// Eight ticks of 250 ms make two rounds of 1 s. Were each `play` to start anew, no round would get
// past 0.25 s and `launch` at 0.4 s would never be heard.
test("a loop raises its labels each round, is not restarted by the same call, and stops only when told", () => {
  const skeleton = listened();
  for (let i = 0; i < 8; i++) {
    skeleton.play("attack_1_a", true);
    clock.tick(250);
  }
  skeleton.stop();
  skeleton.stop();
  expect(heard).toEqual(["launch", "hit", "launch", "hit", "stopped"]);
});

// The loop leaves before its first frame, so its time is still 0 when it returns, and 500 ms then
// reach `launch` at 0.4 s but not `hit` at 0.6 s.
test("a loop that is taken off the stage lets go of the clock, and goes on when it is back", () => {
  const skeleton = listened();
  skeleton.play("attack_1_a", true);
  skeleton.removeFromParent();
  clock.tick(1000);
  expect([heard, liveCounts(skeleton).listeners]).toEqual([[], 0]);
  stage.addChild(skeleton);
  clock.tick(500);
  expect(heard).toEqual(["launch"]);
});

// The single frame of 5 s covers both labels and the end. The listener replaces the play at
// `launch`, and `pass` checks this before each further event, so neither `hit` nor the stop
// follows.
test("a play that is taken over says no more, even within one long frame", () => {
  const skeleton = listened();
  skeleton.once(SkeletonEvent.LABEL, null, () => skeleton.play("idle_a"));
  skeleton.play("attack_1_a");
  clock.step(5000);
  expect(heard).toEqual(["launch"]);
});

// At double rate 250 ms are 0.5 s of motion, which turns the arm by 45 degrees: the hand, 50 from
// the arm's origin at 0, -100, comes to about 35.4, -64.6. The last tick overshoots, and the time
// is held at 1 s, which is 90 degrees.
test("a piece follows its carrier, pauses, and stays in the last frame", () => {
  const skeleton = listened();
  const hand = () =>
    [skeleton.slotMatrix("hand")!].flatMap(({ tx, ty }) => [Math.round(tx), Math.round(ty)]);
  skeleton.playbackRate = 2;
  skeleton.play("attack_1_a");
  clock.tick(250);
  skeleton.pause();
  clock.tick(1000);
  expect(hand()).toEqual([35, -65]);
  skeleton.resume();
  clock.tick(1000);
  expect(hand()).toEqual([0, -50]);
});

// The changed player shows the hand and the two added pictures but no arm, which makes three; the
// other keeps its hand and arm.
test("a slot's picture changes on this player only, also in a slot that the puppet lacks", async () => {
  const [changed, other] = [listened(), listened()];
  changed.setSlot("arm", "");
  changed.setSlot("JIneng", "skill");
  changed.setSlot("men01", "door");
  await whenDrawn();
  const sprites = ({ container }: Skeleton) =>
    container.children[0].children.flatMap((holder) => holder.children).length;
  expect([sprites(changed), sprites(other)]).toEqual([3, 2]);
});

test("a still figure is one picture of how its play begins, with what its slots hold, and plays again as pieces", async () => {
  const skeleton = listened();
  const shown = () => {
    const rig = skeleton.container.children.find(({ visible }) => visible)!;
    return rig.children.flatMap((holder) => holder.children);
  };
  skeleton.isStill = true;
  skeleton.setSlot("arm", "staff");
  skeleton.play("attack_1_a", true);
  clock.tick(500);
  await whenDrawn();
  clock.tick(500);
  const [still] = shown();
  expect([shown().length, heard]).toEqual([1, []]);
  // The hand lies at 50, -100, the staff at 0, -100; each is 10 by 10.
  expect(still.getLocalBounds().rectangle).toMatchObject({ width: 60, height: 10 });
  expect([still.x, still.y]).toEqual([0, -100]);
  skeleton.isStill = false;
  // Standing still had set the time back to 0, so this tick raises `launch` while the still
  // remains in view until the pieces are drawn.
  clock.tick(500);
  await whenDrawn();
  // The swap from still to pieces happens in `pose`, so it takes one more frame after the drawing;
  // at 0.516 s `hit` is not yet due.
  clock.tick(16);
  expect([shown().length, heard]).toEqual([2, ["launch"]]);
});

test("a play asked for while loading begins with the load; after a failure it still ends", async () => {
  vi.spyOn(console, "warn").mockImplementation(() => {});
  listened(new Skeleton("slow")).play("attack_1_a");
  listened(new Skeleton("lost")).play("idle_a");
  clock.tick(5000);
  await whenDrawn();
  clock.tick(1000);
  expect(heard.sort()).toEqual(["error", "hit", "hit", "launch", "launch", "stopped", "stopped"]);
});

test("destroying a player that still loads tells the stage and leaves nothing", async () => {
  const told = vi.fn();
  stage.once(SPINE_DESTROY, null, told);
  const skeleton = new Skeleton("slow");
  // Taken before the end, since destroying the player clears its `templet`.
  const { templet } = skeleton;
  skeleton.play(0, true);
  skeleton.destroy();
  await whenDrawn();
  expect([told.mock.calls, templet!.referenceCount, liveCounts(skeleton).listeners]).toEqual([
    [[templet]],
    0,
    0,
  ]);
});

// Both spellings of the address lead to one templet. The player's reference keeps the puppet held
// through the first release; once it is destroyed, the second release can drop it.
test("a templet is shared, and outlives a release while it has a player", async () => {
  const skeleton = listened(templets.getOrCreateTemplet("figure.sk").buildArmature(0));
  const { templet } = skeleton;
  await whenDrawn();
  resources.releaseUnused();
  expect(templets.getOrCreateTemplet("figure")).toBe(templet);
  skeleton.destroy();
  resources.releaseUnused();
  expect([resources.loadedList, resources.memoryBytes]).toEqual([[], 0]);
});

test("metadata comes from the file by base name, else from the puppet; a figure is hit above its feet", async () => {
  http.transport = async () => ({ ok: true, text: '{"tall":{"height":500,"points":{}}}' });
  await MetaManager.loadSpineMetas("metas.json");
  expect(MetaManager.getSpineMeta("skins/tall.sk").height).toBe(500);
  expect(MetaManager.getSpineMeta("figure")).toEqual({
    height: 200,
    points: { hit_a: { x: 0, y: -90 } },
  });
  const skeleton = listened().setXY(300, 600).setScale(-2, 2);
  skeleton.opaque = true;
  const bounds = MetaManager.getSpineBoundsOnSameLayer(new Rectangle(), "figure", skeleton);
  expect(bounds).toMatchObject({ x: 200, y: 200, width: 200, height: 400 });
  // In the skeleton's own space, whose origin is at the feet, the first point is 45, -195 and lies
  // inside the 100 by 200 box; the second is 5, 5, just below the feet.
  expect([stage.nodeAt(210, 210) === skeleton, stage.nodeAt(290, 610) === skeleton]).toEqual([
    true,
    false,
  ]);
});

// Only the first row lets the stage drowse: a touch 59 s ago is too recent, an attack counts as
// acting even in a loop, and so does a single play of anything.
test.each([
  { touched: 61, plays: "idle", loops: true, isDrowsy: true },
  { touched: 59, plays: "idle", loops: true, isDrowsy: false },
  { touched: 61, plays: "attack_1", loops: true, isDrowsy: false },
  { touched: 61, plays: "idle", loops: false, isDrowsy: false },
])(
  "$touched s after a touch, while one plays $plays, half of the pictures do: $isDrowsy",
  async (row) => {
    stage.input.lastTouchTime = clock.elapsed;
    const skeleton = stage.addChild(new Skeleton("figure"));
    await whenDrawn();
    clock.step(row.touched * 1000);
    skeleton.play(row.plays, row.loops);
    // Acting is noted by `advance`, not by `play`, so a frame has to pass before the stage is
    // asked.
    clock.tick();
    expect(stage.isDrowsy).toBe(row.isDrowsy);
  },
);
