/*
 * Checks the pet code against a started game: server messages are sent through the bench's player,
 * and the tests then read names, skills and the contents of the bag back from `PetMgr` and `DC`.
 * Materials, levels and quick composing are asked for directly, with pets built on the spot. The
 * last test compares cached powers with freshly computed ones and then overfills the cache.
 */
import { expect, test } from "vitest";
import { play } from "../../../../testing/bench";
import { startGame } from "../../../../testing/startGame";
import { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { DeputySuperWeaponMsg } from "../../../message/game/UserDeputyData";
import { PetTalenData, UserPetTalenUpgradeGS2C } from "../../../message/game/userPetTalenMsg";
import { DC } from "../../manager/DataCenter";
import { petPower } from "../VQProp/power";
import { PetMgr } from "./PetMgr";
import { planQuickCompose } from "./rules/quickCompose";
import { addedSkills } from "./rules/skills";

/**
 * The id falls back to the kind, so two pets of one kind in the same list need ids of their own.
 */
const pet = (cfgId: number, lv = 1, id = cfgId) => DeputyGS2C.with({ id, cfgId, lv });
const wolfTalent = (more: Partial<PetTalenData>) =>
  PetTalenData.with({ frontTalentGroup: 1010, talentGroupA: 1011, talentGroupB: 1012, ...more });

test("a chosen way of talents renames all pets of its groups, but leaves their item icon", async () => {
  const { player } = await startGame({ player: "seasoned" });
  const looks = () => [
    PetMgr.getPetName(10153, DC.selfVo.userPetTaletData),
    PetMgr.getPetTalentStage(10151),
  ];
  // Read before the talent changes, since the last comparison needs the icon as it was.
  const icon = PetMgr.getPetIcon(10153);
  player.send(wolfTalent({ talentStage: 2 }));
  await play();
  // Stage 2 has been sent, yet 0 is expected, because no way is chosen so far.
  expect(looks()).toEqual(["雷纹墨狼犬", 0]);
  const [eaten] = DC.getDeputyArrByCfgId(10101);
  const petTalenData = wolfTalent({ talentStage: 2, selectTalent: 1011 });
  player.send(UserPetTalenUpgradeGS2C.with({ petTalenData, costPetIdArr: [eaten.id] }));
  await play();
  expect([...looks(), PetMgr.getPetIcon(10153)]).toEqual(["追雷赤狼犬", 2, icon]);
  // Length 1 shows that the second message was merged into the entry with the same groups and not
  // pushed beside it.
  expect([DC.selfVo.userPetTaletData.petTalenArr.length, DC.getDeputyById(eaten.id)]).toEqual([
    1,
    undefined,
  ]);
  expect([PetMgr.getPetQuality(10300), PetMgr.getPetReburnEff(10300)]).toEqual([
    [false, 17, 0],
    "pet/common/tx_p_1_aura_1",
  ]);
});

test("a super weapon of a pet that is not held eats nothing; its skills come with its levels", async () => {
  const { player } = await startGame({ player: "seasoned" });
  const [spare] = DC.getDeputyArrByCfgId(10101);
  // No pet has id 7 here, so the handler returns before it takes the material from the bag.
  player.send(DeputySuperWeaponMsg.with({ depId: 7, swLv: 1, costIdArr: [spare.id] }));
  await play();
  expect(DC.getDeputyById(spare.id)).toBeDefined();
  const skillsAt = (swLv: number) =>
    addedSkills(Object.assign(pet(10104), { swLv }), DC.selfVo).map(({ id }) => id);
  expect([0, 1, 9].map(skillsAt)).toEqual([[], [5034], [5034, 5311]]);
});

test("materials and levels", async () => {
  await startGame({ player: "seasoned", stock: { 501: 0 } });
  const fits = (cfgId: number, type: number, material: number) =>
    PetMgr.inst.checkCondition(pet(cfgId), type, material);
  expect([
    fits(10101, 1, 300),
    fits(10101, 1, 10101),
    fits(10101, 2, 10101),
    fits(10102, 1, 300),
  ]).toEqual([true, true, false, false]);
  // The materials come from the bag of the started game, without the pets that `getUseOf` finds in
  // use.
  expect(PetMgr.checkCanCompose2(pet(10301))[1].map(({ cfgId }) => cfgId)).toEqual([19901, 19901]);
  expect(
    [pet(10301, 5), pet(10301, 30), pet(10304, 30), null].map((one) => PetMgr.checkCanUp(one)[1]),
  ).toEqual(["消耗不足", "提升品质后可继续升级", "灵兽等级不能超过角色等级", ""]);
  // The owl is the best of its breed, and the second dog has been levelled.
  const bag = [pet(10201), pet(10101, 9), pet(10101, 2, 5), pet(19901, 1, 6)];
  // Of this bag only the rabbit with id 6 may be eaten, one too few. The plain dog with id 7 makes
  // up the pair in the next case.
  expect(planQuickCompose([pet(10301)], bag)).toEqual([]);
  expect(planQuickCompose([pet(10301)], [...bag, pet(10101, 1, 7)])).toEqual([
    { mainId: 10301, newCfgId: 10302, materialIds: [6, 7] },
  ]);
  // A fox of the lineup needs one of the dogs next, so that the first of them cannot eat both others.
  const dogs = [8, 9, 10].map((id) => pet(10102, 1, id));
  expect(planQuickCompose([pet(10304)], [...dogs, pet(19901, 1, 11), pet(19901, 1, 12)])).toEqual([
    { mainId: 8, newCfgId: 10103, materialIds: [11, 12] },
  ]);
  // The only owl is what the fox needs, though another of the lineup is still to come so far.
  const rabbits = [pet(19901, 1, 11), pet(19901, 1, 12)];
  expect(planQuickCompose([pet(10304), pet(20203)], [pet(10202), ...rabbits])).toEqual([]);
});

test("a cached power follows all that it rests on, and a full cache drops its first entry", async () => {
  await startGame({ player: "seasoned" });
  const { inst } = PetMgr;
  const wolf = pet(10153);
  for (const change of [
    () => wolf.lv++,
    () => wolf.swLv++,
    () => inst.onPetTalentDataMsg(wolfTalent({ frontTalentLv: 3 })),
    () => inst.onPetTalentDataMsg(wolfTalent({ selectTalent: 1011, talentStage: 1, talentLv: 2 })),
    () => inst.onPetTalentDataMsg(wolfTalent({ selectTalent: 1011, talentStage: 2, talentLv: 1 })),
    () => (DC.selfVo.propFight1.ATK_TEAM = 500),
    () => (DC.selfVo.propFight1.HP += 5000),
  ]) {
    // This first reading lets the old power enter the cache before the change. Two of the talent
    // steps, stage 1 with level 2 and stage 2 with level 1, add up to the same `getPetTalentNum`,
    // so only the stage written separately in the key tells them apart.
    DC.getDeputyPower(wolf);
    change();
    expect(DC.getDeputyPower(wolf)).toBe(petPower(wolf, DC.selfVo));
  }
  inst._petPowerCache.clear();
  // Levels 0 to 600 make 601 different keys for 600 places, and each power equals its level. The
  // last insertion drops level 0, so the first power left is 1.
  for (let lv = 0; lv <= inst.MAX_CACHE_SIZE; lv++) inst.setCache(pet(10101, lv), DC.selfVo, lv);
  expect([...inst._petPowerCache.values()].map(({ power }) => power).slice(0, 1)).toEqual([1]);
  expect(inst._petPowerCache.size).toBe(inst.MAX_CACHE_SIZE);
});
