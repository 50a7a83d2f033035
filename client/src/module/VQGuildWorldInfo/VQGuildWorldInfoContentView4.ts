/*
 * Shows one fight report, picked by the guid that its opener passes in. The view keeps only that
 * guid and looks the report up in the manager whenever it needs it, so taps and redraws work on
 * the current record. Opening draws the report, and one without rewards is then marked as read by
 * the same request that claims them elsewhere. Change events lead back to a redraw or to closing.
 */
import { GuildFightInfoActionCode } from "../../../message/enums";
import { fromJson, type InventoryText } from "../../../message/json";
import { UI_VQGuildWorldInfoContentView4 } from "../../../res/ui/VQGuildWorldInfo";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { ItemMgr } from "../item/ItemMgr";
import { type FightReport, VQGuildFightInfoMgr } from "../VQGuildWorld/mgr/VQGuildFightInfoMgr";
import { askFight } from "./records";
import { replay } from "./replay";
import { nameOf, reportLook } from "./reportLook";

const { ReadAndGetReward, Delete } = GuildFightInfoActionCode;

/** One report: what has happened, who was there, and what came of it. */
export class VQGuildWorldInfoContentView4 extends FUIBase<UI_VQGuildWorldInfoContentView4> {
  static override ui = UI_VQGuildWorldInfoContentView4;

  private guid = "";

  /**
   * Undefined once the manager no longer lists the report; `redraw` closes the view then.
   */
  private get info(): FightReport | undefined {
    return VQGuildFightInfoMgr.ins.fightInfos.find(({ guid }) => guid === this.guid);
  }

  override onAwake(): void {
    const { ui } = this;
    // The guid is read at the tap, so one handler serves whichever report `onEnable` was last
    // given.
    const act = (action: GuildFightInfoActionCode) => () =>
      VQGuildFightInfoMgr.ins.requestInfoAction(action, this.guid);
    ui.m_btn_get.onClick(this, act(ReadAndGetReward));
    ui.m_btn_del.onClick(this, act(Delete));
    ui.m_btn_replay.onClick(this, () => askFight(this, this.info?.fightGuid, replay));
    ui.m_btn_more.onClick(this, () =>
      askFight(this, this.info?.fightGuid, (result) =>
        FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildWorldInfoContentView1, {
          args: result,
          isCloseOther: false,
        }),
      ),
    );
  }

  override onEnable(guid: string): void {
    this.guid = guid;
    E.ins.on(EventName.VQ_GUILD_FIGHT_INFO_CHANGE, this, this.onInfoChanged);
    this.redraw();
    // For an unknown guid `redraw` has just closed the view; `info` is undefined then and no
    // request goes out.
    const { info } = this;
    // What holds nothing is read by opening it.
    if (info && !info.isGet && !info.invStr && !info.invStr1)
      VQGuildFightInfoMgr.ins.requestInfoAction(ReadAndGetReward, guid);
  }

  onInfoChanged(guids: string[], actionCode: GuildFightInfoActionCode): void {
    if (!guids.includes(this.guid)) return;
    if (actionCode === Delete) this.close();
    else this.redraw();
  }

  protected override redraw(): void {
    const { ui, info } = this;
    if (!info) return this.close();
    const look = reportLook(info);
    ui.m_icon.icon = look.icon;
    ui.m_title.text = look.title;
    ui.m_place.text = look.place;
    ui.m_time.text = look.time;
    ui.m_desc.text = look.desc;
    ui.m_result.title = look.result;
    ui.m_result.visible = look.result !== "";
    ui.m_rewardTitle.title = look.rewardTitle;
    const claimed = Boolean(info.isGet);
    // Page 1 needs rewards that were there and are claimed; a report that was merely read stays on
    // page 0.
    ui.m_c1.selectedIndex = Number(claimed && Boolean(info.invStr || info.invStr1));
    const show = (
      text: InventoryText,
      parts: { visible: boolean }[],
      list: typeof ui.m_list_help,
    ) => {
      // Text that yields no inventory empties the list and hides it together with its heading.
      const inv = fromJson(text);
      list.show(inv ? ItemMgr.getItemArr(inv, true) : [], { claimed });
      for (const part of [...parts, list]) part.visible = Boolean(inv);
    };
    show(info.invStr, [ui.m_rewardTitle], ui.m_list_reward);
    show(info.invStr1, [ui.m_helpTitle], ui.m_list_help);
    this.showFighters(info);
    ui.m_btn_get.visible = !claimed && Boolean(info.invStr || info.invStr1);
    ui.m_btn_replay.visible = Boolean(info.fightGuid);
  }

  private showFighters({ usernames, damages, fightGuid }: FightReport): void {
    const { ui } = this;
    // Names without a recorded fight are not listed, since there is nothing to ask for with
    // `m_btn_more`.
    const fighters = fightGuid ? usernames : [];
    const isShown = fighters.length > 0;
    ui.m_fightersTitle.visible = ui.m_list.visible = ui.m_btn_more.visible = isShown;
    // All bars share one scale: damages of 50 and 200 give a maximum of 200 and a first bar a
    // quarter full. The 1 keeps the maximum above zero where nobody did damage.
    const most = Math.max(...damages, 1);
    ui.m_list.setData(fighters, (username, cell, at) => {
      cell.m_name.text = username === DC.selfVo.username ? "我" : nameOf(username);
      cell.m_damage.max = most;
      cell.m_damage.value = damages[at] ?? 0;
    });
  }
}
