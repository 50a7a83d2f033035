/*
 * Draws the equipment tab from two sources, the equipment fragments and the pieces themselves.
 * Without fragments the pieces fill one flat list; with them both go into a second list as titled
 * sections. Every refresh fills both lists, one of them with nothing, and sets the page that goes
 * with it. Both lists share renderEntry, which tells a piece from a fragment by its class.
 */
import { EquipGS2C } from "../../../message/game/EquipGS2C";
import {
  type EquipBagItem,
  ItemBagEquipGroup,
  ItemBagItemTitle,
  type UI_VQEquipBagView,
} from "../../../res/ui/VQBag";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { showPiece } from "../VQEquip/equipCells";
import { EquipMgr } from "../VQEquip/EquipMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { bagPieces, getEquipChipArr } from "./bagEntries";
import type { ItemEntry } from "./bagItems";
import { callsForUse, openOwned } from "./openOwned";
import { type BagRow, initSub, showGroup } from "./sections";

type Entry = EquipGS2C | ItemEntry;

const CHANGES = [
  EventName.VQ_DECOMPOSE_EQUIP,
  EventName.BAG_ADD_NEW_EQUIP,
  EventName.EQUIP_CHANGE,
  EventName.CHANGEITEM_COUNT,
] as const;

/** The bag's equipment, below its fragments where it has any. */
export class VQEquipBagView extends FUIBase<UI_VQEquipBagView> {
  protected override readonly follows = CHANGES;

  override onAwake(): void {
    const { m_btn_decompose } = this.ui;
    m_btn_decompose.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQEquipDecomposeView, {
        showAni: enumWindowAniType.Scale,
      }),
    );
    VQReddotManager.ins.bindReddot(m_btn_decompose.m_red, VQReddotConst.campsiteBagEquipDecompose);
  }

  override onEnable(): void {
    this.refreshBag();
  }

  protected override redraw(): void {
    this.refreshBag();
  }

  refreshBag(): void {
    const { m_list, m_list2, m_ctr_state, m_empty, m_count } = this.ui;
    const [fragments, pieces] = [getEquipChipArr(), bagPieces()];
    const room = DC.getBagData().equBagCount;
    const hasSections = fragments.length > 0;
    const rows: BagRow<Entry>[] = [];
    if (hasSections) {
      // Fragments go in first and so stand on top. A section with an empty list adds no rows, so a
      // player with fragments but no pieces sees no bare title for the latter.
      initSub<Entry>({ title: "装备碎片", list: fragments }, rows);
      initSub<Entry>({ title: "装备", list: pieces }, rows);
    }
    m_ctr_state.selectedPage = hasSections ? "sections" : "flat";
    m_empty.visible = !hasSections && pieces.length === 0;
    // The room is compared with >=, so 50 pieces in a room of 50 already bring the advice, and 49
    // do not. Fragments do not count.
    m_count.text = `装备 ${pieces.length}/${room}${pieces.length >= room ? "，满了，分解一些吧" : ""}`;
    // The unused list is emptied, so cells from an earlier layout do not linger. The other one
    // empties by itself, as rows has no entries without sections.
    m_list.setData(hasSections ? [] : pieces, renderEntry);
    // Reads the rows of this very refresh, so it is renewed each time and set before the data that
    // asks it for cell types. A row with a title gets the title cell, one without it a group.
    m_list2.itemProvider = (at) => (rows[at].title ? ItemBagItemTitle : ItemBagEquipGroup);
    m_list2.setData(rows, ({ title, list }, cell) => {
      // The two cell types are told apart by the field that the title cell has.
      if ("m_txt_name" in cell) cell.m_txt_name.title = title;
      else showGroup(cell, list, renderEntry);
    });
  }
}

function renderEntry(entry: Entry, cell: EquipBagItem): void {
  const { m_equipIcon: icon, m_showArrow } = cell;
  const isPiece = entry instanceof EquipGS2C;
  // The cell's look is set for both kinds, dot and arrow included. A fragment has its arrow turned
  // to 0 and a piece its dot turned off.
  if (isPiece) showPiece(icon, entry);
  else icon.set({ showTips: false, levelText: "" }).setData(entry.cfg.id, entry.num);
  icon.setRed(!isPiece && callsForUse(entry.cfg));
  m_showArrow.selectedIndex = Number(isPiece && EquipMgr.ins.judgeEquipIsBetter(entry));
  cell.setClick(() => openEntry(entry));
}

function openEntry(entry: Entry): void {
  if (entry instanceof EquipGS2C) {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQEquipTipsView, { args: [entry, false, true] });
  } else openOwned(entry.cfg);
}
