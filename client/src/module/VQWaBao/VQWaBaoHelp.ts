/*
 * Keeps the dig counts, the wish counts, the shop's shelf and the last scroll position in one
 * shared state object, and applies the server's replies to it. init registers the handlers; from
 * then on a reply changes the state first and raises its events afterwards, so that listeners
 * already read the new counts. The questions about digging and wishing join this state with the
 * table rows and the functions of rules. The remaining methods draw gains and effects at points of
 * the stage.
 */
import {
  clamp,
  packages,
  type PointLike,
  tweenSeconds,
  type UIClip,
  type UIComponent,
  uiRoot,
} from "../../../../engine";
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType } from "../../../message/commands";
import { enumInvZ7Z8Str, UILayerType, WaBaoDropType } from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { fromJson, type InventoryText } from "../../../message/json";
import { GainLine } from "../../../res/ui/VQEffectWaBao";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager } from "../../manager/FGUI";
import { single } from "../../single";
import {
  type ItemKey,
  VQExploreEventWaBaoTbl,
  VQQualityTbl,
  VQWaBaoXuYuanRewardTbl,
} from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import type { BigGridRecord } from "./mapFile";
import {
  ACTIVE_NUM,
  dropOf,
  isDugOut,
  isFixedDrop,
  isMapOpen,
  maxWishes,
  othersCompleted,
  progressOf,
} from "./rules";

const GAIN = { appearSeconds: 0.3, riseSeconds: 1, rise: 100, leaveSeconds: 1 };

class WaBaoState {
  /**
   * By map id. Grid ids start at 1, so the count of grid 3 is at index 2.
   */
  digs: Record<number, number[]> = {};
  /**
   * By map id; a map without an entry has had no wishes.
   */
  wishes: Record<number, number> = {};
  shelf: number[] = [];
  mapPos: PointLike = { x: 0, y: 0 };
}

/** The treasure dig: the counts of each map, its commands, and its rules for the player's own maps. */
export class VQWaBaoHelp {
  static readonly ACTIVE_NUM = ACTIVE_NUM;

  /** By map: how often each of its big grids has been dug, in the order of their ids. */
  static get waBaoData(): Record<number, number[]> {
    return single(WaBaoState).digs;
  }

  /** This week's goods of the digging shop. */
  static get shelf(): readonly number[] {
    return single(WaBaoState).shelf;
  }

  /**
   * The whole state is asked for again on both events, while a dig or a wish brings only the
   * change of its own map.
   */
  static init(): void {
    GSMIns.onGranted(eCmdType.wabaoData, VQWaBaoHelp, VQWaBaoHelp._onWaBaoData)
      .onGranted(eCmdType.wabaoWa, VQWaBaoHelp, VQWaBaoHelp._onWaBaoWa)
      .onGranted(eCmdType.wabaoXuyuan, VQWaBaoHelp, VQWaBaoHelp._onWaBaoXuyuan);
    E.ins
      .on(EventName.INIT_SELFSETOVER, VQWaBaoHelp, VQWaBaoHelp._getWaBaoData)
      .on(EventName.ON_EVERY_DAY, VQWaBaoHelp, VQWaBaoHelp._getWaBaoData);
  }

  static _getWaBaoData(): void {
    GSMIns.send(eCmdType.wabaoData);
  }

  /**
   * Replaces counts, wishes and shelf together. The scroll position is not part of the reply and
   * stays as it was.
   */
  static _onWaBaoData({ value1: [, digs, wishes, shelf] }: Granted<eCmdType.wabaoData>): void {
    Object.assign(single(WaBaoState), {
      digs: fromJson(digs),
      wishes: fromJson(wishes),
      shelf: fromJson(shelf),
    });
    E.ins.event(EventName.VQ_WA_BAO_STATE_CHANGED);
  }

