/** A player's run through the tower: his lineup, its wounds and its cards. */
import { eCmdType, toJson } from "../../../client/message/commands";
import { enumInvZ7Z8Str, ServerCounter } from "../../../client/message/enums";
import { DeputyGS2C } from "../../../client/message/game/DeputyGS2C";
import type { InventoryAddGS2C } from "../../../client/message/game/Inventory";
import { cPetTower } from "../../../client/message/vq/playModeData";
import { petFightProps } from "../../../client/src/module/combat/world";
import {
  arr2Prop,
  MULTI,
  propMapMulti,
  sumProps,
  WHOLE,
} from "../../../client/src/module/VQProp/attributes";
import { lineupPets, petPower } from "../../../client/src/module/VQProp/power";
import {
  type AttrMap,
  type AttrPair,
  type ItemPair,
  PetTowerSettingTbl as Settings,
  PetTowerTbl,
  PetTowerTreasureTbl,
  VQPetTbl,
} from "../../../client/src/tbl";
import { daysBetween } from "../../../client/src/utils/calendar";
import type { Player } from "../../Player";
import { playerState } from "../../state";
import { count, drawOffer, grant, petToSend, renewedPet } from "../../players";
import { Refused, refuse } from "../../refuse";

const CARDS_ON_OFFER = 3;
/** With so many times the power that a storey asks for, a lineup comes out of it nearly unhurt. */
const EASY = 1.5;

enum CardType {
  ForAll = 1,
  ForKind = 2,
  Heal = 3,
  Wake = 4,
}

const USELESS: Record<number, string> = {
  [CardType.ForKind]: "队里没有这一系的灵兽",
  [CardType.Heal]: "没有谁受伤",
  [CardType.Wake]: "没有谁倒下",
};

/** `health` is by lineup slot, in ten-thousandths. */
export const runOf = playerState("petTower", () => ({
  tower: new cPetTower(),
  health: [] as number[],
}));

const dayOf = playerState("petTowerDay", () => ({ seenAt: 0 }));

/** The highest storey of the week, by which he is ranked. */
export const weekOf = playerState("petTowerWeek", (player) => ({
  highest: towerOf(player).layerMax,
}));

export function towerOf(player: Player): cPetTower {
  return runOf(player).tower;
}

/** The page counts down to midnight, not to the hour at which the world's day turns. */
export function endRunIfDue(player: Player, now: number): void {
  const day = dayOf(player);
  day.seenAt ||= now;
  if (daysBetween(day.seenAt, now) <= 0) return;
  day.seenAt = now;
  const run = runOf(player);
  const { layerMax, rewardLayer } = run.tower;
  run.tower = Object.assign(new cPetTower(), { layerMax, rewardLayer });
  run.health = [];
  sendTower(player);
}

export function isInTower(player: Player, { id }: Pick<DeputyGS2C, "id">): boolean {
  return towerOf(player).pets.some((pet) => pet.id === id);
}

/** The run holds copies. They follow their pets as these grow; wounds stay, as a share. */
export function followPets(player: Player): void {
  const { pets } = towerOf(player);
  if (pets.length === 0) return;
  pets.forEach((pet, slot) => (pets[slot] = renewedPet(player, pet)));
  refreshProps(player);
  sendTower(player);
}

/** He goes on where the other stood, with his wounds. */
export function passRunOn(player: Player, leaver: DeputyGS2C, heir: DeputyGS2C): void {
  const { pets } = towerOf(player);
  const slot = pets.findIndex(({ id }) => id === leaver.id);
  if (slot < 0 || isInTower(player, heir)) return;
  pets[slot] = heir.copyOne();
  suitOffers(player);
  refreshProps(player);
  sendTower(player);
}

/** For a player who is set up rather than played: he has come this far today, unhurt, with his lineup. */
export function climbTo(player: Player, storey: number): void {
  const run = runOf(player);
  if (run.tower.pets.length === 0)
    setPets(
      player,
      lineupPets(player.data).map(({ id }) => id),
    );
  while (run.tower.layer <= storey) clearStorey(player, run.health);
}

/** What follows a fight won with this health left. The caller sends the storey's reward, which is booked. */
export function clearStorey(player: Player, health: number[]): InventoryAddGS2C {
  const run = runOf(player);
  const reward = goUp(player, health);
  run.tower.start = true;
  run.health = health;
  refreshProps(player);
  sendTower(player);
  return grant(player, reward);
}

/**
 * A new run begins where the lineup has to fight: storeys below his best one that could do it no harm
 * pay, count and offer their cards as if it had won there. It may still be changed.
 */
export function passEasyStoreys(player: Player): void {
  const { tower, health } = runOf(player);
  const power = tower.pets.reduce(
    (sum, pet) => sum + petPower(new DeputyGS2C().copydata(pet), player.data),
    0,
  );
  const rewards: ItemPair[] = [];
  const isEasy = ({ storey, storeyneedpower }: PetTowerTbl) =>
    storey < tower.layerMax && storeyneedpower * EASY <= power;
  for (let row; (row = PetTowerTbl.getCfg(tower.layer)) && isEasy(row);)
    rewards.push(...goUp(player, health));
  if (rewards.length === 0) return;
  sendTower(player);
  player.send(grant(player, rewards, enumInvZ7Z8Str.floatingText));
}

