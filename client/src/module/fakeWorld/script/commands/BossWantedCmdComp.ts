import { eTeamtype, FightEndCode } from "../../../../../message/enums";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { FGUIManager, UINameConst } from "../../../../manager/FGUI";
import { single } from "../../../../single";
import { VQBossTowerTbl, VQBossWantedTbl } from "../../../../tbl";
import { fightBoss, fightBossTower } from "../../../combat/combat-mgr";
import { checkCanFight, GMgr } from "../../../combat/fightFlow";
import { FakeGuildChapterMgr } from "../../mgr/FakeGuildChapterMgr";
import { objects, tricks, worldMgr } from "../../scope";
import { addMonster } from "../fight/monsters";
import type { RecordOf } from "../records";
import { CommandComp } from "./CommandComp";

/** `type` 0 or none is a wanted boss, any other one of the tower. */
export type BossFightData = [
  bossWantedId: number,
  attAdj: number,
  uniqueAttId: number,
  type?: number,
];

const LAST_VIEWS: readonly string[] = [
  "VQFightSettlementView",
  "VQFightSettlementFailView",
  "VQFightSettlementFailAniView",
  "VQBossAppearView",
  "VQTeamChapterYellingView",
] satisfies (keyof typeof UINameConst)[];

class Chosen {
  fightData: BossFightData | undefined = undefined;
}

/** The boss of a wanted chapter. Its step never ends: the chapter is left after the fight. */
export class BossWantedCmdComp extends CommandComp<RecordOf<"bossWantedCmd">> {
  /** The fight that the player has chosen, until it begins. Without a choice the step fights the chapter's boss as he is. */
  static get fightData(): BossFightData | undefined {
    return single(Chosen).fightData;
  }
  static set fightData(data: BossFightData | undefined) {
    single(Chosen).fightData = data;
  }

  /** The hero is in a boss's room, and the screen still waits for the fight. */
  static get isFightAhead(): boolean {
    if (!FakeGuildChapterMgr.bossWantedId || tricks().isInTeam() || GMgr.world) return false;
    return !!BossWantedCmdComp.fightData || !checkCanFight();
  }

  private monsterObjId = 0;

  static goFight(): void {
    if (!BossWantedCmdComp.fightData) return;
    const [id, attAdj, uniqueAttId, type] = BossWantedCmdComp.fightData;
    BossWantedCmdComp.fightData = undefined;
    const wanted = type ? undefined : VQBossWantedTbl.getCfg(id);
    const ofTower = type ? VQBossTowerTbl.getCfg(id) : undefined;
    if (wanted) fightBoss(wanted, attAdj, uniqueAttId);
    else if (ofTower) fightBossTower(ofTower, attAdj, uniqueAttId);
    else console.error(`no boss ${id} of the kind ${type}`);
  }

  override init(data: RecordOf<"bossWantedCmd">): void {
    super.init(data);
    this.createMosner();
  }

  override clear(): void {
    super.clear();
    E.ins.offAllCaller(this);
    objects().removeOneObjectById(this.monsterObjId);
  }

  createMosner(): void {
    objects().removeOneObjectById(this.monsterObjId);
    this.monsterObjId = addMonster(this.data.monsterId, this.owner, this.owner.mapIndex)?.id ?? 0;
  }

  onBattleCancel(type: eTeamtype, endCode: FightEndCode): void {
    if (type !== eTeamtype.petMiJing && type !== eTeamtype.BossTower) return;
    BossWantedCmdComp.fightData = undefined;
    if (endCode === FightEndCode.Cancel) this.goBackNormalChapter();
  }

  onCloseUICB(isOpen: boolean, name: string): void {
    // Opened again on the way, the list would keep him in the room after the fight.
    if (isOpen && name === UINameConst.VQCombat.uiName)
      FGUIManager.ins.closePanel(UINameConst.VQBossWantedView.uiName);
    if (!isOpen && LAST_VIEWS.includes(name)) this.goBackNormalChapter();
  }

  /** Calls for helpers, in place of a fight. */
  showBossYellingCB(isOpen: boolean, name: string): void {
    if (!isOpen && name === UINameConst.VQTeamChapterYellingView.uiName) this.goBackNormalChapter();
  }

  goBackNormalChapter(): void {
    E.ins.offAllCaller(this);
    worldMgr().pause();
    BossWantedCmdComp.fightData = undefined;
    if (!FGUIManager.ins.getActivePanel(UINameConst.VQBossWantedView.uiName))
      FakeGuildChapterMgr.endGuildChapter();
  }

  protected override async run(): Promise<void> {
    const { bossWantedId, type } = this.data;
    BossWantedCmdComp.fightData ??= [bossWantedId, 0, 0, type];
    // Another fight may be about to take the screen; its settlement leads nowhere from here.
    if (!checkCanFight()) await this.waits.condition(checkCanFight);
    E.ins.on(EventName.OPEN_CLOSE_PANEL, this, this.onCloseUICB);
    E.ins.on(EventName.VQ_FIGHT_OVER, this, this.onBattleCancel);
    return this.waits.until(() => BossWantedCmdComp.goFight());
  }
}
