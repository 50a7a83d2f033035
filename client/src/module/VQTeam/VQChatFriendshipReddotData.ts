import { EventName } from "../../manager/EventName";
import { VQTeamCtrl } from "./VQTeamCtrl";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";

/** The friendship coins of team play that wait to be collected. */
export class VQChatFriendshipReddotData extends VQReddotData {
  protected override readonly triggers = [EventName.VQ_TEAM_FIRENDSHIP_COIN_LIST_UPDATED];

  override refreshReddot(): void {
    this.setCount(VQReddotConst.chatFriendship, VQTeamCtrl.data.friendshipCoinList.length);
  }
}
