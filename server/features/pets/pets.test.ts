/*
 * Plays requests against a started game and compares the player's data, and in two tests the
 * client's copy as well, with what the rules promise. The tests cover refusals, the change of
 * heirs in the lineup, the return of a pet, letting go, starting over, and composing. Each starts
 * its own game through `start`, and several write levels, gems or gear straight into the records,
 * so that the amounts expected afterwards are known.
 */
import { expect, test } from "vitest";
import { stockOf } from "../../../client/message/applyInventory";
import { DeputyEquipPos } from "../../../client/message/game/DeputyGS2C";
import { eTeambattleType } from "../../../client/message/enums";
import { FormationOne, SetFormationC2GS } from "../../../client/message/game/FormationMsg";
import {
  DeputyComposeC2GS,
  DeputyDelAndUpgradeC2GS,
  DeputyDelMSG,
  DeputyEquipMSG,
  DeputyLevelUpC2GS,
} from "../../../client/message/game/UserDeputyData";
import { HERO_ID } from "../../../client/message/lineup";
import { DC } from "../../../client/src/manager/DataCenter";
import { petFightProps } from "../../../client/src/module/combat/world";
import { PET_WONDER_KEY } from "../../../client/src/module/VQGuildWonder/rules/petRaise";
import { levelCost } from "../../../client/src/module/VQPet/rules/conversion";
import { play } from "../../../testing/bench";
import { expectSameStock } from "../../../testing/commands";
import { startGame, type StartOptions } from "../../../testing/startGame";
import { newEquip } from "../../players";
import { Refused } from "../../refuse";
import { climbTo, fightingProps, towerOf } from "../petTower/run";
import { foundRoom } from "../team/rooms";
import { foundTeam } from "../teamChallenge/season";
import { seasonNow } from "../teamChallenge/seasonNow";
import { allPets } from "./herd";

/**
 * Options are spread last, so a test can replace even the player. `all` and `ids` search anew at
 * each call and list the lineup before the bag; a pet found earlier by its kind may therefore be
 * missing once its `cfgId` has changed.
 */
async function start(options?: StartOptions) {
  const { server, player } = await startGame({ player: "seasoned", ...options });
  const all = (cfgId: number) => allPets(player).filter((pet) => pet.cfgId === cfgId);
  const ids = (cfgId: number) => all(cfgId).map(({ id }) => id);
  return { server, player, all, ids };
}

/**
 * The two arrays are read side by side: `idx[i]` is the slot of `deputyId[i]`, and the hero takes
 * a slot like any pet.
 */
const formation = (idx: number[], deputyId: number[]) =>
  SetFormationC2GS.with({ formation: FormationOne.with({ idx, deputyId }) });
const compose = (newCfgId: number, depId: number, compoundDepId: number[]) =>
  DeputyComposeC2GS.with({ newCfgId, depId, compoundDepId });

const GEM = 6101;
const WONDER = 10; // raises pets by their levels

test("a refused request leaves the pets as they were", async () => {
  const { server, player, ids } = await start({ pets: [10306, 10107, 10151] });
  // Each inner pattern takes the first pets of one kind, in the order of the kinds listed below,
  // so `dog` and `dog2` are two pets of kind 10101.
  const [[fox], [dog, dog2], [rabbit], [bird], [bigFox], [starred]] = [
    10304, 10101, 19901, 10404, 10306, 10151,
  ].map(ids);
  // The requests run one after another on the same player, so a single snapshot is enough:
  // whatever any of them changed would still show at the end.
  const before = JSON.stringify(player.data);
  for (const [request, refusal] of [
    [formation([2], [fox]), Refused.BadRequest], // without the hero
    [formation([1, 1], [HERO_ID, fox]), Refused.BadRequest],
    [formation([1, 7], [HERO_ID, fox]), Refused.BadRequest],
    [formation([1, 2], [HERO_ID, 999_999]), Refused.Outdated],
    [formation([1, 2, 3], [HERO_ID, dog, dog2]), "同种灵兽只能上阵一只"],
    [formation([1, 2], [HERO_ID, rabbit]), "材料灵兽不能上阵"],
    [compose(10307, bigFox, [bird]), Refused.PetInUse],
    [compose(10102, dog, [rabbit, rabbit]), Refused.BadRequest],
    [compose(10102, dog, [dog, rabbit]), Refused.BadRequest],
    [compose(10102, dog, [rabbit]), Refused.ConditionUnmet],
    [compose(10102, dog, ids(19901)), Refused.ConditionUnmet], // more than it takes
    [compose(10109, dog, [dog2, rabbit]), Refused.Outdated],
    [DeputyDelMSG.with({ depIdArr: [...ids(10107), starred] }), Refused.ConditionUnmet],
    [DeputyLevelUpC2GS.with({ depId: fox, curLv: 28 }), Refused.Outdated],
    [DeputyLevelUpC2GS.with({ depId: fox, curLv: 29, count: 2 }), "灵兽等级不能超过角色等级"],
  ] as const)
    expect(String(server.act(player, request))).toBe(String(refusal));
  expect(JSON.stringify(player.data)).toBe(before);
});

