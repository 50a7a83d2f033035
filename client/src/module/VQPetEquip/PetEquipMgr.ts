import type { UIObject } from "../../../../engine";
import type { DeputyEquipPos, DeputyGS2C } from "../../../message/game/DeputyGS2C";
import type { EquipGS2C } from "../../../message/game/EquipGS2C";
import { ResManager } from "../../manager/ResManager";
import { single } from "../../single";
import { type AttrPair, type Dictionary, VQPetEquipmentTbl, VQPetTbl } from "../../tbl";
import { ownRecord } from "../../tbl/neighbours";
import { iconUrl } from "../item/rewardLook";
import {
  type DisplayLine,
  displayLines,
  lineTexts,
  petEquipment,
} from "../VQEquip/rules/PieceRules";
import { arr2Prop, sumProps } from "../VQProp/attributes";
import { wornByPet } from "../VQProp/fightProps";
import { unitPower } from "../VQProp/power";

/** By a row's `type`. */
const SLOTS: Partial<Record<number, "pos1" | "pos2" | "pos3" | "pos4">> = {
  3: "pos1",
  4: "pos2",
  5: "pos3",
  6: "pos4",
};

/** The equipment that pets wear, in four positions. */
export class PetEquipMgr {
  static get ins(): PetEquipMgr {
    return single(PetEquipMgr);
  }

  getConfig(cfgId: number): VQPetEquipmentTbl | null {
    return VQPetEquipmentTbl.getCfg(cfgId) ?? null;
  }

  /** A piece is made for one position, so its row tells all. */
  getIcon(cfgId: number, _pos?: number): string {
    return iconUrl(this.getConfig(cfgId)?.icon);
  }

  /** Shows the frame in `holder`; without a row, the empty one. */
  getQualityFrame(cfgId: number, holder: UIObject): "" {
    const grade = Math.floor((this.getConfig(cfgId)?.quality ?? 0) / 100);
    ResManager.getFguiRes(holder, "VQPetEquipmentRes", `petquaRect${grade}`);
    return "";
  }

  checkEquipIsInPos(id: number, worn: DeputyEquipPos | null | undefined): boolean {
    return wornByPet(worn).some((piece) => piece.id === id);
  }

  getBasicPropArr(piece: EquipGS2C): AttrPair[] {
    return petEquipment.baseProps(piece);
  }

  getSpecialPropArr(piece: EquipGS2C, isEquipProp = false): AttrPair[] {
    return sumProps([
      this.getAffixProps(piece.affixArr, piece.affixMutilArr, isEquipProp),
      this.getAffixProps(piece.affixArr2, piece.affixMutilArr2, isEquipProp),
    ]);
  }

  getAffixProps(
    ids: readonly number[],
    percents: readonly number[],
    isEquipProp = false,
  ): AttrPair[] {
    return petEquipment.affixProps(ids, percents, isEquipProp);
  }

  /** Unlike the role's, these numbers are written in full. */
  getProp(piece: EquipGS2C, link = ":"): Dictionary<string, string> {
    const factor = this.getEquipPosPropAdd(piece.pos);
    const props = this.getBasicPropArr(piece).map(([key, value]): AttrPair => [
      key,
      value * factor,
    ]);
    return lineTexts(props, link, String);
  }

  /** The factor on a position's base attributes. No table gives a position a bonus. */
  getEquipPosPropAdd(_pos: number): number {
    return 1;
  }

  getAffixProp(piece: EquipGS2C, link = ":"): DisplayLine[] {
    return petEquipment.bothSetsLines(piece, link);
  }

  /** A line's quality is that of its affix's row, not its tier. */
  getNewAffixProp(piece: EquipGS2C, link = ":"): DisplayLine[] {
    return petEquipment
      .tieredAffixes(piece)
      .flatMap(({ props, row }) => displayLines(link, props, 0, row.quality));
  }

  getEquipAffixData(
    link: string,
    ids: readonly number[],
    percents: readonly number[],
  ): DisplayLine[] {
    return petEquipment.affixLines(link, ids, percents);
  }

  /** The power of the piece's attributes; 0 on a pet of another kind than it is made for. */
  getScore(piece: EquipGS2C, pet?: DeputyGS2C | null): number {
    const element = this.getConfig(piece.cfgId)?.element;
    if (pet && element && element !== VQPetTbl.getCfg(pet.cfgId)?.type) return 0;
    return unitPower(arr2Prop(petEquipment.totalProps(piece)), ownRecord()?.shipGrade ?? 1);
  }

  judgeEquipIsBetter(piece: EquipGS2C, pet: DeputyGS2C): boolean {
    const slot = SLOTS[this.getConfig(piece.cfgId)?.type ?? 0];
    if (!slot) return false;
    const worn = pet.equipArr.at(0)?.[slot].at(0);
    return !worn || this.getScore(piece, pet) > this.getScore(worn, pet);
  }
}
