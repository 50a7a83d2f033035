/*
 * Sums up the player's teams that are out and leads him to a place on the map. Each redraw reads
 * the list afresh and keeps its first army; the button then goes to that army's target or, with
 * nobody out, to the nearest suitable monster.
 */
import { unionSLGType } from "../../../../message/enums";
import { UI_VQGuildWorldTip5 } from "../../../../res/ui/VQGuildWorld";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { FloatEffect } from "../../floatText/FloatEffect";
import { SLGArmyMgr } from "../mgr/SLGArmyMgr";
import { type Army, VQGuildSLGDataMgr } from "../mgr/VQGuildSLGDataMgr";
import { CALLED_BY_BELL } from "../rules/targets";
import type { TipArgs } from "./openCellTip";
import { placeWords } from "./wayTo";
import { FakePlaySLGMgr } from "../../fakeWorld/mgr/tricks/FakePlaySLGMgr";

/** The player's own tent: it leads to his team, or to something for it to do. */
export class VQGuildWorldTip5 extends FUIBase<UI_VQGuildWorldTip5> {
  static override ui = UI_VQGuildWorldTip5;
  /**
   * Both can change the list of teams that redraw reads.
   */
  protected override readonly follows = [
    EventName.VQ_SLG_ARMY_LINE_STATE_CHANGE,
    EventName.VQ_SLG_GET_SLGINFO_SUCCESS,
  ];

  /**
   * Kept from the last redraw, so that the button does what its title says.
   */
  private army: Army | undefined;

  override onAwake(): void {
    this.ui.m_img_mask.onClick(this, this.onClosePanel);
    this.ui.m_btn_go.onClick(this, this.onGo);
  }

  override onEnable([{ point }]: TipArgs): void {
    this.ui.m_lab_name.text = "自己的帐篷";
    this.ui.m_lab_place.text = placeWords(point);
    this.redraw();
  }

  override onDisable(): void {
    E.ins.event(EventName.VQ_SLG_CLEAR_MAP_CLICK_EFFECT);
  }

  protected override redraw(): void {
    const { ui } = this;
    const armies = VQGuildSLGDataMgr.ins.getUnionSLGUserDataList();
    // Undefined for an empty list. With several teams out the chip counts them all, but the button
    // leads only to the first.
    this.army = armies.at(0);
    ui.m_chip.title = this.army ? `${armies.length} 支在外` : "都在家";
    ui.m_lab_desc.text = this.army ? "灯给他们留着。" : "小黄占了最软的那块毯子。";
    ui.m_btn_go.title = this.army ? "去看看他们" : "出门找事做";
  }

  private onGo(): void {
    const { army } = this;
    const { monster } = unionSLGType;
    // The search for a monster runs only if no army gives a target.
    const point = army?.tagPoint ?? SLGArmyMgr.ins.getNearestMonster(CALLED_BY_BELL, monster);
    // Nothing found ends here with a notice, and the map stays where it is.
    if (!point) return FloatEffect.upItems("附近安安静静的，没事做");
    FakePlaySLGMgr.ins.leadTo(point);
  }
}
