import { eTeamtype } from "../../../../../message/enums";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { FGUIManager, UINameConst } from "../../../../manager/FGUI";
import { VQMainLevelTbl, VQMonsterGroupTbl } from "../../../../tbl";
import { checkCanFight } from "../../../combat/fightFlow";
import type { FGFight } from "../../../combat/manager/FGFight";
import { FGFightBoom } from "../../../combat/manager/FGFightBoom";
import { FGFightMainBoss } from "../../../combat/manager/FGFightMainBoss";
import { VQServerCombatMgr2 } from "../../../combat/manager/server-combat-2";
import { VQBigWorldMapMgr } from "../../../VQBigWorld/VQBigWorldMapMgr";
import { LevelMgr } from "../../../VQLevel/LevelMgr";
import { storyAfter } from "../../../VQLevel/rules";
import { FakeTricksTypeEm } from "../../FakeWorldDefines";
import { objects, tricks } from "../../scope";
import type { WorldObject } from "../../worldObject/WorldObject";
import { addMonster, sendHome } from "../fight/monsters";
import type { MainLevelCmdData } from "../records";
import { Stories } from "../Stories";
import { unawaited } from "../Waits";
import { act, CommandComp } from "./CommandComp";
import { popupsOver } from "./screenCommands";

export enum MainLevelFightTypeEm {
  MainChapter = 1,
  BigWorldChapter,
  BigWorldChapterBoom,
}

const MET_ON_THE_WAY = { isActiveOpen: false };

/** Starts a point's fight on the battle screen. */
export function tatakai(type: MainLevelFightTypeEm, id: number): FGFight {
  if (type === MainLevelFightTypeEm.BigWorldChapter)
    return VQBigWorldMapMgr.ins.goExploreMapRoundBattle(id);
  const isBoom = type === MainLevelFightTypeEm.BigWorldChapterBoom;
  const fight = Object.assign(isBoom ? new FGFightBoom() : new FGFightMainBoss(id), MET_ON_THE_WAY);
  VQServerCombatMgr2.ins.begin(fight);
  return fight;
}

/** A point whose fight the server computes. */
export class MainLevelCmdComp extends CommandComp<MainLevelCmdData> {
  /** Who waits here: the map's own figure, or else the first of the level's monsters. */
  private figureId = 0;
  private endStep: (() => void) | undefined = undefined;
  private begun: FGFight | undefined = undefined;
  private listener: object = this;
  private isAsking = false;

  override init(data: MainLevelCmdData): void {
    super.init(data);
    const { owner } = this;
    const standsHere = ({ x, y }: WorldObject) => x === owner.x && y === owner.y;
    const group = VQMainLevelTbl.getCfg(data.mainLevelId ?? 0)?.monsterGroup;
    const monsterId = VQMonsterGroupTbl.getCfg(group ?? 0)?.monster.find(Boolean);
    const figure =
      [...objects().hasSkinObjs].find((one) => standsHere(one) && !one.data.altar) ??
      (monsterId ? addMonster(monsterId, owner, owner.mapIndex) : undefined);
    this.figureId = figure?.id ?? 0;
  }

  override clear(): void {
    super.clear();
    if (this.isAsking) FGUIManager.ins.closePanel(UINameConst.VQBossAppearView.uiName);
  }

  /** Without a line the step stays open: the mode starts anew from the server's point. */
  onBattleGjEndCB(isWin: boolean): void {
    if (!LevelMgr.checkNetConnected()) return;
    const { teamChapterId, eventId = 0 } = this.data;
    objects().lastBattlePos.setTo(this.owner.x, this.owner.y);
    if (!isWin) {
      this.heroGoDie();
      return this.doneDone();
    }
    // Whoever still has something to say stays for it.
    if (!storyAfter(eventId)) sendHome(this.getWorldObjectById(this.figureId));
    if (teamChapterId) unawaited(this.callForThree(teamChapterId));
    else this.doneDone();
  }

  heroGoDie(): void {
    objects().heroAlive = false;
    const hero = this.getHeroObject();
    if (hero) act(hero, "idle", true);
  }

  onCloseUICB(isOpen: boolean, name: string): void {
    const { VQBossAppearView, VQTeamChapterYellingView } = UINameConst;
    if (!isOpen && [VQBossAppearView, VQTeamChapterYellingView].some((one) => one.uiName === name))
      this.doneDone();
  }

  protected override async run(): Promise<void> {
    if (this.data.isPopBossAppearUI && !(await this.askPlayer())) return this.heroGoDie();
    const [kind, id, teamType] = this.chooseFight();
    // The player's own fight may be about to take the screen, or the last one of this kind to end.
    const isFree = () => checkCanFight() && !VQServerCombatMgr2.ins.isFighting(teamType);
    // Also after a fight that has made way: what it makes way for takes the screen, or the scene.
    const free = () => this.waits.condition(isFree);
    if (!isFree()) await free();
    while (!(await this.fight(kind, id, teamType))) await free();
  }

  /** False for one that had to make way before it was shown. */
  private fight(kind: MainLevelFightTypeEm, id: number, teamType: eTeamtype): Promise<boolean> {
    return this.waits.listening((listener, done) => {
      this.listener = listener;
      this.endStep = () => done(true);
      this.begun = undefined;
      E.ins.on(EventName.VQ_FIGHT_OVER, listener, (type, _endCode, isWin) => {
        if (type !== teamType) return;
        if (this.begun?.isPutOff) done(false);
        else this.onBattleGjEndCB(isWin);
      });
      this.begun = tatakai(kind, id);
    });
  }

  /** Once he has been talked round. He goes by himself after a while, and must not do so unseen. */
  private async callForThree(teamChapterId: number): Promise<void> {
    await popupsOver(this.waits);
    await Stories.ins.tellAfterDeed(this.waits, storyAfter(this.data.eventId ?? 0));
    await popupsOver(this.waits);
    E.ins.on(EventName.OPEN_CLOSE_PANEL, this.listener, (open, name) =>
      this.onCloseUICB(open, name),
    );
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamChapterYellingView, {
      args: teamChapterId,
      openErrorBack: () => this.doneDone(),
    });
  }

  private doneDone(): void {
    this.endStep?.();
    this.endStep = undefined;
  }

  /** The boss shows himself; the player may still turn back. Without the view the fight begins. */
  private async askPlayer(): Promise<boolean> {
    let fights = false;
    this.isAsking = true;
    const args = { mainLevelId: this.data.mainLevelId ?? 0, onFight: () => (fights = true) };
    await this.waits.viewClosed([UINameConst.VQBossAppearView.uiName], (callOff) =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQBossAppearView, {
        args,
        isActiveOpen: false,
        openErrorBack: () => args.onFight() && callOff(),
      }),
    );
    this.isAsking = false;
    return fights;
  }

  private chooseFight(): [kind: MainLevelFightTypeEm, id: number, teamType: eTeamtype] {
    const { eventId = 0, mainLevelId = 0 } = this.data;
    if (tricks().checkType(FakeTricksTypeEm.BigWorldBoom))
      return [MainLevelFightTypeEm.BigWorldChapterBoom, mainLevelId, eTeamtype.boom];
    if (tricks().checkType(FakeTricksTypeEm.BigWorldTinyMap))
      return [MainLevelFightTypeEm.BigWorldChapter, mainLevelId, eTeamtype.sideLine];
    return [MainLevelFightTypeEm.MainChapter, eventId, eTeamtype.mainBoss];
  }
}
