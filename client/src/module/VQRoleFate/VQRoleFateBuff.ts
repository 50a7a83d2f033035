/*
 * Animates the hall of fates and turns its taps into draws and windows. `refresh` paints what
 * follows from the player's record, while the asynchronous methods play clips that outlast the
 * call, and so they check after waiting whether the hall still stands or a newer turn has begun.
 * Two compasses share one place, one for draws and one that never rests; `showCompass` shows one
 * and hides the other. The page of `m_page` remembers whether the restless one is due, so that a
 * finished draw can bring it back.
 */
import { Skeleton } from "../../../../engine";
import { FateDraw } from "../../../message/enums";
import type { FateItem, UI_VQRoleFateView } from "../../../res/ui/VQRoleFate";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { type ItemPair, VQFateTbl } from "../../tbl";
import { playSk } from "../../utils/VQViewUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { askFor } from "../VQRoleTalent/confirm";
import { drawPrice } from "./rules";
import { FateState, FateType, VQRoleFateCtr } from "./VQRoleFateCtr";

const COMPASS = "dynamic/uieffect/fate/tx_fengshuiluopan";
const PLATFORM = "dynamic/uieffect/fate/tx_taizi";
const TRANSFER_COMPASS = "dynamic/uieffect/fate/tx_fengshuiluopan_gm";
/** The light around a token that has been activated. */
const HALO = "dynamic/uieffect/fate/tx_xinwu";
const FAST = 5;
const TOKENS = 5;
const NO_TOKEN = "先激活一件信物，香才有处可插";

/** Drives the hall of fates: the compass, the tokens around it, the draw and the blessing's panel. */
export class VQRoleFateBuff {
  private readonly _sk = new Skeleton(COMPASS);
  private readonly _skgm = new Skeleton(TRANSFER_COMPASS);
  /** How often the compass has been set going: a new turn ends the one before. */
  private turns = 0;

  constructor(private readonly ui: UI_VQRoleFateView) {
    ui.m_sk.addChild(new Skeleton(PLATFORM)).play(0, true);
    ui.m_sk.addChild(this._sk).play("idle", true);
    ui.m_skgm.addChild(this._skgm).play("idle", true);
    ui.m_skgm.visible = false;
    for (const entry of this.items) {
      const halo = entry.m_spine.addChild(new Skeleton(HALO));
      halo.play("idle5", true);
      // The halo is kept on its entry so that `activeAni` can play it later; `refreshFateItem`
      // shows its holder only for an active token.
      entry.data = halo;
    }
  }

  private get fate() {
    return DC.selfVo.userFateData;
  }

  async getAni(): Promise<void> {
    this.showCompass(false);
    try {
      await this.playIdleSequence(this._sk, 2, this.fate.fateId);
    } catch (error) {
      console.log("动画序列播放出错:", error);
      // A failed animation still leads to the tips, just as a finished one does.
      VQRoleFateCtr.ins.openTips(true);
    }
  }

  /** The compass begins slowly, runs on from fate to fate, and shows where it has stopped. */
  async playIdleSequence(sk: Skeleton, startId: number, maxFateId: number): Promise<void> {
    const turn = ++this.turns;
    try {
      // The last clip is numbered two above the fate. For fate 3 with a start at 2, `idle2` runs
      // at normal speed, `idle3` and `idle4` run fast, and `idle5` is the last. A newer turn
      // raises `turns`, which ends this loop after the clip it is playing.
      for (let id = startId; id <= maxFateId + 2 && turn === this.turns; id++) {
        sk.playbackRate = id === startId ? 1 : FAST;
        await playSk(`idle${id}`, sk);
      }
    } catch (error) {
      console.log("动画播放出错:", error);
    }
    // A turn that has been overtaken leaves quietly: the tips and the return to rest belong to the
    // newer one.
    if (turn !== this.turns) return;
    // Who did not wait for the compass may have taken it already.
    if (this.fate.isApply === 0) VQRoleFateCtr.ins.openTips(true);
    // Stands after the tips, so that a compass destroyed in the meantime does not hold back the
    // result.
    if (sk.destroyed) return;
    sk.playbackRate = 1;
    sk.play("idle", true);
    // `getAni` had put the draw compass in front. On page 1 the restless one is due, so it takes
    // its place again now.
    this.showCompass(this.ui.m_page.selectedIndex === 1);
  }

