/** What happens when the hero comes up to something on a floor of the labyrinth. */
import { RogueTargetKind } from "../../../../../message/enums";
import type { MessageBase } from "../../../../../message/messageBase";
import {
  VQ_RogueBoon_Msg,
  VQ_RogueEnd_Msg,
  VQ_RogueKillMonster_Msg,
  VQ_RogueNext_Msg,
} from "../../../../../message/vq/VQRogueMsg";
import { sendOnce } from "../../../../manager/ask";
import { DC } from "../../../../manager/DataCenter";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { VQRogueBoonTbl, VQRogueChapterTbl, type VQRogueDoorTbl } from "../../../../tbl";
import { VQResUrlEm } from "../../../../VQDefines";
import { FloatEffect } from "../../../floatText/FloatEffect";
import { boonsAt } from "../../../VQRogue/rules";
import { objects } from "../../scope";
import { act } from "../../script/commands/CommandComp";
import { setHidden } from "../../script/commands/figureCommands";
import { sendHome } from "../../script/fight/monsters";
import { runSteps } from "../../script/runSteps";
import type { WorldObject } from "../../worldObject/WorldObject";
import { HolyBattle } from "../FakeHolyBattleMgr";
import { FakeJoyStickMgr } from "../FakeJoyStickMgr";
import { FakeRogueObjStatMgr } from "../FakeRogueObjStatMgr";

declare module "../../../../manager/E" {
  interface Payloads {
    /** The labyrinth's screen lets the player choose, and calls `pick` with 0, 1 or 2. */
    [EventName.VQ_ROGUE_BOON_OFFERED]: [boonIds: readonly number[], pick: (at: number) => void];
  }
}

/** The n-th object of a kind in a room of the floor. */
export interface Spot {
  kind: string;
  roomIndex: number;
  pos: number;
}

/** Where its boons stand in the room's record, and what is seen when it grants one. */
export interface Lamp {
  at: number;
  effect: string;
  type?: RogueTargetKind;
}

/** `VQRogueDoor.type`; the others open to whoever comes. */
const DOOR = { guarded: 1, locked: 2 };
/** In the kind of his map object. */
const KEEPER = "fakeRogueBossBattle";
const PERCENT = 2;

const stats = () => FakeRogueObjStatMgr.ins;
const keyOf = ({ kind, roomIndex, pos }: Spot) => `${kind} ${roomIndex} ${pos}`;

export const isCleared = (spot: Spot): boolean => stats().cleared.includes(keyOf(spot));

export const floorRow = (): VQRogueChapterTbl | undefined =>
  VQRogueChapterTbl.getCfg(DC.selfVo.vq_rogueData.curRogueChapterId);

export const isLastFloor = (): boolean => !VQRogueChapterTbl.getCfg((floorRow()?.id ?? 0) + 1);

export function showHeroHp(): void {
  const { hp, hpMax } = stats().heroPower;
  const hero = objects().getFirstHeroObj();
  if (hero) Object.assign(hero.messages, { hpTotal: hpMax, hpCur: hp, hpBarVis: true });
}

/** He is seen to fall, and is gone until the server has ended the run. */
export function endIfFallen(): void {
  const hero = objects().getFirstHeroObj();
  if (!hero || stats().heroPower.hp > 0) return;
  FakeJoyStickMgr.holdHero(true);
  void hero.next("isActionStopped").then(() => {
    setHidden(hero, true);
    sendOnce(VQ_RogueEnd_Msg.with({ isWin: 0 }));
  });
  act(hero, "die", false);
}

export async function fight(object: WorldObject, spot: Spot): Promise<void> {
  const manager = objects();
  // One fight at a time: the next begins when that is over, if he still stands in it.
  if (!manager._isStepFinish) return void (object.isInteracting = false);
  const { fakeRogueBattleCmd, fakeRogueBossBattleCmd: boss } = object.data;
  const record = boss ?? fakeRogueBattleCmd;
  if (!record || stats().heroPower.hp <= 0) return;
  record.onEnd = (isWin) => {
    if (isWin) clear(object, spot, boss ? RogueTargetKind.Boss : RogueTargetKind.Monster);
  };
  manager._isStepFinish = false;
  FakeJoyStickMgr.holdHero(true);
  await runSteps(object);
  manager._isStepFinish = true;
  FakeJoyStickMgr.holdHero(false);
  showHeroHp();
  endIfFallen();
}

export function openChest(object: WorldObject, spot: Spot): void {
  objects().lastBattlePos.setTo(object.x, object.y);
  clear(object, spot, RogueTargetKind.Chest);
}

export function openDoor(object: WorldObject, spot: Spot, row: VQRogueDoorTbl): void {
  const isGuarded = [...objects().worldObjects].some(
    ({ mapIndex, data }) =>
      mapIndex === spot.roomIndex && data.fakeRogueBattleCmd && data.isAliveInRogue,
  );
  if (row.type === DOOR.guarded && isGuarded) return FloatEffect.upItems("屋里还有住户，门不肯开");
  const borrows = row.type === DOOR.locked && stats().borrowedKeys > 0;
  if (row.type === DOOR.locked && !borrows && DC.getItemCostNum(row.openItemId) <= 0)
    return FloatEffect.upItems("门锁着，得有钥匙");
  if (borrows) stats().useBorrowedKey();
  object.messages.rogueBlockCanPass = true;
  // The server takes one of the player's own keys for each locked door of which it is told.
  clear(object, spot, borrows ? undefined : RogueTargetKind.Door);
}

