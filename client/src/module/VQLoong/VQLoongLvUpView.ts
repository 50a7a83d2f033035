import { UI_VQLoongLvUpView } from "../../../res/ui/VQLoong";
import { DC } from "../../manager/DataCenter";
import { VQLoongTbl, VQPropTbl } from "../../tbl";
import type { VQLoongLvUpData } from "../Tips/records/treasures";
import { TipsBase } from "../Tips/TipsBase";

/** Presents the point of the dragon vein that has just been opened. */
export class VQLoongLvUpView extends TipsBase<UI_VQLoongLvUpView, VQLoongLvUpData> {
  static override ui = UI_VQLoongLvUpView;

  override onEnable(record: VQLoongLvUpData): void {
    super.onEnable(record);
    const { m_desc, m_list } = this.ui;
    const point = VQLoongTbl.getCfg(DC.selfVo.vq_antiqueData.loong);
    // A point's attributes include those of the points before it on its page.
    const before = new Map(
      point && VQLoongTbl.getCfgByPageAndOrder(point.page, point.order - 1)?.prop,
    );
    m_desc.text = point?.desc ?? "";
    m_list.setData(point?.prop ?? [], ([key, value], line) => {
      line.m_title.text = VQPropTbl.getCfg(key)?.name ?? key;
      line.m_value.text = VQPropTbl.convertPropValueToText(key, before.get(key) ?? 0);
      line.m_next.text = VQPropTbl.convertPropValueToText(key, value);
    });
  }
}
