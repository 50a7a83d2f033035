/*
 * Shows the list of tomb layers, lets the player pick one and a loot rate, and asks the server for
 * a run. Opening it either uses the tomb data at hand or requests it; both ways end in onTombData,
 * which passes on to the run's own screen when a run is under way and otherwise picks a layer.
 * Every pick goes through choose, which redraws the list, the rewards and the start button. The
 * start button stays hidden until a layer has been picked. The rate outlives the view, as
 * AncientTombMgr keeps its index.
 */
import { timer } from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import { FunctionOpenType } from "../../../message/enums";
import { type LayerItem, tombArt, UI_VQAncientTombView } from "../../../res/ui/VQAncientTomb";
import { DataCenter, DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import {
  type ItemPair,
  VQAncientTombExplorationTbl as Layers,
  VQAncientTombSettingTbl as Settings,
  VQPlayerLevelTbl,
} from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { AncientTombMgr, stageOf } from "./AncientTombMgr";
import { isUnderWay, usualChests } from "./rules";
import { CHEST_QUALITIES, openRewards, TUTORIAL } from "./overTomb";

/** The layers seen from the side, and at what rate the next one is walked. */
export class VQAncientTombView extends FUIBase<UI_VQAncientTombView> {
  static override ui = UI_VQAncientTombView;
  override blockOther = true;

  readonly _layers = Layers.getAllCfg();
  _showMulIndex = 0;
  _layerIndex = 0;
  /** A layer is chosen for him once an opening. */
  private hasChosen = false;

  get showMulIndex(): number {
    return this._showMulIndex;
  }
  /**
   * Only the range is enforced here: with four rates, 9 becomes 3 and -1 becomes 0. The wait for a
   * title is checked in onAdd. The index is also stored in AncientTombMgr, from where onEnable
   * takes it at the next opening.
   */
  set showMulIndex(value: number) {
    const { ui } = this;
    const rates = Settings.magnification ?? [1];
    const index = Math.max(0, Math.min(value, rates.length - 1));
    this._showMulIndex = AncientTombMgr.ins.lastShowMulIndex = index;
    ui.m_btn_minus.enabled = index > 0;
    ui.m_btn_add.enabled = index < rates.length - 1;
    ui.m_btn_minus.grayed = !ui.m_btn_minus.enabled;
    // Grayed but still enabled while the next rate waits for its title, so that a tap reaches
    // onAdd and the player is told which title he needs.
    ui.m_btn_add.grayed = !ui.m_btn_add.enabled || titleFor(index + 1) !== undefined;
    ui.m_lab_rate.text = `${rates[index]}倍掉落`;
    timer.frameOnce(1, this, this.refreshBtn);
  }

  onAdd(): void {
    const next = this.showMulIndex + 1;
    const title = titleFor(next);
    if (title === undefined) this.showMulIndex = next;
    else FloatEffect.upItems(`头衔达到${title}阶开启${Settings.magnification?.[next]}倍掉落`);
  }

  /**
   * Can run a frame after the rate has changed, when the view may be destroyed or no layer picked
   * yet, hence the checks. The price shown is the layer's first ticket count times the rate: 1
   * ticket at a rate of 2 shows 2.
   */
  refreshBtn(): void {
    const layer = this.layer;
    if (this.destroyed || !layer || !this.hasChosen) return;
    this.ui.m_btn_start.visible = true;
    const [[ticket]] = Settings.daily_give ?? [[0, 0]];
    this.ui.m_btn_start.show([ticket, this.rate * layer.ticket[0][1]]);
  }

  /** Unless he drags it further, the list chooses for the player what lies at its top. */
  onScrollEnd(): void {
    if (this.destroyed) return;
    const { m_list } = this.ui;
    const first = m_list.firstItemInView;
    const layer = this._layers.at(first);
    // A negative index has to be refused by itself, since at(-1) would give the last layer.
    if (first < 0 || !layer || !isUnlocked(layer)) return;
    // At the very bottom the last layers can't reach the top of the list, so the last one is taken
    // instead, provided it is unlocked. If it is locked, the earlier choice stays.
    const at = m_list.scrollPane.isBottomMost ? this._layers.length - 1 : first;
    if (isUnlocked(this._layers[at])) this.choose(at);
  }

  onClickLayer(cell: LayerItem): void {
    const index = this.ui.m_list.indexOfCell(cell);
    const layer = this._layers.at(index);
    if (index < 0 || !layer) return;
    // Only the order of the layers is checked. One that still waits for the player's title can be
    // picked and looked at; onStart then says what is lacking.
    if (layer.id <= (DC.tombMaxLayer ?? 0) + 1) this.choose(index);
    else FloatEffect.upItems(`先走通第${layer.id - 1}层`);
  }

  onLayerItemRender(index: number, cell: LayerItem): void {
    const layer = this._layers[index];
    const isOpen = isUnlocked(layer);
    cell.m_c1.selectedIndex = isOpen ? 0 : 1;
    cell.m_c2.selectedIndex = isOpen && index === this._layerIndex ? 1 : 0;
    cell.m_c3.selectedIndex = 1;
    cell.m_bg.url = tombArt(`floor_${isOpen ? "lit" : "dark"}_${stageOf(layer.id)}`);
    cell.m_title.title = `第${layer.id}层`;
    cell.m_need.title = whyLocked(layer);
    cell.m_img_help.setClick(() =>
      E.ins.event(EventName.VQ_OPEN_OR_CLOSE_GAME_PLAY_TUTORIAL_VIEW, [true, TUTORIAL]),
    );
    cell.m_img_reward.setClick(() => openRewards(layer));
  }

  onGem(): void {
    if (!VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.Gem, true)) return;
    this.close();
    E.ins.event(EventName.VQ_OPEN_OR_CLOSE_GEM_MAIN_VIEW, [true]);
  }

  onBuyItem(): void {
    const view = UINameConst.VQAncientTombBuyView;
    FGUIManager.ins.createOrOpenPanel2(view, { showAni: enumWindowAniType.Scale });
  }

  /** The data centre has taken the run from the same reply. The layers stay until the run's screen stands. */
  onEnterTombData(): void {
    const completeCallback = () => this.close();
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQAncientTombSceneView, { completeCallback });
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_list.itemRenderer = (index, cell) => this.onLayerItemRender(index, cell);
    ui.m_list.onClickItem(this, this.onClickLayer);
    ui.m_list.on("scrollEnd", this, this.onScrollEnd);
    ui.m_btn_minus.onClick(this, () => this.showMulIndex--);
    ui.m_btn_add.onClick(this, this.onAdd);
    ui.m_btn_start.onClick(this, this.onStart);
    ui.m_btn_buy.onClick(this, this.onBuyItem);
    ui.m_btn_gem.onClick(this, this.onGem);
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_lab_desc.text = Settings.desc1 ?? "";
    VQCurrencyBar.fill(ui.m_top, this.module);
  }

  override onEnable(): void {
    GSMIns.onGranted(eCmdType.enterTomb, this, this.onEnterTombData);
    GSMIns.onGranted(eCmdType.getTombData, this, this.onTombData);
    this.showMulIndex = AncientTombMgr.ins.lastShowMulIndex;
    // Must come before onTombData below, which may pick a layer at once and thereby show the
    // button again.
    this.hasChosen = this.ui.m_btn_start.visible = false;
    if (DC.tombMaxLayer === undefined) DataCenter.reqTombData();
    else this.onTombData();
  }

  protected override redraw(): void {
    if (DC.tombMaxLayer !== undefined) this.onTombData();
  }

  private get layer(): Layers | undefined {
    return this._layers.at(this._layerIndex);
  }

  private get rate(): number {
    return Settings.magnification?.[this.showMulIndex] ?? 1;
  }

  /** A run that is under way has a screen of its own. */
  private onTombData(): void {
    if (isUnderWay(DC.tombData)) return this.onEnterTombData();
    this.ui.m_list.numItems = this._layers.length;
    if (this.hasChosen) return this.choose(this._layerIndex);
    this.hasChosen = true;
    // The unlocked layers are counted, not searched for, which gives the deepest one as long as
    // they lie together at the front. With one layer cleared and titles high enough, two are open
    // and index 1 is picked.
    const open = this._layers.filter(isUnlocked).length;
    this.choose(Math.max(open - 1, 0));
    this.ui.m_list.scrollToView(this._layerIndex, false, true);
    AncientTombMgr.ins.descendOnce();
  }

  /**
   * The index is set before the list is refreshed, because onLayerItemRender reads it to mark the
   * chosen row. The index must exist in _layers.
   */
  private choose(index: number): void {
    const layer = this._layers[index];
    this._layerIndex = index;
    this.ui.m_list.refreshVirtualList();
    this.ui.m_chosen.text = `第${layer.id}层`;
    const chests = usualChests(layer);
    this.ui.m_rewards.show(layer.reward_show, {
      each(cell) {
        const chest = chests.find(({ treasure_reward }) =>
          treasure_reward.some(([key]) => key === cell.cfgId),
        );
        // Qualities count from 1 and the characters of the string from 0, so a chest of type 3 is
        // labelled 精箱. A reward found in none of the usual chests gets an empty label.
        cell.levelText = chest ? `${CHEST_QUALITIES[chest.treasure_type - 1]}箱` : "";
      },
    });
    this.refreshBtn();
  }

  private onStart(): void {
    const { layer } = this;
    if (!layer) return;
    // The run may have begun since the list was drawn; then its screen is opened and no second
    // ticket is asked for.
    if (isUnderWay(DC.tombData)) return this.onEnterTombData();
    if (!isUnlocked(layer)) FloatEffect.upItems(whyLocked(layer));
    else if (DC.chkItemCostEnough(costOf(layer, this.rate)))
      AncientTombMgr.ins.enter(layer.id, this.rate);
  }
}

/**
 * Builds new pairs, so the counts in the shared table row stay as they are.
 */
const costOf = ({ ticket }: Layers, rate: number): ItemPair[] =>
  ticket.map(([key, count]) => [key, count * rate]);

/** The title that a rate still waits for. */
function titleFor(index: number): number | undefined {
  const title = Settings.show_clv?.[index];
  return typeof title === "number" && title > DC.selfVo.cLv ? title : undefined;
}

/**
 * Both conditions must hold. While the cleared depth is unknown it counts as 0, which leaves at
 * most the first layer open.
 */
const isUnlocked = ({ clv, id }: Layers): boolean =>
  DC.selfVo.cLv >= clv && id <= (DC.tombMaxLayer ?? 0) + 1;

/**
 * The missing layer is named before the missing title. It doesn't test whether the layer is locked
 * at all, so onStart asks isUnlocked first.
 */
function whyLocked({ clv, id }: Layers): string {
  if (id > (DC.tombMaxLayer ?? 0) + 1) return `先走通第${id - 1}层`;
  return `${VQPlayerLevelTbl.getCfg(clv)?.lv_name ?? clv}解锁`;
}
