/*
 * Shows the season skill book and turns its pages. The page number in the player's season data
 * decides everything: the current totals, the next page with its gains and cost, and the nearest
 * privilege ahead. Turning asks for the following page by number, and the screen changes only when
 * new data brings a refresh.
 */
import { UI_VQSeasonBookView } from "../../../res/ui/VQSeason";
import { eCmdType } from "../../../message/commands";
import { DC } from "../../manager/DataCenter";
import { VQLanxujueTbl, VQPrivilegeTbl, VQPropTbl } from "../../tbl";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { lastPage, nextPage } from "./rules";
import { SeasonView } from "./SeasonView";
import { VQSeasonNet } from "./VQSeasonNet";

/** 岚墟诀, the seasons' skill book. Each page that is turned makes the hero stronger for good. */
export class VQSeasonBookView extends SeasonView<UI_VQSeasonBookView> {
  static override ui = UI_VQSeasonBookView;
  override blockOther = true;
  protected override readonly title = "岚墟诀";

  override onAwake(): void {
    super.onAwake();
    const { m_btn_up } = this.ui;
    m_btn_up.onClick(this, this.turnPage);
    VQReddotManager.ins.bindReddot(m_btn_up.m_red, VQReddotConst.seasonBook);
  }

  _refresh(): void {
    const { ui } = this;
    const { vqjLv: page } = DC.selfVo.seasonData;
    const now = VQLanxujueTbl.getCfg(page)?.prop ?? {};
    const next = nextPage(page, this.seasonId);
    // The keys come from the next page, so a property that first appears there is listed with a
    // present value of 0. On the last page they come from the current one.
    const shown = Object.keys(next?.prop ?? now);
    ui.m_page.text = `已翻 ${page}/${lastPage(this.seasonId)} 页`;
    ui.m_pic.url = `dynamic/activity/${(next ?? VQLanxujueTbl.getCfg(page))?.backPic}/bg.png`;
    ui.m_props.setData(shown, (key, line) => {
      // A page's prop holds totals, not additions: 120 now and 150 on the next page shows +30. A
      // property that does not grow shows no gain.
      const gain = (next?.prop?.[key] ?? 0) - (now[key] ?? 0);
      line.m_title.text = VQPropTbl.getName(key);
      line.m_value.text = VQPropTbl.convertPropValueToText(key, now[key] ?? 0);
      line.m_next.text = gain > 0 ? `+${VQPropTbl.convertPropValueToText(key, gain)}` : "";
    });
    // Finds the first privilege beyond the current page, which is the nearest one only while the
    // rows are in order of id.
    const bonus = VQLanxujueTbl.getAllCfg().find((row) => row.id > page && row.privilege_id);
    const privilege = VQPrivilegeTbl.getCfg(bonus?.privilege_id ?? 0);
    ui.m_privilege.text = bonus && privilege ? `翻到第${bonus.id}页：${privilege.desc}` : "";
    ui.m_cost.visible = ui.m_btn_up.visible = next !== undefined;
    ui.m_full.visible = !next;
    ui.m_cost.show(next?.cost ?? null);
  }

  private turnPage(): void {
    // The cost must be covered and no earlier message pending. From page 7 the request names page
    // 8.
    if (this._msgLock.isLock || !this.ui.m_cost.check()) return;
    this._msgLock.addLock();
    VQSeasonNet.sendMsg(eCmdType.season_vqj, [DC.selfVo.seasonData.vqjLv + 1]);
  }
}
