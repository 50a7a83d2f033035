/*
 * Ties three pages of the souls to their entries in UINameConst and gives two of them the requests
 * that they send. Each request method packs its arguments into one command for ask and hands back
 * the boolean that ask returns. The plate requests share the command horcrux2: the first number
 * tells the action, the second the colour, and strvalue carries stones or ids as JSON.
 */
import { eCmdType, toJson } from "../../../message/commands";
import { SoulPlateAction } from "../../../message/enums";
import type { HorcruxColor } from "../../../message/enums";
import { ask } from "../../manager/ask";
import { UINameConst } from "../../manager/FGUI";
import { PageCtrlBase } from "../../manager/FGUI/PageCtrlBase";
import type { Placement } from "./rules/layout";
import type { VQHQHunHuanView } from "./VQHQHunHuanView";
import type { VQHQHunLingView } from "./VQHQHunLingView";

/** The pages of the souls. Each request calls `onFailed` when the server refuses it or the line is cut. */
type OnFailed = () => unknown;

export class VQHQHunLingPageCtrl extends PageCtrlBase<VQHQHunLingView> {
  override uiInfo = UINameConst.VQHQHunLingView;

  /** A `count` of 0 raises the layer of ten. */
  onLighting(lv: number, layer: number, lit: number, count: number, onFailed?: OnFailed): boolean {
    return ask(this, eCmdType.horcrux4, {
      value: [lv, layer, lit, count],
      alone: true,
      onFailed,
    });
  }
}

export class VQHQHunHuanPageCtrl extends PageCtrlBase<VQHQHunHuanView> {
  override uiInfo = UINameConst.VQHQHunHuanView;

  installStoneArr(
    colour: HorcruxColor,
    placements: readonly Placement[],
    onFailed?: OnFailed,
  ): boolean {
    // The column goes before the row: stone 7 at row 2, column 3 is sent as [7, 3, 2].
    const stones = placements.map(({ stone, col, row }): [number, number, number] => [
      stone.id,
      col,
      row,
    ]);
    return ask(this, eCmdType.horcrux2, {
      value: [SoulPlateAction.Set, colour],
      strvalue: [toJson(stones)],
      onFailed,
    });
  }

  /**
   * Ids are enough to take stones off; no places are sent.
   */
  unInstallStoneArr(colour: HorcruxColor, ids: number[], onFailed?: OnFailed): boolean {
    return ask(this, eCmdType.horcrux2, {
      value: [SoulPlateAction.TakeOff, colour],
      strvalue: [toJson(ids)],
      onFailed,
    });
  }

  raisePlate(colour: HorcruxColor, level: number, onFailed?: OnFailed): boolean {
    return ask(this, eCmdType.horcrux2, {
      value: [SoulPlateAction.Raise, colour, level],
      strvalue: [],
      isLast: true,
      onFailed,
    });
  }
}

/**
 * It has no requests of its own, since VQHQZhaoHunView starts them itself.
 */
export class VQHQZhaoHunPageCtrl extends PageCtrlBase {
  override uiInfo = UINameConst.VQHQZhaoHunView;
}
