import type { EquipGS2C } from "../../../message/game/EquipGS2C";
import { EquipPutonC2GS, UserEquipData } from "../../../message/game/UserEquipMsg";
import { sendOnce } from "../ask";
import { EquipData, type EquipPosType } from "../../module/VQEquip/EquipData";
import { GSMIns } from "./DC";
import { Pets } from "./Pets";

const PET_SLOTS = ["pos1", "pos2", "pos3", "pos4"] as const;

/** What the role and the pets wear. */
export abstract class WornEquipment extends Pets {
  euqipPosArr: EquipData[] = [];

  override init(): void {
    super.init();
    GSMIns.onRecord(UserEquipData, this, this.onEquipData);
  }

  getUserEquipData(): UserEquipData {
    return this.selfVo.equipData;
  }

  onEquipData(msg: UserEquipData): void {
    this.selfVo.equipData.copydata(msg);
    this.updateEquip();
  }

  /** Whoever replaces a slot's record calls this. */
  updateEquip(): void {
    const slots = this.selfVo.equipData.equipPosArr;
    this.euqipPosArr = slots.map((slot) => new EquipData().refresh(slot.idx, slot));
  }

  /** Type 0 gives all. */
  getEquipPosArr(type: EquipPosType | 0): EquipData[] {
    const slots = this.euqipPosArr.filter((slot) => type === 0 || slot.getEquipPosType() === type);
    for (const slot of slots) slot.listIndex = slot.equipPos.idx - 1;
    return slots;
  }

  /** In the bag, or on the role. */
  getEquipById(id: number): EquipGS2C | undefined {
    const { bagData, equipData } = this.selfVo;
    const worn = equipData.equipPosArr.flatMap((slot) => slot.equArr);
    return bagData.getEquip(id) ?? worn.find((piece) => piece.id === id);
  }

  /** The slot, from 1, in which the role or a pet wears the piece; else -1. */
  getEquipPosIdxById(id: number): number {
    const own = this.selfVo.equipData.equipPosArr.find((slot) => holds(slot.equArr, id));
    return (own ?? this.getEquipPosFromDeputy(id))?.idx ?? -1;
  }

  getEquipPosFromDeputy(id: number): { idx: number; equArr: EquipGS2C[] } | undefined {
    for (const pet of Object.values(this.deputyDic)) {
      const slots = PET_SLOTS.map((name) => pet.equipArr.at(0)?.[name] ?? []);
      const at = slots.findIndex((equArr) => holds(equArr, id));
      if (at >= 0) return { idx: at + 1, equArr: slots[at] };
    }
    return undefined;
  }

  /** Asks to put a piece on. False when nothing went out. */
  EquipPutonC2GS(idx: number, equipId: number, deputyId = 0, equipBody = 0): boolean {
    return sendOnce(EquipPutonC2GS.with({ idx, equipId, deputyId, equipBody }));
  }
}

function holds(pieces: readonly EquipGS2C[], id: number): boolean {
  return pieces.some((piece) => piece.id === id);
}
