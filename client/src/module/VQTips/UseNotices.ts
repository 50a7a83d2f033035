import { enumItemType } from "../../../message/enums";
import type { ItemDecomposeMSG } from "../../../message/game/BagMsg";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { givesGoods, VQItemTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { SEASON_DEED } from "../VQSeason/rules";

/** Tells what a use has done that brings no goods, and shows on other screens only. */
export class UseNotices {
  constructor() {
    E.ins.on(EventName.DECOMPOSE_ITEM, this, this.onUsed);
  }

  private onUsed(used?: ItemDecomposeMSG): void {
    const row = VQItemTbl.getCfg(used?.itemArr.at(0)?.id ?? 0);
    if (row?.id === SEASON_DEED) FloatEffect.upItems(`通行证升到${DC.selfVo.seasonData.bp.lv}级`);
    else if (row && isSeal(row)) FloatEffect.upItems("充值双倍又能用了");
  }
}

/** It opens a double reward anew. */
export const isSeal = (row: VQItemTbl): boolean =>
  row.type === enumItemType.tp_2 && Boolean(row.effect) && !givesGoods(row);
