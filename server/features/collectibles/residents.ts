/*
 * Furnishes a resident's cabinet to match his level: it opens the stage and cells, draws the
 * pieces he lacks, identifies them and lays the strongest. Running it again is harmless, because
 * it adds only what is missing and stops early when the bag holds enough.
 */
import {
  FIRST_CELLS,
  nextSlot,
  openStage,
  unlockCell,
} from "../../../client/src/module/VQCollection/rules";
import { ExploreType, FunctionOpenType } from "../../../client/message/enums";
import type { Player } from "../../Player";
import { grant } from "../../players";
import { furnishDeck, identifyPiece, settleCollectibles } from "../../players/collectibles";
import { hasEarnedFunction } from "../../players/functions";
import { deckGroup, fillDeck } from "./deck";
import { drawVariant, findLevel } from "./finds";

const LEVELS_A_PIECE = 4;
const CELLS_A_PIECE = 3;

/** A resident's cabinet holds what a free player of his level has found. */
export function fillCabinet(resident: Player): void {
  const { data, server } = resident;
  const isOpen = (gate: number) => hasEarnedFunction(resident, gate, server.now);
  if (!isOpen(FunctionOpenType.Collection)) return;
  furnishDeck(resident);
  const deck = data.collectionDeckData;
  deck.stage = openStage(isOpen);
  // At grade 42 this gives 10 pieces, and so 30 cells beyond the first ones.
  const count = Math.floor(data.shipGrade / LEVELS_A_PIECE);
  const level = findLevel(
    data.vq_exploreChapterData.exploreDic[ExploreType.explore].curExploreChapterId,
  );
  const cells = FIRST_CELLS + count * CELLS_A_PIECE;
  // Each unlocking moves `nextSlot` on. The loop ends at the target or when the stage has no more
  // cells.
  for (let slot = nextSlot(deck); slot && slot.slotNum <= cells; slot = nextSlot(deck))
    unlockCell(deck, slot);
  const missing = Math.max(count - data.bagData.collectionArr.length, 0);
  if (missing === 0) return;
  const finds = Array.from({ length: missing }, (): [number, number] => [
    drawVariant(resident, level),
    1,
  ]);
  grant(resident, finds);
  for (const piece of data.bagData.collectionArr)
    if (!piece.isIdentify) identifyPiece(resident, piece);
  // Needs the pieces identified, and only writes the preset, so settling has to follow.
  fillDeck(resident, deckGroup(resident, 1));
  settleCollectibles(resident);
}
