/*
 * Lets the player open the keyholes one after the other and plays the burst once a reward comes. A
 * tap sends the keyhole to the server; VQGuildLiuHeMgr stores the answer in the player's record
 * and fires the event that onDataChanged handles. A reward waits in inv during the burst, after
 * which the panel closes and onDisable hands it to the popup. openCount is taken from the record
 * and picks the animation, so changeOpenCount has to run before anything is played.
 */
import { type DisplayNode, Skeleton, SkeletonEvent } from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import { PopupType } from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { type LiuHeKeyhole, UI_VQGuildLiuHeOpenView } from "../../../res/ui/VQGuildLiuHe";
import { DC } from "../../manager/DataCenter";
import type { Inventory } from "../../manager/DataCenter/Stock";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { ResManager } from "../../manager/ResManager";
import { VQGuildRuinSettingTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { ItemMgr } from "../item/ItemMgr";
import { HeldPrizes } from "../VQMain/HeldPrizes";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { BOX_SKELETON } from "./boxSkeleton";
import { isBoxOpen, keyholeCount, kindOf, nextKeyhole, openedKeyholes, TrapAction } from "./rules";
import { VQGuildRuinHuntNet } from "./VQGuildRuinHuntNet";

/**
 * These numbers are page indexes of the controller in each cell, so they must match its pages.
 */
enum KeyholeState {
  Shut = 0,
  Next = 1,
  Opened = 2,
}

/** A tap opens the next keyhole of the box. Behind the last one it bursts. */
export class VQGuildLiuHeOpenView extends FUIBase<UI_VQGuildLiuHeOpenView> {
  static override ui = UI_VQGuildLiuHeOpenView;
  override blockOther = true;
  override closesOnMask = false;

  openCount = 0;
  /** What the box has given, until it has burst. */
  inv: Inventory = undefined;
  sk: Skeleton | undefined = undefined;
  private readonly _msgLock = MsgLock.getOne();

  /**
   * Read from the record each time, because every answer replaces the array.
   */
  private get box(): number[] {
    return DC.selfVo.z7z8Data.gtArr;
  }

  override onAwake(): void {
    const { ui } = this;
    VQCurrencyBar.fill(ui.m_top, this.module);
    ui.m_list.itemRenderer = this._renderItem.bind(this);
    ui.m_mask.onClick(this, this.onMaskClick);
    ui.m_btn_back.onClick(this, this.onClosePanel);
  }

  override onEnable(): void {
    closeWithoutGuild(this);
    E.ins.on(EventName.VQ_GUILD_LIU_HE_DATA_CHANGED, this, this.onDataChanged);
    // The second tap of a double one on the way here opens no keyhole.
    this._msgLock.addLock();
    this.ui.m_cost.show([[this.key, 1]]);
    this.changeOpenCount();
    // Not awaited: the rest of the panel is drawn meanwhile. playFlashEff does nothing until the
    // skeleton is there, and showSpine calls it again after loading.
    void this.showSpine(this.ui.m_spine);
    this.refresh();
    this.playFlashEff();
  }

  /** Whoever goes before the burst is over sees his reward all the same. */
  override onDisable(): void {
    // Listeners go first, so that the end of the animation cannot call onBoomEnd on a closed
    // panel.
    this.sk?.offAllCaller(this);
    this.showReward();
  }

  override onDestroy(): void {
    this._msgLock.clear();
  }

  /** The answer to a key may have been lost with the line. */
  protected override redraw(): void {
    // A reward in hand means that the burst is playing, and a redraw would replace it with the
    // flash.
    if (this.inv) return;
    this.changeOpenCount();
    this.refresh();
    this.playFlashEff();
  }

  changeOpenCount(): void {
    this.openCount = openedKeyholes(this.box);
  }

  onMaskClick(): void {
    if (this._msgLock.isLock) return;
    if (!isBoxOpen(this.box)) {
      // With no keyhole left to open a tap closes the panel, but not while a reward still waits
      // for the end of the burst.
      if (!this.inv) this.close();
      return;
    }
    const keyhole = nextKeyhole(this.box);
    if (keyhole === undefined || !this.ui.m_cost.check()) return;
    VQGuildRuinHuntNet.ins.sendMsg(eCmdType.guildTrap, [TrapAction.OpenKeyhole, keyhole]);
    // Keeps a quick second tap from sending the same keyhole again before the record has changed.
    this._msgLock.addLock();
  }

  async showSpine(holder: DisplayNode): Promise<void> {
    if (holder.getChildByName(BOX_SKELETON) || this.sk) return;
    const templet = await ResManager.loadSpine(BOX_SKELETON);
    // Looks again after the wait: meanwhile the holder may have been destroyed, or another call
    // may have added the skeleton.
    if (!templet || holder.destroyed || holder.getChildByName(BOX_SKELETON)) return;
    this.sk = templet.buildArmature();
    this.sk.play("idle1_a", true);
    this.sk.setXY(100, 200).name = BOX_SKELETON;
    holder.addChild(this.sk);
    this.playFlashEff();
  }

  playFlashEff(): void {
    if (!this.sk || this.destroyed) return;
    // One open keyhole plays idle4_a, two play idle6_a. Only the untouched box loops.
    if (this.openCount === 0) this.sk.play("idle1_a", true);
    else this.sk.play(`idle${2 * (this.openCount + 1)}_a`, false);
  }

  playBoomEff(): void {
    if (this.destroyed) return;
    // Without its picture nothing would end the wait.
    if (!this.sk) return this.onBoomEnd();
    this.sk.once(SkeletonEvent.STOPPED, this, this.onBoomEnd);
    // The burst is the odd number after the flash: with three open keyholes the flash is idle8_a
    // and the burst idle9_a.
    this.sk.play(`idle${2 * (this.openCount + 1) + 1}_a`, false);
  }

  private get key(): number {
    return VQGuildRuinSettingTbl.getValue("trap_key") ?? 0;
  }

  private onDataChanged(reward?: Inventory): void {
    this.inv = reward;
    this.changeOpenCount();
    this.refresh();
    if (!reward) return this.playFlashEff();
    // Held under this panel as owner; showReward releases it with the same owner.
    HeldPrizes.ins.hold(this, new InventoryAddGS2C().copydata(reward));
    this.playBoomEff();
  }

  private onBoomEnd(): void {
    // Closing is enough, since onDisable then shows the reward.
    if (this.inv) this.close();
  }

  private showReward(): void {
    const { inv } = this;
    // Emptied before the popup is raised, so a further call cannot show the same reward again.
    this.inv = undefined;
    HeldPrizes.ins.release(this);
    if (inv) E.ins.event(EventName.START_POPUP, [PopupType.Settlement, inv]);
  }

  private refresh(): void {
    const { ui, openCount } = this;
    const total = keyholeCount();
    ui.m_name.title = kindOf(this.box)?.trap_desc ?? "";
    // Setting the number makes the list render its cells, so the box must be up to date by now.
    ui.m_list.numItems = total;
    ui.m_lab_count.setVars({ count: openCount, total });
    ui.m_lab_tip.text = isBoxOpen(this.box) ? "点一下，插一把钥匙" : "";
  }

  private _renderItem(at: number, cell: LiuHeKeyhole): void {
    // Cells count from 0 and keyholes from 1. If only box[1] is set and the next keyhole is 2,
    // cell 0 is opened, cell 1 is next and cell 2 is shut.
    const isNext = isBoxOpen(this.box) && nextKeyhole(this.box) === at + 1;
    const { Shut, Next, Opened } = KeyholeState;
    const state = this.box[at + 1] ? Opened : isNext ? Next : Shut;
    cell.m_c1.selectedIndex = state;
    if (state === Opened) cell.m_icon.url = ItemMgr.getItemIcon(this.key);
  }
}
