import type { PointLike } from "../../../../engine";
import { tweenMs } from "../../../../engine";
import { UI_CaveGoldEff } from "../../../res/ui/VQGuildWorldCave";
import { ItemMgr } from "../item/ItemMgr";

const FLIGHT_MS = 520;

/** Coins on a cell of the cave. */
export class CaveGoldEff extends UI_CaveGoldEff.Base {
  override onConstruct(): void {
    this.m_icon.url = ItemMgr.getItemIcon("CAVEGOLD");
  }

  /** To where the purse is, in the measure of its parent. */
  fly({ x, y }: PointLike): void {
    this.touchable = false;
    const to = { x: x - this.width / 2, y: y - this.height / 2, alpha: 0.4 };
    tweenMs.to(this, to, FLIGHT_MS, { onComplete: () => this.dispose() });
  }
}
UI_CaveGoldEff.bind(CaveGoldEff);
