/*
 * Turns the server's record of steps into a list of privileges, the working ones first and the
 * rest by how soon they come, and leafs through it on a small panel. A grant rebuilds the list,
 * and taps move `shownAt`. Drawing goes through one render method that reads list, index and
 * panel, so state is changed first and drawn afterwards. Whether the hero may move fast is read
 * from the record itself, not from the list.
 */
import { type DisplayNode, NodeEvent, stage } from "../../../../../../engine";
import type { Granted } from "../../../../../loginmodule/manager/GameSocketManager";
import { eCmdType } from "../../../../../message/commands";
import type { PlazaPrivilegeData } from "../../../../../message/commands/exploration";
import { ePlazaPrivilegeType } from "../../../../../message/enums";
import { fromJson } from "../../../../../message/json";
import type { UI_VQSquarePrivView } from "../../../../../res/ui/VQMain/squarePrivilege";
import { GSMIns } from "../../../../manager/DataCenter";
import { single } from "../../../../single";
import { VQExplorePrivilegeTbl } from "../../../../tbl";
import { privilegeStepsLeft } from "../../rules";
import { VQSquareDataMgr } from "../VQSquareDataMgr";

interface Privilege {
  row: VQExplorePrivilegeTbl;
  /** Steps for which it still works, and steps until its next cycle. */
  left: number;
  wait: number;
}

/** The square's privileges, each of which works for some steps in so many, and their panel on the main screen. */
export class FakeSquarePrivilegeMgr {
  static get ins(): FakeSquarePrivilegeMgr {
    return single(FakeSquarePrivilegeMgr);
  }

  /** Lies on the main screen, which hands it over while it stands. */
  panel: UI_VQSquarePrivView | null = null;

  private readonly _iconUrl = "dynamic/icon/VQzhufu/";
  private _privilegeData: PlazaPrivilegeData | undefined = undefined;
  /** Those that work, then the others as they will come. */
  private _showDatas: Privilege[] = [];
  /** Which of them the panel shows: taps leaf through them. */
  private shownAt = 0;

  constructor() {
    GSMIns.onGranted(eCmdType.plazaPrivilegeInfo, this, this.onPlazaPrivilegeInfoCB);
    stage.on(NodeEvent.CLICK, this, this.onClickStageCB);
  }

  isCanMoveFast(): boolean {
    const [id = 0, total = 0] = this._privilegeData?.privile[ePlazaPrivilegeType.moveSpeed] ?? [];
    const row = VQExplorePrivilegeTbl.getCfg(id);
    return !!row && privilegeStepsLeft(row, total) > 0;
  }

  getSquarePrivListView(): UI_VQSquarePrivView | null {
    return this.panel;
  }

  refreshPrivList(): void {
    const single = this.getSquarePrivListView()?.m_privSingle;
    if (!single) return;
    for (const item of [single.m_priv, single.m_words]) {
      // The mark keeps the handler from being attached again at each refresh, and tells the
      // stage's click handler that a tap fell on the panel's own items.
      if (!item.marks.privItem) item.onClick(this, this.onPrivListItemClickCB);
      item.marks.privItem = true;
    }
    this.onPrivListRenderCB();
  }

  onClickStageCB({ target }: { target: DisplayNode }): void {
    const panel = this.getSquarePrivListView();
    if (!panel?.m_showNotice.selectedIndex) return;
    // Climbs from what was tapped to the root, since the tap may land on a child of a marked item.
    for (let node: DisplayNode | null = target; node; node = node.parent)
      if (node.marks.privItem) return;
    panel.m_showNotice.selectedIndex = this.shownAt = 0;
    this.onPrivListRenderCB();
  }

  clear(): void {
    this._privilegeData = undefined;
    this._showDatas = [];
    this.shownAt = 0;
    this.onPrivListRenderCB();
  }

  private onPlazaPrivilegeInfoCB({ value1 }: Granted<eCmdType.plazaPrivilegeInfo>): void {
    // The reply to a last step may come when the square has been left.
    if (!VQSquareDataMgr.ins.roomId) return;
    // Called before and after the list is replaced; rows are compared by identity, which shows
    // what has newly begun to work.
    const working = () => this._showDatas.filter(({ left }) => left > 0).map(({ row }) => row);
    const before = working();
    this._privilegeData = fromJson(value1[1]);
    // Working ones sort as 0 and the others by `wait`, which is above 0, so the working come
    // first.
    this._showDatas = Object.values(this._privilegeData.privile)
      .flatMap(([id, total]) => {
        const row = VQExplorePrivilegeTbl.getCfg(id);
        // Without a cycle length the remainder below would be NaN.
        if (!row?.triggerNum) return [];
        // With a cycle of 100 and a total of 230, 30 are used and 70 remain; at exactly 200 it is
        // a whole cycle, 100, not 0.
        const wait = row.triggerNum - (total % row.triggerNum);
        return { row, left: privilegeStepsLeft(row, total), wait };
      })
      .sort((a, b) => (a.left > 0 ? 0 : a.wait) - (b.left > 0 ? 0 : b.wait));
    this.refreshPrivList();
    if (working().some((row) => !before.includes(row))) this.getSquarePrivListView()?.m_t0.play();
  }

  private onPrivListItemClickCB(): void {
    const notice = this.getSquarePrivListView()?.m_showNotice;
    if (!notice) return;
    // The first tap only opens the notice; later ones go on and round: of three, 0, 1, 2, then 0.
    if (notice.selectedIndex) this.shownAt = (this.shownAt + 1) % this._showDatas.length;
    notice.selectedIndex = 1;
    this.onPrivListRenderCB();
  }

  private onPrivListRenderCB(): void {
    const panel = this.getSquarePrivListView();
    const shown = this._showDatas.at(this.shownAt);
    if (!panel) return;
    panel.visible = !!shown;
    // With an empty list the notice closes too, so a later tap starts by opening it again.
    if (!shown) return void (panel.m_showNotice.selectedIndex = 0);
    const { row, left, wait } = shown;
    const { m_privSingle: single } = panel;
    panel.m_triggerState.selectedIndex = single.m_isWork.selectedIndex = left > 0 ? 1 : 0;
    single.m_priv.icon = `${this._iconUrl}${row.pic}.png`;
    single.m_img_name.text = row.suitDescribe;
    single.m_lab_count.text = left > 0 ? `剩${left}步` : `${wait}步后`;
    panel.m_lab_name.text = row.name;
    panel.m_lab_page.text = `${this.shownAt + 1}/${this._showDatas.length}`;
    // With no steps left, the text names the full duration instead.
    panel.m_lab_desc.text = row.describe.replace("{0}", String(left || row.durationTimes));
    panel.m_lab_wait.setVars({ steps: wait });
  }
}
