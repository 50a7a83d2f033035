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

/** The guild has grown, and each member has his share: level by level, until all are fetched. */
export class VQGuildLvupView extends FUIBase<UI_VQGuildLvupView> {
  static override ui = UI_VQGuildLvupView;
  override openSoundId = SoundEnum.VQ_SPECIAL_GET_REWARD_SOUND;

  private mailId = "";

  override onAwake(): void {
    this.ui.m_btn_get.onClick(this, () => VQMailMgr.reqGetMail([this.mailId]));
  }

  override onEnable(mail: OneMailBase): void {
    E.ins
      .on(EventName.LOOK_MAIL, this, this.onLook)
      .on(EventName.VQ_MAIL_ANSWERED, this, this.onAnswered);
    const castle = VQGuildSLGDataMgr.ins.getFixedAreaCFG(FakeSLGFixedGridCFGIdEm.Castle);
    if (castle)
      void showSK(VQResUrlEm.slgSpine + castle.spine_res, this.ui.m_spine, { scale: CASTLE_SCALE });
    this.show(levelUpMails().at(-1) ?? mail);
  }

  /** The next one that waits, if this one has been claimed. */
  protected override redraw(): void {
    const mails = levelUpMails();
    const next = mails.find(({ mailId }) => mailId === this.mailId) ?? mails.at(-1);
    if (next) this.show(next);
    else this.close();
  }

  private show({ mailId }: OneMailBase): void {
    this.mailId = mailId;
    const level = levelOf(mailId, VQGuildMgr.ins.selfGuildInfo?.fLv ?? 1);
    this.ui.m_lab_level.setVars({ level });
    VQMailMgr.reqLookMail(mailId);
  }

  private onLook({ mailId, content, bonus }: OneMailData): void {
    if (mailId !== this.mailId) return;
    this.ui.m_lab_desc.text = content;
    this.ui.m_rewards.show(ItemMgr.getItemArr(bonus, true));
  }

  private onAnswered(type: MailAction, ids: string[]): void {
    if (type === MailAction.Claim && ids.includes(this.mailId)) this.redraw();
  }
}
