/*
 * Presents one kind of team luck with its ribbon, picture and words, all chosen by `kind`; `next`
 * is handed to `FirstTip`, which runs it on closing.
 */
import { signURL } from "../../../res/ui/VQCommon";
import { UI_VQTeamBuffAppearTips } from "../../../res/ui/VQTeamTreasure";
import { TeamBuff } from "../VQTeam/TeamRewards";
import { buffWords } from "./buffs";
import { FirstTip, type NextStep } from "./FirstTip";

/** A kind of luck that a team can bring along. */
export class VQTeamBuffAppearTips extends FirstTip<UI_VQTeamBuffAppearTips> {
  static override ui = UI_VQTeamBuffAppearTips;

  override onEnable([kind, next]: readonly [kind: TeamBuff, next: NextStep]): void {
    const isStar = kind === TeamBuff.LuckyStar;
    this.ui.m_ribbon.title = isStar ? "幸运星" : "团友同行";
    this.ui.m_picture.url = signURL(isStar ? "luck" : "guild");
    // There are no goods to list here, and `null` hides the reward row.
    this.tell(buffWords[kind], null, next);
  }
}
