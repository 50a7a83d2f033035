/*
 * Puts together the side tower of one land, with its floors, its effect and its clock, and answers
 * the tap on it. Towers come from `of`, as the constructor is private. The tower neither places
 * itself on the map nor runs a timer: its owner adds `look` to a layer, calls the two refresh
 * methods when something may have changed, and ends it with `destroy`.
 */
import { towerSpot } from "../../../../../art/scenes/places/landLayout";
import { SideTower } from "../../../../res/ui/VQBigWorld";
import { DC } from "../../../manager/DataCenter";
import { UINameConst } from "../../../manager/FGUI";
import { ResManager } from "../../../manager/ResManager";
import {
  VQExploreSideEventTbl,
  VQExploreSideTownSettingTbl,
  VQExploreSideTownTbl,
} from "../../../tbl";
import { StringUtils } from "../../../utils/StringUtils";
import { FloatEffect } from "../../floatText/FloatEffect";
import { JumpView } from "../../jump/JumpView";
import { VQExploreSideYTMgr } from "../../VQExploreSideTower/VQExploreSideYTMgr";
import { openingHint } from "../sideLineLooks";

/** The side tower on a land's map: how far the player has climbed, and when it closes. */
export class LandTower {
  readonly look = SideTower.create();

  /** Not every land has one. */
  static of(land: number): LandTower | undefined {
    const floors = VQExploreSideTownTbl.getTownIdsByMapId(land).length;
    return floors > 0 ? new LandTower(land, floors) : undefined;
  }

  private constructor(
    private readonly land: number,
    private readonly floors: number,
  ) {
    const { look } = this;
    // Centres the picture across the spot and lifts its upper edge 250 above it.
    look.setXY(towerSpot.x - look.width / 2, towerSpot.y - 250);
    look.onClick(this, this.enter);
    this.refreshInfo();
    this.refreshTime();
  }

  refreshInfo(): void {
    const isOver = VQExploreSideYTMgr.getLessTime(this.land) === 0;
    ResManager.getFguiRes(
      this.look.m_effect,
      isOver ? "VQEffectWorldTower2" : "VQEffectWorldTower",
      "Effect",
    );
    // A land without an entry counts as climbed to 0.
    const cur = DC.selfVo.sideTData.curMapDic[this.land] ?? 0;
    this.look.m_floor.setVars({ cur, total: this.floors });
  }

  refreshTime(): void {
    const seconds = VQExploreSideYTMgr.getLessTime(this.land);
    this.look.m_cd.text = StringUtils.getDayHMS(seconds);
    // Page 1 while time is left, page 0 once there is none.
    this.look.m_c1.selectedIndex = Number(seconds > 0);
  }

  destroy(): void {
    this.look.destroy();
  }

  /** It opens with a side line of its land. */
  private enter(): void {
    if (VQExploreSideYTMgr.getHaveYTLands().includes(this.land))
      return JumpView.openNamed(UINameConst.VQExploreSideYTView.uiName, this.land);
    // A land that has no tower yet leads to the side line that opens it, and the hint says “开门”
    // because the tower is already in sight. If no such line is found, the tap does nothing.
    const opener = VQExploreSideEventTbl.getCfg(
      VQExploreSideTownSettingTbl.getCfg(this.land)?.open_sideId ?? 0,
    );
    if (opener) FloatEffect.upItems(openingHint(opener, "开门"));
  }
}
