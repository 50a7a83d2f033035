/*
 * Fills a small tip with rows of one kind and places it by the control that was tapped. `linesOf`
 * turns the request into plain lines, `ROWS` picks the row component for its kind, and `onEnable`
 * writes the lines into whichever fields that component has. The position arrives in stage
 * coordinates and is converted to the view's own before the box is fitted in.
 */
import { UIText } from "../../../../engine";
import {
  DogPlaceAdd,
  NewGameplay,
  NewPrivilege,
  OtherDesc,
  TreasurePotLevel,
  UI_VQAreaFuncView,
} from "../../../res/ui/VQAreaFunc";
import { enter, motions } from "../../../res/ui/VQCommon";
import { FUIBase } from "../../manager/FGUI";
import { VQFunctionOpenTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { type AreaFuncTip, outputOf, VQAreaFuncItemKey } from "./VQAreaFuncData";

/**
 * The least distance kept from the view's sides, and from its bottom when the tip stands below.
 */
const EDGE = 24;

const ROWS = {
  [VQAreaFuncItemKey.new_gameplay]: NewGameplay,
  [VQAreaFuncItemKey.new_privilege]: NewPrivilege,
  [VQAreaFuncItemKey.dogplace_add]: DogPlaceAdd,
  [VQAreaFuncItemKey.treasurepot_level]: TreasurePotLevel,
  [VQAreaFuncItemKey.other_desc]: OtherDesc,
};

interface Line {
  name: string;
  icon: string;
  output?: string;
}

/** What an area brings, or a few words, under what was tapped. */
export class VQAreaFuncView extends FUIBase<UI_VQAreaFuncView> {
  static override ui = UI_VQAreaFuncView;

  override closesOnMask = true;

  override onEnable(tip: AreaFuncTip): void {
    // Without a `top`, the tip that finds no room below ends at `pos` itself.
    const { pos, top = pos.y, otherData } = tip;
    const { ui } = this;
    const { m_box: box } = ui;
    ui.m_list.set({ gap: otherData.gap });
    ui.m_list.itemProvider = () => ROWS[otherData.key];
    // The row components differ in their children, so each field is looked for before it is set.
    // The same name serves as description or title, and the same icon goes to whichever image
    // there is.
    ui.m_list.setData(linesOf(tip), ({ name, icon, output = "" }, cell) => {
      if ("m_txt_desc" in cell) cell.m_txt_desc.text = name;
      if ("m_txt_name" in cell) cell.m_txt_name.text = name;
      if ("m_txt_output" in cell && cell.m_txt_output instanceof UIText)
        cell.m_txt_output.text = output;
      if ("m_img_icon" in cell) cell.m_img_icon.url = icon;
      if ("m_img_item" in cell) cell.m_img_item.url = icon;
      if ("m_img_equip" in cell) cell.m_img_equip.url = icon;
    });
    const { x, y } = ui.globalToLocal(pos.x, pos.y);
    // In a view 1280 high, a box of 200 fits under y = 1000 (1224), but not under 1100 (1324);
    // there its lower edge is put on the control's upper edge.
    const hasRoom = y + box.height + EDGE <= ui.height;
    // Centred on the control, then held inside the view: with x = 650, a box of 300 in a width of
    // 720 would start at 500 and is moved to 396. Were the box too wide, the left margin would
    // win.
    box.setXY(
      Math.max(EDGE, Math.min(x - box.width / 2, ui.width - box.width - EDGE)),
      hasRoom ? y : ui.globalToLocal(pos.x, top).y - box.height,
    );
    enter([box], motions.tip);
  }
}

/**
 * Function ids without a row are dropped, and a missing area gives no lines for the two kinds that
 * read it. The other kinds yield a single line from the tip's own name and icon.
 */
function linesOf({ areaTbl, otherData: { key }, name, icon }: AreaFuncTip): Line[] {
  if (key === VQAreaFuncItemKey.new_gameplay)
    return (areaTbl?.new_gameplay ?? [])
      .flatMap((id) => VQFunctionOpenTbl.getCfg(id) ?? [])
      .map((row) => ({ name: row.desc, icon: `dynamic/icon/VQfunctionIcon/${row.icon}` }));
  if (key === VQAreaFuncItemKey.dogplace_add)
    return outputOf(areaTbl).map(([item, amount]) => ({
      name: ItemMgr.getItemName(item),
      icon: ItemMgr.getItemIcon(item),
      output: `${amount}/小时`,
    }));
  return [{ name, icon }];
}
