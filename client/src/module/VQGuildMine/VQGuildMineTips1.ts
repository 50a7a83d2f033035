/*
 * Shows the player's level, its progress and, for two columns of the level table, the present
 * value beside the next better one. It is drawn on opening and again whenever a reward is granted.
 */
import { eCmdType } from "../../../message/commands";
import { UI_VQGuildMineTips1 } from "../../../res/ui/VQGuildMine";
import { DC, GSMIns } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import { VQGuildMineLvTbl } from "../../tbl";
import { showWay } from "../kit/showWay";

/** What the player's level in the mine brings. */
export class VQGuildMineTips1 extends FUIBase<UI_VQGuildMineTips1> {
  static override ui = UI_VQGuildMineTips1;

  /** The mountain below claims what the joint site has paid. */
  override onEnable(): void {
    GSMIns.onGranted(eCmdType.unionMineReward, this, this.redraw);
    this.redraw();
  }

  protected override redraw(): void {
    const { ui } = this;
    const level = DC.unionMineSelfLv;
    const rows = VQGuildMineLvTbl.getAllCfg();
    // Taken as the highest level, which needs the table in ascending order; it also stands in when
    // the player's level has no row.
    const last = rows[rows.length - 1];
    const now = VQGuildMineLvTbl.getCfg(level) ?? last;
    ui.m_lab_level.setVars({ now: level });
    ui.m_note.setVars({ most: last.lv });
    showWay(ui.m_bar, DC.unionMineSelfExp, now.exp);
    const lines = [
      { title: "一次找到的矿", of: ({ minemax }: VQGuildMineLvTbl) => minemax },
      { title: "攒着的寻宝次数", of: ({ radarmax }: VQGuildMineLvTbl) => radarmax },
    ];
    // With values 1, 1, 2 for levels 1 to 3, a player at level 1 sees 1, then 2, and level 3
    // named. At level 3 nothing better is found, and arrow and next value are hidden.
    ui.m_list.setData(lines, ({ title, of }, cell) => {
      cell.m_title.text = title;
      cell.m_cur.text = `${of(now)}`;
      // Most levels bring nothing new: the next one that does is named.
      const better = rows.find((row) => row.lv > level && of(row) > of(now));
      cell.m_next.text = `${of(better ?? now)}`;
      cell.m_arrow.visible = cell.m_next.visible = better !== undefined;
      cell.m_max.text = better ? `${better.lv}级起` : "到头了";
    });
  }
}
