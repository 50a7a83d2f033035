import { timer } from "../../../../engine/core";
import type { Reply } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson } from "../../../message/commands";
import { enumInvZ7Z8Str, FunctionOpenType, SoundEnum } from "../../../message/enums";
import { EquipGS2C } from "../../../message/game/EquipGS2C";
import type { SharedUserData } from "../../../message/game/OtherDataGS2C";
import {
  EquipDisassembleMSG,
  type EquipPos,
  EquipPutonC2GS,
  EquipPutonGS2C,
} from "../../../message/game/UserEquipMsg";
import { game } from "../../game";
import { askRecord, sendOnce } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { SoundUtils } from "../../manager/SoundUtils";
import { single } from "../../single";
import {
  type AttrPair,
  type ItemPair,
  VQEquipRefineTbl,
  VQRoleCultivationLevelTbl,
} from "../../tbl";
import { isFunctionOpen } from "../../tbl/neighbours";
import { LocalUtil } from "../../utils/LocalUtil";
import { FloatEffect } from "../floatText/FloatEffect";
import { costOfWay, tellSpent } from "../item/tellSpent";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { EquipPower } from "./EquipPower";
import {
  nextRefine,
  RefineAction,
  refineRowId,
  refineRowOf,
  type RefineState,
  refineState,
  resonanceOf,
  resonanceProps,
} from "./rules/refine";
import { equipmentPrivileges, wearing, type Worn } from "./rules/suits";

export { RefineState } from "./rules/refine";

const SWEEP_MS = 60_000;
/** The player sees a drop before it is handled. */
const DROP_WAIT_MS = 1000;
const WORN_SOUND = 10185;
const EXCLUDE_HIGH_POWER = "VQEquip_excludeHighPower";

interface Drop {
  readonly pieces: readonly EquipGS2C[];
  isWorn: boolean;
}

/** The role's equipment. This last subject is what changes it: putting on, refining, breaking up, drops. */
export class EquipMgr extends EquipPower {
  static get ins(): EquipMgr {
    return single(EquipMgr);
  }

  private drop: Drop = { pieces: [], isWorn: false };

  constructor() {
    super();
    GSMIns.onReply(eCmdType.EquipRefine, this, this.onRefine);
    GSMIns.onRecord(EquipPutonGS2C, this, this.onPuton);
    GSMIns.onRecord(EquipDisassembleMSG, this, this.onEquipDisassembleMSG);
    timer.loop(SWEEP_MS, this, () => this.scores.clear());
  }

  /** Copies of the equipment of the latest drop. */
  get equips(): readonly EquipGS2C[] {
    return this.drop.pieces;
  }
  set equips(pieces: readonly object[]) {
    const copies = pieces.map((piece) => new EquipGS2C().copydata(piece));
    this.drop = { pieces: copies, isWorn: false };
  }

  /** Keeps pieces that beat the worn ones out of a selection to break up. On until the player says otherwise. */
  get excludeHighPower(): boolean {
    return LocalUtil.getAnyLocal<boolean>(EXCLUDE_HIGH_POWER, DC.selfVo.username) ?? true;
  }
  set excludeHighPower(on: boolean) {
    LocalUtil.setAnyLocal(EXCLUDE_HIGH_POWER, on, DC.selfVo.username);
  }

  getRefineLvId(idx: number, level: number): number {
    return refineRowId(idx, level);
  }

  checkPosState(slot: EquipPos): RefineState {
    return refineState(slot);
  }

  checkPosCanRefine(idx: number, showNotice = false): boolean {
    const slot = DC.getUserEquipData().equipPosArr.find((one) => one.idx === idx);
    if (!slot || !isFunctionOpen(FunctionOpenType.EquipQuickRefine)) return false;
    const next = nextRefine(slot, DC.getShipGrade());
    if (typeof next !== "string") return DC.chkItemCostEnough(next.cost, showNotice);
    if (showNotice) FloatEffect.upItems(next);
    return false;
  }

  hasRefinePos(): boolean {
    return DC.getUserEquipData().equipPosArr.some((slot) => this.checkPosCanRefine(slot.idx));
  }

  getPosRefineNum(level: number): [reached: number, all: number] {
    const rows = DC.getUserEquipData().equipPosArr.map(refineRowOf);
    return [rows.filter((row) => row && row.level >= level).length, rows.length];
  }

  getCultivationNum(grade: number): [reached: number, all: number] {
    const rows = VQRoleCultivationLevelTbl.getArrByGrade(DC.getShipGrade(), DC.selfVo);
    return [rows.filter((row) => row.grade >= grade).length, rows.length];
  }

  getAllRefineResonaceProp(record: SharedUserData): AttrPair[] {
    return resonanceProps(record.equipData.refineSuitId);
  }

  /** False when nothing went out, as while the last request is under way. */
  sendDisassembleEquip(ids: readonly number[]): boolean {
    const request = { equipIdArr: [...ids], payload: true, z7z8: enumInvZ7Z8Str.disassemble };
    const isSent = askRecord(this, EquipDisassembleMSG.with(request), {
      answer: EquipDisassembleMSG,
      alone: true,
    });
    if (isSent) SoundUtils.ins.playSoundById(SoundEnum.DECOMPOSE_EQUIP_SOUND);
    return isSent;
  }

