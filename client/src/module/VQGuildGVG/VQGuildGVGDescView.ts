/*
 * Writes the rules of the guild competition as one text, with a button that opens the picture
 * tutorial. The numbers come from the tier of the player's own guild and the times from the weekly
 * schedule, so the text follows the tables instead of repeating their values.
 */
import { UI_VQGuildGVGDescView } from "../../../res/ui/VQGuildGVG";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQGuildGVGTbl } from "../../tbl";
import { spokenHour, spokenTime } from "../../utils/spoken";
import { tierOf } from "./rules";
import { ownTier } from "./VQGuildGVGUtils";
import { weekTimes } from "./weekTimes";

/** `VQGameplayTutorial.type` */
const TUTORIAL = 67;

/** How the competition goes. */
export class VQGuildGVGDescView extends FUIBase<UI_VQGuildGVGDescView> {
  static override ui = UI_VQGuildGVGDescView;
  protected override readonly follows = [EventName.VQ_GUILD_INFO_CHANGE]; // its division

  override onAwake(): void {
    this.ui.m_btn_pictures.onClick(this, () =>
      E.ins.event(EventName.VQ_OPEN_OR_CLOSE_GAME_PLAY_TUTORIAL_VIEW, [true, TUTORIAL]),
    );
  }

  override onEnable(): void {
    // The tier must exist in the table: the result is unpacked without a check.
    const { identity1Num, identity2Num, advanceRank, demoteRank } = tierOf(ownTier())!;
    const { groupDay, matchDays, signUpEnd, grouped, fight, award } = weekTimes();
    // Each entry becomes a line. A tier that demotes nobody yields an empty string, which the
    // filter drops so that no blank line remains; one without promotion gets a sentence of its own
    // instead.
    this.ui.m_desc.text = [
      `周一起，团里随便谁都能给探宝团报名。${groupDay}${spokenTime(signUpEnd)}截止，${spokenHour(grouped)}分组，忘了报名的下周再喊。`,
      "分了组，团员一个个来排队。站在第几位，就跟对面第几位喊，三局两胜。",
      `前排${identity1Num}位，赢一场记3分。后排${identity2Num}位，赢一场记2分。候补先喝汤。`,
      `${matchDays}${spokenTime(fight)}开喊，${spokenHour(award)}歇。开喊以后，座次就定了。`,
      `每喊一天用掉1点体力，一周有${VQGuildGVGTbl.staminaMax}点。`,
      "周五晚上结账，排过队的都有奖，三天赢两天的多一份。",
      advanceRank > 0 ? `前${advanceRank}名换更亮的灯。` : "咱们的灯已经最亮了，守住就好。",
      demoteRank > 0 ? `第${demoteRank}名起，灯暗一格。` : "",
    ]
      .filter(Boolean)
      .join("\n");
  }
}
