/** Hero and pets: all that makes them stronger, as far as the stock goes. */
import { stockOf } from "../../client/message/applyInventory";
import { eCmdType, toJson } from "../../client/message/commands";
import {
  EquipOwner,
  GemOpType,
  PET_QUALITY_S,
  PET_QUALITY_SSS,
  RoleChangeKind,
} from "../../client/message/enums";
import { ActivateFateC2GS } from "../../client/message/game/FateMsg";
import { ConfirmKeYinC2GS, CreateKeYinC2GS } from "../../client/message/game/KeYinMsg";
import { ActivateRoleTalentSkillC2GS } from "../../client/message/game/RoleTalentMsg";
import { SetFormationC2GS } from "../../client/message/game/FormationMsg";
import { GuildMasterUpgradeMsg } from "../../client/message/game/GuildMasterMsg";
import { ShipOrEC_LvMsg } from "../../client/message/game/RoleMsg";
import {
  DeputyComposeC2GS,
  DeputyDelMSG,
  DeputyEquipMSG,
  DeputyLevelUpC2GS,
  DeputyRebirthC2GS,
} from "../../client/message/game/UserDeputyData";
import { EquipDisassembleMSG, EquipPutonC2GS } from "../../client/message/game/UserEquipMsg";
import { HERO_ID } from "../../client/message/lineup";
import { levelRow } from "../../client/src/module/VQCultivation/rules";
import { RefineAction } from "../../client/src/module/VQEquip/rules/refine";
import { scoreBy } from "../../client/src/module/VQEquip/rules/score";
import { nextSkill } from "../../client/src/module/VQGuildMaster/rules";
import { findMaterials } from "../../client/src/module/VQPet/rules/compose";
import { planQuickCompose } from "../../client/src/module/VQPet/rules/quickCompose";
import { SLOT_OPEN_IDS } from "../../client/src/module/VQPet/rules/formation";
import { levelRefusal } from "../../client/src/module/VQPet/rules/levels";
import { levelCost } from "../../client/src/module/VQPet/rules/conversion";
import { isHoleOpen, materialOf } from "../../client/src/module/VQGemstone/rules";
import { slotOf, SLOTS, suits, WEAR } from "../../client/src/module/VQPetEquip/rules";
import {
  VQEquipmentMarkGachaTbl,
  VQFateTbl,
  VQGemStoneTbl,
  VQRoleTalentActivationTbl,
  VQPetTbl,
  VQPetRebirthTbl,
  VQPetEquipmentTbl,
} from "../../client/src/tbl";
import type { Phone } from "./Phone";
import type { EquipGS2C } from "../../client/message/game/EquipGS2C";
import { wornByPet } from "../../client/src/module/VQProp/fightProps";

/** Pieces that would go on nobody are broken up. */
const BAG_KEPT = 60;
const SLOTS_OF_HERO = 8;
/**
 * joinGems asks for this many stones with each upgrade, and tries none with fewer in stock.
 */
const SAFE_STONES = 4;
/**
 * The item whose stock engrave compares with STONES_KEPT before it uses the first row of marks.
 */
const STONE = 401;
/** A month's refining. */
const STONES_KEPT = 1000;
const MASTERY_KINDS = [1, 2, 3];
/** For each of his levels: docs/world.md 3.4. */
const COINS_A_DAY = 3600;
/**
 * renewPets multiplies this by COINS_A_DAY and the hero's grade: at grade 10 he saves for a shape
 * of up to 5 * 3600 * 10 = 180000 coins.
 */
const SAVING_DAYS = 5;

/**
 * The lineup is settled before the pets are raised, because raisePets looks only at pets that
 * stand in it; in the other order levels would be paid for a pet that is about to leave.
 */
export function grow(phone: Phone): void {
  dress(phone);
  lineUp(phone);
  raisePets(phone);
  phone.ask(eCmdType.EquipRefine, [RefineAction.All]);
}

