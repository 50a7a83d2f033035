import { timer } from "../../../../engine";
import { enumInvZ7Z8Str, enumStatus, MailAction } from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { MailMsg, OneMailBase, OneMailData, UserMailList } from "../../../message/game/MailMsg";
import { game } from "../../game";
import { askRecord } from "../../manager/ask";
import { isBusy } from "../../manager/busy";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { VQRelationshipGiftTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { calls, isDone } from "./rules";

const GUILD_LEVEL_UP = 6;
const CLEARED_MESS = 427;
/** While a fight goes on. */
const LOOK_AGAIN_MS = 500;

/** The player's mails. The server owns the box; the data centre holds its headers. */
export class VQMailMgr {
  static get ins(): VQMailMgr {
    return single(VQMailMgr);
  }

  /** The mails that call until they are read or, with an attachment, claimed. */
  mailRedCount = 0;
  /** What is being thrown away can be neither read nor claimed. */
  private leaving: ReadonlySet<string> = new Set();
  /** From old mails, and not yet told. */
  private handedOver = new InventoryAddGS2C();

  constructor() {
    GSMIns.onRecord(UserMailList, this, this.onListChanged)
      .onRecord(OneMailBase, this, this.onAddOneMail)
      .onRecord(OneMailData, this, this.onLookMail)
      .onRecord(MailMsg, this, this.onMailData);
    E.ins.on(EventName.SPECIAL_INVENTORY, this, this.onSpecialInventory);
  }

  /** Friends' gifts, guild level-ups and the dog's thanks have screens of their own. */
  static excludeMailId(mailCfgId: number): boolean {
    return (
      mailCfgId === GUILD_LEVEL_UP ||
      mailCfgId === CLEARED_MESS ||
      VQRelationshipGiftTbl.getAllCfg().some(({ mail }) => mail === mailCfgId)
    );
  }

  static getMailDataById(mailCfgId: number): OneMailBase[] {
    return DC.selfVo.mailData.mailArr.filter((mail) => mail?.mailCfgId === mailCfgId);
  }

  static reqGetMailByMailDatas(allMailArr?: readonly (OneMailBase | null | undefined)[]): void {
    if (!allMailArr?.length) return;
    VQMailMgr.reqGetMail(allMailArr.flatMap((mail) => mail?.mailId ?? []));
  }

  /** Claims what is attached, and marks the rest as read. */
  static reqGetMail(ids: readonly string[]): void {
    VQMailMgr.ins.request(MailAction.Claim, ids);
  }

  static reqDelMail(ids: readonly string[]): void {
    VQMailMgr.ins.request(MailAction.Delete, ids);
  }

  /** `LOOK_MAIL` brings the whole mail. */
  static reqLookMail(id: string): void {
    const { ins } = VQMailMgr;
    if (ins.leaving.has(id)) return;
    const message = MailMsg.with({ type: MailAction.Read, mailIdArr: [id] });
    askRecord(ins, message, { answer: OneMailData });
  }

  onLookMail(msg: OneMailData): void {
    const { mailArr } = DC.selfVo.mailData;
    const at = mailArr.findIndex(({ mailId }) => mailId === msg.mailId);
    if (at < 0) return;
    const { isRead, isGetBonus } = mailArr[at];
    const mail = msg.copyOne();
    mailArr[at] = mail;
    // A mail with an attachment goes on calling until it is claimed.
    if (!isRead && isGetBonus === enumStatus.def0) this.recount();
    E.ins.event(EventName.LOOK_MAIL, mail);
  }

  request(type: MailAction, ids: readonly string[]): void {
    const { leaving } = this;
    const mailIdArr = ids.filter((id) => !leaving.has(id));
    const deletes = type === MailAction.Delete;
    if (mailIdArr.length === 0 || (deletes && leaving.size > 0)) return;
    if (deletes) {
      const done = DC.selfVo.mailData.mailArr.filter(isDone).map(({ mailId }) => mailId);
      this.leaving = new Set(done.filter((id) => mailIdArr.includes(id)));
    }
    const end = () => {
      if (deletes) this.leaving = new Set();
    };
    const message = MailMsg.with({ type, mailIdArr });
    askRecord(this, message, { answer: MailMsg, onFailed: end }, end);
  }

  private onSpecialInventory(delta: InventoryAddGS2C): void {
    if (delta.z7z8Str !== enumInvZ7Z8Str.oldMail) return;
    this.handedOver.addInv(delta);
    timer.callLater(this, this.tellHandedOver);
  }

  /** He has not asked for it: no window stands in his way, and nothing lies over a fight or its result. */
  private tellHandedOver(): void {
    if (isBusy("story", "fight") || game.VQFloatPromptCtrl?.ins.isCelebrating)
      return void timer.once(LOOK_AGAIN_MS, this, this.tellHandedOver);
    DC.floatInv2(this.handedOver);
    FloatEffect.upItems("旧信里的东西，替你收进包里了");
    this.handedOver = new InventoryAddGS2C();
  }

  private onAddOneMail(msg: OneMailBase): void {
    const { mailData } = DC.selfVo;
    const others = mailData.mailArr.filter(({ mailId }) => mailId !== msg.mailId);
    mailData.mailArr = [msg.copyOne(), ...others];
    this.onListChanged();
  }

  private onMailData({ type, mailIdArr }: MailMsg): void {
    const ids = [...mailIdArr];
    const { mailData } = DC.selfVo;
    if (type === MailAction.Delete) {
      mailData.mailArr = mailData.mailArr.filter(({ mailId }) => !ids.includes(mailId));
    } else {
      for (const mail of mailData.mailArr) if (ids.includes(mail.mailId)) settle(mail);
    }
    this.recount();
    E.ins.event(EventName.VQ_MAIL_ANSWERED, [type, ids]);
  }

  private onListChanged(): void {
    this.recount();
    E.ins.event(EventName.REFRESH_MAILLIST);
  }

  private recount(): void {
    const { mailArr } = DC.selfVo.mailData;
    this.mailRedCount = mailArr.filter(
      (mail) => calls(mail) && !VQMailMgr.excludeMailId(mail.mailCfgId),
    ).length;
    E.ins.event(EventName.REFRESH_MAIL_RED);
  }
}

/** As the server leaves a mail that was claimed. */
export function settle(mail: OneMailBase): void {
  mail.isRead = true;
  if (mail.isGetBonus === enumStatus.kelingqu) mail.isGetBonus = enumStatus.yilingqu;
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.LOOK_MAIL]: [mail: OneMailData];
    /** These mails were claimed, or deleted. */
    [EventName.VQ_MAIL_ANSWERED]: [type: MailAction, ids: string[]];
  }
}
