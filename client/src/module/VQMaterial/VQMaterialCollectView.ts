/*
 * Turns taps on the dig button into animated strokes and requests, and the answers into floating
 * gains, a new bar or the run to the next pile. A tap raises `isSend`, and `playWkA` or `playWkB`
 * strikes and calls `playEnd`, which spends that mark on one request through `VQMaterialCtr`. The
 * answer reaches `onAnswer` as an event, and `follow` compares the record's `allCount` with the
 * one shown last to choose between `refreshPush` and `playNext`. From then until `playNextEnd`,
 * `isPlayNext` holds back taps and strokes.
 */
import { type DisplayNode, Skeleton, timer } from "../../../../engine";
import { UI_VQMaterialCollectView } from "../../../res/ui/VQMaterial";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import type { ItemPair } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { LocalUtil } from "../../utils/LocalUtil";
import { playSk } from "../../utils/VQViewUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { JumpView } from "../jump/JumpView";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { landURL, PILE_SCALE, spineURL } from "./materialLook";
import { digsLeft } from "./rules";
import { type PileRow, VQMaterialCtr } from "./VQMaterialCtr";

const DOG_SCALE = 1.3;
const STRIKE_MS = 400;
const QUICK_RATE = 3;
const FULL_BAR = 100;
const BAR_DELAY_MS = 100;
const FLOAT_SECONDS = 1.2;
/** On the device: whether a tap takes all that a pile has left. */
const QUICK_KEY = "vq_materialQuick";
/** The steps of a change of piles, from its start. */
const CHANGE_MS = { crumble: 100, hideBar: 500, run: 1100 };

/** The dog digs at a pile until it crumbles, and runs on to the next. */
export class VQMaterialCollectView extends FUIBase<UI_VQMaterialCollectView> {
  static override ui = UI_VQMaterialCollectView;

  override drawCallOptimize = true;
  override blockOther = true;

  sk!: Skeleton;
  sk_k!: Skeleton;
  sk2!: Skeleton;
  /** Strikes that still owe a request. */
  isSend = 0;
  /** How many collections may still be asked for. */
  maxCount = 0;
  /** The count of piles that was shown last. */
  allCount = -1;
  isPlayNext = false;
  readonly msg = MsgLock.getOne();

  private unanswered = 0;

  /**
   * Worked out from the record at each read, so once an answer has raised `allCount` this is
   * already the next pile, while the old one still crumbles on screen.
   */
  get tbl(): PileRow {
    return VQMaterialCtr.ins.curTbl;
  }

  private get info() {
    return VQMaterialCtr.ins.getInfoByTp(this.tbl.type);
  }

  /**
   * Asked after each await in `playWkA`: while the animation ran, the view may have closed or an
   * answer may have begun the change of piles.
   */
  private get goesOn(): boolean {
    return this.isOpening && !this.isPlayNext;
  }

  /** Strokes that his picks are enough for. */
  private get affordable(): number {
    const [[item, price]] = this.tbl.setting.cost_item;
    return Math.floor(DC.getItemCostNum(item) / price);
  }

  showWorkDog(): void {
    const { m_spine, m_spine_k } = this.ui;
    const { dogsk, pos } = this.tbl.setting;
    this.sk = standOn(m_spine, dogsk, DOG_SCALE);
    m_spine.x = m_spine_k.x - pos;
    this.resetDog();
  }

  showKSpine(): void {
    const { k_spine, idle_res } = this.tbl.setting;
    this.sk_k = standOn(this.ui.m_spine_k, k_spine, PILE_SCALE);
    this.sk2 = standOn(this.ui.m_comp_bg_effect.m_spine_k, k_spine, PILE_SCALE);
    for (const ore of [this.sk_k, this.sk2]) ore.play(idle_res, true);
  }

  /**
   * With 5 strokes left and picks for 3, `maxCount` starts at 3; three single strokes before an
   * answer bring it to 0, and a fourth asks for nothing.
   */
  onClickOpera(): void {
    if (this.isPlayNext || this.msg.isLock) return;
    const { affordable } = this;
    if (affordable === 0) return VQCurrencyBar.onClickAddBtn(this.tbl.setting.cost_item[0][0]);
    this.msg.addLock();
    // While requests are on their way, record and stock are behind what has been asked for.
    if (this.unanswered === 0) this.maxCount = Math.min(digsLeft(this.info), affordable);
    this.isSend++;
    if (this.ui.m_quick.selected) this.playWkB();
    else void this.playWkA();
  }

