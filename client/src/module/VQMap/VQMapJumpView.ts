/*
 * Draws the road of one land with the player's head at the node he has reached, and offers buttons
 * to the world, the land, the objectives, the area and the boss. Opening without arguments takes
 * the state from LevelMgr and VQSquareDataMgr. Road turns the land's row into stops, and onEnable
 * reads place, words and area from the reached stop. When that node lies past the last one
 * travelled, the travel view is opened as the last step.
 */
import { UI_VQMapJumpView } from "../../../res/ui/VQMap";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { VQBigMapInfoTbl, VQExploreChapterTbl } from "../../tbl";
import { JumpView } from "../jump/JumpView";
import { LevelMgr } from "../VQLevel/LevelMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { BOSS_NODE, NODES_A_MAP, reachedNode, Road } from "./Road";
import { travelledNode } from "./travelled";
import { VQSquareDataMgr } from "../fakeWorld/mgr/VQSquareDataMgr";

/**
 * The default of onEnable replaces the tuple as a whole, so whoever passes arguments has to give
 * all three.
 */
type Args = [bigMapId: number, canFightBoss: boolean, chapterId: number];

/** The road of the land that is being explored. What was walked since the last look is travelled first. */
export class VQMapJumpView extends FUIBase<UI_VQMapJumpView> {
  static override ui = UI_VQMapJumpView;
  override blockOther = true;
  override closesOnButton = false;
  protected override readonly follows = [EventName.VQ_EXPLORE_SQUARE_BOSS_APPEAR];

  override onAwake(): void {
    const { ui } = this;
    const opens =
      ({ uiName }: { uiName: string }) =>
      () =>
        JumpView.openNamed(uiName);
    ui.m_btn_close.onClick(this, this.onClosePanel);
    ui.m_btn_okr.onClick(this, opens(UINameConst.VQExploreChapterOKRView));
    ui.m_btn_land.onClick(this, opens(UINameConst.VQExploreMapView));
    ui.m_btn_world.onClick(this, opens(UINameConst.VQMapView));
    ui.m_btn_area.onClick(this, () => E.ins.event(EventName.VQ_AREA_OPEN_OR_CLOSE_VIEW, [true]));
    ui.m_btn_boss.onClick(this, () => {
      this.close();
      VQSquareDataMgr.ins.goFightBoss();
    });
    VQReddotManager.ins.bindReddot(ui.m_btn_okr.m_red, VQReddotConst.chapterObjective);
  }

  override onEnable([mapId, canFightBoss, chapterId]: Args = present()): void {
    const { ui } = this;
    const info = VQBigMapInfoTbl.getCfg(mapId);
    // Without a row for the land there is no road to build, so the view closes before touching the
    // rest.
    if (!info) return this.close();
    const road = new Road(ui, info);
    const nodeId = reachedNode(mapId);
    // Node ids count from 1 and stops from 0, so node 5 is stops[4].
    const here = road.stops[nodeId - 1];
    ui.m_btn_boss.visible = canFightBoss;
    ui.m_chapter.text = VQExploreChapterTbl.getCfg(chapterId)?.name ?? "";
    ui.m_words.text = here.row.desc;
    road.standAt(nodeId);
    road.putHead({ headX: here.headX, y: here.pos.y });
    road.lookAt(here.pos);
    road.areas.forEach(
      ({ area, line }, idx) => (area.visible = line.visible = idx <= here.areaIdx),
    );
    here.point.m_eff.selectedIndex = 1;
    for (const { node, row, areaIdx } of road.stops) {
      // Bosses show even in areas not reached yet, so the goal of the road can be seen from its
      // start.
      node.visible = areaIdx <= here.areaIdx || row.nodeType === BOSS_NODE;
      node.m_body.setClick(() => (ui.m_words.text = `${row.nodeName}：${row.desc}`));
      // The node type is the index here: 0 plays m_t3, 1 plays m_t1, and a type past the end plays
      // nothing.
      [node.m_t3, node.m_t1].at(row.nodeType)?.play();
    }

    // Land and node packed in one number, which grows along the road and from land to land: with
    // 100 nodes a map, node 5 of land 1 is 105. The travel view unpacks it again.
    const target = mapId * NODES_A_MAP + nodeId;
    if (target > travelledNode())
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMapViewNew, {
        args: target,
        destroyOther: false,
      });
  }

  /** The boss may have come out, or have been beaten, behind the map. */
  protected override redraw(): void {
    // Asks afresh, since the canFightBoss given at opening may be out of date by now.
    this.ui.m_btn_boss.visible = VQSquareDataMgr.ins.checkCanFightBigOrTinyBoss();
  }
}

function present(): Args {
  const canFightBoss = VQSquareDataMgr.ins.checkCanFightBigOrTinyBoss();
  // Land 1 stands in when there is no current chapter.
  return [LevelMgr.getCurChapter()?.bigmap ?? 1, canFightBoss, LevelMgr.getCurExploreChapterId()];
}
