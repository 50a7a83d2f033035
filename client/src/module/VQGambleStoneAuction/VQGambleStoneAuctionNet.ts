/*
 * Sends the auction's commands and turns granted replies into state. The handlers attached in init
 * unpack the JSON texts of a reply, write them into the shared auction data and fire events, by
 * which the views learn that they must redraw. Views send through the same object and use the
 * optional callback for their own follow-up. The order inside the handlers matters, because
 * several compare the old state with the new before overwriting it.
 */
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson, type InventoryText, toJson } from "../../../message/commands";
import { FunctionOpenType, StoneTalkAction, TradeRecordAction } from "../../../message/enums";
import type { Plain } from "../../../message/json";
import type { cEmail } from "../../../message/vq/auctionData";
import type { GambleAuctionData } from "../../../message/vq/gambleStone";
import { ask, type AskOptions, type Request } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { UnderWay } from "../../manager/UnderWay";
import { single } from "../../single";
import { announceRecord } from "../VQAuctionCompany/records";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { CUT_MAIL } from "./rules";
import { isNews, stoneOf, templateOf, VQGambleStoneAuctionData } from "./VQGambleStoneAuctionData";

type AuctionCommand =
  | eCmdType.ga_update
  | eCmdType.ga_auction
  | eCmdType.ga_setHeart
  | eCmdType.ga_history
  | eCmdType.ga_chatList;

/** The auction's side of the connection. It writes what comes into `VQGambleStoneAuctionData`. */
export class VQGambleStoneAuctionNet {
  static get ins(): VQGambleStoneAuctionNet {
    return single(VQGambleStoneAuctionNet);
  }

  private readonly data = VQGambleStoneAuctionData.ins;
  /** Those of the login are no news. */
  private hasRecords = false;
  private readonly claiming = new UnderWay();

  init(): void {
    GSMIns.onGranted(eCmdType.ga_update, this, this.onUpdate)
      .onGranted(eCmdType.ga_auction, this, this.onBid)
      .onGranted(eCmdType.ga_setHeart, this, this.onHeart)
      .onGranted(eCmdType.ga_history, this, this.onHistory)
      .onGranted(eCmdType.ga_chatList, this, this.onChat);
    E.ins.on(EventName.FUNCTION_OPEN, this, this.onFunctionOpen);
  }

  /** `done` runs once it is granted, while `owner` lives. */
  send<T extends AuctionCommand>(
    owner: object,
    command: T,
    request: Request<NoInfer<T>> & AskOptions,
    done?: () => unknown,
  ): boolean {
    // The boolean matters to callers: the cutting bench retries a second later when it gets false.
    return ask<T>(owner, command, request, done);
  }

  /** Takes the money of these records. */
  claim(guids: readonly string[]): void {
    // The request carries left, the guids handed to the callback. The same end is given for
    // failure and for success, so the claim is closed either way.
    this.claiming.ask(guids, (left, end) => {
      const value: [TradeRecordAction] = [TradeRecordAction.Claim];
      const request = { value, strvalue: [toJson(left)] as [string], onFailed: end };
      return this.send(this, eCmdType.ga_history, request, end);
    });
  }

  private onFunctionOpen(id: number): void {
    if (id === FunctionOpenType.GambleStone) this.send(this, eCmdType.ga_update, { quiet: true });
  }

  private onUpdate({ value1, value2 }: Granted<eCmdType.ga_update>): void {
    const [, stones, guests, day] = value1;
    this.data.nextOpening = value2[1];
    // Has to be read before setting is overwritten; afterwards both sides of the comparison would
    // be equal and the change would go unannounced.
    const hadStones = this.data.setting !== undefined;
    this.data.setting = day ? fromJson(day) : undefined;
    // The entrance on the camp site is that of the live stones.
    if (hadStones !== (this.data.setting !== undefined))
      E.ins.event(EventName.VQ_GAMBLE_STONE_DATA_CHANGED);
    // These are new objects, so whoever kept an entry of the old list has to look it up again by
    // its stoneId.
    this.data.auctionList = fromJson(stones);
    // A reply without guests leaves the former ones seated.
    if (guests) this.data.guests = fromJson(guests);
    E.ins.event(EventName.VQ_GAMBLE_STONE_AUCTION_UPDATE);
  }

