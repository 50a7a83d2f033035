import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { bagsLeft } from "./rules";
import { VQGuildGiftMgr } from "./VQGuildGiftMgr";

/** The bags that he may still open today, and a new level of the tree. */
export class VQGuildGiftRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Guild;
  protected override readonly triggers = [
    EventName.VQ_GUILD_ADD_GIFT,
    EventName.VQ_GUILD_GIFT_REFRESH,
    EventName.VQ_HANGUP_TIME_CHANGED, // a bag is taken down by the clock alone
  ];

  override realRefresh(): void {
    const { ins } = VQGuildGiftMgr;
    const waiting = (areSpoils: boolean, taken: number) => {
      const closed = ins.bagsOf(areSpoils).filter((bag) => !ins.isReceived(bag));
      return Math.min(closed.length, bagsLeft(taken));
    };
    this.setCount(VQReddotConst.guildGiftUp, ins.hasGrown);
    this.setCount(VQReddotConst.guildGiftSouvenir, waiting(false, ins.giftSouvenirReceiveCount));
    this.setCount(VQReddotConst.guildGiftSpoil, waiting(true, ins.giftSpoilReceiveCount));
  }
}
