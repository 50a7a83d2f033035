/** Laying pieces out, and unlocking the deck's cells. */
import { FunctionOpenType, ServerCounter } from "../../../client/message/enums";
import {
  type CollectionItem,
  type CollectionPresetGroup,
  CollectionDeckDataC2GS,
  CollectionOneKeyDeckC2GS,
  CollectionOpenGridC2GS,
  CollectionOpenGridGS2C,
  CollectionSlotUseItemC2GS,
  CollectionStageChangeC2GS,
  CollectionUnDeckDataC2GS,
} from "../../../client/message/game/CollectionMsg";
import {
  lay,
  lessTimeNeedItemNum,
  nextSlot,
  placesOf,
  stageGate,
  strongestPlaces,
  unlockCell,
  whyNotLaid,
} from "../../../client/src/module/VQCollection/rules";
import { VQCollectibleSettingTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { count, pay, requireFunction } from "../../players";
import { presetBoard, settleCollectibles, startNextCell } from "../../players/collectibles";
import { Refused, refuse, refuseIf } from "../../refuse";
import { wholeNumber } from "../../requests";

/**
 * Ids come from the client and may be out of date. A piece that is no longer in the bag ends the
 * request, so callers always go on with a real one.
 */
export const ownPiece = ({ data }: Player, id: string): CollectionItem =>
  data.bagData.getCollection(id) ?? refuse(Refused.Outdated);

/**
 * An unknown preset counts as a malformed request, not as outdated data.
 */
export const deckGroup = ({ data }: Player, id: number): CollectionPresetGroup =>
  data.collectionUserData.presetArr.find(({ presetId }) => presetId === id) ??
  refuse(Refused.BadRequest);

export const sendDeck = (player: Player): void => player.send(player.data.collectionDeckData);

/** The preset, then the deck: whoever waits for the deck finds both as they are. */
function answer(player: Player, group: CollectionPresetGroup): void {
  // The callers must have written the new places into the group by now, as settling goes by the
  // player's data as it stands.
  settleCollectibles(player);
  player.send(group);
  sendDeck(player);
}

export function deck(server: GameServer): void {
  server.onRecord(CollectionDeckDataC2GS, collectionDeckData);
  server.onRecord(CollectionUnDeckDataC2GS, collectionUnDeckData);
  server.onRecord(CollectionOneKeyDeckC2GS, collectionOneKeyDeck);
  server.onRecord(CollectionOpenGridC2GS, collectionOpenGrid);
  server.onRecord(CollectionSlotUseItemC2GS, collectionSlotUseItem);
  server.onRecord(CollectionStageChangeC2GS, collectionStageChange);
}

/**
 * The gate for the handlers here, called before they look at the request. Changing the stage is
 * the exception and asks for the gate of that stage instead.
 */
const require = (player: Player) =>
  requireFunction(player, FunctionOpenType.Collection, player.server.now);

/**
 * The board is built from the preset and changed apart from it. The preset is written only after
 * the piece is accepted, so a refusal leaves the layout as it was.
 */
function collectionDeckData(
  player: Player,
  { id, pos_x, pos_y, presetId }: CollectionDeckDataC2GS,
): void {
  require(player);
  const group = deckGroup(player, presetId);
  const piece = ownPiece(player, id);
  refuseIf(whyNotLaid(piece));
  const board = presetBoard(player, group);
  // Asked before laying, as afterwards the board holds the piece either way. Moving a piece that
  // already lies is not counted as a new deed.
  const isNew = !board.getItem(id);
  refuseIf(lay(board, piece, pos_x, pos_y));
  group.presetArr = placesOf(board);
  if (isNew) count(player, ServerCounter.Collectibles);
  answer(player, group);
}

function collectionUnDeckData(player: Player, { id, presetId }: CollectionUnDeckDataC2GS): void {
  require(player);
  const group = deckGroup(player, presetId);
  const board = presetBoard(player, group);
  // Looks the id up on the board rather than in the bag, so a piece that was already taken off is
  // refused as outdated.
  if (!board.removeItem(id)) refuse(Refused.Outdated);
  group.presetArr = placesOf(board);
  answer(player, group);
}

function collectionOneKeyDeck(
  player: Player,
  { isDeck, presetId }: CollectionOneKeyDeckC2GS,
): void {
  require(player);
  const group = deckGroup(player, presetId);
  if (isDeck) {
    // Only ids that were not there before count. If a and b lay there and now a and c do, one is
    // counted.
    const before = new Set(group.presetArr.map(({ id }) => id));
    fillDeck(player, group);
    const laid = group.presetArr.filter(({ id }) => !before.has(id)).length;
    if (laid > 0) count(player, ServerCounter.Collectibles, laid);
  } else group.presetArr = [];
  answer(player, group);
}

function collectionOpenGrid(player: Player, { slotCfgId }: CollectionOpenGridC2GS): void {
  require(player);
  const board = player.data.collectionDeckData;
  const slot = nextSlot(board) ?? refuse(Refused.TopLevel);
  // Cells open in a fixed order, so the request must name the very next one. A second tap for a
  // cell already opened is refused before anything is paid.
  if (slot.slotNum !== slotCfgId) refuse(Refused.Outdated);
  if (player.server.now < board.openTime) refuse(Refused.TooEarly);
  // Paid before unlocking, so a player who can't pay keeps the cell closed.
  player.send(pay(player, slot.cost));
  unlockCell(board, slot);
  // Must follow the unlocking, since the next cell to wait for is known only then.
  startNextCell(player);
  player.send(CollectionOpenGridGS2C.with({ slotCfgId, deckData: board }));
}

function collectionSlotUseItem(player: Player, { useNum }: CollectionSlotUseItemC2GS): void {
  const { server } = player;
  require(player);
  const board = player.data.collectionDeckData;
  // Without a number of items for the remaining time there is nothing to shorten, and nothing is
  // paid.
  const need = lessTimeNeedItemNum(board.openTime - server.now) ?? refuse(Refused.Outdated);
  const [item, saved] = VQCollectibleSettingTbl.getCfg()?.Fasttime[0] ?? refuse(Refused.NotOpen);
  // He may have chosen while more was needed.
  const used = Math.min(wholeNumber(useNum, 1), need);
  player.send(pay(player, [[item, used]]));
  // The time saved may exceed what is left, so the result is held at the present moment.
  board.openTime = Math.max(board.openTime - used * saved, server.now);
  sendDeck(player);
}

function collectionStageChange(player: Player, { stage }: CollectionStageChangeC2GS): void {
  const board = player.data.collectionDeckData;
  const gate = stageGate(stage) ?? refuse(Refused.BadRequest);
  // Stages only rise. Asking for the present or a lower one is refused.
  if (stage <= board.stage) refuse(Refused.Outdated);
  requireFunction(player, gate, player.server.now);
  // A full deck has had no cell to wait for.
  const wasFull = !nextSlot(board);
  // Raised only after looking whether the deck was full, because the new stage may offer further
  // cells.
  board.stage = stage;
  // Only a deck that was full starts a wait here. Otherwise the wait already running would start
  // over.
  if (wasFull) startNextCell(player);
  sendDeck(player);
}

/**
 * The present places go into the search as well. Only the preset is changed, so callers must
 * settle the player afterwards.
 */
export function fillDeck({ data }: Player, group: CollectionPresetGroup): void {
  group.presetArr = strongestPlaces(data, group.presetArr);
}
