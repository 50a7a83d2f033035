import { UI_VQSeasonBookView } from "../../../res/ui/VQSeason";
import { eCmdType } from "../../../message/commands";
import { DC } from "../../manager/DataCenter";
import { VQLanxujueTbl, VQPrivilegeTbl, VQPropTbl } from "../../tbl";
import { lastPage } from "./rules";
import { SeasonView } from "./SeasonView";
import { VQSeasonNet } from "./VQSeasonNet";

/** 岚墟诀, the seasons' skill book. Each page that is turned makes the hero stronger for good. */
export class VQSeasonBookView extends SeasonView<UI_VQSeasonBookView> {
  static override ui = UI_VQSeasonBookView;
  override blockOther = true;
  protected override readonly title = "岚墟诀";

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_up.onClick(this, this.turnPage);
  }

  _refresh(): void {
    const { ui } = this;
    const { vqjLv: page } = DC.selfVo.seasonData;
    const last = lastPage(this.seasonId);
    const now = VQLanxujueTbl.getCfg(page)?.prop ?? {};
    const next = page < last ? VQLanxujueTbl.getCfg(page + 1) : undefined;
    const shown = Object.keys(next?.prop ?? now);
    ui.m_page.text = `第${page}/${last}页`;
    ui.m_pic.url = `dynamic/activity/${(next ?? VQLanxujueTbl.getCfg(page))?.backPic}/bg.png`;
    ui.m_props.setData(shown, (key, line) => {
      const gain = (next?.prop?.[key] ?? 0) - (now[key] ?? 0);
      line.m_title.text = VQPropTbl.getName(key);
      line.m_value.text = VQPropTbl.convertPropValueToText(key, now[key] ?? 0);
      line.m_next.text = gain > 0 ? `+${VQPropTbl.convertPropValueToText(key, gain)}` : "";
    });
    const bonus = VQLanxujueTbl.getAllCfg().find((row) => row.id > page && row.privilege_id);
    const privilege = VQPrivilegeTbl.getCfg(bonus?.privilege_id ?? 0);
    ui.m_privilege.text = bonus && privilege ? `翻到第${bonus.id}页：${privilege.desc}` : "";
    ui.m_cost.visible = ui.m_btn_up.visible = next !== undefined;
    ui.m_full.visible = !next;
    ui.m_cost.show(next?.cost ?? null);
  }

  private turnPage(): void {
    if (this._msgLock.isLock || !this.ui.m_cost.check()) return;
    this._msgLock.addLock();
    VQSeasonNet.sendMsg(eCmdType.season_vqj, [DC.selfVo.seasonData.vqjLv + 1]);
  }
}
