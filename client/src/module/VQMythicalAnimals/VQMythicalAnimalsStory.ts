/*
 * Shows the heading, story and rewards of the unlock task row passed on opening, and closes at
 * once if no row is given; the button merely closes it.
 */
import { UI_VQMythicalAnimalsStory } from "../../../res/ui/VQMythicalAnimals";
import { FUIBase } from "../../manager/FGUI";
import { VQMythicalAnimalsUnlockTbl } from "../../tbl";

/** What came of an unlock task. */
export class VQMythicalAnimalsStory extends FUIBase<UI_VQMythicalAnimalsStory> {
  static override ui = UI_VQMythicalAnimalsStory;

  override onAwake(): void {
    this.ui.m_btn_ok.onClick(this, this.onClosePanel);
  }

  override onEnable([row]: [VQMythicalAnimalsUnlockTbl | undefined]): void {
    if (!row) return this.close();
    this.ui.m_heading.text = row.desc;
    this.ui.m_story.text = row.desc2;
    this.ui.m_rewards.show(row.reward);
  }
}
