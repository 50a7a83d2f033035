/*
 * Draws one event of a crack as a hollow in the list: hidden, waiting, resting or completed.
 * ItemProxy holds the drawing, because the two cell classes have different generated bases and can
 * share it just by delegation. Each cell makes its own proxy and passes setData on to it. The
 * state is read from VQDifengCtr at each call and nothing is kept between calls, so a reused cell
 * is drawn afresh. Loading the module also binds both classes to their cells.
 */
import { crackArt, type UI_Item, UI_Item0, UI_Item1 } from "../../../../res/ui/VQDifeng";
import type { VQDifengEventTbl } from "../../../tbl";
import { FloatEffect } from "../../floatText/FloatEffect";
import { ItemMgr } from "../../item/ItemMgr";
import { VQDifengCtr } from "../VQDifengCtr";
import { depthOf, eventPicture, openEvent } from "./eventLook";

/** Fills one hollow of the event list. */
export class ItemProxy {
  constructor(private readonly ui: UI_Item) {}

  /** The event `cfgId` is the one in question: it springs up, and keeps its open look until its end has played. */
  setData(cfg: VQDifengEventTbl, cfgId?: number): void {
    const { ui } = this;
    const ctr = VQDifengCtr.ins;
    // An event without cave data has not been dug up yet, and its name, picture and quality stay
    // hidden below.
    const isFound = ctr.getWaDataByEvtId(cfg.id) !== null;
    const [isCompleted, isWaiting] = [ctr.isCompleted(cfg.id), ctr.isWaiting(cfg)];
    // A price is shown just while the event waits for the player, and then its first pair alone.
    const price = isWaiting ? cfg.cost?.[0] : undefined;
    ui.m_c1.selectedIndex = Number(isCompleted && cfg.id !== cfgId);
    ui.m_c2.selectedIndex = Number(isFound);
    ui.m_c3.selectedIndex = Number(isWaiting);
    ui.m_bg.url = crackArt(`niche${isFound ? cfg.quality : 1}`);
    ui.m_eventIcon.icon = isFound ? eventPicture(cfg) : "";
    ui.m_deep.title = depthOf(cfg);
    ui.m_name.text = isFound ? cfg.name : "？？？";
    ui.m_costIcon.set({ visible: !!price, icon: price ? ItemMgr.getItemIcon(price[0]) : "" });
    // The order matters: an unfound event is told first, then one that is not waiting, which is
    // either over or resting. A waiting one with the price [751, 2] shows "2", and one without a
    // price invites a tap.
    if (!isFound) ui.m_text1.text = "还没挖到";
    else if (!isWaiting) ui.m_text1.text = isCompleted ? "已了结" : "过一阵再来";
    else ui.m_text1.text = price ? String(price[1]) : "点击查看";
    // Set anew at each call, because the cell may have held another event before.
    ui.setClick(() =>
      isFound ? openEvent(cfg) : FloatEffect.upItems(`挖到${depthOf(cfg)}就知道了`),
    );
    if (cfg.id === cfgId) ui.m_t2.play();
  }
}

export class Item0 extends UI_Item0.Base {
  private readonly proxy: ItemProxy = new ItemProxy(this);

  setData(cfg: VQDifengEventTbl, cfgId?: number): void {
    this.proxy.setData(cfg, cfgId);
  }
}

export class Item1 extends UI_Item1.Base {
  private readonly proxy: ItemProxy = new ItemProxy(this);

  setData(cfg: VQDifengEventTbl, cfgId?: number): void {
    this.proxy.setData(cfg, cfgId);
  }
}

UI_Item0.bind(Item0);
UI_Item1.bind(Item1);
