/*
 * Shows the fighting lamp in a ring of lights that are bought one by one or many at a time, and
 * raises the fire when the ring is full. A press checks the price in costs and goes to the page
 * controller, whose answer enters through onLightingBack with the old numbers and the gains in
 * power. The new lights then catch fire one after the other. During that time isPlaying holds back
 * presses and redraws, and the closing redraw brings the page in line with the data, which is
 * already ahead of the picture.
 */
import { timer } from "../../../../engine";
import type { PowerChange } from "../../../message/commands";
import { FuncModuleEnum, GrowthLine } from "../../../message/enums";
import type { HorcruxFireData } from "../../../message/vq/VQHorcruxMsg";
import { type Light, type Line, UI_VQHQHunLingView } from "../../../res/ui/VQHQ/main";
import type { CostItem } from "../../../res/ui/VQHQ/parts";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { type AttrMap, type ItemPair, VQHQ2FireTbl, VQHQ2SetTbl, VQHQ2Tbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { openModuleProps } from "../VQPropDetail/openModuleProps";
import { getLineProps } from "../VQProp/growthLines";
import { arr2Prop } from "../VQProp/attributes";
import type { VQHQHunLingPageCtrl } from "./pageCtrls";
import { lightsToLight } from "./rules/lamps";
import { LIGHTS } from "./rules/props";
import { lampName, placeURL, showCost, showLamp, soulURL } from "./soulLook";
import * as VQHQ from "./VQHQ";

const BETWEEN_LIGHTS_MS = 100;

/** The lamp that fights, in the ring of the soul fire. */
export class VQHQHunLingView extends FUIBase<UI_VQHQHunLingView> {
  static override ui = UI_VQHQHunLingView;
  protected override readonly follows = [EventName.VQ_HQ_HL_FIGHT, EventName.VQ_HQ_HL_LV_UP];

  /**
   * These names and the labels below belong together by position, so a change to one list needs
   * the same change in the other.
   */
  readonly propNameArr = ["HP_TEAM", "ATK_TEAM", "DEF_TEAM", "SHIELD_TEAM"];
  readonly propLabelArr = ["全体生命", "全体攻击", "全体防御", "全体护盾"];
  /** Lights are catching fire, and the buttons wait. */
  isPlaying = false;

  /**
   * What one more light costs, or the rise once the ring is full. refreshStock renews it, and both
   * the cost list and the buttons read it.
   */
  private costs: readonly ItemPair[] = [];
  /** The power that lights still to be shown have brought. */
  private changes: PowerChange[] = [];

  get ctrl(): VQHQHunLingPageCtrl {
    return this.pageCtrl as VQHQHunLingPageCtrl;
  }

  private get fire(): HorcruxFireData {
    return DC.selfVo.vq_horcruxData.fire;
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_attr.onClick(this, this.onShowAttrTip);
    ui.m_btn_one.onClick(this, () => this.onBtnOk(1));
    ui.m_btn_ten.onClick(this, this.onFill);
    ui.m_btn_up.onClick(this, this.onBtnLvUp);
    ui.m_btn_form.onClick(this, () => this.openForm(DC.selfVo.vq_horcruxData.curId));
    ui.m_btn_zhu.onClick(this, this.openSkills);
    ui.m_list_cost.itemRenderer = (index, cell) => this.onCostItemRender(index, cell);
  }

  override onEnable(): void {
    E.ins
      .on(EventName.VQ_HQ_STAGES_CHANGE, this, this.refreshLamps)
      .on(EventName.STOCK_CHANGED, this, this.refreshStock);
    // Has to come before redraw, which returns at once while isPlaying is set.
    this.isPlaying = false;
    this.redraw();
  }

  /** The power that has not been shown yet counts at once. */
  override onDisable(): void {
    // splice(0) empties the same array that the running animation shifts from, so a change already
    // shown is not counted again, and none is left for the loop.
    for (const change of this.changes.splice(0)) DC.onCombatChag(change);
    this.isPlaying = false;
  }

  onShowAttrTip(): void {
    openModuleProps(FuncModuleEnum.Soul);
  }

  refreshBtns(): void {
    const { ui, fire } = this;
    // The fire level needed for lighting many at once stands in the settings row 1. Without that
    // row the need is 0 and the button is open to everyone.
    const fills = fire.lv >= (VQHQ2SetTbl.getCfg(1)?.fire_need ?? 0);
    ui.m_c1.selectedIndex = Number(fills);
    // Page 0 while lights are missing, 1 when the ring is full and the fire can still rise, 2 when
    // the ring is full at the highest level.
    ui.m_c2.selectedIndex = fire.num < LIGHTS ? 0 : fire.lv < VQHQ2FireTbl.maxLv ? 1 : 2;
    ui.m_btn_ten.grayed = !fills;
    ui.m_btn_up.m_red.improves = VQHQ.canFireRise();
  }

  refreshHLSk(): void {
    const { curId, horcruxDic } = DC.selfVo.vq_horcruxData;
    showLamp(this.ui, curId, horcruxDic[curId]);
  }

  /** The next of the four team attributes that has a value; -1 for none. */
  getNextPropIdx(props: AttrMap, start: number): number {
    // A start past the end gives -1, so refreshProps may ask with at + 1 after the last attribute.
    // With no team health but some team attack, a start of 0 gives 1.
    if (start < 0 || start >= this.propNameArr.length) return -1;
    return this.propNameArr.findIndex((key, at) => at >= start && (props[key] ?? 0) !== 0);
  }

  onCostItemRender(index: number, cell: CostItem): void {
    showCost(cell, this.costs[index]);
  }

  onBtnOk(times: number): void {
    const { fire } = this;
    const count = lightsToLight(fire, times);
    if (this.isPlaying || count <= 0) return;
    // The price follows the count that lightsToLight returned, not the number asked for: a cost of
    // 3 for each light and a count of 4 make 12.
    const price = this.costs.map(([key, amount]): ItemPair => [key, amount * count]);
    if (DC.chkItemCostEnough(price)) this.ctrl.onLighting(fire.lv, fire.layer, fire.num, count);
  }

  onBtnLvUp(): void {
    const { lv, layer, num } = this.fire;
    if (this.isPlaying || num < LIGHTS || !DC.chkItemCostEnough(this.costs)) return;
    // The count 0 marks a rise instead of new lights. The price was checked as it stands in costs,
    // not multiplied.
    this.ctrl.onLighting(lv, layer, num, 0);
  }

  onLightingBack(oldLv: number, oldLayer: number, oldNum: number, changes: PowerChange[]): void {
    const { lv, layer, num } = this.fire;
    this.changes = changes;
    // fire holds the new state already, so it is compared with the numbers from before the
    // request. Level and layer are tested ahead of num, because num alone says nothing once a new
    // ring has begun.
    if (lv > oldLv) {
      console.log("灯升级了");
      void this.playNewLayer(oldNum);
    } else if (layer > oldLayer) {
      console.log("灯升层了");
      void this.playNewLayer(oldNum);
    } else if (num > oldNum) {
      console.log("新灯");
      // Lights are numbered from 0: going from 3 lit to 5 plays the lights 3 and 4.
      void this.playNewLight(oldNum, num - 1, this.changes);
    }
  }

  async playNewLight(first: number, last: number, changes: PowerChange[]): Promise<void> {
    this.isPlaying = true;
    await this.playNewLightList(first, last, changes);
    // The view may have been closed during the wait. onDisable has then settled the remaining
    // power, and nothing may be drawn any more.
    if (!this.isOpening) return;
    this.isPlaying = false;
    this.redraw();
  }

  async playNewLightList(
    first: number,
    last: number,
    changes: PowerChange[],
    gives = false,
  ): Promise<void> {
    for (let at = first; at <= last && this.isOpening; at++) {
      // Each light takes one change from the front, so the power climbs along with the ring. If
      // there are fewer changes than lights, the later ones burn without a gain.
      const change = changes.shift();
      if (change) DC.onCombatChag(change, true);
      if (gives && at > 0) {
        // The counter starts with the second light: at 1 shows 2.
        this.ui.m_num.text = String(at + 1);
        this.ui.m_giveAni.play();
      }
      await this.playLightOne(at);
    }
  }

  async playLightOne(at: number): Promise<void> {
    // Line n joins light n to light n + 1, so the first light has no line leading to it.
    if (at > 0) this.showLine(this.lineAt(at - 1), true);
    const light = this.lightAt(at);
    light.m_c1.selectedIndex = 1;
    light.m_t0.play(() => light.m_glow.play());
    // The wait is for the timer, not for the light's own animation, so the next light may start
    // while this one is still flaring up.
    await new Promise<void>((done) => timer.once(BETWEEN_LIGHTS_MS, this, done));
  }

  refreshLight(): void {
    const { num } = this.fire;
    for (let at = 0; at < LIGHTS; at++) {
      const isLit = at < num;
      const light = this.lightAt(at);
      light.m_c1.selectedIndex = Number(isLit);
      light.m_lit.url = soulURL(`fire_${this.colour}`);
      if (isLit) light.m_glow.play();
      else light.m_glow.stop();
      if (at > 0) this.showLine(this.lineAt(at - 1), isLit);
    }
    this.refreshLightFull();
  }

  refreshLightFull(): void {
    // A full ring at the highest level does not pulse, since no rise is left to call for.
    const isFull = this.fire.num >= LIGHTS && this.fire.lv < VQHQ2FireTbl.maxLv;
    for (let at = 0; at < LIGHTS; at++) {
      const light = this.lightAt(at);
      light.m_full.selectedIndex = Number(isFull);
      if (isFull) light.m_fullAni.play();
      else light.m_fullAni.stop();
    }
  }

  /** The full ring counts itself through once more, and begins anew. */
  private async playNewLayer(oldNum: number): Promise<void> {
    this.isPlaying = true;
    // The old ring has oldNum lights, numbered 0 to oldNum - 1. The changes are spread over this
    // second run, and the redraw after it shows the new ring.
    await this.playNewLightList(0, oldNum - 1, this.changes, true);
    if (!this.isOpening) return;
    this.isPlaying = false;
    this.redraw();
  }

  /** The colour of the lamp that fights. */
  private get colour(): number {
    return VQHQ2Tbl.getCfg(DC.selfVo.vq_horcruxData.curId)?.type ?? 1;
  }

  private lightAt(at: number): Light {
    return this.ui.m_star.getChild(`light${at}`) as Light;
  }

  private lineAt(at: number): Line {
    return this.ui.m_star.getChild(`line${at}`) as Line;
  }

  private showLine(line: Line, isLit: boolean): void {
    line.m_c1.selectedIndex = Number(isLit);
    if (isLit) line.m_ani.play();
    else line.m_ani.stop();
  }

  /** What the next light or ring asks for comes when the new lights burn. */
  protected override redraw(): void {
    if (this.isPlaying) return;
    const { ui, fire } = this;
    ui.m_bg.url = placeURL(this.colour);
    ui.m_name.title = lampName(DC.selfVo.vq_horcruxData.curId);
    ui.m_txt_level.text = `魂火${fire.lv}级`;
    ui.m_txt_layer.text = `第${fire.layer}圈 ${fire.num}/${LIGHTS}`;
    this.refreshHLSk();
    this.refreshProps();
    this.refreshLight();
    this.refreshStock();
  }

  private refreshProps(): void {
    const props = arr2Prop(getLineProps(GrowthLine.HorcruxFire, DC.selfVo));
    const shown: number[] = [];
    for (let at = this.getNextPropIdx(props, 0); at >= 0; at = this.getNextPropIdx(props, at + 1))
      shown.push(at);
    // The list gets positions rather than values, so that each cell can find both the label and
    // the attribute under the same number.
    this.ui.m_list_prop.setData(shown, (at, cell) => {
      cell.m_line.set({ title: this.propLabelArr[at] });
      cell.m_line.m_value.text = `+${props[this.propNameArr[at]]}`;
    });
    this.ui.m_none.visible = shown.length === 0;
  }

  private refreshStock(): void {
    // Needs a guard of its own, because STOCK_CHANGED calls it directly, and a change in stock can
    // arrive while the lights are still catching fire.
    if (this.isPlaying) return;
    const { ui, fire } = this;
    const isTop = fire.num >= LIGHTS && fire.lv >= VQHQ2FireTbl.maxLv;
    // At the top with a full ring there is nothing left to buy, so the list of costs becomes
    // empty.
    this.costs = (!isTop && VQHQ2FireTbl.getCfg(fire.lv)?.cost) || [];
    // costs must be set by now, since the item renderer reads its entries by index.
    ui.m_list_cost.numItems = this.costs.length;
    this.refreshBtns();
    this.refreshLamps();
  }

  /** All lamps, for whoever wants to look at another one. */
  private refreshLamps(): void {
    const { curId, horcruxDic } = DC.selfVo.vq_horcruxData;
    // toSorted returns a new array, so the table's own order is left as it is.
    const rows = VQHQ2Tbl.getAllCfg().toSorted((a, b) => a.sort - b.sort);
    this.ui.m_list_lamp.setData(rows, ({ id, name }, cell) => {
      const lamp = horcruxDic[id];
      cell.m_slot.setData(id, 0);
      cell.m_slot.m_state.selectedPage = lamp ? "normal" : "locked";
      cell.m_title.text = lamp ? `${lamp.lv}级` : name.slice(0, 2);
      cell.m_fight.selectedIndex = Number(id === curId);
      cell.m_red.callFor(VQHQ.paysForStage(id), VQHQ.hasLampNews(id));
      cell.setClick(() => this.openForm(id));
    });
  }

  private onFill(): void {
    const { fire_need: need = 0 } = VQHQ2SetTbl.getCfg(1) ?? {};
    // refreshBtns only grays the button below this level, so a press can still land here and is
    // answered with the level that is needed. Both places must use the same need.
    if (this.fire.lv < need) FloatEffect.upItems(`魂火到${need}级，就能一口气点满`);
    else this.onBtnOk(LIGHTS);
  }

  private openForm(id: number): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQHQHLFormView, {
      args: id,
      showAni: enumWindowAniType.Scale,
    });
  }

  private openSkills(): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQHQHunZhuView, {
      args: DC.selfVo.vq_horcruxData.curId,
      showAni: enumWindowAniType.Scale,
    });
  }
}
