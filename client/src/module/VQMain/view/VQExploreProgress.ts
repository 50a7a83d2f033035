import { UI_ExploreBar } from "../../../../res/ui/VQMain";
import { VQExploreEventSpecialTbl } from "../../../tbl";
import { LevelMgr } from "../../VQLevel/LevelMgr";

/** An event's last three digits count the point within its chapter, from 1. */
const POINTS_A_CHAPTER = 1000;

/** The plaque over the scene: the chapter, the room, and how far the player has come. */
export class VQExploreProgress extends UI_ExploreBar.Base {
  refresh(): void {
    const chapter = LevelMgr.getCurChapter();
    this.visible = chapter !== undefined;
    if (!chapter) return;
    const { curExploreEventId: point } = LevelMgr.getCurExploreData();
    const room = VQExploreEventSpecialTbl.getCfg(point)?.note2;
    this.m_title.text = room ? `${chapter.name} · ${room}` : chapter.name;
    this.m_lab_floor.setVars({ floor: chapter.exploreRoomFloor });
    this.m_progress.max = chapter.total;
    this.m_progress.value = Math.max(0, (point % POINTS_A_CHAPTER) - 1);
  }
}
