/*
 * Stores the partner from a granted ledger answer, books the items that came with it and tells the
 * screens. A change of level or star, or a new partner, then opens the news panel; a smaller gain
 * from a present just floats by.
 */
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson } from "../../../message/commands";
import { LedgerAction } from "../../../message/enums";
import { OneFLData } from "../../../message/vq/VQPartnerMsg";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { FloatEffect } from "../floatText/FloatEffect";

/** Takes the answers about partners into the record. `VQDogNet.reqFriendshipLedger` asks. */
export class VQFriendshipMgr {
  static get ins(): VQFriendshipMgr {
    return single(VQFriendshipMgr);
  }

  constructor() {
    // Listening starts with the first use of `ins`; nothing is taken in before that.
    GSMIns.onGranted(eCmdType.friendshipLedger, this, this.onLedger);
  }

  private onLedger({ value1, value2 }: Granted<eCmdType.friendshipLedger>): void {
    const [, text, inv] = value1;
    const [, action] = value2;
    const partner = new OneFLData().copydata(fromJson(text)!);
    const { dic } = DC.selfVo.flData;
    // Read before the next line overwrites it, as the comparison below needs the old level and
    // star.
    const before = dic[partner.cfgId] as OneFLData | undefined;
    dic[partner.cfgId] = partner;
    if (inv && action === LedgerAction.Story) DC.onInventoryData(fromJson(inv));
    else if (inv) DC.addInventoryToC(fromJson(inv));
    // Sent after partner and items are stored, because listeners read both when they redraw.
    E.ins.event(EventName.VQ_FRIENDSHIP_DATA);
    // A new partner has no `before`, so the test fails and the panel opens with `lvBefore` 0.
    if (before?.lv === partner.lv && before.star === partner.star) {
      // The bar has shown the gain since the present was chosen: it answers nothing now.
      if (action === LedgerAction.Give) FloatEffect.upItems(`交情 +${partner.exp - before.exp}`);
      return;
    }
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFriendshipUpView, {
      args: { partner: partner.cfgId, action, lvBefore: before?.lv ?? 0 },
      showAni: enumWindowAniType.None,
    });
  }
}
