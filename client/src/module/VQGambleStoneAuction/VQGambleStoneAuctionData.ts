import { chance } from "../../../../engine";
import { type cEmail, splitTradeText } from "../../../message/vq/auctionData";
import type {
  GambleAuctionBase,
  GambleAuctionChatData,
  GambleAuctionData,
  GambleDay,
  GambleStoneGuest,
} from "../../../message/vq/gambleStone";
import type { Plain } from "../../../message/json";
import { single } from "../../single";
import {
  VQGambleAuctiondialogTbl,
  VQGambleAuctionFakeTbl,
  VQGambleAuctionSettingTbl,
} from "../../tbl";
import { dayStart, SECONDS_PER_DAY } from "../../utils/calendar";
import { ServerTime } from "../../utils/ServerTime";
import { STONE_MAIL, UNCLAIMED } from "./rules";

/** So many of the crowd say something about a stone that is being cut. */
const RANDOM_LINES = 6;

/** The state of the stone auction. The net writes it; the page, the records and the cutting read it. */
export class VQGambleStoneAuctionData {
  static get ins(): VQGambleStoneAuctionData {
    return single(VQGambleStoneAuctionData);
  }

  auctionList: Plain<GambleAuctionData>[] = [];
  guests: GambleStoneGuest[] = [];
  /** None on a day without an auction. */
  setting: GambleDay | undefined;
  /** When the next stones are put up; 0 if none are planned. */
  nextOpening = 0;
  /** The trade records by their ids. */
  mailMap: Record<string, cEmail> = {};
  /** What players have said about a stone, by its id. */
  readonly chatMap: Record<string, Plain<GambleAuctionChatData>[] | undefined> = {};

  get settingCfg(): VQGambleAuctionSettingTbl {
    return VQGambleAuctionSettingTbl.getCfg()!;
  }

  /** Seconds between two knocks that nobody makes. */
  get autoKnockTime(): number {
    return this.settingCfg.stonetime;
  }

  get isEnd(): boolean {
    const now = ServerTime.serverTime;
    return this.auctionList.length > 0 && this.auctionList.every(({ eT }) => eT <= now);
  }

  /** After the last hammer: the stones stay until midnight. */
  get countDown(): number {
    const now = ServerTime.serverTime;
    return dayStart(now) + SECONDS_PER_DAY - now;
  }

  /** Makes it. */
  init(): void {}

  find(stoneId: string): Plain<GambleAuctionData> | undefined {
    return this.auctionList.find((stone) => stone.stoneId === stoneId);
  }

  /** What players have said about it, and the regulars. */
  getRandomChatArr(stoneId: string): { nickName: string; content: string }[] {
    const said = (this.chatMap[stoneId] ?? []).map(({ nickname, str }) => ({
      nickName: nickname,
      content: str,
    }));
    const words = chance.shuffle([...VQGambleAuctiondialogTbl.getAllCfg()]);
    const regulars = chance.shuffle([...VQGambleAuctionFakeTbl.getAllCfg()]);
    const murmurs = regulars.slice(0, RANDOM_LINES).flatMap(({ name }, at) => {
      const row = words.at(at);
      return row ? [{ nickName: name, content: row.dialog }] : [];
    });
    return [...said, ...murmurs];
  }
}

/** The stone that a trade record speaks of; none if it is about money. */
export function stoneOf(record: cEmail): Plain<GambleAuctionBase> | undefined {
  if (templateOf(record) !== STONE_MAIL) return undefined;
  return JSON.parse(splitTradeText(record.str).payload) as Plain<GambleAuctionBase>;
}

export const templateOf = ({ modelStr }: cEmail): number => Number(modelStr.split("|")[0]);

/** Nothing is left to do: the stone is cut, or the money taken. */
export function isFinished(record: cEmail): boolean {
  const stone = stoneOf(record);
  if (stone) return stone.signs.length >= VQGambleStoneAuctionData.ins.settingCfg.hitnumber;
  return splitTradeText(record.str).state !== UNCLAIMED;
}

/** Something is left to do, or he has not seen it yet: he may have been outbid while he was away. */
export const isNews = (record: cEmail): boolean => !isFinished(record) || !record.isRead;
