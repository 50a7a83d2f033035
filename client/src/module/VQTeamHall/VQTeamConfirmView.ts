/*
 * Shows the question, the item and how many are held, and runs the caller's callback only when the
 * player agrees; cancelling just closes the panel.
 */
import { UI_VQTeamConfirmView } from "../../../res/ui/VQTeamHall";
import { FUIBase } from "../../manager/FGUI";

type Args = [title: string, words: string, item: number, held: number, onConfirm: () => unknown];

/** Asks whether an item of the bag may be used for the team. */
export class VQTeamConfirmView extends FUIBase<UI_VQTeamConfirmView> {
  static override ui = UI_VQTeamConfirmView;

  private onConfirm: () => unknown = () => {};

  override onAwake(): void {
    this.ui.m_btn_cancel.onClick(this, this.onClosePanel);
    this.ui.m_btn_sure.onClick(this, () => {
      // The panel closes before the callback runs, so whatever the callback opens comes after it.
      this.close();
      this.onConfirm();
    });
  }

  override onEnable([title, words, item, held, onConfirm]: Args): void {
    const { ui } = this;
    this.onConfirm = onConfirm;
    ui.m_title.text = title;
    ui.m_context.text = words;
    ui.m_item.setData(item, held);
    ui.m_have.setVars({ count: held });
  }
}
