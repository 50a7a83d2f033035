import type { Granted, Reply } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson } from "../../../message/commands";
import { AntiqueAction, AntiqueType, PopupType } from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import {
  type AntiqueUserData,
  VQ_AntiqueAdd_Msg,
  VQ_AntiqueLevelup_Arr_Msg,
  VQ_AntiqueLevelup_Msg,
  VQ_AntiquesMSG,
  VQ_EquipPos,
} from "../../../message/vq/VQAntiqueMsg";
import { game } from "../../game";
import { ask, askRecord, isAsking } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import {
  type AttrPair,
  type ItemPair,
  VQAntiqueLibraryTbl,
  VQAntiqueSuitTbl,
  VQAntiqueTbl,
  VQPropTbl,
} from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { iconUrl } from "../item/rewardLook";
import { costOfWay, tellSpent } from "../item/tellSpent";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { arr2Prop, getPropByBefore, serverPropASubB, sumProps } from "../VQProp/attributes";
import { propsOfWeapon, type WeaponProps } from "./rules/props";
import {
  composeCost,
  entriesOf,
  gradeOf,
  isSlotOpen,
  planLevels,
  SLOT_KINDS,
  type SlotLevel,
  slotsOf,
  slotStep,
  starCost,
  type WeaponSlots,
  wornWeapons,
} from "./rules/slots";
import {
  type SuitData,
  suitEffectsWith,
  suitOfWeapon,
  suitsOfSlots,
  wornSuits,
} from "./rules/suits";

/** The lowest grade that a weapon has. */
export const LOWEST_GRADE = 3;
/** A full tier shows so many stars, however many it has. */
const STARS_SHOWN = 6;

/** An attribute as the screens list it. One in "%" counts hundredths of a per cent. */
export interface WeaponAttr {
  uid: string;
  value: number;
  name: string;
  unit: string;
  sort: number;
  /** 1 once it is meant for the attribute tip. */
  show: number;
}

/** The player's magic weapons. All that lasts is in his record. */
export class VQMagicWeaponMgr {
  static get ins(): VQMagicWeaponMgr {
    return single(VQMagicWeaponMgr);
  }

  static checkFormationState(id: number): boolean {
    return VQMagicWeaponMgr.ins.getAntiquePosById(id)[1] >= 0;
  }

  /** The suits of which enough is worn for an effect. */
  static getActiveSuitDatas(weapons: AntiqueUserData): SuitData[] {
    return wornSuits(weapons).filter(({ activeEffNum }) => activeEffNum > 0);
  }

  static getCfg(id: number): VQAntiqueTbl | undefined {
    return VQAntiqueTbl.getCfg(id);
  }

  static getIcon(id: number): string {
    return iconUrl(VQAntiqueTbl.getCfg(id)?.pic);
  }

  static getQuality(id: number): number {
    return Math.max(LOWEST_GRADE, gradeOf(id));
  }

  static getSuitIcon(suitId: number, grade: number): string {
    const suit = VQAntiqueSuitTbl.getCfg(suitId);
    return suit ? `dynamic/icon/VQAntiqueSuit/${suit.icon}_${grade}.png` : "";
  }

  /**
   * The best first. A kind alone gives those that are offered for its slots: owned and not worn.
   * Kind 0 is every kind.
   */
  static getMagicWeaponArr(type: number, withUnowned = false, withWorn = false): number[] {
    const { vq_antique: weapons } = DC.selfVo;
    const worn = new Set(wornWeapons(weapons).map(({ id }) => id));
    const rank = (id: number) => gradeOf(id) * 1000 + (weapons.antiquesStar[id] ?? 0);
    return VQAntiqueTbl.getAllCfg()
      .filter((row) => !type || row.type === type)
      .map(({ id }) => id)
      .filter((id) => withUnowned || weapons.antiques[id])
      .filter((id) => withWorn || !worn.has(id))
      .sort((a, b) => rank(b) - rank(a) || a - b);
  }

  /** Every slot that the stock can raise, with the level to ask for; and how many steps that makes. */
  static getMagicWeaponAutoLevelUpDatas(): [levels: SlotLevel[], steps: number] {
    const { vq_antique, shipGrade } = DC.selfVo;
    const { levels, steps } = planLevels(vq_antique, shipGrade, (key) => DC.getItemCostNum(key));
    return [levels, steps];
  }