  private onBid({ value1: [, inv, stone] }: Granted<eCmdType.ga_auction>): void {
    const { stoneId, isBid } = fromJson(stone);
    // Only isBid is merged here; the other fields of the entry stay as they are.
    this.focus(stoneId, { isBid });
    this.takeInventory(inv);
  }

  private onHeart({ value1: [, inv, stone] }: Granted<eCmdType.ga_setHeart>): void {
    const fresh = fromJson(stone);
    // Here the whole stone of the reply is merged, the new heartNum included.
    this.focus(fresh.stoneId, fresh);
    this.takeInventory(inv);
  }

  private focus(stoneId: string, fresh: Partial<Plain<GambleAuctionData>>): void {
    const entry = this.data.find(stoneId);
    // The entry is changed in place, so views that hold it see the new values at once. A stone
    // that is no longer in the list is ignored and fires nothing.
    if (entry) E.ins.event(EventName.VQ_GAMBLE_STONE_AUCTION_FOCUS, [Object.assign(entry, fresh)]);
  }

  private takeInventory(inv: InventoryText): void {
    if (inv) DC.onInventoryData(fromJson(inv));
  }

  private onHistory({ value1: [, records, inv] }: Granted<eCmdType.ga_history>): void {
    const list = fromJson(records);
    // Must run before mailMap is replaced, because announce tells new records from known ones by
    // that map. The first reply only fills it.
    if (this.hasRecords) this.announce(list);
    this.hasRecords = true;
    // Rebuilt from the reply alone: a record that is missing there disappears, and an open bench
    // for it closes.
    this.data.mailMap = Object.fromEntries(list.map((record) => [record.emailGuid, record]));
    this.takeInventory(inv);
    const waiting = list.filter(isNews);
    const stones = waiting.filter((record) => stoneOf(record)).length;
    // With five records waiting, two of them about stones, the three counts become 5, 2 and 3.
    VQReddotManager.ins.setReddotCount(VQReddotConst.gambleStoneRecord, waiting.length);
    VQReddotManager.ins.setReddotCount(VQReddotConst.gambleStoneAuctionRecord, stones);
    VQReddotManager.ins.setReddotCount(
      VQReddotConst.gambleStoneAuctionTrade,
      waiting.length - stones,
    );
    E.ins.event(EventName.VQ_GAMBLE_STONE_AUCTION_HISTORY);
  }

  /** What has come since, but for what the player himself has just brought about. */
  private announce(records: readonly cEmail[]): void {
    for (const record of records) {
      // A known guid is skipped even if its record has changed, so each further cut of a stone
      // stays silent.
      if (record.emailGuid in this.data.mailMap || templateOf(record) === CUT_MAIL) continue;
      announceRecord(record);
    }
  }

  private onChat(reply: Granted<eCmdType.ga_chatList>): void {
    const [, kind] = reply.value2;
    const [, stoneId, text] = reply.value1;
    const lines = fromJson(text);
    const { chatMap } = this.data;
    // A Read reply replaces what was known of the stone, while other kinds add their lines to the
    // end. The event carries just the lines of this reply.
    chatMap[stoneId] =
      kind === StoneTalkAction.Read ? lines : [...(chatMap[stoneId] ?? []), ...lines];
    E.ins.event(EventName.VQ_GAMBLE_STONE_AUCTION_CHAT, [kind, stoneId, lines]);
  }
}

/**
 * Merges the payloads of two events into the interface of the event manager. The order in each
 * tuple is the order of the listener's parameters, as in _onChatListUpdate of the yard.
 */
declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_GAMBLE_STONE_AUCTION_FOCUS]: [stone: Plain<GambleAuctionData>];
    [EventName.VQ_GAMBLE_STONE_AUCTION_CHAT]: [
      kind: StoneTalkAction,
      stoneId: string,
      lines: { nickname: string; str: string }[],
    ];
  }
}