/** Gives what the storey pays. */
function goUp(player: Player, health: readonly number[]): ItemPair[] {
  const { tower } = runOf(player);
  const { storey, buff, reward } = PetTowerTbl.getCfg(tower.layer) ?? refuse(Refused.TopLevel);
  Object.assign(tower, { layer: storey + 1, guankaID: 0, MonHp: tower.MonHp.map(() => WHOLE) });
  noteStorey(player, storey);
  if (buff) {
    const cards = PetTowerTreasureTbl.getAllCfg().filter((card) => isOfUse(card, tower, health));
    const offer = drawOffer(player.chance, cards, CARDS_ON_OFFER, ({ titlename }) => titlename);
    tower.selCards[storey] = offer.map(({ id }) => id);
  }
  count(player, ServerCounter.PetTower);
  return reward;
}

/** The run has ended over the fight: the storey counts for the best place, and pays. */
export function clearLate(player: Player, { storey, reward }: PetTowerTbl): InventoryAddGS2C {
  noteStorey(player, storey);
  sendTower(player);
  count(player, ServerCounter.PetTower);
  return grant(player, reward);
}

function noteStorey(player: Player, storey: number): void {
  const { tower } = runOf(player);
  tower.layerMax = Math.max(tower.layerMax, storey);
  const week = weekOf(player);
  week.highest = Math.max(week.highest, storey);
}

/** A run that is open goes on. */
export function beginWeek(player: Player): void {
  endRunIfDue(player, player.server.now);
  weekOf(player).highest = towerOf(player).layer - 1;
}

export function setPets(player: Player, ids: unknown[]): void {
  const run = runOf(player);
  run.tower.pets = ids.map((id) => petToSend(player, id));
  run.health = ids.map(() => WHOLE);
  suitOffers(player);
  refreshProps(player);
  if (Object.keys(run.tower.selCards).length > 0) sendTower(player);
}

/**
 * What waits on offer for a kind that has left the lineup gives way to a treasure as rare that is of
 * use. Nothing is drawn anew, so no change of pets makes an offer better.
 */
function suitOffers(player: Player): void {
  const { tower, health } = runOf(player);
  const useful = PetTowerTreasureTbl.getAllCfg().filter((card) => isOfUse(card, tower, health));
  for (const offer of Object.values(tower.selCards))
    offer.forEach((id, at) => {
      const card = PetTowerTreasureTbl.getCfg(id);
      if (!card || useful.includes(card)) return;
      const offered = offer.map((one) => PetTowerTreasureTbl.getCfg(one)?.titlename);
      const other = useful.findLast(
        ({ rarity, titlename }) => rarity === card.rarity && !offered.includes(titlename),
      );
      offer[at] = other?.id ?? id;
    });
}

export function sendTower(player: Player): void {
  player.push(eCmdType.petTowerInfo, { texts: [toJson(towerOf(player))] });
}

/** Healing and waking work at once; the other cards are kept. */
export function takeCard(player: Player, card: PetTowerTreasureTbl): void {
  const run = runOf(player);
  const { cards } = run.tower;
  const { id, type, para2 } = card;
  if (!isOfUse(card, run.tower, run.health)) refuse(USELESS[type]);
  if (type === CardType.Heal) {
    run.health = run.health.map((left) => (left > 0 ? Math.min(left + para2, WHOLE) : 0));
  } else if (type === CardType.Wake) {
    run.health[run.health.indexOf(0)] = para2;
  } else {
    const held = cards.find(([one]) => one === id);
    if (held) held[1]++;
    else if (cards.length < (Settings.bufflimit ?? 0)) cards.push([id, 1]);
    else refuse("宝物已经带满了");
  }
  refreshProps(player);
}

/** One for a kind wants a pet of it, one that heals somebody hurt on his feet, one that wakes somebody fallen. */
function isOfUse(
  { type, add }: PetTowerTreasureTbl,
  { pets }: cPetTower,
  health: readonly number[],
): boolean {
  if (type === CardType.ForKind)
    return pets.some(({ cfgId }) => VQPetTbl.getCfg(cfgId)?.type === add);
  if (type === CardType.Wake) return health.includes(0);
  return type !== CardType.Heal || health.some((left) => left > 0 && left < WHOLE);
}

export function refreshProps(player: Player): void {
  const { tower, health } = runOf(player);
  tower.petProp = tower.pets.map((pet, slot) => {
    const props = fightingProps(player, new DeputyGS2C().copydata(pet));
    return Object.entries({
      ...props,
      MAXHP: props.HP,
      HP: Math.ceil((props.HP * health[slot]) / WHOLE),
    });
  });
}

/** A pet's attributes in any fight, with the cards that are held, unhurt. */
export function fightingProps(player: Player, pet: DeputyGS2C): AttrMap {
  const bonuses = towerOf(player).cards.flatMap(([id, copies]): AttrPair[] => {
    const card = PetTowerTreasureTbl.getCfg(id);
    const fits = card?.type === CardType.ForAll || card?.add === VQPetTbl.getCfg(pet.cfgId)?.type;
    return fits && card?.para1 ? [[card.para1, card.para2 * copies]] : [];
  });
  const own = petFightProps(pet, player.data);
  const props = Object.entries(propMapMulti(arr2Prop(sumProps([own, bonuses]))));
  return Object.fromEntries(props.filter(([key]) => !key.includes(MULTI)));
}
