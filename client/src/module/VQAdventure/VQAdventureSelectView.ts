/*
 * Offers the row's three titles as buttons and sends the chosen one to the server through
 * VQAdventureMgr. The buttons stay off while the answer is on its way and come back when it fails.
 */
import { UI_VQAdventureSelectView } from "../../../res/ui/VQAdventure";
import type { VQAdventureTbl } from "../../tbl";
import { VQ_Drop_ICON_URL } from "../../VQDefines";
import { AdventureView } from "./AdventureView";
import { showWords } from "./showWords";
import { VQAdventureMgr } from "./VQAdventureMgr";

/** Three ways to go on, of which one is lucky. */
export class VQAdventureSelectView extends AdventureView<UI_VQAdventureSelectView> {
  static override ui = UI_VQAdventureSelectView;

  override onAwake(): void {
    super.onAwake();
    // The server counts choices from 1, the array from 0: the first button sends 1, the third 3.
    for (const [at, button] of this.buttons.entries())
      button.onClick(this, () => this.choose(at + 1));
  }

  override onEnable(row: VQAdventureTbl): void {
    const { ui } = this;
    showWords(ui, row);
    ui.m_icon.url = VQ_Drop_ICON_URL + row.icon;
    const titles = [row.Param1, row.Param2, row.Param3];
    for (const [at, button] of this.buttons.entries()) button.title = String(titles[at] ?? "");
    this.setEnabled(true);
  }

  private get buttons() {
    const { m_choice0, m_choice1, m_choice2 } = this.ui;
    return [m_choice0, m_choice1, m_choice2];
  }

  private setEnabled(isOn: boolean): void {
    for (const button of this.buttons) button.enabled = isOn;
  }

  private choose(choice: number): void {
    // Switched off before asking, so that a second tap cannot send another choice.
    this.setEnabled(false);
    VQAdventureMgr.ins.answer(
      choice,
      ({ showGain }) => {
        // Closed first, so that the settlement popup is called up after this screen has gone.
        this.close();
        showGain();
      },
      () => this.destroyed || this.setEnabled(true),
    );
  }
}
