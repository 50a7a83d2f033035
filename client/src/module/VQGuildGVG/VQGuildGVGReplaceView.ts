/*
 * Offers the members who can be moved to one place of the guild's line-up, and sends the chosen
 * move through VQGuildGVGMgr. The caller hands in the place; the line-up itself is read from the
 * manager at every redraw, so changes made elsewhere show up. A tap remembers whom it sent, and
 * the granted answer about that same member closes the view.
 */
import { eCmdType } from "../../../message/commands";
import type { eUnionRankingCompetitionStatus } from "../../../message/enums";
import { UI_VQGuildGVGReplaceView } from "../../../res/ui/VQGuildGVG";
import { DC, GSMIns } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { GuildRight, hasRight } from "../VQGuild/rules/rights";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { opensCard } from "../VQOtherPlayer/playerHead";
import { ServerTime } from "../../utils/ServerTime";
import { stageAt, whyLocked } from "./rules";
import { type GVGMember, VQGuildGVGMgr } from "./VQGuildGVGMgr";
import { ownTier, placeText } from "./VQGuildGVGUtils";

type Args = [member: GVGMember | undefined, place: number, stage: eUnionRankingCompetitionStatus];

/** Who is to stand on a place of the line-up. He who stands there takes the other's. */
export class VQGuildGVGReplaceView extends FUIBase<UI_VQGuildGVGReplaceView> {
  static override ui = UI_VQGuildGVGReplaceView;

  protected override readonly follows = [
    EventName.VQ_GUILD_GVG_SIGNLIST_CHANGE,
    EventName.VQ_GUILD_MEMBER_REFRESH, // his position may be another
  ];

  private slot: Args | undefined;
  /** Whom he has chosen for it. */
  private chosen = "";

  override onEnable(args: Args): void {
    this.slot = args;
    // Emptied on opening, so that an answer to a choice made for an earlier place leaves this one
    // open.
    this.chosen = "";
    // Others move too, while he still looks, and so may whom he has chosen for another place before.
    const { unionRankingCompetitionAdjustPosition: adjust } = eCmdType;
    // Both must match: the mover is the player, and the moved is the last one he sent. After two
    // quick taps the first answer leaves the view open and the second closes it.
    GSMIns.onGranted(adjust, this, ({ value1: [, by, moved] }) => {
      if (by === DC.selfVo.username && moved === this.chosen) this.close();
    });
    this.redraw();
  }

  protected override redraw(): void {
    const { ui } = this;
    const [, place] = this.slot!;
    const { gvgCurrSignUpArr } = VQGuildGVGMgr.ins;
    // Looked up afresh, since the occupant may have changed since the tap; past the end of the
    // line-up there is none.
    const member = gvgCurrSignUpArr.at(place);
    const who = member ? `站着${member.nickname}` : "空着";
    ui.m_question.text = `${placeText(place, ownTier())}，现在${who}。换谁来？`;
    const leads = hasRight(VQGuildMgr.ins.selfUserData?.position, GuildRight.Works);
    // The index is kept beside the member, as a filtered row must still tell his real place. With
    // A, B, C in line and place 1 asked for, a leader sees A at 0 and C at 2; another member sees
    // himself alone, or nobody if he already stands there.
    const rows = gvgCurrSignUpArr.flatMap((one, at) =>
      one.username === member?.username || (!leads && one.username !== DC.selfVo.username)
        ? []
        : [{ one, at }],
    );
    ui.m_empty.visible = rows.length === 0;
    ui.m_empty.m_hint.set({
      text: leads ? "等他们来排队" : "座次归团长和副团长管",
      visible: true,
    });
    ui.m_list.setData(rows, ({ one, at }, cell) => {
      cell.m_head.setOtherHead(one.headIcon, one.lv, 0, 0, one.sex);
      opensCard(cell, one.username);
      cell.m_name.text = one.nickname;
      cell.m_place.text = placeText(at, ownTier());
      // The fights may begin while he still chooses.
      const whyNot = () => whyLocked(stageAt(ServerTime.serverTime));
      offer(this, cell.m_btn_move, whyNot, () => {
        if (VQGuildGVGMgr.ins.sendGVGAdjustPos(one.username, place)) this.chosen = one.username;
      });
    });
  }
}
