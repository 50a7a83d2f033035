/*
 * Puts a question with two answers and leaves the deed to the caller: each button closes the
 * window and runs the callback that was handed in.
 */
import type { ItemGS2C } from "../../../message/game/ItemGS2C";
import { UI_VQVoucherView } from "../../../res/ui/VQRecharge";
import { FUIBase } from "../../manager/FGUI";
import { ItemMgr } from "../item/ItemMgr";
import { StringUtils } from "../../utils/StringUtils";

export interface VoucherArgs {
  question: string;
  /**
   * The number is all he has of the voucher, not what is spent; the text offers to use one.
   */
  item: ItemGS2C;
  /** The way without the voucher. */
  otherTitle: string;
  onUse: () => void;
  onOther: () => void;
}

/** Asks whether a voucher is spent, or the usual way is taken. */
export class VQVoucherView extends FUIBase<UI_VQVoucherView> {
  static override ui = UI_VQVoucherView;

  override onEnable({ question, item, otherTitle, onUse, onOther }: VoucherArgs): void {
    const { ui } = this;
    ui.m_question.text = question;
    ui.m_item.setData(item.id, item.num);
    ui.m_name.text = ItemMgr.getItemName(item.id);
    ui.m_left.text = `还有${StringUtils.convertNum(item.num)}张，用掉一张`;
    ui.m_btn_other.title = otherTitle;
    for (const [button, choose] of [
      [ui.m_btn_use, onUse],
      [ui.m_btn_other, onOther],
    ] as const)
      button.setClick(() => {
        // Closed first, so that a window opened by the callback does not meet this one still
        // standing.
        this.close();
        choose();
      });
  }
}
