/*
 * Shows a fight report in two steps: the texts come at once from the report that the manager
 * holds, the fights follow when `askFight` delivers the result. The panel keeps only the report's
 * guid and looks the report up whenever it needs it. Until the result is there, the list and the
 * buttons for replay and details stay hidden. Opening an unread report also marks it as read, and
 * its deletion closes the panel.
 */
import type { FightResult } from "../../../message/commands";
import { GuildFightInfoActionCode } from "../../../message/enums";
import type { ActorInitParams } from "../../../message/fight/actorParams";
import { type FightCard, UI_VQGuildWorldInfoContentView2 } from "../../../res/ui/VQGuildWorldInfo";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { SLGVisitMgr } from "../VQGuildWorld/mgr/SLGVisitMgr";
import { type FightReport, VQGuildFightInfoMgr } from "../VQGuildWorld/mgr/VQGuildFightInfoMgr";
import { askFight } from "./records";
import { replay } from "./replay";
import { reportLook, wasVisited } from "./reportLook";
import { linesOf, setUnitIcon } from "./VQGuildWorldViewUtils";

const { ReadAndGetReward, Delete } = GuildFightInfoActionCode;
/** Of a rally only the first ones are told. */
const MOST_FIGHTS = 3;

/** A report without spoils: fight after fight, who stood there and who was left. */
export class VQGuildWorldInfoContentView2 extends FUIBase<UI_VQGuildWorldInfoContentView2> {
  static override ui = UI_VQGuildWorldInfoContentView2;
  override beginsAnew = true;

  private guid = "";
  private result: FightResult | undefined;

  /**
   * Looked up each time, so it follows changes in the manager's list and is undefined once the
   * report has gone.
   */
  private get info(): FightReport | undefined {
    return VQGuildFightInfoMgr.ins.fightInfos.find(({ guid }) => guid === this.guid);
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_del.onClick(this, () => VQGuildFightInfoMgr.ins.requestInfoAction(Delete, this.guid));
    ui.m_btn_replay.onClick(this, () => {
      const { result } = this;
      if (result) replay(result);
    });
    ui.m_btn_more.onClick(this, () => {
      if (this.result)
        FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildWorldInfoContentView1, {
          ...{ args: this.result, isCloseOther: false },
        });
    });
  }

  override onEnable(guid: string): void {
    this.guid = guid;
    // Otherwise replay and details could still use the fight of the report shown before.
    this.result = undefined;
    E.ins
      .on(EventName.VQ_GUILD_FIGHT_INFO_CHANGE, this, this.onInfoChanged)
      .on(EventName.VQ_SLG_OTHER_MEMBER_DATA, this, this.showWords);
    const { ui, info } = this;
    if (!info) return this.close();
    const { icon, title, place, time, result } = reportLook(info);
    ui.m_icon.icon = icon;
    ui.m_title.text = title;
    ui.m_place.text = place;
    ui.m_time.text = time;
    this.showWords();
    // The words are shown first with what is known. The answer to this request raises the event
    // that writes them again.
    if (wasVisited(info)) SLGVisitMgr.ins.sendOtherMember(info.usernames);
    ui.m_result.title = result;
    ui.m_result.visible = result !== "";
    // Clears the list before the result is asked for. The other way round, a result that came at
    // once would be wiped again.
    this.showFights();
    askFight(this, info.fightGuid, (result) => this.showFights(result), true);
    // Opening it is reading it.
    if (!info.isGet) VQGuildFightInfoMgr.ins.requestInfoAction(ReadAndGetReward, guid);
  }

  /**
   * Other actions need no redraw here, only a deletion that includes this report.
   */
  onInfoChanged(guids: string[], actionCode: GuildFightInfoActionCode): void {
    if (guids.includes(this.guid) && actionCode === Delete) this.close();
  }

  private showWords(): void {
    if (this.info) this.ui.m_desc.text = reportLook(this.info).desc;
  }

  /**
   * Called without a result it empties the list and hides the buttons, and it sets `result`, which
   * the buttons read.
   */
  private showFights(result?: FightResult): void {
    const { ui } = this;
    this.result = result;
    const fights = (result?.statistics ?? []).slice(0, MOST_FIGHTS);
    // The enemies are one list for the whole report, so the same ones appear in each fight,
    // whereas the own units are picked by the fight's number.
    const enemies = result?.redUnits.filter((unit) => unit !== null) ?? [];
    ui.m_list.visible = ui.m_btn_more.visible = ui.m_btn_replay.visible = fights.length > 0;
    ui.m_list.setData(fights, (sums, cell, at) => {
      // Of five fights the first three are shown and numbered; a single one goes without a number.
      cell.m_title.text = fights.length > 1 ? `第${at + 1}场` : "战况";
      const own = result?.blueUnits[at] ?? [];
      // Only this fight's statistics are passed on, so the icons show the HP left after it and not
      // after the whole rally.
      showSide(cell.m_own, own, (units) => linesOf(units, [sums], "blue"));
      showSide(cell.m_enemy, enemies, (units) => linesOf(units, [sums], "red"));
    });
  }
}

function showSide(
  list: FightCard["m_own"],
  units: readonly ActorInitParams[],
  linesFor: (units: readonly ActorInitParams[]) => ReturnType<typeof linesOf>,
): void {
  list.setData(linesFor(units), ({ unit, lastHP, maxHP }, icon) =>
    setUnitIcon(icon, unit, Math.max(0, lastHP) / Math.max(1, maxHP)),
  );
}
