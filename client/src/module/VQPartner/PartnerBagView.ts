/*
 * Shows four slots for timed boxes and a list of the partners' items, and turns taps into requests
 * to `PartnerMgr`. What a slot looks like is not stored: `lookOf` works it out from the bag data,
 * the player's title and the server time, both for drawing and for a tap. A timer redraws the
 * slots each second, while a change of stock redraws the items alone.
 */
import { timer } from "../../../../engine";
import { enumItemType, TimeBoxAction } from "../../../message/enums";
import type { TimeBox } from "../../../message/game/BagMsg";
import { type BoxSlot, UI_PartnerBagView } from "../../../res/ui/VQPartner";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { VQItemTbl, VQPlayerLevelTbl, VQTimeBoxTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { VQPartnerRedData } from "./VQPartnerRedData";
import { PartnerMgr } from "./PartnerMgr";
import { helpsLeft, isFree, SLOT_TITLES } from "./rules";

/**
 * The values go straight into `m_look.selectedIndex`, so their order must match that controller's
 * pages.
 */
enum SlotLook {
  Free,
  Waiting,
  Ready,
  Locked,
}

const SHOWN: readonly number[] = [enumItemType.tp_12, enumItemType.tp_22];
const TOKEN = 2535;

/** The boxes that take their time, and what else belongs to the partners. */
export class PartnerBagView extends FUIBase<UI_PartnerBagView> {
  static override ui = UI_PartnerBagView;

  protected override readonly follows = [EventName.TIME_BOX_UPDATE];

  override onAwake(): void {
    this.slots.forEach((cell, at) => cell.setClick(() => this.onSlot(at)));
  }

  override onEnable(): void {
    E.ins.on(EventName.STOCK_CHANGED, this, this.refreshItems);
    // Besides moving the countdown, this turns a waiting slot into a ready one when its time is
    // up, without any message from the server.
    timer.loop(1000, this, this.refreshSlots);
    this.redraw();
  }

  private get slots(): BoxSlot[] {
    const { m_slot0, m_slot1, m_slot2, m_slot3 } = this.ui;
    // The position here is the slot's index in the bag data, in `SLOT_TITLES` and in the requests,
    // so the order must stay.
    return [m_slot0, m_slot1, m_slot2, m_slot3];
  }

  protected override redraw(): void {
    this.refreshSlots();
    this.refreshItems();
  }

  private refreshSlots(): void {
    this.slots.forEach((cell, at) => this.renderSlot(cell, at));
  }

  private renderSlot(cell: BoxSlot, at: number): void {
    const slot = boxAt(at);
    const look = lookOf(at);
    const left = slot ? slot.eT - ServerTime.serverTime : 0;
    cell.m_look.selectedIndex = look;
    // `slot!` holds because `lookOf` answers `Waiting` only for a slot that exists.
    cell.m_canHelp.selectedIndex = Number(look === SlotLook.Waiting && helpsLeft(slot!) > 0);
    cell.m_icon.url = slot?.boxId ? ItemMgr.getItemIcon(slot.boxId) : "";
    cell.m_btn.title = look === SlotLook.Ready ? "打开" : "催一催";
    cell.m_btn.m_red.visible = look === SlotLook.Ready;
    // All four texts are built on each call before one is picked, so each must cope with any slot;
    // hence the floor of 0 for the time and the empty text for a missing title.
    cell.m_time.text = {
      [SlotLook.Free]: "放匣子",
      [SlotLook.Waiting]: DateUtil.getHMS_countdown(Math.max(0, left)),
      [SlotLook.Ready]: "好了",
      [SlotLook.Locked]: VQPlayerLevelTbl.getCfg(SLOT_TITLES[at])?.lv_name ?? "",
    }[look];
  }

  private refreshItems(): void {
    const { ui } = this;
    const items = PartnerMgr.sortItems(
      DC.getBagData().itemArr.filter(
        ({ id, num }) =>
          num > 0 && (id === TOKEN || SHOWN.includes(VQItemTbl.getCfg(id)?.type ?? 0)),
      ),
    );
    ui.m_empty.visible = items.length === 0;
    ui.m_list.setData(items, ({ id, num }, cell) => {
      cell.showTips = false;
      cell.setData(id, num);
      VQPartnerRedData.markItem(cell, id);
      cell.setClick(() => this.onItem(id));
    });
  }

  private onItem(id: number): void {
    if (!VQTimeBoxTbl.getCfg(id)) return FGUITipsManager.ins.showVQTips(id, { isSelf: true });
    // Passing the id skips a free slot that is still waiting for a different box.
    const at = PartnerMgr.freeSlot(id);
    if (at < 0) return FloatEffect.upItems("架子满了，先等等里头的");
    PartnerMgr.ins.placeBox(at, id);
  }

  private onSlot(at: number): void {
    // Worked out anew, as the slot may have changed since it was last drawn.
    const look = lookOf(at);
    if (look === SlotLook.Ready) PartnerMgr.ins.askTimeBox(TimeBoxAction.Open, at);
    else if (look === SlotLook.Waiting)
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTimeBoxTipView, {
        args: at,
        showAni: enumWindowAniType.Scale,
      });
    else if (look === SlotLook.Free) {
      // The last row of the table that the player has in stock wins: with the first and second of
      // three owned, the second is placed.
      const box = VQTimeBoxTbl.getAllCfg().findLast(({ id }) => DC.getItemCostNum(id) > 0);
      if (box) PartnerMgr.ins.placeBox(at, box.id);
      else FloatEffect.upItems("背篓里没有匣子");
    } else {
      const title = VQPlayerLevelTbl.getCfg(SLOT_TITLES[at])?.lv_name ?? "";
      FloatEffect.upItems(`升到${title}就多一格`);
    }
  }
}

const boxAt = (at: number): TimeBox | undefined => DC.getBagData().boxData.timeBoxArr[at];

/**
 * The lock is tested first, so a slot beyond the open ones is locked whatever it holds: with two
 * open, 2 and 3 are locked. At exactly `eT` a box is already ready.
 */
function lookOf(at: number): SlotLook {
  const slot = boxAt(at);
  if (at >= PartnerMgr.boxNum) return SlotLook.Locked;
  if (!slot || isFree(slot)) return SlotLook.Free;
  return ServerTime.serverTime >= slot.eT ? SlotLook.Ready : SlotLook.Waiting;
}
