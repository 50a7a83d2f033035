/*
 * Lists the level rows of one partner and marks them against his present level. `onEnable` reads
 * that level once and hands it to `renderLevel` with the rows.
 */
import { type LevelItem, UI_VQFriendshipDescView } from "../../../res/ui/VQFriendship";
import { DC } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import { VQFriendshipLevelTbl, VQFriendshipStoryTbl, VQPrivilegeTbl } from "../../tbl";
import { getPropStr } from "./looks";
import { levelProps } from "./rules/growth";

/** What each level of a partner's affinity brings. */
export class VQFriendshipDescView extends FUIBase<UI_VQFriendshipDescView> {
  static override ui = UI_VQFriendshipDescView;
  override beginsAnew = true;

  override onEnable(id: number): void {
    const { m_list } = this.ui;
    const lv = DC.selfVo.flData.dic[id]?.lv ?? 0;
    const rows = VQFriendshipLevelTbl.dataByType[id] ?? [];
    m_list.setData(rows, (row, cell) => this.renderLevel(row, cell, lv));
    // Rows are taken to begin at level 1, so level 4 scrolls to index 3. A partner outside the
    // record has level 0 and is held at index 0.
    m_list.scrollToView(Math.max(0, lv - 1));
  }

  private renderLevel(row: VQFriendshipLevelTbl, cell: LevelItem, lv: number): void {
    const { npc_id: id, level } = row;
    const stories = VQFriendshipStoryTbl.dataByType[id] ?? [];
    // Passed levels give 0, the present one 1 and later ones 2. At level 3, row 5 gives 1 + 1 = 2.
    cell.m_state.selectedIndex = 1 + Math.sign(level - lv);
    cell.m_level.text = `${level}级`;
    cell.m_title.text = row.title_name;
    cell.m_title.m_bg.quality = row.title_quality;
    cell.m_attr.text = getPropStr(levelProps(id, level), false);
    // Several stories at one level still add a single phrase.
    const more = [
      `肯跑${row.etask}等差事`,
      ...(stories.some((story) => story.level === level) ? ["讲一段以前的事"] : []),
      // Its first sentence tells what it brings.
      ...(row.privilegeId ?? []).map(
        (privilege) => VQPrivilegeTbl.getCfg(privilege)?.desc.split("。")[0] ?? "",
      ),
    ];
    cell.m_more.text = more.join("，");
  }
}