  /** What was worn of the suit to which the weapon on its way into a slot belongs. */
  private _lastSuitData: SuitData | undefined = undefined;

  constructor() {
    GSMIns.onGranted(eCmdType.equipAntique, this, this.onMagicWeaponFormation)
      .onGranted(eCmdType.changeEquipAntiquePos, this, this.onMagicWeaponChange)
      .onReply(eCmdType.antiqueTuJian, this, this.onTujianMsg)
      .onRecord(VQ_AntiqueAdd_Msg, this, this.onAntiqueAdd)
      .onRecord(VQ_AntiqueLevelup_Msg, this, this.onAntiqueLevelUp)
      .onRecord(VQ_AntiqueLevelup_Arr_Msg, this, this.onAntiqueEasyLevelUp)
      .onRecord(VQ_AntiquesMSG, this, this.onAntiqueStarUp);
  }

  private get weapons(): AntiqueUserData {
    return DC.selfVo.vq_antique;
  }

  /** `onFailed` runs when the weapon will not come into the slot. */
  sendEquipMagicWeapon(id: number, pos: number, onFailed?: () => void): void {
    const suit = VQAntiqueTbl.getCfg(id)?.suit;
    this._lastSuitData = this.getEquipSuitDatas(this.weapons).find(({ suitId }) => suitId === suit);
    // The list that it is chosen from sorts itself anew under the thumb.
    const about = `slot ${pos}`;
    ask(this, eCmdType.equipAntique, { value: [id, pos], about, rests: true, onFailed });
  }

  /** Swaps two slots of a kind; their levels stay where they are. Until the answer he sees the old ones. */
  sendChangePos(type: AntiqueType, from: number, to: number): void {
    ask(this, eCmdType.changeEquipAntiquePos, { value: [type, from, to], alone: true });
  }

  sendMagicWeaponLevelUp(type: number, pos: number, level: number, onFailed?: () => void): void {
    // What raises all slots raises this one too.
    if (isAsking(this, VQ_AntiqueLevelup_Arr_Msg)) return onFailed?.();
    const request = VQ_AntiqueLevelup_Msg.with({ type, pos, level });
    askRecord(this, request, { answer: VQ_AntiqueLevelup_Msg, onFailed });
  }

  sendMagicWeaponAutoLevelUp(list: readonly SlotLevel[] | null | undefined): void {
    if (!list?.length) return FloatEffect.upItems("没有可升级灵宝");
    const arr = list.map((one) => VQ_AntiqueLevelup_Msg.with(one));
    const request = VQ_AntiqueLevelup_Arr_Msg.with({ arr });
    askRecord(this, request, { answer: VQ_AntiqueLevelup_Arr_Msg });
  }

  sendMagicWeaponStarUp(type: AntiqueAction, id: number, val: number): void {
    askRecord(this, VQ_AntiquesMSG.with({ type, id, val }), { answer: VQ_AntiquesMSG });
  }

  /** Breaks up what is held beyond one. */
  sendMagicWeaponDis(id: number): void {
    if (id) this.sendMagicWeaponStarUp(AntiqueAction.BreakUp, id, this.weapons.antiqueNum[id] ?? 0);
  }

  checkMultiAntique(): void {
    this.sendMagicWeaponDis(this.firstDouble);
  }

  /** A weapon held more than once; 0 for none. */
  get firstDouble(): number {
    const many = Object.entries(this.weapons.antiqueNum).find(([, count]) => count > 1);
    return Number(many?.[0] ?? 0);
  }

  sendTujianLvUp(): void {
    ask(this, eCmdType.antiqueTuJian, { value: [this.weapons.tujianLv + 1] });
  }

  getFormationIds(): number[] {
    return wornWeapons(this.weapons).map(({ id }) => id);
  }

  getFormationLvAndIds(): [id: number, level: number, type: AntiqueType][] {
    return wornWeapons(this.weapons).map(({ id, level, type }) => [id, level, type]);
  }

  /** The slot is -1 for a weapon that is not worn. */
  getAntiquePosById(id: number): [type: AntiqueType, index: number] {
    const type = VQAntiqueTbl.getCfg(id)?.type;
    if (!type) return [AntiqueType.None, -1];
    const worn = entriesOf(slotsOf(this.weapons, type)).find(([, slot]) => slot.antiqueId === id);
    return [type, worn?.[0] ?? -1];
  }

