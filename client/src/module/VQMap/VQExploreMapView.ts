/*
 * Draws the chapters of one land as buttons on its road and leads from each to its objectives or
 * its area. The land comes from whoever opens the view or from the event sent by the view of the
 * lands; both pass through onEnable, which stores it and redraws. Redraw scales the road's stops
 * to the screen, reuses the buttons and lets showChapter fill them.
 */
import { chapterStops } from "../../../../art/scenes/places/chapterStops";
import { NodeEvent, type PointLike } from "../../../../engine";
import { lampURL } from "../../../res/ui/VQBigWorld";
import { ChapterButton, UI_VQExploreMapView } from "../../../res/ui/VQExploreMap";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase, UINameConst } from "../../manager/FGUI";
import { VQExploreChapterTbl, VQExploreEventMainLevelTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { JumpView } from "../jump/JumpView";
import { landArt, landName } from "../VQBigWorld/sideLineLooks";
import { isLampLit } from "../VQBigWorld/view/marks";
import {
  areaBossPicture,
  ChapterState,
  getChapterPec,
  getChapterQuality,
  getChapterState,
  getNowLandId,
  isOver,
  showcaseOf,
  treasureIcon,
} from "./chapters";
import { dueObjectives } from "./rules";

/** The stops of the road at which a land's chapters stand, by their number. */
const STOPS: Record<number, number[] | undefined> = { 2: [3, 9], 3: [1, 5, 9] };

/** Above its place stands a chapter's boss, below it the name. */
const FOOTING = 220;
/** The name and the bar at the screen's end take so much. */
const FOOT_ROOM = 310;

/** The chapters of one land, along its road. */
export class VQExploreMapView extends FUIBase<UI_VQExploreMapView> {
  static override ui = UI_VQExploreMapView;
  override blockOther = true;
  protected override readonly follows = [
    EventName.VQ_EXPLORE_DATA_CHANGE,
    EventName.VQ_UPDATE_CHAPTER_REWARD_ID,
  ];

  /** None is the land that is being explored. */
  selectLand: number | undefined;
  /**
   * Kept from one redraw to the next, and the index is the chapter's place in its land.
   */
  private buttons: ChapterButton[] = [];

  override onAwake(): void {
    // The places depend on the sizes of screen and picture, so a new size needs a new drawing.
    this.ui.on(NodeEvent.RESIZE, this, this.redrawLater);
    this.ui.m_back.onClick(this, this.onClosePanel);
    this.ui.m_world.onClick(this, () =>
      JumpView.openNamed(UINameConst.VQExploreLandView.uiName, this.selectLand),
    );
    E.ins.on(EventName.VQ_EXPLORE_LAND_ENTER, this, this.onEnable);
  }

  override onEnable(land?: number): void {
    this.selectLand = land;
    this.redraw();
  }

  protected override redraw(): void {
    const { ui } = this;
    const all = VQExploreEventMainLevelTbl.getAllCfg();
    // Without a chosen land it takes the one being explored, and failing that the land of the
    // table's first row.
    const land = this.selectLand ?? getNowLandId(all) ?? all[0].mainlandId;
    const rows = all.filter((row) => row.mainlandId === land);
    ui.m_bg.url = `dynamic/VQMap/map_${landArt(land)}/bg.jpg`;
    ui.m_titleG.title = landName(land);
    ui.m_lamp.url = lampURL(isLampLit(land));
    // The mean of the chapters' shares in percent: 1, 0.5 and 0 give 50.
    ui.m_pec.value = (100 * rows.reduce((sum, { id }) => sum + getChapterPec(id), 0)) / rows.length;
    // The picture covers the screen, also behind notch and home bar, and the chapters stay on its road.
    const { m_bg: ground, m_map: map } = ui;
    // The larger ratio covers both directions: for a ground 900 × 1624 and a map 750 × 1624 it is
    // 1.2, and the height overhangs.
    const zoom = Math.max(ground.width / map.width, ground.height / map.height);
    const lowest = ui.height - map.y - FOOT_ROOM;
    // Measures a stop from the map's middle, scales that by the zoom, and sets it off from the
    // picture's middle, in the map's own coordinates. A stop at the very middle stays in the
    // picture's middle at any zoom.
    const placeOf = (stop: PointLike): PointLike => ({
      x: ground.x - map.x + ground.width / 2 + (stop.x - map.width / 2) * zoom,
      y: ground.y - map.y + ground.height / 2 + (stop.y - map.height / 2) * zoom,
    });
    // Cuts off the buttons beyond this land's chapters. They are destroyed, or they would stay on
    // the map after a change to a land with fewer.
    for (const button of this.buttons.splice(rows.length)) button.destroy();
    rows.forEach((row, at) => {
      const button = (this.buttons[at] ??= ui.m_map.addChild(ChapterButton.create()));
      // Of three chapters the second stands at stop 5; for a number without an entry in STOPS,
      // chapter and stop share their index.
      const { x, y } = placeOf(chapterStops[STOPS[rows.length]?.[at] ?? at]);
      // A stop that would fall behind the foot of the screen is raised to `lowest`.
      button.setXY(x - button.width / 2, Math.min(y, lowest) - FOOTING);
      button.m_style.selectedIndex = Number(x > map.width / 2);
      showChapter(row, button);
    });
  }
}

/**
 * Fills a button for its chapter and sets its click anew, since a reused button may have served
 * another chapter before.
 */
function showChapter(
  { id, areaId, name }: VQExploreEventMainLevelTbl,
  button: ChapterButton,
): void {
  const state = getChapterState(id);
  // An area that is over shows as done whatever the chapter's state says; the click below still
  // goes by that state.
  button.m_state.selectedIndex = isOver(areaId) ? ChapterState.Done : state;
  button.m_name.title = name;
  button.m_boss.url = areaBossPicture(areaId);
  button.m_antique.url = treasureIcon(showcaseOf(id));
  button.m_chapterBg.url = `dynamic/icon/VQiconQualityBg/item_quality_bg_${getChapterQuality(id)}.png`;
  button.m_bar.value = getChapterPec(id) * 100;
  // Lit when an objective that is due belongs to a chapter of this area. The click reads it again
  // to choose between the objectives and the area.
  button.m_red.visible = dueObjectives(DC.selfVo).some(
    (goal) => VQExploreChapterTbl.getCfg(goal.chapterID)?.areaId === areaId,
  );
  button.setClick(() => {
    if (state === ChapterState.Locked) FloatEffect.upItems("还没有走到这里");
    else if (button.m_red.visible)
      JumpView.openNamed(UINameConst.VQExploreChapterOKRView.uiName, areaId);
    else E.ins.event(EventName.VQ_AREA_OPEN_OR_CLOSE_VIEW, [true, 0, 0, areaId]);
  });
}

/**
 * Gives the event its payload type: the land goes to onEnable as its one argument.
 */
declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_EXPLORE_LAND_ENTER]: [land: number];
  }
}
