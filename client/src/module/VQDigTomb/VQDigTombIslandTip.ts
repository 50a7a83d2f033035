/*
 * Shows the open areas of one land as tabs, and the functions, tasks and reward of the selected
 * one. _curAreaId carries the selection: onEnable and a tapped tab set it and call redraw, which
 * reads the progress from DC.selfVo and leaves the task list to showTasks. Claims go out through
 * VQDigTombMgr, which announces the server's answer with the refresh event listed in follows; no
 * claim is marked as taken at the tap itself.
 */
import type { UIObject } from "../../../../engine";
import { UI_VQDigTombIslandTip } from "../../../res/ui/VQDigTomb";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { VQMojinNoteAreaTbl, VQMojinNoteFunctionTbl, VQMojinNoteGeologyTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { leadTo } from "../jump/leadTo";
import {
  areTasksClaimed,
  isNoteAreaOpen,
  letMeSeeSeeIslandState,
  noteTaskCount,
  NoteTaskState,
  noteTaskState,
  tasksOf,
} from "./rules";
import { VQDigTombMgr } from "./VQDigTombMgr";

/** The areas of one land: what each brings, its tasks, and the reward for all of them. */
export class VQDigTombIslandTip extends FUIBase<UI_VQDigTombIslandTip> {
  static override ui = UI_VQDigTombIslandTip;

  protected override readonly follows = [EventName.VQ_MO_JIN_NOTE_REFRESH];

  private _geoId = 0;
  private _curAreaId = 0;

  /** The open areas, a tab each. The exploration may open the next one behind the window. */
  private get areas(): VQMojinNoteAreaTbl[] {
    return VQMojinNoteAreaTbl.getCfgsById(this._geoId).filter((area) =>
      isNoteAreaOpen(DC.selfVo, area),
    );
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_list_tab.onClickItem(this, (_, index) => this.onTabItemCk(index));
    // whyNoClaim is handed over as a function, since its answer changes with the selected area and
    // the progress.
    offer(this, ui.m_btn_gogogo, this.whyNoClaim, () =>
      VQDigTombMgr.ins.claimArea(this._curAreaId),
    );
  }

  override onEnable([, geoId]: [noteId: number, geoId: number] = [1, 1]): void {
    this._geoId = geoId;
    const { areas } = this;
    // Math.max over no areas would select -Infinity.
    if (areas.length === 0) return this.close();
    // Starts on the open area with the highest id.
    this._curAreaId = Math.max(...areas.map(({ id }) => id));
    this.ui.m_title.title = VQMojinNoteGeologyTbl.getCfg(geoId)?.geologyName ?? "";
    // Fills the tabs, which have to be there before the list can scroll to the last one.
    this.redraw();
    this.ui.m_list_tab.scrollToView(areas.length - 1);
  }

  private onTabItemCk(index: number): void {
    // Tabs are filled from areas in the same order, so the index of a tab finds its area.
    this._curAreaId = this.areas[index].id;
    this.redraw();
    this.ui.m_list_task.scrollPane.scrollTop();
  }

  /**
   * Returns the reason against a claim, or an empty string when the claim may go ahead; redraw
   * lights the button's red dot by the same answer. A claimed area is tested first to get words of
   * its own.
   */
  private whyNoClaim(): string {
    const { selfVo } = DC;
    const area = VQMojinNoteAreaTbl.getCfg(this._curAreaId);
    if (selfVo.moJinNote.areaArr.includes(this._curAreaId)) return "这一份已经领过了";
    return area && areTasksClaimed(selfVo, area) ? "" : "要记下的都领了，才有这一份";
  }

  protected override redraw(): void {
    const { ui } = this;
    const { selfVo } = DC;
    const area = VQMojinNoteAreaTbl.getCfg(this._curAreaId);
    if (!area) return;
    ui.m_list_tab.setData(this.areas, (one, cell) => {
      cell.m_tab.title = one.areaName;
      cell.m_tab.selected = one === area;
      cell.m_tab.m_red.visible = letMeSeeSeeIslandState(selfVo, one);
      cell.m_isGet.selectedIndex = Number(selfVo.moJinNote.areaArr.includes(one.id));
    });
    // A pic of chapter-7 leads to banner_7.png.
    ui.m_pic.url = `dynamic/worldMap/banner_${area.pic.replace("chapter-", "")}.png`;
    const functions = (area.function ?? []).flatMap(
      (id) => VQMojinNoteFunctionTbl.getCfg(id) ?? [],
    );
    // The later lands teach nothing new.
    ui.m_functions.visible = ui.m_list_func.visible = functions.length > 0;
    ui.m_list_func.setData(functions, (row, cell) => {
      cell.m_icon.url = `dynamic/icon/VQfunctionIcon/${row.pic}`;
      cell.m_name.text = row.name;
      cell.m_type.selectedIndex = row.type;
      cell.setClick(() => funcClick(row.id, cell));
    });
    this.showTasks(area);

    const claimed = selfVo.moJinNote.areaArr.includes(area.id);
    ui.m_list_reward.show(area.reward, { claimed });
    ui.m_btn_gogogo.title = claimed ? "已领取" : "领取";
    ui.m_btn_gogogo.m_red.visible = !this.whyNoClaim();
  }

  private showTasks(area: VQMojinNoteAreaTbl): void {
    this.ui.m_list_task.setData(tasksOf(area), (task, cell) => {
      const state = noteTaskState(DC.selfVo, task);
      const claimed = state === NoteTaskState.Claimed;
      // Closes this window and the note view before leading the player on to the task's goal.
      const onGo = () => {
        this.close();
        FGUIManager.ins.closePanel(UINameConst.VQDigTombView.uiName);
        leadTo(task.direction, task.desc, task.param2);
      };
      cell.m_desc.text = FloatEffect.replace(task.desc, task.param2);
      // param2 is the task's target: it fills the description and is the full length of the bar.
      cell.m_bar.max = task.param2;
      cell.m_bar.value = noteTaskCount(DC.selfVo, task);
      cell.m_rewards.show(task.reward, { claimed });
      const claim = () => VQDigTombMgr.ins.claimTask(area.id, task.id);
      // Any state but Running counts as reached, Claimed included; the second flag tells those
      // already taken apart.
      cell.m_claim.show({ reached: state !== NoteTaskState.Running, claimed }, claim, { onGo });
    });
  }
}

function funcClick(id: number, cell: UIObject): void {
  // The middle of the cell's top edge in stage coordinates, as the tip expects: for a cell 120
  // wide, its local point (60, 0).
  const { x, y } = cell.localToGlobal(cell.width / 2, 0);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQDigTombIslandFuncTip, { args: [id, x, y] });
}
