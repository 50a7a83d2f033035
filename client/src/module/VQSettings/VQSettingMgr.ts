import { eCmdType } from "../../../message/commands";
import { CustomIndexEm, CustomKey, type LookKind, PopupType } from "../../../message/enums";
import { OneTitleData } from "../../../message/game/TitleMsg";
import { ask } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { SoundUtils } from "../../manager/SoundUtils";
import { single } from "../../single";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { PopupExecutor } from "../popup/PopupExecutor";
import { askToConfirm } from "../Tips/askToConfirm";
import type { TipsDataBase } from "../Tips/TipsDataBase";
import { LOOK_TABLES, type LookRow, ownsLook } from "./rules";

/** The player's choices that outlast a run: the sound switches, the looks he has seen, his deletion. */
export class VQSettingMgr extends PopupExecutor<undefined> {
  static get ins(): VQSettingMgr {
    return single(VQSettingMgr);
  }

  /** When the account will be deleted, in server seconds; 0 unless he has asked for that. */
  deletesAt = 0;
  /** What the server has told on entering is known to him. */
  private isReminded = false;

  constructor() {
    super(PopupType.AccountDeletion);
    GSMIns.onGranted(eCmdType.deleteAccount, this, ({ value2: [, at] }) =>
      this.onDeletion(at),
    ).onRecord(OneTitleData, this, this.onLookWon);
  }

  /** Both are stored: without a key of its own, the music follows the sound. 1 is off. */
  setAudio(playsSound: boolean, playsMusic: boolean): void {
    SoundUtils.ins.isPlaySound = playsSound;
    SoundUtils.ins.isPlayMusic = playsMusic;
    DC.setCustomData(CustomIndexEm.Tessel, CustomKey.settingSoundIndex, Number(!playsSound));
    DC.setCustomData(CustomIndexEm.Tessel, CustomKey.settingMusicIndex, Number(!playsMusic));
  }

  /** What he has won of a kind, and not yet seen. */
  newLooks(kind: LookKind): LookRow[] {
    const rows: readonly LookRow[] = LOOK_TABLES[kind].getAllCfg();
    return rows.filter(
      (row) =>
        row.unlock !== 0 &&
        ownsLook(DC.selfVo, row) &&
        !DC.getCustomData(CustomIndexEm.VQHeadTitle, seenKey(row)),
    );
  }

  markSeen(rows: readonly LookRow[]): void {
    for (const row of rows) DC.setCustomData(CustomIndexEm.VQHeadTitle, seenKey(row), 1);
    if (rows.length > 0) E.ins.event(EventName.VQ_HEAD_REFRESH);
  }

  /** Days after he has asked for it, he may have forgotten, or it was a child. */
  protected show(): void {
    const left = ServerTime.getTimeText(this.deletesAt - ServerTime.serverTime);
    E.ins.on(EventName.TIPS_PANEL_CLOSE, this, this.onTipsClosed);
    askToConfirm(`账户将在 ${left} 后注销`, () => this.withdrawDeletion(), {
      yes: "撤销注销",
      no: "知道了",
    });
  }

  private onTipsClosed(record?: TipsDataBase): void {
    if (record?.eventName !== EventName.TIPS_SELECT_VIEW) return;
    E.ins.off(EventName.TIPS_PANEL_CLOSE, this, this.onTipsClosed);
    this.finish();
  }

  private withdrawDeletion(): void {
    // Should the request be lost with the line, the next login reminds him again.
    this.isReminded = false;
    ask(this, eCmdType.deleteAccount, { value: [1] }, () => FloatEffect.upItems("已撤销注销"));
  }

  /** A frame that had run out is new again. */
  private onLookWon({ cfgId }: OneTitleData): void {
    DC.deleteCustomData(CustomIndexEm.VQHeadTitle, seenKey({ unlock: cfgId }));
  }

  private onDeletion(at: number): void {
    this.deletesAt = at;
    if (at > 0 && !this.isReminded) E.ins.event(EventName.START_POPUP, [PopupType.AccountDeletion]);
    this.isReminded = true;
  }
}

const seenKey = ({ unlock }: Pick<LookRow, "unlock">): string => `item${unlock}`;
