/*
 * Spends one, up to ten or up to a hundred times in one go and reveals the finds as drops thrown
 * from a bowl in the world. onFastClick checks and sends; onSpent plays the bowl, while showEvents
 * times the throws, and hideObj uncovers each cell and removes its drop. isPlayAni blocks further
 * spends until the last cell is out. The bowl's box moves from the view into the world's effect
 * layer, so the view must dispose of it itself.
 */
import { type Skeleton, timer, type UIComponent } from "../../../../../../engine";
import type { InventoryAddGS2C } from "../../../../../message/game/Inventory";
import { UI_VQFastBoomNewView2 } from "../../../../../res/ui/VQFastBoom";
import { DC } from "../../../../manager/DataCenter";
import { playSk, showSK } from "../../../../utils/VQViewUtils";
import { FakeWorldLayerTypeEm } from "../../../fakeWorld/FakeWorldDefines";
import { DropMgr } from "../../../fakeWorld/mgr/DropMgr";
import { objects, world } from "../../../fakeWorld/scope";
import type { Drop } from "../../../fakeWorld/worldObject/Drop";
import { FloatEffect } from "../../../floatText/FloatEffect";
import { ItemMgr } from "../../../item/ItemMgr";
import { ShowGetItemView } from "../../view/ShowGetItemView";
import { BoomScreen } from "../VQFastBommCtr";
import { BoomEventScreen } from "./BoomEventScreen";
import { BOWL, STILL_LOADING } from "./BoomScreenBase";

const FOLDER = "dynamic/uieffect/boom/";
/** Clear of his title. */
const ABOVE_HERO = 420;
const WORLD_SCALE = 0.55;
const PANEL_SCALE = 0.26;
/** The bowl has shaken for so long when it throws. */
const THROW_MS = 700;
const SHOW_MS = 100;
/** All that the bowl throws is out by then: a hundred finds come the faster. */
const ALL_THROWN_MS = 2000;
const DROP_LINGERS_MS = 200;

/** Pages of `m_ctr_opera`. */
enum Opera {
  Spend = 0,
  Work = 1,
}

/** Many spends at once, from a bowl that hangs over the hero. */
export class VQFastBoomNewView2 extends BoomEventScreen<UI_VQFastBoomNewView2> {
  static override ui = UI_VQFastBoomNewView2;

  sk: Skeleton | undefined = undefined;
  /** One for each event shown. */
  keys: string[] = [];

  protected readonly screen = BoomScreen.Bulk;
  protected readonly gatherGapMs = 0;
  private readonly got = new ShowGetItemView();
  private worldBox: UIComponent | undefined = undefined;

  onFastClick(times: number): void {
    const { equipArr, equBagCount } = DC.selfVo.bagData;
    const [key, count] = this.spend.getCost();
    if (!this.sk) return FloatEffect.upItems(STILL_LOADING);
    if (this.isLocked || this.isPlayAni) return;
    // Room is required as if each spend brought a piece of equipment: with 95 of 100 places taken,
    // ten are refused and five pass.
    if (equipArr.length + times > equBagCount) return FloatEffect.upItems("装备背包空间不足");
    if (this.checkLimit(times) && DC.chkItemCostEnough([[key, count * times]])) this.send(times);
  }

  async showKSpine(name: string): Promise<void> {
    const box = this.ui.m_box_spine;
    this.sk = await showSK(FOLDER + name, box, { scale: WORLD_SCALE });
    const hero = objects().getFirstHeroObj();
    // Without a hero the box stays in the view and worldBox stays unset; sk is set all the same,
    // so spending is not held up.
    if (!this.sk || !hero) return;
    this.worldBox = world().getLayer(FakeWorldLayerTypeEm.Effect).addChild(box);
    box.setXY(hero.pos.x, hero.pos.y - ABOVE_HERO);
  }

  showKSpine2(name: string): void {
    void showSK(FOLDER + name, this.ui.m_comp_panel.m_spine_box, { scale: PANEL_SCALE });
  }

  hideObj(idx: number, drop: Drop | undefined): void {
    timer.once(SHOW_MS, this, () => {
      this.child.at(idx)?.rewardShow();
      // keys was counted when the show began, so its last index marks the end.
      if (idx === this.keys.length - 1) this.isPlayAni = false;
      // A drop lies for 100 + 200 = 300 ms after it was thrown; its cell is uncovered after the
      // first 100.
      if (drop) timer.once(DROP_LINGERS_MS, this, () => DropMgr.ins.destroyDrop(drop));
    });
  }