  /**
   * The request waits for the first part of the swing, so that it goes out as the pile is hit. If
   * the change of piles begins before that, the stroke ends without a request, and its `isSend`
   * mark stays until `playNextEnd` clears it.
   */
  async playWkA(): Promise<void> {
    if (this.isPlayNext) return;
    timer.once(STRIKE_MS, this, this.resetDog);
    this.sk.playbackRate = 1;
    await playSk("idle2_a1", this.sk);
    if (!this.goesOn) return;
    this.sk_k.play(this.tbl.setting.hit_res);
    this.playEnd();
    await playSk("idle2_a2", this.sk);
    // Once `resetDog` has run the dog is idling already, and the last part of the swing would
    // break that loop.
    if (this.goesOn && timer.has(this, this.resetDog)) this.sk.play("idle2_a3");
  }

  playWkB(): void {
    if (this.isPlayNext) return;
    this.sk.stop();
    this.sk.playbackRate = QUICK_RATE;
    this.sk_k.play(this.tbl.setting.hit_res);
    this.playEnd();
    this.sk.play("idle2_a2");
    timer.once(STRIKE_MS, this, this.resetDog);
  }

  resetDog(): void {
    this.sk.playbackRate = 1;
    this.sk.play("idle1_a", true);
    // During a change of piles the old one is crumbling, and idling would cut that short.
    if (!this.isPlayNext) this.sk_k.play(this.tbl.setting.idle_res, true);
  }

  /**
   * Asks for one dig, or in quick mode for all that `maxCount` allows: with 4 left and 8 picks,
   * min(4, 8) = 4 in one request. `maxCount` falls before the answer comes, so a later stroke
   * cannot ask for the same digs.
   */
  playEnd(): void {
    if (this.destroyed || this.isSend <= 0) return;
    this.isSend--;
    if (this.maxCount <= 0) return;
    const { type, sound, cost_item } = this.tbl.setting;
    SoundUtils.ins.playSoundById(sound);
    const owned = DC.getItemCostNum(cost_item[0][0]);
    const count = this.ui.m_quick.selected ? Math.min(this.maxCount, owned) : 1;
    if (count <= 0) return;
    this.maxCount -= count;
    this.unanswered++;
    VQMaterialCtr.ins.MaterialGet(type, count);
  }

  /** After a stroke the bar waits for the tool to land. */
  refreshPush(isStruck = false): void {
    const { volNum } = this.info;
    const bar = this.ui.m_pro_k;
    // A `volNum` of 0 shows a full bar; otherwise 30 of 75 gives 0.4, and the bar stands at 40.
    const share = volNum === 0 ? 1 : volNum / this.tbl.total_vol;
    bar.max = FULL_BAR;
    const fill = () => (bar.value = FULL_BAR * share);
    if (isStruck) timer.once(BAR_DELAY_MS, this, fill);
    else fill();
    this.refresh();
  }

  refresh(): void {
    const { setting, order_id } = this.tbl;
    // `follow` compares with this number, so it may change only after that comparison, or a
    // finished pile would go unnoticed.
    this.allCount = this.info.allCount;
    this.ui.m_name.title = `${setting.name} · 第${order_id}堆`;
    this.ui.m_dug.setVars({ count: this.allCount });
    this.showCost();
  }

  /** What the next tap takes: with `m_quick` as many strokes as the pile has left and he can pay. */
  private showCost(): void {
    const { m_cost, m_quick } = this.ui;
    const { cost_item } = this.tbl.setting;
    const strokes = m_quick.selected ? Math.min(digsLeft(this.info), this.affordable) : 1;
    // When the picks do not pay for even one stroke, the price of one is shown and not 0.
    m_cost.show(cost_item, Math.max(1, strokes));
  }

  /**
   * The three timers all count from here: the pile crumbles at 100 ms, the bar goes at 500 and the
   * dog runs at 1100. The button takes no taps until `showPile(true)`.
   */
  playNext(): void {
    const { m_btn_opera, m_pro_k } = this.ui;
    this.sk2.play("idle2_a", true);
    m_btn_opera.touchable = false;
    timer.once(CHANGE_MS.crumble, this, this.crumble);
    timer.once(CHANGE_MS.hideBar, this, () => (m_pro_k.visible = false));
    timer.once(CHANGE_MS.run, this, this._playNext);
  }

