/*
 * A cell of the notice list whose selected state is simply the visibility of its highlight image.
 */
import { UI_NoticeItem } from "../../../res/ui/login";

/** One notice in the board's list. */
export class NoticeItem extends UI_NoticeItem.Base {
  get btnSelected(): boolean {
    return this.img_select.visible;
  }
  set btnSelected(on: boolean) {
    this.img_select.visible = on;
  }

  setTitle(text: string): void {
    this.txt_name.text = text;
  }
}
