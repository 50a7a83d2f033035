/*
 * Shows one event of a spend in a list cell and carries it from Pending to Done. The constructor
 * builds the face and leaves the cell hidden until `rewardShow`; `onOpera` then opens the matching
 * view, and `onEnd` closes the event, forgets it in `VQFastBoomEventSetting` and reports a
 * collected reward through `onTaken`. The screen calls `check` when hints or roulettes change,
 * which ends an event that no longer waits. Done is final: both `onOpera` and `onEnd` return at
 * once in that state.
 */
import type { UIObject } from "../../../../../../engine";
import { colours } from "../../../../../res/ui/VQCommon";
import type { VQFastBoomTypeCommon } from "../../../../../res/ui/VQFastBoom";
import * as faces from "../../../../../res/ui/VQFastBoomEventType";
import { UINameConst } from "../../../../manager/FGUI";
import { VQBoomBoxTbl, VQBoomHintTbl } from "../../../../tbl";
import { showSK } from "../../../../utils/VQViewUtils";
import { FloatEffect } from "../../../floatText/FloatEffect";
import { ItemMgr } from "../../../item/ItemMgr";
import { JumpView } from "../../../jump/JumpView";
import { BoomEventType, BoomHintType } from "../rules";
import { VQFastBommCtr } from "../VQFastBommCtr";
import type { IVQFastBoomData } from "../VQFastBoomData";
import { type EventHandler, isWaiting, VQFastBoomEventSetting } from "../VQFastBoomEventSetting";

const RARE_QUALITY = 4;

export enum EventState {
  Pending = 0,
  /** Flying, or looked at and put off. */
  Begun = 1,
  Done = 2,
}

/** It stands there as it lies in the bag. */
export const boxURL = (itemId: string | number): string =>
  `dynamic/skin/${VQBoomBoxTbl.getCfgByItemId(itemId)?.effect ?? "item/木宝箱"}`;

/** One event on a screen, with the face of its kind. */
export class BoomEventCell implements EventHandler {
  state = EventState.Pending;

  /**
   * Set by `makeFace` and read by `draw`, so the face has to be made first.
   */
  private isRare = false;

  /** `onTaken` runs when its reward has been taken. */
  constructor(
    readonly ui: VQFastBoomTypeCommon,
    readonly data: IVQFastBoomData,
    private readonly onTaken: (cell: BoomEventCell) => void,
  ) {
    // The list hands out cells that may still hold the face of an earlier event, so that one is
    // removed before the new one goes in.
    ui.m_comp_show.removeChildren(true);
    ui.m_comp_show.addChild(this.makeFace());
    ui.visible = true;
    ui.set({ alpha: 0, touchable: false });
    this.draw();
  }

  get item(): this {
    return this;
  }

  get m_comp_show() {
    return this.ui.m_comp_show;
  }

  get parent(): UIObject {
    return this.m_comp_show;
  }

  rewardShow(): void {
    this.ui.set({ alpha: 1, touchable: true });
    (this.isRare ? this.ui.m_ani_sp : this.ui.m_ani_def).play();
  }

  /** Opens the view of its kind. A pile has none: the screen collects it. */
  onOpera(): void {
    // An event that has gone in the meantime ends without a reward. One with an `inv` is booked
    // already and ends as soon as its view is opened; the others stay Begun until `check` finds
    // that they no longer wait.
    const { data } = this;
    if (this.state === EventState.Done) return;
    if (!isWaiting(data)) {
      FloatEffect.upItems("它已经走远了");
      return this.onEnd(false);
    }
    const hint = VQBoomHintTbl.getCfg(data.hintId);
    const name =
      hint?.type === BoomHintType.Merchant
        ? UINameConst.VQBigWorldShopTip.uiName
        : VQFastBoomEventSetting.ins.getSettingTbl(data.type)?.package;
    if (name) JumpView.openNamed(name, hint ? data.hintGuid : { info: data });
    if (data.inv) this.onEnd(true);
    else this.state = EventState.Begun;
  }

  onEnd(isCollected: boolean): void {
    // Keeps `onTaken` from running twice for one event, which would add its reward to the screen's
    // total twice.
    if (this.state === EventState.Done) return;
    this.state = EventState.Done;
    VQFastBoomEventSetting.ins.forget(this.data);
    this.draw();
    this.ui.m_t4.play();
    if (isCollected) this.onTaken(this);
  }

  /** After the hints or roulettes have changed. */
  check(): void {
    if (!isWaiting(this.data)) this.onEnd(false);
  }

  private draw(): void {
    const { ui } = this;
    const isDone = this.state === EventState.Done;
    ui.m_comp_show.tint = isDone ? colours.inTheDark : "#FFFFFF";
    ui.m_g_baoji2.visible = isDone;
    ui.m_effect_b.visible = !isDone;
    ui.m_g_baoji.visible = ui.m_effect_sp.visible = this.isRare && !isDone;
  }

  private makeFace(): UIObject {
    const { data, ui } = this;
    if (data.type === BoomEventType.Roulette) {
      this.isRare = true;
      ui.title = "转盘";
      return faces.VQFastBoomEventRouletteType.create();
    }
    // For a fight or a hint this is an array, used here as icon and quality; otherwise it is the
    // key of an item, with "GOLD" standing in when there is none.
    const shown = VQFastBommCtr.ins.getItemByIVQFastBoomData(data) ?? "GOLD";
    if (Array.isArray(shown)) {
      const isFight = data.type === BoomEventType.Fight;
      const face = (
        isFight ? faces.VQFastBoomEventFightType : faces.VQFastBoomEventHintType
      ).create();
      if (!isFight) face.m_img_icon.icon = shown[0];
      this.isRare = !isFight && shown[1] >= RARE_QUALITY;
      ui.title = VQBoomHintTbl.getCfg(data.hintId)?.name ?? "";
      return face;
    }
    // Only a box can be rare here; a pile stays plain whatever its quality.
    this.isRare = ItemMgr.getQuality(shown) >= RARE_QUALITY && data.type === BoomEventType.Box;
    ui.title = ItemMgr.getItemName(shown);
    if (data.type === BoomEventType.Box) {
      const box = faces.VQFastBoomEventBoxType.create();
      void showSK(boxURL(shown), box.m_spine, { aniName: "idle1_a", scale: 0.85 });
      return box;
    }
    const pile = faces.VQFastBoomEventDefaultType.create();
    // The count is that of the first item in the pile, and 0 when the event carries no `inv`.
    pile.m_item.setData(shown, data.inv ? ItemMgr.getItemArr(data.inv)[0]?.[1] : 0);
    return pile;
  }
}
