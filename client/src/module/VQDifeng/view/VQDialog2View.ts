/*
 * Plays the lines of a dialog group one after another. onEnable queues them and shows the first; a
 * tap on the cover takes the next from the queue, and an empty queue closes the view.
 */
import { UI_VQDialog2View } from "../../../../res/ui/VQDifeng";
import { FUIBase } from "../../../manager/FGUI";
import { DC } from "../../../manager/DataCenter";
import { VQDialogGroupTbl, VQDialogTbl } from "../../../tbl";
import { bustOf, HERO } from "../../VQDialog/bustOf";

/** A few words over the screen that they are about; a tap brings the next. */
export class VQDialog2View extends FUIBase<UI_VQDialog2View> {
  static override ui = UI_VQDialog2View;

  private lines: VQDialogTbl[] = [];

  override onAwake(): void {
    this.ui.m_cover.onClick(this, this.next);
  }

  override onEnable(groupId: number): void {
    const ids = VQDialogGroupTbl.getCfg(groupId)?.dialog_id ?? [];
    // Ids without a row are dropped here, since next takes a missing line for the end of the talk.
    this.lines = ids.flatMap((id) => VQDialogTbl.getCfg(id) ?? []);
    this.next();
  }

  private next(): void {
    const line = this.lines.shift();
    if (!line) return this.close();
    this.ui.m_speaker.icon = bustOf(line);
    this.ui.m_name.text = line.title ?? (line.origin === HERO ? DC.selfVo.nickname : "");
    this.ui.m_words.text = line.dialog;
  }
}
