/** The players' mail boxes, and the one way in which every feature sends a mail. */
import { eCmdType, toJson } from "../../client/message/commands";
import { enumInvZ7Z8Str, enumStatus, MailAction } from "../../client/message/enums";
import { InventoryAddGS2C } from "../../client/message/game/Inventory";
import { MailMsg, OneMailBase, OneMailData, UserMailList } from "../../client/message/game/MailMsg";
import { isDone, MOST_MAILS, whyNoClearing } from "../../client/src/module/VQMail/rules";
import { type ItemPair, VQMailTbl } from "../../client/src/tbl";
import { SECONDS_PER_DAY } from "../../client/src/utils/calendar";
import type { GameServer } from "../GameServer";
import type { Player } from "../Player";
import { book, deltaOf } from "../players";
import type { Rewards } from "../players/finds";
import { Refused, refuse, refuseIf } from "../refuse";
import { distinctIn, wholeNumber } from "../requests";
import { playerState } from "../state";

const DAYS_KEPT = 15;
/** Boxes that a day has earned and nobody has opened. */
const LEFT_MAIL = 1200;
/** As many contents as fit into one answer. */
const MOST_ASKED = 20;

/** The newest first. */
const boxOf = playerState("mails", () => ({
  mails: [] as OneMailData[],
  written: 0,
  /** The ids of those that hold what he has paid for. */
  paid: [] as string[],
  /** Of those that came while he was away: when he has found them; 0 as long as he stays away. */
  foundAt: {} as Record<string, number>,
}));

interface Attached {
  /** In place of the row's own bonus. */
  reward: Rewards | InventoryAddGS2C;
  /** A player has paid for it, or staked it: what is left in the mail until that runs out is handed over. */
  isPaid: boolean;
}

export type MailOptions = {
  /** Fill the gaps "{0}", "{1}" … of title and text. */
  values?: readonly (string | number)[];
} & (Attached | { reward?: undefined; isPaid?: undefined });

/**
 * Sends a row of the mail table. A resident reads no mail: to him it does nothing. What comes several times with
 * the same words while a player is away waits for him in one letter.
 */
export function sendMail(player: Player, template: number, options: MailOptions = {}): void {
  const row = VQMailTbl.getCfg(template);
  if (!row) throw new Error(`there is no mail ${template}`);
  if (player.isResident) return;
  const { values = [], reward = row.bonus, isPaid = false } = options;
  const box = boxOf(player);
  const bonus = reward instanceof InventoryAddGS2C ? reward : deltaOf(player, reward);
  const fill = (text: string) =>
    text.replace(/\{(\d+)}/g, (gap, at: string) => String(values[Number(at)] ?? gap));
  const mail = OneMailData.with({
    mailId: `${player.id}_${++box.written}`,
    mailCfgId: template,
    isGetBonus: isEmpty(bonus) ? enumStatus.def0 : enumStatus.kelingqu,
    startTime: player.server.now,
    title: fill(row.title),
    content: fill(row.text),
    bonus,
  });
  if (!player.connection) takeInSame(player, mail);
  makeRoom(player);
  if (isPaid) box.paid.push(mail.mailId);
  if (!player.connection) box.foundAt[mail.mailId] = 0;
  box.mails.unshift(mail);
  player.send(headerOf(mail));
}

/** All that the last day has left unopened lies in one letter, though each feature hands over its own. */
export function sendUnopened(player: Player, reward: Rewards): void {
  if (reward?.length) sendShare(player, LEFT_MAIL, reward);
}

/** What a moment brings in several shares lies in one letter. */
export function sendShare(player: Player, template: number, reward: Rewards): void {
  const { now } = player.server;
  const letter = boxOf(player).mails.find(
    ({ mailCfgId, startTime, isGetBonus }) =>
      mailCfgId === template && isGetBonus === enumStatus.kelingqu && startTime === now,
  );
  if (letter) letter.bonus.addInv(deltaOf(player, reward));
  else sendMail(player, template, { reward, isPaid: false });
}

/** Gives a player what still waits in these mails: he now needs it, and may never have looked. */
export function deliverMails(player: Player, template: number): void {
  const waiting = keptMails(player).filter(
    ({ mailCfgId, isGetBonus }) => mailCfgId === template && isGetBonus === enumStatus.kelingqu,
  );
  if (waiting.length === 0) return;
  claim(player, waiting);
  answer(player, MailAction.Claim, waiting);
}

export function mails(server: GameServer): void {
  server.onEnter((player) => {
    const { foundAt } = boxOf(player);
    for (const id of Object.keys(foundAt)) foundAt[id] ||= server.now;
    sendMails(player);
  });
  // Those that are too old have gone.
  server.onNewDay((player) => sendMails(player));

  server.onCommand(eCmdType.mailDatas, (player, _, [ids]) => {
    const asked = distinctIn(ids);
    wholeNumber(asked.length, 1, MOST_ASKED);
    const found = keptMails(player).filter(({ mailId }) => asked.includes(mailId));
    return { texts: ["", toJson(found)] };
  });

  server.onRecord(MailMsg, (player, { type, mailIdArr, invZ7Z8Str }) => {
    const named = new Set(mailIdArr);
    const chosen = keptMails(player).filter(({ mailId }) => named.has(mailId));
    if (chosen.length === 0) refuse("邮件已过期");
    if (type === MailAction.Read) return read(player, chosen[0]);
    if (type === MailAction.Claim) claim(player, chosen, enumInvZ7Z8Str.mail + invZ7Z8Str);
    else if (type === MailAction.Delete) discard(player, chosen);
    else refuse(Refused.BadRequest);
    answer(player, type, chosen);
  });
}