  checkSlotUnlockByTypeIndex(type: number, index: number): boolean {
    return isSlotOpen(type, index, DC.selfVo.shipGrade);
  }

  canLvUp(type: number, index: number): boolean {
    const slot = slotsOf(this.weapons, type)[index];
    const cost = slot?.antiqueId ? slotStep(slot.level, DC.selfVo.shipGrade) : undefined;
    return cost !== undefined && DC.chkItemCostEnough(cost, false, false, false);
  }

  canLvUp2(id: number): boolean {
    const [type, index] = this.getAntiquePosById(id);
    return index >= 0 && this.canLvUp(type, index);
  }

  checkLvUp(): boolean {
    return SLOT_KINDS.some((type) =>
      entriesOf(slotsOf(this.weapons, type)).some(([index]) => this.canLvUp(type, index)),
    );
  }

  canStarUp(id: number): boolean {
    const cost = starCost(id, this.weapons.antiquesStar[id] ?? 0);
    return cost !== undefined && DC.chkItemCostEnough(cost, false);
  }

  /** Of a kind, or of both. */
  checkStarUp(type = 0): boolean {
    return VQMagicWeaponMgr.getMagicWeaponArr(type, false, true).some((id) => this.canStarUp(id));
  }

  /** Enough fragments of a weapon that the player lacks. */
  canCompose(id: number): boolean {
    return !this.weapons.antiques[id] && DC.chkItemCostEnough(composeCost(id), false);
  }

  /** Of the next star, or of putting it together while it is not owned; none at the last star. */
  getUpCost(id: number): ItemPair[] | undefined {
    const { antiques, antiquesStar } = this.weapons;
    return antiques[id] ? starCost(id, antiquesStar[id] ?? 0) : composeCost(id);
  }

  checkCompose(type = 0): boolean {
    return VQMagicWeaponMgr.getMagicWeaponArr(type, true, true).some((id) => this.canCompose(id));
  }

  checkTujianCanLvUp(): boolean {
    const cost = VQAntiqueLibraryTbl.getCfg(this.weapons.tujianLv + 1)?.cost.at(0);
    return cost !== undefined && DC.getItemCostNum(cost[0]) >= cost[1];
  }

  /** The first weapon that is better there than the one worn. */
  checkOnePosCanReplace(type: AntiqueType, index: number): number | false {
    for (const id of VQMagicWeaponMgr.getMagicWeaponArr(type)) {
      const better = this.checkBetterBody(id, index);
      if (better) return better;
    }
    return false;
  }

  /** The weapon itself when the role would have more power with it in that slot, and no suit effect less. */
  checkBetterBody(id: number, index: number): number {
    const type = VQAntiqueTbl.getCfg(id)?.type ?? AntiqueType.None;
    if (!this.checkSlotUnlockByTypeIndex(type, index)) return 0;
    const slot = slotsOf(this.weapons, type)[index];
    if (!slot?.antiqueId) return id;
    // Only what the slot adds: the stars count wherever the weapon is. The exchange is judged as a whole,
    // else two that are worth much the same would each be better than the other.
    const added = (weapon: number) => {
      const [worn, spare] = [slot.level, 0].map((level) =>
        arr2Prop(allOf(this.propsOf(weapon, level))),
      );
      return serverPropASubB(worn, spare);
    };
    const gain = DC.getPower([], serverPropASubB(added(id), added(slot.antiqueId)));
    // A suit gives skills, which no power tells.
    const effectsWith = (weapon: number) => suitEffectsWith(this.weapons, weapon, type, index);
    return gain > 0 && effectsWith(id) >= effectsWith(slot.antiqueId) ? id : 0;
  }

  /** Of all weapons owned. */
  getAllMagicWeaponProp(): WeaponAttr[] {
    const list: WeaponAttr[] = [];
    for (const id of VQMagicWeaponMgr.getMagicWeaponArr(0, false, true))
      this.getOneMagicWeaponPropById(id, list);
    return list;
  }

