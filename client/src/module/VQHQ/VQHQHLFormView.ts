/*
 * Shows one lamp with its level, costs, skills and stage rewards, and sends the player's wishes to
 * VQHQCtrl. Two things steer the drawing: the lamp's level, read from the record each time, and
 * the stage being looked at, which lives in the controller m_c1. onEnable sets that page from the
 * level and draws everything; a change of page redraws only the stage's part through
 * onStateChanged. Answers come back as events, after the record has been changed.
 */
import type { Flame } from "../../../res/ui/VQHQ/parts";
import { UI_VQHQHLFormView } from "../../../res/ui/VQHQ/lamp";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { VQHQ2LevelTbl, VQHQ2PanTbl, VQHQ2StoneLevelTbl, VQHQ2Tbl, VQSkinTbl } from "../../tbl";
import { showSK } from "../../utils/VQViewUtils";
import { VQResUrlEm } from "../../VQDefines";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { flamesOf, getHLStageStartLv, lampCost, stageOf, STAGES } from "./rules/lamps";
import { getOneHLProp } from "./rules/props";
import { placeURL, propText, showCost, showLamp, showSkills } from "./soulLook";
import * as VQHQ from "./VQHQ";
import { VQHQCtrl } from "./VQHQCtrl";

/** One soul lamp: its four stages, its level in flames, and what the next one takes. */
export class VQHQHLFormView extends FUIBase<UI_VQHQHLFormView> {
  static override ui = UI_VQHQHLFormView;
  override blockOther = true;
  protected override readonly follows = [EventName.VQ_HQ_HL_FIGHT, EventName.VQ_HQ_STAGES_CHANGE];

  hlId = 0;

  private get level(): number {
    return DC.selfVo.vq_horcruxData.horcruxDic[this.hlId]?.lv ?? 0;
  }