function answer(player: Player, type: MailAction, mails: readonly OneMailData[]): void {
  player.send(MailMsg.with({ type, mailIdArr: mails.map(({ mailId }) => mailId) }));
}

function read(player: Player, mail: OneMailData): void {
  mail.isRead = true;
  player.send(mail);
}

function claim(player: Player, chosen: OneMailData[], tag: string = enumInvZ7Z8Str.mail): void {
  const inv = new InventoryAddGS2C();
  for (const mail of chosen) {
    if (mail.isGetBonus === enumStatus.kelingqu) {
      inv.addInv(book(player, new InventoryAddGS2C().copydata(mail.bonus)));
      mail.isGetBonus = enumStatus.yilingqu;
    }
    mail.isRead = true;
  }
  inv.z7z8Str = tag;
  if (!isEmpty(inv)) player.send(inv);
}

/** `chosen` is left with those that go. */
function discard(player: Player, chosen: OneMailData[]): void {
  refuseIf(whyNoClearing(chosen));
  const box = boxOf(player);
  const gone = chosen.filter(isDone);
  box.mails = box.mails.filter((mail) => !gone.includes(mail));
  chosen.splice(0, chosen.length, ...gone);
}

/** A letter that has come in the same absence, with the same words, goes into this one with all that it holds. */
function takeInSame(player: Player, mail: OneMailData): void {
  const box = boxOf(player);
  const at = box.mails.findIndex(
    ({ mailId, title, content, isGetBonus }) =>
      box.foundAt[mailId] === 0 &&
      isGetBonus !== enumStatus.yilingqu && // its goods may have been handed over meanwhile
      title === mail.title &&
      content === mail.content,
  );
  if (at < 0) return;
  const [same] = box.mails.splice(at, 1);
  mail.bonus = new InventoryAddGS2C().copydata(mail.bonus); // others may have got the same one
  mail.bonus.addInv(same.bonus);
  if (!isEmpty(mail.bonus)) mail.isGetBonus = enumStatus.kelingqu;
  if (box.paid.includes(same.mailId)) box.paid.push(mail.mailId);
}

/** The oldest that he is done with goes, or else the oldest of the kind that fills the box: he is handed its goods. */
function makeRoom(player: Player): void {
  const { mails } = boxOf(player);
  if (mails.length < MOST_MAILS) return;
  const countOf = (row: number) => mails.filter(({ mailCfgId }) => mailCfgId === row).length;
  const most = Math.max(...mails.map(({ mailCfgId }) => countOf(mailCfgId)));
  const done = mails.findLastIndex(isDone);
  const gone = done < 0 ? mails.findLastIndex((mail) => countOf(mail.mailCfgId) === most) : done;
  claim(player, mails.splice(gone, 1), enumInvZ7Z8Str.oldMail);
  sendMails(player);
}

/** Whether a letter that he has not emptied holds it. */
export const waitsInMail = (player: Player, item: ItemPair[0]): boolean =>
  keptMails(player).some(
    ({ isGetBonus, bonus }) =>
      isGetBonus === enumStatus.kelingqu && bonus.itemArr.some(({ id }) => id === Number(item)),
  );

function keptMails(player: Player): OneMailData[] {
  dropOld(player);
  return boxOf(player).mails;
}

/** Whether some had run out: then the player's list is told anew. Nobody loses what he could not read. */
function dropOld(player: Player): boolean {
  const box = boxOf(player);
  const { now } = player.server;
  const isKept = ({ mailId, mailCfgId, startTime }: OneMailData) => {
    const days = VQMailTbl.getCfg(mailCfgId)?.day ?? DAYS_KEPT;
    const since = box.foundAt[mailId] ?? startTime;
    return since === 0 || now < since + days * SECONDS_PER_DAY;
  };
  const old = box.mails.filter((mail) => !isKept(mail));
  if (old.length === 0) return false;
  box.mails = box.mails.filter(isKept);
  claim(
    player,
    old.filter(({ mailId }) => box.paid.includes(mailId)),
    enumInvZ7Z8Str.oldMail,
  );
  const held = new Set(box.mails.map(({ mailId }) => mailId));
  box.paid = box.paid.filter((id) => held.has(id));
  for (const id of Object.keys(box.foundAt)) if (!held.has(id)) delete box.foundAt[id];
  sendList(player);
  return true;
}

/** The whole box, without the contents: the player's record knows nothing of it. */
export function sendMails(player: Player): void {
  if (!dropOld(player)) sendList(player);
}

function sendList(player: Player): void {
  player.send(UserMailList.with({ mailArr: boxOf(player).mails.map(headerOf) }));
}

const headerOf = (mail: OneMailData): OneMailBase => new OneMailBase().copydata(mail);

const isEmpty = (inv: InventoryAddGS2C): boolean =>
  !Object.values(inv).some((list) => Array.isArray(list) && list.length > 0);
