/*
 * Tests small pieces of the playback one by one: plain arithmetic for facing, slices and speed,
 * then the camera, and last figures, flashes and floating texts on a stage. Art is installed
 * before each test. Those that use the stage call freshStart first, let time pass with play or
 * until, and then read the skeletons or the display tree.
 */
import { beforeEach, expect, test } from "vitest";
import {
  Coroutine,
  DisplayNode,
  packages,
  Skeleton,
  stage,
  textsOnScreen,
  type UI,
} from "../../../../../engine";
import { freshStart, play, until } from "../../../../../testing/bench";
import { pretend } from "../../../../../testing/pretend";
import { packageSources } from "../../../../res/ui/packages";
import type { DamageNumber_damage } from "../../../../res/ui/VQDamageNumber";
import { installArt } from "../../../art";
import type { Game } from "../../../game";
import { showText, TextTypes } from "../combat-text";
import { SpineAnimStoped } from "../core/async_tasks";
import { createCamera, shakeCamera, updateCamera, zoom } from "../core/camera";
import { colorToHexString } from "../core/color";
import { calcDir, Dir } from "../core/Dir";
import { beginFlash, updateFlash } from "./flash";
import type { CombatPlayer } from "./records";
import { getLeftValue, SliceParam } from "./slices";
import { getPlayerTimeScale } from "./time";
import { createSpineView, frozenActor, playAnim } from "./views";

const FOX = "dynamic/skin/pet/2/踏雪白狐";

beforeEach(installArt);

/**
 * Waits for the puppet, so that a test begins with a figure whose data has loaded.
 */
async function fox(): Promise<Skeleton> {
  const sk = stage.addChild(new Skeleton(FOX));
  await until(() => sk.templet?.puppet);
  return sk;
}

// The old facing matters too: the same target at 1, 1 turns West to South but North to East. A
// target on the spot changes nothing.
test.each([
  ["East", 3, -1, "East"],
  ["North", 0, 0, "North"],
  ["East", -2, -2, "North"],
  ["West", 1, 1, "South"],
  ["North", 1, 1, "East"],
] as const)("facing %s, a target at %i, %i turns to %s", (from, x, y, to) => {
  expect(calcDir(Dir[from], 0, 0, x, y)).toBe(Dir[to]);
});

test("the slices of a number leave nothing out", () => {
  const slices = new SliceParam().init([3000, 3000, 4000]);
  // Shares of 10000, with what is left rounded up: after the first hit 70% of 101 is 70.7, so 71,
  // and after the second 40.4 gives 41. The hits thus show 30, 30 and 41, which add up to 101.
  const left = [0, 1, 2, 3].map((usedNum) => getLeftValue(101, Object.assign(slices, { usedNum })));
  expect(left).toEqual([101, 71, 41, 0]);
});

// The fight's own scales give 2 x 0.1 = 0.2. A world speed of 2 leaves that as it is, one of 6
// makes it six times as much.
test.each([
  [6, 1.2],
  [2, 0.2],
])("at a world speed of %i a fight at 2 in a hit stop runs at %f", (timeScale, expected) => {
  pretend({ FakeWorldMgr: { ins: { timeScale } } as Game["FakeWorldMgr"] });
  expect(getPlayerTimeScale({ timeScales: [2, 0.1] })).toBeCloseTo(expected);
});

test("a camera arrives at its zoom, and a shake dies away", () => {
  const shake = {
    angleMax: 2,
    xOffsetMax: 8,
    yOffsetMax: 8,
    noiseFadeSpeed: 3,
    noiseFrequency: 18,
  };
  const camera = createCamera(-1e4, -1e4, 1e4, 1e4, 1080, 2160, shake);
  zoom(camera, 0.5);
  shakeCamera(camera, 1);
  updateCamera(camera, 0.02);
  // One short step shows that the zoom is gradual and the shake has begun.
  expect([camera.scale < 1, camera.offsetX !== 0]).toEqual([true, true]);
  // A hundred steps of 0.02 make two seconds, after which the values must be exact and not merely
  // close.
  for (let i = 0; i < 100; i++) updateCamera(camera, 0.02);
  expect(camera).toMatchObject({ scale: 0.5, angle: 0, offsetX: 0, offsetY: 0 });
  // Half of 255 is 127.5, and the fraction is dropped: 7f, not 80.
  expect(colorToHexString({ r: 1, g: 0.5, b: 0, a: 1 })).toBe("#ff7f00ff");
});

