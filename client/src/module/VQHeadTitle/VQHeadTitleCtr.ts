import { marked, timer } from "../../../../engine";
import { CustomIndexEm, PopupType, TitleNoticeKind } from "../../../message/enums";
import {
  OneTAData,
  OneTAPData,
  OneTitleData,
  TitleData,
  TitleNoticeMsg,
} from "../../../message/game/TitleMsg";
import { DC, GSMIns } from "../../manager/DataCenter";
import { mergeEntry } from "../../manager/DataCenter/mergeEntry";
import { sendOnce } from "../../manager/ask";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { JumpView } from "../jump/JumpView";
import { PopupCtrl } from "../popup/PopupCtrl";
import { PopupExecutor } from "../popup/PopupExecutor";
import { hasExpired, isLimited, titleOfItem } from "./rules";

const CHECK_MS = 1000;
const QUIET_SECONDS = 10;
/** The rows of `VQGamePanel` behind the pages of `VQ_OPEN_OR_CLOSE_HEAD_MAIN_VIEW`. */
const HEAD_PAGES = [1223, 1323];

/** Keeps the player's titles and their achievements, and retires limited titles that have run out. */
export class VQHeadTitleCtr extends PopupExecutor<undefined> {
  static get ins(): VQHeadTitleCtr {
    return single(VQHeadTitleCtr);
  }

  /** Expired titles wait for their popup to close. */
  islost = false;
  /** No check runs before this time of the server. */
  islostTime = 0;

  constructor() {
    super(PopupType.VQHeadTitle);
    GSMIns.onRecord(OneTAData, this, this.onOneTAData)
      .onRecord(OneTAPData, this, this.onOneTAPData)
      .onRecord(OneTitleData, this, this.onOneTitleData);
    E.ins.on(EventName.VQ_OPEN_OR_CLOSE_HEAD_MAIN_VIEW, this, this.onOpenOrClose);
  }

  private get titleData(): TitleData {
    return DC.selfVo.titleData;
  }

  get hasLimited(): boolean {
    return this.titleData.oneArr.some(isLimited);
  }

  /** Obtained, and not yet seen in a title screen. */
  isNew(titleId: number): boolean {
    const isOwned = this.titleData.oneArr.some(({ cfgId }) => cfgId === titleId);
    return isOwned && !DC.getCustomData(CustomIndexEm.VQHeadTitle, titleId);
  }

  pooLimit(): void {
    if (this.hasLimited) this.startPopup();
    timer.clear(this, this.checkUpdate);
    timer.loop(CHECK_MS, this, this.checkUpdate);
  }

  checkUpdate(): void {
    if (PopupCtrl.ins.isRunningPopOpen(PopupType.VQHeadTitle)) this.islost = true;
    const now = ServerTime.serverTime;
    if (this.islost || now < this.islostTime) return;
    if (!this.titleData.oneArr.some((one) => hasExpired(one, now))) return;
    this.islost = true;
    this.startPopup();
  }

  clearLostTitle(): void {
    const now = ServerTime.serverTime;
    const { oneArr } = this.titleData;
    this.islost = false;
    this.islostTime = now + QUIET_SECONDS;
    for (const lost of oneArr.filter((one) => hasExpired(one, now))) {
      this.titleMsg(TitleNoticeKind.Drop, lost.cfgId);
      if (DC.selfVo.curTitle === lost.cfgId) {
        DC.selfVo.curTitle = 0;
        E.ins.event(EventName.TITLE_DATA_CHANGED, [TitleNoticeKind.Drop]);
      }
      oneArr.splice(oneArr.indexOf(lost), 1);
    }
  }

  /** Drops a title, or wears it; to wear 0 takes the worn one off. */
  titleMsg(type: TitleNoticeKind, val: number): void {
    sendOnce(TitleNoticeMsg.with({ type, val }));
  }

  /** One window tells of all, also of those that run out while it waits for its turn. */
  isRepeated(type: PopupType): boolean {
    return PopupCtrl.ins.isToCome(type);
  }

  startPopup(): void {
    E.ins.event(EventName.START_POPUP, [PopupType.VQHeadTitle]);
  }

  onOneTAData(data: OneTAData): void {
    mergeEntry(this.titleData.taArr, data, "cfgId");
    E.ins.event(EventName.VQ_HEADTITLE_DATA_CHANGE);
  }

  onOneTAPData(data: OneTAPData): void {
    const found = TitleData.getOneTAP(this.titleData, data.type);
    if (data.valJson !== "") mergeEntry(this.titleData.tapArr, data, "type");
    else if (found) this.titleData.tapArr.splice(found[1], 1);
    else return;
    E.ins.event(EventName.VQ_HEADTITLE_DATA_CHANGE);
  }

  /** Also when the popup's window fails to open: else the watch would wait for good. */
  override finish(): void {
    this.clearLostTitle();
    super.finish();
  }

  protected show(): void {
    this.openView(UINameConst.VQHeadTitleLimitView, { showAni: enumWindowAniType.Scale });
  }

  /** The record names the item; those of frames are the data centre's. */
  private onOneTitleData({ cfgId: itemId, eT }: OneTitleData): void {
    const title = titleOfItem(itemId);
    if (!title) return;
    // One that had run out is new again.
    const isHeld = this.titleData.oneArr.some(({ cfgId }) => cfgId === title.id);
    if (!isHeld) DC.deleteCustomData(CustomIndexEm.VQHeadTitle, title.id);
    mergeEntry(this.titleData.oneArr, OneTitleData.with({ cfgId: title.id, eT }), "cfgId");
    FloatEffect.upItems(marked`获得称号“${title.title_name}”`);
    E.ins.event(EventName.VQ_HEADTITLE_DATA_CHANGE);
  }

  private onOpenOrClose(opens: boolean, page = 0): void {
    if (opens) JumpView.jump(HEAD_PAGES[page]);
    else FGUIManager.ins.closePanel(UINameConst.VQHeadTitleNewView.uiName);
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.TITLE_DATA_CHANGED]: [kind: TitleNoticeKind];
  }
}
