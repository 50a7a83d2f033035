/*
 * Shows the guild's boxes, asks the server to open one and lets the gains float up. The rows of
 * VQGuildBoxTbl belong to the boxes by position: the first three to the small ones, the next two
 * to the large ones. openBox only sends the request; VQ_OPEN_GUILD_BOX brings the result to
 * onOpened, which redraws, plays the box's animation and queues the gains. Small boxes first send
 * an icon flying, large ones wait a moment, and both end in float, which works off one shared
 * queue.
 */
import { Ease, type Pointer, timer, tweenMs } from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import { VQModuleEm } from "../../../message/enums";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import { UI_BoxGain, UI_VQOpenTreasureBoxView } from "../../../res/ui/VQOpenTreasureBox";
import { ask } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { type ItemKey, VQGuildBoxTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { VQ_Drop_ICON_URL } from "../../VQDefines";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { VQFlyMgr } from "../VQFly/VQFlyMgr";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";

const OPEN_SOUND = 10102;
const GAIN_DELAY_MS = 300;
/** The last of several gains stays long enough to be read; the others make room for the next. */
const FLOAT = { ms: 450, rise: 120, holdMs: 300, lastHoldMs: 1200, fadeMs: 200 };
const TIP_MS = 3500;
const SMALL_BOXES = 3;

/** The guild's boxes: three small ones for keys, two large ones for points. */
export class VQOpenTreasureBoxView extends FUIBase<UI_VQOpenTreasureBoxView> {
  static override ui = UI_VQOpenTreasureBoxView;
  override blockOther = true;

  _arr: readonly VQGuildBoxTbl[] = [];
  /**
   * What the boxes cost, keys and points alike, so that onStock can pass over gains that change
   * nothing here.
   */
  _itemSet = new Set<ItemKey>();
  _msgLock = MsgLock.getOne();
  _floatPos = { x: 0, y: 0 };
  _floatQueue: { key: ItemKey; num: number }[] = [];
  /**
   * True while a chain of floatNext calls is running; it keeps a second opening from starting
   * another chain beside it.
   */
  _isFloating = false;

  get _littleBoxArr() {
    const { m_box0, m_box1, m_box2 } = this.ui;
    return [m_box0, m_box1, m_box2];
  }

  get _bigBoxArr() {
    const { m_box3, m_box4 } = this.ui;
    return [m_box3, m_box4];
  }

  override onAwake(): void {
    const { ui } = this;
    ui.makeFullScreen();
    ui.m_btn_back.onClick(this, this.onClosePanel);
    // m_floatPos only marks a place: its position is read, then it is taken off the screen.
    this._floatPos = { x: ui.m_floatPos.x, y: ui.m_floatPos.y };
    ui.m_floatPos.removeFromParent();
    VQCurrencyBar.fill(ui.m_top, VQModuleEm.VQGuildMain);
    this._arr = VQGuildBoxTbl.getAllCfg();
    for (const [at, row] of this._arr.entries()) this.fillBox(at, row);
  }

  override onEnable(): void {
    E.ins
      .on(EventName.VQ_OPEN_GUILD_BOX, this, this.onOpened)
      .on(EventName.INVENTORY_ADD_GS2C, this, this.onStock);
    this.redraw();
  }

  /** What has not risen yet is told elsewhere. */
  override onDisable(): void {
    this._floatQueue.splice(0).forEach(({ key, num }, at) => FloatEffect.upItems2(key, num, at));
  }

  override onDestroy(): void {
    this._msgLock.clear();
  }

  _setCount(): void {
    for (const [at, box] of this._littleBoxArr.entries()) {
      const row = this._arr.at(at);
      if (!row) continue;
      const keys = DC.getItemCostNum(row.cost[0][0]);
      // With a limit of 3 and 1 opened, 2 are left. A count above the limit would make this
      // negative, so the text stops at 0.
      const left = row.day_limit - this.openedToday(row);
      box.m_count.text = `剩余  ${keys}`;
      box.m_left.text = `今天还能开${Math.max(left, 0)}只`;
      box.m_red.visible = left > 0 && keys > 0;
    }
  }

  _setCost(): void {
    for (const [at, box] of this._bigBoxArr.entries()) {
      const row = this._arr.at(at + SMALL_BOXES);
      if (!row) continue;
      const [[key, need]] = row.cost;
      const held = DC.getItemCostNum(key);
      box.m_cost.show(row.cost);
      box.m_bar.max = need;
      // Capped at the price: 250 points held against a need of 200 fill the bar and no more.
      box.m_bar.value = Math.min(held, need);
      box.m_btn_open.m_red.improves = held >= need; // it is bought
    }
  }

  protected override redraw(): void {
    this._setCost();
    this._setCount();
  }

  private openedToday({ id }: VQGuildBoxTbl): number {
    return DC.selfVo.crossDayResetCount[id] ?? 0;
  }

  private fillBox(index: number, row: VQGuildBoxTbl): void {
    const small = this._littleBoxArr.at(index);
    const big = this._bigBoxArr.at(index - SMALL_BOXES);
    // The index has to decide, because at() counts negative positions from the end: for index 1,
    // big is at(-2), which is m_box3.
    const box = index < SMALL_BOXES ? small : big;
    if (!box) return;
    this._itemSet.add(row.cost[0][0]);
    box.m_icon.url = `${VQ_Drop_ICON_URL}${row.icon}`;
    box.m_icon.setClick((pointer) => {
      // A small box is itself the button that opens it, so without this a look at its contents
      // would also open it.
      pointer.stopPropagation();
      this.showContent(row);
    });
    const button = "m_btn_open" in box ? box.m_btn_open : box;
    button.onClick(this, (pointer: Pointer) => this.openBox(index, pointer));
  }

  private openBox(index: number, pointer: Pointer): void {
    pointer.stopPropagation();
    const row = this._arr[index];
    // Only the small boxes have a limit to check; the large ones go straight on to lock and price.
    if (index < SMALL_BOXES && this.openedToday(row) >= row.day_limit)
      return FloatEffect.upItems("今日已达上限");
    // The lock is keyed by the row's id, so a second quick tap sends nothing, while another box
    // can still be opened.
    if (!this._msgLock.take(row.id) || !DC.chkItemCostEnough(row.cost, true, false)) return;
    ask(this, eCmdType.guildBox, { value: [row.id] });
  }

  private onOpened(id: number, inv: InventoryAddGS2C): void {
    this.redraw();
    SoundUtils.ins.playSoundById(OPEN_SOUND);
    const gains = ItemMgr.getItemArr(inv, true).map(([key, num]) => ({ key, num }));
    this._floatQueue.push(...gains);
    const at = this._arr.findIndex((row) => row.id === id);
    const big = this._bigBoxArr.at(at - SMALL_BOXES);
    if (at >= SMALL_BOXES && big) {
      big.m_t0.play();
      return timer.once(GAIN_DELAY_MS, this, this.float);
    }
    // An id that is in no row gives -1, and the first box then plays the animation.
    const box = this._littleBoxArr[Math.max(at, 0)];
    box.m_t0.play();
    const from = box.localToGlobal(box.width / 2, box.height / 2);
    const to = this.ui.localToGlobal(this._floatPos.x, this._floatPos.y);
    const url = ItemMgr.getItemIcon(gains.at(0)?.key ?? 0);
    VQFlyMgr.inst.flyBezier(from, to, this.ui, url, () => this.float());
  }

  private float(): void {
    if (!this._isFloating) this.floatNext();
  }

  private floatNext(): void {
    // A destroyed view takes nothing more from the queue, which also ends the chain.
    const gain = this.destroyed ? undefined : this._floatQueue.shift();
    this._isFloating = gain !== undefined;
    if (!gain) return;
    const item = this.ui.addChild(UI_BoxGain.create());
    item.m_icon.url = ItemMgr.getItemIcon(gain.key);
    item.m_title.text = `${ItemMgr.getItemName(gain.key)} +${gain.num}`;
    const { x, y } = this._floatPos;
    item.setXY(x - item.width / 2, y);
    tweenMs.to(item, { y: y - FLOAT.rise }, FLOAT.ms, { ease: Ease.cubicOut, owner: item });
    // The gain has already left the queue, so a length above 0 means another one follows. Such a
    // gain takes 450 + 300 + 200 = 950 ms before the next one starts; the last one begins to fade
    // only after 1650 ms.
    const hold = this._floatQueue.length > 0 ? FLOAT.holdMs : FLOAT.lastHoldMs;
    tweenMs.to(item, { alpha: 0 }, FLOAT.fadeMs, {
      delay: FLOAT.ms + hold,
      owner: item,
      onComplete: () => {
        item.dispose();
        this.floatNext();
      },
    });
  }

  private onStock(inv: InventoryAddGS2C): void {
    const isKey = ItemMgr.getItemArr(inv).some(([key]) => this._itemSet.has(key));
    if (isKey) this.redrawLater();
  }

  private showContent({ reward_show }: VQGuildBoxTbl): void {
    this.ui.m_list_tip.show(reward_show);
    this.ui.m_tip.visible = true;
    // A second look restarts the time, so the tip closes 3500 ms after the latest tap and not
    // after the first.
    timer.once(TIP_MS, this, this.hideContent);
  }

  private hideContent(): void {
    this.ui.m_tip.visible = false;
  }
}
