/*
 * Shows what a finished journey has brought, under the picture and name of its site; without a row
 * for the site both stay empty. The treasure button closes this window before it opens the
 * treasures. On destruction the journey's own window is closed first, and then the event goes out
 * that VQRelicsExploreView lists among those it follows.
 */
import { UI_VQRelicsAreaExploreRewardView } from "../../../res/ui/VQRelicsExplore";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { VQTombTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { VQRelicsExploreMgr } from "./VQRelicsExploreMgr";

/** All that a journey has brought, in one heap. With it the journey ends. */
export class VQRelicsAreaExploreRewardView extends FUIBase<UI_VQRelicsAreaExploreRewardView> {
  static override ui = UI_VQRelicsAreaExploreRewardView;

  override onAwake(): void {
    this.ui.m_btn_ok.onClick(this, this.onClosePanel);
    this.ui.m_btn_treasure.onClick(this, () => {
      this.close();
      VQRelicsExploreMgr.ins.openTreasures();
    });
  }

  override onEnable([, siteId]: [kind: number, siteId: number]): void {
    const { ui } = this;
    const site = VQTombTbl.getCfg(siteId);
    // The same key can turn up in more than one entry, so counts are summed under it: 2 in one and
    // 3 in another show as a single 5.
    const gains = new Map<string | number, number>();
    for (const inv of DC.selfVo.tombData.itemArr)
      for (const [key, count] of ItemMgr.getItemArr(inv, true))
        gains.set(key, (gains.get(key) ?? 0) + count);
    ui.m_place.url = site ? `dynamic/VQRelicsExplore/site/${site.res}.png` : "";
    ui.m_lab.text = site ? `${site.name}，走了个来回` : "";
    ui.m_rewards.show([...gains]);
    ui.m_rewards.visible = gains.size > 0;
    ui.m_empty.visible = gains.size === 0;
  }

  /** New pet equipment is offered from here on. */
  override onDestroy(): void {
    FGUIManager.ins.closePanel(UINameConst.VQRelicsAreaExploreView.uiName);
    E.ins.event(EventName.VQ_RELICS_AREA_EXPLORE_END);
  }
}