/** What lies there heals at once: the server need not know. */
export function recover(object: WorldObject, spot: Spot, boonId: number, effect: string): void {
  if (isKeptForLater(boonId)) return;
  giveBoon(boonId, effect);
  clear(object, spot);
}

/** A lamp that offers no choice. */
export function grantBoon(object: WorldObject, spot: Spot, lamp: Lamp): void {
  const [boonId] = boonsAt(DC.selfVo.vq_rogueData.rogueRoom[spot.roomIndex], lamp.at);
  if (isKeptForLater(boonId)) return;
  takeBoon(spot, lamp, 0);
  clear(object, spot, lamp.type);
}

/** A lamp that offers three. Who walks away from it may come again. */
export function offerBoons(object: WorldObject, spot: Spot, lamp: Lamp): void {
  const { id, data } = object;
  const offer = data.rogueNewBoon;
  if (!offer?.canPickPick) return;
  const pick = (selectIndex: number) => {
    if (object.id !== id || !offer.canPickPick || !offer.ids[selectIndex]) return;
    if (isKeptForLater(offer.ids[selectIndex])) return;
    offer.canPickPick = false;
    takeBoon(spot, lamp, selectIndex);
    clear(object, spot);
  };
  E.ins.event(EventName.VQ_ROGUE_BOON_OFFERED, [offer.ids, pick]);
}

/** Whoever stands on the way down while the line is cut goes once it is back. */
export function goDown(port: WorldObject): void {
  const floor = floorRow();
  if (!DC.selfVo.vq_rogueData.boss) tellOfKeeper();
  const comeAgain = () => {
    if (floorRow() === floor && !DC.selfVo.vq_rogueData.isEnd) port.isInteracting = false;
  };
  const request = isLastFloor() ? VQ_RogueEnd_Msg.with({ isWin: 1 }) : new VQ_RogueNext_Msg();
  sendOnce(request, () => E.ins.once(EventName.INIT_SELFSETOVER, port, comeAgain));
}

/** What heals waits for whoever is well. */
function isKeptForLater(boonId: number): boolean {
  const { hp, hpMax } = stats().heroPower;
  const isWasted = VQRogueBoonTbl.getCfg(boonId)?.att === "HEAL" && hp >= hpMax;
  if (isWasted) FloatEffect.upItems("没受伤，先留着");
  return isWasted;
}

/** The server pays by some of his boons, so that it hears of each. */
function takeBoon({ roomIndex }: Spot, { at, effect }: Lamp, selectIndex: number): void {
  const room = DC.selfVo.vq_rogueData.rogueRoom[roomIndex];
  tell(() => VQ_RogueBoon_Msg.with({ roomIndex, pos: at, selectIndex }));
  giveBoon(boonsAt(room, at)[selectIndex], effect);
}

function giveBoon(boonId: number, effect: string): void {
  const boon = VQRogueBoonTbl.getCfg(boonId);
  if (!boon) return;
  stats().addBoon(boonId);
  showHeroHp();
  objects().showOneEffect(objects().getFirstHeroObj()?.id ?? 0, VQResUrlEm.combatVFX + effect);
  const amount = boon.valueType === PERCENT ? boon.value / 100 : boon.value;
  FloatEffect.upItems(`${boon.name}：${boon.details.replace("{0}", String(amount))}`);
}

/** He does it once only: without the word of a beaten keeper the server would never let him down. */
function tell(makeRequest: () => MessageBase): void {
  const floor = floorRow()?.id ?? 0;
  sendOnce(makeRequest(), () => stats().untold.push({ floor, makeRequest }));
}

/** The word of his defeat was refused, or went with the page: the way down would stay shut for good. */
function tellOfKeeper(): void {
  const keeper = stats().cleared.find((key) => key.includes(KEEPER));
  if (!keeper) return;
  const [roomIndex, pos] = keeper.split(" ").slice(-2).map(Number);
  tell(() => VQ_RogueKillMonster_Msg.with({ type: RogueTargetKind.Boss, roomIndex, pos }));
}

/** If he has got down meanwhile, the server has heard of all before. */
export function tellAgain(): void {
  for (const { floor, makeRequest } of stats().untold.splice(0))
    if (floor === floorRow()?.id) tell(makeRequest);
}

/** With a `type` the server is told, and pays for it. */
function clear(object: WorldObject, spot: Spot, type?: RogueTargetKind): void {
  const { roomIndex, pos } = spot;
  const { data } = object;
  data.isAliveInRogue = false;
  if (data.interactive) data.interactive.disable = true;
  sendHome(object);
  stats().noteCleared(keyOf(spot));
  if (type) tell(() => VQ_RogueKillMonster_Msg.with({ type, roomIndex, pos }));
  HolyBattle.getRogueMainView()?.refreshObjs?.();
}
