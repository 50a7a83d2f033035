/*
 * Answers the requests about collectibles that go beyond laying them out: identifying, locking,
 * breaking up, naming and switching presets, raising talents and atlas volumes. Handlers check the
 * request first, then pay or change the player's data, and send the changed records last. Changes
 * to the preset in use, the talents or the volumes are followed by settling, before the answer
 * goes out. The deck's own requests and the upkeep on waking, on answering and for growing
 * residents are hooked up in the same place.
 */
import { FunctionOpenType } from "../../../client/message/enums";
import {
  CollectionChangePresetC2GS,
  CollectionDecomposeC2GS,
  CollectionDecomposeGS2C,
  CollectionIdentifyC2GS,
  CollectionIdentifyGS2C,
  CollectionLibraryUpC2GS,
  CollectionLockC2GS,
  CollectionPresetRenameC2GS,
  CollectionTalent,
  CollectionTalentUpC2GS,
  CollectionTalentUpGS2C,
} from "../../../client/message/game/CollectionMsg";
import { InventoryAddGS2C } from "../../../client/message/game/Inventory";
import {
  idsOnShow,
  LONGEST_DECK_NAME,
  whyNoTalent,
} from "../../../client/src/module/VQCollection/rules";
import {
  type ItemPair,
  VQCollectibleDecompositionTbl,
  VQCollectibleInfoTbl,
  VQCollectibleLibraryTbl,
  VQCollectibleTalentTbl,
  VQCollectibleTalentTreeTbl,
  VQCollectibleVolumeTbl,
} from "../../../client/src/tbl";
import { stockOf } from "../../../client/message/applyInventory";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { grant, pay, requireFunction } from "../../players";
import { furnishDeck, identifyPiece, settleCollectibles } from "../../players/collectibles";
import { Refused, refuse, refuseIf } from "../../refuse";
import { onGrowth } from "../../residents/growth";
import { isCleanName } from "../names";
import { fillCabinet } from "./residents";
import { fillAtlas } from "./atlas";
import { deck, deckGroup, ownPiece, sendDeck } from "./deck";

/** Every request may name each piece of the bag once. */
const distinct = <T>(list: readonly T[]): readonly T[] =>
  new Set(list).size === list.length ? list : refuse(Refused.BadRequest);

/** Collectibles: identified, laid on the deck, locked, broken up; their atlas and talents. */
export function collectibles(server: GameServer): void {
  deck(server);
  server.onWake(furnishDeck);
  server.onAnswered(fillAtlas);
  onGrowth(server, fillCabinet);
  server.onRecord(CollectionIdentifyC2GS, collectionIdentify);
  server.onRecord(CollectionLockC2GS, collectionLock);
  server.onRecord(CollectionDecomposeC2GS, collectionDecompose);
  server.onRecord(CollectionPresetRenameC2GS, collectionPresetRename);
  server.onRecord(CollectionChangePresetC2GS, collectionChangePreset);
  server.onRecord(CollectionTalentUpC2GS, collectionTalentUp);
  server.onRecord(CollectionLibraryUpC2GS, collectionLibraryUp);
}

const require = (player: Player) =>
  requireFunction(player, FunctionOpenType.Collection, player.server.now);

function collectionIdentify(player: Player, { id }: CollectionIdentifyC2GS): void {
  const piece = ownPiece(player, id);
  if (piece.isIdentify) refuse(Refused.AlreadyClaimed);
  // Identifying comes first, then the atlas is brought up to date, and only then is the score
  // read. In another order the answer could carry a score without this piece.
  identifyPiece(player, piece);
  fillAtlas(player);
  const { libraryScore } = player.data.collectionUserData.libraryData;
  // The score is copied, so the record doesn't share its list with the player's data.
  player.send(
    CollectionIdentifyGS2C.with({ id, collection: piece, libraryScore: [...libraryScore] }),
  );
}

function collectionLock(player: Player, { id, isLock }: CollectionLockC2GS): void {
  const piece = ownPiece(player, id);
  piece.isLock = Boolean(isLock);
  player.send(piece);
}

/**
 * Breaks up whole pieces and kinds of fragments in one request. Everything is checked before the
 * first payment, so one bad entry refuses the whole lot and nothing is lost.
 */
function collectionDecompose(player: Player, { idArr, itemIdArr }: CollectionDecomposeC2GS): void {
  if (idArr.length + itemIdArr.length === 0) refuse(Refused.BadRequest);
  // A repeated id would otherwise yield its materials twice for one piece.
  const pieces = distinct(idArr).map((id) => ownPiece(player, id));
  const laid = idsOnShow(player.data.collectionUserData);
  if (pieces.some(({ id, isLock }) => isLock || laid.has(id))) refuse("藏品已锁定或正在陈列");
  const kinds = distinct(itemIdArr).map(
    (id) => VQCollectibleDecompositionTbl.getCfg(id) ?? refuse(Refused.BadRequest),
  );
  // One of each kind is enough, because the kinds are distinct and each is charged once.
  if (kinds.some(({ id }) => stockOf(player.data, id) <= 0)) refuse(Refused.TooFewItems);

  // A kind of fragment gives its row once, for one fragment.
  const paid = pay(
    player,
    kinds.map(({ id }): ItemPair => [id, 1]),
  );
  const { bagData } = player.data;
  // The pieces themselves are still held in `pieces`, so their yield can be worked out after they
  // have left the bag.
  bagData.collectionArr = bagData.collectionArr.filter(({ id }) => !idArr.includes(id));
  const gains = [
    ...pieces.flatMap(({ cfgId }) => VQCollectibleInfoTbl.getCfg(cfgId)?.decomposition ?? []),
    ...kinds.flatMap(({ decomposition }) => decomposition),
  ];
  // With no fragments the payment was made on an empty list, and there is nothing to tell the
  // client.
  if (kinds.length > 0) player.send(paid);
  player.send(grant(player, gains));
  player.send(CollectionDecomposeGS2C.with({ idArr: [...idArr] }));
}

