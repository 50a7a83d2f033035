import { clamp, uiRoot } from "../../../../../engine";
import type { UI_GuideDialog } from "../../../../res/ui/NoviceGuide";
import { onPaper } from "../../../../res/ui/VQCommon";
import { DC } from "../../../manager/DataCenter";
import { FUIBase } from "../../../manager/FGUI";
import type { VQDialogTbl } from "../../../tbl";
import { bustOf } from "../../VQDialog/bustOf";

const EDGE = 24;

/** The bubble in which somebody says what to tap. Its owner disposes of it. */
export class VQGuideDialog extends FUIBase<UI_GuideDialog> {
  init(line: VQDialogTbl): void {
    const { m_role, m_name, m_content } = this.ui;
    m_role.icon = bustOf(line);
    m_name.text = line.title ?? DC.selfVo.nickname;
    m_content.set({ text: line.dialog, color: line.colorArr?.[0] ?? onPaper.main });
  }

  show(isShown: boolean): void {
    this.ui.visible = isShown;
    if (isShown) this.ui.m_t0.play();
  }

  /** As near to that place as the screen's edges allow. */
  place(x: number, y: number): void {
    const { ui } = this;
    ui.setXY(
      clamp(x, EDGE, uiRoot.width - ui.width - EDGE),
      clamp(y, EDGE, uiRoot.height - ui.height - EDGE),
    );
  }
}
