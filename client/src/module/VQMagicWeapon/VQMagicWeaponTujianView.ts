/*
 * Shows the atlas: a list of magic weapons, the story of the chosen one, and the atlas level with
 * its bonus and the cost of the next. `refresh` fills everything from the player's data and runs
 * on opening, on the followed events and after a tap on a weapon. `shown` keeps the chosen id
 * between these runs. The level button sends its request only after the cost has been checked, and
 * the new level comes back through an event.
 */
import { marked } from "../../../../engine";
import { onPaper } from "../../../res/ui/VQCommon";
import type { AtlasCell } from "../../../res/ui/VQMagicWeapon/screens";
import { UI_VQMagicWeaponTujianView } from "../../../res/ui/VQMagicWeapon/screens";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQAntiqueLibraryTbl, VQPropTbl } from "../../tbl";
import { VQMagicWeaponMgr } from "./VQMagicWeaponMgr";
import { starOf } from "./weaponLook";

/** Every magic weapon with its story, and the level that knowing them brings. */
export class VQMagicWeaponTujianView extends FUIBase<UI_VQMagicWeaponTujianView> {
  static override ui = UI_VQMagicWeaponTujianView;
  protected override readonly follows = [
    EventName.VQ_MAGIC_TUJIAN,
    EventName.VQ_MAGIC_WEAPON_ADD,
    EventName.VQ_MAGIC_WEAPON_STARUP,
  ];

  /**
   * The id of the weapon whose story is told, 0 until the first `refresh`.
   */
  private shown = 0;

  protected override redraw(): void {
    this.refresh();
  }

  refresh(): void {
    const { ui } = this;
    const { antiques, tujianLv } = DC.selfVo.vq_antique;
    const ids = VQMagicWeaponMgr.getMagicWeaponArr(0, true, true);
    const have = ids.filter((id) => antiques[id]).length;
    // At level 4 these are the rows of 4 and 5. A missing second row means that the atlas is at
    // its highest level, which changes the text and hides cost and button.
    const [now, next] = [tujianLv, tujianLv + 1].map((lv) => VQAntiqueLibraryTbl.getCfg(lv));
    ui.m_count.setVars({ have, all: ids.length });
    ui.m_lv.setVars({ lv: tujianLv });
    // Takes the first weapon only when none has been chosen, so a redraw keeps the player's
    // choice. It comes before `setData`, since the cells compare themselves with it.
    this.shown ||= ids[0];
    ui.m_list.setData(ids, (id, cell) => this.showWeapon(id, cell));
    this.tell(this.shown);
    const props = VQPropTbl.getDesc(now?.libraryProp ?? []);
    const better = VQPropTbl.getDesc(next?.libraryProp ?? []);
    ui.m_props.text = next
      ? marked`${props || "还没有加成"}\n[color=${onPaper.gain}]下一级 ${better}[/color]`
      : marked`${props}\n[color=${onPaper.gain}]图鉴已经升满[/color]`;
    ui.m_cost.visible = ui.m_btn_lvUp.visible = next !== undefined;
    ui.m_cost.show(next?.cost);
    this.refreshDot();
  }

  override onAwake(): void {
    // The stock can change while the panel is open; then the mark alone is refreshed.
    this.ui.m_cost.onChanged(this, this.refreshDot);
    this.ui.m_btn_lvUp.onClick(this, () => {
      if (this.ui.m_cost.check()) VQMagicWeaponMgr.ins.sendTujianLvUp();
    });
  }

  override onEnable(): void {
    this.refresh();
  }

  private refreshDot(): void {
    this.ui.m_btn_lvUp.m_red.improves = VQMagicWeaponMgr.ins.checkTujianCanLvUp();
  }

  private showWeapon(id: number, cell: AtlasCell): void {
    const isOwned = Boolean(DC.selfVo.vq_antique.antiques[id]);
    cell.m_icon.url = VQMagicWeaponMgr.getIcon(id);
    cell.m_title.text = VQMagicWeaponMgr.getCfg(id)?.name ?? "";
    cell.m_stars.text = isOwned ? `${starOf(id)}星` : "还没见过";
    cell.m_has.selectedIndex = Number(isOwned);
    // The chosen weapon looks selected whether it is owned or not; ownership decides only for the
    // others.
    cell.m_bg.state = id === this.shown ? "selected" : isOwned ? "normal" : "done";
    cell.setClick(() => {
      this.shown = id;
      // Two cells change their look, the old choice and the new one, and the story with them, so
      // everything is drawn again.
      this.refresh();
    });
  }

  private tell(id: number): void {
    const row = VQMagicWeaponMgr.getCfg(id);
    this.ui.m_name.text = row?.name ?? "";
    this.ui.m_story.text = row?.desc ?? "";
  }
}
