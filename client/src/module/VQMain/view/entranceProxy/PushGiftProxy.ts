import { timer } from "../../../../../../engine";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { VQPushGiftPackData } from "../../../VQPushGiftPack/VQPushGiftPackData";
import { EntranceProxyBase } from "./EntranceProxyBase";

/** There while something is on offer for a while, with the time that the first of it has left. */
export class PushGiftProxy extends EntranceProxyBase {
  override addEvent(): void {
    E.ins.on(EventName.VQ_PUSH_GIFT_PACK_CHANGED, this, this._refreshEntrance);
    timer.loop(1000, this, this.showTime);
  }

  override _refreshEntrance(): void {
    this._setBtnVisible(VQPushGiftPackData.getDataArr().length > 0);
    this.showTime();
  }

  private showTime(): void {
    const next = VQPushGiftPackData.getDataArr().at(0);
    const tag = this._btn.getChild("m_time");
    if (next && tag) tag.set({ title: next.remainTimeStr, visible: true });
  }
}
