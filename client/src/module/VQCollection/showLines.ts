/*
 * Fills a list of attribute rows and hides it when there are none.
 */
import { type TipBox, type TipLine } from "../../../res/ui/VQCollection/tips";
import { type AttrPair, VQPropTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";

export function showLines(list: TipBox["m_props"], props: readonly AttrPair[]): void {
  list.visible = props.length > 0;
  list.setData(props, ([key, value], cell: TipLine) => {
    // Percent values come in hundredths of a percent: 1250 shows as +12.5%.
    const isPercent = VQPropTbl.getCfg(key)?.unit === "%";
    cell.m_line.title = VQPropTbl.getName(key);
    cell.m_line.m_value.text = `+${isPercent ? `${value / 100}%` : StringUtils.convertNum(value)}`;
  });
}
