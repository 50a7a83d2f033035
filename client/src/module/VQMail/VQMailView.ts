import { ListEvent } from "../../../../engine";
import { eCmdType, fromJson, toJson } from "../../../message/commands";
import { enumStatus, MailAction } from "../../../message/enums";
import { MailMsg, type OneMailBase, OneMailData } from "../../../message/game/MailMsg";
import { type MailRow, UI_VQMailView } from "../../../res/ui/VQMail";
import { ask, isAsking } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { FloatEffect } from "../floatText/FloatEffect";
import { calls, isDone, MOST_MAILS, whyNoClearing } from "./rules";
import { settle, VQMailMgr } from "./VQMailMgr";
import { showMail } from "./VQMailItem";

/** A screen and a half of rows. */
const onceReqMailCount = 10;
/** The next page is asked for this close to the end. */
const NEAR_END = 0.7;

/** By the tab: all, those with an attachment, those without. */
const TABS: ((mail: OneMailBase) => boolean)[] = [
  () => true,
  ({ isGetBonus }) => isGetBonus !== enumStatus.def0,
  ({ isGetBonus }) => isGetBonus === enumStatus.def0,
];

/** The mails, the newest first. Their contents come page by page. */
export class VQMailView extends FUIBase<UI_VQMailView> {
  static override ui = UI_VQMailView;

  /** The headers of all rows, in their order. */
  allMailBaseData: OneMailBase[] = [];
  /** The whole mails of the tab that have come so far. */
  listDatas: OneMailData[] = [];
  /** Those of all tabs. */
  private readonly loaded = new Map<string, OneMailData>();
  /** Where the next page begins. */
  curIndex = 0;
  /** What he has tapped for before all the mails that it is about were here. */
  private awaited?: { concerns: (mail: OneMailBase) => boolean; act: () => void };
  protected override readonly follows = [EventName.REFRESH_MAILLIST];

  override onAwake(): void {
    const { ui } = this;
    offer(this, ui.m_btn_del, this.whyNoClearing, this.onClickAllDeleteBtn);
    ui.m_btn_get.onClick(this, this.onClickAllReceiveBtn);
    ui.m_c1.onChanged(this, this.openTab);
    ui.m_list.on(ListEvent.SCROLL, this, this.onScroll);
  }

  override onEnable(): void {
    E.ins
      .on(EventName.LOOK_MAIL, this, this.onLookMail)
      .on(EventName.VQ_MAIL_ANSWERED, this, this.onAnswered);
    this.openTab();
  }

  /** What has been loaded stays, as far as the box still has it. */
  protected override redraw(): void {
    const held = new Map(DC.selfVo.mailData.mailArr.map((mail) => [mail.mailId, mail]));
    this.listDatas = this.listDatas.filter(({ mailId }) => held.has(mailId));
    for (const mail of this.listDatas) {
      const { isRead, isGetBonus } = held.get(mail.mailId)!;
      Object.assign(mail, { isRead, isGetBonus });
    }
    this.refreshView();
  }

  /** A mail that came while the list is open is fetched with the first page. */
  refreshView(): void {
    this.allMailBaseData = this.headers().sort((a, b) => b.startTime - a.startTime);
    const listed = new Set(this.allMailBaseData.map(({ mailId }) => mailId));
    this.listDatas = this.listDatas.filter(({ mailId }) => listed.has(mailId));
    this.curIndex = 0;
    this.getData();
    this.refreshList();
  }

  refreshList(): void {
    const { ui, listDatas, allMailBaseData } = this;
    // Those of one second, too, stand as in the box.
    const place = new Map(allMailBaseData.map(({ mailId }, at) => [mailId, at]));
    listDatas.sort((a, b) => (place.get(a.mailId) ?? 0) - (place.get(b.mailId) ?? 0));
    ui.m_list.setData(listDatas, (mail, cell) => this.renderItem(mail, cell));
    // While the first mails are on their way the notice shows that.
    ui.m_isEmpty.selectedIndex = listDatas.length === 0 ? 1 : 0;
    const { mailArr } = DC.selfVo.mailData;
    const listed = mailArr.filter(({ mailCfgId }) => !VQMailMgr.excludeMailId(mailCfgId));
    ui.m_stored.setVars({ count: listed.length, most: MOST_MAILS });
    const isDue = this.headers().some(calls);
    ui.m_btn_get.m_red.visible = isDue;
    ui.m_btn_get.grayed = !isDue;
  }

  getData(): void {
    const { allMailBaseData: headers, curIndex } = this;
    const isPaged = headers.length > onceReqMailCount;
    const page = isPaged ? headers.slice(curIndex, curIndex + onceReqMailCount) : headers;
    if (isPaged) this.curIndex += onceReqMailCount;
    if (page.length > 0) this.getMailInfo(page.map(({ mailId }) => mailId));
  }

