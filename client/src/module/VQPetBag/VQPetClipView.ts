/*
 * Lists the items that petEggs finds, with their counts, or an empty notice when there are none. A
 * tap on an item of type tp_21 opens the selection view with the item's key, while the others keep
 * their tips.
 */
import { enumItemType } from "../../../message/enums";
import { UI_VQPetClipView } from "../../../res/ui/VQPetBag";
import { FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { VQItemTbl } from "../../tbl";
import { PET_CHANGES } from "../VQPet/petChanges";
import { petEggs } from "../VQPet/petEggs";

/** The items that give pets. Their tips offer their use; a choice shows its pets on the stage. */
export class VQPetClipView extends FUIBase<UI_VQPetClipView> {
  static override ui = UI_VQPetClipView;

  protected override readonly follows = PET_CHANGES;

  override onEnable(): void {
    this.redraw();
  }

  protected override redraw(): void {
    const eggs = petEggs();
    this.ui.m_empty.visible = eggs.length === 0;
    this.ui.m_list.show(eggs, {
      each: (cell, at) => {
        const [key, count] = eggs[at];
        // An item that the table does not know counts as no choice and keeps its tips.
        const isChoice = VQItemTbl.getCfg(Number(key))?.type === enumItemType.tp_21;
        cell.setData(key, count, { isSelf: true });
        cell.showTips = !isChoice;
        cell.setClick(() => {
          if (isChoice)
            FGUIManager.ins.createOrOpenPanel2(UINameConst.VQPetSelectView, { args: String(key) });
        });
      },
    });
  }
}
