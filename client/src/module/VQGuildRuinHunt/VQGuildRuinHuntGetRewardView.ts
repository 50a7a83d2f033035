/*
 * Shows the spoils of a ruin and, for its owner, a row for each guest. onEnable builds the guest
 * list from the looters and the helper, draws it at once with what is known, and asks SLGVisitMgr
 * for the members. Their data comes later by event and draws the list again.
 */
import { RuinClaim } from "../../../message/enums";
import {
  type RuinGuestRow,
  UI_VQGuildRuinHuntGetRewardView,
} from "../../../res/ui/VQGuildRuinHunt";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { VQGuildRuinHuntEventTbl } from "../../tbl";
import type { RewardEntry } from "../item/RewardEntry";
import { SLGVisitMgr } from "../VQGuildWorld/mgr/SLGVisitMgr";
import { SpoilsPopup } from "../VQGuildWorld/view/SpoilsPopup";
import { showPlayerHead } from "../VQOtherPlayer/playerHead";

interface Guest {
  username: string;
  /** He has minded the ruin; the others have taken something. */
  isMate: boolean;
}

/** What a ruin has brought, and who else has been there. */
export class VQGuildRuinHuntGetRewardView extends SpoilsPopup<UI_VQGuildRuinHuntGetRewardView> {
  static override ui = UI_VQGuildRuinHuntGetRewardView;

  private guests: Guest[] = [];
  private row: VQGuildRuinHuntEventTbl | undefined = undefined;

  override onEnable([kind, datas, assistant, looters, , row]: [
    kind: RuinClaim,
    datas: readonly RewardEntry[],
    assistant: string,
    looters: readonly string[] | null,
    eventGuid: string,
    row: number,
  ]): void {
    this.row = VQGuildRuinHuntEventTbl.getCfg(row);
    if (kind === RuinClaim.Assistant) this.ui.m_band.title = "搭了把手";
    // Leaves out an empty name and the player himself, so there is at most one mate.
    const mates = assistant && assistant !== DC.selfVo.username ? [assistant] : [];
    // Nobody comes any more once a mate minds the ruin.
    this.guests =
      kind === RuinClaim.Owner
        ? [
            ...(looters ?? []).map((username) => ({ username, isMate: false })),
            ...mates.map((username) => ({ username, isMate: true })),
          ]
        : [];
    // Listens before asking, so that an answer cannot come unheard.
    E.ins.on(EventName.VQ_SLG_OTHER_MEMBER_DATA, this, this.refreshInfo);
    this.showEntries(datas);
    this.refreshInfo();
    SLGVisitMgr.ins.sendOtherMember(this.guests.map(({ username }) => username));
  }

  private refreshInfo(): void {
    const { m_list_info: list } = this.ui;
    list.visible = this.guests.length > 0;
    list.setData(this.guests, (guest, cell) => this.showGuest(guest, cell));
  }

  private showGuest({ username, isMate }: Guest, cell: RuinGuestRow): void {
    const member = SLGVisitMgr.ins.otherMemberData[username];
    // Until the member's data is here the row stands with level 1 and no name; refreshInfo fills
    // it in later.
    const { headIcon = 0, cLv = 1, sex = 0, nickname = "" } = member ?? {};
    showPlayerHead(cell.m_head, { username, headIcon, cLv, sex }, cell);
    cell.m_name.text = nickname;
    // With at most one mate, more than one guest means that looters came too. Two looters and a
    // mate make three rows, and the mate is thanked for minding it afterwards; a mate alone kept
    // everybody out.
    const minded = this.guests.length > 1 ? "后来替你看着门" : "替你看着门，谁也没进来";
    cell.m_desc.text = isMate ? minded : "来过，把墙扶正了才走";
    cell.m_rewards.show(isMate ? this.row?.help_reward : this.row?.loot_reward);
    cell.m_lab_more.text = isMate ? "谢礼" : "带走";
  }
}
