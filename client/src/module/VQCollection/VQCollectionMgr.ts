import { game } from "../../game";
import { CollectionDeckData } from "../../../message/game/CollectionMsg";

/** The first stage's shelf is a square of so many cells; each stage adds a row and a column. */
const FIRST_SIDE = 5;

export enum DeckSlotState {
  Open = 0,
  Locked = 3,
}

/** @standIn The collectibles' shelf. */
export class VQCollectionMgr {
  static get bagData(): { line: number; column: number } {
    const side = FIRST_SIDE - 1 + Math.max(1, VQCollectionMgr.deck.stage);
    return { line: side, column: side };
  }

  static getSlotState(x: number, y: number): DeckSlotState {
    const isOpen = CollectionDeckData.isOpen(VQCollectionMgr.deck.gridBitmap, x, y);
    return isOpen ? DeckSlotState.Open : DeckSlotState.Locked;
  }

  private static get deck(): CollectionDeckData {
    return game.DataCenter?.ins.selfVo.collectionDeckData ?? new CollectionDeckData();
  }
}
