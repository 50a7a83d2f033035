/*
 * Lists the boxes with their boss and reward, and opens those that are due. Each redraw works out
 * the state of all boxes afresh, and the claim handlers it hands to the cells use the due boxes of
 * that same pass.
 */
import { eCmdType } from "../../../message/commands";
import { UI_VQExploreChapterBoxView } from "../../../res/ui/VQExploreMap";
import { ask } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQExploreChapterBoxTbl, VQMonsterTbl } from "../../tbl";
import { tellTogether } from "../popup/tellTogether";
import { landName } from "../VQBigWorld/sideLineLooks";
import { bossPicture } from "./chapters";
import { boxState } from "./rules";

/** The soul-catching box of each land; those that are emptied come last. */
export class VQExploreChapterBoxView extends FUIBase<UI_VQExploreChapterBoxView> {
  static override ui = UI_VQExploreChapterBoxView;
  protected override readonly follows = [EventName.VQ_EXPLORE_BOX_DATA_CHANGE];

  override onEnable(): void {
    this.redraw();
  }

  protected override redraw(): void {
    // The map makes a new array, so the sort leaves the table's own order alone. Being stable, it
    // also keeps that order within the open and within the emptied boxes.
    const boxes = VQExploreChapterBoxTbl.getCfgAll()
      .map((row) => ({ row, ...boxState(DC.selfVo, row) }))
      .sort((a, b) => Number(a.claimed) - Number(b.claimed));
    const due = boxes.filter(({ reached, claimed }) => reached && !claimed);
    const open = ({ mainLandId }: VQExploreChapterBoxTbl) =>
      ask(this, eCmdType.exploreChapterBox, { value: [mainLandId] });
    // A tap on one box opens all that are due, with one request for each land, wrapped so that
    // they are told together.
    const claim = () => tellTogether(() => due.forEach(({ row }) => open(row)));
    this.ui.m_list.setData(boxes, ({ row, reached, claimed }, cell) => {
      const boss = VQMonsterTbl.getCfg(row.bossId)?.name;
      // Claimed is asked first, since an emptied box may well count as reached too.
      cell.m_rowBg.state = claimed ? "done" : reached ? "new" : "normal";
      cell.m_boss.url = bossPicture(row.bossId);
      cell.m_boss.grayed = !reached;
      cell.m_title.text = `${landName(row.mainLandId)} · ${boss}`;
      cell.m_rewards.show(row.reward, { claimed });
      cell.m_claim.show({ reached, claimed }, claim, { why: `击败${boss}后可以打开` });
    });
  }
}