  onEquipDisassembleMSG({ type, equipIdArr }: EquipDisassembleMSG): void {
    const bag = DC.getBagData();
    const removed: EquipGS2C[] = [];
    let hasPetEquip = false;
    for (const id of equipIdArr) {
      const piece = bag.equipArr.find((one) => one.id === id);
      if (piece) removed.push(piece.copyOne());
      else hasPetEquip ||= bag.depEquArr.some((one) => one.id === id);
      DC.selfVo.delEquipIns(id, type);
    }
    E.ins.event(EventName.DECOMPOSE_ITEM);
    E.ins.event(EventName.VQ_DECOMPOSE_EQUIP, [removed]);
    if (hasPetEquip) E.ins.event(EventName.VQ_PET_EQUIP_CHANGE);
  }

  /** Another drop may take this one's place before its time has come. */
  dealEquips(): void {
    const { drop } = this;
    // A function of its own each time: the same handler would replace the earlier timer.
    if (isAutoExploring()) timer.once(DROP_WAIT_MS, this, () => this.autoDealEquips(drop));
  }

  autoDealEquips(drop = this.drop): void {
    const isAuto = isAutoExploring();
    if (isAuto) this.wearBest(drop);
    // The step may have been the last, or the player has stopped since: then he is asked as after his own.
    if (!isAuto || !isFunctionOpen(FunctionOpenType.EquipBag))
      E.ins.event(EventName.VQ_OPEN_EQUIP_COMPARE_VIEW);
    E.ins.event(EventName.VQ_EQUIP_DROP_FLY);
  }

  /**
   * Of each slot the best piece, if it beats the worn one. Without a list these come from the latest
   * drop and are put on, but for those that take a suit apart: that is the player's own choice. A
   * beginner, who has no equipment bag yet, is asked by the drop's tips instead.
   */
  filterBetterEquip(pieces?: readonly EquipGS2C[]): EquipGS2C[] {
    if (!pieces) return this.wearBest(this.drop);
    const better = pieces.filter((piece) => this.judgeEquipIsBetter(piece));
    const weaker = this.filterWeakerEquipsByPos(better);
    return better.filter((piece) => !weaker.includes(piece));
  }

  private wearBest(drop: Drop): EquipGS2C[] {
    const best = this.filterBetterEquip(drop.pieces);
    if (!drop.isWorn && isFunctionOpen(FunctionOpenType.EquipBag)) {
      drop.isWorn = true;
      const held = best.filter(({ id }) => DC.getBagData().getEquip(id));
      this.putOnByItself(held, () => this.wearLater(drop));
    }
    return best;
  }

  /** A cut line has taken the request with it. */
  private wearLater(drop: Drop): void {
    drop.isWorn = false;
    E.ins.once(EventName.INIT_SELFSETOVER, drop, () => this.wearBest(drop));
  }

  private putOnByItself(pieces: readonly EquipGS2C[], onLost: () => unknown): void {
    let slots: Worn[] = DC.getUserEquipData().equipPosArr;
    for (const piece of pieces) {
      const changed = wearing(slots, piece);
      if (equipmentPrivileges(changed).length < equipmentPrivileges(slots).length) continue;
      slots = changed;
      sendOnce(EquipPutonC2GS.with({ idx: piece.pos, equipId: piece.id }), onLost);
    }
  }

  /** The answer is all that travels: the new piece leaves the bag here, and the old one enters it. */
  private onPuton({ idx, equPos, deputyId, equipBody }: EquipPutonGS2C): void {
    const slot: EquipPos | undefined = DC.getUserEquipData().equipPosArr[idx];
    if (!slot || !equPos || deputyId !== 0 || equipBody !== 0) return;
    const takenOff = slot.equArr.filter((old) => equPos.equArr.every(({ id }) => id !== old.id));
    DC.getBagData().equipArr.push(...takenOff.map((piece) => piece.copyOne()));
    slot.copydata(equPos);
    for (const { id } of slot.equArr) DC.selfVo.delEquipIns(id);
    if (slot.equArr.length > 0) SoundUtils.ins.playSoundById(WORN_SOUND);
    E.ins.event(EventName.EQUIP_CHANGE);
    E.ins.event(EventName.UPDATE_BAG);
  }

  /** It shows a refusal itself, so the screens ask quietly. */
  private onRefine({
    value2: [result, action],
    value1: [error, changed, inv],
  }: Reply<eCmdType.EquipRefine>): void {
    if (result === 0) {
      DC.showErr(error);
    } else {
      const equipData = DC.getUserEquipData();
      const costs: ItemPair[] = [];
      for (const refined of fromJson(changed) ?? []) {
        const slot = equipData.equipPosArr.find(({ idx }) => idx === refined.idx);
        if (!slot) continue;
        const costOf = (level: number) =>
          VQEquipRefineTbl.getCfg(refineRowId(slot.idx, level + 1))?.cost;
        costs.push(...costOfWay(slot.level, refined.level, costOf));
        slot.copydata(refined);
      }
      if (action === RefineAction.All) tellSpent(costs);
      equipData.refineSuitId = resonanceOf(equipData.equipPosArr);
      DC.addInventoryToC(fromJson(inv));
    }
    E.ins.event(EventName.VQ_EQUIP_REFINE_ANSWERED, [result !== 0]);
  }
}

function isAutoExploring(): boolean {
  return VQAutoExploreMgr.ins.isOpen;
}

declare module "../../game" {
  interface Game {
    EquipMgr: typeof EquipMgr;
  }
}
game.EquipMgr = EquipMgr;

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_DECOMPOSE_EQUIP]: [removed: EquipGS2C[]];
    [EventName.VQ_EQUIP_REFINE_ANSWERED]: [isGranted: boolean];
  }
}
