import type { SkillMSG } from "../../../message/game/SkillMSG";
import { ExploreType } from "../../../message/enums";
import {
  type VQ_ExploreChapterData,
  VQ_ExploreData,
} from "../../../message/vq/VQExploreChapterGS2C";
import { game } from "../../game";
import { single } from "../../single";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { furthestExploreEvent, VQExploreChapterTbl } from "../../tbl";
import { type HeroSkin, heroSkinOf, type PlayerLook } from "../../utils/VQViewUtils/players";
import { ExploreBtnPage } from "../../VQDefines";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { VQSquareDataMgr } from "../fakeWorld/mgr/VQSquareDataMgr";
import { FloatEffect } from "../floatText/FloatEffect";

/** Where the player stands in the chapters, and whether he may take a step. */
export class LevelMgr {
  static get inst(): LevelMgr {
    return single(LevelMgr);
  }

  /** Hears a change of a role skill before the record does. No world shows the hero's skills. */
  onSkillChangeMsg(_skill: SkillMSG): void {}

  /** Zeros give the first outfit of the sex. */
  static getHeroSkinPath(look: PlayerLook): HeroSkin {
    return heroSkinOf(look);
  }

  static getExploreChapterData(): VQ_ExploreChapterData {
    return DC.selfVo.vq_exploreChapterData;
  }

  static getCurExploreType(): ExploreType {
    return LevelMgr.getExploreChapterData().curExploreType;
  }

  static getExploreDataByExploreType(type: ExploreType): VQ_ExploreData | undefined {
    return LevelMgr.getExploreChapterData().exploreDic[type];
  }

  /** A blank record while the server has sent none. */
  static getCurExploreData(): VQ_ExploreData {
    const type = LevelMgr.getCurExploreType();
    return LevelMgr.getExploreDataByExploreType(type) ?? new VQ_ExploreData();
  }

  static getCurExploreChapterId(): number {
    return LevelMgr.getCurExploreData().curExploreChapterId;
  }

  static getCurChapter(): VQExploreChapterTbl | undefined {
    return VQExploreChapterTbl.getCfg(LevelMgr.getCurExploreChapterId());
  }

  static getExploreBattleTimesByExploreType(type: ExploreType): number {
    return LevelMgr.getExploreDataByExploreType(type)?.battleTimes ?? 0;
  }

  static getExploresMaxExploreEventId(): number {
    return furthestExploreEvent(DC.selfVo);
  }

  /** The stamina that one step takes. */
  static getStepCost(): number {
    return LevelMgr.getCurChapter()?.powerConsume ?? 0;
  }

  /** An unfinished boss chapter follows the current one. */
  static checkCanEnterBoss(): boolean {
    const boss = LevelMgr.getExploreDataByExploreType(ExploreType.boss);
    return !!boss && boss.curExploreChapterId === LevelMgr.getCurChapter()?.nextChapter;
  }

  static enterBossChapter(): void {
    FloatEffect.upItems("首领还在睡，先别吵醒他");
  }

  /** Whether a step may start now; the explore button shows why not. After a tap a notice does too. */
  static setAndCheckTanBtnState(fromTap = false): boolean {
    let page = ExploreBtnPage.Normal;
    if (VQSquareDataMgr.ins.canFightFinalBoss()) page = ExploreBtnPage.SquareBoss;
    else if (LevelMgr.checkCanEnterBoss()) page = ExploreBtnPage.Boss;
    else if (!DC.chkItemCostEnough([["POWER", LevelMgr.getStepCost()]], fromTap))
      page = ExploreBtnPage.Tired;
    const ui = FGUIManager.ins.getPanel(UINameConst.VQMainView.uiName)?.ui;
    if (ui)
      ui.m_midBtns.m_tanbao.m_c1.selectedIndex = VQAutoExploreMgr.ins.isOpen
        ? ExploreBtnPage.Auto
        : page;
    return page !== ExploreBtnPage.Tired;
  }
}

declare module "../../game" {
  interface Game {
    LevelMgr: typeof LevelMgr;
  }
}
game.LevelMgr = LevelMgr;
