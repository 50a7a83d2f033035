/*
 * Sends the collectibles requests and writes the server's records into DC.selfVo, where the state
 * lives; the class itself keeps none. A static send method builds a request and hands it to put
 * together with the type of record that answers it. When that record arrives, its handler stores
 * it first and raises an event second, so listeners read the new state. The queries work on
 * DC.selfVo at the time of the call, and leave questions of shape, type and stage to the rules
 * module.
 */
import {
  CollectionChangePresetC2GS,
  CollectionDecomposeC2GS,
  CollectionDecomposeGS2C,
  CollectionDeckData,
  CollectionDeckDataC2GS,
  CollectionIdentifyC2GS,
  CollectionIdentifyGS2C,
  CollectionItem,
  CollectionLibraryData,
  CollectionLibraryUpC2GS,
  CollectionLockC2GS,
  CollectionOneKeyDeckC2GS,
  CollectionOpenGridC2GS,
  CollectionOpenGridGS2C,
  CollectionPresetGroup,
  CollectionPresetRenameC2GS,
  CollectionSlotUseItemC2GS,
  CollectionStageChangeC2GS,
  CollectionTalent,
  CollectionTalentUpC2GS,
  CollectionTalentUpGS2C,
  CollectionUnDeckDataC2GS,
  CollectionUserData,
} from "../../../message/game/CollectionMsg";
import type { MessageBase } from "../../../message/messageBase";
import { game } from "../../game";
import { type AskOptions, askRecord } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { VQCollectibleInfoTbl, VQCollectibleSlotTbl, VQCollectibleTalentTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { tellBesides } from "../item/tellBesides";
import { costOfWay, tellSpent } from "../item/tellSpent";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import {
  boardOf,
  isSameShape,
  isSameType,
  meetPieces,
  openStage,
  shapeOf,
  stageCells,
  unlockedCells,
  whyNotBeside,
} from "./rules";

/** By line and column: whether a cell is unlocked and free. */
export type SimpleDeck = boolean[][];

/**
 * The player's collectibles: it keeps the record as the server tells, and sends the requests. A
 * request that gets no answer, refused or lost, ends in `VQ_COLLECTION_ASK_FAILED`, on which
 * screens let go of their locks.
 */
export class VQCollectionDataMgr {
  static get ins(): VQCollectionDataMgr {
    return single(VQCollectionDataMgr);
  }

  /**
   * Creating the instance subscribes it to the server's records, so other code should go through
   * ins instead of calling new.
   */
  constructor() {
    this.addEvents();
  }

  /**
   * Searches the deck record, not the current preset, and matches by isSameType, so the piece
   * found may have another cfgId than the one asked for.
   */
  static findDeckCollectionItem(cfgId: number): CollectionItem | undefined {
    return DC.selfVo.collectionDeckData.collectionArr.find(({ collection }) =>
      isSameType(collection.cfgId, cfgId),
    )?.collection;
  }

  static sendOpenGrid(x: number, y: number): boolean {
    const slot = VQCollectibleSlotTbl.getSlotByPos(x, y);
    // A position without a slot row sends nothing, and the caller learns it from the false.
    if (!slot) return false;
    const request = CollectionOpenGridC2GS.with({ slotCfgId: slot.slotNum });
    return put(request, CollectionOpenGridGS2C);
  }

  /**
   * True fills the current shelf and false clears it. The answer is a whole deck record, handled
   * like that of a single piece.
   */
  static sendAllDeck(isDeck: boolean): boolean {
    const presetId = DC.selfVo.collectionUserData.curPresetId;
    return put(CollectionOneKeyDeckC2GS.with({ isDeck, presetId }), CollectionDeckData);
  }

  static sendChangePresetName(name: string): boolean {
    const presetId = DC.selfVo.collectionUserData.curPresetId;
    // The answer is the one renamed group, so onPreset replaces that shelf and leaves the others
    // alone.
    return put(
      CollectionPresetRenameC2GS.with({ presetId, presetName: name }),
      CollectionPresetGroup,
    );
  }

  static sendDeck(id: string, x: number, y: number, presetId: number): boolean {
    const request = CollectionDeckDataC2GS.with({ id, pos_x: x, pos_y: y, presetId });
    return put(request, CollectionDeckData);
  }

  static sendUnDeck(id: string, presetId: number): boolean {
    return put(CollectionUnDeckDataC2GS.with({ id, presetId }), CollectionDeckData);
  }

  static sendChangePreset(presetId: number): boolean {
    return put(CollectionChangePresetC2GS.with({ presetId }), CollectionDeckData);
  }

  static sendStageChange(stage: number): boolean {
    return put(CollectionStageChangeC2GS.with({ stage }), CollectionDeckData);
  }

  static sendUseItem(useNum: number): boolean {
    return put(CollectionSlotUseItemC2GS.with({ useNum }), CollectionDeckData);
  }

  static sendIdentify(id: string): boolean {
    return put(CollectionIdentifyC2GS.with({ id }), CollectionIdentifyGS2C);
  }

  static sendLock(id: string, isLock: boolean): boolean {
    // A double tap does not unlock what it has locked.
    const options = { rests: true, about: id };
    // The answer is the piece itself, which onItem copies into the one in the bag.
    return put(CollectionLockC2GS.with({ id, isLock }), CollectionItem, options);
  }

  static sendDecomposeCollection(ids: readonly string[], itemIds: readonly number[]): boolean {
    const request = CollectionDecomposeC2GS.with({ idArr: [...ids], itemIdArr: [...itemIds] });
    return put(request, CollectionDecomposeGS2C, { alone: true });
  }

  static sendAtlasLvUp(volume: number): boolean {
    return put(CollectionLibraryUpC2GS.with({ volume }), CollectionLibraryData);
  }

  static sendUpTalent(talentId: number, oneKey: boolean): boolean {
    const request = CollectionTalentUpC2GS.with({ talentId, oneKey });
    // Read before sending, because onTalentUp overwrites the level when the answer comes. A talent
    // without a record counts as level 0.
    const before = VQCollectionDataMgr.ins.getTalentData(talentId)?.level ?? 0;
    // The price of a step stands in the row of the level it leads to: costOf(3) reads the row of
    // level 4.
    const costOf = (level: number) => VQCollectibleTalentTbl.getLevelCfg(talentId, level + 1)?.cost;
    // A double tap that lights one level does not pay for the next.
    return put(request, CollectionTalentUpGS2C, { rests: !oneKey }, ({ level }) => {
      // With oneKey the level reached is known only from the answer, so what was spent is worked
      // out from the level before and the level told.
      if (oneKey) tellSpent(costOfWay(before, level, costOf));
    });
  }

  /**
   * Takes the piece out of the bag's own array, so lists filtered from it earlier still contain
   * it. An unknown id changes nothing and gives null.
   */
  removeCollectionById(id: string): CollectionItem | null {
    const held = DC.selfVo.bagData.collectionArr;
    const at = held.findLastIndex((one) => one.id === id);
    return at < 0 ? null : held.splice(at, 1)[0];
  }

  getCollectionById(id: string): CollectionItem | undefined {
    const { bagData, collectionDeckData } = DC.selfVo;
    return (
      bagData.getCollection(id) ??
      collectionDeckData.collectionArr.find(({ collection }) => collection.id === id)?.collection
    );
  }

  getAllCollection(width = 0, height = 0): CollectionItem[] {
    return DC.selfVo.bagData.collectionArr.filter(({ cfgId }) => {
      // Pieces without a table row are dropped before their shape is asked for. A size of 0 or
      // less is no condition: width 2 with height 0 gives every piece two columns wide. The array
      // is new, but the pieces in it are the bag's own objects.
      if (!VQCollectibleInfoTbl.getCfg(cfgId)) return false;
      const [columns, lines] = shapeOf(cfgId);
      return (width <= 0 || columns === width) && (height <= 0 || lines === height);
    });
  }

  /** The highest stage that the player's functions open. */
  getOpenStage(): number {
    return openStage((gate) => VQFunctionOpenMgr.ins.isOpen(gate, false));
  }

  /** How many cells the player should see. */
  getCanUnlockSlotCount(): number {
    return stageCells(this.getOpenStage());
  }

  isStageSlotAllUnlocked(): boolean {
    // Measured by the stage in the deck record, while getCanUnlockSlotCount goes by the stage the
    // functions open. The two differ until the server has confirmed a stage change.
    return this.getUnlockSlotCount() >= stageCells(DC.selfVo.collectionDeckData.stage);
  }

  getUnlockSlotCount(): number {
    return unlockedCells(DC.selfVo.collectionDeckData);
  }

  getUnlockedSlotCount(): number {
    return this.getUnlockSlotCount();
  }

  getMyPreset(): CollectionPresetGroup | undefined {
    const { presetArr, curPresetId } = DC.selfVo.collectionUserData;
    // Undefined when no group carries the current id; the callers here then treat the shelf as
    // empty.
    return presetArr.find(({ presetId }) => presetId === curPresetId);
  }

  getMyPresetCollection(): CollectionItem[] {
    const preset = this.getMyPreset();
    return (preset?.presetArr ?? []).flatMap(({ id }) => {
      const piece = this.getCollectionById(id);
      if (!piece) console.warn(`preset ${preset?.presetId} names ${id}, which is gone`);
      // flatMap drops the empty array, so a missing piece leaves no gap and the result can be
      // shorter than the preset.
      return piece ?? [];
    });
  }

  /**
   * A piece that is itself on the shelf is among the results, since nothing leaves it out.
   */
  getSameShapeCollectionInDeck({ cfgId }: Pick<CollectionItem, "cfgId">): CollectionItem[] {
    return this.getMyPresetCollection().filter((one) => isSameShape(one.cfgId, cfgId));
  }

  getSameCfgCollectionInDeck(cfgId: number): CollectionItem | undefined {
    return this.getMyPresetCollection().find((one) => isSameType(one.cfgId, cfgId));
  }

  /** Only whether its type is still free: where it would lie is not asked. */
  checkCanDeck(id: string, showTips = false): boolean {
    const piece = this.getCollectionById(id);
    if (!piece) {
      console.error(`上阵检测,没有找到唯一ID为 ${id} 的藏品`);
      // An unknown id is refused with an entry in the log but no tip, even when showTips is set.
      return false;
    }
    const reason = whyNotBeside(this.getMyPresetCollection(), piece);
    if (reason && showTips) FloatEffect.upItems(reason);
    return !reason;
  }

  /** Only whether there is room for its shape. */
  checkCanDeckSlot(id: string): boolean {
    const piece = this.getCollectionById(id);
    if (!piece) return false;
    const [width, height] = shapeOf(piece.cfgId);
    // Looks at the current shelf as it is: nothing is moved or taken off to make room, and a piece
    // already laid there finds its own cells taken.
    return this.canDeckInSimpleData(this.getDeckSlotSimpleData(), width, height);
  }

  getDeckSlotSimpleData(): SimpleDeck {
    const places = this.getMyPreset()?.presetArr ?? [];
    const board = boardOf(DC.selfVo.collectionDeckData, places, (id) => this.getCollectionById(id));
    // The grid gives only the size; whether a cell is free is found by trying a piece of one cell
    // on it. The result is read as [y][x].
    return board
      .getGridData()
      .map((line, y) => line.map((_, x) => board.canPlaceItem({ width: 1, height: 1 }, x, y)));
  }

  /**
   * Tries each cell as the top left corner and counts through the shape line by line: at width 2,
   * number 3 is one to the right and one down. Beyond the edge the lookup gives undefined, which
   * is not true, so a shape cannot stick out. A shape without cells would fit on any cell.
   */
  canDeckInSimpleData(posMap: SimpleDeck, w: number, h: number): boolean {
    return posMap.some((line, y) =>
      line.some((_, x) =>
        Array.from({ length: w * h }, (__, at) => at).every(
          (at) => posMap[y + Math.floor(at / w)]?.[x + (at % w)] === true,
        ),
      ),
    );
  }

  getBestQualityAndLv(collectibleId: number): { quality: number; lv: number } {
    const row = VQCollectibleInfoTbl.getCfg(this.getHavedCollection(collectibleId));
    return { quality: row?.quality ?? 0, lv: row?.lv ?? 0 };
  }

  /** The best variant that the player has ever had of it; 0 for none. */
  getHavedCollection(collectibleId: number): number {
    const { haveQualityScoreArr } = DC.selfVo.collectionUserData.libraryData;
    // The first match wins, so this relies on the record naming one variant for each collectible,
    // or the best one first.
    return (
      haveQualityScoreArr.find(
        (id) => VQCollectibleInfoTbl.getCfg(id)?.collectibleId === collectibleId,
      ) ?? 0
    );
  }

  getTalentData(talentId: number): CollectionTalent | undefined {
    return DC.selfVo.collectionUserData.talentArr.find((one) => one.talentId === talentId);
  }

  getAtlasLv(volume: number): number {
    // Volumes count from 1 and the array from 0: volume 1 is entry 0. A volume without an entry
    // has level 0.
    return DC.selfVo.collectionUserData.libraryData.libraryLv[volume - 1] ?? 0;
  }

  getAtlasScore(volume: number): number {
    return DC.selfVo.collectionUserData.libraryData.libraryScore[volume - 1] ?? 0;
  }

  /** The handlers of the server's records. A record is cleared after them: they keep copies. */
  private addEvents(): void {
    GSMIns.onRecord(CollectionItem, this, this.onItem);
    GSMIns.onRecord(CollectionDeckData, this, this.onDeckData);
    GSMIns.onRecord(CollectionUserData, this, this.onUserData);
    GSMIns.onRecord(CollectionPresetGroup, this, this.onPreset);
    GSMIns.onRecord(CollectionIdentifyGS2C, this, this.onIdentify);
    GSMIns.onRecord(CollectionOpenGridGS2C, this, this.onOpenGrid);
    GSMIns.onRecord(CollectionDecomposeGS2C, this, this.onDecompose);
    GSMIns.onRecord(CollectionTalentUpGS2C, this, this.onTalentUp);
    GSMIns.onRecord(CollectionLibraryData, this, this.onLibraryData);
  }

  private onItem(item: CollectionItem): void {
    const held = DC.selfVo.bagData.getCollection(item.id);
    if (!held) return;
    // The held object is updated in place, so whoever refers to it, such as the bag list on
    // screen, sees the new values. A piece that is not in the bag is ignored without an event.
    held.copydata(item);
    E.ins.event(EventName.VQ_COLLECTION_ITEM_CHANGE, [held.id]);
  }

  private onDeckData(deck: CollectionDeckData): void {
    // Must be compared before the next line replaces the old deck, or the stage would always look
    // unchanged.
    const isNewStage = deck.stage !== DC.selfVo.collectionDeckData.stage;
    DC.selfVo.collectionDeckData = deck.copyOne();
    E.ins.event(EventName.VQ_COLLECTION_DECK_DATA_CHANGE, [isNewStage]);
  }

  private onUserData(data: CollectionUserData): void {
    // Presets, talents and library are all replaced together, so references into the former record
    // go stale.
    DC.selfVo.collectionUserData = data.copyOne();
    E.ins.event(EventName.VQ_COLLECTION_PRESET_DATA_CHANGE);
  }

  private onPreset(group: CollectionPresetGroup): void {
    const { presetArr } = DC.selfVo.collectionUserData;
    const at = presetArr.findIndex(({ presetId }) => presetId === group.presetId);
    if (at < 0) return;
    // Put back at the same index, because the bag view names a shelf by its place in this array.
    presetArr[at] = group.copyOne();
    E.ins.event(EventName.VQ_COLLECTION_PRESET_DATA_CHANGE);
  }

  private onIdentify({ id, collection }: CollectionIdentifyGS2C): void {
    const held = DC.selfVo.bagData.getCollection(id);
    if (!held) return;
    held.copydata(collection);
    E.ins.event(EventName.VQ_COLLECTION_IDENTIFY, [held.id]);
  }

  private onOpenGrid({ slotCfgId, deckData }: CollectionOpenGridGS2C): void {
    // Stored before the event, so that screens redraw with the cell already open.
    DC.selfVo.collectionDeckData = deckData.copyOne();
    const pos = VQCollectibleSlotTbl.getCfg(slotCfgId)?.pos;
    // The table counts positions from 1 and the screens from 0: [3, 2] is told as x 2, y 1.
    if (pos) E.ins.event(EventName.VQ_COLLECTION_OPEN_GRID, [pos[0] - 1, pos[1] - 1]);
  }

  private onDecompose({ idArr }: CollectionDecomposeGS2C): void {
    // All pieces are gone before the single event, so a listener does not see half of them; ids
    // that are no longer held are passed over.
    for (const id of idArr) this.removeCollectionById(id);
    E.ins.event(EventName.VQ_COLLECTION_DECOMPOSE);
  }

  private onTalentUp({ talentId, level }: CollectionTalentUpGS2C): void {
    const held = this.getTalentData(talentId);
    // The first level of a talent has no record to update, so one is added; later levels change it
    // in place.
    if (held) held.level = level;
    else DC.selfVo.collectionUserData.talentArr.push(CollectionTalent.with({ talentId, level }));
    E.ins.event(EventName.VQ_COLLECTION_TALENT_UP, [talentId, level]);
  }

  private onLibraryData(data: CollectionLibraryData): void {
    const { collectionUserData } = DC.selfVo;
    const met = data.haveQualityScoreArr.map((cfgId) =>
      CollectionItem.with({ cfgId, isIdentify: true }),
    );
    // Has to run before the library is replaced, since it sets the old record against the variants
    // in the new one. The pieces made above carry just a cfgId and serve this comparison; they do
    // not enter the bag.
    tellBesides(meetPieces(collectionUserData.libraryData, met) ?? []);
    collectionUserData.libraryData = data.copyOne();
    E.ins.event(EventName.VQ_COLLECTION_LIBRARY_DATA_CHANGE);
  }
}

/** No piece waits for the answer to another. False when nothing went out. */
function put<R extends MessageBase>(
  request: MessageBase,
  answer: (new () => R) & { KEY: string },
  options: AskOptions = {},
  onAnswer?: (record: R) => unknown,
): boolean {
  const onFailed = () => E.ins.event(EventName.VQ_COLLECTION_ASK_FAILED);
  // onFailed stands after the spread options, so a caller cannot replace it and each failure
  // reported by askRecord ends in the same event.
  return askRecord(VQCollectionDataMgr.ins, request, { answer, ...options, onFailed }, onAnswer);
}

/**
 * Adds the arguments of these events to the shared Payloads type. They must match the arrays
 * passed to E.ins.event above, in number and order.
 */
declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_COLLECTION_ITEM_CHANGE]: [id: string];
    [EventName.VQ_COLLECTION_DECK_DATA_CHANGE]: [isNewStage: boolean];
    [EventName.VQ_COLLECTION_PRESET_DATA_CHANGE]: [];
    [EventName.VQ_COLLECTION_IDENTIFY]: [id: string];
    [EventName.VQ_COLLECTION_OPEN_GRID]: [x: number, y: number];
    [EventName.VQ_COLLECTION_TALENT_UP]: [talentId: number, level: number];
    [EventName.VQ_COLLECTION_DECOMPOSE]: [];
    [EventName.VQ_COLLECTION_LIBRARY_DATA_CHANGE]: [];
    [EventName.VQ_COLLECTION_ASK_FAILED]: [];
  }
}

declare module "../../game" {
  interface Game {
    VQCollectionDataMgr: typeof VQCollectionDataMgr;
  }
}
// Registers the class, not an instance, so the static send methods can be reached through game as
// well as through ins.
game.VQCollectionDataMgr = VQCollectionDataMgr;
