/*
 * Shows the report of a golden pig with all reward stages of its kind, and marks the stage that
 * the damage has reached. Unlike a plain fight report, opening it sends nothing; the reward is
 * fetched by a button. The manager's change event then leads back to `redraw`, which reads the
 * report afresh and so switches to the claimed look.
 */
import { GuildFightInfoActionCode } from "../../../message/enums";
import { fromJson } from "../../../message/json";
import { UI_VQGuildWorldInfoContentView3 } from "../../../res/ui/VQGuildWorldInfo";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQGuildWorldGoldenPigTbl, VQGuildWorldMonsterTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { ItemMgr } from "../item/ItemMgr";
import { type FightReport, VQGuildFightInfoMgr } from "../VQGuildWorld/mgr/VQGuildFightInfoMgr";
import { findGoldPigTbl, pigPoints } from "../VQGuildWorld/rules/pigs";
import { reportLook } from "./reportLook";

const { ReadAndGetReward, Delete } = GuildFightInfoActionCode;

/** How hard the golden pig was patted, and what it has let fall for that. */
export class VQGuildWorldInfoContentView3 extends FUIBase<UI_VQGuildWorldInfoContentView3> {
  static override ui = UI_VQGuildWorldInfoContentView3;

  private guid = "";

  private get info(): FightReport | undefined {
    return VQGuildFightInfoMgr.ins.fightInfos.find(({ guid }) => guid === this.guid);
  }

  override onAwake(): void {
    // The guid is read at the click, so handlers bound once serve whichever report is open.
    const act = (action: GuildFightInfoActionCode) => () =>
      VQGuildFightInfoMgr.ins.requestInfoAction(action, this.guid);
    this.ui.m_btn_get.onClick(this, act(ReadAndGetReward));
    this.ui.m_btn_del.onClick(this, act(Delete));
  }

  override onEnable(guid: string): void {
    this.guid = guid;
    E.ins.on(EventName.VQ_GUILD_FIGHT_INFO_CHANGE, this, this.onInfoChanged);
    this.redraw();
  }

  /**
   * Changes are told for several reports at once, and those without this one are ignored.
   */
  onInfoChanged(guids: string[], actionCode: GuildFightInfoActionCode): void {
    if (!guids.includes(this.guid)) return;
    if (actionCode === Delete) this.close();
    else this.redraw();
  }

  protected override redraw(): void {
    const { ui, info } = this;
    // Also closes the panel when the report has left the manager's list in the meantime.
    if (!info) return this.close();
    const { icon, title, place, time } = reportLook(info);
    ui.m_icon.icon = icon;
    ui.m_title.text = title;
    ui.m_place.text = place;
    ui.m_time.text = time;
    // A report without damages counts as 0, and an unknown monster as kind 0, so the rest can be
    // drawn either way.
    const [damage = 0] = info.damages;
    const kind = VQGuildWorldMonsterTbl.getCfg(info.mowuId)?.subtype ?? 0;
    const reached = findGoldPigTbl(kind, damage);
    ui.m_lab_damage.setVars({
      damage: StringUtils.convertNum(damage),
      points: pigPoints(damage),
    });
    const claimed = Boolean(info.isGet);
    ui.m_list.setData(VQGuildWorldGoldenPigTbl.getArrByType(kind), (row, cell) => {
      cell.m_title.text = `第${row.stage}档`;
      cell.m_need.text = `${row.pointinterval[0]}分起`;
      // The rows are compared as objects, so `findGoldPigTbl` has to return the table's own row; a
      // copy would leave no stage marked. Only the reached stage can look claimed, the others
      // never do.
      cell.m_rewards.show(row.showreward, { claimed: claimed && row === reached });
      cell.m_rowBg.state = row === reached ? "selected" : "normal";
    });
    ui.m_c1.selectedIndex = Number(claimed);
    const inv = fromJson(info.invStr);
    // The button needs actual goods in the report: with an empty or unreadable inventory it stays
    // hidden even if nothing was claimed.
    ui.m_btn_get.visible =
      !claimed && inv !== undefined && ItemMgr.getItemArr(inv, true).length > 0;
  }
}
