import type { Callback } from "../../../../engine/core";
import { EventName } from "../../manager/EventName";
import type { WarnLayerEm } from "./DontShowWarnMgr";
import { TipsDataBase } from "./TipsDataBase";

export enum TipsSelectType {
  Question = 0,
  /** It has the confirm button only. */
  Notice = 1,
}

/** The standard confirm dialog. An empty title or label shows the usual one. */
export class TipsSelectData extends TipsDataBase {
  readonly eventName = EventName.TIPS_SELECT_VIEW;

  /** Markup: set other players' names in with `marked`. */
  context = "";
  /** A second, smaller line. */
  context_next = "";
  type: number = TipsSelectType.Question;
  btnConfirmName = "";
  btnCancelName = "";
  btnConfirmHandle: Callback | null | undefined = null;
  /** Offers not to ask this again. */
  dontShowWarnType: WarnLayerEm | null = null;
  /** Up to which it stays muted. */
  price: number | undefined = undefined;

  override reset(): void {
    this.context = this.context_next = this.btnConfirmName = this.btnCancelName = "";
    this.type = TipsSelectType.Question;
    this.btnConfirmHandle = this.dontShowWarnType = null;
    this.price = undefined;
  }
}