  /**
   * The first value brings the counts of the whole map and the gains, the second names the map and
   * the grid. The counts must be stored before the events go out, because the map window works out
   * from them what kind of find this was.
   */
  static _onWaBaoWa({ value1, value2 }: Granted<eCmdType.wabaoWa>): void {
    const [, mapId, gridId] = value2;
    const counts = fromJson(value1[1]);
    VQWaBaoHelp.waBaoData[mapId] = counts;
    VQWaBaoHelp.book(value1[2]);
    // Whoever has left the map hears of his find in passing.
    if (!E.ins.hasListener(EventName.VQ_WA_BAO_DATA_CHANGED)) DC.floatInv2(fromJson(value1[2]));
    // Goes out before the general state event: the map window first takes the gains here, or ends
    // its dig if it shows another map, and the event that follows then finds it in the right state
    // to repaint or to wait.
    E.ins.event(EventName.VQ_WA_BAO_DATA_CHANGED, [mapId, gridId, counts[gridId - 1], value1[2]]);
    E.ins.event(EventName.VQ_WA_BAO_STATE_CHANGED);
  }

  /**
   * The number of wishes is stored as it comes and not added to the old one, so handling the same
   * reply again would not raise it.
   */
  static _onWaBaoXuyuan({ value1, value2 }: Granted<eCmdType.wabaoXuyuan>): void {
    const [, mapId, wishes] = value2;
    single(WaBaoState).wishes[mapId] = wishes;
    DC.onInventoryData(fromJson(value1[1]));
    E.ins.event(EventName.VQ_WA_BAO_STATE_CHANGED);
  }

  static checkOtherGridCompleted(mapId: number): boolean {
    const row = VQExploreEventWaBaoTbl.getCfg(mapId);
    return row !== undefined && othersCompleted(row, VQWaBaoHelp.countsOf(mapId));
  }

  static isFixedDrop(row: VQExploreEventWaBaoTbl): boolean {
    return isFixedDrop(row, VQWaBaoHelp.countsOf(row.id));
  }

  static waBaoDrop(row: VQExploreEventWaBaoTbl, gridId: number): WaBaoDropType {
    return dropOf(row, VQWaBaoHelp.countsOf(row.id), gridId);
  }

  /**
   * An unknown map has a progress of 0.
   */
  static calProgress(mapId: number): number {
    const row = VQExploreEventWaBaoTbl.getCfg(mapId);
    return row ? progressOf(row, VQWaBaoHelp.countsOf(mapId)) : 0;
  }

  /**
   * Gives the stored list itself, not a copy, hence readonly. A map without an entry gives an
   * empty list.
   */
  static countsOf(mapId: number): readonly number[] {
    return VQWaBaoHelp.waBaoData[mapId] ?? [];
  }

  static getXuyuanCount(mapId: number): number {
    return single(WaBaoState).wishes[mapId] ?? 0;
  }

  static checkMaxXuyuanCount(mapId: number): boolean {
    return VQWaBaoHelp.getXuyuanCount(mapId) >= maxWishes(mapId);
  }

  /** The map is open and not dug out, and he has a shovel. */
  static canDig(row: VQExploreEventWaBaoTbl): boolean {
    const isLeft = isMapOpen(DC.selfVo, row) && !isDugOut(row, VQWaBaoHelp.countsOf(row.id));
    return isLeft && DC.getItemCostNum(row.item1) >= row.oneCount;
  }

  /** The map is open, and he has the keys for its next wish. */
  static canWish(row: VQExploreEventWaBaoTbl): boolean {
    // The price is that of the wish after those already made: with 2 made, it is looked up for the
    // 3rd. An empty price means that there is no such wish, and must not pass for a free one.
    const cost = VQWaBaoXuYuanRewardTbl.getCost(row.id, VQWaBaoHelp.getXuyuanCount(row.id) + 1);
    return isMapOpen(DC.selfVo, row) && cost.length > 0 && DC.chkItemCostEnough(cost, false);
  }

  /** There is something to do on the map. */
  static calls(row: VQExploreEventWaBaoTbl): boolean {
    return VQWaBaoHelp.canDig(row) || VQWaBaoHelp.canWish(row);
  }

  /** Where the map was scrolled to when it was last closed in this run. */
  static recordMapPos(x: number, y: number): void {
    single(WaBaoState).mapPos = { x, y };
  }

