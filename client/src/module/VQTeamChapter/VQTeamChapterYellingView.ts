import { timer } from "../../../../engine";
import { FunctionOpenType } from "../../../message/enums";
import { UI_VQTeamChapterYellingView } from "../../../res/ui/VQTeamChapter";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { VQTeamChapterTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { holdPopups } from "../popup/besidePopups";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { VQTeamChapterMgr } from "./VQTeamChapterMgr";

/** Whoever lets the game explore by itself is not kept waiting. */
const STAYS_SECONDS = 8;

/** A boss who has been talked round calls after the player: next time he wants to see three. */
export class VQTeamChapterYellingView extends FUIBase<UI_VQTeamChapterYellingView> {
  static override ui = UI_VQTeamChapterYellingView;
  override closesOnMask = true;

  private chapter = 0;
  private secondsLeft = 0;

  override onAwake(): void {
    this.ui.m_btn_later.onClick(this, () => this.close());
    this.ui.m_btn_team.onClick(this, this.onTeamClick);
  }

  override onEnable(chapter: number): void {
    const row = VQTeamChapterTbl.getCfg(chapter);
    const isOpen = VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.TeamRealms);
    if (!row || !isOpen || DC.selfVo.vq_teamChapterData.first.includes(chapter))
      return this.close();
    const { ui } = this;
    this.chapter = chapter;
    VQTeamChapterMgr.ins.noteChapterOpen(chapter);
    ui.m_boss.url = `dynamic/icon/${row.bigmonsterpic}.png`;
    ui.m_name.text = row.name;
    ui.m_words.text = row.bosstalk;
    holdPopups(this);
    this.secondsLeft = STAYS_SECONDS + 1;
    timer.loop(1000, this, this.count);
    this.count();
  }

  private count(): void {
    this.secondsLeft--;
    this.ui.m_time.text = `${this.secondsLeft}秒后自己回去`;
    if (this.secondsLeft <= 0) this.close();
  }

  /** The bosses come in their order: whoever still owes one a visit begins with him. */
  private onTeamClick(): void {
    const due = VQTeamChapterMgr.ins.lastCFG;
    const isOwed = due !== undefined && due.id < this.chapter;
    if (isOwed) FloatEffect.upItems(`前面还欠着一场，先看「${due.name}」`);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamChapterMainView, {
      args: isOwed ? due.id : this.chapter,
    });
    this.close();
  }
}
