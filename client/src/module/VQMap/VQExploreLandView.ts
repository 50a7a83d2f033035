/*
 * Lets the player look through the lands and go into one that he has reached. Arrows, list and
 * marks all end in `select`, which keeps the chosen land and moves the list, the title and the
 * head to it. `enter` then picks the way on by which map is open beneath. Lands are counted from 1
 * and their places from 0, hence the many -1.
 */
import { worldLands } from "../../../../art/scenes/places/worldLands";
import { clamp, tweenMs, tweens } from "../../../../engine";
import { lampURL } from "../../../res/ui/VQBigWorld";
import { LandMark, UI_VQExploreLandView } from "../../../res/ui/VQExploreMap";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { FloatEffect } from "../floatText/FloatEffect";
import { JumpView } from "../jump/JumpView";
import { landName } from "../VQBigWorld/sideLineLooks";
import { isLampLit, ownHeadURL, showIsland } from "../VQBigWorld/view/marks";
import { VQBigWorldMapMgr } from "../VQBigWorld/VQBigWorldMapMgr";
import { LevelMgr } from "../VQLevel/LevelMgr";

const LANDS = worldLands.map((_, at) => at + 1);
const HOP_MS = 350;

/**
 * Lands are reached in the order of their numbers, so one comparison is enough.
 */
const isReached = (land: number): boolean => land <= LevelMgr.getCurExploreMainLandId();

/** The thirteen lands and their lamps. It leads into the map that it was opened from. */
export class VQExploreLandView extends FUIBase<UI_VQExploreLandView> {
  static override ui = UI_VQExploreLandView;
  override blockOther = true;

  private land = 1;

  override onAwake(): void {
    const { ui } = this;
    ui.m_head.m_icon.url = ownHeadURL();
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_left.onClick(this, () => this.select(this.land - 1));
    ui.m_right.onClick(this, () => this.select(this.land + 1));
    ui.m_enter.onClick(this, this.enter);
    ui.m_list.onClickItem(this, (_, index) => this.select(LANDS[index]));
    ui.m_lit.setVars({ lit: LANDS.filter(isLampLit).length, all: LANDS.length });
    ui.m_list.setData(LANDS, (land, cell) => {
      showIsland(land, cell);
      cell.m_lock.selectedIndex = Number(!isReached(land));
    });
    // From the last land to the first, so that land 1 becomes the topmost child where marks
    // overlap.
    for (const land of LANDS.toReversed()) {
      const mark = ui.m_lands.addChild(LandMark.create());
      mark.setXY(worldLands[land - 1].x - mark.width / 2, worldLands[land - 1].y - 130);
      mark.m_name.title = landName(land);
      mark.m_lamp.url = lampURL(isLampLit(land));
      mark.m_mist.visible = !isReached(land);
      // The first tap on a mark chooses the land, a tap on the chosen one enters it.
      mark.onClick(this, () => (land === this.land ? this.enter() : this.select(land)));
    }
  }

  override onEnable(land = LevelMgr.getCurExploreMainLandId()): void {
    this.select(land);
    // Ends the hop that `select` has just begun: on opening, the head stands at its place at once.
    tweens.finish(this.ui.m_head);
  }

  protected override redraw(): void {
    this.select(this.land);
  }

  private select(land: number): void {
    const { ui } = this;
    // The clamp bears numbers from outside as well as the arrows: 0 becomes 1, and a number past
    // the last land becomes the last.
    this.land = clamp(land, 1, LANDS.length);
    const { x, y } = worldLands[this.land - 1];
    ui.m_left.enabled = this.land > 1;
    ui.m_right.enabled = this.land < LANDS.length;
    ui.m_name.title = landName(this.land);
    ui.m_selectLand.selectedPage = isReached(this.land) ? "reached" : "locked";
    ui.m_list.selectedIndex = this.land - 1;
    ui.m_list.leadTo(this.land - 1, this.land, true);
    // A land not yet reached can be looked at, but the head stays where it was.
    if (!isReached(this.land)) return;
    // With quick taps an earlier hop may still run, and the two would pull the head to different
    // places.
    tweens.stop(ui.m_head);
    tweenMs.to(ui.m_head, { x: x - 100, y }, HOP_MS, { owner: this });
  }

  private enter(): void {
    const { land } = this;
    // The enter button can be pressed for a locked land too, so the check stands here.
    if (!isReached(land)) return FloatEffect.upItems("还没有走到这里");
    const isOpen = ({ uiName }: { uiName: string }) => FGUIManager.ins.getActivePanel(uiName);
    this.close();
    // An open chapter map is told to change its land rather than opened again. Next comes the big
    // world, if it is open and has data for this land; in all other cases the chapter map is
    // opened.
    if (isOpen(UINameConst.VQExploreMapView)) E.ins.event(EventName.VQ_EXPLORE_LAND_ENTER, [land]);
    else if (
      isOpen(UINameConst.VQBigWorldMapMainView) &&
      VQBigWorldMapMgr.ins.getMapDataByMapId(land)
    )
      VQBigWorldMapMgr.ins.openBigWorldMapView(land);
    else JumpView.openNamed(UINameConst.VQExploreMapView.uiName, land);
  }
}