  _playNext(): void {
    const { m_t0: run } = this.ui.m_comp_bg_effect;
    this.showPile(false);
    this.sk.play("run_a", true);
    run.setHook("awake", () => void this.wakeNextPile());
    run.play(() => this.playNextEnd());
  }

  playNextEnd(): void {
    // Must come before `resetDog`, which leaves the pile alone while this is true. Answers that
    // came during the change were floated but not drawn, and `refreshPush` below catches up with
    // them.
    this.isPlayNext = false;
    this.isSend = 0;
    this.allCount = this.info.allCount;
    this.resetDog();
    this.showPile(true);
    this.refreshPush();
  }

  floatInv3(items: readonly ItemPair[], isCrit: boolean): void {
    const pos = this.ui.m_floatEff_reward.localToGlobal();
    items.forEach(([id, count], index) =>
      FloatEffect.upItems3(id, count, index, FLOAT_SECONDS, { pos, isCrit }),
    );
  }

  override onAwake(): void {
    const { ui } = this;
    const { setting } = this.tbl;
    const { m_before, m_bg0, m_bg1, m_bg2, m_behind } = ui.m_comp_bg_effect;
    for (const land of [m_before, m_bg0, m_bg1, m_bg2, m_behind]) land.url = landURL(setting);
    VQCurrencyBar.fill(ui.m_top, setting.module);
    ui.m_btn_opera.onClick(this, this.onClickOpera);
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_quick.selected = LocalUtil.getAnyLocal(QUICK_KEY, DC.selfVo.username) === true;
    ui.m_quick.onChanged(this, () => {
      LocalUtil.setAnyLocal(QUICK_KEY, ui.m_quick.selected, DC.selfVo.username);
      this.showCost();
    });
    ui.m_btn_rank.onClick(this, () => JumpView.openNamed(UINameConst.VQMaterialRankList.uiName));
    // The pile comes first: `showWorkDog` ends in `resetDog`, which already plays on `sk_k`.
    this.showKSpine();
    this.showWorkDog();
  }

  override onEnable(): void {
    E.ins
      .on(EventName.VQ_MATERIAL_GET_END, this, this.onAnswer)
      .on(EventName.STOCK_CHANGED, this, this.showCost);
    this.refreshPush();
  }

  override openHub(): void {
    JumpView.openNamed(UINameConst.VQMaterialMainView.uiName);
  }

  override onDestroy(): void {
    this.msg.clear();
  }

  /** A reconnection may bring a dig whose answer was lost. */
  protected override redraw(): void {
    this.follow();
  }

  private onAnswer(gains: ItemPair[], isCrit: boolean): void {
    // A failed request is counted down too, since it raises the same event with no gains. The
    // floor of 0 covers an answer that this view did not count.
    this.unanswered = Math.max(0, this.unanswered - 1);
    this.floatInv3(gains, isCrit);
    this.follow();
  }

  private follow(): void {
    if (this.isPlayNext) return;
    this.isPlayNext = this.info.allCount > this.allCount;
    if (this.isPlayNext) this.playNext();
    else this.refreshPush(true);
  }

  private async crumble(): Promise<void> {
    const { m_pro_k, m_btn_opera, m_spine_k, m_img_shadow } = this.ui;
    m_pro_k.value = 0;
    m_btn_opera.visible = false;
    await playSk("die_a", this.sk_k);
    // If the run ends before this animation, `playNextEnd` has already shown the new pile, which
    // must not be hidden again.
    if (this.isOpening && this.isPlayNext) m_spine_k.visible = m_img_shadow.visible = false;
  }

  private async wakeNextPile(): Promise<void> {
    const { idle_res } = this.tbl.setting;
    await playSk("wakeup_a", this.sk2);
    this.sk2.play(idle_res, true);
  }

  /** While the dog runs, only the next pile is seen. */
  private showPile(shows: boolean): void {
    const { m_btn_opera, m_spine_k, m_img_shadow, m_pro_k, m_g_cost, m_comp_bg_effect } = this.ui;
    for (const part of [m_btn_opera, m_spine_k, m_img_shadow, m_pro_k, m_g_cost])
      part.visible = shows;
    m_btn_opera.touchable = shows;
    m_comp_bg_effect.m_spine_k.visible = !shows;
  }
}

function standOn(parent: DisplayNode, file: string, scale: number): Skeleton {
  const skeleton = parent.addChild(new Skeleton(spineURL(file)));
  skeleton.scaleX = skeleton.scaleY = scale;
  return skeleton;
}
