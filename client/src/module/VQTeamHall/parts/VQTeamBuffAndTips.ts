/*
 * Lists what favours the team, drawn from the room at each refresh, and turns through the advice
 * on a timer of its own from construction until onDestroy.
 */
import { releaseOwner, timer, type UIList } from "../../../../../engine";
import type { BuffChip, HallCaption } from "../../../../res/ui/VQTeamHall";
import { VQTeamCtrl } from "../../VQTeam/VQTeamCtrl";

const TIP_MS = 6000;
const TIPS = [
  "拖动自己的主角和灵兽，可以换前后",
  "队长拖动主角，可以换左中右",
  "点自己的灵兽，可以换一只上场",
  "每一列只打自己对面的敌人，打完再帮别人",
  "灵宝和小黄只跟中间那位上场",
];

/** What helps this team, and advice that changes. */
export class VQTeamBuffAndTips {
  private shown = 0;

  constructor(
    private readonly buffs: UIList<BuffChip>,
    private readonly tips: HallCaption,
  ) {
    timer.loop(TIP_MS, this, this.nextTip);
    this.nextTip();
  }

  refresh(): void {
    const room = VQTeamCtrl.data.getRoom();
    if (!room) return;
    const user = room.teamMembers.find((member) => member?.username === room.doubleUser);
    // Each entry is its title or false, and the filter leaves only the titles. A compass whose
    // user has no seat any more still counts, without a name.
    const titles = [
      VQTeamCtrl.hasLuck(room) && "幸运星同行",
      VQTeamCtrl.hasMateShare(room) && VQTeamCtrl.hasBuffSameFamily(room.GUID) && "团友同行",
      room.doubleUser !== "" && `${user?.nickname ?? ""}用了罗盘`,
    ].filter((title) => title !== false);
    this.buffs.setData(titles, (title, cell) => (cell.m_title.title = title));
  }

  onDestroy(): void {
    releaseOwner(this);
  }

  private nextTip(): void {
    // After the fifth tip, 5 % 5 = 0 starts again.
    this.tips.text = TIPS[this.shown++ % TIPS.length];
  }
}
