/** The deck's cells: how many a stage has, and which is unlocked next. */
import { CollectionDeckData } from "../../../../message/game/CollectionMsg";
import { VQCollectibleSettingTbl, VQCollectibleSlotTbl } from "../../../tbl";

export enum CollectionSlotStage {
  First = 1,
  /** The last one that the settings have a size for. */
  End = 5,
}

/** Open from the start. */
export const FIRST_CELLS = 6;

export function stageCells(stage: number): number {
  const row = VQCollectibleSettingTbl.getCfg();
  if (!row) return 0;
  return [row.slot1, row.slot2, row.slot3, row.slot4, row.slot5][stage - 1] ?? row.slot1;
}

/** The function that opens the stage; the first needs none. */
export function stageGate(stage: number): number | undefined {
  const row = VQCollectibleSettingTbl.getCfg();
  return [row?.slot2function, row?.slot3function, row?.slot4function, row?.slot5function][
    stage - 2
  ];
}

/** The highest stage whose gate is open. */
export function openStage(isOpen: (gate: number) => boolean): number {
  for (let stage = CollectionSlotStage.End; stage > CollectionSlotStage.First; stage--) {
    const gate = stageGate(stage);
    if (gate === undefined || isOpen(gate)) return stage;
  }
  return CollectionSlotStage.First;
}

export const deckSide = (stage: number): number => Math.floor(Math.sqrt(stageCells(stage)));

/** Counted within the stage's square. */
export function unlockedCells({ stage, gridBitmap }: CollectionDeckData): number {
  const side = deckSide(stage);
  let count = 0;
  for (let y = 0; y < side; y++)
    for (let x = 0; x < side; x++) count += Number(CollectionDeckData.isOpen(gridBitmap, x, y));
  return count;
}

/** The row of the next cell; none while the stage is full. */
export function nextSlot(deck: CollectionDeckData): VQCollectibleSlotTbl | undefined {
  const count = unlockedCells(deck);
  return count < stageCells(deck.stage) ? VQCollectibleSlotTbl.getCfg(count + 1) : undefined;
}

/** Marks the cell of a slot row, in place. */
export function unlockCell(deck: CollectionDeckData, { pos }: VQCollectibleSlotTbl): void {
  const [x, y] = [pos[0] - 1, pos[1] - 1];
  while (deck.gridBitmap.length <= y) deck.gridBitmap.push(0);
  deck.gridBitmap[y] |= 1 << x;
}

/** Nothing without a speed-up item, or once the time is up. */
export function lessTimeNeedItemNum(lessTime: number): number | undefined {
  const saved = VQCollectibleSettingTbl.getCfg()?.Fasttime?.at(0)?.[1];
  return saved && lessTime > 0 ? Math.ceil(lessTime / saved) : undefined;
}
