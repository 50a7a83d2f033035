/** One attribute on a line of its own. Each wraps a list's cell: `new AttrGenericInfo().wrap(cell)`. */
import type { UIComponent, UIText } from "../../../../engine";
import type {
  UI_AttrGenericInfo,
  UI_AttrSpecialInfo,
} from "../../../res/ui/VQCommon/attributeLines";
import type { UI_AttrGeneric, UI_AttrSpecial } from "../../../res/ui/VQEquipReplace";
import { FUIBase } from "../../manager/FGUI/FUIBase";
import { ItemMgr } from "../item/ItemMgr";
import type { DisplayLine } from "../VQEquip/rules/PieceRules";

abstract class AttributeLine<
  UI extends UIComponent & { m_name: UIText; m_value: UIText },
> extends FUIBase<UI> {
  override drawCallOptimize = true;

  /** `text` reads "攻击:120". A loss keeps its own sign. */
  protected showLine(text: string, sign = ""): void {
    const [name, value = ""] = text.split(":");
    this.ui.m_name.text = name;
    this.ui.m_value.text = /^[^-]/.test(value) ? sign + value : value;
  }
}

export class AttrGenericInfo extends AttributeLine<UI_AttrGenericInfo> {
  setData(text: string): void {
    this.showLine(text, "+");
  }

  /** Lines take turns in two shades. */
  setControlIndex(index: number): void {
    this.ui.m_c1.selectedIndex = index;
  }
}

/** An affix, in the colour of its quality. A line without a value, such as a privilege, is a sentence. */
export class AttrSpecialInfo extends AttributeLine<UI_AttrSpecialInfo> {
  setData({ prop, quality }: DisplayLine): void {
    const { m_desc, m_name, m_value } = this.ui;
    const hasValue = prop.includes(":");
    const color = ItemMgr.getQualityColor(quality - 1, true);
    this.showLine(hasValue ? prop : "", "+");
    m_desc.set({ text: hasValue ? "" : prop, visible: !hasValue, color });
    for (const label of [m_name, m_value]) label.set({ visible: hasValue, color });
  }
}

export class AttrGeneric extends AttributeLine<UI_AttrGeneric> {
  setData(text: string): void {
    this.showLine(text);
  }
}

export class AttrSpecial extends AttributeLine<UI_AttrSpecial> {
  setData(text: string): void {
    this.showLine(text);
  }
}
