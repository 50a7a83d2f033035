/*
 * Shows the lamp, the power and the summed attributes of the player whose record is passed in. The
 * values come from that record and not from the player's own data, so another player's souls can
 * be shown as well. onEnable fills the window in one go and keeps nothing between openings.
 */
import type { SharedUserData } from "../../../message/game/OtherDataGS2C";
import type { HorcruxUserData } from "../../../message/vq/VQHorcruxMsg";
import { UI_VQHQPropDetailView } from "../../../res/ui/VQHQ/lamp";
import { FUIBase } from "../../manager/FGUI";
import { type AttrMap, type AttrPair, VQPropTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { lampName, showLamp, showSkills } from "./soulLook";
import * as VQHQ from "./VQHQ";

/** Everything that a player's souls give, and the lamp that fights for him. */
export class VQHQPropDetailView extends FUIBase<UI_VQHQPropDetailView> {
  static override ui = UI_VQHQPropDetailView;
  override beginsAnew = true;

  override onEnable(record: SharedUserData): void {
    const { ui } = this;
    const souls = record.vq_horcruxData;
    // Undefined when curId has no entry. The name then says that there is no lamp yet, and the
    // skills are shown at level 0.
    const lamp = souls.horcruxDic[souls.curId];
    this.refreshHLSk(souls);
    ui.m_name.text = lamp ? `${lampName(lamp.id)} ${lamp.lv}级` : "还没有魂灯";
    ui.m_power.text = `战力 ${StringUtils.convertNum(VQHQ.getPower(record))}`;
    showSkills([ui.m_skill0, ui.m_skill1], souls.curId, lamp?.lv ?? 0);
    ui.m_list.setData(this.getHQProp(souls), ([key, value], cell) => {
      cell.m_propName.text = VQPropTbl.getName(key);
      cell.m_propValue.text = `+${VQHQ.propOneStr(key, value)}`;
    });
  }

  getHQProp(souls: HorcruxUserData): AttrPair[] {
    // One map goes through the three calls in turn and gathers what they give, before it is turned
    // into pairs for the list.
    const props: AttrMap = {};
    VQHQ.getAllHLProp(souls, props);
    VQHQ.getHSProp(souls, props);
    VQHQ.getFireProp(souls.fire.lv, VQHQ.lightsOf(souls.fire), props);
    return VQHQ.propToArr2(props);
  }

  refreshHLSk(souls: HorcruxUserData): void {
    showLamp(this.ui, souls.curId, souls.horcruxDic[souls.curId]);
  }
}