  /**
   * Stays at 0, 0 until a position has been recorded; the map window takes that as a sign to
   * centre the ground.
   */
  static getMapPos(): PointLike {
    return single(WaBaoState).mapPos;
  }

  /**
   * The lists are copied too, so a change to the offsets or the area of the copy does not reach
   * the record it came from.
   */
  static copyBigGrid(record: BigGridRecord): BigGridRecord {
    return {
      id: record.id,
      startX: record.startX,
      startY: record.startY,
      width: record.width,
      height: record.height,
      offset0: [...record.offset0],
      offset1: [...record.offset1],
      area: record.area.map(({ x, y, gridX, gridY }) => ({ x, y, gridX, gridY })),
      setBubblePos: record.setBubblePos,
    };
  }

  /** One gain rises from a point of the stage. By an edge it stays where all of it can be read. */
  static floatText(at: PointLike, key: ItemKey, count: number): void {
    const { x, y } = uiRoot.globalToLocal(at.x, at.y);
    const line = GainLine.create();
    const color = VQQualityTbl.getColor(ItemMgr.getQuality(key));
    line.m_icon.url = ItemMgr.getItemIcon(key);
    line.m_title.text = `<span style='color:${color}'>${ItemMgr.getItemName(key)}</span> x${count}`;
    line.set({ touchable: false, pivot: 0.5, pivotAsAnchor: true, alpha: 0 });
    line.sortingOrder = UILayerType.PopUp;
    // The anchor is the middle of the line, so half its width is kept free on both sides. With a
    // root 720 wide and a line of 200, an x of 30 becomes 100 and an x of 700 becomes 620. The
    // height is not limited.
    const half = line.width / 2;
    uiRoot.addChild(line).setXY(clamp(x, half, uiRoot.width - half), y);
    tweenSeconds.to(line, { alpha: 1 }, GAIN.appearSeconds);
    tweenSeconds.to(line, { y: y - GAIN.rise }, GAIN.riseSeconds);
    // Fading waits until the rise has ended, so a line lives for 2 seconds, and is disposed of at
    // the end.
    tweenSeconds.to(line, { alpha: 0 }, GAIN.leaveSeconds, {
      delay: GAIN.riseSeconds,
      onComplete: () => line.dispose(),
    });
  }

  /** At a point of the stage. Nobody is called back once the parent is gone. */
  static playWaBaoEffect(
    parent: UIComponent,
    { x, y }: PointLike,
    packageName: string,
    callback?: () => void,
  ): void {
    // The parent may have gone while the package was loading, so that is checked first. If the
    // load fails, the callback still runs, and a caller waiting for the end of the effect can go
    // on without it.
    FGUIManager.ins.loadPackage(packageName, (ok) => {
      if (parent.isDisposed) return;
      if (!ok) return callback?.();
      const effect = packages.createObject(packageName, "Effect") as UIClip;
      const at = parent.globalToLocal(x, y);
      effect.set({ pivotX: 0.5, pivotY: 0.7, pivotAsAnchor: true, scale: 2 });
      parent.addChild(effect).setXY(at.x, at.y);
      effect.setPlaySettings(0, -1, 1, -1, () => {
        effect.dispose();
        callback?.();
      });
    });
  }

  /** The screen shows what has been found. */
  private static book(text: InventoryText): void {
    // A text that holds null is read as an empty object. The source is marked before the gains are
    // handed on.
    const inv = new InventoryAddGS2C().copydata(fromJson(text) ?? {});
    inv.z7z8Str = enumInvZ7Z8Str.wabao;
    DC.addInventoryToC(inv);
  }
}

/**
 * Adds the argument lists of these events to the shared Payloads type. The order in each tuple is
 * the order in which a listener receives its arguments.
 */
declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_WA_BAO_DATA_CHANGED]: [
      mapId: number,
      gridId: number,
      count: number,
      inv: InventoryText,
    ];
    [EventName.VQ_WA_BAO_AREA_CHANGED]: [mapId: number];
    [EventName.VQ_WA_BAO_STATE_CHANGED]: [];
  }
}
