/*
 * Keeps each player's climb in one stored record, a `cPetTower` plus a health share per lineup
 * slot, and serves the commands that set the lineup, settle a card offer and claim first-time
 * rewards. A won fight enters through `clearStorey`, which moves the run up, stores the health
 * left, may lay out cards and books the reward. `petProp` is derived from pets, cards and health
 * together, so `setPets`, `takeCard` and `clearStorey` change those first and call `refreshProps`
 * afterwards. The new day replaces the run but keeps its lasting marks.
 */
import { eCmdType, toJson } from "../../client/message/commands";
import { FunctionOpenType, ServerCounter } from "../../client/message/enums";
import { DeputyGS2C } from "../../client/message/game/DeputyGS2C";
import type { InventoryAddGS2C } from "../../client/message/game/Inventory";
import { cPetTower } from "../../client/message/vq/playModeData";
import { arr2Prop, propMapMulti, WHOLE } from "../../client/src/module/VQProp/attributes";
import { petProps } from "../../client/src/module/VQProp/fightProps";
import { lineupPets } from "../../client/src/module/VQProp/power";
import {
  type AttrPair,
  PetTowerRewardTbl,
  PetTowerSettingTbl as Settings,
  PetTowerTbl,
  PetTowerTreasureTbl,
  VQPetTbl,
} from "../../client/src/tbl";
import type { GameServer } from "../GameServer";
import type { Player } from "../Player";
import { playerState } from "../state";
import { count, drawRow, grant, petToSend, requireFunction } from "../player";
import { Refused, refuse } from "../refuse";
import { distinctIn, wholeNumber } from "../requests";

const CARDS_ON_OFFER = 3;
/**
 * Declines an offer: the offer is removed and no card is taken.
 */
const NO_CARD = -1;

/**
 * `takeCard` applies Heal and Wake on the spot and stores other types. `refreshProps` tests ForAll
 * by name and otherwise compares the card's `add` with the pet's type.
 */
enum CardType {
  ForAll = 1,
  ForKind = 2,
  Heal = 3,
  Wake = 4,
}

/** `health` is by lineup slot, in ten-thousandths. */
const runOf = playerState("petTower", () => ({ tower: new cPetTower(), health: [] as number[] }));

/** The pet tower: the lineup, the cards, the first-time rewards. A run lasts a day. */
export function petTower(server: GameServer): void {
  server.onEnter(sendTower);
  server.onNewDay((player) => {
    const run = runOf(player);
    const { layerMax, rewardLayer } = run.tower;
    // Only the best storey and the claim mark outlive the day. Without `rewardLayer`, first-time
    // rewards could be claimed again.
    run.tower = Object.assign(new cPetTower(), { layerMax, rewardLayer });
    run.health = [];
    sendTower(player);
  });

  server.onCommand(eCmdType.petTowerSet, (player, _, [petIds]) => {
    requireFunction(player, FunctionOpenType.PetTower, server.now);
    const tower = towerOf(player);
    // `setPets` fills every slot to full health, so a change during a run would undo its wounds.
    if (tower.start) refuse("挑战已开始，不能换阵");
    const ids = distinctIn(petIds);
    wholeNumber(ids.length, 0, Settings.onbattle);
    setPets(player, ids);
    return { texts: [toJson(tower.pets), toJson(tower.petProp)] };
  });

  server.onCommand(eCmdType.petTowerTreasure, (player, [layer, choice]) => {
    const tower = towerOf(player);
    // Offers are keyed by the storey that was cleared. Once one is settled its key is gone, so a
    // repeated request is refused.
    const offer = tower.selCards[layer] ?? refuse(Refused.Outdated);
    // Choices count from 1: choice 2 takes `offer[1]`. A refusal here leaves the offer standing,
    // because the delete comes after it.
    if (choice !== NO_CARD)
      takeCard(player, PetTowerTreasureTbl.getCfg(offer[choice - 1]) ?? refuse(Refused.BadRequest));
    delete tower.selCards[layer];
    return { texts: [toJson(tower.selCards), toJson(tower.cards), toJson(tower.petProp)] };
  });

  server.onCommand(eCmdType.petTowerReward, (player, [layer]) => {
    const tower = towerOf(player);
    if (wholeNumber(layer, 1) > tower.layerMax) refuse(Refused.ConditionUnmet);
    if (layer <= tower.rewardLayer) refuse(Refused.AlreadyClaimed);
    // One claim covers every unclaimed row up to `layer`: with the mark at 10 and a claim for 30,
    // rows above 10 and up to 30 pay together.
    const due = PetTowerRewardTbl.getAllCfg().filter(
      ({ storey }) => storey > tower.rewardLayer && storey <= layer,
    );
    // Moved only after the filter has read the old mark.
    tower.rewardLayer = layer;
    player.send(
      grant(
        player,
        due.flatMap(({ reward }) => reward),
      ),
    );
    return { numbers: [layer] };
  });
}

