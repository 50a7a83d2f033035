import { UI_ExploreBar } from "../../../../res/ui/VQMain";
import { VQExploreAFKRoomTbl, VQExploreBossListTbl, VQExploreEventSpecialTbl } from "../../../tbl";
import { VQSquareDataMgr } from "../../fakeWorld/mgr/VQSquareDataMgr";
import { LevelMgr } from "../../VQLevel/LevelMgr";
import { pointOf } from "../../VQLevel/rules";

/** The plaque over the scene: the chapter, the room, and how far the player has come. */
export class VQExploreProgress extends UI_ExploreBar.Base {
  refresh(): void {
    const chapter = LevelMgr.getCurChapter();
    this.visible = chapter !== undefined;
    if (!chapter) return;
    const { curExploreEventId: point } = LevelMgr.getCurExploreData();
    const room = VQExploreEventSpecialTbl.getCfg(point)?.note2;
    this.m_title.text = room && room !== chapter.name ? `${chapter.name} · ${room}` : chapter.name;
    this.m_lab_floor.setVars({ floor: chapter.exploreRoomFloor });
    this.m_progress.max = chapter.total;
    this.m_progress.value = Math.max(0, pointOf(point) - 1);
    this.m_c1.selectedIndex = 0;
    if (VQSquareDataMgr.ins.isInSquare) this.showSquare();
  }

  /** In a square the bar shows the way to its next boss. */
  private showSquare(): void {
    const square = VQSquareDataMgr.ins;
    const { count = 0, killBossNum = 0 } = square.squareData ?? {};
    const boss = VQExploreBossListTbl.getCfgsByRoomId(square.roomId).at(killBossNum);
    this.m_title.text = boss?.mapName ?? VQExploreAFKRoomTbl.getCfg(square.roomId)?.name ?? "";
    if (boss) this.m_progress.set({ max: boss.triggerTimes, value: count });
    if (square.checkCanFightBigOrTinyBoss()) square.checkShowBossBtn();
  }
}
