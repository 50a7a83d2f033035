/*
 * Lists all skins, and for the selected one its stages, moves, price and look. Two indexes drive
 * the view, one for the skin and one for the stage, and their setters redraw; choosing a skin sets
 * the stage back to the first and the look to normal. The list renderers read those indexes and
 * skillIdArr, so the state has to be set before the lists are filled. Levels are bought and skins
 * put on by request to the server, with the refusals worked out here beforehand.
 */
import {
  type SkillRow,
  type SkinHead,
  type SkinStage,
  UI_VQMythicalAnimalsSkinView,
} from "../../../res/ui/VQMythicalAnimals";
import { DataCenter, DC } from "../../manager/DataCenter";
import { offer } from "../../manager/FGUI";
import { EventName } from "../../manager/EventName";
import { VQMythicalAnimalsSkinTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { headIcon, showBeast, showSkillRow } from "./beastLook";
import { ShrineView } from "./ShrineView";
import { VQMythicalAnimalsUtils } from "./VQMythicalAnimalsUtils";

/**
 * Differs from every real index, so the first selection in onEnable passes the check for an
 * unchanged index and draws the view.
 */
const NONE = -1;
const NORMAL_LOOK = 0;
const FULL_BAR = 100;

/** Every skin with its stages. A skin's first level obtains it. */
export class VQMythicalAnimalsSkinView extends ShrineView<UI_VQMythicalAnimalsSkinView> {
  static override ui = UI_VQMythicalAnimalsSkinView;

  protected override readonly follows = [EventName.VQ_DOGZDATA_UPDATE];

  readonly cfgs = VQMythicalAnimalsSkinTbl.getAllCfg();
  skillIdArr: number[] = [];

  private _selectedIndex = NONE;
  private _selectedIndexLv = NONE;
  private _showStatus = NORMAL_LOOK;

  get selectedIndex(): number {
    return this._selectedIndex;
  }
  set selectedIndex(index: number) {
    if (index === this._selectedIndex) return;
    this._selectedIndex = index;
    // Written to the field and not through its setter, which would redraw once more.
    this._selectedIndexLv = 0;
    this.showStatus = NORMAL_LOOK;
    this.redraw();
  }

  get selectedIndexLv(): number {
    return this._selectedIndexLv;
  }
  set selectedIndexLv(index: number) {
    if (index === this._selectedIndexLv) return;
    this._selectedIndexLv = index;
    this.redraw();
  }

  get showStatus(): number {
    return this._showStatus;
  }
  set showStatus(status: number) {
    this._showStatus = status;
    // The button names the form it switches to, not the one on show.
    this.ui.m_btn_status.title = status === NORMAL_LOOK ? "战斗形态" : "平时形态";
    this.showSpine();
  }

  private get cfg(): VQMythicalAnimalsSkinTbl {
    return this.cfgs[this._selectedIndex];
  }

  private get level(): number {
    return DataCenter.getDogzSkinLv(this.cfg.id);
  }

  protected override redraw(): void {
    const { ui, cfg, level, _selectedIndexLv: stage } = this;
    // Prices are indexed by the level already held: level 0 reads the price of obtaining the skin,
    // level 3 the price of level 4. At level unlock.length nothing is found, which means the skin
    // is at its top level.
    const price = cfg.unlock.at(level);
    const isInUse = DC.selfVo.dogzMsg.skin === cfg.id;
    // Both skill lists run parallel to the stages. A list that is absent or has no entry for this
    // stage adds nothing, so the result holds at most two skills.
    this.skillIdArr = [cfg.unlock_skill1, cfg.unlock_skill2].flatMap(
      (skills) => skills?.[stage] ?? [],
    );
    // The three lists are filled only after skillIdArr is set, because onSkillRender reads its
    // skill from there.
    ui.m_list_head.numItems = this.cfgs.length;
    ui.m_list_lv.numItems = cfg.star.length;
    ui.m_list_skill.numItems = this.skillIdArr.length;
    ui.m_name.title = cfg.name;
    ui.m_power.title = level > 0 ? `${level}/${cfg.unlock.length}级` : "未获得";
    ui.m_need.text = this.conditionOf(stage, isInUse);
    ui.m_cost.show(price && [price]);
    ui.m_btn_up.set({ title: !price ? "已满级" : level > 0 ? "升级" : "解锁", grayed: !price });
    ui.m_btn_use.title = isInUse ? "已在使用" : "使用";
  }

  onHeadRender(index: number, cell: SkinHead): void {
    const { id, skin } = this.cfgs[index];
    cell.m_icon.set({ icon: headIcon(Number(skin)), grayed: DataCenter.getDogzSkinLv(id) === 0 });
    cell.m_c1.selectedIndex = Number(id === DC.selfVo.dogzMsg.skin);
    cell.m_c2.selectedIndex = Number(index === this._selectedIndex);
  }

  onLvRender(index: number, cell: SkinStage): void {
    const { star } = this.cfg;
    const isReached = this.level >= star[index];
    cell.m_head.title = `${index + 1}阶`;
    cell.m_head.m_c1.selectedIndex = Number(isReached);
    cell.m_head.m_c2.selectedIndex = Number(index === this._selectedIndexLv);
    // The last stage gets 0 here, as no further stage follows it.
    cell.m_c1.selectedIndex = Number(index < star.length - 1);
    cell.m_bar.value = isReached ? FULL_BAR : 0;
  }

  onSkillRender(index: number, cell: SkillRow): void {
    // The move counts as locked while the threshold of the selected stage lies above the skin's
    // level.
    showSkillRow(cell, this.skillIdArr[index], this.cfg.star[this._selectedIndexLv] > this.level);
  }

  /** When the move of a stage is played: only that of the highest one reached is. */
  private conditionOf(stage: number, isInUse: boolean): string {
    const { star } = this.cfg;
    // With star [1, 5, 10] and level 7 this is index 1, the second stage. Stage 0 is then shown as
    // replaced by the second stage, and stage 2 as coming at level 10. At level 0 nothing is
    // reached, the index is -1, and every stage names the level it needs.
    const reached = star.findLastIndex((from) => from <= this.level);
    if (stage < reached) return `已由${reached + 1}阶的招式代替`;
    if (stage > reached)
      return `幻化升到${star[stage]}级后，${stage > 0 ? `代替${stage}阶的招式` : "换上即可使用"}`;
    return isInUse ? "正在使用这一招" : "换上即可使用";
  }

  showSpine(): void {
    // A view already destroyed has no figure left to dress.
    if (this.destroyed) return;
    const { skin, battle_skin } = this.cfg;
    void showBeast(this.ui.m_spine, Number(this._showStatus === NORMAL_LOOK ? skin : battle_skin));
  }

  onUp(): void {
    // Read again at the tap, by the same rule as in redraw, so the level and price are those of
    // that moment.
    const price = this.cfg.unlock.at(this.level);
    if (!price) FloatEffect.upItems("已达最高阶段");
    else if (!VQMythicalAnimalsUtils.canPay([price])) FloatEffect.upItems("道具不足");
    else DataCenter.reqMythicalAnimalsSkin(this.cfg.id);
  }

  override onAwake(): void {
    super.onAwake();
    const { ui } = this;
    ui.m_list_head.itemRenderer = (index, cell) => this.onHeadRender(index, cell);
    ui.m_list_lv.itemRenderer = (index, cell) => this.onLvRender(index, cell);
    ui.m_list_skill.itemRenderer = (index, cell) => this.onSkillRender(index, cell);
    ui.m_list_head.onClickItem(this, (_, index) => (this.selectedIndex = index));
    ui.m_list_lv.onClickItem(this, (_, index) => (this.selectedIndexLv = index));
    ui.m_btn_status.onClick(
      this,
      () => (this.showStatus = Number(this._showStatus === NORMAL_LOOK)),
    );
    ui.m_btn_up.onClick(this, this.onUp);
    offer(this, ui.m_btn_use, this.whyNoUse, () =>
      DataCenter.reqMythicalAnimalsUseSkin(this.cfg.id),
    );
  }

  override onEnable(skinId?: number): void {
    // A missing or unknown skin id gives -1, which is raised to 0, so the first skin is selected.
    this.selectedIndex = Math.max(
      0,
      this.cfgs.findIndex(({ id }) => id === skinId),
    );
  }

  private whyNoUse(): string {
    // The level is checked first, since a skin not yet obtained cannot be worn. An empty text
    // means that nothing stands in the way.
    if (this.level === 0) return "还没有获得这个幻化";
    return this.cfg.id === DC.selfVo.dogzMsg.skin ? "已经在用了" : "";
  }
}
