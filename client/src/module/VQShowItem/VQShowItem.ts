/*
 * Fills one item's picture, its name in the colour of its config, and the rays behind it;
 * createInstance builds the component, and refresh must follow before anything shows.
 */
import { UI_VQShowItem } from "../../../res/ui/VQCommon/VQShowItem";
import { VQResUrlEm } from "../../VQDefines";
import { ItemMgr } from "../item/ItemMgr";

/** One special item in its rays. */
export class VQShowItem extends UI_VQShowItem.Base {
  static createInstance(): VQShowItem {
    return UI_VQShowItem.as(VQShowItem).create();
  }

  refresh(itemId: number): void {
    this.m_icon.icon = ItemMgr.ins.getIcon(itemId);
    this.m_title.text = ItemMgr.getItemName(itemId);
    ItemMgr.setLabColorByCfgId(this.m_title, itemId);
    this.m_img_ray.icon = VQResUrlEm.BgSunRay;
  }
}
