/*
 * Shows the old and the new level, with a row for each property of the new one, then closes by
 * itself after a delay. The values come ready in the record; the view only turns them into text.
 */
import { enter, motions } from "../../../res/ui/VQCommon";
import { UI_VQTipsLvUpView } from "../../../res/ui/VQTipsLvUp";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { VQPropTbl } from "../../tbl";
import type { VQTipsLvUpData } from "../Tips/records/gains";
import { TipsBase } from "../Tips/TipsBase";
import { closeByItself } from "../VQAutoExplore/closeByItself";

/** While the game explores by itself, the stories that wait behind this must not wait for a tap. */
const AUTO_CLOSE_MS = 2000;
const RISE_SOUND = 10149;

export class VQTipsLvUpView extends TipsBase<UI_VQTipsLvUpView, VQTipsLvUpData> {
  static override ui = UI_VQTipsLvUpView;
  override openSoundId = RISE_SOUND;

  override onEnable(record: VQTipsLvUpData): void {
    super.onEnable(record);
    const { m_oldLv, m_newLv, m_gains, m_list } = this.ui;
    // Looked up by key, as the two levels need not list the same properties: one that the old
    // level lacks counts up from 0.
    const before = new Map(record.oldProps);
    m_oldLv.text = String(record.oldLv);
    m_newLv.text = String(record.newLv);
    m_gains.visible = record.newProps.length > 0;
    m_list.setData(record.newProps, ([key, value], line) => {
      line.m_title.text = VQPropTbl.getCfg(key)?.name ?? key;
      line.m_value.text = VQPropTbl.convertPropValueToText(key, before.get(key) ?? 0);
      line.m_next.text = VQPropTbl.convertPropValueToText(key, value);
    });
    enter(m_list.cells, motions.row);
    closeByItself(this, this.closePanel, AUTO_CLOSE_MS, "autoBtnState");
  }

  /**
   * Tells the popup queue that this one is over, however the window came to be closed.
   */
  override onDestroy(): void {
    E.ins.event(EventName.POPUP_EXECUTE_COMPLETE);
  }
}
