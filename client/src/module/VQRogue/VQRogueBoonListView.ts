/*
 * Lists the boons that the hero holds, with sign, name and text, read once as the view is enabled.
 */
import { UI_VQRogueBoonListView } from "../../../res/ui/VQRogue";
import { FUIBase } from "../../manager/FGUI";
import { FakeRogueObjStatMgr } from "../fakeWorld/mgr/FakeRogueObjStatMgr";
import { boonSign, boonText } from "./boons";

/** The blessings that last for this run. */
export class VQRogueBoonListView extends FUIBase<UI_VQRogueBoonListView> {
  static override ui = UI_VQRogueBoonListView;

  override onEnable(): void {
    const { boons } = FakeRogueObjStatMgr.ins;
    // Page 1 stands for an empty list, page 0 for a filled one.
    this.ui.m_isEmpty.selectedIndex = Number(boons.length === 0);
    this.ui.m_list.setData(boons, (boon, cell) => {
      cell.m_sign.icon = boonSign(boon);
      cell.m_title.text = boon.name;
      cell.m_text.text = boonText(boon);
    });
  }
}
