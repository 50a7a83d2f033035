/*
 * Draws the settings screen and passes on what the player does there. Opening it redraws
 * everything and then looks up the region, while later redraws leave the region alone. Sound
 * switches and the deletion date go through VQSettingMgr; gift codes and deletion requests go
 * straight to the server. Renaming and the choice of looks are left to the views that its buttons
 * open.
 */
import { gameSdk } from "../../../channels/gameSdk";
import { eCmdType } from "../../../message/commands";
import { CustomIndexEm, CustomKey } from "../../../message/enums";
import { ActivationCodeC2GS } from "../../../message/game/RoleMsg";
import { UI_VQSettingMainView } from "../../../res/ui/VQSettings";
import { ask, askRecord } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQServerListTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { FloatEffect } from "../floatText/FloatEffect";
import { JumpView } from "../jump/JumpView";
import { askToConfirm } from "../Tips/askToConfirm";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { VQSettingMgr } from "./VQSettingMgr";

const LONGEST_NAME = 9;
const GIFT_CODE = /^[A-Za-z0-9]+$/;

/** Who the player is, what he hears, gift codes, and the deletion of his account. */
export class VQSettingMainView extends FUIBase<UI_VQSettingMainView> {
  static override ui = UI_VQSettingMainView;

  readonly msgLock = MsgLock.getOne();

  protected override readonly follows = [
    EventName.VQ_NICKNAME_OR_HEADICON_CHANGED,
    EventName.ON_PLAYER_LV_UP,
  ];

  protected override redraw(): void {
    const { ui } = this;
    this.refreshPlayerInfo();
    ui.m_id.text = `ID:${DC.selfVo.username}`;
    ui.m_sound.selected = SoundUtils.ins.isPlaySound;
    ui.m_music.selected = SoundUtils.ins.isPlayMusic;
    ui.m_server.text = VQServerListTbl.getSvrName();
    this.refreshDeletion();
  }

  refreshPlayerInfo(): void {
    // Array.from splits by code point, so an emoji stored as a surrogate pair counts as one and is
    // not cut in half. A name of 9 is shown whole; one of 10 becomes its first 8 and the dots.
    const name = Array.from(DC.getNickname());
    const shown = name.length > LONGEST_NAME ? [...name.slice(0, LONGEST_NAME - 1), "..."] : name;
    this.ui.m_head.showSelfHeadIcon();
    this.ui.m_name.text = shown.join("");
  }

  _ip(): void {
    const { m_ip } = this.ui;
    m_ip.text = "";
    gameSdk.Ins.sdk?.iplocation?.("", (region) => {
      // The region arrives by callback, when the label may already be disposed. Without a region
      // the label stays empty and nothing is stored.
      if (m_ip.isDisposed || !region) return;
      m_ip.text = `IP属地: ${DC.selfVo.ipRegionGai || region}`;
      // Stores the region as it was reported, even where the label shows ipRegionGai instead.
      DC.setCustomData(CustomIndexEm.IP, CustomKey.VQIP, region);
    });
  }

  onClickExchange(): void {
    if (this.msgLock.isLock) return;
    const input = this.ui.m_input_exchange;
    const code = input.text.trim(); // as it was copied
    if (code === "") return FloatEffect.upItems("请输入兑换码");
    // An empty code is caught earlier because this pattern would refuse it too, with a message
    // about special characters.
    if (!GIFT_CODE.test(code)) return FloatEffect.upItems("不能含有特殊字符");
    this.msgLock.addLock();
    const request = ActivationCodeC2GS.with({ code });
    // Counted before asking, to compare with the count when the answer comes. From 3 letters to 4,
    // the player is sent to his mailbox; if it is still 3, the message leaves the mailbox out.
    const letters = countLetters();
    askRecord(this, request, { answer: ActivationCodeC2GS }, () => {
      // Clears the field only if it still holds the code that was sent, so one typed in the
      // meantime is kept.
      if (input.text.trim() === code) input.text = "";
      FloatEffect.upItems(countLetters() > letters ? "口令对了，礼物在信箱里" : "口令对了");
    });
  }

  _onClickDeleteAccount(): void {
    askToConfirm("是否确认注销账户, 确认后账户将在7天后注销", () => this._onDeleteAccountConfirm());
  }

  /**
   * One command serves both ways: it sends 0 to ask for deletion and 1 to withdraw it, which is
   * what m_btn_keep does.
   */
  _onDeleteAccountConfirm(withdraws = false): void {
    ask(this, eCmdType.deleteAccount, { value: [Number(withdraws)] });
  }

  override onAwake(): void {
    const { ui } = this;
    const openLooks = () => JumpView.openNamed(UINameConst.VQInterfaceMainView.uiName);
    // Either switch sends the state of both, so one handler does for the two.
    const onSwitched = () => VQSettingMgr.ins.setAudio(ui.m_sound.selected, ui.m_music.selected);
    ui.m_head.setClick(openLooks);
    ui.m_btn_looks.onClick(this, openLooks);
    ui.m_btn_rename.onClick(this, () => JumpView.openNamed(UINameConst.VQChangeNameView.uiName));
    ui.m_sound.onChanged(this, onSwitched);
    ui.m_music.onChanged(this, onSwitched);
    ui.m_btn_exchange.onClick(this, this.onClickExchange);
    ui.m_btn_delete.onClick(this, this._onClickDeleteAccount);
    ui.m_btn_keep.onClick(this, () => this._onDeleteAccountConfirm(true));
    VQReddotManager.ins.bindReddot(ui.m_headRed, VQReddotConst.settingHead);
    VQReddotManager.ins.bindReddot(ui.m_btn_looks.m_red, VQReddotConst.setting);
  }

  override onEnable(): void {
    // Also when he calls it off in the reminder above.
    GSMIns.onGranted(eCmdType.deleteAccount, this, this.refreshDeletion);
    this.redraw();
    this._ip();
  }

  override onDestroy(): void {
    this.msgLock.clear();
  }

  private refreshDeletion(): void {
    const { deletesAt } = VQSettingMgr.ins;
    // A deletesAt above 0 means that a deletion is pending; 0 shows the account as kept.
    this.ui.m_account.selectedPage = deletesAt > 0 ? "leaving" : "kept";
    this.ui.m_deletion.until(deletesAt);
  }
}

const countLetters = (): number => DC.selfVo.mailData.mailArr.length;
