import type { UIObject } from "../../../../engine";
import type { Pairs } from "../../../res/ui/VQCommon";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import type { ItemPair } from "../../tbl";
import { mergePairs } from "../item/rules";

const STOCK_EVENTS = [EventName.STOCK_CHANGED, EventName.INIT_SELFSETOVER];

/** A cost that an object shows. It is drawn again at every change of the stock while that is on stage. */
export class Bill {
  /** Equal keys are summed: two entries that are each affordable may not be so together. */
  pairs: ItemPair[] = [];

  constructor(
    private readonly owner: UIObject,
    private readonly draw: () => void,
  ) {}

  isCovered(tellsWhatLacks: boolean): boolean {
    return DC.chkItemCostEnough(this.pairs, tellsWhatLacks);
  }

  set(pairs: Pairs, times = 1): void {
    this.pairs = mergePairs(pairs ?? [])
      .map(([key, count]): ItemPair => [key, count * times])
      .filter(([, count]) => count > 0);
    this.follow();
    this.draw();
  }

  /** For the owner, when it enters or leaves the stage. */
  stageChanged(): void {
    if (this.follow()) this.draw();
  }

  private follow(): boolean {
    const follows = this.owner.onStage && this.pairs.length > 0;
    for (const event of STOCK_EVENTS) {
      if (follows) E.ins.on(event, this.owner, this.draw);
      else E.ins.off(event, this.owner, this.draw);
    }
    return follows;
  }
}