  /** That of its level. */
  private get stage(): number {
    // A lamp that is not lit is treated as level 1, and so belongs to the first stage.
    return VQHQ2LevelTbl.getCfg(this.hlId, this.level || 1)?.stage ?? 1;
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_up.onClick(this, this.onLevelUp);
    ui.m_btn_fight.onClick(this, () => {
      if (this.level === 0) return FloatEffect.upItems("先把灯点亮");
      if (this.isCarried) return FloatEffect.upItems("这盏灯已经出战了");
      VQHQCtrl.inst.chooseLamp(this.hlId);
    });
    const { Scale: showAni } = enumWindowAniType;
    ui.m_btn_zhu.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQHQHunZhuView, { args: this.hlId, showAni }),
    );
    ui.m_btn_top.onClick(this, () => {
      // Opens at the first stage that still owes a top reward, otherwise at the one being looked
      // at: page 2 of the controller is stage 3.
      const stage = STAGES.find((one) => VQHQ.owesTop(this.hlId, one)) ?? ui.m_c1.selectedIndex + 1;
      const args: [number, number] = [this.hlId, stage];
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQHQAllSvrRewardView, { args, showAni });
    });
    ui.m_c1.onChanged(this, this.onStateChanged);
    VQCurrencyBar.fill(ui.m_top, this.module);
    E.ins
      .on(EventName.STOCK_CHANGED, this, this.refreshCost)
      .on(EventName.VQ_HQ_HL_LV_UP, this, this.onHLLvUp);
  }

  override onEnable(hlId: number): void {
    this.hlId = hlId;
    this.inquire();
    // Set before redraw, which fills in the reward of whatever stage this page names.
    this.ui.m_c1.selectedIndex = this.stage - 1;
    this.redraw();
  }

  protected override inquire(): void {
    VQHQCtrl.inst.askStages(this.hlId);
  }

  onLevelUp(): void {
    const cost = lampCost(this.hlId, this.level);
    // At the highest level there is no cost, and nothing is sent.
    if (cost && DC.chkItemCostEnough(cost)) VQHQCtrl.inst.raiseLamp(this.hlId);
  }

  /** One that enters a new stage shows it. Else the player goes on looking at the one that he has chosen. */
  onHLLvUp(): void {
    // If stage 2 starts at level 11, going from 10 to 11 turns to its page, while going from 11 to
    // 12 leaves the page alone.
    if (this.level === getHLStageStartLv(this.stage)) this.ui.m_c1.selectedIndex = this.stage - 1;
    this.redraw();
  }

  /** Another stage is looked at. */
  onStateChanged(): void {
    const { ui, hlId } = this;
    const stage = ui.m_c1.selectedIndex + 1;
    const start = getHLStageStartLv(stage);
    const state = VQHQ.getHLStageRewardStatus(hlId, stage);
    ui.m_txt_stage.text = `灯到${start}级`;
    // The reward and its claim go by the stage's first level, the same one that claimStage sends.
    ui.m_rewards.show(VQHQ2LevelTbl.getCfg(hlId, start)?.reward ?? [], {
      claimed: state === VQHQ.RewardState.Claimed,
    });
    ui.m_claim.show(
      {
        reached: state !== VQHQ.RewardState.Unmet,
        claimed: state === VQHQ.RewardState.Claimed,
      },
      () => VQHQCtrl.inst.claimStage(hlId, start),
      { why: "灯还没烧到这一段" },
    );
    this.refreshTabs();
  }

  protected override redraw(): void {
    const { ui, hlId, level } = this;
    const { horcruxDic } = DC.selfVo.vq_horcruxData;
    const lamp = horcruxDic[hlId];
    const row = VQHQ2Tbl.getCfg(hlId);
    ui.m_bg.url = placeURL(row?.type ?? 1);
    ui.m_name.title = `${row?.name ?? ""} ${level > 0 ? `${level}级` : "未点亮"}`;
    this.refreshCost();
    this.refreshFlames();
    showSkills([ui.m_skill0, ui.m_skill1], hlId, level);
    // Called directly, because a redraw may leave the page as it is and then no change would be
    // reported.
    this.onStateChanged();
    showLamp(ui, hlId, lamp);
    this.refreshHPSk();
    // Before it is lit, the lamp shows what level 1 would give.
    ui.m_txt_attr.text = propText(getOneHLProp(hlId, level || 1));
    ui.m_btn_up.title = level > 0 ? "升级" : "点亮";
    ui.m_btn_fight.title = this.isCarried ? "出战中" : "出战";
    // The button is only greyed here; its click handler tells the player the reason.
    ui.m_btn_fight.grayed = level === 0 || this.isCarried;
  }

  private get isCarried(): boolean {
    return this.hlId === DC.selfVo.vq_horcruxData.curId;
  }

  private refreshTabs(): void {
    const { ui, hlId } = this;
    // With two stages reached, tabs 0 and 1 are lit and the rest are not.
    const reached = stageOf(DC.selfVo.vq_horcruxData.horcruxDic[hlId]);
    const names = VQHQ2Tbl.getCfg(hlId)?.stage_name ?? [];
    [ui.m_tab0, ui.m_tab1, ui.m_tab2, ui.m_tab3].forEach((tab, at) => {
      tab.m_name.text = names[at] ?? "";
      tab.m_c1.selectedIndex = Number(at < reached);
      tab.m_red.visible =
        VQHQ.getHLStageRewardStatus(hlId, STAGES[at]) === VQHQ.RewardState.Claimable;
    });
    ui.m_btn_top.m_red.visible = STAGES.some((stage) => VQHQ.owesTop(hlId, stage));
  }

  private refreshCost(): void {
    const { ui, hlId, level } = this;
    const cost = lampCost(hlId, level);
    // No cost means that the lamp can go no higher: the page changes to the maximum and the button
    // disappears.
    ui.m_max.selectedIndex = Number(!cost);
    ui.m_list_cost.setData(cost ?? [], (pair, cell) => showCost(cell, pair));
    ui.m_btn_up.visible = cost !== undefined;
    ui.m_btn_up.m_red.improves = cost !== undefined && DC.chkItemCostEnough(cost, false);
  }

  private refreshFlames(): void {
    const { m_pro: bar } = this.ui;
    // Types count from 1 and pages from 0. A lamp without a row takes the first colour.
    const colour = (VQHQ2Tbl.getCfg(this.hlId)?.type ?? 1) - 1;
    const lit = flamesOf(this.level);
    const flames: Flame[] = [bar.m_fire0, bar.m_fire1, bar.m_fire2, bar.m_fire3, bar.m_fire4];
    bar.m_c1.selectedIndex = colour;
    flames.forEach((flame, at) => {
      // With three flames lit, those at 0, 1 and 2 are visible.
      flame.visible = at < lit;
      flame.m_c1.selectedIndex = colour;
    });
  }

  /** The plate of its colour, on which the lamp stands. */
  private refreshHPSk(): void {
    const type = VQHQ2Tbl.getCfg(this.hlId)?.type ?? 1;
    // A plate that the player does not have yet is drawn as level 1.
    const lv = DC.selfVo.vq_horcruxData.hsfDic[type]?.lv ?? 1;
    const row = VQHQ2PanTbl.getCfg(VQHQ2StoneLevelTbl.getCfg(lv)?.square ?? 0);
    // The type picks the column, skin2 for type 2. A missing row ends in a lookup of 0, and
    // without a skin nothing is loaded.
    const skin = VQSkinTbl.getCfg([row?.skin1, row?.skin2, row?.skin3][type - 1] ?? 0);
    if (skin) void showSK(VQResUrlEm.skillBaseUrl + skin.res, this.ui.m_plate);
  }
}