/** What a player looks at once a day. */
export function growAtLeisure(phone: Phone): void {
  // Composing comes before partWithSpares, which would otherwise send away bag pets that could
  // still serve as material. Both come before grow, so that lineUp chooses from what is left.
  composePets(phone);
  partWithSpares(phone);
  grow(phone);
  dressPets(phone);
  cultivate(phone);
  raiseMastery(phone);
  joinGems(phone);
  setGems(phone);
  engrave(phone);
  learn(phone);
}

function dress(phone: Phone): void {
  const { data } = phone;
  for (const { idx, equArr } of data.equipData.equipPosArr) {
    // Scores are made for one slot at a time, so a scorer must not be carried over to the next
    // slot.
    const score = scoreBy(data, idx);
    // The filter gives a new array, so the sort leaves the bag's own order alone. With no piece
    // for this slot, best is undefined and the slot is skipped.
    const [best] = data.bagData.equipArr
      .filter(({ pos }) => pos === idx)
      .sort((a, b) => score(b) - score(a));
    const worn = equArr.at(0);
    // An empty slot takes the best piece whatever its score; a filled one changes only for a
    // strictly higher score, so equal pieces are not swapped back and forth.
    if (best && (!worn || score(best) > score(worn)))
      phone.send(EquipPutonC2GS.with({ idx, equipId: best.id }));
  }
  // Read after all slots have had their choice. Past the limit the whole bag goes, not just the
  // excess: 60 pieces stay, while of 61 none does.
  const spare = data.bagData.equipArr.map(({ id }) => id);
  if (spare.length > BAG_KEPT)
    phone.send(EquipDisassembleMSG.with({ type: EquipOwner.Role, equipIdArr: spare }));
}

/**
 * Standing pets come before those in the bag. The sort in lineUp is stable, so at equal quality
 * and level the one already standing wins and no needless change is asked for.
 */
function pets({ data }: Phone) {
  return [
    ...data.deputyData.deputyPosArr.map(({ deputy }) => deputy),
    ...data.bagData.deputyBagData.deputyArr,
  ];
}

/** The finest of each breed. A pet from the bag takes over the level of the one it replaces. */
function lineUp(phone: Phone): void {
  const quality = (cfgId: number) => VQPetTbl.getCfg(cfgId)?.quality ?? 0;
  const breeds = new Set<number | undefined>();
  // Common pets are left out, then the rest is sorted by quality and, within it, by level. One
  // place fewer than the open slots is filled, as the hero takes one: four open slots make room
  // for three pets.
  const chosen = pets(phone)
    .filter(({ cfgId }) => !VQPetTbl.getCfg(cfgId)?.common)
    .sort((a, b) => quality(b.cfgId) - quality(a.cfgId) || b.lv - a.lv)
    .filter(({ cfgId }) => {
      // The list is already sorted, so the first pet met of a breed is its finest. Set.add returns
      // the set, which is truthy, so the next expression both notes the breed and keeps the pet.
      const breed = VQPetTbl.getCfg(cfgId)?.breed;
      return !breeds.has(breed) && breeds.add(breed);
    })
    .slice(0, SLOT_OPEN_IDS.filter((id) => phone.has(id)).length - 1);
  const standing = phone.data.deputyData.deputyPosArr;
  const isIn = (id: number) => standing.some(({ deputy }) => deputy.id === id);
  // The same number and the same pets mean there is nothing to ask for, whatever places they stand
  // in.
  if (chosen.length === standing.length && chosen.every(({ id }) => isIn(id))) return;
  // Those who stay keep their places, and the newcomers take those of the leavers.
  for (let count = chosen.length; count > 0; count--) {
    // If the full team is refused, the next turn tries it without its last pet, the weakest by the
    // sort above, and so on down to one.
    const team = chosen.slice(0, count).map(({ id }) => id);
    // Places are counted from 2, since the hero holds 1. For a team of three they are 2, 3 and 4;
    // if only the pet at 2 stays, 3 and 4 are free.
    const free = Array.from({ length: count }, (_, at) => at + 2).filter(
      (idx) => !standing.some((place) => place.idx === idx && team.includes(place.deputy.id)),
    );
    // A stayer blocks at most one place of the range, so there are at least as many free places as
    // newcomers and shift does not run dry.
    const idx = team.map(
      (id) => standing.find(({ deputy }) => deputy.id === id)?.idx ?? free.shift()!,
    );
    // The two lists in the request are parallel: the place at one position belongs to the id at
    // the same position, with the hero first in both.
    const request = new SetFormationC2GS();
    Object.assign(request.formation, {
      formation_type: 1,
      idx: [1, ...idx],
      deputyId: [HERO_ID, ...team],
    });
    if (phone.send(request)) return;
  }
}