  override refresh(): void {
    super.refresh();
    const panel = this.ui.m_comp_panel;
    const cost = this.spend.getCost();
    const { equipArr, equBagCount } = DC.selfVo.bagData;
    panel.m_img_cost.icon = ItemMgr.getItemIcon(cost[0]);
    panel.m_txt_cost.setVars({ count: cost[1] });
    panel.m_txt_equip_tip.setVars({ used: equipArr.length, room: equBagCount });
    const [ten, hundred] = [this.offered(10), this.offered(100)];
    panel.m_btn_10.title = ten === 10 ? "十连" : `${ten}连`;
    panel.m_btn_10.show(cost, ten);
    panel.m_btn_100.title = hundred === 100 ? "百连" : `${hundred}连`;
    panel.m_btn_100.show(cost, hundred);
    // With 40 spends left the buttons offer 10 and 40; with 7 left both would offer 7, so the
    // second one is hidden.
    panel.m_btn_100.visible = hundred > ten;
    this.showBulkButtons();
  }

  override onAwake(): void {
    super.onAwake();
    const panel = this.ui.m_comp_panel;
    panel.m_btn_10.onClick(this, () => this.onFastClick(this.offered(10)));
    panel.m_btn_100.onClick(this, () => this.onFastClick(this.offered(100)));
    this.got.wrap(this.ui.m_got);
    void this.showKSpine(BOWL);
    this.showKSpine2(BOWL);
  }

  override onDestroy(): void {
    this.worldBox?.dispose();
    super.onDestroy();
  }

  protected override onOperaClick(): void {
    // One button serves both pages: it spends once when there is nothing to work on, and otherwise
    // does what the base class does.
    if (this.ui.m_ctr_opera.selectedIndex === Opera.Spend) this.onFastClick(1);
    else super.onOperaClick();
  }

  protected override onSpent(award: InventoryAddGS2C): void {
    super.onSpent(award);
    void playSk("open", this.sk).then(() => this.sk?.destroyed || this.sk?.play(0, true));
  }

  protected showEvents(isNew: boolean): void {
    this.isRefreshAni = isNew;
    this.keys = this.child.map((_, at) => String(at + 1));
    this.isPlayAni = this.keys.length > 0;
    // Ten finds come 100 ms apart; a hundred come 2000 / 100 = 20 ms apart, the last at 700 + 99 *
    // 20 = 2680 ms. An empty list gives Infinity, which Math.min turns into 100.
    const apart = Math.min(SHOW_MS, ALL_THROWN_MS / this.child.length);
    this.child.forEach(({ data }, at) => {
      if (isNew)
        timer.once(THROW_MS + at * apart, this, () => this.hideObj(at, this.throwOut(data.inv)));
      else this.hideObj(at, undefined);
    });
  }

  protected showsOpera(canWork: boolean): boolean {
    const isWorking = canWork || this.isPlayAni;
    this.ui.m_ctr_opera.selectedIndex = isWorking ? Opera.Work : Opera.Spend;
    if (!isWorking) this.ui.m_btn_opera.title = "探一次";
    this.ui.m_btn_opera.grayed = !isWorking && this.leftToday <= 0;
    this.showBulkButtons();
    // False only while a show is playing and there is nothing to work on; the page is Work then.
    return canWork || !isWorking;
  }

  /** Nothing more is spent until all that the bowl throws lies there. */
  private showBulkButtons(): void {
    const { m_btn_10, m_btn_100 } = this.ui.m_comp_panel;
    const isThrowing = this.child.some(({ ui }) => !ui.touchable);
    m_btn_10.grayed = m_btn_100.grayed = isThrowing || this.leftToday <= 0;
  }

  /** So many at once, or the rest of the day. */
  private offered(most: number): number {
    // With nothing left today the full number is kept, so the titles still read ten and hundred on
    // greyed buttons.
    return this.leftToday > 0 ? Math.min(most, this.leftToday) : most;
  }

  private throwOut(inv: InventoryAddGS2C | null): Drop | undefined {
    const pair = inv && ItemMgr.getItemArr(inv).at(0);
    if (!pair || !world().isWorldLoaded) return undefined;
    DropMgr.ins.createDropByItemIdAndNum(...pair);
    // Relies on the new drop being appended to drops at once; hideObj later destroys the one
    // returned here.
    return DropMgr.ins.drops.at(-1);
  }
}