  async activeAni(fateId: number): Promise<void> {
    // Fate ids begin at 1 and the items at 0: fate 3 is `m_comp_item2`. An id without an item or a
    // row plays nothing.
    const entry = this.items[fateId - 1];
    const row = VQFateTbl.getCfg(fateId);
    if (!entry || !row) return;
    const halo = entry.data as Skeleton | undefined;
    // Page 2 serves only while the first clip runs; `refreshFateItem` knows just 0 for inactive
    // and 1 for active.
    entry.m_pos.selectedIndex = 2;
    await playSk("idle2", halo);
    // The hall may have been closed while the clip was playing, and its parts must not be touched
    // then.
    if (this.ui.isDisposed) return;
    entry.m_scale.play();
    entry.m_pos.selectedIndex = 1;
    this.refreshFateItem(entry, row);
    await playSk("idle4", halo);
    if (this.ui.isDisposed) return;
    halo?.play("idle5", true);
    // This may have been the token that completes the set, in which case the restless compass
    // takes over.
    await this.playTransfer();
  }

  /** All tokens in place and no element yet: the compass never rests. */
  async playTransfer(): Promise<void> {
    const { ui, _sk, _skgm } = this;
    // Four tokens are not enough, and once an element is chosen the restless compass is no longer
    // wanted, however many tokens there are.
    const isReady =
      this.fate.fateIdArr.length >= TOKENS && DC.selfVo.userRoleTalentData.roleType === 0;
    ui.m_page.selectedIndex = Number(isReady);
    if (!isReady) {
      this.showCompass(false);
      _skgm.stop();
      return;
    }
    _sk.playbackRate = 1;
    // The draw compass plays the passage first; the other is shown only when that clip has ended,
    // so one runs into the next.
    await playSk("idle2", _sk);
    if (_skgm.destroyed) return;
    this.showCompass(true);
    _skgm.play("idle8", true);
  }

  /** One of the two lies there: that of the draws, or the one that never rests. */
  private showCompass(isRestless: boolean): void {
    this.ui.m_skgm.visible = isRestless;
    this.ui.m_sk.visible = !isRestless;
  }