  /** Adds all that the weapon gives to the list. */
  getOneMagicWeaponPropById(id: number, list: WeaponAttr[] = []): WeaponAttr[] {
    return addAttrs(list, allOf(this.propsOf(id, this.slotLevelOf(id))));
  }

  /** Adds its base attributes, at so many levels above its slot's. */
  getOneAntiqueBaseAttrs(id: number, list: WeaponAttr[] = [], levelOffset = 0): WeaponAttr[] {
    const level = this.slotLevelOf(id);
    return addAttrs(list, this.propsOf(id, level && level + levelOffset).base);
  }

  getOnePutonMagicWeaponBaseProp(type: number, index: number, levelOffset = 0): WeaponAttr[] {
    const slot = slotsOf(this.weapons, type)[index];
    return slot ? this.getOneAntiqueBaseAttrs(slot.antiqueId, [], levelOffset) : [];
  }

  getMagicWeaponScore(): number {
    return powerOf(this.getAllMagicWeaponProp().map(({ uid, value }) => [uid, value]));
  }

  /** Empty slots count too: their levels stay. */
  getCountByLv(level: number): number {
    return SLOT_KINDS.flatMap((type) => entriesOf(slotsOf(this.weapons, type))).filter(
      ([, slot]) => slot.level >= level,
    ).length;
  }

  /** The stars that are lit in their tier, and the tier. */
  getListStarNumFromStar(id: number, star: number): [lit: number, tier: number] {
    const limit = VQAntiqueTbl.getCfg(id)?.limit_star || STARS_SHOWN;
    const tier = Math.floor(star / limit) + 1;
    const rest = star % limit;
    return [tier > 1 && rest === 0 ? STARS_SHOWN : rest, rest === 0 ? tier - 1 : tier];
  }

  getEquipSuitDatas(weapons: AntiqueUserData, showsStars = false): SuitData[] {
    return wornSuits(weapons, showsStars);
  }

  getSuitDatasByEquipPos(
    weapons: AntiqueUserData,
    slots: WeaponSlots,
    showsStars = false,
  ): SuitData[] {
    return suitsOfSlots(weapons, slots, showsStars);
  }

  getOneAntiqueSuitDatasByAntiqueId(
    weapons: AntiqueUserData,
    id: number,
    showsStars = false,
  ): SuitData | undefined {
    return suitOfWeapon(weapons, id, showsStars);
  }

  propsOf(id: number, slotLevel: number, star = this.weapons.antiquesStar[id] ?? 0): WeaponProps {
    return propsOfWeapon(id, star, slotLevel);
  }

  /** 0 while it is not worn. */
  slotLevelOf(id: number): number {
    const [type, index] = this.getAntiquePosById(id);
    return index < 0 ? 0 : slotsOf(this.weapons, type)[index].level;
  }

  private onMagicWeaponFormation({
    value2: [, id, index],
    value1: [, slots],
  }: Granted<eCmdType.equipAntique>): void {
    this.takeSlots(VQAntiqueTbl.getCfg(id)?.type ?? AntiqueType.None, fromJson(slots));
    const suit = suitOfWeapon(this.weapons, id);
    const isNewEffect = (suit?.activeEffNum ?? 0) > (this._lastSuitData?.activeEffNum ?? 0);
    const woken = isNewEffect ? suit?.suitId : undefined;
    E.ins.event(EventName.VQ_MAGIC_WEAPON_FORMATION, [id, index, woken]);
  }

  private onMagicWeaponChange({
    value2: [, type],
    value1: [, slots],
  }: Granted<eCmdType.changeEquipAntiquePos>): void {
    this.takeSlots(type, fromJson(slots));
    E.ins.event(EventName.VQ_MAGIC_WEAPON_FORMATION, [0, -1, undefined]);
  }

  private takeSlots(type: AntiqueType, plain: Record<string, Partial<VQ_EquipPos>>): void {
    const slots = Object.fromEntries(
      Object.entries(plain).map(([index, slot]) => [index, VQ_EquipPos.with(slot)]),
    );
    this.weapons[type === AntiqueType.Main ? "equipPos1" : "equipPos2"] = slots;
  }

