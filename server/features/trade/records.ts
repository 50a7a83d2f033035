/** The trade records of both houses: what a player is told, and what waits for him there. */
import { stockOf } from "../../../client/message/applyInventory";
import { eCmdType, fromJson, type InventoryText, toJson } from "../../../client/message/commands";
import {
  enumInvZ7Z8Str,
  enumShopLimitType,
  TradeRecordAction,
} from "../../../client/message/enums";
import { InventoryAddGS2C } from "../../../client/message/game/Inventory";
import { ACData, cEmail, splitTradeText, UNCLAIMED } from "../../../client/message/vq/auctionData";
import { VQAuctionCompanySettingTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Answer, Player } from "../../Player";
import { playerState } from "../../state";
import { book } from "../../players";
import { MOST_OF_ANYTHING } from "../../players/inventory";
import { Refused, refuse } from "../../refuse";
import { distinctIn } from "../../requests";
import { hasEnded } from "../shops/periods";

/** The state in a record's `str`. */
const SETTLED = 0;

const ledgerOf = playerState("tradeRecords", () => ({
  records: [] as cEmail[],
  account: new ACData(),
  written: 0,
}));

interface News {
  /** A row of the mail table, and what fills its gaps. */
  template: number | undefined;
  values: (string | number)[];
  /** The lot or offer. */
  guid: string;
  /** Not booked: the claim does that. */
  reward?: InventoryAddGS2C;
  /** He was there, and has seen it. */
  isRead?: boolean;
}

export function tradeRecords(server: GameServer): void {
  server.onEnter((player) => sendRecords(player, server.now));

  server.onCommand(eCmdType.ac_history, (player, [action], [guids]) => {
    const ledger = ledgerOf(player);
    const named = guids ? distinctIn(guids) : [];
    const chosen = ledger.records.filter(({ emailGuid }) => named.includes(emailGuid));
    let inv: InventoryText = "";
    if (action === TradeRecordAction.Read) for (const record of chosen) record.isRead = true;
    else if (action === TradeRecordAction.Claim) inv = toJson(claim(player, chosen));
    else if (action === TradeRecordAction.Delete)
      discard(player, (record) => chosen.includes(record));
    else if (action !== TradeRecordAction.List) refuse(Refused.BadRequest);
    return answer(player, server.now, action, inv);
  });
}

/** A resident reads no records: what he gains leaves the market. */
export function tell(player: Player | undefined, now: number, news: News): void {
  if (!player || player.isResident) return;
  const { template = 0, values, guid, reward, isRead = false } = news;
  const ledger = ledgerOf(player);
  ledger.records.unshift(
    Object.assign(new cEmail(), {
      emailGuid: `${player.id}_${++ledger.written}`,
      modelId: template,
      modelStr: [template, ...values].join("|"),
      rewardStr: reward ? toJson(reward) : "",
      timestamp: now,
      guid,
      str: `${reward ? UNCLAIMED : SETTLED}|`,
      isRead,
    }),
  );
  sendRecords(player, now);
}

/**
 * Books what comes back unasked, and gives it for the push, which tells of it in passing. What he cannot
 * hold waits in the record.
 */
export function handBack(
  player: Player,
  now: number,
  news: News & { reward: InventoryAddGS2C },
): InventoryText {
  const fits = canHold(player, news.reward);
  tell(player, now, fits ? { ...news, reward: undefined } : news);
  if (!fits) return "";
  return toJson(Object.assign(book(player, news.reward), { z7z8Str: enumInvZ7Z8Str.floatingText }));
}

/** Gives the gain back, not booked, or refuses it. */
export function requireRoom(player: Player, gain: InventoryAddGS2C): InventoryAddGS2C {
  return canHold(player, gain) ? gain : refuse(Refused.BagFull);
}

/** The income begins anew with each month. */
export function accountOf(player: Player, now: number): ACData {
  const { account } = ledgerOf(player);
  if (hasEnded(enumShopLimitType.month, account.t, player, now)) account.gNum = 0;
  account.t = Math.max(account.t, now);
  return account;
}

function claim(player: Player, records: cEmail[]): InventoryAddGS2C {
  const waiting = records.filter(isUnclaimed);
  if (waiting.length === 0) refuse(Refused.AlreadyClaimed);
  const inv = new InventoryAddGS2C();
  for (const record of waiting) {
    const reward = new InventoryAddGS2C().copydata(fromJson(record.rewardStr));
    if (!canHold(player, reward)) continue;
    inv.addInv(book(player, reward));
    Object.assign(record, { str: `${SETTLED}|`, isRead: true });
  }
  return waiting.every(isUnclaimed) ? refuse(Refused.BagFull) : inv;
}

/** Booking cuts a gain at the most that an amount can be; what players trade must arrive whole. */
export function canHold({ data }: Player, { currencyArr, itemArr }: InventoryAddGS2C): boolean {
  return (
    currencyArr.every(({ key, val }) => stockOf(data, key) + val <= MOST_OF_ANYTHING) &&
    itemArr.every(({ id, num }) => stockOf(data, id) + num <= MOST_OF_ANYTHING)
  );
}

/** A record stays as long as something waits in it. */
function discard(player: Player, isUnwanted: (record: cEmail) => boolean): void {
  const ledger = ledgerOf(player);
  ledger.records = ledger.records.filter((record) => isUnclaimed(record) || !isUnwanted(record));
}

function isUnclaimed({ str }: cEmail): boolean {
  return splitTradeText(str).state === UNCLAIMED;
}

function sendRecords(player: Player, now: number): void {
  player.push(eCmdType.ac_history, answer(player, now, TradeRecordAction.List, ""));
}

function answer(
  player: Player,
  now: number,
  action: TradeRecordAction,
  inv: InventoryText,
): Answer<eCmdType.ac_history> {
  const keptFor = VQAuctionCompanySettingTbl.mail_delet ?? Infinity;
  discard(player, ({ timestamp }) => timestamp + keptFor <= now);
  return {
    numbers: [action],
    texts: [toJson(ledgerOf(player).records), toJson(accountOf(player, now)), inv],
  };
}
