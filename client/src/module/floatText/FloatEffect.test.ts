/*
 * Records what `FloatEffect` sends through `E`, and when `PreciseTimer` fires on a clock stepped
 * by hand. Listeners are set before the call under test and keep the arguments of its events, so
 * order and content are compared without drawing anything.
 */
import { beforeEach, expect, test } from "vitest";
import { clock } from "../../../../engine";
import { freshStart } from "../../../../testing/bench";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { VQItemTbl } from "../../tbl";
import { FloatEffect } from "./FloatEffect";
import { PreciseTimer } from "./PreciseTimer";

function heard(event: EventName): unknown[][] {
  const calls: unknown[][] = [];
  E.ins.on(event, null, (...args: unknown[]) => calls.push(args));
  return calls;
}

// `void` drops the result: vitest would take a returned function for a cleanup.
beforeEach(() => void freshStart());

test("a delta floats its items, currencies and pieces in that order, a piece by its table's id", () => {
  const gains = heard(EventName.SHOW_FLOAT_PROMPT2);
  // The first piece goes by its `cfgId`, 403150 and not 7; the second has none and falls back on
  // its `id`. Unlike a reward, a delta floats the count of 0 too.
  FloatEffect.upItems2WithInv({
    equipArr: [{ id: 7, cfgId: 403150 }, { id: 403240 }],
    currencyArr: [{ key: "GOLD", val: 5 }],
    itemArr: [
      { id: 201, num: 2 },
      { id: 202, num: 0 },
    ],
  });
  expect(gains.map((args) => args.slice(0, 3).join())).toEqual([
    "201,2,1.2",
    "202,0,1.2",
    "GOLD,5,1.2",
    "403150,1,1.2",
    "403240,1,1.2",
  ]);
});

test("a reward floats only its gains, and announces those that have a show", () => {
  const special = VQItemTbl.getAllCfg().find((row) => row.spdropshow)!.id;
  const plain = VQItemTbl.getAllCfg().find((row) => !row.spdropshow)!.id;
  const [shows, gains] = [heard(EventName.VQ_SHOW_ITEM), heard(EventName.SHOW_FLOAT_PROMPT2)];
  const itemArr = [
    { id: special, num: 0 },
    { id: plain, num: 1 },
    { id: special, num: 3 },
  ];
  // Both the item of 0 and the GOLD of -5 drop out.
  FloatEffect.addInventoryToCFloats({ itemArr, currencyArr: [{ key: "GOLD", val: -5 }] });
  expect(shows).toEqual([[{ id: special, num: 3 }]]);
  expect(gains.map(([id]) => id)).toEqual([plain, special]);
});

// A value of 0 still fills, a missing value leaves its placeholder, a second "{0}" stays, and "$&"
// is plain text.
test.each([
  ["{0}得到{1}", ["阿满", 0], "阿满得到0"],
  ["{0}得到{1}", ["阿满"], "阿满得到{1}"],
  ["{0}和{0}", ["阿满"], "阿满和{0}"],
  ["{0}和{1}", ["$&{1}", "小黄"], "$&{1}和小黄"],
  [undefined, ["阿满"], ""],
])("replace(%j, ...%j) gives %j", (text, values, filled) => {
  expect(FloatEffect.replace(text, ...values)).toBe(filled);
});

test("a precise timer keeps its phase, makes up no lost interval, and stops", () => {
  const start = clock.elapsed;
  const firings: number[] = [];
  const precise = new PreciseTimer(() => firings.push(clock.elapsed - start));
  precise.start(40);
  // Replaces the interval of 40, which would have fired at 60. Firing at 120 sets `lastTime` to
  // 100, so 210 and 300 follow. The long step to 750 fires once and sets it to 700, which makes
  // 800 due.
  precise.start(100);
  for (let frame = 0; frame < 10; frame++) clock.step(30);
  clock.step(450);
  clock.step(50);
  precise.stop();
  clock.step(200);
  expect(firings).toEqual([120, 210, 300, 750, 800]);
});