test("a wait for an animation ends when another takes over, and only the last thaw moves a figure", async () => {
  freshStart();
  const sk = await fox();
  const co = new Coroutine();
  // Not awaited, since the test watches the number of open tasks instead.
  void co.task(new SpineAnimStoped(sk, "die_a"));
  expect(co.taskNum).toBe(1);
  const view = {
    ...createSpineView({} as CombatPlayer, FOX, { x: 0, y: 0 }, Dir.East, 1, "idle"),
    sk,
  };
  playAnim(view, "run", true);
  expect(co.taskNum).toBe(0);

  // Freezes count up: after two of them the first thaw leaves the figure still, and the second
  // sets it going, with its run animation kept.
  const moves = [true, true, false, false].map(
    (isFrozen) => (frozenActor(view, isFrozen), sk.isPlaying),
  );
  expect([moves, sk.currentAnimation]).toEqual([[false, false, false, true], "run_a"]);
});

test("a flash shows each colour frame twice, and takes its filter along", async () => {
  freshStart();
  const flash = beginFlash(await fox());
  // Entry 4 of the flat matrix is the red offset. Two updates for each of three colour frames make
  // six; the seventh returns false and clears the matrix.
  const reds = Array.from({ length: 7 }, () => updateFlash(flash) && flash.sk.colourMatrix?.[4]);
  expect([reds, flash.sk.colourMatrix]).toEqual([[160, 160, 70, 70, 0, 0, false], null]);
});

test("texts wait for their package, also over a failed load; one whose parent is gone is dropped", async () => {
  const { errors } = freshStart();
  packages.remove("VQDamageNumber");
  // The load is made to fail, so both texts have to wait and one error is reported.
  packages.addSources({ VQDamageNumber: () => Promise.reject(new Error("offline")) });
  const [layer, gone] = [0, 1].map(() => stage.addChild(new DisplayNode()).setXY(500, 500));
  showText(layer, 0, 0, TextTypes.Normal, 999_999);
  showText(gone, 0, 0, TextTypes.Normal, 2);
  await play(8000);
  expect([textsOnScreen(), errors.splice(0).length]).toEqual([[], 1]);

  packages.addSources(packageSources);
  // Destroyed before the package can arrive, so its text, the 2, must be missing below.
  gone.destroy();
  showText(layer, 0, 0, TextTypes.Crit, 1_280_000);
  await until("暴击");
  // The first text has outlasted the failed load. 999,999 is written in full, 1,280,000 in units
  // of 万.
  expect(textsOnScreen()).toEqual(["999999", "暴击", "128万"]);
  await play(1200);
  expect(layer.numChildren).toBe(0);
});

test("a new text covers none of those that rise over the same figure, and moves no other's", async () => {
  freshStart();
  const layer = stage.addChild(new DisplayNode());
  const column = [TextTypes.RestrainCrit, TextTypes.Bad, TextTypes.Normal, TextTypes.Good];
  showText(layer, 700, 1000, TextTypes.Normal, 1);
  for (const type of column) {
    showText(layer, 500, 1000, type, 513);
    await until(() => layer.numChildren > 1);
    // Gives each text a little time to rise before the next one starts at the same spot.
    await play(120);
  }
  // Children lie in the order of their making: first the one at x 700, then the four at x 500.
  const [other, ...risen] = layer.children as UI<typeof DamageNumber_damage>[];
  const middleOf = ({ y, m_body: { offsetY } }: (typeof risen)[0]) => y + offsetY;
  for (const [i, lower] of risen.slice(1).entries()) {
    // At this distance two bodies would just touch. With heights of 40 each it is 40, and the
    // middles must be more than 28 apart, so a slight overlap passes.
    const halves = (lower.m_body.height + risen[i].m_body.height) / 2;
    expect((middleOf(lower) - middleOf(risen[i])) / halves).toBeGreaterThan(0.7);
  }
  expect(other.y).toBe(1000);
});

// The older blow gives way, not the new heal, and it goes up even when it began 30 below. At 190
// below it is left alone.
test.each([
  { beside: "higher", y: 970, moves: true },
  { beside: "lower", y: 1030, moves: true },
  { beside: "in the next row", y: 1190, moves: false },
])("a heal covers no blow on the foe close by, $beside", async ({ y, moves }) => {
  freshStart();
  const layer = stage.addChild(new DisplayNode());
  showText(layer, 637, y, TextTypes.Normal, 1817, undefined, "格挡-");
  await until(() => layer.numChildren > 0);
  showText(layer, 500, 1000, TextTypes.Heal, 413, undefined, "+");
  await play(100);
  const [blow, heal] = layer.children as UI<typeof DamageNumber_damage>[];
  expect(heal.y).toBe(1000);
  if (moves) expect(blow.y).toBeLessThan(1000 - heal.m_body.height / 2);
  else expect(blow.y).toBe(y);
});
