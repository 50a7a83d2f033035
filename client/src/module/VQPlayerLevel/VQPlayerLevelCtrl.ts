/*
 * Runs the window of the three title pages and sends the requests for claims and records. Opening
 * at a page and switching to one both pass `mayShow`, which holds back the gift page while the
 * present title has no pack. The requests hand nothing back to their caller: the views learn of
 * the outcome by event.
 */
import { eCmdType } from "../../../message/commands";
import { ask } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { PageMainCtrl, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { FloatEffect } from "../floatText/FloatEffect";
import { type LevelClaim } from "./rules";
import { VQPlayerLevelGiftData } from "./VQPlayerLevelGiftData";

/**
 * The values are the indices under which the pages are registered, so a tab's index can be
 * compared with them directly.
 */
export enum TitleRoadPage {
  Titles = 0,
  Tasks = 1,
  Gifts = 2,
}

/** The `type` of `getArea3` that asks for a level's record. */
export const LEVEL_RECORD = 1;

const ARTIFACT = { owned: 2, missing: 0, ofTitle: 2 };

/**
 * The window of all titles, their own tasks and their packs, and its requests. The answers are
 * stored by `VQPlayerLevel3MainCtrl`.
 */
export class VQPlayerLevelCtrl extends PageMainCtrl {
  static get ins(): VQPlayerLevelCtrl {
    return single(VQPlayerLevelCtrl);
  }

  override uiInfo = UINameConst.VQPlayerLevelMainView;
  readonly giftData = new VQPlayerLevelGiftData();

  constructor() {
    super();
    this.registerCtrl(TitleRoadPage.Titles, UINameConst.VQPlayerLevelListView);
    this.registerCtrl(TitleRoadPage.Tasks, UINameConst.VQPlayerLevelTaskView);
    this.registerCtrl(TitleRoadPage.Gifts, UINameConst.VQPlayerLevelNewGiftView);
  }

  override openOrCloseMainView(
    isOpen: boolean,
    index?: number | null,
    aniType?: number | null,
  ): void {
    // Closing is never checked, so the window can be shut whatever index comes along.
    if (!isOpen || this.mayShow(index)) super.openOrCloseMainView(isOpen, index, aniType);
  }

  override refresh(index: number): void {
    if (this.mayShow(index)) super.refresh(index);
  }

  /** Takes something of a level; `otherId` names the task or the pack. */
  getArea2(type: LevelClaim, level: number, otherId = 0): void {
    ask(this, eCmdType.playerlevel_2, { value: [type, level, otherId] });
  }

  getArea3(type: number, level: number): void {
    ask(this, eCmdType.playerlevel_3, { value: [type, level] });
  }

  getArtifackData(id: number, level: number) {
    const { vq_artifact, playerData } = DC.selfVo;
    // Owning takes both the artifact itself and a record of the level; if either is absent, the
    // state is `missing`.
    const isOwned = id in vq_artifact.artifactArr && playerData.getPLOne(level) !== null;
    const state = isOwned ? ARTIFACT.owned : ARTIFACT.missing;
    return { id, state, showName: 1, showLock: 0, type: ARTIFACT.ofTitle, areaId: level };
  }

  private mayShow(index: number | null | undefined): boolean {
    // No index, or that of another page, passes at once. For the gift page, packs are counted
    // whose `unlock_level` equals the present level, whether or not they have been bought. With
    // none the player gets the hint, and the caller leaves the window as it was.
    if (index !== TitleRoadPage.Gifts || this.giftData.getGiftData(DC.selfVo.cLv).length > 0)
      return true;
    FloatEffect.upItems("头衔进阶后开启");
    return false;
  }
}
