/** What the auction tells each player: stones to cut, money that waits, prices that were reached. */
import { eCmdType, fromJson, type InventoryText, toJson } from "../../../client/message/commands";
import { enumInvZ7Z8Str, TradeRecordAction } from "../../../client/message/enums";
import { InventoryAddGS2C } from "../../../client/message/game/Inventory";
import { cEmail, splitTradeText } from "../../../client/message/vq/auctionData";
import { GambleAuctionBase } from "../../../client/message/vq/gambleStone";
import {
  CLAIMED,
  CUT_MAIL,
  STAKE,
  STONE_MAIL,
  UNCLAIMED,
} from "../../../client/src/module/VQGambleStoneAuction/rules";
import {
  VQGambleAuctionSettingTbl,
  VQGambleAuctionTbl,
  VQGambleStoneAuctionTbl,
} from "../../../client/src/tbl";
import type { Answer, Player } from "../../Player";
import { book, deltaOf } from "../../players";
import { Refused, refuse } from "../../refuse";
import { playerState } from "../../state";
import { sendMail } from "../mails";
import { canHold } from "../trade/records";

/**
 * `records` is what the client gets; `stones` stays here and holds the signs that are still to be
 * shown. `written` only goes up, so the id of a deleted record is not given out again.
 */
const ledgerOf = playerState("stoneAuctionRecords", () => ({
  /** The newest first. */
  records: [] as cEmail[],
  written: 0,
  /** The bought stones with all their signs, by the record of each. */
  stones: {} as Record<string, GambleAuctionBase>,
}));

export const auctionSettings = (): VQGambleAuctionSettingTbl => VQGambleAuctionSettingTbl.getCfg()!;

/**
 * Template 12 with the values "A" and 300 becomes `12|A|300`, which `clearAway` takes apart again
 * at the bars. A value must therefore contain no bar itself.
 */
function write(player: Player, template: number, values: (string | number)[], str: string): cEmail {
  const ledger = ledgerOf(player);
  const record = Object.assign(new cEmail(), {
    emailGuid: `${player.id}_${++ledger.written}`,
    modelId: template,
    modelStr: [template, ...values].join("|"),
    timestamp: player.server.now,
    str,
  });
  ledger.records.unshift(record);
  return record;
}

export function tell(player: Player, template: number, values: (string | number)[]): void {
  // There is nothing to take, so the record starts as claimed and may be deleted once it is no
  // longer wanted.
  write(player, template, values, `${CLAIMED}|`);
  sendRecords(player);
}

/** The stake is his again at once; what his purse cannot hold waits in the record. */
export function returnStake(
  player: Player,
  template: number,
  values: (string | number)[],
  amount: number,
): void {
  const stake = deltaOf(player, [[STAKE, amount]]);
  stake.z7z8Str = enumInvZ7Z8Str.floatingText;
  // Asked before the booking, as the answer decides both the state of the record and where the
  // money goes: into the purse now, or into `rewardStr` for `claim`.
  const fits = canHold(player, stake);
  const record = write(player, template, values, `${fits ? CLAIMED : UNCLAIMED}|`);
  if (fits) player.send(book(player, stake));
  else record.rewardStr = toJson(stake);
  sendRecords(player);
}

/** He has won a stone, and may now cut it. */
export function handOver(player: Player, stone: GambleAuctionBase): void {
  const { stone_name: name = "" } = VQGambleStoneAuctionTbl.getCfg(stone.gsaId) ?? {};
  // The record starts without signs and with the jade's basic value. `knock` fills it sign by sign
  // from the full stone, which is kept in the ledger under the id of the record.
  const seen = Object.assign(new GambleAuctionBase().copydata(stone), {
    signs: [],
    jiazhiArr: [],
    jiazhi: VQGambleAuctionTbl.getCfg(stone.gaId)?.fundamentalvalue ?? 0,
  });
  const record = write(player, STONE_MAIL, [name, stone.buyNum], `0|${toJson(seen)}`);
  ledgerOf(player).stones[record.emailGuid] = new GambleAuctionBase().copydata(stone);
  sendRecords(player);
}

/** Shows the next sign. Gives the stone once that was the last. */
export function knock(player: Player, emailGuid: string): GambleAuctionBase | undefined {
  const ledger = ledgerOf(player);
  const record = ledger.records.find((one) => one.emailGuid === emailGuid);
  // The id comes from the client. `hasOwn` keeps a name that every object inherits, such as
  // `toString`, from being taken for a stone.
  const whole = Object.hasOwn(ledger.stones, emailGuid) ? ledger.stones[emailGuid] : undefined;
  if (!record || !whole) return refuse(Refused.Outdated);
  const seen = new GambleAuctionBase().copydata(stoneIn(record));
  // The number of signs shown so far is the index of the next: with one of three shown, `at` is 1
  // and the second follows. The record itself thus remembers how far he has come.
  const at = seen.signs.length;
  seen.signs.push(whole.signs[at]);
  seen.jiazhiArr.push(whole.jiazhiArr[at]);
  seen.jiazhi = whole.jiazhiArr[at];
  const isLast = seen.signs.length === whole.signs.length;
  if (isLast) seen.eT = player.server.now;
  record.isRead = isLast;
  record.str = `0|${toJson(seen)}`;
  if (!isLast) return undefined;
  // Without its entry the record counts as finished: another knock is refused, and the player may
  // delete it.
  delete ledger.stones[emailGuid];
  const worth = deltaOf(player, [[STAKE, seen.jiazhi]]);
  // The worth is not booked here. It waits in a second record until the player claims it or
  // `clearAway` mails it.
  write(player, CUT_MAIL, cutValues(seen), `${UNCLAIMED}|`).rewardStr = toJson(worth);
  return seen;
}