function raisePets(phone: Phone): void {
  const { data } = phone;
  for (;;) {
    // Each turn picks the lowest pet that may rise and whose next level can be paid, then looks
    // again. Pets at 5, 7 and 7 thus get the first two levels on the one at 5, and an unaffordable
    // pet does not hold up the others.
    const [next] = data.deputyData.deputyPosArr
      .map(({ deputy }) => deputy)
      .filter((pet) => !levelRefusal(pet, pet.lv + 1, data.shipGrade))
      .filter((pet) => phone.affords(levelCost(pet.cfgId, pet.lv, pet.lv + 1)))
      .sort((a, b) => a.lv - b.lv);
    if (!next) return;
    // A refusal has to end the loop: with nothing changed, the same pet would be picked again
    // without end.
    if (!phone.send(DeputyLevelUpC2GS.with({ depId: next.id, curLv: next.lv, count: 1 }))) return;
  }
}

function composePets(phone: Phone): void {
  const lineup = phone.data.deputyData.deputyPosArr.map(({ deputy }) => deputy);
  // The whole plan is made before the first request and its steps are sent in the order given.
  // composeFurther then reads the bag afresh for what lies beyond the plan.
  const steps = planQuickCompose(lineup, phone.data.bagData.deputyBagData.deputyArr);
  for (const { mainId: depId, newCfgId, materialIds: compoundDepId } of steps)
    phone.send(DeputyComposeC2GS.with({ depId, newCfgId, compoundDepId }));
  composeFurther(phone);
  renewPets(phone);
}

/** A pet's next shape costs the coins of some days: once he has all else, and they are not too many, he saves. */
function renewPets(phone: Phone): void {
  // Cleared on each call, so that an amount set aside earlier does not outlive its reason. If
  // several pets qualify below, the last in the lineup sets it; amounts are not added up.
  phone.savings = 0;
  const most = SAVING_DAYS * COINS_A_DAY * phone.data.shipGrade;
  for (const { deputy } of phone.data.deputyData.deputyPosArr) {
    const cost = VQPetRebirthTbl.getCfgPetId(deputy.cfgId)?.cost ?? [];
    const coins = cost.find(([key]) => key === "MONEY")?.[1] ?? 0;
    // A shape that can be paid in full is taken at once. The other branch drops the coins from the
    // cost, so he saves only when coins are all that is lacking.
    if (phone.affords(cost)) phone.send(DeputyRebirthC2GS.with({ depId: deputy.id }));
    else if (coins <= most && phone.affords(cost.filter(([key]) => key !== "MONEY")))
      phone.savings = coins;
  }
}

/** Above the quality at which the one key stops, the lineup rises by hand. */
function composeFurther(phone: Phone): void {
  for (const { deputy } of phone.data.deputyData.deputyPosArr) {
    // The pet's cfgId is read again on every turn, so one pet can climb several shapes in a row
    // while the bag has material for each.
    for (;;) {
      const next = VQPetTbl.getDeputyCfg(deputy.cfgId);
      // Undefined when there is no further shape and falsy when the bag lacks the material, so the
      // one check below covers both ends.
      const materials = next && findMaterials(deputy, phone.data.bagData.deputyBagData.deputyArr);
      if (!materials) break;
      const compoundDepId = materials.map(({ id }) => id);
      const request = { depId: deputy.id, newCfgId: next.id, compoundDepId };
      if (!phone.send(DeputyComposeC2GS.with(request))) break;
    }
  }
}

