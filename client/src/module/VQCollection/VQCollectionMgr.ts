import { clock } from "../../../../engine";
import type { UIComponent, UILoader } from "../../../../engine";
import { FuncModuleEnum, MODULE_GROWTH_LINES } from "../../../message/enums";
import { CollectionDeckData, CollectionItem } from "../../../message/game/CollectionMsg";
import type { SharedUserData } from "../../../message/game/OtherDataGS2C";
import { game } from "../../game";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import {
  VQCollectibleInfoTbl,
  VQCollectibleSettingTbl,
  VQCollectibleTalentTbl,
  VQCollectibleTalentTreeTbl,
  VQCollectibleTbl,
} from "../../tbl";
import { LocalUtil } from "../../utils/LocalUtil";
import { ServerTime } from "../../utils/ServerTime";
import { StringUtils } from "../../utils/StringUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { PopupType } from "../../../message/enums";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { linesPower } from "../VQProp/growthLines";
import { powerGainBy, unitPower } from "../VQProp/power";
import {
  byWorth,
  isSameShape,
  isSameType,
  isTalentPreAllMax,
  lessTimeNeedItemNum,
  nextSlot,
  pieceProps,
  PieceRating,
  priceOf,
  ratingOf,
  shapeOf,
  whyNoTalent,
  VQBagData,
} from "./rules";
import { VQCollectionDataMgr } from "./VQCollectionDataMgr";

/** The page of a cell of the deck. */
export enum DeckSlotState {
  Locked = 0,
  /** The next one, whose time is running. */
  Waiting = 1,
  /** Its time is up, and the player holds its price. */
  CanOpen = 2,
  Open = 3,
}

enum LocalKey {
  ExcludeHighPower = "vq_collectionExcludeHighPower",
  SuitMarks = "vq_collectionSuitActive",
  QuickUp = "vq_collectionQuickUp",
}

export interface CollectionTipsOptions {
  /** What is shown. */
  collectionInfo: CollectionItem;
  /** A placed one of the same type, to compare with. */
  compareInfo?: CollectionItem;
  showBtn?: boolean;
  showShare?: boolean;
  showLock?: boolean;
  /** Of one that the player does not hold: only what it is. */
  onlyShowDesc?: boolean;
}

interface CachedPower {
  power: number;
  propNum: number;
  petNum: number;
  cLv: number;
  time: number;
}

/** Powers of other players' pieces are kept for so long after their last use. */
const STRANGER_MS = 300_000;
const TALENT_ICONS = "dynamic/icon/VQcollectibleTalent/";
const DROP_ICONS = "dynamic/icon/VQdropIcon/";

/** What the collectibles are worth, and how they look. */
export class VQCollectionMgr {
  static get ins(): VQCollectionMgr {
    return single(VQCollectionMgr);
  }

  static readonly isSameType = isSameType;
  static readonly isSameShape = isSameShape;
  static readonly lessTimeNeedItemNum = lessTimeNeedItemNum;

  private readonly powers = new Map<string, CachedPower>();

  /** An empty board of the deck's size. */
  static get bagData(): VQBagData {
    const board = new VQBagData(() => DC.selfVo.collectionDeckData);
    board.init();
    return board;
  }

  static getSlotState(x: number, y: number): DeckSlotState {
    const deck = DC.selfVo.collectionDeckData;
    if (CollectionDeckData.isOpen(deck.gridBitmap, x, y)) return DeckSlotState.Open;
    const next = nextSlot(deck);
    if (next?.pos[0] !== x + 1 || next.pos[1] !== y + 1) return DeckSlotState.Locked;
    if (deck.openTime > ServerTime.serverTime) return DeckSlotState.Waiting;
    return this.canPaySlot() ? DeckSlotState.CanOpen : DeckSlotState.Locked;
  }

  /** Of the next cell. */
  static canPaySlot(): boolean {
    const next = nextSlot(DC.selfVo.collectionDeckData);
    return (
      next !== undefined &&
      (next.cost ?? []).every(([key, count]) => DC.getItemCostNum(key) >= count)
    );
  }

  /** Nothing but the time stands in the next cell's way, and he has the speed-up items that it takes. */
  static canSpeedUpSlot(): boolean {
    const left = DC.selfVo.collectionDeckData.openTime - ServerTime.serverTime;
    const need = lessTimeNeedItemNum(left);
    const item = VQCollectibleSettingTbl.getCfg()?.Fasttime?.at(0)?.[0] ?? 0;
    return need !== undefined && DC.getItemCostNum(item) >= need && this.canPaySlot();
  }

