/*
 * Keeps the timed boxes in step with the server and holds helpers for the partners' screens. A
 * request goes out through `askTimeBox` or `placeBox`; the reply reaches `onTimeBox`, which
 * updates the bag data and then tells the views. Until a placed box is settled, `coming` reserves
 * its slot.
 */
import { type UIComponent, type DisplayNode } from "../../../../engine";
import type { Reply } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson } from "../../../message/commands";
import { TimeBoxAction } from "../../../message/enums";
import { TimeBox } from "../../../message/game/BagMsg";
import { UIAniEm } from "../../Enum";
import { ask } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { ResManager } from "../../manager/ResManager";
import { single } from "../../single";
import { VQItemTbl, VQPartnerAppearanceTbl, VQSkinTbl } from "../../tbl";
import { showSK } from "../../utils/VQViewUtils/skeletons";
import { VQResUrlEm } from "../../VQDefines";
import { BOX_SLOTS, boxSlotsOf, isFree } from "./rules";

/** What the partners' screens share, and the slots of the timed boxes. */
export class PartnerMgr {
  static get ins(): PartnerMgr {
    return single(PartnerMgr);
  }

  /** Slots that the player's title has opened. */
  static get boxNum(): number {
    return boxSlotsOf(DC.selfVo.cLv);
  }

  /** In a new list, without what has no order. */
  static sortItems<T extends { id: number }>(items: readonly T[]): T[] {
    const orderOf = ({ id }: T) => VQItemTbl.getCfg(id)?.sort ?? 0;
    // `filter` makes the new list, so sorting it leaves the caller's alone. Higher order comes
    // first and equal order goes by lower id: ids 5 and 3 of order 2 and id 9 of order 7 become 9,
    // 3, 5.
    return items
      .filter((item) => orderOf(item) !== 0)
      .sort((a, b) => orderOf(b) - orderOf(a) || a.id - b.id);
  }

  static checkHaveBoxPos(): boolean {
    return PartnerMgr.freeSlot() >= 0;
  }

  /** -1 while every open slot is taken, or about to be by another box than this. */
  static freeSlot(box = 0): number {
    const { timeBoxArr } = DC.getBagData().boxData;
    // If slot 0 is empty but box 7 is on its way there, `freeSlot(7)` still gives 0, while
    // `freeSlot(8)` and `freeSlot()` look further.
    for (let at = 0; at < Math.min(BOX_SLOTS, PartnerMgr.boxNum); at++)
      if (isFree(timeBoxArr[at]) && (PartnerMgr.ins.coming.get(at) ?? box) === box) return at;
    return -1;
  }

  static async loadPartnerSkin(
    partnerId: number,
    parent: DisplayNode,
    animation?: string,
  ): Promise<void> {
    const row = VQPartnerAppearanceTbl.getCfg(partnerId);
    const skin = row && VQSkinTbl.getCfg(row.skin);
    // A partner without a row or skin is passed over silently, and nothing is loaded for a parent
    // already disposed.
    if (!skin || (parent as UIComponent).isDisposed) return;
    const url = VQResUrlEm.skillBaseUrl + skin.res;
    const templet = await ResManager.loadSpine(url);
    if (templet) await showSK(url, parent, { templet, aniName: animation ?? UIAniEm.Idle });
  }

  /** The boxes that are on their way into a slot. */
  private readonly coming = new Map<number, number>();

  constructor() {
    GSMIns.onReply(eCmdType.timeBox, this, this.onTimeBox);
  }

  askTimeBox(action: TimeBoxAction, index: number): void {
    ask(this, eCmdType.timeBox, { value: [action, index, 0], about: `slot${index}` });
  }

  placeBox(index: number, box: number): void {
    const end = () => this.coming.delete(index);
    const value: [TimeBoxAction, number, number] = [TimeBoxAction.Place, index, box];
    const about = `slot${index}`;
    // The slot is reserved only if the request was accepted; `end` frees it on the answer as well
    // as on failure.
    if (ask(this, eCmdType.timeBox, { value, about, onFailed: end }, end))
      this.coming.set(index, box);
  }

  onTimeBox({ value1: [error, slot, inv], value2 }: Reply<eCmdType.timeBox>): void {
    // Anything but 1 is a refusal: the data stays as it was and no event is sent.
    if (value2[0] !== 1) return console.warn("宝箱失败", error);
    if (slot) {
      const { timeBoxArr } = DC.getBagData().boxData;
      const record = fromJson(slot)!;
      (timeBoxArr[record.index] ??= new TimeBox()).copydata(record);
    }
    // Slot and stock are both updated before the event, so its listeners read the new state of
    // each.
    if (inv) DC.onInventoryData(fromJson(inv));
    E.ins.event(EventName.TIME_BOX_UPDATE);
  }
}