function collectionPresetRename(
  player: Player,
  { presetId, presetName }: CollectionPresetRenameC2GS,
): void {
  require(player);
  const group = deckGroup(player, presetId);
  // Trimmed first, so a name of blanks alone counts as empty and blanks at the ends don't use up
  // the length.
  const name = presetName.trim();
  if (!name) refuse(Refused.NameEmpty);
  if (name.length > LONGEST_DECK_NAME) refuse(Refused.NameTooLong);
  if (!isCleanName(name)) refuse(Refused.NameForbidden);
  group.name = name;
  player.send(group);
}

function collectionChangePreset(player: Player, { presetId }: CollectionChangePresetC2GS): void {
  require(player);
  // Called only for its refusal: an unknown preset must not become the current one.
  deckGroup(player, presetId);
  player.data.collectionUserData.curPresetId = presetId;
  // Must come after the switch, so that the player is settled with the new preset and the deck
  // sent below matches it.
  settleCollectibles(player);
  player.send(player.data.collectionUserData);
  sendDeck(player);
}

function collectionTalentUp(player: Player, { talentId, oneKey }: CollectionTalentUpC2GS): void {
  require(player);
  // Raising many levels at one tap is a feature of its own with its own gate, besides that of the
  // collectibles.
  if (oneKey) requireFunction(player, FunctionOpenType.CollectionTalentQuick, player.server.now);
  const level = raiseTalent(player, talentId, Boolean(oneKey));
  settleCollectibles(player);
  player.send(CollectionTalentUpGS2C.with({ talentId, level }));
}

function collectionLibraryUp(player: Player, { volume }: CollectionLibraryUpC2GS): void {
  require(player);
  const { data } = player;
  const row = VQCollectibleVolumeTbl.getAllCfg().find((one) => one.volume === volume);
  if (!row) refuse(Refused.BadRequest);
  // A volume may have several conditions, and a title too low for one of them is enough to refuse.
  if (row.open.some(([, title]) => data.cLv < title)) refuse(Refused.TitleTooLow);
  const { libraryData } = data.collectionUserData;
  // Volumes count from 1 and the list from 0. A volume never raised has no entry and stands at
  // level 0.
  const level = libraryData.libraryLv[volume - 1] ?? 0;
  // The cost is looked up under the present level. Where the table has none, the volume can't rise
  // further.
  const cost = VQCollectibleLibraryTbl.getCfgByVolumeAndLv(volume, level)?.cost;
  if (!cost) refuse(Refused.TopLevel);
  // The score is only looked at: it goes on counting for the next level.
  if ((libraryData.libraryScore[volume - 1] ?? 0) < cost[0][1]) refuse(Refused.ConditionUnmet);
  // Fills the gaps before this volume, so the list has no holes. Raising volume 3 first turns an
  // empty list into 0, 0, 0 and then 0, 0, 1.
  for (let at = 0; at < volume; at++) libraryData.libraryLv[at] ??= 0;
  libraryData.libraryLv[volume - 1] = level + 1;
  settleCollectibles(player);
  player.send(libraryData);
}

/** One level, or as many as the stock pays for. Gives the new level. */
function raiseTalent(player: Player, talentId: number, isOneKey: boolean): number {
  const { data } = player;
  const { talentArr } = data.collectionUserData;
  const levelOf = (id: number) => talentArr.find((one) => one.talentId === id)?.level ?? 0;
  const node = VQCollectibleTalentTreeTbl.getCfg(talentId) ?? refuse(Refused.BadRequest);
  // Judges whether the talent may rise at all, by the title and the levels of other talents,
  // before anything is paid.
  refuseIf(whyNoTalent(talentId, data.cLv, levelOf));
  let level = levelOf(talentId);
  // A level without a row costs nothing, and an empty cost passes the stock check below. It is the
  // node's highest level that ends the loop.
  const costOf = (lv: number) => VQCollectibleTalentTbl.getLevelCfg(talentId, lv)?.cost ?? [];
  const paid = new InventoryAddGS2C();
  // The first level is paid unasked, so too small a stock refuses the request. Further levels are
  // tried only when the stock covers them: at 10 a level and 25 in stock, two are raised and 5
  // remain.
  do {
    paid.addInv(pay(player, costOf(level + 1)), false);
    level++;
  } while (
    isOneKey &&
    level < node.maxLv &&
    costOf(level + 1).every(([key, amount]) => stockOf(data, key) >= amount)
  );
  // The level is stored once, after all payments. Until then only the local `level` is up to date.
  const held = talentArr.find((one) => one.talentId === talentId);
  if (held) held.level = level;
  else talentArr.push(CollectionTalent.with({ talentId, level }));
  player.send(paid);
  return level;
}