test("an heir takes what it can hold, and no level or piece is lost", async () => {
  const { server, player, all, ids } = await start();
  const [[turtle], [bird], [dog]] = [20104, 10404, 10101].map(all);
  // The collar and the foreign piece go on the turtle, the cloak on the bird. Both pets then leave
  // for one dog, which can inherit from only one of them.
  const [collar, cloak, foreign] = [503330, 502520, 501442].map((cfgId) => newEquip(player, cfgId));
  const worn = DeputyEquipPos.with({ pos1: [collar], pos2: [foreign] });
  Object.assign(turtle, { lv: 35, equipArr: [worn] });
  bird.equipArr = [DeputyEquipPos.with({ pos3: [cloak] })];
  const coins = player.data.currency.MONEY;
  server.act(player, formation([1, 2], [HERO_ID, dog.id]));
  // The turtle's own kind of gear does not suit a dog.
  expect([dog.lv, dog.equipArr[0]]).toMatchObject([30, { pos1: [{ id: collar.id }], pos2: [] }]);
  expect([all(20104), all(10404)]).toMatchObject([
    [{ lv: 1, equipArr: [] }],
    [{ lv: 30, equipArr: [] }],
  ]);
  // The turtle had level 35 and the dog holds 30, so five levels find no place. Their price comes
  // back at the turtle's own rates, from 30 to 35.
  expect(player.data.currency.MONEY - coins).toBe(new Map(levelCost(20104, 30, 35)).get("MONEY"));
  const returned = player.data.bagData.depEquArr.slice(-2).map(({ id }) => id);
  // Compared as sets, since the order in which the two pieces reach the bag does not matter.
  expect(new Set(returned)).toEqual(new Set([cloak.id, foreign.id]));
  // `allPets` joins lineup and bag, so a dog that stood in both would be counted twice here.
  expect(ids(10101)).toHaveLength(3);
});

test("a pet that comes back to the lineup puts on again what nobody else has taken meanwhile", async () => {
  const { server, player, all } = await start({ stock: { [GEM]: 0 } });
  const [[turtle], [bird]] = [20104, 10404].map(all);
  const [collar, cloak] = [503330, 502520].map((cfgId) => newEquip(player, cfgId));
  const partnerIds = Object.keys(player.data.flData.dic).slice(0, 1).map(Number);
  const outfit = { equipArr: [DeputyEquipPos.with({ pos1: [collar], pos2: [cloak] })] };
  Object.assign(turtle, { lv: 60, gemIdArr: [GEM, 0, GEM], fIdArr: partnerIds, ...outfit });
  // With one pet the slots are 1 and 2, with two pets 1 to 3; the hero has the first place both
  // times.
  const [bare, whole] = [[bird], [bird, turtle]].map((pets) =>
    formation([1, 2, 3].slice(0, 1 + pets.length), [HERO_ID, ...pets.map(({ id }) => id)]),
  );
  server.act(player, whole);
  server.act(player, bare);
  // The stock began at 0, so these 2 are exactly the gems from the turtle's first and third holes.
  expect([turtle.equipArr, turtle.gemIdArr, stockOf(player.data, GEM)]).toEqual([[], [], 2]);
  // The bird takes one of the two pieces.
  server.act(
    player,
    DeputyEquipMSG.with({ type: 1, val1: bird.id, val2Arr: [2], val3Arr: [cloak.id] }),
  );
  // The turtle's old outfit names both pieces, but only the collar still lies in the bag. Each gem
  // is taken from the stock of 2 in turn, and the empty middle hole stays empty.
  server.act(player, whole);
  await play();
  // The first is the server's record, the second the client's, which has to reach the same result
  // from the messages alone.
  for (const pet of [all(20104)[0], DC.getDeputyById(turtle.id)])
    expect(pet).toMatchObject({
      equipArr: [{ pos1: [{ id: collar.id }], pos2: [] }],
      gemIdArr: [GEM, 0, GEM],
      fIdArr: partnerIds,
    });
  // The partner count is checked because an empty list would let the comparison of `fIdArr` above
  // pass without proving anything.
  expect([stockOf(player.data, GEM), partnerIds.length]).toEqual([0, 1]);
  expectSameStock(player);
});

