import type { PointLike } from "../../../../../../engine";
import { FightSettlementType } from "../../../../VQDefines";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { UINameConst } from "../../../../manager/FGUI";
import { VQMonsterTbl } from "../../../../tbl";
import { FakeWorldMosnterMonsterTypeEm } from "../../FakeWorldDefines";
import { cellOfPos } from "../../map/grid";
import { VQMapMgr } from "../../map/VQMapMgr";
import { HolyBattle } from "../../mgr/FakeHolyBattleMgr";
import { playInScene, SceneSound } from "../../sceneSound";
import { objects } from "../../scope";
import type { WorldObject } from "../../worldObject/WorldObject";
import { act, CommandComp, face, reveal } from "../commands/CommandComp";
import { MONSTER_SPEED, sendHome } from "./monsters";
import { type Fighter, HERO_JOB, monsterFighter, type Round } from "./rounds";

/** A defeat's screen closes itself after so long. */
const LOSE_SHOWN_MS = 5000;
/** An empty bar, whatever the monster had. */
export const ENDLESS_HP = 999_999_999;
/** So far to his side the hero, who is taller than most, hides nothing of a monster. */
const BESIDE = 150;
/** Nearer to his side than this, whoever stands behind him is hidden. */
const HIDDEN = 100;

/** What all fights in the scene share: a monster, blows, and the two ways to end. */
export abstract class SceneFight<Data extends { monsterObjId?: number }> extends CommandComp<Data> {
  protected monsterId = 0;
  protected _monsterType = 0;
  protected _heroAlive = false;

  private _closeBattleLoseCD = LOSE_SHOWN_MS;
  private _isUpdateCloseBattleLoseCD = false;

  protected get monster(): WorldObject | undefined {
    return this.getWorldObjectById(this.data.monsterObjId ?? 0);
  }

  override update(dt: number): void {
    this.updateCloseBattleLoseCD(dt);
  }

  override clear(): void {
    super.clear();
    this._heroAlive = this._isUpdateCloseBattleLoseCD = false;
    objects().removeOneObject(this.monster);
  }

  getUsefulSkillId(job = HERO_JOB): number {
    const { HundredAnimal, HolyMachine, Ghost } = FakeWorldMosnterMonsterTypeEm;
    const byKind: Record<number, number | undefined> = {
      [HundredAnimal]: job.initPistolSkill,
      [HolyMachine]: job.initClawSkill,
      [Ghost]: job.initSpellSkill,
    };
    return byKind[this._monsterType] ?? job.initAttackSkill;
  }

  /** The hero falls; the step ends when the player has seen that. */
  async checkHeroAlive(): Promise<void> {
    objects().heroAlive = this._heroAlive;
    const hero = this.getHeroObject();
    if (!hero) return;
    act(hero, "die", true);
    const { VQFightSettlementView, VQFightSettlementFailView } = UINameConst;
    const results = [VQFightSettlementView, VQFightSettlementFailView];
    const names = [...results, UINameConst.VQFightSettlementFailAniView].map((one) => one.uiName);
    await this.waits.viewClosed(names, (endCallback) => {
      const result = { type: FightSettlementType.mainLevel, isWin: false, reward: [], endCallback };
      this._closeBattleLoseCD = LOSE_SHOWN_MS;
      this._isUpdateCloseBattleLoseCD = true;
      E.ins.event(EventName.OPEN_OR_CLOSE_SETTLEMENT_VIEW, [true, result]);
    });
    this._isUpdateCloseBattleLoseCD = false;
    // News of his progress raises him up, also while the player looks at the result.
    objects().heroAlive = this._heroAlive;
  }

  updateCloseBattleLoseCD(dt: number): void {
    if (!this._isUpdateCloseBattleLoseCD || (this._closeBattleLoseCD -= dt * 1000) > 0) return;
    this._isUpdateCloseBattleLoseCD = false;
    E.ins.event(EventName.OPEN_OR_CLOSE_SETTLEMENT_VIEW, [false]);
  }

  protected setMonster(monsterId: number, monster: WorldObject | undefined): void {
    this.monsterId = monsterId;
    this._monsterType = VQMonsterTbl.getCfg(monsterId)?.monsterType ?? 0;
    this.data.monsterObjId = monster?.id;
  }

  protected monsterAt(level: number, adjust?: number): Fighter {
    return monsterFighter(this.monsterId, level, adjust);
  }

  /** Full bars for both, before they show. */
  protected fillBars(hero: Fighter): void {
    const bars = [
      [this.getHeroObject(), hero.hp, hero.hpMax],
      [this.monster, 1, 1],
    ] as const;
    for (const [object, hpCur, hpTotal] of bars)
      if (object) Object.assign(object.messages, { hpTotal, hpCur });
  }

  /** The hero may have come up to it from the front, and would fight it unseen behind his back. */
  protected comeForth(): Promise<void> | undefined {
    const [hero, { monster }] = [this.getHeroObject(), this];
    if (!hero || !monster || monster.y > hero.y) return undefined;
    const aside = monster.x - hero.x;
    if (Math.abs(aside) >= HIDDEN) return undefined;
    const ys = [(hero.y + monster.y) / 2, monster.y, hero.y];
    const sides = aside < 0 ? [-BESIDE, BESIDE] : [BESIDE, -BESIDE];
    const place = sides
      .flatMap((side) => ys.map((y) => ({ x: hero.x + side, y })))
      .find((at) => isGround(at) && !VQMapMgr.ins.isHidden(at));
    if (!place) return undefined;
    const movePath = [place.x, place.y];
    reveal(monster);
    return this.waits.message(monster, "isArrivetargetPos", () => {
      monster.messages.moveData = { movePath, action: "run", speed: MONSTER_SPEED };
    });
  }

  /** Both turn to each other and show their bars, and one strikes. */
  protected strike({ byHero, info }: Round): Promise<void> | undefined {
    const [hero, { monster }] = [this.getHeroObject(), this];
    if (!hero || !monster) return undefined;
    reveal(monster);
    this.confront(hero, monster);
    face(monster, hero);
    hero.messages.hpBarVis = monster.messages.hpBarVis = true;
    const cast = byHero
      ? { casterId: hero.id, targetId: monster.id, skillId: this.getUsefulSkillId() }
      : { casterId: monster.id, targetId: hero.id, skillId: this.monsterSkillId() };
    return HolyBattle.cast({ ...cast, info }, this.waits);
  }

  protected confront(hero: WorldObject, foe: PointLike): void {
    face(hero, foe);
    hero.messages.foe = foe;
  }

  /** Its loot will fall where it stood. */
  protected beatMonster(hpTotal: number): void {
    const { monster } = this;
    if (!monster) return;
    objects().lastBattlePos.setTo(monster.x, monster.y);
    Object.assign(monster.messages, { hpTotal, hpCur: 0 });
    sendHome(monster);
    playInScene(SceneSound.Beaten);
  }

  protected hideHeroBar(): void {
    const hero = this.getHeroObject();
    if (hero) hero.messages.hpBarVis = false;
  }

  private monsterSkillId(): number {
    return VQMonsterTbl.getCfg(this.monsterId)?.natkSkillID ?? 0;
  }
}

function isGround({ x, y }: PointLike): boolean {
  const cell = cellOfPos(x, y);
  return !!VQMapMgr.ins.getGridDataByTPos(cell.x, cell.y)?.gridType;
}