  clickTransfer(): void {
    if (VQRoleFateCtr.ins.canTransfer())
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQRoleTransferView, { destroyOther: false });
    else FloatEffect.upItems("激活所有盗门信物后开启");
  }

  onFateClick(): void {
    const { ins } = VQRoleFateCtr;
    if (this.fate.fateIdArr.length === 0) return FloatEffect.upItems(NO_TOKEN);
    const price = drawPrice(this.fate.dailyFateTime);
    // Without a price there is no draw left, just as with a used up day. This test also makes sure
    // that the cost check below receives a real price.
    if (ins.getFateState() === FateState.UsedUp || !price) FloatEffect.upItems("今日已达上限");
    else if (DC.chkItemCostEnough([price])) this.draw();
  }

  /** A new one takes the place of a blessing that still lasts. */
  private draw(): void {
    const { isApply, buffTime } = this.fate;
    const draw = () => VQRoleFateCtr.ins.RandomFateC2GS(FateDraw.Blessing);
    // Asks only if a blessing is in force and has fights left. With 3 left the question names the
    // 3; with 0 left, or a fate not yet applied, it draws at once.
    if (isApply === 0 || buffTime === 0) return draw();
    askFor("再求一签", `手上的签还管${buffTime}场，求了新签它就不灵了。\n还求吗？`, "求签", draw);
  }

  onFateActive(_comp: FateItem, row: VQFateTbl): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQRoleFateActiveView, {
      args: row,
      destroyOther: false,
    });
  }

  refreshActiveBuff(): void {
    const { ui, fate } = this;
    // A drawn fate already has its id but counts as a blessing only after it has been applied.
    const isShown = fate.fateId > 0 && fate.isApply === 1;
    ui.m_buff.visible = isShown;
    ui.m_noBuff.visible = !isShown;
    ui.m_noBuff.text = this.whyNoBuff;
    if (!isShown) return;
    const row = VQFateTbl.getCfg(fate.fateId);
    ui.m_buffDes.text = row?.getBuffByLv(fate.level)[1] ?? "";
    ui.m_buffTime.text = `持续[color=#2EFF42]${fate.buffTime}[/color]场`;
    if (row) ui.m_buffIcon.url = ItemMgr.getItemIcon(row.item);
    if (fate.level > 0) ui.m_ring.url = ringURL(fate.level);
  }

  private get whyNoBuff(): string {
    const { fateIdArr, fateId, dailyFateTime } = this.fate;
    // The first reason that fits wins. A `fateId` above 0 can be read as a draw awaiting his
    // decision because this text is visible only while no blessing is in force.
    if (fateIdArr.length === 0) return NO_TOKEN;
    if (fateId > 0) return "求到的签还等着你定";
    return dailyFateTime > 0 ? "手上没有生效的签" : "今天还没求过。点一支香，看看运气";
  }

  refreshFateItem(entry: FateItem, row: VQFateTbl): void {
    const isActive = this.fate.fateIdArr.includes(row.id);
    // Holding the item is not enough: a token that is already active is never marked as ready,
    // even with a further piece in stock.
    const canActivate = !isActive && DC.getItemCostNum(row.item) > 0;
    entry.m_pos.selectedIndex = Number(isActive);
    entry.m_spine.visible = isActive;
    entry.icon = ItemMgr.getItemIcon(row.item);
    entry.title = row.name;
    entry.m_ready.visible = entry.m_red.visible = canActivate;
    entry.setClick(() => this.onFateActive(entry, row));
  }

  refresh(): void {
    VQFateTbl.getAllCfg().forEach((row, at) => {
      // The rows are matched by their place in the table, whereas `activeAni` goes by id - 1. The
      // two agree only while the ids run from 1 in table order; rows beyond the five items are
      // skipped.
      const entry = this.items[at];
      if (entry) this.refreshFateItem(entry, row);
    });
    const { ui, fate } = this;
    const state = VQRoleFateCtr.ins.getFateState();
    const price = drawPrice(fate.dailyFateTime);
    // The values of `FateState` serve directly as page numbers of `m_draw`.
    ui.m_draw.selectedIndex = state;
    // A tap then shows what he has drawn, which is free.
    const waits = VQRoleFateCtr.ins.getFateType() === FateType.Drawn;
    // A free draw gets no red dot while no token is active, since the tap would only be refused.
    const isFree = state === FateState.Free && fate.fateIdArr.length > 0;
    ui.m_cost.visible = !waits && (state === FateState.Payable || state === FateState.Lacking);
    // A price of zero shows an empty cost, not a "0".
    ui.m_cost.show(price && price[1] > 0 ? [price as ItemPair] : []);
    // A waiting draw goes before all else: the button then reads "看签" and stays bright even when
    // the day's draws are used up.
    ui.m_btn_fate.set({
      title: waits ? "看签" : state === FateState.Free ? "免费求签" : "求一签",
      grayed: !waits && (state === FateState.UsedUp || fate.fateIdArr.length === 0),
    });
    ui.m_btn_fate.m_red.visible = waits || isFree;
    this.refreshActiveBuff();
  }

  private get items(): FateItem[] {
    const { m_comp_item0, m_comp_item1, m_comp_item2, m_comp_item3, m_comp_item4 } = this.ui;
    return [m_comp_item0, m_comp_item1, m_comp_item2, m_comp_item3, m_comp_item4];
  }
}

/** The ring of a grade of luck. */
export const ringURL = (level: number): string => `ui://VQRoleFateRes/quan${level}`;