test("an heir goes on in the tower, the team challenge and the team's room", async () => {
  const { server, player, all } = await start();
  const [[turtle], [dog]] = [20104, 10101].map(all);
  climbTo(player, 1);
  // The position is noted while the turtle still holds it; afterwards its id is no longer there to
  // search for.
  const place = towerOf(player).pets.findIndex(({ id }) => id === turtle.id);
  const team = foundTeam(server, seasonNow(server), [player.username]);
  team.columns[player.username] = [HERO_ID, turtle.id, 0];
  const goal = { type: eTeambattleType.lingjing, mainland: 1, fightType: 1 };
  const member = foundRoom(player, goal).members.get(player.username)!;
  member.column = [turtle.id, HERO_ID, 0];
  // Copied before the change, because the turtle's own level does not stay with it.
  const { lv } = turtle;
  server.act(player, formation([1, 2], [HERO_ID, dog.id]));
  expect([towerOf(player).pets[place], team.columns[player.username], member.column]).toMatchObject(
    [{ id: dog.id, lv }, [HERO_ID, dog.id, 0], [dog.id, HERO_ID, 0]],
  );
});

test("a pet that is let go leaves something for each one that went into it", async () => {
  const SEAL = 235;
  const { server, player, ids } = await start({ pets: [30101, 30104], stock: { [SEAL]: 0 } });
  // The stock is not reset between the two, so the second number includes the first: 20, then 220
  // more, which is 240. The last pet of a kind is taken because the bag comes after the lineup,
  // and pets of the lineup are refused.
  const left = [30101, 30104].map((cfgId) => {
    server.act(player, DeputyDelMSG.with({ depIdArr: [ids(cfgId).at(-1)!] }));
    return stockOf(player.data, SEAL);
  });
  expect(left).toEqual([20, 20 + 11 * 20]);
});

test("a pet that starts over gives back the gems whose holes close", async () => {
  const { server, player, all } = await start({ stock: { [GEM]: 0 } });
  const [fox] = all(10304);
  Object.assign(fox, { lv: 60, gemIdArr: [GEM, 0, GEM] });
  // With a single id there is no second pet to raise, so everything comes back to the player.
  server.act(player, DeputyDelAndUpgradeC2GS.with({ depIdArr: [fox.id] }));
  expect([fox.lv, fox.gemIdArr, stockOf(player.data, GEM)]).toEqual([1, [0, 0, 0], 2]);
});

test("a guild's wonder raises pets in the tower as in any other fight", async () => {
  const { player, all } = await start();
  const [fox] = all(10304);
  // A function, so that each call computes the strength from the data as it stands then.
  const life = () => fightingProps(player, fox).HP;
  const before = life();
  Object.assign(player.data.propFight1, { [PET_WONDER_KEY]: WONDER });
  expect(life()).toBeGreaterThan(before);
  // Equality alone would also hold if both sides ignored the wonder, hence the check above that
  // life has risen.
  expect(life()).toBe(new Map(petFightProps(fox, player.data)).get("HP"));
});

test("composing keeps id and slot, by hand and with one key, and the client follows", async () => {
  const { server, player, all, ids } = await start({ pets: [10102] });
  const [fox] = ids(10304);
  const power = player.data.combatPower;
  // The first request names its materials, the second leaves the choice to the server. The fox
  // must end at 10305, raised by one step only.
  server.act(player, compose(10305, fox, ids(10102)));
  server.act(player, DeputyComposeC2GS.with({ auto: 1 }));
  await play();
  expect(DC.getLineUpDeputyMap().get(4)).toMatchObject({ id: fox, cfgId: 10305, lv: 29 });
  expect([all(19901).length, DC.selfVo.combatPower > power]).toEqual([0, true]);
  // Reduced to id and kind, so that the order of the pets makes no difference.
  const kinds = (pets: { id: number; cfgId: number }[]) =>
    Object.fromEntries(pets.map(({ id, cfgId }) => [id, cfgId]));
  expect(kinds(Object.values(DC.deputyDic))).toEqual(kinds(allPets(player)));
});