const cutValues = ({ gsaId, gaId, jiazhi }: GambleAuctionBase): (string | number)[] => [
  VQGambleStoneAuctionTbl.getCfg(gsaId)?.stone_name ?? "",
  VQGambleAuctionTbl.getCfg(gaId)?.pic ?? "",
  jiazhi,
];

const stoneIn = ({ str }: cEmail): GambleAuctionBase =>
  JSON.parse(splitTradeText(str).payload) as GambleAuctionBase;

/**
 * The template is checked first, because a stone's record has a plain 0 where others carry their
 * claim state.
 */
const isWaiting = ({ str, modelId }: cEmail): boolean =>
  modelId !== STONE_MAIL && splitTradeText(str).state === UNCLAIMED;

/** A stone that is not cut yet stays, and so does money. */
const isFinished = (player: Player, record: cEmail): boolean =>
  !isWaiting(record) && !Object.hasOwn(ledgerOf(player).stones, record.emailGuid);

export function claim(player: Player, guids: unknown[]): InventoryAddGS2C {
  const waiting = ledgerOf(player).records.filter(
    (record) => guids.includes(record.emailGuid) && isWaiting(record),
  );
  // Also refused if the ids are unknown or belong to stones: nothing among them can be claimed.
  if (waiting.length === 0) refuse(Refused.AlreadyClaimed);
  const inv = new InventoryAddGS2C();
  for (const record of waiting) {
    const reward = rewardOf(record);
    // Asked again for each record, after the ones before it have been booked. What does not fit is
    // skipped and keeps waiting, while a smaller reward behind it may still go in.
    if (!canHold(player, reward)) continue;
    inv.addInv(book(player, reward));
    Object.assign(record, { str: `${CLAIMED}|`, isRead: true });
  }
  // By now the booked records no longer wait. If two of three fitted, the call succeeds with those
  // two; it is refused only if none did.
  return waiting.every(isWaiting) ? refuse(Refused.BagFull) : inv;
}

const rewardOf = ({ rewardStr }: cEmail): InventoryAddGS2C =>
  new InventoryAddGS2C().copydata(fromJson(rewardStr));

/** What has nothing to take or to cut is done with once he has seen it. */
export function noteRead(player: Player, guids: unknown[]): void {
  for (const record of ledgerOf(player).records)
    record.isRead ||= guids.includes(record.emailGuid) && isFinished(player, record);
}

export function discard(player: Player, guids: unknown[]): void {
  const ledger = ledgerOf(player);
  // An unfinished record stays without a word, even if its id was sent along.
  ledger.records = ledger.records.filter(
    (record) => !guids.includes(record.emailGuid) || !isFinished(player, record),
  );
}

/** What has been listed for its time goes. A stone is cut for its buyer, and money follows by mail. */
export function clearAway(player: Player): void {
  const ledger = ledgerOf(player);
  const { mail_delet } = auctionSettings();
  const isOver = ({ timestamp }: cEmail) => timestamp + mail_delet <= player.server.now;
  const old = ledger.records.filter(isOver);
  // Runs every minute for who is online, so it sends nothing unless something has run out.
  if (old.length === 0) return;
  for (const record of old) {
    // A missing entry means that this is no stone, or one already cut, whose worth has a record of
    // its own.
    const whole = ledger.stones[record.emailGuid] as GambleAuctionBase | undefined;
    delete ledger.stones[record.emailGuid];
    if (whole) {
      const jiazhi = whole.jiazhiArr.at(-1) ?? 0;
      const values = cutValues(Object.assign(whole, { jiazhi }));
      sendMail(player, CUT_MAIL, { values, reward: [[STAKE, jiazhi]], isPaid: true });
    } else if (isWaiting(record)) {
      // Drops the template in front: `12|A|300` leaves "A" and "300" for the mail.
      const [, ...values] = record.modelStr.split("|");
      sendMail(player, record.modelId, { values, reward: rewardOf(record), isPaid: true });
    }
  }
  ledger.records = ledger.records.filter((record) => !isOver(record));
  sendRecords(player);
}

export function sendRecords(player: Player): void {
  player.push(eCmdType.ga_history, recordsAnswer(player, TradeRecordAction.List, ""));
}

/**
 * The answer carries the whole list each time, so the client need not work out what an action has
 * changed.
 */
export function recordsAnswer(
  player: Player,
  action: TradeRecordAction,
  inv: InventoryText,
): Answer<eCmdType.ga_history> {
  return { numbers: [action], texts: [toJson(ledgerOf(player).records), inv] };
}
