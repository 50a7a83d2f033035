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
  bestPlaces,
  lay,
  lessTimeNeedItemNum,
  nextSlot,
  pieceProps,
  placesOf,
  stageGate,
  unlockCell,
} from "../../../client/src/module/VQCollection/rules";
import { arr2Prop } from "../../../client/src/module/VQProp/attributes";
import { unitPower } from "../../../client/src/module/VQProp/power";
import { VQCollectibleSettingTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { count, pay, requireFunction } from "../../player";
import { presetBoard, settleCollectibles, startNextCell } from "../../player/collectibles";
import { Refused, refuse } from "../../refuse";
import { wholeNumber } from "../../requests";

export const ownPiece = ({ data }: Player, id: string): CollectionItem =>
  data.bagData.getCollection(id) ?? refuse(Refused.Outdated);

export const deckGroup = ({ data }: Player, id: number): CollectionPresetGroup =>
  data.collectionUserData.presetArr.find(({ presetId }) => presetId === id) ??
  refuse(Refused.BadRequest);

export const sendDeck = (player: Player): void => player.send(player.data.collectionDeckData);

/** The preset, then the deck: whoever waits for the deck finds both as they are. */
function answer(player: Player, group: CollectionPresetGroup): void {
  settleCollectibles(player);
  player.send(group);
  sendDeck(player);
}

export function deck(server: GameServer): void {
  const require = (player: Player) =>
    requireFunction(player, FunctionOpenType.Collection, server.now);

  server.onRecord(CollectionDeckDataC2GS, (player, { id, pos_x, pos_y, presetId }) => {
    require(player);
    const group = deckGroup(player, presetId);
    const piece = ownPiece(player, id);
    if (!piece.isIdentify) refuse("先把它看清楚，再摆上去");
    const board = presetBoard(player, group);
    const isNew = !board.getItem(id);
    const trouble = lay(board, piece, pos_x, pos_y);
    if (trouble === "type") refuse("已经存在同类型藏品~");
    if (trouble) refuse(Refused.NoSpace);
    group.presetArr = placesOf(board);
    if (isNew) count(player, ServerCounter.Collectibles);
    answer(player, group);
  });

  server.onRecord(CollectionUnDeckDataC2GS, (player, { id, presetId }) => {
    require(player);
    const group = deckGroup(player, presetId);
    const board = presetBoard(player, group);
    if (!board.removeItem(id)) refuse(Refused.Outdated);
    group.presetArr = placesOf(board);
    answer(player, group);
  });

  server.onRecord(CollectionOneKeyDeckC2GS, (player, { isDeck, presetId }) => {
    require(player);
    const group = deckGroup(player, presetId);
    if (isDeck) {
      const before = group.presetArr.length;
      fillDeck(player, group);
      const more = group.presetArr.length - before;
      if (more > 0) count(player, ServerCounter.Collectibles, more);
    } else group.presetArr = [];
    answer(player, group);
  });

  server.onRecord(CollectionOpenGridC2GS, (player, { slotCfgId }) => {
    require(player);
    const board = player.data.collectionDeckData;
    const slot = nextSlot(board) ?? refuse(Refused.TopLevel);
    if (slot.slotNum !== slotCfgId) refuse(Refused.Outdated);
    if (server.now < board.openTime) refuse(Refused.TooEarly);
    player.send(pay(player, slot.cost));
    unlockCell(board, slot);
    startNextCell(player);
    player.send(CollectionOpenGridGS2C.with({ slotCfgId, deckData: board }));
  });

  server.onRecord(CollectionSlotUseItemC2GS, (player, { useNum }) => {
    require(player);
    const board = player.data.collectionDeckData;
    const need = lessTimeNeedItemNum(board.openTime - server.now) ?? refuse(Refused.Outdated);
    const [item, saved] = VQCollectibleSettingTbl.getCfg()?.Fasttime[0] ?? refuse(Refused.NotOpen);
    wholeNumber(useNum, 1, need);
    player.send(pay(player, [[item, useNum]]));
    board.openTime = Math.max(board.openTime - useNum * saved, server.now);
    sendDeck(player);
  });

  server.onRecord(CollectionStageChangeC2GS, (player, { stage }) => {
    const board = player.data.collectionDeckData;
    const gate = stageGate(stage) ?? refuse(Refused.BadRequest);
    if (stage <= board.stage) refuse(Refused.Outdated);
    requireFunction(player, gate, server.now);
    // A full deck has had no cell to wait for.
    const wasFull = !nextSlot(board);
    board.stage = stage;
    if (wasFull) startNextCell(player);
    sendDeck(player);
  });
}

/** The strongest deck that can be found of what is in the bag; what lies there stays if it is as good. */
export function fillDeck(player: Player, group: CollectionPresetGroup): void {
  const { data } = player;
  const worthOf = (piece: CollectionItem) =>
    unitPower(arr2Prop(pieceProps(piece)), data.shipGrade) + 1;
  const worthOfAll = (places: typeof group.presetArr) =>
    places.reduce((sum, { id }) => {
      const piece = data.bagData.getCollection(id);
      return sum + (piece ? worthOf(piece) : 0);
    }, 0);
  const pieces = data.bagData.collectionArr.filter(({ isIdentify }) => isIdentify);
  const best = bestPlaces(data.collectionDeckData, pieces, worthOf);
  if (worthOfAll(best) > worthOfAll(group.presetArr)) group.presetArr = best;
}
