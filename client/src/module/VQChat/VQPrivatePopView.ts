import { timer, tweenMs, uiRoot } from "../../../../engine";
import { SoundEnum } from "../../../message/enums";
import { UI_VQPrivatePopView } from "../../../res/ui/VQChat";
import { ChatManager } from "../../manager/ChatManager";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQHeadTitleTbl } from "../../tbl";
import type { ChatContentVo } from "../chat/ChatContentVo";
import { wordsOf } from "../chat/cardLook";
import { isSceneInFront } from "../fakeWorld/isSceneSeen";
import { readingMs } from "../popup/attention";
import { PopupCtrl } from "../popup/PopupCtrl";
import { clearPlaceOf } from "../VQFloatPromptItem/clearPlace";
import { VQFloatPromptCtrl } from "../VQFloatPromptItem/VQFloatPromptCtrl";

const SHOWN_MS = 6000;
/** With a look at who it is. */
const LEAST_SHOWN_MS = 1500;
/** In seconds. Within it a line belongs to the talk that goes on, and calls nobody. */
const TALK_PAUSE = 60;
const PERSONAL_TAB = 5;
const PICTURE = 160;
/** Where it is declared. */
const HEAD = 76;
const GLIDE_MS = 200;
/** By then a window that opens has its place. */
const FILLED_MS = 400;

/** A private line, over whatever the player is doing. A tap answers it. */
export class VQPrivatePopView extends FUIBase<UI_VQPrivatePopView> {
  static override ui = UI_VQPrivatePopView;

  private line!: ChatContentVo;
  /** Those that have come while he reads this one. */
  private readonly next: ChatContentVo[] = [];

  override onAwake(): void {
    const { ui } = this;
    ui.opaque = false;
    ui.m_btn_close.onClick(this, (pointer) => {
      pointer.stopPropagation();
      this.close();
    });
    ui.m_bubble.setClick(() => this.answer());
  }

  override onEnable(line: ChatContentVo): void {
    const { ui } = this;
    const { headIcon, cLv, sex, nickname, curTitle } = line;
    this.line = line;
    ui.m_head.setOtherHead(headIcon, cLv, 0, 0, sex);
    ui.m_name.text = nickname;
    VQHeadTitleTbl.setTitle(ui.m_titleIcon, curTitle);
    ui.m_text.text = wordsOf(line, PICTURE, 0.6);
    timer.once(SHOWN_MS, this, this.close);
    timer.loop(Math.max(LEAST_SHOWN_MS, readingMs(ui.m_text.text)), this, this.giveWay);
    ui.m_bubble.set({ top: this.placeFrom(HEAD) });
    E.ins.on(EventName.UI_TOP_PAGE_CHANGED, this, () => {
      timer.callLater(this, this.stayAbovePopup);
      timer.once(FILLED_MS, this, this.keepClear);
    });
    this.call();
  }

  /** In its place, when it has been read. */
  follow(line: ChatContentVo): void {
    this.next.push(line);
  }

  private giveWay(): void {
    const line = this.next.shift();
    if (line) FGUIManager.ins.show(UINameConst.VQPrivatePopView, line);
  }

  /**
   * He goes on with what he is doing: a window's title and close button are not under the line. On the main
   * screen it lies over his purse rather than on the entrances.
   */
  private placeFrom(wished: number): number {
    if (isSceneInFront()) return HEAD;
    const reach = [HEAD, uiRoot.height] as const;
    return clearPlaceOf(this.ui.m_bubble, wished, reach, VQFloatPromptCtrl.ins.places);
  }

  private keepClear(): void {
    const { m_bubble } = this.ui;
    const { y } = m_bubble;
    const top = this.placeFrom(y);
    if (top === y) return;
    m_bubble.set({ top });
    tweenMs.from(m_bubble, { offsetY: y - top }, GLIDE_MS);
  }

  /** A popup that comes after it would dim the line until its time is over. */
  private stayAbovePopup(): void {
    const { name } = this.ui;
    const isCovered = FGUIManager.ins.pageNameOrderList.at(-1) !== name;
    if (isCovered && PopupCtrl.ins.isShowing) FGUIManager.ins.bringForward(name);
  }

  private call(): void {
    const { username, createTime } = this.line;
    const talk = ChatManager.ins.personalDatas.find(({ userName }) => userName === username);
    const before = talk?.lines[talk.lines.indexOf(this.line) - 1];
    if (before && createTime - before.createTime < TALK_PAUSE) return;
    SoundUtils.ins.playSoundById(SoundEnum.VQ_SOMEBODY_WAITS);
  }

  private answer(): void {
    const { username: userName, nickname: nickName } = this.line;
    ChatManager.ins.tempPlayerData = { userName, nickName, guildName: "" };
    this.close();
    E.ins.event(EventName.VQ_OPEN_OR_CLOSE_CHAT_VIEW, [true, PERSONAL_TAB, 0]);
  }
}
