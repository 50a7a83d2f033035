/*
 * Shows what a fragment is good for and offers one button, which either composes the lingbao or
 * opens its star page. Everything drawn derives from the panel's key: the lingbao is looked up by
 * fragment id, the count comes from the stock, and the ways to more fragments fill a list. `draw`
 * also leaves state behind for the click, namely `needNum` and the button's title.
 */
import { UI_VQTipsLingBaoFragmentView } from "../../../res/ui/VQLingBao/tips";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQFunctionOpenTbl, VQGamePanelTbl, VQLingBaoTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { showText, ThingTipsView } from "../VQTips/ThingTipsView";
import { descriptionOf } from "../VQTips/thingTexts";
import { follow, type Way, waysOf } from "../VQTips/ways";
import { openDevelop } from "./lingbaoLook";
import { DevelopPage } from "./VQLingBaoDevelopMainCtrl";
import { VQLingBaoMgr } from "./VQLingBaoMgr";

const COMPOSE = "合成";
const STAR_UP = "升星";

type WayCell = UI_VQTipsLingBaoFragmentView["m_wayList"]["cells"][number];

/** A lingbao's fragment: where more of it are found, and the lingbao itself. */
export class VQTipsLingBaoFragmentView extends ThingTipsView<UI_VQTipsLingBaoFragmentView> {
  static override ui = UI_VQTipsLingBaoFragmentView;

  protected override readonly follows = [EventName.STOCK_CHANGED];

  /** How many make a lingbao. */
  private needNum = 0;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_use.onClick(this, this.onClickUse);
  }

  protected draw(): void {
    const { ui, lingbao } = this;
    // A star row above 0 means owned. A key that belongs to no lingbao asks for id 0.
    const isOwned = VQLingBaoMgr.ins.getLingBaoStarLv(lingbao?.id ?? 0) > 0;
    this.needNum = lingbao?.synthesizeNum ?? 0;
    showText(ui.m_desc, descriptionOf(this.key)[0]);
    showText(
      ui.m_need,
      isOwned ? "它已经在你身边了，碎片用来升星" : `${this.held}/${this.needNum} 可以合成`,
    );
    ui.m_btn_use.set({
      title: isOwned ? STAR_UP : COMPOSE,
      grayed: !isOwned && this.held < this.needNum,
    });
    const ways = waysOf(this.key);
    ui.m_hasWay.selectedIndex = Number(ways.length > 0);
    ui.m_wayList.setData(ways, (way, cell) => this.showWay(way, cell));
  }

  private get lingbao(): VQLingBaoTbl | undefined {
    return VQLingBaoTbl.getCfgByFragId(Number(this.key));
  }

  private get held(): number {
    return DC.getItemCostNum(this.key);
  }

  /**
   * The click is bound before the lookups, so the early returns don't leave a cell without it.
   * State 0 is set first for the same reason: a panel without a `funid` keeps it, and just a known
   * function that is not open turns it to 1.
   */
  private showWay(way: Way, cell: WayCell): void {
    const { text, panel: id } = way;
    cell.m_title.text = text;
    cell.m_state.selectedIndex = 0;
    cell.m_btn_operate.setClick(() => follow(way, () => this.closePanel()));
    const mod = VQGamePanelTbl.getByCfg(id);
    if (!mod) return console.log(`---- game_panel 表中找不到 id: ${id} 的数据 ----`);
    if (!mod.funid) return;
    if (!VQFunctionOpenTbl.getCfg(mod.funid))
      return console.log(`---- gongnengkaiqi 表中找不到 id: ${mod.funid} 的数据 ----`);
    cell.m_state.selectedIndex = VQFunctionOpenMgr.ins.isOpen(mod.funid, false) ? 0 : 1;
  }

  private onClickUse(): void {
    const { lingbao } = this;
    if (!lingbao) return;
    const mgr = VQLingBaoMgr.ins;
    // The title decides the action, so it must come from the same constant that `draw` writes. The
    // count is read anew, while `needNum` dates from the last draw: 12 held of 30 gives the notice
    // and leaves the panel open.
    if (this.ui.m_btn_use.title === COMPOSE) {
      if (this.held < this.needNum) return FloatEffect.upItems("碎片不足");
      mgr.sendSynthesizeMsg(lingbao.id);
    } else {
      openDevelop(DevelopPage.Star, { slot: mgr.posOf(lingbao.id), cfgId: lingbao.id });
    }
    this.closePanel();
  }
}
