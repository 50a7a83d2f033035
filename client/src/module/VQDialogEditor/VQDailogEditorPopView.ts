/*
 * Fills a list with the paths its opener passes, reports the index of a tapped cell through
 * `onPick` and closes. The index points into that same `paths` array, so its order must hold while
 * the picker is open.
 */
import { pictureMarkup } from "../../../../engine";
import { UI_VQDailogEditorPopView } from "../../../res/ui/VQDialogEditor";
import { FUIBase } from "../../manager/FGUI";

const SIDE = 140;

export interface PictureChoice {
  paths: readonly string[];
  onPick(index: number): void;
}

/** The dialog editor's picker of emojis and images. */
export class VQDailogEditorPopView extends FUIBase<UI_VQDailogEditorPopView> {
  static override ui = UI_VQDailogEditorPopView;

  declare data: PictureChoice | undefined;

  override onAwake(): void {
    this.ui.m_mask.onClick(this, this.onClosePanel);
    this.ui.m_list.onClickItem(this, (_cell, index) => {
      this.data?.onPick(index);
      this.close();
    });
  }

  override onEnable(choice?: PictureChoice): void {
    this.ui.m_list.setData(choice?.paths ?? [], (path, cell) => {
      // A ".json" path becomes markup text of 140 by 140, any other path an icon; the property not
      // used is emptied, so a cell never shows both.
      const isAnimated = path.endsWith(".json");
      cell.m_icon.icon = isAnimated ? "" : path;
      cell.m_txt_emo.text = isAnimated ? pictureMarkup(path, SIDE, SIDE) : "";
    });
  }
}
