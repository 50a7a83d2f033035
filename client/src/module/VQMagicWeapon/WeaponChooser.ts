/*
 * Holds the common part of the choosers that put a weapon into a slot. A subclass gives the type
 * and its own `refresh`, and fills its lists with the protected helpers here. `onEnable` stores
 * the slot's index and calls `redraw`, which runs `refresh` and then fixes the window's height. A
 * tap on a filter calls `refresh` alone, so the height stays. The worn weapon is read from the
 * player's data each time and not kept.
 */
import type { UIComponent, UIList } from "../../../../engine";
import type { AntiqueType } from "../../../message/enums";
import type { CandidateRow, FilterCell } from "../../../res/ui/VQMagicWeapon";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQAntiqueSuitTbl } from "../../tbl";
import { JumpView } from "../jump/JumpView";
import { slotsOf } from "./rules/slots";
import { MagicWeaponSuitAttrRenderCB } from "./suitEffects";
import { VQMagicWeaponMgr } from "./VQMagicWeaponMgr";
import { type Filter, showFilter, skillText } from "./weaponLook";

/** The exploration, where magic weapons are found. */
const EXPLORATION = 1211;

/** What both choosers do: the worn weapon, the filters, and what could take its place. */
export abstract class WeaponChooser<
  UI extends UIComponent & { m_window: UIComponent },
> extends FUIBase<UI> {
  protected override readonly follows = [
    EventName.VQ_MAGIC_WEAPON_FORMATION,
    EventName.VQ_MAGIC_WEAPON_ADD,
  ];
  protected _selectIndex = 0;
  /**
   * Comes from the subclass; the type among the opening arguments is not read here.
   */
  protected abstract readonly type: AntiqueType;

  abstract refresh(): void;

  override onEnable([index]: [index: number, type: AntiqueType]): void {
    this._selectIndex = index;
    this.redraw();
  }

  protected override redraw(): void {
    const { m_window: window } = this.ui;
    // The height fixed by the last `redraw` has to go first, or the window would keep it whatever
    // the new rows need.
    window.set({ height: undefined });
    this.refresh();
    // As high as all rows need; a filter leaves it so, and stays where it was tapped.
    window.set({ height: window.height });
  }

  private get slot() {
    return slotsOf(DC.selfVo.vq_antique, this.type)[this._selectIndex];
  }

  protected get wornId(): number {
    return this.slot?.antiqueId ?? 0;
  }

  /** Those that go on with a worn suit first. */
  protected candidates(fits: (id: number) => boolean): number[] {
    // `filter` makes a new array, so sorting it in place below leaves the manager's list in its
    // order.
    const ids = VQMagicWeaponMgr.getMagicWeaponArr(this.type).filter(fits);
    const goesOn = (id: number) => Number(this.wornOfSuit(id) > 0);
    // Each side is 1 or 0, so weapons of a worn suit move to the front. The sort is stable, and
    // within both groups the order stays as it was.
    return ids.sort((a, b) => goesOn(b) - goesOn(a));
  }

  protected showUsed(cell: {
    m_slot: CandidateRow["m_slot"];
    m_name: { text: string };
    m_skillDesc: { text: string };
  }): void {
    const id = this.wornId;
    // With an empty slot the cell is left untouched.
    if (!id) return;
    cell.m_slot.setData(id);
    cell.m_name.text = VQMagicWeaponMgr.getCfg(id)?.name ?? "";
    cell.m_skillDesc.text = skillText(id);
  }

  protected showCandidate(id: number, cell: CandidateRow): void {
    const mgr = VQMagicWeaponMgr.ins;
    const suit = mgr.getOneAntiqueSuitDatasByAntiqueId(DC.selfVo.vq_antique, id);
    cell.m_slot.setData(id);
    cell.m_name.text = VQMagicWeaponMgr.getCfg(id)?.name ?? "";
    // Any answer but 0 shows the mark.
    cell.m_better.visible = mgr.checkBetterBody(id, this._selectIndex) !== 0;
    // As it will be in this slot.
    cell.m_skillDesc.text = skillText(id, undefined, this.slot?.level);
    cell.m_c1.selectedIndex = Number(this.wornOfSuit(id) > 0);
    cell.m_suit.selectedIndex = Number(suit !== undefined);
    // The page for no suit is already set above, so the suit's own fields need no filling.
    if (!suit) return;
    const size = suit.suitAntiqueIdAndStateDatas.length;
    cell.m_suit_iconNameCount.text = `套装 ${VQAntiqueSuitTbl.getCfg(suit.suitId)?.name} ${suit.wearCount}/${size}`;
    // The next effect is what counts for the choice.
    const effects = suit.effects.filter(({ state }) => !state).slice(0, 1);
    cell.m_list_suitAttr.itemRenderer = (at, row) => MagicWeaponSuitAttrRenderCB(effects, at, row);
    cell.m_list_suitAttr.numItems = effects.length;
  }

  protected showFilters(
    list: UIList<FilterCell>,
    filters: readonly Filter[],
    isElement: boolean,
    selected: number,
    choose: (key: number) => void,
  ): void {
    list.setData([...filters], (filter, cell, index) => {
      showFilter(filter, cell, index, isElement, selected);
      cell.setClick(() => {
        // A tap on the filter in use would change nothing. `selected` is the value from when the
        // list was filled, so `refresh` has to fill it again after `choose`.
        if (filter[0] === selected) return;
        choose(filter[0]);
        this.refresh();
      });
    });
  }

  protected goAndFind(): void {
    this.close();
    JumpView.jump(EXPLORATION);
  }

  private wornOfSuit(id: number): number {
    const { vq_antique } = DC.selfVo;
    // A weapon without a suit counts as 0 worn pieces, which puts it behind the others in
    // `candidates`.
    return VQMagicWeaponMgr.ins.getOneAntiqueSuitDatasByAntiqueId(vq_antique, id)?.wearCount ?? 0;
  }
}
