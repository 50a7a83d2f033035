import {
  GambleAuctionBase,
  type GambleAuctionChatData,
  GambleAuctionData,
} from "../../../client/message/vq/gambleStone";
import { VQGambleAuctionFakeTbl, VQGambleStoneAuctionTbl } from "../../../client/src/tbl";
import type { Player } from "../../Player";
import { storedClass } from "../../state";

/** The bidders of the table have user names too, which no account can have. */
const RIVAL = "rival-";

/** A stone under the hammer. The auction holds the stake of its highest bidder. */
export class AuctionStone {
  /** As nobody sees it before it is cut: with its jade and all its signs. */
  readonly whole = new GambleAuctionBase();
  isSold = false;
  /** Cut before its buyer's eyes, and so to be seen by everybody. */
  isOpen = false;
  readonly bidders: string[] = [];
  /** The price at which each watcher wants to be told. */
  readonly hearts = new Map<string, number>();
  /** Rows of `VQGambleAuctionFake` that like this one, and when one of them looks at it again. */
  rivals: number[] = [];
  looksAt = 0;
  /** The newest last. */
  lines: GambleAuctionChatData[] = [];

  get id(): string {
    return this.whole.stoneId;
  }

  get row(): VQGambleStoneAuctionTbl {
    return VQGambleStoneAuctionTbl.getCfg(this.whole.gsaId)!;
  }

  shownTo({ username, server }: Player): GambleAuctionData {
    const { whole, isOpen } = this;
    const seen = Object.assign(new GambleAuctionData(), whole, {
      isBid: this.bidders.includes(username),
      heartNum: this.hearts.get(username) ?? 0,
    });
    if (!isOpen) Object.assign(seen, { gaId: 0, jiazhi: 0, signs: [], jiazhiArr: [] });
    const rival = rivalNamed(whole.username);
    if (rival) {
      const { name: nickname, headIcon, cLv } = rival;
      return Object.assign(seen, { nickname, headIcon, cLv });
    }
    const leader = server.findPlayer(whole.username)?.data;
    if (!leader) return seen;
    const { nickname, headIcon, headUrl, cLv, curTitle } = leader;
    return Object.assign(seen, { nickname, headIcon, headUrl, cLv, curTitle });
  }
}

storedClass("AuctionStone", AuctionStone);

export const rivalName = (id: number): string => `${RIVAL}${id}`;

export const rivalNamed = (username: string): VQGambleAuctionFakeTbl | undefined =>
  username.startsWith(RIVAL)
    ? VQGambleAuctionFakeTbl.getCfg(Number(username.slice(RIVAL.length)))
    : undefined;
