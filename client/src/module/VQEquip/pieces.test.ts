/*
 * Checks the attributes, display lines, scores and comparisons of equipment, first for the role
 * and then for pets. Small fixture rows stand in for the equipment and affix tables, so the
 * expected numbers can be worked out by hand. Each test starts from a fresh state, builds pieces
 * with `piece`, and mostly asks `EquipMgr` or `PetEquipMgr` for the result.
 */
import { beforeEach, describe, expect, test, vi } from "vitest";
import { uiRoot } from "../../../../engine";
import { loadTables } from "../../../../tables";
import { freshStart, until } from "../../../../testing/bench";
import { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { EquipGS2C } from "../../../message/game/EquipGS2C";
import { UI_VQPetEquipIcon } from "../../../res/ui/VQCommon";
import { UI_AttrSpecialInfo } from "../../../res/ui/VQCommon/attributeLines";
import { DC } from "../../manager/DataCenter";
import {
  type AttrPair,
  VQEquipAffixTbl,
  VQEquipmentTbl,
  VQPetEquimentAffixTbl,
  VQPetEquipmentTbl,
  VQPrivilegeTbl,
} from "../../tbl";
import { useRows } from "../../tbl/fixture";
import { PetEquipMgr } from "../VQPetEquip/PetEquipMgr";
import "../VQPetEquip/VQPetEquipIcon";
import { AttrSpecialInfo } from "../VQProp/attributeLines";
import { EquipMgr } from "./EquipMgr";
import { roleEquipment } from "./rules/PieceRules";

// Comes before the fixtures: attribute names, pet types and privilege 1404 are still read from the
// loaded tables.
loadTables();
useRows(VQEquipmentTbl, [
  {
    id: 1,
    quality: 302,
    prop: [
      ["ATK", 105],
      ["SKILL_DMG", 1550],
      ["NONE", 1],
    ],
  },
  {
    id: 2,
    quality: 300,
    prop: [
      ["ATK", 1000],
      ["HP", 200_000],
    ],
  },
]);
// Affix 1 holds two edge values: ATK 0.7 survives as a raw attribute but floors to 0 in a display
// line, and HP 0 is dropped from both.
useRows(VQEquipAffixTbl, [
  {
    id: 1,
    group: 1,
    quality: 4,
    prop: [
      ["SKILL_DMG", 1550],
      ["ATK", 0.7],
      ["HP", 0],
    ],
    prop_2: [["ATK", 22]],
  },
  { id: 2, group: 2, quality: 4, equipProp: [["ATK", 50]], equipProp_7: [["ATK_MULTI", 1500]] },
  { id: 3, group: 3, quality: 6, privilege: 1404 },
]);
// The ids repeat those of the role's table, so `cfgId` 1 means another row when a piece goes to
// `PetEquipMgr`.
useRows(VQPetEquipmentTbl, [
  { id: 1, type: 5, quality: 402, element: 0, gradeDes: "一阶", prop: [["HP", 100]] },
  { id: 2, type: 5, quality: 400, element: 2, prop: [["HP", 200_000]] },
]);
useRows(VQPetEquimentAffixTbl, [
  { id: 1, group: 1, quality: 5, prop: [["ATK", 30]], prop_2: [["ATK", 9]] },
  { id: 2, group: 2, quality: 3, prop: [["ATK", 20]] },
]);

/**
 * The expected totals count on `pv` being 100 where a test leaves it out.
 */
const piece = (fields: Partial<EquipGS2C>) => new EquipGS2C().copydata({ cfgId: 1, ...fields });

let errors: string[];
// The parentheses make the braces a destructuring assignment, and `void` keeps the hook from
// returning a value, as vitest would run a returned function as cleanup.
beforeEach(() => void ({ errors } = freshStart()));

describe("the role's equipment", () => {
  test("frame and badges follow the quality code", () => {
    // Quality 302 gives badge 3 with the extra sign 2; 300 has no extra sign, and id 9 has no row
    // at all.
    const badge = "ui://VQCommon/qualitysign_a_3";
    expect([1, 2, 9].map((id) => EquipMgr.ins.getQualityIcon(id))).toEqual([
      [badge, `${badge}_2`],
      [badge, ""],
      "",
    ]);
    expect([1, 9].map((id) => EquipMgr.ins.getQualityFrame(id).slice(-8))).toEqual([
      "bg_3.png",
      "",
    ]);
  });

  test("base attributes are floored, and shown in their units", () => {
    // 105 × 90 / 100 = 94.5 is floored to 94, while 1550 becomes 1395, shown as 13.95%.
    expect(EquipMgr.ins.getProp(piece({ pv: 90 })).values).toEqual(["攻击:94", "绝技增伤:13.95%"]);
    expect(EquipMgr.ins.getProp(piece({ cfgId: 2 }), "+").get("HP")).toBe("生命+20万");
    expect(EquipMgr.ins.getPropArr(piece({ cfgId: 9 }))).toEqual([]);
  });

  test("an affix is scaled by its strength, of which 0 is 100", () => {
    const both = piece({
      affixArr: [1],
      affixMutilArr: [120],
      affixArr2: [2, 9],
      affixMutilArr2: [0],
    });
    // 1550 at 120 per cent is 1860, shown as 18.6%. ATK 0.7 is floored before scaling and leaves
    // no line. Affix 2 has strength 0 and so keeps its full 50.
    expect(EquipMgr.ins.getAffixProp(both).map((line) => line.prop)).toEqual([
      "绝技增伤:18.6%",
      "攻击:50",
    ]);
    // Strengths go by index, so affix 1 still gets 50 per cent although the unknown 9 before it
    // yields nothing. Here 0.7 stays unrounded as 0.35.
    expect(EquipMgr.ins.getAffixProps([9, 1], [0, 50])).toEqual([
      ["SKILL_DMG", 775],
      ["ATK", 0.35],
    ]);
    // `splice` empties the list while reading it. Affix 9 is asked for twice but reported once,
    // because building display lines looks rows up without a report.
    expect(errors.splice(0)).toEqual(["no equipment affix 9"]);
  });

  test("a tier code picks the variant, and is the line's quality", () => {
    // Code 9 is past 7 and picks `prop_2`; code 7 picks `equipProp_7`. Codes 0 and 15 are out of
    // range, and code 8 asks affix 3 for a `prop_1` that it lacks.
    const tiered = piece({ cfgId: 2, affixArr2: [1, 2, 1, 1, 3], affixArr3: [9, 7, 0, 15, 8] });
    expect(EquipMgr.ins.getNewAffixProp(tiered)).toEqual([
      { quality: 2, prop: "攻击:22" },
      { quality: 7, prop: "攻击百分比:15%" },
    ]);
    expect(EquipMgr.ins.getNewAffixProps(tiered, true)).toEqual([["ATK_MULTI", 1500]]);
    // A privilege line takes its quality from the row, 6, and not from the tier.
    expect(EquipMgr.ins.getPrivilegeInfo(tiered)).toEqual([
      { quality: 6, prop: VQPrivilegeTbl.getCfg(1404)?.desc },
    ]);
  });

  test("a piece's own percentage raises its base alone", () => {
    const full = piece({ cfgId: 2, affixArr: [2], affixArr2: [2, 1], affixArr3: [7, 9] });
    // The 15 per cent is taken of the base 1000 alone, giving 150; neither the flat 50 nor the
    // wearer's 22 is multiplied.
    expect(roleEquipment.totalProps(full)).toEqual([
      ["ATK", 1000 + 50 + 150 + 22],
      ["HP", 200_000],
    ]);
  });

  test("multipliers are split off and summed", () => {
    const multipliers: AttrPair[] = [["HP_MULTI", 1]];
    const props: AttrPair[] = [
      ["HP_MULTI", 2],
      ["ATK", 3],
      ["DEF_MULTI_TEAM", 4],
    ];
    // The second argument is changed in place: HP_MULTI grows from 1 to 3, and a key not yet there
    // is appended. DEF_MULTI_TEAM shows that the mark may stand in the middle of a key.
    expect(EquipMgr.ins.filterMultiProp(props, multipliers)).toEqual([["ATK", 3]]);
    expect(multipliers).toEqual([
      ["HP_MULTI", 3],
      ["DEF_MULTI_TEAM", 4],
    ]);
  });

  test("only a higher score is better, and of equals the last is kept", () => {
    const [weak, first, other, second] = [
      [2, 10],
      [2, 30],
      [1, 5],
      [2, 30],
    ].map(([pos, pv], id) => piece({ id, pos, pv }));
    // Slot 2 wears `weak` itself, so judging that piece compares equal scores and must give false.
    // Slot 1 is empty.
    DC.selfVo.equipData.copydata({ equipPosArr: [{ idx: 1 }, { idx: 2, equArr: [weak] }] });
    // Sorted by slot and score the order is other, weak, first, second. A piece is returned when
    // the next one shares its slot, which leaves out `other` and `second`.
    expect(EquipMgr.ins.filterWeakerEquipsByPos([weak, first, other, second])).toEqual([
      weak,
      first,
    ]);
    expect(EquipMgr.ins.filterBetterEquip([weak, first, other, second])).toEqual([other, second]);
    expect([weak, first].map((one) => EquipMgr.ins.judgeEquipIsBetter(one))).toEqual([false, true]);
  });

  test("a formation's pets are counted by type", () => {
    const [fox, dog, turtle] = [10301, 10101, 20101].map((cfgId, at) =>
      new DeputyGS2C().copydata({ id: at + 2, cfgId }),
    );
    DC.selfVo.deputyData.copydata({ deputyPosArr: [{ deputy: fox }, { deputy: turtle }] });
    DC.selfVo.bagData.deputyBagData.deputyArr.push(dog);
    // Id 1 belongs to no pet and must be skipped. The dog, id 3, can be found in the bag but has
    // index 0, so it does not stand in the formation.
    DC.selfVo.formationData.copydata({
      formationArr: [{ idx: [1, 2, 3, 0], deputyId: [1, 2, 4, 3] }],
    });
    const count = (type: number, without = 0, added?: DeputyGS2C) =>
      EquipMgr.ins.GetFormationTypeCount(
        DC.selfVo,
        DC.selfVo.formationData.formationArr[0],
        type,
        without,
        added,
      );
    // The fox alone is of type 1: leaving it out gives 0, adding the dog gives 2. The dog does not
    // change type 2, where the turtle stands. Type 0 is never counted.
    expect([count(1), count(0), count(1, 2), count(1, 0, dog), count(2, 0, dog)]).toEqual([
      1, 0, 0, 2, 1,
    ]);
  });

  test("an affix line shows a value or a sentence", () => {
    const line = new AttrSpecialInfo().wrap(UI_AttrSpecialInfo.create());
    const shown = (prop: string) => {
      line.setData({ prop, quality: 3 });
      // Hidden fields are left out, so the result also tells which layout was chosen: text without
      // a colon fills the description alone, and a value without a sign gets a plus.
      return [line.ui.m_desc, line.ui.m_name, line.ui.m_value]
        .filter((one) => one.visible)
        .map((one) => one.text);
    };
    expect(["挂机更久", "攻击:22", "速度:-3"].map(shown)).toEqual([
      ["挂机更久"],
      ["攻击", "+22"],
      ["速度", "-3"],
    ]);
  });
});

describe("a pet's equipment", () => {
  test("numbers are written in full, with the position's factor", () => {
    expect(PetEquipMgr.ins.getProp(piece({ cfgId: 2 })).values).toEqual(["生命:200000"]);
    // Set after the first expectation, which needs the real factor. Then 100 × 110 / 100 = 110 is
    // doubled to 220.
    vi.spyOn(PetEquipMgr.ins, "getEquipPosPropAdd").mockReturnValue(2);
    expect(PetEquipMgr.ins.getProp(piece({ pv: 110 })).values).toEqual(["生命:220"]);
  });

  test("affixes of both sets are summed; a tiered line has its row's quality", () => {
    const both = piece({ affixArr: [2], affixArr2: [1], affixArr3: [9] });
    // The sum takes the plain `prop` of both sets, 20 + 30, and ignores the tier code; the line
    // below it uses code 9 and reads 9 from `prop_2`.
    expect(PetEquipMgr.ins.getSpecialPropArr(both)).toEqual([["ATK", 50]]);
    expect(PetEquipMgr.ins.getNewAffixProp(both)).toEqual([{ quality: 5, prop: "攻击:9" }]);
  });

  // At equal `pv` the worn piece wins. Row 2 has far more HP but another element, and still is not
  // better. With position 3 empty, even `pv` 1 is better.
  test.each([
    { worn: { pos3: [{ id: 5, cfgId: 1 }] }, found: { pv: 101 }, isBetter: true },
    { worn: { pos3: [{ id: 5, cfgId: 1 }] }, found: { pv: 100 }, isBetter: false },
    { worn: { pos3: [{ id: 5, cfgId: 1 }] }, found: { cfgId: 2 }, isBetter: false }, // for another kind
    { worn: { pos4: [{ id: 5, cfgId: 1 }] }, found: { pv: 1 }, isBetter: true },
  ])(
    "type 5 is compared with position 3: $found is better: $isBetter",
    ({ worn, found, isBetter }) => {
      const fox = new DeputyGS2C().copydata({ cfgId: 10301, equipArr: [worn] });
      expect(PetEquipMgr.ins.judgeEquipIsBetter(piece(found), fox)).toBe(isBetter);
      // These are piece ids, not types: 5 is found whether it is worn in position 3 or 4.
      expect([5, 6].map((id) => PetEquipMgr.ins.checkEquipIsInPos(id, fox.equipArr[0]))).toEqual([
        true,
        false,
      ]);
    },
  );

  test("its cell has the empty frame until it is given a piece", async () => {
    const cell = uiRoot.addChild(UI_VQPetEquipIcon.create());
    // The empty frame does not appear at once, so the test waits for it before giving the cell a
    // piece; quality 402 then brings frame 4.
    await until(() => cell.m_bg.icon === "ui://VQPetEquipmentRes/petquaRect0");
    cell.setData(piece({}), 800);
    expect([cell.m_bg.icon, cell.m_count.text]).toEqual([
      "ui://VQPetEquipmentRes/petquaRect4",
      "800",
    ]);
  });
});