export function towerOf(player: Player): cPetTower {
  return runOf(player).tower;
}

/** For a player who is set up rather than played: he has come this far today, unhurt, with his lineup. */
export function climbTo(player: Player, storey: number): void {
  const run = runOf(player);
  if (run.tower.pets.length === 0)
    setPets(
      player,
      lineupPets(player.data).map(({ id }) => id),
    );
  // Each pass raises `layer` by one: from layer 3, a climb to 5 clears 3, 4 and 5 and stops at 6.
  // The same health goes in and out, so nobody is hurt.
  while (run.tower.layer <= storey) clearStorey(player, run.health);
}

/** What follows a fight won with this health left. The caller sends the storey's reward, which is booked. */
export function clearStorey(player: Player, health: number[]): InventoryAddGS2C {
  const run = runOf(player);
  const { tower } = run;
  // Above the last storey there is no row, and the refusal comes before the run is touched.
  const { storey, buff, reward } = PetTowerTbl.getCfg(tower.layer) ?? refuse(Refused.TopLevel);
  Object.assign(tower, {
    start: true,
    layer: storey + 1,
    layerMax: Math.max(tower.layerMax, storey),
  });
  run.health = health;
  if (buff) {
    // The array is already stored under its storey while the loop fills it. Leaving out the ids
    // drawn so far keeps the cards distinct.
    const offer: number[] = (tower.selCards[storey] = []);
    while (offer.length < CARDS_ON_OFFER)
      offer.push(
        drawRow(
          player.chance,
          PetTowerTreasureTbl.getAllCfg().filter(({ id }) => !offer.includes(id)),
        ).id,
      );
  }
  // Needs the new health, and must precede `sendTower`, which serialises the tower with its
  // `petProp`.
  refreshProps(player);
  sendTower(player);
  count(player, ServerCounter.PetTower);
  return grant(player, reward);
}

function setPets(player: Player, ids: unknown[]): void {
  const run = runOf(player);
  run.tower.pets = ids.map((id) => petToSend(player, id));
  // One entry per pet in the same order; `refreshProps` reads both by slot.
  run.health = ids.map(() => WHOLE);
  refreshProps(player);
}

function sendTower(player: Player): void {
  player.push(eCmdType.petTowerInfo, { texts: [toJson(towerOf(player))] });
}

/** Healing and waking work at once; the other cards are kept. */
function takeCard(player: Player, { id, type, para2 }: PetTowerTreasureTbl): void {
  const run = runOf(player);
  const { cards } = run.tower;
  if (type === CardType.Heal) {
    // With `para2` at 3000, a share of 5000 becomes 8000 and 8000 stops at 10000. A fallen pet
    // stays at 0, since only a Wake card raises it.
    run.health = run.health.map((left) => (left > 0 ? Math.min(left + para2, WHOLE) : 0));
  } else if (type === CardType.Wake) {
    if (run.health.includes(0)) run.health[run.health.indexOf(0)] = para2;
  } else {
    // `bufflimit` caps different cards, not copies, so another copy of a held card is accepted
    // even when the list is full.
    const held = cards.find(([card]) => card === id);
    if (held) held[1]++;
    else if (cards.length < (Settings.bufflimit ?? 0)) cards.push([id, 1]);
    else refuse("宝物已经带满了");
  }
  refreshProps(player);
}

function refreshProps(player: Player): void {
  const { tower, health } = runOf(player);
  tower.petProp = tower.pets.map((pet, slot) => {
    const bonuses = tower.cards.flatMap(([id, copies]): AttrPair[] => {
      const card = PetTowerTreasureTbl.getCfg(id);
      const fits = card?.type === CardType.ForAll || card?.add === VQPetTbl.getCfg(pet.cfgId)?.type;
      // Copies add up in one pair: `para2` of 500 held three times counts as 1500.
      return fits && card?.para1 ? [[card.para1, card.para2 * copies]] : [];
    });
    const own = petProps(new DeputyGS2C().copydata(pet), player.data.propFight1, player.data);
    const props = propMapMulti(arr2Prop([...own, ...bonuses]));
    // MAXHP keeps the full value while HP is scaled by the wounds. Rounding up turns 1001 at 5000
    // into 501 and keeps a pet that still stands from showing 0.
    return Object.entries({
      ...props,
      MAXHP: props.HP,
      HP: Math.ceil((props.HP * health[slot]) / WHOLE),
    });
  });
}
