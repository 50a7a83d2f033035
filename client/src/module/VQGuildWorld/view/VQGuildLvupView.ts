/*
 * Shows the level the guild has reached, with the rewards of all level-up mails that wait. The
 * contents of a mail have to be asked for, so `showContents` draws what is there and requests the
 * next one that is absent; its answer arrives in `onLook`, which calls `showContents` again until
 * none is left. The button claims all the mails together, and the answer to that redraws the
 * window or closes it.
 */
import { FakeSLGFixedGridCFGIdEm, MailAction, SoundEnum } from "../../../../message/enums";
import type { OneMailBase, OneMailData } from "../../../../message/game/MailMsg";
import { UI_VQGuildLvupView } from "../../../../res/ui/VQGuildWorld";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { showSK } from "../../../utils/VQViewUtils";
import { VQResUrlEm } from "../../../VQDefines";
import { ItemMgr } from "../../item/ItemMgr";
import { VQGuildMgr } from "../../VQGuild/VQGuildMgr";
import { VQMailMgr } from "../../VQMail/VQMailMgr";
import { VQGuildSLGDataMgr } from "../mgr/VQGuildSLGDataMgr";
import { levelOf, levelUpMails } from "./levelUpMails";

const CASTLE_SCALE = 1.5;

/** The guild has grown, and each member has his share: that of all levels since he has last fetched one. */
export class VQGuildLvupView extends FUIBase<UI_VQGuildLvupView> {
  static override ui = UI_VQGuildLvupView;
  override openSoundId = SoundEnum.VQ_SPECIAL_GET_REWARD_SOUND;

  /** The newest first. */
  private mails: OneMailBase[] = [];
  private readonly contents = new Map<string, OneMailData>();

  override onAwake(): void {
    this.ui.m_btn_get.onClick(this, () => VQMailMgr.reqGetMailByMailDatas(this.mails));
  }

  override onEnable(mail: OneMailBase): void {
    E.ins
      .on(EventName.LOOK_MAIL, this, this.onLook)
      .on(EventName.VQ_MAIL_ANSWERED, this, this.onAnswered);
    const castle = VQGuildSLGDataMgr.ins.getFixedAreaCFG(FakeSLGFixedGridCFGIdEm.Castle);
    if (castle)
      void showSK(VQResUrlEm.slgSpine + castle.spine_res, this.ui.m_spine, { scale: CASTLE_SCALE });
    const waiting = levelUpMails();
    // The mail it was opened with serves only if the list of waiting ones is empty, so `show` gets
    // at least one: it reads `mails[0]` unasked.
    this.show(waiting.length > 0 ? waiting : [mail]);
  }

  /** Another level may have come meanwhile. */
  protected override redraw(): void {
    const waiting = levelUpMails();
    if (waiting.length > 0) this.show(waiting);
    else this.close();
  }

  private show(mails: OneMailBase[]): void {
    this.mails = mails;
    const level = levelOf(mails[0].mailId, VQGuildMgr.ins.selfGuildInfo?.fLv ?? 1);
    this.ui.m_lab_level.setVars({ level });
    this.showContents();
  }

  /** The letters are opened one after another. */
  private showContents(): void {
    // This keeps the order of `mails`, so the text is that of the newest mail already loaded,
    // while the rewards are those of all loaded ones.
    const held = this.mails.flatMap(({ mailId }) => this.contents.get(mailId) ?? []);
    if (held.length > 0) {
      this.ui.m_lab_desc.text = held[0].content;
      const bonuses = held.map(({ bonus }) => bonus);
      this.ui.m_rewards.show(ItemMgr.getItemArrs(bonuses, true));
    }
    const next = this.mails.find(({ mailId }) => !this.contents.has(mailId));
    if (next) VQMailMgr.reqLookMail(next.mailId);
  }

  private onLook(mail: OneMailData): void {
    // Other windows may have mails opened too; theirs are ignored.
    if (!this.mails.some(({ mailId }) => mailId === mail.mailId)) return;
    this.contents.set(mail.mailId, mail);
    this.showContents();
  }

  private onAnswered(type: MailAction, ids: string[]): void {
    if (type === MailAction.Claim && this.mails.some(({ mailId }) => ids.includes(mailId)))
      this.redraw();
  }
}
