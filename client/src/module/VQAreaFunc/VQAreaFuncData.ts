import type { PointLike, UIObject } from "../../../../engine";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { type ItemPair, type VQAreaTbl, VQDogPlaceTbl } from "../../tbl";

/** The kinds of rows of the area function tip. */
export enum VQAreaFuncItemKey {
  new_gameplay = "new_gameplay",
  new_privilege = "new_privilege",
  dogplace_add = "dogplace_add",
  treasurepot_level = "treasurepot_level",
  other_desc = "other_desc",
}

export interface AreaFuncTip {
  /** On the stage, under the control that asks. */
  pos: PointLike;
  /** That control's upper edge: with no room left under it, the tip stands above. */
  top?: number;
  areaTbl: VQAreaTbl | null;
  otherData: { key: VQAreaFuncItemKey; gap: number; col: number };
  name: string;
  icon: string;
  checkShow: (() => boolean) | null;
}

type Area = Pick<VQAreaTbl, "dogplace_add"> | undefined;

/** Whether an area improves on another. */
export class VQAreaFuncData {
  static readonly VQAreaFuncItemKey = VQAreaFuncItemKey;

  /** No area changes the treasure pot. */
  static checkJubao(_current: Area, _compare: Area): boolean {
    return false;
  }

  /** The best quality that has a chance, from 1. */
  static getJuBaoShowQua(rates: readonly number[]): number {
    return Math.max(1, rates.findLastIndex((rate) => rate !== 0) + 1);
  }

  static checkDogPlace(current: Area, compare: Area): boolean {
    if (!current?.dogplace_add) return false;
    if (!compare?.dogplace_add) return true;
    return VQAreaFuncData.getDogPlaceOutChange(outputOf(compare), outputOf(current));
  }

  static getDogPlaceOutChange(old: readonly ItemPair[], next: readonly ItemPair[]): boolean {
    const before = new Map(old);
    return (
      old.length !== next.length ||
      next.some(([id, amount]) => amount > (before.get(id) ?? -Infinity))
    );
  }
}

export const outputOf = (area: Area | null): ItemPair[] =>
  VQDogPlaceTbl.getCfg(area?.dogplace_add ?? 0)?.power ?? [];

export const edgesOf = (control: UIObject): Pick<AreaFuncTip, "pos" | "top"> => ({
  pos: control.localToGlobal(control.width / 2, control.height),
  top: control.localToGlobal().y,
});

/** Opens the tip under a control, with the rows of one kind that an area brings. */
export function explainArea(
  control: UIObject,
  areaTbl: VQAreaTbl | null,
  key: VQAreaFuncItemKey,
  name = "",
): void {
  const tip = {
    ...edgesOf(control),
    areaTbl,
    otherData: { key, gap: 12, col: 1 },
    name,
    icon: "",
    checkShow: null,
  };
  E.ins.event(EventName.VQ_AREA_FUNC_OPEN_OR_CLOSE_VIEW, [tip]);
}

export function explainUnder(control: UIObject, words: string): void {
  explainArea(control, null, VQAreaFuncItemKey.other_desc, words);
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_AREA_FUNC_OPEN_OR_CLOSE_VIEW]: [tip: AreaFuncTip];
  }
}
