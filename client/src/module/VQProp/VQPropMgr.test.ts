/*
 * Checks the attribute arithmetic, the fight attributes of hero and pets, and the power counted
 * from them. The cases run against the loaded tables, so many expected numbers are worked out from
 * a row rather than written down. The list and map cases need only plain pairs, while the power
 * cases build a whole record with `player`, which ends in `recalculate`. A test that changes such
 * a record must call `recalculate` again before it reads totals or power.
 */
import { describe, expect, onTestFinished, test, vi } from "vitest";
import { VQ_oneHorcruxData } from "../../../message/vq/VQHorcruxMsg";
import { loadTables } from "../../../../tables";
import { GrowthLine } from "../../../message/enums";
import { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { OtherDataGS2C } from "../../../message/game/OtherDataGS2C";
import {
  type AttrPair,
  VQGuildWonderSkillTbl,
  VQLoongTbl,
  VQPetLvTbl,
  VQStdPropTbl,
} from "../../tbl";
import { resonanceOf } from "../VQEquip/rules/refine";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { petProps } from "./fightProps";
import { recalculate, setLineProps } from "./growthLines";
import { powerRates, unitPower } from "./power";
import * as maths from "./VQPropMgr";
import { arr2Prop, FuncModuleEnum, VQPropMgr } from "./VQPropMgr";

// Runs while the module loads, so that every test body finds its table rows.
loadTables();

/**
 * Pairs come in the order in which the map's keys were written, so a comparison of two lists
 * checks their order as well.
 */
const list = (props: Record<string, number>): AttrPair[] => Object.entries(props);
const pet = (cfgId: number, lv: number, more = {}) =>
  new DeputyGS2C().copydata({ cfgId, lv, ...more });

/** A player of that level with one piece of a tier and quality in each slot, and so many pets. */
function player(level: number, tier: number, pets: number): OtherDataGS2C {
  // A piece's id is put together from tier and slot: tier 3 in slot 2 gives 400040 + 3000 + 200 =
  // 403240. Pets take the places from 2 upwards.
  const record = new OtherDataGS2C().copydata({
    shipGrade: level,
    shipLvArr: [],
    equipData: {
      equipPosArr: [1, 2, 3, 4, 5, 6, 7, 8].map((idx) => ({
        idx,
        level,
        equArr: [{ cfgId: 400_040 + tier * 1000 + idx * 100, pos: idx }],
      })),
    },
    deputyData: {
      deputyPosArr: Array.from({ length: pets }, (_, at) => ({
        idx: at + 2,
        deputy: pet(10304, level),
      })),
    },
  });
  // Has to be set before `recalculate`, which reads it for the resonance part of the refining
  // line.
  record.equipData.refineSuitId = resonanceOf(record.equipData.equipPosArr);
  recalculate(record);
  return record;
}

describe("lists and maps", () => {
  // Each case is a function, so its work runs inside its own test. A bonus of 1550 on 999 adds
  // 154.845, or 154 when floored. A factor of 15000 makes 5 into 7.5, floored to 7, and the factor
  // for DEF finds no pair and adds none. With 20 per cent more, 3000 becomes 3600 and is shown as
  // 36 per cent, while X has no row and stays 5.
  test.each<[string, () => AttrPair[], Record<string, number>]>([
    [
      "adding",
      () => maths.propBAdd2A(list({ ATK: 10 }), list({ ATK: 5, HP: 7 })),
      { ATK: 15, HP: 7 },
    ],
    [
      "a bonus",
      () => maths.propMulti(list({ ATK_MULTI: 1550, ATK: 999 })),
      { ATK_MULTI: 1550, ATK: 1153.845 },
    ],
    [
      "a floored bonus",
      () => maths.propMulti(list({ ATK: 999, ATK_MULTI: 1550 }), true),
      { ATK: 1153, ATK_MULTI: 1550 },
    ],
    [
      "a malus is none",
      () => maths.propMulti(list({ ATK: 10, ATK_MULTI: -500 })),
      { ATK: 10, ATK_MULTI: -500 },
    ],
    [
      "factors",
      () =>
        maths.propBMulti2A(
          list({ HP: 1000, ATK: 5 }),
          list({ HP: 20_000, ATK: 15_000, DEF: 1 }),
          true,
        ),
      { HP: 2000, ATK: 7 },
    ],
    [
      "a wonder",
      () => maths.propWithWonderSkillAddValue(list({ SKILL_DMG: 3000, ATK: 105, X: 5 }), 20),
      { SKILL_DMG: 36, ATK: 126, X: 5 },
    ],
    [
      "a map's bonus",
      () => list(maths.propMapMulti({ ATK: 999, ATK_MULTI: 1550 })),
      { ATK: 1153, ATK_MULTI: 1550 },
    ],
    [
      "subtracting",
      () => list(maths.serverPropASubB({ ATK: 9, HP: 4 }, { ATK: 2, DEF: 0 })),
      { ATK: 7, HP: 4 },
    ],
  ])("%s", (_, work, result) => expect(work()).toEqual(list(result)));

  test("a team multiplier does not reach the unit's own attribute", () => {
    const props = list({ HP: 999, SPEED: 100 });
    // HP gains floor(999 * 500 / 10000) = 49. "SPEED_MULTI_TEAM" looks for "SPEED_TEAM", which is
    // not in the list, so SPEED stays 100.
    maths.addMultiProp(props, list({ HP_MULTI: 500, SPEED_MULTI_TEAM: 5000 }));
    expect(props).toEqual(list({ HP: 1048, SPEED: 100 }));
  });

  test("a growth line that cannot be read is empty", () => {
    const logged = vi.spyOn(console, "error").mockImplementation(() => {});
    // Registered before the expectations, so the console is restored even when one of them fails.
    onTestFinished(() => logged.mockRestore());
    const record = { propArr: { 1: "null", 2: "{oops" } };
    expect([1, 2, 3].map((type) => maths.getLineProps(type, record))).toEqual([[], [], []]);
    expect(logged).toHaveBeenCalledOnce();
  });

  test("a dragon vein counts its row and the last row of each earlier page, and changes no table", () => {
    const rows = [
      [3, 2],
      [2, 7],
      [1, 7],
    ].map(([page, order]) => VQLoongTbl.getCfgByPageAndOrder(page, order)!);
    // Taken before the first call, so it holds the table's values as they were loaded.
    const sum = arr2Prop(rows.flatMap((row) => row.prop));
    // The result is dropped on purpose: had this call added into a table's cell, the next one
    // would return a larger sum.
    VQPropMgr.getAllLoongProp(rows[0].id);
    expect(arr2Prop(VQPropMgr.getAllLoongProp(rows[0].id))).toEqual(sum);
  });
});

describe("fight attributes", () => {
  const TEAM = {
    ATK_TEAM: 100,
    ATK_MULTI_TEAM: 1000,
    ATK_TEAM_BEAST: 50,
    ATK_TEAM_GHOST: 7,
    DMG_REDUCE_TEAM_GHOST: 300,
  };

  test("the hero has the team's bonuses, but none that is meant for an element", () => {
    // ATK is 900 + 100 = 1000, and the bonuses 500 + 1000 raise it by 15 per cent to 1150.
    // `createguid` has no row among the attributes and drops out. The last two entries are
    // defaults.
    expect(
      VQPropMgr.getRemoteHeroFinalProp({ ATK: 900, ATK_MULTI: 500, createguid: 3, ...TEAM }),
    ).toEqual({
      ATK: 1150,
      ATK_MULTI: 1500,
      GHOST_DMG_RED: 300,
      RAGEMAX: 100,
      CHARGE_RATE: 10_000,
    });
  });

  test("a pet has its level, a share of the hero, the team's bonuses, gems, equipment and talents", () => {
    const userData = new OtherDataGS2C().copydata({
      propFight1: {
        ATK: 1060,
        SPEED: 130,
        SKILL_DMG: 500,
        BEAST_DMG_AMP: 70,
        GHOST_DMG_AMP: 90,
        ...TEAM,
      },
      userPetTaletData: {
        petTalenArr: [
          {
            frontTalentGroup: 1010,
            talentGroupA: 1011,
            talentGroupB: 1012,
            frontTalentLv: 4,
            selectTalent: 1011,
            talentStage: 2,
            talentLv: 1,
          },
        ],
      },
    });
    const wolf = pet(10151, 20, { gemIdArr: [6104, 0], equipArr: [{ pos1: [{ cfgId: 501310 }] }] });
    // Level 20 with `mod` 3 reads the row of level 23.
    const level = arr2Prop(VQPetLvTbl.getCfg(10151, 23)!.prop);
    // Of the owner's 1060 ATK the pet inherits 318. The 100 is meant for the whole team and the 50
    // for its own element; the 7 for GHOST is left out.
    const props = arr2Prop(VQPropMgr.getPetProp({ pet: wolf, mod: 3, userData }));
    // 10 % of the team, 2.5 % of its passive, 2 % and 7.5 % of its talents.
    expect(props.ATK).toBe(Math.floor((level.ATK + 318 + 100 + 50 + 41) * 1.22));
    expect(props.HP).toBe(Math.floor((level.HP + 10) * 1.01));
    // The hero's SPEED of 130 is not inherited, so the pet keeps its row's value.
    expect(props).toMatchObject({ SPEED: level.SPEED, GHOST_DMG_RED: 300, CHARGE_RATE: 10_000 });
    // Of what raises an element's damage only its own.
    expect([props.BEAST_DMG_AMP, props.GHOST_DMG_AMP]).toEqual([70, undefined]);
    // Bonus keys are removed once applied, and the raised level is set on a copy, so the wolf
    // itself stays at 20.
    expect([props.SKILL_DMG, props.ATK_MULTI, wolf.lv]).toEqual([undefined, undefined, 20]);
    expect(VQPropMgr.getPetProp({ pet: pet(1, 1), userData })).toEqual([]);
  });

  test("a pet's share of the standard hero falls from 40 to 27 per cent, yet never in points", () => {
    // Without an owner no talents count. Subtracting `from(0)` below removes the ATK that the pet
    // brings itself.
    const from = (ATK: number) => arr2Prop(petProps(pet(10301, 1), { ATK }, undefined)).ATK;
    const shares = [6, 12, 30, 60, 90].map((level) => {
      const { ATK } = VQStdPropTbl.getCfg(level)!;
      return (from(ATK) - from(0)) / ATK;
    });
    // A precision of 1.8 digits allows a difference of about 0.008, just tight enough to tell 0.28
    // from 0.27.
    expect(shares).toEqual([0.4, 0.4, 0.3, 0.28, 0.27].map((share) => expect.closeTo(share, 1.8)));
    const points = Array.from({ length: 900 }, (_, step) => from(step * 10));
    // `toSorted` returns a copy; sorting in place would compare the list with itself. Equal
    // neighbours are allowed.
    expect(points).toEqual(points.toSorted((a, b) => a - b));
  });

  test("the guild's wonder raises pets step by step, once it has reached its level", () => {
    const skill = Object.assign(new VQGuildWonderSkillTbl(), {
      effect_para: [10],
      effect_para2: [150],
    });
    vi.spyOn(VQGuildMgr.ins, "getWonderSkillCfg").mockReturnValue(skill);
    // Stays ahead of the unlock mock below: the skill has a row by now but still counts for
    // nothing.
    expect(VQPropMgr.getPetWonderSkillAddValue(25)).toBe(0);
    vi.spyOn(VQGuildMgr, "checkWonderSkillUnlock").mockReturnValue(true);
    // A step is worth 150 hundredths, or 1.5 per cent. Level 20 has one step, and 21 and 25 both
    // have two.
    expect([20, 21, 25].map((lv) => VQPropMgr.getPetWonderSkillAddValue(lv))).toEqual([1.5, 3, 3]);
  });
});

describe("power", () => {
  test("a percentage is priced by the role grade, and a default is worth nothing", () => {
    // CHARGE_RATE is at its default of 10000 here, so the whole price comes from SKILL_DMG.
    expect(
      [9, 10].map((grade) => unitPower({ SKILL_DMG: 1000, CHARGE_RATE: 10_000 }, grade)),
    ).toEqual([561, 1887]);
    expect([powerRates("ATK", 5), powerRates("NONE", 0)]).toEqual([
      [40, 0, 1],
      [0, 0, 0],
    ]);
  });

  // Level, equipment and refining are 95 % of the designers' standard hero at 12, and 52 % at 90.
  test.each([
    { level: 12, tier: 1, pets: 3, share: 0.95 },
    { level: 30, tier: 3, pets: 5, share: 0.72 },
    { level: 57, tier: 6, pets: 5, share: 0.6 },
  ])("a player of level $level has the designers' strength", ({ level, tier, pets, share }) => {
    const record = player(level, tier, pets);
    const standard = VQStdPropTbl.getCfg(level)!;
    // One digit of precision means within 0.05 of the share.
    expect(record.propFight.ATK / standard.ATK).toBeCloseTo(share, 1);
    // The standard power is that of one unit, so it is multiplied by the hero and his pets: six
    // units for five pets.
    expect(record.combatPower / (standard.power * (pets + 1))).toBeGreaterThan(share - 0.1);
    expect(record.combatPower / (standard.power * (pets + 1))).toBeLessThan(1);
  });

  test("a module's power is what the player has more with it", () => {
    const record = player(30, 3, 5);
    // `recalculate` does not write the title line itself, so these 500 survive both counts.
    setLineProps(GrowthLine.Title, record, list({ CHARGE_RATE: 500 }));
    recalculate(record);
    const before = record.combatPower;
    expect(VQPropMgr.getModPower(FuncModuleEnum.Soul, record)).toBe(0);
    // Only the record changes here; the soul's line is written by the `recalculate` that follows.
    record.vq_horcruxData.horcruxDic[5201] = VQ_oneHorcruxData.with({ id: 5201, lv: 9 });
    recalculate(record);
    expect(record.combatPower).toBeGreaterThan(before);
    expect(VQPropMgr.getModPower(FuncModuleEnum.Soul, record)).toBe(record.combatPower - before);
    // The default 10000 plus 500, not counted twice after a second `recalculate`.
    expect(record.propFight1.CHARGE_RATE).toBe(10_500);
  });
});
