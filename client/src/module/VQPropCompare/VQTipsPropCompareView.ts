/*
 * Lists the attributes of two records beside each other, with the higher number in the gain
 * colour. Each side is summed into a map first, and the rows then run over the keys of both maps.
 */
import { onPaper } from "../../../res/ui/VQCommon";
import { UI_VQTipsPropCompareView } from "../../../res/ui/VQTipsPropCompare";
import { VQPropTbl } from "../../tbl";
import type { VQTipsPropCompareData } from "../Tips/records/players";
import { TipsBase } from "../Tips/TipsBase";
import { sumProps } from "../VQProp/attributes";

/** Two lists of attributes side by side. Two whole players are compared by `VQPropCompareView`. */
export class VQTipsPropCompareView extends TipsBase<
  UI_VQTipsPropCompareView,
  VQTipsPropCompareData
> {
  static override ui = UI_VQTipsPropCompareView;

  override onEnable(record: VQTipsPropCompareData): void {
    super.onEnable(record);
    const [own, other] = [record.selfPropData, record.otherPropData].map(
      (props) => new Map(sumProps([props])),
    );
    // The set keeps the first place of a key, so the own attributes lead and those found only on
    // the other side follow.
    this.ui.m_list.setData([...new Set([...own.keys(), ...other.keys()])], (key, cell) => {
      const [mine, his] = [own.get(key) ?? 0, other.get(key) ?? 0];
      // A tie is no lead, so equal numbers both stay in the main colour.
      const colorOf = (lead: number) => (lead > 0 ? onPaper.gain : onPaper.main);
      cell.m_title.text = VQPropTbl.getName(key);
      cell.m_own.set({
        text: VQPropTbl.convertPropValueToText(key, mine),
        color: colorOf(mine - his),
      });
      cell.m_other.set({
        text: VQPropTbl.convertPropValueToText(key, his),
        color: colorOf(his - mine),
      });
    });
  }
}