  static getCollectionScore(
    itemData: Pick<CollectionItem, "cfgId"> & Partial<CollectionItem>,
  ): PieceRating {
    return ratingOf({ affixArr: [], ...itemData } as CollectionItem);
  }

  static showTips(options: CollectionTipsOptions): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQCollectionTipsView, {
      args: options,
      showAni: enumWindowAniType.Scale,
    });
  }

  /** Somebody's piece, or a variant that is offered or promised, and has not been made yet. */
  static showVariant(infoId: number, piece?: CollectionItem): void {
    const collectionInfo = piece ?? CollectionItem.with({ cfgId: infoId, isIdentify: true });
    if (!piece) collectionInfo.price = priceOf(collectionInfo);
    const compareInfo = VQCollectionDataMgr.findDeckCollectionItem(infoId);
    VQCollectionMgr.showTips({ collectionInfo, compareInfo });
  }

  static showGetNewTips(id: string): void {
    const record = FGUITipsManager.ins.getData(EventName.VQ_COLLECTION_GET_NEW);
    E.ins.event(EventName.START_POPUP, [PopupType.CollectionGetNew, Object.assign(record, { id })]);
  }

  /** On by default, and stored at the first look. */
  get excludeHighPower(): boolean {
    const stored = LocalUtil.getAnyLocal<number>(LocalKey.ExcludeHighPower, DC.selfVo.username);
    if (stored === undefined) this.excludeHighPower = true;
    return Number(stored ?? 1) !== 0;
  }

  set excludeHighPower(isOn: boolean) {
    LocalUtil.setAnyLocal(LocalKey.ExcludeHighPower, Number(isOn), DC.selfVo.username);
  }

  /** The talent page raises a node at one tap. */
  get quickUp(): boolean {
    return LocalUtil.getAnyLocal(LocalKey.QuickUp, DC.selfVo.username) === true;
  }

  set quickUp(isOn: boolean) {
    LocalUtil.setAnyLocal(LocalKey.QuickUp, isOn, DC.selfVo.username);
  }

  /** Whether the suit has still to be seen coming together. */
  needShowSuitActive(suitId: number): boolean {
    return !suitMarks().includes(String(suitId));
  }

  setSuitActiveMark(suitId: number, v = true): void {
    const marks = suitMarks();
    const id = String(suitId);
    if (marks.includes(id) === v) return;
    const changed = v ? [...marks, id] : marks.filter((one) => one !== id);
    LocalUtil.setAnyLocal(LocalKey.SuitMarks, changed.join(","), DC.selfVo.username);
  }

  /** 0 asks for a new count. */
  getCachePower(
    id: string,
    propNum: number,
    petNum: number,
    cLv: number,
    username = DC.selfVo.username,
  ): number {
    const held = this.powers.get(cacheKey(id, username));
    const isFresh = held?.propNum === propNum && held.petNum === petNum && held.cLv === cLv;
    if (!held || !isFresh) return 0;
    held.time = clock.now;
    return held.power;
  }

  clearCachePwer(): void {
    const own = new Set(VQCollectionDataMgr.ins.getAllCollection().map(({ id }) => id));
    const oldest = clock.now - STRANGER_MS;
    const stale = [...this.powers].filter(([key, { time }]) => {
      const [id, username] = key.split(",");
      return username === DC.selfVo.username ? !own.has(id) : time < oldest;
    });
    for (const [key] of stale) this.powers.delete(key);
  }

  getCollectionIcon(infoId: number): string {
    const row = VQCollectibleInfoTbl.getCollectibleCfg(infoId);
    if (row?.icon) return `${DROP_ICONS}${row.icon}.png`;
    console.error("获取藏品图标失败,infoId:", infoId, row);
    return "";
  }

  getCollectionIcon2(id: number): string {
    const row = VQCollectibleTbl.getCfg(id);
    if (row?.icon) return `${DROP_ICONS}${row.icon}.png`;
    console.error("获取藏品图标失败,id:", id, row);
    return "";
  }

  /** In place: the best first. */
  sortCollection(list: CollectionItem[]): CollectionItem[] {
    return list.sort((one, other) => byWorth(one.cfgId, other.cfgId));
  }

  /** What the whole module adds to the player's power. */
  getCollectionPower(): number {
    return linesPower(MODULE_GROWTH_LINES[FuncModuleEnum.Collection], DC.selfVo);
  }

  /** What one piece adds for that player. */
  getPower(item: CollectionItem, userData: SharedUserData = DC.selfVo): number {
    const { username, cLv, propFight1, shipGrade } = userData;
    const propNum = unitPower(propFight1, shipGrade);
    const petNum = userData.deputyData.deputyPosArr.reduce(
      (sum, { deputy }) => sum + (deputy ? deputy.cfgId * deputy.lv : 0),
      0,
    );
    const cached = this.getCachePower(item.id, propNum, petNum, cLv, username);
    if (cached) return cached;
    const power = powerGainBy(userData)(pieceProps(item));
    // What has not been seen through yet has no power to remember.
    if (item.id && item.isIdentify)
      this.powers.set(cacheKey(item.id, username), {
        power,
        propNum,
        petNum,
        cLv,
        time: clock.now,
      });
    return power;
  }

  /** Stronger than the piece of its type on the deck; without one, whether there is room for it. */
  isBetterThanDeck(item: CollectionItem): boolean {
    const laid = VQCollectionDataMgr.findDeckCollectionItem(item.cfgId);
    if (laid) return laid.id !== item.id && this.getPower(item) > this.getPower(laid) + 1;
    return VQCollectionDataMgr.ins.checkCanDeckSlot(item.id);
  }

  getBestCollectionsInList(list: readonly CollectionItem[] | null | undefined): CollectionItem[] {
    const judged = (list ?? []).map((item) => ({ item, power: this.getPower(item) }));
    const best = Math.max(...judged.map(({ power }) => power));
    return judged
      .filter(({ power }) => StringUtils.floatPowerCompare(power, best))
      .map(({ item }) => item);
  }

  isTalentPreAllMax(talentId: number): boolean {
    return isTalentPreAllMax(talentId, levelOf);
  }

  whyNoTalent(talentId: number): string | undefined {
    return whyNoTalent(talentId, DC.selfVo.cLv, levelOf);
  }

  /** It takes another level, and he can pay for that. */
  isTalentUpgradable(talentId: number, showTips: boolean): boolean {
    const reason = this.whyNoTalent(talentId);
    if (reason && showTips) FloatEffect.upItems(reason);
    const level = levelOf(talentId);
    const cost = VQCollectibleTalentTbl.getLevelCfg(talentId, level + 1)?.cost ?? [];
    return !reason && DC.chkItemCostEnough(cost, showTips, false);
  }

  getTalentIcon(talentId: number, isDark = false): string {
    const icon = VQCollectibleTalentTreeTbl.getCfg(talentId)?.talentIcon;
    if (!icon) return "";
    const name = icon.includes(".png") ? icon.slice(0, -4) : icon;
    return `${TALENT_ICONS}${name}${isDark ? "_dark" : ""}.png`;
  }

  /** Draws its figure, over as many cells as it takes, and its frame. */
  showCollectionItem(item: CollectionItem, component: CollectionLook): void {
    const [width, height] = shapeOf(item.cfgId);
    component.set({ width: width * component.cellSide, height: height * component.cellSide });
    component.m_icon.url = this.getCollectionIcon(item.cfgId);
    component.showPiece(item);
  }
}

/** A component in which a piece can be drawn. */
export interface CollectionLook extends UIComponent {
  readonly cellSide: number;
  readonly m_icon: UILoader;
  showPiece(item: CollectionItem): void;
}

const cacheKey = (id: string, username: string): string => `${id},${username}`;

const levelOf = (talentId: number): number =>
  VQCollectionDataMgr.ins.getTalentData(talentId)?.level ?? 0;

/** A single id may have been stored as a number. */
function suitMarks(): string[] {
  const stored = LocalUtil.getAnyLocal<string | number>(LocalKey.SuitMarks, DC.selfVo.username);
  return String(stored ?? "")
    .split(",")
    .filter((id) => id !== "");
}

declare module "../../game" {
  interface Game {
    VQCollectionMgr: typeof VQCollectionMgr;
  }
}
game.VQCollectionMgr = VQCollectionMgr;