/** Once his own want no more of them, all that he draws moves on, and leaves 灵契印. */
function partWithSpares(phone: Phone): void {
  const row = (pet: { cfgId: number }) => VQPetTbl.getCfg(pet.cfgId);
  const { deputyPosArr } = phone.data.deputyData;
  // One standing pet below this quality, or without a row in the table, is enough to keep every
  // spare.
  if (deputyPosArr.some(({ deputy }) => (row(deputy)?.quality ?? 0) < PET_QUALITY_SSS)) return;
  // Special pets and those above PET_QUALITY_S stay in the bag, however many there are.
  const depIdArr = phone.data.bagData.deputyBagData.deputyArr
    .filter((pet) => !row(pet)?.if_special && (row(pet)?.quality ?? 0) <= PET_QUALITY_S)
    .map(({ id }) => id);
  if (depIdArr.length > 0) phone.send(DeputyDelMSG.with({ depIdArr }));
}

function dressPets(phone: Phone): void {
  const { data } = phone;
  const worth = ({ cfgId }: EquipGS2C) => VQPetEquipmentTbl.getCfg(cfgId)?.score ?? 0;
  for (const { deputy } of data.deputyData.deputyPosArr) {
    for (const slot of SLOTS) {
      // The bag is read anew for each slot of each pet, as a piece may have left it with the
      // request before. The lineup's order decides who chooses first.
      const [best] = data.bagData.depEquArr
        .filter((piece) => slotOf(piece) === slot && suits(piece, deputy))
        .sort((a, b) => worth(b) - worth(a));
      const worn = wornByPet(deputy.equipArr.at(0)).find((piece) => slotOf(piece) === slot);
      if (!best || (worn && worth(worn) >= worth(best))) continue;
      // The fields have no names of their own for this use: val1 is the pet, val2Arr the slot and
      // val3Arr the piece, at matching positions.
      const change = { type: WEAR, val1: deputy.id, val2Arr: [slot], val3Arr: [best.id] };
      phone.send(DeputyEquipMSG.with(change));
    }
  }
  // As with the hero's pieces, past the limit all that is left in the bag goes at once.
  const spare = data.bagData.depEquArr.map(({ id }) => id);
  if (spare.length > BAG_KEPT)
    phone.send(EquipDisassembleMSG.with({ type: EquipOwner.Pet, equipIdArr: spare }));
}

function cultivate(phone: Phone): void {
  const { data } = phone;
  for (let isRising = true; isRising;) {
    // The lowest of the three goes next, and the first of equals: levels 4, 3, 3 give idx 1 and
    // curLv 4. If that one cannot be paid for, the loop ends without trying the others, which
    // keeps the three level.
    const [idx] = [0, 1, 2].sort((a, b) => (data.shipLvArr[a] ?? 0) - (data.shipLvArr[b] ?? 0));
    // This is the level to be reached, not the present one. The table counts the three from 1,
    // hence idx + 1 there, while the request keeps the count from 0.
    const curLv = (data.shipLvArr[idx] ?? 0) + 1;
    isRising =
      phone.affords(levelRow(idx + 1, curLv)?.cost ?? undefined) &&
      phone.send(ShipOrEC_LvMsg.with({ type: RoleChangeKind.Cultivation, idx, curLv }));
  }
}

function raiseMastery(phone: Phone): void {
  for (const type of MASTERY_KINDS) {
    for (;;) {
      const row = nextSkill(phone.data.userGuildMasterData, type);
      // Three things end a kind: no further skill, a skill that needs a higher grade, or a cost he
      // cannot pay. The next kind is then tried with the remaining stock.
      if (!row || row.firstlevel > phone.data.shipGrade || !phone.affords(row.cost)) break;
      if (!phone.send(GuildMasterUpgradeMsg.with({ guildMasterId: row.id }))) break;
    }
  }
}

