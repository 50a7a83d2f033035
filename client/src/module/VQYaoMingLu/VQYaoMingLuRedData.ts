/*
 * Recounts the red dots of the name books from what the manager and the tower rules tell at that
 * moment. The events and the gate are only declared here, and realRefresh does the counting: a
 * rise in some book, a free turn in the abyss, and node rewards still to be claimed.
 */
import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { abyssPrice, claimableNodes } from "./rules/tower";
import { BOOK_TYPES } from "./VQYaoMimgLuData";
import { VQYaoMingLuMgr } from "./VQYaoMingLuMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";

export class VQYaoMingLuRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.YaoMingLu;
  protected override readonly triggers = [
    EventName.UPDATE_BAG,
    EventName.VQ_YML_DATA_REFRESH,
    EventName.VQ_YML_FETTERS_STARUP,
    EventName.VQ_YML_FAIRY_FETTERS_REFRESH,
    EventName.VQ_MUTE_TOWER_INFO_REFRESH,
  ];
  protected override readonly countsLater = true;

  override realRefresh(): void {
    const books = VQYaoMingLuMgr.ins;
    this.setCount(
      VQReddotConst.yaoMingLuRise,
      BOOK_TYPES.some((type) => books.hasRise(type)),
    );
    // An empty price means a free turn, while undefined means that no turn is left. Comparing with
    // 0 keeps the dot dark in the second case.
    this.setCount(
      VQReddotConst.yaoMingLuAbyss,
      abyssPrice(books.getYMLData().abyss, false)?.length === 0 && books.getWantedBadges().size > 0,
    );
    this.setCount(VQReddotConst.playJiJingZhiGuLogin, true);
    for (const type of BOOK_TYPES)
      this.setCount(
        VQReddotConst[`playJiJingZhiGuReward${type}`],
        claimableNodes(books.getTower(type)).length,
      );
  }
}
