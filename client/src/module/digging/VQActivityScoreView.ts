/*
 * Binds the layered shop to the crystal mine: rows from its table, state and purchases through
 * DiggingCtr. Each DiggingUserData record that arrives runs refresh again.
 */
import { GameSocketManager } from "../../../loginmodule/manager/GameSocketManager";
import { DiggingUserData } from "../../../message/game/DiggingMsg";
import { UI_VQActivityScoreView } from "../../../res/ui/VQDigging";
import { DiggingShopTbl } from "../../tbl";
import { DiggingCtr } from "./DiggingCtr";
import { DiggingData } from "./DiggingData";
import type { LayerShopRow, LayerShopState } from "./rules/layerShop";
import { LayerShopView } from "./LayerShopView";

/** The shop of the crystal mine. */
export class VQActivityScoreView extends LayerShopView {
  static override ui = UI_VQActivityScoreView;
  protected readonly currencies = 53;
  protected readonly rows = DiggingShopTbl.getAllCfg();

  protected get layer(): number {
    // Stays 0 until the info has come; the change to the real layer then makes the shop sort its
    // rows again.
    return DiggingData.ins.info?.layer ?? 0;
  }

  /**
   * Listens before it asks, then draws at once with what is already known.
   */
  override onEnable(): void {
    GameSocketManager.ins.onRecord(DiggingUserData, this, this.refresh);
    DiggingCtr.requireInfo();
    this.refresh();
  }

  protected stateOf(row: LayerShopRow): LayerShopState {
    return DiggingCtr.checkShopState(row);
  }

  protected buy(id: number): void {
    DiggingCtr.buyShop(id);
  }
}