  receiveMail(ids: readonly string[]): void {
    for (const mail of this.listDatas) if (ids.includes(mail.mailId)) settle(mail);
    this.refreshList();
  }

  delMail(ids: readonly string[]): void {
    this.listDatas = this.listDatas.filter(({ mailId }) => !ids.includes(mailId));
    this.refreshView();
  }

  /** Those of the open tab. */
  private headers(): OneMailBase[] {
    const shows = TABS[this.ui.m_c1.selectedIndex];
    return DC.selfVo.mailData.mailArr.filter(
      (mail) => !VQMailMgr.excludeMailId(mail.mailCfgId) && shows(mail),
    );
  }

  private openTab(): void {
    this.awaited = undefined;
    this.listDatas = [...this.loaded.values()];
    this.redraw();
    this.ui.m_list.scrollPane.scrollTop();
  }

  private renderItem(mail: OneMailData, cell: MailRow): void {
    showMail(cell, mail);
    cell.setClick(() => VQMailMgr.reqLookMail(mail.mailId));
  }

  private getMailInfo(ids: string[]): void {
    const request = { strvalue: [toJson(ids)] as [ReturnType<typeof toJson<string[]>>] };
    ask(this, eCmdType.mailDatas, { ...request, parallel: true }, ({ value1: [, , mails] }) =>
      this.onMailDatas(fromJson(mails) ?? []),
    );
  }

  private onMailDatas(mails: readonly (object | null)[]): void {
    const loaded = new Set(this.listDatas.map(({ mailId }) => mailId));
    const wanted = new Set(this.allMailBaseData.map(({ mailId }) => mailId));
    for (const one of mails) {
      if (!one) continue;
      const mail = new OneMailData().copydata(one);
      this.loaded.set(mail.mailId, mail);
      // The tab may have changed since.
      if (!loaded.has(mail.mailId) && wanted.has(mail.mailId)) this.listDatas.push(mail);
    }
    this.refreshList();
    const { awaited } = this;
    if (awaited && this.missing(awaited.concerns).length === 0) awaited.act.call(this);
  }

  /** Those further down than he has scrolled. */
  private missing(concerns: (mail: OneMailBase) => boolean): string[] {
    const loaded = new Set(this.listDatas.map(({ mailId }) => mailId));
    const mails = this.headers().filter(concerns);
    return mails.map(({ mailId }) => mailId).filter((id) => !loaded.has(id));
  }

  /** Only loaded mails can be claimed or deleted together, so the others come before `act`. */
  private fetches(concerns: (mail: OneMailBase) => boolean, act: () => void): boolean {
    const missing = this.missing(concerns);
    const isComing = this.awaited?.act === act && isAsking(this, eCmdType.mailDatas);
    this.awaited = missing.length > 0 ? { concerns, act } : undefined;
    if (!isComing)
      for (let at = 0; at < missing.length; at += onceReqMailCount)
        this.getMailInfo(missing.slice(at, at + onceReqMailCount));
    return missing.length > 0;
  }

  private onScroll(): void {
    const isWhole = this.listDatas.length >= this.allMailBaseData.length;
    if (isWhole || isAsking(this, eCmdType.mailDatas)) return;
    if (this.ui.m_list.scrollPane.percY > NEAR_END) this.getData();
  }

  private onLookMail(mail: OneMailData): void {
    const at = this.listDatas.findIndex(({ mailId }) => mailId === mail.mailId);
    if (at >= 0) this.loaded.set(mail.mailId, (this.listDatas[at] = mail.copyOne()));
    this.refreshList();
    FGUIManager.ins.show(UINameConst.VQMailContentView, mail.copyOne(), {
      showAni: enumWindowAniType.Scale,
    });
  }

  private onAnswered(type: MailAction, ids: string[]): void {
    if (type === MailAction.Delete) this.delMail(ids);
    else this.receiveMail(ids);
  }

  /** What he has just claimed can go too. */
  private whyNoClearing(): string | undefined {
    return isAsking(VQMailMgr.ins, MailMsg) ? undefined : whyNoClearing(this.headers());
  }

  private onClickAllDeleteBtn(): void {
    if (this.fetches(isDone, this.onClickAllDeleteBtn)) return;
    VQMailMgr.reqDelMail(this.listDatas.map(({ mailId }) => mailId));
  }

  private onClickAllReceiveBtn(): void {
    if (this.fetches(calls, this.onClickAllReceiveBtn)) return;
    const due = this.listDatas.filter(
      ({ isRead, isGetBonus }) => !isRead || isGetBonus === enumStatus.kelingqu,
    );
    if (due.length === 0) return this.tellNone("没有可领的东西");
    VQMailMgr.reqGetMail(due.map(({ mailId }) => mailId));
  }

  /** Not while the mails are still on their way. */
  private tellNone(words: string): void {
    if (!isAsking(this, eCmdType.mailDatas)) FloatEffect.upItems(words);
  }
}
