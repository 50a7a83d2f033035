import { nextSlot, openStage, unlockCell } from "../../../client/src/module/VQCollection/rules";
import { ExploreType, FunctionOpenType } from "../../../client/message/enums";
import type { Player } from "../../Player";
import { grant } from "../../player";
import { furnishDeck, identifyPiece, settleCollectibles } from "../../player/collectibles";
import { hasEarnedFunction } from "../../player/functions";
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
  const count = Math.floor(data.shipGrade / LEVELS_A_PIECE);
  const level = findLevel(
    data.vq_exploreChapterData.exploreDic[ExploreType.explore].curExploreChapterId,
  );
  for (let cells = count * CELLS_A_PIECE; cells > 0; cells--) {
    const slot = nextSlot(deck);
    if (slot) unlockCell(deck, slot);
  }
  const finds = Array.from({ length: count }, (): [number, number] => [
    drawVariant(resident, level),
    1,
  ]);
  grant(resident, finds);
  for (const piece of data.bagData.collectionArr)
    if (!piece.isIdentify) identifyPiece(resident, piece);
  fillDeck(resident, deckGroup(resident, 1));
  settleCollectibles(resident);
}
