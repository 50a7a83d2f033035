/*
 * Keeps the client's picture of the auction house, and turns the player's actions there into
 * server commands. The static side sends requests and reads the state held by the `DC` instance;
 * the handlers bound in `init` write the replies into that state and raise events for the views.
 * The lots live in three lists keyed by `AuctionList`, and one lot may stand in several, so a
 * changed lot is merged into each list that a handler names. A timer sweeps ended lots out between
 * replies.
 */
import { timer } from "../../../../engine/core";
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import {
  eCmdType,
  fromJson,
  type Parsed,
  type InventoryText,
  type Json,
  toJson,
} from "../../../message/commands";
import { AuctionAction, AuctionList, TradeRecordAction } from "../../../message/enums";
import {
  ACData,
  type AuctionData,
  type AuctionGoods,
  type cEmail,
} from "../../../message/vq/auctionData";
import { FloatEffect } from "../../module/floatText/FloatEffect";
import { VQAuctionCompanySettingTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { game } from "../../game";
import { ask } from "../ask";
import { E } from "../E";
import { EventName } from "../EventName";
import { FGUIManager, type FUIBase, UINameConst } from "../FGUI";
import { UnderWay } from "../UnderWay";
import { DC, GSMIns } from "./DC";
import { dropEnded, findListing, mergeListing, refill, SWEEP_MS } from "./listings";
import { MythicalBeast } from "./MythicalBeast";
import { launchCount } from "./rules/trade";

type Lots = AuctionData[] | null | undefined;

/** The auction house: the lots on show, the player's own, those he follows, and his trade records. */
export abstract class AuctionHouse extends MythicalBeast {
  static get acCurrShowACArr(): AuctionData[] {
    // Hands out the live array, not a copy: what a caller changes here changes the shared state.
    return DC.auction.lots[AuctionList.Page];
  }

  static get acMyFollowACArr(): AuctionData[] {
    return DC.auction.lots[AuctionList.Followed];
  }

  static get acMyShowACArr(): AuctionData[] {
    return DC.auction.lots[AuctionList.Own];
  }

  /** From 1. */
  static get acCurrPageNum(): number {
    return DC.auction.page;
  }
  static set acCurrPageNum(page: number) {
    // Changes only the local number and sends nothing; the next reply for the `Page` list
    // overwrites it.
    DC.auction.page = page;
  }

  static get acTotalPageNum(): number {
    return DC.auction.pages;
  }

  /** The trade records of both houses, the newest first. */
  static get acAllEmailDataArr(): cEmail[] {
    return DC.auction.records;
  }

  static get acData(): ACData {
    return DC.auction.account;
  }

  static get acLaunchCount(): number {
    // Worked out afresh at each read, since it depends on the server time.
    return launchCount(VQAuctionCompanySettingTbl, DC.selfVo, ServerTime.serverTime);
  }

  static reqACUpdate(
    list: AuctionList,
    page = 1,
    sort = 0,
    order = 1,
    filterIds?: number[] | null,
    search = "",
  ): void {
    // No filter travels as an empty string, whether `filterIds` is missing, null or an empty
    // array; `[7, 9]` travels as the text `[7,9]`.
    const filters = filterIds?.length ? toJson(filterIds) : "";
    GSMIns.send(eCmdType.ac_update, [list, page, sort, order], [filters, search]);
  }

  /** `data` is the JSON text of the goods to put up, or the guid of the lot to take down. */
  static reqACItems(reqType: AuctionAction, data: string, type = 0, price = 0): void {
    const putsUp = reqType === AuctionAction.PutUp;
    // Both cases come down to one guid, by which the open window is matched later. The id of goods
    // may be a number, hence `String`.
    const guid = putsUp ? String(fromJson(data as Json<AuctionGoods>).id) : data;
    const close = () => closeLaunch(guid);
    // Stays false until `ask` has returned, so a failure reported during the call itself leaves
    // the window open.
    let isSent = false;
    // Without an answer the lists tell what became of it: the window would offer it once more.
    const onFailed = (error?: string) => {
      // A refusal that carries an error also leaves the window open, so that the player can try
      // again.
      if (isSent && error === undefined) close();
    };
    // Type and price go along only when putting up; for taking down they are dropped, even if the
    // caller gave them.
    const value: [AuctionAction, number?, number?] = putsUp ? [reqType, type, price] : [reqType];
    const request = { value, strvalue: [data] as [string], onFailed };
    isSent = ask(DC, eCmdType.ac_items, request, close);
  }

  static reqACHistory(type: TradeRecordAction, guids: string[] = []): void {
    const send = (chosen: string[], onEnd?: () => void) => {
      // Without guids the string part is left out altogether, rather than sent as an empty JSON
      // list.
      const strvalue: [] | [Json<string[]>] = chosen.length > 0 ? [toJson(chosen)] : [];
      // `onEnd` serves for success and failure alike, so a claim that fails is also reported as
      // ended to `claiming`.
      return ask(DC, eCmdType.ac_history, { value: [type], strvalue, onFailed: onEnd }, onEnd);
    };
    if (type === TradeRecordAction.Claim) DC.auction.claiming.ask(guids, send);
    else send(guids);
  }

  static updateAC(list: Lots, listing: AuctionData | null | undefined): void {
    mergeListing(list, listing);
  }

  /** Removes the lots that have ended, and tells whether there were any. */
  static checkAC(list: Lots): boolean {
    return dropEnded(list);
  }

  static getAC(list: Lots, guid: string): AuctionData | null {
    return findListing(list, guid);
  }

  /**
   * One object for all auction state. Page and page count start at 1, so the getters give usable
   * numbers before the first reply.
   */
  private readonly auction = {
    lots: {
      [AuctionList.Own]: [],
      [AuctionList.Followed]: [],
      [AuctionList.Page]: [],
    } as Record<AuctionList, AuctionData[]>,
    page: 1,
    pages: 1,
    records: [] as cEmail[],
    claiming: new UnderWay(),
    account: new ACData(),
  };

  override init(): void {
    super.init();
    GSMIns.onGranted(eCmdType.ac_update, this, this.onACUpdate)
      .onGranted(eCmdType.ac_auction, this, this.onACAuction)
      .onGranted(eCmdType.ac_setHeart, this, this.onACSetHeart)
      .onGranted(eCmdType.ac_oneHistory, this, this.onACOneHistory)
      .onGranted(eCmdType.ac_history, this, this.onACHistory)
      .onGranted(eCmdType.ac_items, this, this.onACItems)
      .onGranted(eCmdType.ac_currencyChg, this, this.onAcCurrencyChg);
    timer.loop(SWEEP_MS, this, this.refreshACArr);
  }

  refreshACArr(): void {
    // `filter` is used for its side effect too: it runs `dropEnded` on all three lists, where
    // `some` would stop at the first that lost a lot. The event goes out only if a list changed.
    const swept = Object.values(this.auction.lots).filter(dropEnded);
    if (swept.length > 0) E.ins.event(EventName.VQ_AC_UPDATE);
  }

  onACUpdate({
    value2: [, list, page, pages],
    value1: [, lots],
  }: Granted<eCmdType.ac_update>): void {
    refill(this.auction.lots[list], fromJson(lots) ?? []);
    // Replies for the own or followed lots carry page numbers as well; taking those over would
    // upset the paging of the lots on show.
    if (list === AuctionList.Page) Object.assign(this.auction, { page, pages });
    E.ins.event(EventName.VQ_AC_UPDATE);
  }

  onACAuction({ value1: [, inv, lot] }: Granted<eCmdType.ac_auction>): void {
    this.endBidding(inv, lot, [AuctionList.Page, AuctionList.Followed], "竞价成功");
  }

  onACSetHeart({ value1: [, inv, lot] }: Granted<eCmdType.ac_setHeart>): void {
    const lists = [AuctionList.Page, AuctionList.Own, AuctionList.Followed];
    const { heartNum, isBid, guid } = fromJson(lot) ?? {};
    this.endBidding(inv, lot, lists, heartNum === 0 ? "那就当没想过" : "心理价设置成功");
    // Goes on only when the price was reset to 0 and the player has no bid on the lot. With
    // `heartNum` 0 and `isBid` true the lot remains followed.
    if (heartNum !== 0 || isBid) return;
    // The server tells only of lots that he follows: what stayed here would grow stale.
    const followed = this.auction.lots[AuctionList.Followed];
    // Must come after `endBidding`, which merges this same lot into the followed list.
    const others = followed.filter((one) => one.guid !== guid);
    refill(followed, others);
  }

  onACOneHistory({ value1: [, guid, bids] }: Granted<eCmdType.ac_oneHistory>): void {
    E.ins.event(EventName.VQ_AC_UPDATE_HISTORY, [guid, fromJson(bids)]);
  }

  onACHistory({ value1: [, records, account, inv] }: Granted<eCmdType.ac_history>): void {
    refill(this.auction.records, fromJson(records));
    // Copies into the existing `ACData`, so references got earlier through `acData` stay current.
    this.auction.account.copydata(fromJson(account));
    this.onInventoryData(fromJson(inv));
    E.ins.event(EventName.VQ_AC_UPDATE_HISTORY_ALL);
  }

  onACItems({ value2: [, action], value1: [, text] }: Granted<eCmdType.ac_items>): void {
    // With an empty text nothing is moved and no notice floats up, but the views are still told to
    // refresh.
    if (text) {
      if (action === AuctionAction.PutUp) {
        // An item has a number for its id, and leaves the bag by a delta of its own.
        const { id } = fromJson(text as Json<AuctionGoods>);
        if (typeof id === "string") {
          game.VQCollectionDataMgr?.ins.removeCollectionById(id);
          // To the cabinet it has gone like one that was broken up.
          E.ins.event(EventName.VQ_COLLECTION_DECOMPOSE);
        }
        FloatEffect.upItems("上架成功");
      } else {
        this.onInventoryData(fromJson(text as InventoryText));
        FloatEffect.upItems("下架成功");
      }
    }
    E.ins.event(EventName.VQ_AC_UPDATE);
  }

  onAcCurrencyChg({ value1: [, inv] }: Granted<eCmdType.ac_currencyChg>): void {
    this.onInventoryData(fromJson(inv));
  }

  /**
   * Shared end of a bid and of a price setting: books the inventory change, merges the lot into
   * the given lists, then closes the bid window if it still shows this lot.
   */
  private endBidding(
    inv: InventoryText,
    lot: Json<AuctionData> | "",
    lists: AuctionList[],
    notice: string,
  ): void {
    this.addInventoryToC(fromJson(inv));
    for (const list of lists) mergeListing(this.auction.lots[list], fromJson(lot));
    FloatEffect.upItems(notice);
    const { uiName } = UINameConst.VQAuctionCompanyBidView;
    if (isAbout(uiName, fromJson(lot)?.guid)) FGUIManager.ins.closePanel(uiName);
  }
}

/** On a slow line the player may have gone on to other goods, whose window stays. */
function isAbout(uiName: string, guid: string | undefined): boolean {
  const shown = FGUIManager.ins.getActivePanel<FUIBase>(uiName)?.data as unknown[] | undefined;
  // The third entry of the panel's data is compared with the guid. Without a guid the answer is
  // true, so the window is closed whatever it shows; with a guid but no open panel it is false.
  return !guid || shown?.[2] === guid;
}

/** With the question that a quick hand has called up once more. */
function closeLaunch(guid: string): void {
  // Checked once, before anything closes, because the answer is read from the launch window
  // itself.
  if (!isAbout(UINameConst.VQAuctionCompanyLaunchView.uiName, guid)) return;
  for (const { uiName } of [
    UINameConst.VQAuctionCompanyDialogView,
    UINameConst.VQAuctionCompanyLaunchView,
  ])
    FGUIManager.ins.closePanel(uiName);
}

/**
 * Types the event's payload as the pair that `onACOneHistory` sends: the guid, then the bids
 * already parsed. Both must change together.
 */
declare module "../E" {
  interface Payloads {
    [EventName.VQ_AC_UPDATE_HISTORY]: [
      guid: string,
      bids: Parsed<Granted<eCmdType.ac_oneHistory>["value1"][2]>,
    ];
  }
}