function setGems(phone: Phone): void {
  const { data } = phone;
  for (const { deputy } of data.deputyData.deputyPosArr) {
    // Holes are walked from 0 and the walk stops at the first closed one, so no hole after it is
    // looked at.
    for (let hole = 0; isHoleOpen(deputy, hole); hole++) {
      // Read again for each hole, because the one before may have brought in a new kind. A
      // candidate must be of a kind the pet does not wear yet, or of the kind in this very hole,
      // so no kind is doubled.
      const kinds = deputy.gemIdArr.map(kindOfGem);
      const [best] = data.bagData.itemArr
        .filter(({ id, num }) => num > 0 && VQGemStoneTbl.getCfg(id))
        .filter(({ id }) => !kinds.includes(kindOfGem(id)) || kindOfGem(id) === kinds[hole])
        .sort((a, b) => (b.id % 100) - (a.id % 100));
      const worn = deputy.gemIdArr[hole];
      // The last two digits of an id are compared as the level, so a gem ending in 03 gives way to
      // one ending in 04 but not to another 03. A gem of a new kind may replace the worn one, too.
      if (!best || (worn && best.id % 100 <= worn % 100)) continue;
      const action = worn ? GemOpType.Replace : GemOpType.PutOn;
      phone.ask(eCmdType.gem_put, [action], [toJson([hole]), toJson([best.id]), String(deputy.id)]);
    }
  }
}

/** Four stones beside the main one never fail. */
function joinGems(phone: Phone): void {
  // Low levels come first, so that gems made in one step can be joined further in the same pass.
  // toSorted works on a copy and leaves the table in order.
  for (const { id } of VQGemStoneTbl.getAllCfg().toSorted((a, b) => a.level - b.level)) {
    const stone = materialOf(id);
    // If a gem is its own material, the main piece must be counted on top of the stones: five of
    // it are needed, where otherwise one gem and four stones do.
    const isEnough = () =>
      stockOf(phone.data, id) > 0 &&
      stockOf(phone.data, stone) >= SAFE_STONES + Number(stone === id);
    while (isEnough() && phone.ask(eCmdType.gem_upgrade, [id, SAFE_STONES, 0, 0]));
  }
}

/**
 * An id is the kind followed by two digits of level: 1203 would be kind 12 at level 3.
 */
const kindOfGem = (id: number): number => Math.floor(id / 100);

/** A plain mark costs the stones that refining wants first. */
function engrave(phone: Phone): void {
  const { keYinData: marks } = phone.data;
  // With exactly STONES_KEPT in stock the first row is still left out; it takes one stone more to
  // include it.
  const isPlainLeft = stockOf(phone.data, STONE) > STONES_KEPT;
  for (const { id, cost } of VQEquipmentMarkGachaTbl.getAllCfg().slice(isPlainLeft ? 0 : 1)) {
    for (let idx = 1; idx <= SLOTS_OF_HERO && phone.affords(cost); idx++) {
      // Looked up before a new mark is asked for, since afterwards it could no longer tell whether
      // the slot was empty.
      const kept = marks.keYinArr.find((mark) => mark.idx === idx);
      if (!phone.send(CreateKeYinC2GS.with({ idx, affixType: id }))) break;
      // Each creation is followed by its confirmation. A slot that had a mark keeps it, and only
      // an empty one takes the new mark.
      phone.send(ConfirmKeYinC2GS.with({ idx, useNew: kept ? 0 : 1 }));
    }
  }
}

/** The hero's own skills, fates and talents, the bonds among his pets, and the season's book. */
function learn(phone: Phone): void {
  const { data } = phone;
  for (const { id, item } of VQFateTbl.getAllCfg())
    if (stockOf(data, item) > 0) phone.send(ActivateFateC2GS.with({ fateId: id }));
  for (const { id, item } of VQRoleTalentActivationTbl.getAllCfg())
    if (phone.affords(item)) phone.send(ActivateRoleTalentSkillC2GS.with({ talentSkillId: id }));
  phone.ask(eCmdType.petBond);
  // The level is read again on each turn, so the book rises one step at a time until a step is
  // refused.
  while (phone.ask(eCmdType.season_vqj, [data.seasonData.vqjLv + 1]));
}
