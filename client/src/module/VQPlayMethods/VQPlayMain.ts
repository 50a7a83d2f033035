/*
 * Six group buttons lead from here to the plays. The button at position `index` stands for group
 * type `index + 1`, and the group lookups in the play table go by that type. A tap ends in a hint
 * for a closed group, in a direct `goto` for a group with one play, or in the list window for a
 * larger one. A jump that names a play opens the list of that play's group.
 */
import { UI_VQPlayMain } from "../../../res/ui/VQPlayMain";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQGamePlayTbl } from "../../tbl";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { goto } from "./VQPlayMethodsUtils";
import { BarPage } from "../VQMain/BarPage";

/** The page 玩法: a ground for each group of plays. */
export class VQPlayMain extends BarPage<UI_VQPlayMain> {
  static override ui = UI_VQPlayMain;
  override blockOther = true;

  private currencies: VQCurrencyBar | undefined;

  private get buttons() {
    const { m_btn0, m_btn1, m_btn2, m_btn3, m_btn4, m_btn5 } = this.ui;
    return [m_btn0, m_btn1, m_btn2, m_btn3, m_btn4, m_btn5];
  }

  override onAwake(): void {
    this.currencies = new VQCurrencyBar(this.ui.m_top);
    // The position picks both the group and the dot: the button at index 2 answers for type 3 and
    // binds `playBtn2`. Reordering `buttons` would shift both.
    this.buttons.forEach((button, index) => {
      button.onClick(this, () => this.onIconClick(index));
      VQReddotManager.ins.bindReddot(button.m_red, VQReddotConst[`playBtn${index}`]);
    });
  }

  /** A jump may name the play that it is about. */
  override onEnable(play?: number): void {
    this.currencies?.onEnable();
    this.redraw();
    const row = play ? VQGamePlayTbl.getCfg(play) : undefined;
    if (row) FGUIManager.ins.createOrOpenPanel2(UINameConst.VQPlayMainList, { args: [row.type] });
  }

  protected override redraw(): void {
    this.buttons.forEach((button, index) => {
      button.m_c1.selectedIndex = Number(isGroupOpen(index + 1));
    });
  }

  override doShowAniComplete(): void {
    E.ins.event(EventName.VQ_SET_PLAY_MAIN_PAGE_OPEND);
  }

  override onDisable(): void {
    this.currencies?.onDisable();
  }

  override onDestroy(): void {
    this.currencies?.onDestroy();
  }

  onIconClick(index: number): void {
    const type = index + 1;
    const rows = VQGamePlayTbl.dataByType[type] ?? [];
    if (rows.length === 0) return;
    // A closed group has no open row, so the first row's condition is as true a reason as
    // another's.
    if (!isGroupOpen(type)) return VQFunctionOpenMgr.showNotOpenHint2(rows[0].funcOpenId ?? 0);
    if (rows.length === 1) return goto(rows[0].id, index);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQPlayMainList, {
      args: [type],
      destroyOther: false,
    });
  }
}

function isGroupOpen(type: number): boolean {
  const rows = VQGamePlayTbl.dataByType[type] ?? [];
  // One open play opens the group. A type without rows counts as closed, since `some` on an empty
  // array is false.
  return rows.some(({ funcOpenId }) => VQFunctionOpenMgr.ins.isOpen(funcOpenId ?? 0));
}
