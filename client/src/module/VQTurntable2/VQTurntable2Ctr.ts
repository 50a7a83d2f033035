/*
 * Carries a roulette's turn to the server and its prize back. `turn` sends the request; `onTurned`
 * puts the prize into the stock and then tells it by event, with slot and side line. The view says
 * through `watch` which roulette is open, and that decides whether a popup is needed as well.
 */
import {
  type ExploreSubLine,
  ExploreRouletteTurnC2GS,
  ExploreRouletteTurnGS2C,
} from "../../../message/game/ExploreMapMsg";
import { PopupType } from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { askRecord } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { landOf } from "../VQBigWorld/rules";

/** The roulettes that stand on side lines of the big world. */
export class VQTurntable2Ctr {
  static get ins(): VQTurntable2Ctr {
    return single(VQTurntable2Ctr);
  }

  /** The side line whose roulette is open. */
  private watched = 0;

  constructor() {
    GSMIns.onRecord(ExploreRouletteTurnGS2C, this, this.onTurned);
  }

  /**
   * A land that is not found gives an empty list, so callers need no check of their own.
   */
  getExploreMapInfo(landId: number): readonly ExploreSubLine[] {
    return landOf(DC.selfVo, landId)?.subLineArr ?? [];
  }

  turn(view: object, subLineId: number): void {
    askRecord(view, ExploreRouletteTurnC2GS.with({ subLineId }), {
      answer: ExploreRouletteTurnGS2C,
    });
  }

  /** The open roulette shows the prize; left before the answer, the popup does. */
  watch(subLineId: number): void {
    this.watched = subLineId;
  }

  private onTurned({ subLineId, roulette, reward }: ExploreRouletteTurnGS2C): void {
    const won = new InventoryAddGS2C();
    for (const inv of reward) won.addInv(inv, false);
    DC.addInventoryToC(won);
    E.ins.event(EventName.VQ_TURNTABLE2, [roulette, won, subLineId]);
    // With 215 watched, an answer for 115 pops up; so does any answer after the view has set
    // `watched` to 0.
    if (this.watched !== subLineId)
      E.ins.event(EventName.START_POPUP, [PopupType.Settlement, [won]]);
  }
}

/**
 * The order here must match the array sent in `onTurned` and the parameters of the view's
 * `onResult`.
 */
declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_TURNTABLE2]: [slot: number, reward: InventoryAddGS2C, subLineId: number];
  }
}
