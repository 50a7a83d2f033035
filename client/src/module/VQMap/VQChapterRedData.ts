/*
 * Recounts three separate dots from the player's data: chapter objectives, land boxes and note
 * rewards. Whichever trigger fires, all three are set anew, so no event has to tell what changed
 * and no count is carried over from the refresh before. What is due is decided by the rules.
 */
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { dueNoteAreas } from "../VQDigTomb/rules";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { dueObjectives, hasDueBox } from "./rules";

/** What the way through the chapters has earned: objectives, boxes and the notes' rewards. */
export class VQChapterRedData extends VQReddotData {
  protected override readonly countsLater = true;
  protected override readonly triggers = [
    EventName.VQ_EXPLORE_DATA_CHANGE,
    EventName.VQ_UPDATE_CHAPTER_REWARD_ID,
    EventName.VQ_EXPLORE_BOX_DATA_CHANGE,
    EventName.VQ_MO_JIN_NOTE_REFRESH,
  ];

  override realRefresh(): void {
    this.setCount(VQReddotConst.chapterObjective, dueObjectives(DC.selfVo).length);
    this.setCount(VQReddotConst.chapterBox, hasDueBox(DC.selfVo));
    this.setCount(VQReddotConst.mojin, dueNoteAreas(DC.selfVo).length);
  }
}