  private onTujianMsg({ value2, value1 }: Reply<eCmdType.antiqueTuJian>): void {
    if (!value2[0]) return console.warn(value1[0]);
    this.weapons.tujianLv = value2[1] ?? this.weapons.tujianLv;
    if (value1[1]) DC.addInventoryToC(new InventoryAddGS2C().copydata(fromJson(value1[1])));
    E.ins.event(EventName.VQ_MAGIC_TUJIAN);
  }

  private onAntiqueAdd({ antiqueId, curNum }: VQ_AntiqueAdd_Msg): void {
    const { weapons } = this;
    weapons.antiques[antiqueId] ||= 1;
    // The delta ahead of it has the whole count, which this one tells in a byte.
    weapons.antiqueNum[antiqueId] = Math.max(weapons.antiqueNum[antiqueId] ?? 0, curNum);
    weapons.newAntiqueIdArr.push(antiqueId);
    E.ins.event(EventName.VQ_MAGIC_WEAPON_ADD);
    if (curNum === 1) announce(antiqueId);
  }

  private onAntiqueLevelUp(message: VQ_AntiqueLevelup_Msg): void {
    this.setLevel(message);
    E.ins.event(EventName.VQ_MAGIC_WEAPON_LVUP, message);
  }

  private onAntiqueEasyLevelUp(message: VQ_AntiqueLevelup_Arr_Msg): void {
    if (!message.arr?.length) return;
    const costOf = (level: number) => slotStep(level, DC.getShipGrade());
    const costs = message.arr.flatMap(({ type, pos, level }) =>
      costOfWay(slotsOf(this.weapons, type)[pos]?.level ?? level, level, costOf),
    );
    for (const one of message.arr) this.setLevel(one);
    tellSpent(costs);
    E.ins.event(EventName.VQ_MAGIC_WEAPON_ONE_KEY_LVUP, message);
  }

  private setLevel({ type, pos, level }: SlotLevel | VQ_AntiqueLevelup_Msg): void {
    (slotsOf(this.weapons, type)[pos] ??= new VQ_EquipPos()).level = level;
  }

  private onAntiqueStarUp(message: VQ_AntiquesMSG): void {
    const { type, id, val } = message;
    if (type === AntiqueAction.BreakUp) {
      this.weapons.antiqueNum[id] = val;
      return;
    }
    this.weapons.antiquesStar[id] = val;
    E.ins.event(EventName.VQ_MAGIC_WEAPON_STARUP, message);
  }
}

/** The first one of its kind gets its popup, in the order of all popups. */
function announce(id: number): void {
  const record = FGUITipsManager.ins.getData(EventName.VQ_ANTIQUE_GET_NEW);
  E.ins.event(EventName.START_POPUP, [PopupType.VQGetLingBao, Object.assign(record, { id })]);
}

const allOf = ({ base, special }: WeaponProps): AttrPair[] => sumProps([base, special]);

function powerOf(props: readonly AttrPair[]): number {
  const list = getPropByBefore(props);
  return DC.getPower(list, arr2Prop(list));
}

export function addAttrs(list: WeaponAttr[], props: readonly AttrPair[]): WeaponAttr[] {
  for (const [uid, value] of props) {
    const held = list.find((one) => one.uid === uid);
    const row = VQPropTbl.getCfg(uid);
    if (held) held.value += value;
    else if (row)
      list.push({
        uid,
        value,
        name: row.name,
        unit: row.unit ?? "",
        sort: row.show_order,
        show: 0,
      });
  }
  return list;
}

declare module "../../manager/E" {
  interface Payloads {
    /** A weapon of 0: two slots have changed places. `wokenSuit` has a new effect by this weapon. */
    [EventName.VQ_MAGIC_WEAPON_FORMATION]: [
      weapon: number,
      slot: number,
      wokenSuit: number | undefined,
    ];
    [EventName.VQ_MAGIC_WEAPON_LVUP]: [message: VQ_AntiqueLevelup_Msg];
    [EventName.VQ_MAGIC_WEAPON_ONE_KEY_LVUP]: [message: VQ_AntiqueLevelup_Arr_Msg];
    [EventName.VQ_MAGIC_WEAPON_STARUP]: [message: VQ_AntiquesMSG];
  }
}

declare module "../../game" {
  interface Game {
    VQMagicWeaponMgr: typeof VQMagicWeaponMgr;
  }
}
game.VQMagicWeaponMgr = VQMagicWeaponMgr;
