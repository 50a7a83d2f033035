/** The testers' fights. Those of practice need a development server, and pay nothing. */
import { escapeMarkup, page } from "../../../engine";
import type { FightResult } from "../../message/commands";
import { enumTaskType, eTeamtype } from "../../message/enums";
import { JoinNewSceneC2GS } from "../../message/game/FightMsg";
import { DC, GSMIns } from "../manager/DataCenter";
import { FGUIManager, UINameConst } from "../manager/FGUI";
import {
  debugFight,
  fightLevel,
  makeLevelFightSettlementData,
  showFightSettlement,
} from "../module/combat/combat-mgr";
import { beginReplay, endReplay } from "../module/combat/combat-replay";
import { BGFight } from "../module/combat/manager/BGFight";
import { FGFight, levelOptions } from "../module/combat/manager/FGFight";
import { FGFightMainLevel } from "../module/combat/manager/FGFightMainLevel";
import { FGFightMainTower } from "../module/combat/manager/FGFightMainTower";
import { type FightReply, parseFightResult } from "../module/combat/manager/fightReplies";
import { VQServerCombatMgr2 } from "../module/combat/manager/server-combat-2";
import { type ServerWorldOptions, WorldFlags } from "../module/combat/world/BattleWorld";
import { WorldFightSign } from "../module/combat/WorldFightSign";
import { FloatEffect } from "../module/floatText/FloatEffect";
import { VQLevelLayerCtr } from "../module/VQLadder/VQLevelLayerCtr";
import { single } from "../single";
import { VQMainLevelTbl, VQMainTowerTbl } from "../tbl";
import { changeTestPlayer } from "./testPlayer";

/** One that stuns, one that strikes, one that helps. */
export const SAMPLE_LINGBAO = [5001, 5004, 5006];

/**
 * Shared through `single`: a practice fight writes it, and the replay buttons read it. It is
 * undefined until the first such fight begins, and each later one replaces it.
 */
class LastPractice {
  result: FightResult | undefined = undefined;
}

/** Any main level, for nothing. */
export class FGFightPractice extends FGFight {
  readonly type = eTeamtype.practice;

  override onFightBegin(msg: FightReply): void {
    // Kept as the fight begins, not as it ends, so that a fight which is left early can be
    // replayed too.
    single(LastPractice).result = parseFightResult(msg);
    super.onFightBegin(msg);
  }

  protected worldOptions(): ServerWorldOptions {
    // `flags` comes after the spread, so it replaces any flags of the level's own options.
    return { ...levelOptions(this.cfgID), flags: WorldFlags.CanExit | WorldFlags.CanBack };
  }

  /**
   * Only the level's id goes over to the background fight and back. The result outlives the change
   * because `LastPractice` holds it, not the fight.
   */
  protected override inBackground(): BGFightPractice {
    return new BGFightPractice(this.cfgID);
  }
}

class BGFightPractice extends BGFight {
  readonly type = eTeamtype.practice;
  readonly title = "练手";
  readonly subTitle = VQMainLevelTbl.getCfg(this.cfgID)?.name ?? "";

  protected override inForeground(): FGFightPractice {
    return new FGFightPractice(this.cfgID);
  }
}

/**
 * The values are functions, so that levels and the player's power are read at the tap, not when
 * the module loads.
 */
export const fightTrials: Record<string, () => unknown> = {
  戴上灵宝: () => changeTestPlayer({ lingbao: SAMPLE_LINGBAO }),
  主线关卡: () => VQServerCombatMgr2.ins.begin(new FGFightMainLevel(ownLevel())),
  爬塔: () => VQServerCombatMgr2.ins.begin(new FGFightMainTower(nextTowerLayer())),
  // With a power of 10,000 this looks for a level that needs about 8,500. The second number is the
  // style, 0 or 1, by which `practiceLevel` filters.
  势均力敌: () => practise(0.85, 0),
  挑战首领: () => practise(0.85, 1),
  必输一场: () => practise(4, 0),
  本地关卡: () => fightLevel(ownLevel()),
  // A kind that no mode has entered: the server's sparring partner takes it.
  切磋: () => GSMIns.sendServer(JoinNewSceneC2GS.with({ taskType: enumTaskType.type_arena2 })),
  回放上场: () => withLastPractice(replay),
  战斗文件: playFightFile,
  重打上场: () => withLastPractice((result) => debugFight(JSON.stringify(result))),
  胜利结算: () => showFightSettlement(makeLevelFightSettlementData(ownLevel(), true)),
  失败结算: () => showFightSettlement(makeLevelFightSettlementData(ownLevel(), false)),
  阵容: () => FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFormationView),
};

/** The level of that style whose recommended power is nearest to so many times the player's. */
export function practiceLevel(times: number, style: number): number {
  const gap = ({ needFight }: VQMainLevelTbl) => Math.abs(needFight - times * DC.getHeroPower());
  // `Math.sign` folds the types into styles: a missing type or 0 is style 0, and any positive type
  // is style 1. For a power of 10,000 and 0.85 times, the aim is 8,500, so a level that needs
  // 8,000 (gap 500) beats one that needs 9,200 (gap 700). An equal gap keeps the earlier row. At
  // least one level must have the style, as `reduce` throws on an empty list.
  return VQMainLevelTbl.getAllCfg()
    .filter(({ mainLevelType }) => Math.sign(mainLevelType ?? 0) === style)
    .reduce((best, level) => (gap(level) < gap(best) ? level : best)).id;
}

function practise(times: number, style: number): void {
  VQServerCombatMgr2.ins.begin(new FGFightPractice(practiceLevel(times, style)));
}

function ownLevel(): number {
  return DC.selfVo.playerData.mainLevelId;
}

function nextTowerLayer(): number {
  // `||` also passes over an id of 0, and then the first row of the tower is taken.
  return VQLevelLayerCtr.ins.cfgId || VQMainTowerTbl.getAllCfg()[0].id;
}

function withLastPractice(use: (result: FightResult) => unknown): void {
  const { result } = single(LastPractice);
  if (result) use(result);
  else FloatEffect.upItems("先打一场练手的");
}

/** A battle that the combat editor has exported. */
async function playFightFile(): Promise<void> {
  // A failed choice becomes undefined and ends quietly, as no choice does. The notice below is for
  // a file that was read but does not fit.
  const file = await page.chooseFile(".json").catch(() => undefined);
  if (!file) return;
  const result = readFight(file.text);
  if (result) replay(result);
  else FloatEffect.upItems(`${escapeMarkup(file.name)}不是战斗文件`);
}

function readFight(text: string): FightResult | undefined {
  try {
    const result = JSON.parse(text) as FightResult;
    // The text `{}` gives undefined three times and fails. The text `null` parses, but reading its
    // `turns` throws, which the `catch` turns into undefined. Nothing deeper than these three
    // arrays is checked.
    const isWhole = [result.turns?.[0], result.redUnits, result.blueUnits?.[0]].every(
      Array.isArray,
    );
    return isWhole ? result : undefined;
  } catch {
    return undefined;
  }
}

function replay(result: FightResult): void {
  // The callback reads `handle`, which is set only once `beginReplay` has returned, so it must not
  // be called before that.
  const handle = beginReplay(result, WorldFightSign.ArenaReplay, "fightSite2.jpg", () =>
    endReplay(handle),
  );
}
