/*
 * Asks the server for the ranking at each opening and meanwhile draws what is already known; the
 * answer comes as an event and draws it again. Each row shows up to three heads, the team's name
 * and its harm, and a press on a head opens that player's card.
 */
import type { TeamRankRow } from "../../../message/commands";
import { type TeamRow, UI_VQTeamMapBossRankView } from "../../../res/ui/VQTeamMapBoss";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { StringUtils } from "../../utils/StringUtils";
import { showRank } from "../kit/VQRankList";
import { opensCard } from "../VQOtherPlayer/playerHead";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import { RANKED } from "./rules";
import { VQTeamMapBossCtrl } from "./VQTeamMapBossCtrl";

/** The teams that have done this week's boss the most harm. */
export class VQTeamMapBossRankView extends FUIBase<UI_VQTeamMapBossRankView> {
  static override ui = UI_VQTeamMapBossRankView;

  override onEnable(): void {
    E.ins.on(EventName.VQ_TEAM_ELEMENT_LORD_RANK_UPDATED, this, this.refresh);
    VQTeamCtrl.rTeamElementLordRank();
    this.refresh();
  }

  private refresh(): void {
    const { ui } = this;
    const { boss } = VQTeamMapBossCtrl.ins;
    const { ranks, ownPlace } = VQTeamCtrl.data.eleLord;
    ui.m_bg.url = boss ? `dynamic/ui/uibg/${boss.main_bg}.jpg` : "";
    ui.m_list.setData(ranks, (row, cell, at) => this.showTeam(row, cell, at + 1));
    ui.m_isEmpty.selectedIndex = Number(ranks.length === 0);
    // As long as the list is not full, one fight is enough to enter it. An ownPlace of 0 means no
    // place yet.
    const hasRoom = ranks.length < RANKED;
    const way = hasRoom ? "打一次就能上榜" : `出力进前${RANKED}就能上榜`;
    ui.m_own.text = ownPlace > 0 ? `我的队伍排第${ownPlace}` : way;
  }

  private showTeam({ members, score }: TeamRankRow, cell: TeamRow, rank: number): void {
    showRank(cell, rank);
    // A team of two hides the third head.
    [cell.m_head0, cell.m_head1, cell.m_head2].forEach((head, seat) => {
      const user = members.at(seat);
      head.visible = user !== undefined;
      if (!user) return;
      head.setOtherHead(user.headIcon, 0, 0, 0, user.sex);
      opensCard(head, user.username);
    });
    const [first] = members;
    // One member gives his name alone, three give the first one's name and the number 3. The row
    // needs at least one member.
    cell.m_title.text =
      members.length > 1 ? `${first.nickname}等${members.length}人` : first.nickname;
    cell.m_score.text = StringUtils.convertNum(score, 2);
  }
}
