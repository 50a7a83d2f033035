/*
 * Checks the geometry, number, layout and map property helpers with one table, and the random ones
 * by sampling. Each row pairs a function with the value it must give, and the function runs only
 * inside its own test, so a throw fails that row alone. Helpers that write into a point instead of
 * returning a result go through `changed`, which lets the table compare them like the others.
 */
import { expect, test } from "vitest";
import { chance, Point, Rectangle } from "../../../engine/core";
import { WorldObjectDirEm } from "../../message/enums";
import { easeInOutElastic, easeOutBounce } from "./EaseValue";
import { MathUtils as M } from "./MathUtils";
import { PlusUtils } from "./PlusUtils";
import { UIUtils } from "./UIUtils";
import { Utils } from "./Utils";

const p = (x: number, y: number) => new Point(x, y);
const box = new Rectangle(0, 0, 10, 10);
/**
 * The text values matter: "false" is a non-empty string and so truthy, yet must read as false, and
 * "0" must give 0, not the undefined of a missing property.
 */
const door = {
  properties: Object.entries({ Oid: "0", open: true, shut: "false", to: "a,b" }).map(
    ([name, value]) => ({ name, value }),
  ),
};
/**
 * The comma runs the change first, then hands back the same object. A point that the helper leaves
 * alone keeps its starting numbers, as the row with length 0 expects with 9, 9.
 */
const changed = (point: Point, change: (point: Point) => void) => (change(point), point);

// For the circle hit at -4, 3 the path is 20 long, squared 400; the first root is 200 - 80 = 120,
// and 120 / 400 of the way from x = -10 is -4.
test.each<[() => unknown, unknown]>([
  [() => changed(p(0, 0), M.pNormalize), p(1, 0)],
  [() => changed(p(3, 4), M.pNormalize), p(0.6, 0.8)],
  [() => changed(p(9, 9), (out) => M.pAdd(p(1, 2), null, out)), p(1, 2)],
  [() => changed(p(9, 9), (out) => M.startPToTargetP(p(1, 2), 90, 0, out)), p(9, 9)],
  [() => M.lineHitRect(p(-5, 4), p(15, 4), box), true],
  [() => M.lineHitRect(p(-5, -1), p(15, -1), box), false],
  [() => M.lineHitRect(p(11, 11), p(20, 20), box), false], // in line with a diagonal, beyond it
  [() => M.lineHitLine(p(50, 0), p(0, 99), p(0, 0), p(1, 0)), true],
  [() => M.getDisOfPointToLine(p(5, 3), p(0, 0), p(1, 0)), 3],
  [() => M.getDisOfPointToLine(p(1, 1), p(1, 1), p(4, 5)), 0],
  [() => M.getDisOfPointToLine(p(4, 5), p(1, 1), p(1, 1)), 5],
  [() => M.minimumPointLineProjection(p(15, 3), p(0, 0), p(10, 0)), p(10, 0)],
  [() => M.pLineProjection(p(15, 3), p(0, 0), p(10, 0)), p(15, 0)],
  [
    () => [M.rectHitCircle(0, 0, 10, 10, 15, 5, 5), M.rectHitCircle(0, 0, 10, 10, 14, 5, 5)],
    [false, true],
  ],
  [() => M.circleHitPoint(p(0, 0), 5, p(-10, 3), p(10, 3)), p(-4, 3)],
  [() => M.circleHitPoint(p(0, 0), 5, p(-10, 3), p(-6, 3)), null],
  [
    () => [1000, 1001, 999_999, 2.5e6, -5000].map(M.numCrarryBit),
    ["1000", "1.0K", "1000.0K", "2.5M", "-5000"],
  ],
  [() => M.distinctArr([1, "1", 1, NaN, NaN]), [1, "1", NaN, NaN]],
  [() => [easeOutBounce(1), easeInOutElastic(0.5)], [1, 0.5]],
  [
    () =>
      UIUtils.mergeReward([
        ["GOLD", 1],
        [1001, 5],
        [2, 1],
        ["1001", 3],
      ]),
    [
      ["2", 1],
      ["1001", 8],
      ["GOLD", 1],
    ],
  ],
  [
    () =>
      [p(1, 1), p(5, 8)].map(({ x, y }) =>
        Utils.checkPointInPolygon(x, y, [0, 0, 10, 0, 10, 10, 5, 5, 0, 10]),
      ),
    [true, false],
  ],
  [
    () => [Utils.getDirByPos(0, 0, -1, 1), Utils.getDirByAngle(-45)],
    [WorldObjectDirEm.LeftDown, WorldObjectDirEm.RightUp],
  ],
  [
    () => ["3/5", "5/5", "3/5/7", "1.2万/5"].map((cost) => PlusUtils.setCostColor(cost)),
    ["[color=#FF0000]3[/color]/5", "5/5", "3/5/7", "1.2万/5"],
  ],
  [
    () => [PlusUtils.setCostColor("3/5", true), PlusUtils.setCostColor("06/5", false, "#fff")],
    ["3/5", "[color=#fff]6[/color]/5"],
  ],
  [() => ["Oid", "none"].map((name) => Utils.getMapObjPropNum(door, name)), [0, undefined]],
  [() => ["open", "shut"].map((name) => Utils.getMapObjPropBool(door, name)), [true, false]],
  [() => ["to", "none"].map((name) => Utils.getMapObjPropArray(door, name)), [["a", "b"], []]],
])("rule %#", (result, expected) => expect(result()).toEqual(expected));

test("draws stay within their bounds", () => {
  chance.seed(1);
  // The set folds repeats together. The plain sort compares as text, which suits single digits but
  // would put 10 before 2.
  const draws = (draw: () => number) => [...new Set(Array.from({ length: 200 }, draw))].sort();
  expect(draws(() => M.rand(0, 3))).toEqual([0, 1, 2]);
  expect(draws(() => M.getRandomInt(0, 3))).toEqual([0, 1, 2, 3]);
  // With both radii 7 only the angle is random, so each point must lie 7 from the centre.
  const onRing = () => changed(p(0, 0), (out) => M.randCircleXY2(5, 5, 7, out, 7)).distance(5, 5);
  // Rounding to millionths absorbs the floating-point error of sine and cosine.
  expect(draws(() => Math.round(onRing() * 1e6))).toEqual([7e6]);
});
